namespace Vimra.Game;

public partial class LobbyManager
{
    /// <summary>A time that runs down, what something costs for good, or a member and a question.</summary>
    public UIGuildSmallPopup uiGuildSmallPopup;

    /// <summary>Asks before something is done for the guild.</summary>
    public UIGuildContentSmallPopup uiGuildContentPopup;

    /// <summary>What can be done about a member of the guild.</summary>
    public UIGuildMemberPopup uiGuildMemberPopup;
}
