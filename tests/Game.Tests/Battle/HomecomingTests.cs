/*
 * Plays the end of a flight against a scripted server and follows the player home. Win connects,
 * begins, ends the battle and waits until the report is sent; the test then decides whether the
 * server agrees, refuses, breaks or keeps silent. AwaitFigures, GoToRewards, GoHome and
 * ReturnToCampaign build on each other, and each waits for a button or window before it goes on.
 * FirstClear makes the reply that most tests send, and some change it before they do. Account and
 * stage data are shared through PLAY_DATA and NetworkManager, so a test sets them before the reply
 * is read.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way home from a first clear: over its stars and rewards to the stage that it has opened.</summary>
public sealed class HomecomingTests : BattleRig
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>
    /// Read anew from the shared data at each use, so a test that needs the stage after the flight
    /// keeps it in a variable beforehand.
    /// </summary>
    static STAGE_DATA Stage => (STAGE_DATA)Data.COMMON_STAGE_DATA!;

    static UIGameResult Page => Battle.mgrUI.uiresult;

    /// <summary>Wins the flight at once, and returns the server, which has got the report.</summary>
    static ScriptedServer Win()
    {
        // The server has to be there before the battle ends, or the report would have nobody to go
        // to.
        var server = Connect();
        Begin();
        Battle.mgrWave.GameClear();
        UntilTold(server);
        return server;
    }

    /// <summary>Waits for the first page of the result: stars and figures.</summary>
    static void AwaitFigures() =>
        Until(static () => Page.btnReuslt.Node.IsShown, "There is no way on from the figures.");

    /// <summary>Goes on from the figures to the rewards.</summary>
    static void GoToRewards()
    {
        AwaitFigures();
        Page.ClickResultOk();
    }

    /// <summary>
    /// Goes through both pages. The second button of the rewards shows that they have been told and
    /// that the click will be taken.
    /// </summary>
    static void GoHome()
    {
        GoToRewards();
        Until(static () => Page.btnRewardOk[1].Node.IsShown, "There is no way on from the rewards.");
        Page.ClickRewardOk();
    }

    /// <summary>
    /// OrNull makes a lobby that doesn't exist count as not home, so this can be asked again and
    /// again while scenes change.
    /// </summary>
    static bool IsHome() => LobbyManager.ins.OrNull() is { uiLobby: not null };

    [Fact]
    public void A_victory_is_reported_as_one()
    {
        var server = Win();
        // Reads the body that was really sent, and not the state of the battle, so a victory
        // reported as a defeat is found.
        Assert.True(Json.Read<C2S_StageEnd>(server.Last.Body!).Clear);
    }

    [Fact]
    public void A_victory_counts_even_if_the_game_is_closed_before_its_end_was_seen()
    {
        var server = Connect();
        Begin();
        App.TellQuitting();
        // Quitting in the middle of the flight leaves a report without a body, as nothing is
        // decided yet.
        Assert.Empty(Data.m_LocalData.m_ReportData!.Body);
        // The delay keeps the end from being seen at once. The second quit falls into this gap,
        // when the victory is decided but the server has heard nothing.
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 1);
        App.TellQuitting();
        string kept = Data.m_LocalData.m_ReportData!.Body;
        Assert.Empty(server.Got);
        UntilTold(server);
        // What was kept at quitting must be the same text that is sent later, so that both tell of
        // the same flight.
        Assert.Equal(server.Last.Body, kept);
    }

    [Fact]
    public void The_result_shows_the_stars_that_were_won()
    {
        Win().Agree(FirstClear());
        AwaitFigures();
        // FirstClear grants the first of three missions, hence one lit star and two dark ones.
        Assert.Equal(["icon_star_01", "star-off", "star-off"], Page.stars.Select(static it => it.img.Sprite?.Name));
    }

    [Fact]
    public void Missions_that_were_missed_tell_in_red_how_far_they_came()
    {
        Win().Agree(FirstClear());
        AwaitFigures();
        // True stands for a mission with a count that isn't empty and has the colour of danger.
        // The first mission was met, so it must not have one.
        Assert.Equal(
            [false, true, true],
            Page.stageInfo.missions.Select(static it =>
                it.txtCount is { Value.Length: > 0 } count && count.Color == Color.Named("danger")
            )
        );
    }

    [Fact]
    public void The_result_tells_how_long_the_flight_took()
    {
        Win().Agree(FirstClear());
        AwaitFigures();
        Assert.All(Page.aryTxtResultValue, static it => Assert.NotEmpty(it.Value));
        // The text holds minutes, seconds and hundredths: "01:23:45" is read as 83.45 seconds.
        var flown = TimeSpan.ParseExact(Page.aryTxtResultValue[0].Value, @"mm\:ss\:ff", null);
        // The clock of the battle runs down, so the time flown is the limit less what is left: 180
        // with 96.55 left gives 83.45. The tolerance is one hundredth, the finest step of the
        // text.
        Assert.Equal(Stage.TimeLimit - Battle.mgrUI.status.curTime, flown.TotalSeconds, 0.01);
    }

    [Fact]
    public void The_rewards_of_the_stage_have_a_title_and_finds_only_if_there_are_any()
    {
        Win().Agree(FirstClear());
        GoToRewards();
        Until(static () => Page.btnRewardOk[1].Node.IsShown, "There is no way on from the rewards.");
        // The amount of money in the reply of FirstClear. That reply names no dropped items, so
        // the title of the finds has to stay hidden.
        Assert.Equal("540", Page.txtRewardCredit.Value);
        Assert.True(Page.titleStage.IsShown);
        Assert.False(Page.titleFound.IsShown);
    }

    [Fact]
    public void A_first_clear_leads_over_its_own_stage_to_the_next_one()
    {
        // Kept before the way home, as the current stage may be another one afterwards.
        var stage = Stage;
        var campaign = ReturnToCampaign();
        Assert.Equal(stage, campaign.m_SelectStageData!.m_StageData);
        // Takes the second stage of the group, so the chosen stage has to be the first.
        var next = Data.dataStage.dicGroup[stage.StageGroupID][1];
        Until(() => campaign.m_SelectStageData!.m_StageData == next, "The next stage isn't shown.");
        // The blank is active as long as the news play. Only after it has gone is the stage
        // checked to be no longer marked as new.
        Until(() => !campaign.objBlank.IsActive, "The news don't end.");
        Assert.False(campaign.m_SelectStageData.m_IsNewStage);
    }

    [Fact]
    public void Guides_wait_until_the_news_of_the_campaign_are_over()
    {
        var guide = new Node("guide").Add<NotedTutorial>();
        // Keeps the guide alive through the change from the battle to the lobby.
        Scenes.Keep(guide.Node);
        var campaign = ReturnToCampaign();
        // Checked as soon as the campaign is open, while the news still run. Later the same check
        // would fail, as the guide is then meant to begin.
        Assert.False(guide.IsUnderWay, "A guide hides the news.");
        Until(() => !campaign.objBlank.IsActive, "The news don't end.");
        Assert.True(guide.IsUnderWay, "The guide doesn't begin.");
    }

    /// <summary>Clears the last open stage for the first time, and goes home over all pages.</summary>
    static UILobbyStage ReturnToCampaign()
    {
        // Both entries are set before the reply comes, so that the chosen stage counts as the last
        // open one and its group isn't reset meanwhile.
        Data.m_StageGroupData[Stage.StageGroupID] = new() { NextResetTime = DateTime.MaxValue };
        Data.PLAY_START_LAST_STAGE = Stage.Id;
        Win().Agree(FirstClear());
        GoHome();
        Until(
            static () =>
                LobbyManager.ins.OrNull()?.Find(BeforWindow.WindowsName.Lobby_Stage).OrNull() is { IsOpen: true },
            "The campaign doesn't come back."
        );
        return (UILobbyStage)LobbyManager.ins.Find(BeforWindow.WindowsName.Lobby_Stage)!;
    }

    [Fact]
    public void A_battle_that_cannot_be_set_up_leads_home()
    {
        ExpectErrors(nameof(NullReferenceException));
        var combos = Data.dataCombo;
        // Without this table the setup of the battle throws the error that is expected above. The
        // table is put back right after Open, as the data is shared with other tests.
        Data.dataCombo = null!;
        Open();
        Data.dataCombo = combos;
        Until(
            static () => LobbyManager.ins.OrNull()?.uiLobby.obj.IsShown == true,
            "The player stays in a battle that never begins."
        );
    }

    [Fact]
    public void The_result_is_sent_again_if_the_server_is_lost() => AssertSentAgain(static it => it.Break());

    [Fact]
    public void The_result_is_sent_again_if_the_server_stumbles() => AssertSentAgain(static it => it.Answer("", "500"));

    /// <summary>
    /// Does nothing at all, so the question to the player can only come from the game's own limit
    /// of waiting.
    /// </summary>
    [Fact]
    public void The_result_is_sent_again_if_the_server_never_answers() => AssertSentAgain(static _ => { });

    /// <summary>
    /// Whatever way the server fails, the player must be asked, and OK must send the report once
    /// more. The wait has a higher limit than most, to cover a server that stays silent.
    /// </summary>
    static void AssertSentAgain(Action<ScriptedServer> fail)
    {
        var server = Win();
        fail(server);
        var box = Battle.mgrUI.popup;
        Until(() => box.IsOpen, "The player isn't asked.", 60);
        // Counted right before the click, so that the check below proves that one click leads to
        // exactly one further request.
        int told = server.Got.Count;
        box.ClickOK();
        Step(2);
        Assert.Equal(told + 1, server.Got.Count);
        // By its number the server knows the request again.
        Assert.Equal(server.Got[0].Seq, server.Last.Seq);
        // The server agrees in the end, which shows that the repeated report leads on to the
        // figures like a first one.
        server.Agree(FirstClear());
        AwaitFigures();
    }

    [Fact]
    public void A_victory_that_the_server_refuses_leaves_a_way_out()
    {
        ForgetProgress();
        // Arguments are evaluated from left to right, so the flight is won before the button is
        // read from the page of that battle.
        AssertWayOut(Win(), Page.btnReuslt);
    }

    [Fact]
    public void A_defeat_that_the_server_refuses_leaves_a_way_out()
    {
        ForgetProgress();
        var server = Connect();
        Begin();
        Battle.mgrWave.GameFail();
        UntilTold(server);
        // After a defeat the way out is the first button of the rewards, and not the one below the
        // figures.
        AssertWayOut(server, Page.btnRewardOk[0]);
    }

    /// <summary>
    /// Replaces the whole state of the group in the account. It is called before the flight, so
    /// that the refusal meets an account without progress there.
    /// </summary>
    static void ForgetProgress() =>
        NetworkManager.ins.userData.StageGroupStateList[$"{Stage.StageGroupID}"] = new() { LastStageRecordID = "" };

    static void AssertWayOut(ScriptedServer server, ButtonObject way)
    {
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
        Until(() => way.Node.IsShown, "There is no way out.");
        Assert.Equal(Text.Strings("SM_ReportLost"), Page.uiPlanetReward.txt.Value);
        // Calls the button's own handler, so the test also fails if the button is shown without
        // one.
        way.fncOnClick!(way);
        Until(static () => LobbyManager.ins.OrNull() is { m_IsInint: true }, "The lobby doesn't come.");
    }

    [Fact]
    public void Results_that_name_unknown_things_leave_the_way_home_open()
    {
        // An id that the tables don't hold. The reply uses it for missions and rewards, and adds
        // "x", which isn't a number at all.
        string unknown = $"{MissingId}";
        var reply = FirstClear();
        // Nine missions instead of the three of FirstClear, more than the page has stars for.
        reply.StageData!.MissionList = [.. Enumerable.Repeat(true, 9)];
        reply.MissionRewardedIDList = [unknown, "x"];
        reply.StageGroupStateData!.LastStageRecordID = "none";
        // Three types in two lists make six rewards that can't be looked up. None of them may stop
        // the pages on the way home.
        foreach (var type in (RewardType[])[RewardType.Item, RewardType.Ship, RewardType.BoostCard])
        foreach (var list in (List<P_RewardedData>[])[reply.ExRewardedList, reply.DropItemRewardedList])
            list.Add(
                new()
                {
                    Type = type,
                    RecordID = unknown,
                    Stack = 1,
                }
            );
        Win().Agree(reply);
        GoHome();
        Until(IsHome, "The lobby doesn't come.");
    }

    [Theory]
    [InlineData(10, 300, 700, "+400")]
    [InlineData(50, 0, 0, "")]
    public void Experience_is_not_shown_at_the_last_level(int level, int before, int after, string told)
    {
        // Level and experience are set before the reply, as the gain is told against them. At
        // level 10 the reply leads from 300 to 700, shown as "+400". At level 50 it still grants
        // 400, but the text has to stay empty.
        NetworkManager.ins.userData.Level = level;
        NetworkManager.ins.userData.Exp = before;
        var reply = FirstClear();
        reply.RewardedList = [Experience(400, level, after)];
        Win().Agree(reply);
        GoToRewards();
        Pass(1.5);
        Assert.Equal(told, Page.AccountExp.txtExpPlus.Value);
    }

    [Fact]
    public void A_new_level_tells_how_much_fuel_it_has_brought()
    {
        const int Before = 60,
            Price = 5,
            Brought = 20;
        // The fuel before the flight is paid for: 60 less the price of 5 is 55, and the 20 of the
        // new level make 75.
        NetworkManager.ins.CurrentPlayToken = Before;
        // The server tells totals as they are at the end, also with the price of the flight.
        string fuel = Json.Write(new PlayTokenReward { PlayToken = Before - Price + Brought });
        var reply = FirstClear();
        reply.Pay = new() { Type = RewardType.PlayToken, Object = fuel };
        reply.RewardedList =
        [
            Experience(60, NetworkManager.ins.userData.Level + 1, 0),
            new()
            {
                Type = RewardType.PlayToken,
                Stack = Brought,
                Object = fuel,
            },
        ];
        Win().Agree(reply);
        GoToRewards();
        var popup = Battle.mgrUI.uiLevelUpPopup;
        Until(() => popup.IsOpen, "The level isn't celebrated.");
        Assert.True(popup.fuel.txtPre.Node.IsShown);
        // The popup must start from 55 and not from 60, or the price of the flight would seem to
        // be part of what the level brought.
        Assert.Equal("55", popup.fuel.txtPre.Value);
        Assert.Equal("75", popup.fuel.txtAfter.Value);
    }

    /// <summary>Experience of the account as a reward, with the level and the experience that it leads to.</summary>
    static P_RewardedData Experience(int gained, int level, int exp) =>
        new()
        {
            Type = RewardType.Exp,
            Stack = gained,
            Object = Json.Write(new Dictionary<string, string> { ["Level"] = $"{level}", ["Exp"] = $"{exp}" }),
        };

    [Fact]
    public void A_reply_that_comes_after_the_player_has_left_still_brings_the_rewards()
    {
        var reply = FirstClear();
        var server = Win();
        // The player leaves while the server still owes its answer, so the reply arrives when the
        // page of the result is gone.
        Battle.mgrUI.change.ClickLobby();
        Until(IsHome, "The lobby doesn't come.");
        long credits = NetworkManager.ins.userData.Money;
        // The reply carries the new total and not the gain, so it is built from the credits that
        // the account has at this moment.
        reply.RewardedList![0].Object = $"{credits + 540}";
        server.Agree(reply);
        Until(() => NetworkManager.ins.userData.Money == credits + 540, "The rewards are lost.");
    }

    /// <summary>The server's answer to the first clear of the chosen stage, with one star.</summary>
    static S2C_StageEnd FirstClear() =>
        new()
        {
            RecordID = $"{Stage.Id}",
            Clear = 2,
            StageData = new()
            {
                RecordID = $"{Stage.Id}",
                Clear = true,
                MissionList = [true, false, false],
            },
            StageGroupStateData = new() { LastStageRecordID = $"{Stage.Id}", TotalStar = 1 },
            MissionRewardedIDList = [Stage.StageMissionID.Split('_')[0]],
            MissionRewardedList = [new() { Type = RewardType.Cash, Stack = 2 }],
            RewardedList = [new() { Type = RewardType.Money, Stack = 540 }],
            ExRewardedList = [new() { Type = RewardType.Cash, Stack = 20 }],
        };
}
