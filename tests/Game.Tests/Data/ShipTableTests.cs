using Vimra.Engine;

namespace Vimra.Game.Tests;

public class ShipTableTests : GameTest
{
    readonly PLAY_DATA data;

    public ShipTableTests()
    {
        data = new Node("registry").Add<PLAY_DATA>();
        Tables["ShipData"] = """
            id,type_side,ShipGroupId,Grade,TapeDriveItemId,TapeDriveItemCount,BoostSlot,skill1,passive1,move_speed,size,HangarCutScene
            11,1,1,1,2101,10,1,201,301,35,120,0
            12,1,1,2,2101,20,1,201,301,,,7
            13,1,1,3,2101,30,2,201,301
            14,1,1,4,2101,40,3,201,301
            21,2,2,1,2102,10,1
            22,2,2,2,2102,10,1
            31,2,3,1,2103,10,1
            """;
        Tables["SkillData"] = "id,function_id\n201,1";
        Tables["SkillFunctionData"] = "Id,Type1,Value1\n1,SkillBuffDataID,301";
        Tables["SkillBuffData"] = "id,BuffCode,Value1\n301,DamageUpPer,15";
        Tables["SkillUpgradeCodeValueData"] = """
            SkillUpgradeCode,BuffCode,Dividing_value
            Add_Rate_Power,None,10
            Add_Time,None,1000
            Add_Area,None,0
            Add_Buff_Value1,None,1
            Add_Buff_Value1,DamageUpPer,100
            """;
        data.LoadTables();
    }

    static P_UserData Account(params string[] ships)
    {
        var account = new P_UserData();
        foreach (string id in ships)
            account.ShipList.Add(id, new() { RecordID = id, GroupID = Utility.ToId(id) / 10 });
        return account;
    }

    [Theory]
    [InlineData("4102", "red")]
    [InlineData("4199", "white")]
    [InlineData("", "white")]
    public void A_ship_whose_paint_is_unknown_is_seen_in_its_first(string paint, string picture)
    {
        Tables["ShipDecalData"] = "itemId,shipGroupId,SlotId,ShipIcon\n4101,1,1,white\n4102,1,2,red";
        data.LoadTables();
        var account = Account("11");
        account.ShipList["11"].Decal = paint;
        Assert.Equal(picture, data.dataShip.GetShipIcon(data.dataShip.dic[11], account));
    }

    [Fact]
    public void Ships_know_their_groups_and_grades()
    {
        var ships = data.dataShip;
        Assert.Equal(
            (0.35f, 1.2f, 0),
            (ships.dic[11].move_speed, ships.dic[11].size, ships.dic[11].GetHangarCutScene())
        );
        Assert.Equal((10f, 1f, 7), (ships.dic[12].move_speed, ships.dic[12].size, ships.dic[12].GetHangarCutScene()));
        Assert.Equal((1, 2), (ships.dicSideCnt[SideType.LightSide], ships.dicSideCnt[SideType.DarkSide]));
        Assert.Equal((13, null), (ships.GetGrupGradeData(1, 3)?.id, ships.GetGrupGradeData(9, 1)?.id));
        Assert.Equal((3, -1), (ships.GetMaxBoostSlot(1), ships.GetMaxBoostSlot(9)));
        Assert.Equal(
            (3, -1, 0),
            (ships.GetBoostSlotGrade(1, 2), ships.GetLimitShipGradeUnlockBoostSlot(1, 4), ships.GetBoostSlotGrade(1, 4))
        );
        var account = Account("12", "22");
        Assert.Equal(
            (13, 11, -1),
            (ships.GetNextShip(12, account), ships.GetNextShip(11, account), ships.GetNextShip(22, account))
        );
    }

    [Fact]
    public void Data_tapes_get_and_raise_ships()
    {
        var ships = data.dataShip;
        var account = Account("12", "22");
        Assert.Equal(
            (30, 70),
            (ships.GetShipTapedriveNeedCount(2101, account), ships.GetShipDataTapeMaxNeedCount(2101, account))
        );
        Assert.Equal(
            (0, -1),
            (ships.GetShipTapedriveNeedCount(2102, account), ships.GetShipDataTapeMaxNeedCount(2102, account))
        );
        Assert.Equal(
            (0, 100),
            (ships.GetShipDataTapeMaxNeedCount(2103, account), ships.GetNotHaveShipDataTapeMaxNeedCount(2101))
        );

        account.ItemList.Add("a", new() { RecordID = "2103", Stack = 6 });
        ships.CheckGetShip(account);
        Assert.Empty(ships.listGet);
        account.ItemList.Add("b", new() { RecordID = "2103", Stack = 5 });
        ships.CheckGetShip(account);
        Assert.Equal([3], ships.listGet);
        // Another account begins anew.
        ships.CheckGetShip(Account("31"));
        Assert.Empty(ships.listGet);
        ships.CheckGroupIndex(account);
        Assert.Equal("22", ships.dicGroupRecordID[2]);
    }

    [Theory]
    [InlineData(4, "Add_Rate_Power", "Add_Time", "155", "2500", "{0}% for {1} s", "15.5% for 2.5 s")]
    [InlineData(4, "Add_Buff_Value1", "", "120", "", "{0} {1}", "1.2 {1}")]
    [InlineData(6, "Add_Buff_Value1", "", "333", "", "{0}", "3.33")]
    [InlineData(9, "Add_Buff_Value1", "", "120", "", "{0}", "120")]
    [InlineData(4, "Add_Rate_Power", "Add_Area", "0", "7", "{0} {1}", "0 7")]
    [InlineData(4, "", "Add_Time", "", "2500", "{1}", "2.5")]
    public void A_skill_text_shows_the_values_of_its_level(
        int kind,
        string code1,
        string code2,
        string value1,
        string value2,
        string text,
        string shown
    )
    {
        Tables["ShipSkillData"] =
            $"Id,ShipGroupId,SkillKind,SkillType,StatCode1,StatCode2\n1,1,{kind},3,{code1},{code2}";
        Tables["ShipSkillLevelData"] = $"Id,ShipGroupId,SkillType,Value1,Value2\n1,1,3,{value1},{value2}";
        data.dataShipSkill.Init();
        data.dataShipSkillLevel.Init();
        var skill = data.dataShipSkill.dic[1];
        Assert.Equal(shown, data.dataShipSkillLevel.GetValueString(text, skill, 1));
        Assert.Equal(text, data.dataShipSkillLevel.GetValueString(text, skill, 2));
        Assert.Equal(text, data.dataShipSkillLevel.GetValueString(text, skill, 0));
    }

    [Fact]
    public void Boost_cards_have_the_skills_of_their_filled_columns()
    {
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade,Is_Shield1,SkillType1,SkillId1,Value1,SkillType3,SkillId3,Is_Missile3
            12,1,2
            11,1,1,1,1,301,5,2,9,1
            """;
        Tables["BoostCardConditionData"] =
            "Id,CoolTimeMS,CallEventCode,CallEventValue,ConditionCode1,ConditionCode2,ConditionValue2\n9,2500,B_Event_Collision,3,,B_Rate,135000";
        data.dataBoostCard.Init();
        data.dataBoostCardCondition.Init();
        var skills = data.dataBoostCard.m_Dic[11].SkillDataList;
        Assert.Equal(
            [(301, true, false), (9, false, true)],
            skills.Select(it => (it.skillId, it.IsShield, it.IsMissile))
        );
        Assert.Equal((12, -1), (data.dataBoostCard.GetNextGradeIndex(11), data.dataBoostCard.GetNextGradeIndex(12)));
        var condition = data.dataBoostCardCondition.dic[9];
        Assert.Equal("3 hits, 14%", data.dataBoostCardCondition.GetActiveValueString("{0} hits, {1}%", condition));
        Assert.Equal(
            "0.15",
            data.dataBoostCardCondition.GetPassiveValueString("{0}", BUFF_DATA_LIST.BUFF_CODE.DamageUpPer, 15)
        );
    }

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
    public void Items_know_what_they_hold_and_where_they_are_won()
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
        Tables["RewardData"] =
            "Id,GroupId,Rate,RewardType,RecordId\n1,4000,1,Item,3101\n2,4000,1,Cash,1\n3,4001,1,Item,3101";
        Tables["RewardPackData"] = "Id,GroupId,RewardType,RecordId\n1,7,Item,5711";
        Tables["StageGroupData"] = "StageGroupID,SideType,EraType,LevelType\n112,DarkSide,1,2";
        Tables["StageData"] = "Id,StageGroupID,RewardGroupId\n112003,112,4000_4001\n113001,113,4000";
        Tables["DailyBattleGroupData"] = "GroupId,Side_Type\n3,LightSide";
        Tables["DailyBattleStageData"] = "Id,GroupId,RewardGroupId\n1,3,4000";
        data.LoadTables();
        data.itemSources.Reload();
        var items = data.dataItem;
        Assert.Equal(5711, items.dicGachaTicket[GachaTicketType.AWLightC].id);
        Assert.Equal((2, 1), (items.GetRewardDatas(5301)?.Count, items.GetRewardDatas(5501)?.Count));
        Assert.Null(items.GetRewardDatas(5801));
        Assert.Null(items.GetRewardDatas(1));
        Assert.Equal(["2_1_2_112003"], items.dic[3101].RadarStageMove);
        Assert.Equal(["1_3"], items.dic[3101].RadarDailyMove);
        // Tables are warmed up on other threads, while the real ones are read.
        items.dic[3101].RadarStageMove.Clear();
        data.itemSources.WarmUp();
        Assert.Empty(items.dic[3101].RadarStageMove);
    }
}
