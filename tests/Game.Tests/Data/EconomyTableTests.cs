/*
 * Checks the rules by which tables of rewards, prices, goods, quests and calendars are read. Tests
 * write a table as text, load it with Load and look at the lists; LoadRewards, LoadCharges and
 * LoadShop do this for tests that share a table. One rule returns in several tables: columns whose
 * names end in the same number form one entry, and an entry without its kind is dropped whole.
 * Calendars are the exception, because there the place of an entry is its day.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Tables of rewards, prices and goods.</summary>
public sealed class EconomyTableTests : TableTest
{
    /// <summary>
    /// Loading the rewards reads the packages too, so both tables are set. They use the same Id 1
    /// and GroupId 10 for different rewards, which would show if the two were mixed.
    /// </summary>
    REWARD_DATA_LIST LoadRewards()
    {
        Tables["RewardData"] = """
            Id,GroupId,Rate,RewardType,RecordId,Stack
            1,10,5,Item,3101,2
            2,10,0,Ship,11,1
            3,20,0,Cash,0,1
            """;
        Tables["RewardPackData"] = "Id,GroupId,Rate,RewardType\n1,10,0,Money";
        return Load<REWARD_DATA_LIST>();
    }

    [Fact]
    public void Only_lines_with_a_weight_can_be_drawn()
    {
        var rewards = LoadRewards();
        Assert.Equal([1], rewards.dicGroup[10].Select(static it => it.Id));
        // Group 20 has no line with a weight, but its key must exist, since a missing key would
        // throw here.
        Assert.Empty(rewards.dicGroup[20]);
        // They are known all the same.
        Assert.Equal(RewardType.Ship, rewards.dicReward[2].RewardType);
    }

    [Fact]
    public void Packages_have_groups_and_numbers_of_their_own()
    {
        var rewards = LoadRewards();
        // The package has a weight of 0 and is still listed, so the rule about weights doesn't
        // hold for packages.
        Assert.Equal(RewardType.Money, rewards.dicPackGroup[10].Single().RewardType);
        // Here dic holds the packages, while single rewards are in dicReward. Number 1 is
        // therefore Money and not Item.
        Assert.Equal(RewardType.Money, rewards.dic[1].RewardType);
    }

    [Theory]
    [InlineData("US", "us")]
    [InlineData("JP", "jp")]
    [InlineData("DE", "")]
    public void Pictures_with_writing_follow_the_language_of_the_texts(string language, string picture)
    {
        Tables["LanguageData"] = $"id,Keyword,Value,LanguageCode\n1,{language},,en";
        Tables["EventData"] = """
            Id,Image_KR,Image_US,Image_JP,BannerImage_US,BannerImage_JP
            1,kr,us,jp,us,jp
            """;
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        data.strLang.Init("");
        // The player's option is EN in each case, so the picture changes only with the Keyword in
        // LanguageData. DE has no column of its own and gives an empty name instead of another
        // language's picture.
        new Node("NetworkManager").Add<NetworkManager>().userData.OptionLanguageCode = "EN";
        var row = Load<EVENT_DATA_LIST>().dic[1];
        Assert.Equal(picture, row.GetImageName());
        Assert.Equal(picture, row.GetBannerImage());
    }

    /// <summary>
    /// The prices fill three cells, so the text needs exactly two commas. Charge 2 has the same
    /// type as charge 1 but no coin and no prices.
    /// </summary>
    CHARGE_DATA_LIST LoadCharges(string prices)
    {
        Tables["ChargeData"] = $"""
            Id,ChargeType,CoinType,CoinValue1,CoinValue2,CoinValue3
            1,Money,Cash,{prices}
            2,Money,,,,
            """;
        return Load<CHARGE_DATA_LIST>();
    }

    /// <summary>
    /// The number of earlier charges is the index of the price: 0 gives 100 and 1 gives 200, and 7
    /// is beyond the end and gives the last one, 200. In 100,0,300 the list ends before the 300, so
    /// one earlier charge still gives 100. Without prices the answer is 0.
    /// </summary>
    [Theory]
    [InlineData("100,200,", 0, 100)]
    [InlineData("100,200,", 1, 200)]
    [InlineData("100,200,", 7, 200)]
    [InlineData("100,0,300", 1, 100)] // a price of 0 ends the list
    [InlineData(",,", 0, 0)]
    public void The_last_price_serves_for_all_further_charges(string prices, int charged, int price) =>
        Assert.Equal(price, LoadCharges(prices).m_Indexdic[1].PriceAfter(charged));

    /// <summary>
    /// By type the second row replaces the first, while m_Indexdic goes by id and keeps both.
    /// </summary>
    [Fact]
    public void The_last_charge_of_a_type_counts()
    {
        var charges = LoadCharges("100,200,");
        Assert.Equal(2, charges.dic[CHARGE_DATA_LIST.Money].Id);
        Assert.Empty(charges.m_Indexdic[2].CoinValue);
    }

    // Goods of the shop, by what is special about them
    const int Case = 1;
    const int CrystalsForCredits = 2;
    const int FreeCrystals = 3;
    const int FreeCrystalsAgain = 4;
    const int LevelPack = 5;

    SHOP_DATA_LIST LoadShop()
    {
        // In a raw string \n stays two characters, so it doesn't break the row, and the loader has
        // to turn it into a new line. Likewise &nbsp; stands for a comma, which would end the
        // cell.
        Tables["ShopData"] = $"""
            Id,TabId,Order,Sell_CoinType,Sell_Cost,RewardType,GachaType,Label
            {Case},1,2,Cash,0,RewardData,11_25,a\nb&nbsp;c
            {CrystalsForCredits},3,1,Money,0,Cash,0,
            {FreeCrystals},3,2,Cash,0,Cash,,
            {FreeCrystalsAgain},3,3,Cash,0,Cash,,
            {LevelPack},2,1,Cash,9,LevelPackData,,
            """;
        return Load<SHOP_DATA_LIST>();
    }

    /// <summary>
    /// Free crystals cost 0 in Cash and give Cash. Goods 2 also cost 0 and come earlier in the tab,
    /// but they are sold for Money, so they don't take the place of the first.
    /// </summary>
    [Fact]
    public void The_first_free_crystals_are_those_of_the_day()
    {
        var shop = LoadShop();
        Assert.True(shop.IsCrystalFreeData(FreeCrystals));
        Assert.False(shop.IsCrystalFreeData(FreeCrystalsAgain));
        Assert.False(shop.IsCrystalFreeData(CrystalsForCredits));
    }

    /// <summary>
    /// The RewardType LevelPackData makes the difference. An id of other goods gives null and not
    /// an error.
    /// </summary>
    [Fact]
    public void Level_packs_are_told_from_other_goods()
    {
        var shop = LoadShop();
        Assert.Equal(LevelPack, shop.GetShopLevelPackData(LevelPack)?.Id);
        Assert.Null(shop.GetShopLevelPackData(Case));
    }

    /// <summary>
    /// The cell 11_25 holds two ticket numbers divided by an underscore, and their order is kept.
    /// </summary>
    [Fact]
    public void A_case_names_the_tickets_that_open_it() =>
        Assert.Equal([GachaTicketType.AWLightC, GachaTicketType.AWAll], LoadShop().dic[Case].GachaTypes);

    [Fact]
    public void Signs_in_labels_stand_for_commas_and_new_lines() => Assert.Equal("a\nb,c", LoadShop().dic[Case].Label);

    /// <summary>
    /// Each text is a stack and its cost, and prices are compared for one piece: 5 for 40 is 8 each
    /// and 5 for 32 is 6.4, which is 20 percent less. 10 for 40 is 4 each, so 50. A dearer offer
    /// gives 0 and no negative sale. 10000 for 8000 is 0.8 each, which whole numbers would lose.
    /// </summary>
    [Theory]
    [InlineData("5,40", "5,32", 20)]
    [InlineData("5,40", "10,40", 50)]
    [InlineData("5,40", "5,50", 0)]
    [InlineData("10000,8000", "10000,4000", 50)]
    // What is usually free can't become cheaper.
    [InlineData("5,0", "5,40", 0)]
    public void An_event_makes_goods_cheaper_than_usual(string usual, string now, int sale)
    {
        // The row of group 0 holds the usual price, and the row of group 7 is the event that is
        // compared with it.
        Tables["GachaShopData"] = $"""
            Id,GroupId,RewardType,RecordId,Stack,Cost
            1,0,Item,2102,{usual}
            2,7,Item,2102,{now}
            """;
        var shop = Load<GACHASHOP_DATA_LIST>();
        Assert.Equal(sale, shop.SaleOf(shop.dicGroup[7][0]));
    }

    // Kind, record and amount belong together by their number, whatever is missing between them.
    [Fact]
    public void Rewards_of_quests_keep_their_parts_together()
    {
        // In quest 1 the second kind is 0, so its 7 and 9 are dropped with it. Quest 2 lacks its
        // first kind, so Item moves to the front and must bring its own 8 and 2, not the 5 and 1.
        Tables["QuestData"] = """
            Id,QuestType,GroupId,RewardType1,RecordId1,Stack1,RewardType2,RecordId2,Stack2,MS_RewardType,MS_Stack
            1,2,7,Money,0,500,0,7,9,Cash,3
            2,2,7,,5,1,Item,8,2,,
            3,1,0,,,,,,,,
            """;
        var quests = Load<QUEST_DATA_LIST>();
        Assert.Equal([(RewardType.Money, 0, 500)], RewardsOf(1));
        Assert.Equal([(RewardType.Item, 8, 2)], RewardsOf(2));
        // The reward in the MS columns is kept apart and doesn't appear in m_Rewards.
        Assert.Equal(RewardType.Cash, quests.dic[1].MS_RewardType);
        Assert.Equal(3, quests.dic[1].MS_Stack);

        IEnumerable<(RewardType Type, int Record, int Count)> RewardsOf(int quest) =>
            quests.dic[quest].m_Rewards.Select(static it => (it.RewardType, it.RecordId, it.Stack));
    }

    [Fact]
    public void Achievements_stand_in_groups_and_quests_of_the_day_do_not()
    {
        Tables["QuestData"] = TableOf("Id=1 QuestType=2 GroupId=7", "Id=2 QuestType=2 GroupId=7", "Id=3 QuestType=1");
        var groups = Load<QUEST_DATA_LIST>().listSub;
        Assert.Equal([1, 2], groups[(int)QuestType.Achievement][7]);
        // A type without groups has no key at all, so code that reads listSub by type has to
        // expect that.
        Assert.False(groups.ContainsKey((int)QuestType.Daily));
    }

    [Fact]
    public void Rewards_of_level_packs_keep_their_parts_together()
    {
        // The columns are out of order on purpose: Stack2 comes before both kinds and Stack1 is
        // last. Parts must be joined by the number in their names, not by their position.
        Tables["LevelPackData"] = """
            Id,GroupId,Level,Stack2,RewardType1,RewardType2,Stack1
            1,1,5,20,Cash,Item,10
            """;
        var rewards = Load<LEVELPACK_DATA_LIST>().dic[1].rewardDatas;
        Assert.Equal([(RewardType.Cash, 10), (RewardType.Item, 20)], rewards.Select(it => (it.rewardType, it.stack)));
    }

    [Fact]
    public void Daily_rewards_of_members_keep_their_parts_together()
    {
        // The plain RewardType column is not a daily reward, so its Cash must not turn up in the
        // list.
        Tables["MemberShipPackData"] = """
            Id,RewardType,Daily_RewardType1,Daily_RewardType2,Daily_Stack1,Daily_Stack2
            1,Cash,Money,PlayToken,1,2
            """;
        var rewards = Load<MEMBER_SHIP_PACK_DATA_LIST>().dic[1].DailyRewardDatas;
        Assert.Equal(
            [(RewardType.Money, 1), (RewardType.PlayToken, 2)],
            rewards.Select(it => (it.RewardType, it.Stack))
        );
    }

    /// <summary>
    /// Steps are sorted by Condition_Count, so 100 comes before 300 although its Id is higher. The
    /// three lists of a step run in parallel: dropping the kind 0 must also drop its stack of 9, or
    /// Item would get the wrong amount.
    /// </summary>
    [Fact]
    public void Steps_of_the_crystal_gauge_rise_and_leave_out_empty_rewards()
    {
        Tables["CrystalRewardData"] = """
            Id,Condition_Count,RewardType1,Stack1,RewardType2,RecordId2,Stack2
            1,300,0,9,Item,5101,5
            2,100,Cash,7,,,
            """;
        var gauge = Load<CRYSTAL_REWARD_DATA_LIST>().list;
        Assert.Equal([2, 1], gauge.Select(it => it.Id));
        Assert.Equal([RewardType.Item], gauge[1].RewardType);
        Assert.Equal([5101], gauge[1].RecordId);
        Assert.Equal([5], gauge[1].Stack);
    }

    /// <summary>
    /// The second day has a record and a stack but no kind, so it becomes None with 0 and the third
    /// day stays at index 2. A calendar with nothing filled still has one such day.
    /// </summary>
    [Fact]
    public void A_calendar_keeps_the_days_without_a_gift()
    {
        Tables["AttendRewardData"] = """
            Id,RewardType1,RecordId1,Stack1,RewardType2,RecordId2,Stack2,RewardType3,Stack3
            1,Money,0,5,,6,6,Cash,7
            2,,,,,,,,
            """;
        var calendars = Load<ATTEND_REWARD_DATA_LIST>().m_Dic;
        Assert.Equal(
            [(RewardType.Money, 5), (RewardType.None, 0), (RewardType.Cash, 7)],
            calendars[1].Select(it => (it.RewardType, it.Stack))
        );
        Assert.Equal(RewardType.None, calendars[2].Single().RewardType);
    }

    /// <summary>
    /// The first bonus has an event but its condition is 0, so all four of its parts are dropped
    /// and the lists keep the same length. Condition values stay text, as a cell can hold several
    /// numbers, like 1_2.
    /// </summary>
    [Fact]
    public void A_bonus_for_a_while_needs_both_its_names()
    {
        Tables["TimeEventData"] = """
            Id,Condition1,ConditionValue1,EventCode1,EventValue1,Condition2,ConditionValue2,EventCode2,EventValue2
            1,0,1_2,CreditUp,10,CampaignEvent,3,AccountEXPUp,50
            """;
        var bonus = Load<TIME_EVENT_DATA_LIST>().dic[1];
        Assert.Equal(HotTimeEventType.CampaignEvent, bonus.conditionCodes.Single());
        Assert.Equal("3", bonus.conditionValues.Single());
        Assert.Equal(HotTimeEventCodeType.AccountEXPUp, bonus.eventCodes.Single());
        Assert.Equal(50, bonus.eventValues.Single());
    }
}
