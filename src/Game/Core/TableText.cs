using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Finds the texts of tables by name, in any case: in the table package, or among loose files.</summary>
public static class TableText
{
    /// <summary>Asked first; the package of the tables, once it is loaded.</summary>
    public static Func<string, string?>? Package { get; set; }

    /// <summary>The whole text; null when there is none. Only plain names are looked up.</summary>
    public static string? Find(string name)
    {
        int dot = name.LastIndexOf('.');
        if (dot >= 0)
            name = name[..dot];
        if (!IsPlain(name))
        {
            Log.Error($"\"{name}\" is no name of a table.");
            return null;
        }
        return Package?.Invoke(name) ?? Assets.ReadText($"tables/{name}.csv");
    }

    /// <summary>A name without folders or drives: it stands in tables and in what servers send.</summary>
    public static bool IsPlain(string name) =>
        name.Length > 0 && name.IndexOfAny(['/', '\\', ':', '\0']) < 0 && !name.Contains("..");
}
