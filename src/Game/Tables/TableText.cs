using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tables that somebody writes while the game runs. They stand before all others.</summary>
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
    /// <summary>Those of the stage editor, while it is open and flies its stages.</summary>
    public static IWrittenTables? Written { get; set; }

    /// <summary>Asked first; the package of the tables, once it is loaded.</summary>
    public static Func<string, string?>? Package { get; set; }

    /// <summary>The names of all tables, with their ending.</summary>
    public static IEnumerable<string> Names =>
        Assets
            .NamesBelow("tables/")
            .Select(Path.GetFileName)
            .Concat(Written?.Names ?? [])
            .Where(it => it!.EndsWith(".csv"))
            .Distinct(StringComparer.OrdinalIgnoreCase)!;

    /// <summary>How many texts were asked for in vain.</summary>
    internal static int Missing { get; private set; }

    /// <summary>Every table has one row that says nothing: this thread only wants the code to have run once.</summary>
    [field: ThreadStatic]
    internal static bool IsRehearsal { get; set; }

    public static bool Has(string name) => IsPlain(name) && Read(name) is not null;

    /// <summary>The whole text; null when there is none. Only plain names are looked up.</summary>
    public static string? Find(string name)
    {
        if (IsRehearsal)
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

    /// <summary>A name without folders or drives: it stands in tables and in what servers send.</summary>
    public static bool IsPlain(string name) =>
        name.Length > 0 && name.IndexOfAny(['/', '\\', ':', '\0']) < 0 && !name.Contains("..");
}
