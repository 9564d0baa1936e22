namespace Vimra.Engine;

// How the engine builds, attaches, watches, shows and destroys trees.
public sealed partial class Node
{
    /// <summary>Creates a node outside all scenes. Its hooks wait until <see cref="Build"/> attaches it.</summary>
    internal Node(string name, bool active)
    {
        Name = name;
        activeSelf = active;
    }

    /// <summary>Adds a component without calling its hooks.</summary>
    internal void Join(Component it)
    {
        it.Join(this);
        components.Add(it);
        if (it is Rect own)
            rect = own;
    }

    /// <summary>Adds the node as the last one below a parent, or at the top of a scene. One of the two is null.</summary>
    internal void Attach(Node? to, Scene? into)
    {
        parent = to;
        scene = into;
        Siblings.Add(this);
        Touch();
        SetClock(to?.clock);
        SetWatcher(to?.watcher);
        watcher?.Changed(this, TreeChange.Order);
    }

    /// <summary>Adds a child that was built without hooks.</summary>
    internal void AttachBuilt(Node child)
    {
        child.parent = this;
        children.Add(child);
        child.SetClock(clock);
        child.Touch();
    }

    /// <summary>Creates a node with the same name, tag, layer, clock and pose, without components and children.</summary>
    internal Node CopyAlone()
    {
        var it = new Node(Name, activeSelf)
        {
            Tag = Tag,
            layer = layer,
            clock = ownsClock ? clock : null,
            ownsClock = ownsClock,
        };
        it.CopyPose(this);
        return it;
    }

    internal void MoveTo(Scene other)
    {
        if (ReferenceEquals(scene, other))
            return;
        Detach();
        Attach(null, other);
        SyncShown();
    }

    void Detach()
    {
        watcher?.Changed(this, TreeChange.Order);
        // Searches from the end: a battle has thousands of effects side by side, and those that come and go are the last.
        var siblings = Siblings;
        int at = siblings.Count - 1;
        while (!ReferenceEquals(siblings[at], this))
            at--;
        siblings.RemoveAt(at);
        if (ReferenceEquals(parent?.follower, this))
            parent.follower = null;
        parent = null;
        scene = null;
    }

    /// <summary>Sets the clock here and below, down to the next nodes with a clock of their own.</summary>
    void SetClock(IClock? by)
    {
        if (ownsClock || ReferenceEquals(clock, by))
            return;
        clock = by;
        foreach (var child in children)
            child.SetClock(by);
    }

    bool ownsClock;

    /// <summary>Sets the watcher here and below, down to the next nodes with a watcher of their own.</summary>
    internal void SetWatcher(ITreeWatcher? by)
    {
        if (ownsWatcher || ReferenceEquals(watcher, by))
            return;
        watcher = by;
        foreach (var child in children)
            child.SetWatcher(by);
    }

    internal void WatchFromHere(ITreeWatcher by)
    {
        SetWatcher(by);
        ownsWatcher = true;
    }

    internal ITreeWatcher? Watcher => watcher;

    /// <summary>
    /// The value of <see cref="Presses.Count"/> when the node was last shown, or got a new meaning. Presses up to this one were
    /// meant for what was there before.
    /// </summary>
    internal int NewAfter;

    bool ownsWatcher;

    // Set while the node is being destroyed, so that nothing shows it again.
    bool leaving;

    /// <summary>
    /// Updates whether this node and all below are shown. Components that are hidden lose their routines first; then all hooks are
    /// called in the order of creation.
    /// </summary>
    internal void SyncShown()
    {
        bool above = parent is not null ? parent.shown : scene is { IsAsleep: false };
        if ((above && activeSelf && !leaving) == shown)
            return;
        var changed = World.Lists.Rent();
        SetShown(above, changed);
        SortByCreation(changed);
        foreach (var it in changed)
            if (!it.IsShown)
                it.EndWaiting();
        foreach (var it in changed)
            it.SyncHooks();
        World.Lists.Return(changed);
    }

    /// <summary>Marks the node and all below as shown or hidden, and gathers their components, without calling any hooks.</summary>
    /// <param name="above">Whether the parent is shown.</param>
    void SetShown(bool above, List<Component> changed)
    {
        bool now = above && activeSelf && !leaving;
        if (now == shown)
            return;
        shown = now;
        if (now)
            NewAfter = Presses.Count;
        watcher?.Changed(this, TreeChange.Shown);
        changed.AddRange(components);
        foreach (var child in children)
            child.SetShown(now, changed);
    }

    static void SortByCreation(List<Component> them)
    {
        // They mostly are in order already.
        for (int i = 1; i < them.Count; i++)
        {
            if (them[i].Serial >= them[i - 1].Serial)
                continue;
            them.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
            return;
        }
    }

    /// <summary>Hides the node with its hooks, takes it out of the tree, and marks it and all below as destroyed.</summary>
    /// <param name="dying">Takes the components whose <see cref="Component.OnDestroyed"/> is due at the end of the frame.</param>
    internal void DestroyNow(List<Component> dying)
    {
        leaving = true;
        SyncShown();
        Detach();
        MarkDestroyed(dying);
    }

    void MarkDestroyed(List<Component> dying)
    {
        // A hook that was just called may have destroyed the node already.
        if (IsDestroyed)
            return;
        (IsDestroyed, activeSelf) = (true, false);
        foreach (var it in components)
            it.MarkDestroyed(dying);
        Tween.Cancel(this);
        foreach (var child in children)
            child.MarkDestroyed(dying);
    }

    internal void Forget(Component it) => components.Remove(it);
}

/// <summary>Kinds of changes in a watched tree.</summary>
internal enum TreeChange
{
    Place,
    Shown,
    Order,
    Look,
}

/// <summary>Receives each change below a node, so that a canvas redraws only what has changed.</summary>
internal interface ITreeWatcher
{
    void Changed(Node node, TreeChange what);
}
