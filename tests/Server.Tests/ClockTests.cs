using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The beginning of days, and clocks that were wrong: afterwards all goes on as if they had been right.</summary>
public sealed class ClockTests : ServerTest
{
    [Fact]
    public void A_new_day_resets_fuel_purchases_and_quests_and_brings_a_gift()
    {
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
        var account = Hub.userData;
        Assert.Equal((60, 0), (account.PlayToken, account.DailyData.MoneyCharge));
        Assert.Equal(0, account.QuestGroupData.QuestList["1001"].Count);
        Assert.NotNull(Ask<S2C_ChargeMoney>(new C2S_ChargeMoney()));

        var gift = new C2S_AttendReward { RecordID = "1" };
        Assert.Equal(1, Ask<S2C_AttendReward>(gift)!.AttendList["1"].Index);
        Assert.Null(Ask<S2C_AttendReward>(gift));
        var letter = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        // The letter tells of which day it is, from 0.
        Assert.Equal((1000, "0"), (letter.RewardList[0].Stack, letter.Extra));
        // The gifts of all calendars are those of one day.
        Assert.NotNull(Ask<S2C_AttendReward>(new C2S_AttendReward { RecordID = "2" }));
        LogIn();
        Assert.Equal(1, Hub.userData.QuestGroupData.QuestList["2171"].Count);
    }

    [Fact]
    public void A_day_ends_at_its_own_hour()
    {
        var begin = Now.Date.AddHours(Tables.dailyResetTime);
        Assert.Equal(begin, Tables.NextDay(begin.AddTicks(-1)));
        Assert.Equal(begin.AddDays(1), Tables.NextDay(begin));
        Assert.False(Tables.IsSameDay(begin.AddTicks(-1), begin));
        Assert.True(Tables.IsSameDay(begin, begin.AddHours(23.9)));
    }

    // The cases give hours from the begin of a day, and how often each day's goods have been bought then. With the first of them
    // comes the day's gift.
    [Theory]
    [InlineData(false, new[] { 0.25, -0.25, 0.5, 24 }, new[] { 1, 2, 3, 1 })]
    [InlineData(true, new[] { 0.25, -0.25, 0.5, 24 }, new[] { 1, 2, 3, 1 })]
    // The clock had a wrong time zone.
    [InlineData(true, new[] { 9, -0.5, 0.5, 24 }, new[] { 1, 2, 3, 1 })]
    // The clock was a day ahead, or a week.
    [InlineData(true, new[] { 22.5, -0.5, 0.5 }, new[] { 1, 2, 1 })]
    [InlineData(true, new[] { 7 * 24 + 10, -0.25, 0.5 }, new[] { 1, 2, 1 })]
    [InlineData(true, new[] { 10, 7 * 24 - 0.25, 11, 12 }, new[] { 1, 1, 2, 3 })]
    public void A_day_begins_once_although_the_clock_goes_back(bool logsInEachTime, double[] hours, int[] bought)
    {
        var begin = Now.Date.AddDays(1).AddHours(Tables.dataSystem.GetValue("DailyResetTime"));
        // New players get their first gift on their second day.
        var time = begin.AddDays(-2);
        Server.Clock = () => time;
        LogIn();
        Assert.Equal(bought, hours.Select(BoughtAt));

        int BoughtAt(double hour)
        {
            time = begin.AddHours(hour);
            if (logsInEachTime)
                LogIn();
            int count = Ask<S2C_ChargeMoney>(new C2S_ChargeMoney())!.DailyMoneyCharge;
            Assert.Equal(count == 1, Ask<S2C_AttendReward>(new C2S_AttendReward { RecordID = "1" }) is not null);
            return count;
        }
    }

    [Fact]
    public void Fuel_comes_back_also_when_the_clock_was_a_year_ahead()
    {
        Prepare(static context => context.Pay(RewardType.PlayToken, 50), daysAgo: -365);
        LogIn();
        Server.Clock = static () => Now.AddHours(1);
        LogIn();
        Assert.Equal(22, Hub.userData.PlayToken);
    }

    [Theory]
    [InlineData(1970)]
    [InlineData(2095)]
    public void A_machine_with_a_wrong_clock_can_play(int year)
    {
        Server.Clock = () => new DateTime(year, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        LogIn();
        Hub.SendLobby();
        Settle();
        Assert.NotNull(StartFirstStage());
        Assert.Equal("", Box.Text);
    }

    [Fact]
    public void Dates_that_were_set_while_the_clock_was_ahead_are_put_back_with_it()
    {
        var (then, early) = (Now.AddYears(10), Now.AddDays(-5));
        Server.Clock = () => then;
        LogIn();
        string ship = Hub.userData.FlagShip;
        StartFirstStage();
        Prepare(it =>
        {
            it.Data.ShipList[ship].ScoutEndDate = then.AddHours(3);
            it.Data.AdsDate = then;
            it.Data.CreateDate = early;
            it.Mail("Shop_Package");
        });
        RestartServer();
        LogIn();
        var account = Hub.userData;
        Assert.Equal(
            (Now.AddHours(3), Now, early),
            (account.ShipList[ship].ScoutEndDate, account.AdsDate, account.CreateDate)
        );
        // Bought goods wait without an end.
        var mails = Ask<S2C_MailList>(new C2S_MailList())!.MailList;
        Assert.False(MailBox.Expires(mails.Single(static it => it.MailType == "Shop_Package")));
        // The length of a flight that was open meanwhile is unknown, so its report counts.
        var report = FirstStageWon();
        Assert.NotNull(Ask<S2C_StageEnd>(report));
    }

    [Fact]
    public void Events_and_seasons_keep_their_ends_after_the_clock_was_days_ahead()
    {
        LogInFarOn();
        Hub.SendLobby();
        Hub.SendPlanetSupportStart("1", [1], SideType.LightSide, static () => { });
        Settle();
        var ends = Ends();
        Server.Clock = () => Now.AddDays(12);
        LogIn();
        RestartServer();
        foreach (int day in new[] { 1, 2 })
        {
            Server.Clock = () => Now.AddDays(day);
            LogIn();
        }
        Hub.SendLobby();
        Settle();
        Assert.Equal(ends, Ends());

        (DateTime, DateTime, DateTime, DateTime) Ends() =>
            (
                PLAY_DATA.ins.GetEventStageGroupData()!.EndDate,
                Hub.userData.MissionEventList.Values.Single().EndDate,
                Hub.userData.AttendList["1"].EndDate,
                Hub.userData.PlanetSupportData.PlanetList["1"].MiningEndDate
            );
    }

    /// <summary>The cases give the hours by which the clock is ahead, and the hour at which it is put right.</summary>
    [Theory]
    [InlineData(24, 12)]
    [InlineData(24, 2)]
    [InlineData(7 * 24, 12)]
    [InlineData(30 * 24, 12)]
    public void An_account_made_while_the_clock_was_ahead_has_the_same_events_as_one_of_today(int ahead, int hour)
    {
        var time = Now.Date.AddHours(hour + ahead);
        Server.Clock = () => time;
        LogIn();
        time = Now.Date.AddHours(hour);
        for (int day = 0; day < 30; day++, time = time.AddDays(1))
            Assert.Equal(PlanOf("twin"), PlanOf("me"));

        string PlanOf(string id)
        {
            LogIn(id);
            var account = Hub.userData;
            return string.Join(
                '\n',
                [
                    $"{time} relief {account.PlanetSupportData.SeasonNO}",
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
        Server.Clock = () => Now.AddMinutes(1);
        LogIn();
        Prepare(static it => it.Account.Seen = it.Now.AddDays(2));
        RestartServer();
        LogIn();
        Server.Clock = () => Now.AddDays(1);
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
        Prepare(it => (it.Account.Seen, it.Data.AdsDate) = (DateTime.Parse(date), Now.AddHours(1)));
        RestartServer();
        LogIn("other");
        LogIn();
        Assert.NotNull(Ask<S2C_Name>(new C2S_Name { Name = "Ann" }));
    }
}
