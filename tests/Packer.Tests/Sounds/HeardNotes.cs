using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The notes of a bar of music: how much there is of each of the twelve, in any octave.</summary>
static class HeardNotes
{
    const int BeatsOfBar = 4;

    /// <summary>
    /// Compares what is heard in a piece, bar by bar, with its score. About 1 for its own score, and 0.6 for one with other bars.
    /// </summary>
    public static double Likeness(Song song, SoundClip clip)
    {
        // Both channels.
        var bar = new float[2 * Wave.Count(BeatsOfBar * song.BeatSeconds)];
        var bars = new List<double>();
        using var reader = clip.Open();
        int filled = 0;
        while (reader.ReadSamples(bar, filled, bar.Length - filled) is > 0 and int read)
        {
            filled += read;
            if (filled < bar.Length)
                continue;
            bars.Add(Likeness(In(bar), Written(song, BeatsOfBar * bars.Count)));
            filled = 0;
        }
        return bars.Average();
    }

    /// <summary>The angle between two lists of notes, as its cosine: 1 if both have the same notes in the same shares.</summary>
    static double Likeness(double[] a, double[] b) =>
        a.Zip(b, static (x, y) => x * y).Sum() / Math.Sqrt(a.Sum(static x => x * x) * b.Sum(static x => x * x));

    /// <summary>The notes that the score has in the bar that begins with a beat.</summary>
    static double[] Written(Song song, double beat)
    {
        var notes = new double[12];
        foreach (var it in song.Events.Where(static it => !it.IsDrum))
        {
            double beats = Math.Min(it.Beat + it.Beats, beat + BeatsOfBar) - Math.Max(it.Beat, beat);
            notes[it.Key % 12] += it.Strength * it.Strip.Gain * Math.Max(0, beats);
        }
        return notes;
    }

    /// <summary>The notes that are heard in samples of two channels, each measured by a filter of its own (Goertzel's).</summary>
    public static double[] In(float[] samples)
    {
        // Low notes tell enough, and need few samples.
        const int Step = 32;
        float[] few = [.. samples.Chunk(Step).Select(static it => it.Sum())];
        var notes = new double[12];
        for (int key = Note.Key("A2"); key <= Note.Key("D#5"); key++)
        {
            // A sample of each channel is one moment, so half as many moments pass.
            double turn = 2 * Math.Cos(Math.Tau * Note.Pitch(key) * Step / 2 / Wave.Rate);
            double last = 0;
            double beforeLast = 0;
            foreach (float sample in few)
                (last, beforeLast) = (sample + turn * last - beforeLast, last);
            notes[key % 12] += Math.Sqrt(last * last + beforeLast * beforeLast - turn * last * beforeLast);
        }
        return notes;
    }
}

public sealed class HeardNotesTests
{
    [Theory]
    [InlineData("A3")]
    [InlineData("C4")]
    [InlineData("F#4")]
    [InlineData("D5")]
    public void A_single_note_is_heard_as_itself(string name)
    {
        double pitch = Note.Pitch(name);
        // Two seconds, with both channels alike.
        var samples = Enumerable
            .Range(0, 2 * Wave.Rate)
            .Select(i => (float)Math.Sin(Math.Tau * pitch * i / Wave.Rate))
            .SelectMany(static it => (float[])[it, it]);
        double[] notes = HeardNotes.In([.. samples]);
        Assert.Equal(Note.Key(name) % 12, Array.IndexOf(notes, notes.Max()));
    }
}
