using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.QUEST_DATA_LIST;

namespace Vimra.Game;

// The missions of a stage, whose stars are collected. The server decides about them; this is what the player sees meanwhile.
public partial class StageManager
{
    public enum MissionState
    {
        InProgress,
        NowComplete,

        /// <summary>Done in an earlier battle.</summary>
        BeforComplete,
        Fail,
    }

    public sealed class StageMission
    {
        /// <summary>The row of the mission; null if it was done in an earlier battle.</summary>
        public STAGE_MISSION_DATA? m_MissionData;

        /// <summary>The count of what the mission asks for, such as kills, seconds left or percent.</summary>
        public int m_MissionCount;

        /// <summary>The ids that count; null for all.</summary>
        public string[]? m_MissionValues;
        public MissionState m_MissionState;

        /// <summary>Whether the mission is done for good. Whether the time was enough is certain only at the end.</summary>
        public bool IsSurelyDone =>
            m_MissionState is MissionState.BeforComplete or MissionState.NowComplete
            && m_MissionData?.MissionCode != CODE.StageTimeCheck;
    }

    /// <summary>The missions, in the order of their stars.</summary>
    public readonly List<StageMission> m_MissionList = [];

    /// <summary>Takes the missions of the stage, and shows them.</summary>
    public void SetStageMission()
    {
        m_MissionList.Clear();
        if (NetworkManager.ins != null && PLAY_DATA.ins.COMMON_STAGE_DATA is { StageMissionID.Length: > 0 } stage)
            AddMissions(stage.StageMissionID);
        // Without missions no stars are shown.
        PlayManager.ins.mgrUI.status.SetMission();
    }

    /// <summary>Reads what counts for the mission, and returns its state before the battle.</summary>
    public MissionState StageMissionFirstCheck(StageMission mission)
    {
        var row = mission.m_MissionData!;
        string[] values = row.MissionValue.Split('_');
        switch (row.MissionCode)
        {
            case CODE.EnemyKill:
            case CODE.ProbeClear:
            case CODE.CrashCount:
            case CODE.TagSkillUseCount:
            case CODE.SpecialSkillUseCount:
            case CODE.ShipDestroyCount:
            case CODE.UnderCrashCount:
                if (row.MissionValue != "0")
                    mission.m_MissionValues = values;
                return MissionState.InProgress;
            case CODE.StageTimeCheck:
                mission.m_MissionValues = values;
                return MissionState.InProgress;
            case CODE.EnterShip:
                mission.m_MissionCount = Math.Min(values.Distinct().Count(IsInSortie), row.MissionCount);
                return mission.m_MissionCount < row.MissionCount ? MissionState.Fail : MissionState.NowComplete;
            case CODE.EnterShipCount:
                mission.m_MissionCount = PLAY_DATA.ins.PLAY_SHIP.Count(static it => it != -1);
                return mission.m_MissionCount > Utility.ToId(row.MissionValue)
                    ? MissionState.Fail
                    : MissionState.NowComplete;
            case CODE.SurviveShipCount:
                mission.m_MissionCount = ShipsAlive();
                return StateOf(row, mission.m_MissionCount);
            case CODE.LeftHPCount:
                mission.m_MissionCount = NothingLost;
                return MissionState.InProgress;
            default:
                return MissionState.InProgress;
        }
    }

    /// <summary>Counts an event for the missions of this kind.</summary>
    public void MissionCountCheck(CODE args)
    {
        for (int i = 0; i < m_MissionList.Count; i++)
        {
            var mission = m_MissionList[i];
            if (!IsOpen(mission, args))
                continue;
            bool hasChanged = StageMissionCheck(mission);
            if (hasChanged)
                UpdateState(i);
        }
    }

    public void StageClearMissionCountCheck(CODE args) => MissionCountCheck(args);

    /// <summary>Counts a mission anew. True if that changed its count.</summary>
    public bool StageMissionCheck(StageMission mission)
    {
        int count = CountNow(mission);
        if (count == mission.m_MissionCount)
            return false;
        mission.m_MissionCount = count;
        return true;
    }

    /// <summary>Counts what a ship of this group did, for the missions of this kind.</summary>
    public void AddMissionCount(CODE args, string id)
    {
        for (int i = 0; i < m_MissionList.Count; i++)
        {
            var mission = m_MissionList[i];
            if (!IsOpen(mission, args))
                continue;
            bool hasCounted = AddStageMissionCheck(mission, id);
            if (hasCounted)
                UpdateState(i);
        }
    }

    /// <summary>Counts what a ship of this group did for a mission. False if that doesn't count.</summary>
    public bool AddStageMissionCheck(StageMission mission, string id)
    {
        if (
            mission.m_MissionData!.MissionCode
                is not (CODE.TagSkillUseCount or CODE.SpecialSkillUseCount or CODE.ShipDestroyCount)
            || mission.m_MissionValues?.Contains(id) == false
        )
            return false;
        mission.m_MissionCount++;
        return true;
    }

    /// <summary>Checks the missions that ask for some seconds left at the end.</summary>
    /// <param name="time">Seconds left.</param>
    public void TimeMissionCheck(float time)
    {
        for (int i = 0; i < m_MissionList.Count; i++)
        {
            var mission = m_MissionList[i];
            if (
                mission.m_MissionState is MissionState.BeforComplete or MissionState.Fail
                || mission.m_MissionData is not { MissionCode: CODE.StageTimeCheck }
                || LeastTimeOf(mission) is not { } least
            )
                continue;
            bool isLate = time < least;
            int count = isLate ? least : (int)time;
            if (count == mission.m_MissionCount && !isLate)
                continue;
            mission.m_MissionCount = count;
            if (isLate)
                mission.m_MissionState = MissionState.Fail;
            PlayManager.ins.mgrUI.status.SetMission(i);
        }
    }

    /// <summary>Checks a mission before the result shows it: the battle's own counts must agree with one that is done.</summary>
    public void AllMissionCheck(StageMission mission)
    {
        if (mission.m_MissionState == MissionState.BeforComplete || mission.m_MissionData is not { } row)
            return;
        if (row.MissionCode == CODE.StageClear)
            mission.m_MissionState = MissionState.InProgress;
        if (mission.m_MissionState != MissionState.NowComplete)
            return;
        int? counted = row.MissionCode switch
        {
            CODE.EnemyKill => Sum(PlayManager.ins.DestroyList, mission.m_MissionValues),
            CODE.ProbeClear => Sum(PlayManager.ins.ProbList, mission.m_MissionValues),
            CODE.CrashCount => Sum(PlayManager.ins.CrashList, mission.m_MissionValues),
            _ => null,
        };
        if (counted < mission.m_MissionCount)
            Log.Warning($"Mission {row.ID} is done with {mission.m_MissionCount}, but only {counted} were counted.");
    }

    /// <summary>Starts the next stage of the league within the running battle.</summary>
    public void ChallengeStageStart()
    {
        PlayManager.ins.player.OrNull()?.ChallengeStageChangeInit();
        speedEffect.OrNull()?.Init();
        ClearClearMissions();
        ChangeMap(PLAY_DATA.ins.COMMON_STAGE_DATA?.MapId ?? -1);
        PlayMusic();
        SetStageMission();
    }

    /// <summary>The count of <see cref="CODE.LeftHPCount"/> while all is whole that has to be defended: percent.</summary>
    const int NothingLost = 100;

    /// <param name="ids">The missions, separated by underscores.</param>
    void AddMissions(string ids)
    {
        var done = DoneBefore();
        foreach (string id in ids.Split('_'))
        {
            var mission = new StageMission();
            if (done?.ElementAtOrDefault(m_MissionList.Count) == true)
                mission.m_MissionState = MissionState.BeforComplete;
            else if (PLAY_DATA.ins.dataStageMission.m_Dic.TryGetValue(Utility.ToId(id), out var row))
            {
                mission.m_MissionData = row;
                mission.m_MissionState = StageMissionFirstCheck(mission);
            }
            m_MissionList.Add(mission);
        }
    }

    /// <summary>Whether a mission is of this kind, and events still count for it.</summary>
    static bool IsOpen(StageMission mission, CODE kind) =>
        mission.m_MissionState is MissionState.InProgress or MissionState.Fail
        && mission.m_MissionData is { } row
        && row.MissionCode == kind;

    /// <summary>Finds out the state of a mission after its count has changed, and shows it.</summary>
    void UpdateState(int index)
    {
        var mission = m_MissionList[index];
        mission.m_MissionState = StateOf(mission.m_MissionData!, mission.m_MissionCount);
        PlayManager.ins.mgrUI.status.SetMission(index);
    }

    /// <summary>The seconds that must be left at the end; null if the mission's row names none.</summary>
    static int? LeastTimeOf(StageMission mission)
    {
        if (mission.m_MissionValues is [_, var text] && int.TryParse(text, CultureInfo.InvariantCulture, out int least))
            return least;
        var row = mission.m_MissionData!;
        Log.Once(LogKind.Warning, $"Mission {row.ID} has no time: \"{row.MissionValue}\".");
        return null;
    }

    /// <summary>
    /// The state that follows from a mission's count. Missions that can still be lost are never done before the end.
    /// </summary>
    static MissionState StateOf(STAGE_MISSION_DATA row, int count)
    {
        bool isLost = row.MissionCode switch
        {
            CODE.SurviveShipCount => count < Utility.ToId(row.MissionValue),
            CODE.UnderAttackByCount or CODE.UnderCrashCount => count > row.MissionCount,
            CODE.LeftHPCount => count < row.MissionCount,
            _ => false,
        };
        if (isLost)
            return MissionState.Fail;
        bool isKept =
            row.MissionCode
            is CODE.SurviveShipCount
                or CODE.UnderAttackByCount
                or CODE.UnderCrashCount
                or CODE.LeftHPCount;
        return !isKept && count >= row.MissionCount ? MissionState.NowComplete : MissionState.InProgress;
    }

    /// <summary>Counts a mission anew, from what the battle has noted.</summary>
    static int CountNow(StageMission mission)
    {
        var battle = PlayManager.ins;
        var row = mission.m_MissionData!;
        switch (row.MissionCode)
        {
            case CODE.EnemyKill:
                return CountOf(mission, battle.DestroyList);
            case CODE.ProbeClear:
                return CountOf(mission, battle.ProbList);
            case CODE.CrashCount or CODE.UnderCrashCount:
                return CountOf(mission, battle.CrashList);
            case CODE.SurviveShipCount:
                return ShipsAlive();
            case CODE.StageScoreCount:
                return (int)Math.Round(battle.mgrUI.status.m_StageScore);
            case CODE.AttackByCount or CODE.UnderAttackByCount:
                int kind = Utility.ToId(row.MissionValue);
                return kind > 0 ? battle.AttackedList.ElementAtOrDefault(kind - 1) : battle.AttackedList.Sum();
            case CODE.LeftHPCount:
                return PLAY_DATA.ins.COMMON_STAGE_DATA is { Mode_Value: > 0 and var all }
                    ? (int)(battle.mgrUI.status.statusMode.StarShipPoint / (float)all * NothingLost)
                    : NothingLost;
            default:
                return mission.m_MissionCount;
        }
    }

    /// <summary>The new count of a mission: one more if everything counts, otherwise the sum of the ids that do.</summary>
    static int CountOf(StageMission mission, Dictionary<string, int> tally) =>
        mission.m_MissionValues is null ? mission.m_MissionCount + 1 : Sum(tally, mission.m_MissionValues);

    /// <summary>The sum of some counts of the battle.</summary>
    /// <param name="ids">Those that count; null for all.</param>
    static int Sum(Dictionary<string, int> tally, string[]? ids)
    {
        int sum = 0;
        if (ids is null)
            foreach (int count in tally.Values)
                sum += count;
        else
            foreach (string id in ids)
                sum += tally.GetValueOrDefault(id);
        return sum;
    }

    static int ShipsAlive()
    {
        int count = 0;
        foreach (var ship in PlayManager.ins.list_player)
            if (ship != null && ship.data.hp > 0)
                count++;
        return count;
    }

    static bool IsInSortie(string group) =>
        PLAY_DATA.ins.PLAY_SHIP.Any(it =>
            PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(it) is { } ship && ship.ShipGroupId == Utility.ToId(group)
        );

    /// <summary>Whether the account has done each mission of this stage; null if it has done none.</summary>
    static List<bool>? DoneBefore() =>
        PLAY_DATA.ins.DATA_STAGE is { } stage ? PlayMode.Now.ProgressOf(stage)?.MissionList : null;
}
