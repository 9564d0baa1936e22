using System.Text;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public class BattleTableTests : TableTest
{
    [Fact]
    public void Enemies_come_from_the_listed_files_with_their_rules()
    {
        Tables["enemydatalist.json"] =
            """["Assets/x/EnemyData01.csv", "Assets/x/EnemyData02.csv", "Assets/x/EnemyData01b.csv"]""";
        Tables["EnemyAIData"] =
            "Id,ConditionCode_1,Value_1,ActionCode,ActValue,AIGroupId\n"
            + "5,MyHPCheckUp ,3_20_9,CreateEnemy,12_500,2\n6,,,SelfDeath,,2\n7,Rate,9,None,,3";
        Tables["EnemyData01"] =
            "id,hp,power,size,AICallTime,view_time,AI,AIGroup,look_type,ItemDropGroup,is_target,Desc\n"
            + "7,0,25,1500,1500,2000,1_2,2,3_5,0,1,x\n"
            + "8,30,,,,,1_2,9,,4_5,0,x\n"
            + "8,99\n9";
        Tables["EnemyData01b"] = "id,hp\n1,1";
        var data = new Node("registry").Add<PLAY_DATA>();
        data.dataEnemyAI.Init();
        data.dataEnemy.Init(data.dataEnemyAI);

        var rule = data.dataEnemyAI.dic[5];
        Assert.Equal((3, 20, 12, 500), (rule.Value[0], rule.Value2[0], rule.ActValue, rule.ActValue2));
        Assert.Equal(ENEMY_AI_DATA_LIST.CONDITION.MyHPCheckUp, rule.ConditionCode[0]);
        Assert.Equal(["EnemyData01.csv"], data.dataEnemy.listKey);
        var enemies = data.dataEnemy.dicData["EnemyData01.csv"];
        Assert.Equal([7, 8, 9], enemies.Keys);
        var first = enemies[7];
        Assert.Equal(
            (1, 1, 2.5f, 1.5f, 1.5f, 2f),
            (first.hp, first.hpmax, first.power, first.size, first.AICallTime, first.view_time)
        );
        Assert.Equal([5, 6], first.AI);
        Assert.Equal((3, true, AIR_DATA.PLAYER_TYPE.Enemy), (first.look_type, first.is_target, first.type));
        Assert.Empty(first.ItemDropGroup);
        Assert.Equal((30, 1f), (enemies[8].hp, enemies[8].size));
        Assert.Equal([1, 2], enemies[8].AI);
        Assert.Equal([0], enemies[9].AI);

        // An editor's text replaces the file; a text that is no such file changes nothing.
        data.dataEnemy.Load("EnemyData01.csv", "id,AICallTime,view_time\r\n3,1,1", data.dataEnemyAI);
        data.dataEnemy.Load("EnemyData01.csv", "id\n4", data.dataEnemyAI);
        Assert.Equal([3], data.dataEnemy.dicData["EnemyData01.csv"].Keys);
    }

    const string Waves = """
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

    [Fact]
    public void A_wave_file_is_a_script()
    {
        Tables["Wave01"] = Waves;
        var enemies = new ENEMY_DATA_LIST { listKey = ["EnemyData01.csv"] };
        var stage = new WAVE_DATA_LIST().BundleModeInit(enemies, "Wave01.csv")!;
        Assert.Equal(
            ("Wave01.csv", "First flight", "EnemyData01.csv", 2),
            (stage.file_name, stage.name, stage.enemy_data, stage.battle_wave_count)
        );
        Assert.Equal([4, 2, -1], stage.wave_index);
        Assert.Equal([4, 2], stage.wave.Select(it => it.wave_index));
        Assert.Equal((1, 2), (stage.wave_index_to_listpos[2], stage.wave_index_to_listpos[-1]));
        Assert.Equal(ACT_TYPE.BattleEnd, stage.succese_wave!.enemys.Single().act_type);
        Assert.Equal(3, stage.wave[0].wave_wait_time);
        Assert.Equal([4, 7], stage.wave[0].enemys.Select(it => it.id));
        var row = stage.wave[0].enemys[0];
        Assert.Equal(
            (101, 0.5f, -40f, SHOW_ENEMY_DATA.STYPE.Power),
            (row.enemy_index, row.enemy_show_delay, row.enemy_dir_x, row.Stype)
        );
        Assert.Equal([2101, 2102], row.item_id);
        Assert.Equal([50, 25], row.item_rate);
        Assert.Equal((7, 3), (stage.wave[0].enemys[1].Wave_Shift, stage.wave[0].enemys[1].enemy_index));
        Assert.Equal(
            (ACT_TYPE.EnemyCall, 102),
            (stage.wave[1].enemys[0].act_type, stage.wave[1].enemys[0].enemy_index)
        );
        Assert.Equal(1.0005f, stage.wave[1].wave_wait_time);
        Assert.Equal(4, stage.m_IdToWaveIndex[7]);
    }

    [Fact]
    public void A_script_without_its_enemies_says_so()
    {
        Tables["Wave01"] = Waves;
        Tables["NoWave"] = "id,name\n1,x";
        var reader = new WAVE_DATA_LIST();
        var stage = reader.BundleModeInit(new ENEMY_DATA_LIST(), "Wave01.csv")!;
        Assert.Equal((1, 0), (stage.error_code, stage.wave.Count));
        Assert.Null(reader.BundleModeInit(null, "NoWave.csv"));
        Assert.Null(reader.BundleModeInit(null, "Missing.csv"));
    }

    const string Paths = """
        5,Loop,P:1_2.5_-3|S:50|T:-0.003|VC:0_90_0|LC:1|VL:1_2_3|VT:1|TL:250,P:4_5_6
        12,dive in
        7,turn,P:0_0_0|RT:300|AN:Roll|EC:2|S:150|T:1.25|Z:0.5|CZ:-20|MM:40|AT:1|SK:104
        """;

    [Theory]
    [InlineData(Paths)]
    [InlineData(
        "0,a remark\n3,a,T:2,P:0_0_0|NEW:5|T:x,P:7,P:1_1_1|EG|AN\nnonsense\n3,second of its number,P:1_1_1\n4,b\n"
    )]
    public void Paths_go_back_into_their_file_unchanged(string text)
    {
        var paths = new MOVE_POINT_DATA();
        paths.Parse(text);
        Assert.Equal(text, paths.Print());
    }

    [Fact]
    public void A_path_that_has_been_changed_is_read_again_as_it_was_saved()
    {
        int[] flags =
        [
            MOVE_POINT_DATA.IS_ROT_LOCK,
            MOVE_POINT_DATA.IS_CONTROL_LOCK,
            MOVE_POINT_DATA.IS_END_GAME,
            MOVE_POINT_DATA.IS_END_MOVE,
            MOVE_POINT_DATA.VEC_LOOK_TYPE,
        ];
        int[] numbers =
        [
            MOVE_POINT_DATA.ROT_TYPE,
            MOVE_POINT_DATA.CALL,
            MOVE_POINT_DATA.MOVE_MAX,
            MOVE_POINT_DATA.MOVE_MAX_CAM,
            MOVE_POINT_DATA.MOVE_ATK,
            MOVE_POINT_DATA.MOVE_SK,
        ];
        var paths = new MOVE_POINT_DATA();
        paths.Parse(Paths);
        var point = paths.dic[5].data[1];
        (point.vec, point.speed, point.ani) = (new(-0.25f, 1000, 12.5f), 0.75f, "Roll");
        for (int key = 0; key <= MOVE_POINT_DATA.TIME_LOOK; key++)
            paths.SetValue(
                point,
                key,
                flags.Contains(key) ? 1
                    : numbers.Contains(key) ? 100 + key
                    : 0.25f - key
            );
        paths.dic[7].data.Insert(0, new POINT { vec = new(7, 8, 9) });
        paths.dic.Remove(12);

        var read = new MOVE_POINT_DATA();
        read.Parse(paths.Print());
        Assert.Equal([5, 7], read.dic.Keys);
        Assert.Equal([new(7, 8, 9), default], read.dic[7].data.Select(static it => it.vec));
        var same = read.dic[5].data[1];
        Assert.Equal((point.vec, point.speed, point.ani), (same.vec, same.speed, same.ani));
        Assert.Equal(point.dicData.OrderBy(static it => it.Key), same.dicData.OrderBy(static it => it.Key));
    }

    [Fact]
    public void Paths_that_could_not_be_read_are_not_lost()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        string file = Path.Combine(folder, "MoveData.csv");
        File.WriteAllText(file, Paths);
        var paths = new MOVE_POINT_DATA();
        paths.dic.Add(1, new POINT_DATA { desc = "new" });
        Assert.True(paths.Save(folder));
        Assert.Equal(("1,new", Paths), (File.ReadAllText(file), File.ReadAllText(file + ".old")));
        // From here on the file is one that the game has written itself.
        paths.Parse(File.ReadAllText(file));
        Assert.True(paths.Save(folder));
        Assert.Equal(Paths, File.ReadAllText(file + ".old"));
        // Spreadsheets mark their files, and need that mark.
        File.WriteAllText(file, Paths, Encoding.UTF8);
        Assert.True(paths.Save(folder));
        Assert.Equal([.. Encoding.UTF8.Preamble, .. "1,new"u8], File.ReadAllBytes(file));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Points_are_read_and_changed_by_their_keys()
    {
        var paths = new MOVE_POINT_DATA();
        paths.Parse(Paths + "\n8,,P:1_2,S:50,P:1_2_3|S:0|EG:0");
        var first = paths.dic[5].data[0];
        Assert.Equal((new(1, 2.5f, -3), 0.5f), (first.vec, first.speed));
        Assert.Equal(
            (90, 1, 0),
            (
                paths.GetValueInt(5, 0, 3),
                paths.GetValueInt(5, 0, MOVE_POINT_DATA.IS_CONTROL_LOCK),
                paths.GetValueInt(5, 9, 3)
            )
        );
        Assert.Equal(
            (1, 1f, 1f),
            (paths.dic[8].data.Count, paths.dic[8].data[0].speed, paths.GetValue(8, 0, MOVE_POINT_DATA.IS_END_GAME))
        );
        paths.SetValue(first, MOVE_POINT_DATA.TIME_LOOK, 0);
        paths.dic[12].desc = "in, and\nout";
        first.speed = 0.004f;
        Assert.DoesNotContain("TL:", paths.Print());
        Assert.Contains("\n12,in  and out\n", paths.Print());
        Assert.Contains("|S:1|", paths.Print());
    }

    [Theory]
    [InlineData("id,Cost,Extra\r\n1,5,x,beyond\r\n2\r\n")]
    [InlineData("id\n1\n\n,,\n3")]
    [InlineData(Waves)]
    public void A_sheet_goes_back_into_its_file_unchanged(string text) =>
        Assert.Equal(text, new TableSheet("\uFEFF" + text).ToString());

    sealed class Boss : IBossWeaponOwner
    {
        public Dictionary<int, List<EnemyAIBossWeapon>> dicBossWeapon { get; } = [];
        public int loop_point_start { get; set; } = -1;
        public int loop_point_end { get; set; } = -1;
        public Boss? Other;
        public int Point;

        public double GetTime() => 10;

        public bool ChangePoint(int value)
        {
            Point = value;
            return true;
        }

        public IBossWeaponOwner? FindInBattle(int id) => id == 77 ? Other : null;
    }

    [Fact]
    public void A_boss_is_armed_phase_by_phase()
    {
        Tables["BossWeaponData"] =
            "PhaseIndex,SubIndex,Skill,FireCondition,Type1,Value1,Type2,Value2,Type3,Value3,Delay\n"
            + "1,1,501,None,,,,,,,500\n"
            + "1,2,502,FireCheck,EnemyID,77,PhaseIndex,4,SubIndex,1,2000\n"
            + "1,0,,LoopPointSet,PointStart,3,PointEnd,6\n"
            + "2,1,503,FireCheck,EnemyID,78,PhaseIndex,4,SubIndex,1,0\n"
            + "3,0,,LoopPointDelete\n"
            + "4,1,504,None,,,,,,,10000";
        var weapons = new BOSS_WEAPON_DATA_LIST();
        weapons.Init();
        var other = new Boss();
        weapons.AddBossWeapon(other, 4);
        var boss = new Boss { Other = other };
        weapons.AddBossWeapon(boss, 1);
        weapons.AddBossWeapon(boss, 1);
        Assert.Equal([(501, 10.5f), (502, 22f)], boss.dicBossWeapon[1].Select(it => (it.skill, it.time)));
        Assert.Equal((2, 5), (boss.loop_point_start, boss.loop_point_end));
        weapons.AddBossWeapon(boss, 2);
        weapons.AddBossWeapon(boss, 3);
        weapons.AddBossWeapon(boss, 99);
        Assert.Equal([1], boss.dicBossWeapon.Keys);
        Assert.Equal((6, -1), (boss.Point, boss.loop_point_end));
    }

    [Fact]
    public void A_new_battle_starts_from_the_row()
    {
        var body = new FIELD_SHIP_AIR_DATA();
        foreach (var field in typeof(FIELD_SHIP_AIR_DATA).GetFields())
            if (field.FieldType == typeof(float))
                field.SetValue(body, 5f);
        body.m_ChangeSkillMax = 3;
        body.CopyToAirData(new ENEMY_DATA { id = 4, hpmax = 20 });
        Assert.Equal((4, 20f, 3, AIR_DATA.PLAYER_TYPE.Enemy), (body.id, body.hpmax, body.m_ChangeSkillMax, body.type));
        var left = typeof(FIELD_SHIP_AIR_DATA)
            .GetFields()
            .Where(it => Equals(it.GetValue(body), 5f))
            .Select(it => it.Name);
        Assert.Equal(["add_aim_length", "add_aim_length_skill1"], left);
    }

    [Fact]
    public void A_new_battle_takes_every_value_of_the_row()
    {
        var row = new AIR_DATA();
        foreach (var field in typeof(AIR_DATA).GetFields())
            field.SetValue(
                row,
                field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, 1) : Convert.ChangeType(1, field.FieldType)
            );
        var body = new FIELD_SHIP_AIR_DATA();
        body.CopyToAirData(row);
        var left = typeof(AIR_DATA).GetFields().Where(it => !Equals(it.GetValue(row), it.GetValue(body)));
        // Skills set these two, which no row has.
        Assert.Equal(["add_aim_length", "add_aim_length_skill1"], left.Select(it => it.Name));
    }

    [Fact]
    public void Skills_are_told_apart_by_the_models_of_their_bullets()
    {
        Tables["SkillData"] = "id,model,delay,AttackPoint_Xaxis\n1,beam_red,150,0\n2,0\n3,Beam";
        var skills = Load<SKILL_DATA_LIST>().dic.Values;
        Assert.Equal([1, 0, 0], skills.Select(it => it.bullet_type));
        Assert.Equal([true, false, false], skills.Select(it => it.IsAttackPoint_Xaxis));
    }

    [Fact]
    public void Functions_of_skills_have_a_value_for_each_type()
    {
        Tables["SkillFunctionData"] =
            "Id,Function,is_Skill1,LastSPTime,Type1,Type2,Type3,Value1,Value2,Value3\n1,HPRepair,1,-1,Area,,Speed,5,6,7\n2,None,0,2000,Area";
        var functions = Load<SKILLFUNCTION_DATA_LIST>().dic;
        Assert.Equal(3, functions[1].Types.Length);
        Assert.Equal([5, 6, 7], functions[1].Values);
        Assert.Equal([0], functions[2].Values);
        Assert.Equal([false, true, false], functions[1].is_Skill);
        Assert.Equal(-1, functions[1].GetLastSPTime(new AIR_DATA(), 1));
    }

    [Fact]
    public void Sounds_are_played_once_unless_told_otherwise()
    {
        Tables["SoundData"] = "Id,SoundName,LoopCount\n0,none\n1,a,0\n2,b,-1";
        Assert.Equal([(1, 1), (2, -1)], Load<SOUND_DATA_LIST>().m_Dic.Values.Select(it => (it.Id, it.is_Loop)));
    }

    [Fact]
    public void Only_lines_that_end_by_themselves_stop_the_battle()
    {
        Tables["SpeechData"] = "Id,LifeTime,Is_GamePause\n1,0,1\n2,3000,1";
        Assert.Equal([false, true], Load<SPEECH_DATA_LIST>().dic.Values.Select(it => it.IsGamePause));
    }

    [Fact]
    public void Landmarks_divide_the_chances_of_their_group()
    {
        Tables["LandMarkData"] = "Id,GroupId,Rate,Size\n1,1,10,150\n2,1,20\n3,2,5\n4,1,70";
        var group = Load<LANDMARK_DATA_LIST>().dicList[1];
        Assert.Equal([(0, 10), (10, 30), (30, 100)], group.Select(it => (it.BeforRate, it.Rate)));
    }

    [Fact]
    public void Numbers_over_ships_have_one_look_for_each_event()
    {
        Tables["DamageFontData"] = "TargetType,EventKey,Color_R\n1,Hit,255\n0,Hit,0\n1,Hit,9\n0,,1";
        var looks = Load<DAMAGE_FONT_DATA_LIST>();
        Assert.Single(looks.m_PlayerDic);
        Assert.Equal(new Color(1, 0, 0), looks.m_EnemyDic["Hit"].Col);
    }

    [Fact]
    public void Settings_of_epic_scenes_are_numbers_or_points()
    {
        Tables["WaveEpicEventData"] =
            "Id,Type,Type01,Value01,Type02,Value02\n1,EPIC01_DARK02,PlayTime,3_4,EnemyMoveSize,a|1|2|3_b|4";
        var scene = Load<WAVE_EPIC_EVENT_DATA_LIST>().dic[1];
        Assert.Equal(WAVE_EPIC_EVENT_DATA.TYPE.EnemyMoveSize, scene.arrType[1]);
        Assert.Equal([3, 4], scene.dicValue[0]);
        Assert.Equal([new(1, 2, 3), new(4, 0, 0)], scene.dicVec[1]);
    }

    [Fact]
    public void Buffs_have_a_divisor_for_each_of_their_two_values()
    {
        Tables["SkillUpgradeCodeValueData"] =
            "SkillUpgradeCode,BuffCode,Dividing_value\nAdd_Buff_Value1,DamageUpPer,10\nAdd_Buff_Value2,DamageUpPer,100\nAdd_Buff_Value1,0,7";
        var divisors = Load<SKILL_UPGRADE_CODE_DATA_LIST>().m_DicBuffValus;
        Assert.Equal([10, 100], divisors[BUFF_DATA_LIST.BUFF_CODE.DamageUpPer]);
    }
}
