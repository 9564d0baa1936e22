/*
 * Plays the client's side of a flight against a test server and checks which reports of its end
 * are paid. A test logs in, starts the first stage and then reports through the usual helpers,
 * through Hub.Send or, with a battle in the scene, through PlayMode. The server's clock is part of
 * every case, because a victory counts only once enough time has passed since the start. The later
 * tests make a report fail to get through and then look for the message SM_ReportArrived, which
 * tells that it was delivered after all.
 */
using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Reports of battles: which ones are refused, and how a late one still arrives.</summary>
public sealed class BattleReportTests : ServerTest
{
    // The seconds of a flight in which the last enemies of the first stage can't even have come.
    const float TooShort = 10;

    [Fact]
    public void A_victory_before_the_enemies_have_come_is_refused()
    {
        LogIn();
        StartFirstStage();
        // Read before the report, so that the comparison with the server's own account shows that
        // a refusal pays nothing.
        long credits = Hub.userData.Money;
        var end = FirstStageWon();
        end.playTime = TooShort;
        AssertRefused(end, Result.SE_PacketError);
        Assert.Equal(credits, AccountOnServer().Money);
    }

    [Fact]
    public void A_claimed_time_that_has_not_passed_is_refused()
    {
        LogIn();
        StartFirstStage();
        // Sent at once. The usual way to ask lets the time of the flight pass before.
        Hub.Send<S2C_StageEnd>(FirstStageWon(), static _ => Assert.Fail("The victory is paid."));
        // The answer is handled only while things settle, so the message box can't be read
        // earlier.
        Settle();
        Assert.Equal(nameof(Result.SE_PacketError), Box.Text);
    }

    [Fact]
    public void A_flight_whose_victory_was_refused_can_still_end_as_a_defeat()
    {
        LogIn();
        StartFirstStage();
        var end = FirstStageWon();
        end.playTime = TooShort;
        AssertRefused(end, Result.SE_PacketError);
        // Only the outcome changes and the flight time stays at 10 seconds. The limit on time
        // therefore binds victories alone, and a refusal must leave the flight open for a second
        // report.
        end.Clear = false;
        AssertAccepted(end);
    }

    [Fact]
    public void A_restart_remembers_when_a_flight_began()
    {
        LogIn();
        StartFirstStage();
        RestartServer();
        LogIn();
        var end = FirstStageWon();
        // The same report goes out twice, and only the clock moves in between. Its acceptance then
        // rests on a start that the server has kept through the restart.
        AssertRefused(end, Result.SE_PacketError);
        SetClock(Now.AddSeconds(LongBattle.Seconds));
        AssertAccepted(end);
    }

    /// <summary>Wins the first stage, but the server ends before it gets the report. The player logs in again.</summary>
    void WinWhileTheServerEnds()
    {
        LogIn();
        var battle = FlyFirstStage();
        // The restart falls between the flight and its report, and nobody logs in before the
        // report is sent. That is why the client can't deliver it and says SE_ReportNotSent.
        RestartServer();
        SetClock(Now.AddSeconds(LongBattle.Seconds));
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Assert.Equal("SE_ReportNotSent", Box.Text);
        World.Destroy(battle.Node);
        LogIn();
    }

    [Fact]
    public void A_result_outlives_the_server_and_the_login()
    {
        WinWhileTheServerEnds();
        // Taken after the login but before the lobby is fetched, so the rise in credits comes from
        // the late report.
        long credits = Hub.userData.Money;
        FetchLobby();
        Assert.Equal("SM_ReportArrived", Box.Text);
        Assert.True(Hub.userData.Money > credits);
        var shown = new Node("Rewards").Add<ShownRewards>();
        // The node that catches rewards has to exist before this call, which goes on from the
        // message to the rewards themselves.
        Box.Next!();
        Assert.Equal(
            [RewardType.Money, RewardType.PlayToken, RewardType.Cash, RewardType.Item],
            shown.List.Select(static it => it.Type).Distinct()
        );
    }

    [Fact]
    public void The_message_about_a_late_result_comes_once()
    {
        WinWhileTheServerEnds();
        FetchLobby();
        // The box still holds the first message. Without clearing it, the check would find that
        // one again.
        Box.Text = "";
        FetchLobby();
        Assert.Equal("", Box.Text);
    }

    [Fact]
    public void A_result_outlives_a_session_that_another_login_has_ended()
    {
        LogIn();
        var battle = FlyFirstStage();
        // This login goes straight to the server and past the Hub, so the client knows nothing of
        // it and keeps using the session that it has ended.
        var login = new RequestPacket { Protocol = nameof(C2S_Auth), Body = """{"Type":"Quillon","UserID":"me"}""" };
        Http.Post(Server.Address, Encoding.UTF8.GetBytes(Json.Write(login)));
        Settle();
        Fly(LongBattle.Seconds);
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Assert.Equal("SE_TokenError", Box.Text);
        World.Destroy(battle.Node);
        // This still uses the ended session. The waiting report must survive it, because the
        // message is expected only after the next login.
        FetchLobby();

        LogIn();
        FetchLobby();
        Assert.Equal("SM_ReportArrived", Box.Text);
    }

    [Fact]
    public void A_result_that_was_refused_is_paid_before_the_next_flight_begins()
    {
        LogIn();
        var battle = FlyFirstStage();
        Fly(LongBattle.Seconds);
        Server.IsRefusing = true;
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Server.IsRefusing = false;
        World.Destroy(battle.Node);
        // No lobby is fetched after the refusal, so the start of the next flight alone has to
        // bring the waiting report to the server.
        PlayMode.Now.SendStageStart(Tables.Flight);
        Settle();
        Assert.Equal("SM_ReportArrived", Box.Text);
    }

    /// <summary>Begins the first stage, and gives its battle, which has just ended.</summary>
    LongBattle FlyFirstStage()
    {
        Tables.Begin(
            new Flight
            {
                Mode = PLAY_DATA.PLAYMODE.CAMPAIGN,
                Stage = Tables.dataStage.dic[Ids.FirstStage],
                Leaders = [11, -1, -1],
            }
        );
        // The clock doesn't move in here. Each caller lets LongBattle.Seconds pass before the
        // report is to be accepted.
        PlayMode.Now.SendStageStart(Tables.Flight);
        Settle();
        return new Node("Battle").Add<LongBattle>();
    }
}
