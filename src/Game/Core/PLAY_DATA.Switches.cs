namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>
    /// What the server switches on or off at the start, by the names in <see cref="LaunchSwitch"/>. Filled before the tables are read.
    /// </summary>
    public HashSet<string> launching_btns = [];

    /// <summary>Whether offers may open by themselves in the lobby.</summary>
    internal static bool HasLobbyPopups => !(ins?.launching_btns.Contains(LaunchSwitch.NoLobbyPopups) ?? false);

    /// <summary>A condition that no account meets.</summary>
    internal static (UNLOCK_CONTENS_CODE Code, int Value) NeverMet => (UNLOCK_CONTENS_CODE.AccountLv, 9999);
}
