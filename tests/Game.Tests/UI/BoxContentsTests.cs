namespace Vimra.Game.Tests;

public sealed class BoxContentsTests : NetTest
{
    [Theory]
    [InlineData(1, "Item 7 0,Cash 0 5")] // lucky: each thing once, with its number if it has only one
    [InlineData(2, "Item 7 3,Item 7 9,Money 0 50")] // a package: all of it
    [InlineData(3, "Item 9 1,Item 8 2")] // a choice: the newest first
    [InlineData(4, "")]
    [InlineData(5, "")]
    public void A_box_tells_what_is_in_it(int box, string contents)
    {
        Tables["ItemData"] = """
            Id,MainType,SubType,Value
            1,5,3,10
            2,5,5,20
            3,5,8,30
            4,3,1,10
            """;
        Tables["RewardData"] = """
            Id,GroupId,Rate,RewardType,RecordId,Stack
            1,10,5,Item,7,3
            2,10,1,Item,7,9
            3,10,1,Cash,0,5
            4,11,1,Item,8,1
            """;
        Tables["RewardPackData"] = """
            Id,GroupId,RewardType,RecordId,Stack
            1,20,Item,7,3
            2,20,Item,7,9
            3,20,Money,0,50
            """;
        Tables["SelectBoxData"] = """
            Id,GroupId,RewardType,RecordId,Stack
            1,30,Item,8,2
            2,30,Item,9,1
            """;
        PLAY_DATA.ins.LoadTables();
        Assert.Equal(
            contents,
            string.Join(',', BoxContents.Of(box).Select(static it => $"{it.Type} {it.RecordID} {it.Stack}"))
        );
    }
}
