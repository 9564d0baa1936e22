using System.Diagnostics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long reading all tables takes at the start of the program.</summary>
static class TableBench
{
    public static void Run()
    {
        var texts = ReadAll();
        var errors = Console.Error;
        // The first time counts: the program reads its tables once. Most of it goes into code that comes from memory then.
        Figure.Tell("all tables, a second after the start", Load(texts), 150 * MemorySpeed.Lag(), "ms");
        foreach (var (name, text) in texts)
            texts[name] = name.EndsWith(".json") ? text : TenTimes(text);
        // Not every table is keyed by its first column, and many of these rows are told to be there twice.
        Console.SetError(TextWriter.Null);
        Figure.Tell("all tables with ten times the rows", Load(texts), 1500, "ms");
        // Later groups fly battles with the real tables.
        TableText.Package = null;
        Console.SetError(errors);
    }

    /// <summary>The text of each table by its name.</summary>
    public static Dictionary<string, string> ReadAll()
    {
        var texts = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string folder in (string[])["content/tables", "artifacts/content/tables"])
        foreach (string file in Directory.EnumerateFiles(Project.PathOf(folder)))
            texts.Add(Path.GetFileName(file).Replace(".csv", ""), File.ReadAllText(file));
        return texts;
    }

    static double Load(Dictionary<string, string> texts)
    {
        World.Reset();
        TableText.Package = name => texts.GetValueOrDefault(name);
        var data = new Node("registry").Add<PLAY_DATA>();
        // The program shows its first scene meanwhile.
        Thread.Sleep(1000);
        long start = Stopwatch.GetTimestamp();
        data.LoadTables();
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Figure.Tell("looking for a row", Lookups(data), 0, "bytes");
        World.Reset();
        return time;
    }

    /// <summary>The garbage of finding rows by their ids, in bytes.</summary>
    static double Lookups(PLAY_DATA data)
    {
        long before = 0;
        // The first round makes the code ready.
        for (int i = 0; i < 100; i++)
        {
            if (i == 1)
                before = GC.GetAllocatedBytesForCurrentThread();
            data.dataShip.dic.TryGetValue(11 + i, out _);
            data.dataItem.dic.TryGetValue(2101 + i, out _);
            data.dataSound.m_Dic.TryGetValue(i, out _);
            data.dataSystem.GetValue("MaxMoney");
        }
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>Repeats every row nine times, under other keys.</summary>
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
}
