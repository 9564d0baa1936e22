/*
 * Flies the script of a boss around which a road of points leads, and checks its tasks, its
 * manoeuvres and how the flight ends. BeginRoute starts such a flight; ReachBoss, HitMeant and
 * FlyManoeuvre bring it to the moment that a test needs. Two indexes tell the progress:
 * mgrWave.cur is the task, and currentMove of the boss's stage is the point of the road to which
 * the ship flies. An aniEndTime of -1 means that no manoeuvre is running.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way around a boss, with its tasks and manoeuvres.</summary>
public sealed class BossRouteTests : BattleRig
{
    /// <summary>Begins a flight whose script leads round a boss. The ships survive all that they ram on their way.</summary>
    static void BeginRoute()
    {
        // The script has to be chosen before Begin opens the battle. The hulls can only be raised
        // after it, as they belong to the ships of the opened battle.
        PLAY_DATA.ins.SetData("Wave_BOSS_Stray_Solace_1");
        Begin();
        MakeShipsSurvive();
    }

    /// <summary>Flies until the lead has come to the boss. That is the first task, and the second one begins.</summary>
    static void ReachBoss() => Until(static () => Battle.mgrWave.cur == 1, "The ship doesn't reach the boss.", 60);

    [Fact]
    public void A_route_leads_round_a_boss_until_it_is_beaten()
    {
        BeginRoute();
        ReachBoss();
        Until(
            static () =>
            {
                // Until asks its condition before every frame, so this also hits the enemies that
                // turn up later. The limit of 300 seconds is 18,000 frames.
                HitMeant();
                return Battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese;
            },
            "The flight has no end.",
            300
        );
    }

    /// <param name="seconds">
    /// The time from the end of the task to that of the road. After a while the lead flies ahead to the next task, so the road
    /// ends once before that, and once meanwhile.
    /// </param>
    [Theory]
    [InlineData(0.5)]
    [InlineData(1.8)]
    public void No_task_is_skipped_if_the_road_ends_as_one_is_done(double seconds)
    {
        BeginRoute();
        ReachBoss();
        var boss = Battle.mgrBoss;
        Until(
            () =>
            {
                // The targets are hit until delay_point_index leaves -1, which marks the end of
                // the task. The next task hasn't begun by then, as the check of cur after the
                // pause shows.
                HitMeant();
                return boss.delay_point_index != -1;
            },
            "The task is never done.",
            60
        );
        Pass(seconds);
        Assert.Equal(1, Battle.mgrWave.cur);
        // Makes the road end at once: the last point becomes the current one and is moved to where
        // the lead is now, in the coordinates of the stage.
        boss.stage.currentMove = boss.listMove.Count - 1;
        boss.listMove[^1] = new POINT { vec = boss.stage.tranStage.ToLocal(Lead.tran.Position) };
        // 300 frames are five seconds, long enough for a second step to show. The index has to go
        // from 1 to 2, not to 3.
        Step(300);
        Assert.Equal(2, Battle.mgrWave.cur);
        Assert.True(Lead.IsShown);
    }

    [Fact]
    public void A_point_can_end_the_stage()
    {
        BeginRoute();
        var (road, route) = (Battle.mgrBoss.stage, Battle.mgrBoss.listMove);
        // The new point keeps the place of the old one, so the road stays the same and only the
        // mark for the end is added. Point 1 has been passed once currentMove is 2.
        route[1] = new POINT { vec = route[1].vec, dicData = { [MOVE_POINT_DATA.IS_END_GAME] = 1 } };
        Until(() => road.currentMove == 2, "The ship doesn't reach the point.", 30);
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    /// <summary>Hits all enemies that the task wants destroyed, as the squad doesn't aim at them.</summary>
    static void HitMeant()
    {
        var boss = Battle.mgrBoss;
        // Goes through a copy, so that a hit may change the list of enemies during the loop. The
        // power is the full hull of each target, and those that are hidden or not yet on the field
        // are left out.
        foreach (var it in Battle.mgrEnemy.list.ToArray())
            if (it.IsShown && it.IsOnField && boss.dicDestroyWeapon.Contains(it.ENEMY_ID))
                Hit(it, it.data.hpmax);
    }

    [Fact]
    public void A_manoeuvre_ends_where_the_road_goes_on()
    {
        var road = FlyManoeuvre();
        Until(() => road.aniEndTime == -1, "It doesn't end.");
        // Ship and camera are measured from their parents, which follow the road. Up to 25 units
        // may remain when the manoeuvre hands over to it.
        Assert.InRange(Lead.shipModel!.tran.LocalPosition.Length(), 0, 25);
        Assert.InRange(Battle.mgrCam.camStage.Node.LocalPosition.Length(), 0, 25);
    }

    [Fact]
    public void The_lead_is_seen_at_the_end_if_the_player_gives_up_during_a_manoeuvre()
    {
        FlyManoeuvre();
        // The manoeuvre is still running here. Ship and camera have to be back in their usual
        // places one frame later, or the outro would show an empty picture.
        Battle.mgrIntro.StartOutroFail(false);
        Step();
        Assert.Equal(Lead.tranAni, Lead.shipModel!.tran.Parent);
        Assert.True(Battle.mgrCam.camStage.IsShown);
    }

    [Fact]
    public void The_lead_is_seen_at_the_end_if_the_player_gives_up_while_a_place_moves_it()
    {
        Begin();
        Battle.mgrStage.ChangeMap(Places.Clock);
        var map = Battle.mgrStage.bgSpace!;
        map.ResetLevel(-1, true);
        // Starts one point before the first that calls an animation, so that the ship flies into
        // it: if that is point 7, the level is set to 6.
        map.ResetLevel(Array.FindIndex(map.MAP_MOVES!.listMove, static it => it.CALL_ANI.Length > 0) - 1, true);
        Until(() => map.aniEndTime != -1, "The pendulum lets nobody past.", 90);
        Battle.mgrIntro.StartOutroFail(false);
        Step();
        Assert.Equal(Lead.tran, Lead.tranBody.Parent);
        Assert.True(Battle.mgrCam.camStage.IsShown);
    }

    static BossStage FlyManoeuvre()
    {
        BeginRoute();
        var road = Battle.mgrBoss.stage;
        Until(() => road.aniEndTime != -1, "No point of the road names one.", 90);
        return road;
    }

    [Fact]
    public void The_log_tells_developers_where_manoeuvres_have_to_lead()
    {
        // All three settings have to be made before the flight begins: guest, script and the key
        // for printing.
        PLAY_DATA.ins.IS_GUEST = true;
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { IsScript = true };
        Preferences.Set(BossStage.PrintKey, 1);
        BeginRoute();
        var route = Battle.mgrBoss.stage;
        Until(() => route.currentMove == 2, "The ship doesn't pass a point.", 60);
        route.PrintPrevPoint(2);
        Assert.Contains(Logged, static it => it.Text.StartsWith("1.CAMERA"));
        Assert.Contains(Logged, static it => it.Text.StartsWith("B1.CAMERA"));
    }

    [Fact]
    public void In_the_editor_a_flight_can_begin_at_any_point()
    {
        PLAY_DATA.ins.IS_GUEST = true;
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { IsScript = true };
        Preferences.Set(BossStage.PrintKey, 1);
        BeginRoute();
        // With the battle disabled, the loop below has to call UpdateBoss itself after each frame.
        Battle.Enabled = false;
        var (boss, route) = (Battle.mgrBoss, Battle.mgrBoss.stage);
        boss.listMove.Clear();
        boss.listMove.AddRange([At(0), At(200, turn: 10), At(300, turn: 30), At(400, turn: 0), At(500, end: 1)]);
        route.START_POS = 1;
        boss.Show();
        float far = 0;
        // Ends with the line for point 4, the last of the five, or after 1200 frames, which are 20
        // seconds.
        for (int i = 0; i < 1200 && !Logged.Any(static it => it.Text.StartsWith("4.CAMERA")); i++)
        {
            Step();
            boss.UpdateBoss(is_check_mission: false);
            far = MathF.Max(far, BossManager.tranCamLook.Euler.X);
        }
        // The points turn the camera by 10, 30 and 0 degrees from its base, so the largest angle
        // seen must be the base plus 30. Afterwards the road is again on the way from its start:
        // currentMove is 1 + 1 = 2.
        Assert.Equal(route.vecBaseCamRot.X + 30, far, 0.1f);
        Assert.Equal(route.START_POS + 1, route.currentMove);

        static POINT At(float z, float turn = 0, float end = 0) =>
            new()
            {
                vec = new(0, 0, z),
                dicData =
                {
                    [MOVE_POINT_DATA.VEC_CAM_ROT_X] = turn,
                    [MOVE_POINT_DATA.SPEED_CAM_ROT] = 0.5f,
                    [MOVE_POINT_DATA.IS_END_GAME] = end,
                },
            };
    }
}
