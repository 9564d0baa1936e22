using Vimra.Engine;

namespace Vimra.Game.Tests;

public class ItemTableTests : GameTest
{
    [Theory]
    [InlineData(RewardType.CashPurchase, 1)]
    [InlineData(RewardType.EventTicket, 10)]
    [InlineData(RewardType.Score, 77)]
    public void Currencies_have_their_items(RewardType type, int item)
    {
        int value = 77;
        ITEM_DATA_LIST.GetTypeRecordID(type, ref value);
        Assert.Equal(item, value);
    }

    [Fact]
    public void A_case_ticket_is_found_by_its_kind() =>
        Assert.Equal(5711, Load().dataItem.dicGachaTicket[GachaTicketType.AWLightC].id);

    [Theory]
    // A random box, and a package
    [InlineData(5301, 2)]
    [InlineData(5501, 1)]
    // A select box, and no item at all
    [InlineData(5801, null)]
    [InlineData(1, null)]
    public void A_box_knows_what_it_holds(int item, int? rewards) =>
        Assert.Equal(rewards, Load().dataItem.GetRewardDatas(item)?.Count);

    [Fact]
    public void An_item_knows_where_it_is_won()
    {
        var data = Load();
        var plating = data.dataItem.dic[3101];
        Assert.Equal(["2_1_2_112003"], plating.RadarStageMove);
        Assert.Equal(["1_3"], plating.RadarDailyMove);
        // Tables are warmed up on other threads, while the real ones are read.
        plating.RadarStageMove.Clear();
        data.itemSources.WarmUp();
        Assert.Empty(plating.RadarStageMove);
    }

    PLAY_DATA Load()
    {
        Tables["ItemData"] = """
            Id,MainType,SubType,Value,Sell_CoinType
            5711,5,7,11,Money
            5712,5,7,11
            5301,5,3,4000
            5501,5,5,7
            5801,5,8,4000
            3101,3,1
            """;
        Tables["RewardData"] = """
            Id,GroupId,Rate,RewardType,RecordId
            1,4000,1,Item,3101
            2,4000,1,Cash,1
            3,4001,1,Item,3101
            """;
        Tables["RewardPackData"] = "Id,GroupId,RewardType,RecordId\n1,7,Item,5711";
        Tables["StageGroupData"] = "StageGroupID,SideType,EraType,LevelType\n112,DarkSide,1,2";
        Tables["StageData"] = """
            Id,StageGroupID,RewardGroupId
            112003,112,4000_4001
            113001,113,4000
            """;
        Tables["DailyBattleGroupData"] = "GroupId,Side_Type\n3,LightSide";
        Tables["DailyBattleStageData"] = "Id,GroupId,RewardGroupId\n1,3,4000";
        var data = new Node("registry").Add<PLAY_DATA>();
        data.LoadTables();
        data.itemSources.Reload();
        return data;
    }
}
