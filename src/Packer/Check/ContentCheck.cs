using System.Reflection;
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
    // The files that give names to pictures and colours.
    static readonly string[] styles = ["ui/style.xml", "ui/sprites.xml", "sprites/ships.xml", "sprites/places.xml"];

    readonly FolderStore content = new(ProjectFolder.Content);

    // The texts of the game, which come back when the check is over.
    readonly Func<string, string> stringsBefore;

    // The keys of texts for which templates have asked.
    readonly HashSet<string> used = [];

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
        stringsBefore = Text.Strings;
        Text.Strings = NoteUse;
    }

    public void Dispose()
    {
        Text.Strings = stringsBefore;
        Assets.Unmount(content);
        Template.Clear();
    }

    /// <summary>Files in which a tag isn't closed, or the like. No other check can read them.</summary>
    public static IEnumerable<string> Unreadable() =>
        from file in Directory.EnumerateFiles(ProjectFolder.Content, "*.xml", SearchOption.AllDirectories).Order()
        let fault = FaultOf(file)
        where fault is not null
        select $"{Path.GetRelativePath(ProjectFolder.Content, file)}: {fault}";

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

    public static IEnumerable<string> Tables() => new TableCheck(TableCheck.Content).FindFaults();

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

    static string? FaultOf(string file)
    {
        try
        {
            XDocument.Load(file);
            return null;
        }
        catch (XmlException e)
        {
            return e.Message;
        }
    }

    string NoteUse(string key)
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

    internal static IEnumerable<string> Sources => FilesBelow("src/Game", "*.cs");

    internal static IEnumerable<string> FilesBelow(string folder, string pattern) =>
        Directory.EnumerateFiles(
            Path.Combine(ProjectFolder.Content, "..", folder),
            pattern,
            SearchOption.AllDirectories
        );
}
