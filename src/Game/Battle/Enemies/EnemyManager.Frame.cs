using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The frame of all enemies, and what it tells: who is there, who can be seen, for whom the wave waits.
public partial class EnemyManager
{
    /// <summary>Updates all enemies. Called each frame while the battle is played, and as it ends.</summary>
    public void UpdateEnemy()
    {
        var battle = PlayManager.ins;
        var ui = battle.mgrUI;
        is_active_enemy = is_active_item = false;
        ui.aim.CheckStartAim();
        foreach (var aim in ui.uiAimArea.aimSquard)
            aim.CheckStartAim();
        target_enemy_count = 0;
        for (int i = 0; i < list.Count; i++)
        {
            Prefetch.Fetch(list, i, BytesOfEnemy);
            if (IsThere(list[i]) && list[i].data_enemy is not null)
                Safely.Step(list[i], this, static (it, all) => all.Update(it));
        }
        // Items that are left at the end hold the battle open until they have come to the player.
        bool hasOnlyItems = battle.mgrWave.IsLastWave() && is_active_item && !is_active_enemy;
        if (hasOnlyItems)
        {
            is_active_enemy = true;
            battle.mgrWave.FollowItemAll();
        }
        battle.mgrObject.ResetList();
        foreach (var it in battle.mgrObject.m_EnemySetupObject)
            ui.aim.CheckUpdateAimList(it);
        IsEnemyInScreen();
        if (!battle.is_play || battle.is_Boss_CutScene)
            return;
        ChooseTargets(battle);
        HurryWaiting(battle);
        if (!battle.mgrEpic.IS_EPIC)
            battle.mgrWave.NextWave(is_active_enemy);
    }

    /// <summary>Moves the enemies before the battle is played. Called each frame.</summary>
    /// <param name="is_check_mission">Whether the stage still shows its mission. Only cannons move then.</param>
    public void UpdateIntro(bool is_check_mission)
    {
        bool isHeld = is_check_mission && !PlayManager.ins.mgrUI.status.statusModeFront.btnSkip.IsShown;
        foreach (var enemy in InUse)
        {
            // Places to aim at move with their ship.
            if (enemy.target_mother != null)
                continue;
            if (isHeld)
                Safely.Step(enemy, static it => it.UpdateVorlance());
            else
                Safely.Step(enemy, static it => it.UpdateMove());
        }
    }

    // The size of what each frame reads of an enemy, from the object's start.
    const int BytesOfEnemy = 1280;

    // Seconds after the start of a wave in which no waiting enemy is hurried.
    const float QuietStart = 2;

    void Update(Enemy enemy)
    {
        // The wave still waits for an enemy that explodes, but not for a wreck.
        if (enemy.is_hide_delay)
        {
            CountForWave(enemy);
            return;
        }
        if (enemy.IsWreck)
            return;
        var wave = PlayManager.ins.mgrWave;
        if (enemy.data_enemy!.is_wave_check && (wave.IsDecided || wave.GetCurIndex() >= enemy.show_wave))
            CountForWave(enemy);
        enemy.UpdateEnemy();
        if (enemy.actType == Enemy.ACT.BATTLE)
            target_enemy_count++;
        if (enemy.m_CrowdControlState == Enemy.CrowdControlState.VimraStasis)
            return;
        var ui = PlayManager.ins.mgrUI;
        ui.aim.CheckUpdateAimList(enemy);
        foreach (var aim in ui.uiAimArea.aimSquard)
            aim.CheckUpdateAimList(enemy);
    }

    /// <summary>Notes that the wave has to wait for this enemy.</summary>
    void CountForWave(Enemy enemy)
    {
        if (enemy.show_data!.act_type == ACT_TYPE.Item)
            is_active_item = true;
        else
            is_active_enemy = true;
    }

    /// <summary>
    /// Finds out whether there are targets, and whether one is in the picture. The search ends with the first of these.
    /// </summary>
    void IsEnemyInScreen()
    {
        is_enemy_target = is_enemy_wait = is_enemy_in_screen = false;
        var camera = PlayManager.ins.mgrCam.camStage;
        foreach (var it in list)
        {
            if (it == null)
                continue;
            var owner = it.Whole;
            is_enemy_wait |= owner.actType == Enemy.ACT.WAIT;
            if (!owner.IsOnField || !owner.is_target_doing)
                continue;
            is_enemy_target = true;
            if (!CheckInDisplay(it.GetTargetPos(), camera))
                continue;
            is_enemy_in_screen = true;
            return;
        }
    }

    /// <summary>Lets the lead and its wingmen choose their targets among those that the enemies' frames have offered.</summary>
    static void ChooseTargets(PlayManager battle)
    {
        var ui = battle.mgrUI;
        var lead = battle.player;
        ui.aim.CheckEndAim(lead);
        Span<Player?> wingmen = lead == null ? [] : battle.WingmenOf(lead.pos_index);
        for (int i = 0; i < ui.uiAimArea.aimSquard.Length; i++)
            ui.uiAimArea.aimSquard[i].CheckEndAim(i < wingmen.Length ? wingmen[i] : null);
    }

    /// <summary>Brings waiting enemies sooner when there is nothing left to shoot at.</summary>
    void HurryWaiting(PlayManager battle)
    {
        if (BattleRules.Now.IsRun)
        {
            ChallangeEnemyShow(0);
            return;
        }
        float ahead = PLAY_DATA.ins.GetOption(OP_KEY.DIRECT_SHOW_ENEMY_TIME);
        if (
            ahead == 0
            || !PlayMode.Now.HurriesEnemies
            || battle.mgrStage.GetClearType() == STAGE_CLEAR_MISSION_DATA_LIST.ClearType.GOAL_DISTANCE
            || battle.mgrUI.uiBoss.IsShown
            || battle.mgrUI.uiBoss.is_boss
        )
            return;
        ChallangeEnemyShow(ahead);
    }

    /// <summary>Lets the next waiting enemy come in add_time seconds, and the others sooner by as much.</summary>
    void ChallangeEnemyShow(float add_time)
    {
        var wave = PlayManager.ins.mgrWave;
        if (
            !PLAY_DATA.ins.IsOn(OP_KEY.IS_CHALLANGE_QUICK)
            || is_enemy_target
            || !is_enemy_wait
            || wave.start_time == -1
            || PlayManager.ins.mgrTime.GetTime() < wave.start_time + QuietStart
        )
            return;
        double next = double.PositiveInfinity;
        foreach (var it in list)
            if (it != null && it.actType == Enemy.ACT.WAIT && it.delay_end_time - add_time >= it.GetTime())
                next = Math.Min(next, it.delay_end_time - it.GetTime());
        if (double.IsInfinity(next))
            return;
        foreach (var it in list)
            if (it != null && it.actType == Enemy.ACT.WAIT)
                it.delay_end_time -= next - add_time;
    }
}
