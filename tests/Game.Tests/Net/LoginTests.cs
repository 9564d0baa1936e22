/*
 * Follows a login through its three requests: Auth, then UserData, then ChallengeSystemData, each
 * posted after the answer to the one before. The id and token from the first answer go with the
 * later requests, and the last answer calls GoLobby, which LoginScreen notes in IsDone. Start
 * begins a login and returns its screen, Answer agrees to the last request and steps, and
 * CheckLast compares what was sent. Other tests break the chain by a refusal, a deleted account or
 * a second login.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The requests of a login, and what the account knows after it.</summary>
public sealed class LoginTests : NetTest
{
    /// <summary>Checks the kind, the number and the sender of the last request.</summary>
    void CheckLast<T>(int number, string? user, string token)
    {
        // The protocol is the name of the request's type. The numbers start at 0 with each login,
        // so the chain counts 0, 1, 2.
        Assert.Equal(typeof(T).Name, Server.Last.Protocol);
        Assert.Equal(number, Server.Last.Seq);
        Assert.Equal(user, Server.Last.UserID);
        Assert.Equal(token, Server.Last.Token);
    }

    void Answer(object reply)
    {
        Server.Agree(reply);
        Step(2);
    }

    [Fact]
    public void The_chain_leads_from_an_id_over_the_account_to_the_lobby()
    {
        var login = Start("http://127.0.0.1:8080/Game");
        // Nobody is known yet, so the sender is null and the token empty. Both are filled from the
        // answer to this request.
        CheckLast<C2S_Auth>(0, user: null, token: "");
        Answer(new S2C_Auth { UserID = "u1", Token = "t" });
        CheckLast<C2S_UserData>(1, "u1", "t");
        Answer(new S2C_UserData { UserData = new() { _id = "u1" } });
        CheckLast<C2S_ChallengeSystemData>(2, "u1", "t");
        Assert.False(login.IsDone);
        Answer(new S2C_ChallengeSystemData { ChallengeSystemData = new() { SeasonNO = 4 } });
        Assert.True(login.IsDone);
        Assert.Equal(4, Hub.ChallengeSystemData.SeasonNO);
    }

    [Fact]
    public void The_account_brings_its_cleared_stages_and_the_time_of_the_server()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = """
            Id,StageGroupID,PreviousStage
            111001,111,1
            111002,111,2
            111003,111,3
            """;
        // Init reads the texts set above, so the tables have to be in place first, and both before
        // the account arrives.
        PLAY_DATA.ins.dataStageGroup.Init();
        PLAY_DATA.ins.dataStage.Init();
        var account = new P_UserData { _id = "u1" };
        // The record names only the last cleared stage. The ones before it in group 111 follow
        // from the table: 111002 gives 111001 and 111002, but not 111003.
        account.StageGroupStateList["111"] = new P_StageGroupStateData { LastStageRecordID = "111002" };
        Start("");
        Answer(new S2C_Auth { UserID = "u1", Token = "t" });
        Answer(new S2C_UserData { UserData = account, UtcNow = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc) });
        Assert.Equal([111001, 111002], PLAY_DATA.ins.m_ClearStage);
        Assert.Equal(2030, Hub.GetCurrentTime().Year);
    }

    [Fact]
    public void A_ship_without_a_record_is_left_out_of_the_account()
    {
        var account = new P_UserData { _id = "u1" };
        // The null goes through the written reply, as a server could send it. The entry is
        // dropped, so later code never meets a ship without data.
        account.ShipList["11"] = null!;
        Start("");
        Answer(new S2C_Auth { UserID = "u1", Token = "t" });
        Answer(new S2C_UserData { UserData = account });
        Assert.Equal("u1", Hub.userData._id);
        Assert.Empty(Hub.userData.ShipList);
    }

    [Fact]
    public void Without_the_account_nobody_enters_the_lobby()
    {
        var login = Start("");
        Server.Agree(new S2C_Auth { UserID = "u1", Token = "t" });
        Step(2);
        Server.Refuse("SE_DBError");
        Step();
        // Even a good answer afterwards must not open the lobby or hide the message about the
        // account.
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
        // The refusal carries the exception DeletedUser beside its result, and the box then offers
        // to restore the account instead of only telling the error.
        Server.Refuse(nameof(Result.SE_DeletedUser), ResponseException.DeletedUser);
        Step(2);
        Assert.Equal("SM_AccountRestore", Box.Text);
        Server.Agree(new S2C_ChallengeSystemData());
        Step(2);
        // Only the player's OK sends UserDeleteCancel, and only the agreement to that asks for the
        // account again.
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
        Answer(new S2C_Auth { UserID = "u1", Token = "t" });
        // The first login has its id but still waits for its account. The new one starts again at
        // number 0 without "u1" and its token, and only the second screen is led to the lobby.
        var second = Start("");
        CheckLast<C2S_Auth>(0, user: null, token: "");
        Answer(new S2C_Auth { UserID = "u2", Token = "s" });
        Answer(new S2C_UserData { UserData = new() { _id = "u2" } });
        CheckLast<C2S_ChallengeSystemData>(2, "u2", "s");
        Answer(new S2C_ChallengeSystemData());
        Assert.False(first.IsDone);
        Assert.True(second.IsDone);
    }

    [Theory]
    [InlineData("", "http://127.0.0.1:1/Game")]
    [InlineData("Dev Server", "http://127.0.0.1:1/Game")]
    [InlineData("http://localhost:5/Game", "http://localhost:5/Game")]
    [InlineData("http://example.com/Game", "https://example.com/Game")]
    public void The_server_is_chosen_by_its_key_and_never_told_secrets_in_the_clear(string key, string address)
    {
        // Has to exist before Start, as the hub takes the address list and the player's id from
        // it.
        new Node("Platform").Add<Platform>();
        Start(key);
        // An empty or unknown key leads to the first address of the platform's list. An address
        // given as the key is used itself: this machine keeps http, any other host in the cases is
        // changed to https.
        Assert.Equal(address, Hub.AuthUrl);
        Assert.Equal("p7", Json.Read<C2S_Auth>(Server.Last.Body!).UserID);
    }

    [Theory]
    [InlineData(Result.Success, "Bea")]
    [InlineData(Result.SE_DuplicatedName, "Ada")]
    public void A_name_changes_only_when_the_server_takes_it(Result result, string expected)
    {
        Hub.userData.Name = "Ada";
        Result? answer = null;
        Hub.SendName("Bea", (_, it) => answer = it);
        // The reply names "Bea" in both cases, so a refused name shows that the result decides and
        // not the name sent back.
        Server.Agree(new S2C_Name { Name = "Bea", Result = result });
        Step();
        Assert.Equal(expected, Hub.userData.Name);
        Assert.Equal(result, answer);
    }

    LoginScreen Start(string key)
    {
        var login = new LoginScreen();
        Hub.SendAuth(login, "me", key);
        // The request is posted during this step, so the server's last request is Auth when Start
        // returns.
        Step();
        return login;
    }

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
        /// <summary>
        /// Two addresses parted by a comma, so that the test can tell that the first one is chosen.
        /// </summary>
        public string ServerAddress => "http://127.0.0.1:1/Game,http://127.0.0.1:2/Game";
        public string BundleUrl => "";

        public void CheckLaunching() { }

        public void Logout(Action<bool> done) => done(true);
    }
}
