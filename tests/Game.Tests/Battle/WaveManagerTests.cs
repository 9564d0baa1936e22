/*
 * Plays small scripts and checks which wave, result or switch they lead to. Row makes one row, and
 * Play puts rows into waves, makes them the current stage and starts the wave manager with it.
 * CheckWave then asks for the next wave, and RunScript lets time pass so that rows act when they
 * are due. The constructor opens the battle but keeps it from playing, so tests that need it
 * running call Begin before Play. The stage is held in the shared PLAY_DATA.ins, so each Play
 * replaces the script before it.
 */
using static Vimra.Game.ACT_TYPE;
using GameResult = Vimra.Game.WaveManager.GameResult;

namespace Vimra.Game.Tests;

/// <summary>The script of a stage, wave by wave. Most tests step it by hand, while the battle itself stands still.</summary>
public sealed class WaveManagerTests : BattleRig
{
    public WaveManagerTests()
    {
        Open();
        Battle.is_play = false;
    }

    static WaveManager Waves => Battle.mgrWave;

    /// <param name="after">Seconds from the start of the wave.</param>
    static SHOW_ENEMY_DATA Row(ACT_TYPE act, int value = 0, float after = 0, int id = 0) =>
        new()
        {
            id = id,
            act_type = act,
            enemy_index = value,
            enemy_show_delay = after,
        };

    /// <summary>Plays a script with these rows in its waves.</summary>
    static WAVE_DATA Play(params SHOW_ENEMY_DATA[][] waves)
    {
        // Waves are numbered from 0 without gaps here, so a wave's number is also its position in
        // the list.
        var script = new WAVE_DATA { battle_wave_count = waves.Length };
        foreach (var rows in waves)
        {
            int number = script.wave.Count;
            // TryAdd keeps the first wave for an id. Rows without an id of their own share 0, so
            // only rows with a distinct id can be the goal of a GoToId.
            foreach (var row in rows)
                script.m_IdToWaveIndex.TryAdd(row.id, number);
            script.wave.Add(new WAVE { wave_index = number, enemys = [.. rows] });
            script.wave_index_to_listpos.Add(number, number);
        }
        // Init comes last, when the script is complete and in place as the stage.
        PLAY_DATA.ins.stage = script;
        Waves.Init();
        return script;
    }

    /// <summary>Asks the script for the next wave, as the battle does in each frame.</summary>
    static void CheckWave(bool isEnemyLeft = false) => Waves.NextWave(isvalue: isEnemyLeft);

    /// <summary>Lets the script go on for some seconds, also while the battle stands still.</summary>
    static void RunScript(float seconds)
    {
        // Sixty frames make a second, so 0.5 runs 30 of them.
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Step();
            Waves.UpdateWave();
        }
    }

    [Fact]
    public void The_next_wave_comes_when_no_enemy_is_left()
    {
        Play([Row(Warning)], [Row(Warning)]);
        // The first call only enters wave 0. From then on a call moves ahead if no enemy is left,
        // and does nothing while one is.
        CheckWave();
        Assert.Equal(0, Waves.cur);
        RunScript(2);
        CheckWave(isEnemyLeft: true);
        Assert.Equal(0, Waves.cur);
        CheckWave();
        Assert.Equal(1, Waves.cur);
    }

    [Fact]
    public void The_next_wave_comes_when_the_time_of_the_last_one_is_over()
    {
        var script = Play([Row(Warning)], [Row(Warning)]);
        // One second after its start this wave gives way even to a call that reports enemies. The
        // same call right at the start must leave it on.
        script.wave[0].wave_wait_time = 1;
        CheckWave();
        CheckWave(isEnemyLeft: true);
        Assert.Equal(0, Waves.cur);
        RunScript(1.1f);
        CheckWave(isEnemyLeft: true);
        Assert.Equal(1, Waves.cur);
    }

    [Fact]
    public void Without_a_task_the_last_wave_wins()
    {
        Play([Row(Warning)]);
        PlayToEnd(kills: 0);
        Assert.Equal(GameResult.Succese, Waves.m_GameResult);
    }

    /// <summary>
    /// One kill less than the task asks for already turns the result, so this checks the exact
    /// limit.
    /// </summary>
    [Theory]
    [InlineData(Tasks.KillsToClear, GameResult.Succese)]
    [InlineData(Tasks.KillsToClear - 1, GameResult.Fail)]
    public void After_the_last_wave_the_task_decides(int kills, GameResult result)
    {
        Play([Row(ACT_TYPE.StageClearMission, Tasks.ClearTheWay)]);
        PlayToEnd(kills);
        Assert.Equal(result, Waves.m_GameResult);
    }

    static void PlayToEnd(int kills)
    {
        // This call begins the only wave, whose row sets the task. The kills have to come after
        // it, or there would be no task to count them for.
        CheckWave();
        CountKills(kills);
        CheckWave();
        CheckWave();
        Assert.Equal(WaveManager.Over, Waves.cur);
    }

    static void CountKills(int kills)
    {
        for (int i = 0; i < kills; i++)
            Battle.mgrStage.ClearMissionCheck(STAGE_CLEAR_MISSION_DATA_LIST.ClearType.DESTROY_ENEMY);
    }

    [Fact]
    public void A_script_turns_in_circles_until_its_task_is_done()
    {
        // Wave 0 sets the task and jumps to wave 1, which jumps back after a second. Wave 2 is
        // there to show that the circle is never left by simply going on.
        Play(
            [Row(ACT_TYPE.StageClearMission, Tasks.ClearTheWay), Row(ACT_TYPE.GoToWave, 1)],
            [Row(ACT_TYPE.GoToWave, 0, after: 1)],
            [Row(Warning)]
        );
        CheckWave();
        RunScript(0.5f);
        Assert.Equal(1, Waves.cur);
        // No enemy is left, yet the script stays, because the jump of wave 1 is still to come.
        CheckWave();
        Assert.Equal(1, Waves.cur);
        // The first wave asks for its task again, which is refused while the task is on.
        RunScript(0.6f);
        Assert.Equal(1, Waves.cur);
        // The last kill decides the battle at once, without another call for a wave.
        CountKills(Tasks.KillsToClear);
        Assert.Equal(GameResult.Succese, Waves.m_GameResult);
    }

    [Fact]
    public void A_jump_to_a_row_leaves_out_those_before_it()
    {
        // The rows of the second wave wait 5 seconds, so after a tenth of a second those that were
        // taken over are still queued and can be read.
        Play(
            [Row(ACT_TYPE.GoToId, 12, id: 1)],
            [Row(Warning, after: 5, id: 11), Row(Warning, after: 5, id: 12), Row(Warning, after: 5, id: 13)]
        );
        CheckWave();
        RunScript(0.1f);
        Assert.Equal([12, 13], Waves.waveEvent.Select(static it => it.Id));
    }

    [Theory]
    [InlineData("GoToWave,4")]
    [InlineData("GoToId,6")]
    public void A_jump_finds_its_wave_also_behind_a_number_that_is_missing(string jump)
    {
        // Waves 0, 3, 4 and 5 stand at positions 0 to 3. Taking the 4 of GoToWave for a position
        // would miss the list, and row 6 belongs to wave 4 too, so both jumps must end there.
        PLAY_DATA.ins.stage = WAVE_DATA_LIST.Parse(
            "Wave_1.csv",
            $"""
            id,enemy_data,wave_index,Type,Value
            0,EnemyData01.csv
            1,,0
            2,,,{jump}
            3,,3
            4,,,Warning,1
            5,,4
            6,,,Warning,1
            7,,5
            8,,,Warning,1
            """,
            enemyFiles: null
        );
        Waves.Init();
        CheckWave();
        RunScript(0.1f);
        // GetCurIndex gives the number from the table, not the position in the list, which would
        // be 2.
        Assert.Equal(4, Waves.GetCurIndex());
    }

    [Fact]
    public void The_fall_of_an_enemy_can_choose_the_next_wave()
    {
        Play([Row(Warning)], [Row(Warning)], [Row(Warning)], [Row(Warning)]);
        CheckWave();
        Enemy guide = Foes.Make(0, 300),
            late = Foes.Make(0, 400);
        late.actType = Enemy.ACT.WAIT;
        guide.show_data!.Wave_Shift = 2;
        // Registering the guide chooses nothing yet: Shift_Index stays -1 until it falls.
        Battle.mgrEnemy.SetShift(guide);
        Assert.Equal(-1, Waves.Shift_Index);
        Assert.True(late.IsShown);
        // Far more than the enemy can bear. Its fall also takes the other enemy away and makes
        // wave 2 follow wave 0. The choice holds once, so the next call goes on to 3 in order.
        guide.Damage(2e6f, null, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Assert.False(late.IsShown);
        CheckWave();
        Assert.Equal(2, Waves.cur);
        CheckWave();
        Assert.Equal(3, Waves.cur);
    }

    [Theory]
    [InlineData(ACT_TYPE.GoToWave, 7)]
    [InlineData(ACT_TYPE.GoToId, 7)]
    public void A_jump_to_a_missing_wave_or_row_does_not_stop_the_script(ACT_TYPE act, int value)
    {
        // The jump leads nowhere, so the script has to go on with wave 1 as if the row weren't
        // there.
        Play([Row(act, value)], [Row(Warning, after: 5)]);
        CheckWave();
        RunScript(0.1f);
        CheckWave();
        Assert.Equal(1, Waves.cur);
    }

    [Fact]
    public void The_wave_after_a_success_is_played_once_and_ends_by_itself()
    {
        var script = Play([Row(Warning)]);
        script.succese_wave = new WAVE { wave_index = -1, enemys = [Row(Warning, after: 0.5f)] };
        // Had the second end counted, this row would hold the script for a minute, and the success
        // below would not come in time.
        script.fail_wave = new WAVE { wave_index = -2, enemys = [Row(Warning, after: 60)] };
        Waves.NextWaveGameEnd(GameResult.Succese, delay: 0);
        // Only the first end counts.
        Waves.NextWaveGameEnd(GameResult.Fail, delay: 0);
        // The row of the success wave is due after half a second, so at 0.3 the wave is still on
        // and the battle isn't cleared yet.
        RunScript(0.3f);
        Assert.Equal(-1, Waves.cur);
        Assert.False(Battle.is_clear);
        // A second success doesn't count either, as the wave after the first one is played.
        Waves.NextWaveGameEnd(GameResult.Succese, delay: 0);
        Assert.False(Waves.m_ClearAndFail);
        RunScript(2);
        Assert.True(Battle.is_clear);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(99999)]
    public void Rows_that_name_unknown_things_do_not_stop_the_script(int value)
    {
        Begin();
        // These acts end the battle, or wait for the player.
        ACT_TYPE[] others =
        [
            BattleEnd,
            SetTimeLimit,
            CountDown,
            btnVimraCall,
            ACT_TYPE.GoToWave,
            ACT_TYPE.GoToId,
            ACT_TYPE.Max,
        ];
        // One row for each remaining act, all due at once and with the same value. Wave 1 is
        // reached only if none of them throws or blocks the first wave.
        Play([.. Enum.GetValues<ACT_TYPE>().Except(others).Select(it => Row(it, value))], [Row(Warning)]);
        Until(static () => Waves.cur == 1, "The script stands still.", 60);
        // Another second brings out failures that the rows cause only in later frames.
        Step(60);
    }

    [Fact]
    public void A_script_can_forbid_and_allow_changes_of_ships() =>
        AssertSwitches(IsShipTag, static () => Battle.IS_SHIP_TAG);

    /// <summary>
    /// The flag tells that the guns are stopped, so it is negated: the value 1 releases them, and 0
    /// silences them.
    /// </summary>
    [Fact]
    public void A_script_can_silence_and_release_the_guns() =>
        AssertSwitches(IsAttackChange, static () => !Battle.m_ShipNoramlSkillsStop);

    /// <summary>
    /// Here the hold itself counts as on: 1 locks the controls, and 0 releases them.
    /// </summary>
    [Fact]
    public void A_script_can_lock_and_release_the_controls() =>
        AssertSwitches(UserMoveStop, static () => Battle.mgrCon.m_MoveHold);

    /// <summary>Fails unless rows of this act switch something off with the value 0, and on with 1.</summary>
    static void AssertSwitches(ACT_TYPE act, Func<bool> isOn)
    {
        Begin();
        // Starting and ending with 0 proves both directions, whatever state the battle begins in.
        // The late second row keeps each script from ending before the check.
        foreach (int value in (int[])[0, 1, 0])
        {
            Play([Row(act, value), Row(Warning, after: 60)]);
            RunScript(0.1f);
            Assert.Equal(value == 1, isOn());
        }
    }

    [Fact]
    public void A_script_brings_the_companion_once()
    {
        PlayWithCompanion(isTaken: true);
        // The checks come 3, 8 and 11 seconds into the script: after the first call, after the
        // leave at 4, and after the second call at 9, which must change nothing.
        RunScript(3);
        Assert.True(Battle.playerFriend!.IsShown);
        RunScript(5);
        Assert.False(Battle.playerFriend.IsShown, "It doesn't leave.");
        RunScript(3);
        Assert.False(Battle.playerFriend.IsShown, "It comes a second time.");
    }

    [Fact]
    public void A_script_brings_no_companion_where_the_stage_takes_none()
    {
        PlayWithCompanion(isTaken: false);
        RunScript(3);
        Assert.False(Battle.playerFriend!.IsShown);
    }

    /// <summary>Plays a script that calls the companion, sends it away after 4 seconds, and calls it again after 9.</summary>
    static void PlayWithCompanion(bool isTaken)
    {
        // The stage's permission and the companion's ship are set before Begin. The companion
        // exists in both cases, and the permission decides only whether it is shown.
        var data = PLAY_DATA.ins;
        ((STAGE_DATA)data.COMMON_STAGE_DATA!).Is_Friend = isTaken ? 1 : 0;
        data.Flight = data.Flight with { CompanionShip = data.PLAY_SHIP[1] };
        Begin();
        MakeShipsSurvive();
        Play([Row(CallFriend), Row(OutFriend, after: 4), Row(CallFriend, after: 9), Row(Warning, after: 60)]);
    }

    [Fact]
    public void A_script_sets_the_time_and_adds_to_it()
    {
        Begin();
        Play([Row(SetTimeLimit, 40_000), Row(AddTimeLimit, 15_000, after: 1), Row(Warning, after: 60)]);
        var status = Battle.mgrUI.status;
        Until(() => status.curTime is > 38 and <= 40, "The time isn't set.", 5);
        // Values are in milliseconds: about 39 of the 40 seconds are left when 15 are added, which
        // makes 54. The upper bound would catch time that is added twice.
        Until(() => status.curTime is > 50 and <= 55, "Nothing is added.", 5);
    }

    [Fact]
    public void A_count_down_that_is_over_loses_the_battle()
    {
        Begin();
        // Times are given in milliseconds.
        Play([Row(CountDown, 500), Row(Warning, after: 60)]);
        Until(static () => Waves.m_GameResult == GameResult.Fail, "Nothing happens.", 5);
    }

    [Fact]
    public void Shuttles_come_when_they_are_called()
    {
        Begin();
        Waves.CreateVolunteer(3, null, shuttle: true);
        Assert.Equal(3, Battle.mgrEnemy.list.Count(static it => it.IsShuttle()));
        // A number without shuttles must neither throw nor add any, so the count stays at 3.
        Waves.CreateVolunteer(99999, null, shuttle: true);
        Assert.Equal(3, Battle.mgrEnemy.list.Count(static it => it.IsShuttle()));
    }

    [Fact]
    public void The_ground_goes_as_fast_as_the_last_row_says_also_when_it_turns_meanwhile()
    {
        Begin();
        var first = Row(MapFlowSpeedChange, 900);
        var last = Row(MapFlowSpeedChange, 500, after: 1);
        first.move_index = 4000;
        last.move_index = 1000;
        Play([first, last, Row(Warning, after: 60)]);
        // After one and a half seconds both rows have acted, and the turn falls into the change of
        // speed. Four seconds later the speed must be exactly the 500 of the last row, and not the
        // 900 of the first.
        Step(90);
        Battle.mgrStage.bgSpace!.SetRotationBg(10, 1, 2);
        Step(240);
        Assert.Equal(500, Battle.mgrStage.flow_speed);
    }
}
