using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The root of one hangar's scene. It stays hidden until it is the one to be seen.</summary>
public sealed class ClassicLobbyHangarObject : Component
{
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

    /// <summary>Whose ships are at home here.</summary>
    public (SideType Side, int Era) SideAndEra =>
        QUEL switch
        {
            QuelType.ClassicDark => (SideType.DarkSide, 1),
            QuelType.SequelDark => (SideType.DarkSide, 2),
            QuelType.GuildDark => (SideType.DarkSide, 3),
            QuelType.SequelLight => (SideType.LightSide, 2),
            QuelType.GuildLight => (SideType.LightSide, 3),
            _ => (SideType.LightSide, 1),
        };

    /// <summary>Stands by while the player is on the main screen. The guilds' halls have nobody.</summary>
    public Node? m_NPCLoginRewrad;

    /// <summary>What it has to say floats here.</summary>
    public Node? m_HaedTrans;

    protected override void OnCreated()
    {
        if (PLAY_DATA.ins == null)
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
        else
            LobbyManager.ins.OrNull()?.lobbyShips.hangar.SetObject(this);
    }
}
