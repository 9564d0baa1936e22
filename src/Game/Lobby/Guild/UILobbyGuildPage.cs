using static Vimra.Game.UILobbyGuild;

namespace Vimra.Game;

/// <summary>A page of the guild: its shop, its quests, its requests … The hall opens and closes it, and stands behind it out of focus.</summary>
public abstract class UILobbyGuildPage : UILobbyPopupBase
{
    public abstract GuildContent Content { get; }

    /// <summary>The hall itself stays to be seen, with its ships.</summary>
    public virtual bool HasHall => false;

    /// <summary>The player's money counts here.</summary>
    public virtual bool HasMoney => true;

    /// <summary>Where back leads from here.</summary>
    public virtual GuildContent Before => GuildContent.Main;

    /// <summary>Takes a step back of its own. True when there was one.</summary>
    public virtual bool StepBack() => false;

    public override void Show()
    {
        base.Show();
        SetRenderTextrueBg();
        LobbyManager.ins.lobbyShips.TurnOnShipModel(HasHall);
    }

    /// <summary>The guild or its money has changed.</summary>
    public virtual void Refresh() { }

    protected UILobbyGuild Guild => GetAbove<UILobbyGuild>()!;

    protected static P_GuildData? Data => PLAY_DATA.ins.pGuildData?.GuildData;

    protected static int Value(string name, int otherwise) => (int)PLAY_DATA.ins.dataSystem.GetValue(name, otherwise);
}
