using System.Diagnostics.CodeAnalysis;

namespace Vimra.Engine;

/// <summary>
/// An object in the scene, with a name, a place, components, and child nodes. It is shown if it and all nodes above it are
/// active. Its place is in <c>Node.Pose.cs</c>, the engine's work on the tree in <c>Node.Tree.cs</c>.
/// </summary>
public sealed partial class Node : EngineObject
{
    // Fields that each frame reads on thousands of nodes come first, so that they are side by side in memory.
    Node? parent;

    // The node's own clock, else that of its parent.
    IClock? clock;
    internal Rect? rect;
    ITreeWatcher? watcher;

    // The child that was settled since this node was last marked stale; this node itself if there are several.
    Node? follower;

    // With room for the nodes that a battle adds later.
    internal readonly List<Node> children = new(4);

    /// <summary>Creates a node below another one, or at the top of the current scene.</summary>
    public Node(string name, Node? parent = null)
    {
        Name = name;
        if (parent is { rect: not null })
            Join(new Rect());
        if (parent.IsAlive())
            Attach(parent, null);
        else
            Attach(null, Scenes.ForNew);
        SyncShown();
    }

    public string Name { get; set; }

    /// <summary>A word for the kind of node, such as "Enemy", by which others recognise it.</summary>
    public string Tag { get; set; } = "";

    /// <summary>The layer's number, 0 to 31: cameras and physics queries choose by it.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value)
                return;
            int before = layer;
            layer = value;
            foreach (var it in components)
                if (it is Collider body)
                    Physics.ChangeLayer(body, before);
            watcher?.Changed(this, TreeChange.Look);
        }
    }

    public Node? Parent => parent.OrNull();

    public Node Root
    {
        get
        {
            var it = this;
            while (it.parent is { } above)
                it = above;
            return it;
        }
    }

    /// <summary>
    /// The node's own switch, off once it is destroyed. <see cref="IsShown"/> tells whether the node is active in the scene.
    /// </summary>
    public bool IsActive => activeSelf;

    public bool IsShown => shown;

    /// <summary>
    /// The clock for everything here and below that waits or moves, such as that of a battle, which can slow down or stop. A node
    /// without one uses that of the nearest node above, else the engine's. Set it before anything waits.
    /// </summary>
    [AllowNull]
    public IClock Clock
    {
        get => clock ?? Time.Scaled;
        set
        {
            ownsClock = false;
            SetClock(value ?? parent?.clock);
            ownsClock = value is not null;
        }
    }

    /// <summary>Whether everything here and below that waits or moves goes on while the time scale is 0.</summary>
    public bool IsUnscaled
    {
        get => Clock == Time.Real;
        set => Clock = value ? Time.Real : null;
    }

    /// <summary>The scene of the node; null once it is destroyed.</summary>
    internal Scene? Scene => Root.scene;

    public int ChildCount => children.Count;

    /// <summary>The child nodes, in drawing order. The current one may leave during the loop.</summary>
    public ChildWalk Children => new(children);

    public Node Child(int index) => children[index];

    /// <summary>Reserves memory for child nodes, before many are added at once.</summary>
    public void MakeRoom(int count) => children.EnsureCapacity(count);

    public IReadOnlyList<Component> Components => components;

    /// <summary>The index among the siblings; later ones are drawn in front.</summary>
    public int Order
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            int from = siblings.IndexOf(this),
                to = Math.Clamp(value, 0, siblings.Count - 1);
            if (from == to)
                return;
            siblings.RemoveAt(from);
            siblings.Insert(to, this);
            watcher?.Changed(this, TreeChange.Order);
        }
    }

    public void ToFront() => Order = int.MaxValue;

    /// <summary>Shows or hides the node and all below it. Their hooks are called inside this call.</summary>
    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed)
            return;
        activeSelf = active;
        SyncShown();
    }

    /// <summary>Moves the node below another one, as its last child, or to the top of the current scene.</summary>
    /// <param name="keepPlace">Keeps the place in the world; otherwise the local values are kept.</param>
    public void SetParent(Node? to, bool keepPlace = true)
    {
        if (IsDestroyed)
            return;
        to = to.OrNull();
        for (var above = to; above is not null; above = above.parent)
            if (ReferenceEquals(above, this))
                throw new InvalidOperationException($"\"{Name}\" can't be moved below itself.");
        var place = keepPlace ? KeepPlace() : default;
        Detach();
        Attach(to, to is null ? Scenes.ForNew : null);
        if (keepPlace)
            place.Restore(this);
        SyncShown();
    }

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    public T? Get<T>()
        where T : class
    {
        foreach (var it in components)
            if (it is T found && !it.IsDestroyed)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var it in components)
            if (type.IsInstanceOfType(it) && !it.IsDestroyed)
                return it;
        return null;
    }

    /// <summary>The first component of this type here or below, in the order of the tree, including hidden ones.</summary>
    public T? GetBelow<T>()
        where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.GetBelow<T>() is { } found)
                return found;
        return null;
    }

    public Component? GetBelow(Type type)
    {
        if (Get(type) is { } own)
            return own;
        foreach (var child in children)
            if (child.GetBelow(type) is { } found)
                return found;
        return null;
    }

    /// <summary>The nearest component of this type here or above.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var it = this; it is not null; it = it.parent)
            if (it.Get<T>() is { } found)
                return found;
        return null;
    }

    public List<T> GetAllBelow<T>()
        where T : class
    {
        var found = new List<T>();
        GetAllBelow(found);
        return found;
    }

    /// <summary>Adds all components of this type here and below, in the order of the tree, including hidden ones.</summary>
    public void GetAllBelow<T>(List<T> into)
        where T : class
    {
        foreach (var it in components)
            if (it is T found && !it.IsDestroyed)
                into.Add(found);
        foreach (var child in children)
            child.GetAllBelow(into);
    }

    /// <summary>The node at a path of names below this one, such as "body/wing"; null if there is none.</summary>
    public Node? Find(string path)
    {
        var it = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            it = it.ChildNamed(path.AsSpan(range));
            if (it is null)
                return null;
        }
        return it;
    }

    /// <summary>Sets the layer here and on all below.</summary>
    public void SetLayers(int value)
    {
        Layer = value;
        foreach (var child in children)
            child.SetLayers(value);
    }

    /// <summary>
    /// Copies the node with all below it. The copy becomes the last child of the parent, or a top node of the current scene.
    /// </summary>
    public Node Copy(Node? parent = null) => Engine.Copy.Make(this, parent);

    /// <summary>Copies the node of a component with all below it, and returns the copy of the component.</summary>
    public static T Copy<T>(T template, Node? parent = null)
        where T : Component
    {
        int at = template.Node.components.IndexOf(template);
        return (T)template.Node.Copy(parent).components[at];
    }

    /// <summary>The names from the top node down to this one, for messages.</summary>
    public string Path => parent is null ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    internal readonly List<Component> components = [];

    // Only top nodes have it; all others are in the scene of their root.
    Scene? scene;
    int layer;
    bool activeSelf = true;
    bool shown;

    List<Node> Siblings => parent?.children ?? scene?.Roots ?? [this];

    Component Add(Component it)
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"\"{Name}\" is destroyed and can't take a {it.GetType().Name}.");
        // What stands on a canvas needs its rectangle before painting, which may not change the node. Particles can do without.
        if (it is PressArea and not Particles)
            _ = Rect;
        Join(it);
        it.CreateNow();
        it.SyncHooks();
        return it;
    }

    Node? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
            if (name.SequenceEqual(child.Name))
                return child;
        return null;
    }
}

/// <summary>Enumerates the children of a node. The current one may be destroyed or moved meanwhile.</summary>
public struct ChildWalk(List<Node> children)
{
    int at;
    Node? current;

    public readonly Node Current => current!;

    public readonly ChildWalk GetEnumerator() => this;

    public bool MoveNext()
    {
        if (current is not null)
        {
            bool stayed = at < children.Count && ReferenceEquals(children[at], current);
            int now = stayed ? at : children.IndexOf(current);
            at = now >= 0 ? now + 1 : at;
        }
        if (at >= children.Count)
            return false;
        current = children[at];
        return true;
    }
}
