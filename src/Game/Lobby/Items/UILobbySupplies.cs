using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A store of the supplies: a few goods, once each, until others take their place. The player can also have it deal anew, for money.
/// </summary>
public sealed class UILobbySupplies : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Text txtTitle;
    public Text txtRefreshTime;

    /// <summary>What the store takes, and how much the player has of it.</summary>
    public Image imgPointIcon;
    public Text txtPoint;
    public ButtonObject btnRefresh;
    public UILobbySupplyRewardList rewardList;

    /// <summary>The open store, by its number less one.</summary>
    public int curTab { get; private set; }

    /// <summary>A store has something that costs nothing.</summary>
    public static bool HasPresent(SUPPLIES_TAB_DATA tab) =>
        GroupOf(tab) is { } group
        && group.NextResetTime > NetworkManager.ins.GetCurrentTime()
        && group.SuppliesList.Exists(static it => it is { CoinType: RewardType.Max, Purchased: false });

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UILobbySuppliesItem)it).Clicked = ClickItem;
        NetworkManager.Screens.Join(ScreenCall.Supplies, this, () => SetList(keepsPlace: true));
        NetworkManager.Screens.Join(ScreenCall.Goods, this, ShowPrices);
        // On a new day it costs little again to have a store deal anew.
        NetworkManager.Screens.Join(ScreenCall.Limits, this, ShowPrices);
        // Whether there is a present stands on the main menu.
        NetworkManager.Screens.Join(ScreenCall.LobbyEntered, this, LoadOld, alsoHidden: true);
    }

    /// <param name="idx">As <see cref="SUPPLIES_TAB_DATA_LIST.GetTypeIndex"/> tells it.</param>
    public void ShowIndex(int idx)
    {
        curTab = idx;
        Show();
    }

    public override void Show()
    {
        base.Show();
        // Only what the store takes counts here.
        LobbyManager.ins.uiTop.HideTop();
        SetList(keepsPlace: false);
        grid.PlayIntro();
        LoadOld();
        CancelCall(Tick);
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
        var (goods, group) = (cell.m_Data, GroupOf(Store)!);
        SuppliesDeal.AskToBuy(goods, Buy);

        void Buy()
        {
            // From a full hold the way leads back here.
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
            SuppliesDeal.AskToDealAnew(
                charge,
                ResetsOf(group),
                () => NetworkManager.ins.SendResetSuppliesGroup(group.TabID, grid.PlayIntro),
                BackAddBeforeWindow
            );
    }

    /// <summary>Lists all that the store may deal.</summary>
    public void ClickContents() => rewardList.Show(Utility.ToId(GroupOf(Store)?.RecordID));

    protected override void HideNext() => LobbyManager.ins.Find<UILobbySuppliesSelect>()?.Show();

    RequestInfo? asked;

    static List<SUPPLIES_TAB_DATA> suppliesTabDataList => UILobbySuppliesSelect.suppliesTabDataList;

    SUPPLIES_TAB_DATA Store => suppliesTabDataList.Find(it => it.TabId == curTab + 1) ?? suppliesTabDataList[0];

    BeforWindow Here => new(CURRENT_POPUP, curTab);

    static P_SuppliesGroupData? GroupOf(SUPPLIES_TAB_DATA tab) =>
        NetworkManager.ins.SupplliesGroupList.GetValueOrDefault($"{tab.TabId}");

    static CHARGE_DATA? ChargeOf(P_SuppliesGroupData group) =>
        PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(group.ChargeID);

    /// <summary>How often a store has dealt anew today.</summary>
    static int ResetsOf(P_SuppliesGroupData group) =>
        NetworkManager.ins.userData.DailyData.SuppliesGroupResetList.GetValueOrDefault(group.TabID);

    /// <summary>Asks for other goods where the time of some is over.</summary>
    void LoadOld()
    {
        if (NetworkConnector.ins.IsWaiting(asked))
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        if (suppliesTabDataList.Exists(it => GroupOf(it) is null || GroupOf(it)!.NextResetTime <= now))
            asked = NetworkManager.ins.SendSuppliesGroupList(valueLoading: IsOpen && GroupOf(Store) is null);
    }

    void Tick()
    {
        RefreshTimePrint();
        LoadOld();
    }

    void RefreshTimePrint()
    {
        var left = (GroupOf(Store)?.NextResetTime ?? default) - NetworkManager.ins.GetCurrentTime();
        Utility.WriteRemainTime(txtRefreshTime, left);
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
        txtPoint.Value = $"{PriceTag.BalanceOf(Store.SellType):#,0}";
        grid.VisibleCellAllUpdate();
        var group = GroupOf(Store);
        btnRefresh.SetActive(group is not null);
        if (group is not null && ChargeOf(group) is { } charge)
            btnRefresh.Get<PriceTag>()!.SetData(charge.CoinType, charge.PriceAfter(ResetsOf(group)));
    }
}
