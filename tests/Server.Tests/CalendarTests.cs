using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Gifts for logging in: calendars, and gifts at certain hours.</summary>
public sealed class CalendarTests : ServerTest
{
    [Theory]
    [InlineData(1, false)]
    [InlineData(6, false)]
    [InlineData(7, true)]
    [InlineData(60, true)]
    public void Players_who_return_after_a_week_have_a_calendar_of_their_own(int away, bool isWelcomed)
    {
        Prepare(static _ => { }, away);
        LogIn();
        Assert.Equal(isWelcomed, Has(ATTEND_DATA_LIST.AttendCode.ReturnUser));
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    [InlineData(24, true)]
    [InlineData(25, false)]
    public void The_calendar_of_events_is_open_from_day_10_to_24(int after, bool isOpen)
    {
        Prepare(static _ => { }, after);
        LogIn();
        Assert.Equal(isOpen, Has(ATTEND_DATA_LIST.AttendCode.EventAttend));
    }

    [Fact]
    public void The_gift_of_each_hour_can_be_taken_once()
    {
        LogIn();
        Hub.SendLobby();
        Settle();
        var hours = Hub.m_LoginTimeEventData!.TimeList;
        foreach (var it in hours)
        {
            var begin = Now.Date.AddHours(it.BeginHour);
            Assert.Equal(
                (it.BeginHour, false, true, false),
                (it.BeginHour, IsThere(begin.AddSeconds(-1)), IsThere(begin), IsThere(begin.AddMinutes(5)))
            );
        }
        Assert.False(IsThere(Now.Date.AddHours(hours[^1].EndHour)));
        Assert.True(IsThere(Now.Date.AddDays(1).AddHours(hours[0].BeginHour)));

        bool IsThere(DateTime now)
        {
            Server.Clock = () => now;
            return Ask<S2C_LoginTimeEventReward>(new C2S_LoginTimeEventReward()) is { RewardedList.Count: > 0 };
        }
    }

    // The clock of the server is the world's, and noon comes to some players earlier than to others.
    [Theory]
    [InlineData("Asia/Dubai", 4)]
    [InlineData("America/Bogota", -5)]
    public void The_noon_gift_comes_at_noon_in_the_players_time_zone(string zone, int hoursAhead)
    {
        UseTimeZone(zone);
        LogIn();
        var noon = Now.Date.AddDays(1).AddHours(12 - hoursAhead);
        foreach (var (hours, isThere) in new[] { (-2, false), (0, true), (3, false) })
        {
            Server.Clock = () => noon.AddHours(hours);
            var reply = Ask<S2C_LoginTimeEventReward>(new C2S_LoginTimeEventReward());
            Assert.True(isThere == reply is { RewardedList.Count: > 0 }, $"{hours} hours after noon");
        }
    }

    bool Has(ATTEND_DATA_LIST.AttendCode kind) =>
        Hub.userData.AttendList.Values.Any(it => Tables.dataAttend.m_Dic[Utility.ToId(it.RecordID)].AttendCode == kind);
}
