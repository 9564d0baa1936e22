/*
 * Loads one small set of tables in the constructor and checks how boost cards list their skills,
 * find their next grade and fill in their texts. The tables are set before LoadTables and loaded
 * together, because the texts draw on the conditions and on the divisors of buffs. The tests only
 * read the result.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The tables of boost cards, and the texts about what they do.</summary>
public sealed class BoostCardTableTests : GameTest
{
    readonly PLAY_DATA data;

    public BoostCardTableTests()
    {
        data = new Node("registry").Add<PLAY_DATA>();
        Tables["SkillUpgradeCodeValueData"] = """
            SkillUpgradeCode,BuffCode,Dividing_value
            Add_Buff_Value1,DamageUpPer,100
            """;
        // Card 12 comes first although its grade is higher, so the next grade can't depend on the
        // order of rows. Its row also stops early, and the missing cells count as empty.
        Tables["BoostCardData"] = """
            Id,BoostGroup,Grade,Is_Shield1,SkillType1,SkillId1,Value1,SkillType3,SkillId3,Is_Missile3
            12,1,2
            11,1,1,1,1,301,5,2,9,1
            """;
        Tables["BoostCardConditionData"] = """
            Id,CoolTimeMS,CallEventCode,CallEventValue,ConditionCode1,ConditionCode2,ConditionValue2
            9,2500,B_Event_Collision,3,,B_Rate,135000
            """;
        data.LoadTables();
    }

    /// <summary>
    /// The table has no columns for a second skill, so the third one moves up to index 1. A place
    /// in this list is not the number of a column.
    /// </summary>
    [Fact]
    public void Boost_cards_have_the_skills_of_their_filled_columns()
    {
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

    /// <summary>
    /// Card 11 has grade 1, and 12 has grade 2 in the same group. Nothing follows 12, which gives
    /// -1.
    /// </summary>
    [Theory]
    [InlineData(11, 12)]
    [InlineData(12, -1)]
    public void The_next_grade_of_a_boost_card(int card, int next) =>
        Assert.Equal(next, data.dataBoostCard.GetNextGradeIndex(card));

    [Fact]
    public void Texts_of_boost_cards_show_what_they_wait_for()
    {
        var conditions = data.dataBoostCardCondition;
        // The first sign is the event's value, 3. The second comes from the second condition, as
        // the first is empty: 135000 / 10000 = 13.5, shown as 14.
        Assert.Equal("3 hits, 14%", conditions.GetActiveValueString("{0} hits, {1}%", conditions.dic[9]));
    }

    /// <summary>
    /// The divisor 100 of this buff turns 15 into 0.15.
    /// </summary>
    [Fact]
    public void Texts_of_boost_cards_show_what_they_raise() =>
        Assert.Equal(
            "0.15",
            data.dataBoostCardCondition.GetPassiveValueString("{0}", BUFF_DATA_LIST.BUFF_CODE.DamageUpPer, 15)
        );
}
