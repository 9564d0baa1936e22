using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>The ships of a list in their order, and the chosen one. The strip and the grid share them.</summary>
public sealed class ShipRows
{
    /// <summary>The kind of the list.</summary>
    public LIST_MODE ListMode { get; private set; } = LIST_MODE.MAX;

    public SideType m_SideType { get; private set; } = SideType.Max;

    /// <summary>The id of the chosen ship; 0 for none.</summary>
    public int Chosen { get; private set; }

    public IReadOnlyList<UIShipListItemData> List => list;

    /// <summary>The settings of the list.</summary>
    internal ShipListMode Mode => LobbyManager.ins.ShipLists.GetValueOrDefault(ListMode) ?? none;

    /// <summary>Fills the list with the ships of a side from the account. The order and the chosen ship stay.</summary>
    public void Fill(LIST_MODE mode, SideType side)
    {
        ListMode = mode;
        m_SideType = side;
        var account = Mode.Account();
        list.Clear();
        foreach (var ship in Mode.ShipsOf(side))
            list.Add(UIShipListItemData.Of(ship, account, Mode.HasNews));
        Mark();
        Sort(order);
    }

    /// <summary>Sorts the list, now and whenever it is filled.</summary>
    public void Sort(Comparison<UIShipListItemData> value) => list.Sort(order = value);

    /// <summary>Chooses the ship that the list begins with.</summary>
    public void ChooseFirst() =>
        Choose(
            Mode.IsMany()
                ? 0
                : Mode.First?.Invoke(m_SideType) ?? list.Find(static it => it.Own is not null)?.tData.id ?? 0
        );

    /// <param name="ship">The ship's id; 0 for none.</param>
    public void Choose(int ship)
    {
        Chosen = ship;
        Mark();
    }

    /// <summary>Handles a press on a ship. True if it is the chosen one now.</summary>
    public bool Press(UIShipListItemData ship)
    {
        // Where only one ship can be chosen, a press on that one does nothing.
        if (!Mode.IsMany() && ship.tData.id == Chosen)
            return false;
        bool isTaken = Mode.Click?.Invoke(ship) == true;
        if (isTaken)
            Choose(ship.tData.id);
        return isTaken;
    }

    /// <summary>Updates the marks of all ships.</summary>
    public void Mark()
    {
        foreach (var it in list)
        {
            it.IsSelect = it.tData.id == Chosen;
            Mode.Mark?.Invoke(it);
        }
    }

    /// <summary>Why the player can't change to a side; empty if it has ships.</summary>
    public string WhyNot(SideType side) => Mode.ShipsOf(side).Any() ? "" : Text.Strings(PLAY_DATA.SM_SideShipNotHave);

    /// <summary>The index of a ship in the list; -1 if it isn't there.</summary>
    public int PlaceOf(int ship) => list.FindIndex(it => it.tData.id == ship);

    /// <summary>The settings of lists for which no screen has added any. They stay empty.</summary>
    static readonly ShipListMode none = new() { Ships = static _ => [] };

    readonly List<UIShipListItemData> list = [];
    Comparison<UIShipListItemData> order = static (a, b) => a.tData.id.CompareTo(b.tData.id);
}
