namespace Vimra.Engine;

/// <summary>Nodes that are loaded and destroyed together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;
    public bool IsLoaded { get; internal set; }

    /// <summary>Whether the scene is ready, but nothing in it is shown.</summary>
    public bool IsAsleep { get; private set; }

    public IReadOnlyList<Node> Nodes => Roots;

    /// <summary>The first component of a kind in it, hidden ones too.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (var root in Roots)
            if (root.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    internal readonly List<Node> Roots = [];

    internal void Sleep(bool asleep)
    {
        IsAsleep = asleep;
        for (int i = 0; i < Roots.Count; i++)
            Roots[i].SyncShown();
    }
}
