using Vimra.Engine;

namespace Vimra.Game;

// The sale of several boost cards at once for points. Meanwhile the list also takes the space of the chosen card above it.
public sealed partial class UILobbyShipsBoostCard
{
    public Group groupSlotInfo;
    public Group groupSellMode;
    public Text txtSellPoint;
    public ButtonObject btnSell;

    /// <summary>The list and its header.</summary>
    public Rect rectScrollLayout;

    /// <summary>The buttons to cancel and sell, in place of back and home.</summary>
    public Node objSellModeOn;
    public Node objSellModeOff;

    public bool isSellMode { get; private set; }

    /// <summary>The points for each chosen card, by the card's own id.</summary>
    public OrderedDictionary<string, int> sellList { get; } = [];

    public void ClickSellMode()
    {
        // The player has seen the new cards by now.
        NetworkManager.ins.newBoostCard.Clear();
        LobbyManager.ins.uiTop.AddBack(HideSellMode);
        SellMode(isMode: true);
    }

    public void ClickSellModeCancel() => HideSellMode();

    public void ClickSell() =>
        LobbyManager.ins.uiLobbyItemSellConfirmPopup.Show(
            sellList,
            () => NetworkManager.ins.SendUserShipBoostCardSell([.. sellList.Keys], _ => Sold())
        );

    // From this grade on, the player is asked before a card is marked for sale.
    const int PreciousGrade = 5;

    // The seconds in which the list moves up or down.
    const float sellModeTime = 0.18f;

    // The distance of the list from the top: below the chosen card, and below the points during a sale.
    const float BelowCard = 440;
    const float BelowPoints = 208;

    int totalBCPoint => sellList.Values.Sum();

    void HideSellMode()
    {
        if (!isSellMode)
            return;
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(HideSellMode);
        SellMode(isMode: false);
        // The screen shows the card in the open slot again.
        select = Fitted;
        ShowPlace();
    }

    void SellMode(bool isMode)
    {
        isSellMode = isMode;
        sellList.Clear();
        LobbyManager.ins.uiTop.ChangeBottom(!isMode);
        objSellModeOn.SetActive(isMode);
        objSellModeOff.SetActive(!isMode);
        ShowSum();
        SellModeMotion();
        grid.SetPosition(0);
        grid.VisibleCellAllUpdate();
    }

    /// <summary>Moves the list up to the points, or back below the card.</summary>
    void SellModeMotion()
    {
        Tween.Cancel(rectScrollLayout.Node);
        Tween.Value(
            rectScrollLayout.Node,
            -rectScrollLayout.OffsetMax.Y,
            isSellMode ? BelowPoints : BelowCard,
            sellModeTime,
            it => rectScrollLayout.OffsetMax = rectScrollLayout.OffsetMax with { Y = -it },
            Ease.OutQuart
        );
        Fade(groupSlotInfo, !isSellMode);
        Fade(groupSellMode, isSellMode);
    }

    static void Fade(Group group, bool isShown)
    {
        Tween.Cancel(group.Node);
        group.SetActive(true);
        Tween.Alpha(group, isShown ? 1 : 0, sellModeTime, Ease.OutQuart, done: () => group.SetActive(isShown));
    }

    /// <summary>Marks a card for sale, or removes its mark. Cards on ships can't be sold.</summary>
    void Mark(P_BoostCardData card)
    {
        if (sellList.Remove(card.ItemID))
        {
            ShowMarks();
            return;
        }
        if (!string.IsNullOrEmpty(card.ShipRecordID) || RowOf(card) is not { } row)
            return;
        if (row.Grade < PreciousGrade)
            AddToSale(card.ItemID, row);
        else
            cardPopup.ShowSell(card.ItemID, () => AddToSale(card.ItemID, row));
    }

    void AddToSale(string id, BOOSTCARD_DATA row)
    {
        if (!UILobbyMaxValue.CheckMaxBoostPointSell(totalBCPoint + row.ChangePoint))
            return;
        sellList[id] = row.ChangePoint;
        ShowMarks();
    }

    void ShowMarks()
    {
        grid.VisibleCellAllUpdate();
        ShowSum();
    }

    void ShowSum()
    {
        txtSellPoint.Value = $"{totalBCPoint:#,0}";
        btnSell.btn.IsInteractable = sellList.Count > 0;
    }

    /// <summary>Closes the question and clears the choice, so that the player can sell other cards.</summary>
    void Sold()
    {
        LobbyManager.ins.uiLobbyItemSellConfirmPopup.Hide();
        sellList.Clear();
        ShowSum();
        ShowCards(isSort: true, keepsPlace: false);
    }
}
