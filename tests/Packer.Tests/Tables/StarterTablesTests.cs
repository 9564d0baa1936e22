/*
 * Checks the game's delivered tables, and the checker that guards them. The texts come from
 * TableCheck.Content, keyed by table name, and FindFaults turns them into messages. One test wants
 * no message for the real tables; others put a slip into them, or take a table away, and want the
 * message that tells of it. Further tests read rows as cells by column name and compare them
 * across rows or tables, so they catch what would still be well formed: grades, eras, numbers in
 * texts and the order of tips.
 */
using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Packer.Tests.Csv;

namespace Vimra.Packer.Tests;

/// <summary>Reads all tables that the game comes with.</summary>
public sealed partial class StarterTablesTests : ContentTestBase
{
    [Fact]
    public void All_tables_are_sound()
    {
        var faults = new TableCheck(TableCheck.Content).FindFaults();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Parses a real table and prints it again, which must give the same text to the last
    /// character. Otherwise saving one edited cell would change other parts of the file too.
    /// </summary>
    [Fact]
    public void Files_that_editors_save_come_back_unchanged()
    {
        var texts = TableCheck.Content;
        var paths = new MOVE_POINT_DATA();
        paths.Parse(texts["MoveData"]);
        Assert.Equal(texts["MoveData"], paths.Print());
        Assert.Equal(texts["ShipData"], new TableSheet(texts["ShipData"]).ToString());
    }

    /// <summary>
    /// Each case changes a text in a real table, as a slip would, and names what the message must tell. A case whose text an editor
    /// has changed fails at once; give it the new one.
    /// </summary>
    [Theory]
    [InlineData("MapData", ",Harbour,0,40,", ",Harbour,x,40,", "MapData.csv:", "MapType")]
    [InlineData("MapData", "FlowSpeed", "FlowSpeeed", "FlowSpeeed", "Nobody reads")]
    [InlineData("MapData", "80011", "80019", "SoundData.Id")]
    [InlineData("MapData", ",Saltglass,8", ",Saltgloss,8", "Saltgloss", "maps")]
    [InlineData("LandMarkData", ",1301,", ",1309,", "RewardData.GroupId")]
    [InlineData("LandMarkData", ",Beacon,", ",Bacon,", "Bacon", "models")]
    [InlineData("LandMarkString", "Cargo {0}", "", "row 22 has no text")]
    [InlineData("RewardData", ",Item,2103,", ",Item,2193,", "2193", "ItemData.Id")]
    [InlineData("SoundData", ",SE_Hit_Crash,", ",SE_Hit_Clash,", "sounds")]
    [InlineData("InvincibleData", ",EffectFrontShield,", ",EffectFrontShelf,", "EffectFrontShelf", "effects")]
    [InlineData("WaveEpicEventData", ",PlayTime,45000,", ",PlayTime,45 s,", "45 s", "no number")]
    [InlineData("WaveEpicEventData", "EnemyIndex,419_", "EnemyIndex,9419_", "9419", "EnemyData01.id")]
    [InlineData("WaveMissionData", "icon_mission_boss", "icon_mission_bus", "pictures")]
    [InlineData("ShopImageData", "case_dawn_s.jpg", "case_dawn_x.jpg", "shop")]
    [InlineData("BattleRecordStageData", ",3000,", ",3500,", "BattleRecordStageData has other numbers")]
    [InlineData("StageData", "Wave_111001", "Wave_111009", "scripts")]
    [InlineData("StageData", ",106_105_103,", ",106_101_199,", "199", "StageMissionData.ID")]
    [InlineData("StageData", "Slipway,Slipway,19,", "Slipway,Slipway,18,", "MapData 19", "ever sees")]
    [InlineData("Wave_111001", "SpeechCall,,12,", "SpeechCall,,9,", "SpeechData.Id")]
    [InlineData("Wave_Practice", "EnemyCall,122,", "EnemyCall,9122,", "EnemyData01.id")]
    [InlineData("Wave_Practice", ",-36,0,50,0,1,", ",-36,0,50,0,98765,", "paths")]
    [InlineData("Wave_111001", ",0,0,0,501,4,", ",0,0,0,599,4,", "599", "paths")]
    [InlineData("Wave_111_10", "EnemyWeapon,", "EnemyWeapon,9", "EnemyData01.id")]
    [InlineData("Wave_111_10", "TransportEnemyCall,", "TransportEnemyCall,9", "EnemyData01.id")]
    [InlineData("Wave_221_07", "MapChange,,12,", "MapChange,,98,", "MapData.Id")]
    [InlineData("Wave_121_08", "GoToWave,,4,", "GoToWave,,17,", "no wave 17")]
    [InlineData("EndingSceneData", ",EndingLateWon,", ",EndingLate,", "EndingLate,", "shows")]
    [InlineData("MoveData", "SK:8801", "SK:8800", "path 502", "8800")]
    [InlineData("EnemyAIData", "ActionSkill,8024", "ActionSkill,8099", "SkillData.id")]
    [InlineData("SkillFunctionData", "SetupObjectID,11", "SetupObjectID,31", "SetupObjectData.id")]
    [InlineData("StageGroupData", "LicenseOpen,2,", "LicenseOpen,3,", "LicenseData.Id")]
    [InlineData("SystemValueData", "RecommendAPRate2,85", "RecommendAPRate2,185", "must rise")]
    [InlineData("SystemValueData", "ShipInitializeChargeId,17", "ShipInitializeChargeId,1", "resetting ships")]
    [InlineData("GuildShopGoodsData", "6002,2", "6002,40", "level of GuildContributeData")]
    [InlineData("ChallengeGroupRewardData", "1014,1,1,2,3", "1012,1,1,2,3", "that place alone")]
    [InlineData("UnlockContentsData", "DailyBattleMove,0,", "0,0,", "RaderData 118", "DailyBattleMove 0")]
    [InlineData("AttendRewardData", ",Item,5305,", ",Item,5303,", "ItemData 5305", "nobody")]
    [InlineData("RewardData", ",BoostCard,251,", ",BoostCard,241,", "BoostCardData 251", "nobody")]
    [InlineData("ShipData", ",2110,", ",4130,", "ShipData 101", "nobody")]
    [InlineData("BoostCardData", ",card/echo,", ",card/echo-light,", "BoostCardData 31", "card/echo-light-light")]
    [InlineData("QuestData", ",SupplyBuy,", ",CashPurchaseCount,", "CashPurchaseCount", "src/Server")]
    [InlineData("EnemyData01", ",60,8001,", ",60,8721,", "SkillData 8721", "never acts")]
    [InlineData("APRewardData", ",21000,", ",30000,", "no squad")]
    [InlineData("AttackSoundData", ",beam_knell,", ",beam_knoll,", "beam_knell", "fired")]
    [InlineData("AttackSoundData", "\nSprout,", "\nSprig,", "shots of \"Sprout\"")]
    [InlineData("AttackSoundData", "\nLauncher,", "\nLaunch,", "shots of \"Launcher\"")]
    [InlineData("AttackSoundData", ",Crate", ",Crane", "\"Crate\" is thrown")]
    [InlineData("HitSounData", ",beam_toll", ",beam_tool", "beam_toll", "hits")]
    [InlineData("QuestLevelData", "29,66,", "29,660,", "last level")]
    [InlineData("SystemValueData", "ShipHpWarning_02,25", "ShipHpWarning_02,35", "must fall")]
    [InlineData("ChallengeBattleListData", ",0,0,0,0,0,11,1,19480,", ",0,0,0,0,0,1,1,19480,", "7101", "no picture")]
    [InlineData("StageMissionData", ",EnemyKill,0,30,", ",EnemyKill,0,3000,", "a mission asks for 3000")]
    [InlineData("StageMissionData", ",SurviveShipCount,1,1,", ",UnderAttackByCount,0,1,", "has no missiles")]
    [InlineData("ScoutData", ",5001,5101,", ",5001_5002_5003,5101,", "ScoutData 1", "two rewards")]
    [InlineData("RaderData", ",EpicStageGroupMove,1,", ",StageMove,0,", "leave out epic battle 1")]
    [InlineData("ShopData", ",102,0,102,0,0", ",101,0,102,0,0", "Nobody can tell 101 and 102 apart")]
    [InlineData("Wave_Practice", "EnemyData01", "EnemyData07", "Wave_Practice", "names an enemy file")]
    [InlineData("SkillData", "beam_burr", "beam_bur", "SkillData 8042", "no content/bullets/beam_bur.xml")]
    [InlineData("SkillData", "8043,Atlas", "8042,Atlas", "src/Packer/Tables", "8042,Atlas", "second row 8042")]
    public void A_slip_in_a_table_is_found(string table, string from, string to, params string[] told)
    {
        var texts = TableCheck.Content;
        Assert.Contains(from, texts[table]);
        // Replace changes every place where the text stands, so a short text can touch several
        // rows. Where a case only adds a 9 after a comma, the 9 goes in front of the next cell: a
        // 122 there becomes 9122.
        texts[table] = texts[table].Replace(from, to);
        var faults = new TableCheck(texts).FindFaults();
        // A single message must hold all the parts in told; parts spread over two messages don't
        // count. Other faults may come along, since one slip can break several rules.
        Assert.True(faults.Any(fault => Array.TrueForAll(told, fault.Contains)), string.Join('\n', faults));
    }

    [Fact]
    public void A_leader_gives_more_with_each_grade()
    {
        // The way leads from a ship's leaderbuff_id to LeaderBuffConditionData, from there by
        // SkillBuffID to SkillBuffData, and so to Value1. An id that is doubled or has no row
        // throws on the way, so a broken link fails the test as well.
        var texts = TableCheck.Content;
        var values = Rows(texts["SkillBuffData"])
            .ToDictionary(static it => it["id"], static it => int.Parse(it["Value1"]));
        var gifts = Rows(texts["LeaderBuffConditionData"])
            .ToDictionary(static it => it["Id"], it => values[it["SkillBuffID"]]);
        // GroupBy keeps the order of the rows. Sorting the values without duplicates must change
        // nothing, so they have to rise strictly: 5, 8, 10 passes, while 5, 8, 8 becomes 5, 8 and
        // fails, as does 8, 5.
        foreach (var ship in Rows(texts["ShipData"]).GroupBy(static it => it["name"], it => gifts[it["leaderbuff_id"]]))
            Assert.Equal(ship.Distinct().Order(), ship);
    }

    [Fact]
    public void Daily_battles_have_the_same_costs_and_rewards_in_both_eras()
    {
        string[] terms =
        [
            "GroupId",
            "Level",
            "RecommendAP",
            "NeedPlayToken",
            "Reward_Account_Exp",
            "RewardGroupId",
            "GuildExp",
        ];
        // Turns a row into one string of names and values, filed under its era. Columns that
        // aren't in terms may differ between the eras.
        var eras = Rows(TableCheck.Content["DailyBattleStageData"])
            .ToLookup(static it => it["Era_Type"], it => string.Join(", ", terms.Select(term => $"{term} {it[term]}")));
        // A lookup gives an empty sequence for a key that it lacks. If both eras were missing, the
        // comparison below would pass without comparing anything.
        Assert.NotEmpty(eras["1"]);
        Assert.Equal(eras["1"].Order(), eras["2"].Order());
    }

    [Theory]
    [InlineData("StageMission")]
    [InlineData("ShipMission")]
    [InlineData("Scout")]
    [InlineData("Quest")]
    [InlineData("UnlockContents")]
    [InlineData("PlanetSupport")]
    [InlineData("Thumbnail")]
    [InlineData("Item")]
    public void A_text_names_the_numbers_of_its_row(string table)
    {
        var content = TableCheck.Content;
        // The first column is the id, whatever its header. It is left out of the numbers, or it
        // would count as a number that the text names.
        var texts = Rows(content[$"{table}String"])
            .ToDictionary(static it => it.Values.First(), static it => NumbersIn(it.Values.Skip(1)));
        foreach (var row in Rows(content[$"{table}Data"]))
        {
            string id = row.First(static it => it.Key.Equals("StringId", StringComparison.OrdinalIgnoreCase)).Value;
            // Assert.Subset takes the larger set first: the numbers in the text must stand
            // somewhere in the row, but the row may hold more. A text that promises 30 fails if
            // its row has only 1, 20 and 300.
            Assert.Subset(NumbersIn(row.Values), texts[id]);
        }
    }

    /// <summary>The numbers in cells, but not the places for values.</summary>
    static HashSet<string> NumbersIn(IEnumerable<string> cells) =>
        [.. Number().Matches(string.Join(' ', cells).Replace("&nbsp;", "")).Select(static it => it.Value)];

    /// <summary>
    /// Takes runs of digits that don't follow an opening brace, so "Win 30 of {0}" gives 30 alone.
    /// The cells were joined with spaces before, so the digits of neighbours don't run together.
    /// The matches are compared as text and without a sign.
    /// </summary>
    [GeneratedRegex(@"(?<!\{)\d+")]
    private static partial Regex Number();

    /// <summary>A tip that stands behind those for higher levels would wait for them.</summary>
    [Fact]
    public void Tips_stand_in_the_order_of_their_levels()
    {
        int[] levels = [.. Rows(TableCheck.Content["TipData"]).Select(static it => int.Parse(it["AccountLv"]))];
        // Equal levels may follow one another: 1, 1, 5 passes, and 1, 5, 1 fails.
        Assert.Equal(levels.Order(), levels);
    }

    /// <summary>
    /// The first text has semicolons in all three lines and still counts as one fault; the second
    /// has a comma within a quoted cell. The third shows what is allowed: quotation marks around a
    /// part of a cell, and a semicolon within a text.
    /// </summary>
    [Theory]
    [InlineData("Id;Name_US\n1;Heron\n2;Tern", 1)]
    [InlineData("Id,Name_US\n1,\"Heron, the first\"\n2,Tern", 1)]
    [InlineData("Id,Name_US\n1,\"Heron\" is a name.\n2,Tern; and more", 0)]
    public void A_format_of_a_spreadsheet_is_reported_once(string text, int faults) =>
        Assert.Equal(
            faults,
            new TableCheck(new Dictionary<string, string> { ["ShipString"] = text }).FindForeign().Count()
        );

    [Fact]
    public void A_table_that_is_missing_is_found()
    {
        var texts = TableCheck.Content;
        texts.Remove("ScoutData");
        // Looks for an element of the list, so the whole message must match, not a part of it.
        Assert.Contains("There is no table ScoutData.", new TableCheck(texts).FindFaults());
    }
}
