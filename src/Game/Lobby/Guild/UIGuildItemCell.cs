using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The orders of a list of items, as its drop-down list shows them.</summary>
public enum GuildItemOrder
{
    MostFirst,
    FewestFirst,
}

/// <summary>An item that can be given or requested, with its name.</summary>
public sealed class UIGuildItemCell : UIReuseScrollViewCell<P_ItemData>
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Action<P_ItemData>? Clicked;

    /// <summary>Whether no item can be chosen now. A press still tells why.</summary>
    public Func<bool>? IsClosed;

    /// <summary>The keys of the names of all orders.</summary>
    public static readonly string[] OrderNames = ["SM_Inven_LargeCount", "SM_Inven_SmallCount"];

    /// <summary>Sorts items: new ones first, then those that the player has most of, or fewest.</summary>
    public static IEnumerable<P_ItemData> Sorted(IReadOnlyCollection<P_ItemData> items, GuildItemOrder order)
    {
        // The player can have several stacks of an item.
        var totals = items
            .GroupBy(static it => it.RecordID)
            .ToDictionary(static it => it.Key, static it => it.Sum(static stack => stack.Stack));
        int way = order == GuildItemOrder.FewestFirst ? 1 : -1;
        return items
            .OrderBy(static it => !it.newItem)
            .ThenBy(it => way * totals[it.RecordID])
            .ThenBy(it => way * it.Stack)
            .ThenBy(it => way * Utility.ToId(it.RecordID));
    }

    public override void ResetData()
    {
        icon.SetData(m_Data);
        if (m_Data.Stack == 0)
            icon.txtCount.Value = "0";
        icon.SetGrayMaterial(IsClosed?.Invoke() == true);
        // The icon already shows that it is a tape, so the name is that of its ship.
        txtName.Value = icon.ShipOfTape is { } ship
            ? Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isName: true)
            : UILobbyItemIcon.NameOf(RewardType.Item, m_Data.RecordID);
    }

    public void OnClick() => Clicked?.Invoke(m_Data);
}
