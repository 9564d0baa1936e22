using static Vimra.Game.UILobbyGuild;

namespace Vimra.Game;

/// <summary>
/// A page of the guild's screen, such as its shop or its quests. The screen opens and closes it. A blurred picture of the hall is
/// its background.
/// </summary>
public abstract class UILobbyGuildPage : UILobbyPopupBase
{
    public abstract GuildContent Content { get; }

    /// <summary>Whether the hall with its ships stays visible behind the page.</summary>
    public virtual bool HasHall => false;

    /// <summary>Whether the page shows the player's money.</summary>
    public virtual bool HasMoney => true;

    /// <summary>The page to which back leads.</summary>
    public virtual GuildContent Before => GuildContent.Main;

    /// <summary>Takes a step back within the page. False if there is none.</summary>
    public virtual bool StepBack() => false;

    public override void Show()
    {
        base.Show();
        SetRenderTextrueBg();
        LobbyManager.ins.lobbyShips.TurnOnShipModel(HasHall);
    }

    /// <summary>Updates the page after a change of the guild or of the player's money.</summary>
    public virtual void Refresh() { }

    protected UILobbyGuild Screen => GetAbove<UILobbyGuild>()!;

    protected static P_GuildData? Guild => PLAY_DATA.ins.pGuildData?.GuildData;

    protected static SYSTEM_VALUE_DATA_LIST Tuning => PLAY_DATA.ins.dataSystem;
}
