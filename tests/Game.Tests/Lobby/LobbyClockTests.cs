/*
 * Checks what the lobby changes as time goes by: the state of the advert gift, mails that expire,
 * and the gift that waits at certain hours. The constructor loads a small table of advert limits,
 * creates the hub and reads its time once into now, from which the tests derive their dates. The
 * advert tests write to the account and have the lobby work out its state again, while the others
 * step the world and let the lobby notice by itself.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Things in the lobby that pass with time.</summary>
public sealed class LobbyClockTests : ScreenTest
{
    readonly NetworkManager hub;
    readonly LobbyManager lobby;
    readonly DateTime now;

    public LobbyClockTests()
    {
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,AdsMailGet,3
            2,AdsMailCoolTime,10
            """;
        new Node("PLAY_DATA").Add<PLAY_DATA>().dataSystem.Init();
        hub = new Node("NetworkManager").Add<NetworkManager>();
        now = hub.GetCurrentTime();
        lobby = Make<LobbyManager>("""<LobbyManager draft="true"/>""");
    }

    // An advert brings a gift three times a day, and then pauses for ten minutes.
    [Theory]
    [InlineData(0, 3600, AdsPostState.StateShow)]
    [InlineData(2, 30, AdsPostState.StateCoolTime)]
    [InlineData(2, 601, AdsPostState.StateShow)]
    [InlineData(3, 3600, AdsPostState.StateComplete)]
    public void Adverts_pause_and_end_for_the_day(int seen, int secondsAgo, AdsPostState state)
    {
        SeeAdverts(seen, secondsAgo);
        // The cooldown is 10 minutes, or 600 seconds: after two adverts, 30 seconds is too soon
        // and 601 is enough. A third advert uses up the day's limit, so even an hour's wait brings
        // no more.
        Assert.Equal(state, lobby.GetAdsPostState());
    }

    [Fact]
    public void The_pause_between_adverts_tells_how_long_it_takes()
    {
        SeeAdverts(2, secondsAgo: 30);
        // The tolerance of five seconds allows for time that passes between setting the date and
        // reading the pause.
        Assert.Equal(600 - 30, lobby.GetAdsCoolTime(), 5.0);
    }

    void SeeAdverts(int seen, int secondsAgo)
    {
        hub.userData.DailyData.AdsCount = seen;
        hub.userData.AdsDate = now.AddSeconds(-secondsAgo);
        lobby.SetAdsState();
    }

    [Fact]
    public void A_new_day_brings_new_adverts()
    {
        ExpectMissingHall();
        hub.userData.DailyData.AdsCount = 3;
        hub.userData.AdsDate = now.AddHours(-1);
        Step();
        Assert.Equal(AdsPostState.StateComplete, lobby.GetAdsPostState());
        hub.userData.DailyData.AdsCount = 0;
        // The state is worked out again on this event; the count alone is reset, and the last
        // advert was an hour ago, well past the cooldown.
        NetworkManager.Screens.Publish(ScreenEvent.Limits);
        Assert.Equal(AdsPostState.StateShow, lobby.GetAdsPostState());
    }

    [Fact]
    public void Old_mails_leave_the_box_but_not_the_one_for_adverts()
    {
        ExpectMissingHall();
        hub.MailList =
        [
            new() { MailID = "old", ExpireDate = now.AddSeconds(-1) },
            new() { MailID = "old too", ExpireDate = now.AddSeconds(-9) },
            new()
            {
                MailID = "advert",
                ExpireDate = now.AddSeconds(-1),
                MailType = "ADMail",
            },
            new() { MailID = "new", ExpireDate = now.AddDays(1) },
        ];
        int told = 0;
        NetworkManager.Screens.Subscribe(ScreenEvent.Mails, lobby, () => told++);
        // Three seconds at 64 steps a second, enough for the lobby to look through the box.
        Step(3 * 64);
        Assert.Equal(["advert", "new"], hub.MailList.Select(static it => it.MailID));
        // Two mails go in the same sweep, and the screens hear of it once rather than once for
        // each mail.
        Assert.Equal(1, told);
    }

    /// <param name="hour">The hour of today.</param>
    /// <param name="taken">The hour at which the last gift was taken. That of yesterday noon is -12.</param>
    [Theory]
    [InlineData(11.9, -12, false)]
    [InlineData(12, -12, true)]
    [InlineData(13, 12.1, false)]
    [InlineData(13.9, -11.1, true)]
    [InlineData(14, -12, false)]
    [InlineData(20, 12.1, true)]
    public void A_gift_waits_in_the_hangar_at_its_hours_until_it_is_taken(double hour, double taken, bool isThere)
    {
        ExpectMissingHall();
        // The day after now, so that each tested hour falls well inside the ten days of the event.
        var today = now.Date.AddDays(1);
        hub.Clock = () => today.AddHours(hour);
        hub.userData.LoginTimeEventDate = today.AddHours(taken);
        // A window includes its first hour and excludes its last: there is a gift at 12 but none
        // at 14. Each window gives one gift a day, so one taken at 12.1 empties it at 13 but not
        // the next window at 20, and one taken yesterday at 12.9 doesn't count today.
        hub.m_LoginTimeEventData = new()
        {
            BeginDate = now.AddDays(-5),
            EndDate = now.AddDays(5),
            TimeList = [new() { BeginHour = 12, EndHour = 14 }, new() { BeginHour = 20, EndHour = 22 }],
        };
        Step(2 * 64);
        // A negative index means that no window has a gift to give.
        Assert.Equal(isThere, lobby.m_LoginTimeEvnetIndex >= 0);
    }
}
