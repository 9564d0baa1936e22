namespace Vimra.Game;

/// <summary>
/// The boost cards of a collection in a row. Of each kind it shows the player's best card, or a grey one if the player has never
/// had any.
/// </summary>
public sealed class UILobbyBoostCardList : UILobbyCardListBase
{
    /// <summary>Called with the record id that the player has chosen.</summary>
    public Action<int>? fncClick;

    /// <summary>Opens the place where a missing card can be bought.</summary>
    public Action? fncClickShop;

    /// <summary>The chosen record id; 0 for none.</summary>
    public int selectBoostIndex { get; private set; }

    /// <param name="selIdx">The record id to begin with; 0 for the first.</param>
    public void SetData(UICollectionGroupData groupData, int selIdx)
    {
        var cards = groupData.BoostCards.ToList();
        selectBoostIndex = selIdx != 0 ? selIdx : cards.FirstOrDefault();
        grid.ChangeItem(cards.Cast<object>());
        MoveScroll(isAni: false);
        grid.PlayIntro();
    }

    public void SelectBoostCard(int recordId)
    {
        if (recordId == selectBoostIndex)
            return;
        selectBoostIndex = recordId;
        grid.VisibleCellAllUpdate();
        MoveScroll(isAni: true);
        fncClick?.Invoke(recordId);
    }

    protected override void ShowGridList() =>
        LobbyManager.ins.uiShipGridList.Show(
            UILobbyShipList.LIST_MODE.COLLECTION_BOOST,
            // Both sides share the cards.
            SideType.LightSide,
            selectBoostIndex
        );

    const float ScrollSeconds = 0.25f;

    void MoveScroll(bool isAni)
    {
        for (int i = 0; i < grid.MaxCellData; i++)
            if ((int)grid.GetCellData(i) == selectBoostIndex)
                grid.SetPosition(i, isAni ? ScrollSeconds : 0, isMiddle: true);
    }
}

/// <summary>A card in the row.</summary>
public sealed class UICollectionCardCell : UIReuseScrollViewCell<int>
{
    public UILobbyBoostCard card;

    public override void ResetData()
    {
        card.IS_GRAY = card.IS_NEW = card.IS_SHOP_BTN = true;
        bool isChosen = m_Data == List.selectBoostIndex;
        card.SetDataRecordID(m_Data, isChosen);
        Raise(isChosen);
    }

    public void OnClick() => List.SelectBoostCard(m_Data);

    public void OnClickShop() => List.fncClickShop?.Invoke();

    UILobbyBoostCardList List => GetAbove<UILobbyBoostCardList>()!;
}
