using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lets a ship in flight rise, sink and roll a little, about the pose that it has when this component is added.</summary>
public sealed class Afloat : Component
{
    protected override void OnCreated()
    {
        place = Node.LocalPosition;
        turn = Node.LocalRotation;
        began = Time.Now;
    }

    protected override void OnUpdate()
    {
        float seconds = (float)(Time.Now - began);
        var drift = new Vector3(0.25f * MathF.Sin(seconds * 0.5f), 0.4f * MathF.Sin(seconds * 0.8f), 0);
        Node.LocalPosition = place + drift * Node.LocalScale;
        Node.LocalRotation = turn * Rotations.About(Vector3.UnitZ, MostRoll * MathF.Sin(seconds * 0.6f));
    }

    // Degrees to each side.
    const float MostRoll = 5;

    Vector3 place;
    Quaternion turn;
    double began;
}
