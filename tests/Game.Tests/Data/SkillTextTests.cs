using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Texts of ships' skills, with the values of a level in them.</summary>
public sealed class SkillTextTests : GameTest
{
    const int Tern = 1;

    readonly PLAY_DATA data;

    public SkillTextTests()
    {
        data = new Node("registry").Add<PLAY_DATA>();
        Tables["ShipData"] = $"id,type_side,ShipGroupId,Grade,skill1,passive1\n11,1,{Tern},1,201,301";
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
}
