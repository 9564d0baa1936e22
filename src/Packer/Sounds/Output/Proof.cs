/*
 * Builds a text report on a finished piece from its notes, its mastered sound and the effects. The
 * method Of puts four lists into one sequence of lines, each under its heading. Balance and Rubs
 * need only the song, Shape takes the tempo from the song and the samples from the sound, and
 * Heard sets mastered effects against the sound.
 */
namespace Vimra.Packer;

/// <summary>Proofreading for people who cannot listen: wrong notes, the balance of the players, the shape of a piece.</summary>
public static class Proof
{
    public static IEnumerable<string> Of(Song song, Stereo sound, IEnumerable<SoundEffect> effects) =>
        [
            "Players, LUFS while they play:",
            .. Balance(song).Select(b => $"  {b.Player, -8} {b.Loudness:0.0}"),
            "Loudness of every four bars:",
            "  " + string.Join("  ", Shape(song, sound).Select(l => $"{l:0.0}")),
            "Notes a half tone apart for a beat or more; each should be meant:",
            .. Rubs(song).Select(rub => "  " + rub),
            "Effects above this music in their best region, dB:",
            .. Heard(sound, effects).Select(h => $"  {h.Name, -20} {h.Above:0}"),
        ];

    static IEnumerable<(string Name, double Above)> Heard(Stereo sound, IEnumerable<SoundEffect> effects)
    {
        // The constructor of Masking filters the whole piece once for each region, so one instance
        // is made first and shared by all effects. Results are sorted upwards: those that drown
        // come first.
        var masking = new Masking(sound.Left.With(sound.Right).Times(0.5));
        return effects
            .AsParallel()
            .Select(e => (e.Name, Above: masking.Above(Mastering.Master(e))))
            .OrderBy(heard => heard.Above);
    }

    /// <summary>
    /// Each player is mixed alone. Whole leaves out silence, so long rests don't make a player
    /// count as quieter.
    /// </summary>
    static IEnumerable<(string Player, double Loudness)> Balance(Song song) =>
        song
            .Events.Select(e => e.Player)
            .Distinct()
            .AsParallel()
            .AsOrdered()
            .Select(player => (Player: player, Solo: MixingDesk.Solo(song, player)))
            .Select(it => (it.Player, Loudness: Loudness.Whole(it.Solo.Left, it.Solo.Right)))
            .OrderByDescending(it => it.Loudness);

    /// <summary>The loudness of every four bars.</summary>
    static IEnumerable<double> Shape(Song song, Stereo sound)
    {
        // Four bars of four beats: at half a second a beat, 8 seconds.
        int part = Wave.Count(16 * song.BeatSeconds);
        // A remainder shorter than four bars gets no number.
        for (int start = 0; start + part <= sound.Left.Length; start += part)
            yield return Loudness.Whole(
                new(sound.Left.Samples[start..(start + part)]),
                new(sound.Right.Samples[start..(start + part)])
            );
    }

    /// <summary>Notes a half tone apart, also over an octave, that sound together for about a beat or more.</summary>
    static IEnumerable<string> Rubs(Song song)
    {
        // Notes that are played on both sides count once.
        var notes = song.Events.Where(e => !e.IsDrum && e.Take < 2).ToList();
        // Beats count from 0, bars from 1. A low note at beat 4 for 2 beats and a high one at beat
        // 5 for 2 share beats 5 to 6, which is told as bar 2 beat 2 for 1.
        return (
            from low in notes
            from high in notes
            where high.Key - low.Key is 1 or 13
            let start = Math.Max(low.Beat, high.Beat)
            let beats = Math.Min(low.Beat + low.Beats, high.Beat + high.Beats) - start
            where beats > 0.95
            orderby start
            select $"bar {(int)start / 4 + 1} beat {start % 4 + 1:0.#}: {low.Player} {Note.Name(low.Key)} under {high.Player} {Note.Name(high.Key)} for {beats:0.#}"
        ).Distinct();
    }
}
