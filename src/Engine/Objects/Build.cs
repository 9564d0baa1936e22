namespace Vimra.Engine;

/// <summary>
/// Starts trees that were built without hooks, from a file or as a copy: first all nodes get their place, then all components are
/// created, then those that are shown are enabled.
/// </summary>
internal static class Build
{
    public static void Finish(Node root, Node? parent)
    {
        root.Attach(parent, parent is null ? Scenes.ForNew : null);
        Create([root]);
    }

    /// <summary>Starts the top nodes of a scene together.</summary>
    public static void Finish(List<Node> roots, Scene scene)
    {
        foreach (var root in roots)
            root.Attach(null, scene);
        Create(roots);
    }

    static void Create(List<Node> roots)
    {
        var all = World.Lists.Rent();
        // All are gathered first: hooks may add components, which are then created on their own.
        foreach (var root in roots)
            root.GetAllBelow(all);
        foreach (var it in all)
            it.CreateNow();
        foreach (var root in roots)
            if (!root.IsDestroyed)
                root.SyncShown();
        // A hook may have shown a component before it was created.
        foreach (var it in all)
            if (!it.IsDestroyed)
                it.SyncHooks();
        World.Lists.Return(all);
    }
}
