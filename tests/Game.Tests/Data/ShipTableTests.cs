using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What tables tell about ships, their skills and their boost cards.</summary>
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
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId,ShipIcon
            4101,1,1,white
            4102,1,2,red
            """;
        data.LoadTables();
        var account = Account("11");
        account.ShipList["11"].Decal = paint;
        Assert.Equal(picture, data.dataShip.GetShipIcon(data.dataShip.dic[11], account));
    }

    [Theory]
    [InlineData(11, 0.35f, 1.2f, 0)]
    // Empty cells
    [InlineData(12, 10, 1, 7)]
    public void A_ship_has_the_speed_size_and_scene_of_its_row(int ship, float speed, float size, int scene)
    {
        var row = data.dataShip.dic[ship];
        Assert.Equal(speed, row.move_speed);
        Assert.Equal(size, row.size);
        Assert.Equal(scene, row.GetHangarCutScene());
    }

    [Theory]
    [InlineData(SideType.LightSide, 1)]
    [InlineData(SideType.DarkSide, 2)]
    public void A_side_counts_its_ships_not_their_grades(SideType side, int ships) =>
        Assert.Equal(ships, data.dataShip.dicSideCnt[side]);

    [Theory]
    [InlineData(1, 3, 13)]
    [InlineData(9, 1, null)]
    public void A_ship_is_found_by_its_group_and_grade(int group, int grade, int? ship) =>
        Assert.Equal(ship, data.dataShip.GetGrupGradeData(group, grade)?.id);

    [Theory]
    [InlineData(1, 3)]
    [InlineData(9, -1)]
    public void The_top_grade_has_all_places_for_boost_cards(int group, int places) =>
        Assert.Equal(places, data.dataShip.GetMaxBoostSlot(group));

    [Fact]
    public void A_place_for_boost_cards_opens_at_some_grade()
    {
        var ships = data.dataShip;
        Assert.Equal(3, ships.GetBoostSlotGrade(1, 2));
        Assert.Equal(3, ships.GetLimitShipGradeUnlockBoostSlot(1, 2));
        // There is no fourth place.
        Assert.Equal(0, ships.GetBoostSlotGrade(1, 4));
        Assert.Equal(-1, ships.GetLimitShipGradeUnlockBoostSlot(1, 4));
    }

    [Theory]
    [InlineData(12, 13)]
    // The account doesn't have this one, so its id stays.
    [InlineData(11, 11)]
    [InlineData(22, -1)]
    public void The_next_grade_of_a_ship(int ship, int next) =>
        Assert.Equal(next, data.dataShip.GetNextShip(ship, Account("12", "22")));

    /// <param name="next">The tapes for the next grade.</param>
    /// <param name="top">Those to the top.</param>
    [Theory]
    [InlineData(2101, 30, 70)]
    // A ship at the top, and one that the account doesn't have
    [InlineData(2102, 0, -1)]
    [InlineData(2103, 0, 0)]
    public void Data_tapes_that_a_ship_still_takes(int tape, int next, int top)
    {
        var ships = data.dataShip;
        var account = Account("12", "22");
        Assert.Equal(next, ships.GetShipTapedriveNeedCount(tape, account));
        Assert.Equal(top, ships.GetShipDataTapeMaxNeedCount(tape, account));
    }

    [Fact]
    public void Data_tapes_that_a_ship_takes_from_nothing_to_the_top() =>
        Assert.Equal(100, data.dataShip.GetNotHaveShipDataTapeMaxNeedCount(2101));

    [Fact]
    public void A_ship_can_be_had_as_soon_as_there_are_enough_tapes()
    {
        var ships = data.dataShip;
        var account = Account("12", "22");
        account.ItemList.Add("a", new() { RecordID = "2103", Stack = 6 });
        ships.CheckGetShip(account);
        Assert.Empty(ships.listGet);
        account.ItemList.Add("b", new() { RecordID = "2103", Stack = 5 });
        ships.CheckGetShip(account);
        Assert.Equal([3], ships.listGet);
        // Another account begins anew.
        ships.CheckGetShip(Account("31"));
        Assert.Empty(ships.listGet);
    }

    [Fact]
    public void The_ships_of_an_account_are_found_by_their_groups()
    {
        data.dataShip.CheckGroupIndex(Account("12", "22"));
        Assert.Equal("22", data.dataShip.dicGroupRecordID[2]);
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
        Tables["ShipSkillData"] = $"""
            Id,ShipGroupId,SkillKind,SkillType,StatCode1,StatCode2
            1,1,{kind},3,{code1},{code2}
            """;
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
        LoadCards();
        var skills = data.dataBoostCard.m_Dic[11].SkillDataList;
        Assert.Equal(
            [(301, true, false), (9, false, true)],
            skills.Select(it => (it.skillId, it.IsShield, it.IsMissile))
        );
    }

    [Theory]
    [InlineData(11, 12)]
    [InlineData(12, -1)]
    public void The_next_grade_of_a_boost_card(int card, int next)
    {
        LoadCards();
        Assert.Equal(next, data.dataBoostCard.GetNextGradeIndex(card));
    }

    [Fact]
    public void Texts_of_boost_cards_show_what_they_wait_for_and_what_they_raise()
    {
        LoadCards();
        var conditions = data.dataBoostCardCondition;
        Assert.Equal("3 hits, 14%", conditions.GetActiveValueString("{0} hits, {1}%", conditions.dic[9]));
        Assert.Equal("0.15", conditions.GetPassiveValueString("{0}", BUFF_DATA_LIST.BUFF_CODE.DamageUpPer, 15));
    }

    void LoadCards()
    {
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade,Is_Shield1,SkillType1,SkillId1,Value1,SkillType3,SkillId3,Is_Missile3
            12,1,2
            11,1,1,1,1,301,5,2,9,1
            """;
        Tables["BoostCardConditionData"] = """
            Id,CoolTimeMS,CallEventCode,CallEventValue,ConditionCode1,ConditionCode2,ConditionValue2
            9,2500,B_Event_Collision,3,,B_Rate,135000
            """;
        data.dataBoostCard.Init();
        data.dataBoostCardCondition.Init();
    }
}
