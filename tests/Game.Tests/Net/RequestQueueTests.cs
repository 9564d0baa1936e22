/*
 * Checks the queue that sends requests one by one and hands each answer to the receiver of its
 * request. Tests put requests in with Ask or Hub.Send, let the fake server agree, refuse or stay
 * silent, and step the game so that the queue can move on. The list of receivers told, the
 * requests the server got and the text of the message box show the outcome. Several tests put a
 * second request behind a failing one, because no failure may block the queue for good.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The order in which requests go out, and who gets the answers.</summary>
public sealed class RequestQueueTests : RequestTest
{
    [Fact]
    public void Requests_go_out_one_at_a_time_each_with_the_next_number()
    {
        Ask("a");
        Ask("b");
        // Several steps without an answer: b must wait however long a takes.
        Step(3);
        Assert.Equal(["a"], Sent);
        Server.Agree(new S2C_Name { Name = "a!" });
        Step();
        Assert.Equal(["a", "b"], Sent);
        // Numbers follow the order of sending, starting from 1 for each test.
        Assert.Equal([1, 2], Server.Got.Select(static it => it.Seq));
        Assert.Equal(["a!"], told);
    }

    [Fact]
    public void A_second_tap_sends_nothing_while_the_first_is_under_way()
    {
        Ask("a");
        Step();
        Ask("a");
        // Answers the first request; the second tap must have left nothing behind to be sent.
        Server.Agree(new S2C_Name());
        Step(2);
        Assert.Single(Server.Got);
        // With the answer in, the same request is allowed again and leaves at once, without a
        // step.
        Ask("a");
        Assert.Equal(2, Server.Got.Count);
    }

    /// <summary>Sends the same request from each page. A page is also told when its request has failed.</summary>
    void AskFrom(string page) =>
        Hub.Send<S2C_Name>(new C2S_Name { Name = "a" }, _ => told.Add(page))!.OnLost = () => told.Add($"not {page}");

    /// <summary>
    /// Answers the request under way with an error, then gives the queue two steps to report it.
    /// </summary>
    void Refuse()
    {
        Server.Refuse("SE_DBError");
        Step(2);
    }

    [Fact]
    public void Only_the_last_of_two_equal_requests_gets_the_answer()
    {
        AskFrom("first page");
        Step();
        AskFrom("second page");
        Step();
        Refuse();
        // The first page hears neither of success nor of failure: its request was replaced, so the
        // outcome belongs to the second.
        Assert.Equal(["not second page"], told);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the next screen has no message box
    public void An_equal_request_takes_over_one_that_was_left_when_it_was_late(bool hasBox)
    {
        AskFrom("first page");
        WaitLong(Late);
        // The player leaves the late request without pressing OK. The equal one from the second
        // page must then take its place instead of waiting behind it.
        Box.Close();
        // Without a box the late request has nowhere to ask the player, yet the outcome has to be
        // the same.
        Connector.popup = hasBox ? Box : null;
        AskFrom("second page");
        Step();
        Box.PressOk();
        Refuse();
        Assert.Equal(["not second page"], told);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(Late)]
    public void A_request_of_the_game_itself_does_not_replace_the_players(int frames)
    {
        // Sent without the loading display, which marks a request that the player did not start.
        // An equal one from the player must not take over its receiver.
        Hub.Send<S2C_Name>(new C2S_Name { Name = "a" }, _ => told.Add("game"), valueLoading: false);
        WaitLong(frames);
        Ask("a");
        Box.PressOk();
        // Two answers are needed, since both requests really go out, one after the other.
        for (int i = 0; i < 2; i++)
        {
            Server.Agree(new S2C_Name { Name = "player" });
            Step(2);
        }
        Assert.Equal(["game", "player"], told);
    }

    [Fact]
    public void A_screen_that_asks_for_a_battle_stays_until_the_battle_has_come()
    {
        var battle = new SlowScene();
        Scenes.Source = battle;
        var asked = Hub.Send<S2C_Name>(new C2S_Name { Name = "a" }, static _ => Scenes.Open("battle"));
        // The lock is tied to this request, but the scene opened by its receiver prolongs it.
        InputLock.HoldUntilAnswered(Screen(), asked);
        // Being late and pressing OK must not release the lock, as the request is still without an
        // answer.
        WaitLong(Late);
        Box.PressOk();
        Step(3);
        Assert.True(InputLock.IsHeld);
        Server.Agree(new S2C_Name());
        // The answer has come and the scene is being opened, but it is not ready, so the lock
        // stays.
        Step(3);
        Assert.True(InputLock.IsHeld);
        battle.IsReady = true;
        Step(2);
        Assert.False(InputLock.IsHeld);
    }

    /// <summary>
    /// The first code has a text in ErrorCodeString and the second in SystemString. The third is in
    /// neither, so the code itself is shown.
    /// </summary>
    [Theory]
    [InlineData("SE_LockFailed", "Try again.")]
    [InlineData("SM_NetworkConnectNot", "No network.")]
    [InlineData("SE_OfANewerServer", "SE_OfANewerServer")]
    public void An_error_without_a_text_is_shown_by_its_code(string error, string shown)
    {
        Tables["ErrorCodeString"] = "Code,Value_US\nSE_LockFailed,Try again.";
        Tables["SystemString"] = "Code,Value_US\nSM_NetworkConnectNot,No network.";
        // Loads the column Value_US of both tables, so it has to follow their setup.
        PLAY_DATA.ins.LoadString("US");
        Connector.NetworkError(error, ResponseException.None);
        Assert.Equal(shown, Box.Text);
    }

    [Theory]
    [InlineData(ResponseException.None)]
    [InlineData(ResponseException.Relogin)]
    public void A_refusal_is_told_and_the_next_request_goes_out(ResponseException what)
    {
        Ask("a");
        Ask("b");
        Server.Refuse("SE_LockFailed", what);
        Step(2);
        Assert.Equal("SE_LockFailed", Box.Text);
        // The receiver of a refused request is not called, and b goes out without waiting for the
        // player to press OK.
        Assert.Empty(told);
        Assert.Equal(["a", "b"], Sent);
    }

    [Fact]
    public void A_refusal_that_asks_for_a_resend_holds_the_others()
    {
        Ask("a");
        Ask("b");
        Server.Refuse("SE_LockFailed", ResponseException.Resend);
        Step(2);
        Assert.Equal("SE_LockFailed", Box.Text);
        Assert.Equal(["a"], Sent);
        // OK sends a again, and b still waits behind it.
        Box.PressOk();
        Assert.Equal(["a", "a"], Sent);
    }

    /// <summary>
    /// Builds the packet by hand, because the protocol name is what these tests vary. The body is
    /// JSON text within the packet, here an empty record.
    /// </summary>
    void AnswerAs(string protocol)
    {
        Ask("a");
        Server.Answer(
            new ResponsePacket
            {
                Result = "Success",
                Protocol = protocol,
                Body = "{}",
            }
        );
        Step(2);
    }

    [Theory]
    [InlineData(nameof(S2C_Name))]
    [InlineData("")] // servers may leave it out
    public void A_reply_names_the_request_that_it_belongs_to(string protocol)
    {
        AnswerAs(protocol);
        Assert.Single(told);
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void A_reply_to_another_request_is_refused()
    {
        AnswerAs(nameof(S2C_Lobby));
        // The name doesn't match the request under way, so the reply is treated as a broken packet
        // and its record is not handed on.
        Assert.Empty(told);
        Assert.Equal(nameof(Result.SE_PacketError), Box.Text);
    }

    [Fact]
    public void A_reply_whose_record_cannot_be_read_does_not_stop_the_queue()
    {
        Ask("a");
        Ask("b");
        // The packet itself can be read, but the record in its body breaks off. The error is
        // shown, and the queue goes on with b.
        Server.Answer(new ResponsePacket { Result = "Success", Body = "{\"Name\":" });
        Step();
        Assert.Equal("SE_PacketError", Box.Text);
        Assert.Equal(["a", "b"], Sent);
    }

    [Fact]
    public void A_receiver_that_fails_does_not_stop_the_queue()
    {
        // The exception is caught and logged with the name of the request. The text has to be
        // announced before it appears.
        ExpectErrors("The receiver of C2S_QNA: System.InvalidOperationException: on purpose");
        Hub.Send(new C2S_QNA(), (S2C_QNA _) => throw new InvalidOperationException("on purpose"));
        Ask("b");
        Server.Agree(new S2C_QNA());
        Step();
        Assert.Equal(["b"], Sent);
    }

    [Fact]
    public void A_full_inventory_leads_back_even_if_another_reply_came_first()
    {
        BeforWindow? back = null;
        // Notes the window at the moment of the answer, since it is gone once the answer has been
        // handled.
        NetworkConnector.Answers.Subscribe("InventoryExtend", Screen(), () => back = Hub.beforWindowInvenMove);
        Ask("a");
        var post = Hub.beforWindowInvenMove = new(BeforWindow.WindowsName.Lobby_Post);
        Hub.SendPostReward("1");
        // This reply belongs to a. It must not use up the window remembered for the mail reward
        // that waits behind it.
        Server.Agree(new S2C_Name());
        Step();
        Server.Refuse("SE_ShortInventorySlot", ResponseException.InventoryExtend);
        Step();
        Assert.Equal(post, back);
        // Used once and then forgotten, so a later refusal would not lead back to an old window.
        Assert.Null(Hub.beforWindowInvenMove);
    }

    [Fact]
    public void The_account_is_renewed_before_the_receiver_is_called()
    {
        int level = 0;
        // Reads the level inside the receiver, where it is 7 only if the attached account was
        // taken over first.
        Hub.Send(new C2S_QNA(), (S2C_QNA _) => level = Hub.userData.Level);
        Server.Agree(new S2C_QNA(), (RenewalType.RenewalData, new P_UserData { Level = 7 }));
        Step();
        Assert.Equal(7, level);
    }

    [Fact]
    public void A_pushed_part_that_cannot_be_read_costs_no_other()
    {
        Hub.Send(new C2S_QNA(), static (S2C_QNA _) => { });
        // Neither "?" nor 5 can be read as its part. Each failure stays with its own part, so the
        // level behind them still arrives.
        Server.Agree(
            new S2C_QNA(),
            (RenewalType.RenewalExtraData, "?"),
            (RenewalType.RenewalBoardData, 5),
            (RenewalType.RenewalData, new P_UserData { Level = 7 })
        );
        Step();
        // The board keeps a usable object instead of turning null.
        Assert.NotNull(Hub.userData.BoardData);
        Assert.Equal(7, Hub.userData.Level);
    }

    [Fact]
    public void A_new_day_is_told_to_whoever_shows_what_is_left_of_it()
    {
        int left = 0;
        // The value is read when the event comes, so it must already be renewed by then.
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, Screen(), () => left = Hub.userData.DailyData.MoneyCharge);
        Hub.Send(new C2S_QNA(), static (S2C_QNA _) => { });
        Server.Agree(new S2C_QNA(), (RenewalType.RenewalDailyData, new P_DailyData { MoneyCharge = 3 }));
        Step();
        Assert.Equal(3, left);
    }

    [Fact]
    public void A_screen_can_answer_a_result_in_its_own_way_while_it_is_shown()
    {
        int answered = 0;
        var screen = Screen();
        NetworkConnector.Answers.Subscribe("SE_DuplicatedName", screen, () => answered++);
        Connector.NetworkError("SE_DuplicatedName", ResponseException.None);
        Assert.Equal(1, answered);
        Assert.False(Box.IsOpen);
        // A hidden screen no longer answers, and the same result goes to the message box instead.
        screen.SetActive(false);
        Connector.NetworkError("SE_DuplicatedName", ResponseException.None);
        Assert.Equal(1, answered);
        Assert.Equal("SE_DuplicatedName", Box.Text);
    }

    [Fact]
    public void A_hidden_screen_answers_a_result_if_it_wants_to()
    {
        int answered = 0;
        // The screen is hidden from the start; alsoHidden alone lets it answer and keeps the box
        // closed.
        NetworkConnector.Answers.Subscribe("SE_ShortMoney", Screen(isShown: false), () => answered++, alsoHidden: true);
        Connector.NetworkError("SE_ShortMoney", ResponseException.None);
        Assert.Equal(1, answered);
        Assert.False(Box.IsOpen);
    }

    /// <summary>
    /// Source and plan in one: Read returns the object itself, so a test decides through IsReady
    /// when the scene has loaded. Nothing is built.
    /// </summary>
    sealed class SlowScene : ISceneSource, IScenePlan
    {
        public bool IsReady { get; set; }
        public float Progress => 0;

        public IScenePlan Read(string name) => this;

        public void Build(Scene into) { }
    }
}
