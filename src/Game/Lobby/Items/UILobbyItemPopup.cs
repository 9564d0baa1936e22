using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All about one thing: what it is, what is in it or where it is found, and what can be done with it.</summary>
[One]
public sealed partial class UILobbyItemPopup : UIPopupBase, IItemPopup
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

    /// <summary>What is in a box.</summary>
    public Node objPackageBoxList;
    public Text txtPackageBoxTitle;
    public UIReuseGrid m_PackageBoxGrid;

    /// <summary>Shows the chances of a box whose content is drawn.</summary>
    public ButtonObject btnDetailRandomBoxRate;

    /// <summary>What the popup shows; none before it has opened.</summary>
    public ITEM_DATA? itemData { get; private set; }

    /// <summary>A thing of the inventory, which can be used and sold from here.</summary>
    public void ShowItem(P_ItemData item) => ShowItemIndex(Utility.ToId(item.RecordID), isSell: true);

    /// <summary>Money is explained by the item that stands for it.</summary>
    public void ShowItemIndex(P_RewardData reward, Action? leave = null) =>
        ShowItemIndex(
            reward.Type == RewardType.Item ? Utility.ToId(reward.RecordID) : Utility.GetRecoridID(reward.Type),
            leave: leave
        );

    /// <summary>Shows nothing for an item that no table knows.</summary>
    /// <param name="isSell">It can be used and sold, as far as the player has it.</param>
    /// <param name="leave">As <see cref="IItemPopup"/> tells it.</param>
    /// <param name="below">Opens the popup over which it lies, when back leads here again from one of its places.</param>
    public void ShowItemIndex(int value, bool isSell = false, Action? leave = null, Action? below = null)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataItem.dic.TryGetValue(value, out var item))
            return;
        (itemData, leaveBattle, this.below) = (item, leave, below);
        icon.SetItemID(item.id, 0);
        var kind = data.dataItemType.typeDic.GetValueOrDefault((item.MainType, item.SubType));
        txtItemType.Value = Utility.GetString(kind?.StringId ?? 0, data.strItemType, isName: true);
        txtItemTitle.Value = Utility.GetString(item.StringId, data.strItem, isName: true);
        txtDescription.Value = Utility.WordsOf(item);
        long? held = HeldOf(item);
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
        Hide();
        if (ITEM_DATA_LIST.IsUsePacket(item.MainType, item.SubType))
            LobbyManager.ins.uiLobbyItemUsePopup.Show(item);
        else
            LobbyManager.ins.uiLobbyItemSellPopup.Show(item);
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

    // The sheet around the list, and what a row of a box or a place adds; more than there is room for scrolls.
    const float Frame = 456;
    const float BoxRow = 192;
    const float PlaceRow = 80;
    const float Least = 624;
    const float Most = 1040;

    // Set at the end of a battle.
    Action? leaveBattle;
    Action? below;

    void SetHeight(float list) => sheet.Height = Math.Clamp(Frame + list, Least, Most);

    /// <summary>Of money, what the account has; of anything else, what all stacks hold together.</summary>
    static long? HeldOf(ITEM_DATA item)
    {
        foreach (var type in Enum.GetValues<RewardType>())
            if (Utility.GetRecoridID(type) == item.id)
                return type == RewardType.PlayToken
                    ? NetworkManager.ins.CurrentPlayToken
                    : NetworkManager.ins.userData.Held(type);
        return Utility.GetItemCount($"{item.id}");
    }

    /// <summary>Two have room: what can be both used and sold has only the cross to close.</summary>
    void ShowButtons(bool isOwn)
    {
        var item = itemData!;
        bool canUse = isOwn && ITEM_DATA_LIST.IsUse(item.MainType, item.SubType),
            // Data tapes are turned in at a place of their own, and what is used up by selling has one button for that.
            canSell =
                isOwn
                && item.Is_Sell != 0
                && item.Sell_CoinType != RewardType.DataPoint
                && (item.MainType, item.SubType) is not (1, 1);
        btnDetailViewUse.SetActive(canUse);
        btnDetailViewUse.txt!.Value = Text.Strings(
            ITEM_DATA_LIST.IsUsePacket(item.MainType, item.SubType) ? "SM_Btn_Open" : "SM_Btn_Use"
        );
        btnDetailViewSell.SetActive(canSell);
        btnDetailViewClose.SetActive(!canUse || !canSell);
    }

    /// <summary>What is in it; of all that is no box, where it can be had.</summary>
    void SetList()
    {
        var item = itemData!;
        bool isRandom = ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType),
            isSelect = ITEM_DATA_LIST.IsSelectBox(item.MainType, item.SubType),
            isBox = isRandom || isSelect || ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType);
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
        // The chances are told in the lobby.
        btnDetailRandomBoxRate.SetActive(isRandom && leaveBattle is null);
        var things = UIBoxList.ContentsOf(item.id).ToList();
        SetHeight(BoxRow * MathF.Ceiling(things.Count / (float)m_PackageBoxGrid.m_Column));
        m_PackageBoxGrid.ChangeItem(things);
    }
}
