using System.Numerics;
using Vimra.Engine;
using Vimra.Game;
using Group = Vimra.Engine.Group;

namespace Vimra.Play;

/// <summary>
/// Checks in driven runs that players can read what is on the screen: no text may be cut off, leave its frame, overlap another or
/// lie below a pilot who speaks. What is wrong at two looks in a row is logged as an error, as texts pass each other while they
/// move.
/// </summary>
sealed class Legibility
{
    /// <summary>Call it after each frame.</summary>
    public void Look()
    {
        if (++frames % LookEvery != 0)
            return;
        texts.Clear();
        voices.Clear();
        foreach (var scene in Scenes.All.Append(Scenes.Kept))
        foreach (var root in scene.Nodes)
            Add(root, default);
        var now = FindFaults();
        foreach (string fault in now.Where(it => before.Contains(it) && told.Add(it)))
            Log.Error(fault);
        before = now;
    }

    // Frames from one look to the next.
    const int LookEvery = 30;

    // Texts that overlap by less only touch.
    const float Touch = 4;

    // Rows also hang on narrower things, such as a time below a round sign.
    const float LeastFrame = 100;

    // Fainter texts are about to go or to come.
    const float Clear = 0.6f;

    // The number of nodes from a text upwards that belong to the same widget.
    const int Near = 4;

    int frames;

    // The texts on the screen in the order in which they are drawn.
    readonly List<Seen> texts = [];

    // Pilots who speak in a battle, and the number of texts that are drawn before them.
    readonly List<(Node Node, int Below)> voices = [];

    // Faults that have been logged, and all of the last look.
    readonly HashSet<string> told = [];
    HashSet<string> before = [];

    /// <param name="IsOutside">Whether the text is in a row that has grown out of its frame.</param>
    readonly record struct Seen(Text Text, Area Area, bool IsOutside);

    /// <summary>What is wrong with the texts, a sentence for each fault.</summary>
    HashSet<string> FindFaults()
    {
        HashSet<string> faults = [];
        for (int i = 0; i < texts.Count; i++)
        {
            var text = texts[i].Text;
            if (texts[i].IsOutside)
                faults.Add($"{text.Node.Path} leaves its frame: {text.Value}");
            else if (IsCutOff(text))
                faults.Add($"{text.Node.Path} is cut off: {text.Value}");
            for (int below = 0; below < i; below++)
                if (Overlap(texts[below], texts[i]))
                {
                    var covered = texts[below].Text;
                    faults.Add($"{text.Node.Path} lies over {covered.Node.Path}: {text.Value}, {covered.Value}");
                }
        }
        foreach (var (voice, below) in voices)
            for (int i = 0; i < below; i++)
                if (Covers(voice, texts[i]))
                    faults.Add($"{voice.Path} covers {texts[i].Text.Node.Path}");
        return faults;
    }

    /// <summary>Adds the texts of a node and of all below it.</summary>
    /// <param name="frame">The area of the nearest node above that doesn't grow with its texts.</param>
    void Add(Node node, Area frame, float alpha = 1)
    {
        if (!node.IsShown)
            return;
        alpha *= node.Get<Group>()?.Alpha ?? 1;
        if (alpha < Clear)
            return;
        if (node.HasRect)
        {
            if (node.Get<CoversOthers>() is { IsVoice: true })
                voices.Add((node, texts.Count));
            if (node.Get<Text>() is { Enabled: true, Value.Length: > 0 } text && alpha * text.Alpha >= Clear)
            {
                var area = OnCanvas(node, text.Filled);
                bool isInRow = node.Parent?.Get<Stack>() is not null;
                bool isOutside = isInRow && (area.X < frame.X - Touch || area.Right > frame.Right + Touch);
                // What has scrolled out of its view covers nothing.
                if (text.GetAbove<Mask>() is { } view)
                    area = area.Within(OnCanvas(view.Node, view.Rect.Area));
                texts.Add(new(text, area, isOutside));
            }
            if (node.Get<Stack>() is null && node.Rect.Width > LeastFrame)
                frame = OnCanvas(node, node.Rect.Area);
        }
        foreach (var child in node.Children)
            Add(child, frame, alpha);
    }

    static Area OnCanvas(Node node, Area area)
    {
        Vector3 min = node.ToWorld(new Vector3(area.Min, 0)),
            max = node.ToWorld(new Vector3(area.Max, 0));
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    // Notices and letters begin in their list, and go on where they are read.
    static bool IsCutOff(Text text) =>
        text.IsCut && text.Rect.Width >= 1 && text.Name is not ("m_TxtDesc" or "txtMessage");

    /// <summary>
    /// Whether two texts of the same widget overlap. Others are mostly parts of windows that cover each other, or of a list that is
    /// longer than its view.
    /// </summary>
    static bool Overlap(in Seen one, in Seen other)
    {
        var both = one.Area.Within(other.Area);
        return both.Width > Touch
            && both.Height > Touch
            // Numbers in the field pass each other, and a button that is pressed shows its words twice.
            && (one.Text.Value.Any(char.IsLetter) || other.Text.Value.Any(char.IsLetter))
            && one.Text.Value != other.Text.Value
            && AreNear(one.Text.Node, other.Text.Node)
            && !IsCovered(both.Middle, one.Text.Node, other.Text.Node);
    }

    /// <summary>Whether a voice lies over a text of its canvas. Numbers in the field, on another one, pass below it.</summary>
    static bool Covers(Node voice, in Seen text) =>
        OnCanvas(voice, voice.Rect.Area).Within(text.Area) is { Width: > Touch, Height: > Touch }
        && voice.GetAbove<Canvas>() == text.Text.GetAbove<Canvas>();

    static bool AreNear(Node one, Node other) =>
        Above(one).Take(Near).Intersect(Above(other).Take(Near)).Any(static it => it.Get<Canvas>() is null);

    /// <summary>Whether a sheet or a button that belongs to one of two texts lies between them.</summary>
    static bool IsCovered(Vector2 place, Node one, Node other) =>
        Presses.Find(Canvas.ToScreen(place)) is { } front
        && Above(front.Node).Intersect(Above(one)).Count() != Above(front.Node).Intersect(Above(other)).Count();

    /// <summary>A node and all that it is a part of.</summary>
    static IEnumerable<Node> Above(Node node)
    {
        for (Node? at = node; at != null; at = at.Parent)
            yield return at;
    }
}
