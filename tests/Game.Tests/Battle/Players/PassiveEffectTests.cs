using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game.Tests;

/// <summary>Passive effects: the ships that they reach, and their sums.</summary>
public sealed class PassiveEffectTests
{
    /// <summary>Leads have the places 0 to 2, the companion has 3, and then come two wingmen of each lead.</summary>
    /// <param name="from">The place of the ship that gives the effect.</param>
    [Theory]
    [InlineData(1, ToItself, new[] { 1 })]
    [InlineData(1, BUFF_DATA_LIST.ApplyToSquad, new[] { 1, 6, 7 })]
    [InlineData(9, BUFF_DATA_LIST.ApplyToSquad, new[] { 2, 8, 9 })]
    [InlineData(0, BUFF_DATA_LIST.ApplyToFleet, new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9 })]
    [InlineData(3, BUFF_DATA_LIST.ApplyToFleet, new int[0])]
    public void Passive_effects_reach_the_ships_that_they_are_for(int from, int applyTo, int[] reached)
    {
        var table = EmptyPassives();
        PlayerSkillLevel.SetPassiveBuff(hullAndMore, table, value: 5, from, pos: 0, applyTo, count: 1);
        Assert.Equal(reached, Enumerable.Range(0, table.Count).Where(it => table[it].Count > 0));
    }

    const int ToItself = 0;

    /// <summary>An effect has two values. One of them grows with each gift, and the other one is that of its row.</summary>
    /// <param name="pos">The value that grows.</param>
    [Theory]
    [InlineData(0, new[] { 20, 7 })]
    [InlineData(1, new[] { 6, 20 })]
    public void Passive_effects_that_come_twice_add_up(int pos, int[] figures)
    {
        var table = EmptyPassives();
        for (int gift = 0; gift < 2; gift++)
            PlayerSkillLevel.SetPassiveBuff(hullAndMore, table, value: 5, idx: 0, pos, ToItself, count: 2);
        Assert.Equal(figures, table[0][BUFF_CODE.PS_MaxHPUpPer]);
    }

    static readonly BUFF_DATA hullAndMore = new()
    {
        BuffCode = BUFF_CODE.PS_MaxHPUpPer,
        Value1 = 3,
        Value2 = 7,
    };

    static List<Dictionary<BUFF_CODE, int[]>> EmptyPassives() =>
        [.. Enumerable.Range(0, 10).Select(static _ => new Dictionary<BUFF_CODE, int[]>())];
}
