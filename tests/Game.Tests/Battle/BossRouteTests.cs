using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way around a boss, with its tasks and manoeuvres.</summary>
public sealed class BossRouteTests : BattleRig
{
    [Fact]
    public void A_route_leads_round_a_boss_until_it_is_beaten()
    {
        PLAY_DATA.ins.SetData("Wave_BOSS_Stray_Solace_1");
        Begin();
        // The ships survive all that they ram on their way.
        MakeShipsSurvive();
        // The first task is done with the way there.
        Until(static () => Battle.mgrWave.cur == 1, "The ship doesn't reach the boss.", 60);
        Until(
            static () =>
            {
                HitMeant();
                return Battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese;
            },
            "The flight has no end.",
            300
        );
    }

    // Once a task is done, the lead flies ahead to the next one. The road can end shortly before that, and meanwhile.
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.8f)]
    public void No_task_is_skipped_if_the_road_ends_as_one_is_done(float seconds)
    {
        PLAY_DATA.ins.SetData("Wave_BOSS_Stray_Solace_1");
        Begin();
        MakeShipsSurvive();
        Until(static () => Battle.mgrWave.cur == 1, "The ship doesn't reach the boss.", 60);
        var boss = Battle.mgrBoss;
        Until(
            () =>
            {
                HitMeant();
                return boss.delay_point_index != -1;
            },
            "The task is never done.",
            60
        );
        Step((int)(seconds * 60));
        Assert.Equal(1, Battle.mgrWave.cur);
        boss.stage.currentMove = boss.listMove.Count - 1;
        boss.listMove[^1] = new POINT { vec = boss.stage.tranStage.ToLocal(Lead.tran.Position) };
        Step(300);
        Assert.Equal((2, true), (Battle.mgrWave.cur, Lead.IsShown));
    }

    [Fact]
    public void A_point_can_end_the_stage()
    {
        PLAY_DATA.ins.SetData("Wave_BOSS_Stray_Solace_1");
        Begin();
        MakeShipsSurvive();
        var (road, route) = (Battle.mgrBoss.stage, Battle.mgrBoss.listMove);
        route[1] = new POINT { vec = route[1].vec, dicData = { [MOVE_POINT_DATA.IS_END_GAME] = 1 } };
        Until(() => road.currentMove == 2, "The ship doesn't reach the point.", 30);
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    /// <summary>Hits all enemies that the task wants destroyed, as the squad doesn't aim at them.</summary>
    static void HitMeant()
    {
        var boss = Battle.mgrBoss;
        foreach (var it in Battle.mgrEnemy.list.ToArray())
            if (it.IsShown && it.IsOnField && boss.dicDestroyWeapon.Contains(it.ENEMY_ID))
                it.Damage(it.data.hpmax, Lead, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
    }

    [Fact]
    public void A_manoeuvre_ends_where_the_road_goes_on()
    {
        var road = FlyManoeuvre();
        Until(() => road.aniEndTime == -1, "It doesn't end.");
        Assert.InRange(Lead.shipModel!.tran.LocalPosition.Length(), 0, 25);
        Assert.InRange(Battle.mgrCam.camStage.Node.LocalPosition.Length(), 0, 25);
    }

    [Fact]
    public void The_lead_is_seen_at_the_end_if_the_player_gives_up_during_a_manoeuvre()
    {
        FlyManoeuvre();
        Battle.mgrIntro.StartOutroFail(false);
        Step();
        Assert.Equal(Lead.tranAni, Lead.shipModel!.tran.Parent);
        Assert.True(Battle.mgrCam.camStage.IsShown);
    }

    [Fact]
    public void The_lead_is_seen_at_the_end_if_the_player_gives_up_while_a_place_moves_it()
    {
        const int Clock = 34;
        Begin();
        Battle.mgrStage.ChangeMap(Clock);
        var map = Battle.mgrStage.bgSpace!;
        map.ResetLevel(-1, true);
        map.ResetLevel(Array.FindIndex(map.MAP_MOVES!.listMove, static it => it.CALL_ANI.Length > 0) - 1, true);
        Until(() => map.aniEndTime != -1, "The pendulum lets nobody past.", 90);
        Battle.mgrIntro.StartOutroFail(false);
        Step();
        Assert.Equal(Lead.tran, Lead.tranBody.Parent);
        Assert.True(Battle.mgrCam.camStage.IsShown);
    }

    static BossStage FlyManoeuvre()
    {
        PLAY_DATA.ins.SetData("Wave_BOSS_Stray_Solace_1");
        Begin();
        MakeShipsSurvive();
        var road = Battle.mgrBoss.stage;
        Until(() => road.aniEndTime != -1, "No point of the road names one.", 90);
        return road;
    }

    [Fact]
    public void The_log_tells_developers_where_manoeuvres_have_to_lead()
    {
        PLAY_DATA.ins.IS_GUEST = true;
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { IsScript = true };
        Preferences.Set(BossStage.PrintKey, 1);
        PLAY_DATA.ins.SetData("Wave_BOSS_Stray_Solace_1");
        Begin();
        var route = Battle.mgrBoss.stage;
        Until(() => route.currentMove == 2, "The ship doesn't pass a point.", 60);
        route.PrintPrevPoint(2);
        Assert.Contains(Logged, static it => it.Text.StartsWith("1.CAMERA"));
        Assert.Contains(Logged, static it => it.Text.StartsWith("B1.CAMERA"));
    }
}
