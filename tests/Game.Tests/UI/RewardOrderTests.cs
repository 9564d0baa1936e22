namespace Vimra.Game.Tests;

public sealed class RewardOrderTests : NetTest
{
    [Fact]
    public void Ships_come_first_with_their_paints_and_their_first_paint_is_no_news()
    {
        Tables["ShipData"] = """
            id,ShipGroupId
            1,7
            2,3
            3,7
            """;
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId
            71,7,1
            72,7,2
            """;
        PLAY_DATA.ins.LoadTables();
        var sorted = UIRewardPopup.RewardListSort([
            Won(RewardType.Item, 50),
            Won(RewardType.Ship, 1),
            Won(RewardType.Item, 71),
            Won(RewardType.Item, 72),
            Won(RewardType.Ship, 2),
            Won(RewardType.Ship, 99),
            Won(RewardType.Ship, 3),
        ]);
        Assert.Equal(["1", "3", "72", "2", "50"], sorted.Select(static it => it.RecordID));
    }

    static P_RewardedData Won(RewardType type, int id) => new() { Type = type, RecordID = $"{id}" };
}
