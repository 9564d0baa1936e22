/*
 * Checks how a stage's script is turned into waves and the acts in them. The constructor reads
 * Script through Read, which also names the enemy files that exist, and most tests look at the
 * resulting stage by wave number and row id. A row with a wave number opens that wave, and the
 * rows after it go into it until another is opened. Tests of broken or special scripts write a
 * table of their own. Script is also an attribute argument in TableSheetTests, so it must stay a
 * constant.
 */
namespace Vimra.Game.Tests;

/// <summary>The script of a stage, which is a file of waves.</summary>
public sealed class WaveTableTests : TableTest
{
    // Row 5 has no enemy, row 6 opens wave 4 once more, and row 9 has an unknown act.
    public const string Script = """
        id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,enemy_dir_x,Wave_Shift,Stype
        0,First flight,EnemyData01.csv,,,EnemyCall,9
        1,,,-1,0
        2,,,,,BattleEnd,,1
        3,,,4,3000,EnemyCall,101
        4,,,,,EnemyCall,101,,500,-40,2101|50_2102|25,Power
        5,,,,,EnemyCall
        6,,,4
        7,,,,,Warning,,3,1500.5,,7
        8,,,2,1000.5
        9,,,,,Nonsense,102
        """;

    readonly WAVE_DATA stage;

    public WaveTableTests()
    {
        Tables["Wave01"] = Script;
        stage = Read("Wave01.csv", "EnemyData01.csv")!;
    }

    /// <summary>
    /// Gives null when the file is no script at all. With no enemy files named, the list is empty
    /// and the script's own enemy file counts as missing.
    /// </summary>
    static WAVE_DATA? Read(string file, params string[] enemyFiles) =>
        new WAVE_DATA_LIST().BundleModeInit(new ENEMY_DATA_LIST { listKey = [.. enemyFiles] }, file);

    /// <summary>
    /// Single also guards against a wave that is listed twice, which row 6 would cause if it opened
    /// wave 4 anew.
    /// </summary>
    WAVE Wave(int number) => stage.wave.Single(it => it.wave_index == number);

    SHOW_ENEMY_DATA Row(int wave, int id) => Wave(wave).enemys.Single(it => it.id == id);

    [Fact]
    public void The_first_row_names_the_script_and_its_enemies()
    {
        Assert.Equal("Wave01.csv", stage.file_name);
        Assert.Equal("First flight", stage.name);
        Assert.Equal("EnemyData01.csv", stage.enemy_data);
    }

    /// <summary>
    /// The file opens wave 4 before wave 2, and the numbers are not sorted. The wave of row 1 is in
    /// neither the list nor the count.
    /// </summary>
    [Fact]
    public void Waves_come_in_the_order_of_the_file()
    {
        Assert.Equal([4, 2], stage.wave.Select(static it => it.wave_index));
        Assert.Equal(2, stage.battle_wave_count);
    }

    /// <summary>
    /// A number in call_id makes a wave that is called. Wave 11 stands between 1 and 2 in the file
    /// but is moved behind them and left out of the count of 2.
    /// </summary>
    [Fact]
    public void Waves_that_are_only_called_stand_behind_those_of_the_battle()
    {
        Tables["Wave02"] = "id,enemy_data,wave_index,call_id\n0,EnemyData01.csv\n1,,1\n2,,,11\n3,,2";
        var script = Read("Wave02.csv", "EnemyData01.csv")!;
        Assert.Equal([1, 2, 11], script.wave.Select(static it => it.wave_index));
        Assert.Equal(2, script.battle_wave_count);
    }

    /// <summary>
    /// Row 1 opens this wave first in the file, yet its number goes to the end of wave_index. It is
    /// kept in succese_wave, and its position 2 lies just past the two waves in the list.
    /// </summary>
    [Fact]
    public void The_wave_after_a_victory_stands_last()
    {
        Assert.Equal(ACT_TYPE.BattleEnd, stage.succese_wave!.enemys.Single().act_type);
        Assert.Equal([4, 2, WAVE.AfterSuccess], stage.wave_index);
        Assert.Equal(1, stage.wave_index_to_listpos[2]);
        Assert.Equal(2, stage.wave_index_to_listpos[WAVE.AfterSuccess]);
    }

    /// <summary>
    /// Cells hold milliseconds, with fractions: 3000 gives 3 and 1000.5 gives 1.0005.
    /// </summary>
    [Fact]
    public void Waves_wait_for_seconds()
    {
        Assert.Equal(3, Wave(4).wave_wait_time);
        Assert.Equal(1.0005f, Wave(2).wave_wait_time);
    }

    /// <summary>
    /// Row 3 opens wave 4 and its own enemy isn't added; row 5 names none and is skipped. Row 7
    /// follows the second opening of wave 4 and joins the first. m_IdToWaveIndex gives the wave's
    /// number, not its position.
    /// </summary>
    [Fact]
    public void Rows_belong_to_the_last_wave_that_was_opened_and_need_a_value()
    {
        Assert.Equal([4, 7], Wave(4).enemys.Select(static it => it.id));
        Assert.Equal(4, stage.m_IdToWaveIndex[7]);
    }

    [Fact]
    public void A_row_tells_when_and_where_its_enemy_appears()
    {
        var row = Row(wave: 4, id: 4);
        Assert.Equal(101, row.enemy_index);
        Assert.Equal(0.5f, row.enemy_show_delay);
        Assert.Equal(-40, row.enemy_dir_x);
        Assert.Equal(SHOW_ENEMY_DATA.STYPE.Power, row.Stype);
    }

    /// <summary>
    /// For a called enemy the Wave_Shift cell holds its drops: "_" parts the items, and "|" parts
    /// an item from its chance. Both lists have the same order.
    /// </summary>
    [Fact]
    public void An_enemy_can_drop_several_items_with_their_chances()
    {
        var row = Row(wave: 4, id: 4);
        Assert.Equal([2101, 2102], row.item_id);
        Assert.Equal([50, 25], row.item_rate);
    }

    /// <summary>
    /// A warning has no enemy_index, so its Value 3 is stored there. Its Wave_Shift is read as a
    /// plain number, unlike that of a called enemy.
    /// </summary>
    [Fact]
    public void The_value_of_an_act_stands_for_its_enemy()
    {
        var warning = Row(wave: 4, id: 7);
        Assert.Equal(3, warning.enemy_index);
        Assert.Equal(7, warning.Wave_Shift);
    }

    [Fact]
    public void An_unknown_act_calls_an_enemy()
    {
        var row = Row(wave: 2, id: 9);
        Assert.Equal(ACT_TYPE.EnemyCall, row.act_type);
        Assert.Equal(102, row.enemy_index);
    }

    /// <summary>
    /// Here the result is an object with an error code, not null, so callers have to check
    /// error_code as well.
    /// </summary>
    [Fact]
    public void A_script_whose_enemies_are_missing_has_an_error_and_no_waves()
    {
        var without = Read("Wave01.csv")!;
        Assert.Equal(WAVE_DATA.NoEnemyFile, without.error_code);
        Assert.Empty(without.wave);
    }

    /// <summary>
    /// The table has no enemy_data column. That is settled before missing enemies are, so the
    /// result is null and not an error code.
    /// </summary>
    [Fact]
    public void A_table_without_enemies_is_no_script()
    {
        Tables["NoWave"] = "id,name\n1,x";
        Assert.Null(Read("NoWave.csv"));
    }

    [Fact]
    public void A_missing_file_is_no_script() => Assert.Null(Read("Missing.csv"));
}
