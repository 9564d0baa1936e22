using Vimra.Engine;
using static Vimra.Game.STAGE_CLEAR_MISSION_DATA_LIST;

namespace Vimra.Game;

// What happens to many enemies at once.
public partial class EnemyManager
{
    /// <param name="isChallenge">The league's next stage comes: also parts leave those that they belong to.</param>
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

    /// <summary>A great one has fallen: the others and its parts count, and go without a bang.</summary>
    public void AllHideAddScore(int idx_not)
    {
        for (int i = 0; i < list.Count; i++)
            if (
                IsThere(list[i])
                && list[i] is var it
                && it.is_damage_doing
                && it.ENEMY_ID != idx_not
                && (CountsForWave(it) || it.enemy_mother.OrNull()?.ENEMY_ID == idx_not)
            )
            {
                it.AddBombScore();
                it.CallHide();
            }
    }

    /// <summary>Somebody has got past: those that fly along to be guarded are seen to suffer.</summary>
    /// <param name="left">Of what is defended: a share.</param>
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

    /// <summary>The last wave is done: those that never came go, and the mission looks at the others.</summary>
    public void SetResult()
    {
        for (int i = 0; i < list.Count; i++)
            if (!IsThere(list[i]))
                continue;
            else if (IsWaiting(list[i]))
                list[i].Hide(true);
            else if (list[i].is_damage_doing && list[i].is_target_doing)
                PlayManager.ins.mgrStage.CheckMissionEnemy(list[i]);
    }

    /// <summary>Those that have not come yet never will, but for what is seen hanging on a ship.</summary>
    public void WaitEnemyHide()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && IsWaiting(list[i]) && list[i].enemy_mother.OrNull() is not { IsOnField: true })
                list[i].Hide(true);
    }

    /// <summary>
    /// Who falls may take the script on to another wave: what lies between is left out, and so are those that still wait.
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

    /// <summary>The weapons of larger ones look at their rules at once, whenever their time is.</summary>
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

    /// <summary>The same as the battle ends; one of them may still come.</summary>
    public void ReadeyEnemyStop(int targetEnemy)
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && !list[i].IsOnField && list[i].ENEMY_ID != targetEnemy)
            {
                list[i].actType = Enemy.ACT.STANBY;
                list[i].SetActive(false);
            }
    }

    /// <summary>A wave's mission begins: they fly off. Guns on the ground stay, and go on shooting.</summary>
    public void CheckStageClearMissionTarget()
    {
        for (int i = 0; i < list.Count; i++)
            if (
                IsThere(list[i])
                && list[i].is_damage_doing
                && list[i].is_target_doing
                && list[i].show_data is not { act_type: ACT_TYPE.Vorlance }
            )
                list[i].SetOutro();
    }

    /// <summary>The battle is won: whoever still flies gives up, and whoever waits for its turn doesn't come.</summary>
    public void Scatter()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && IsHostile(list[i]) && IsWaiting(list[i]))
                list[i].Hide(false);
            else if (CheckEnemy(list[i]) && list[i].data.hp > 0 && list[i].enemy_mother == null)
                list[i].SetOutro();
    }

    public void HideAllItem()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && list[i].show_data?.act_type == ACT_TYPE.Item)
                list[i].Hide(false);
    }

    /// <summary>Destroys all that can be hurt.</summary>
    public void AllBomb()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && list[i].IsOnField && list[i].is_damage_doing)
                list[i].Bomb(true);
    }

    /// <summary>Takes away those for whom no wave waits.</summary>
    public void RemoveNoneCheckWave()
    {
        for (int i = 0; i < list.Count; i++)
            if (IsThere(list[i]) && !CountsForWave(list[i]))
                list[i].Hide(true);
    }

    /// <summary>Time stands still for them.</summary>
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

    /// <summary>Marks those that a mission wants destroyed or let pass.</summary>
    public void CheckMissionShips(StageManager.StageClearMission data)
    {
        if (data.m_MissionData is not { Type: ClearType.DESTROY_AND_EVADE } mission)
            return;
        foreach (var it in list)
            if (
                IsThere(it)
                && (
                    mission.Value == "0"
                    || data.m_MissionValues is { } ids && Array.IndexOf(ids, Utility.Kept($"{it.ENEMY_ID}")) >= 0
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

    /// <summary>Another one of this row is there that counts for the wave.</summary>
    public bool IsCheckEnemyId(int id, Enemy? enemy)
    {
        foreach (var it in list)
            if (IsThere(it) && it != enemy && it.ENEMY_ID == id && CountsForWave(it))
                return true;
        return false;
    }

    static bool CountsForWave(Enemy it) => it.data_enemy is { is_wave_check: true };

    static bool IsWaiting(Enemy it) => it.actType is Enemy.ACT.WAIT or Enemy.ACT.STANBY;
}
