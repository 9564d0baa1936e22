using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// What must be done to clear a stage or a wave.
public partial class StageManager
{
    public sealed class StageClearMission
    {
        public STAGE_CLEAR_MISSION_DATA? m_MissionData;
        public int m_StartCount;
        public int m_MissionCount;

        /// <summary>The enemy to reach, or the skill to evade.</summary>
        public int m_MissionValue;

        /// <summary>The goal has been looked for.</summary>
        public bool m_IsMissionTrigger;

        /// <summary>When the way to the goal is over.</summary>
        public double m_MissionTime;

        /// <summary>The enemies that count; none for all.</summary>
        public string[]? m_MissionValues;
        public MissionState m_MissionState;
    }

    public bool m_IsStageClearMission;
    public StageClearMission? m_StageClearMission;
    public bool m_IsStageWaveClearMission;
    public StageClearMission? m_StageWaveClearMission;

    /// <summary>The enemy that is the goal.</summary>
    [Fresh]
    public Enemy? m_ClearMissionTrigger;

    /// <summary>An effect that marks it.</summary>
    [Fresh]
    public EffectObject? m_ClearEffect;

    /// <summary>The shots to evade, by their model.</summary>
    public string m_MissionCheckModel = "";

    [ToBuild]
    public void SetStageClearMission(int id) { }

    [ToBuild]
    public void SetStageWaveClearMission(int id) { }

    [ToBuild]
    public void StartStageClearMissionSet(StageClearMission mission) { }

    /// <summary>Something happened that counts for such missions.</summary>
    [ToBuild]
    public void ClearMissionCheck(ClearType args) { }

    [ToBuild]
    public bool StageClearMissionCheck(StageClearMission mission) => default;

    [ToBuild]
    public void StageClearMissionCountCheck(ClearType args) { }

    [ToBuild]
    public void StageWaveClearMissionCountCheck(ClearType args) { }

    [ToBuild]
    public void SetDistanceMission(float Scale) { }

    /// <summary>Marks an enemy that the mission wants destroyed. True when it is one.</summary>
    [ToBuild]
    public bool CheckMissionEnemy(EnemyAI enemy) => default;

    [ToBuild]
    public void CheckClearMissionEnemy(Enemy checkenemy) { }

    [ToBuild]
    public bool IsStageMission() => default;

    [ToBuild]
    public bool IsWaveMission() => default;

    [ToBuild]
    public bool isClearMission() => default;

    [ToBuild]
    public bool IsStageMissionClear() => default;

    [ToBuild]
    public bool IsWaveMissionClear() => default;

    [ToBuild]
    public ClearType GetClearType() => default;

    [ToBuild]
    public bool IsStageMissionEnemySkill() => default;

    [ToBuild]
    public void ClaarStageWaveClearMission() { }

    [ToBuild]
    public void ResetClearObject() { }
}
