using System.Collections.Concurrent;

namespace Vimra.Engine;

/// <summary>The places in a frame where the engine's other parts join in, in this order.</summary>
public enum Phase
{
    /// <summary>Results of other threads are handed over, and scenes change.</summary>
    Handover,
    Input,

    // First frames, updates, delayed calls, routines and tweens come here.
    Animators,
    Volumes,
    ScrollReports,

    // Late updates come here.
    Drawing,

    // End-of-frame routines and "destroyed" hooks come last.
    End,
}

/// <summary>The running game: one frame after the other, with the time handed in.</summary>
public static class World
{
    /// <summary>Runs one frame of this many seconds.</summary>
    public static void Step(float seconds)
    {
        Time.Step(seconds);
        TakePosted();
        BackgroundJobs.HandOver();
        Scenes.Step();
        Run(Phase.Handover);
        Run(Phase.Input);
        Starting.RunOnce();
        Updating.Run();
        Calls.Step();
        Routines.Step(endOfFrame: false);
        TweenState.StepAll();
        Run(Phase.Animators);
        Run(Phase.Volumes);
        Run(Phase.ScrollReports);
        LateUpdating.Run();
        Run(Phase.Drawing);
        Routines.Step(endOfFrame: true);
        Run(Phase.End);
        TellDestroyed();
    }

    /// <summary>
    /// Runs the frames from one picture to the next, which share these seconds. Only the last of them is drawn.
    /// </summary>
    public static void Step(float seconds, int frames)
    {
        bool isDrawing = Gpu.IsDrawing;
        FramesAPicture = frames;
        for (FramesLeft = frames; FramesLeft > 1; FramesLeft--)
        {
            (Gpu.IsDrawing, IsBetweenPictures) = (false, isDrawing);
            Step(seconds / frames);
        }
        (Gpu.IsDrawing, IsBetweenPictures) = (isDrawing, false);
        Step(seconds / frames);
    }

    /// <summary>The number of frames that the present picture takes.</summary>
    public static int FramesAPicture { get; private set; } = 1;

    /// <summary>The number of frames until the next picture, the present one included.</summary>
    internal static int FramesLeft { get; private set; } = 1;

    /// <summary>Whether the present frame isn't drawn, but a later one of the same picture is.</summary>
    internal static bool IsBetweenPictures { get; private set; }

    /// <summary>Joins a step to every frame, behind those that joined its phase before.</summary>
    public static void On(Phase phase, Action step) => joined[(int)phase].Add(step);

    /// <summary>Hands work of another thread to the game's own, for the start of the next frame.</summary>
    public static void Post(Action work) => posted.Enqueue(work);

    /// <summary>
    /// Hides a node or takes off a component, with its hooks, and from then on it equals <c>null</c>. Its "destroyed" hook comes
    /// at the end of the frame. Calling it twice or with null does no harm.
    /// </summary>
    public static void Destroy(EngineObject? it)
    {
        if (it is null || it.IsDestroyed)
            return;
        if (it is Node node)
            node.DestroyNow(dying);
        else if (it is Component component)
        {
            component.MarkDestroyed(dying);
            component.Node.Forget(component);
        }
    }

    /// <summary>How often the world was emptied. Things that are remembered of an earlier one are void.</summary>
    public static int TimesEmptied { get; private set; }

    /// <summary>
    /// Empties the world for the next test. Work that is still under way ends here and not in the next one's world.
    /// </summary>
    public static void Reset()
    {
        TimesEmptied++;
        BackgroundJobs.Wait(longestReset);
        Scenes.Clear();
        TellDestroyed();
        while (BackgroundJobs.HandOver())
            BackgroundJobs.Wait(longestReset);
        Routines.Clear();
        Calls.Clear();
        TweenState.Clear();
        Starting.Clear();
        Updating.Clear();
        LateUpdating.Clear();
        posted.Clear();
        Mixer.Reset();
        Time.Reset();
        Input.Reset();
        Presses.Reset();
        Safely.Reset();
        Log.Reset();
    }

    /// <summary>Does the work that other threads have posted. What is posted meanwhile waits for the next call.</summary>
    internal static void TakePosted()
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
            Guard(work, Phase.Handover);
    }

    // The components whose hooks come in each step of the frame, and what waits for its time.
    internal static readonly LiveList Starting = new(Hook.Started);
    internal static readonly LiveList Updating = new(Hook.Update);
    internal static readonly LiveList LateUpdating = new(Hook.LateUpdate);
    internal static readonly RoutineList Routines = new();
    internal static readonly DelayedCalls Calls = new();

    /// <summary>Lists for walks through a tree. Give them back right after.</summary>
    internal static readonly ListPool<Component> Lists = new();

    /// <summary>The present time by the clock of an owner; without one by <see cref="Time"/>.</summary>
    internal static double NowFor(Component? owner) => owner is null ? Time.Now : owner.Node.Clock.Now;

    // For each phase the steps that have joined it.
    static readonly List<Action>[] joined = [.. Enum.GetValues<Phase>().Select(_ => new List<Action>())];

    // The work of other threads that waits for the game's own.
    static readonly ConcurrentQueue<Action> posted = new();

    // The components whose "destroyed" hook is still to come in this frame.
    static readonly List<Component> dying = [];

    // After this time a reset goes on without the work of other threads.
    static readonly TimeSpan longestReset = TimeSpan.FromSeconds(10);

    static void Run(Phase phase)
    {
        // A step may bring in a class that joins this phase too.
        var steps = joined[(int)phase];
        for (int i = 0; i < steps.Count; i++)
            Guard(steps[i], phase);
    }

    /// <summary>Runs a step. An error in it is logged and ends this step alone.</summary>
    internal static void Guard(Action step, Phase phase)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{phase}, {step.Method.DeclaringType?.Name}.{step.Method.Name}");
        }
    }

    /// <summary>Calls the "destroyed" hooks that are due. More may come meanwhile.</summary>
    static void TellDestroyed()
    {
        for (int i = 0; i < dying.Count; i++)
            dying[i].Guard(Hook.Destroyed);
        dying.Clear();
    }
}

/// <summary>Lists for short use, so that walking a tree leaves no garbage.</summary>
internal sealed class ListPool<T>
{
    readonly Stack<List<T>> free = new();

    public List<T> Rent() => free.TryPop(out var list) ? list : [];

    public void Return(List<T> list)
    {
        list.Clear();
        free.Push(list);
    }
}
