/*
 * Flies a campaign or a league stage against a scripted server, ends it as won, and compares the
 * body of the last request with figures that the test itself has put into the battle. Fly chooses
 * the stage, connects the server and begins. A test then sets its figures on the shared Battle,
 * ends the flight, and waits with UntilTold before it reads server.Last. The figures have to be in
 * place before the flight ends, since the report is made from them.
 */
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Reports of battles to the server, which pays and gives stars for them alone.</summary>
public sealed class ReportTests : BattleRig
{
    [Fact]
    public void The_report_of_a_flight_tells_how_it_ended()
    {
        var server = FlyCampaign();
        var stage = ins.COMMON_STAGE_DATA!;
        var guarded = Battle.mgrUI.status.statusMode;
        guarded.SetMode();
        // Three quarters of the stage's Mode_Value are left, and the report gives that as a
        // percentage: with a Mode_Value of 200, 150 are left, which makes 75.
        guarded.StarShipPoint = stage.Mode_Value * 3 / 4;
        const int SecondsLeft = 100;
        // The clock counts down, so the time played is the limit less these 100 seconds. The half
        // second of tolerance below leaves room for the steps that run before the flight ends.
        Battle.mgrUI.status.SetTime(SecondsLeft);
        Step(2);
        Battle.mgrWave.GameClear();
        UntilTold(server);
        var report = Json.Read<C2S_StageEnd>(server.Last.Body!);
        Assert.True(report.Clear);
        Assert.Equal($"{stage.Id}", report.RecordID);
        Assert.Equal(75, report.DefenceHP);
        Assert.Equal(stage.TimeLimit - SecondsLeft, report.playTime, 0.5f);
    }

    [Fact]
    public void The_report_of_a_flight_has_everything_that_was_counted()
    {
        var server = FlyCampaign();
        Count();
        Battle.mgrWave.GameClear();
        UntilTold(server);
        AssertCounted(Json.Read<C2S_StageEnd>(server.Last.Body!));
    }

    [Fact]
    public void A_report_to_the_league_has_everything_that_was_counted()
    {
        var server = FlyLeague();
        Count();
        // A league flight is ended through NextWaveGameEnd with its result, where the campaign
        // tests call GameClear; the same counts must arrive by both ways.
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        AssertCounted(Json.Read<C2S_ChallengeUpdate>(server.Last.Body!));
    }

    [Fact]
    public void A_report_to_the_league_has_what_is_left_for_the_next_stage()
    {
        var server = FlyLeague();
        var status = Battle.mgrUI.status;
        status.m_ChallengeTime = 41;
        status.m_ChallengeShuttleCount = 7;
        Battle.m_PlayerSpecialSkill.m_Vimra = 120;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        var report = Json.Read<C2S_ChallengeUpdate>(server.Last.Body!);
        Assert.Equal(41, report.ChallengeTime);
        Assert.Equal(7, report.ChallengeShuttleGage);
        Assert.Equal(120, report.Vimra);
    }

    static ScriptedServer FlyCampaign() => Fly(PLAYMODE.CAMPAIGN, ins.dataStage.dic[Stages.HoldTheWall]);

    static ScriptedServer FlyLeague() => Fly(PLAYMODE.CHALLENGE, ins.dataChallengeBattleListData.m_Dic.GetAt(0).Value);

    static ScriptedServer Fly(PLAYMODE mode, COMMON_STAGE_DATA stage)
    {
        // The choice comes before Begin, which starts the battle with the stage chosen by then.
        // The server is connected before that too, so it is there from the first request on.
        SampleBattle.Choose(mode, stage);
        var server = Connect();
        Begin();
        ClearField();
        return server;
    }

    // What happens in these battles. No two numbers are alike, so that none can stand for another.
    const string Destroyed = "11";
    const string Rammed = "13";
    const string Probed = "15";
    const string Taken = "17";

    static void Count()
    {
        Battle.DestroyList[Destroyed] = 12;
        Battle.CrashList[Rammed] = 14;
        Battle.ProbList[Probed] = 16;
        Battle.DropItemList[Taken] = 18;
        Battle.AttackedList = [19, 20];
        Battle.UseSpecial = [1, 2, 3];
        Battle.UseTag = [4, 5, 6];
        // Values differ by ship as well, so mixed-up ships are noticed: the ship at index 1 has
        // 101 hp, 201 shield, 2 specials and 5 tags.
        for (int i = 0; i < 3; i++)
            (Battle.list_player[i]!.data.hp, Battle.list_player[i]!.data.shield) = (100 + i, 200 + i);
        Battle.mgrUI.status.dirScore = 2345;
        // The third step of the combo needs 30 points.
        Battle.m_ComboCountMaxs = [10, 20, 30];
        Battle.m_ComboTotalCount = 31;
    }

    static void AssertCounted(P_StageEnd report)
    {
        Assert.Equal(new() { [Destroyed] = 12 }, report.DestroyList);
        Assert.Equal(new() { [Rammed] = 14 }, report.CrashList);
        Assert.Equal(new() { [Probed] = 16 }, report.ProbeList);
        Assert.Equal(new() { [Taken] = 18 }, report.DropItemList);
        Assert.Equal([19, 20], report.AttackedList);
        Assert.Equal(2345, report.Score);
        // Steps are counted from 0.
        Assert.Equal(2, report.ComboStep);
        for (int i = 0; i < 3; i++)
        {
            // Ships are looked up by their id, as the report keys them by id and not by place; the
            // place comes back as the group.
            var ship = report.ShipList[$"{ins.PLAY_SHIP[i]}"];
            Assert.Equal(i, ship.group);
            Assert.Equal(100 + i, ship.hp);
            Assert.Equal(200 + i, ship.shield);
            Assert.Equal(1 + i, ship.useSpecial);
            Assert.Equal(4 + i, ship.useTag);
        }
    }
}
