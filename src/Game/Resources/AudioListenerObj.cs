using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ear of a battle: a little behind the lead ship, and level with the camera.</summary>
public class AudioListenerObj : Component
{
    // In the world's units.
    const float Behind = 50;

    public AudioListener m_Listener;
    public Node m_Obj;
    public Node m_Tran;

    public void SetTarget(Node? tran) => target = tran;

    /// <summary>Sets the node whose x the ear takes.</summary>
    public void SetXPosTarget(Node? tran) => xTarget = tran;

    public void ListenerEnable(bool IsEnable) => m_Listener.Enabled = IsEnable;

    protected override void OnUpdate()
    {
        var place = target == null ? Node.Position : target.Position - new Vector3(0, 0, Behind);
        if (xTarget != null)
            place.X = xTarget.Position.X;
        Node.Position = place;
    }

    Node? target;
    Node? xTarget;
}
