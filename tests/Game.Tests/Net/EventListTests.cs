namespace Vimra.Game.Tests;

public class EventListTests : NetTest
{
    readonly DateTime now = new(2030, 5, 5, 12, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void Goods_are_on_sale_from_their_first_second_to_their_last()
    {
        int told = 0;
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, Screen(), () => told++);
        Push(RenewalType.RenewalPickUpEventList, Sale(5, 0, 60), Sale(5, 0, 90), Sale(6, 30, 60), Sale(7, -60, -1));
        var sales = PLAY_DATA.ins.pickUpEvent;
        Assert.Equal([true, false, false], new[] { 5, 6, 7 }.Select(sales.IsPickUp));
        sales.UpdateData();
        Assert.Equal(1, told);

        Pass(30);
        Assert.True(sales.IsPickUp(6));
        Assert.Equal(2, told);
        Pass(61);
        Assert.Equal([true, false], new[] { 5, 6 }.Select(sales.IsPickUp));
        Pass(100);
        Assert.Empty(sales.Running);

        // An empty list doesn't end the sales that run.
        Push(RenewalType.RenewalPickUpEventList, Sale(8, 0, 900));
        Push<P_PickUpEventData>(RenewalType.RenewalPickUpEventList);
        Assert.True(sales.IsPickUp(8));

        void Pass(int seconds)
        {
            Hub.ServerTime = now.AddSeconds(seconds);
            Hub.SetTime = DateTime.UtcNow;
            sales.UpdateData();
        }
    }

    [Fact]
    public void A_spending_event_stays_until_its_rewards_end()
    {
        var running = new P_ResourceEvent { ID = 1, GetRewardEnd = now.AddDays(1) };
        running.BeginDate = now.AddDays(-2);
        running.EndDate = now.AddDays(-1);
        Push(RenewalType.RenewalResEventList, running);
        Assert.Single(PLAY_DATA.ins.consumptionEvent.Running);
    }

    [Fact]
    public void Spending_counts_on_while_other_events_begin_and_end()
    {
        var spent = PLAY_DATA.ins.consumptionEvent;
        Push(RenewalType.RenewalResEventList, Spending(1, -60, 600), Spending(2, 30, 60));
        spent.SetData(1, new P_ResEventData { CntPeriod = 250, PreReward = 100 });
        Pass(30);
        Assert.Equal(2, spent.Running.Count);
        Assert.Equal(1, spent.GetInfo(1)!.RewardCntPersonal);
        Pass(61);
        Assert.Single(spent.Running);
        Assert.Equal(150, spent.GetInfo(1)!.CurCntPersonal);
        // An event that is told anew is still the same one; with another beginning it is a new one.
        Push(RenewalType.RenewalResEventList, Spending(1, -60, 900));
        Assert.Equal(150, spent.GetInfo(1)!.CurCntPersonal);
        Push(RenewalType.RenewalResEventList, Spending(1, -10, 900));
        Assert.Equal(0, spent.GetInfo(1)!.CurCntPersonal);

        void Pass(int seconds)
        {
            Hub.ServerTime = now.AddSeconds(seconds);
            Hub.SetTime = DateTime.UtcNow;
            spent.UpdateData();
        }

        P_ResourceEvent Spending(int id, int begin, int end) =>
            new()
            {
                ID = id,
                BeginDate = now.AddSeconds(begin),
                EndDate = now.AddSeconds(end),
                Personal = { PerCnt = 100 },
            };
    }

    [Fact]
    public void A_way_to_a_finished_event_takes_the_entries_behind_it_along()
    {
        Tables["EventData"] = """
            Id,Type
            1,MissionType
            2,ReservationType
            3,ReservationType
            """;
        Tables["RaderData"] = """
            Id,RaderType,RaderCode1,RaderValue1
            10,2,EventMove,2
            11,2,MailMove,0
            """;
        PLAY_DATA.ins.dataEvent.Init();
        PLAY_DATA.ins.dataRader.Init();
        Hub.ExtraData.AlwaysEventHistory.Add("2");
        Push(
            RenewalType.RenewalEventShortcutList,
            Entry(9, EventShortcutType.None, rader: "10"),
            Entry(8, EventShortcutType.EventType, "1"),
            Entry(7, EventShortcutType.AttendType, "1"),
            Entry(6, EventShortcutType.None, rader: "11"),
            Entry(5, EventShortcutType.EventType, "3"),
            Entry(4, EventShortcutType.EventType, "2")
        );
        Assert.Equal([5, 6], PLAY_DATA.ins.eventShortcutList.Running.Select(static it => it.Order));
    }

    [Fact]
    public void An_entry_is_marked_while_something_of_it_waits_to_be_collected()
    {
        Tables["EventData"] = """
            Id,Type,TypeValue,RewardID
            2,ReservationType,0,1
            3,TimeRewardType,1,0
            """;
        Tables["EventRewardData"] = "Id,Condition,ConditionValue\n1,AccountLv,4";
        Tables["TimeRewardData"] = """
            Id,GroupId,RewardTime
            1,1,5
            2,1,15
            """;
        Tables["RaderData"] = "Id,RaderType,RaderCode1,RaderValue1\n10,2,MemberShip,9";
        PLAY_DATA.ins.LoadTables();
        P_EventShortcutData[] entries =
        [
            Entry(1, EventShortcutType.EventType, "2"),
            Entry(2, EventShortcutType.EventType, "3"),
            Entry(3, EventShortcutType.None, rader: "10"),
        ];
        var account = Hub.userData;
        var list = PLAY_DATA.ins.eventShortcutList;
        Assert.Equal([false, false, false], Marks());
        // A level that brings a present, time in the game, and a membership with a gift each day.
        account.Level = 4;
        PLAY_DATA.ins.accumulatedSeconds = PLAY_DATA.ins.dataTimeReward.dicGroup[1][0].RewardTime;
        account.ShopData.SubscribeList["9"] = new() { EndDate = Hub.GetCurrentTime().AddDays(1) };
        Assert.Equal([true, true, true], Marks());
        Hub.ExtraData.AlwaysEventHistory.Add("2");
        account.DailyData.PlayTimeReward.Add(1);
        account.DailyData.MemberShipReward.Add("9");
        Assert.Equal([false, false, false], Marks());

        IEnumerable<bool> Marks() => entries.Select(it => list.MarksOf(it).CanTake);
    }

    void Push<T>(RenewalType part, params T[] all)
    {
        Hub.Send(new C2S_RenewalSystemData());
        Server.Agree(new S2C_RenewalSystemData(), (RenewalType.RenewalServerTime, now), (part, all));
        Step();
    }

    P_PickUpEventData Sale(int goods, int begin, int end) =>
        new()
        {
            ShopRecordID = $"{goods}",
            BeginDate = now.AddSeconds(begin),
            EndDate = now.AddSeconds(end),
        };

    P_EventShortcutData Entry(int order, EventShortcutType type, string value = "", string rader = "") =>
        new()
        {
            Order = order,
            Type = type,
            Value = value,
            RaderID = rader,
            BeginDate = now.AddDays(-1),
            EndDate = now.AddDays(1),
        };
}
