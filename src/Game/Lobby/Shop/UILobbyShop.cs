using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The shop: cases, packages and crystals, each on a tab of its own.</summary>
public sealed partial class UILobbyShop : UILobbyPopupBase
{
    public Tabs rectTabContent;

    // The lists of the tabs, each with its own kind of cells.
    public UIReuseGrid ItemLuckyBox;
    public UIReuseGrid ItemPackageBox;
    public UIReuseGrid ItemCrystalShop;

    /// <summary>The points from cases, and the button to spend them.</summary>
    public Node objGachaTicket;
    public Text txtGachaTicketCount;

    /// <summary>The progress towards the next gift for spent crystals.</summary>
    public UILobbyShopCashReward objReward;

    /// <summary>The id of the open tab.</summary>
    public int curTab { get; private set; } = ShopTabType.LuckyBoxId;

    public override void Init()
    {
        base.Init();
        var tabs = PLAY_DATA.ins.dataShopTab.list;
        for (int i = 0; i < rectTabContent.tabs.Length; i++)
        {
            var button = rectTabContent.tabs[i];
            button.SetActive(i < tabs.Count);
            button.idx = i < tabs.Count ? tabs[i].TabId : 0;
            if (i < tabs.Count)
                button.txt!.Value = Utility.GetString(tabs[i].StringId, PLAY_DATA.ins.strShopTab, isName: true);
        }
        rectTabContent.Change.Add(i => SetTab(rectTabContent.tabs[i].idx));
        NetworkManager.Screens.Subscribe(ScreenEvent.Shop, this, RefreshData, alsoHidden: true);
        NetworkManager.Screens.Subscribe(ScreenEvent.Offers, this, RefreshData, alsoHidden: true);
        NetworkManager.Screens.Subscribe(ScreenEvent.LevelUp, this, RefreshData, alsoHidden: true);
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, this, RefreshData, alsoHidden: true);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, Refresh);
        PLAY_DATA.ins.shopPackageRelatedPrintCheck.SetAllInfo();
        JoinPlaces();
    }

    public override void Show() => Show(ShopTabType.LuckyBox);

    /// <param name="value">The id of the tab.</param>
    /// <param name="shopid">
    /// The id of the goods to scroll to; -1 for the first ones, 0 for the player's last place on the same tab.
    /// </param>
    public void Show(int value, int shopid = -1)
    {
        PLAY_DATA.ins.shopPackageRelatedPrintCheck.SetAllInfo();
        base.Show();
        SetTab(value, keepsPlace: shopid == 0 && value == curTab);
        int place = Goods.ToList().FindIndex(it => it.Id == shopid);
        if (place > 0)
            Grid!.SetPosition(place);
        PLAY_DATA.ins.shopPackageRelatedPrintCheck.ShowPopup(UNLOCK_CONTENTS.Shop);
    }

    public override void Restore(BeforWindow from) => Show(from.args is [int tab, ..] ? tab : ShopTabType.LuckyBox);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, curTab));

    public void SetTab(int value, bool keepsPlace = false)
    {
        curTab = value;
        rectTabContent.Open = Array.FindIndex(rectTabContent.tabs, it => it.idx == value);
        foreach (var grid in new[] { ItemLuckyBox, ItemPackageBox, ItemCrystalShop })
            grid.GetAbove<ScrollView>()!.SetActive(grid == Grid);
        objGachaTicket.SetActive(value == ShopTabType.LuckyBox);
        objReward.SetActive(value == ShopTabType.Crystal);
        Grid.OrNull()?.ChangeItem(Goods, keepsPlace);
        Grid.OrNull()?.PlayIntro();
        ShowFigures();
    }

    /// <summary>Opens the shop for the points from cases.</summary>
    public void ClickGachaShop() =>
        LobbyManager.ins.uiTop.GoOn(static () =>
            LobbyManager.ins.Find(BeforWindow.WindowsName.Lobby_LuckyShop)?.Show()
        );

    public void ClickReward() => Service<UILobbyShopCrystalPurchaseRewardPopup>.Found!.Show();

    /// <summary>Scrolls the list of the open tab to its first goods.</summary>
    public void ScrollToTop() => Grid.OrNull()?.SetPosition(0);

    IReadOnlyList<SHOP_DATA> Goods => PLAY_DATA.ins.shopPackageRelatedPrintCheck.GoodsOf(curTab);

    UIReuseGrid? Grid =>
        curTab == ShopTabType.LuckyBox ? ItemLuckyBox
        : curTab == ShopTabType.Package ? ItemPackageBox
        : curTab == ShopTabType.Crystal ? ItemCrystalShop
        : null;

    /// <summary>Registers the shortcuts to the tabs, a certain case, the level packs and the presents of events.</summary>
    void JoinPlaces()
    {
        var places = LobbyManager.ins.Places;
        places[RADER_DATA_LIST.RaderCode.ShopMove] = new()
        {
            // The number is that of a tab, and Select a case on the first one. Without both, the crystals open.
            Open = to =>
                Show(
                    to.Select > 0 || to.Number == ShopTabType.LuckyBoxId ? ShopTabType.LuckyBox
                        : to.Number == ShopTabType.PackageId ? ShopTabType.Package
                        : ShopTabType.Crystal,
                    to.Select
                ),
        };
        places[RADER_DATA_LIST.RaderCode.LevelPackMove] = new()
        {
            WhyNot = static _ => UILevelPackCheck.Current is null ? Text.Strings(PLAY_DATA.SM_RaderMoveNot) : "",
            IsPopup = static _ => true,
            Open = static _ => GoodsPopups.Open(UILevelPackCheck.Current!),
        };
        var events = LobbyManager.ins.EventPlaces;
        events[EVENT_DATA_LIST.EVENT_TYPE.PickUPType] = new()
        {
            Open = to => Show(ShopTabType.LuckyBox, to.Event!.TypeValue),
        };
        events[EVENT_DATA_LIST.EVENT_TYPE.ReservationType] = events[EVENT_DATA_LIST.EVENT_TYPE.FirstCashType] = new()
        {
            IsPopup = static _ => true,
            Open = static to => Service<UILobbyShopPackageInformPopup>.Found!.Show(to.Event!),
        };
    }

    /// <summary>Updates the list after a change of limits, levels or events.</summary>
    void RefreshData()
    {
        PLAY_DATA.ins.shopPackageRelatedPrintCheck.SetAllInfo();
        if (!IsOpen)
            return;
        Grid.OrNull()?.ChangeItem(Goods, keepsPlace: true);
        ShowFigures();
    }

    /// <summary>Updates the colours of the prices after a change of the player's money.</summary>
    void Refresh()
    {
        if (!IsOpen)
            return;
        Grid.OrNull()?.VisibleCellAllUpdate();
        ShowFigures();
    }

    void ShowFigures()
    {
        objReward.Refresh();
        txtGachaTicketCount.Value = $"{NetworkManager.ins.userData.GachaPoint:#,0}";
        foreach (var tab in rectTabContent.tabs)
            tab.objHit.OrNull()
                ?.SetActive(tab.idx == ShopTabType.Crystal && PLAY_DATA.ins.dataShop.IsGetCrystalFreeData());
    }
}
