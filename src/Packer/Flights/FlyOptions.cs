using System.Globalization;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>What the command `fly` is asked for.</summary>
sealed record FlyOptions
{
    /// <summary>The beginnings of the stages' names, joined by "+"; empty for all of the campaign.</summary>
    public string Stages { get; init; } = "";

    /// <summary>
    /// The share of the power that the stages recommend. Null: look for the least share with which each stage is ever won.
    /// </summary>
    public float? Share { get; init; }

    /// <summary>The seeds of chance. Each stage is flown once with each.</summary>
    public int[] Seeds { get; init; } = SeedsFor(3);

    /// <summary>The most processes at a time.</summary>
    public int Cores { get; init; } = Environment.ProcessorCount;

    /// <summary>Pictures a second.</summary>
    public int Rate { get; init; } = TrialFlight.UsualRate;

    /// <summary>The groups of the ships that lead; null for the usual squad.</summary>
    public int[]? Ships { get; init; }

    /// <summary>Whether all kinds of players fly, to be compared.</summary>
    public bool ComparesPlayStyles { get; init; }

    /// <summary>Whether all ships lead in turn, to be compared.</summary>
    public bool ComparesShips { get; init; }

    /// <exception cref="FormatException">The words make no sense. The message tells why.</exception>
    public static FlyOptions Read(string[] args)
    {
        var options = new FlyOptions();
        var left = new Queue<string>(args);
        List<string> plain = [];
        while (left.TryDequeue(out string? word))
            if (word.StartsWith("--"))
                options = options.With(word, left);
            else
                plain.Add(word);
        if (plain is [var stages, ..])
            options = options with { Stages = stages };
        if (plain is [_, var share, ..])
            options = options with { Share = ReadShare(share) };
        if (plain is [_, _, var seed, ..])
            options = options with { Seeds = [ReadSeed(seed)] };
        return options;
    }

    /// <param name="left">The words behind the option. It takes its value from there.</param>
    FlyOptions With(string option, Queue<string> left) =>
        option switch
        {
            "--bots" => this with { ComparesPlayStyles = true },
            "--ships" => WithShips(left.TryDequeue(out string? ships) ? ships : ""),
            "--cores" => this with { Cores = ReadCount(option, left, least: 1) },
            "--ways" => this with { Seeds = SeedsFor(ReadCount(option, left, least: 1)) },
            "--rate" => this with { Rate = ReadCount(option, left, LowestRate) },
            _ => throw new FormatException($"There is no {option} here: \"packer --help\" tells what there is."),
        };

    FlyOptions WithShips(string names)
    {
        if (names == "each")
            return this with { ComparesShips = true };
        int[] groups = [.. names.Split('+').Select(ShipTables.GroupOf)];
        return groups.Contains(0) || groups.Length > Squads.Size
            ? throw new FormatException("--ships takes \"each\" or up to three ships, as Tern+Petrel.")
            : this with
            {
                Ships = groups,
            };
    }

    static int ReadCount(string option, Queue<string> left, int least) =>
        left.TryDequeue(out string? word) && int.TryParse(word, out int count) && count >= least
            ? count
            : throw new FormatException($"{option} takes a number from {least} on.");

    static float ReadShare(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float share) && share > 0
            ? share
            : throw new FormatException($"{word} is no share of the power.");

    static int ReadSeed(string word) =>
        int.TryParse(word, out int seed) ? seed : throw new FormatException($"{word} is no seed.");

    static int[] SeedsFor(int ways) => [.. Enumerable.Range(1, ways)];

    // With fewer pictures a second, a battle goes slower than the clock.
    const int LowestRate = (int)(1 / Time.LongestFrame);
}
