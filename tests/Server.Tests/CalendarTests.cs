/*
 * Checks the calendars that an account gets at a login, and the gifts that can be taken at certain
 * hours of a day. Prepare makes an account of a given age in days, and Has looks for a kind of
 * calendar after the login. Gifts are tried with TakeGiftAt, which sets the clock and really takes
 * what is there, so the order of its calls is part of each test.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Gifts for logging in: calendars, and gifts at certain hours.</summary>
public sealed class CalendarTests : ServerTest
{
    /// <summary>
    /// The limit lies between 6 and 7 days away: the calendar is given from the seventh day on,
    /// with no upper end up to the 60 days tried here.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(6, false)]
    [InlineData(7, true)]
    [InlineData(60, true)]
    public void Players_who_return_after_a_week_have_a_calendar_of_their_own(int away, bool isWelcomed)
    {
        Prepare(static _ => { }, daysAgo: away);
        LogIn();
        Assert.Equal(isWelcomed, Has(ATTEND_DATA_LIST.AttendCode.ReturnUser));
    }

    /// <summary>
    /// Both ends are included: days 10 and 24 have the calendar, days 9 and 25 don't.
    /// </summary>
    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    [InlineData(24, true)]
    [InlineData(25, false)]
    public void The_calendar_of_events_is_open_from_day_10_to_24(int after, bool isOpen)
    {
        Prepare(static _ => { }, daysAgo: after);
        LogIn();
        Assert.Equal(isOpen, Has(ATTEND_DATA_LIST.AttendCode.EventAttend));
    }

    /// <summary>Whether there is a gift at a time. It is taken then.</summary>
    bool TakeGiftAt(DateTime now)
    {
        SetClock(now);
        // A refused request and an accepted one with an empty list both count as no gift.
        return TryAsk<S2C_LoginTimeEventReward>(new C2S_LoginTimeEventReward()) is { RewardedList.Count: > 0 };
    }

    [Fact]
    public void Each_gift_of_a_day_waits_for_its_hour_and_can_be_taken_once()
    {
        LogIn();
        // Fills Hub.m_LoginTimeEventData, from which the hours are read below.
        FetchLobby();
        foreach (var it in Hub.m_LoginTimeEventData!.TimeList)
        {
            var begin = Now.Date.AddHours(it.BeginHour);
            // Tries each gift one second before its hour, at the hour itself, and five minutes
            // after it was taken.
            Assert.False(TakeGiftAt(begin.AddSeconds(-1)), $"The gift of {it.BeginHour} o'clock comes too early.");
            Assert.True(TakeGiftAt(begin), $"There is no gift at {it.BeginHour} o'clock.");
            Assert.False(TakeGiftAt(begin.AddMinutes(5)), $"The gift of {it.BeginHour} o'clock comes twice.");
        }
    }

    [Fact]
    public void The_last_gift_of_a_day_ends_with_its_time_and_the_first_comes_again_on_the_next_day()
    {
        LogIn();
        FetchLobby();
        var hours = Hub.m_LoginTimeEventData!.TimeList;
        // The end hour no longer belongs to the time of a gift. Nothing was taken before, so only
        // the time can be the reason for a refusal.
        Assert.False(TakeGiftAt(Now.Date.AddHours(hours[^1].EndHour)));
        Assert.True(TakeGiftAt(Now.Date.AddDays(1).AddHours(hours[0].BeginHour)));
    }

    /// <summary>The clock of the server is the world's, and noon comes to some players earlier than to others.</summary>
    [Theory]
    [InlineData("Asia/Dubai", 4)]
    [InlineData("America/Bogota", -5)]
    public void The_noon_gift_comes_at_noon_in_the_players_time_zone(string zone, int hoursAhead)
    {
        UseTimeZone(zone);
        LogIn();
        // Noon on the next day in the world's time: 12 - 4 = 8 o'clock for Dubai, and 12 + 5 = 17
        // o'clock for Bogota.
        var noon = Now.Date.AddDays(1).AddHours(12 - hoursAhead);
        Assert.False(TakeGiftAt(noon.AddHours(-2)));
        Assert.True(TakeGiftAt(noon));
        Assert.False(TakeGiftAt(noon.AddHours(3)));
    }

    /// <summary>
    /// Entries in the account hold only the ID of a row, so the kind of calendar is looked up in
    /// the table of calendars.
    /// </summary>
    bool Has(ATTEND_DATA_LIST.AttendCode kind) =>
        Hub.userData.AttendList.Values.Any(it => Tables.dataAttend.m_Dic[Utility.ToId(it.RecordID)].AttendCode == kind);
}
