using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The times in which events and gifts are available, and the list of events.</summary>
public sealed class EventTests : ServerTest
{
    /// <summary>Things that are there for a while.</summary>
    public enum Window
    {
        /// <summary>Goods that are on sale in an event.</summary>
        Sale,

        /// <summary>An entry of the event list.</summary>
        Entry,

        /// <summary>An event that lasts ten days, and two more for what it has brought: its screens, and its red dot.</summary>
        Missions,
        MissionDot,
        Stages,
        Spending,

        /// <summary>A bonus.</summary>
        Bonus,

        /// <summary>The gift of a calendar.</summary>
        Gift,

        /// <summary>
        /// The mark on what has been looked at a second before a new day, and a popup that was sent away for a week then.
        /// </summary>
        Unseen,
        Popup,
    }

    [Theory]
    // Seconds from a new day, then days: around its beginning, its end, and the end of the time to collect in.
    [InlineData(Window.Sale, "-1 no", "0 yes", "864000 - 1 yes", "864000 + 1 no")]
    [InlineData(Window.Entry, "-1 no", "0 yes", "864000 - 1 yes", "864000 + 1 no")]
    [InlineData(Window.Bonus, "-1 no", "0 yes", "864000 - 1 yes", "864000 no")]
    [InlineData(Window.Missions, "-1 no", "0 yes", "864000 + 1 yes", "1036800 - 1 yes", "1036800 + 1 no")]
    [InlineData(Window.MissionDot, "-1 no", "0 yes", "864000 + 1 yes", "1036800 - 1 yes", "1036800 + 1 no")]
    [InlineData(Window.Stages, "-1 no", "0 yes", "864000 + 1 yes", "1036800 - 1 yes", "1036800 no")]
    [InlineData(Window.Spending, "-1 no", "0 yes", "864000 + 1 yes", "1036800 - 1 yes", "1036800 + 1 no")]
    [InlineData(Window.Gift, "-1 no", "1 yes", "86400 yes")]
    [InlineData(Window.Unseen, "-1 no", "0 yes", "86400 yes")]
    [InlineData(Window.Popup, "0 no", "518400 - 1 no", "518400 yes")]
    public void Events_and_gifts_are_available_exactly_in_their_time(Window window, params string[] moments)
    {
        var begin = Tables.NextDay(Now);
        SetNow(begin.AddSeconds(-1));
        var isThere = Open(window, begin);
        foreach (string moment in moments)
        {
            string[] words = moment.Split(' ');
            int seconds = int.Parse(words[0]) + (words.Length > 2 ? int.Parse(words[1] + words[2]) : 0);
            SetNow(begin.AddSeconds(seconds));
            Assert.True(isThere() == (words[^1] == "yes"), $"{window} at {moment}");
        }
    }

    Func<bool> Open(Window window, DateTime begin)
    {
        DateTime end = begin.AddDays(10),
            last = begin.AddDays(12);
        switch (window)
        {
            case Window.Sale:
                var sale = new P_PickUpEventData { ShopRecordID = "5" };
                sale.BeginDate = begin;
                sale.EndDate = end;
                return () => Look(Tables.pickUpEvent, sale);
            case Window.Entry:
                var entry = new P_EventShortcutData { Type = EventShortcutType.AttendType, Value = "1" };
                entry.BeginDate = begin;
                entry.EndDate = end;
                return () => Look(Tables.eventShortcutList, entry);
            case Window.Spending:
                var spent = new P_ResourceEvent { ID = 1, GetRewardEnd = last };
                spent.BeginDate = begin;
                spent.EndDate = end;
                return () => Look(Tables.consumptionEvent, spent);
            case Window.Bonus:
                var bonus = new P_HotTimeEventData { EventRecordID = $"{Tables.dataTimeEvent.dic.Keys.First()}" };
                bonus.BeginDate = begin;
                bonus.EndDate = end;
                return () =>
                {
                    Tables.hotTimeEvent.SetData([bonus]);
                    return Tables.hotTimeEvent.IsLobbyEventLabel();
                };
            case Window.Stages:
                Hub.dataEventStageRe = new()
                {
                    EventID = "a",
                    BeginDate = begin,
                    EndDate = end,
                    EndRewardDate = last,
                };
                return static () => !MenuSign.Of(BeforWindow.WindowsName.Lobby_EventStageGroup).IsOver;
            case Window.Missions or Window.MissionDot:
                var running = Hub.userData.MissionEventList["m"] = Missions(begin, 10, rewardDays: 12);
                running.MissionList[0].Count = 1000;
                return window == Window.Missions
                    ? () => running.IsClaimable
                    : () => EventShortcutList.MarksOf(Row(EVENT_DATA_LIST.EVENT_TYPE.MissionType)).CanTake;
            case Window.Gift:
                var row = Tables.dataAttend.m_Dic.Values.First();
                Hub.userData.AttendList[$"{row.Id}"] = new()
                {
                    RecordID = $"{row.Id}",
                    RewardRecordID = $"{row.RewardId}",
                    NextReceiveDate = begin,
                };
                return static () => AttendCalendar.Due.Any();
            case Window.Unseen:
                var seen = new LocalEventListDailyResetAlramData();
                seen.Save(EVENT_DATA_LIST.EVENT_TYPE.MissionType);
                return () => seen.IsAlram(EVENT_DATA_LIST.EVENT_TYPE.MissionType);
            default:
                var popups = new LocalPopupOptionData();
                popups.PopupOptionResetSave(default, PopupOption.Week, isCheck: true);
                return () => popups.IsShow(default);
        }

        static bool Look<T>(EventDateTimeBase<T> events, T told)
            where T : P_EventBase
        {
            events.SetData([told]);
            return events.Running.Count > 0;
        }
    }

    [Theory]
    [InlineData(9, 0, false)]
    [InlineData(10, 0, true)]
    [InlineData(10, 1, false)]
    [InlineData(60, 5, true)]
    [InlineData(60, 6, false)]
    public void An_event_is_marked_while_a_gift_for_its_points_can_be_taken(int points, int taken, bool calls)
    {
        var running = Missions(Now, 1, 1);
        running.Gage = points;
        for (int i = 1; i <= 7; i++)
            running.GageRewardList.Add(new() { NeedGage = i * 10, Rewarded = i <= taken });
        Assert.Equal(calls, EventShortcutList.CanTake(running));
    }

    [Fact]
    public void An_event_without_an_end_for_its_gifts_leaves_the_usual_days_for_them()
    {
        int more = Tables.dataSystem.GetInt("EventDelayTime", 0);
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
        Hub.SendLobby();
        Settle();
        var relief = Ask<S2C_PlanetSupportSystemData>(new C2S_PlanetSupportSystemData())!.PlanetSupportSystemData!;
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
        Hub.SendLobby();
        Settle();
        var told = new HashSet<string>();
        var rows = Tables
            .eventShortcutList.Running.Select(it => UIEventItemData.Of(it, told))
            .OfType<UIEventItemData>()
            .ToList();
        Assert.NotEmpty(rows);
        Assert.All(rows, static it => Assert.False(it.IsEnd));
        Assert.All(rows, static it => Assert.NotEmpty(it.ImageURL));
        // All are over some day.
        SetNow(Now.AddYears(20));
        Assert.All(rows.Where(static it => it.HasTime), static it => Assert.True(it.IsEnd));
    }

    [Theory]
    [InlineData(13, false)]
    [InlineData(14, true)]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void An_additional_case_is_on_sale_in_a_players_third_week(int after, bool isOnSale)
    {
        Prepare(static context => (context.Data.Level, context.Data.Cash) = (20, 2000), after);
        LogIn();
        Hub.SendLobby();
        Settle();
        var row = Row(EVENT_DATA_LIST.EVENT_TYPE.PickUPType);
        Assert.Equal(isOnSale, Tables.pickUpEvent.IsPickUp(row.TypeValue));
        Assert.Equal(isOnSale, Tables.eventShortcutList.GetEventDatas(row.type).Contains(row));
        // Ten of them bring a ticket for another one.
        var reply = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{row.TypeValue}", Count = 10 });
        int ticket = Tables.dataShop.dic[row.TypeValue].Change_10RecordId;
        Assert.Equal(isOnSale ? $"{ticket}" : null, reply?.RewardedList10.Single().RecordID);
    }

    [Theory]
    [InlineData(6, 0)]
    [InlineData(7, 1)]
    [InlineData(13, 1)]
    [InlineData(15, 0)]
    [InlineData(21, 2)]
    public void Case_points_buy_more_in_the_weeks_of_a_sale(int after, int group)
    {
        Prepare(static context => context.Data.GachaPoint = 1000, after);
        LogIn();
        Hub.SendLobby();
        Settle();
        Assert.Equal(group, Tables.mileageShopEvent.GetGroupID());
        var all = Tables.dataGachaShop;
        foreach (int it in new[] { 0, 1, 2 })
        {
            var reply = Ask<S2C_BuyGachaShop>(
                new C2S_BuyGachaShop { RecordID = $"{all.dicGroup[it][0].Id}", Count = 1 }
            );
            Assert.Equal(it == 0 || it == group, reply is not null);
        }
        // Each week has all that there usually is, and nothing is dearer.
        Assert.Equal(
            all.dicGroup[0].Select(static it => it.RecordId),
            all.dicGroup[group].Select(static it => it.RecordId)
        );
        Assert.All(
            all.dicGroup[0].Zip(all.dicGroup[group]),
            static it => Assert.InRange(it.Second.Cost * it.First.Stack, 1, it.First.Cost * it.Second.Stack)
        );
        Assert.Equal(group > 0, all.dicGroup[group].Exists(it => all.SaleOf(it) > 0));
    }

    void SetNow(DateTime now) => (Hub.ServerTime, Hub.SetTime) = (now, DateTime.UtcNow);

    EVENT_DATA Row(EVENT_DATA_LIST.EVENT_TYPE type) => Tables.dataEvent.dic.Values.First(it => it.type == type);

    P_MissionEventData Missions(DateTime begin, int days, int rewardDays) =>
        new()
        {
            EventID = "m",
            EventRecordID = $"{Row(EVENT_DATA_LIST.EVENT_TYPE.MissionType).Id}",
            BeginDate = begin,
            EndDate = begin.AddDays(days),
            EndRewardDate = begin.AddDays(rewardDays),
            MissionList = [new() { RecordID = $"{Tables.dataEventMission.dic.Keys.First()}" }],
        };
}
