using Vimra.Game;
using static Vimra.Game.UILobbyEventRewardItem.RewardState;

namespace Vimra.Server.Tests;

/// <summary>The times in which events, calendars and gifts run and call, and their ends.</summary>
public sealed class EventTests : ServerTest
{
    static readonly TimeSpan day = TimeSpan.FromDays(1);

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
    public void All_that_is_there_for_a_while_keeps_its_borders(Window window, params string[] moments)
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
                (sale.BeginDate, sale.EndDate) = (begin, end);
                return () => Look(Tables.pickUpEvent, sale);
            case Window.Entry:
                var entry = new P_EventShortcutData { Type = EventShortcutType.AttendType, Value = "1" };
                (entry.BeginDate, entry.EndDate) = (begin, end);
                return () => Look(Tables.eventShortcutList, entry);
            case Window.Spending:
                var spent = new P_ResourceEvent { ID = 1, GetRewardEnd = last };
                (spent.BeginDate, spent.EndDate) = (begin, end);
                return () => Look(Tables.consumptionEvent, spent);
            case Window.Bonus:
                var bonus = new P_HotTimeEventData { EventRecordID = $"{Tables.dataTimeEvent.dic.Keys.First()}" };
                (bonus.BeginDate, bonus.EndDate) = (begin, end);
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
                    : () => EventShortcutList.GetAlram(Row(EVENT_DATA_LIST.EVENT_TYPE.MissionType)).CanTake;
            case Window.Gift:
                var row = Tables.dataAttend.m_Dic.Values.First();
                Hub.userData.AttendList[$"{row.Id}"] = new()
                {
                    RecordID = $"{row.Id}",
                    RewardRecordID = $"{row.RewardId}",
                    NextReceiveDate = begin,
                };
                return static () => UIAttendRewardPupup.Due().Any();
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

    [Fact]
    public void Without_days_of_its_own_an_event_leaves_some_for_its_gifts()
    {
        int more = Tables.dataSystem.GetInt("EventDelayTime", 0);
        Assert.Equal(Now.AddDays(more), PLAY_DATA.EndOfRewards(Now, Now));
        Assert.Equal(Now.AddDays(more), PLAY_DATA.EndOfRewards(Now, default));
        Assert.Equal(Now.AddDays(9), PLAY_DATA.EndOfRewards(Now, Now.AddDays(9)));
    }

    [Fact]
    public void A_day_ends_at_its_own_hour()
    {
        var begin = Now.Date.AddHours(Tables.dailyResetTime);
        Assert.Equal(begin, Tables.NextDay(begin.AddTicks(-1)));
        Assert.Equal(begin + day, Tables.NextDay(begin));
        Assert.False(Tables.IsSameDay(begin.AddTicks(-1), begin));
        Assert.True(Tables.IsSameDay(begin, begin.AddHours(23.9)));
    }

    [Theory]
    [InlineData(9, 0, false)]
    [InlineData(10, 0, true)]
    [InlineData(10, 1, false)]
    [InlineData(60, 5, true)]
    [InlineData(60, 6, false)]
    public void Points_of_missions_call_at_each_step(int points, int taken, bool calls)
    {
        var running = Missions(Now, 1, 1);
        running.Gage = points;
        for (int i = 1; i <= 7; i++)
            running.GageRewardList.Add(new() { NeedGage = i * 10, Rewarded = i <= taken });
        Assert.Equal(calls, EventShortcutList.CanTake(running));
    }

    [Fact]
    public void Missions_pay_by_their_places_and_their_points_have_several_gifts()
    {
        Prepare(static context => context.Data.Level = 20);
        LogIn();
        var running = Hub.userData.MissionEventList.Values.Single();
        Assert.True(running.GageRewardList.Count > 1);
        var request = new C2S_MissionEventReward { MissionList = { [running.EventID] = [0] } };
        Assert.Null(Ask<S2C_MissionEventReward>(request));

        Server.Dispose();
        Prepare(static context =>
        {
            foreach (var it in context.Data.MissionEventList.Values.Single().MissionList)
                it.Count = 1000;
        });
        RestartServer();
        LogIn();
        running = Hub.userData.MissionEventList.Values.Single();
        // Gifts can still be taken when the missions have ended.
        Server.Clock = () => running.EndRewardDate.AddSeconds(-1);
        request.MissionList[running.EventID] = [.. Enumerable.Range(0, running.MissionList.Count)];
        var reply = Ask<S2C_MissionEventReward>(request)!;
        Assert.All(reply.MissionEventList.Single().MissionList, static it => Assert.True(it.Rewarded));
        Assert.Null(Ask<S2C_MissionEventReward>(request));
        for (int i = 0; i < running.GageRewardList.Count; i++)
        {
            var gift = new C2S_MissionEventGageReward { EventID = running.EventID, GageIndex = i };
            Assert.NotEmpty(Ask<S2C_MissionEventGageReward>(gift)!.RewardedList);
            Assert.Null(Ask<S2C_MissionEventGageReward>(gift));
        }
        Assert.Null(
            Ask<S2C_MissionEventGageReward>(
                new C2S_MissionEventGageReward { EventID = running.EventID, GageIndex = 99 }
            )
        );
    }

    [Fact]
    public void The_last_round_of_gifts_begins_anew()
    {
        LogInFarOn();
        Hub.SendLobby();
        Settle();
        var (state, group) = EventStageBoard.Now()!.Value;
        Assert.All(
            EventStageBoard.GiftsOf(group.RewardGroupIds[0]),
            it => Assert.Equal(none, EventStageBoard.StateOf(state, it))
        );
        Assert.Null(Collect(state, EventStageBoard.GiftsOf(state.RewardGroup)));
        Assert.DoesNotContain(Hub.systemMsgData, static it => !it.Floating);

        Server.Dispose();
        Prepare(static context => context.Account.EventStages!.EventPoint = 1000000);
        RestartServer();
        LogIn();
        Hub.SendLobby();
        Settle();
        state = EventStageBoard.Now()!.Value.State;
        // Whoever has gifts to take is told when the stages close.
        Assert.Equal(state.EndDate, Hub.systemMsgData.Single(static it => !it.Floating).BeginDate);
        int[] rounds = [.. group.RewardGroupIds, group.RewardGroupIds[^1]];
        foreach (int round in rounds)
        {
            Assert.Equal(round, state.RewardGroup);
            var gifts = EventStageBoard.GiftsOf(round);
            Assert.All(gifts, it => Assert.Equal(possible, EventStageBoard.StateOf(state, it)));
            int before = state.EventPoint;
            state = Collect(state, gifts)!.StageGroupData!;
            Assert.Equal(before - gifts.Max(static it => it.Con_EventPoint), state.EventPoint);
        }
        Assert.Equal(group.RewardGroupIds[^1], state.RewardGroup);
        Assert.Empty(state.RewardedList);
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(0, nameof(Result.SE_MaxEventTicket))]
    public void Tickets_of_an_event_are_sold_until_the_player_has_the_most(int room, string refusal)
    {
        int most = (int)Tables.dataSystem.GetMaxEventTicket();
        string id = "";
        Prepare(context =>
        {
            id = EventStageAnswers.Running(context)!.EventID;
            var request = new C2S_EventStageGroupData { EventID = id };
            EventStageAnswers.Answer(request, context).EventStageGroupData!.EventTicket = most - room;
        });
        LogInFarOn();
        long crystals = Hub.userData.Cash;
        Ask<S2C_ChargeEventTicket>(new C2S_ChargeEventTicket { EventID = id });
        Assert.Equal(refusal, Box.Text);
        Assert.Equal(room > 0, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Cash < crystals);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(6, false)]
    [InlineData(7, true)]
    [InlineData(60, true)]
    public void Who_comes_back_after_a_week_is_welcomed(int away, bool isWelcomed)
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
    public void Events_have_a_calendar_of_their_own_for_a_while(int after, bool isOpen)
    {
        Prepare(static _ => { }, after);
        LogIn();
        Assert.Equal(isOpen, Has(ATTEND_DATA_LIST.AttendCode.EventAttend));
    }

    [Theory]
    [InlineData(13, false)]
    [InlineData(14, true)]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void For_a_week_the_shop_has_more_than_ever(int after, bool isOnSale)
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
    public void In_some_weeks_case_points_buy_more(int after, int group)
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

    [Fact]
    public void At_some_hours_of_the_day_a_gift_waits_once()
    {
        LogIn();
        Hub.SendLobby();
        Settle();
        var hours = Hub.m_LoginTimeEventData!.TimeList;
        foreach (var it in hours)
        {
            var begin = Now.Date.AddHours(it.BeginHour);
            Assert.Null(Take(begin.AddSeconds(-1)));
            Assert.NotEmpty(Take(begin)!.RewardedList);
            Assert.Null(Take(begin.AddMinutes(5)));
        }
        Assert.Null(Take(Now.Date.AddHours(hours[^1].EndHour)));
        Assert.NotNull(Take(Now.Date.AddDays(1).AddHours(hours[0].BeginHour)));

        S2C_LoginTimeEventReward? Take(DateTime now)
        {
            Server.Clock = () => now;
            return Ask<S2C_LoginTimeEventReward>(new C2S_LoginTimeEventReward());
        }
    }

    // The clock of the server is the world's, and noon comes to some players earlier than to others.
    [Theory]
    [InlineData("Asia/Dubai", 4)]
    [InlineData("America/Bogota", -5)]
    public void The_gift_of_noon_waits_at_the_players_own_noon(string zone, int hoursAhead)
    {
        string? home = Environment.GetEnvironmentVariable("TZ");
        try
        {
            SetZone(zone);
            LogIn();
            var noon = Now.Date.AddDays(1).AddHours(12 - hoursAhead);
            foreach (var (hours, isThere) in new[] { (-2, false), (0, true), (3, false) })
            {
                Server.Clock = () => noon.AddHours(hours);
                Assert.Equal(
                    isThere,
                    Ask<S2C_LoginTimeEventReward>(new C2S_LoginTimeEventReward()) is { RewardedList.Count: > 0 }
                );
            }
        }
        finally
        {
            SetZone(home);
        }

        static void SetZone(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Fact]
    public void Spent_fuel_comes_back()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, 250));
        LogIn();
        Hub.SendLobby();
        Settle();
        var running = Tables.consumptionEvent.Running.Single();
        var request = new C2S_ResEventReward { ID = running.ID, Personal = true };
        for (int left = 250 - running.Personal.PerCnt; left >= 0; left -= running.Personal.PerCnt)
        {
            var reply = Ask<S2C_ResEventReward>(request)!;
            Assert.Equal(running.Personal.Base!.Stack, reply.RewardList.Single().Stack);
            Tables.consumptionEvent.SetData(reply.ID, reply);
            Assert.Equal(left, Tables.consumptionEvent.GetInfo(running.ID)!.CurCntPersonal);
        }
        Assert.Null(Ask<S2C_ResEventReward>(request));
        request.Personal = false;
        Assert.Null(Ask<S2C_ResEventReward>(request));
        Assert.Null(Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 99 }));
        Assert.Equal(Hub.userData.Name, Ask<S2C_ResEvent>(new C2S_ResEvent { ID = running.ID })!.Chart[0].Name);
    }

    [Fact]
    public void What_all_have_spent_together_pays_each_of_them()
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            context.Count(QUEST_DATA_LIST.CODE.PTConsume, 5_000);
            var other = context.Of(context.FindAccount(bea)!);
            other.Count(QUEST_DATA_LIST.CODE.PTConsume, 10_000);
            context.Keep(other.Account);
        });
        RestartServer();
        foreach (string player in new[] { "me", "bea" })
        {
            LogIn(player);
            Hub.SendLobby();
            Settle();
            var running = Tables.consumptionEvent.Running.Single();
            var take = new C2S_ResEventReward { ID = running.ID };
            Assert.Equal(running.Total.Base!.Stack, Ask<S2C_ResEventReward>(take)!.RewardList.Single().Stack);
            Assert.Null(Ask<S2C_ResEventReward>(take));
        }
        // The common progress doesn't go back when the next event of one of them begins.
        Prepare(context =>
        {
            var other = context.FindAccount(bea)!;
            other.Spent = null;
            context.Keep(other);
        });
        RestartServer();
        LogIn();
        var spent = Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 1 })!.Data!;
        Assert.Equal(0, spent.CntTotal - spent.PreRewardTotal);
    }

    [Fact]
    public void Spent_fuel_has_a_mark_from_the_level_that_opens_its_event()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, 250));
        LogIn();
        Hub.SendLobby();
        Settle();
        int id = Tables.consumptionEvent.Running.Single().ID;
        Tables.consumptionEvent.SetData(id, Ask<S2C_ResEvent>(new C2S_ResEvent { ID = id })!.Data!);
        Assert.False(EventShortcutList.GetAlram(Row(EVENT_DATA_LIST.EVENT_TYPE.ConsumeType)).CanTake);
        Hub.userData.Level = Tables.LevelThatOpens(UNLOCK_CONTENTS.ZentriteEvent);
        Assert.True(EventShortcutList.GetAlram(Row(EVENT_DATA_LIST.EVENT_TYPE.ConsumeType)).CanTake);
    }

    [Fact]
    public void Spent_fuel_counts_for_its_day_and_for_the_whole_event()
    {
        int cost = Tables.dataStage.dic[111001].NeedPlayToken;
        LogIn();
        foreach (var (day, today, all) in new[] { (0, 1, 1), (0, 2, 2), (1, 1, 3) })
        {
            Server.Clock = () => Now.AddDays(day);
            Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") });
            Ask<S2C_StageEnd>(new C2S_StageEnd { RecordID = "111001", playTime = 20 });
            var spent = Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 1 })!.Data!;
            Assert.Equal((today * cost, all * cost), (spent.CntPerDay, spent.CntPeriod));
        }
    }

    [Fact]
    public void Cases_of_spent_fuel_can_be_opened_until_the_next_event_begins()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.PTConsume, 250), daysAgo: 26);
        LogIn();
        var request = new C2S_ResEventReward { ID = 1, Personal = true };
        Assert.NotNull(Ask<S2C_ResEventReward>(request));
        // Fuel doesn't count any more.
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") });
        Ask<S2C_StageEnd>(new C2S_StageEnd { RecordID = "111001", playTime = 20 });
        var spent = Ask<S2C_ResEvent>(new C2S_ResEvent { ID = 1 })!.Data!;
        Assert.Equal((250, 150), (spent.CntPeriod, spent.CntPeriod - spent.PreReward));
        Server.Clock = () => Now.AddDays(2);
        Assert.Null(Ask<S2C_ResEventReward>(request));
    }

    [Fact]
    public void The_list_leads_to_what_is_open()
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

    [Fact]
    public void Quests_stand_in_the_order_of_what_can_be_done_with_them()
    {
        var all = Hub.userData.QuestGroupData.QuestList;
        QUEST_DATA[] daily = [.. Tables.dataQuest.dic.Values.Where(static it => it.QuestType == (int)QuestType.Daily)];
        Add(daily[0], isRewarded: true);
        Add(daily[1], 0);
        Add(daily[3]);
        Add(daily[2]);
        // A quest that these tables don't have.
        all["99999"] = new() { RecordID = "99999" };
        Assert.Equal(
            new[] { daily[2], daily[3], daily[1], daily[0] }.Select(static it => $"{it.Id}"),
            QuestBook.List(QuestType.Daily).Select(static it => it.RecordID)
        );
        Assert.True(QuestBook.HasNews(QuestType.Daily));
        all[$"{daily[2].Id}"].Rewarded = all[$"{daily[3].Id}"].Rewarded = true;
        Assert.False(QuestBook.HasNews(QuestType.Daily));

        // In a chain, steps that lie behind count as collected.
        var second = Tables.dataQuest.dic.Values.First(static it => it is { GroupId: > 0, GroupDepth: 1 });
        Add(second, 0);
        var chain = QuestBook.List(QuestType.Achievement);
        Assert.Equal([false, true], chain.Select(static it => it.Rewarded));
        Assert.Equal($"{second.Id}", chain[0].RecordID);

        void Add(QUEST_DATA row, int? count = null, bool isRewarded = false) =>
            all[$"{row.Id}"] = new()
            {
                RecordID = $"{row.Id}",
                Count = count ?? row.QuestCount,
                Rewarded = isRewarded,
            };
    }

    [Fact]
    public void Gifts_for_power_are_taken_one_after_the_other()
    {
        var steps = PowerRoad.StepsOf(SideType.LightSide).ToList();
        Assert.Null(PowerRoad.Next(SideType.LightSide));
        Hub.userData.BoardData.Light[(int)BoardType.MaxAP] = (long)steps[1].AP << 36;
        Assert.Equal(steps[0], PowerRoad.Next(SideType.LightSide));
        Hub.userData.APRewardData.SetLastReward(SideType.LightSide, $"{steps[0].Id}");
        Assert.Equal(steps[1], PowerRoad.Next(SideType.LightSide));
        Hub.userData.APRewardData.SetLastReward(SideType.LightSide, $"{steps[1].Id}");
        Assert.Null(PowerRoad.Next(SideType.LightSide));
        Assert.Null(PowerRoad.Next(SideType.DarkSide));
    }

    [Fact]
    public void An_event_takes_tickets_and_pays_for_points()
    {
        LogInFarOn();
        Hub.SendLobby();
        Settle();
        var (id, state) = Tables.dicEventStageGroupData.Single();
        Assert.Equal(5, state.EventTicket);
        var start = new C2S_EventStageStart
        {
            EventID = id,
            RecordID = "4101",
            ShipList = Squad("11"),
        };
        Assert.NotNull(Ask<S2C_EventStageStart>(start));
        var end = Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
            }
        )!;
        // The event prefers some ships, and a defeat costs its ticket, too.
        Assert.Equal((40, 8, 4), (end.AddEventPoint, end.AddBonusEventPoint, TicketsAfter(end)));
        Ask<S2C_EventStageStart>(start);
        var lost = Ask<S2C_EventStageEnd>(new C2S_EventStageEnd { EventID = id, RecordID = "4101" })!;
        Assert.Equal((0, 3), (lost.AddEventPoint, TicketsAfter(lost)));
        var reward = new C2S_EventStageGroupReward { EventID = id, RewardRecordIDList = ["1"] };
        Assert.Null(Ask<S2C_EventStageGroupReward>(reward));
        Assert.Equal(nameof(Result.SE_ShortEventPoint), Box.Text);

        // In the last days, when gifts can still be taken, nobody flies any more, and tickets are of no use.
        var tickets = new C2S_ChargeEventTicket { EventID = id };
        Assert.NotNull(Ask<S2C_ChargeEventTicket>(tickets));
        Server.Clock = () => state.EndDate.AddSeconds(1);
        foreach (object request in new object[] { start, tickets })
        {
            Box.Text = "";
            Assert.Null(Ask<object>(request));
            Assert.Equal(nameof(Result.SE_MismatchEventStage), Box.Text);
        }

        static int TicketsAfter(S2C_EventStageEnd end) => Json.Read<EventTicketReward>(end.Pay!.Object).EventTicket;
    }

    [Theory]
    [InlineData(2, 2, "")]
    [InlineData(2, 1, nameof(Result.SE_ShortEventTicket))]
    [InlineData(1, 2, nameof(Result.SE_MaxStagePlay))]
    public void Two_quick_flights_of_an_event_take_two_tickets_and_entries_and_bring_the_points_of_both(
        int entries,
        int tickets,
        string refusal
    )
    {
        var stage = Tables.dataEventStage.dic[4101];
        string id = "";
        Prepare(context =>
        {
            context.Data.Level = 20;
            id = EventStageAnswers.Running(context)!.EventID;
            var running = EventStageAnswers
                .Answer(new C2S_EventStageGroupData { EventID = id }, context)
                .EventStageGroupData!;
            (running.EventTicket, running.NextEventTicketTime) = (tickets, context.Now.AddHours(1));
            var flown = RequestContext.StateOf(running.StageList, stage);
            (flown.Clear, flown.MissionList) = (true, [.. flown.MissionList.Select(static _ => true)]);
        });
        LogIn();
        var skip = new C2S_EventStageSkip
        {
            EventID = id,
            RecordID = "4101",
            ShipList = ["11"],
            Count = 2,
        };
        if (entries < 2)
            stage.EnterCount = entries;
        var reply = Ask<S2C_EventStageSkip>(skip);
        Assert.Equal((refusal, refusal == ""), (Box.Text, reply is not null));
        if (reply is null)
            return;
        // The event prefers some ships.
        int more = Tables.dataEventStageShipBonus.GetShipBonusRecordId(1, 11);
        Assert.Equal(
            (2 * stage.EventPoint, 2 * stage.EventPoint * more / 100),
            (reply.AddEventPoint, reply.AddBonusEventPoint)
        );
        var now = Ask<S2C_EventStageGroupData>(new C2S_EventStageGroupData { EventID = id })!.EventStageGroupData!;
        Assert.Equal((tickets - 2, reply.AddEventPoint + reply.AddBonusEventPoint), (now.EventTicket, now.EventPoint));
    }

    [Fact]
    public void The_stages_of_an_event_open_one_after_the_other()
    {
        LogInFarOn();
        Hub.SendLobby();
        Settle();
        string id = Tables.dicEventStageGroupData.Keys.Single();
        Assert.Equal([true, false], new[] { "4101", "4102" }.Select(CanFly));
        Ask<S2C_EventStageStart>(Start("4101"));
        Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
            }
        );
        Assert.True(CanFly("4102"));

        bool CanFly(string stage) => Ask<S2C_EventStageStart>(Start(stage)) is not null;

        C2S_EventStageStart Start(string stage) =>
            new()
            {
                EventID = id,
                RecordID = stage,
                ShipList = Squad("11"),
            };
    }

    [Fact]
    public void An_event_of_a_week_runs_beside_the_long_one_with_missions_of_its_own()
    {
        LogIn();
        var first = Hub.userData.MissionEventList.Values.Single();
        Server.Clock = () => Now.AddDays(8);
        LogIn();
        var second = Hub.userData.MissionEventList.Values.Single(it => it.EventID != first.EventID);
        Assert.Empty(
            first.MissionList.IntersectBy(second.MissionList.Select(static it => it.RecordID), static it => it.RecordID)
        );
        Assert.NotEmpty(second.GageRewardList);
        Server.Clock = () => Now.AddDays(18);
        LogIn();
        Assert.Equal(first.EventID, Hub.userData.MissionEventList.Values.Single().EventID);
    }

    [Theory]
    [InlineData(-2, 1)]
    [InlineData(0, 0)]
    public void Missions_count_a_flight_that_began_before_their_event_ended(int minutes, int counted)
    {
        LogIn();
        var end = Hub.userData.MissionEventList.Values.Single().EndDate;
        Server.Clock = () => end.AddMinutes(minutes);
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") });
        Server.Clock = () => end.AddMinutes(minutes + 4);
        Ask<S2C_StageEnd>(
            new C2S_StageEnd
            {
                RecordID = "111001",
                Clear = true,
                playTime = 100,
            }
        );
        Assert.Equal(counted, Hub.userData.MissionEventList.Values.Single().MissionList[0].Count);
    }

    [Fact]
    public void What_runs_for_a_month_ends_when_the_first_day_of_the_next_begins()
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

    S2C_EventStageGroupReward? Collect(P_EventStageGroupData state, List<EVENT_STAGE_REWARD_DATA> gifts) =>
        Ask<S2C_EventStageGroupReward>(
            new C2S_EventStageGroupReward
            {
                EventID = state.EventID,
                RewardRecordIDList = [.. gifts.Select(static it => $"{it.Id}")],
            }
        );

    bool Has(ATTEND_DATA_LIST.AttendCode kind) =>
        Hub.userData.AttendList.Values.Any(it => Tables.dataAttend.m_Dic[Utility.ToId(it.RecordID)].AttendCode == kind);
}
