using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ear of the lobby. It rests in the hangar, and goes with the camera of another scene while that is shown.</summary>
public sealed class LobbyStage : Component
{
    public AudioListener m_AudioListener;

    /// <summary>It follows this node from now on, and stays where that was last once it is gone.</summary>
    public void SetListenerPos(Node tran)
    {
        target = tran;
        Follow();
    }

    /// <summary>Back to the hangar.</summary>
    public void InitListenerPos()
    {
        target = null;
        (m_AudioListener.Node.Position, m_AudioListener.Node.Rotation) = (Vector3.Zero, Quaternion.Identity);
    }

    protected override void OnLateUpdate() => Follow();

    Node? target;

    void Follow()
    {
        if (target != null)
            (m_AudioListener.Node.Position, m_AudioListener.Node.Rotation) = (target.Position, target.Rotation);
    }
}
