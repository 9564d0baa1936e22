using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The inventory, with all the player's items. Several can be sold at once.</summary>
public sealed partial class UILobbyItem : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Tabs objTabs;

    /// <summary>The number of used and available slots. A press offers more slots.</summary>
    public ButtonObject btnInventoryExtend;

    /// <summary>The plus of <see cref="btnInventoryExtend"/>, faint once no more slots can be bought.</summary>
    public Group more;
    public Text txtInvenCount;
    public Text txtInvenSlot;
    public UIDropDown sortDropDown;

    /// <summary>The tab in which data tapes can be exchanged for points.</summary>
    public const int TapeTab = 2;

    /// <summary>The number of the open tab, as in the table.</summary>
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
        sortDropDown.AddBtn(ItemOrders.Names);
        sortDropDown.Change.Add(_ => ShowList());
        grid.Made = it => ((UILobbyItemCell)it).screen = this;
        InitSale();
        NetworkManager.Screens.Subscribe(ScreenEvent.Items, this, RefreshSoon);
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
        sortDropDown.AddBtn(ItemOrders.Names);
        print_invenSlot = NetworkManager.ins.userData.InventorySlot;
        SetMode(Sale.None);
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
        SetMode(Sale.None);
        StopRoutines();
        base.Hide();
        StartTap(FirstTab);
        // The player has seen all new items.
        foreach (var it in NetworkManager.ins.userData.ItemList.Values)
            it.newItem = false;
        PLAY_DATA.ins.alram.SetAlarm();
    }

    public void ClickInventoryExpend()
    {
        BatchSaleModeOnOff(isOn: false);
        LobbyManager.ins.uiCharge.Show(RewardType.InventorySlot, BackAddBeforeWindow);
    }

    /// <summary>Handles a press on an item, according to the current mode.</summary>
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

    // The number of the tab with all items.
    const int FirstTab = 1;

    // These stand in the table of tabs instead of a kind of item.
    const int AllKinds = -1;
    const int OtherKinds = -2;

    const float CountSeconds = 0.4f;

    /// <summary>The numbers of the tabs, in the order of their buttons.</summary>
    readonly List<int> inventoryTabs = [];

    /// <summary>The items of all tabs in their order.</summary>
    List<Entry> dataList = [];

    /// <summary>The number of items in each stack when the list was last drawn.</summary>
    readonly Dictionary<string, int> shownStacks = [];

    /// <summary>The number of slots that is shown.</summary>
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
        // Items of the previous tab aren't new any more, unless that was the tab with all items.
        if (!TabRows.Exists(it => it.TabType == current_tab && it.MainType == AllKinds))
            foreach (var it in Listed(current_tab))
                it.newItem = false;
        current_tab = tab;
        ShowMode();
        ShowList();
        grid.PlayIntro();
    }

    /// <summary>Updates the list in the next frame, because a reply can change the items several times.</summary>
    void RefreshSoon() => RestartCall(0, ShowAfterItemSell);

    /// <summary>Updates the list after a sale or a use, and shows how many items are gone.</summary>
    void ShowAfterItemSell()
    {
        if (!IsOpen)
            return;
        var before = shownStacks.ToDictionary();
        sellPItemList.Clear();
        // After a sale the list begins at the top again.
        ShowList(keepsPlace: !isBatchSaleMode);
        if (sale == Sale.Items || before.Keys.Any(it => !shownStacks.ContainsKey(it)))
            grid.PlayIntro();
        else
            foreach (var it in grid.CellListData)
                if (it.Index >= 0)
                    ((UILobbyItemCell)it).ShowSold(before);
        if (print_invenSlot != NetworkManager.ins.userData.InventorySlot)
            StartRoutine(ChargeInvenSlot());
    }

    /// <summary>Counts up the number of slots, after the player has closed the popup about them.</summary>
    IEnumerator<Wait> ChargeInvenSlot()
    {
        yield return Wait.Until(static () => !LobbyManager.ins.uiCharge.uiLobbyStagePopup.IsOpen);
        int slots = NetworkManager.ins.userData.InventorySlot;
        txtInvenSlot.CountTo(print_invenSlot, slots, CountSeconds, static it => $"/{it}", () => ShowSlots(slots));
    }

    void ShowSlots(int slots)
    {
        print_invenSlot = slots;
        txtInvenCount.Value = $"{dataList.Count}";
        txtInvenCount.Color = Color.Named(dataList.Count > slots ? "danger" : "paper");
        txtInvenSlot.Value = $"/{slots}";
        UILobbyCharge.ShowPlus(more, UILobbyMaxValue.CanBuySlots);
    }

    /// <summary>Updates the open tab.</summary>
    /// <param name="keepsPlace">Whether the list keeps its position.</param>
    void ShowList(bool keepsPlace = false)
    {
        SetVisible();
        grid.ChangeItem(Listed(current_tab), keepsPlace);
        btnBatchSaleMode.Get<ButtonLook>()!.IsClosed = grid.MaxCellData == 0;
        ShowSlots(print_invenSlot);
        SetAlarmBubble();
        ShowChosen();
        MoveUpdate(scroll!.Offset.Y);
        shownStacks.Clear();
        foreach (var it in dataList)
            shownStacks[it.Item.ItemID] = it.Item.Stack;
    }

    /// <summary>One of the player's stacks, with the row of its item.</summary>
    readonly record struct Entry(P_ItemData Item, ITEM_DATA Row);

    /// <summary>Lists the visible items in the chosen order.</summary>
    void SetVisible()
    {
        var items = PLAY_DATA.ins.dataItem.dic;
        P_ItemData[] visible =
        [
            .. NetworkManager.ins.userData.ItemList.Values.Where(it =>
                items.TryGetValue(Utility.ToId(it.RecordID), out var row) && row.Is_View != 0
            ),
        ];
        var order = (ItemOrder)(isBatchSaleMode ? sellSortDropDown : sortDropDown).curSel;
        dataList = [.. order.Sort(visible).Select(it => new Entry(it, items[Utility.ToId(it.RecordID)]))];
    }

    /// <summary>The items of a tab. If it has several kinds, they follow one another.</summary>
    IEnumerable<P_ItemData> Listed(int tab) =>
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

    /// <summary>Shows a dot on each tab with new items.</summary>
    void SetAlarmBubble()
    {
        for (int i = 0; i < inventoryTabs.Count; i++)
        {
            var kinds = TabRows.FindAll(it => it.TabType == inventoryTabs[i]);
            bool hasNew = dataList.Exists(it => it.Item.newItem && kinds.Exists(kind => IsIn(kind, it.Row)));
            objTabs.tabs[i].objHit!.SetActive(hasNew);
        }
    }
}
