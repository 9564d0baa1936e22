using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lets a ship in flight rise, sink and roll a little, about the pose that it has when this component is added.</summary>
public sealed class HoverMotion : Component
{
    protected override void OnCreated()
    {
        place = Node.LocalPosition;
        turn = Node.LocalRotation;
        began = Time.Now;
    }

    protected override void OnUpdate()
    {
        // The speeds differ, so that the movement doesn't seem to repeat.
        var drift = new Vector3(Wave(Sideways, 0.5f), Wave(Upwards, 0.8f), 0);
        Node.LocalPosition = place + drift * Node.LocalScale;
        Node.LocalRotation = turn * Rotations.About(Vector3.UnitZ, Wave(Roll, 0.6f));
    }

    // How far a ship of full size moves to each side, in metres.
    const float Sideways = 0.25f;
    const float Upwards = 0.4f;

    // How far it rolls to each side, in degrees.
    const float Roll = 5;

    Vector3 place;
    Quaternion turn;
    double began;

    /// <param name="speed">Radians per second.</param>
    float Wave(float most, float speed) => most * MathF.Sin((float)(Time.Now - began) * speed);
}
