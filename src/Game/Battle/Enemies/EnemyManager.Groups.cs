using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// Changes to many enemies at once.
public partial class EnemyManager
{
    /// <summary>Takes all enemies out of the battle.</summary>
    /// <param name="isChallenge">Whether the next stage of a league comes. Then parts also leave their ships.</param>
    public void AllHide(bool isChallenge)
    {
        foreach (var it in InUse)
        {
            if (isChallenge)
                it.enemy_mother = null;
            it.Hide(valueCheck: false);
        }
    }

    /// <summary>Counts and hides the other enemies of the wave after a boss has fallen, without explosions.</summary>
    /// <param name="idx_not">The row of the boss.</param>
    public void AllHideAddScore(int idx_not)
    {
        foreach (var it in InUse)
            if (it.is_damage_doing && it.ENEMY_ID != idx_not && CountsForWave(it))
            {
                it.AddBombScore();
                it.CallHide();
            }
    }

    /// <summary>Shows a hit on the guarded ships, after an enemy has got past.</summary>
    /// <param name="left">The share left of what is defended, 0 to 1.</param>
    public void StrikeGuarded(float left)
    {
        foreach (var it in InUse)
            if (it.IsOnField && it.data_enemy is { IsVolunteer: true, view_time: <= 0 })
                it.Strike(left);
    }

    /// <summary>Hides the enemies that never came, after the last wave, and lets the mission check the others.</summary>
    public void SetResult()
    {
        foreach (var it in InUse)
            if (IsWaiting(it))
                it.Hide(valueCheck: true);
            else if (it.is_damage_doing && it.is_target_doing)
                PlayManager.ins.mgrStage.CheckMissionEnemy(it);
    }

    /// <summary>Hides the enemies that have not come yet, except those that are seen attached to a ship.</summary>
    public void WaitEnemyHide()
    {
        foreach (var it in InUse)
            if (IsWaiting(it) && it.enemy_mother.OrNull() is not { IsOnField: true })
                it.Hide(valueCheck: true);
    }

    /// <summary>
    /// Takes the script on to another wave, if the row of a fallen enemy asks for it. The waves between and the enemies that
    /// still wait are left out.
    /// </summary>
    public void SetShift(Enemy value)
    {
        if (value.data.hp > 0 || value.show_data is not { Wave_Shift: not 0 and var wanted })
            return;
        var script = PlayManager.ins.mgrWave;
        int at = PLAY_DATA.ins.stage?.wave_index_to_listpos.GetValueOrDefault(wanted, -1) ?? -1;
        if (script.cur >= at || script.Shift_Index >= at)
            return;
        script.Shift_Index = at;
        WaitEnemyHide();
    }

    /// <summary>Lets the weapons of larger enemies check their rules at once, before their time.</summary>
    public void UpdateEnemyAIParts()
    {
        foreach (var it in InUse)
            if (it.is_ai && !it.is_hide_delay && !it.IsWreck && it.show_data!.act_type == ACT_TYPE.EnemyWeapon)
                it.UpdateAI(isDeath: false, is_doing: true);
    }

    /// <summary>Stops the enemies that have not come yet, as the battle ends. Those of one row may still come.</summary>
    /// <param name="targetEnemy">The id of that row; 0 for none.</param>
    public void ReadeyEnemyStop(int targetEnemy)
    {
        foreach (var it in InUse)
            if (!it.IsOnField && it.ENEMY_ID != targetEnemy)
            {
                it.actType = Enemy.ACT.STANBY;
                it.SetActive(false);
            }
    }

    /// <summary>Lets the enemies fly off when a wave's mission begins.</summary>
    public void CheckStageClearMissionTarget()
    {
        foreach (var it in InUse)
            if (it.is_damage_doing && it.is_target_doing)
                it.SetOutro();
    }

    /// <summary>Lets the enemies flee. Those that still wait don't come.</summary>
    /// <param name="isWon">Whether the battle is won. Before that, guns stay that the ships have yet to come to.</param>
    public void Scatter(bool isWon)
    {
        foreach (var it in InUse)
        {
            if (!isWon && IsGunFarAhead(it))
                continue;
            if (IsHostile(it) && IsWaiting(it))
                it.Hide(valueCheck: false);
            else if ((CheckEnemy(it) || IsAwaited(it)) && it.data.hp > 0 && it.enemy_mother == null)
                it.SetOutro();
        }
    }

    public void HideAllItem()
    {
        foreach (var it in InUse)
            if (it.show_data?.act_type == ACT_TYPE.Item)
                it.Hide(valueCheck: false);
    }

    /// <summary>Destroys all enemies that can be damaged.</summary>
    public void AllBomb()
    {
        foreach (var it in InUse)
            if (it.IsOnField && it.is_damage_doing)
                it.Bomb(isAI: true);
    }

    /// <summary>Hides the enemies that no wave waits for.</summary>
    public void RemoveNoneCheckWave()
    {
        foreach (var it in InUse)
            if (!CountsForWave(it))
                it.Hide(valueCheck: true);
    }

    /// <summary>Stops the time of all enemies.</summary>
    public void StartCutScene()
    {
        foreach (var it in InUse)
            it.StartTimeScale(0);
    }

    public void EndCutScene()
    {
        foreach (var it in InUse)
            it.EndTimeScale();
    }

    /// <summary>Marks the enemies that a mission wants destroyed or let pass.</summary>
    public void CheckMissionShips(StageManager.StageClearMission data)
    {
        if (data.m_MissionData is not { Type: ClearType.DESTROY_AND_EVADE } mission)
            return;
        foreach (var it in InUse)
            if (Counts(it))
                it.m_MissionCheckType = ClearTypeCheck.ENEMY_DESTROY_AND_EVADE;

        // A mission with the value "0" counts all enemies.
        bool Counts(Enemy it) =>
            mission.Value == "0"
            || data.m_MissionValues is { } ids && Array.IndexOf(ids, Utility.Interned($"{it.ENEMY_ID}")) >= 0;
    }

    public int GetEnemyCount()
    {
        int count = 0;
        foreach (var _ in InUse)
            count++;
        return count;
    }

    /// <summary>Whether another enemy of this row is there that counts for the wave.</summary>
    public bool IsCheckEnemyId(int id, Enemy? enemy)
    {
        foreach (var it in InUse)
            if (it != enemy && it.ENEMY_ID == id && CountsForWave(it))
                return true;
        return false;
    }

    static bool CountsForWave(Enemy it) => it.data_enemy is { is_wave_check: true };

    /// <summary>Whether a wave waits for this enemy, even if nothing can aim at it until it is in its place.</summary>
    static bool IsAwaited(Enemy it) =>
        IsThere(it) && CountsForWave(it) && it.data_enemy!.Type_enemy < ENEMY_DATA.Volunteer;

    /// <summary>Whether this is a gun beside the way that can't reach the lead yet.</summary>
    static bool IsGunFarAhead(Enemy it) =>
        it.show_data is { act_type: ACT_TYPE.Vorlance }
        && Vector3.Distance(it.tran.Position, LeadPlace) > it.data.TargetDistanceMax;

    static bool IsWaiting(Enemy it) => it.actType is Enemy.ACT.WAIT or Enemy.ACT.STANBY;
}
