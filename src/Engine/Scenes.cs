namespace Vimra.Engine;

/// <summary>Makes things ahead that are otherwise made when they are first seen, for scenes that are built ahead.</summary>
internal interface IPrepared
{
    void Prepare();
}

/// <summary>
/// The loaded scenes. A scene asked for opens at the start of the next frame: the old one is hidden and destroyed, the new
/// objects are created, <see cref="Loaded"/> is told, then they start.
/// </summary>
public static class Scenes
{
    /// <summary>Where scenes come from; without it none can be opened.</summary>
    public static ISceneSource? Source { get; set; }

    /// <summary>The scene that was opened in place of all others.</summary>
    public static Scene Current { get; private set; } = new("") { IsLoaded = true };

    /// <summary>
    /// The scene for new nodes without a parent: that of the component whose code runs, also if it lies on top; otherwise the
    /// current one.
    /// </summary>
    internal static Scene ForNew =>
        Component.Acting?.Node.Scene is { IsLoaded: true } own && !ReferenceEquals(own, Kept) ? own : Current;

    /// <summary>The nodes that <see cref="Keep"/> has put aside. They outlive every change of scene.</summary>
    public static Scene Kept { get; private set; } = new("Kept") { IsLoaded = true };

    /// <summary>The open scenes, those on top last.</summary>
    public static IReadOnlyList<Scene> All => open;

    /// <summary>Told for each scene once its objects are created and before they start.</summary>
    public static event Action<Scene>? Loaded;

    /// <summary>Told when a scene can't be opened. Then there may be nothing left to see or to press.</summary>
    public static event Action<SceneLoad>? Failed;

    /// <summary>Called between the old scene's end and the new one's creation, to let go of what it used.</summary>
    public static event Action? Emptied;

    /// <summary>Opens a scene in place of all others. If it is the next one already, it still opens only once.</summary>
    public static SceneLoad Open(string name) =>
        asked.FindLast(static it => !it.IsOnTop) is { IsCancelled: false } next && SameName(next.Name, name)
            ? next
            : Ask(name, onTop: false);

    /// <summary>Whether the open scenes are about to go, because another one is being loaded in their place.</summary>
    public static bool AreLeaving => asked.Exists(static it => !it.IsOnTop && !it.IsCancelled);

    /// <summary>
    /// Opens a scene beside those that are open. If these go before it is ready, it doesn't open. One that was built ahead is
    /// only woken, and starts anew if it is open already.
    /// </summary>
    public static SceneLoad OpenOnTop(string name)
    {
        if (FindPrepared(name) is not { } load)
            return Ask(name, onTop: true);
        load.IsAhead = false;
        if (load.IsDone)
        {
            Close(name);
            load.Reset();
            asked.Add(load);
        }
        return load;
    }

    /// <summary>
    /// Builds a scene ahead that will lie on the present one, maybe more than once. It sleeps until it is opened and after it is
    /// closed, and goes with the present one. Without such a scene nothing happens.
    /// </summary>
    public static void Prepare(string name)
    {
        if (FindPrepared(name) is not null || Source?.Read(PlainName(name)) is not { } plan)
            return;
        var load = new SceneLoad(PlainName(name), open.FirstOrDefault(Current), plan) { IsAhead = true };
        prepared.Add(load);
        asked.Add(load);
    }

    /// <summary>Whether a scene can be opened without being built.</summary>
    public static bool IsReady(string name) => FindPrepared(name) is { Scene: not null };

    /// <summary>
    /// Closes a scene; without an open one of this name nothing happens. One that was built ahead only goes to sleep.
    /// </summary>
    public static void Close(string name)
    {
        if (Find(name) is not { } scene)
            return;
        if (FindPrepared(name) is null)
            Empty(scene);
        else
            scene.IsAsleep = true;
        open.Remove(scene);
        if (ReferenceEquals(Current, scene))
            Current = open.Count > 0 ? open[^1] : NewEmpty();
    }

    /// <summary>The open scene of this name, whatever folder it is asked with; null if there is none.</summary>
    public static Scene? Find(string name)
    {
        foreach (var it in open)
            if (SameName(it.Name, name))
                return it;
        return null;
    }

    /// <summary>Lets a node at the top outlive all scene changes.</summary>
    public static void Keep(Node node)
    {
        if (node.IsAlive())
            node.Root.MoveTo(Kept);
    }

    /// <summary>
    /// The first component of a kind in any open scene or among the kept nodes, hidden ones too; null if there is none.
    /// </summary>
    public static T? FindAnywhere<T>()
        where T : class
    {
        if (NotFoundCache.Has(typeof(T)))
            return null;
        foreach (var scene in open)
            if (scene.Find<T>() is { } found)
                return found;
        var kept = Kept.Find<T>();
        if (kept is null && !prepared.Exists(static it => it.Scene?.Find<T>() is not null))
            NotFoundCache.Add(typeof(T));
        return kept;
    }

    /// <summary>
    /// A list that a whole class fills for a moment. It is emptied with the scene, because one remembered thing would keep all of
    /// a closed scene in memory.
    /// </summary>
    public static List<T> ListOf<T>()
    {
        var list = new List<T>();
        Emptied += list.Clear;
        return list;
    }

    static readonly List<Scene> open = [Current];

    // The loads that are under way, in the order in which their scenes open.
    static readonly List<SceneLoad> asked = [];

    // The scenes that have been built ahead, whether they are open now or not.
    static readonly List<SceneLoad> prepared = [];

    /// <summary>The name of a scene without its folder.</summary>
    internal static string PlainName(string name) => name[(name.LastIndexOf('/') + 1)..];

    static bool SameName(string a, string b) => PlainName(a).Equals(PlainName(b), StringComparison.OrdinalIgnoreCase);

    static SceneLoad? FindPrepared(string name)
    {
        foreach (var it in prepared)
            if (SameName(it.Name, name))
                return it;
        return null;
    }

    /// <summary>Begins to load a scene. If there is none of this name, the load has failed at once.</summary>
    static SceneLoad Ask(string name, bool onTop)
    {
        var plan = Source?.Read(PlainName(name));
        var load = new SceneLoad(PlainName(name), onTop ? open.FirstOrDefault(Current) : null, plan);
        if (plan is not null)
        {
            asked.Add(load);
            return load;
        }
        Log.Error($"There is no scene \"{name}\".");
        Signal<SceneLoad>.InvokeAll(Failed, load);
        return load;
    }

    /// <summary>Opens the scenes that are ready.</summary>
    internal static void Step()
    {
        // One at a time and in order: scenes that are asked for during a creation open afterwards.
        while (asked.Count > 0 && asked[0].MayOpen)
        {
            var load = asked[0];
            asked.RemoveAt(0);
            if (load.Below is { IsLoaded: false } || load.IsCancelled)
            {
                load.HasFailed = true;
                load.Finish();
                continue;
            }
            try
            {
                Open(load);
            }
            catch (Exception error)
            {
                Log.Error(error, $"Opening the scene \"{load.Name}\"");
                Drop(load);
            }
            load.Finish();
            if (load is { HasFailed: true, IsAhead: false })
                Signal<SceneLoad>.InvokeAll(Failed, load);
            if (!load.IsOnTop)
                break;
        }
    }

    static void Open(SceneLoad load)
    {
        // The scene was built ahead.
        if (load.Scene is { } asleep)
        {
            open.Add(asleep);
            asleep.IsAsleep = false;
            Signal<Scene>.InvokeAll(Loaded, asleep);
            return;
        }
        var scene = new Scene(load.Name);
        if (!load.IsOnTop)
        {
            EmptyAll();
            Current = scene;
            Canvas.DesignSize = load.Plan!.DesignSize;
            Signal.InvokeAll(Emptied);
        }
        load.Scene = scene;
        scene.IsLoaded = true;
        scene.IsAsleep = load.IsAhead;
        if (!load.IsAhead)
            open.Add(scene);
        load.Plan!.Build(scene);
        if (load.IsAhead)
        {
            foreach (var root in scene.Roots)
            foreach (var it in root.GetAllBelow<IPrepared>())
                it.Prepare();
            return;
        }
        Signal<Scene>.InvokeAll(Loaded, scene);
        // Now, while nothing moves yet, rather than in the first seconds of play. A scene on top opens while the others are seen,
        // and they can't stand still for this.
        if (!load.IsOnTop)
            Memory.ReturnToSystem();
    }

    /// <summary>Removes the half of a scene that can't be built.</summary>
    static void Drop(SceneLoad load)
    {
        load.HasFailed = true;
        if (load.Scene is not { } half)
            return;
        load.Scene = null;
        Empty(half);
        if (load.IsOnTop)
            open.Remove(half);
        prepared.Remove(load);
    }

    /// <summary>Destroys all nodes of a scene.</summary>
    static void Empty(Scene scene)
    {
        scene.IsLoaded = false;
        foreach (var node in scene.Roots.ToArray())
            World.Destroy(node);
        scene.Roots.Clear();
    }

    static void EmptyAll()
    {
        foreach (var scene in open.ToArray())
            Empty(scene);
        open.Clear();
        foreach (var load in prepared)
            if (load.Scene is { } scene)
                Empty(scene);
        prepared.Clear();
    }

    /// <summary>Opens a scene without nodes, because there always has to be a current one.</summary>
    static Scene NewEmpty()
    {
        var scene = new Scene("") { IsLoaded = true };
        open.Add(scene);
        return scene;
    }

    /// <summary>Closes all scenes, the kept nodes too, for the next test.</summary>
    internal static void Clear()
    {
        asked.Clear();
        EmptyAll();
        Empty(Kept);
        Kept = new Scene("Kept") { IsLoaded = true };
        Current = NewEmpty();
        Canvas.DesignSize = Canvas.Upright;
    }
}
