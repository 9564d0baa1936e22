using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The three squads of a start, one of which is open.</summary>
public sealed class UILobbyShipSelectSetting : Component
{
    public UILobbyShipSelectSquad[] squad = [];

    /// <param name="open">Called with the lead's place of a squad that the player opens, also if it is empty.</param>
    /// <param name="select">Called with the pressed place.</param>
    /// <param name="fill">Called when the player wants to fill the open squad; null to have no button for it.</param>
    public void Init(UILobbyShipSelect screen, Action<int> open, Action<int> select, Action? fill)
    {
        this.open = open;
        for (int i = 0; i < squad.Length; i++)
        {
            int number = i;
            squad[i].Init(screen, number, select, fill);
            squad[i].btnSub.fncOnClick = _ => ClickSub(number);
        }
    }

    /// <param name="place">The chosen place.</param>
    public void Refresh(Squads value, int place)
    {
        squads = value;
        foreach (var it in squad)
            it.Refresh(squads, place);
    }

    /// <summary>Opens a squad, or tells why it is locked.</summary>
    public void ClickSub(int number)
    {
        if (squads.WhyClosed(Squads.PlaceOf(number)) is { Length: > 0 } why)
            LobbyManager.ins.uiTooltip.Refuse(why);
        else
            open(Squads.PlaceOf(number));
    }

    Squads squads = null!;
    Action<int> open = null!;
}
