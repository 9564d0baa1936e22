using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The shop in which the points from cases buy data tapes for the player's ships.</summary>
public sealed class UILobbyLuckyShop : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Text txtTicketCount;

    /// <summary>Tells what the points are for, or that no ship needs more of the goods.</summary>
    public Text txtUse;
    public UIDropDown dropDown;

    public override void Init()
    {
        base.Init();
        dropDown.AddBtn(["SM_Shop_Sorting_Light", "SM_Shop_Sorting_Dark"]);
        dropDown.Change.Add(_ => SetList(keepsPlace: true));
        // Purchases and events can change the list.
        NetworkManager.Screens.Subscribe(ScreenEvent.Shop, this, () => SetList(keepsPlace: true));
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, this, () => SetList());
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.MileageShopMove] = new()
        {
            Open = _ => Show(),
            WhyNot = static to => HasFor(to.Number) ? "" : Text.Strings(PLAY_DATA.SM_ShipMission_Unlock),
        };
    }

    public override void Show()
    {
        base.Show();
        // This shop takes only points, so the player's other money is hidden.
        LobbyManager.ins.uiTop.HideTop();
        SetList();
        grid.PlayIntro();
    }

    /// <summary>The goods that can be bought for points now. An event can have its own.</summary>
    public static List<GACHASHOP_DATA> Goods
    {
        get
        {
            var data = PLAY_DATA.ins;
            var groups = data.dataGachaShop.dicGroup;
            return groups.GetValueOrDefault(data.mileageShopEvent.GetGroupID()) ?? groups.GetValueOrDefault(0) ?? [];
        }
    }

    /// <summary>Whether the shop can have a kind of data tapes: it has none for ships that the player doesn't own.</summary>
    /// <param name="tape">The id of the tapes; 0 if the way leads only to the shop.</param>
    public static bool HasFor(int tape) => tape == 0 || NeedOf(tape) != 0;

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyShop>()?.Show(ShopTabType.LuckyBox);

    /// <summary>The data tapes that the player's ship still takes; -1 at the top, 0 without the ship.</summary>
    static int NeedOf(int tape) =>
        PLAY_DATA.ins.dataShip.GetShipDataTapeMaxNeedCount(tape, NetworkManager.ins.userData);

    void SetList(bool keepsPlace = false)
    {
        txtTicketCount.Value = $"{NetworkManager.ins.userData.GachaPoint:#,0}";
        int way = dropDown.curSel == 0 ? 1 : -1;
        var goods = Goods.FindAll(static it => NeedOf(Utility.ToId(it.RecordId)) != 0);
        bool isDone =
            goods.Count > 0
            && goods.TrueForAll(static it => Utility.GetItemCount(it.RecordId) >= NeedOf(Utility.ToId(it.RecordId)));
        txtUse.Value = Text.Strings(isDone ? "SM_Shop_PointsDone" : "SM_Shop_ToSpend");
        grid.ChangeItem(
            goods
                .Select(static it => (Goods: it, Ship: PLAY_DATA.ins.dataShip.GetShipDataByTapeID(it.RecordId)!))
                .OrderBy(it => way * (int)it.Ship.type_side)
                .ThenByDescending(static it => it.Ship.HiddenGrade)
                .ThenBy(static it => it.Ship.id)
                .Select(static it => it.Goods),
            keepsPlace
        );
    }
}

/// <summary>Data tapes in the list, with the number that the ship still needs.</summary>
public sealed class UILobbyLuckyShopItem : UIReuseScrollViewCell<GACHASHOP_DATA>
{
    public UILobbyItemIcon shopItem;
    public Text txtName;
    public UITapeGauge objGauge;
    public ButtonObject btn;

    /// <summary>Shown while the price is reduced.</summary>
    public UILabel objSale;

    public override void ResetData()
    {
        shopItem.SetData(m_Data.RewardType, m_Data.RecordId, m_Data.Stack);
        txtName.Value = UILobbyItemIcon.NameOf(m_Data.RewardType, m_Data.RecordId);
        objGauge.SetData(Utility.ToId(m_Data.RecordId), isCounted: shopItem.ShipOfTape is not null);
        int sale = PLAY_DATA.ins.dataGachaShop.SaleOf(m_Data);
        objSale.SetActive(sale > 0);
        objSale.txt.Value = $"{sale}{Text.Strings("SM_Shop_PercentOff")}";
        btn.txt!.Value = $"{m_Data.Cost:#,0}";
        btn.txt.Color = Color.Named(NetworkManager.ins.userData.GachaPoint < m_Data.Cost ? "danger" : "paper");
    }

    public void ClickItem()
    {
        if (NetworkManager.ins.userData.GachaPoint < m_Data.Cost)
            LobbyManager.ins.popup.Show(Text.Strings("SM_GachaTicketLack"));
        else if (objGauge.IsEnough)
            LobbyManager.ins.popup.Show(Text.Strings("SM_MaxGrade_NotPurchase"));
        else
            LobbyManager.ins.uiLobbyItemBuyPopup.Show(m_Data);
    }

    public void OnClickDetail() => LobbyManager.ins.uiItemDescPopup.ShowItemOrCard(shopItem.Reward);
}
