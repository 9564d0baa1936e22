/*
 * Holds the tables of the campaign against each other: scripts of flights, rules of enemies,
 * lessons and rounds of the league. Each test takes the texts of the tables by name from
 * TableCheck.Content, where keys that begin with Wave_ are scripts, and reads rows with Csv.Rows.
 * All cells are text, so ids and numbers are compared as text. A short row lacks its last columns,
 * which is why some cells are read with GetValueOrDefault; the indexer throws if a column is
 * missing. Tests gather ids from one table, then look in another for rows that break the rule.
 */
using Vimra.Game;
using static Vimra.Packer.Tests.Csv;

namespace Vimra.Packer.Tests;

/// <summary>The flights of the campaign, as they are written.</summary>
public sealed class CampaignTests
{
    [Fact]
    public void Pilots_get_to_say_all_their_lines()
    {
        var texts = TableCheck.Content;
        // Joined into one text, because it doesn't matter which script calls a line.
        string scripts = string.Concat(texts.Where(it => it.Key.StartsWith("Wave_")).Select(it => it.Value));
        // Lines of lessons are called by their table.
        string lessons = texts["TutorialInGame_EventData"];
        var answers = SaidByRulesOfEnemies(texts);
        var unsaid = CampaignTables.Lines.Where(it =>
            !scripts.Contains($"SpeechCall,,{it.Id},")
            && !lessons.Contains($",{it.Id},")
            && !answers.Contains($"{it.Id}")
        );
        Assert.Empty(unsaid.Select(it => $"{it.Flight}: {it.Text}"));
    }

    [Theory]
    [InlineData("StageData")]
    [InlineData("BattleRecordStageData")]
    [InlineData("DailyBattleStageData")]
    [InlineData("EpicStageData")]
    [InlineData("EventStageData")]
    [InlineData("LicenseStageData")]
    [InlineData("PlanetSupportStageData")]
    [InlineData("ChallengeBattleListData")]
    public void Somebody_speaks_in_every_flight(string stages)
    {
        var texts = TableCheck.Content;
        // Great battles have films, in which pilots speak.
        var scripts = Rows(texts[stages])
            .Select(static it => it["WaveTable"])
            .Where(static it => !it.Contains("_EPIC_"));
        // A stage whose WaveTable names no existing script throws here instead of passing.
        // Distinct names a script once, even if several stages use it.
        Assert.Empty(scripts.Where(it => !texts[it].Contains(",SpeechCall,")).Distinct());
    }

    [Fact]
    public void Stars_ask_for_a_second_squad_only_after_its_guide()
    {
        var texts = TableCheck.Content;
        // Value1 and Value2 of the guide are used below as ids of stages, from which the walk back
        // begins.
        var guide = Rows(texts["TutorialData"]).Single(static it => it["TutorialFile"] == "guide_squad");
        var forSquads = Rows(texts["StageMissionData"])
            .Where(static it => it["MissionCode"] is "TagSkillUseCount" or "SurviveShipCount")
            .Select(static it => it["ID"])
            .ToHashSet();
        var stages = Rows(texts["StageData"]).ToDictionary(static it => it["Id"]);
        // Walks from each stage of the guide back to the one that unlocks it, until UnlockStage
        // names no stage. The stages of the guide are checked too. StageMissionID can hold several
        // ids, such as 3_7, so it is split before the search. The chain must not lead back into
        // itself, or the walk wouldn't end.
        foreach (string last in (string[])[guide["Value1"], guide["Value2"]])
            for (var stage = stages[last]; stage is not null; stage = stages.GetValueOrDefault(stage["UnlockStage"]))
                Assert.DoesNotContain(stage["StageMissionID"].Split('_'), forSquads.Contains);
    }

    /// <summary>Lines that follow what enemies do: their rules call them, or call for others with whom a line comes.</summary>
    static HashSet<string> SaidByRulesOfEnemies(Dictionary<string, string> texts)
    {
        // The AI of an enemy is a list of rule ids joined by underscores. Rules that no enemy has
        // are left out, since their lines would never be heard.
        var used = Rows(texts["EnemyData01"]).SelectMany(static it => it["AI"].Split('_')).ToHashSet();
        var acts = Rows(texts["EnemyAIData"])
            .Where(it => used.Contains(it["Id"]))
            .ToLookup(static it => it["ActionCode"], static it => it["ActValue"]);
        // The values of ActionSpeech are ids of lines themselves; those of WaveCall are ids of
        // calls, which the loop below follows to their lines.
        var said = acts["ActionSpeech"].ToHashSet();
        string call = "";
        foreach (var row in Rows(texts["AICallWaveData"]))
            if (row.GetValueOrDefault("call_id") is { Length: > 0 } next)
                call = next;
            else if (row.GetValueOrDefault("Type") == "SpeechCall" && acts["WaveCall"].Contains(call))
                said.Add(row["Value"]);
        return said;
    }

    /// <summary>Two rules that wait for the same value of a slot, and do different things, take each other's turn.</summary>
    [Fact]
    public void Rules_that_act_once_share_no_mark_with_other_actions()
    {
        var texts = TableCheck.Content;
        var rules = Rows(texts["EnemyAIData"]).ToDictionary(static it => it["Id"]);
        // Rules of one enemy are grouped by what TurnOf gives. A rule with Array_Slot 2 whose
        // condition ArrayVarCheck_2 waits for 0 gets "2: 0"; one that doesn't wait on its own slot
        // gets an empty key and can't clash. Two rules under "2: 0" clash if their ActionCode
        // differs. Enemies with equal name and AI are looked at once, and ids without a rule are
        // skipped.
        var clashes =
            from enemy in Rows(texts["EnemyData01"]).DistinctBy(static it => (it["name"], it["AI"]))
            from turn in enemy["AI"].Split('_').Where(rules.ContainsKey).Select(id => rules[id]).GroupBy(TurnOf)
            where turn.Key.Length > 0 && turn.DistinctBy(static it => it["ActionCode"]).Count() > 1
            select $"{enemy["name"]}: {string.Join(", ", turn.Select(static it => it["Id"]))}";
        Assert.Empty(clashes);
    }

    /// <summary>The slot that a rule changes, and the value for which it waits there.</summary>
    static string TurnOf(Dictionary<string, string> rule) =>
        Enumerable
            .Range(1, 3)
            .Where(i => rule[$"ConditionCode_{i}"] == $"ArrayVarCheck_{rule["Array_Slot"]}")
            .Select(i => $"{rule["Array_Slot"]}: {rule[$"Value_{i}"]}")
            .FirstOrDefault("");

    /// <summary>A friend who leaves has not got past the squad, so what is guarded takes no harm.</summary>
    [Fact]
    public void Only_enemies_harm_what_is_guarded()
    {
        var texts = TableCheck.Content;
        var friends = Rows(texts["EnemyData01"])
            .Where(static it => it["Type"] == $"{ENEMY_DATA.Volunteer}")
            .Select(static it => it["id"])
            .ToHashSet();
        // A Mode_Point that is missing, empty or 0 does no harm. It is tested first, so
        // enemy_index is read only in rows that have a Mode_Point.
        var harmful =
            from script in texts
            where script.Key.StartsWith("Wave_")
            from row in Rows(script.Value)
            where row.GetValueOrDefault("Mode_Point", "") is not ("" or "0") && friends.Contains(row["enemy_index"])
            select $"{script.Key}, row {row["id"]}";
        Assert.Empty(harmful);
    }

    /// <summary>At the end of its path a boss would fly past the squad, and leave it alone for some seconds.</summary>
    [Fact]
    public void Bosses_stay_on_their_paths()
    {
        var texts = TableCheck.Content;
        // Phases of a boss's weapons that set the loop point, so a rule that starts such a phase
        // is as good as one that sets it directly.
        var phases = Rows(texts["BossWeaponData"])
            .Where(static it => it["FireCondition"] == "LoopPointSet")
            .Select(static it => it["PhaseIndex"])
            .ToHashSet();
        // A rule keeps a boss on its path in either of two ways: by its own action, or through a
        // weapon phase from the set above.
        var rules = Rows(texts["EnemyAIData"])
            .Where(it =>
                it["ActionCode"] is "LoopPointSet"
                || it["ActionCode"] is "BossWeapon" && phases.Contains(it["ActValue"])
            )
            .Select(static it => it["Id"])
            .ToHashSet();
        var bosses = Rows(texts["EnemyData01"]).Where(static it => it["Grade"] == "5").ToArray();
        // One that the squad flies past has no path. It and its harder kinds think alike.
        var passed = Rows(texts["WaveMissionData"]).Select(static it => it["Boss_id"]).ToHashSet();
        var still = bosses.Where(it => passed.Contains(it["id"])).Select(static it => it["AI"]).ToHashSet();
        // Taken out by AI and not by id, so a harder kind is left out even if WaveMissionData
        // names only the easiest.
        bosses = Array.FindAll(bosses, it => !still.Contains(it["AI"]));
        // One such rule among those of a boss is enough.
        Assert.Empty(bosses.Where(it => !it["AI"].Split('_').Any(rules.Contains)).Select(static it => it["name"]));
    }

    /// <summary>Ermines give back a tenth of a hull every few seconds: right for fighters, far too much for a boss.</summary>
    [Fact]
    public void Nobody_who_mends_all_others_flies_beside_a_boss()
    {
        var texts = TableCheck.Content;
        var enemies = Rows(texts["EnemyData01"]);
        var bosses = enemies.Where(static it => it["Grade"] == "5").Select(static it => it["id"]).ToHashSet();
        var menders = enemies
            .Where(static it => it["AI"].Split('_').Contains(EnemyHabits.MendsOthers))
            .Select(static it => it["id"])
            .ToHashSet();
        // If no enemy had the rule for mending any more, the loop below would pass without
        // checking anything.
        Assert.NotEmpty(menders);
        foreach (var (script, text) in texts.Where(static it => it.Key.StartsWith("Wave_")))
        {
            bool isBossThere = false;
            foreach (var row in Rows(text))
            {
                // A filled wave_index begins a new wave, and rows without one belong to the wave
                // above. So a boss counts until the next wave, and no longer.
                if (row.GetValueOrDefault("wave_index") is { Length: > 0 })
                    isBossThere = false;
                // Rows that call no enemy give an empty text here, which is no enemy's id.
                string who = row.GetValueOrDefault("enemy_index", "");
                isBossThere |= bosses.Contains(who);
                Assert.False(isBossThere && menders.Contains(who), script);
            }
        }
    }

    /// <summary>Enemies with the sign of a carrier always leave something behind.</summary>
    [Fact]
    public void A_round_of_the_league_comes_again_with_other_carriers()
    {
        var texts = TableCheck.Content;
        // Only these drops count as certain; an enemy is a carrier if its ItemDropGroup has at
        // least one of them.
        var certain = Rows(texts["ItemDropData"])
            .Where(static it => it["Type"] == "0" && it["Client_Rate"] == "1000000")
            .Select(static it => it["GroupId"])
            .ToHashSet();
        var carriers = Rows(texts["EnemyData01"])
            .Where(it => certain.Contains(it["ItemDropGroup"]))
            .Select(static it => it["id"])
            .ToHashSet();
        const string call = "ChallengeEnemyCall_";
        // Rows with the same WaveTable are one round that comes again, each with its own enemies
        // for the same places.
        foreach (var round in Rows(texts["ChallengeBattleListData"]).GroupBy(static it => it["WaveTable"]))
        {
            // The script names the places and the row fills them: ChallengeEnemyCall_3 in the
            // script stands for the enemy in the row's column ChangeEnemy_3.
            string[] places =
            [
                .. Rows(texts[round.Key])
                    .Select(static it => it.GetValueOrDefault("Type", ""))
                    .Where(static it => it.StartsWith(call))
                    .Select(static it => $"ChangeEnemy_{it[call.Length..]}"),
            ];
            Assert.Equal(5, places.Length);
            string[] casts = [.. round.Select(row => string.Join(' ', places.Select(it => row[it])))];
            // Assert.Subset takes the larger set first: each enemy of a cast has to be among the
            // carriers.
            Assert.All(casts, it => Assert.Subset(carriers, it.Split(' ').ToHashSet()));
            // A round needs two rows or more, and no two with the same cast. A single row would be
            // distinct by itself, so the count is checked too.
            Assert.True(casts.Length > 1 && casts.Distinct().Count() == casts.Length, $"{round.Key}: {casts[0]}");
        }
    }

    [Fact]
    public void Lessons_about_parts_name_enemies_as_strong_as_those_that_come()
    {
        var texts = TableCheck.Content;
        string scripts = string.Concat(texts.Where(it => it.Key.StartsWith("Wave_")).Select(it => it.Value));
        const string act = "Event_UIGuide_BossParts_";
        // The id of the enemy is all that follows the act up to the end of the line:
        // Event_UIGuide_BossParts_412 gives 412. Trim also takes off a carriage return, with which
        // the search below would fail.
        var taught = texts["TutorialInGame_EventData"]
            .Split('\n')
            .Where(static it => it.Contains(act))
            .Select(static it => it[(it.IndexOf(act) + act.Length)..].Trim());
        Assert.DoesNotContain(taught, it => !scripts.Contains($",{it},"));
    }
}
