using Vimra.Engine;

namespace Vimra.Game.Tests;

public class SoundAnimatorEventTests : SoundGameTest
{
    readonly SoundAnimatorEvent scene;

    public SoundAnimatorEventTests()
    {
        scene = new Node("scene").Add<SoundAnimatorEvent>();
        AddSound("SE_Blast_Big", 10, 0.5f);
        AddSound("SE_Hum", 0.5f, 0.25f);
        SetSounds(
            """
            Id,SoundName,LoopCount,SoundMaxDistant,RandomCount
            1,SE_Blast_Big,0,100,
            2,SE_Hum,-1,100,
            """
        );
    }

    [Fact]
    public void Only_sounds_in_the_world_that_go_on_for_ever_end_with_the_scene()
    {
        scene.SoundPlay3D(1);
        scene.SoundPlay3D(2);
        scene.SoundPlay2D(1);
        Assert.Equal(3, Playing);
        scene.SetActive(false);
        Hear(0.4f);
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void A_scene_ends_its_own_sounds_and_not_those_that_came_after_them()
    {
        scene.LoopSoundPlay2D(1);
        scene.SoundPlay2D(1);
        Hear(10.5f);
        Assert.Equal(1, Playing);
        Sounds.UIPlayShotSound(default, 1, 1);
        scene.StopSound(1);
        scene.StopSound(1);
        Assert.Equal(1, Playing);
        scene.SetActive(false);
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void One_sound_of_a_number_is_stopped_at_a_time()
    {
        scene.SoundPlay2D(1);
        scene.SoundPlay2D(1);
        scene.StopSound(1);
        Assert.Equal(1, Playing);
        scene.StopSound(2);
        Assert.Equal(1, Playing);
    }

    [Theory]
    [InlineData(0.7f)]
    [InlineData(0)] // the player switches it off meanwhile
    public void The_music_comes_back_as_the_player_wants_it_when_a_scene_has_silenced_it(float chosen)
    {
        PLAY_DATA.ins.InitOption();
        UIOption.SetVolumes();
        scene.SoundCutScenePlay(0);
        Assert.Equal(1, SoundManager.m_BGMVal);
        scene.SoundCutScenePlay(1);
        scene.SoundCutScenePlay(99);
        Assert.Equal(0, SoundManager.m_BGMVal);
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.SOUND_BACKGROUND_VOLUME] = chosen;
        scene.SetBGMVolume(1);
        Assert.Equal(chosen, SoundManager.m_BGMVal);
        scene.SetBGMVolume(0);
        scene.SetActive(false);
        Assert.Equal(chosen, SoundManager.m_BGMVal);
    }

    [Fact]
    public void A_place_that_is_not_there_is_silent()
    {
        scene.m_Trans = [new Node("place")];
        scene.SetPosSoundPlay3D(1);
        scene.PosTranSoundPlay3D(1);
        Assert.Equal(0, Playing);
        scene.SetPosSoundPlay3D(0);
        scene.PosTranSoundPlay3D(1);
        Assert.Equal(1, Playing);
    }

    static int Playing => Scenes.Kept.Nodes.SelectMany(it => it.GetAllBelow<AudioObject>()).Count(it => it.IsShown);
}
