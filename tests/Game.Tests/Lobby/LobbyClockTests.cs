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

    [Theory]
    [InlineData(0, 3600, AdsPostState.StateShow)]
    [InlineData(2, 30, AdsPostState.StateCoolTime)]
    [InlineData(2, 601, AdsPostState.StateShow)]
    [InlineData(3, 3600, AdsPostState.StateComplete)]
    public void Adverts_pause_and_end_for_the_day(int seen, int secondsAgo, AdsPostState state)
    {
        hub.userData.DailyData.AdsCount = seen;
        hub.userData.AdsDate = now.AddSeconds(-secondsAgo);
        lobby.SetAdsState();
        Assert.Equal(state, lobby.GetAdsPostState());
        if (state == AdsPostState.StateCoolTime)
            Assert.Equal(570, lobby.GetAdsCoolTime(), 5.0);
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
        Step(3 * 64);
        Assert.Equal(["advert", "new"], hub.MailList.Select(static it => it.MailID));
        Assert.Equal(1, told);
    }

    [Theory]
    // The hour now, and the one at which the last gift was taken: today, or the day before.
    [InlineData(11.9, -12, false)]
    [InlineData(12, -12, true)]
    [InlineData(13, 12.1, false)]
    [InlineData(13.9, -11.1, true)]
    [InlineData(14, -12, false)]
    [InlineData(20, 12.1, true)]
    public void A_gift_waits_in_the_hangar_at_its_hours_until_it_is_taken(double hour, double taken, bool isThere)
    {
        ExpectMissingHall();
        hub.ServerTime = now.Date.AddDays(1).AddHours(hour);
        hub.SetTime = DateTime.UtcNow;
        hub.userData.LoginTimeEventDate = now.Date.AddDays(1).AddHours(taken);
        hub.m_LoginTimeEventData = new()
        {
            BeginDate = now.AddDays(-5),
            EndDate = now.AddDays(5),
            TimeList = [new() { BeginHour = 12, EndHour = 14 }, new() { BeginHour = 20, EndHour = 22 }],
        };
        Step(2 * 64);
        Assert.Equal(isThere, lobby.m_LoginTimeEvnetIndex >= 0);
    }
}
