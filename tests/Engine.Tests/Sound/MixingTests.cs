/*
 * Checks the mixed output by its loudness: Hear returns the next seconds of sound, and Peak or
 * Level measures them. Source plays with a peak of 0.5 when nothing turns it down, so expected
 * values are mostly that half times volume, distance or ducking. A change of volume takes a
 * moment, which is why many tests hear and throw away a short piece before they measure.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Many sounds at once.</summary>
public sealed class MixingTests : SoundTest
{
    [Fact]
    public void Music_steps_back_under_something_important_and_returns()
    {
        Source.Bus = SoundBus.Music;
        Source.Loops = true;
        Source.Play();
        Hear(0.25f);
        // 6 decibels are about half, so 0.5 falls to 0.25. Down, hold and up last 0.875 s
        // together: the first measurement lies in the hold from 0.25 to 0.5 s, the second begins
        // at 1 s.
        Mixer.Duck(decibels: 6, down: 0.125f, hold: 0.5f, up: 0.25f);
        Hear(0.25f);
        Assert.Equal(0.25f, Peak(Hear(0.25f)), 2);
        Hear(0.5f);
        Assert.Equal(0.5f, Peak(Hear(0.25f)), 2);
    }

    [Fact]
    public void The_sum_never_breaks_the_ceiling()
    {
        // Twenty tones of 0.9 overlap within the second and would add up far beyond 1. The lower
        // bound of 0.7 makes sure that the sum is held just under the ceiling and not simply
        // turned far down.
        for (int i = 0; i < 20; i++)
            NewSource(Sine(200 + 37 * i, 1, 0.9f)).Play(delay: i * 0.03f);
        var samples = Hear(1);
        Assert.InRange(Peak(samples), 0.7f, 0.8401f);
    }

    [Fact]
    public void Of_too_many_of_a_kind_the_loudest_are_heard_and_the_others_go_on_in_silence()
    {
        Mixer.SetLimit("engines", 2);
        var engines = new[] { 100, 1000, 3000 }.Select(hertz => NewSource(Sine(hertz, 1))).ToArray();
        foreach (var it in engines)
        {
            it.Kind = "engines";
            it.Loops = true;
            it.Volume = 0.5f;
            it.Play();
        }
        // Made the quietest after it began, so the choice must follow the volume as it is now. Two
        // tones of 0.25 give a level of 0.25 × √2 = 0.354. Once one stops, the quiet one gets its
        // place: √(0.25² + 0.05²) = 0.255.
        engines[0].Volume = 0.1f;
        Hear(0.0625f);
        Assert.InRange(Level(Hear(0.5f)), 0.34f, 0.36f);
        Assert.All(engines, it => Assert.True(it.IsPlaying));
        engines[1].Stop();
        Hear(0.0625f);
        Assert.InRange(Level(Hear(0.5f)), 0.25f, 0.27f);
    }

    /// <summary>
    /// Lower numbers are more important. Of 41 sounds 32 are heard: at 0 the quiet one, with 0.005,
    /// keeps its place beside 31 of 0.01, which makes 0.315. At 200 it loses it, which makes 0.32.
    /// </summary>
    [Theory]
    [InlineData(0, 31 * 0.01f + 0.005f)]
    [InlineData(200, 32 * 0.01f)]
    public void Of_very_many_sounds_the_loudest_are_heard_and_important_quiet_ones(int priority, float peak)
    {
        Source.Priority = priority;
        Source.Volume = 0.01f;
        AudioSource[] all = [Source, .. Enumerable.Range(0, 40).Select(_ => NewSource(Source.Clip!))];
        foreach (var it in all[1..])
            it.Volume = 0.02f;
        foreach (var it in all)
        {
            it.Loops = true;
            it.Play();
        }
        Hear(0.0625f);
        Assert.Equal(peak, Peak(Hear(0.125f)), 3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Important_sounds_that_are_silent_take_no_place_from_others(bool arePaused)
    {
        for (int i = 0; i < Mixer.MostHeard; i++)
        {
            // Paused sounds get tones of their own, so that only the pause silences them. The
            // others share one clip and start together, so they are silent as repeats, and the one
            // that is heard adds just 0.005.
            var silent = NewSource(arePaused ? Sine(100 + i, 1) : Source.Clip!);
            silent.Priority = 0;
            silent.Volume = 0.01f;
            silent.Play();
            if (arePaused)
                silent.Pause();
        }
        Source.Loops = true;
        Source.Play();
        Assert.InRange(Peak(Hear(0.25f)), 0.49f, 0.52f);
    }

    [Fact]
    public void The_same_sound_twice_at_once_is_heard_once_but_engines_all_run()
    {
        var second = NewSource(Source.Clip!);
        Source.Play();
        second.Play();
        Assert.Equal(0.5f, Peak(Hear(0.25f)), 2);
        Assert.True(second.IsPlaying);
        Source.Volume = second.Volume = 0.5f;
        // Looping sounds are not merged: after Source stops, the second must still be heard with
        // 0.5 × 0.5 = 0.25.
        Source.Loops = second.Loops = true;
        Source.Play();
        second.Play();
        Source.Stop();
        Hear(0.25f);
        Assert.Equal(0.25f, Peak(Hear(0.25f)), 2);
    }

    /// <summary>Plays a sound that is heard from ten metres on less, and from 110 metres on not at all.</summary>
    AudioListener PlayInSpace()
    {
        var ear = new Node("ear").Add<AudioListener>();
        Source.InSpace = 1;
        Source.Near = 10;
        Source.Far = 110;
        Source.Loops = true;
        Source.Play();
        return ear;
    }

    /// <summary>The peak on a side, the left (0) or the right (1), once a change of the volume has ended.</summary>
    float PeakOn(int side)
    {
        Hear(0.0625f);
        return Peak(Hear(0.125f, side));
    }

    /// <summary>
    /// From 10 to 20 metres the loudness halves. Moving to a side keeps the power about equal:
    /// 0.08² + 0.34² is close to 2 × 0.25². At (7, 19) a sound lies only about 20 degrees aside,
    /// yet is already as far over as one at a right angle.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0.5f, 0.5f)]
    [InlineData(0, 20, 0.25f, 0.25f)]
    [InlineData(20, 0, 0.08f, 0.34f)]
    [InlineData(-20, 0, 0.34f, 0.08f)]
    [InlineData(7, 19, 0.08f, 0.34f)] // the edge of an upright picture
    [InlineData(0, 110, 0, 0)]
    public void A_place_makes_sounds_quieter_and_moves_them_to_a_side(float x, float z, float left, float right)
    {
        PlayInSpace();
        Source.Node.Position = new(x, 0, z);
        Assert.Equal(left, PeakOn(0), 2);
        Assert.Equal(right, PeakOn(1), 2);
    }

    [Fact]
    public void Sounds_are_as_loud_as_they_are_near_to_the_listener()
    {
        var ear = PlayInSpace();
        Source.Node.Position = new(0, 0, 110);
        // Leaves 10 metres between them, which is still near; measured from the origin the sound
        // would be silent.
        ear.Node.Position = new(0, 0, 100);
        Assert.Equal(0.5f, PeakOn(0), 2);
    }

    [Fact]
    public void Without_a_listener_sounds_have_no_place()
    {
        PlayInSpace().Enabled = false;
        Source.Node.Position = new(20, 0, 0);
        Assert.Equal(0.5f, PeakOn(0), 2);
    }

    /// <summary>
    /// A pair is a distance, as a share of the way from near to far, and its loudness, with
    /// straight lines between. At 85 the share is 0.75, halfway from 0.3 to 0, so 0.15. A single
    /// point holds everywhere. "natural" is near divided by distance, 10 / 40.
    /// </summary>
    [Theory]
    [InlineData("linear", 30, 0.8f)]
    [InlineData("linear", 110, 0)]
    [InlineData("natural", 40, 0.25f)]
    [InlineData("0:1 0.5:0.3 1:0", 60, 0.3f)]
    [InlineData("0:1 0.5:0.3 1:0", 85, 0.15f)]
    [InlineData("0.5:0.3", 20, 0.3f)]
    public void Roll_offs_are_written_as_text(string text, float distance, float loudness) =>
        Assert.Equal(loudness, RollOff.Parse(text).At(distance, near: 10, far: 110), 3);

    [Fact]
    public void The_points_of_a_roll_off_go_from_near_to_far() =>
        Assert.Throws<FormatException>(static () => RollOff.Parse("1:0 0:1"));
}
