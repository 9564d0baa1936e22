using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way home from a first clear: over its stars and rewards to the stage that it has opened.</summary>
public sealed class HomecomingTests : BattleRig
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    [Fact]
    public void A_first_clear_shows_what_it_brings_and_opens_the_next_stage()
    {
        var guide = new Node("guide").Add<NotedTutorial>();
        Scenes.Keep(guide.Node);
        var server = Connect();
        var stage = (STAGE_DATA)Data.COMMON_STAGE_DATA!;
        var next = Data.dataStage.dicGroup[stage.StageGroupID][1];
        Data.m_StageGroupData[stage.StageGroupID] = new() { NextResetTime = DateTime.MaxValue };
        Data.PLAY_START_LAST_STAGE = stage.Id;
        Begin();
        Battle.mgrWave.GameClear();
        var result = Battle.mgrUI.uiresult;
        Until(() => server.Got.Count > 0, "The server isn't told.");
        Assert.True(Json.Read<C2S_StageEnd>(server.Last.Body!).Clear);
        server.Agree(FirstClear(stage));

        Until(() => result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        Assert.Equal(["icon_star_01", "star-off", "star-off"], result.stars.Select(static it => it.img.Sprite?.Name));
        // Missions that were missed tell in red how far they came.
        Assert.Equal(
            [false, true, true],
            result.stageInfo.missions.Select(static it =>
                it.txtCount is { Value.Length: > 0 } count && count.Color == Color.Named("danger")
            )
        );
        Assert.Equal(5, result.aryTxtResultValue.Count(static it => it.Value.Length > 0));
        var flown = TimeSpan.ParseExact(result.aryTxtResultValue[0].Value, @"mm\:ss\:ff", null);
        Assert.Equal(stage.TimeLimit - Battle.mgrUI.status.curTime, flown.TotalSeconds, 0.01);
        result.ClickResultOk();
        Until(() => result.btnRewardOk[1].Node.IsShown, "There is no way on from the rewards.");
        Assert.Equal(
            ("540", true, false),
            (result.txtRewardCredit.Value, result.titleStage.IsShown, result.titleFound.IsShown)
        );
        result.ClickRewardOk();

        Until(
            static () =>
                LobbyManager.ins.OrNull()?.Find(BeforWindow.WindowsName.Lobby_Stage).OrNull() is { IsOpen: true },
            "The campaign doesn't come back."
        );
        var campaign = (UILobbyStage)LobbyManager.ins.Find(BeforWindow.WindowsName.Lobby_Stage)!;
        Assert.Equal(stage, campaign.m_SelectStageData!.m_StageData);
        Until(() => campaign.m_SelectStageData!.m_StageData == next, "The next stage isn't shown.");
        Assert.False(guide.IsPlaying, "A guide hides the news.");
        Until(() => !campaign.objBlank.IsActive, "The news don't end.");
        Assert.True(guide.IsPlaying, "The guide doesn't begin.");
        Assert.False(campaign.m_SelectStageData.m_IsNewStage);
    }

    [Fact]
    public void A_battle_that_cannot_be_set_up_leads_home()
    {
        ExpectedErrors = 1;
        var combos = Data.dataCombo;
        Data.dataCombo = null!;
        Open();
        Data.dataCombo = combos;
        Until(
            static () => LobbyManager.ins.OrNull()?.uiLobby.obj.IsShown == true,
            "The player stays in a battle that never begins."
        );
    }

    [Theory]
    [InlineData("dies")]
    [InlineData("hangs")]
    [InlineData("stumbles")]
    public void The_result_is_sent_again_when_a_lost_server_answers(string how)
    {
        var server = Connect();
        Begin();
        Battle.mgrWave.GameClear();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        if (how == "dies")
            server.Break();
        else if (how == "stumbles")
            server.Answer("", "500");
        var box = Battle.mgrUI.popup;
        Until(() => box.IsOpen, "The player isn't asked.", 60);
        int told = server.Got.Count;
        box.ClickOK();
        Step(2);
        Assert.Equal((told + 1, server.Got[0].Seq), (server.Got.Count, server.Last.Seq));
        server.Agree(FirstClear((STAGE_DATA)Data.COMMON_STAGE_DATA!));
        Until(() => Battle.mgrUI.uiresult.btnReuslt.Node.IsShown, "There is no way on from the figures.");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_refused_result_leaves_a_way_out(bool isWon)
    {
        var server = Connect();
        var stage = (STAGE_DATA)Data.COMMON_STAGE_DATA!;
        NetworkManager.ins.userData.StageGroupStateList[$"{stage.StageGroupID}"] = new() { LastStageRecordID = "" };
        Begin();
        if (isWon)
            Battle.mgrWave.GameClear();
        else
            Battle.mgrWave.GameFail();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
        var result = Battle.mgrUI.uiresult;
        var way = isWon ? result.btnReuslt : result.btnRewardOk[0];
        Until(() => way.Node.IsShown, "There is no way out.");
        Assert.Equal(Text.Strings("SM_ReportLost"), result.uiPlanetReward.txt.Value);
        way.fncOnClick!(way);
        Until(static () => LobbyManager.ins.OrNull() is { m_IsInint: true }, "The lobby doesn't come.");
    }

    [Fact]
    public void Results_that_name_unknown_things_leave_the_way_home_open()
    {
        var server = Connect();
        Begin();
        Battle.mgrWave.GameClear();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        var reply = FirstClear((STAGE_DATA)Data.COMMON_STAGE_DATA!);
        reply.StageData!.MissionList = [.. Enumerable.Repeat(true, 9)];
        reply.MissionRewardedIDList = ["987654", "x"];
        reply.StageGroupStateData!.LastStageRecordID = "none";
        foreach (var type in (RewardType[])[RewardType.Item, RewardType.Ship, RewardType.BoostCard])
        foreach (var list in (List<P_RewardedData>[])[reply.ExRewardedList, reply.DropItemRewardedList])
            list.Add(
                new()
                {
                    Type = type,
                    RecordID = "987654",
                    Stack = 1,
                }
            );
        server.Agree(reply);
        var result = Battle.mgrUI.uiresult;
        Until(() => result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        result.ClickResultOk();
        Until(() => result.btnRewardOk[1].Node.IsShown, "There is no way on from the rewards.");
        result.ClickRewardOk();
        Until(IsHome, "The lobby doesn't come.");
    }

    [Theory]
    [InlineData(10, 300, 700, "+400")]
    [InlineData(50, 0, 0, "")]
    public void Experience_is_not_shown_at_the_last_level(int level, int before, int after, string told)
    {
        var server = Connect();
        NetworkManager.ins.userData.Level = level;
        NetworkManager.ins.userData.Exp = before;
        Begin();
        Battle.mgrWave.GameClear();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        var reply = FirstClear((STAGE_DATA)Data.COMMON_STAGE_DATA!);
        string now = Json.Write(new Dictionary<string, string> { ["Level"] = $"{level}", ["Exp"] = $"{after}" });
        reply.RewardedList =
        [
            new()
            {
                Type = RewardType.Exp,
                Stack = 400,
                Object = now,
            },
        ];
        server.Agree(reply);
        var result = Battle.mgrUI.uiresult;
        Until(() => result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        result.ClickResultOk();
        Pass(1.5);
        Assert.Equal(told, result.AccountExp.txtExpPlus.Value);
    }

    [Fact]
    public void A_new_level_tells_how_much_fuel_it_has_brought()
    {
        var server = Connect();
        int level = NetworkManager.ins.userData.Level;
        NetworkManager.ins.CurrentPlayToken = 60;
        Begin();
        Battle.mgrWave.GameClear();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        var reply = FirstClear((STAGE_DATA)Data.COMMON_STAGE_DATA!);
        // The server tells totals as they are at the end, also with the price of the flight.
        string fuel = Json.Write(new PlayTokenReward { PlayToken = 75 });
        reply.Pay = new() { Type = RewardType.PlayToken, Object = fuel };
        reply.RewardedList =
        [
            new()
            {
                Type = RewardType.Exp,
                Stack = 60,
                Object = Json.Write(new Dictionary<string, string> { ["Level"] = $"{level + 1}", ["Exp"] = "0" }),
            },
            new()
            {
                Type = RewardType.PlayToken,
                Stack = 20,
                Object = fuel,
            },
        ];
        server.Agree(reply);
        var result = Battle.mgrUI.uiresult;
        Until(() => result.btnReuslt.Node.IsShown, "There is no way on from the figures.");
        result.ClickResultOk();
        var popup = Battle.mgrUI.uiLevelUpPopup;
        Until(() => popup.IsOpen, "The level isn't celebrated.");
        Assert.Equal(
            (true, "55", "75"),
            (popup.fuel.txtPre.Node.IsShown, popup.fuel.txtPre.Value, popup.fuel.txtAfter.Value)
        );
    }

    [Fact]
    public void A_reply_that_comes_after_the_player_has_left_still_brings_the_rewards()
    {
        var server = Connect();
        var stage = (STAGE_DATA)Data.COMMON_STAGE_DATA!;
        Begin();
        Battle.mgrWave.GameClear();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        Battle.mgrUI.change.ClickLobby();
        Until(IsHome, "The lobby doesn't come.");
        long credits = NetworkManager.ins.userData.Money;
        var reply = FirstClear(stage);
        reply.RewardedList![0].Object = $"{credits + 540}";
        server.Agree(reply);
        Until(() => NetworkManager.ins.userData.Money == credits + 540, "The rewards are lost.");
    }

    static bool IsHome() => LobbyManager.ins.OrNull() is { uiLobby: not null };

    static S2C_StageEnd FirstClear(STAGE_DATA stage) =>
        new()
        {
            RecordID = $"{stage.Id}",
            Clear = 2,
            StageData = new()
            {
                RecordID = $"{stage.Id}",
                Clear = true,
                MissionList = [true, false, false],
            },
            StageGroupStateData = new() { LastStageRecordID = $"{stage.Id}", TotalStar = 1 },
            MissionRewardedIDList = [stage.StageMissionID.Split('_')[0]],
            MissionRewardedList = [new() { Type = RewardType.Cash, Stack = 2 }],
            RewardedList = [new() { Type = RewardType.Money, Stack = 540 }],
            ExRewardedList = [new() { Type = RewardType.Cash, Stack = 20 }],
        };
}
