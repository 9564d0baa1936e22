using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

// Names that stand as plain text in code, tables and templates, and that nothing has.
public sealed partial class ContentCheck
{
    /// <summary>Pictures and colours that the code or a table names and that don't exist.</summary>
    public static IEnumerable<string> Pictures() =>
        Missing(PictureName(), FilesBelow("content/tables", "*.csv").Concat(Sources), "picture", IsPicture)
            .Concat(Missing(ShownPicture(), Sources, "picture", IsPicture))
            .Concat(Missing(ColorName(), Sources, "colour", static name => Color.Named(name) != Color.White));

    /// <summary>Layouts and pictures that the code names by their files, such as "shop/shop" and "icon/time".</summary>
    public static IEnumerable<string> Files() =>
        Missing(FileName(), Sources, "file", static name => Template.Exists(name) || IsPicture(name));

    static bool IsPicture(string name) => Sprite.Find(name) is not null;

    /// <summary>Keys of texts that the code, a template or an answer of the server uses and the tables of texts lack.</summary>
    public IEnumerable<string> Texts() =>
        Texts(
            ((string[])["SystemString", "ErrorCodeString", "UIString"])
                .SelectMany(table => File.ReadLines(Path.Combine(ProjectFolder.Content, "tables", table + ".csv")))
                .Select(line => line.Split(',')[0])
                .ToHashSet()
        );

    /// <param name="known">The keys that the tables have.</param>
    public IEnumerable<string> Texts(IReadOnlySet<string> known) =>
        typeof(PLAY_DATA)
            .GetFields()
            .Where(it => it.IsLiteral && it.Name.StartsWith("SM_"))
            .Select(it => (string)it.GetRawConstantValue()!)
            .Concat(Enum.GetNames<Result>().Where(static it => it.StartsWith("SE_")))
            .Concat(Sources.SelectMany(file => TextKey().Matches(File.ReadAllText(file)).Select(it => it.Value)))
            .Concat(used)
            .Distinct()
            .Where(key => !known.Contains(key) && !IsSound(key))
            .Select(key => $"{PlaceOf(key)}: there is no text \"{key}\".");

    // Names of sounds begin like those of errors. Code also asks for their first part alone.
    static bool IsSound(string key) => SoundLibrary.Effects.Any(it => it.GameName.StartsWith(key));

    /// <summary>The first line that names a text.</summary>
    static string PlaceOf(string key)
    {
        var name = new Regex($@"\b{Regex.Escape(key)}\b");
        return FilesBelow("content/ui", "*.xml")
            .Concat(FilesBelow("content", "*.xml"))
            .Concat(Sources)
            .SelectMany(static file => File.ReadLines(file).Select((text, i) => (File: file, Line: i + 1, Text: text)))
            .Where(it => name.IsMatch(it.Text))
            .Select(static it =>
                $"{Path.GetRelativePath(Path.Combine(ProjectFolder.Content, ".."), it.File)}:{it.Line}"
            )
            .FirstOrDefault("A template");
    }

    /// <summary>Sounds, texts, system values and options that the code or a template names and the tables lack.</summary>
    public static IEnumerable<string> Rows() => Rows(TableCheck.Content);

    /// <param name="tables">The tables by name.</param>
    public static IEnumerable<string> Rows(IReadOnlyDictionary<string, string> tables)
    {
        string[] files = [.. Sources, .. FilesBelow("src/Server", "*.cs"), .. FilesBelow("content", "*.xml")];
        var options = new OPTION_DATA_LIST();
        var saved = options.listUI.Concat(options.listSer).Select(static it => $"{it}").ToHashSet();
        return Missing(SoundId(), files, "sound", Column("SoundData", 0))
            .Concat(Missing(TextId(), files, "text", Column("UIString", 0)))
            .Concat(Missing(SystemValue(), files, "system value", Column("SystemValueData", 1)))
            .Concat(Missing(Option(), files, "row of GameOption", Column("GameOption", 0)))
            .Concat(Missing(Option(), files, "line of OPTION_DATA_LIST", saved.Contains));

        Func<string, bool> Column(string table, int column) =>
            tables[table].Split('\n').Select(it => it.Split(',').ElementAtOrDefault(column)).ToHashSet().Contains;
    }

    static IEnumerable<string> Missing(
        Regex name,
        IEnumerable<string> files,
        string what,
        Func<string, bool> isThere
    ) =>
        files
            .SelectMany(file => name.Matches(WithoutHeader(file)).Select(it => (it.Value, File: file)))
            .DistinctBy(it => it.Value)
            // A name with a number in it is there when the first one is.
            .Where(it => !isThere(Hole().Replace(it.Value, "1")))
            .Select(it => $"{Path.GetFileName(it.File)} names the {what} \"{it.Value}\", which does not exist.");

    /// <summary>The first line of a table names its columns.</summary>
    static string WithoutHeader(string file) =>
        File.ReadAllText(file) is var text && file.EndsWith(".csv") ? text[text.IndexOf('\n')..] : text;

    // How the names of sprites begin, in code and tables. Files of larger pictures have other names, or an ending.
    [GeneratedRegex(
        """(?<=[",])(icon|btn(?!_dev_)|card|boost_bg|Icon|HotEvent|BoostType|Mark)_(\w|{\d}|(?<=0){[^}]*})+(?=[",\r\n])"""
    )]
    private static partial Regex PictureName();

    // All sprites that code puts into an image by their whole name.
    [GeneratedRegex("""(?<=\b(?:Sprite\.Find\(|SpriteName = )[^;]*")[a-z][\w/-]*[a-z\d](?=")""")]
    private static partial Regex ShownPicture();

    [GeneratedRegex("""(?<=\bColor\.Named\([^;)]*")[a-z]\w*(?=")""")]
    private static partial Regex ColorName();

    [GeneratedRegex("""(?<=")(?!sprites/)[a-z]+/(?:[\w-]+/)*[\w-]+(?=")""")]
    private static partial Regex FileName();

    [GeneratedRegex("""(?<=")S[ME]_\w*[^\W_](?=")""")]
    private static partial Regex TextKey();

    // Numbers of sounds of the interface, music and places, which no other number looks like. Other sounds are known by the call
    // or the constant that names them.
    [GeneratedRegex(@"\b(80|90|100)0(?!00)\d\d\b|\b901\d\d\b|(?<=Sound[A-Za-z]* = |Play(?:At|Sound)\()[1-9]\d*\b")]
    private static partial Regex SoundId();

    // Numbers of texts in UIString that no other number looks like.
    [GeneratedRegex(@"\b(102|168|503)\d\d\b|\b500(?!00|18)\d\d\b")]
    private static partial Regex TextId();

    // Names in calls of SYSTEM_VALUE_DATA_LIST. Those that stand elsewhere are known by how they begin.
    [GeneratedRegex(
        """
            (?<=(?<!Preferences\.)\bGet(?:Value|Int|Share|Seconds|Limit)\([^;)]*")[A-Za-z](?:\w|{[^}]*})+(?=")
            |(?<=")(?:MaxCurrency_|ShipHpWarning_|Default(?:Tail|Missile)Damage|Enemy(?:Power|HP))\w+(?=")
            """,
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex SystemValue();

    // The options that a sheet of options shows.
    [GeneratedRegex("""(?<=<UILobbyOption(?:Item|Volume) [^>]*\bkey=")\w+""")]
    private static partial Regex Option();

    // The place in an interpolated text where a value is filled in.
    [GeneratedRegex("{[^}]*}")]
    private static partial Regex Hole();
}
