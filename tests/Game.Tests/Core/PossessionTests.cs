/*
 * Checks how `Utility` finds what the player owns when it is asked for a group or an item rather
 * than for a single entry. Each test fills the lists of `Hub.userData` directly. For cards, the
 * table read in the constructor gives group and grade.
 */
namespace Vimra.Game.Tests;

/// <summary>The player's cards, ships and items. A group is the same card or ship in its different grades.</summary>
public sealed class PossessionTests : NetTest
{
    const int Spark = 1;
    const int Anchor = 2;
    const int Unknown = 9;

    public PossessionTests()
    {
        Tables["BoostCardData"] = $"""
            Id,BoostGroup,Grade
            11,{Spark},1
            12,{Spark},2
            13,{Spark},3
            21,{Anchor},1
            """;
        PLAY_DATA.ins.LoadTables();
    }

    [Fact]
    public void The_best_card_of_a_group_counts()
    {
        // The best card comes neither first nor last, so taking either end of the list would fail.
        // Card 99 has no row and must be passed over.
        foreach (string card in (string[])["11", "13", "12", "99"])
            Hub.userData.BoostCardList["c" + card] = new() { RecordID = card };
        Assert.Equal(13, Utility.GetBoostCardRecordId(Spark));
        Assert.Equal(0, Utility.GetBoostCardRecordId(Anchor));
    }

    [Fact]
    public void Cards_that_the_player_once_had_are_remembered_with_their_grade()
    {
        Hub.userData.BoostCardHistory = ["21"];
        // Without a grade, any card of the group will do. Card 21 has grade 1, so asking for grade
        // 2 finds nothing.
        Assert.True(Utility.IsGetBoostCardHistory(Anchor));
        Assert.False(Utility.IsGetBoostCardHistory(Anchor, grade: 2));
    }

    [Fact]
    public void A_ship_is_found_by_its_group()
    {
        const int Tern = 1;
        const int TernOfGrade5 = 15;
        Hub.userData.ShipList[$"{TernOfGrade5}"] = new() { RecordID = $"{TernOfGrade5}", GroupID = Tern };
        Assert.Equal(TernOfGrade5, Utility.GetShipRecordId(Tern));
        Assert.Equal(0, Utility.GetShipRecordId(Unknown));
    }

    [Fact]
    public void Items_of_all_stacks_count()
    {
        // Stacks have keys of their own and are matched by `RecordID`: 99 and 2 make 101.
        Hub.userData.ItemList["a"] = new() { RecordID = "3101", Stack = 99 };
        Hub.userData.ItemList["b"] = new() { RecordID = "3101", Stack = 2 };
        Assert.Equal(101, Utility.GetItemCount("3101"));
    }
}
