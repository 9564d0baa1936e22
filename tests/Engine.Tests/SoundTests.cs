/*
 * Checks state, position and loudness of sounds with constant tones instead of waves. As a Tone
 * has the same value in every sample, the last frame of a mix shows directly how much the mixer
 * lets through. Two clocks are used: Step moves the world on by frames, while Hear asks the mixer
 * for samples itself and returns their last pair. The constructor gives each test a fresh source
 * with one second of tone.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

public class SoundTests : EngineTest
{
    readonly AudioSource source;

    public SoundTests()
    {
        source = new Node("speaker").Add<AudioSource>();
        source.Clip = Tone(1);
    }

    static SoundClip Tone(float seconds, float height = 0.5f)
    {
        var samples = new float[(int)(seconds * Mixer.Rate)];
        Array.Fill(samples, height);
        return new SoundClip("tone", samples);
    }

    static (float Left, float Right) Hear(int frames = 480)
    {
        var mix = new float[frames * 2];
        Mixer.Mix(mix);
        // The first samples may still glide from an old volume to a new one, so the end of the mix
        // is taken.
        return (mix[^2], mix[^1]);
    }

    [Fact]
    public void Silent_sounds_last_their_time_and_then_stand_at_their_begin()
    {
        source.Play();
        Step(32, 1 / 64f);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.5f, source.Position, 2);
        Step(40, 1 / 64f);
        Assert.Equal((false, 0f), (source.IsPlaying, source.Position));
    }

    [Fact]
    public void Pitch_loops_pauses_and_delays_count()
    {
        source.Loops = true;
        source.Pitch = 2;
        source.Play();
        Step(48, 1 / 64f);
        // 48/64 s at pitch 2 are 1.5 s of the tone. Less one loop of 1 s, 0.5 remains.
        Assert.Equal(0.5f, source.Position, 1);
        source.Pause();
        float at = source.Position;
        Step(10);
        Assert.Equal(at, source.Position);
        source.Pitch = 1;
        source.Play(delay: 0.5f);
        Step(16, 1 / 64f);
        // Just 0.25 s of the delay of 0.5 s have passed, and the place that the pause held is
        // gone.
        Assert.Equal(0, source.Position);
    }

    [Fact]
    public void Place_makes_it_quieter_and_moves_it_to_a_side()
    {
        new Node("ear").Add<AudioListener>();
        source.InSpace = 1;
        (source.Near, source.Far) = (10, 100);
        source.Node.LocalPosition = new Vector3(20, 0, 0);
        source.Play();
        var (left, right) = Hear();
        Assert.True(right > left * 2 && right < 0.5f);
        source.Node.LocalPosition = new Vector3(200, 0, 0);
        Step();
        // The first mix after the move may still fade down. The second must be exactly silent.
        Hear();
        Assert.Equal((0f, 0f), Hear());
    }

    [Fact]
    public void The_players_volume_counts_squared_and_a_fade_ends_the_sound()
    {
        source.Bus = SoundBus.Music;
        source.Play();
        float full = Hear().Left;
        Mixer.SetVolume(SoundBus.Music, 0.5f);
        Hear();
        Assert.Equal(full / 4, Hear().Left, 3);
        Mixer.SetVolume(SoundBus.Music, 1);
        source.Stop(fadeOut: 0.1f);
        Assert.True(source.IsPlaying);
        Step(10, 1 / 64f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Many_loud_sounds_never_break_the_ceiling_and_a_kind_has_its_limit()
    {
        Mixer.SetLimit("shots", 2);
        var all = new List<AudioSource>();
        for (int i = 0; i < 6; i++)
        {
            var it = new Node("shot").Add<AudioSource>();
            (it.Clip, it.Kind) = (Tone(2, 0.8f), "shots");
            it.Play();
            all.Add(it);
        }
        // Two tones of 0.8 are let in by the limit, and would add up to 1.6 without a ceiling.
        Assert.InRange(Hear(4800).Left, 0.5f, 0.841f);
        Assert.Equal(2, all.Count(it => it.IsPlaying));
    }

    [Fact]
    public void A_stream_plays_and_loops_without_a_seam()
    {
        string home = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(home, "Vimra.slnx")))
            home = Path.GetDirectoryName(home)!;
        byte[] file = File.ReadAllBytes(Path.Combine(home, "content", "sounds", "music-stage-clear.ogg"));
        var reader = new SoundClip.Reader();
        source.Clip = reader.Finish("", reader.Decode("music", file));
        Assert.Equal(8, source.Clip.Length, 1);
        source.Play();
        source.Loops = true;
        Step();
        source.Position = source.Clip.Length - 0.1f;
        Step(16, 1 / 64f);
        // 0.25 s, begun 0.1 s before the end, lead to about 0.15 s in the next round.
        Assert.InRange(source.Position, 0.05f, 0.3f);
    }
}
