/*
 * Fills small tables with three kinds of boxes and compares what BoxContents.Of lists for each,
 * including order and repeated things. ContentsOf turns the rewards into tuples, which compare by
 * value, so whole lists can be checked at once.
 */
namespace Vimra.Game.Tests;

/// <summary>The list of what is in a box, which players can see before they open it.</summary>
public sealed class BoxContentsTests : NetTest
{
    const int Lucky = 1;
    const int Package = 2;
    const int Choice = 3;
    const int NoBox = 4;
    /// <summary>
    /// Has no row in ItemData, unlike NoBox, which is an item of another type.
    /// </summary>
    const int Unknown = 5;

    // Stands for the number of a thing that the box has in several numbers.
    const int Various = 0;

    const int Plating = 7;
    const int Fuse = 8;
    const int Coil = 9;

    public BoxContentsTests()
    {
        // Value is the group in the table that fits the SubType: 10 in RewardData, 20 in
        // RewardPackData, 30 in SelectBoxData. NoBox has the value 10 too, so a search that
        // ignored its type would find the things of the lucky box.
        Tables["ItemData"] = $"""
            Id,MainType,SubType,Value
            {Lucky},5,3,10
            {Package},5,5,20
            {Choice},5,8,30
            {NoBox},3,1,10
            """;
        Tables["RewardData"] = $"""
            Id,GroupId,Rate,RewardType,RecordId,Stack
            1,10,5,Item,{Plating},3
            2,10,1,Item,{Plating},9
            3,10,1,Cash,0,5
            4,11,1,Item,{Fuse},1
            """;
        Tables["RewardPackData"] = $"""
            Id,GroupId,RewardType,RecordId,Stack
            1,20,Item,{Plating},3
            2,20,Item,{Plating},9
            3,20,Money,0,50
            """;
        Tables["SelectBoxData"] = $"""
            Id,GroupId,RewardType,RecordId,Stack
            1,30,Item,{Fuse},2
            2,30,Item,{Coil},1
            """;
        // Has to come last, when all four tables are filled.
        PLAY_DATA.ins.LoadTables();
    }

    static IEnumerable<(RewardType Type, string Record, long Count)> ContentsOf(int box) =>
        BoxContents.Of(box).Select(static it => (it.Type, it.RecordID, (long)it.Stack));

    /// <summary>
    /// Plating comes as 3 and as 9, so it is listed once, with 0. Cash comes once and keeps its 5.
    /// The Fuse is of group 11 and does not belong here.
    /// </summary>
    [Fact]
    public void A_lucky_box_lists_each_thing_once_and_its_number_if_there_is_only_one() =>
        Assert.Equal([(RewardType.Item, $"{Plating}", Various), (RewardType.Cash, "0", 5)], ContentsOf(Lucky));

    /// <summary>
    /// The same two numbers of Plating stay apart here, since a package gives everything in it.
    /// </summary>
    [Fact]
    public void A_package_lists_all_that_is_in_it() =>
        Assert.Equal(
            [(RewardType.Item, $"{Plating}", 3), (RewardType.Item, $"{Plating}", 9), (RewardType.Money, "0", 50)],
            ContentsOf(Package)
        );

    /// <summary>
    /// Coil has the higher Id in the table and therefore comes before Fuse.
    /// </summary>
    [Fact]
    public void A_box_to_choose_from_lists_the_newest_things_first() =>
        Assert.Equal([(RewardType.Item, $"{Coil}", 1), (RewardType.Item, $"{Fuse}", 2)], ContentsOf(Choice));

    [Theory]
    [InlineData(NoBox)]
    [InlineData(Unknown)]
    public void What_is_no_box_has_no_contents(int item) => Assert.Empty(ContentsOf(item));
}
