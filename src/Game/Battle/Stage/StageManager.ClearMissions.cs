using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// Missions that must be done to clear a stage or a wave. Only one of them runs at a time.
public partial class StageManager
{
    public sealed class StageClearMission
    {
        public STAGE_CLEAR_MISSION_DATA? m_MissionData;

        /// <summary>The count at the start of the mission. Enemies that were destroyed before don't count.</summary>
        public int m_StartCount;

        /// <summary>The count now. For <see cref="ClearType.DESTROY_AND_EVADE"/> it falls to 0.</summary>
        public int m_MissionCount;

        /// <summary>How much has been done since the mission began.</summary>
        public int Done => m_MissionCount - m_StartCount;

        /// <summary>The enemy to reach, or the skill to evade.</summary>
        public int m_MissionValue;

        /// <summary>Whether the goal has been looked for.</summary>
        public bool m_IsMissionTrigger;

        /// <summary>The time at which the way to the goal is over; 0 until the first tick of the clock.</summary>
        public double m_MissionTime;

        /// <summary>The ids of the enemies that count; null for all.</summary>
        public string[]? m_MissionValues;
        public MissionState m_MissionState;

        /// <summary>Forgets the last mission, and takes the row of the next one.</summary>
        public void Renew(STAGE_CLEAR_MISSION_DATA row)
        {
            m_MissionData = row;
            m_MissionValues = null;
            m_MissionState = default;
            m_StartCount = 0;
            m_MissionCount = 0;
            m_MissionValue = 0;
            m_IsMissionTrigger = false;
            m_MissionTime = 0;
        }
    }

    /// <summary>Whether the stage has a mission.</summary>
    public bool m_IsStageClearMission;
    public StageClearMission? m_StageClearMission;

    /// <summary>Whether the wave has a mission.</summary>
    public bool m_IsStageWaveClearMission;
    public StageClearMission? m_StageWaveClearMission;

    /// <summary>The enemy that is the goal; null until the mission looks for it.</summary>
    [NotCopied]
    public Enemy? m_ClearMissionTrigger;

    /// <summary>An effect that marks the goal.</summary>
    [NotCopied]
    public EffectObject? m_ClearEffect;

    /// <summary>The model of the shots to evade; empty for none.</summary>
    public string m_MissionCheckModel = "";

    /// <summary>Begins a mission of the stage, unless another one runs.</summary>
    public void SetStageClearMission(int id)
    {
        if (m_StageWaveClearMission is not null || m_StageClearMission is not null)
        {
            Log.Warning($"Clear mission {id} comes while another one is on.");
            return;
        }
        if (!PLAY_DATA.ins.dataStageClearMissionData.m_Dic.TryGetValue(id, out var row))
            return;
        var mission = m_StageClearMission = Begin(row);
        if (row.Type == ClearType.EVADE_PROJECTILE)
            PlayManager.ins.mgrBullet.CheckMissionEvadeProjectTileBullets();
        m_IsStageClearMission = true;
        ShowProgress(mission);
    }

    /// <summary>Begins a mission of the wave, in place of that of the last wave.</summary>
    public void SetStageWaveClearMission(int id)
    {
        if (m_StageClearMission is not null)
        {
            Log.Warning($"Clear mission {id} of a wave comes while the stage has one.");
            return;
        }
        if (!PLAY_DATA.ins.dataStageClearMissionData.m_Dic.TryGetValue(id, out var row))
        {
            Log.Warning($"There is no clear mission {id}.");
            m_IsStageWaveClearMission = false;
            return;
        }
        var mission = m_StageWaveClearMission = Begin(row);
        if (row.Type == ClearType.EVADE_PROJECTILE)
            PlayManager.ins.mgrBullet.CheckMissionEvadeProjectTileBullets();
        if (row.Type is not (ClearType.DESTROY_AND_EVADE or ClearType.NONE))
            PlayManager.ins.mgrEnemy.CheckStageClearMissionTarget();
        m_IsStageWaveClearMission = true;
        ShowProgress(mission);
    }

    /// <summary>Reads from the mission's row what counts, and from where the count begins.</summary>
    public void StartStageClearMissionSet(StageClearMission mission)
    {
        var row = mission.m_MissionData!;
        switch (row.Type)
        {
            case ClearType.DESTROY_ENEMY:
                mission.m_MissionValues = row.Enemies;
                mission.m_StartCount = mission.m_MissionCount = Sum(
                    PlayManager.ins.DestroyList,
                    mission.m_MissionValues
                );
                break;
            case ClearType.GOAL_DISTANCE:
                mission.m_MissionValue = Utility.ToId(row.Value);
                PlayManager.ins.mgrUI.status.SetStageClearTime(isClearTime: true);
                break;
            case ClearType.EVADE_PROJECTILE:
                mission.m_MissionValue = Utility.ToId(row.Value);
                if (PLAY_DATA.ins.dataSkill.dic.TryGetValue(mission.m_MissionValue, out var skill))
                    m_MissionCheckModel = skill.model;
                break;
            case ClearType.DESTROY_AND_EVADE:
                mission.m_MissionValues = row.Enemies;
                mission.m_MissionCount = row.Count;
                break;
        }
    }

    /// <summary>Counts an event of this kind for the running mission.</summary>
    public void ClearMissionCheck(ClearType args)
    {
        if (m_IsStageWaveClearMission)
            StageWaveClearMissionCountCheck(args);
        if (m_IsStageClearMission)
            StageClearMissionCountCheck(args);
    }

    /// <summary>Counts an event for a mission. True if that may have changed its state.</summary>
    public bool StageClearMissionCheck(StageClearMission mission)
    {
        int before = mission.m_MissionCount;
        switch (mission.m_MissionData!.Type)
        {
            case ClearType.DESTROY_ENEMY:
                mission.m_MissionCount = mission.m_MissionValues is null
                    ? before + 1
                    : Sum(PlayManager.ins.DestroyList, mission.m_MissionValues);
                return mission.m_MissionCount != before;
            case ClearType.GOAL_DISTANCE:
                if (mission.m_MissionTime == 0)
                    mission.m_MissionTime = Now + mission.m_MissionData.Count;
                return true;
            case ClearType.EVADE_PROJECTILE:
                mission.m_MissionCount++;
                return true;
            case ClearType.DESTROY_AND_EVADE:
                mission.m_MissionCount = Math.Max(0, before - 1);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Counts an event for the mission of the stage. Once that is done, the battle ends.</summary>
    public void StageClearMissionCountCheck(ClearType args)
    {
        if (!TryCount(m_StageClearMission, args))
            return;
        var mission = m_StageClearMission!;
        if (args == ClearType.GOAL_DISTANCE)
            ApproachGoal(mission, isWave: false);
        else
            Evaluate(mission);
        if (mission.m_MissionState != MissionState.NowComplete)
            return;
        var battle = PlayManager.ins;
        battle.mgrUI.uiBoss.ActiveHP(false);
        ShowSuccess();
        var waves = battle.mgrWave;
        waves.m_IsGotoIdAndWave = false;
        waves.m_MissionData = mission.m_MissionData;
        int all = PLAY_DATA.ins.stage?.battle_wave_count ?? 0;
        if (waves.IsDecided || waves.cur >= all && waves.cur != WaveManager.BeforeFirst)
            return;
        // All that was still to come is left out.
        waves.cur = all;
        waves.NextWave(isvalue: false);
    }

    /// <summary>Counts an event for the mission of the wave. Once that is done, the next wave comes.</summary>
    public void StageWaveClearMissionCountCheck(ClearType args)
    {
        if (!TryCount(m_StageWaveClearMission, args))
            return;
        var mission = m_StageWaveClearMission!;
        PlayManager.ins.mgrWave.m_MissionData = mission.m_MissionData;
        if (args == ClearType.GOAL_DISTANCE)
            ApproachGoal(mission, isWave: true);
        else
            Evaluate(mission);
        if (mission.m_MissionState != MissionState.NowComplete)
            return;
        ShowSuccess();
        PlayManager.ins.mgrWave.NextWave();
    }

    /// <summary>Moves the goal nearer, so that it is there when the time is over.</summary>
    /// <param name="Scale">The distance from the squad to which the goal comes.</param>
    public void SetDistanceMission(float Scale)
    {
        if (m_ClearMissionTrigger.OrNull() is not { } goal)
            return;
        if (m_IsStageWaveClearMission && m_StageWaveClearMission is { m_MissionData: { } wave })
            goal.SetClearMissionMove(SecondsOfApproach(wave), Scale);
        if (m_IsStageClearMission && m_StageClearMission is { m_MissionData: { } stage })
            goal.SetClearMissionMove(SecondsOfApproach(stage), Scale);
        if (PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_DISTANCE_MISSION))
            PlayManager.ins.mgrUI.status.distancePoint.OrNull()?.Show(goal, Scale);
    }

    /// <summary>Moves the goal nearer, with an effect that stays at it.</summary>
    public void SetEffect(EffectObject effect)
    {
        if (m_ClearMissionTrigger.OrNull()?.shipModel.OrNull() is not { } goal || effect == null)
            return;
        effect.tran.SetParent(goal.tran);
        effect.tran.LocalRotation = Quaternion.Identity;
        effect.is_ClearEffect = true;
        m_ClearEffect = effect;
        // The display has a mark of its own.
        if (PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_DISTANCE_MISSION))
            effect.SetActive(false);
        SetDistanceMission(effect.scaleEffect);
    }

    /// <summary>Marks an enemy if the mission wants it destroyed. True if it does.</summary>
    public bool CheckMissionEnemy(EnemyAI enemy)
    {
        if (enemy.m_MissionTarget != null || !IsTarget(enemy, ClearType.DESTROY_ENEMY))
            return false;
        // If only certain enemies count, the player has to find them among the others.
        if (Running!.m_MissionValues is not null && enemy is Enemy { IsOnField: true } named)
            MarkTarget(named);
        else
            enemy.uiHP.OrNull()?.ShowQuest();
        return true;
    }

    /// <summary>Marks an enemy that counts for the mission whether it is destroyed or evaded.</summary>
    public void CheckClearMissionEnemy(Enemy checkenemy)
    {
        if (IsTarget(checkenemy, ClearType.DESTROY_AND_EVADE))
            checkenemy.m_MissionCheckType = ClearTypeCheck.ENEMY_DESTROY_AND_EVADE;
    }

    public bool IsStageMission() => m_IsStageClearMission;

    public bool IsWaveMission() => m_IsStageWaveClearMission;

    public bool isClearMission() => m_IsStageClearMission || m_IsStageWaveClearMission;

    public bool IsStageMissionClear() => m_StageClearMission is { m_MissionState: MissionState.NowComplete };

    public bool IsWaveMissionClear() => m_StageWaveClearMission is { m_MissionState: MissionState.NowComplete };

    /// <summary>The kind of the mission that runs.</summary>
    public ClearType GetClearType() =>
        m_IsStageWaveClearMission && m_StageWaveClearMission is { m_MissionData: { } wave } ? wave.Type
        : m_IsStageClearMission && m_StageClearMission is { m_MissionData: { } stage } ? stage.Type
        : ClearType.NONE;

    public bool IsStageMissionEnemySkill() =>
        (m_StageClearMission ?? m_StageWaveClearMission) is { m_MissionData.Type: ClearType.DESTROY_ENEMY };

    /// <summary>Ends the mission of the wave.</summary>
    public void ClaarStageWaveClearMission()
    {
        if (!m_IsStageWaveClearMission)
            return;
        m_StageWaveClearMission = null;
        m_IsStageWaveClearMission = false;
        PlayManager.ins.mgrUI.m_UIMissionTargets.OrNull()?.AllObjectHide();
    }

    /// <summary>Removes the effect at the goal.</summary>
    public void ResetClearObject()
    {
        if (m_ClearEffect.OrNull() is { } effect)
        {
            effect.is_ClearEffect = false;
            effect.Hide(isShowEndEffect: true);
        }
        m_ClearEffect = null;
    }

    // The missions are reused in turn, as the display may still show the last ones.
    readonly StageClearMission[] clearMissions = [new(), new(), new(), new()];

    /// <summary>The number of missions that have begun.</summary>
    int begun;

    /// <summary>The goal is seen, and comes nearer, in the second half of the way: its seconds.</summary>
    static int SecondsOfApproach(STAGE_CLEAR_MISSION_DATA way) => way.Count / 2;

    static double Now => PlayManager.ins.mgrTime.GetTime();

    /// <summary>The mission that runs; null for none.</summary>
    StageClearMission? Running =>
        m_IsStageClearMission ? m_StageClearMission
        : m_IsStageWaveClearMission ? m_StageWaveClearMission
        : null;

    StageClearMission Begin(STAGE_CLEAR_MISSION_DATA row)
    {
        var mission = clearMissions[begun++ % clearMissions.Length];
        mission.Renew(row);
        StartStageClearMissionSet(mission);
        return mission;
    }

    /// <summary>Marks an enemy with a sign that moves along.</summary>
    static void MarkTarget(Enemy enemy)
    {
        if (PlayManager.ins.mgrUI.m_UIMissionTargets.OrNull() is not { } marks)
            return;
        var mark = marks.GetMissionTarget();
        mark.SetTarget(enemy);
        mark.m_Obj.SetActive(true);
        enemy.m_MissionTarget = mark;
    }

    /// <summary>Forgets all missions, without a word to the display.</summary>
    void ClearClearMissions()
    {
        m_StageClearMission = null;
        m_StageWaveClearMission = null;
        m_ClearMissionTrigger = null;
        m_IsStageClearMission = m_IsStageWaveClearMission = false;
        m_MissionCheckModel = "";
    }

    /// <summary>Counts an event for a mission of this kind that isn't done yet. False if nothing has changed.</summary>
    bool TryCount(StageClearMission? mission, ClearType args) =>
        mission is { m_MissionState: not MissionState.NowComplete, m_MissionData: { } row }
        && row.Type == args
        && StageClearMissionCheck(mission);

    /// <summary>Finds out whether a mission is done, and shows how far it is.</summary>
    void Evaluate(StageClearMission mission)
    {
        int wanted = mission.m_MissionData!.Count;
        bool isDone =
            mission.m_MissionData.Type == ClearType.DESTROY_AND_EVADE
                ? mission.m_MissionCount < 1
                : mission.Done >= wanted;
        if (isDone)
            mission.m_MissionState = MissionState.NowComplete;
        ShowProgress(mission);
    }

    /// <summary>Takes a step on the way to a goal. The goal of a wave is reached only if no other wave follows.</summary>
    void ApproachGoal(StageClearMission mission, bool isWave)
    {
        float left = (float)(mission.m_MissionTime - Now);
        bool mayEnd = !isWave || PlayManager.ins.mgrWave.IsAtEnd;
        if (mayEnd && !mission.m_IsMissionTrigger && left <= SecondsOfApproach(mission.m_MissionData!))
        {
            mission.m_IsMissionTrigger = true;
            m_ClearMissionTrigger = PlayManager.ins.mgrEnemy.GetActiveEnemy(mission.m_MissionValue);
            SetDistanceMission(PLAY_DATA.ins.m_DistanceMissionScale);
        }
        if (left <= 0)
        {
            if (m_ClearMissionTrigger.OrNull() is { } goal)
                goal.Is_Move = false;
            if (mayEnd)
            {
                mission.m_MissionState = MissionState.NowComplete;
                mission.m_MissionTime = 0;
                PlayManager.ins.mgrUI.status.SetStageClearTime(isClearTime: false);
            }
        }
        PlayManager.ins.mgrUI.m_UIClearMission.OrNull()?.UpdateMission(mission, 0, left, isWave);
    }

    /// <summary>Shows how far a mission is. A way to a goal is shown by the ticks of the clock instead.</summary>
    void ShowProgress(StageClearMission mission)
    {
        if (mission.m_MissionData!.Type is not (ClearType.GOAL_DISTANCE or ClearType.NONE))
            PlayManager
                .ins.mgrUI.m_UIClearMission.OrNull()
                ?.UpdateMission(mission, mission.Done, 0, isWave: mission == m_StageWaveClearMission);
    }

    static void ShowSuccess()
    {
        if (PlayManager.ins.mgrWave.IsDecided)
            return;
        PlayManager.ins.mgrEnemy.WaitEnemyHide();
        PlayManager.ins.mgrUI.m_UIClearMission.OrNull()?.ClearAni();
    }

    /// <summary>Whether the running mission is of this kind and about this enemy.</summary>
    bool IsTarget(EnemyAI enemy, ClearType kind)
    {
        if (
            Running is not { m_MissionData: { } row } mission
            || row.Type != kind
            || enemy.data_enemy is not { } kindOfEnemy
        )
            return false;
        if (mission.m_MissionValues is not { } ids)
            return true;
        foreach (string id in ids)
            if (int.TryParse(id, out int wanted) && wanted == kindOfEnemy.id)
                return true;
        return false;
    }
}
