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
