/*
 * Checks from when until when events, their gifts and their marks are there for the client. Most
 * tests need no server: they put an event into the client's data, move the client's clock with
 * SetNow and ask whether the event is there. All share the times set in the constructor, and
 * AssertThere probes the edges of such a span and the days within it. The last tests log in and
 * look at the events that the server itself announces.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The times in which events and their gifts are available.</summary>
public sealed class EventTests : ServerTest
{
    // The times of an event: it begins with the next day, and its gifts can still be taken for two days after its end.
    readonly DateTime begin;
    readonly DateTime end;
    readonly DateTime endOfGifts;

    public EventTests()
    {
        begin = Tables.NextDay(Now);
        end = begin.AddDays(10);
        endOfGifts = begin.AddDays(12);
        // Every test starts one second before the event, on the day before it, so nothing runs
        // until a test moves the clock.
        SetNow(begin.AddSeconds(-1));
    }

    /// <summary>Sets the time that the client takes for that of the server.</summary>
    void SetNow(DateTime now) => (Hub.ServerTime, Hub.SetTime) = (now, DateTime.UtcNow);

    /// <summary>Checks that something is there from one time to another, and neither a second earlier nor later.</summary>
    void AssertThere(Func<bool> isThere, DateTime from, DateTime until)
    {
        Assert.False(IsThereAt(from.AddSeconds(-1)), "It is there too early.");
        // Each step is a day and a second, so the time of day shifts a little: an event of ten
        // days is probed at its start and last after 9 days and 9 seconds.
        for (var time = from; time < until; time = time.AddDays(1).AddSeconds(1))
            Assert.True(IsThereAt(time), $"It isn't there after {time - from}.");
        Assert.True(IsThereAt(until.AddSeconds(-1)), "It isn't there to its end.");
        // The very second of the end is left out here, because not all kinds treat it alike. Tests
        // for which it matters check it themselves.
        Assert.False(IsThereAt(until.AddSeconds(1)), "It is there too long.");

        bool IsThereAt(DateTime time)
        {
            // The clock is set before the question is asked, so isThere has to work out its answer
            // anew on each call.
            SetNow(time);
            return isThere();
        }
    }

    /// <summary>Whether an event of a kind runs, which the server announces now.</summary>
    static bool Runs<T>(EventDateTimeBase<T> kind, T announced)
        where T : P_EventBase
    {
        // Announced again on each call, so that the list is filled under the clock of the moment
        // that is being probed.
        kind.SetData([announced]);
        return kind.Running.Count > 0;
    }

    [Fact]
    public void Goods_are_on_sale_while_their_event_lasts()
    {
        var sale = new P_PickUpEventData
        {
            ShopRecordID = "5",
            BeginDate = begin,
            EndDate = end,
        };
        AssertThere(() => Runs(Tables.pickUpEvent, sale), begin, end);
    }

    [Fact]
    public void An_entry_of_the_event_list_is_there_while_its_event_lasts()
    {
        var entry = new P_EventShortcutData
        {
            Type = EventShortcutType.AttendType,
            Value = "1",
            BeginDate = begin,
            EndDate = end,
        };
        AssertThere(() => Runs(Tables.eventShortcutList, entry), begin, end);
    }

    [Fact]
    public void A_bonus_is_announced_until_the_second_in_which_it_ends()
    {
        var bonus = new P_HotTimeEventData
        {
            EventRecordID = $"{Tables.dataTimeEvent.dic.Keys.First()}",
            BeginDate = begin,
            EndDate = end,
        };
        AssertThere(IsAnnounced, begin, end);
        // At the end itself the bonus must already be gone, which AssertThere doesn't probe.
        SetNow(end);
        Assert.False(IsAnnounced());

        bool IsAnnounced()
        {
            Tables.hotTimeEvent.SetData([bonus]);
            return Tables.hotTimeEvent.IsLobbyEventLabel();
        }
    }

    [Fact]
    public void An_event_for_spending_is_there_until_its_gifts_end()
    {
        var spending = new P_ResourceEvent
        {
            ID = 1,
            GetRewardEnd = endOfGifts,
            BeginDate = begin,
            EndDate = end,
        };
        // The end of the gifts is what counts here, so the event must still run on the two days
        // after its EndDate.
        AssertThere(() => Runs(Tables.consumptionEvent, spending), begin, endOfGifts);
    }

    [Fact]
    public void The_stages_of_an_event_are_there_until_the_second_in_which_its_gifts_end()
    {
        Hub.dataEventStageRe = new()
        {
            EventID = "a",
            BeginDate = begin,
            EndDate = end,
            EndRewardDate = endOfGifts,
        };
        AssertThere(IsOpen, begin, endOfGifts);
        // The end is exclusive: the stages are there a second before it and over when it comes.
        SetNow(endOfGifts);
        Assert.False(IsOpen());

        static bool IsOpen() => !MenuSign.Of(BeforWindow.WindowsName.Lobby_EventStageGroup).IsOver;
    }

    /// <summary>Adds an event with missions, of which the first is done.</summary>
    P_MissionEventData AddMissions()
    {
        // The variable and the list hold the same object, so the progress set below is also what
        // the client sees in the user data.
        var running = Hub.userData.MissionEventList["m"] = Missions(begin, end, endOfGifts);
        running.MissionList[0].Count = 1000;
        return running;
    }

    [Fact]
    public void The_missions_of_an_event_pay_until_its_gifts_end()
    {
        var running = AddMissions();
        AssertThere(() => running.IsClaimable, begin, endOfGifts);
    }

    [Fact]
    public void The_red_dot_of_an_event_with_missions_is_there_until_its_gifts_end()
    {
        AddMissions();
        // The mark is asked for by the row of the event table. Missions gives its event the id of
        // the same row, which is how the two are matched.
        AssertThere(
            () => EventShortcutList.MarksOf(Row(EVENT_DATA_LIST.EVENT_TYPE.MissionType)).CanTake,
            begin,
            endOfGifts
        );
    }

    [Fact]
    public void The_gift_of_a_calendar_stays_from_its_time_on()
    {
        var row = Tables.dataAttend.m_Dic.Values.First();
        Hub.userData.AttendList[$"{row.Id}"] = new()
        {
            RecordID = $"{row.Id}",
            RewardRecordID = $"{row.RewardId}",
            NextReceiveDate = begin,
        };
        // The clock still stands one second before the gift is due.
        Assert.False(AttendCalendar.Due.Any());
        SetNow(begin.AddSeconds(1));
        Assert.True(AttendCalendar.Due.Any());
        // A gift that nobody takes doesn't lapse with its day.
        SetNow(begin.AddDays(1));
        Assert.True(AttendCalendar.Due.Any());
    }

    [Fact]
    public void An_event_that_was_looked_at_is_marked_again_on_the_next_day()
    {
        const EVENT_DATA_LIST.EVENT_TYPE Kind = EVENT_DATA_LIST.EVENT_TYPE.MissionType;
        var seen = new LocalEventListDailyResetAlramData();
        seen.Save(Kind);
        Assert.False(seen.IsAlram(Kind));
        // Only one second has passed since the event was looked at, but a new day has begun, and
        // it is the day that counts.
        SetNow(begin);
        Assert.True(seen.IsAlram(Kind));
        SetNow(begin.AddDays(1));
        Assert.True(seen.IsAlram(Kind));
    }

    [Fact]
    public void A_popup_that_was_sent_away_for_a_week_returns_on_the_seventh_day()
    {
        var popups = new LocalPopupOptionData();
        popups.PopupOptionResetSave(default, PopupOption.Week, isCheck: true);
        SetNow(begin);
        Assert.False(popups.IsShow(default));
        // Days are counted, not hours. The popup was sent away in the last second of day 0 and
        // begin opens day 1, so day 7 starts at begin plus 6 days.
        SetNow(begin.AddDays(6).AddSeconds(-1));
        Assert.False(popups.IsShow(default));
        SetNow(begin.AddDays(6));
        Assert.True(popups.IsShow(default));
    }

    /// <summary>There is a gift for each ten points up to 70.</summary>
    [Theory]
    [InlineData(9, 0, false)]
    [InlineData(10, 0, true)]
    [InlineData(10, 1, false)]
    [InlineData(60, 5, true)]
    [InlineData(60, 6, false)]
    public void An_event_is_marked_while_a_gift_for_its_points_can_be_taken(int points, int taken, bool isMarked)
    {
        SetNow(begin);
        var running = Missions(begin, end, endOfGifts);
        running.Gage = points;
        // The gifts need 10, 20 and so on up to 70 points, and the first ones are taken. With 60
        // points and 5 taken, the gift for 60 is still open; with 6 taken, the next one needs 70.
        // The mission has no progress, so only these gifts can set the mark.
        for (int i = 1; i <= 7; i++)
            running.GageRewardList.Add(new() { NeedGage = i * 10, Rewarded = i <= taken });
        Assert.Equal(isMarked, EventShortcutList.CanTake(running));
    }

    [Fact]
    public void An_event_without_an_end_for_its_gifts_leaves_the_usual_days_for_them()
    {
        int more = Tables.dataSystem.GetInt("EventDelayTime", 0);
        // An end of the gifts that equals the end of the event, or is missing, counts as not
        // given, and the usual days are added. Any later one is used as it stands.
        Assert.Equal(Now.AddDays(more), PLAY_DATA.EndOfRewards(Now, Now));
        Assert.Equal(Now.AddDays(more), PLAY_DATA.EndOfRewards(Now, default));
        Assert.Equal(Now.AddDays(9), PLAY_DATA.EndOfRewards(Now, Now.AddDays(9)));
    }

    [Fact]
    public void Seasons_of_a_month_end_when_the_first_day_of_the_next_begins()
    {
        var night = new DateTime(2027, 4, 1, 2, 0, 0, DateTimeKind.Utc);
        Server.Clock = () => night;
        LogIn();
        FetchLobby();
        var relief = Ask<S2C_PlanetSupportSystemData>(new C2S_PlanetSupportSystemData()).PlanetSupportSystemData!;
        // At 2:00 UTC on 1 April the game's day is still the last one of March. The next begins at
        // 4:00, so the season ends two hours from now and not a month later.
        Assert.Equal(night.AddHours(2), relief.SeasonEndDate);
        // Events begin with the player, so nobody comes on their last day.
        Assert.All(
            [Hub.dataEventStageRe!.EndDate, Hub.userData.MissionEventList.Values.Single().EndDate],
            it => Assert.True(it > night.AddDays(20))
        );
    }

    [Fact]
    public void Entries_of_the_event_list_have_a_picture_and_an_end()
    {
        LogInFarOn();
        FetchLobby();
        var told = new HashSet<string>();
        var rows = Tables
            .eventShortcutList.Running.Select(it => UIEventItemData.Of(it, told))
            .OfType<UIEventItemData>()
            .ToList();
        // Without this the checks below would pass on an empty list, as Of may give null and
        // OfType drops such entries.
        Assert.NotEmpty(rows);
        Assert.All(rows, static it => Assert.False(it.IsEnd));
        Assert.All(rows, static it => Assert.NotEmpty(it.ImageURL));
        // All are over some day.
        SetNow(Now.AddYears(20));
        // Entries without a time have no end that could pass, so they are left out.
        Assert.All(rows.Where(static it => it.HasTime), static it => Assert.True(it.IsEnd));
    }

    EVENT_DATA Row(EVENT_DATA_LIST.EVENT_TYPE type) => Tables.dataEvent.dic.Values.First(it => it.type == type);

    P_MissionEventData Missions(DateTime from, DateTime until, DateTime giftsUntil) =>
        new()
        {
            EventID = "m",
            EventRecordID = $"{Row(EVENT_DATA_LIST.EVENT_TYPE.MissionType).Id}",
            BeginDate = from,
            EndDate = until,
            EndRewardDate = giftsUntil,
            MissionList = [new() { RecordID = $"{Tables.dataEventMission.dic.Keys.First()}" }],
        };
}
