using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Looks through the content for faults that would only show while playing: faults and open fields of templates, pictures and
/// texts that are named and don't exist. Tables are checked by <see cref="TableCheck"/>.
/// </summary>
public sealed partial class ContentCheck : IDisposable
{
    public ContentCheck()
    {
        Template.AddComponents(typeof(PLAY_DATA).Assembly);
        Assets.Mount(content);
        Template.Clear();
        foreach (string folder in Directory.EnumerateDirectories(Path.Combine(ProjectFolder.Content, "sprites")))
            Sprite.AddSheet(
                NamesOnly(
                    Directory
                        .EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
                        .Select(file => VectorSprites.NameOf(file, folder))
                )
            );
        Sprite.AddSheet(NamesOnly(ShipPictures.Names));
        Sprite.AddSheet(NamesOnly(PilotHeads.Names));
        Sprite.AddSheet(NamesOnly(PictureCrop.Cards.Select(it => it.Name)));
        foreach (string style in styles)
            StyleFile.Load(style);
        (strings, Text.Strings) = (Text.Strings, Note);
    }

    public void Dispose()
    {
        Text.Strings = strings;
        Assets.Unmount(content);
        Template.Clear();
    }

    /// <summary>Faults of templates; with the drafts, also the fields that are still open there.</summary>
    public IEnumerable<string> Templates(bool withDrafts = false) =>
        content
            .Names.Where(IsTemplate)
            .Order(StringComparer.Ordinal)
            .SelectMany(file => Template.Check(file, withDrafts))
            .Select(it => it.ToString())
            .Concat(UnknownCalls())
            .Distinct();

    /// <summary>All templates but the gallery, which no player sees.</summary>
    internal IEnumerable<string> Played => content.Names.Where(it => IsTemplate(it) && !it.StartsWith("ui/gallery/"));

    /// <summary>
    /// Words that a template writes itself, with text="…": they would stay English in every language. The gallery, which no
    /// player sees, may have samples.
    /// </summary>
    public IEnumerable<string> FixedTexts() =>
        from file in Played.Order()
        from text in XDocument
            .Load(Path.Combine(ProjectFolder.Content, file), LoadOptions.SetLineInfo)
            .Descendants()
            .Attributes("text")
        where text.Value.Any(char.IsLetter)
        select $"{file}:{((IXmlLineInfo)text).LineNumber}: \"{text.Value}\" belongs into a table of texts: string=\"SM_…\".";

    /// <summary>
    /// Parts that the clip "Close" moves and "Open" doesn't put back: they would be missing from the second time on.
    /// </summary>
    public IEnumerable<string> LeftAsClosed() =>
        from file in Played.Order()
        from node in XDocument.Load(Path.Combine(ProjectFolder.Content, file)).Descendants()
        let opening = TracksOf(node, "Open").ToHashSet()
        where opening.Count > 0
        from track in TracksOf(node, "Close")
        where !opening.Contains(track)
        select $"{file}: the clip \"Close\" moves {track}, and \"Open\" does not put it back.";

    static IEnumerable<string> TracksOf(XElement node, string clip) =>
        from move in node.Elements("Clip").Where(it => it.Attribute("name")?.Value == clip).Elements("Move")
        from track in move.Attributes()
        where track.Name != "path"
        select $"{move.Attribute("path")?.Value}'s {track.Name}";

    /// <summary>Names that stand for two pictures: which one is seen would depend on what has been loaded.</summary>
    public static IEnumerable<string> NamedTwice() =>
        from file in styles
        from sprite in XDocument.Load(Path.Combine(ProjectFolder.Content, file)).Descendants("Sprite")
        group file by sprite.Attribute("name")!.Value into name
        where name.Count() > 1
        select $"\"{name.Key}\" stands for two pictures: {string.Join(" and ", name)}.";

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

    public static IEnumerable<string> Tables() => new TableCheck(TableCheck.Content).FindFaults();

    /// <summary>Sounds, texts and system values that the code or a template names and the tables lack.</summary>
    public static IEnumerable<string> Rows() => Rows(TableCheck.Content);

    /// <param name="tables">The tables by name.</param>
    public static IEnumerable<string> Rows(IReadOnlyDictionary<string, string> tables)
    {
        string[] files = [.. Sources, .. FilesBelow("src/Server", "*.cs"), .. FilesBelow("content", "*.xml")];
        return Missing(SoundId(), files, "sound", Column("SoundData", 0))
            .Concat(Missing(TextId(), files, "text", Column("UIString", 0)))
            .Concat(Missing(SystemValue(), files, "system value", Column("SystemValueData", 1)));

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

    /// <summary>Sounds and music that players could not hear, or would wait for.</summary>
    public static IEnumerable<string> Sounds() =>
        from file in Directory.EnumerateFiles(Path.Combine(ProjectFolder.Content, "sounds")).Order()
        where Path.GetExtension(file) is ".ogg" or ".wav"
        let fault = SoundClip.FaultOf(file, File.ReadAllBytes(file))
        where fault is not null
        select $"sounds/{Path.GetFileName(file)}: {fault}";

    /// <summary>Calls of clips to methods that don't exist. Clips name them, so this would only show while playing.</summary>
    IEnumerable<string> UnknownCalls() =>
        from call in ClipCalls
        where !ClipMethods.Contains(call.Method)
        select $"{call.File}: no method for clips is called \"{call.Method}\".";

    internal static IReadOnlySet<string> ClipMethods { get; } =
        typeof(PLAY_DATA)
            .Assembly.GetTypes()
            .SelectMany(static it =>
                it.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            )
            .Where(static it => it.IsDefined(typeof(ClipEventAttribute)))
            .Select(static it => it.Name)
            .ToHashSet();

    internal IEnumerable<(string File, string Method)> ClipCalls =>
        from file in content.Names.Where(static it => it.EndsWith(".xml")).Order()
        from call in XDocument.Load(Path.Combine(ProjectFolder.Content, file)).Descendants("Event").Attributes("call")
        select (file, call.Value);

    static readonly string[] styles = ["ui/style.xml", "ui/sprites.xml", "sprites/ships.xml", "sprites/places.xml"];

    readonly FolderStore content = new(ProjectFolder.Content);
    readonly Func<string, string> strings;
    readonly HashSet<string> used = [];

    string Note(string key)
    {
        used.Add(key);
        return key;
    }

    static bool IsTemplate(string file) =>
        file.EndsWith(".xml")
        && File.ReadLines(Path.Combine(ProjectFolder.Content, file)) is var lines
        && !lines.Any(line => line.StartsWith("<Style") || line.StartsWith("<Clips"));

    /// <summary>A sheet with names of sprites alone, so that nothing has to be drawn.</summary>
    static SpriteSheet NamesOnly(IEnumerable<string> names) =>
        new(1, names.ToDictionary(it => it, _ => new SpriteEntry(1, 1)));

    /// <summary>The first line of a table names its columns.</summary>
    static string WithoutHeader(string file) =>
        File.ReadAllText(file) is var text && file.EndsWith(".csv") ? text[text.IndexOf('\n')..] : text;

    internal static IEnumerable<string> Sources => FilesBelow("src/Game", "*.cs");

    internal static IEnumerable<string> FilesBelow(string folder, string pattern) =>
        Directory.EnumerateFiles(
            Path.Combine(ProjectFolder.Content, "..", folder),
            pattern,
            SearchOption.AllDirectories
        );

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
            |(?<=")(?:MaxCurrency_|ShipHpWarning_|Default(?:Tail|Missile)Damage)\w+(?=")
            """,
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex SystemValue();

    // The place in an interpolated text where a value is filled in.
    [GeneratedRegex("{[^}]*}")]
    private static partial Regex Hole();
}
