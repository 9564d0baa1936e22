using System.Buffers.Binary;

namespace Vimra.Engine;

/// <summary>Where the mixed sound goes. It asks the mixer for as many samples as time passes.</summary>
public interface ISoundOutput
{
    /// <summary>Once a frame, on the game's thread.</summary>
    void Step(float seconds);
}

/// <summary>
/// An output that nobody hears. Sounds last as long as they would: for tests, driven runs and machines without a loudspeaker.
/// </summary>
public class SilentOutput : ISoundOutput
{
    public void Step(float seconds)
    {
        for (due += seconds * (double)Mixer.Rate; due >= 1; )
        {
            int frames = (int)Math.Min(due, Mixer.Block);
            var part = block.AsSpan(0, frames * 2);
            Mixer.Mix(part, IsHeard);
            Take(part);
            due -= frames;
        }
    }

    /// <summary>Whether somebody takes what is mixed. Otherwise time passes, and no music is unpacked for it.</summary>
    protected virtual bool IsHeard => false;

    /// <summary>Takes the sound that would now be heard, left and right in turn.</summary>
    protected virtual void Take(ReadOnlySpan<float> part) { }

    readonly float[] block = new float[Mixer.Block * 2];
    double due;
}

/// <summary>Keeps all that would be heard, to measure it or to listen to it later.</summary>
public sealed class RecordingOutput : SilentOutput
{
    /// <summary>Left and right in turn.</summary>
    public List<float> Samples { get; } = [];

    /// <summary>Saves the recording as a WAV file.</summary>
    public void Save(string path)
    {
        byte[] file = new byte[44 + Samples.Count * 2];
        "RIFF____WAVEfmt "u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 2);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Mixer.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), Mixer.Rate * 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), Samples.Count * 2);
        for (int i = 0; i < Samples.Count; i++)
            BinaryPrimitives.WriteInt16LittleEndian(
                file.AsSpan(44 + i * 2),
                (short)MathF.Round(Math.Clamp(Samples[i], -1, 1) * short.MaxValue)
            );
        Files.Write(path, file);
    }

    protected override bool IsHeard => true;

    protected override void Take(ReadOnlySpan<float> part) => Samples.AddRange(part);
}
