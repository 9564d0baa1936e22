/*
 * Checks what the loaders make of tables given as text. Each test first stores its text in Tables
 * under the name of the table and then calls Load, which has to come second because it reads that
 * text. The results are checked through the look-up methods or directly in m_Dic.
 */
namespace Vimra.Game.Tests;

/// <summary>Tables of the sounds of ships, hits and shots.</summary>
public sealed class SoundTableTests : TableTest
{
    /// <summary>Reads the sounds of hits by beams: for all ships, and others for the Tern.</summary>
    HIT_SOUND_DATA_LIST LoadHits()
    {
        // Two headers contain spaces and must still be found. The ship 0 stands for all ships, as
        // does the empty cell in the row below, whose nines never come out because the first row
        // for a ship and projectile wins.
        Tables["HitSounData"] = """
            UserHit_Shield,UserHit_ Durability,EnemyHit_Shield,EnemyHit_Durability,Desc, ShipModel ,ProjectileModel
            1,2,3,4,all,0,beam
            9,9,9,9,again,,beam
            5,6,7,8,one,Tern,beam
            """;
        return Load<HIT_SOUND_DATA_LIST>();
    }

    [Theory]
    [InlineData("Tern", true, 5)]
    [InlineData("Tern", false, 6)]
    [InlineData("Adze", true, 1)]
    [InlineData("", false, 2)]
    public void A_hit_on_the_player_sounds_by_the_ship_and_its_shield(string ship, bool hasShield, int sound) =>
        Assert.Equal(sound, LoadHits().GetUserHitSound(ship, "beam", hasShield));

    [Theory]
    [InlineData("Tern", true, 7)]
    [InlineData("Tern", false, 8)]
    [InlineData("Adze", true, 3)]
    [InlineData("", false, 4)]
    public void A_hit_on_an_enemy_sounds_by_who_has_fired(string ship, bool hasShield, int sound) =>
        Assert.Equal(sound, LoadHits().GetEnemyHitSound(ship, "beam", hasShield));

    [Fact]
    public void A_hit_by_something_that_no_table_knows_is_silent()
    {
        // An unknown projectile gives -1 even for a ship that has its own row.
        Assert.Equal(-1, LoadHits().GetUserHitSound("Tern", "tail", true));
        Assert.Equal(-1, LoadHits().GetEnemyHitSound("Tern", "tail", true));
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
        var table = Load<ATTACK_SOUND_DATA_LIST>();
        Assert.Equal(["Tern", "Adze"], table.m_Dic.Keys);
        // The second Tern row is dropped as a whole: beam stays 1, and its 3 for Novadart isn't
        // added either. Empty cells make no entry, and the blank line is skipped.
        Assert.Equal(new() { ["beam"] = 1 }, table.m_Dic["Tern"]);
        Assert.Equal(new() { ["Novadart"] = 4 }, table.m_Dic["Adze"]);
    }

    [Fact]
    public void Of_two_sounds_for_the_same_scene_the_first_one_counts()
    {
        Tables["SceneSoundData"] = """
            Desc,ShipModel,ScenePrefabId,SoundId
            ,Tern,1,10
            ,Tern,2,20
            ,Tern,2,30
            """;
        // Here rows of one ship are joined scene by scene, so scene 2 is added and only its second
        // sound, 30, is dropped.
        Assert.Equal(new() { [1] = 10, [2] = 20 }, Load<SCNEN_SOUND_DATA_LIST>().m_Dic["Tern"]);
    }

    [Fact]
    public void Common_scenes_have_sounds_for_each_ship()
    {
        Tables["CommonSceneSoundData"] = """
            ShipModel,ScoutSend,Arcwing_loop
            Tern,1,2
            ,3,4
            """;
        // The row without a ship is left out, so a single entry remains.
        var (ship, sounds) = Assert.Single(Load<COMMON_SCENE_SOUND_DATA_LIST>().m_Dic);
        Assert.Equal("Tern", ship);
        Assert.Equal(1, sounds.ScoutSend);
        Assert.Equal(2, sounds.Arcwing_loop);
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("0", 1)]
    [InlineData("3", 3)]
    [InlineData("-1", -1)]
    public void Only_an_empty_cell_lets_music_cross_over(string cell, int loops)
    {
        // The value comes from LoopCount, and the 7 under is_Loop must be ignored. An empty cell
        // gives 0, while a written 0 becomes 1, which keeps the two apart.
        Tables["SoundData"] = $"Id,LoopCount,is_Loop\n1,{cell},7\n";
        Assert.Equal(loops, Load<SOUND_DATA_LIST>().m_Dic[1].is_Loop);
    }
}
