using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The listener for the lobby's sounds. It stays in the hangar, or follows the camera of another scene while that is shown.
/// </summary>
public sealed class LobbyStage : Component
{
    public AudioListener m_AudioListener;

    /// <summary>Follows a node from now on. When the node is gone, the listener stays where it was.</summary>
    public void SetListenerPos(Node tran)
    {
        target = tran;
        Follow();
    }

    /// <summary>Moves the listener back to the hangar.</summary>
    public void InitListenerPos()
    {
        target = null;
        Place(Vector3.Zero, Quaternion.Identity);
    }

    protected override void OnLateUpdate() => Follow();

    Node? target;

    void Follow()
    {
        if (target != null)
            Place(target.Position, target.Rotation);
    }

    void Place(Vector3 position, Quaternion rotation)
    {
        m_AudioListener.Node.Position = position;
        m_AudioListener.Node.Rotation = rotation;
    }
}
