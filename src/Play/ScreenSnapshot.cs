using System.Numerics;
using System.Text.RegularExpressions;
using Vimra.Engine;
using Group = Vimra.Engine.Group;

namespace Vimra.Play;

/// <summary>
/// The texts and pictures on the screen at one moment, to tell whether a press has been answered. Colours and sizes don't count:
/// every button darkens and shrinks under the finger.
/// </summary>
sealed partial class ScreenSnapshot
{
    public static ScreenSnapshot Now()
    {
        var it = new ScreenSnapshot();
        foreach (var scene in Scenes.All.Append(Scenes.Kept))
        foreach (var root in scene.Nodes)
            it.Add(root);
        return it;
    }

    /// <summary>The nodes that look different than before, have come or have gone.</summary>
    public IEnumerable<Node> ChangedSince(ScreenSnapshot before) =>
        things
            .Where(it => !before.things.TryGetValue(it.Key, out var was) || was != it.Value)
            .Select(static it => it.Key)
            .Concat(before.things.Keys.Where(it => !things.ContainsKey(it)));

    readonly Dictionary<Node, Look> things = [];

    readonly record struct Look(string Words, string Picture, Vector2 Place, float Turn, float Alpha);

    void Add(Node node)
    {
        if (!node.IsShown)
            return;
        if (node.HasRect)
            things[node] = new(
                Clock().Replace(node.Get<Text>()?.Value ?? "", ""),
                node.Get<Image>()?.SpriteName ?? "",
                new(MathF.Round(node.LocalPosition.X), MathF.Round(node.LocalPosition.Y)),
                MathF.Round(node.LocalEuler.Z),
                MathF.Round(node.Get<Group>()?.Alpha ?? 1, 1)
            );
        foreach (var child in node.Children)
            Add(child);
    }

    [GeneratedRegex(@"\d+:\d\d")]
    private static partial Regex Clock();
}
