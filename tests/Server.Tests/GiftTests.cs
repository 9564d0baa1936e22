using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Gifts for things that the player has done, and sales whose price rises each time.</summary>
public sealed class GiftTests : ServerTest
{
    readonly AccountStore accounts;
    RequestContext context;

    public GiftTests()
    {
        accounts = OpenAccounts();
        context = new RequestContext(accounts, accounts.LogIn(new C2S_Auth { UserID = "me" }, Now), Now);
        GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
        context.Data.Cash = 10_000;
    }

    bool Agrees(object request)
    {
        try
        {
            Answers.Answer(request.GetType().Name, Json.Write(request), context);
            return true;
        }
        catch (Refusal)
        {
            return false;
        }
    }

    [Theory]
    [InlineData("ships of a group")]
    [InlineData("cards of a group")]
    [InlineData("grades of two ships")]
    [InlineData("power of a side")]
    [InlineData("quests of a day")]
    [InlineData("level of achievements")]
    [InlineData("level of the account")]
    [InlineData("flights of a ship")]
    [InlineData("quest of the guild")]
    [InlineData("mission of an event")]
    [InlineData("time in the game")]
    public void A_gift_comes_when_all_is_done_for_it_and_only_once(string what)
    {
        var (request, doAllBut) = GiftFor(what);
        doAllBut(1);
        Assert.False(Agrees(request));
        doAllBut(0);
        Assert.Equal((true, false), (Agrees(request), Agrees(request)));
    }

    [Fact]
    public void The_gift_for_the_quests_of_a_day_can_be_earned_again_on_the_next()
    {
        var (request, doAllBut) = GiftFor("quests of a day");
        doAllBut(0);
        Assert.True(Agrees(request));
        context = new RequestContext(accounts, context.Account, Now.AddDays(1));
        context.CatchUp();
        Assert.False(Agrees(request));
        doAllBut(0);
        Assert.True(Agrees(request));
    }

    [Theory]
    [InlineData(8, true)]
    [InlineData(7, false)]
    public void A_task_of_the_collection_waits_for_its_level(int level, bool isPaid)
    {
        GiftFor("grades of two ships").DoAllBut(0);
        context.Data.ShipList["12"].RecordID = "13";
        context.Data.ShipList["5"].RecordID = "53";
        context.Data.Level = level;
        Assert.Equal(isPaid, Agrees(new C2S_CollectionMissionReward { RecordIDList = ["3"] }));
    }

    /// <summary>The request for a gift, and a method that does all for it but the given number.</summary>
    (object Request, Action<int> DoAllBut) GiftFor(string what)
    {
        var data = context.Data;
        switch (what)
        {
            case "ships of a group":
                var fleet = Tables.dataCollectionShipGroup.m_Dic.Values.First();
                return (
                    new C2S_CollectionGroupReward { Group = fleet.GroupId, RewardID = 1 },
                    lack =>
                        data.ShipList = new(
                            Tables
                                .dataCollectionShip.m_GroupDic[fleet.GroupId]
                                .Take(fleet.Reawrds[0].RewardCondition - lack)
                                .Select(static it => new P_ShipData { GroupID = it.ShipGroupId })
                                .ToDictionary(static it => $"{it.GroupID}")
                        )
                );
            case "cards of a group":
                var album = Tables.dataCollectionBoostCardGroup.m_Dic.Values.First();
                return (
                    new C2S_BoostCollectionGroupReward { Group = album.GroupId, RewardID = 1 },
                    lack =>
                        data.BoostCardHistory = [
                            .. Tables
                                .dataCollectionBoostCard.m_GroupDic[album.GroupId]
                                .Take(album.Reawrds[0].RewardCondition - lack)
                                .Select(it =>
                                    Tables.dataBoostCard.m_Dic.Values.First(card => card.GroupId == it.BoostGroupId)
                                )
                                .Select(static it => $"{it.Id}"),
                        ]
                );
            case "grades of two ships":
                return (
                    new C2S_CollectionMissionReward { RecordIDList = ["2"] },
                    lack =>
                        data.ShipList = new()
                        {
                            ["12"] = new() { RecordID = "12", GroupID = 1 },
                            ["5"] = new() { RecordID = $"{52 - lack}", GroupID = 5 },
                        }
                );
            case "power of a side":
                var step = Tables.dataAPRewards.dic[SideType.LightSide][1];
                return (
                    new C2S_APReward { RecordID = $"{step.Id}" },
                    lack => data.BoardData.Light[(int)BoardType.MaxAP] = (long)(step.AP - lack) << 36
                );
            case "mission of an event":
                var running = data.MissionEventList.Values.First();
                int place = running.MissionList.FindIndex(it => Wanted(it) > 1);
                return (
                    new C2S_MissionEventReward { MissionList = { [running.EventID] = [place] } },
                    lack => running.MissionList[place].Count = Wanted(running.MissionList[place]) - lack
                );
            case "time in the game":
                var time = Tables.dataTimeReward.dic.Values.First();
                return (
                    new C2S_PlayTimeReward { ID = [time.Id] },
                    lack => data.DailyData.PlayTime = time.RewardTime - lack
                );
            case "quests of a day":
                return (
                    new C2S_QuestLevelReward { Type = QuestType.Daily },
                    lack => data.QuestGroupData.DailyQuestPoint = Tables.lvQuest.dic[0].NeedExp - lack
                );
            case "level of achievements":
                return (
                    new C2S_QuestLevelReward { Type = QuestType.Achievement, AcheivementLevelList = [2] },
                    // The server undoes what a refused request has changed; here nobody does.
                    lack =>
                        (data.QuestGroupData.AcheivementLevel, data.QuestGroupData.AcheivementRewardedList) = (
                            2 - lack,
                            []
                        )
                );
            case "level of the account":
                var welcome = Tables.dataEvent.dicAlways.Values.First();
                int level = Tables.dataEventReward.dic[welcome.RewardID].ConditionValue;
                return (
                    new C2S_AlwaysEventReward { EventRecordID = $"{welcome.Id}" },
                    lack => data.Level = level - lack
                );
            case "flights of a ship":
                var ship = data.ShipList.Values.First();
                var mission = Tables
                    .dataShipMission.m_ShipDic[ship.GroupID]
                    .First(static it => it.missionCode == QUEST_DATA_LIST.CODE.StageClear);
                return (
                    new C2S_ShipMissionReward { RecordID = ship.RecordID, MissionRecordIDList = [$"{mission.id}"] },
                    lack => ship.ClearCount = mission.missionCount - lack
                );
            default:
                var (guild, me) = context.MyGuild();
                var (id, quest) = GuildQuestAnswers.QuestsOf(guild, me, context).First();
                return (
                    new C2S_GuildQuest { QuestIds = [id] },
                    lack => quest.Count = Tables.dataGuildQuestData.m_Dic[Utility.ToId(id)].QuestCount - lack
                );
        }

        int Wanted(P_MissionData mission) =>
            Tables.dataEventMission.dic[Utility.ToId(mission.RecordID)].MissionCodeCount;
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void Each_step_of_power_gives_what_it_shows_and_none_can_be_left_out(SideType side)
    {
        context.Data.BoardData.Light[(int)BoardType.MaxAP] = context.Data.BoardData.Dark[(int)BoardType.MaxAP] =
            BoardAnswers.Packed(int.MaxValue);
        var steps = PowerRoad.StepsOf(side).ToArray();
        Assert.False(Agrees(new C2S_APReward { RecordID = $"{steps[1].Id}" }));
        foreach (var step in steps)
        {
            var given = GiftAnswers
                .Answer(new C2S_APReward { RecordID = $"{step.Id}" }, context)
                .RewardedList.Select(static it => it.Orig ?? it)
                .Single();
            Assert.Equal(
                ($"{step.APRewardType}", step.RecordId, step.Stack),
                ($"{given.Type}", Utility.ToId(given.RecordID), given.Stack)
            );
        }
    }

    [Theory]
    [InlineData("Money")]
    [InlineData("PlayToken")]
    [InlineData("EventTicket")]
    [InlineData("Challenge")]
    [InlineData("ShipInitialize")]
    [InlineData("StageEnter")]
    [InlineData("DailyBattleEnter")]
    [InlineData("EventStageEnter")]
    [InlineData("BattleRecordEnter")]
    [InlineData("EpicStageEnter")]
    [InlineData("InventoryExtend")]
    [InlineData("SuppliesRefresh")]
    [InlineData("GuildShopRefresh")]
    public void Each_sale_costs_the_next_price_until_the_last_one_and_a_new_day_begins_with_the_first(string charge)
    {
        var row = Tables.dataCharge.dic[charge];
        var (request, use) = SaleOf(charge);
        var paid = new List<long>();
        long left = context.Data.Cash;
        for (use(); Agrees(request); use())
        {
            paid.Add(left - context.Data.Cash);
            left = context.Data.Cash;
        }
        Assert.Equal(Enumerable.Range(0, row.ChargeLimitCount).Select(it => (long)row.PriceAfter(it)), paid);

        context = new RequestContext(accounts, context.Account, Now.AddDays(1));
        context.CatchUp();
        // All entries are there again, so there are none to buy.
        if (charge.EndsWith("Enter"))
            Assert.False(Agrees(request));
        use();
        // Only room in the stores is bought for good.
        bool isNew = charge != "InventoryExtend";
        Assert.Equal((isNew, isNew ? row.PriceAfter(0) : 0), (Agrees(request), left - context.Data.Cash));
    }

    [Theory]
    [InlineData("Money")]
    [InlineData("PlayToken")]
    [InlineData("EventTicket")]
    [InlineData("InventoryExtend")]
    [InlineData("Challenge")]
    public void A_sale_brings_as_much_as_it_says(string charge)
    {
        var (request, use) = SaleOf(charge);
        use();
        long before = Held();
        Assert.True(Agrees(request));
        Assert.Equal(Tables.dataCharge.dic[charge].ChargeReward, Held() - before);

        long Held() =>
            charge switch
            {
                "Money" => context.Data.Money,
                "PlayToken" => context.Data.PlayToken,
                "EventTicket" => context.Account.EventStages!.EventTicket,
                "InventoryExtend" => context.Data.InventorySlot,
                _ => context.Data.ChallengeData.LightSeason.BuyTicket,
            };
    }

    /// <summary>The request for a sale, and a method that uses up an entry, where entries are sold.</summary>
    (object Request, Action Use) SaleOf(string charge)
    {
        switch (charge)
        {
            case "StageEnter":
                var stage = Tables.dataStage.dic.Values.First();
                return (
                    new C2S_ChargeStage { RecordID = $"{stage.Id}" },
                    () =>
                        RequestContext
                            .StateOf(context.Account.Chapters.GetOrAdd($"{stage.StageGroupID}").StageList, stage)
                            .DailyPlayCount = 1
                );
            case "Money":
                return (new C2S_ChargeMoney(), static () => { });
            case "PlayToken":
                return (new C2S_ChargePlayToken(), static () => { });
            case "EventTicket":
                string id = EventStageAnswers.Running(context)!.EventID;
                Agrees(new C2S_EventStageGroupData { EventID = id });
                return (new C2S_ChargeEventTicket { EventID = id }, () => context.Account.EventStages!.EventTicket = 0);
            case "Challenge":
                Agrees(new C2S_ChallengeSystemData());
                return (new C2S_ChargeChallenge { Side = SideType.LightSide }, static () => { });
            case "ShipInitialize":
                var ship = context.Data.ShipList.Values.First();
                return (new C2S_ShipInit { RecordID = ship.RecordID }, () => ship.Level = 2);
            case "DailyBattleEnter":
                string daily = $"{Tables.dataDailyBattleGroup.dic.Keys.First()}";
                return (
                    new C2S_DailyBattleCharge { RecordID = daily },
                    () => context.Data.DailyData.DailyBattlePlayList[daily] = 1
                );
            case "EventStageEnter":
                string once = $"{Tables.dataEventStage.dic.Keys.First()}";
                return (
                    new C2S_ChargeEventStage { EventID = EventStageAnswers.Running(context)!.EventID, RecordID = once },
                    () => context.Data.DailyData.EventStagePlayList[once] = 1
                );
            case "BattleRecordEnter":
                var record = Tables.dataBattleRecrodGroup.m_GroupDic.Values.First();
                return (
                    new C2S_ChargeBattleRecord { GroupID = $"{record.GroupId}" },
                    () =>
                        context
                            .Account.BattleRecords.GetOrAdd($"{record.TabId}")
                            .GroupList.GetOrAdd($"{record.GroupId}")
                            .DailyPlayCount = 1
                );
            case "EpicStageEnter":
                string story = $"{Tables.dataEpicGroup.dic.Keys.First()}";
                return (
                    new C2S_ChargeEpicStage { GroupID = story },
                    () => context.Data.EpicStageGroupList.GetOrAdd(story).DailyPlayCount = 1
                );
            case "SuppliesRefresh":
                return (new C2S_ResetSuppliesGroup { TabID = "1" }, static () => { });
            case "GuildShopRefresh":
                return (new C2S_GuildShopRefresh(), static () => { });
            default:
                return (new C2S_ChargeInventorySlot(), static () => { });
        }
    }

    [Fact]
    public void Gifts_for_squad_power_are_offered_one_after_the_other()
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
}
