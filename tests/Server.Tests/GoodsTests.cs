/*
 * Plays a customer of the shop against a running server. A test usually sets up the account with
 * Prepare, logs in, and then sends requests whose replies or refusals it checks. Prepare has to
 * come before the login that is to see its changes; to change the account later, a test stops the
 * server first and starts it again. Balances are read from the reply, from Hub.userData on the
 * player's side or from the account on the server. Tests of memberships also move the clock.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Goods of the shop: what they cost, who may buy them, and what is in them.</summary>
public sealed class GoodsTests : ServerTest
{
    static C2S_BuyShop TenOf(int goods) => new() { RecordID = $"{goods}", Count = 10 };

    static C2S_BuyShop OneOf(int goods) => new() { RecordID = $"{goods}", Count = 1 };

    [Fact]
    public void Ten_cases_cost_ten_times_the_price_and_bring_a_ship()
    {
        const int Price = 120;
        // The crystals are exactly enough, 10 * 120 = 1200, so the balance in the reply must be 0.
        Prepare(static context => context.Data.Cash = 10 * Price);
        LogIn();
        var bought = Ask<S2C_BuyShop>(TenOf(Ids.DawnCase));
        Assert.Equal("0", bought.Pay!.Object);
        // Ships that the player already has come as data tapes.
        var all = bought.RewardedList.Concat(bought.RewardedList10);
        Assert.Contains(all, static it => (it.Orig ?? it).Type == RewardType.Ship);
    }

    [Fact]
    public void The_gift_for_spent_crystals_comes_once_however_its_number_is_written()
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 1200));
        LogIn();
        // The gage counts the crystals spent, and ten cases at 120 bring it to the 1200 that this
        // test claims its gift with.
        Assert.Equal(1200, Ask<S2C_BuyShop>(TenOf(Ids.DawnCase)).ShopData!.Gage);
        Assert.Single(Ask<S2C_CrystalReward>(new C2S_CrystalReward { RecordID = "1" }).CrystalRewardList);
        // Parsed as a number, all of these are 1. If claims were remembered by their text, "01"
        // would pass as a new one.
        foreach (string same in new[] { "1", "01", " 1", "+1", "1 " })
            Assert.True(!Accepts(new C2S_CrystalReward { RecordID = same }), $"\"{same}\" brings it again.");
    }

    /// <summary>Opens ten cases, and returns the id of the reward that is marked as the promised one.</summary>
    int OpenTen(int goods, RewardType promised)
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 100_000));
        // An account that is merely rich is refused the HorizonCase for its level, as a test below
        // shows, so a plain LogIn wouldn't do here.
        LogInFarOn();
        var bought = Ask<S2C_BuyShop>(TenOf(goods));
        Assert.Equal(10, bought.RewardedList.Count);
        // Change10 is a position in the list of ten, from 0 to 9, and not an id.
        var reward = bought.RewardedList[bought.Change10];
        // Ships that the player already has come as data tapes.
        var marked = reward.Orig ?? reward;
        Assert.Equal(promised, marked.Type);
        return Utility.ToId(marked.RecordID);
    }

    [Fact]
    public void Ten_cases_of_pilots_contain_a_card_of_the_third_grade() =>
        Assert.Equal(3, Tables.dataBoostCard.m_Dic[OpenTen(Ids.PilotCase, RewardType.BoostCard)].Grade);

    [Fact]
    public void Ten_cases_of_ships_contain_a_whole_ship() =>
        Assert.Equal(1, Tables.dataShip.dic[OpenTen(Ids.HorizonCase, RewardType.Ship)].Grade);

    /// <summary>The price that is told beforehand is the one that is taken.</summary>
    [Theory]
    [InlineData(Ids.DawnCase, 1, 120)]
    [InlineData(Ids.DawnCase, 10, 1200)]
    [InlineData(Ids.MonthlyStores, 1, 200)]
    [InlineData(Ids.LevelPack, 1, 300)]
    [InlineData(Ids.Membership, 1, 200)]
    [InlineData(Ids.FuelRound, 1, 150)]
    [InlineData(Ids.DailyCrystals, 1, 0)]
    [InlineData(Ids.HandfulOfCrystals, 1, 20000)]
    [InlineData(Ids.Fuel, 1, 30)]
    public void Goods_cost_what_the_shop_shows(int id, int count, int cost)
    {
        // Level and balances have to suffice for every row above. The dearest costs 20000, which
        // the 5000 crystals couldn't pay, but the credits can.
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Data.Cash = 5000;
            context.Data.Money = 50000;
        });
        LogIn();
        var price = GoodsPrice.Of(Tables.dataShop.dic[id]);
        Assert.Equal(cost, price.Total(count));
        // Read before the purchase, as the balance to reckon from. The coin depends on the goods,
        // so it is taken from the price.
        long before = Hub.userData.Held(price.CoinType)!.Value;
        var bought = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{id}", Count = count });
        // Some goods bring back a part of it.
        int back = bought.RewardedList.Where(it => it.Type == price.CoinType).Sum(static it => it.Stack);
        // With 5000 held, a cost of 200 and 50 coming back, the reply must say 4850.
        Assert.Equal($"{before - cost + back}", bought.Pay!.Object);
        // What is left is worked out again from the shop data in the reply, so the purchase must
        // have been counted there, and by the whole count.
        Assert.Equal(
            price.Left - count,
            GoodsPrice.Of(Tables.dataShop.dic[id], new() { ShopData = bought.ShopData! }).Left
        );
    }

    /// <summary>
    /// Funds are plentiful in all rows, so the refusal must come from the goods, the count or the
    /// level. Fuel shows that the count matters: one is sold in the test above, ten are refused
    /// here.
    /// </summary>
    [Theory]
    [InlineData(Ids.FirstFlightOffer, 2, Result.SE_PacketError)]
    [InlineData(Ids.Fuel, 10, Result.SE_PacketError)]
    [InlineData(Ids.SupplyCase, 10, Result.SE_MaxBuyCount)]
    [InlineData(Ids.HorizonCase, 1, Result.SE_ShortLevel)]
    [InlineData(9999, 1, Result.SE_DataMismatchShop)]
    public void Purchases_beyond_the_offer_the_limit_or_the_level_are_refused(int id, int count, Result why)
    {
        Prepare(MakeRich);
        LogIn();
        AssertRefused(new C2S_BuyShop { RecordID = $"{id}", Count = count }, why);
    }

    /// <summary>
    /// Leaves the level alone, because the refusal for a short level depends on it.
    /// </summary>
    static void MakeRich(RequestContext context)
    {
        context.Data.Cash = 5000;
        context.Data.Money = 500_000;
    }

    [Fact]
    public void The_level_pack_is_sold_from_its_first_level_on()
    {
        const int First = 10;
        Prepare(static context =>
        {
            MakeRich(context);
            context.Data.Level = First - 1;
        });
        LogIn();
        AssertRefused(OneOf(Ids.LevelPack), Result.SE_ShortLevel);
        // The level is raised while no server is running, and the player logs in anew to play with
        // it. Level 9 is refused before, and level 10 is accepted after.
        Server.Dispose();
        Prepare(static context => context.Data.Level = First);
        RestartServer();
        LogIn();
        AssertAccepted(OneOf(Ids.LevelPack));
    }

    [Fact]
    public void A_package_is_sold_once_and_comes_by_mail()
    {
        LogIn();
        AssertAccepted(OneOf(Ids.FirstFlightOffer));
        AssertRefused(OneOf(Ids.FirstFlightOffer), Result.SE_MaxBuyCount);
        // Single also checks that the refused second purchase has sent no second letter.
        string letter = Letters().Single().MailID;
        // Must come before the gift is taken: the point is that a letter can't be deleted while
        // its gift is still in it.
        AssertRefused(new C2S_DeleteMail { MailID = letter });
        var take = new C2S_RewardMail { MailID = letter };
        Assert.Equal($"{Ids.FirstFlightPackage}", Ask<S2C_RewardMail>(take).RewardedList[0].RecordID);
        AssertRefused(take);
    }

    [Fact]
    public void A_package_can_be_opened_once()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.FirstFlightPackage, 1));
        LogIn();
        var open = new C2S_UseItem { UseItemList = new() { [$"{Ids.FirstFlightPackage}"] = new() { Stack = 1 } } };
        // The package holds four rewards. Only one package was given, so the second attempt has
        // none left to open.
        Assert.Equal(4, Ask<S2C_UseItem>(open).RewardedList.Count);
        AssertRefused(open);
    }

    [Fact]
    public void Several_things_for_case_points_cost_the_price_of_each()
    {
        const int Points = 1000;
        const int Count = 3;
        Prepare(static context => context.Data.GachaPoint = Points);
        LogIn();
        // Three pieces have to be affordable with 1000 points, so the cost of this one may be 333
        // at most.
        var goods = Tables.dataGachaShop.dicGroup[0][0];
        AssertAccepted(new C2S_BuyGachaShop { RecordID = $"{goods.Id}", Count = Count });
        Assert.Equal(Points - Count * goods.Cost, AccountOnServer().GachaPoint);
        // The stack is what one piece contains, so three pieces of a stack of 5 must add 15.
        Assert.Equal(Count * goods.Stack, Owned(Utility.ToId(goods.RecordId)));
    }

    /// <summary>Logs in an owner of the level pack who has the level of its third step, and returns all steps.</summary>
    List<LEVELPACK_DATA> LogInWithLevelPack()
    {
        var steps = Tables.dataLevelPack.dicGroup[1];
        // The level reaches the steps at 0, 1 and 2 but not the one at 3. Without crystals at the
        // start, the later balance is just what the steps have paid. The 1 in the list is the pack
        // whose steps were read above.
        Prepare(context =>
        {
            context.Data.Level = steps[2].Level;
            context.Data.Cash = 0;
            context.Data.ShopData.LevelPackList.Add(1);
        });
        LogIn();
        return steps;
    }

    static C2S_LevelPackRewardAll Steps(params IEnumerable<LEVELPACK_DATA> steps) =>
        new() { RecordIDList = [.. steps.Select(static it => $"{it.Id}")] };

    [Fact]
    public void A_step_of_a_level_pack_waits_for_its_level()
    {
        var steps = LogInWithLevelPack();
        // The first step could be paid by itself; the one out of reach makes the server refuse the
        // request as a whole.
        AssertRefused(Steps(steps[0], steps[3]), Result.SE_ShortLevel);
    }

    [Fact]
    public void Steps_of_a_level_pack_are_paid_once_each()
    {
        var steps = LogInWithLevelPack();
        AssertAccepted(Steps(steps[0], steps[1]));
        // Claims singly what was paid in a joint request, so both kinds of request must share one
        // record of paid steps.
        AssertRefused(new C2S_LevelPackReward { RecordID = $"{steps[1].Id}" }, Result.SE_AlreadyRewarded);
        AssertAccepted(new C2S_LevelPackReward { RecordID = $"{steps[2].Id}" });
        // Adds up the crystals of the three paid steps from the table. A step paid twice or left
        // out would show as a difference.
        int crystals = steps
            .Take(3)
            .SelectMany(static it => it.rewardDatas)
            .Where(static it => it.rewardType == RewardType.Cash)
            .Sum(static it => it.stack);
        Assert.Equal(crystals, AccountOnServer().Cash);
    }

    /// <summary>Logs in a player who can buy a membership, and has done much.</summary>
    void LogInWithAchievements()
    {
        // The crystals cover the membership's price of 200, and the kills are counted in advance
        // so that achievements are ready to be taken.
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Data.Cash = 1000;
            context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 100_000);
        });
        LogIn();
    }

    [Fact]
    public void Members_have_a_gift_each_day_until_the_last_one()
    {
        LogInWithAchievements();
        AssertAccepted(OneOf(Ids.Membership));
        // The day of purchase counts as the first. If the table says 30, day 29 still has a gift
        // and day 30 has none.
        int days = Tables.dataSystem.GetInt("MemberShipDays", 0);
        Assert.True(HasGiftOn(day: 0));
        Assert.False(HasGiftOn(day: 0));
        Assert.True(HasGiftOn(day: 1));
        Assert.True(HasGiftOn(days - 1));
        Assert.False(HasGiftOn(days));

        bool HasGiftOn(int day)
        {
            // Days are counted from Now, which has to stay at the start while the clock moves on.
            SetClock(Now.AddDays(day));
            var gift = new C2S_MemberShipDailyReward { ShopRecordID = $"{Ids.Membership}" };
            // No reply and a reply without rewards both count as no gift.
            return TryAsk<S2C_MemberShipDailyReward>(gift) is { RewardedList.Count: > 0 };
        }
    }

    /// <summary>The achievements are steps of one chain, so each can be taken when the one before has been.</summary>
    [Fact]
    public void Members_have_a_second_reward_for_achievements_until_their_last_day()
    {
        LogInWithAchievements();
        // Has to be asked before the purchase, to show that the second reward comes from the
        // membership and not from the achievement.
        Assert.Empty(SecondRewardOf("2011"));
        AssertAccepted(OneOf(Ids.Membership));
        Assert.NotEmpty(SecondRewardOf("2012"));
        // The first day after the membership, by the same count as in the test of daily gifts.
        SetClock(Now.AddDays(Tables.dataSystem.GetInt("MemberShipDays", 0)));
        Assert.Empty(SecondRewardOf("2013"));

        // The achievement itself must be granted in all three cases; only the list for members may
        // be empty.
        List<P_RewardedData> SecondRewardOf(string achievement) =>
            Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = [achievement] }).MemberShipRewardedList;
    }
}
