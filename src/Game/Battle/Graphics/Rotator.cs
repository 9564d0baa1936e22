using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Turns its node about an axis without end.</summary>
public sealed class Rotator : Component
{
    /// <summary>Degrees a second.</summary>
    public float rotateSpeed = 1;
    public Vector3 axis = Vector3.UnitY;

    /// <summary>Whether the axis is that of the world, not of the node.</summary>
    public bool inWorld;

    protected override void OnUpdate()
    {
        var turn = Rotations.About(axis, rotateSpeed * Node.Clock.Delta);
        Node.Rotation = inWorld ? turn * Node.Rotation : Node.Rotation * turn;
    }
}
