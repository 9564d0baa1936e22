using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A thing in the distance that moves, turns, or is passed by the light. A time of 0 leaves out its motion.</summary>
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

    // Turns for ever.
    public float timeLoopRotationSec;
    public Vector3 VecLoopRotationStart;
    public Vector3 VecLoopRotationDirect;

    public float timeLihgtSec;
    public Vector3 VecLightStart;
    public Vector3 VecLightDirect;

    [Fresh]
    public List<Tween> m_LTDescr = [];

    [ToBuild]
    public void UpateLight(Vector3 value) { }
}
