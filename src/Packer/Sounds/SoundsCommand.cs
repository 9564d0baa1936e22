namespace Vimra.Packer.Sounds;

/// <summary>
/// `sounds FOLDER [--check] [NAMES]`: writes the named sounds, or all of them, as .wav files; with --check also a table of what
/// they measure, a proof of each piece of music, and a rehearsal of a battle. For the game, music is then packed with
/// `sox music-solace.wav -C 6 music-solace.ogg`.
/// </summary>
public static class SoundsCommand
{
    public static readonly IReadOnlyList<Effect> AllEffects = [.. All<Family>().SelectMany(it => it.Effects)];

    public static int Run(string[] args)
    {
        bool check = args.Contains("--check");
        string[] words = [.. args.Where(it => !it.StartsWith("--"))];
        string folder = words.Length > 0 ? words[0] : "out";
        bool Wanted(string name) => words.Length < 2 || words[1..].Contains(name);
        Directory.CreateDirectory(folder);
        var rows = new SortedDictionary<string, string>(StringComparer.Ordinal);
        Parallel.Invoke(
            () =>
                Parallel.ForEach(
                    All<Piece>().Where(it => Wanted(it.Name)),
                    it => Write(it, folder, check ? rows : null)
                ),
            () =>
                Parallel.ForEach(AllEffects.Where(it => Wanted(it.Name)), it => Write(it, folder, check ? rows : null))
        );
        if (check)
            File.WriteAllLines(Path.Combine(folder, "measures.md"), [Measures.Head, .. rows.Values]);
        return 0;
    }

    static void Write(Effect effect, string folder, SortedDictionary<string, string>? rows)
    {
        var wave = Studio.Master(effect);
        WavFile.Save(Path.Combine(folder, effect.Name + ".wav"), wave);
        Add(rows, effect.Name, new(wave, wave), () => Loudness.Moment(wave), effect.Loops);
    }

    static void Write(Piece piece, string folder, SortedDictionary<string, string>? rows)
    {
        var song = piece.Write();
        var sound = Studio.Master(piece, song);
        WavFile.Save(Path.Combine(folder, piece.Name + ".wav"), sound.Left, sound.Right);
        if (rows is null)
            return;
        if (piece is Battle)
        {
            var rehearsal = Rehearsal.Play([.. AllEffects], sound);
            WavFile.Save(Path.Combine(folder, "rehearsal.wav"), rehearsal.Left, rehearsal.Right);
            Add(rows, "rehearsal", rehearsal, () => Loudness.Whole(rehearsal.Left, rehearsal.Right), false);
        }
        Add(rows, piece.Name, sound, () => Loudness.Whole(sound.Left, sound.Right), piece.Loops);
        File.WriteAllLines(Path.Combine(folder, piece.Name + ".txt"), Proof.Of(song, sound, [.. AllEffects]));
    }

    static void Add(
        SortedDictionary<string, string>? rows,
        string name,
        Stereo sound,
        Func<double> loudness,
        bool loops
    )
    {
        if (rows is null)
            return;
        string row = Measures.Row(name, sound, loudness(), loops);
        lock (rows)
            rows[name] = row;
    }

    static IEnumerable<T> All<T>() =>
        typeof(T)
            .Assembly.GetTypes()
            .Where(it => it.IsSubclassOf(typeof(T)))
            .OrderBy(it => it.Name, StringComparer.Ordinal)
            .Select(it => (T)Activator.CreateInstance(it)!);
}
