/*
 * Turns clip markup into Clip objects and keeps the sets it has read. Find resolves a name to a
 * file, takes a model's clips from the loaded model, and otherwise hands each child of the root
 * element to Read, which gathers tracks through AddTracks, ReadKey and ReadValue. Malformed text
 * surfaces from these helpers as a FormatException; Read turns it into an issue and drops that one
 * clip, so the others still load.
 */
using System.Globalization;
using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Reads clips: <c>&lt;Clip name="Open" length="0.3"&gt;&lt;Move path="sheet" scale="0:0.96 0.3:1/outQuart"/&gt;&lt;Event
/// at="0.3" call="Ready" with="2"/&gt;&lt;/Clip&gt;</c>. A key is a time, its value, and the curve that leads there.
/// </summary>
internal static class ClipFiles
{
    /// <summary>The shared clips of a file below "ui/" or "clips/".</summary>
    public static ClipSet Find(string name)
    {
        // Held while the file is read too, so that two threads asking for one name don't both
        // parse it. Sets are kept under the name as given, not under the path.
        lock (known)
        {
            if (known.TryGetValue(name, out var set))
                return set;
            string path = Template.PathOf(name) ?? throw new FormatException($"There are no clips \"{name}\".");
            // A model's clips are not kept in known; each call asks Assets for the model again.
            if (ModelElements.IsModel(path))
                return Assets.LoadNow<Model>(path)?.Clips ?? ClipSet.Empty;
            var issues = new List<TemplateIssue>();
            var root = TemplateElement.Read(path, issues);
            // Select is lazy: Read adds its issues only while the set is being filled, so the
            // logging has to come after this. OfType drops the nulls of broken clips.
            set = new ClipSet(root.Children.Select(it => Read(it, issues)).OfType<Clip>());
            foreach (var issue in issues)
                Log.Once(LogKind.Error, issue.ToString());
            return known[name] = set;
        }
    }

    public static Clip? Read(TemplateElement from, List<TemplateIssue> issues)
    {
        try
        {
            var tracks = new List<Track>();
            var events = new List<ClipEvent>();
            foreach (var child in from.Children)
                if (child.Tag == "Move")
                    AddTracks(child, tracks);
                else if (child.Tag == "Event")
                    events.Add(new(Number(child["at"] ?? "0"), child["call"] ?? "", child["with"]));
                else
                    throw new FormatException($"A clip has no <{child.Tag}>.");
            // Without a length attribute the clip ends at its last key or event: keys up to 0.3
            // and an event at 0.5 give 0.5. DefaultIfEmpty makes it 0 where there are no keys, as
            // Max would throw. A given length wins even if it is shorter.
            float length = tracks.SelectMany(it => it.Keys).Select(it => it.Time).DefaultIfEmpty().Max();
            if (events.Count > 0)
                length = Math.Max(length, events.Max(it => it.Time));
            return new Clip
            {
                Name = from["name"] ?? throw new FormatException("A clip needs a name."),
                Length = from["length"] is { } given ? Number(given) : length,
                Loops = from["loops"] == "true",
                Next = from["next"],
                When = from["when"],
                Tracks = [.. tracks],
                Events = [.. events.OrderBy(it => it.Time)],
            };
        }
        catch (FormatException error)
        {
            issues.Add(new TemplateIssue(from.File, from.Line, error.Message));
            return null;
        }
    }

    static readonly Dictionary<string, ClipSet> known = [];

    static void AddTracks(TemplateElement from, List<Track> into)
    {
        foreach (var (name, keys) in from.Attributes)
        {
            if (name == "path")
                continue;
            // An attribute that matches no channel becomes a Field track under its own name, so a
            // misspelt channel raises no error here.
            bool isChannel = Enum.TryParse<Channel>(ChannelName(name), true, out var channel);
            into.Add(
                new Track
                {
                    Path = from["path"] ?? "",
                    Channel = isChannel ? channel : Channel.Field,
                    Field = isChannel ? "" : name,
                    Keys =
                    [
                        .. keys.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(it => ReadKey(it, channel)),
                    ],
                }
            );
        }
    }

    /// <summary>The name of a channel. Clips may use the short names that templates have for placing a node.</summary>
    static string ChannelName(string name) =>
        name switch
        {
            "pos" => nameof(Channel.Anchored),
            "rot" => nameof(Channel.Euler),
            _ => name,
        };

    static ClipKey ReadKey(string text, Channel channel)
    {
        int colon = text.IndexOf(':');
        if (colon < 0)
            throw new FormatException($"\"{text}\" is no key: a time, ':' and a value.");
        string value = text[(colon + 1)..];
        // In "0.3:1/outQuart" the value ends in a letter and "outQuart" is a curve, which leaves
        // "1". "night/0" ends in a digit and stays whole. An unknown curve also stays in the
        // value, so for a plain number it fails in Number.
        var ease = Ease.Linear;
        // A colour may have its opacity behind a slash instead: "night/0".
        if (
            value.LastIndexOf('/') is var slash and > 0
            && char.IsLetter(value[^1])
            && Enum.TryParse(value[(slash + 1)..], true, out ease)
        )
            value = value[..slash];
        return new ClipKey(Number(text[..colon]), ReadValue(value, channel), ease);
    }

    /// <summary>Reads the value of a key. One number alone counts for all, but for a rotation it is the turn in the picture.</summary>
    static Vector4 ReadValue(string text, Channel channel)
    {
        if (channel == Channel.Color)
            return ((Color)ValueParser.Read(text, typeof(Color))!).ToVector();
        if (channel == Channel.Active)
            return new Vector4(text is "true" or "1" ? 1 : 0);
        string[] parts = text.Split(',');
        if (parts.Length == 1)
            return channel == Channel.Euler ? new Vector4(0, 0, Number(text), 0) : new Vector4(Number(text));
        // Parts that are not given stay 0, and those after the fourth are ignored: "1,2" becomes
        // (1, 2, 0, 0).
        var all = new Vector4();
        for (int i = 0; i < Math.Min(4, parts.Length); i++)
            all[i] = Number(parts[i]);
        return all;
    }

    /// <summary>
    /// The invariant culture keeps "0.3" the same number on systems that write a decimal comma.
    /// </summary>
    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"\"{text}\" is not a number.");
}
