/*
 * Loads small tables of tips, achievement levels and card collections and checks what is filtered,
 * sorted or replaced on loading. Each test writes its own rows, with at least one that must be
 * left out or treated differently.
 */
namespace Vimra.Game.Tests;

/// <summary>Tables of tips, of the levels of achievements, and of the collections of boost cards.</summary>
public sealed class ProgressTableTests : TableTest
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(5, 3)]
    [InlineData(50, 3)]
    public void Tips_are_for_the_levels_that_need_them(int level, int last)
    {
        Tables["TipData"] = """
            Id,AccountLv,StringId
            1,1,1
            2,1,2
            3,4,3
            """;
        var tips = Load<TIP_DATA_LIST>();
        // The last fitting tip is expected: at level 1 that is 2, at level 5 it is 3. Level 0 is
        // below all the rows and still gets tip 1.
        Assert.Equal(last, tips.GetTipID(level));
        // The draw is random, so only its range can be checked.
        Assert.InRange(tips.Draw(level)!.Id, 1, last);
    }

    /// <summary>
    /// A missing table gives 0 and null, so a caller of Draw has to expect null.
    /// </summary>
    [Fact]
    public void Without_a_table_there_are_no_tips()
    {
        Assert.Equal(0, Load<TIP_DATA_LIST>().GetTipID(5));
        Assert.Null(Load<TIP_DATA_LIST>().Draw(5));
    }

    [Fact]
    public void Achievements_are_levelled_without_the_reward_of_the_day()
    {
        // The row of type 1 is the daily one and must go. Level 3 stays although its reward is 0,
        // and the levels are sorted.
        Tables["QuestLevelData"] = """
            Level,QuestType,RewardType
            0,1,Cash
            3,2,0
            1,2,Item
            2,2,Cash
            """;
        Assert.Equal([1, 2, 3], Load<LV_QUEST_DATA_LIST>().listLvQuest.Select(it => it.Level));
    }

    [Fact]
    public void A_collection_of_cards_has_the_icon_of_a_kind()
    {
        // An icon is recognised with or without BoostType_ in front, and an unknown one becomes
        // None.
        Tables["BoostCollectionGroupData"] = """
            GroupId,Icon,RewardCondition1,RewardType1
            1,BoostType_Attack,1,Cash
            2,Hero,,
            3,Nothing,,
            """;
        Assert.Equal(
            [BoostCardType.Attack, BoostCardType.Hero, BoostCardType.None],
            Load<COLLECTION_BOOSTCARD_GROUP_DATA_LIST>().m_Dic.Values.Select(static it => it.Icon)
        );
    }

    [Fact]
    public void A_collection_shows_only_the_cards_that_are_marked_for_it()
    {
        // Only a 1 marks a card, so the 2 hides it just as the 0 does. Hidden cards are still
        // found by their Id.
        Tables["BoostCollectionData"] = TableOf(
            "Id=1 GroupId=1 BoostGroupId=1 IsView=1",
            "Id=2 GroupId=1 BoostGroupId=2 IsView=0",
            "Id=3 GroupId=1 BoostGroupId=3 IsView=2"
        );
        var cards = Load<COLLECTION_BOOSTCARD_DATA_LIST>();
        Assert.Equal(3, cards.m_Dic.Count);
        Assert.Equal(1, Assert.Single(cards.m_GroupDic[1]).Id);
    }
}
