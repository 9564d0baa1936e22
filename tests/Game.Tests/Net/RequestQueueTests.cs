using Vimra.Engine;

namespace Vimra.Game.Tests;

public class RequestQueueTests : NetTest
{
    readonly List<string> told = [];

    [Fact]
    public void Requests_go_out_one_at_a_time_each_with_the_next_number()
    {
        Ask("a");
        Ask("b");
        Step(3);
        Assert.Equal(["a"], Sent());
        Server.Agree(new S2C_Name { Name = "a!" });
        Step();
        Assert.Equal(["a", "b"], Sent());
        Assert.Equal([1, 2], Server.Got.Select(it => it.Seq));
        Assert.Equal(["a!"], told);
    }

    [Fact]
    public void A_second_tap_sends_nothing_while_the_first_is_under_way()
    {
        Ask("a");
        Step();
        Ask("a");
        Server.Agree(new S2C_Name());
        Step(2);
        Assert.Single(Server.Got);
        Ask("a");
        Assert.Equal(2, Server.Got.Count);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void Only_the_last_of_two_equal_requests_gets_the_answer(bool isLate, bool hasBox)
    {
        foreach (string page in (string[])["left", "open"])
        {
            Hub.Send<S2C_Name>(new C2S_Name { Name = "a" }, _ => told.Add(page))!.OnLost = () =>
                told.Add($"not {page}");
            // The player is asked whether to try again, and closes that with the first page.
            Step(isLate && page == "left" ? 410 : 1, 1);
            if (page == "left")
                Box.Close();
            Connector.popup = hasBox ? Box : null;
        }
        Box.PressOk();
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(["not open"], told);
    }

    [Fact]
    public void A_screen_that_asks_for_a_battle_stays_until_the_battle_has_come()
    {
        var battle = new SlowScene();
        Scenes.Source = battle;
        var asked = Hub.Send<S2C_Name>(new C2S_Name { Name = "a" }, static _ => Scenes.Open("battle"));
        InputLock.HoldUntilAnswered(Screen(), asked);
        Step(410, 1);
        Assert.Equal("SE_Timeout", Box.Text);
        Box.PressOk();
        Step(3);
        Assert.True(InputLock.IsHeld);
        Server.Agree(new S2C_Name());
        Step(3);
        Assert.True(InputLock.IsHeld);
        battle.IsReady = true;
        Step(2);
        Assert.False(InputLock.IsHeld);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(410)] // the player is asked whether to try again
    public void A_request_of_the_game_itself_does_not_replace_the_players(int frames)
    {
        Hub.Send<S2C_Name>(new C2S_Name { Name = "a" }, _ => told.Add("game"), valueLoading: false);
        Step(frames, 1);
        Ask("a");
        Box.PressOk();
        for (int i = 0; i < 2; i++)
        {
            Server.Agree(new S2C_Name { Name = "player" });
            Step(2);
        }
        Assert.Equal(["game", "player"], told);
    }

    [Fact]
    public void A_lost_request_goes_out_again_by_itself_then_the_player_decides()
    {
        Ask("a");
        Ask("b");
        Step(11, 1);
        // A frame is never longer than 0.05 s.
        Assert.Single(Server.Got);
        Step(200, 1);
        Assert.Equal(["a", "a"], Sent());
        Step(200, 1);
        Assert.Equal("SE_Timeout", Box.Text);
        Ask("c");
        Step(200, 1);
        Assert.Equal(2, Server.Got.Count);
        Box.PressOk();
        Assert.Equal(["a", "a", "a"], Sent());
        Assert.Equal([1, 1, 1], Server.Got.Select(it => it.Seq));
        Server.Agree(new S2C_Name());
        Step();
        Assert.Equal("b", Sent()[^1]);
    }

    [Fact]
    public void A_paused_game_gives_a_reply_more_time_but_not_for_ever()
    {
        Time.Scale = 0;
        Ask("a");
        Step(400, 1);
        Assert.Single(Server.Got);
        Step(250, 1);
        Assert.Equal(2, Server.Got.Count);
    }

    [Fact]
    public void A_lost_request_is_never_asked_anew()
    {
        Ask("a");
        Step(410, 1);
        Box.Close();
        // The server may have done the request already: with a new number it would do it twice.
        Ask("a");
        Assert.Equal("SE_Timeout", Box.Text);
        Box.PressOk();
        Server.Agree(new S2C_Name());
        Step(2);
        Assert.Equal([1, 1, 1], Server.Got.Select(it => it.Seq));
    }

    [Theory]
    [InlineData("SE_LockFailed", "Try again.")]
    [InlineData("SM_NetworkConnectNot", "No network.")]
    [InlineData("SE_OfANewerServer", "SE_OfANewerServer")]
    public void An_error_without_a_text_is_shown_by_its_code(string error, string shown)
    {
        Tables["ErrorCodeString"] = "Code,Value_US\nSE_LockFailed,Try again.";
        Tables["SystemString"] = "Code,Value_US\nSM_NetworkConnectNot,No network.";
        PLAY_DATA.ins.LoadString("US");
        Connector.NetworkError(error, ResponseException.None);
        Assert.Equal(shown, Box.Text);
    }

    [Theory]
    [InlineData(ResponseException.None, false)]
    [InlineData(ResponseException.Relogin, false)]
    [InlineData(ResponseException.Resend, true)]
    public void A_refusal_is_told_and_holds_the_others_only_for_a_resend(ResponseException what, bool holds)
    {
        Ask("a");
        Ask("b");
        Server.Refuse("SE_LockFailed", what);
        Step(2);
        Assert.Equal("SE_LockFailed", Box.Text);
        Assert.Empty(told);
        Assert.Equal(holds ? ["a"] : ["a", "b"], Sent());
        if (!holds)
            return;
        Box.PressOk();
        Assert.Equal(["a", "a"], Sent());
    }

    [Theory]
    [InlineData(nameof(S2C_Name), true)]
    [InlineData("", true)]
    [InlineData(nameof(S2C_Lobby), false)]
    public void A_reply_to_another_request_is_refused(string came, bool isTaken)
    {
        bool isDone = false;
        Hub.Send(new C2S_Name { Name = "Ann" }, (S2C_Name _) => isDone = true);
        Server.Answer(
            new ResponsePacket
            {
                Result = "Success",
                Protocol = came,
                Body = "{}",
            }
        );
        Step(2);
        Assert.Equal(isTaken, isDone);
        Assert.Equal(isTaken ? "" : nameof(Result.SE_PacketError), Box.Text);
    }

    [Fact]
    public void A_new_login_ends_the_session_also_from_a_paused_battle()
    {
        ExpectErrors("There is no scene \"00_LOADING\".");
        bool isTold = false;
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, Screen(), () => isTold = true);
        Preferences.Set("IS_AUTO_LOGIN", "TRUE");
        Time.Scale = 0;
        Ask("a");
        Ask("b");
        Server.Break();
        Step();
        Box.PressOk();
        Step(3);
        Assert.True(isTold);
        Assert.Equal(1f, Time.Scale);
        Assert.False(Preferences.Has("IS_AUTO_LOGIN"));
        Assert.Equal(["a"], Sent());
    }

    [Theory]
    [InlineData("broken")]
    [InlineData("late")]
    [InlineData("unreachable")]
    [InlineData("session lost")]
    public void Trouble_with_the_server_does_not_end_a_flight(string trouble)
    {
        bool isEnded = false,
            isLost = false;
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, Screen(), () => isEnded = true);
        // The result of the flight isn't shown yet.
        new Node("Result")
            .Add<UIGameResult>()
            .SetActive(false);
        Server.IsReachable = trouble != "unreachable";
        Hub.Send(new C2S_Name { Name = "a" }, static (S2C_Name _) => { })?.OnLost = () => isLost = true;
        if (trouble == "broken")
            Server.Break();
        if (trouble == "session lost")
            Server.Refuse("SE_LockFailed", ResponseException.Relogin);
        Step(410, 1);
        Assert.True(Box.IsOpen);
        if (trouble == "late")
            Box.PressCancel();
        else
            Box.PressOk();
        Server.IsReachable = true;
        Ask("b");
        Server.Agree(new S2C_Name { Name = "b" });
        Step();
        Assert.False(isEnded);
        Assert.True(isLost);
        Assert.Equal("b", string.Join(' ', told));
    }

    public static TheoryData<string, string, string> Failures =>
        new()
        {
            { "nothing", "SE_Timeout", "a" },
            { "no reply", "SE_Timeout", "a" },
            { "a reply", "500 Internal Server Error", "b" },
            { "a reply that asks for a resend", "500 Internal Server Error", "a" },
        };

    [Theory, MemberData(nameof(Failures))]
    public void After_an_error_status_the_queue_goes_on(string body, string shown, string next)
    {
        Ask("a");
        Ask("b");
        const string error = "500 Internal Server Error";
        switch (body)
        {
            case "nothing":
                Server.Answer("", error);
                break;
            case "no reply":
                Server.Answer("<html>", error);
                break;
            case "a reply":
                Server.Answer(new ResponsePacket { Result = "SE_DBError" }, error);
                break;
            default:
                Server.Answer(new ResponsePacket { Exception = ResponseException.Resend }, error);
                break;
        }
        Step();
        Assert.Equal(shown, Box.Text);
        Box.PressOk();
        Assert.Equal(next, Sent()[^1]);
    }

    [Theory]
    [InlineData("<html>")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{"Result":null,"Body":"{}"}""")]
    public void After_an_unreadable_reply_the_request_can_be_sent_again(string text)
    {
        Ask("a");
        Ask("b");
        Server.Answer(text);
        Step();
        Assert.Equal("SE_Timeout", Box.Text);
        Assert.Single(Server.Got);
        Box.PressOk();
        Assert.Equal([1, 1], Server.Got.Select(it => it.Seq));
    }

    [Fact]
    public void Neither_a_broken_body_nor_a_failing_receiver_stops_the_queue()
    {
        ExpectErrors("The receiver of C2S_QNA: System.InvalidOperationException: on purpose");
        Ask("a");
        Hub.Send(new C2S_QNA(), (S2C_QNA _) => throw new InvalidOperationException("on purpose"));
        Ask("b");
        Server.Answer(new ResponsePacket { Result = "Success", Body = "{\"Name\":" });
        Step();
        Assert.Equal("SE_PacketError", Box.Text);
        Assert.Equal("C2S_QNA", Server.Last.Protocol);
        Server.Agree(new S2C_QNA());
        Step();
        Assert.Equal("b", Sent()[^1]);
    }

    [Fact]
    public void Without_a_network_the_request_waits_and_goes_out_when_it_is_back()
    {
        Server.IsReachable = false;
        Ask("a");
        Assert.Equal(nameof(PLAY_DATA.SM_NetworkConnectNot), Box.Text);
        Box.Close();
        Server.IsReachable = true;
        Ask("b");
        Assert.Equal(["a"], Sent());

        Server.Agree(new S2C_Name());
        Server.IsReachable = false;
        Connector.popup = null;
        Step();
        Server.IsReachable = true;
        Step(25, 1);
        Assert.Equal(["a", "b"], Sent());
    }

    [Fact]
    public void Without_a_network_the_report_of_a_flight_waits_though_the_flight_goes_on()
    {
        // The result of the flight isn't shown yet.
        new Node("Result")
            .Add<UIGameResult>()
            .SetActive(false);
        Server.IsReachable = false;
        Hub.Send(new C2S_ChallengeUpdate());
        Server.IsReachable = true;
        Box.PressOk();
        Assert.Equal("C2S_ChallengeUpdate", Server.Last.Protocol);
    }

    [Fact]
    public void A_question_closed_without_an_answer_comes_again()
    {
        Ask("a");
        Server.Break();
        Step();
        Assert.Equal("SE_Connect_Fail", Box.Text);
        Box.Close();
        Ask("b");
        Assert.Equal("SE_Connect_Fail", Box.Text);
        Assert.Equal(["a"], Sent());
    }

    [Theory]
    [InlineData(true, "SE_Connect_Fail")]
    [InlineData(false, "SM_NetworkConnectNot")]
    public void A_second_tap_on_what_waits_brings_the_closed_message_again(bool isReachable, string message)
    {
        Ask("a");
        Ask("b");
        Server.IsReachable = isReachable;
        if (isReachable)
            Server.Break();
        else
            Server.Agree(new S2C_Name());
        Step();
        Box.Close();
        Ask("b");
        Assert.Equal(message, Box.Text);
    }

    [Fact]
    public void Where_nobody_can_be_asked_the_queue_goes_on()
    {
        Connector.popup = null;
        Ask("a");
        Ask("b");
        Server.Break();
        Step();
        Assert.Equal(["a", "b"], Sent());
    }

    [Fact]
    public void A_retry_does_not_send_requests_that_were_given_up()
    {
        Connector.popup = null;
        Ask("a");
        Step(410, 1);
        Connector.popup = Box;
        Server.IsReachable = false;
        var report = Connector.Request("", "C2S_Name", new C2S_Name { Name = "b" }, null, true);
        report.MustArrive = true;
        Box.Close();
        Ask("b");
        Server.IsReachable = true;
        Box.PressOk();
        Assert.Equal(["a", "a", "b"], Sent());
    }

    [Fact]
    public void A_full_inventory_leads_back_even_if_another_reply_came_first()
    {
        BeforWindow? back = null;
        NetworkConnector.Answers.Subscribe("InventoryExtend", Screen(), () => back = Hub.beforWindowInvenMove);
        Ask("a");
        var post = Hub.beforWindowInvenMove = new(BeforWindow.WindowsName.Lobby_Post);
        Hub.SendPostReward("1");
        Server.Agree(new S2C_Name());
        Step();
        Server.Refuse("SE_ShortInventorySlot", ResponseException.InventoryExtend);
        Step();
        Assert.Equal(post, back);
        Assert.Null(Hub.beforWindowInvenMove);
    }

    [Fact]
    public void Pushed_parts_come_before_the_receiver_and_some_behind_it()
    {
        Hub.userData.ShipList["13"] = new P_ShipData { RecordID = "13" };
        int level = 0;
        Hub.Send(new C2S_QNA(), (S2C_QNA _) => level = Hub.userData.Level);
        Server.Agree(
            new S2C_QNA(),
            (RenewalType.RenewalExtraData, "?"),
            (RenewalType.RenewalBoardData, 5),
            (RenewalType.RenewalData, new P_UserData { Level = 7 })
        );
        Step();
        Assert.Equal(7, level);
        Assert.NotNull(Hub.userData.BoardData);
    }

    [Fact]
    public void A_new_day_is_told_to_whoever_shows_what_is_left_of_it()
    {
        int left = 0;
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, Screen(), () => left = Hub.userData.DailyData.MoneyCharge);
        Hub.Send(new C2S_QNA(), static (S2C_QNA _) => { });
        Server.Agree(new S2C_QNA(), (RenewalType.RenewalDailyData, new P_DailyData { MoneyCharge = 3 }));
        Step();
        Assert.Equal(3, left);
    }

    [Fact]
    public void A_screen_can_answer_a_result_in_its_own_way()
    {
        int shown = 0;
        NetworkConnector.Answers.Subscribe("SE_ShortMoney", Screen(isShown: false), () => shown++, alsoHidden: true);
        var creation = Screen();
        NetworkConnector.Answers.Subscribe("SE_DuplicatedName", creation, () => shown += 10);
        Connector.NetworkError("SE_ShortMoney", ResponseException.None);
        Connector.NetworkError("SE_DuplicatedName", ResponseException.None);
        Assert.Equal(11, shown);
        Assert.Equal("", Box.Text);
        creation.SetActive(false);
        Connector.NetworkError("SE_DuplicatedName", ResponseException.None);
        Assert.Equal(11, shown);
        Assert.Equal("SE_DuplicatedName", Box.Text);
    }

    void Ask(string name) => Hub.Send(new C2S_Name { Name = name }, (S2C_Name reply) => told.Add(reply.Name));

    string[] Sent() =>
        [.. Server.Got.Where(it => it.Protocol == "C2S_Name").Select(it => Json.Read<C2S_Name>(it.Body!).Name)];

    sealed class SlowScene : ISceneSource, IScenePlan
    {
        public bool IsReady { get; set; }
        public float Progress => 0;

        public IScenePlan Read(string name) => this;

        public void Build(Scene into) { }
    }
}
