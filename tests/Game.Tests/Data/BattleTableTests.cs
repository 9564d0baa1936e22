/*
 * Loads small battle tables from text and checks how their cells become kinds, flags, lists,
 * chances and colours. A test puts its rows into Tables under the table's name, calls Load for the
 * matching list, and looks the result up in the list's dictionaries. Rows name just the columns
 * that matter to the test. Several cases turn on the difference between an empty cell, a 0 and a
 * -1, which the lists must keep apart.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Smaller tables of battles, each with the rules by which it is read.</summary>
public sealed class BattleTableTests : TableTest
{
    /// <summary>
    /// The word before the underscore decides, so beam_red gives 1. A model without a known word
    /// gives 0 instead of an error, and so does "Beam", which has a capital and no underscore.
    /// </summary>
    [Theory]
    [InlineData("beam_red", 1)]
    [InlineData("tail_red", 2)]
    [InlineData("missile_red", 3)]
    [InlineData("Beam", 0)]
    [InlineData("0", 0)]
    public void The_kind_of_a_bullet_is_the_first_word_of_its_model(string model, int kind)
    {
        Tables["SkillData"] = TableOf($"id=1 model={model}");
        Assert.Equal(kind, Load<SKILL_DATA_LIST>().dic[1].bullet_type);
    }

    /// <summary>
    /// 0 is a real place, so the flag has to come from whether the cell is filled, not from whether
    /// its number differs from 0.
    /// </summary>
    [Theory]
    [InlineData("0", true)] // the middle of the field
    [InlineData("", false)]
    public void A_skill_strikes_a_fixed_place_if_one_is_written(string cell, bool hasPlace)
    {
        Tables["SkillData"] = TableOf($"id=1 AttackPoint_Xaxis={cell}");
        Assert.Equal(hasPlace, Load<SKILL_DATA_LIST>().dic[1].IsAttackPoint_Xaxis);
    }

    SKILLFUNCTION_DATA ReadFunction(string cells)
    {
        Tables["SkillFunctionData"] = TableOf($"Id=1 {cells}");
        return Load<SKILLFUNCTION_DATA_LIST>().dic[1];
    }

    /// <summary>
    /// A gap keeps its place: Type2 is empty, but its 6 stays at index 1, so the 7 still belongs to
    /// Type3. With no type filled one entry with 0 remains, so index 0 exists even then.
    /// </summary>
    [Theory]
    [InlineData("Type1=Area Type2= Type3=Speed Value1=5 Value2=6 Value3=7", new[] { 5, 6, 7 })]
    [InlineData("Type1=Area Type2= Type3= Value1= Value2= Value3=", new[] { 0 })]
    public void The_function_of_a_skill_has_a_value_for_each_type(string cells, int[] values)
    {
        var function = ReadFunction(cells);
        Assert.Equal(values, function.Values);
        Assert.Equal(values.Length, function.Types.Length);
    }

    /// <summary>
    /// The mark of is_Skill1 lands at index 1, so the index is the number in the column's name.
    /// Columns that the row lacks count as false.
    /// </summary>
    [Fact]
    public void A_function_belongs_to_the_skills_that_are_marked() =>
        Assert.Equal([false, true, false], ReadFunction("is_Skill1=1").is_Skill);

    /// <summary>
    /// The -1 is a sign and not an amount, so it must come back unchanged whatever ship is asked
    /// about.
    /// </summary>
    [Fact]
    public void A_function_without_a_last_time_has_none_at_any_level() =>
        Assert.Equal(-1, ReadFunction("LastSPTime=-1").GetLastSPTime(new AIR_DATA(), 1));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-1, -1)] // for ever
    public void A_sound_is_played_once_unless_its_table_says_otherwise(int cell, int times)
    {
        // The row named none must not be stored, or Single would throw. Despite its name, is_Loop
        // holds a number of times: a cell of 0 becomes 1, and -1 stays.
        Tables["SoundData"] = TableOf("Id=0 SoundName=none", $"Id=1 SoundName=a LoopCount={cell}");
        Assert.Equal(times, Load<SOUND_DATA_LIST>().m_Dic.Values.Single().is_Loop);
    }

    /// <summary>
    /// Both rows ask for a pause with Is_GamePause=1. A LifeTime of 0 overrules that, so the pause
    /// depends on two columns.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(3000, true)]
    public void Only_a_line_that_ends_by_itself_stops_the_battle(int lifeTime, bool isPause)
    {
        Tables["SpeechData"] = TableOf($"Id=1 LifeTime={lifeTime} Is_GamePause=1");
        Assert.Equal(isPause, Load<SPEECH_DATA_LIST>().dic[1].IsGamePause);
    }

    [Fact]
    public void Landmarks_divide_the_chances_of_their_group()
    {
        Tables["LandMarkData"] = TableOf(
            "Id=1 GroupId=1 Rate=10",
            "Id=2 GroupId=1 Rate=20",
            "Id=3 GroupId=2 Rate=5",
            "Id=4 GroupId=1 Rate=70"
        );
        var group = Load<LANDMARK_DATA_LIST>().dicList[1];
        // Rates of 10, 20 and 70 become ranges that follow one another: 0 to 10, 10 to 30, 30 to
        // 100. After loading, Rate is therefore the upper end of a range and no longer the chance
        // itself. Landmark 3 stands between them in the table but adds nothing, since sums run
        // within a group.
        Assert.Equal([(0, 10), (10, 30), (30, 100)], group.Select(static it => (From: it.BeforRate, To: it.Rate)));
    }

    [Fact]
    public void The_first_look_of_numbers_over_a_kind_of_ship_counts()
    {
        const int OfEnemies = 1;
        const int OfPlayers = 0;
        Tables["DamageFontData"] = TableOf(
            $"TargetType={OfEnemies} EventKey=Hit Color_R=255",
            $"TargetType={OfPlayers} EventKey=Hit",
            $"TargetType={OfEnemies} EventKey=Hit Color_R=9",
            $"TargetType={OfPlayers} EventKey= Color_R=1"
        );
        var looks = Load<DAMAGE_FONT_DATA_LIST>();
        // A cell of 255 becomes 1 in a Color, and the later enemy row with 9 doesn't replace it.
        Assert.Equal(new Color(1, 0, 0), looks.m_EnemyDic["Hit"].Col);
        // The row with an empty EventKey is left out, so the players have one key.
        Assert.Equal(["Hit"], looks.m_PlayerDic.Keys);
    }

    [Fact]
    public void Settings_of_epic_scenes_are_numbers_or_points()
    {
        Tables["WaveEpicEventData"] = TableOf(
            "Id=1 Type=EPIC01_DARK02 Type01=PlayTime Value01=3_4 Type02=EnemyMoveSize Value02=a|1|2|3_b|4"
        );
        var scene = Load<WAVE_EPIC_EVENT_DATA_LIST>().dic[1];
        // Pairs are counted from 0, so Type01 and Value01 are at index 0. An underscore divides
        // the entries of a value.
        Assert.Equal([3, 4], scene.dicValue[0]);
        Assert.Equal(WAVE_EPIC_EVENT_DATA.TYPE.EnemyMoveSize, scene.arrType[1]);
        // In a point, bars divide the parts: the leading name is dropped and missing coordinates
        // are 0, so b|4 becomes (4, 0, 0).
        Assert.Equal([new(1, 2, 3), new(4, 0, 0)], scene.dicVec[1]);
    }

    /// <summary>
    /// The end of the upgrade code gives the index: Value1 puts 10 at 0 and Value2 puts 100 at 1.
    /// The 7 belongs to a row without a buff and must not replace the 10.
    /// </summary>
    [Fact]
    public void Buffs_have_a_divisor_for_each_of_their_two_values()
    {
        Tables["SkillUpgradeCodeValueData"] = TableOf(
            "SkillUpgradeCode=Add_Buff_Value1 BuffCode=DamageUpPer Dividing_value=10",
            "SkillUpgradeCode=Add_Buff_Value2 BuffCode=DamageUpPer Dividing_value=100",
            "SkillUpgradeCode=Add_Buff_Value1 BuffCode=0 Dividing_value=7"
        );
        var divisors = Load<SKILL_UPGRADE_CODE_DATA_LIST>().m_DicBuffValus;
        Assert.Equal([10, 100], divisors[BUFF_DATA_LIST.BUFF_CODE.DamageUpPer]);
    }
}
