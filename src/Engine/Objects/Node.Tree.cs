namespace Vimra.Engine;

// How the engine builds, joins, watches, shows and takes away trees.
public sealed partial class Node
{
    /// <summary>A node outside every scene, whose hooks wait until <see cref="Build"/> brings it in.</summary>
    internal Node(string name, bool active)
    {
        Name = name;
        activeSelf = active;
    }

    /// <summary>Puts a component on it without any hook.</summary>
    internal void Join(Component it)
    {
        it.Join(this);
        components.Add(it);
        if (it is Rect own)
            rect = own;
    }

    internal void Attach(Node? to, Scene? into, int order)
    {
        parent = to;
        scene = into;
        var siblings = Siblings;
        siblings.Insert(Math.Min(order, siblings.Count), this);
        Touch();
        GoBy(to?.clock);
        Watch(to?.watcher);
        watcher?.Changed(this, TreeChange.Order);
    }

    /// <summary>Puts a node below that is still without hooks.</summary>
    internal void AttachBuilt(Node child)
    {
        child.parent = this;
        children.Add(child);
        child.GoBy(clock);
        child.Touch();
    }

    /// <summary>A node of the same look and place, without hooks, components or children.</summary>
    internal Node Blank()
    {
        var it = new Node(Name, activeSelf)
        {
            Tag = Tag,
            layer = layer,
            clock = ownsClock ? clock : null,
            ownsClock = ownsClock,
        };
        it.TakePose(this);
        return it;
    }

    internal void MoveTo(Scene other)
    {
        if (ReferenceEquals(scene, other))
            return;
        Detach();
        Attach(null, other, int.MaxValue);
        SyncShown();
    }

    void Detach()
    {
        watcher?.Changed(this, TreeChange.Order);
        // Battles keep thousands of effects side by side, and those that come and go are the last.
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

    /// <summary>Hands a clock down, as far as the next node with one of its own.</summary>
    void GoBy(IClock? by)
    {
        if (ownsClock || ReferenceEquals(clock, by))
            return;
        clock = by;
        foreach (var child in children)
            child.GoBy(by);
    }

    bool ownsClock;

    /// <summary>Has the changes here and below reported, up to the next watched node.</summary>
    internal void Watch(ITreeWatcher? by)
    {
        if (ownsWatcher || ReferenceEquals(watcher, by))
            return;
        watcher = by;
        foreach (var child in children)
            child.Watch(by);
    }

    internal void WatchFromHere(ITreeWatcher by)
    {
        Watch(by);
        ownsWatcher = true;
    }

    internal ITreeWatcher? Watcher => watcher;

    /// <summary>How many presses there had been when it was last shown, or began to mean something else.</summary>
    internal int NewAfter;

    bool ownsWatcher;

    // It is being destroyed: nothing shows it any more.
    bool leaving;

    /// <summary>Brings "shown" and the hooks in line, for this node and all below.</summary>
    internal void SyncShown()
    {
        bool above = parent is not null ? parent.shown : scene is { IsAsleep: false };
        if ((above && activeSelf && !leaving) == shown)
            return;
        var changed = World.Lists.Rent();
        Spread(above, changed);
        InOrder(changed);
        foreach (var it in changed)
            if (!it.IsShown)
                it.EndWaiting();
        foreach (var it in changed)
            it.SyncHooks();
        World.Lists.Return(changed);
    }

    void Spread(bool above, List<Component> changed)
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
            child.Spread(now, changed);
    }

    static void InOrder(List<Component> them)
    {
        for (int i = 1; i < them.Count; i++)
        {
            if (them[i].Serial >= them[i - 1].Serial)
                continue;
            them.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
            return;
        }
    }

    /// <summary>Hides it with its hooks, takes it out of the tree and marks all that is left in it as destroyed.</summary>
    internal void DestroyNow(List<Component> dying)
    {
        leaving = true;
        SyncShown();
        Detach();
        MarkDestroyed(dying);
    }

    void MarkDestroyed(List<Component> dying)
    {
        // A hook that it has just called may have destroyed it already.
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        foreach (var it in components)
            it.MarkDestroyed(dying);
        Tween.Cancel(this);
        foreach (var child in children)
            child.MarkDestroyed(dying);
    }

    internal void Forget(Component it) => components.Remove(it);
}

/// <summary>What changed in a watched tree.</summary>
internal enum TreeChange
{
    Place,
    Shown,
    Order,
    Look,
}

/// <summary>Is told of each change below a node, so that a canvas redraws only what changed.</summary>
internal interface ITreeWatcher
{
    void Changed(Node node, TreeChange what);
}
