using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class StageCastTests : GameTest
{
    [Fact]
    public void A_battle_is_told_all_who_may_come_into_it()
    {
        Tables["MapData"] = """
            Id,Map,ProbeLandMarkCount,ProbeLandMarkGroupId
            1,Harbour,1,5
            2,Cinder,0,5
            """;
        Tables["LandMarkData"] = """
            Id,GroupId,Rate,PrefabsName
            1,5,1,Wreck
            2,5,1,Wreck
            3,6,1,Buoy
            """;
        Tables["enemydatalist.json"] = """["EnemyData01"]""";
        // Dart and Burr call each other. The skill of Mite brings Husk, and that of Husk another Husk.
        Tables["EnemyData01"] = """
            id,Type,model,AICallTime,view_time,AI,skill1
            1,0,Mite,0,0,0,10
            2,0,Dart,0,0,1,0
            3,0,Burr,0,0,2,0
            4,0,Husk,0,0,0,11
            5,4,Crate,0,0,3,0
            6,0,Skua,0,0,0,0
            7,0,Tick,0,0,0,20
            8,0,Rime,0,0,4,0
            """;
        Tables["EnemyAIData"] = """
            Id,ActionCode,ActValue
            0,None,0
            1,CreateEnemy,3
            2,CreateEnemy,2
            3,ActionSkill,12
            4,WaveCall,7
            """;
        Tables["SkillData"] =
            """
                id,function_id,LinkCount,LinkSkill_Id
                10,0,1,11
                11,1,1,10
                12,2,0,0
                """
            // Tick's skill has two followers by its count. The next one has no count, and the volunteers come after it.
            + "20,0,2,21\n21,0,0,22\n22,1,0,0\n";
        Tables["SkillFunctionData"] = """
            Id,Function,Value1,Type1
            0,None,0,0
            1,CallVolunteer,7,1
            2,CallEnemyGroup,7,1
            """;
        Tables["VolunteerData"] = Script("4", wave: 7);
        Tables["AICallWaveData"] = Script("6", wave: 7);
        Tables["Wave_1"] = Script("1", "2", "5") + "9,,,,,MapChange,2\n";
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
        var found = StageCast.Of(data, new COMMON_STAGE_DATA { MapId = 1, WaveTable = "Wave_1.csv" });
        Assert.Equal(["Harbour", "Cinder"], found.m_Maps);
        Assert.Equal(["Wreck"], found.m_LandObjs);
        Assert.Equal(["Mite", "Husk", "Dart", "Burr", "Crate"], found.m_Ships);
        Tables["Wave_2"] = Script("7");
        Assert.Equal(["Tick", "Husk"], StageCast.Of(data, new COMMON_STAGE_DATA { WaveTable = "Wave_2.csv" }).m_Ships);
        Tables["Wave_3"] = Script("8");
        Assert.Equal(["Rime", "Skua"], StageCast.Of(data, new COMMON_STAGE_DATA { WaveTable = "Wave_3.csv" }).m_Ships);
    }

    static string Script(params string[] enemies) => Script(0, enemies);

    static string Script(string enemy, int wave) => Script(wave, [enemy]);

    static string Script(int wave, string[] enemies) =>
        "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index\n0,,EnemyData01.csv,,,,\n"
        + $"1,,,{wave},0,,\n"
        + string.Concat(enemies.Select((enemy, i) => $"{i + 2},,,,,EnemyCall,{enemy}\n"));
}
