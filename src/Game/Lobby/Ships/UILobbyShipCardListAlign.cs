using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// The buttons above a list of ships for its side and its order. The player's order is stored for each kind of list.
/// </summary>
public sealed partial class UILobbyShipCardListAlign : Component
{
    /// <summary>The numbers are stored on the device, so they must not change.</summary>
    public enum SortMode
    {
        None,
        GradeHighOrder,
        LevelHighOrder,
        APHighOrder,

        // These put the ships of one era first: two for the light side, then two for the dark side.
        Solvane,
        Veyra,
        Karrath,
        Oskren,
        IDSort,
        Squad,
        Max,
    }

    public Node objSide;
    public ButtonObject btnSide00;
    public ButtonObject btnSide01;

    public Node objSelect00;
    public Node objSelect01;

    /// <summary>The names of the sides. Each side has two: one above its power, and one in the middle if that is hidden.</summary>
    public Text[] txtSide = [];

    /// <summary>The power of each side, in the order of <see cref="Sides"/>.</summary>
    public Text[] txtAPdesc = [];

    /// <summary>A dot for each side, in the same order. <see cref="ShowNews"/> sets them.</summary>
    public Node[] objUpScab = [];

    /// <summary>Shown while an event gives a side a bonus, in the same order.</summary>
    public Node[] objHotTime = [];
    public UIDropDown? dropDown;

    /// <summary>Whether the power of each side is always shown, whatever the option says.</summary>
    public bool SetShowTotalAP;

    /// <summary>Why a side can't be chosen; empty if it can.</summary>
    public Func<SideType, string>? WhyNot;

    /// <summary>The sides in the order of their buttons.</summary>
    public static IReadOnlyList<SideType> Sides { get; } = [SideType.LightSide, SideType.DarkSide];

    public SideType curSide { get; private set; } = SideType.LightSide;

    /// <summary>The comparison for the chosen order.</summary>
    public Comparison<UIShipListItemData> fncSort { get; private set; } = ShipSortGradeHighOrder;

    /// <param name="changeSide">Called when the player has chosen another side.</param>
    /// <param name="changeAlign">Called when the player has chosen another order.</param>
    public void Init(Action<SideType> changeSide, Action<Comparison<UIShipListItemData>>? changeAlign = null)
    {
        fncChangeSide = changeSide;
        fncChangeAlign = changeAlign;
        foreach (var mark in objUpScab)
            mark.SetActive(false);
        if (dropDown == null)
            return;
        for (var mode = SortMode.GradeHighOrder; mode <= SortMode.Oskren; mode++)
            dropDown.AddBtn(GetRangeName(mode));
        dropDown.Change.Add(ChangeAlign);
    }

    /// <summary>Shows the side and the stored order of a list, without calling the callbacks.</summary>
    public void Show(LIST_MODE mode, SideType side)
    {
        curShowType = mode;
        LobbyManager.ins.ShipLists.TryGetValue(mode, out var list);
        objSide.SetActive(list is null or { HasSides: true });
        dropDown.OrNull()?.SetActive(list is { Order: null });
        ChangeSide(side, isTold: false);
        ChangeAlignSet(list?.Order ?? list?.OpensIn ?? StoredOrder);
    }

    public void ClickSide00() => Click(SideType.LightSide);

    public void ClickSide01() => Click(SideType.DarkSide);

    /// <param name="isTold">Whether the player has asked for it. Then the callback is called, and a side can be refused.</param>
    public void ChangeSide(SideType side, bool isTold)
    {
        if (isTold && WhyNot?.Invoke(side) is { Length: > 0 } reason)
        {
            LobbyManager.ins.popup.Show(reason);
            return;
        }
        curSide = side;
        objSelect00.SetActive(side == SideType.LightSide);
        objSelect01.SetActive(side == SideType.DarkSide);
        for (int i = 0; i < txtSide.Length; i++)
            txtSide[i].Color = Color.Named(Sides[i / NamesOfSide] == side ? "paper" : "soft");
        UpdateSortListActive(all: false);
        SelectEraOfSide();
        UpdateSideBtn();
        if (isTold)
            fncChangeSide?.Invoke(side);
    }

    /// <summary>
    /// Updates the power and the dot of each side. Screens without a list of ships call <see cref="ShowNews"/> themselves.
    /// </summary>
    public void UpdateSideBtn()
    {
        if (LobbyManager.ins.ShipLists.TryGetValue(curShowType, out var list))
            ShowNews(list.SideNews ?? (static _ => false));
        bool isShown = SetShowTotalAP || PLAY_DATA.ins.IsOn(OP_KEY.IS_TOTAL_AP);
        for (int i = 0; i < txtAPdesc.Length; i++)
        {
            txtAPdesc[i].SetActive(isShown);
            txtAPdesc[i].Value = $"{Board.GetScore(BoardType.AP, Sides[i]):#,0}";
        }
        btnSide00.ActiveHit(!isShown);
        btnSide01.ActiveHit(!isShown);
    }

    /// <summary>Shows a dot on each side that has news.</summary>
    public void ShowNews(Func<SideType, bool> hasNews)
    {
        for (int i = 0; i < objUpScab.Length; i++)
            objUpScab[i].SetActive(hasNews(Sides[i]));
    }

    /// <summary>Shows the orders by era that fit the side. Ships of another player aren't ordered by power.</summary>
    /// <param name="all">Whether all ships belong to one era, so that these orders make no difference.</param>
    public void UpdateSortListActive(bool all)
    {
        foreach (var order in eraOrders)
            dropDown.OrNull()?.SetActive(EntryOf(order.Mode), !all && curSide == order.Side);
        dropDown.OrNull()?.SetActive(EntryOf(SortMode.APHighOrder), curShowType != LIST_MODE.SHIP_INFO_FRIEND);
    }

    /// <summary>Changes the order without storing it as the player's choice.</summary>
    public void ChangeAlignSet(SortMode mode)
    {
        fncSort = OrderOf(mode);
        if (dropDown == null)
            return;
        dropDown.Select(EntryOf(mode));
        if (mode == SortMode.Squad)
            dropDown.btn.txt!.Value = Text.Strings("SM_Ship_SquadFirst");
    }

    public void HideDropDown() => dropDown.OrNull()?.ClickBack();

    /// <summary>The name of an order; empty for one that the player can't choose.</summary>
    public static string GetRangeName(SortMode mode) =>
        mode switch
        {
            SortMode.GradeHighOrder => Text.Strings(SM_Ship_HighGrade),
            SortMode.LevelHighOrder => Text.Strings(SM_Ship_HighLevel),
            SortMode.APHighOrder => Text.Strings(SM_Ship_HighAP),
            SortMode.Solvane => Text.Strings(SM_Ship_Solvane),
            SortMode.Veyra => Text.Strings(SM_Ship_Veyra),
            SortMode.Karrath => Text.Strings(SM_Ship_Karrath),
            SortMode.Oskren => Text.Strings(SM_Ship_Oskren),
            _ => "",
        };

    // The number of texts for each side in txtSide.
    const int NamesOfSide = 2;

    // The orders that put the ships of one era first. Each side has one for each era, with a name of its own.
    static readonly (SortMode Mode, SideType Side, int Era)[] eraOrders =
    [
        (SortMode.Solvane, SideType.LightSide, Eras.Classic),
        (SortMode.Veyra, SideType.LightSide, Eras.Sequel),
        (SortMode.Karrath, SideType.DarkSide, Eras.Classic),
        (SortMode.Oskren, SideType.DarkSide, Eras.Sequel),
    ];

    Action<SideType>? fncChangeSide;
    Action<Comparison<UIShipListItemData>>? fncChangeAlign;
    LIST_MODE curShowType;

    /// <summary>The values of the ships' owner.</summary>
    P_BoardData Board =>
        (LobbyManager.ins.ShipLists.GetValueOrDefault(curShowType)?.Account() ?? NetworkManager.ins.userData).BoardData;

    /// <summary>The key under which the device stores the player's order for this kind of list.</summary>
    string Key => $"{curShowType}_{NetworkManager.ins.userData._id}";

    /// <summary>The stored order for this list.</summary>
    SortMode StoredOrder
    {
        get
        {
            var usual = curShowType == LIST_MODE.SCOUT_LIST ? SortMode.APHighOrder : SortMode.GradeHighOrder;
            return OfSide((SortMode)Preferences.GetInt(Key, (int)usual));
        }
    }

    // The drop-down has an entry for each order from GradeHighOrder on.
    static int EntryOf(SortMode mode) => mode - SortMode.GradeHighOrder;

    static SortMode ModeOf(int entry) => SortMode.GradeHighOrder + entry;

    /// <summary>Replaces an order by era with the current side's one for the same era.</summary>
    SortMode OfSide(SortMode mode)
    {
        foreach (var chosen in eraOrders)
            if (chosen.Mode == mode)
                foreach (var order in eraOrders)
                    if (order.Era == chosen.Era && order.Side == curSide)
                        return order.Mode;
        return mode;
    }

    /// <summary>
    /// Selects the current side's entry if an order by era is chosen. The comparison stays: it is the same for both sides.
    /// </summary>
    void SelectEraOfSide()
    {
        if (dropDown == null)
            return;
        var mode = ModeOf(dropDown.curSel);
        if (OfSide(mode) != mode)
            dropDown.Select(EntryOf(OfSide(mode)));
    }

    void Click(SideType side)
    {
        // A press on the open side changes nothing, so that the player keeps the place in the list.
        if (side != curSide)
            ChangeSide(side, isTold: true);
    }

    void ChangeAlign(int entry)
    {
        Preferences.Set(Key, (int)ModeOf(entry));
        ChangeAlignSet(StoredOrder);
        fncChangeAlign?.Invoke(fncSort);
    }
}
