namespace Vimra.Game;

public partial class LobbyManager
{
    /// <summary>Shows a countdown, warns of a loss, or asks about a member.</summary>
    public UIGuildSmallPopup uiGuildSmallPopup;

    /// <summary>Asks before something is done for the guild.</summary>
    public UIGuildContentSmallPopup uiGuildContentPopup;

    /// <summary>Shows a member of the guild and what the player can do about them.</summary>
    public UIGuildMemberPopup uiGuildMemberPopup;
}
