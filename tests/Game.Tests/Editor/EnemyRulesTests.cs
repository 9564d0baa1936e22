namespace Vimra.Game.Tests;

public sealed class EnemyRulesTests : GameTest
{
    [Fact]
    public void Conditions_count_up_to_the_first_that_is_none()
    {
        var rule = rules.Find(2)!;
        Assert.Equal([new("HP", "50")], rules.Conditions(rule));
        rules.SetConditions(rule, [new("HP", "50"), new("Time", "3")]);
        Assert.Equal(2, rules.Conditions(rule).Count);
        rules.SetConditions(rule, [new("Time", "3")]);
        Assert.Equal([new("Time", "3")], rules.Conditions(rule));
    }

    [Fact]
    public void Rules_that_are_written_back_unchanged_leave_the_file_as_it_was()
    {
        foreach (var row in rules.Table.Rows)
            rules.SetConditions(row, rules.Conditions(row));
        Assert.Equal(Text, rules.Table.ToString());
    }

    [Fact]
    public void A_new_rule_always_holds()
    {
        var rule = rules.Add(9);
        Assert.Same(rule, rules.Find(9));
        Assert.Equal([new("None", "")], rules.Conditions(rule));
    }

    [Fact]
    public void A_rule_that_is_put_behind_another_of_its_group_is_asked_before_the_next()
    {
        foreach (int id in (ReadOnlySpan<int>)[1, 2, 9])
            rules.Set(rules.Find(id) ?? rules.Add(id), "AIGroupId", "4");
        rules.Put(rules.Find(9)!, behind: rules.Find(1)!);
        Tables["EnemyAIData"] = rules.Table.ToString();
        var read = new ENEMY_AI_DATA_LIST();
        read.Init();
        Assert.Equal([1, 9, 2], read.groupdic[4].Select(static it => it.Id));
    }

    [Fact]
    public void Enemies_name_their_rules_in_a_row()
    {
        Assert.Equal([3, 12], EnemyRules.Ids("3_x_12_0"));
        Assert.True(EnemyRules.IsValue("5_-6"));
        Assert.False(EnemyRules.IsValue("5_6_7"));
    }

    const string Text =
        "Id,Desc,ConditionCode_1,Value_1,ConditionCode_2,Value_2,ActionCode,ActValue\n"
        + "1,,None,0,,,None,\n2,below half,HP,50,None,0,Skill,4\n";

    readonly EnemyRules rules = new(Text);
}
