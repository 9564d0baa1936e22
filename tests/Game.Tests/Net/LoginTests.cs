using Vimra.Engine;

namespace Vimra.Game.Tests;

public class LoginTests : NetTest
{
    [Fact]
    public void The_chain_leads_from_an_id_to_the_lobby()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = """
            Id,StageGroupID,PreviousStage
            111001,111,1
            111002,111,2
            111003,111,3
            """;
        PLAY_DATA.ins.dataStageGroup.Init();
        PLAY_DATA.ins.dataStage.Init();
        var login = Start("http://127.0.0.1:8080/Game");
        Assert.Equal(("C2S_Auth", 0, (string?)null, ""), Sender());

        Server.Agree(new S2C_Auth { UserID = "u1", Token = "t" });
        Step(2);
        Assert.Equal(("C2S_UserData", 1, "u1", "t"), Sender());
        var account = new P_UserData { _id = "u1" };
        account.ShipList["11"] = null!;
        account.StageGroupStateList["111"] = new P_StageGroupStateData { LastStageRecordID = "111002" };
        Server.Agree(
            new S2C_UserData { UserData = account, UtcNow = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc) }
        );
        Step();
        Assert.Equal(("C2S_ChallengeSystemData", 2, "u1", "t"), Sender());
        Assert.Equal([111001, 111002], PLAY_DATA.ins.m_ClearStage);
        Assert.Equal(2030, Hub.GetCurrentTime().Year);
        Assert.Empty(Hub.userData.ShipList);

        Assert.False(login.IsDone);
        Server.Agree(new S2C_ChallengeSystemData { ChallengeSystemData = new() { SeasonNO = 4 } });
        Step();
        Assert.True(login.IsDone);
        Assert.Equal(4, Hub.ChallengeSystemData.SeasonNO);
    }

    [Fact]
    public void Without_the_account_nobody_enters_the_lobby()
    {
        var login = Start("");
        Server.Agree(new S2C_Auth { UserID = "u1", Token = "t" });
        Step(2);
        Server.Refuse("SE_DBError");
        Step();
        Server.Agree(new S2C_ChallengeSystemData());
        Step();
        Assert.Equal("SE_DBError", Box.Text);
        Assert.False(login.IsDone);
    }

    [Fact]
    public void An_account_that_waits_to_be_deleted_can_be_restored_at_the_login()
    {
        Hub.SendInit();
        Step();
        Server.Refuse(nameof(Result.SE_DeletedUser), ResponseException.DeletedUser);
        Step(2);
        Assert.Equal("SM_AccountRestore", Box.Text);
        Server.Agree(new S2C_ChallengeSystemData());
        Step(2);
        Box.PressOk();
        Step(2);
        Assert.Equal("UserDeleteCancel", Server.Names.Last());
        Server.Agree(new S2C_UserDeleteCancel());
        Step(2);
        // The login goes on.
        Assert.Equal("UserData", Server.Names.Last());
    }

    [Fact]
    public void A_second_login_takes_the_place_of_the_first()
    {
        var first = Start("");
        Server.Agree(new S2C_Auth { UserID = "u1", Token = "t" });
        Step(2);
        var second = Start("");
        Assert.Equal(("C2S_Auth", 0, (string?)null, ""), Sender());
        Server.Agree(new S2C_Auth { UserID = "u2", Token = "s" });
        Step(2);
        Server.Agree(new S2C_UserData { UserData = new() { _id = "u2" } });
        Step();
        Assert.Equal(("C2S_ChallengeSystemData", 2, "u2", "s"), Sender());
        Server.Agree(new S2C_ChallengeSystemData());
        Step();
        Assert.False(first.IsDone);
        Assert.True(second.IsDone);
        Assert.Equal(5, Server.Got.Count);
    }

    [Theory]
    [InlineData("", "http://127.0.0.1:1/Game")]
    [InlineData("Dev Server", "http://127.0.0.1:1/Game")]
    [InlineData("http://localhost:5/Game", "http://localhost:5/Game")]
    [InlineData("http://example.com/Game", "https://example.com/Game")]
    public void The_server_is_chosen_by_its_key_and_never_told_secrets_in_the_clear(string key, string address)
    {
        new Node("Platform").Add<Platform>();
        Start(key);
        Assert.Equal(address, Hub.AuthUrl);
        Assert.Equal("p7", Json.Read<C2S_Auth>(Server.Last.Body!).UserID);
    }

    [Fact]
    public void The_clock_goes_on_while_the_time_is_asked_for()
    {
        var far = DateTime.UtcNow.AddDays(40);
        Hub.Send(new C2S_QNA());
        Server.Agree(new S2C_QNA(), (RenewalType.RenewalServerTime, far));
        Step();
        Hub.SendServerTime();
        Assert.InRange(Hub.GetCurrentTime(), far.AddSeconds(-1), far.AddSeconds(5));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_requests_for_the_time_share_one_answer(bool isLate)
    {
        int told = 0;
        Hub.SendServerTime(() => told++);
        // The player is asked whether to try again.
        Step(isLate ? 410 : 1, 1);
        Hub.SendServerTime();
        Box.PressOk();
        Server.Agree(new S2C_ServerTime { UtcNow = DateTime.UtcNow });
        Step(3);
        // Both have waited for the same answer.
        Assert.Single(Server.Got.DistinctBy(static it => it.Seq));
        Hub.SendServerTime();
        Server.Agree(new S2C_ServerTime { UtcNow = DateTime.UtcNow });
        Step(3);
        Assert.Equal(1, told);
    }

    [Fact]
    public void The_lobby_gets_its_lists_and_keeps_those_that_a_reply_leaves_out()
    {
        Hub.SendLobby();
        Server.Agree(
            new S2C_Lobby
            {
                MailList = new() { MailList = [new() { MailID = "m1" }] },
                FriendList = new()
                {
                    FriendList = [new() { _id = "a", Name = "Ann" }, new() { _id = "b", Name = "Ann" }],
                    NewAskedList = ["c"],
                },
                GuildData = new()
                {
                    GUState = GuildUser_State.In,
                    GuildData = new() { Name = "Gulls" },
                },
                PlayTime = 90,
            }
        );
        Step();
        Assert.Equal("a", Hub.dicFriendName["Ann"]);
        Assert.Equal("Gulls", Hub.userGuildName);
        Assert.Equal(90, PLAY_DATA.ins.GetAccumulatedTime());
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = null!, NewAskedList = [] });
        Assert.Equal(2, PLAY_DATA.ins.dataFriend.Of(FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS).Count);
        Assert.Empty(PLAY_DATA.ins.dataFriend.newAskedList);
        Hub.ReceiveGuild(new());
        Assert.Equal("", Hub.userGuildName);
    }

    [Theory]
    [InlineData("", 2)]
    [InlineData("500 Internal Server Error", 2)]
    [InlineData(null, 1)]
    public void A_failed_request_of_the_lobby_is_sent_again(string? error, int asked)
    {
        Hub.SendLobby();
        Hub.SendLobbyAgain();
        Assert.Single(Server.Got);
        if (error is null)
            Server.Agree(new S2C_Lobby());
        else
            Server.Answer(new ResponsePacket { Result = "SE_LockFailed" }, error);
        Step(2);
        Box.PressOk();
        Hub.SendLobbyAgain();
        Hub.SendLobbyAgain();
        Assert.Equal(asked, Server.Got.Count);
    }

    [Theory]
    [InlineData(Result.Success, "Bea")]
    [InlineData(Result.SE_DuplicatedName, "Ada")]
    public void A_name_changes_only_when_the_server_takes_it(Result result, string expected)
    {
        Hub.userData.Name = "Ada";
        Result? answer = null;
        Hub.SendName("Bea", (_, it) => answer = it);
        Server.Agree(new S2C_Name { Name = "Bea", Result = result });
        Step();
        Assert.Equal(expected, Hub.userData.Name);
        Assert.Equal(result, answer);
    }

    LoginScreen Start(string key)
    {
        var login = new LoginScreen();
        Hub.SendAuth(login, "me", key);
        Step();
        return login;
    }

    (string?, int, string?, string?) Sender() =>
        (Server.Last.Protocol, Server.Last.Seq, Server.Last.UserID, Server.Last.Token);

    sealed class LoginScreen : ILoginScene
    {
        public bool IsDone;

        public void GoLobby() => IsDone = true;
    }

    sealed class Platform : Component, IGamePlatform
    {
        public bool IsLogin() => true;

        public string GetUserID() => "p7";

        public string GetAccessToken() => "secret";

        public string LastProvider => "guest";
        public string ServerAddress => "http://127.0.0.1:1/Game,http://127.0.0.1:2/Game";
        public string BundleUrl => "";

        public void CheckLaunching() { }

        public void Logout(Action<bool> done) => done(true);
    }
}
