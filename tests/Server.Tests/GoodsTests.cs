using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Goods of the shop: what they cost, who may buy them, and what is in them.</summary>
public sealed class GoodsTests : ServerTest
{
    [Fact]
    public void Ten_cases_cost_ten_times_the_price_and_bring_a_ship()
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 1200));
        LogIn();
        long crystals = Hub.userData.Cash;
        var bought = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{Ids.DawnCase}", Count = 10 })!;
        Assert.Equal($"{crystals - 1200}", bought.Pay!.Object);
        var all = bought.RewardedList.Concat(bought.RewardedList10);
        Assert.Contains(all, it => (it.Orig?.Type ?? it.Type) == RewardType.Ship);
    }

    [Fact]
    public void The_gift_for_spent_crystals_comes_once_however_its_number_is_written()
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 1200));
        LogIn();
        Assert.Equal(
            1200,
            Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{Ids.DawnCase}", Count = 10 })!.ShopData!.Gage
        );
        Assert.Single(Ask<S2C_CrystalReward>(new C2S_CrystalReward { RecordID = "1" })!.CrystalRewardList);
        foreach (string same in new[] { "1", "01", " 1", "+1", "1 " })
            Assert.True(
                Ask<S2C_CrystalReward>(new C2S_CrystalReward { RecordID = same }) is null,
                $"\"{same}\" brings it again."
            );
    }

    [Theory]
    [InlineData(Ids.PilotCase, RewardType.BoostCard, 3)]
    [InlineData(Ids.HorizonCase, RewardType.Ship, 1)]
    public void Ten_cases_contain_the_ship_or_card_that_they_promise(int goods, RewardType promised, int grade)
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 100_000));
        LogInFarOn();
        var bought = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{goods}", Count = 10 })!;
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

    // The price that is told beforehand is the one that is taken.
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
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Data.Cash = 5000;
            context.Data.Money = 50000;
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
    [InlineData(Ids.FirstFlightOffer, 2, nameof(Result.SE_PacketError))]
    [InlineData(Ids.Fuel, 10, nameof(Result.SE_PacketError))]
    [InlineData(Ids.SupplyCase, 10, nameof(Result.SE_MaxBuyCount))]
    [InlineData(Ids.HorizonCase, 1, nameof(Result.SE_ShortLevel))]
    [InlineData(Ids.LevelPack, 1, nameof(Result.SE_ShortLevel), 9)]
    [InlineData(Ids.LevelPack, 1, "", 10)]
    [InlineData(9999, 1, nameof(Result.SE_DataMismatchShop))]
    public void Purchases_beyond_the_offer_the_limit_or_the_level_are_refused(
        int id,
        int count,
        string why,
        int level = 1
    )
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
        Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{Ids.FirstFlightOffer}", Count = 1 });
        Assert.Null(Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{Ids.FirstFlightOffer}", Count = 1 }));
        Assert.Equal(nameof(Result.SE_MaxBuyCount), Box.Text);
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_DeleteMail>(new C2S_DeleteMail { MailID = mail.MailID }));
        Assert.Equal(
            $"{Ids.FirstFlightPackage}",
            Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID })!.RewardedList[0].RecordID
        );
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        var open = new C2S_UseItem { UseItemList = new() { [$"{Ids.FirstFlightPackage}"] = new() { Stack = 1 } } };
        Assert.Equal(4, Ask<S2C_UseItem>(open)!.RewardedList.Count);
        Assert.Null(Ask<S2C_UseItem>(open));
    }

    [Fact]
    public void Several_things_for_case_points_cost_the_price_of_each()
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
    public void The_steps_of_a_level_pack_are_paid_once_each_from_their_level_on()
    {
        var steps = Tables.dataLevelPack.dicGroup[1];
        Prepare(context =>
        {
            context.Data.Level = steps[2].Level;
            context.Data.Cash = 0;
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
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Data.Cash = 1000;
            context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 100_000);
        });
        LogIn();
        Assert.Empty(Achieve("2011"));
        Assert.NotNull(Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = $"{Ids.Membership}", Count = 1 }));
        Assert.NotEmpty(Achieve("2012"));
        var gift = new C2S_MemberShipDailyReward { ShopRecordID = $"{Ids.Membership}" };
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
}
