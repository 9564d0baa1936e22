using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Buying, opening, selling and being rewarded.</summary>
public class GoodsTests : ServerTest
{
    [Fact]
    public void A_film_of_the_house_is_paid_some_times_a_day_with_a_pause_between()
    {
        var time = Now.Date.AddHours(8);
        Server.Clock = () => time;
        LogIn();
        var paid = new List<bool>();
        for (int i = 0; i < 8; i++, time = time.AddMinutes(31))
            paid.Add(Ask<S2C_AdsReward>(new C2S_AdsReward()) is { RewardedList.Count: > 0 });
        Assert.Equal([true, false, true, false, true, false, false, false], paid);
    }

    [Fact]
    public void A_film_of_the_house_brings_what_the_mail_box_shows_on_each_day_of_the_week()
    {
        var shown = new List<int>();
        for (int day = 0; day < 7; day++)
        {
            var time = Now.Date.AddDays(day).AddHours(12);
            Server.Clock = () => time;
            LogIn();
            Ask<S2C_Lobby>(new C2S_Lobby());
            shown.Add(MailBox.AdvertItem());
            Assert.Equal($"{shown[^1]}", Ask<S2C_AdsReward>(new C2S_AdsReward())!.RewardedList[0].RecordID);
        }
        Assert.Equal([2, 5], shown.CountBy(static it => it).Select(static it => it.Value).Order());
    }

    [Fact]
    public void Experience_counts_on_for_the_next_level_and_each_one_brings_fuel() =>
        Prepare(context =>
        {
            var levels = Tables.lvAccount.dic;
            int tank = context.Data.PlayToken;
            context.Give(RewardType.Exp, 0, levels[1].NeedExp + levels[2].NeedExp + 3);
            Assert.Equal(
                (3, 3, tank + levels[2].PlayToken_Give + levels[3].PlayToken_Give),
                (context.Data.Level, context.Data.Exp, context.Data.PlayToken)
            );
        });

    [Fact]
    public void Nobody_is_told_of_experience_at_the_last_level() =>
        Prepare(context =>
        {
            context.Data.Level = Tables.lvAccount.dic.Keys.Max();
            var bonuses = new Bonuses(context, HotTimeEventType.CampaignEvent, SideType.LightSide);
            Assert.Empty(bonuses.Give(RewardType.Exp, 100, HotTimeEventCodeType.AccountEXPUp, more: 50));
            Assert.Equal(0, context.Data.Exp);
        });

    [Fact]
    public void Each_thing_that_an_enemy_can_leave_behind_is_found_as_often() =>
        Prepare(context =>
        {
            const int Many = 400;
            var found = context.PickUp(
                new C2S_StageEnd
                {
                    DestroyList = new() { ["101"] = Many },
                    DropItemList = new() { ["2_2"] = Many },
                }
            );
            double usual = Tables
                .dataItemDrop.dic.Values.Where(static it => it is { GroupId: 2, Type: 2 })
                .Average(static it => (it.MinStack + it.MaxStack) / 2.0);
            Assert.InRange(found.Single().Stack, 0.9 * Many * usual, 1.1 * Many * usual);
        });

    [Fact]
    public void Salvage_brings_something_else_while_there_is_no_special_errand() =>
        Prepare(context =>
        {
            int group = Tables
                .dataReward.dicGroup.First(static it =>
                    it.Value.Exists(static line => line.RewardType == RewardType.SpecialScout)
                )
                .Key;
            for (int i = 0; i < 400; i++)
                Assert.NotEmpty(context.Draw(group));
        });

    [Fact]
    public void Ten_cases_hold_a_ship_for_certain_and_cost_ten_times_the_price()
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 1200));
        LogIn();
        long crystals = Hub.userData.Cash;
        var bought = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = "101", Count = 10 })!;
        Assert.Equal($"{crystals - 1200}", bought.Pay!.Object);
        var all = bought.RewardedList.Concat(bought.RewardedList10);
        Assert.Contains(all, it => (it.Orig?.Type ?? it.Type) == RewardType.Ship);
        Assert.Equal(1200, bought.ShopData!.Gage);
        Assert.Single(Ask<S2C_CrystalReward>(new C2S_CrystalReward { RecordID = "1" })!.CrystalRewardList);
        // The film isn't paid again, however its number is written.
        foreach (string same in new[] { "1", "01", " 1", "+1", "1 " })
            Assert.Null(Ask<S2C_CrystalReward>(new C2S_CrystalReward { RecordID = same }));
    }

    // The price that is told beforehand is the one that is taken.
    [Theory]
    [InlineData(101, 1, 120)]
    [InlineData(101, 10, 1200)]
    [InlineData(202, 1, 200)]
    [InlineData(211, 1, 300)]
    [InlineData(221, 1, 200)]
    [InlineData(231, 1, 150)]
    [InlineData(301, 1, 0)]
    [InlineData(302, 1, 20000)]
    [InlineData(311, 1, 30)]
    public void Goods_cost_what_the_shop_shows(int id, int count, int cost)
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            (context.Data.Cash, context.Data.Money) = (5000, 50000);
        });
        LogIn();
        var price = GoodsPrice.Of(Tables.dataShop.dic[id]);
        Assert.Equal(cost, price.Total(count));
        long before = Hub.userData.Held(price.CoinType)!.Value;
        var bought = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{id}", Count = count })!;
        // Some goods bring back a part of it.
        int back = bought.RewardedList.Where(it => it.Type == price.CoinType).Sum(static it => it.Stack);
        Assert.Equal($"{before - cost + back}", bought.Pay!.Object);
        Assert.Equal(
            price.Left - count,
            GoodsPrice.Of(Tables.dataShop.dic[id], new() { ShopData = bought.ShopData! }).Left
        );
    }

    [Theory]
    [InlineData(201, 2, nameof(Result.SE_PacketError))]
    [InlineData(311, 10, nameof(Result.SE_PacketError))]
    [InlineData(105, 10, nameof(Result.SE_MaxBuyCount))]
    [InlineData(103, 1, nameof(Result.SE_ShortLevel))]
    [InlineData(211, 1, nameof(Result.SE_ShortLevel), 9)]
    [InlineData(211, 1, "", 10)]
    [InlineData(9999, 1, nameof(Result.SE_DataMismatchShop))]
    public void The_shop_sells_only_what_it_has_for_the_player(int id, int count, string why, int level = 1)
    {
        Prepare(context => (context.Data.Level, context.Data.Cash, context.Data.Money) = (level, 5000, 500000));
        LogIn();
        bool isSold = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{id}", Count = count }) is not null;
        Assert.Equal((why == "", why), (isSold, Box.Text));
    }

    [Fact]
    public void A_package_comes_by_mail_and_can_be_opened_once()
    {
        LogIn();
        Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = "201", Count = 1 });
        Assert.Null(Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = "201", Count = 1 }));
        Assert.Equal(nameof(Result.SE_MaxBuyCount), Box.Text);
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_DeleteMail>(new C2S_DeleteMail { MailID = mail.MailID }));
        Assert.Equal(
            "5501",
            Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID })!.RewardedList[0].RecordID
        );
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        var open = new C2S_UseItem { UseItemList = new() { ["5501"] = new() { Stack = 1 } } };
        Assert.Equal(4, Ask<S2C_UseItem>(open)!.RewardedList.Count);
        Assert.Null(Ask<S2C_UseItem>(open));
    }

    [Theory]
    [InlineData("1", "AccountEXPUp", 50, 1, 1.5, 1, 1)]
    [InlineData("2", "CreditUp", 50, 1.5, 1, 1, 1)]
    [InlineData("3", "PTDown", 80, 1, 1, 1, 0.8)]
    [InlineData("8", "ShipSXPUp", 50, 1, 1, 1.5, 1)]
    public void A_bonus_holds_for_flights_begun_while_it_runs(
        string bonus,
        string code,
        int size,
        float money,
        float experience,
        float shipExperience,
        float fuel
    )
    {
        var turn = Enumerable
            .Range(0, 20)
            .Select(it => BonusAnswers.Around(Now.AddHours(6 * it))[0])
            .First(it => it.EventRecordID == bonus);
        var time = turn.BeginDate;
        Server.Clock = () => time;
        LogIn();
        Hub.SendLobby();
        Settle();
        var kind = Enum.Parse<HotTimeEventCodeType>(code);
        Assert.True(Tables.hotTimeEvent.IsEventCodeLabel(kind, SideType.LightSide, 1));

        var stage = Tables.dataStage.dic[111001];
        int tank = Hub.userData.PlayToken;
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = ["11", .. Enumerable.Repeat("", 8)] });
        time = turn.EndDate;
        var end = Ask<S2C_StageEnd>(
            new C2S_StageEnd
            {
                RecordID = "111001",
                Clear = true,
                playTime = 100,
            }
        )!;
        var credits = end.RewardedList[0];
        Assert.Equal(
            [
                (RewardType.Money, (int)(stage.Reward_Credit * money)),
                (RewardType.Exp, (int)(stage.Reward_Account_Exp * experience)),
                (RewardType.ShipExp, (int)(stage.Reward_Ship_Exp * shipExperience)),
            ],
            // The account's next level brings fuel, too.
            end.RewardedList.Where(static it => it.Type != RewardType.PlayToken)
                .Select(static it => (it.Type, it.Stack))
        );
        Assert.Equal(money > 1 ? stage.Reward_Credit : null, credits.Orig?.Stack);
        Assert.Equal((int)MathF.Ceiling(stage.NeedPlayToken * fuel), end.Pay!.Stack);
        Assert.Equal(fuel < 1 ? [] : [(code, size)], end.EventInfoList.Select(it => (it.Key, (int)it.Value)));
    }

    [Theory]
    [InlineData(HotTimeEventType.BattleRecordEvent, 8)]
    [InlineData(HotTimeEventType.DailyBattleEvent, 8)]
    [InlineData(HotTimeEventType.CampaignEvent, 10)]
    [InlineData(HotTimeEventType.ScoutEvent, 10)]
    public void A_bonus_for_operations_is_for_records_and_daily_battles(HotTimeEventType flight, int fuel)
    {
        var begin = Enumerable
            .Range(0, 20)
            .Select(static it => BonusAnswers.Around(Now.AddHours(6 * it))[0])
            .First(static it => it.EventRecordID == "10")
            .BeginDate;
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        var context = new RequestContext(accounts, accounts.LogIn(new C2S_Auth { UserID = "me" }, begin), begin);
        Assert.Equal(fuel, new Bonuses(context, flight, SideType.LightSide).Fuel(10));
    }

    [Theory]
    [InlineData(49, true)]
    [InlineData(50, false)]
    public void Nobody_at_the_last_level_hears_of_more_account_experience(int level, bool isTold)
    {
        var time = Enumerable
            .Range(0, 20)
            .Select(it => BonusAnswers.Around(Now.AddHours(6 * it))[0])
            .First(static it => it.EventRecordID == "1")
            .BeginDate;
        Server.Clock = () => time;
        Prepare(context => context.Data.Level = level);
        LogIn();
        Hub.SendLobby();
        Settle();
        Assert.Equal(
            isTold,
            Tables.hotTimeEvent.IsEventCodeLabel(HotTimeEventCodeType.AccountEXPUp, SideType.LightSide, 1)
        );
    }

    [Fact]
    public void Each_good_of_the_supplies_can_be_bought_once_for_the_price_that_it_shows()
    {
        Prepare(static context => context.Give(RewardType.Money, 0, 100_000));
        LogInFarOn();
        var tab = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
        // A present, one at its price, and one on sale.
        long left = Hub.userData.Money;
        for (int i = 0; i < 3; i++)
        {
            var request = new C2S_BuySupplies
            {
                TabID = "1",
                GUID = tab.GUID,
                Index = i,
            };
            var bought = Ask<S2C_BuySupplies>(request)!;
            left -= i == 0 ? 0 : GoodsPrice.Of(tab.SuppliesList[i]).Cost;
            Assert.Equal(
                (i == 0 ? null : $"{left}", true),
                (bought.Pay?.Object, bought.SuppliesGroupData!.SuppliesList[i].Purchased)
            );
            Assert.Null(Ask<S2C_BuySupplies>(request));
        }
        Assert.True(GoodsPrice.Of(tab.SuppliesList[2]).Cost < tab.SuppliesList[2].Price);
        Assert.Null(
            Ask<S2C_BuySupplies>(
                new C2S_BuySupplies
                {
                    TabID = "1",
                    GUID = tab.GUID - 1,
                    Index = 3,
                }
            )
        );
        Assert.Equal(nameof(Result.SE_NotRenewaledSuppliesGroup), Box.Text);
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(0, nameof(Result.SE_ShortInventorySlot))]
    public void Supplies_that_the_hold_has_no_room_for_stay_in_their_store_and_cost_nothing(int room, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Money = 100_000;
            context.Give(RewardType.Item, 3101, 1);
            context.Data.InventorySlot = context.Data.ItemList.Values.Count(Utility.IsInInventory) + room;
        });
        LogInFarOn();
        var tab = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
        int place = tab.SuppliesList.FindIndex(static it => it is { Price: > 0, RewardData.Type: RewardType.Item });
        Ask<S2C_BuySupplies>(
            new C2S_BuySupplies
            {
                TabID = "1",
                GUID = tab.GUID,
                Index = place,
            }
        );
        tab = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
        bool isBought = refusal == "";
        Assert.Equal((refusal, isBought), (Box.Text, tab.SuppliesList[place].Purchased));
        Assert.Equal(isBought, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Money < 100_000);
    }

    [Fact]
    public void What_is_not_for_sale_stays_in_the_hold()
    {
        const string Canister = "5401",
            Parts = "3101";
        Prepare(static context =>
        {
            context.Give(RewardType.Item, 5401, 2);
            context.Give(RewardType.Item, 3101, 2);
        });
        LogIn();
        // What can be sold isn't sold with it.
        var sale = new C2S_SellItem
        {
            SellItemList = new()
            {
                [Parts] = new() { Stack = 1 },
                [Canister] = new() { Stack = 1 },
            },
        };
        Assert.Null(Ask<S2C_SellItem>(sale));
        Assert.Equal((nameof(Result.SE_NotSellableItem), 2, 2), (Box.Text, Owned(Parts), Owned(Canister)));
        sale.SellItemList.Remove(Canister);
        Assert.NotNull(Ask<S2C_SellItem>(sale));
    }

    [Fact]
    public void The_supplies_are_new_when_their_time_is_over_or_for_a_price()
    {
        LogInFarOn();
        var seen = new HashSet<long>();
        var tab = Look();
        Ask<S2C_BuySupplies>(new C2S_BuySupplies { TabID = "1", GUID = tab.GUID });
        Server.Clock = () => tab.NextResetTime.AddSeconds(-1);
        Assert.True(Look().SuppliesList[0].Purchased);
        Server.Clock = () => tab.NextResetTime;
        Assert.False(Look().SuppliesList[0].Purchased);
        Assert.NotNull(Ask<S2C_ResetSuppliesGroup>(new C2S_ResetSuppliesGroup { TabID = "1" }));
        Look();
        Assert.Equal(3, seen.Count);

        P_SuppliesGroupData Look()
        {
            var now = Ask<S2C_SuppliesGroupList>(new C2S_SuppliesGroupList())!.SuppliesGroupList["1"];
            seen.Add(now.GUID);
            return now;
        }
    }

    [Theory]
    [InlineData("14", null)]
    [InlineData("15", "3")]
    public void Data_tapes_turn_into_points_once_their_ship_is_at_the_top(string ship, string? points)
    {
        Prepare(context =>
        {
            context.Give(RewardType.Item, 2101, 5);
            context.Give(RewardType.Ship, 11, 1);
            // The ship has come to this grade.
            context.Data.ShipList.Remove("11", out var own);
            own!.RecordID = ship;
            context.Data.ShipList[ship] = own;
        });
        LogIn();
        var sale = new C2S_SellItem { SellItemList = new() { ["2101"] = new() { Stack = 3 } } };
        Assert.Equal(points, Ask<S2C_SellItem>(sale)?.RewardedList.Single().Object);
    }

    [Theory]
    [InlineData("104", RewardType.BoostCard, 3)]
    [InlineData("103", RewardType.Ship, 1)]
    public void Ten_cases_hold_what_they_promise_among_them(string goods, RewardType promised, int grade)
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 100_000));
        LogInFarOn();
        var bought = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = goods, Count = 10 })!;
        Assert.Equal(10, bought.RewardedList.Count);
        var marked = bought.RewardedList[bought.Change10].Orig ?? bought.RewardedList[bought.Change10];
        int id = Utility.ToId(marked.RecordID);
        Assert.Equal(
            (promised, grade),
            (
                marked.Type,
                promised == RewardType.Ship ? Tables.dataShip.dic[id].Grade : Tables.dataBoostCard.m_Dic[id].Grade
            )
        );
    }

    [Fact]
    public void What_leads_to_a_store_or_to_scouts_is_found_there()
    {
        LogIn();
        foreach (
            var item in Tables.dataItem.dic.Values.Where(static it =>
                it is not { MainType: 5, SubType: 3 or 5 or 7 or 8 }
            )
        )
        foreach (var place in UILobbyItemPopup.PlacesOf(item))
        {
            IEnumerable<int>? groups = place.m_RaderCode switch
            {
                RADER_DATA_LIST.RaderCode.SupplyMove => Tables.dataSupplies.dic.Values.SelectMany(static it =>
                    it.Reward
                ),
                RADER_DATA_LIST.RaderCode.ScoutMove => Tables.dataScout.dic.Values.SelectMany(static it =>
                    it.RewardGroupId.Split('_').Select(Utility.ToId)
                ),
                _ => null,
            };
            bool isThere = place.m_RaderCode switch
            {
                RADER_DATA_LIST.RaderCode.ShopMove => Tables.dataShop.dic.Values.Any(goods =>
                    $"{(int)goods.TabId}" == place.m_Radervalue
                    && (
                        Is(goods.RewardType, goods.RecordId)
                        || Is(goods.Bonus_RewardType, goods.Bonus_RecordId)
                        || Holds(goods.RecordId)
                    )
                ),
                RADER_DATA_LIST.RaderCode.MileageShopMove => Tables.dataGachaShop.dic.Exists(it =>
                    Is(it.RewardType, Utility.ToId(it.RecordId))
                ),
                _ => groups?.Any(Holds) ?? true,
            };
            Assert.True(isThere, $"{item.id}: {place}");

            bool Holds(int group) =>
                Tables.dataReward.dicGroup.GetValueOrDefault(group)?.Exists(it => Is(it.RewardType, it.RecordId))
                == true;

            // Ships that the player already has turn into tapes.
            bool Is(RewardType type, int record) =>
                type switch
                {
                    RewardType.Item => record == item.id,
                    RewardType.Ship => Tables.dataShip.dic.GetValueOrDefault(record)?.TapeDriveItemId == item.id,
                    _ => Utility.GetRecoridID(type) == item.id,
                };
        }
    }

    [Fact]
    public void Achievements_lead_to_the_chapter_whose_stars_they_ask_for()
    {
        LogIn();
        foreach (var row in Tables.dataQuest.dic.Values)
            if (row.QuestCode == QUEST_DATA_LIST.CODE.StageStarCheck)
            {
                var way = Assert.Single(UIRaderListData.Of(Tables.dataRader.m_Dic[row.RaderId]));
                int stage = Utility.ToId(way.m_Radervalue);
                Assert.Equal(row.QuestCodeValue[0], $"{Tables.dataStage.dic[stage].StageGroupID}");
            }
    }

    [Fact]
    public void Quests_count_what_is_done_and_lead_on()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 600));
        LogIn();
        var quests = Hub.userData.QuestGroupData.QuestList;
        Assert.Equal((600, 600), (quests["1002"].Count, quests["2011"].Count));
        var reply = Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = ["1002", "2011"] })!;
        Assert.Equal(["2011"], reply.RemoveQuestList);
        Assert.Equal(
            [("1002", true, 600), ("2012", false, 600)],
            reply.QuestList.Select(it => (it.RecordID, it.Rewarded, it.Count))
        );
        Assert.Null(Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = ["2012"] }));
    }

    [Fact]
    public void Quests_open_at_their_level_and_a_chain_with_its_first()
    {
        Prepare(context => context.Data.Exp = Tables.lvAccount.dic[1].NeedExp - 1);
        LogIn();
        Assert.Equal(Due(level: 1), Shown());
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") });
        Ask<S2C_StageEnd>(
            new C2S_StageEnd
            {
                RecordID = "111001",
                Clear = true,
                playTime = 100,
            }
        );
        Assert.Equal(Due(level: 2), Shown());

        string Shown() => string.Join(' ', Hub.userData.QuestGroupData.QuestList.Keys.Order());

        string Due(int level) =>
            string.Join(
                ' ',
                Tables
                    .dataQuest.dic.Values.Where(it => it.AccountLevel <= level && it.GroupDepth == 0)
                    .Select(static it => $"{it.Id}")
                    .Order()
            );
    }

    // After some months all ships are complete. Each day and each event goes on asking for better ones.
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Tasks_for_improvements_count_as_done_when_there_are_none_left(bool areTrained, bool haveParts)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            foreach (var ship in context.Data.ShipList.Values)
            {
                if (areTrained)
                    Shipyard.Train(ship, int.MaxValue);
                if (haveParts)
                    ship.Parts = [.. Tables.dataShipParts.m_Dic[ship.GroupID].Select(static it => it.Count)];
            }
        });
        LogIn();
        var quests = Hub.userData.QuestGroupData.QuestList;
        var missions = Hub.userData.MissionEventList.Values.Single().MissionList;
        bool IsDone(QUEST_DATA_LIST.CODE task) =>
            quests
                .Values.Single(it =>
                    Tables.dataQuest.dic[Utility.ToId(it.RecordID)] is { QuestType: 1 } row && row.QuestCode == task
                )
                .Count > 0
            && missions.Single(it => Tables.dataEventMission.dic[Utility.ToId(it.RecordID)].MissionCode == task).Count
                > 0;
        Assert.Equal(
            (areTrained, haveParts),
            (IsDone(QUEST_DATA_LIST.CODE.ShipLevelUpCount), IsDone(QUEST_DATA_LIST.CODE.ShipPartsUpCount))
        );
    }

    [Fact]
    public void A_new_day_gives_everything_back_and_brings_a_gift()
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

    // The cases give hours from the begin of a day, and how often each day's goods have been bought then. With the first of them
    // comes the day's gift.
    [Theory]
    [InlineData(false, new[] { 0.25, -0.25, 0.5, 24 }, new[] { 1, 2, 3, 1 })]
    [InlineData(true, new[] { 0.25, -0.25, 0.5, 24 }, new[] { 1, 2, 3, 1 })]
    // The clock had a wrong time zone.
    [InlineData(true, new[] { 9, -0.5, 0.5, 24 }, new[] { 1, 2, 3, 1 })]
    // It was a day ahead, or a week.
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

    [Fact]
    public void What_the_player_can_not_hold_stays_in_its_mail()
    {
        Prepare(context =>
        {
            context.Data.Money = Tables.dataSystem.GetMaxMoney() - 10;
            context.Mail("GM_MSG", new P_RewardData { Type = RewardType.Money, Stack = 20 });
        });
        LogIn();
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        Assert.Equal(nameof(Result.SE_MaxMoney), Box.Text);
        var all = Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!;
        Assert.Equal((true, false), (all.CoinMax, all.MailList.Single().Rewarded));
    }

    [Theory]
    [InlineData(-1, 49)]
    [InlineData(0, 0)]
    public void A_reward_comes_whole_until_the_limit_is_reached(int before, int after)
    {
        int most = (int)Tables.dataSystem.GetMaxFriendPoint();
        Prepare(context =>
        {
            context.Data.SocialPoint = most + before;
            context.Give(RewardType.SocialPoint, 0, 50);
        });
        LogIn();
        Assert.Equal(most + after, Hub.userData.SocialPoint);
    }

    [Fact]
    public void What_no_account_keeps_is_refused_and_not_lost()
    {
        Prepare(static context => context.Mail("GM_MSG", P_RewardData.Of(RewardType.Score, 0, 3)));
        LogIn();
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        Assert.False(Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().Rewarded);
    }

    [Fact]
    public void Case_points_buy_several_things_at_the_price_of_each()
    {
        Prepare(static context => context.Data.GachaPoint = 1000);
        LogIn();
        var goods = Tables.dataGachaShop.dicGroup[0][0];
        Ask<S2C_BuyGachaShop>(new C2S_BuyGachaShop { RecordID = $"{goods.Id}", Count = 3 });
        Assert.Equal(
            (1000 - 3 * goods.Cost, 3 * goods.Stack),
            (Ask<S2C_UserData>(new C2S_UserData())!.UserData!.GachaPoint, Owned(goods.RecordId))
        );
    }

    [Fact]
    public void A_ship_that_the_player_has_already_comes_as_its_tapes()
    {
        Prepare(static context => context.Give(RewardType.Ship, 11, 1));
        LogIn();
        var ship = Tables.dataShip.dic[11];
        Assert.True(ship.TapesInstead > 1);
        Assert.Equal(ship.TapesInstead, Owned(ship.TapeDriveItemId));
    }

    [Fact]
    public void A_box_of_choice_gives_what_is_chosen_for_each_that_is_opened()
    {
        const string Box = "5801";
        Prepare(static context => context.Give(RewardType.Item, 5801, 4));
        LogIn();
        var offers = Tables.dataSelectBox.dicGroup[5801];
        var (some, others) = (offers[0], offers[^1]);
        var choice = new C2S_SelectBox { ItemID = Box, SelectList = { [$"{some.Id}"] = 1, [$"{others.Id}"] = 2 } };
        Assert.NotNull(Ask<S2C_SelectBox>(choice));
        Assert.Equal((1, some.Stack, 2 * others.Stack), (Owned(Box), Owned(some.RecordId), Owned(others.RecordId)));
        // One box is left.
        Assert.Null(Ask<S2C_SelectBox>(choice));
    }

    [Fact]
    public void A_tank_that_is_not_full_takes_all_the_fuel_of_several_canisters()
    {
        int fuel = Tables.dataItem.dic[5401].Value,
            almostFull = (int)Tables.dataSystem.GetMaxPlayToken() - 1;
        Prepare(context =>
        {
            context.Give(RewardType.Item, 5401, 4);
            context.Data.PlayToken = almostFull;
        });
        LogIn();
        var use = new C2S_UseItem { UseItemList = new() { ["5401"] = new() { Stack = 2 } } };
        Assert.NotNull(Ask<S2C_UseItem>(use));
        Assert.Null(Ask<S2C_UseItem>(use));
        Assert.Equal(
            (almostFull + 2 * fuel, 2),
            (Ask<S2C_UserData>(new C2S_UserData())!.UserData!.PlayToken, Owned("5401"))
        );
    }

    [Fact]
    public void The_steps_of_a_level_pack_are_paid_once_each_from_their_level_on()
    {
        var steps = Tables.dataLevelPack.dicGroup[1];
        Prepare(context =>
        {
            (context.Data.Level, context.Data.Cash) = (steps[2].Level, 0);
            context.Data.ShopData.LevelPackList.Add(1);
        });
        LogIn();
        string[] ids = [.. steps.Select(static it => $"{it.Id}")];
        Assert.Null(Ask<S2C_LevelPackRewardAll>(new C2S_LevelPackRewardAll { RecordIDList = [ids[0], ids[3]] }));
        Assert.Equal(nameof(Result.SE_ShortLevel), Box.Text);
        Assert.NotNull(Ask<S2C_LevelPackRewardAll>(new C2S_LevelPackRewardAll { RecordIDList = [ids[0], ids[1]] }));
        Assert.Null(Ask<S2C_LevelPackReward>(new C2S_LevelPackReward { RecordID = ids[1] }));
        Assert.Equal(nameof(Result.SE_AlreadyRewarded), Box.Text);
        Assert.NotNull(Ask<S2C_LevelPackReward>(new C2S_LevelPackReward { RecordID = ids[2] }));
        Assert.Equal(
            steps
                .Take(3)
                .SelectMany(static it => it.rewardDatas)
                .Where(static it => it.rewardType == RewardType.Cash)
                .Sum(static it => it.stack),
            Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Cash
        );
    }

    [Fact]
    public void Members_have_a_gift_each_day_and_twice_the_reward_of_achievements_until_the_last_day()
    {
        const string Membership = "221";
        Prepare(static context =>
        {
            (context.Data.Level, context.Data.Cash) = (20, 1000);
            context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 100_000);
        });
        LogIn();
        Assert.Empty(Achieve("2011"));
        Assert.NotNull(Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = Membership, Count = 1 }));
        Assert.NotEmpty(Achieve("2012"));
        var gift = new C2S_MemberShipDailyReward { ShopRecordID = Membership };
        int days = Tables.dataSystem.GetInt("MemberShipDays", 0);
        foreach (var (day, isPaid) in new[] { (0, true), (0, false), (1, true), (days - 1, true), (days, false) })
        {
            Server.Clock = () => Now.AddDays(day);
            Assert.Equal(isPaid, Ask<S2C_MemberShipDailyReward>(gift) is { RewardedList.Count: > 0 });
        }
        Assert.Empty(Achieve("2013"));

        List<P_RewardedData> Achieve(string quest) =>
            Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = [quest] })!.MemberShipRewardedList;
    }

    [Fact]
    public void Points_of_achievements_raise_their_level_and_the_rest_counts_for_the_next()
    {
        int need = Tables.lvQuest.dic[1].NeedExp;
        int points = Tables.dataQuest.dic[2011].QuestExp;
        Prepare(context =>
        {
            context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 100_000);
            context.Data.QuestGroupData.AcheivementExp = need - points - 1;
        });
        LogIn();
        Assert.Equal((1, need - 1), Achieve("2011"));
        Assert.Equal((2, Tables.dataQuest.dic[2012].QuestExp - 1), Achieve("2012"));

        (int, int) Achieve(string quest)
        {
            var reply = Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = [quest] })!;
            return (reply.AcheivementLevel, reply.AcheivementExp);
        }
    }

    [Fact]
    public void Letters_of_one_tab_are_collected_and_thrown_away_without_those_of_the_other()
    {
        string other = Tables.dataMailType.dic.First(static it => it.Value.MailTabId == 2).Key;
        Prepare(context =>
        {
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Money, 0, 5));
            context.Mail(other, P_RewardData.Of(RewardType.Money, 0, 7));
            // An older version had letters of this kind.
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Money, 0, 20)).MailType = "Gone";
        });
        LogIn();
        Assert.Equal(25, Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!.RewardedList.Single().Stack);
        Assert.Equal(7, Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 2 })!.RewardedList.Single().Stack);
        Assert.Equal(other, Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 })!.MailList.Single().MailType);
    }

    [Fact]
    public void A_letter_can_be_thrown_away_once_it_has_been_read()
    {
        Prepare(static context => context.Mail("GM_MSG"));
        LogIn();
        string letter = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().MailID;
        var away = new C2S_DeleteMail { MailID = letter };
        Assert.Null(Ask<S2C_DeleteMail>(away));
        Assert.Equal(nameof(Result.SE_NotReadMail), Box.Text);
        Assert.True(Ask<S2C_ReadMail>(new C2S_ReadMail { MailID = letter })!.MailList.Single().Read);
        Assert.Empty(Ask<S2C_DeleteMail>(away)!.MailList);
    }

    [Fact]
    public void The_code_in_the_notice_of_welcome_brings_a_portrait_once_however_it_is_typed()
    {
        Text.Strings = static _ => "{0}";
        LogIn();
        Hub.SendLobby();
        Settle();
        string code = Hub.notices[0].LanguageList["Default"].Message;
        int faces = Hub.userData.ThumbnailList.Count;
        foreach (
            var (typed, more, told) in new[]
            {
                (code + "S", 0, nameof(Result.SE_InvalidCoupon)),
                ($" {code.ToLowerInvariant()} ", 1, nameof(Result.SE_InvalidCoupon)),
                (code, 1, nameof(Result.SE_UsedCoupon)),
            }
        )
        {
            Hub.SendCoupon(typed);
            Settle();
            Assert.Equal((faces + more, told), (Hub.userData.ThumbnailList.Count, Box.Text));
        }
    }

    [Fact]
    public void Letters_are_emptied_once_and_what_is_opened_alone_is_left_out()
    {
        Prepare(context =>
        {
            context.Data.Cash = 0;
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 5));
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 7));
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Ship, Tables.dataShip.dic.Keys.Last(), 1));
            context.Mail("GM_MSG").ExpireDate = Now;
        });
        LogIn();
        var mails = Ask<S2C_MailList>(new C2S_MailList())!.MailList;
        Assert.Equal(3, mails.Count);
        var one = new C2S_RewardMail { MailID = mails.Find(static it => it.RewardList[0].Stack == 7)!.MailID };
        Assert.Single(Ask<S2C_RewardMail>(one)!.RewardedList);
        Assert.Null(Ask<S2C_RewardMail>(one));
        var all = new C2S_RewardAllMail { TabID = 1 };
        Assert.Equal(RewardType.Cash, Ask<S2C_RewardAllMail>(all)!.RewardedList.Single().Type);
        Assert.Equal(
            RewardType.Ship,
            Ask<S2C_RewardAllMail>(all)!.MailList.Single(static it => !it.Rewarded).RewardList[0].Type
        );
        Assert.Equal(12, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Cash);
    }

    [Fact]
    public void Nobody_has_played_longer_than_time_has_passed()
    {
        var time = Now;
        Server.Clock = () => time;
        LogIn();
        var gift = Tables.dataTimeReward.dic.Values.First();
        var request = new C2S_PlayTimeReward { ID = [gift.Id], PlayTime = int.MaxValue };
        Assert.Null(Ask<S2C_PlayTimeReward>(request));
        time = time.AddSeconds(gift.RewardTime);
        Assert.NotEmpty(Ask<S2C_PlayTimeReward>(request)!.RewardList);
        Assert.Null(Ask<S2C_PlayTimeReward>(request));
    }

    [Fact]
    public void Nothing_more_goes_into_full_stores()
    {
        Prepare(static context =>
        {
            context.Give(RewardType.Item, 5501, 1);
            context.Give(RewardType.Item, 3101, 1);
            context.Data.InventorySlot = 1;
            context.Mail(
                "GM_MSG",
                new P_RewardData
                {
                    Type = RewardType.Item,
                    RecordID = "3101",
                    Stack = 1,
                }
            );
        });
        LogIn();
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        Assert.Equal(nameof(Result.SE_ShortInventorySlot), Box.Text);
        Assert.Null(Ask<S2C_UseItem>(new C2S_UseItem { UseItemList = new() { ["5501"] = new() { Stack = 1 } } }));
        bool isOffered = false;
        NetworkManager.Screens.Subscribe(ScreenEvent.InventoryOffer, Hub, () => isOffered = true, alsoHidden: true);
        Assert.Empty(Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!.RewardedList);
        Assert.True(isOffered);
        Assert.Equal(2, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ItemList.Count);
    }

    [Fact]
    public void The_stars_of_a_chapter_are_rewarded_step_by_step()
    {
        Prepare(static context =>
        {
            var chapter = context.Account.Chapters["111"] = new P_StageGroupData();
            chapter.StageList["111001"] = new P_StageData { MissionList = [true, true, true] };
            chapter.StageList["111002"] = new P_StageData { MissionList = [true, true, false] };
        });
        LogIn();
        var first = new C2S_StageGroupReward { GroupID = "111" };
        Assert.Equal("520", Ask<S2C_StageGroupReward>(first)!.RewardedData!.Object);
        Assert.Null(Ask<S2C_StageGroupReward>(first));
        Assert.Null(Ask<S2C_StageGroupReward>(new C2S_StageGroupReward { GroupID = "111", RewardStep = 1 }));
        Assert.Equal(nameof(Result.SE_ShortStar), Box.Text);
    }

    /// <summary>The number of an item that the player has.</summary>
    int Owned(object item) =>
        Ask<S2C_UserData>(new C2S_UserData())!
            .UserData!.ItemList.Values.Where(it => it.RecordID == $"{item}")
            .Sum(static it => it.Stack);
}
