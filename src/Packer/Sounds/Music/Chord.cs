using System.Globalization;

namespace Vimra.Packer;

/// <summary>One chord of a progression: its bass, its four upper voices, and how long it stands.</summary>
public sealed record Chord(int Bass, int[] Voices, double Beats)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["6"] = [0, 4, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
    };

    /// <summary>
    /// Reads "Dadd9 | Em7 2 A/C# 2 |": names, with their beats where a bar is shared. Each chord takes the voicing
    /// that lies nearest to the one before, so that all voices move in small steps.
    /// </summary>
    public static Chord[] Read(string progression, int low = 53, int high = 76)
    {
        var chords = new List<Chord>();
        int[] last = [low + 3, low + 7, low + 11, low + 15];
        foreach (string word in progression.Split([' ', '|', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (double.TryParse(word, CultureInfo.InvariantCulture, out double beats))
            {
                chords[^1] = chords[^1] with { Beats = beats };
                continue;
            }
            string[] parts = word.Split('/');
            int letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
            int root = Note.Class(parts[0][..letters]);
            var classes = Kinds[parts[0][letters..]].Select(step => (root + step) % 12).ToHashSet();
            last = Nearest(last, classes, low, high);
            int bass = parts.Length > 1 ? Note.Class(parts[1]) : root;
            // The bass lies between A1 and G#2. A chord stands for a bar, unless its beats follow.
            chords.Add(new(Note.Key("A1") + (bass + 3) % 12, last, Beats: 4));
        }
        return [.. chords];
    }

    static int[] Nearest(int[] last, HashSet<int> classes, int low, int high)
    {
        var keys = Enumerable.Range(low, high - low + 1).Where(key => classes.Contains(key % 12)).ToArray();
        return (
            from a in keys
            from b in keys.Where(key => key > a)
            from c in keys.Where(key => key > b)
            from d in keys.Where(key => key > c)
            let voices = new[] { a, b, c, d }
            where voices.Select(key => key % 12).Distinct().Count() == classes.Count
            orderby Effort(last, voices, (low + high) / 2.0)
            select voices
        ).First();
    }

    // Prices of a voicing, in half tones that its voices would have to move instead: for a hole between two voices, for low voices
    // that lie too near to each other, and for two that rub.
    const double Hole = 3,
        Mud = 4,
        Rub = 9;

    /// <summary>How far the voices move, with a price for what sounds bad and for leaving the middle.</summary>
    static double Effort(int[] last, int[] next, double middle)
    {
        double effort = Math.Abs(next.Average() - middle) * 0.7;
        for (int i = 0; i < next.Length; i++)
            effort += Math.Abs(next[i] - last[i]);
        for (int i = 1; i < next.Length; i++)
            effort += (next[i] - next[i - 1]) switch
            {
                > 8 => Hole,
                < 3 when next[i] < 60 => Mud,
                _ => 0,
            };
        foreach (int low in next)
            effort += next.Any(high => high - low is 1 or 13) ? Rub : 0;
        return effort;
    }
}
