namespace Vimra.Engine;

/// <summary>Nodes that are loaded and destroyed together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;
    public bool IsLoaded { get; internal set; }

    /// <summary>
    /// Whether the scene is ready, but nothing in it is shown. Setting it hides or shows all of its nodes at once.
    /// </summary>
    public bool IsAsleep
    {
        get;
        internal set
        {
            field = value;
            for (int i = 0; i < Roots.Count; i++)
                Roots[i].SyncShown();
        }
    }

    /// <summary>The nodes at the top.</summary>
    public IReadOnlyList<Node> Nodes => Roots;

    /// <summary>The first component of a kind in the scene, hidden ones too; null if there is none.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (var root in Roots)
            if (root.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    internal readonly List<Node> Roots = [];
}
