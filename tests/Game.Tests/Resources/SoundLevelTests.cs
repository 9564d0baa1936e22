/*
 * Checks how loud sounds come out, mostly by the last sample that Hear returns, and otherwise by
 * the levels in SoundManager or the volume of a source. Levels count squared: a clip of height 0.5
 * at level 0.5 gives 0.5 × 0.5² = 0.125. The levels come from the setters, from the options in
 * dicOption or from Preferences, depending on the test.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The loudness of sounds, and the levels that the player chooses.</summary>
public sealed class SoundLevelTests : EffectSoundTest
{
    [Fact]
    public void No_file_plays_louder_than_it_is()
    {
        // A volume of 5 would push the samples to the limit of 1. The expected 0.5 shows that the
        // volume is held at 1.
        Play(Blast, volume: 5);
        Assert.Equal(0.5f, Hear(0.25f), 2);
    }

    [Fact]
    public void The_level_of_the_places_sounds_reaches_those_that_already_play()
    {
        Play(Hum, ambient: true)!.m_AudioSource.InSpace = 0;
        // The level of effects is a different one, so the ambient sound keeps its 0.5.
        Sounds.SetSoundVolume(0);
        Assert.Equal(0.5f, Hear(0.25f), 2);
        Sounds.SetAmbientSoundVolume(0.5f);
        Assert.Equal(0.125f, Hear(0.25f), 2);
    }

    [Fact]
    public void All_sounds_fade_out_and_return_to_the_levels_of_the_options()
    {
        Play(Hum, ambient: true)!.m_AudioSource.InSpace = 0;
        Sounds.AllSoundFadeOut(0.5f);
        Hear(0.5f);
        Assert.Equal(0, Hear(0.0625f));
        // The options change while all is silent, so the fade has to read them when it brings the
        // sounds back. They name no level for effects or music, which therefore stay at 0.
        PLAY_DATA.ins.dicOption = new()
        {
            [PLAY_DATA.OP_KEY.IS_SOUND_AMBIENT_VOLUME] = 1,
            [PLAY_DATA.OP_KEY.SOUND_AMBIENT_VOLUME] = 0.5f,
        };
        Sounds.AllSoundFadeIn(0.5f);
        Hear(0.5f);
        Assert.Equal(0.125f, Hear(0.0625f), 2);
        Assert.Equal(0f, SoundManager.m_SoundVal);
        Assert.Equal(0f, SoundManager.m_BGMVal);
    }

    [Fact]
    public void A_sound_that_began_in_silence_is_heard_once_the_player_wants_it()
    {
        Sounds.SetSoundVolume(0);
        Play(Hum)!.m_AudioSource.InSpace = 0;
        Assert.Equal(0, Hear(0.25f));
        Sounds.SetSoundVolume(1);
        Assert.Equal(0.5f, Hear(0.25f), 2);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_music_sinks_only_under_a_sound_that_is_heard(float level, bool sinks)
    {
        Sounds.SetSoundVolume(level);
        Play(HumAboveMusic);
        Hear(0.25f);
        Assert.Equal(sinks, Sounds.m_BGMPlayer.m_Val < 1);
    }

    [Fact]
    public void Sounds_that_a_battle_has_faded_out_return_in_the_next_scene()
    {
        PLAY_DATA.ins.dicOption = new()
        {
            [PLAY_DATA.OP_KEY.IS_SOUND_EFFECT_VOLUME] = 1,
            [PLAY_DATA.OP_KEY.SOUND_EFFECT_VOLUME] = 0.5f,
        };
        Sounds.AllSoundFadeOut(1);
        Hear(0.25f);
        // The scene changes while the sounds still fade.
        Sounds.ClearAudioObject();
        // Longer than the rest of the fade, so a fade that still ran would have pulled the level
        // down by now.
        Hear(1);
        Assert.Equal(0.5f, SoundManager.m_SoundVal);
    }

    [Fact]
    public void At_half_the_players_level_a_sound_is_a_quarter_as_strong()
    {
        Sounds.SetSoundVolume(0.5f);
        Sounds.UIPlaySound(1);
        Assert.Equal(0.125f, Hear(0.25f), 2);
        Sounds.StopUISound();
        Hear(0.0625f);
        Assert.Equal(0, Hear(0.0625f));
    }

    [Fact]
    public void A_crowd_is_no_louder_than_a_few_and_drowns_no_warning()
    {
        foreach (string name in (string[])["SE_Shot_Enemy", "SE_Wall", "SE_Hit_Hull"])
            AddSound(name, 0.1f, 0.5f);
        float Loudness(string name) =>
            Sounds.PlayShotSound(name, default, 5, 0, 100, owner, false).OrNull()!.m_AudioSource.Volume;

        Assert.Equal(1, Loudness("SE_Shot_Enemy"));
        // Loudness is summed as power, the square of the volume. Each round takes 20 × 3 + 4 = 64
        // steps, one second, and only the last round's sum is checked. Twenty shots at full volume
        // would give 20, but at most 4 is allowed.
        float power = 0;
        for (int second = 0; second < 4; second++, Step(4))
        {
            power = 0;
            for (int i = 0; i < 20; i++, Step(3))
                power += MathF.Pow(Loudness("SE_Shot_Enemy"), 2);
        }
        Assert.InRange(power, 1, 4);
        // Other sounds still get their full volume right after the crowd.
        Assert.Equal(1, Loudness("SE_Wall"));
        Assert.Equal(1, Loudness("SE_Hit_Hull"));
        Step(64 * 4);
        Assert.InRange(Loudness("SE_Shot_Enemy"), 0.99f, 1);
    }

    [Fact]
    public void The_chosen_volumes_hold_from_the_start()
    {
        Preferences.Set("IS_BGM_SOUND", 0);
        Preferences.Set("IS_EFFECT_SOUND", 1);
        Preferences.Set("EFFECT_SOUND_VAL", 0.25f);
        // The preferences have to be set before this, since reading the property is what brings
        // them into the static levels. Music is switched off and gives 0, and the ambient level,
        // which has no preference, gives 1.
        _ = Sounds;
        Assert.Equal(0.25f, SoundManager.m_SoundVal);
        Assert.Equal(0f, SoundManager.m_BGMVal);
        Assert.Equal(1f, SoundManager.m_AmbientSoundVal);
    }
}
