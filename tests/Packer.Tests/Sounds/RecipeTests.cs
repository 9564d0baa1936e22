using Vimra.Engine;

namespace Vimra.Packer.Tests;

public class RecipeTests
{
    /// <summary>The game plays every file at gain 1, so its loudness is its place in the mix.</summary>
    [Fact]
    public void Every_effect_has_its_loudness_leaves_room_for_its_peaks_and_neither_begins_nor_ends_with_a_click()
    {
        var faults = SoundLibrary
            .Effects.AsParallel()
            .Select(it => (it, Wave: AsPlayed(Mastering.Master(it))))
            .Select(it =>
                (
                    it.it.Name,
                    Loudness: Math.Abs(Loudness.Moment(it.Wave) - it.it.Loudness),
                    Peak: Measures.TruePeak(new(it.Wave, it.Wave)),
                    Click: it.it.Loops ? Measures.Seam(it.Wave) : Edges(it.Wave)
                )
            )
            .Where(it => !(it is { Loudness: < 0.3, Peak: < -1, Click: < 1 }));
        Assert.Empty(faults);
    }

    /// <summary>The sound as the game reads it from its file.</summary>
    static Wave AsPlayed(Wave wave) =>
        new(((SoundClip)new SoundClip.Reader().Decode("", WavFile.Write(wave))).Samples!);

    /// <summary>
    /// The first sample and the last millisecond of a sound that doesn't loop, against the most that can't be heard.
    /// </summary>
    static double Edges(Wave wave) =>
        wave.Samples[^(Wave.Rate / 1000)..].Append(wave.Samples[0]).Max(Math.Abs) / Math.Pow(10, -70 / 20.0);

    [Fact]
    public void Every_piece_of_music_is_there_as_its_score_says()
    {
        var content = new FolderStore(ProjectFolder.Content);
        Assets.Mount(content);
        try
        {
            var pieces = SoundLibrary
                .Music.Select(it =>
                    (it.Name, Song: it.Write(), Clip: Assets.LoadNow<SoundClip>($"sounds/{it.Name}.ogg")!)
                )
                .ToArray();
            Assert.All(pieces, static it => Assert.Equal(it.Song.Seconds, it.Clip.Length, 4));
            Assert.Empty(
                pieces
                    .AsParallel()
                    .Where(static it => it.Song.Loops)
                    .Select(static it => (it.Name, Likeness: Likeness(it.Song, it.Clip)))
                    .Where(static it => it.Likeness < 0.8)
            );
        }
        finally
        {
            Assets.Unmount(content);
        }
    }

    /// <summary>How well the notes that are heard agree with those of the score: about 0.6 for those of other bars.</summary>
    static double Likeness(Song song, SoundClip clip)
    {
        var samples = new float[2 * Wave.Count(4 * song.BeatSeconds)];
        using var reader = clip.Open();
        var bars = new List<double>();
        for (int have = 0, count; (count = reader.ReadSamples(samples, have, samples.Length - have)) > 0; )
            if ((have += count) == samples.Length)
            {
                bars.Add(Alike(Heard(samples), Written(song, 4 * bars.Count)));
                have = 0;
            }
        return bars.Average();
    }

    static double Alike(double[] a, double[] b) =>
        a.Zip(b, static (x, y) => x * y).Sum() / Math.Sqrt(a.Sum(static x => x * x) * b.Sum(static x => x * x));

    /// <summary>How much there is of each of the twelve notes in the bar that begins with a beat.</summary>
    static double[] Written(Song song, double beat)
    {
        var notes = new double[12];
        foreach (var it in song.Events.Where(static it => !it.IsDrum))
        {
            double beats = Math.Min(it.Beat + it.Beats, beat + 4) - Math.Max(it.Beat, beat);
            notes[it.Key % 12] += it.Strength * it.Strip.Gain * Math.Max(0, beats);
        }
        return notes;
    }

    static double[] Heard(float[] samples)
    {
        // Low notes tell enough, and need few samples.
        const int Step = 32;
        float[] few = [.. samples.Chunk(Step).Select(static it => it.Sum())];
        var notes = new double[12];
        for (int key = Note.Key("A2"); key <= Note.Key("D#5"); key++)
        {
            double turn = 2 * Math.Cos(Math.Tau * Note.Pitch(key) * Step / 2 / Wave.Rate),
                now = 0,
                before = 0;
            foreach (float it in few)
                (now, before) = (it + turn * now - before, now);
            notes[key % 12] += Math.Sqrt(now * now + before * before - turn * now * before);
        }
        return notes;
    }

    [Theory]
    [InlineData("A4 1.5 B4 .5 E5 2 | D5 1 A4 3 |", 5)]
    [InlineData("A4 2 - 2 | E4 4 |", 2)]
    public void Tunes_are_read_note_by_note(string tune, int notes)
    {
        var song = new Song(120, 2);
        song.Play(Instruments.Keys, 1, tune, new(1));
        Assert.Equal(notes, song.Events.Count);
    }

    [Fact]
    public void A_bar_that_does_not_add_up_is_refused() =>
        Assert.Throws<FormatException>(() => new Song(120, 1).Play(Instruments.Keys, 1, "A4 1.5 B4 2 |", new(1)));

    [Fact]
    public void A_name_that_no_sound_has_is_refused()
    {
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        Assert.Equal(1, MusicCommand.Run(["music-solace", "muzak"]));
        Assert.Equal(1, SoundsCommand.Run([folder, "ui-press", "muzak"]));
        Assert.False(Directory.Exists(folder));
    }
}
