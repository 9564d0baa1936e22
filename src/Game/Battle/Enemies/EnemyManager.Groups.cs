using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// Changes to many enemies at once.
public partial class EnemyManager
{
    /// <param name="isChallenge">Whether the next stage of a league comes. Then parts also leave their ships.</param>
    public void AllHide(bool isChallenge)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (!IsThere(list[i]))
                continue;
            if (isChallenge)
                list[i].enemy_mother = null;
            list[i].Hide(false);
        }
    }

    /// <summary>Counts and hides the other enemies of the wave after a boss has fallen, without explosions.</summary>
    public void AllHideAddScore(int idx_not)
    {
        for (int i = 0; i < list.Count; i++)
            if (
                IsThere(list[i])
                && list[i] is var it
                && it.is_damage_doing
                && it.ENEMY_ID != idx_not
                && CountsForWave(it)
            )
            {
                it.AddBombScore();
                it.CallHide();
            }
    }

    /// <summary>Shows a hit on the guarded ships, after an enemy has got past.</summary>
    /// <param name="left">The share left of what is defended, 0 to 1.</param>
    public void StrikeGuarded(float left)
    {
        for (int i = 0; i < list.Count; i++)
            if (
                IsThere(list[i])
                && list[i].IsOnField
                && list[i].data_enemy is { Type_enemy: Enemy.Volunteer, view_time: <= 0 }
            )
                list[i].Strike(left);
    }

    /// <summary>Hides the enemies that never came, after the last wave, and lets the mission check the others.</summary>
    public void SetResult()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && IsWaiting(list[i]))
                list[i].Hide(true);
            else if (IsThere(list[i]) && list[i].is_damage_doing && list[i].is_target_doing)
                PlayManager.ins.mgrStage.CheckMissionEnemy(list[i]);
    }

    /// <summary>Hides the enemies that have not come yet, except those that are seen attached to a ship.</summary>
    public void WaitEnemyHide()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && IsWaiting(list[i]) && list[i].enemy_mother.OrNull() is not { IsOnField: true })
                list[i].Hide(true);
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
        for (int i = 0; i < list.Count; i++)
            if (
                IsThere(list[i])
                && list[i].is_ai
                && !list[i].is_hide_delay
                && !list[i].IsWreck
                && list[i].show_data!.act_type == ACT_TYPE.EnemyWeapon
            )
                list[i].UpdateAI(false, true);
    }

    /// <summary>Stops the enemies that have not come yet, as the battle ends. Those of one row may still come.</summary>
    public void ReadeyEnemyStop(int targetEnemy)
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && !list[i].IsOnField && list[i].ENEMY_ID != targetEnemy)
            {
                list[i].actType = Enemy.ACT.STANBY;
                list[i].SetActive(false);
            }
    }

    /// <summary>Lets the enemies fly off when a wave's mission begins.</summary>
    public void CheckStageClearMissionTarget()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && list[i].is_damage_doing && list[i].is_target_doing)
                list[i].SetOutro();
    }

    /// <summary>Lets the enemies flee after the battle is won. Those that still wait don't come.</summary>
    public void Scatter()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && IsHostile(list[i]) && IsWaiting(list[i]))
                list[i].Hide(false);
            else if ((CheckEnemy(list[i]) || IsAwaited(list[i])) && list[i].data.hp > 0 && list[i].enemy_mother == null)
                list[i].SetOutro();
    }

    public void HideAllItem()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && list[i].show_data?.act_type == ACT_TYPE.Item)
                list[i].Hide(false);
    }

    /// <summary>Destroys all enemies that can be damaged.</summary>
    public void AllBomb()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && list[i].IsOnField && list[i].is_damage_doing)
                list[i].Bomb(true);
    }

    /// <summary>Hides the enemies that no wave waits for.</summary>
    public void RemoveNoneCheckWave()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && !CountsForWave(list[i]))
                list[i].Hide(true);
    }

    /// <summary>Stops the time of all enemies.</summary>
    public void StartCutScene()
    {
        foreach (var it in list)
            if (IsThere(it))
                it.StartTimeScale(0);
    }

    public void EndCutScene()
    {
        foreach (var it in list)
            if (IsThere(it))
                it.EndTimeScale();
    }

    /// <summary>Marks the enemies that a mission wants destroyed or let pass.</summary>
    public void CheckMissionShips(StageManager.StageClearMission data)
    {
        if (data.m_MissionData is not { Type: ClearType.DESTROY_AND_EVADE } mission)
            return;
        foreach (var it in list)
            if (
                IsThere(it)
                && (
                    mission.Value == "0"
                    || data.m_MissionValues is { } ids && Array.IndexOf(ids, Utility.Interned($"{it.ENEMY_ID}")) >= 0
                )
            )
                it.m_MissionCheckType = ClearTypeCheck.ENEMY_DESTROY_AND_EVADE;
    }

    public int GetEnemyCount()
    {
        int count = 0;
        foreach (var it in list)
            if (IsThere(it))
                count++;
        return count;
    }

    /// <summary>Whether another enemy of this row is there that counts for the wave.</summary>
    public bool IsCheckEnemyId(int id, Enemy? enemy)
    {
        foreach (var it in list)
            if (IsThere(it) && it != enemy && it.ENEMY_ID == id && CountsForWave(it))
                return true;
        return false;
    }

    static bool CountsForWave(Enemy it) => it.data_enemy is { is_wave_check: true };

    /// <summary>Whether a wave waits for this enemy, even if nothing can aim at it until it is in its place.</summary>
    static bool IsAwaited(Enemy it) => IsThere(it) && CountsForWave(it) && it.data_enemy!.Type_enemy <= 1;

    static bool IsWaiting(Enemy it) => it.actType is Enemy.ACT.WAIT or Enemy.ACT.STANBY;
}
