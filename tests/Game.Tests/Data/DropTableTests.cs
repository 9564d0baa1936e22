namespace Vimra.Game.Tests;

/// <summary>The table of what destroyed enemies leave.</summary>
public sealed class DropTableTests : TableTest
{
    ITEM_DROP_DATA_LIST LoadDrops()
    {
        // The first group has a head without a reward, and two drops; the second has no head.
        Tables["ItemDropData"] = """
            Id,GroupId,Type,Client_Rate,RewardType,IS_Follows
            10,1,0,600000,0,0
            11,1,1,30,Score,2
            12,1,2,70,Money,0
            21,2,1,5,Item,1
            11,2,1,5,Item,1
            """;
        return Load<ITEM_DROP_DATA_LIST>();
    }

    [Fact]
    public void A_group_of_drops_has_the_chance_of_its_head()
    {
        var groups = LoadDrops().dicGroup;
        Assert.Equal(10, groups[1].Id);
        Assert.Equal(600000, groups[1].Client_Rate);
        Assert.Equal([11, 12], groups[1].list);
        Assert.Equal(0, groups[2].Client_Rate);
    }

    [Fact]
    public void Of_two_drops_with_the_same_number_the_first_one_counts()
    {
        var drops = LoadDrops();
        Assert.Equal([21], drops.dicGroup[2].list);
        Assert.Equal(30, drops.dic[11].Client_Rate);
    }

    [Fact]
    public void A_drop_follows_the_ship_if_its_cell_is_not_0() => Assert.True(LoadDrops().dic[11].IS_Follows);
}
