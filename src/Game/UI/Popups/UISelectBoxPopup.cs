using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Opens a box whose content the player chooses: one thing, or one for each of several boxes.</summary>
[SceneSingleton]
public sealed class UISelectBoxPopup : UIPopupBase
{
    public UILobbyItemIcon item;
    public Text txtItemName;

    /// <summary>The number of boxes that the player has.</summary>
    public Text txtItemCount;
    public UIReuseGrid m_Grid;
    public ButtonObject btnOk;
    public Rect sheet;

    /// <summary>Whether boxes of this kind come in stacks.</summary>
    public bool IsStackBox { get; private set; }

    /// <summary>The number of boxes that nothing has been chosen for yet.</summary>
    public int Left => (IsStackBox ? data.Stack : 1) - dicSelectItem.Values.Sum();

    public void Show(P_ItemData box)
    {
        data = box;
        dicSelectItem.Clear();
        var tables = PLAY_DATA.ins;
        var row = tables.dataItem.dic.GetValueOrDefault(Utility.ToId(box.RecordID));
        IsStackBox = row?.Stack > 1;
        item.SetItemID(Utility.ToId(box.RecordID), 0);
        txtItemName.Value = UILobbyItemIcon.NameOf(RewardType.Item, box.RecordID);
        Show();
        m_Grid.ChangeItem(tables.dataSelectBox.OffersOf(row?.Value ?? 0));
        sheet.Height = FrameHeight + Math.Min(m_Grid.MaxCellData, MaxVisibleRows) * RowHeight;
        Refresh();
    }

    public int GetSelectItemCount(SELECT_BOX_DATA choice) => dicSelectItem.GetValueOrDefault($"{choice.Id}");

    /// <summary>Sets for how many boxes a choice is taken. For a single box, it replaces the choice before.</summary>
    public void Choose(SELECT_BOX_DATA choice, int count)
    {
        if (!IsStackBox)
            dicSelectItem.Clear();
        count = Math.Min(count, GetSelectItemCount(choice) + Left);
        if (count > 0)
            dicSelectItem[$"{choice.Id}"] = count;
        else
            dicSelectItem.Remove($"{choice.Id}");
        Refresh();
    }

    public void OnClickOpen() => NetworkManager.ins.SendSelectBox(data.RecordID, dicSelectItem, Hide);

    protected override void CreateList() => m_Grid.Made = it => ((SelectBoxItem)it).popup = this;

    // The height of the sheet without its rows, and of each row; more rows than there is room for scroll.
    const float FrameHeight = 300;
    const float RowHeight = 96;
    const int MaxVisibleRows = 7;

    P_ItemData data = new();

    /// <summary>The number of boxes for each choice, by its id.</summary>
    readonly OrderedDictionary<string, int> dicSelectItem = [];

    void Refresh()
    {
        txtItemCount.Value = IsStackBox ? $"{data.Stack:#,0}" : "";
        btnOk.btn.IsInteractable = dicSelectItem.Count > 0;
        m_Grid.VisibleCellAllUpdate();
    }
}

/// <summary>One of the things that a box can hold.</summary>
public sealed class SelectBoxItem : UIReuseScrollViewCell<SELECT_BOX_DATA>
{
    public UILobbyItemIcon item;
    public Text txtName;

    /// <summary>For data tapes: how many the player has, and how many the ship can still use.</summary>
    public UITapeGauge gauge;
    public Node objSelect;

    /// <summary>The number of boxes for this choice, if there are several.</summary>
    public CountStepper count;

    /// <summary>Set when the list is made.</summary>
    public UISelectBoxPopup? popup;

    public override void ResetData()
    {
        int chosen = popup!.GetSelectItemCount(m_Data);
        item.SetData(m_Data.RewardType, $"{m_Data.RecordId}", m_Data.Stack);
        txtName.Value = UILobbyItemIcon.NameOf(m_Data.RewardType, $"{m_Data.RecordId}");
        // Without the line below it, the name stands in the middle.
        bool isTape = gauge.SetData(m_Data.RewardType == RewardType.Item ? m_Data.RecordId : 0);
        txtName.AlignY = isTape ? AlignY.Top : AlignY.Middle;
        objSelect.SetActive(chosen > 0);
        count.SetActive(popup.IsStackBox);
        isDrawing = true;
        count.SetRange(0, chosen + popup.Left, chosen);
        isDrawing = false;
    }

    public void OnClick()
    {
        if (!popup!.IsStackBox)
            popup.Choose(m_Data, 1);
    }

    protected override void OnCreated() =>
        count.Change.Add(it =>
        {
            if (!isDrawing)
                popup!.Choose(m_Data, it);
        });

    // Set while the row is drawn: then the player hasn't changed the count.
    bool isDrawing;
}
