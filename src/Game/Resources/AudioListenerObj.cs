using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The place from which a battle is heard: behind the lead ship, but with the camera's x, so that sounds come from the side on
/// which they are seen.
/// </summary>
public class AudioListenerObj : Component
{
    // Metres.
    const float Behind = 50;

    public AudioListener m_Listener;

    // A scene's file may fill these with the component's own node. Nothing reads them.
    public Node m_Obj;
    public Node m_Tran;

    /// <summary>Sets the node to stand behind; null to stay at the last place.</summary>
    public void SetTarget(Node? tran) => target = tran;

    /// <summary>Sets the node whose x is taken; null for that of the target.</summary>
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
