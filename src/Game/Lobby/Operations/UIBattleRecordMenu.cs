using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A kind of operations in the menu, with a picture. Below the cards there are only its texts: <see cref="picture"/>,
/// <see cref="edge"/>, <see cref="light"/> and <see cref="next"/> are missing there.
/// </summary>
public sealed class UIBattleRecordMenu : Component
{
    public BattleRecordType m_Type;
    public Image? picture;
    public Image? edge;

    /// <summary>The light that passes behind unlocked operations.</summary>
    public Node? light;
    public Text m_TxtName;
    public Text txtDesc;
    public Text txtLeft;
    public Text txtLock;
    public Node m_ObjNew;
    public Node m_ObjEvent;
    public Node m_ObjLock;
    public Node? next;

    [NotCopied]
    public Action<UIBattleRecordListData>? m_OnClickEnter;

    [NotCopied]
    public UIBattleRecordListData? m_Data;

    public void SetData(UIBattleRecordListData entry)
    {
        m_Data = entry;
        var tab = entry.m_TableData;
        bool isOpen = entry.IsOpen;
        picture.OrNull()?.SpriteName = tab.Image;
        picture.OrNull()?.Color = isOpen ? Color.White : Faint;
        edge.OrNull()?.Color = isOpen ? Color.Accent : Color.White.WithAlpha(LockedEdgeAlpha);
        light.OrNull()?.SetActive(isOpen);
        m_TxtName.Value = tab.Name;
        m_TxtName.Color = Color.Named(isOpen ? "paper" : "soft");
        txtDesc.Value = Utility.GetString(tab.StringId, PLAY_DATA.ins.strBattleRecordTab);
        txtLeft.SetActive(isOpen);
        int? left = entry.EntriesLeft;
        txtLeft.Value = left is null ? "" : Utility.Fill(Text.Strings("SM_EnterCount"), left);
        txtLeft.Color = left == 0 ? Color.Named("danger") : Color.Accent;
        m_ObjNew.SetActive(isOpen && entry.m_IsNew);
        m_ObjEvent.SetActive(isOpen && entry.m_IsEvent);
        m_ObjLock.SetActive(!isOpen);
        txtLock.Value = entry.WhyClosed;
        next.OrNull()?.SetActive(isOpen);
    }

    public void OnClickEnter()
    {
        if (m_Data is { } entry)
            m_OnClickEnter?.Invoke(entry);
    }

    // The tint of locked operations. It isn't transparent, because the entries overlap.
    internal static readonly Color Faint = new(0.34f, 0.34f, 0.34f);
    const float LockedEdgeAlpha = 0.2f;
}
