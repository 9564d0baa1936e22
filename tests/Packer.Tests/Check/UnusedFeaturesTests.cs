namespace Vimra.Packer.Tests;

/// <summary>The list of what the game can do but no stage uses.</summary>
public sealed class UnusedFeaturesTests : ContentTestBase
{
    /// <summary>
    /// A stage calls the enemy 100, whose rule 1 calls the wave 7 with the enemy 200. Rows whose numbers end in 9 can't be
    /// reached from the stage.
    /// </summary>
    [Fact]
    public void Only_what_leads_on_from_a_stage_is_met()
    {
        var met = new TableLinks(
            new Dictionary<string, string>
            {
                ["StageData"] = """
                Id,WaveTable
                1,Wave_A
                """,
                ["Wave_A"] = """
                id,enemy_data,Type,enemy_index
                0,EnemyData01
                1,,EnemyCall,100
                """,
                ["Wave_9"] = """
                id,enemy_data,Type,enemy_index
                0,EnemyData01
                1,,EnemyCall,109
                """,
                // A row with a call_id begins a wave, whose enemies follow.
                ["AICallWaveData"] = """
                id,enemy_data,Type,enemy_index,call_id
                1,,,,7
                2,,EnemyCall,200
                3,,,,9
                4,,EnemyCall,209
                """,
                ["EnemyData01"] = """
                id,AI,normal_skill,move_index
                100,1_2,10,5
                109,9,19,9
                200,0,20,0
                209,9,19,9
                """,
                ["EnemyAIData"] = """
                Id,ActionCode,ActValue
                1,WaveCall,7
                2,ActionSkill,30
                9,ActionSkill,39
                """,
                // SK names the skill that an enemy uses on its path.
                ["MoveData"] = """
                0
                5,round,P:0_0_0|SK:40
                9,away,SK:49
                """,
                ["SkillData"] = """
                id,LinkSkill_Id
                10,11
                11,0
                19,0
                20,0
                30,0
                39,0
                40,0
                49,0
                """,
            }
        ).FindMet();
        Assert.Equal(["10", "11", "20", "30", "40"], met["SkillData"].Select(it => it[0]).Order());
        Assert.Equal(["100", "200"], met["EnemyData01"].Select(it => it[0]).Order());
        Assert.DoesNotContain("Wave_9", met.Select(it => it.Key));
    }

    /// <summary>The acts of enemies and waves are only met in flights, those of ships elsewhere too.</summary>
    [Fact]
    public void Without_flights_nobody_meets_an_enemy()
    {
        var texts = TableCheck.Content;
        string[] before = MissedBy(texts);
        foreach (var (name, text) in texts.ToArray())
            if (name == "Wave_Tutorial" || text[..text.IndexOf('\n')].Contains("WaveTable"))
                texts.Remove(name);
        string[] after = MissedBy(texts);
        Assert.DoesNotContain("acts of waves: EnemyCall", before);
        Assert.Contains("acts of waves: EnemyCall", after);
        Assert.Contains("conditions of enemies: MyHPCheckDown", after);
        Assert.Contains("kinds of places: SPACE", after);
        Assert.DoesNotContain("kinds of skills: HPRepair", after);
    }

    string[] MissedBy(IReadOnlyDictionary<string, string> texts) =>
        [.. new UnusedFeatures(texts, Content).Find().SelectMany(it => it.Missed.Select(kind => $"{it.Name}: {kind}"))];
}
