using Vimra.Engine;

namespace Vimra.Game;

// The three missions of a stage, whose stars are collected.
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
        /// <summary>None when it was done before.</summary>
        public STAGE_MISSION_DATA? m_MissionData;
        public int m_MissionCount;

        /// <summary>What counts; none for everything.</summary>
        public string[]? m_MissionValues;
        public MissionState m_MissionState;
    }

    public readonly List<StageMission> m_MissionList = [];

    [ToBuild]
    public void SetStageMission() { }

    [ToBuild]
    public MissionState StageMissionFirstCheck(StageMission mission) => default;

    [ToBuild]
    public void MissionCountCheck(QUEST_DATA_LIST.CODE args) { }

    [ToBuild]
    public bool StageMissionCheck(StageMission mission) => default;

    [ToBuild]
    public void AddMissionCount(QUEST_DATA_LIST.CODE args, string id) { }

    [ToBuild]
    public bool AddStageMissionCheck(StageMission mission, string id) => default;

    /// <param name="time">Seconds left.</param>
    [ToBuild]
    public void TimeMissionCheck(float time) { }

    [ToBuild]
    public void AllMissionCheck(StageMission mission) { }

    [ToBuild]
    public void StageClearMissionCountCheck(QUEST_DATA_LIST.CODE args) { }

    /// <summary>The next stage of the league begins within the running battle.</summary>
    [ToBuild]
    public void ChallengeStageStart() { }
}
