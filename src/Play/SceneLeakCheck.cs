using Vimra.Engine;

namespace Vimra.Play;

/// <summary>
/// Checks in driven runs that scenes which have gone leave memory too. One static field or list that still knows a single widget
/// keeps all of its scene, with the models and pictures.
/// </summary>
sealed class SceneLeakCheck
{
    public SceneLeakCheck() =>
        Scenes.Loaded += scene => tops.AddRange(scene.Nodes.Select(it => (scene.Name, new WeakReference<Node>(it))));

    /// <summary>Logs an error for each scene that has gone but is still held.</summary>
    public void Tell()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        foreach (
            var scene in tops.Where(static it => IsLeft(it.Top)).GroupBy(static it => it.Scene, static it => it.Top)
        )
            Log.Error(
                $"{scene.Key} has gone, but something still holds {string.Join(", ", scene.Select(NameOf))}: {WayTo(scene.First())}"
            );
    }

    readonly List<(string Scene, WeakReference<Node> Top)> tops = [];

    static bool IsLeft(WeakReference<Node> top) => top.TryGetTarget(out var node) && node.IsDestroyed;

    static string WayTo(WeakReference<Node> top) => top.TryGetTarget(out var node) ? GcRootSearch.WayTo(node) : "";

    static string NameOf(WeakReference<Node> top) => top.TryGetTarget(out var node) ? node.Name : "";
}
