/*
 * Writes the bounds, decals and node trees of six models to a text file to be read by a person. It
 * asserts nothing, so it fails only by an exception.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class BulletTests : BattleRig
{
    [Fact]
    public void Probe()
    {
        Open();
        Step(10);
        var t = new System.Text.StringBuilder();
        foreach (string name in new[] { "Beacon", "Sentry", "Husk", "Mine", "Burr", "Crate" })
        {
            var model = Assets.LoadNow<Model>($"models/{name}.model")!;
            var node = model.Place(Battle.Node);
            t.AppendLine($"{name} {model.Min} {model.Max} {string.Join(",", model.Decals)}");
            Tell(node, 1);
        }
        // Adds a node before its children and indents two spaces per level, all into the builder t
        // that it shares with the loop.
        void Tell(Node it, int depth)
        {
            t.AppendLine($"{new string(' ', depth * 2)}{it.Name} {it.LocalPosition} {it.LocalScale} {string.Join(",", it.Components.Select(c => c.GetType().Name))}");
            foreach (var c in it.Children)
                Tell(c, depth + 1);
        }
        File.WriteAllText("/tmp/probe.txt", t.ToString());
    }
}
