using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The tables of ships, their skills and their boost cards.</summary>
public sealed class ShipTableTests : GameTest
{
    // The groups of three ships. Their grades have the group's number with that of the grade behind it.
    const int Tern = 1;
    const int Adze = 2;
    const int Burr = 3;
    const int Unknown = 9;

    // The data tapes that each of them takes
    const int TernTapes = 2101;
    const int AdzeTapes = 2102;
    const int BurrTapes = 2103;

    readonly PLAY_DATA data;

    public ShipTableTests()
    {
        data = new Node("registry").Add<PLAY_DATA>();
        Tables["ShipData"] = $"""
            id,type_side,ShipGroupId,Grade,TapeDriveItemId,TapeDriveItemCount,BoostSlot,skill1,passive1,move_speed,size,HangarCutScene
            11,1,{Tern},1,{TernTapes},10,1,201,301,35,120,0
            12,1,{Tern},2,{TernTapes},20,1,201,301,,,7
            13,1,{Tern},3,{TernTapes},30,2,201,301
            14,1,{Tern},4,{TernTapes},40,3,201,301
            21,2,{Adze},1,{AdzeTapes},10,1
            22,2,{Adze},2,{AdzeTapes},10,1
            31,2,{Burr},1,{BurrTapes},10,1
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
    [InlineData(Tern, 3, 13)]
    [InlineData(Unknown, 1, null)]
    public void A_ship_is_found_by_its_group_and_grade(int group, int grade, int? ship) =>
        Assert.Equal(ship, data.dataShip.GetGrupGradeData(group, grade)?.id);

    [Theory]
    [InlineData(Tern, 3)]
    [InlineData(Unknown, -1)]
    public void The_top_grade_has_all_places_for_boost_cards(int group, int places) =>
        Assert.Equal(places, data.dataShip.GetMaxBoostSlot(group));

    [Fact]
    public void A_place_for_boost_cards_opens_at_some_grade()
    {
        var ships = data.dataShip;
        Assert.Equal(3, ships.GetBoostSlotGrade(Tern, 2));
        Assert.Equal(3, ships.GetLimitShipGradeUnlockBoostSlot(Tern, 2));
        // There is no fourth place.
        Assert.Equal(0, ships.GetBoostSlotGrade(Tern, 4));
        Assert.Equal(-1, ships.GetLimitShipGradeUnlockBoostSlot(Tern, 4));
    }

    [Theory]
    [InlineData(12, 13)]
    // The account doesn't have this one, so its id stays.
    [InlineData(11, 11)]
    [InlineData(22, -1)]
    public void The_next_grade_of_a_ship(int ship, int next) =>
        Assert.Equal(next, data.dataShip.GetNextShip(ship, Account("12", "22")));

    // The account has the second grade of the Tern, and the Adze at its top.
    [Theory]
    [InlineData(TernTapes, 30, 70)]
    [InlineData(AdzeTapes, 0, -1)]
    [InlineData(BurrTapes, 0, 0)]
    public void Data_tapes_that_a_ship_still_takes(int tape, int toNextGrade, int toTheTop)
    {
        var ships = data.dataShip;
        var account = Account("12", "22");
        Assert.Equal(toNextGrade, ships.GetShipTapedriveNeedCount(tape, account));
        Assert.Equal(toTheTop, ships.GetShipDataTapeMaxNeedCount(tape, account));
    }

    [Fact]
    public void Data_tapes_that_a_ship_takes_from_nothing_to_the_top() =>
        Assert.Equal(100, data.dataShip.GetNotHaveShipDataTapeMaxNeedCount(TernTapes));

    [Fact]
    public void A_ship_can_be_had_as_soon_as_there_are_enough_tapes()
    {
        var ships = data.dataShip;
        var account = Account("12", "22");
        account.ItemList.Add("a", new() { RecordID = $"{BurrTapes}", Stack = 6 });
        ships.CheckGetShip(account);
        Assert.Empty(ships.listGet);
        account.ItemList.Add("b", new() { RecordID = $"{BurrTapes}", Stack = 5 });
        ships.CheckGetShip(account);
        Assert.Equal([Burr], ships.listGet);
        // Another account begins anew.
        ships.CheckGetShip(Account("31"));
        Assert.Empty(ships.listGet);
    }

    [Fact]
    public void The_ships_of_an_account_are_found_by_their_groups()
    {
        data.dataShip.CheckGroupIndex(Account("12", "22"));
        Assert.Equal("22", data.dataShip.dicGroupRecordID[Adze]);
    }

    /// <summary>A text with the values of the only level of a skill of the Tern, as players read it.</summary>
    /// <param name="stats">The names of the stats that the skill changes, and their values in the table.</param>
    string Filled(string text, int level, int kind, params (string Stat, int Value)[] stats)
    {
        Tables["ShipSkillData"] = $"""
            Id,ShipGroupId,SkillKind,SkillType,StatCode1,StatCode2
            1,{Tern},{kind},3,{string.Join(',', stats.Select(static it => it.Stat))}
            """;
        Tables["ShipSkillLevelData"] = $"""
            Id,ShipGroupId,SkillType,Value1,Value2
            1,{Tern},3,{string.Join(',', stats.Select(static it => it.Value))}
            """;
        data.dataShipSkill.Reload();
        data.dataShipSkillLevel.Reload();
        return data.dataShipSkillLevel.GetValueString(text, data.dataShipSkill.dic[1], level);
    }

    string Filled(string text, params (string Stat, int Value)[] stats) =>
        Filled(text, level: 1, SHIP_SKILL_DATA.Skill1, stats);

    [Fact]
    public void A_skill_text_shows_each_value_in_its_unit() =>
        Assert.Equal("15.5% for 2.5 s", Filled("{0}% for {1} s", ("Add_Rate_Power", 155), ("Add_Time", 2500)));

    [Fact]
    public void A_value_without_a_divisor_is_shown_as_it_is() =>
        Assert.Equal("0 7", Filled("{0} {1}", ("Add_Rate_Power", 0), ("Add_Area", 7)));

    [Fact]
    public void A_place_without_a_value_stays_in_the_text() =>
        Assert.Equal("1.2 {1}", Filled("{0} {1}", ("Add_Buff_Value1", 120)));

    [Fact]
    public void A_value_keeps_its_place_when_the_one_before_it_is_missing() =>
        Assert.Equal("2.5", Filled("{1}", ("", 0), ("Add_Time", 2500)));

    // The Tern's second weapon and its first passive skill raise damage, which is written in hundredths.
    [Theory]
    [InlineData(SHIP_SKILL_DATA.Skill1, "3.33")]
    [InlineData(SHIP_SKILL_DATA.FirstPassive, "3.33")]
    [InlineData(SHIP_SKILL_DATA.LastPassive, "333")] // the Tern has no such skill
    public void The_value_of_a_buff_has_the_unit_of_that_buff(int kind, string shown) =>
        Assert.Equal(shown, Filled("{0}", level: 1, kind, ("Add_Buff_Value1", 333)));

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Without_such_a_level_a_skill_text_stays_as_it_is(int level) =>
        Assert.Equal("{0}%", Filled("{0}%", level, SHIP_SKILL_DATA.Skill1, ("Add_Rate_Power", 155)));

    [Fact]
    public void Boost_cards_have_the_skills_of_their_filled_columns()
    {
        LoadCards();
        Assert.Collection(
            data.dataBoostCard.m_Dic[11].SkillDataList,
            static first =>
            {
                Assert.Equal(301, first.skillId);
                Assert.True(first.IsShield);
                Assert.False(first.IsMissile);
            },
            static third =>
            {
                Assert.Equal(9, third.skillId);
                Assert.False(third.IsShield);
                Assert.True(third.IsMissile);
            }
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
    public void Texts_of_boost_cards_show_what_they_wait_for()
    {
        LoadCards();
        var conditions = data.dataBoostCardCondition;
        Assert.Equal("3 hits, 14%", conditions.GetActiveValueString("{0} hits, {1}%", conditions.dic[9]));
    }

    [Fact]
    public void Texts_of_boost_cards_show_what_they_raise() =>
        Assert.Equal(
            "0.15",
            data.dataBoostCardCondition.GetPassiveValueString("{0}", BUFF_DATA_LIST.BUFF_CODE.DamageUpPer, 15)
        );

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
