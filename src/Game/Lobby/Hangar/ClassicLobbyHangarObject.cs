using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of one hall's scene. It stays hidden until <see cref="ClassicLobbyHangar"/> shows it.</summary>
public sealed class ClassicLobbyHangarObject : Component
{
    /// <summary>The halls: one for each side and era, and one for the guilds of each side.</summary>
    public enum QuelType
    {
        ClassicLight,
        ClassicDark,
        SequelDark,
        SequelLight,
        GuildLight,
        GuildDark,
        Max,
    }

    public QuelType QUEL;
    public Node obj;

    /// <summary>The character who stands by while the player is on the main screen; null in the guilds' halls.</summary>
    public Node? m_NPCLoginRewrad;

    /// <summary>The character's head. The gift that waits at some hours floats above it.</summary>
    public Node? m_HaedTrans;

    protected override void OnCreated()
    {
        // Opened alone, the scene has no lobby around it yet, so the game starts from its beginning.
        if (PLAY_DATA.ins == null)
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
        else
            LobbyManager.ins.OrNull()?.lobbyShips.hangar.SetObject(this);
    }
}
