/*
 * Checks what becomes of a request that gets no good answer: silent repeats, questions to the
 * player, and the queue behind it. The tests fill the queue with Ask or Hub.Send, make the Server
 * stay silent, break, refuse or be out of reach, and step frames where the game needs time to
 * notice. Box plays the player, who can agree, cancel or close a message without an answer. The
 * names in Sent show which request went out, and Seq shows whether it was the same one again.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Requests that are lost, and what the player can do then.</summary>
public sealed class RequestRetryTests : RequestTest
{
    // The messages for the player
    const string TimeOut = "SE_Timeout";
    const string NoConnection = "SE_Connect_Fail";
    const string NoNetwork = nameof(PLAY_DATA.SM_NetworkConnectNot);

    [Fact]
    public void A_lost_request_goes_out_again_by_itself_and_then_the_player_decides()
    {
        Ask("a");
        // Each of these frames lasts a second, but only 0.05 of it counts, so 11 frames are 0.55
        // seconds of waiting. Counted in full they would be 11 seconds, more than the 10.5 (210 ×
        // 0.05) after which the request is repeated.
        WaitLong(11);
        Assert.Single(Server.Got);
        WaitLong(SentAgain - 11);
        Assert.Equal(["a", "a"], Sent);
        WaitLong(Late - SentAgain);
        Assert.Equal(TimeOut, Box.Text);
        // While the question is open nothing is repeated: another 210 frames leave the count at
        // two, and only the player's OK makes it three.
        WaitLong(SentAgain);
        Assert.Equal(["a", "a"], Sent);
        Box.PressOk();
        Assert.Equal(["a", "a", "a"], Sent);
    }

    [Fact]
    public void Others_wait_until_a_lost_request_is_answered()
    {
        Ask("a");
        Ask("b");
        WaitLong(Late);
        // This one comes while the question is open. It joins the queue behind "b", so the single
        // answer below lets out "b" alone.
        Ask("c");
        Box.PressOk();
        Server.Agree(new S2C_Name());
        Step();
        Assert.Equal(["a", "a", "a", "b"], Sent);
    }

    // The server may have done the request already. With a new number it would do it twice.
    [Fact]
    public void A_lost_request_keeps_its_number_also_when_the_player_asks_anew()
    {
        Ask("a");
        WaitLong(Late);
        Box.Close();
        Ask("a");
        Assert.Equal(TimeOut, Box.Text);
        Box.PressOk();
        Server.Agree(new S2C_Name());
        // If the second tap had made a request of its own, it would go out after the answer with
        // the number 2. These frames give it time to show.
        Step(2);
        Assert.Equal([1, 1, 1], Server.Got.Select(static it => it.Seq));
    }

    [Fact]
    public void A_paused_game_gives_a_reply_more_time_but_not_for_ever()
    {
        // With the game's time stopped, 400 frames bring no repeat, where 210 are enough
        // otherwise. By frame 650 it has gone out.
        Time.Scale = 0;
        Ask("a");
        WaitLong(400);
        Assert.Single(Server.Got);
        WaitLong(250);
        Assert.Equal(2, Server.Got.Count);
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
        Assert.Equal(["a"], Sent);
    }

    bool isLoggedOut,
        isLost;

    /// <summary>Sends a request in the midst of a flight, whose result isn't shown yet.</summary>
    void AskInFlight()
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, Screen(), () => isLoggedOut = true);
        // The inactive result screen is what marks a flight in progress. Without it, OK after a
        // broken connection ends the session, as in the test of the new login above.
        new Node("Result").Add<UIGameResult>().SetActive(false);
        // If Send returned null, no handler would be set, isLost would stay false and
        // CheckFlightGoesOn would fail.
        Hub.Send(new C2S_Name { Name = "a" }, static (S2C_Name _) => { })?.OnLost = () => isLost = true;
    }

    /// <summary>Expects that the request is given up, but that the flight goes on with the next one.</summary>
    void CheckFlightGoesOn()
    {
        Ask("b");
        Server.Agree(new S2C_Name { Name = "b" });
        Step();
        Assert.False(isLoggedOut);
        Assert.True(isLost);
        Assert.Equal(["b"], told);
    }

    [Fact]
    public void A_broken_connection_does_not_end_a_flight()
    {
        AskInFlight();
        Server.Break();
        Step();
        Box.PressOk();
        CheckFlightGoesOn();
    }

    [Fact]
    public void A_missing_answer_does_not_end_a_flight()
    {
        AskInFlight();
        WaitLong(Late);
        // Cancel gives the request up, while OK would send it a third time.
        Box.PressCancel();
        CheckFlightGoesOn();
    }

    [Fact]
    public void A_missing_network_does_not_end_a_flight()
    {
        Server.IsReachable = false;
        AskInFlight();
        Step();
        Box.PressOk();
        Server.IsReachable = true;
        CheckFlightGoesOn();
    }

    [Fact]
    public void A_lost_session_does_not_end_a_flight()
    {
        AskInFlight();
        Server.Refuse("SE_LockFailed", ResponseException.Relogin);
        Step();
        Box.PressOk();
        CheckFlightGoesOn();
    }

    [Fact]
    public void Without_a_network_the_report_of_a_flight_waits_though_the_flight_goes_on()
    {
        new Node("Result").Add<UIGameResult>().SetActive(false);
        Server.IsReachable = false;
        Hub.Send(new C2S_ChallengeUpdate());
        Server.IsReachable = true;
        Box.PressOk();
        Assert.Equal(nameof(C2S_ChallengeUpdate), Server.Last.Protocol);
    }

    const string ServerError = "500 Internal Server Error";

    /// <summary>Sends two requests, lets the player agree to the message about the first, and tells what goes out next.</summary>
    string NextAfter(Action answer, string message)
    {
        Ask("a");
        Ask("b");
        answer();
        Step();
        Assert.Equal(message, Box.Text);
        Assert.Single(Server.Got.DistinctBy(static it => it.Seq), static it => it.Seq == 1);
        Box.PressOk();
        // The last name tells the outcomes apart: "a" was repeated, or "a" was given up and "b"
        // followed.
        return Sent.Last();
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    public void After_an_error_without_a_reply_the_request_is_sent_again(string text) =>
        Assert.Equal("a", NextAfter(() => Server.Answer(text, ServerError), TimeOut));

    /// <summary>
    /// A reply that can be read settles the request even under an error status. The message shows
    /// the text of the status, not the reply's Result.
    /// </summary>
    [Fact]
    public void After_an_error_with_a_reply_the_next_request_goes_out() =>
        Assert.Equal(
            "b",
            NextAfter(() => Server.Answer(new ResponsePacket { Result = "SE_DBError" }, ServerError), ServerError)
        );

    [Fact]
    public void After_an_error_whose_reply_asks_for_it_the_request_is_sent_again() =>
        Assert.Equal(
            "a",
            NextAfter(
                () => Server.Answer(new ResponsePacket { Exception = ResponseException.Resend }, ServerError),
                ServerError
            )
        );

    /// <summary>
    /// These come without an error status but hold no usable Result: text that isn't JSON, a JSON
    /// null, an object without fields, and a Result of null. They count as no answer, and the
    /// repeat keeps the number 1.
    /// </summary>
    [Theory]
    [InlineData("<html>")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{"Result":null,"Body":"{}"}""")]
    public void After_an_unreadable_reply_the_request_is_sent_again(string text)
    {
        Assert.Equal("a", NextAfter(() => Server.Answer(text), TimeOut));
        Assert.Equal([1, 1], Server.Got.Select(static it => it.Seq));
    }

    [Fact]
    public void Without_a_network_a_request_waits_and_goes_out_before_the_next_one()
    {
        Server.IsReachable = false;
        Ask("a");
        Assert.Equal(NoNetwork, Box.Text);
        Assert.Empty(Server.Got);
        Box.Close();
        Server.IsReachable = true;
        // Asking sets the queue going again without a frame in between. "a" is at its head and
        // goes first, and "b" waits for the answer to it.
        Ask("b");
        Assert.Equal(["a"], Sent);
    }

    [Fact]
    public void A_screen_without_a_message_box_waits_for_the_network_by_itself()
    {
        Ask("a");
        Ask("b");
        Server.Agree(new S2C_Name());
        Server.IsReachable = false;
        Connector.popup = null;
        Step();
        Assert.Equal(["a"], Sent);
        Server.IsReachable = true;
        // 25 frames are 1.25 seconds, within which the game has to find the network again without
        // a tap.
        WaitLong(25);
        Assert.Equal(["a", "b"], Sent);
    }

    [Fact]
    public void A_question_closed_without_an_answer_comes_again_with_the_next_request()
    {
        Ask("a");
        Server.Break();
        Step();
        Assert.Equal(NoConnection, Box.Text);
        Box.Close();
        Ask("b");
        Assert.Equal(NoConnection, Box.Text);
        Assert.Equal(["a"], Sent);
    }

    [Fact]
    public void A_second_tap_on_what_waits_for_the_server_brings_the_closed_message_again()
    {
        Ask("a");
        Ask("b");
        Server.Break();
        Step();
        Box.Close();
        Ask("b");
        Assert.Equal(NoConnection, Box.Text);
    }

    [Fact]
    public void A_second_tap_on_what_waits_for_the_network_brings_the_closed_message_again()
    {
        Ask("a");
        Ask("b");
        // The network goes away before "b" can follow the answered "a", so here "b" itself is what
        // waits.
        Server.IsReachable = false;
        Server.Agree(new S2C_Name());
        Step();
        Box.Close();
        Ask("b");
        Assert.Equal(NoNetwork, Box.Text);
    }

    [Fact]
    public void Where_nobody_can_be_asked_the_queue_goes_on()
    {
        Connector.popup = null;
        Ask("a");
        Ask("b");
        Server.Break();
        Step();
        Assert.Equal(["a", "b"], Sent);
    }

    [Fact]
    public void A_retry_does_not_send_requests_that_were_given_up()
    {
        Connector.popup = null;
        Ask("a");
        // No box is there to ask in, so after its one repeat "a" is given up here.
        WaitLong(Late);
        Connector.popup = Box;
        Server.IsReachable = false;
        var report = Connector.Request("", nameof(C2S_Name), new C2S_Name { Name = "b" }, null, true);
        report.MustArrive = true;
        Box.Close();
        Ask("b");
        Server.IsReachable = true;
        // OK sends what still waits. "a" would show up a third time if giving it up had left it in
        // the queue.
        Box.PressOk();
        Assert.Equal(["a", "a", "b"], Sent);
    }
}
