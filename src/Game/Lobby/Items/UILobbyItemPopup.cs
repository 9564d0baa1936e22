using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The popup with all details of an item: its description, its contents or where to find it, and the buttons to use or sell it.
/// </summary>
[SceneSingleton]
public sealed partial class UILobbyItemPopup : UIPopupBase
{
    public Rect sheet;
    public UILobbyItemIcon icon;
    public Text txtItemType;
    public Text txtItemTitle;
    public Text txtPossessionCnt;
    public Text txtDescription;
    public ButtonObject btnDetailViewClose;
    public ButtonObject btnDetailViewSell;
    public ButtonObject btnDetailViewUse;

    /// <summary>Shown for boxes: the list of their contents.</summary>
    public Node objPackageBoxList;
    public Text txtPackageBoxTitle;
    public UIReuseGrid m_PackageBoxGrid;

    /// <summary>Shows the chances of a box with random contents.</summary>
    public ButtonObject btnDetailRandomBoxRate;

    /// <summary>The item that is shown; null before the popup has opened.</summary>
    public ITEM_DATA? itemData { get; private set; }

    /// <summary>Opens the popup for an item of the inventory, which can be used and sold here.</summary>
    public void ShowItem(P_ItemData item) => ShowItemIndex(Utility.ToId(item.RecordID), isSell: true);

    /// <summary>Opens the popup for a reward. For money it shows the item that represents it.</summary>
    public void ShowItemIndex(P_RewardData reward) =>
        ShowItemIndex(
            reward.Type == RewardType.Item ? Utility.ToId(reward.RecordID) : Utility.GetRecoridID(reward.Type)
        );

    /// <summary>Opens the popup. Does nothing if the tables don't have the item.</summary>
    /// <param name="isSell">Whether the item can be used and sold here, if the player has it.</param>
    /// <param name="leave">
    /// Ends the battle, before the player goes to where there is more of the item; null in the lobby.
    /// </param>
    /// <param name="below">Opens the popup below this one again, when back leads here from one of the places.</param>
    public void ShowItemIndex(int value, bool isSell = false, Action? leave = null, Action? below = null)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataItem.dic.TryGetValue(value, out var item))
            return;
        itemData = item;
        leaveBattle = leave;
        this.below = below;
        icon.SetItemID(item.id, 0);
        var kind = data.dataItemType.typeDic.GetValueOrDefault((item.MainType, item.SubType));
        txtItemType.Value = Utility.GetString(kind?.StringId ?? 0, data.strItemType, isName: true);
        txtItemTitle.Value = Utility.GetString(item.StringId, data.strItem, isName: true);
        long? held = HeldOf(item);
        txtDescription.Value = Utility.GetString(item.StringId, data.strItem);
        txtPossessionCnt.SetActive(held is not null);
        txtPossessionCnt.Value = Utility.Fill(Text.Strings("SM_Item_Have"), $"{held:#,0}");
        ShowButtons(isSell && held > 0);
        Show();
        SetList();
    }

    public void ClickUse()
    {
        var item = itemData!;
        if (ITEM_DATA_LIST.IsZentrite(item.MainType, item.SubType))
        {
            if (!UILobbyMaxValue.CheckMaxCharge(RewardType.PlayToken))
                return;
            Hide();
            LobbyManager.ins.uiLobbyFuelExchangePopup.Show(item);
            return;
        }
        if (!ITEM_DATA_LIST.IsUsePacket(item.MainType, item.SubType))
        {
            ClickDetailView_Sell();
            return;
        }
        Hide();
        LobbyManager.ins.uiLobbyItemUsePopup.Show(item);
    }

    public void ClickDetailView_Sell()
    {
        if (itemData!.Sell_CoinType == RewardType.Money && !UILobbyMaxValue.CheckMaxMoneySell(0))
            return;
        Hide();
        LobbyManager.ins.uiLobbyItemSellPopup.Show(itemData);
    }

    public void ClickDetailRandomBoxRate() =>
        LobbyManager.ins.uiLobbyLuckyBoxItemList.Show(
            PLAY_DATA.ins.dataItem.GetRewardDatas(itemData!.id) ?? [],
            "SM_ShopGarch_Chance",
            isPercent: true
        );

    protected override void CreateList() => m_RaderGrid.Made = it => ((UIRaderListItem)it).m_OnClick = OnClickRader;

    // The sheet's height without the list.
    const float FrameHeight = 456;

    // The limits of the sheet's height.
    const float MinHeight = 624;
    const float MaxHeight = 1040;

    // The currencies whose amount is shown. All others have a page of their own.
    static readonly RewardType[] shownCurrencies =
    [
        RewardType.Cash,
        RewardType.Money,
        RewardType.PlayToken,
        RewardType.SocialPoint,
        RewardType.GachaPoint,
    ];

    /// <summary>Leaves the result of a battle; null in the lobby.</summary>
    Action? leaveBattle;

    /// <summary>Opens the popup below this one again; null for none.</summary>
    Action? below;

    void SetHeight(float list) => sheet.Height = Math.Clamp(FrameHeight + list, MinHeight, MaxHeight);

    /// <summary>
    /// The player's amount of an item, or of the currency that it represents. Null for items that the player lacks, and for
    /// currencies that have a page of their own.
    /// </summary>
    static long? HeldOf(ITEM_DATA item)
    {
        if (Utility.GetItemCount(item.id) is > 0 and var own)
            return own;
        foreach (var type in shownCurrencies)
            if (Utility.GetRecoridID(type) == item.id)
                return PriceTag.BalanceOf(type);
        return null;
    }

    /// <summary>
    /// Chooses the buttons. There is room for two, so the close button is hidden if the item can be both used and sold.
    /// </summary>
    void ShowButtons(bool isOwn)
    {
        var item = itemData!;
        bool canUse = isOwn && ITEM_DATA_LIST.IsUse(item.MainType, item.SubType);
        // Data tapes are exchanged in the inventory. Purses are used by selling, and have only one button for it.
        bool canSell =
            isOwn
            && item.Is_Sell != 0
            && item.Sell_CoinType != RewardType.DataPoint
            && !ITEM_DATA_LIST.IsPurse(item.MainType, item.SubType);
        btnDetailViewUse.SetActive(canUse);
        btnDetailViewUse.txt!.Value = Text.Strings(
            ITEM_DATA_LIST.IsUsePacket(item.MainType, item.SubType) ? "SM_Btn_OpenIt" : "SM_Btn_Use"
        );
        btnDetailViewSell.SetActive(canSell);
        btnDetailViewClose.SetActive(!canUse || !canSell);
    }

    /// <summary>Shows the contents of a box, or where to find another item.</summary>
    void SetList()
    {
        var item = itemData!;
        bool isRandom = ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType);
        bool isSelect = ITEM_DATA_LIST.IsSelectBox(item.MainType, item.SubType);
        bool isBox = ITEM_DATA_LIST.IsBox(item.MainType, item.SubType);
        objPackageBoxList.SetActive(isBox);
        objRaderList.SetActive(!isBox);
        if (!isBox)
        {
            SetPlaces();
            return;
        }
        txtPackageBoxTitle.Value = Text.Strings(
            isRandom ? "SM_Item_OneOf"
            : isSelect ? "SM_Item_ItemChoiceList"
            : "SM_Item_AllOf"
        );
        // The chances can only be shown in the lobby.
        btnDetailRandomBoxRate.SetActive(isRandom && leaveBattle is null);
        var things = BoxContents.Of(item.id).ToList();
        SetHeight(m_PackageBoxGrid.RowStep * MathF.Ceiling(things.Count / (float)m_PackageBoxGrid.m_Column));
        m_PackageBoxGrid.ChangeItem(things);
    }
}
