/*
 * Checks how rows with numbered reward columns become lists, and how rewards are grouped for
 * drawing. The common rule is that type, record and amount with the same number stay together,
 * whatever cells are empty. Most lists drop an empty reward, but the calendar keeps its place,
 * because there the position is the day. Each test writes its tables just before loading them.
 */
namespace Vimra.Game.Tests;

/// <summary>Tables whose rows give rewards.</summary>
public sealed class RewardTableTests : TableTest
{
    REWARD_DATA_LIST LoadRewards()
    {
        Tables["RewardData"] = """
            Id,GroupId,Rate,RewardType,RecordId,Stack
            1,10,5,Item,3101,2
            2,10,0,Ship,11,1
            3,20,0,Cash,0,1
            """;
        // Id 1 and group 10 also occur in RewardData, so the packages would clash with it if they
        // shared a dictionary.
        Tables["RewardPackData"] = "Id,GroupId,Rate,RewardType\n1,10,0,Money";
        return Load<REWARD_DATA_LIST>();
    }

    [Fact]
    public void Only_lines_with_a_weight_can_be_drawn()
    {
        var rewards = LoadRewards();
        Assert.Equal([1], rewards.dicGroup[10].Select(static it => it.Id));
        // The group exists although its only row has no weight, so the lookup gives an empty list
        // and doesn't throw.
        Assert.Empty(rewards.dicGroup[20]);
        // They are known all the same.
        Assert.Equal(RewardType.Ship, rewards.dicReward[2].RewardType);
    }

    [Fact]
    public void Packages_have_groups_and_numbers_of_their_own()
    {
        var rewards = LoadRewards();
        Assert.Equal(RewardType.Money, rewards.dicPackGroup[10].Single().RewardType);
        // The dictionary dic holds the packages, while the plain rewards are in dicReward.
        Assert.Equal(RewardType.Money, rewards.dic[1].RewardType);
    }

    // Kind, record and amount belong together by their number, whatever is missing between them.
    [Fact]
    public void Rewards_of_quests_keep_their_parts_together()
    {
        // Quest 1 has 0 as its second type, so the 7 and 9 beside it are dropped. Quest 2 lacks
        // its first type, and its second reward must not pick up the 5 and 1 left there.
        Tables["QuestData"] = """
            Id,QuestType,GroupId,RewardType1,RecordId1,Stack1,RewardType2,RecordId2,Stack2,MS_RewardType,MS_Stack
            1,2,7,Money,0,500,0,7,9,Cash,3
            2,2,7,,5,1,Item,8,2,,
            3,1,0,,,,,,,,
            """;
        var quests = Load<QUEST_DATA_LIST>();
        Assert.Equal([(RewardType.Money, 0, 500)], RewardsOf(1));
        Assert.Equal([(RewardType.Item, 8, 2)], RewardsOf(2));
        Assert.Equal(RewardType.Cash, quests.dic[1].MS_RewardType);
        Assert.Equal(3, quests.dic[1].MS_Stack);

        IEnumerable<(RewardType Type, int Record, int Count)> RewardsOf(int quest) =>
            quests.dic[quest].m_Rewards.Select(static it => (it.RewardType, it.RecordId, it.Stack));
    }

    [Fact]
    public void Achievements_stand_in_groups_and_quests_of_the_day_do_not()
    {
        Tables["QuestData"] = TableOf("Id=1 QuestType=2 GroupId=7", "Id=2 QuestType=2 GroupId=7", "Id=3 QuestType=1");
        // The outer key is the quest type as a number, the inner one the group, and the list holds
        // the ids of the quests.
        var groups = Load<QUEST_DATA_LIST>().listSub;
        Assert.Equal([1, 2], groups[(int)QuestType.Achievement][7]);
        Assert.False(groups.ContainsKey((int)QuestType.Daily));
    }

    [Fact]
    public void Rewards_of_level_packs_keep_their_parts_together()
    {
        // Stack2 stands before Stack1, so amounts taken by position instead of number would be
        // swapped.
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
        // The plain RewardType column is not a daily reward, so its Cash must not appear in the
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

    [Fact]
    public void Steps_of_the_crystal_gauge_rise_and_leave_out_empty_rewards()
    {
        // Row 1 needs more crystals than row 2 and comes second. Type, record and amount are three
        // parallel lists, so the 9 beside the empty first reward must vanish from all of them.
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

    [Fact]
    public void A_calendar_keeps_the_days_without_a_gift()
    {
        // The second day has no type, so its record and amount of 6 are ignored, but it stays as
        // an empty day. Without it the Cash of day three would move to day two.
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
        // A calendar without gifts still has one empty day, not none and not three.
        Assert.Equal(RewardType.None, calendars[2].Single().RewardType);
    }
}
