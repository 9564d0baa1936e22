using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The tables as the stage editor has them: what lies in its folder stands before what the game came with. Flights that it starts read
/// them in the same order.
/// </summary>
public sealed class EditorFiles : IWrittenTables
{
    /// <summary>Where tables are written: among the project's own when the game runs from its sources, else beside the settings.</summary>
    public static string Folder
    {
        get => folder ?? Path.Combine(App.DataFolder, "tables");
        set => folder = value;
    }

    /// <summary>From here on the folder counts.</summary>
    public static void Open() => TableText.Written = new EditorFiles();

    /// <summary>The game has its own tables again.</summary>
    public static void Close() => TableText.Written = null;

    /// <summary>The file that somebody means by what he typed; null for what may not be the name of a table.</summary>
    public static string? NameOf(string typed)
    {
        string name = typed.Trim();
        if (name.EndsWith(".csv", StringComparison.OrdinalIgnoreCase))
            name = name[..^4];
        name += ".csv";
        if (name[0] == '.' || name.Length >= 100 || !TableText.IsPlain(name) || !name.All(MayStand))
            return null;
        // Tables are found in any case: another spelling means the same one.
        return TableText.Names.FirstOrDefault(it => it.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? name;
    }

    /// <summary>A name like this one that no table has yet.</summary>
    public static string Free(string name)
    {
        for (int number = 1; ; number++)
            if ($"{name}{number}.csv" is var file && !TableText.Has(file))
                return file;
    }

    /// <summary>It has been written here.</summary>
    public static bool Has(string name) => NameOf(name) is { } file && File.Exists(PathOf(file));

    /// <summary>Writes a table whole; a failure leaves the old one. An encoding mark stays, and none is added.</summary>
    public static bool Write(string name, string text)
    {
        if (NameOf(name) is not { } file)
            return false;
        byte[] content = Encoding.UTF8.GetBytes(text);
        return Files.TryWrite(PathOf(file), HasMark(PathOf(file)) ? [.. Encoding.UTF8.Preamble, .. content] : content);
    }

    public static bool Delete(string name) => Has(name) && Files.TryDelete(PathOf(NameOf(name)!));

    public IEnumerable<string> Names =>
        Directory.Exists(Folder)
            ? Directory.EnumerateFiles(Folder, "*.csv").Select(static it => Path.GetFileName(it))
            : [];

    public string? Read(string file)
    {
        string path = PathOf(file);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    static string? folder;

    static string PathOf(string file) => Path.Combine(Folder, file);

    static bool MayStand(char letter) => letter is not ('*' or '?' or '"' or '<' or '>' or '|' or ',') && letter >= ' ';

    static bool HasMark(string path)
    {
        if (!File.Exists(path))
            return false;
        using var file = File.OpenRead(path);
        Span<byte> first = stackalloc byte[3];
        return file.ReadAtLeast(first, 3, throwOnEndOfStream: false) == 3
            && first.SequenceEqual(Encoding.UTF8.Preamble);
    }
}
