/*
 * Checks which maps, landmarks and ships StageCast.Of collects for a stage from the tables alone,
 * without a battle being flown. The constructor fills the tables that the tests share and loads
 * them into one PLAY_DATA. Each test then adds its own script as Wave_1, mostly through CastOf,
 * and compares the names found, with their order.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The ships, maps and landmarks that may appear in a battle.</summary>
public sealed class StageCastTests : GameTest
{
    readonly PLAY_DATA data;

    public StageCastTests()
    {
        Tables["MapData"] = """
            Id,Map,ProbeLandMarkCount,ProbeLandMarkGroupId
            1,Harbour,1,5
            2,Cinder,0,5
            """;
        // Harbour names group 5, whose two rows share one prefab, so Wreck must be listed once.
        // Buoy is of group 6, which neither map names.
        Tables["LandMarkData"] = """
            Id,GroupId,Rate,PrefabsName
            1,5,1,Wreck
            2,5,1,Wreck
            3,6,1,Buoy
            """;
        Tables["enemydatalist.json"] = """["EnemyData01"]""";
        // Dart and Burr call each other. The skill of Mite brings Husk, and that of Husk another Husk.
        Tables["EnemyData01"] = $"""
            id,Type,model,AICallTime,view_time,AI,skill1
            {Mite},0,Mite,0,0,0,10
            {Dart},0,Dart,0,0,1,0
            {Burr},0,Burr,0,0,2,0
            {Husk},0,Husk,0,0,0,11
            {Crate},4,Crate,0,0,3,0
            {Skua},0,Skua,0,0,0,0
            {Tick},0,Tick,0,0,0,20
            {Rime},0,Rime,0,0,4,0
            """;
        Tables["EnemyAIData"] = $"""
            Id,ActionCode,ActValue
            0,None,0
            1,CreateEnemy,{Burr}
            2,CreateEnemy,{Dart}
            3,ActionSkill,12
            4,WaveCall,7
            """;
        // Tick's skill 20 has two followers by its count. The next one has no count, and the volunteers come after it.
        Tables["SkillData"] = """
            id,function_id,LinkCount,LinkSkill_Id
            10,0,1,11
            11,1,1,10
            12,2,0,0
            20,0,2,21
            21,0,0,22
            22,1,0,0
            """;
        Tables["SkillFunctionData"] = """
            Id,Function,Value1,Type1
            0,None,0,0
            1,CallVolunteer,7,1
            2,CallEnemyGroup,7,1
            """;
        // Both tables have a wave 7 with different ships, which shows where a call was looked up:
        // volunteers bring Husk, and the WaveCall of Rime brings Skua.
        Tables["VolunteerData"] = Script(wave: 7, [Husk]);
        Tables["AICallWaveData"] = Script(wave: 7, [Skua]);
        data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
    }

    // Enemies
    const int Mite = 1;
    const int Dart = 2;
    const int Burr = 3;
    const int Husk = 4;
    const int Crate = 5;
    const int Skua = 6;
    const int Tick = 7;
    const int Rime = 8;

    /// <summary>The cast of a battle in the harbour with these enemies.</summary>
    LoadData CastOf(params int[] enemies)
    {
        Tables["Wave_1"] = Script(wave: 0, enemies);
        return StageCast.Of(data, new COMMON_STAGE_DATA { MapId = 1, WaveTable = "Wave_1.csv" });
    }

    [Fact]
    public void A_battle_has_its_map_and_those_that_its_script_changes_to()
    {
        Tables["Wave_1"] = Script(wave: 0, [Mite]) + "9,,,,,MapChange,2\n";
        var found = StageCast.Of(data, new COMMON_STAGE_DATA { MapId = 1, WaveTable = "Wave_1.csv" });
        Assert.Equal(["Harbour", "Cinder"], found.m_Maps);
    }

    [Fact]
    public void Each_landmark_of_the_map_is_found_once() => Assert.Equal(["Wreck"], CastOf(Mite).m_LandObjs);

    /// <summary>
    /// Mite's skill 10 links to 11, which calls the volunteers of wave 7, here Husk. Husk's skill
    /// 11 links back to 10, and Dart and Burr name each other, so the search has to end on loops.
    /// Whoever is called stands right behind its caller.
    /// </summary>
    [Fact]
    public void Enemies_bring_whom_they_and_their_skills_call() =>
        Assert.Equal(["Mite", "Husk", "Dart", "Burr", "Crate"], CastOf(Mite, Dart, Crate).m_Ships);

    [Fact]
    public void The_first_of_several_linked_skills_tells_how_many_follow() =>
        Assert.Equal(["Tick", "Husk"], CastOf(Tick).m_Ships);

    [Fact]
    public void Enemies_can_call_a_whole_wave() => Assert.Equal(["Rime", "Skua"], CastOf(Rime).m_Ships);

    /// <summary>
    /// Row 0 names the enemy table, row 1 opens the wave, and the calls are numbered from 2. The
    /// text ends with a line break, so a test can append rows.
    /// </summary>
    static string Script(int wave, int[] enemies) =>
        "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index\n0,,EnemyData01.csv,,,,\n"
        + $"1,,,{wave},0,,\n"
        + string.Concat(enemies.Select((enemy, i) => $"{i + 2},,,,,EnemyCall,{enemy}\n"));
}
