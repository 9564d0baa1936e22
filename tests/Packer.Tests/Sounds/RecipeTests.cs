/*
 * Measures finished sounds against their recipes and scores, and checks how tunes and names are
 * read. Effects are mastered anew in the test, but music is loaded from the .ogg files of the
 * content, so a score and its file have to be changed together. That loading goes through the
 * shared Assets, which needs the content folder mounted first and unmounted afterwards.
 */
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The recipes of effects and music, and what comes of them.</summary>
public sealed class RecipeTests
{
    /// <summary>The game plays every file at gain 1, so its loudness is its place in the mix.</summary>
    [Fact]
    public void Every_effect_has_its_loudness_leaves_room_for_its_peaks_and_neither_begins_nor_ends_with_a_click()
    {
        // Each effect gives three texts, empty where all is well, so one run reports the faults of
        // all effects together.
        var faults = SoundLibrary
            .Effects.AsParallel()
            .SelectMany(static effect =>
            {
                // The wave goes through a WAV file and back, so what the file format does to the
                // samples is measured too.
                var wave = AsPlayed(Mastering.Master(effect));
                double tooLoud = Loudness.Moment(wave) - effect.Loudness;
                double peak = Measures.TruePeak(new(wave, wave));
                // A loop is judged where its end meets its beginning. Edges divides by the
                // amplitude of -70 dB, about 0.000316, so a sample of 0.00016 gives about 0.5 and
                // passes.
                double click = effect.Loops ? Measures.Seam(wave) : Edges(wave);
                return (string[])
                    [
                        Math.Abs(tooLoud) < 0.3 ? "" : $"{effect.Name} is {tooLoud:0.0} dB too loud",
                        peak < -1 ? "" : $"{effect.Name} has a peak of {peak:0.0} dB",
                        click < 1 ? "" : $"{effect.Name} clicks: {click:0.00}",
                    ];
            })
            .Where(static fault => fault != "");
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
            // ToArray finishes all loading here, before the parallel query below begins.
            var pieces = SoundLibrary
                .Music.Select(static it =>
                    (it.Name, Song: it.Write(), Clip: Assets.LoadNow<SoundClip>($"sounds/{it.Name}.ogg")!)
                )
                .ToArray();
            Assert.All(pieces, static it => Assert.Equal(it.Song.Seconds, it.Clip.Length, 4));
            var likeness = pieces
                .AsParallel()
                .Where(static it => it.Song.Loops)
                .Select(static it => (it.Name, Likeness: HeardNotes.Likeness(it.Song, it.Clip)));
            // The limit lies between the likeness of a piece to its own score, about 1, and to one
            // with other bars, about 0.6.
            Assert.Empty(likeness.Where(static it => it.Likeness < 0.8));
        }
        finally
        {
            Assets.Unmount(content);
        }
    }

    /// <summary>
    /// In the second tune the dash is a rest: it fills two beats of its bar but adds no event, so
    /// two notes remain.
    /// </summary>
    [Theory]
    [InlineData("A4 1.5 B4 .5 E5 2 | D5 1 A4 3 |", 5)]
    [InlineData("A4 2 - 2 | E4 4 |", 2)]
    public void Tunes_are_read_note_by_note(string tune, int notes)
    {
        var song = new Song(120, 2);
        song.Play(Instruments.Keys, 1, tune, new(1));
        Assert.Equal(notes, song.Events.Count);
    }

    /// <summary>
    /// The bar has 1.5 + 2 = 3.5 beats instead of 4.
    /// </summary>
    [Fact]
    public void A_bar_that_does_not_add_up_is_refused() =>
        Assert.Throws<FormatException>(() => new Song(120, 1).Play(Instruments.Keys, 1, "A4 1.5 B4 2 |", new(1)));

    [Fact]
    public void A_name_that_no_sound_has_is_refused()
    {
        // This only makes up a path. The folder must still be absent at the end, so SoundsCommand
        // has to check all names before it writes, even though ui-press comes before the wrong
        // one.
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        Assert.Equal(1, MusicCommand.Run(["music-solace", "muzak"]));
        Assert.Equal(1, SoundsCommand.Run([folder, "ui-press", "muzak"]));
        Assert.False(Directory.Exists(folder));
    }
}
