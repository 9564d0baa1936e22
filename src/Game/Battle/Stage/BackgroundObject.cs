using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// An object in the distance that can move, turn and be lit from a changing direction. A motion of 0 seconds is left out.
/// </summary>
public sealed class BackgroundObject : Component
{
    public Node obj;
    public Node tran;

    /// <summary>The planet that is lit; null for other objects.</summary>
    public SCPlanet? planet;

    /// <summary>The seconds in which the object moves from VecStart to VecDirect.</summary>
    public float time_sec;
    public Vector3 VecStart;
    public Vector3 VecDirect;

    /// <summary>The seconds in which the object turns from VecRotationStart to VecRotationDirect, in degrees.</summary>
    public float timeRotationSec;
    public Vector3 VecRotationStart;
    public Vector3 VecRotationDirect;

    /// <summary>
    /// The seconds of a full turn about the axis VecLoopRotationDirect, from the angles VecLoopRotationStart. It repeats without
    /// end, and replaces the single turn above.
    /// </summary>
    public float timeLoopRotationSec;
    public Vector3 VecLoopRotationStart;
    public Vector3 VecLoopRotationDirect;

    /// <summary>The seconds in which the direction of the light changes from VecLightStart to VecLightDirect.</summary>
    public float timeLihgtSec;
    public Vector3 VecLightStart;
    public Vector3 VecLightDirect;

    /// <summary>Begins all motions of the object.</summary>
    public void Play()
    {
        if (time_sec != 0)
        {
            tran.LocalPosition = VecStart;
            Tween.Move(tran, VecDirect, time_sec);
        }
        if (timeLoopRotationSec != 0)
        {
            tran.LocalEuler = VecLoopRotationStart;
            Tween.Spin(tran, VecLoopRotationDirect, 360, timeLoopRotationSec).Repeat();
        }
        else if (timeRotationSec != 0)
        {
            tran.LocalEuler = VecRotationStart;
            Tween.Rotate(tran, VecRotationDirect, timeRotationSec);
        }
        if (timeLihgtSec != 0)
            Tween.Value(
                tran,
                0,
                1,
                timeLihgtSec,
                share => UpateLight(Vector3.Lerp(VecLightStart, VecLightDirect, share))
            );
    }

    /// <summary>Lights the planet from a direction.</summary>
    public void UpateLight(Vector3 value)
    {
        if (planet == null)
            return;
        planet.lightVector = value;
        planet.PlanetUpdate();
    }
}
