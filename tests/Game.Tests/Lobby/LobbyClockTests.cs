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
        Tables["SystemValueData"] = "Id,Code,Value\n1,AdsMailGet,3\n2,AdsMailCoolTime,10\n";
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
        (hub.userData.DailyData.AdsCount, hub.userData.AdsDate) = (seen, now.AddSeconds(-secondsAgo));
        lobby.SetAdsState();
        Assert.Equal(state, lobby.GetAdsPostState());
        if (state == AdsPostState.StateCoolTime)
            Assert.Equal(570, lobby.GetAdsCoolTime(), 5.0);
    }

    [Fact]
    public void A_new_day_brings_new_adverts()
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        (hub.userData.DailyData.AdsCount, hub.userData.AdsDate) = (3, now.AddHours(-1));
        Step();
        Assert.Equal(AdsPostState.StateComplete, lobby.GetAdsPostState());
        hub.userData.DailyData.AdsCount = 0;
        NetworkManager.Screens.Tell(ScreenCall.Limits);
        Assert.Equal(AdsPostState.StateShow, lobby.GetAdsPostState());
    }

    [Fact]
    public void Old_mails_leave_the_box_but_not_the_one_for_adverts()
    {
        // The hangar is missing.
        ExpectedErrors = 2;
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
        NetworkManager.Screens.Join(ScreenCall.Mails, lobby, () => told++);
        Step(3 * 64);
        Assert.Equal(["advert", "new"], hub.MailList.Select(static it => it.MailID));
        Assert.Equal(1, told);
    }
}
