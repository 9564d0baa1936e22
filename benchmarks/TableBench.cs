using System.Diagnostics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>What reading all tables costs at the start of the program.</summary>
static class TableBench
{
    public static void Run()
    {
        var texts = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Home(), "content", "tables"), "*.csv"))
            texts.Add(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        // The first time counts: the program reads its tables once.
        Figure.Tell("all tables", Load(texts), 150, "ms");
        foreach (var (name, text) in texts)
            texts[name] = TenTimes(text);
        Figure.Tell("all tables with ten times the rows", Load(texts), 1500, "ms");
    }

    static double Load(Dictionary<string, string> texts)
    {
        World.Reset();
        TableText.Package = name => texts.GetValueOrDefault(name);
        var data = new Node("registry").Add<PLAY_DATA>();
        long start = Stopwatch.GetTimestamp();
        data.LoadTables();
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        World.Reset();
        return time;
    }

    /// <summary>Every row again under other keys.</summary>
    static string TenTimes(string text)
    {
        string[] lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var rows = Enumerable
            .Range(0, 10)
            .SelectMany(i => lines.Skip(1).Select(line => i == 0 ? line : Again(line, i)));
        return string.Join('\n', rows.Prepend(lines[0]));
    }

    static string Again(string line, int time)
    {
        int end = Math.Max(0, line.IndexOf(','));
        return int.TryParse(line.AsSpan(0, end), out int id)
            ? $"{id + time * 10_000_000}{line[end..]}"
            : $"{line[..end]}_{time}{line[end..]}";
    }

    static string Home()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Vimra.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }
}
