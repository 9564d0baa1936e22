using System.Numerics;

namespace Vimra.Engine;

/// <summary>Makes things ahead that are otherwise made when they are first seen, for scenes that are built ahead.</summary>
internal interface IPrepared
{
    void Prepare();
}

/// <summary>Where scenes come from: the files of the content, or a test's own.</summary>
public interface ISceneSource
{
    /// <summary>Begins to read a scene; may go on in other threads. Null if there is none of that name.</summary>
    IScenePlan? Read(string name);
}

/// <summary>A scene that is being read and can then be built.</summary>
public interface IScenePlan
{
    /// <summary>0 to 1.</summary>
    float Progress { get; }

    bool IsReady { get; }

    /// <summary>The size of its canvas.</summary>
    Vector2 DesignSize => Canvas.Upright;

    void Build(Scene into);
}

/// <summary>
/// The loaded scenes. A scene asked for opens at the start of the next frame: the old one is hidden and destroyed, the new
/// objects are created, <see cref="Loaded"/> is told, then they start.
/// </summary>
public static class Scenes
{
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
            : Ask(name, false);

    /// <summary>Whether the open scenes are about to go, because another one is being loaded in their place.</summary>
    public static bool AreLeaving => asked.Exists(static it => !it.IsOnTop && !it.IsCancelled);

    /// <summary>
    /// Opens a scene beside those that are open. If these go before it is ready, it doesn't open. One that was built ahead is
    /// only woken, and starts anew if it is open already.
    /// </summary>
    public static SceneLoad OpenOnTop(string name)
    {
        if (FindReady(name) is not { } load)
            return Ask(name, true);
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
        if (FindReady(name) is not null || Source?.Read(PlainName(name)) is not { } plan)
            return;
        var load = new SceneLoad(PlainName(name), open.FirstOrDefault(Current), plan) { IsAhead = true };
        ready.Add(load);
        asked.Add(load);
    }

    /// <summary>Whether a scene can be opened without being built.</summary>
    public static bool IsReady(string name) => FindReady(name) is { Scene: not null };

    public static void Close(string name)
    {
        if (Find(name) is not { } scene)
            return;
        if (FindReady(name) is null)
            Empty(scene);
        else
            scene.Sleep(true);
        open.Remove(scene);
        if (ReferenceEquals(Current, scene))
            Current = open.Count > 0 ? open[^1] : NewEmpty();
    }

    /// <summary>The open scene of this name, whatever folder it is asked with.</summary>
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

    /// <summary>The first component of a kind anywhere, hidden ones too.</summary>
    public static T? FindAnywhere<T>()
        where T : class
    {
        if (NotFoundCache.Has(typeof(T)))
            return null;
        foreach (var scene in open)
            if (scene.Find<T>() is { } found)
                return found;
        var kept = Kept.Find<T>();
        if (kept is null && !ready.Exists(static it => it.Scene?.Find<T>() is not null))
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
    static readonly List<SceneLoad> asked = [];

    // The scenes that have been built ahead, whether they are open now or not.
    static readonly List<SceneLoad> ready = [];

    internal static string PlainName(string name) => name[(name.LastIndexOf('/') + 1)..];

    static bool SameName(string a, string b) => PlainName(a).Equals(PlainName(b), StringComparison.OrdinalIgnoreCase);

    static SceneLoad? FindReady(string name)
    {
        foreach (var it in ready)
            if (SameName(it.Name, name))
                return it;
        return null;
    }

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
        if (load.Scene is { } asleep)
        {
            open.Add(asleep);
            asleep.Sleep(false);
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
        scene.Sleep(load.IsAhead);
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
        // A scene on top opens while the others are seen, and they can't stand still for this.
        if (!load.IsOnTop)
            // Now, while nothing moves yet, rather than in the first seconds of play.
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
        ready.Remove(load);
    }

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
        foreach (var load in ready)
            if (load.Scene is { } scene)
                Empty(scene);
        ready.Clear();
    }

    static Scene NewEmpty()
    {
        var scene = new Scene("") { IsLoaded = true };
        open.Add(scene);
        return scene;
    }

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

/// <summary>A scene that is being loaded. Its progress stays at 0.9 until it is open.</summary>
public sealed class SceneLoad : ILoad
{
    internal SceneLoad(string name, Scene? below, IScenePlan? plan)
    {
        Name = name;
        Below = below;
        Plan = plan;
        IsDone = HasFailed = plan is null;
    }

    public string Name { get; }

    /// <summary>Set to false to hold a scene that has been read until the time is right.</summary>
    public bool MayFinish { get; set; } = true;

    public float Progress => IsDone ? 1 : Math.Min(0.9f, Plan!.Progress * 0.9f);

    public bool IsDone { get; private set; }

    /// <summary>Cancels the load. A scene that is open already stays.</summary>
    public void Cancel() => IsCancelled = true;

    /// <summary>Whether there is no such scene, it couldn't be built, which the log tells, or it came too late.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>The opened scene; null while it loads, and if there is no such scene.</summary>
    public Scene? Scene { get; internal set; }

    /// <summary>Whether the scene opens beside those that are open.</summary>
    public bool IsOnTop => Below is not null;

    /// <summary>The scene on which this one is to lie; null if it opens in place of all.</summary>
    internal Scene? Below { get; }
    internal bool IsCancelled { get; private set; }

    /// <summary>Whether the scene is built ahead and nobody has asked to see it yet.</summary>
    internal bool IsAhead { get; set; }
    internal IScenePlan? Plan { get; }
    internal bool MayOpen => MayFinish && Plan!.IsReady;

    internal void Finish() => IsDone = true;

    internal void Reset() => IsDone = HasFailed = IsCancelled = false;
}
