using System.Collections.Concurrent;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The tables of the stage editor. Those in its folder are used instead of the ones that the game came with, also on flights that
/// the editor starts.
/// </summary>
public sealed class EditorFiles : IWrittenTables
{
    /// <summary>
    /// Where tables are written: among the project's own when the game runs from its sources, else beside the settings.
    /// </summary>
    public static string Folder
    {
        get => folder ?? Path.Combine(App.DataFolder, "tables");
        set => folder = value;
    }

    /// <summary>Uses the tables in the folder until the game begins anew.</summary>
    public static void Open()
    {
        bool isOpen = TableText.Written is not null;
        TableText.Written = new EditorFiles();
        // The game has read its own tables before.
        if (isOpen || PLAY_DATA.ins == null)
            return;
        PLAY_DATA.ins.ReloadTables();
        PLAY_DATA.ins.ReloadStrings();
    }

    /// <summary>Turns a typed name into that of a file; null if no table may have this name.</summary>
    public static string? NameOf(string typed)
    {
        string name = typed.Trim();
        if (name.EndsWith(".csv", StringComparison.OrdinalIgnoreCase))
            name = name[..^4];
        name += ".csv";
        if (name[0] == '.' || name.Length >= 100 || !TableText.IsPlain(name) || !name.All(MayStand))
            return null;
        // Tables are found in any case, so another spelling means the same table.
        return TableText.Names.FirstOrDefault(it => it.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? name;
    }

    /// <summary>A name like this one that no table has yet.</summary>
    public static string Free(string name)
    {
        int number = 1;
        while (TableText.Has($"{name}{number}.csv"))
            number++;
        return $"{name}{number}.csv";
    }

    /// <summary>Whether the editor's folder has a table of this name.</summary>
    public static bool Has(string name) => NameOf(name) is { } file && File.Exists(PathOf(file));

    /// <summary>
    /// Whether there is a table of this name whose text the editor doesn't know, so that saving would lose it. Tools that only
    /// change the line ends lose nothing.
    /// </summary>
    /// <param name="known">The text that the editor last read or saved; null if it has never opened the table.</param>
    public static bool HasOther(string file, string? known) =>
        TableText.Has(file) && TableText.Find(file)!.ReplaceLineEndings("\n") != known?.ReplaceLineEndings("\n");

    /// <summary>Writes a table. If that fails, the old one stays.</summary>
    public static bool Write(string name, string text) =>
        NameOf(name) is { } file && Files.TryWriteText(PathOf(file), text);

    public static bool Delete(string name) => Has(name) && Files.TryDelete(PathOf(NameOf(name)!));

    public IEnumerable<string> Names =>
        Directory.Exists(Folder)
            ? Directory.EnumerateFiles(Folder, "*.csv").Select(static it => Path.GetFileName(it))
            : [];

    /// <summary>Reads a table. While another program has it for itself, it stays as it was last read.</summary>
    public string? Read(string file)
    {
        string path = PathOf(file);
        if (!File.Exists(path))
            return null;
        try
        {
            return lastRead[path] = Files.ReadText(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(error.Message);
            if (lastRead.TryGetValue(path, out string? text))
                return text;
            ToolManager.ins?.Warn("SM_Tool_NotRead", file);
            return null;
        }
    }

    // Kept from one flight to the next, as the editor begins anew after each.
    static readonly ConcurrentDictionary<string, string> lastRead = [];
    static string? folder;

    static string PathOf(string file) => Path.Combine(Folder, file);

    static bool MayStand(char letter) => letter is not ('*' or '?' or '"' or '<' or '>' or '|' or ',') && letter >= ' ';
}
