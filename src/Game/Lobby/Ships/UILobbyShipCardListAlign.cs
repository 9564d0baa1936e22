using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>Above a list of ships: whose ships it shows, and in which order. The player's choice is kept for each kind of list.</summary>
public sealed partial class UILobbyShipCardListAlign : Component
{
    /// <summary>The numbers are kept on the device.</summary>
    public enum SortMode
    {
        None,
        GradeHighOrder,
        LevelHighOrder,
        APHighOrder,

        // The ships of a people first, two for each side.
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

    // Of each side: Solace's first.
    public Node objSelect00;
    public Node objSelect01;
    public Text[] txtAPdesc = [];
    public Text[] txtSide = [];
    public Node[] objUpScab = [];

    /// <summary>A bonus runs for that side.</summary>
    public Node[] objHotTime = [];
    public UIDropDown? dropDown;

    /// <summary>Tells the power of each side, also while that is hidden elsewhere.</summary>
    public bool SetShowTotalAP;

    /// <summary>Why a side can't be chosen; empty when it can.</summary>
    public Func<SideType, string>? WhyNot;

    public SideType curSide { get; private set; } = SideType.LightSide;

    /// <summary>The order that is chosen, for two ships of the list.</summary>
    public Comparison<UIShipListItemData> fncSort { get; private set; } = ShipSortGradeHighOrder;

    /// <param name="changeSide">The player has chosen another side.</param>
    /// <param name="changeAlign">The player has chosen another order.</param>
    public void Init(Action<SideType> changeSide, Action<Comparison<UIShipListItemData>>? changeAlign = null)
    {
        (fncChangeSide, fncChangeAlign) = (changeSide, changeAlign);
        foreach (var mark in objUpScab)
            mark.SetActive(false);
        if (dropDown == null)
            return;
        for (var mode = SortMode.GradeHighOrder; mode <= SortMode.Oskren; mode++)
            dropDown.AddBtn(GetRangeName(mode));
        dropDown.Change.Add(ChangeAlign);
    }

    /// <summary>Shows the side and the kept order of a list. Nobody is told.</summary>
    public void Show(LIST_MODE mode, SideType side)
    {
        curShowType = mode;
        LobbyManager.ins.ShipLists.TryGetValue(mode, out var list);
        objSide.SetActive(list is null or { HasSides: true });
        dropDown.OrNull()?.SetActive(list is { Order: null });
        ChangeSide(side, false);
        ChangeAlignSet(list?.Order ?? list?.OpensIn ?? Kept);
    }

    public void ClickSide00() => ChangeSide(SideType.LightSide, true);

    public void ClickSide01() => ChangeSide(SideType.DarkSide, true);

    public void ChangeSide(SideType side, bool isTold)
    {
        if (isTold && WhyNot?.Invoke(side) is { Length: > 0 } reason)
        {
            LobbyManager.ins.popup.Show(reason, null);
            return;
        }
        curSide = side;
        objSelect00.SetActive(side == SideType.LightSide);
        objSelect01.SetActive(side == SideType.DarkSide);
        for (int i = 0; i < txtSide.Length; i++)
            txtSide[i].Color = Color.Named(i * 2 / txtSide.Length == (int)side - 1 ? "paper" : "soft");
        UpdateSortListActive(false);
        RenameOrder();
        UpdateSideBtn();
        if (isTold)
            fncChangeSide?.Invoke(side);
    }

    /// <summary>Tells the power of each side, and where something waits. Screens that have no list of ships see to their dots themselves.</summary>
    public void UpdateSideBtn()
    {
        if (LobbyManager.ins.ShipLists.TryGetValue(curShowType, out var list))
            for (int i = 0; i < objUpScab.Length; i++)
                objUpScab[i].SetActive(list.SideNews?.Invoke((SideType)(i + 1)) == true);
        bool isShown = SetShowTotalAP || PLAY_DATA.ins.GetOption(OP_KEY.IS_TOTAL_AP) != 0;
        for (int i = 0; i < txtAPdesc.Length; i++)
        {
            txtAPdesc[i].SetActive(isShown);
            txtAPdesc[i].Value = $"{Board.GetScore(BoardType.AP, (SideType)(i + 1)):#,0}";
        }
        btnSide00.ActiveHit(!isShown);
        btnSide01.ActiveHit(!isShown);
    }

    /// <summary>Offers the orders that put a people of the side first.</summary>
    /// <param name="all">All ships are of one people: then these make no difference.</param>
    public void UpdateSortListActive(bool all)
    {
        for (var mode = SortMode.Solvane; mode <= SortMode.Oskren; mode++)
        {
            var side = mode < SortMode.Karrath ? SideType.LightSide : SideType.DarkSide;
            dropDown.OrNull()?.SetActive((int)mode - 1, !all && curSide == side);
        }
    }

    /// <summary>Takes another order for now. The player's own choice stays what it is.</summary>
    public void ChangeAlignSet(SortMode mode)
    {
        fncSort = OrderOf(mode);
        if (dropDown == null)
            return;
        dropDown.Select((int)mode - 1);
        if (mode == SortMode.Squad)
            dropDown.btn.txt!.Value = Text.Strings("SM_Ship_SquadFirst");
    }

    public void HideDropDown() => dropDown.OrNull()?.ClickBack();

    /// <summary>What an order is called; empty for one that the player can't choose.</summary>
    public static string GetRangeName(SortMode mode) =>
        mode is >= SortMode.GradeHighOrder and <= SortMode.Oskren ? Text.Strings(names[(int)mode - 1]) : "";

    static readonly string[] names =
    [
        SM_Ship_HighGrade,
        SM_Ship_HighLevel,
        SM_Ship_HighAP,
        SM_Ship_Solvane,
        SM_Ship_Veyra,
        SM_Ship_Karrath,
        SM_Ship_Oskren,
    ];

    Action<SideType>? fncChangeSide;
    Action<Comparison<UIShipListItemData>>? fncChangeAlign;
    LIST_MODE curShowType;

    /// <summary>Of whom the ships belong to.</summary>
    P_BoardData Board =>
        (LobbyManager.ins.ShipLists.GetValueOrDefault(curShowType)?.Account() ?? NetworkManager.ins.userData).BoardData;

    string Key => $"{curShowType}_{NetworkManager.ins.userData._id}";

    /// <summary>The player's choice for this list.</summary>
    SortMode Kept =>
        OfSide(
            (SortMode)
                Preferences.GetInt(
                    Key,
                    (int)(curShowType == LIST_MODE.SCOUT_LIST ? SortMode.APHighOrder : SortMode.GradeHighOrder)
                )
        );

    /// <summary>The peoples of one side stand for those of the other.</summary>
    SortMode OfSide(SortMode mode) =>
        (curSide, mode) switch
        {
            (SideType.DarkSide, SortMode.Solvane or SortMode.Veyra) => mode + 2,
            (SideType.LightSide, SortMode.Karrath or SortMode.Oskren) => mode - 2,
            _ => mode,
        };

    /// <summary>An order that puts a people first is called after one of the side on show.</summary>
    void RenameOrder()
    {
        if (dropDown == null)
            return;
        var mode = (SortMode)(dropDown.curSel + 1);
        if (OfSide(mode) != mode)
            dropDown.Select((int)OfSide(mode) - 1);
    }

    void ChangeAlign(int entry)
    {
        Preferences.Set(Key, entry + 1);
        ChangeAlignSet(Kept);
        fncChangeAlign?.Invoke(fncSort);
    }
}
