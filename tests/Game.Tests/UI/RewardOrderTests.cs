/*
 * Pins the order that UIRewardPopup.RewardListSort gives to a mixed list of rewards, and which
 * rewards it leaves out. The tables must be filled before LoadTables, because the sorting finds
 * the group of a ship or paint there.
 */
namespace Vimra.Game.Tests;

/// <summary>The order in which rewards are shown.</summary>
public sealed class RewardOrderTests : NetTest
{
    const int Tern = 1;
    const int TernGrade2 = 3;
    const int Gannet = 2;
    const int Unknown = 99;

    const int Plating = 50;
    const int FirstPaintOfTern = 71;
    const int SecondPaintOfTern = 72;

    [Fact]
    public void Ships_come_first_with_their_paints_and_their_first_paint_is_no_news()
    {
        Tables["ShipData"] = $"""
            id,ShipGroupId
            {Tern},7
            {Gannet},3
            {TernGrade2},7
            """;
        Tables["ShipDecalData"] = $"""
            itemId,shipGroupId,SlotId
            {FirstPaintOfTern},7,1
            {SecondPaintOfTern},7,2
            """;
        PLAY_DATA.ins.LoadTables();
        var sorted = UIRewardPopup.RewardListSort([
            Won(RewardType.Item, Plating),
            Won(RewardType.Ship, Tern),
            Won(RewardType.Item, FirstPaintOfTern),
            Won(RewardType.Item, SecondPaintOfTern),
            Won(RewardType.Ship, Gannet),
            Won(RewardType.Ship, Unknown),
            Won(RewardType.Ship, TernGrade2),
        ]);
        // Seven rewards go in and five come out. Tern, its second grade and paint 72 stand
        // together because all have group 7, though the second grade was won last. Paint 71 has
        // slot 1 and is dropped, as is ship 99, which has no row.
        Assert.Equal(
            [Tern, TernGrade2, SecondPaintOfTern, Gannet, Plating],
            sorted.Select(static it => int.Parse(it.RecordID))
        );
    }

    static P_RewardedData Won(RewardType type, int id) => new() { Type = type, RecordID = $"{id}" };
}
