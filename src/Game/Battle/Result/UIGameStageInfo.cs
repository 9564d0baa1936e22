using Vimra.Engine;
using MissionState = Vimra.Game.StageManager.MissionState;

namespace Vimra.Game;

/// <summary>The name and the stars of a stage: at its start, in the pause, and at its end.</summary>
public sealed class UIGameStageInfo : Component
{
    public Node obj;
    public Text? txtTitle;
    public Text? txtTitleSub;
    public UILabel? labelDesc;
    public Text? txtMissionTitle;
    public UIGameResultMission[] missions = [];

    /// <summary>Called when the panel has opened.</summary>
    public Action? fncFinish;

    /// <summary>The light of a star that was earned now.</summary>
    public Node? objNewMissionFX;

    /// <summary>The light of a star that was earned before.</summary>
    public Node? objOldMissionFX;

    [ClipEvent]
    public void FinishAnimation() => fncFinish?.Invoke();

    /// <summary>Shows the names and the stars of the stage that is flown.</summary>
    /// <param name="isResult">Whether this shows what the server has counted, instead of the progress of each star.</param>
    public void RefreshData(bool isResult)
    {
        var words = StageWords.Now;
        Write(txtTitle, PlayMode.Now.TitleOfOpening);
        // The round of a league run. Other stages open with their name alone.
        Write(txtTitleSub, BattleRules.Now.IsRun ? words.Caption : "");
        if (labelDesc != null)
            Write(labelDesc.txt, words.Description);
        if (txtMissionTitle != null && BattleRules.Now.IsRun)
            txtMissionTitle.Value = Text.Strings(LeagueMission);
        if (PLAY_DATA.ins.IS_GUEST)
            return;
        int[] ids = MissionIds;
        bool hasMissions = PlayMode.Now.HasMissions;
        for (int i = 0; i < missions.Length; i++)
        {
            bool isThere = hasMissions && HasMission(i);
            missions[i].SetActive(isThere);
            if (!isThere)
                continue;
            missions[i].Show(TextOf(ids[i]), TextOf(ids[i], isName: true));
            if (isResult)
                SetResultMission(i, ids[i]);
            else
                SetMission(i);
        }
    }

    /// <summary>Lets light pass over the earned stars. Those of this flight also sound.</summary>
    public void Shine()
    {
        foreach (var it in missions)
            it.Shine();
        if (Array.Exists(missions, static it => it.objReward.OrNull() is { IsActive: true }))
            SoundManager.Instance.UIPlaySound(NewStarSound);
    }

    /// <summary>Whether the star is earned, now or before, as the server has counted.</summary>
    public bool IsCleared(int index) => Cleared.ElementAtOrDefault(index);

    /// <summary>Whether the stage has a star at this index.</summary>
    public static bool HasMission(int index) =>
        index < Battle.mgrStage.m_MissionList.Count && MissionIds.ElementAtOrDefault(index) > 0;

    /// <summary>The name of a star.</summary>
    public static string NameOf(int index) => TextOf(MissionIds.ElementAtOrDefault(index), isName: true);

    /// <summary>A text by its number.</summary>
    const string LeagueMission = "50015";
    const int NewStarSound = 90087;

    static PlayManager Battle => PlayManager.ins;
    static S2C_StageEndBase? Reply => Battle.mgrUI.uiresult.dataBase;

    static List<bool> Cleared => Reply?.State?.MissionList ?? [];

    static int[] MissionIds =>
        [.. (PLAY_DATA.ins.COMMON_STAGE_DATA?.StageMissionID ?? "").Split('_').Select(Utility.ToId)];

    static void Write(Text? text, string words)
    {
        if (text != null)
            text.Value = words;
    }

    static string TextOf(int mission, bool isName = false) =>
        PLAY_DATA.ins.dataStageMission.m_Dic.GetValueOrDefault(mission) is { } row
            ? Utility.GetString(Utility.ToId(row.StringId), PLAY_DATA.ins.strStageMission, isName)
            : "";

    void SetMission(int index)
    {
        var mission = Battle.mgrStage.m_MissionList[index];
        var row = missions[index];
        switch (mission.m_MissionState)
        {
            case MissionState.NowComplete:
                row.ShowClear(objNewMissionFX);
                break;
            case MissionState.BeforComplete:
                row.ShowClear(null);
                break;
            default:
                row.ShowCount(CountOf(mission), mission.m_MissionState == MissionState.Fail);
                break;
        }
    }

    void SetResultMission(int index, int id)
    {
        var row = missions[index];
        if (!IsCleared(index))
        {
            var mission = Battle.mgrStage.m_MissionList[index];
            Battle.mgrStage.AllMissionCheck(mission);
            row.ShowCount(CountOf(mission), isLost: true);
            return;
        }
        int paid = Reply?.MissionRewardedIDList.IndexOf($"{id}") ?? -1;
        if (paid >= 0)
            row.ShowReward(Reply!.MissionRewardedList.ElementAtOrDefault(paid), objNewMissionFX);
        else
            row.ShowClear(objOldMissionFX);
    }

    /// <summary>The progress of a mission, and its goal if it has one.</summary>
    internal static string CountOf(StageManager.StageMission mission)
    {
        if (mission.m_MissionData is not { } row)
            return "";
        switch (row.MissionCode)
        {
            case QUEST_DATA_LIST.CODE.StageTimeCheck:
                int seconds = Math.Max(0, (int)Battle.mgrUI.status.curTime);
                return $"{seconds / 60:D2}:{seconds % 60:D2}";
            case QUEST_DATA_LIST.CODE.StageScoreCount:
                return $"{mission.m_MissionCount:#,0}";
            case QUEST_DATA_LIST.CODE.EnterShipCount:
            case QUEST_DATA_LIST.CODE.SurviveShipCount:
                return $"{mission.m_MissionCount}/{Utility.ToId(row.MissionValue)}";
            default:
                return $"{mission.m_MissionCount}/{row.MissionCount}";
        }
    }
}
