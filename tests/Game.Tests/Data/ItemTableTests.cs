/*
 * Checks lookups on items and the places where they are won, which are pieced together from the
 * tables of rewards, stages and daily battles. Load writes all these tables, has a PLAY_DATA read
 * them and reloads its itemSources, so a change to one row there can affect several tests. The
 * tests of currencies need no table and call ITEM_DATA_LIST directly.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The table of items, and what other tables tell of them.</summary>
public sealed class ItemTableTests : GameTest
{
    const int CaseTicket = 5711;
    const int CaseTicketAgain = 5712;
    const int LuckyBox = 5301;
    const int Package = 5501;
    const int ChoiceBox = 5801;
    const int Plating = 3101;

    [Theory]
    [InlineData(RewardType.CashPurchase, 1)]
    [InlineData(RewardType.EventTicket, 10)]
    public void Currencies_have_their_items(RewardType type, int item)
    {
        int value = 77;
        // The id is passed by reference and replaced, so the 77 must be gone afterwards.
        ITEM_DATA_LIST.GetTypeRecordID(type, ref value);
        Assert.Equal(item, value);
    }

    [Fact]
    public void What_is_no_currency_keeps_its_id()
    {
        int value = 77;
        ITEM_DATA_LIST.GetTypeRecordID(RewardType.Score, ref value);
        Assert.Equal(77, value);
    }

    /// <summary>
    /// Two tickets have the same kind, 11 in the Value column. The first row is expected to win.
    /// </summary>
    [Fact]
    public void A_case_ticket_is_found_by_its_kind() =>
        Assert.Equal(CaseTicket, Load().dataItem.dicGachaTicket[GachaTicketType.AWLightC].id);

    /// <summary>
    /// The lucky box points to group 4000 of RewardData, which has two rows, and the package to
    /// group 7 of RewardPackData, which has one. The choice box has the same 4000 as the lucky box
    /// but must still give null.
    /// </summary>
    [Theory]
    [InlineData(LuckyBox, 2)]
    [InlineData(Package, 1)]
    [InlineData(ChoiceBox, null)] // the player chooses
    [InlineData(1, null)] // there is no such item
    public void A_box_knows_what_it_holds(int item, int? rewards) =>
        Assert.Equal(rewards, Load().dataItem.GetRewardDatas(item)?.Count);

    [Fact]
    public void An_item_knows_where_it_is_won()
    {
        // The plating is in both groups of stage 112003, 4000 and 4001, yet the stage is listed
        // once. Stage 113001 also gives it, but its stage group 113 has no row, so it is left out.
        var plating = Load().dataItem.dic[Plating];
        // Side, era, difficulty and stage; side and group
        Assert.Equal(["2_1_2_112003"], plating.RadarStageMove);
        Assert.Equal(["1_3"], plating.RadarDailyMove);
    }

    // Tables are warmed up on other threads, while the real ones are read.
    [Fact]
    public void Warming_up_changes_no_item()
    {
        var data = Load();
        var plating = data.dataItem.dic[Plating];
        // The list is emptied first so that anything WarmUp wrote into the shared item would show
        // up in it.
        plating.RadarStageMove.Clear();
        data.itemSources.WarmUp();
        Assert.Empty(plating.RadarStageMove);
    }

    PLAY_DATA Load()
    {
        // Several rows end before the last columns, so the loader has to accept missing cells.
        Tables["ItemData"] = $"""
            Id,MainType,SubType,Value,Sell_CoinType
            {CaseTicket},5,7,11,Money
            {CaseTicketAgain},5,7,11
            {LuckyBox},5,3,4000
            {Package},5,5,7
            {ChoiceBox},5,8,4000
            {Plating},3,1
            """;
        Tables["RewardData"] = $"""
            Id,GroupId,Rate,RewardType,RecordId
            1,4000,1,Item,{Plating}
            2,4000,1,Cash,1
            3,4001,1,Item,{Plating}
            """;
        Tables["RewardPackData"] = $"Id,GroupId,RewardType,RecordId\n1,7,Item,{CaseTicket}";
        Tables["StageGroupData"] = "StageGroupID,SideType,EraType,LevelType\n112,DarkSide,1,2";
        Tables["StageData"] = """
            Id,StageGroupID,RewardGroupId
            112003,112,4000_4001
            113001,113,4000
            """;
        Tables["DailyBattleGroupData"] = "GroupId,Side_Type\n3,LightSide";
        Tables["DailyBattleStageData"] = "Id,GroupId,RewardGroupId\n1,3,4000";
        var data = new Node("registry").Add<PLAY_DATA>();
        // The tables come first, then the sources that connect them. The tests count on the radar
        // lists being filled when this method returns.
        data.LoadTables();
        data.itemSources.Reload();
        return data;
    }
}
