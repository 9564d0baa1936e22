namespace Vimra.Engine;

/// <summary>Where the mixed sound goes. It asks the mixer for as many samples as time passes.</summary>
public interface ISoundOutput
{
    /// <summary>Once a frame, on the game's thread.</summary>
    void Step(float seconds);
}

/// <summary>An output without a device. It goes by the time of the game, so that sounds last as long as they would.</summary>
public abstract class SteppedOutput : ISoundOutput
{
    public void Step(float seconds)
    {
        for (due += seconds * (double)Mixer.Rate; due >= 1; )
        {
            int frames = (int)Math.Min(due, Mixer.Block);
            var part = block.AsSpan(0, frames * 2);
            Mixer.Mix(part, IsRecorded);
            Take(part);
            due -= frames;
        }
    }

    /// <summary>Whether <see cref="Take"/> needs the sound. Otherwise time passes, and no music is unpacked for it.</summary>
    protected abstract bool IsRecorded { get; }

    /// <summary>Takes the sound that would now be heard, left and right in turn.</summary>
    protected abstract void Take(ReadOnlySpan<float> part);

    readonly float[] block = new float[Mixer.Block * 2];
    double due;
}

/// <summary>An output that nobody hears, for tests, driven runs and machines without a loudspeaker.</summary>
public sealed class SilentOutput : SteppedOutput
{
    protected override bool IsRecorded => false;

    protected override void Take(ReadOnlySpan<float> part) { }
}

/// <summary>Keeps all that would be heard, to measure it or to listen to it later.</summary>
public sealed class RecordingOutput : SteppedOutput
{
    /// <summary>Left and right in turn.</summary>
    public List<float> Samples { get; } = [];

    /// <summary>Saves the recording as a WAV file.</summary>
    public void Save(string path)
    {
        const short plain = 1,
            channels = 2,
            sampleBytes = sizeof(short),
            frameBytes = channels * sampleBytes;
        // The bytes of the part "fmt ", and of all that stands behind the file's own size and before the samples.
        const int formatBytes = 16,
            headBytes = formatBytes + 20;
        int bytes = Samples.Count * sampleBytes;
        using var file = new MemoryStream();
        using var to = new BinaryWriter(file);
        to.Write("RIFF"u8);
        to.Write(headBytes + bytes);
        to.Write("WAVEfmt "u8);
        to.Write(formatBytes);
        to.Write(plain);
        to.Write(channels);
        to.Write(Mixer.Rate);
        to.Write(Mixer.Rate * frameBytes);
        to.Write(frameBytes);
        to.Write((short)(sampleBytes * 8));
        to.Write("data"u8);
        to.Write(bytes);
        foreach (float it in Samples)
            to.Write((short)MathF.Round(Math.Clamp(it, -1, 1) * short.MaxValue));
        Files.Write(path, file.ToArray());
    }

    protected override bool IsRecorded => true;

    protected override void Take(ReadOnlySpan<float> part) => Samples.AddRange(part);
}
