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
    public SCPlanet? planet;

    public float time_sec;
    public Vector3 VecStart;
    public Vector3 VecDirect;

    public float timeRotationSec;
    public Vector3 VecRotationStart;
    public Vector3 VecRotationDirect;

    // A turn that repeats without end. It replaces the single turn above.
    public float timeLoopRotationSec;
    public Vector3 VecLoopRotationStart;
    public Vector3 VecLoopRotationDirect;

    public float timeLihgtSec;
    public Vector3 VecLightStart;
    public Vector3 VecLightDirect;

    /// <summary>Begins all its motions.</summary>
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

    public void UpateLight(Vector3 value)
    {
        if (planet == null)
            return;
        planet.lightVector = value;
        planet.PlanetUpdate();
    }
}
