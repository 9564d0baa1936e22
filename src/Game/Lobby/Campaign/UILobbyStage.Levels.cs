using Vimra.Engine;

namespace Vimra.Game;

// The levels of a chapter. There are up to three, which are unlocked one after the other.
public sealed partial class UILobbyStage
{
    public UILobbyButton m_LODListOpenBtn;

    /// <summary>The list of levels, and the background that closes it.</summary>
    public ButtonObject m_LODListParentBtn;
    public ButtonObject[] m_LODListBtns = [];
    public Node[] m_LODListBtnsSelect = [];

    /// <summary>The light of the higher levels behind the stages.</summary>
    public Image imgLvBg;

    /// <summary>The chosen level, a value of <see cref="Difficulty"/>.</summary>
    public int m_LOD { get; private set; } = Difficulty.Normal;

    /// <summary>The highest unlocked level.</summary>
    public int m_LODMax { get; private set; } = Difficulty.Normal;

    public void OnClickLODListBtn()
    {
        for (int i = 0; i < m_LODListBtns.Length; i++)
        {
            m_LODListBtns[i].txt!.Color = i < m_LODMax ? Utility.GetLodColor(i + 1) : Color.Named("dim");
            m_LODListBtns[i].objAni!.SetActive(i < m_LODMax && i >= m_LODOpen);
            m_LODListBtnsSelect[i].SetActive(i + 1 == m_LOD);
        }
        m_LODListParentBtn.SetActive(true);
        LobbyManager.ins.uiTop.AddBack(OnClickLODListParentBg);
    }

    public void OnClickLODListParentBg()
    {
        m_LODListParentBtn.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(OnClickLODListParentBg);
    }

    public void OnClickLODtBtns(ButtonObject button)
    {
        int level = Array.IndexOf(m_LODListBtns, button) + 1;
        OnClickLODListParentBg();
        if (level > m_LODMax || level == m_LOD || StageCheck(m_CampaignIndex, level, m_Side) is not { } group)
            return;
        PLAY_DATA.ins.SetStageGroupUnLock(group);
        int last = PLAY_DATA.ins.END_STAGE_ID.GetValueOrDefault((m_CampaignIndex, m_Side, level), -1);
        Open(m_CampaignIndex, m_Side, level, last);
    }

    /// <summary>
    /// The level at which the player flies a campaign: the highest unlocked one up to which all have been chosen before.
    /// </summary>
    public static int GetNowLod(int campaign, SideType side) =>
        OpenGroups(campaign, side).TakeWhile(PLAY_DATA.ins.IsStageGroupUnLock).LastOrDefault()?.LevelType
        ?? Difficulty.Normal;

    /// <summary>The highest level that the player has chosen.</summary>
    int m_LODOpen = Difficulty.Normal;

    /// <summary>The highest unlocked level of a campaign.</summary>
    /// <param name="now">The highest unlocked level that the player has chosen, even if one below it was left out.</param>
    static int GetLastLod(int campaign, SideType side, out int now)
    {
        int last = now = Difficulty.Normal;
        foreach (var group in OpenGroups(campaign, side))
        {
            last = group.LevelType;
            if (PLAY_DATA.ins.IsStageGroupUnLock(group))
                now = last;
        }
        return last;
    }

    /// <summary>The unlocked levels of a campaign, from the lowest.</summary>
    static IEnumerable<STAGE_GROUP_DATA> OpenGroups(int campaign, SideType side)
    {
        var stages = PLAY_DATA.ins.dataStage.dicGroup;
        return PLAY_DATA
            .ins.dataStageGroup.m_Dic.GetValueOrDefault(campaign, [])
            .Where(it => it.SideType == side && stages.ContainsKey(it.StageGroupID))
            .TakeWhile(it => Utility.IsUnLockStage(stages[it.StageGroupID][0].Id));
    }

    void SetLodBtn()
    {
        m_LODListOpenBtn.txt!.Value = Utility.GetLodName(m_LOD);
        m_LODListOpenBtn.txt.Color = Utility.GetLodColor(m_LOD);
        imgLvBg.SetActive(m_LOD > Difficulty.Normal);
        imgLvBg.Color = Utility.GetLodColor(m_LOD).WithAlpha(imgLvBg.Alpha);
        m_LODListOpenBtn.objBubble.OrNull()?.SetActive(m_LODOpen < m_LODMax);
    }
}
