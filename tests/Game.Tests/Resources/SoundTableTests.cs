namespace Vimra.Game.Tests;

public class SoundTableTests : GameTest
{
    [Theory]
    [InlineData("Tern", "beam", true, 5, 7)]
    [InlineData("Tern", "beam", false, 6, 8)]
    [InlineData("Adze", "beam", true, 1, 3)]
    [InlineData("", "beam", false, 2, 4)]
    [InlineData("Tern", "tail", true, -1, -1)]
    public void Hits_sound_by_ship_or_else_by_what_hits(string ship, string bullet, bool shield, int user, int enemy)
    {
        Tables["HitSounData"] = """
            UserHit_Shield,UserHit_ Durability,EnemyHit_Shield,EnemyHit_Durability,Desc, ShipModel ,ProjectileModel
            1,2,3,4,all,0,beam
            9,9,9,9,again,,beam
            5,6,7,8,one,Tern,beam
            """;
        var table = new HIT_SOUND_DATA_LIST();
        table.Init();
        Assert.Equal(user, table.GetUserHitSound(ship, bullet, shield));
        Assert.Equal(enemy, table.GetEnemyHitSound(ship, bullet, shield));
    }

    [Fact]
    public void Every_column_of_the_attack_table_is_a_kind_of_bullet()
    {
        Tables["AttackSoundData"] = """
            Desc,Model,beam,Novadart
            x,Tern,1,

            y,Tern,2,3
            z,Adze,,4
            """;
        var table = new ATTACK_SOUND_DATA_LIST();
        table.Init();
        Assert.Equal(["Tern", "Adze"], table.m_Dic.Keys);
        Assert.Equal(new() { ["beam"] = 1 }, table.m_Dic["Tern"]);
        Assert.Equal(new() { ["Novadart"] = 4 }, table.m_Dic["Adze"]);
    }

    [Fact]
    public void Ships_have_sounds_for_scenes_and_intros()
    {
        Tables["SceneSoundData"] = """
            Desc,ShipModel,ScenePrefabId,SoundId
            ,Tern,1,10
            ,Tern,2,20
            ,Tern,2,30
            """;
        Tables["CommonSceneSoundData"] = """
            ShipModel,ScoutSend,Arcwing_loop
            Tern,1,2
            ,3,4
            """;
        var scenes = new SCNEN_SOUND_DATA_LIST();
        scenes.Init();
        Assert.Equal(new() { [1] = 10, [2] = 20 }, scenes.m_Dic["Tern"]);
        var common = new COMMON_SCENE_SOUND_DATA_LIST();
        common.Init();
        Assert.Equal(1, common.m_Dic["Tern"].ScoutSend);
        Assert.Equal(2, common.m_Dic["Tern"].Arcwing_loop);
        Assert.Single(common.m_Dic);
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("0", 1)]
    [InlineData("3", 3)]
    [InlineData("-1", -1)]
    public void Only_an_empty_cell_lets_music_cross_over(string cell, int loops)
    {
        Tables["SoundData"] = $"Id,LoopCount,is_Loop\n1,{cell},7\n";
        var table = new SOUND_DATA_LIST();
        table.Init();
        Assert.Equal(loops, table.m_Dic[1].is_Loop);
    }
}
