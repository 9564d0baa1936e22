using System.Globalization;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>A jump from one screen into another.</summary>
/// <param name="Value">The stage, tab, side or ship to open there. Each place has its own format.</param>
/// <param name="Current">The stage, tab, side or ship that is open where the jump starts, in the same format.</param>
/// <param name="From">The screen where the jump starts; None for a banner or a notice.</param>
/// <param name="IsLock">Whether the place is shown as closed.</param>
/// <param name="Select">The ship or goods that are selected there; -1 for none.</param>
/// <param name="Over">Opens the popup where the jump started again, when the player comes back to the window below it.</param>
public sealed record Shortcut(
    RaderCode Code,
    string Value,
    string Current,
    WindowsName From,
    bool IsLock = false,
    int Select = -1,
    Action? Over = null
)
{
    /// <summary>The value as a number; 0 if it isn't one.</summary>
    public int Number => int.TryParse(Value, CultureInfo.InvariantCulture, out int number) ? number : 0;

    /// <summary>The value as a side; that of the flagship if it isn't one.</summary>
    public SideType Side =>
        (SideType)Number is SideType.LightSide or SideType.DarkSide ? (SideType)Number : Utility.FlagShipSide;

    /// <summary>The event to which the jump leads; null if it leads elsewhere.</summary>
    public EVENT_DATA? Event => PLAY_DATA.ins.dataEvent.dic.GetValueOrDefault(Number);
}

public partial class PLAY_DATA
{
    /// <summary>A shortcut that the player has taken after a battle. The lobby follows it when it opens.</summary>
    public Shortcut? RaderMovePrm;
}
