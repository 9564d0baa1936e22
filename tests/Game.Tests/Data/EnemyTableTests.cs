/*
 * Checks how texts of enemies become ENEMY_DATA and how the rules of their behaviour are read. The
 * constructor loads the rules first, because reading an enemy may replace its own rules with a
 * group of them. After that, Read loads a single enemy with the id 7 under one file name, and the
 * test of whole files goes through Init, which takes the names from enemydatalist.json.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The files of enemies, and the rules by which enemies act.</summary>
public sealed class EnemyTableTests : TableTest
{
    /// <summary>
    /// Loaded enemies are kept under the file name with its ending, while Tables knows the same
    /// file without it.
    /// </summary>
    const string EnemyFile = "EnemyData01.csv";

    readonly PLAY_DATA data = new Node("registry").Add<PLAY_DATA>();

    /// <summary>
    /// The space after MyHPCheckUp belongs to the test, since names must be read without it. Rule 6
    /// has no condition and is still a member of its group.
    /// </summary>
    public EnemyTableTests()
    {
        // Rules 5 and 6 are group 2.
        Tables["EnemyAIData"] = """
            Id,ConditionCode_1,Value_1,ActionCode,ActValue,AIGroupId
            5,MyHPCheckUp ,3_20_9,CreateEnemy,12_500,2
            6,,,SelfDeath,,2
            7,Rate,9,None,,3
            """;
        data.dataEnemyAI.Init();
    }

    /// <summary>Reads an enemy from a row that names only the cells that matter.</summary>
    ENEMY_DATA Read(string cells)
    {
        // The two times are always written, because a text without these columns is not taken for
        // a file of enemies and nothing would be stored.
        data.dataEnemy.Load(EnemyFile, TableOf($"id=7 AICallTime=0 view_time=0 {cells}"), data.dataEnemyAI);
        return data.dataEnemy.dicData[EnemyFile][7];
    }

    /// <summary>
    /// An underscore divides the values, so 3_20_9 gives 3 and 20, and the 9 has no place. Index 0
    /// belongs to the columns that end in _1.
    /// </summary>
    [Fact]
    public void A_rule_has_its_condition_and_its_action_with_two_values_each()
    {
        var rule = data.dataEnemyAI.dic[5];
        Assert.Equal(ENEMY_AI_DATA_LIST.CONDITION.MyHPCheckUp, rule.ConditionCode[0]);
        Assert.Equal(3, rule.Value[0]);
        Assert.Equal(20, rule.Value2[0]);
        Assert.Equal(12, rule.ActValue);
        Assert.Equal(500, rule.ActValue2);
    }

    [Fact]
    public void Only_listed_files_with_the_columns_of_enemies_are_read()
    {
        // The second file is listed but has no table, and the third has a table without the time
        // columns. Neither may appear in listKey.
        Tables["enemydatalist.json"] =
            """["Assets/x/EnemyData01.csv", "Assets/x/EnemyData02.csv", "Assets/x/EnemyData01b.csv"]""";
        Tables["EnemyData01"] = """
            id,hp,AICallTime,view_time
            7,0,0,0
            8,30,0,0
            8,99
            9
            """;
        Tables["EnemyData01b"] = "id,hp\n1,1";
        data.dataEnemy.Init(data.dataEnemyAI);
        Assert.Equal([EnemyFile], data.dataEnemy.listKey);
        Assert.Equal([7, 8, 9], data.dataEnemy.dicData[EnemyFile].Keys);
        // Of two rows with the same id the first one counts.
        Assert.Equal(30, data.dataEnemy.dicData[EnemyFile][8].hp);
    }

    /// <summary>
    /// A hull of 0 is raised to 1, and hpmax follows the raised value, not the cell.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(30, 30)]
    public void An_enemy_begins_with_its_whole_hull(int cell, int hull)
    {
        var enemy = Read($"hp={cell}");
        Assert.Equal(hull, enemy.hp);
        Assert.Equal(hull, enemy.hpmax);
    }

    [Fact]
    public void Power_is_written_in_tenths() => Assert.Equal(2.5f, Read("power=25").power);

    /// <summary>
    /// An empty cell means the normal size, 1, and not 0.
    /// </summary>
    [Theory]
    [InlineData("1500", 1.5f)]
    [InlineData("", 1)]
    public void Sizes_are_written_in_thousandths(string cell, float size) =>
        Assert.Equal(size, Read($"size={cell}").size);

    [Fact]
    public void Times_are_written_in_milliseconds()
    {
        // Read can't be used here, since it already writes both times as 0.
        data.dataEnemy.Load(EnemyFile, TableOf("id=7 AICallTime=1500 view_time=2000"), data.dataEnemyAI);
        var enemy = data.dataEnemy.dicData[EnemyFile][7];
        Assert.Equal(1.5f, enemy.AICallTime);
        Assert.Equal(2, enemy.view_time);
    }

    /// <summary>
    /// Group 2 replaces 1 and 2 with its members 5 and 6. An unknown group leaves the enemy's own
    /// rules, and without either there is one entry, 0.
    /// </summary>
    [Theory]
    [InlineData("AI=1_2 AIGroup=2", new[] { 5, 6 })]
    [InlineData("AI=1_2 AIGroup=9", new[] { 1, 2 })] // there is no such group
    [InlineData("AI= AIGroup=", new[] { 0 })]
    public void A_group_of_rules_replaces_the_enemys_own(string cells, int[] rules) =>
        Assert.Equal(rules, Read(cells).AI);

    [Fact]
    public void The_first_way_to_look_counts() => Assert.Equal(3, Read("look_type=3_5").look_type);

    /// <summary>
    /// A 0 here means no group and must not become an entry, unlike in the list of rules.
    /// </summary>
    [Fact]
    public void No_group_of_items_is_written_as_0() => Assert.Empty(Read("ItemDropGroup=0").ItemDropGroup);

    [Fact]
    public void Ships_of_these_files_are_enemies()
    {
        var enemy = Read("is_target=1");
        Assert.Equal(AIR_DATA.PLAYER_TYPE.Enemy, enemy.type);
        Assert.True(enemy.is_target);
    }

    [Fact]
    public void An_editors_text_replaces_the_file()
    {
        Read("hp=5");
        // Loading the same name again drops enemy 7 instead of adding to it. The lines end in
        // \r\n, so the \r must not stick to the last column's name, or view_time wouldn't be
        // found.
        data.dataEnemy.Load(EnemyFile, "id,AICallTime,view_time\r\n3,1,1", data.dataEnemyAI);
        Assert.Equal([3], data.dataEnemy.dicData[EnemyFile].Keys);
    }

    /// <summary>
    /// The columns must be checked before the old rows are given up, so that enemy 7 is still there
    /// after the text was refused.
    /// </summary>
    [Fact]
    public void A_text_that_is_no_file_of_enemies_changes_nothing()
    {
        Read("hp=5");
        data.dataEnemy.Load(EnemyFile, "id\n4", data.dataEnemyAI);
        Assert.Equal([7], data.dataEnemy.dicData[EnemyFile].Keys);
    }
}
