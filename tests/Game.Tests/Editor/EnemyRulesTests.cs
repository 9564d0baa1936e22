/*
 * Checks that EnemyRules reads and changes the table of enemy rules and leaves the rest alone, and
 * that the game understands the result. Tests edit the two rules of Text, parsed anew for each
 * test, or give a table to ENEMY_AI_DATA_LIST and look at the groups that it builds.
 */
namespace Vimra.Game.Tests;

/// <summary>The rules of enemies in the stage editor.</summary>
public sealed class EnemyRulesTests : GameTest
{
    const int Always = 1;
    const int BelowHalf = 2;
    const int New = 9;

    // Only conditions before the first "None" count.
    const string Text = """
        Id,Desc,ConditionCode_1,Value_1,ConditionCode_2,Value_2,ActionCode,ActValue
        1,,None,0,,,None,
        2,below half,HP,50,None,0,Skill,4

        """;

    readonly EnemyRules rules = new(Text);

    [Fact]
    public void Conditions_count_up_to_the_first_that_is_none() =>
        Assert.Equal([new("HP", "50")], rules.Conditions(rules.Find(BelowHalf)!));

    [Fact]
    public void Conditions_can_be_added_and_removed()
    {
        var rule = rules.Find(BelowHalf)!;
        rules.SetConditions(rule, [new("HP", "50"), new("Time", "3")]);
        Assert.Equal([new("HP", "50"), new("Time", "3")], rules.Conditions(rule));
        // The second pair of columns still holds Time from before and has to be emptied, else Time
        // would be read twice.
        rules.SetConditions(rule, [new("Time", "3")]);
        Assert.Equal([new("Time", "3")], rules.Conditions(rule));
    }

    [Fact]
    public void Rules_that_are_written_back_unchanged_leave_the_file_as_it_was()
    {
        // Row 1 has None and an empty second pair, row 2 has None after HP: both ways to end the
        // list have to survive.
        foreach (var row in rules.Table.Rows)
            rules.SetConditions(row, rules.Conditions(row));
        Assert.Equal(Text, rules.Table.ToString());
    }

    [Fact]
    public void A_new_rule_always_holds()
    {
        var rule = rules.Add(New);
        Assert.Same(rule, rules.Find(New));
        Assert.Equal([new("None", "")], rules.Conditions(rule));
    }

    [Fact]
    public void A_rule_can_be_put_behind_another_one()
    {
        rules.Add(New);
        rules.Put(rules.Find(New)!, behind: rules.Find(Always)!);
        Assert.Equal([$"{Always}", $"{New}", $"{BelowHalf}"], rules.Table.Rows.Select(it => rules.Get(it, "Id")));
    }

    [Fact]
    public void The_game_asks_the_rules_of_a_group_in_the_order_of_the_file()
    {
        const int Group = 4;
        // The ids run 1, 9, 2, so a list sorted by id would fail.
        Tables["EnemyAIData"] = TableOf(
            $"Id={Always} AIGroupId={Group}",
            $"Id={New} AIGroupId={Group}",
            $"Id={BelowHalf} AIGroupId={Group}"
        );
        var read = new ENEMY_AI_DATA_LIST();
        read.Init();
        Assert.Equal([Always, New, BelowHalf], read.groupdic[Group].Select(static it => it.Id));
    }

    [Fact]
    public void The_game_reads_the_rules_that_the_editor_has_written()
    {
        const int Group = 4;
        // Text has no column AIGroupId, so Set has to add it; the other two rules stay outside
        // group 4.
        rules.Set(rules.Add(New), "AIGroupId", $"{Group}");
        Tables["EnemyAIData"] = rules.Table.ToString();
        var read = new ENEMY_AI_DATA_LIST();
        read.Init();
        Assert.Equal(New, Assert.Single(read.groupdic[Group]).Id);
    }

    /// <summary>
    /// x is no number and 0 names no rule, so both are left out.
    /// </summary>
    [Fact]
    public void Enemies_name_their_rules_in_a_row() => Assert.Equal([3, 12], EnemyRules.Ids("3_x_12_0"));

    [Theory]
    [InlineData("5_-6", true)]
    [InlineData("5_6_7", false)]
    public void A_value_is_one_number_or_two(string text, bool isValue) =>
        Assert.Equal(isValue, EnemyRules.IsValue(text));
}
