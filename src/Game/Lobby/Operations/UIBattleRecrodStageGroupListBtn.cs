using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The button for a battle of the same kind, with the number of its stars.</summary>
public sealed class UIBattleRecrodStageGroupListBtn : UIReuseScrollViewCell<UIBattleRecordGroupData>
{
    public SpriteImageLoader img;
    public Text txt;

    /// <summary>Shown on the current battle.</summary>
    public Node objAni;
    public Node objLock;
    public Node objNew;

    [NotCopied]
    public Action<UIBattleRecordGroupData>? m_ClickBtn;

    public override void ResetData()
    {
        var group = m_Data;
        objAni.SetActive(group.IsSelect);
        objLock.SetActive(group.m_IsLock);
        objNew.SetActive(group.m_IsNew);
        txt.Value = $"{group.m_ClearMissionCount}/{group.m_MaxMissionCount}";
        img.LoadOperation(group.m_TableData.S_Image);
    }

    public void OnClickBtn() => m_ClickBtn?.Invoke(m_Data);
}
