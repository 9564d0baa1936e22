/*
 * Checks which sounds a SoundAnimatorEvent starts, which it ends when stopped or hidden, and how
 * it silences and restores the music. Each test calls the methods that a clip would call, lets
 * time pass with Hear, and counts the audio objects still shown through Playing.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Sounds that the clips of a scene play and end.</summary>
public sealed class SoundAnimatorEventTests : SoundGameTest
{
    readonly SoundAnimatorEvent scene;

    // A blast of ten seconds, a hum that goes on for ever, and a number that no sound has.
    const int Blast = 1;
    const int Hum = 2;
    const int Missing = 99;

    public SoundAnimatorEventTests()
    {
        scene = new Node("scene").Add<SoundAnimatorEvent>();
        AddSound("SE_Blast_Big", 10, 0.5f);
        AddSound("SE_Hum", 0.5f, 0.25f);
        SetSounds(
            $"""
            Id,SoundName,LoopCount,SoundMaxDistant,RandomCount
            {Blast},SE_Blast_Big,0,100,
            {Hum},SE_Hum,-1,100,
            """
        );
    }

    [Fact]
    public void Only_sounds_in_the_world_that_go_on_for_ever_end_with_the_scene()
    {
        scene.SoundPlay3D(Blast);
        scene.SoundPlay3D(Hum);
        scene.SoundPlay2D(Blast);
        Assert.Equal(3, Playing);
        // Three sounds play, and one is left. The 0.4 seconds are far too short for a blast of ten
        // seconds to run out, so the others were ended by hiding the scene.
        scene.SetActive(false);
        Hear(0.4f);
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void A_scene_ends_its_own_sounds_and_not_those_that_came_after_them()
    {
        scene.LoopSoundPlay2D(Blast);
        scene.SoundPlay2D(Blast);
        // After 10.5 seconds the single blast is over and the looped one goes on. The UI then
        // plays the same number: the first StopSound ends the scene's loop, and neither the second
        // nor the hiding may touch the UI's sound.
        Hear(10.5f);
        Assert.Equal(1, Playing);
        Sounds.UIPlayShotSound(default, Blast, 1);
        scene.StopSound(Blast);
        scene.StopSound(Blast);
        Assert.Equal(1, Playing);
        scene.SetActive(false);
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void One_sound_of_a_number_is_stopped_at_a_time()
    {
        scene.SoundPlay2D(Blast);
        scene.SoundPlay2D(Blast);
        scene.StopSound(Blast);
        Assert.Equal(1, Playing);
        scene.StopSound(Hum);
        Assert.Equal(1, Playing);
    }

    [Theory]
    [InlineData(0.7f)]
    [InlineData(0)] // the player switches it off meanwhile
    public void The_music_comes_back_as_the_player_wants_it_when_a_scene_has_silenced_it(float chosen)
    {
        PLAY_DATA.ins.InitOption();
        // The music volume is static, so it is set from fresh options first, lest an earlier
        // test's value remain.
        UIOption.SetVolumes();
        // Row 0 is no sound, so the music goes on.
        scene.SoundCutScenePlay(0);
        Assert.Equal(1, SoundManager.m_BGMVal);
        scene.SoundCutScenePlay(Blast);
        scene.SoundCutScenePlay(Missing);
        Assert.Equal(0, SoundManager.m_BGMVal);
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.SOUND_BACKGROUND_VOLUME] = chosen;
        // The argument is a share of the player's volume: 1 gives back the chosen 0.7 and not full
        // volume. Hiding the scene restores it as well.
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
        // Places are counted from 0, so this one is missing.
        scene.SetPosSoundPlay3D(1);
        // The place has to be set beforehand, as this call plays at the one last set.
        scene.PosTranSoundPlay3D(Blast);
        Assert.Equal(0, Playing);
        scene.SetPosSoundPlay3D(0);
        scene.PosTranSoundPlay3D(Blast);
        Assert.Equal(1, Playing);
    }

    static int Playing => Scenes.Kept.Nodes.SelectMany(it => it.GetAllBelow<AudioObject>()).Count(it => it.IsShown);
}
