namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>
    /// The names in <see cref="LaunchSwitch"/> that the server has switched on. Filled at the start, before the tables are read.
    /// </summary>
    public HashSet<string> launching_btns = [];

    /// <summary>Whether offers may open by themselves in the lobby.</summary>
    internal static bool HasLobbyPopups => !(ins?.launching_btns.Contains(LaunchSwitch.NoLobbyPopups) ?? false);

    /// <summary>A condition that no account meets.</summary>
    internal static (UNLOCK_CONTENS_CODE Code, int Value) NeverMet => (UNLOCK_CONTENS_CODE.AccountLv, 9999);
}
