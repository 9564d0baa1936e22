/*
 * Turns the arguments into a folder and a choice of names, then renders the chosen music and
 * effects in parallel. Each Write masters one sound and saves it; with checks it also leaves a row
 * in the shared table. The table is written last, when all rows are there.
 */
namespace Vimra.Packer;

/// <summary>
/// `sounds FOLDER [--check] [NAMES]`: writes the named sounds, or all of them, as .wav files to listen to. With --check also a
/// table of what they measure, a proof of each piece of music, and a rehearsal of a battle.
/// </summary>
public sealed class SoundsCommand
{
    public static int Run(string[] args)
    {
        // The first word that is no option is the folder, so names can only follow a folder.
        string[] words = [.. args.Where(it => !it.StartsWith("--"))];
        var known = SoundLibrary
            .Music.Select(static it => it.Name)
            .Concat(SoundLibrary.Effects.Select(static it => it.Name));
        // Names are checked before the constructor creates the folder, so a mistyped one leaves
        // nothing behind.
        if (SoundLibrary.HasOther(words.Skip(1), known))
            return 1;
        var command = new SoundsCommand(words.Length > 0 ? words[0] : "out", args.Contains("--check"));
        // The test of the length comes first, as slicing from 1 would throw when there are no
        // words.
        command.WriteAll(name => words.Length < 2 || words[1..].Contains(name));
        return 0;
    }

    readonly string folder;
    readonly bool checks;
    /// <summary>
    /// Filled by parallel writers, hence the lock in Measure. Sorting by name keeps the table's
    /// order the same, whichever sound finishes first.
    /// </summary>
    readonly SortedDictionary<string, string> rows = new(StringComparer.Ordinal);

    SoundsCommand(string folder, bool checks)
    {
        (this.folder, this.checks) = (folder, checks);
        Directory.CreateDirectory(folder);
    }

    void WriteAll(Func<string, bool> isWanted)
    {
        // Returns only when both loops are done, so the rows can be read below without the lock.
        Parallel.Invoke(
            () => Parallel.ForEach(SoundLibrary.Music.Where(it => isWanted(it.Name)), Write),
            () => Parallel.ForEach(SoundLibrary.Effects.Where(it => isWanted(it.Name)), Write)
        );
        if (checks)
            File.WriteAllLines(In("measures.md"), [Measures.Head, .. rows.Values]);
    }

    void Write(SoundEffect effect)
    {
        var wave = Mastering.Master(effect);
        WavFile.Save(In(effect.Name + ".wav"), wave);
        // The same wave on both sides is how Measures.Row tells an effect from music.
        if (checks)
            Measure(effect.Name, new(wave, wave), Loudness.Moment(wave), effect.Loops);
    }

    void Write(Piece piece)
    {
        var song = piece.Write();
        var sound = Mastering.Master(piece, song);
        WavFile.Save(In(piece.Name + ".wav"), sound.Left, sound.Right);
        if (!checks)
            return;
        Measure(piece.Name, sound, Loudness.Whole(sound.Left, sound.Right), piece.Loops);
        File.WriteAllLines(In(piece.Name + ".txt"), Proof.Of(song, sound, SoundLibrary.Effects));
        // The rehearsal cuts out seconds 16 to 36, so this music must last at least that long.
        if (piece is BattleMusic)
            Rehearse(sound);
    }

    void Rehearse(Stereo music)
    {
        var battle = Rehearsal.Play(SoundLibrary.Effects, music);
        WavFile.Save(In("rehearsal.wav"), battle.Left, battle.Right);
        Measure("rehearsal", battle, Loudness.Whole(battle.Left, battle.Right), loops: false);
    }

    void Measure(string name, Stereo sound, double loudness, bool loops)
    {
        string row = Measures.Row(name, sound, loudness, loops);
        // The row is computed before the lock, so slow measuring still runs in parallel.
        lock (rows)
            rows[name] = row;
    }

    string In(string file) => Path.Combine(folder, file);
}
