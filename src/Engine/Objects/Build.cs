namespace Vimra.Engine;

/// <summary>
/// Brings trees to life that were put together without hooks, by the loader of files or by a copy: first all stand in
/// their place, then all are created, then those that are shown come alive.
/// </summary>
internal static class Build
{
    public static void Finish(Node root, Node? parent, Scene? scene = null)
    {
        root.Attach(parent, parent is null ? scene ?? Scenes.ForNew : null, int.MaxValue);
        Create([root]);
    }

    /// <summary>The nodes at the top of a scene, which are created together.</summary>
    public static void Finish(List<Node> roots, Scene scene)
    {
        foreach (var root in roots)
            root.Attach(null, scene, int.MaxValue);
        Create(roots);
    }

    static void Create(List<Node> roots)
    {
        var all = World.Lists.Rent();
        foreach (var root in roots)
            root.GetAllBelow(all);
        foreach (var it in all)
            it.CreateNow();
        foreach (var root in roots)
            if (!root.IsDestroyed)
                root.SyncShown();
        // Those that became shown through a hook before they were created.
        foreach (var it in all)
            if (!it.IsDestroyed)
                it.SyncHooks();
        World.Lists.Return(all);
    }
}
