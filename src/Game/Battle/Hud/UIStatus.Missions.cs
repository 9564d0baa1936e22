using Vimra.Engine;

namespace Vimra.Game;

// A star for each mission of the stage, and the news of what is done or lost.
public partial class UIStatus
{
    /// <summary>The state of a star.</summary>
    public enum MTYPE
    {
        FAIL,
        PROGRESS,
        SUCCESS_BEFORE,
        SUCCESS_NOW,
    }

    public UIObject[] m_MissionStars = [];
    public Node[] m_MissionStarEffs = [];
    public UIStageMission uiStageMission;
    public Color m_MissionInProgresseColor = Color.White;
    public UIObjectScroll m_MissionSuccessAlarm;
    public Image imgSuccessStar01;
    public Image imgSuccessStar02;

    /// <summary>The news that is still to be told. Lines about lost missions begin with <see cref="LostMark"/>.</summary>
    public readonly List<string> m_MissionSuccessTextList = new(8);

    /// <summary>Whether the clock checks the distance to the goal.</summary>
    public bool is_StageClearTime;

    /// <summary>Updates all missions.</summary>
    public void SetMission()
    {
        for (int i = 0; i < m_MissionStars.Length; i++)
            m_MissionStars[i].SetActive(UIGameStageInfo.HasMission(i));
        for (int i = 0; i < Battle.mgrStage.m_MissionList.Count; i++)
            SetMission(i);
    }

    /// <summary>Shows the progress of the missions, after a press on the stars.</summary>
    public void ClickMission()
    {
        if (Battle.mgrStage.m_MissionList.Count > 0)
            uiStageMission.ShowMission();
    }

    /// <summary>Updates one mission.</summary>
    public void SetMission(int index)
    {
        uiStageMission.SetMission(index);
        if (Battle.mgrStage.m_MissionList.ElementAtOrDefault(index) is not { } mission)
            return;
        switch (mission.m_MissionState)
        {
            case StageManager.MissionState.BeforComplete:
                SetMissionStar(index, MTYPE.SUCCESS_BEFORE);
                return;
            case StageManager.MissionState.Fail:
                SetMissionStar(index, MTYPE.FAIL);
                return;
            case StageManager.MissionState.NowComplete when mission is { IsSurelyDone: true, m_MissionData: { } row }:
                SetMissionStar(index, MTYPE.SUCCESS_NOW);
                Announce("SM_Ingame_MissionClear", row, isLost: false);
                if (row.MissionCode is QUEST_DATA_LIST.CODE.EnemyKill or QUEST_DATA_LIST.CODE.CrashCount)
                    Battle.mgrUI.change.wingmanSpeech.DirectSpeechEvent(
                        WINGMAN_SPEECH_DATA.KEY.StageMissionClear,
                        isRan: true
                    );
                return;
            default:
                SetMissionStar(index, MTYPE.PROGRESS);
                return;
        }
    }

    /// <summary>Shows the state of a mission on its star. A star that was missed stays so.</summary>
    public void SetMissionStar(int vidx, MTYPE vtype)
    {
        if (vidx >= m_MissionStars.Length)
            return;
        var missed = m_MissionStars[vidx].Node.Find("missed");
        bool wasMissed = missed is { IsActive: true };
        if (vtype == MTYPE.PROGRESS && wasMissed)
            return;
        bool isDone = vtype is MTYPE.SUCCESS_BEFORE or MTYPE.SUCCESS_NOW;
        PaintStar(
            m_MissionStars[vidx].img,
            isDone ? STR_STAR01 : STR_STAR02,
            isDone ? Color.White
                : vtype == MTYPE.FAIL ? Color.Named("danger")
                : m_MissionInProgresseColor
        );
        missed.OrNull()?.SetActive(vtype == MTYPE.FAIL);
        if (vtype == MTYPE.FAIL && !wasMissed && Battle.mgrStage.m_MissionList[vidx].m_MissionData is { } row)
            Announce("SM_Ingame_MissionFail", row, isLost: true);
        if (vidx < m_MissionStarEffs.Length && vtype == MTYPE.SUCCESS_NOW)
            m_MissionStarEffs[vidx].SetActive(true);
    }

    /// <summary>The steps that tell the news, one line after the other.</summary>
    public IEnumerable<Wait> ShowMissionSuccess()
    {
        while (m_MissionSuccessTextList.Count > 0)
        {
            string line = m_MissionSuccessTextList[0];
            m_MissionSuccessTextList.RemoveAt(0);
            bool isLost = line.StartsWith(LostMark);
            m_MissionSuccessAlarm.txt.Value = Utility.Interned($"{line.AsSpan(isLost ? 1 : 0)}");
            m_MissionSuccessAlarm.txt.Color = Color.Named(isLost ? "dim" : "paper");
            imgSuccessStar01.SetActive(!isLost);
            var group = m_MissionSuccessAlarm.group;
            group.Alpha = 0;
            Tween.Alpha(group, 1, NewsFade, Ease.OutQuart);
            yield return Wait.Seconds(NewsTime);
            Tween.Alpha(group, 0, NewsFade, Ease.OutQuart);
            yield return Wait.Seconds(NewsFade);
        }
        EndMissionNews();
    }

    /// <summary>Hides the news, because the result takes its place.</summary>
    public void HideMissionNews()
    {
        m_MissionSuccessTextList.Clear();
        Tween.Cancel(m_MissionSuccessAlarm.group.Node);
        Tween.Alpha(m_MissionSuccessAlarm.group, 0, 0.2f);
    }

    public void SetStageClearTime(bool isClearTime) => is_StageClearTime = isClearTime;

    /// <summary>Seconds for which a line of the news is shown.</summary>
    const float NewsTime = 1.5f;

    /// <summary>Seconds in which a line of the news comes or goes.</summary>
    const float NewsFade = 0.5f;

    /// <summary>Stands before the news of a lost mission. It isn't shown.</summary>
    const char LostMark = '@';

    void EndMissionNews()
    {
        m_MissionSuccessAlarm.obj.SetActive(false);
        Battle.mgrUI.uiMsg.objGapDropMSG.SetActive(false);
    }

    /// <summary>Resets a star for another stage of a league.</summary>
    void ResetMissionStar(int index)
    {
        m_MissionStars[index].Node.Find("missed").OrNull()?.SetActive(false);
        SetMissionStar(index, MTYPE.PROGRESS);
    }

    static void PaintStar(Image star, string sprite, Color color)
    {
        star.Sprite = Sprite.Find(sprite);
        star.Color = color;
    }

    /// <summary>Adds a line to the news, and begins to tell them if they aren't being told.</summary>
    void Announce(string text, STAGE_MISSION_DATA mission, bool isLost)
    {
        // The result shows the missions itself.
        if (Battle.mgrUI.uiresult.OrNull() is { is_show: true })
            return;
        string what = Utility.GetString(Utility.ToId(mission.StringId), PLAY_DATA.ins.strStageMission);
        if (what.Length == 0)
            return;
        string line = Utility.FillOnce(Text.Strings(text), what);
        m_MissionSuccessTextList.Add(isLost ? Utility.Interned($"{LostMark}{line}") : line);
        if (m_MissionSuccessAlarm.obj.IsActive)
            return;
        m_MissionSuccessAlarm.obj.SetActive(true);
        Battle.mgrUI.uiMsg.objGapDropMSG.SetActive(true);
        StartRoutine(news);
    }
}
