using System.Globalization;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>A jump from one screen into another.</summary>
/// <param name="Value">Which stage, tab, side or ship, as the place understands it.</param>
/// <param name="Current">The same of the screen that it starts from.</param>
/// <param name="From">The screen that it starts from; none for a banner or a notice.</param>
/// <param name="IsLock">It shows the place as closed.</param>
/// <param name="Select">A ship or goods to begin with; -1 for none.</param>
/// <param name="Over">Opens the popup that it starts from again, when back leads to the window below.</param>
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
    /// <summary>The value as a number; 0 when it is none.</summary>
    public int Number => int.TryParse(Value, CultureInfo.InvariantCulture, out int number) ? number : 0;

    /// <summary>The value as a side; the light one when it is none.</summary>
    public SideType Side => Number == (int)SideType.DarkSide ? SideType.DarkSide : SideType.LightSide;

    /// <summary>The event that it leads to, if it leads to one.</summary>
    public EVENT_DATA? Event => PLAY_DATA.ins.dataEvent.dic.GetValueOrDefault(Number);
}

public partial class PLAY_DATA
{
    /// <summary>A shortcut taken at the end of a battle: the lobby goes there when it opens.</summary>
    public Shortcut? RaderMovePrm;
}
