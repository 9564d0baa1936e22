using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A store of the supplies, with a few goods that can be bought once each. They change after some time, or at once if the player
/// pays for it.
/// </summary>
public sealed class UILobbySupplies : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Text txtTitle;
    public Text txtRefreshTime;

    /// <summary>The sign of the store's currency.</summary>
    public Image imgPointIcon;

    /// <summary>The player's amount of it.</summary>
    public Text txtPoint;
    public ButtonObject btnRefresh;
    public ButtonObject btnContents;
    public UILobbySupplyRewardList rewardList;

    /// <summary>The index of the open store, which is its id minus one.</summary>
    public int curTab { get; private set; }

    /// <summary>Whether a store has a free present.</summary>
    public static bool HasPresent(SUPPLIES_TAB_DATA tab) =>
        GroupOf(tab) is { } group
        && group.NextResetTime > NetworkManager.ins.GetCurrentTime()
        && group.SuppliesList.Exists(static it => it is { IsFree: true, Purchased: false });

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UILobbySuppliesItem)it).Clicked = ClickItem;
        NetworkManager.Screens.Subscribe(ScreenEvent.Supplies, this, () => SetList(keepsPlace: true));
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, ShowPrices);
        // On a new day the price for new goods is low again.
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, ShowPrices);
        NetworkManager.Screens.Subscribe(ScreenEvent.LobbyEntered, this, WatchStores, alsoHidden: true);
    }

    /// <param name="idx">The index of the store, from <see cref="SUPPLIES_TAB_DATA_LIST.GetTypeIndex"/>.</param>
    public void ShowIndex(int idx)
    {
        curTab = idx;
        Show();
    }

    public override void Show()
    {
        base.Show();
        // The store takes only its own currency, so the player's other money is hidden.
        LobbyManager.ins.uiTop.HideTop();
        SetList(keepsPlace: false);
        grid.PlayIntro();
        RequestExpired();
        Every(1, Tick);
    }

    public override void Hide()
    {
        CancelCall(Tick);
        base.Hide();
    }

    public override void Restore(BeforWindow from) => ShowIndex(from.args is [int it, ..] ? it : 0);

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    public void ClickItem(UILobbySuppliesItem cell)
    {
        var goods = cell.m_Data;
        var group = GroupOf(Store)!;
        SuppliesDeal.AskToBuy(goods, Buy);

        void Buy()
        {
            // If there is no room for the goods, the player comes back here after making some.
            NetworkManager.ins.beforWindowInvenMove = Here;
            NetworkManager.ins.SendBuySupplies(
                group.TabID,
                group.SuppliesList.IndexOf(goods),
                group.GUID,
                () => SuppliesDeal.TellBought(goods, cell)
            );
        }
    }

    public void ClickRefresh()
    {
        if (GroupOf(Store) is { } group && ChargeOf(group) is { } charge)
            SuppliesDeal.AskToRenew(
                charge,
                ResetsOf(group),
                () => NetworkManager.ins.SendResetSuppliesGroup(group.TabID, ShowNewGoods),
                BackAddBeforeWindow
            );
    }

    /// <summary>Lists all goods that the store may have.</summary>
    public void ClickContents() => rewardList.Show(Utility.ToId(GroupOf(Store)?.RecordID));

    protected override void HideNext() => LobbyManager.ins.Find<UILobbySuppliesSelect>()?.Show();

    const float SecondsBetweenChecks = 10;

    /// <summary>The last request for new goods.</summary>
    RequestInfo? request;

    static List<SUPPLIES_TAB_DATA> suppliesTabDataList => UILobbySuppliesSelect.suppliesTabDataList;

    /// <summary>The open store.</summary>
    SUPPLIES_TAB_DATA Store => suppliesTabDataList.Find(it => it.TabId == curTab + 1) ?? suppliesTabDataList[0];

    /// <summary>The way back to the open store.</summary>
    BeforWindow Here => new(CURRENT_POPUP, curTab);

    /// <summary>The goods that a store has now; null before the server has sent them.</summary>
    static P_SuppliesGroupData? GroupOf(SUPPLIES_TAB_DATA tab) =>
        NetworkManager.ins.SupplliesGroupList.GetValueOrDefault($"{tab.TabId}");

    static CHARGE_DATA? ChargeOf(P_SuppliesGroupData group) =>
        PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(group.ChargeID);

    /// <summary>How often a store has been renewed today.</summary>
    static int ResetsOf(P_SuppliesGroupData group) =>
        NetworkManager.ins.userData.DailyData.SuppliesGroupResetList.GetValueOrDefault(group.TabID);

    /// <summary>
    /// Requests the goods when the lobby opens, and again whenever their time is over, because the main menu has a dot if there
    /// is a present.
    /// </summary>
    void WatchStores()
    {
        RequestExpired();
        Every(SecondsBetweenChecks, RequestQuietly);
    }

    /// <summary>Requests new goods if there are stores whose time is over.</summary>
    /// <param name="isQuiet">Whether the player isn't told if the server refuses, because the request is one of many.</param>
    void RequestExpired(bool isQuiet = false)
    {
        if (NetworkConnector.ins.IsWaiting(request))
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        if (suppliesTabDataList.TrueForAll(it => GroupOf(it)?.NextResetTime > now))
            return;
        request = NetworkManager.ins.SendSuppliesGroupList(valueLoading: IsOpen && GroupOf(Store) is null);
        request?.IsQuiet = isQuiet;
    }

    void RequestQuietly() => RequestExpired(isQuiet: true);

    void Tick()
    {
        RefreshTimePrint();
        RequestQuietly();
    }

    /// <summary>Shows that the player's money has brought new goods.</summary>
    void ShowNewGoods()
    {
        btnRefresh.TurnIcon();
        grid.Place = 0;
        grid.PlayIntro();
        foreach (var it in grid.CellListData)
            if (it.Index >= 0)
                ((UILobbySuppliesItem)it).ShowNew();
    }

    void RefreshTimePrint()
    {
        var end = GroupOf(Store)?.NextResetTime ?? default;
        Utility.WriteRemainTime(txtRefreshTime, end - NetworkManager.ins.GetCurrentTime());
    }

    void SetList(bool keepsPlace)
    {
        var tab = Store;
        txtTitle.Value = Utility.GetString(tab.StringId, PLAY_DATA.ins.strSupplies, isName: true);
        imgPointIcon.Sprite = UIModelThumbs.Current?.GetGoodsSprite(tab.SellType);
        grid.ChangeItem(GroupOf(tab)?.SuppliesList ?? [], keepsPlace);
        ShowPrices();
        RefreshTimePrint();
    }

    void ShowPrices()
    {
        UISuppliesStore.ShowBalance(txtPoint, Store.SellType);
        grid.VisibleCellAllUpdate();
        var group = GroupOf(Store);
        btnRefresh.SetActive(group is not null);
        btnContents.SetActive(group is not null);
        if (group is not null && ChargeOf(group) is { } charge)
            SuppliesDeal.ShowRenewal(btnRefresh, charge, ResetsOf(group));
    }
}
