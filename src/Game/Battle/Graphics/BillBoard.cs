using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Keeps its node turned to the camera that sees it.</summary>
public sealed class BillBoard : Component
{
    /// <summary>Whether the node stays upright.</summary>
    public bool m_YOnly;

    /// <summary>Degrees about the node's upright axis, because pictures face backwards.</summary>
    public float m_RotationY = 180;

    protected override void OnLateUpdate()
    {
        if (Camera.For(Node.Layer) is not { } camera)
            return;
        var eye = camera.Node.Position;
        Node.LookAt(m_YOnly ? eye with { Y = Node.Position.Y } : eye);
        Node.TurnBy(new Vector3(0, m_RotationY, 0));
    }
}

/// <summary>Turns its node for ever.</summary>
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

/// <summary>A zone of a level that lights ships in its own colour while they fly through it.</summary>
public sealed class ObjShaderTriger : Component
{
    public Color color;
}
