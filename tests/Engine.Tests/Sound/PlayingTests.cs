/*
 * Checks how an AudioSource behaves by measuring the samples that the mixer puts out. SoundTest
 * gives each test a source with a one-second sine of 440 Hz and height 0.5, which some tests
 * replace. Hear empties the recording, steps the world and returns one side, so calls in a row
 * hear adjoining stretches of time. After a change, tests often hear 0.0625 s and drop it, so that
 * a short ramp can end before silence is measured.
 */
using System.Text;

namespace Vimra.Engine.Tests;

/// <summary>One sound source: its start, pitch, pauses and end.</summary>
public sealed class PlayingTests : SoundTest
{
    [Theory]
    [InlineData(1, 440)]
    [InlineData(2, 880)]
    [InlineData(0.5, 220)]
    public void Pitch_changes_the_height_and_how_fast_time_passes(float pitch, int hertz)
    {
        Source.Pitch = pitch;
        Source.Loops = true;
        Source.Play();
        Assert.Equal(1, Crossings(Hear(1)) / (float)hertz, 2);
        // Playing again goes back to the begin. At pitch 0.5 the first second ends at 0.5, so
        // without the new start the position would be 0.625 and not 0.125.
        Source.Play();
        Hear(0.25f);
        Assert.Equal(0.25f * pitch, Source.Position, 2);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.937f)]
    public void A_loop_has_no_seam_and_its_position_starts_again(float pitch)
    {
        // A quarter of a second holds 110 whole waves, so the clip itself has no jump at its end.
        // Pitch 0.937 makes the reading fall between samples.
        Source.Clip = Sine(440, 0.25f);
        Source.Loops = true;
        Source.Pitch = pitch;
        Source.Play();
        float one = Bend(Hear(0.125f));
        Assert.InRange(Bend(Hear(1)), 0, one * 1.05f);
        Assert.InRange(Source.Position, 0, 0.25f);
    }

    [Fact]
    public void A_sound_that_ends_stands_at_its_begin_again()
    {
        Source.Play();
        Hear(0.75f);
        Assert.True(Source.IsPlaying);
        Assert.Equal(0.75f, MathF.Round(Source.Position, 2));
        Hear(0.5f);
        Assert.False(Source.IsPlaying);
        Assert.Equal(0f, Source.Position);
    }

    [Fact]
    public void Silence_lasts_as_long_as_the_sound_would()
    {
        Source.IsMuted = true;
        Source.Play();
        Assert.Equal(0, Peak(Hear(0.75f)));
        Assert.True(Source.IsPlaying);
        Source.IsMuted = false;
        Assert.Equal(0.5f, Peak(Hear(0.125f)), 2);
        Hear(0.25f);
        Assert.False(Source.IsPlaying);
    }

    [Fact]
    public void Nothing_that_is_done_to_a_sound_clicks()
    {
        Source.Loops = true;
        Source.Play();
        float calm = Bend(Hear(0.25f));
        // The order counts: each change acts on the state that the one before it left. A cut at
        // full height would bend the wave by up to 0.5, far more than the sine itself does.
        Action[] changes =
        [
            Source.Pause,
            Source.Resume,
            () => Source.Volume = 0.2f,
            () => Source.IsMuted = true,
            () => Source.IsMuted = false,
            Source.Stop,
        ];
        foreach (var change in changes)
        {
            change();
            Assert.InRange(Bend(Hear(0.0625f)), 0, calm * 1.5f);
        }
        Hear(0.125f);
        Assert.Equal(0, Peak(Hear(0.0625f)));
    }

    [Fact]
    public void A_pause_holds_the_place_and_a_delay_the_start()
    {
        Source.Play();
        Hear(0.25f);
        Source.Pause();
        Hear(0.0625f);
        float at = Source.Position;
        Assert.Equal(0, Peak(Hear(2)));
        Assert.True(Source.IsPlaying);
        Assert.Equal(at, Source.Position);

        Source.Play(delay: 0.5f);
        var samples = Hear(1);
        // FindIndex gives -1 when all is silent, which falls outside the range too. A sine starts
        // at 0, so the first sample that is not 0 comes slightly after the delay.
        Assert.InRange(Array.FindIndex(samples, x => x != 0) / (float)Mixer.Rate, 0.49f, 0.52f);
    }

    [Fact]
    public void Fades_go_to_their_end_and_two_that_cross_keep_the_level()
    {
        var other = NewSource(Sine(557, 4));
        Source.Clip = Sine(440, 4);
        Source.Volume = 0.5f;
        other.Volume = 0.5f;
        Source.Play();
        float before = Level(Hear(0.5f));
        Source.Stop(fadeOut: 1);
        other.Play(fadeIn: 1);
        // In the middle of a fade that keeps the power, each sound has 0.707 of its level, and the
        // root of 0.5 + 0.5 is 1. Straight fades would give 0.5 each and together 0.707, below the
        // limit of 0.93.
        for (int i = 0; i < 4; i++)
            Assert.InRange(Level(Hear(0.25f)), before * 0.93f, before * 1.07f);
        Hear(0.0625f);
        Assert.False(Source.IsPlaying);
        Assert.True(other.IsPlaying);
        other.FadeTo(0, 0.25f);
        Hear(0.5f);
        Assert.Equal(0f, Peak(Hear(0.25f)));
        Assert.True(other.IsPlaying);
    }

    [Fact]
    public void One_source_plays_others_on_top_and_stops_them_all()
    {
        Source.Volume = 0.5f;
        Source.PlayOnce(Sine(300, 1), 0.5f);
        // The sine's 0.5 times the source's 0.5 times the call's 0.5 is 0.125.
        Assert.Equal(0.125f, MathF.Round(Peak(Hear(0.25f)), 3));
        Assert.False(Source.IsPlaying);
        Source.PlayOnce(Sine(500, 1), 0.5f);
        Assert.InRange(Peak(Hear(0.25f)), 0.2f, 0.25f);
        Source.Stop();
        Hear(0.0625f);
        Assert.Equal(0, Peak(Hear(0.25f)));
    }

    [Fact]
    public void Hidden_sources_fall_silent_and_do_not_start()
    {
        Source.Loops = Source.PlaysWhenShown = true;
        Source.Play();
        Source.SetActive(false);
        Assert.False(Source.IsPlaying);
        Source.Play();
        Assert.False(Source.IsPlaying);
        Source.SetActive(true);
        Assert.True(Source.IsPlaying);
        World.Destroy(Source.Node);
        Hear(0.25f);
        Assert.Equal(0, Peak(Hear(0.25f)));
    }

    /// <summary>
    /// Latin-1 turns each character into the one byte of its value, where UTF-8 would make two of
    /// those above 127.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("RIFF____WAVE")]
    [InlineData("RIFF____WAVEjunk\u00f8\u00ff\u00ff\u00ff")] // a part that would end where it begins
    [InlineData("RIFF____WAVEfmt \u0002\u0000\u0000\u0000\u0001\u0000")]
    public void Files_without_a_sound_are_faults(string file) =>
        Assert.NotNull(SoundClip.FaultOf("hit.wav", Encoding.Latin1.GetBytes(file)));

    [Fact]
    public void Playing_leaves_no_garbage()
    {
        void PlayAll()
        {
            Source.Play(delay: 0.01f, fadeIn: 0.01f);
            Source.PlayOnce(Source.Clip!);
            Source.FadeTo(0.5f, 0.1f);
            Source.Stop();
        }
        // Room for a tenth of a second in stereo, made before the count starts. Hear allocates
        // arrays itself, so the mixer is called directly.
        var part = new float[Mixer.Rate / 5];
        // These rounds let buffers grow and code be compiled, which may allocate, before the count
        // begins.
        for (int i = 0; i < 100; i++)
        {
            PlayAll();
            Mixer.Mix(part);
        }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            PlayAll();
            Mixer.Mix(part);
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
