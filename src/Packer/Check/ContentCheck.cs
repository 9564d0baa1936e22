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
        foreach (string folder in Directory.EnumerateDirectories(Path.Combine(Home.Content, "sprites")))
            Sprite.AddSheet(
                NamesOnly(
                    Directory
                        .EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
                        .Select(file => VectorSprites.NameOf(file, folder))
                )
            );
        Sprite.AddSheet(NamesOnly(ShipPictures.Names));
        Sprite.AddSheet(NamesOnly(PilotHeads.Names));
        Sprite.AddSheet(NamesOnly(PictureCut.Cards.Select(it => it.Name)));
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
            .Load(Path.Combine(Home.Content, file), LoadOptions.SetLineInfo)
            .Descendants()
            .Attributes("text")
        where text.Value.Any(char.IsLetter)
        select $"{file}:{((IXmlLineInfo)text).LineNumber}: \"{text.Value}\" belongs into a table of texts: string=\"SM_…\".";

    /// <summary>
    /// Parts that the clip "Close" moves and "Open" doesn't put back: they would be missing from the second time on.
    /// </summary>
    public IEnumerable<string> LeftAsClosed() =>
        from file in Played.Order()
        from node in XDocument.Load(Path.Combine(Home.Content, file)).Descendants()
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
        from sprite in XDocument.Load(Path.Combine(Home.Content, file)).Descendants("Sprite")
        group file by sprite.Attribute("name")!.Value into name
        where name.Count() > 1
        select $"\"{name.Key}\" stands for two pictures: {string.Join(" and ", name)}.";

    /// <summary>Pictures that the code or a table names and no sprite or alias has.</summary>
    public static IEnumerable<string> Pictures() =>
        FilesBelow("content/tables", "*.csv")
            .Concat(Sources)
            .SelectMany(file => PictureName().Matches(WithoutHeader(file)).Select(it => (it.Value, File: file)))
            // A name with a number in it is there when the first one is.
            .Where(it => Sprite.Find(it.Value.Replace("{0}", "1").Replace("{1}", "1")) is null)
            .DistinctBy(it => it.Value)
            .Select(it => $"{Path.GetFileName(it.File)} names the picture \"{it.Value}\", which does not exist.");

    /// <summary>Keys of texts that the code, a template or an answer of the server uses and the tables of texts lack.</summary>
    public IEnumerable<string> Texts() =>
        Texts(
            ((string[])["SystemString", "ErrorCodeString", "UIString"])
                .SelectMany(table => File.ReadLines(Path.Combine(Home.Content, "tables", table + ".csv")))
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
            .Where(key => !known.Contains(key))
            .Select(key => $"{PlaceOf(key)}: there is no text \"{key}\".");

    /// <summary>The first line that names a text.</summary>
    static string PlaceOf(string key)
    {
        var name = new Regex($@"\b{Regex.Escape(key)}\b");
        return FilesBelow("content/ui", "*.xml")
            .Concat(FilesBelow("content", "*.xml"))
            .Concat(Sources)
            .SelectMany(static file => File.ReadLines(file).Select((text, i) => (File: file, Line: i + 1, Text: text)))
            .Where(it => name.IsMatch(it.Text))
            .Select(static it => $"{Path.GetRelativePath(Path.Combine(Home.Content, ".."), it.File)}:{it.Line}")
            .FirstOrDefault("A template");
    }

    public static IEnumerable<string> Tables() => new TableCheck(TableCheck.Content).FindFaults();

    /// <summary>Sounds and system values that the code or a template names and the tables lack.</summary>
    public static IEnumerable<string> Rows() =>
        Named(SoundId(), "SoundData", 0, "sound").Concat(Named(SystemValue(), "SystemValueData", 1, "system value"));

    static IEnumerable<string> Named(Regex name, string table, int column, string what)
    {
        var known = TableCheck
            .Content[table]
            .Split('\n')
            .Select(it => it.Split(',').ElementAtOrDefault(column))
            .ToHashSet();
        return Sources
            .Concat(FilesBelow("src/Server", "*.cs"))
            .Concat(FilesBelow("content", "*.xml"))
            .SelectMany(file => name.Matches(File.ReadAllText(file)).Select(it => (it.Value, File: file)))
            .DistinctBy(it => it.Value)
            .Where(it => !known.Contains(it.Value))
            .Select(it => $"{Path.GetFileName(it.File)} names the {what} {it.Value}, which does not exist.");
    }

    /// <summary>Sounds and music that players could not hear, or would wait for.</summary>
    public static IEnumerable<string> Sounds() =>
        from file in Directory.EnumerateFiles(Path.Combine(Home.Content, "sounds")).Order()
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
        from call in XDocument.Load(Path.Combine(Home.Content, file)).Descendants("Event").Attributes("call")
        select (file, call.Value);

    static readonly string[] styles = ["ui/style.xml", "ui/sprites.xml", "sprites/ships.xml", "sprites/places.xml"];

    readonly FolderStore content = new(Home.Content);
    readonly Func<string, string> strings;
    readonly HashSet<string> used = [];

    string Note(string key)
    {
        used.Add(key);
        return key;
    }

    static bool IsTemplate(string file) =>
        file.EndsWith(".xml")
        && File.ReadLines(Path.Combine(Home.Content, file)) is var lines
        && !lines.Any(line => line.StartsWith("<Style") || line.StartsWith("<Clips"));

    /// <summary>A sheet with names of sprites alone, so that nothing has to be drawn.</summary>
    static SpriteSheet NamesOnly(IEnumerable<string> names) =>
        new(1, names.ToDictionary(it => it, _ => new SpriteEntry(1, 1)));

    /// <summary>The first line of a table names its columns.</summary>
    static string WithoutHeader(string file) =>
        File.ReadAllText(file) is var text && file.EndsWith(".csv") ? text[text.IndexOf('\n')..] : text;

    internal static IEnumerable<string> Sources => FilesBelow("src/Game", "*.cs");

    internal static IEnumerable<string> FilesBelow(string folder, string pattern) =>
        Directory.EnumerateFiles(Path.Combine(Home.Content, "..", folder), pattern, SearchOption.AllDirectories);

    // How the names of sprites begin, in code and tables. Files of larger pictures have other names, or an ending.
    [GeneratedRegex(
        """(?<=[",])(icon|btn(?!_dev_)|card|boost_bg|Icon|HotEvent|BoostType|Mark)_(\w|{\d})+(?=[",\r\n])"""
    )]
    private static partial Regex PictureName();

    [GeneratedRegex("""(?<=")SM_\w*[^\W_](?=")""")]
    private static partial Regex TextKey();

    // Numbers of sounds of the interface, music and places. No other number looks like them.
    [GeneratedRegex(@"\b(80|90|100)0(?!00)\d\d\b|\b901\d\d\b")]
    private static partial Regex SoundId();

    [GeneratedRegex("""(?<=\b(?:dataSystem\.GetValue|system\.GetValue|GetMost|Percent)\(")\w+(?=")""")]
    private static partial Regex SystemValue();
}
