using Vimra.Engine;

namespace Vimra.Game;

// The sale of several items at once, and the exchange of data tapes that no ship needs any more for points. Both replace the
// tabs.
public sealed partial class UILobbyItem
{
    public Node objBatchSaleOff;
    public Node objBatchSaleOn;
    public ButtonObject btnBatchSaleMode;

    /// <summary>Tells the player what to choose.</summary>
    public Text txtSellBar;

    /// <summary>The line with that text. When the list is scrolled, <see cref="scrollTextSellBar"/> replaces it.</summary>
    public Group scrollSellBar;

    /// <summary>The short text beside the title.</summary>
    public Group scrollTextSellBar;
    public Text txtSellBarShort;

    /// <summary>The controls above the list. They move up when the line is gone.</summary>
    public Rect[] rectTools = [];

    /// <summary>The background while items are sold.</summary>
    public Node objSellBg;

    /// <summary>The background while data tapes are exchanged.</summary>
    public Node objSellBgDP;
    public UIDropDown sellSortDropDown;
    public ButtonObject btnReset;
    public ButtonObject btnBatchSaleCancel;

    public ButtonObject btnBatchSaleSell;

    /// <summary>The player's points for tapes, shown instead of <see cref="btnInventoryExtend"/>.</summary>
    public Node btnDTPoint;
    public Text txtDTPoint;

    /// <summary>Whether items are being sold or data tapes exchanged.</summary>
    public bool isBatchSaleMode => sale != Sale.None;

    /// <summary>Whether data tapes are being exchanged for points.</summary>
    public bool isDataTapeMode => sale == Sale.Tapes;

    public bool IsChosen(P_ItemData item) => sellPItemList.Contains(item);

    public void ClickBatchSaleMode() => BatchSaleModeOnOff(isOn: true, isDataTape: current_tab == TapeTab);

    public void ClickBatchSaleModeCancel() => BatchSaleModeOnOff(isOn: false);

    public void OnClickBatchSellItemReset()
    {
        sellPItemList.Clear();
        grid.VisibleCellAllUpdate();
        ShowChosen();
    }

    public void ClickBatchSaleModeSell() => LobbyManager.ins.uiLobbyItemSellConfirmPopup.Show(sellPItemList);

    enum Sale
    {
        None,
        Items,
        Tapes,
    }

    // The height of the line that tells what to choose. Without it the controls move up by as much.
    const float LineHeight = 76;

    Sale sale;

    /// <summary>The chosen items, in the order of the player's choice.</summary>
    readonly List<P_ItemData> sellPItemList = [];

    // As the layout has them, outside a sale.
    float listTop;
    float gapBeforeFirstRow;
    float toolsPlace;

    void InitSale()
    {
        sellSortDropDown.AddBtn(ItemOrders.Names);
        sellSortDropDown.Change.Add(_ => ShowList());
        scroll!.Change.Add(_ => MoveUpdate(scroll.Offset.Y));
        listTop = scroll.Rect.OffsetMax.Y;
        gapBeforeFirstRow = grid.m_Gap.X;
        toolsPlace = rectTools[0].Anchored.Y;
    }

    /// <summary>Begins or ends a sale. Does nothing if there is one already, or none to end.</summary>
    /// <param name="isDataTape">Whether data tapes are exchanged instead of items sold.</param>
    void BatchSaleModeOnOff(bool isOn, bool isDataTape = false)
    {
        if (isBatchSaleMode == isOn)
            return;
        SetMode(
            isDataTape ? Sale.Tapes
            : isOn ? Sale.Items
            : Sale.None
        );
        ShowList();
        grid.PlayIntro();
    }

    void SetMode(Sale next)
    {
        sale = next;
        sellPItemList.Clear();
        // Each sale begins with the first order.
        sellSortDropDown.AddBtn(ItemOrders.Names);
        // The back key must leave this mode first, then the screen.
        var top = LobbyManager.ins.uiTop;
        top.FncBackList_LastestRemove(ClickBatchSaleModeCancel);
        if (isBatchSaleMode)
            top.AddBack(ClickBatchSaleModeCancel);
        top.ChangeBottom(!isBatchSaleMode);
        ShowMode();
    }

    /// <summary>Shows the controls of the sale, or the tabs outside of one.</summary>
    void ShowMode()
    {
        objTabs.SetActive(!isBatchSaleMode);
        objBatchSaleOff.SetActive(!isBatchSaleMode);
        objBatchSaleOn.SetActive(isBatchSaleMode);
        btnBatchSaleMode.txt!.Value = Text.Strings(current_tab == TapeTab ? "SM_DPChangeBtn" : "SM_InventorySellAll");
        btnBatchSaleCancel.SetActive(isBatchSaleMode);
        btnBatchSaleSell.SetActive(sale == Sale.Items);
        btnReset.SetActive(!isDataTapeMode);
        btnInventoryExtend.SetActive(!isDataTapeMode);
        btnDTPoint.SetActive(isDataTapeMode);
        objSellBg.SetActive(!isDataTapeMode);
        objSellBgDP.SetActive(isDataTapeMode);
        // During a sale the list begins higher, behind the line, and the gap above its first row grows by as much.
        float line = isBatchSaleMode ? LineHeight : 0;
        scroll!.Rect.OffsetMax = scroll.Rect.OffsetMax with { Y = listTop + line };
        grid.m_Gap.X = gapBeforeFirstRow + line;
        txtSellBar.Value = txtSellBarShort.Value = Text.Strings(
            isDataTapeMode ? "SM_InventoryDPChangelMode" : "SM_InventoryItemSellMode"
        );
    }

    /// <summary>Folds the line away while the list is scrolled during a sale.</summary>
    /// <param name="value">How far the list is scrolled, in canvas units.</param>
    protected override void MoveUpdate(float value)
    {
        float folded = isBatchSaleMode ? Math.Clamp(value / SCROLL_MIDDLE, 0, 1) : 0;
        scrollSellBar.Alpha = 1 - folded;
        scrollTextSellBar.Alpha = folded;
        foreach (var it in rectTools)
            it.Anchored = it.Anchored with { Y = toolsPlace + LineHeight * folded };
    }

    /// <summary>Whether an item can be sold in the current mode. Data tapes are only exchanged for points.</summary>
    bool CanSell(ITEM_DATA item) =>
        isDataTapeMode || item.Is_Sell != 0 && !ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType);

    /// <summary>Offers to exchange data tapes, or tells that the ship still needs them.</summary>
    void ClickTape(UILobbyItemCell cell)
    {
        if (cell.icon.IsItemGradeMax())
            LobbyManager.ins.uiLobbyItemSellPopup.Show(PLAY_DATA.ins.dataItem.dic[Utility.ToId(cell.m_Data.RecordID)]);
        else
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_DataTapeChangeNot");
    }

    /// <summary>Marks an item for sale, or removes its mark.</summary>
    void ClickItemForSale(UILobbyItemCell cell)
    {
        if (!sellPItemList.Remove(cell.m_Data))
        {
            sellPItemList.Add(cell.m_Data);
            // The account can't hold more than a certain sum.
            long money = UILobbyItemSellConfirmPopup.Worth(sellPItemList, RewardType.Money);
            if (money > 0 && !UILobbyMaxValue.CheckMaxMoneySell(money))
                sellPItemList.Remove(cell.m_Data);
        }
        cell.ResetData();
        ShowChosen();
    }

    void ShowChosen()
    {
        btnReset.btn.IsInteractable = btnBatchSaleSell.btn.IsInteractable = sellPItemList.Count > 0;
        txtDTPoint.Value = $"{NetworkManager.ins.userData.DataPoint:#,0}";
    }
}
