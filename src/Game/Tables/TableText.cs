using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tables that are written while the game runs. They are used instead of all others of the same name.</summary>
public interface IWrittenTables
{
    /// <summary>The names of their files.</summary>
    IEnumerable<string> Names { get; }

    /// <summary>The text of a file; null when there is none.</summary>
    string? Read(string file);
}

/// <summary>Finds the texts of tables by name, in any case: in the table package, or among loose files.</summary>
public static class TableText
{
    /// <summary>The tables of the stage editor, while it is open and flies its stages.</summary>
    public static IWrittenTables? Written { get; set; }

    /// <summary>Finds a text in the package of the tables, once that is loaded. It comes before loose files.</summary>
    public static Func<string, string?>? Package { get; set; }

    /// <summary>The names of all tables, with their ending.</summary>
    public static IEnumerable<string> Names =>
        Assets
            .NamesBelow("tables/")
            .Select(Path.GetFileName)
            .Concat(Written?.Names ?? [])
            .Where(it => it!.EndsWith(".csv"))
            .Distinct(StringComparer.OrdinalIgnoreCase)!;

    /// <summary>The number of texts that were asked for in vain.</summary>
    internal static int Missing { get; private set; }

    /// <summary>
    /// Whether this thread only warms up the code that reads tables, before the first real reading. Every table has a single empty
    /// row then.
    /// </summary>
    [field: ThreadStatic]
    internal static bool IsWarmUp { get; set; }

    public static bool Has(string name) => IsPlain(name) && Read(name) is not null;

    /// <summary>The whole text; null when there is none. Only plain names are looked up.</summary>
    public static string? Find(string name)
    {
        if (IsWarmUp)
            return name.EndsWith(".json") ? """{"0":{"0":{}}}""" : "Id\n1";
        if (!IsPlain(name))
            Log.Error($"\"{name}\" is no name of a table.");
        else if (Read(name) is { } text)
            return text;
        else
            Log.Once(LogKind.Info, $"There is no table \"{name}\".");
        Missing++;
        return null;
    }

    static string? Read(string name)
    {
        // A few lists beside the tables are JSON.
        bool isList = name.EndsWith(".json");
        if (!isList)
            name = Path.GetFileNameWithoutExtension(name);
        string file = isList ? name : name + ".csv";
        return Written?.Read(file) ?? Package?.Invoke(name) ?? Assets.ReadText($"tables/{file}");
    }

    /// <summary>
    /// Whether a name has no folders or drives. Names come from tables and from servers, and must not lead to other files.
    /// </summary>
    public static bool IsPlain(string name) =>
        name.Length > 0 && name.IndexOfAny(['/', '\\', ':', '\0']) < 0 && !name.Contains("..");
}
