using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Purchases that cost more each time until the next day, such as fuel and entries.</summary>
public sealed class ChargeTests : AnswerTest
{
    /// <summary>Buys something, and returns the crystals that it has cost.</summary>
    long Buy(object request)
    {
        long before = context.Data.Cash;
        Assert.True(Agrees(request));
        return before - context.Data.Cash;
    }

    /// <summary>Checks that something costs the next price each time until the last one of the day.</summary>
    /// <param name="charge">The name of its row in the table of charges.</param>
    /// <param name="use">What has to be done before each purchase; null for nothing.</param>
    void AssertPrices(string charge, object request, Action? use = null)
    {
        var row = Tables.dataCharge.dic[charge];
        for (int bought = 0; bought < row.ChargeLimitCount; bought++)
        {
            use?.Invoke();
            Assert.Equal(row.PriceAfter(bought), Buy(request));
        }
        use?.Invoke();
        Assert.False(Agrees(request), "More is sold than a day allows.");
    }

    /// <summary>Checks the prices of a day, and that the next one begins with the first price.</summary>
    void AssertDailyPrices(string charge, object request, Action? use = null)
    {
        AssertPrices(charge, request, use);
        BeginNextDay();
        use?.Invoke();
        Assert.Equal(Tables.dataCharge.dic[charge].PriceAfter(0), Buy(request));
    }

    [Fact]
    public void Credits_are_sold_at_rising_prices() => AssertDailyPrices("Money", new C2S_ChargeMoney());

    [Fact]
    public void Fuel_is_sold_at_rising_prices() => AssertDailyPrices("PlayToken", new C2S_ChargePlayToken());

    [Fact]
    public void Other_supplies_are_sold_at_rising_prices() =>
        AssertDailyPrices("SuppliesRefresh", new C2S_ResetSuppliesGroup { TabID = "1" });

    [Fact]
    public void Other_goods_of_the_guild_are_sold_at_rising_prices() =>
        AssertDailyPrices("GuildShopRefresh", new C2S_GuildShopRefresh());

    [Fact]
    public void Tickets_for_events_are_sold_at_rising_prices() =>
        AssertDailyPrices("EventTicket", EventTicket(), () => context.Account.EventStages!.EventTicket = 0);

    [Fact]
    public void Runs_in_the_league_are_sold_at_rising_prices() => AssertDailyPrices("Challenge", LeagueRun());

    [Fact]
    public void Ships_are_reset_at_rising_prices()
    {
        var ship = context.Data.ShipList.Values.First();
        AssertDailyPrices("ShipInitialize", new C2S_ShipInit { RecordID = ship.RecordID }, () => ship.Level = 2);
    }

    /// <summary>Room in the stores is bought for good, so its prices go on rising.</summary>
    [Fact]
    public void Room_in_the_stores_is_sold_as_often_as_there_are_prices()
    {
        var room = new C2S_ChargeInventorySlot();
        AssertPrices("InventoryExtend", room);
        BeginNextDay();
        Assert.False(Agrees(room));
    }

    C2S_ChargeEventTicket EventTicket()
    {
        string id = EventStageAnswers.Running(context)!.EventID;
        Assert.True(Agrees(new C2S_EventStageGroupData { EventID = id }));
        return new() { EventID = id };
    }

    C2S_ChargeChallenge LeagueRun()
    {
        Assert.True(Agrees(new C2S_ChallengeSystemData()));
        return new() { Side = SideType.LightSide };
    }

    /// <summary>Checks the prices of entries. None are sold while there are some left, as at the begin of a day.</summary>
    /// <param name="use">Uses an entry.</param>
    void AssertEntryPrices(string charge, object request, Action use)
    {
        AssertPrices(charge, request, use);
        BeginNextDay();
        Assert.False(Agrees(request), "Entries are sold though none is used.");
        use();
        Assert.Equal(Tables.dataCharge.dic[charge].PriceAfter(0), Buy(request));
    }

    [Fact]
    public void Entries_to_a_stage_are_sold_once_they_are_used()
    {
        var stage = Tables.dataStage.dic.Values.First();
        AssertEntryPrices(
            "StageEnter",
            new C2S_ChargeStage { RecordID = $"{stage.Id}" },
            () =>
                RequestContext
                    .StateOf(context.Account.Chapters.GetOrAdd($"{stage.StageGroupID}").StageList, stage)
                    .DailyPlayCount = 1
        );
    }

    [Fact]
    public void Entries_to_a_daily_battle_are_sold_once_they_are_used()
    {
        string group = $"{Tables.dataDailyBattleGroup.dic.Keys.First()}";
        AssertEntryPrices(
            "DailyBattleEnter",
            new C2S_DailyBattleCharge { RecordID = group },
            () => context.Data.DailyData.DailyBattlePlayList[group] = 1
        );
    }

    [Fact]
    public void Entries_to_a_stage_of_an_event_are_sold_once_they_are_used()
    {
        string stage = $"{Tables.dataEventStage.dic.Keys.First()}";
        AssertEntryPrices(
            "EventStageEnter",
            new C2S_ChargeEventStage { EventID = EventStageAnswers.Running(context)!.EventID, RecordID = stage },
            () => context.Data.DailyData.EventStagePlayList[stage] = 1
        );
    }

    [Fact]
    public void Entries_to_records_are_sold_once_they_are_used()
    {
        var group = Tables.dataBattleRecrodGroup.m_GroupDic.Values.First();
        AssertEntryPrices(
            "BattleRecordEnter",
            new C2S_ChargeBattleRecord { GroupID = $"{group.GroupId}" },
            () =>
                context
                    .Account.BattleRecords.GetOrAdd($"{group.TabId}")
                    .GroupList.GetOrAdd($"{group.GroupId}")
                    .DailyPlayCount = 1
        );
    }

    [Fact]
    public void Entries_to_stories_are_sold_once_they_are_used()
    {
        string story = $"{Tables.dataEpicGroup.dic.Keys.First()}";
        AssertEntryPrices(
            "EpicStageEnter",
            new C2S_ChargeEpicStage { GroupID = story },
            () => context.Data.EpicStageGroupList.GetOrAdd(story).DailyPlayCount = 1
        );
    }

    /// <summary>Checks that a purchase brings as much as the table of charges says.</summary>
    void AssertBought(string charge, object request, Func<long> held)
    {
        long before = held();
        Assert.True(Agrees(request));
        Assert.Equal(Tables.dataCharge.dic[charge].ChargeReward, held() - before);
    }

    [Fact]
    public void A_sale_brings_as_much_as_it_says()
    {
        AssertBought("Money", new C2S_ChargeMoney(), () => context.Data.Money);
        AssertBought("PlayToken", new C2S_ChargePlayToken(), () => context.Data.PlayToken);
        AssertBought("InventoryExtend", new C2S_ChargeInventorySlot(), () => context.Data.InventorySlot);
        AssertBought("Challenge", LeagueRun(), () => context.Data.ChallengeData.LightSeason.BuyTicket);
        var ticket = EventTicket();
        context.Account.EventStages!.EventTicket = 0;
        AssertBought("EventTicket", ticket, () => context.Account.EventStages!.EventTicket);
    }
}
