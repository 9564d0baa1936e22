/*
 * Tests how the server keeps time when its clock is right, goes back, or has run ahead by hours,
 * days or years. A typical test prepares or logs in an account at one time, moves the clock with
 * SetClock or restarts the server, logs in again and looks at what the account then holds. Now
 * stays the same throughout a test, so times are given as distances from it and not from the last
 * SetClock. The helpers LogInAfterABusyDay, BuyAt and LogInAfterTenYearsAhead build the common
 * histories, and the order of their steps is what is tested.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The beginning of days, and clocks that were wrong: afterwards all goes on as if they had been right.</summary>
public sealed class ClockTests : ServerTest
{
    // Calendars and quests by their ids in the game's tables.
    const string MonthsCalendar = "1";
    const string NewcomersCalendar = "2";
    const string StagesOfTheDay = "1001";
    const string DaysOfLogins = "2171";

    /// <summary>Logs in a player who has used up much on the day before.</summary>
    void LogInAfterABusyDay()
    {
        // The changes are made as of yesterday, so the login that follows is the first one of a
        // new day and has to renew fuel, purchases and quests.
        Prepare(
            static context =>
            {
                context.Pay(RewardType.PlayToken, 50);
                context.Data.DailyData.MoneyCharge = 5;
                context.Count(QUEST_DATA_LIST.CODE.StageClear, 3);
            },
            daysAgo: 1
        );
        LogIn();
    }

    [Fact]
    public void A_new_day_finds_the_tank_full_and_the_days_goods_and_quests_renewed()
    {
        LogInAfterABusyDay();
        Assert.Equal(60, Hub.userData.PlayToken);
        Assert.Equal(0, Hub.userData.DailyData.MoneyCharge);
        // Five purchases were noted for yesterday. That a new one is accepted shows that the
        // server, too, has dropped them, and not just the number that the client reads.
        AssertAccepted(new C2S_ChargeMoney());
        Assert.Equal(0, Hub.userData.QuestGroupData.QuestList[StagesOfTheDay].Count);
    }

    [Fact]
    public void The_gift_of_a_day_comes_once_in_a_letter()
    {
        LogInAfterABusyDay();
        var gift = new C2S_AttendReward { RecordID = MonthsCalendar };
        Assert.Equal(1, Ask<S2C_AttendReward>(gift).AttendList[MonthsCalendar].Index);
        // The same request again on the same day must be refused, and Single below fails if the
        // refused one has sent a second letter.
        AssertRefused(gift);
        var letter = Letters().Single();
        Assert.Equal(1000, letter.RewardList[0].Stack);
        // The letter tells of which day it is, from 0.
        Assert.Equal("0", letter.Extra);
    }

    [Fact]
    public void The_gifts_of_all_calendars_count_as_one_day()
    {
        LogInAfterABusyDay();
        AssertAccepted(new C2S_AttendReward { RecordID = MonthsCalendar });
        AssertAccepted(new C2S_AttendReward { RecordID = NewcomersCalendar });
        // Logs in again before the count is read, so that it comes with a fresh login. Two
        // calendars have paid by now, yet the quest must stand at 1.
        LogIn();
        Assert.Equal(1, Hub.userData.QuestGroupData.QuestList[DaysOfLogins].Count);
    }

    [Fact]
    public void A_day_ends_at_its_own_hour()
    {
        var begin = Now.Date.AddHours(Tables.dailyResetTime);
        // A day holds its first moment but not its last: one tick before the begin, the next day
        // is that begin, while at the begin itself it is already 24 hours off.
        Assert.Equal(begin, Tables.NextDay(begin.AddTicks(-1)));
        Assert.Equal(begin.AddDays(1), Tables.NextDay(begin));
        Assert.False(Tables.IsSameDay(begin.AddTicks(-1), begin));
        Assert.True(Tables.IsSameDay(begin, begin.AddHours(23.9)));
    }

    /// <summary>
    /// Buys credits at some hours, counted from the begin of a day, and returns each time how often they were bought on that day.
    /// The day's gift has to come with the first purchase, and only then.
    /// </summary>
    int[] BuyAt(double[] hours, bool logsInEachTime = true)
    {
        // Hour 0 is the begin of tomorrow's day, so a negative hour such as -0.25 lies a quarter
        // of an hour before it, by the calendar still in the day before.
        var begin = Now.Date.AddDays(1) + RequestContext.DayBegin;
        // New players get their first gift on their second day.
        SetClock(begin.AddDays(-2));
        LogIn();
        // The hours are worked through in the order given, which matters because each call moves
        // the clock and buys on top of the calls before.
        return [.. hours.Select(BuyAt)];

        int BuyAt(double hour)
        {
            SetClock(begin.AddHours(hour));
            // Without this login the purchase itself has to notice that a new day has begun.
            if (logsInEachTime)
                LogIn();
            int bought = Ask<S2C_ChargeMoney>(new C2S_ChargeMoney()).DailyMoneyCharge;
            // Asked after every purchase, also when it should be refused. A gift that comes on a
            // second purchase fails the test just as one that is missing on the first.
            bool hasGift = Accepts(new C2S_AttendReward { RecordID = MonthsCalendar });
            Assert.True(hasGift == (bought == 1), $"Purchase {bought} at {hour}: the day's gift is there: {hasGift}");
            return bought;
        }
    }

    /// <summary>
    /// The purchase at 0.25 opens the day. The one at -0.25 lies before the begin but counts as the
    /// second of the same day, 0.5 is the third, and at 24 the next day starts again with 1.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_day_begins_once_although_the_clock_goes_back_over_its_begin(bool logsInEachTime) =>
        Assert.Equal([1, 2, 3, 1], BuyAt([0.25, -0.25, 0.5, 24], logsInEachTime));

    /// <summary>
    /// Here the clock falls back by 9.5 hours, from 9 to -0.5. The day that was already opened goes
    /// on, so passing the begin again at 0.5 gives 3 and not 1.
    /// </summary>
    [Fact]
    public void A_day_begins_once_although_the_clock_had_a_wrong_time_zone() =>
        Assert.Equal([1, 2, 3, 1], BuyAt([9, -0.5, 0.5, 24]));

    /// <summary>
    /// From 22.5 to -0.5 the clock falls back by 23 hours, much more than in the test above. The
    /// purchase at -0.5 still counts as the second, but now 0.5 must open a new day.
    /// </summary>
    [Theory]
    [InlineData(22.5)]
    [InlineData(7 * 24 + 10)]
    public void A_day_begins_in_time_after_a_clock_that_was_a_day_or_a_week_ahead(double ahead) =>
        Assert.Equal([1, 2, 1], BuyAt([ahead, -0.5, 0.5]));

    /// <summary>
    /// 7 * 24 - 0.25 is 167.75 hours, in a later day, so that purchase is a first one. Back at 11
    /// the count goes on with 2: the return opens no further day and brings no further gift.
    /// </summary>
    [Fact]
    public void A_day_in_which_the_clock_was_a_week_ahead_for_a_while_goes_on_afterwards() =>
        Assert.Equal([1, 1, 2, 3], BuyAt([10, 7 * 24 - 0.25, 11, 12]));

    [Fact]
    public void Fuel_comes_back_also_when_the_clock_was_a_year_ahead()
    {
        const int Left = 10;
        const int InAnHour = 12;
        // Pays all but 10 of the fuel, on an account that is prepared as of 365 days from now. If
        // its dates stayed there, an hour at the right time would bring nothing; expected are 10 +
        // 12 = 22.
        Prepare(context => context.Pay(RewardType.PlayToken, context.Data.PlayToken - Left), daysAgo: -365);
        LogIn();
        SetClock(Now.AddHours(1));
        LogIn();
        Assert.Equal(Left + InAnHour, Hub.userData.PlayToken);
    }

    [Theory]
    [InlineData(1970)]
    [InlineData(2095)]
    public void A_machine_with_a_wrong_clock_can_play(int year)
    {
        SetClock(new DateTime(year, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        LogIn();
        FetchLobby();
        AssertAccepted(new C2S_StageStart { RecordID = $"{Ids.FirstStage}", ShipList = Squad("11") });
        Assert.Equal("", Box.Text);
    }

    /// <summary>Logs in while the clock is ten years ahead, and again when it has been put right.</summary>
    /// <param name="live">What the player does while the clock is ahead.</param>
    void LogInAfterTenYearsAhead(Action live)
    {
        // No SetClock leads back from here. The restart below puts the clock right, and the second
        // login is the one that meets an account from the future.
        SetClock(Now.AddYears(10));
        LogIn();
        live();
        RestartServer();
        LogIn();
    }

    [Fact]
    public void Dates_that_were_set_while_the_clock_was_ahead_are_put_back_with_it()
    {
        var past = Now.AddDays(-5);
        string ship = "";
        LogInAfterTenYearsAhead(() =>
        {
            ship = Hub.userData.FlagShip;
            Prepare(it =>
            {
                // Two dates are set relative to the wrong clock and one to the right one. Putting
                // the clock back by ten years has to leave three hours of the errand and move
                // AdsDate to Now, while CreateDate, already in the past, must stay as it is.
                it.Data.ShipList[ship].ScoutEndDate = Now.AddYears(10).AddHours(3);
                it.Data.AdsDate = Now.AddYears(10);
                it.Data.CreateDate = past;
            });
        });
        Assert.Equal(Now.AddHours(3), Hub.userData.ShipList[ship].ScoutEndDate);
        Assert.Equal(Now, Hub.userData.AdsDate);
        Assert.Equal(past, Hub.userData.CreateDate);
    }

    [Fact]
    public void Bought_goods_wait_without_an_end_also_after_the_clock_was_ahead()
    {
        // The letter is sent while the clock is ahead. Moving the account's dates back must not
        // turn its missing end into a real one.
        LogInAfterTenYearsAhead(() => Prepare(static it => it.Mail("Shop_Package")));
        Assert.False(MailBox.Expires(Letters().Single(static it => it.MailType == "Shop_Package")));
    }

    /// <summary>The length of a flight that was open meanwhile is unknown.</summary>
    [Fact]
    public void The_report_of_a_flight_that_began_while_the_clock_was_ahead_counts()
    {
        LogInAfterTenYearsAhead(() => StartFirstStage());
        AssertAccepted(FirstStageWon());
    }

    [Fact]
    public void Events_and_seasons_keep_their_ends_after_the_clock_was_days_ahead()
    {
        LogInFarOn();
        Hub.SendLobby();
        Hub.SendPlanetSupportStart("1", [1], SideType.LightSide, static () => { });
        Settle();
        // Read before the clock jumps, as the measure for the comparison at the end.
        var ends = Ends();
        SetClock(Now.AddDays(12));
        LogIn();
        RestartServer();
        // Logs in on two later days as well, since an end could also be moved by a login after the
        // first one.
        foreach (int day in new[] { 1, 2 })
        {
            SetClock(Now.AddDays(day));
            LogIn();
        }
        FetchLobby();
        Assert.Equal(ends, Ends());

        Dictionary<string, DateTime> Ends() =>
            new()
            {
                ["stages of the event"] = PLAY_DATA.ins.GetEventStageGroupData()!.EndDate,
                ["missions of the event"] = Hub.userData.MissionEventList.Values.Single().EndDate,
                ["calendar"] = Hub.userData.AttendList[MonthsCalendar].EndDate,
                ["gifts of the planet"] = Hub.userData.PlanetSupportData.PlanetList["1"].MiningEndDate,
            };
    }

    /// <param name="ahead">The hours by which the clock is ahead.</param>
    /// <param name="hour">The hour of the day at which it is put right.</param>
    [Theory]
    [InlineData(24, 12)]
    [InlineData(24, 2)]
    [InlineData(7 * 24, 12)]
    [InlineData(30 * 24, 12)]
    public void An_account_made_while_the_clock_was_ahead_has_the_same_events_as_one_of_today(int ahead, int hour)
    {
        // The first account is made ahead hours too late, its twin on day 0 of the loop with the
        // right clock. Both must then show the same plan on each of 30 days, so that events which
        // begin later are compared too.
        var today = Now.Date.AddHours(hour);
        SetClock(today.AddHours(ahead));
        LogIn();
        for (int day = 0; day < 30; day++)
        {
            SetClock(today.AddDays(day));
            Assert.Equal(PlanOf("twin"), PlanOf("me"));
        }

        string PlanOf(string id)
        {
            LogIn(id);
            var account = Hub.userData;
            return string.Join(
                '\n',
                [
                    $"relief {account.PlanetSupportData.SeasonNO}",
                    .. account.AttendList.Values.Select(static it => $"calendar {it.RecordID} {it.NextReceiveDate}"),
                    .. account.MissionEventList.Values.Select(static it =>
                        $"event {it.EventRecordID} {it.BeginDate} {it.EndRewardDate}"
                    ),
                ]
            );
        }
    }

    [Fact]
    public void No_event_runs_twice_after_the_clock_was_put_back_beyond_the_first_login()
    {
        // The account is made a minute after Now, so that the restart, which returns to Now, lands
        // before its first login.
        SetClock(Now.AddMinutes(1));
        LogIn();
        // Pretends that the account was last seen two days later, without playing through them.
        // The next login then finds a clock that seems to have been put back by about two days.
        Prepare(static it => it.Account.Seen = it.Now.AddDays(2));
        RestartServer();
        LogIn();
        SetClock(Now.AddDays(1));
        LogIn();
        Assert.Single(Hub.userData.MissionEventList);
    }

    /// <summary>One damaged date is no clock that was ahead, and costs neither its player nor the others their game.</summary>
    [Theory]
    [InlineData("9999-12-31")]
    [InlineData("0001-01-01")]
    public void An_impossible_date_in_an_account_locks_no_player_out(string date)
    {
        LogIn("other");
        // Moving dates back by the distance to the year 9999 would take a date of our time to
        // before the year 1, where DateTime throws an exception. Such a failure must stop neither
        // this player nor the other, who logs in first after the restart.
        Prepare(it => (it.Account.Seen, it.Data.AdsDate) = (DateTime.Parse(date), Now.AddHours(1)));
        RestartServer();
        LogIn("other");
        LogIn();
        AssertAccepted(new C2S_Name { Name = "Ann" });
    }
}
