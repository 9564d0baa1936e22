namespace Vimra.Engine.Tests;

/// <summary>A world whose sound is recorded instead of played.</summary>
public abstract class SoundTest : EngineTest
{
    protected readonly RecordingOutput Heard = new();
    protected readonly AudioSource Source;

    protected SoundTest()
    {
        Mixer.Output = Heard;
        Source = NewSource(Sine(440, 1));
    }

    protected static AudioSource NewSource(SoundClip clip)
    {
        var source = new Node("speaker").Add<AudioSource>();
        source.Clip = clip;
        return source;
    }

    protected static SoundClip Sine(int hertz, float seconds, float height = 0.5f)
    {
        var samples = new float[(int)(seconds * Mixer.Rate)];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = height * MathF.Sin(MathF.Tau * hertz * i / Mixer.Rate);
        return new SoundClip("sine", samples);
    }

    /// <summary>Lets some seconds pass, and returns what was heard on the left (0) or the right (1).</summary>
    protected float[] Hear(float seconds, int side = 0)
    {
        Heard.Samples.Clear();
        Step((int)MathF.Round(seconds * 64));
        return [.. Heard.Samples.Where((_, i) => i % 2 == side)];
    }

    protected static float Peak(float[] samples) => samples.Max(MathF.Abs);

    /// <summary>The loudness of some samples. That of a sine whose peak is 1 is 1.</summary>
    protected static float Level(float[] samples) => MathF.Sqrt(samples.Average(x => x * x) * 2);

    /// <summary>The sharpest bend of the wave: a click shows here.</summary>
    protected static float Bend(float[] samples)
    {
        float most = 0;
        for (int i = 2; i < samples.Length; i++)
            most = MathF.Max(most, MathF.Abs(samples[i] - 2 * samples[i - 1] + samples[i - 2]));
        return most;
    }

    protected static int Crossings(float[] samples) =>
        samples.Zip(samples.Skip(1)).Count(it => it.First < 0 && it.Second >= 0);
}
