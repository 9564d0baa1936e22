namespace Vimra.Game.Tests;

/// <summary>The server's time, which the game asks for and goes on by itself.</summary>
public sealed class ServerTimeTests : NetTest
{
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

    [Fact]
    public void Two_requests_for_the_time_share_one_answer()
    {
        int told = 0;
        Hub.SendServerTime(() => told++);
        Hub.SendServerTime();
        AnswerTime();
        Assert.Single(Server.Got);
        Assert.Equal(1, told);
        // A later request tells nobody of the first ones.
        Hub.SendServerTime();
        AnswerTime();
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_request_for_the_time_that_comes_late_is_shared_too()
    {
        int told = 0;
        Hub.SendServerTime(() => told++);
        // The request is sent again and again, until the player is asked whether to try once more.
        for (int seconds = 0; !Box.IsOpen; seconds++)
        {
            Assert.True(seconds < 1000, "The player isn't asked.");
            Step(1, seconds: 1);
        }
        Hub.SendServerTime();
        Box.PressOk();
        AnswerTime();
        Assert.Single(Server.Got.DistinctBy(static it => it.Seq));
        Assert.Equal(1, told);
    }

    void AnswerTime()
    {
        Server.Agree(new S2C_ServerTime { UtcNow = DateTime.UtcNow });
        Step(3);
    }
}
