/*
 * Loads the tables of guild grades, shop goods and quest rewards from a few rows each and checks
 * the lookups built from them. The rows are chosen so that gaps, a side without a match and points
 * beyond the last step all occur.
 */
namespace Vimra.Game.Tests;

/// <summary>The tables of guilds.</summary>
public sealed class GuildTableTests : TableTest
{
    GUILD_MEMBER_RANK_DATA_LIST LoadGrades()
    {
        // Two of the light side may receive a guild, and none of the dark side.
        Tables["GuildMemberRankData"] = TableOf(
            "Id=1 Side=1 Rank=1 Is_GmDelegate=0",
            "Id=2 Side=1 Rank=2 Is_GmDelegate=1",
            "Id=3 Side=1 Rank=4 Is_GmDelegate=1",
            "Id=4 Side=1 Rank=5 Is_GmDelegate=0",
            "Id=5 Side=2 Rank=1 Is_GmDelegate=0"
        );
        return Load<GUILD_MEMBER_RANK_DATA_LIST>();
    }

    [Fact]
    public void A_guild_goes_to_the_lowest_grade_that_may_have_it()
    {
        var receivers = LoadGrades().m_MasterEntrust;
        // Ranks 2 and 4 may both receive the guild. The higher number is the lower grade, so the
        // row with Id 3 is expected.
        Assert.Equal(3, receivers[SideType.LightSide].Id);
        // A side without a receiver still has an entry, with Id 0, so the lookup doesn't throw.
        Assert.Equal(0, receivers[SideType.DarkSide].Id);
    }

    [Fact]
    public void A_grade_is_found_by_its_side_and_rank() =>
        Assert.Equal(2, LoadGrades().m_Dic[SideType.LightSide][2].Id);

    [Fact]
    public void Goods_of_a_guild_keep_the_contribution_that_they_take()
    {
        // A reward of 0 or an empty one drops out with its contribution, so 60 must not slide over
        // to reward 12. An empty contribution beside a real reward counts as 0.
        Tables["GuildShopGoodsData"] = """
            GuildShopId,Reward1,Contribute1,Reward2,Contribute2,Reward3,Contribute3
            3,10,50,0,60,12,70
            4,10,,11,80,,
            """;
        var goods = Load<GUILD_SHOP_GOODS_DATA_LIST>();
        Assert.Equal([(10, 50), (12, 70)], goods.m_Dic[3].GuildGoods.Select(it => (it.Reward, it.Contribute)));
        Assert.Equal([(10, 0), (11, 80)], goods.m_Dic[4].GuildGoods.Select(it => (it.Reward, it.Contribute)));
    }

    [Theory]
    [InlineData(99, 0)]
    [InlineData(300, 2)]
    [InlineData(9999, 3)]
    public void Points_of_a_guild_reach_steps_of_rewards(int points, int steps)
    {
        // A step is reached at exactly its points: 99 reaches none, 300 reaches the steps at 100
        // and 300, and 9999 stops at three.
        Tables["GuildQuestRewardData"] = TableOf("Id=1 Point=100", "Id=2 Point=300", "Id=3 Point=600");
        var rewards = Load<GUILD_QUEST_REWARD_DATA_LIST>();
        Assert.Equal(steps, rewards.GetCheckPoint(points).Count);
        Assert.Equal(600, rewards.GetMaxRewardPoint());
    }
}
