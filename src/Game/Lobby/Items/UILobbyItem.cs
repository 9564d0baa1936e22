using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All that the player has in the stores. Several things can be sold from here at once.</summary>
public sealed partial class UILobbyItem : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Tabs objTabs;

    /// <summary>The places that are taken, and all that there are. A press leads to more of them.</summary>
    public ButtonObject btnInventoryExtend;
    public Text txtInvenCount;
    public Text txtInvenSlot;
    public UIDropDown sortDropDown;

    /// <summary>Data tapes can be turned in here.</summary>
    public const int TapeTab = 2;

    /// <summary>The tab that is open, as the table numbers them.</summary>
    public int current_tab { get; private set; }

    public override MenuSign Sign =>
        new()
        {
            HasNews = NetworkManager.ins.userData.ItemList.Values.Any(static it =>
                it.newItem && Utility.IsInInventory(it)
            ),
        };

    public override void Init()
    {
        base.Init();
        SetInventoryTab();
        StartTap(FirstTab);
        sortDropDown.AddBtn(orders);
        sortDropDown.Change.Add(_ => ShowList());
        grid.Made = it => ((UILobbyItemCell)it).screen = this;
        InitSale();
        NetworkManager.Screens.Join(ScreenCall.Items, this, RefreshSoon);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.InventoryMove] = new()
        {
            Open = to =>
            {
                StartTap(to.Number);
                Show();
            },
        };
    }

    /// <summary>Chooses the tab with which the screen opens.</summary>
    public void StartTap(int tapid)
    {
        current_tab = inventoryTabs.Contains(tapid) ? tapid : FirstTab;
        objTabs.Open = inventoryTabs.IndexOf(current_tab);
    }

    public override void Show()
    {
        base.Show();
        sortDropDown.AddBtn(orders);
        print_invenSlot = NetworkManager.ins.userData.InventorySlot;
        SetMode(false, false);
        ShowList();
        grid.PlayIntro();
    }

    public override void Restore(BeforWindow from)
    {
        StartTap(from.args is [int tab, ..] ? tab : FirstTab);
        Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, current_tab));

    public override void Hide()
    {
        SetMode(false, false);
        StopRoutines();
        base.Hide();
        StartTap(FirstTab);
        // They have been seen.
        foreach (var it in NetworkManager.ins.userData.ItemList.Values)
            it.newItem = false;
        PLAY_DATA.ins.alram.SetAlarm();
    }

    public void ClickInventoryExpend()
    {
        BatchSaleModeOnOff(false, false);
        LobbyManager.ins.uiCharge.Show(RewardType.InventorySlot, BackAddBeforeWindow);
    }

    /// <summary>What a press on a thing does depends on what the screen is doing.</summary>
    internal void OnClickItem(UILobbyItemCell cell)
    {
        var item = cell.m_Data;
        if (!PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(item.RecordID), out var row))
            return;
        if (isDataTapeMode)
            ClickTape(cell);
        else if (isBatchSaleMode)
            ClickItemForSale(cell);
        else if (ITEM_DATA_LIST.IsSelectBox(row.MainType, row.SubType))
            LobbyManager.ins.uiSelectBoxPopup.Show(item);
        else
            LobbyManager.ins.uiLobbyItemPopup.ShowItem(item);
    }

    // It holds everything.
    const int FirstTab = 1;

    // In the table of tabs, instead of a kind of item.
    const int AllKinds = -1;
    const int OtherKinds = -2;

    static readonly string[] orders = ["SM_Inven_LargeCount", "SM_Inven_SmallCount"];

    /// <summary>By the place of their buttons.</summary>
    readonly List<int> inventoryTabs = [];

    /// <summary>What can be seen, in its order.</summary>
    readonly List<Entry> dataList = [];

    /// <summary>How many there were of each stack when the list was last drawn.</summary>
    readonly Dictionary<string, int> shownStacks = [];

    /// <summary>The number of places that can be read.</summary>
    int print_invenSlot;

    static List<INVENTORY_TAB_DATA> TabRows => PLAY_DATA.ins.dataInventoryTab.m_List;

    void SetInventoryTab()
    {
        INVENTORY_TAB_DATA[] tabs = [.. TabRows.DistinctBy(static it => it.TabType)];
        inventoryTabs.AddRange(tabs.Select(static it => it.TabType));
        objTabs.SetTabs([
            .. tabs.Select(static it => Utility.GetString(it.StringId, PLAY_DATA.ins.strInventoryTab, isName: true)),
        ]);
        objTabs.Change.Add(it => ClickInventoryTab(inventoryTabs[it]));
    }

    void ClickInventoryTab(int tab)
    {
        // What the player has looked at is no longer new.
        if (!TabRows.Exists(it => it.TabType == current_tab && it.MainType == AllKinds))
            foreach (object it in Listed(current_tab))
                ((P_ItemData)it).newItem = false;
        current_tab = tab;
        ShowMode();
        ShowList();
        grid.PlayIntro();
    }

    /// <summary>The account has changed. A reply changes several things: the list is drawn once for all of them.</summary>
    void RefreshSoon()
    {
        CancelCall(ShowAfterItemSell);
        After(0, ShowAfterItemSell);
    }

    /// <summary>Shows what a sale or a use has left, and how many have gone.</summary>
    void ShowAfterItemSell()
    {
        if (!IsOpen)
            return;
        var before = shownStacks.ToDictionary();
        sellPItemList.Clear();
        // Whoever sells begins at the top again.
        bool isSelling = isBatchSaleMode && !isDataTapeMode;
        ShowList(keepsPlace: !isSelling);
        if (isSelling || before.Keys.Any(it => !shownStacks.ContainsKey(it)))
            grid.PlayIntro();
        else
            foreach (var it in grid.CellListData)
                if (it.Index >= 0)
                    ((UILobbyItemCell)it).ShowSold(before);
        if (print_invenSlot != NetworkManager.ins.userData.InventorySlot)
            StartRoutine(ChargeInvenSlot());
    }

    /// <summary>There is more room: once the player has read so, the number rises.</summary>
    IEnumerator<Wait> ChargeInvenSlot()
    {
        yield return Wait.Until(static () => !LobbyManager.ins.uiCharge.uiLobbyStagePopup.IsOpen);
        int slots = NetworkManager.ins.userData.InventorySlot;
        txtInvenSlot.CountTo(print_invenSlot, slots, 0.4f, static it => $"/{it}", () => ShowSlots(slots));
    }

    void ShowSlots(int slots)
    {
        print_invenSlot = slots;
        txtInvenCount.Value = $"{dataList.Count}";
        txtInvenCount.Color = Color.Named(dataList.Count > slots ? "danger" : "paper");
        txtInvenSlot.Value = $"/{slots}";
    }

    /// <summary>Draws the open tab anew.</summary>
    /// <param name="keepsPlace">The player goes on where he was.</param>
    void ShowList(bool keepsPlace = false)
    {
        SetVisible();
        grid.ChangeItem(Listed(current_tab), keepsPlace);
        btnBatchSaleMode.btn.IsInteractable = grid.MaxCellData > 0;
        ShowSlots(print_invenSlot);
        SetAlarmBubble();
        ShowChosen();
        MoveUpdate(scroll!.Offset.Y);
        shownStacks.Clear();
        foreach (var it in dataList)
            shownStacks[it.Item.ItemID] = it.Item.Stack;
    }

    /// <param name="Total">How many there are in all stacks of the thing.</param>
    readonly record struct Entry(P_ItemData Item, ITEM_DATA Row, long Total);

    /// <summary>Sorts what can be seen: new things first, then by how many there are of a thing in all its stacks.</summary>
    void SetVisible()
    {
        var items = PLAY_DATA.ins.dataItem.dic;
        var totals = new Dictionary<int, long>();
        dataList.Clear();
        foreach (var it in NetworkManager.ins.userData.ItemList.Values)
            if (items.TryGetValue(Utility.ToId(it.RecordID), out var row) && row.Is_View != 0)
            {
                dataList.Add(new(it, row, 0));
                totals[row.id] = totals.GetValueOrDefault(row.id) + it.Stack;
            }
        for (int i = 0; i < dataList.Count; i++)
            dataList[i] = dataList[i] with { Total = totals[dataList[i].Row.id] };
        int way = (isBatchSaleMode ? sellSortDropDown : sortDropDown).curSel == 0 ? -1 : 1;
        dataList.Sort(
            (a, b) =>
                a.Item.newItem != b.Item.newItem ? b.Item.newItem.CompareTo(a.Item.newItem)
                : a.Total != b.Total ? way * a.Total.CompareTo(b.Total)
                : a.Item.Stack != b.Item.Stack ? way * a.Item.Stack.CompareTo(b.Item.Stack)
                : a.Row.id != b.Row.id ? way * a.Row.id.CompareTo(b.Row.id)
                : string.CompareOrdinal(a.Item.ItemID, b.Item.ItemID)
        );
    }

    /// <summary>What a tab lists. One that holds several kinds has one after the other.</summary>
    IEnumerable<object> Listed(int tab) =>
        TabRows
            .Where(it => it.TabType == tab)
            .SelectMany(it => dataList.Where(entry => IsIn(it, entry.Row) && (!isBatchSaleMode || CanSell(entry.Row))))
            .Select(static it => it.Item);

    static bool IsIn(INVENTORY_TAB_DATA tab, ITEM_DATA item) =>
        tab.MainType switch
        {
            AllKinds => true,
            OtherKinds => !TabRows.Exists(it => IsSameKind(it, item)),
            _ => IsSameKind(tab, item),
        };

    static bool IsSameKind(INVENTORY_TAB_DATA tab, ITEM_DATA item) =>
        (tab.MainType, tab.SubType) == (item.MainType, item.SubType);

    /// <summary>A dot on each tab with something new.</summary>
    void SetAlarmBubble()
    {
        for (int i = 0; i < inventoryTabs.Count; i++)
        {
            int tab = inventoryTabs[i];
            objTabs
                .tabs[i]
                .objHit!.SetActive(
                    dataList.Exists(it =>
                        it.Item.newItem && TabRows.Exists(row => row.TabType == tab && IsIn(row, it.Row))
                    )
                );
        }
    }
}
