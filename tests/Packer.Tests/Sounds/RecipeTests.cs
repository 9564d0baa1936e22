using Vimra.Engine;

namespace Vimra.Packer.Tests;

public class RecipeTests
{
    /// <summary>The game plays every file at gain 1, so its loudness is its place in the mix.</summary>
    [Fact]
    public void Every_effect_has_its_loudness_leaves_room_for_its_peaks_and_loops_without_a_click()
    {
        var faults = SoundLibrary
            .Effects.AsParallel()
            .Select(it => (it, Wave: Studio.Master(it)))
            .Select(it =>
                (
                    it.it.Name,
                    Loudness: Math.Abs(Loudness.Moment(it.Wave) - it.it.Loudness),
                    Peak: Measures.TruePeak(new(it.Wave, it.Wave)),
                    Seam: it.it.Loops ? Measures.Seam(it.Wave) : 0
                )
            )
            .Where(it => !(it is { Loudness: < 0.3, Peak: < -1, Seam: < 1 }));
        Assert.Empty(faults);
    }

    [Fact]
    public void Every_piece_of_music_is_there_as_long_as_its_score()
    {
        var content = new FolderStore(Home.Content);
        Assets.Mount(content);
        try
        {
            Assert.All(
                SoundLibrary.Music,
                piece =>
                {
                    var song = piece.Write();
                    float length = Assets.LoadNow<SoundClip>($"sounds/{piece.Name}.ogg")!.Length;
                    Assert.Equal(song.Seconds, length, 4);
                }
            );
        }
        finally
        {
            Assets.Unmount(content);
        }
    }

    [Theory]
    [InlineData("A4 1.5 B4 .5 E5 2 | D5 1 A4 3 |", 5)]
    [InlineData("A4 2 - 2 | E4 4 |", 2)]
    public void Tunes_are_read_note_by_note(string tune, int notes)
    {
        var song = new Song(120, 2);
        song.Play(Players.Keys, 1, tune, new(1));
        Assert.Equal(notes, song.Events.Count);
    }

    [Fact]
    public void A_bar_that_does_not_add_up_is_refused() =>
        Assert.Throws<FormatException>(() => new Song(120, 1).Play(Players.Keys, 1, "A4 1.5 B4 2 |", new(1)));
}
