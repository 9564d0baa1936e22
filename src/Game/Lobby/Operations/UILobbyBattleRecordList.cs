using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The operations of a side as a row of cards, with a large picture of the chosen one.</summary>
public sealed class UILobbyBattleRecordList : UILobbyPopupBase
{
    public SpriteImageLoader bgLoader;

    /// <summary>The description of the chosen card.</summary>
    public UIBattleRecordMenu menu;
    public UIReuseGrid cardList;

    /// <summary>Called with the chosen card.</summary>
    public Action<UIBattleRecordListData>? Chosen;

    public override void Init()
    {
        base.Init();
        cardList.Made = it => ((UIBattleRecordListItem)it).m_ClickItem = OnClickItem;
    }

    /// <summary>Lets the cards begin with the first one again.</summary>
    public void Forget() => menu.m_Data = null;

    /// <summary>Updates the cards. The chosen one stays, or else the first one is chosen.</summary>
    public void SetItem(List<UIBattleRecordListData> entries)
    {
        int chosen = Math.Max(0, entries.FindIndex(it => it.m_TableData == menu.m_Data?.m_TableData));
        dataList = entries;
        entries[chosen].m_IsSelect = true;
        cardList.ChangeItem(entries, keepsPlace: true);
        cardList.SetPosition(chosen, isMiddle: true);
        SetData(entries[chosen]);
    }

    const float ScrollSeconds = 0.25f;

    List<UIBattleRecordListData> dataList = [];

    void OnClickItem(UIBattleRecordListData entry)
    {
        if (entry == menu.m_Data)
            return;
        menu.m_Data?.m_IsSelect = false;
        entry.m_IsSelect = true;
        cardList.VisibleCellAllUpdate();
        cardList.SetPosition(dataList.IndexOf(entry), ScrollSeconds, isMiddle: true);
        SetData(entry);
    }

    void SetData(UIBattleRecordListData entry)
    {
        menu.SetData(entry);
        Chosen?.Invoke(entry);
        bgLoader.img!.Color = entry.IsOpen ? Color.White : UIBattleRecordMenu.Faint;
        bgLoader.LoadOperation(entry.m_TableData.BG_Image);
    }
}

/// <summary>
/// The card of a kind of operations. The name is hidden while the card is chosen, because the description has it.
/// </summary>
public sealed class UIBattleRecordListItem : UIReuseScrollViewCell<UIBattleRecordListData>
{
    /// <summary>The part that moves up while the card is chosen.</summary>
    public Rect rectLayout;
    public Image imgIcon;
    public Text txtName;
    public Node objSelect;
    public Node objLock;
    public Node objNew;

    [NotCopied]
    public Action<UIBattleRecordListData>? m_ClickItem;

    public override void ResetData()
    {
        var tab = m_Data.m_TableData;
        bool isChosen = m_Data.m_IsSelect;
        rectLayout.Anchored = rectLayout.Anchored with { Y = isChosen ? Raised : 0 };
        imgIcon.SpriteName = tab.Image;
        txtName.Value = isChosen ? "" : tab.Name;
        objSelect.SetActive(isChosen);
        objLock.SetActive(!m_Data.IsOpen);
        objNew.SetActive(m_Data is { IsOpen: true, m_IsNew: true });
    }

    public void OnClickItem() => m_ClickItem?.Invoke(m_Data);

    const float Raised = 22;
}
