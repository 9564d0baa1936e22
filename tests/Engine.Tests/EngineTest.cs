[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Vimra.Engine.Tests;

/// <summary>An empty world before each test, and no error that the test did not expect.</summary>
public abstract class EngineTest : IDisposable
{
    protected EngineTest()
    {
        World.Reset();
        HookRecorder.Recorded.Clear();
        // Settings that outlive a world. Tests may change them.
        Dice.Seed = null;
        Scenes.Source = null;
        App.MayClose = null;
        Quality.Step = 0;
        Quality.RenderScale = 1;
        Color.AccentNow = Color.White;
        Screen.Density = 96;
        Screen.Resize(720, 1280);
    }

    /// <summary>Errors that the test causes on purpose.</summary>
    protected int ExpectedErrors { get; set; }

    protected static void Step(int frames = 1, float seconds = 1 / 64f)
    {
        for (int i = 0; i < frames; i++)
            World.Step(seconds);
    }

    public virtual void Dispose()
    {
        int errors = Log.ErrorCount;
        World.Reset();
        GC.SuppressFinalize(this);
        Assert.Equal(ExpectedErrors, errors);
    }
}

/// <summary>Records its hooks in a list that all components of this kind share, as "name hook".</summary>
public class HookRecorder : Component
{
    public static readonly List<string> Recorded = [];

    /// <summary>Runs inside each hook, with the name of the hook.</summary>
    public Action<string>? During;

    protected internal override void OnCreated() => Write("created");

    protected internal override void OnFirstActive() => Write("first");

    protected internal override void OnEnabled() => Write("enabled");

    protected internal override void OnStarted() => Write("started");

    protected internal override void OnUpdate() => Write("update");

    protected internal override void OnLateUpdate() => Write("late");

    protected internal override void OnDisabled() => Write("disabled");

    protected internal override void OnDestroyed() => Write("destroyed");

    void Write(string hook)
    {
        Recorded.Add($"{Name} {hook}");
        During?.Invoke(hook);
    }

    /// <summary>All hooks since the last call, in their order.</summary>
    public static string Read()
    {
        string all = string.Join(", ", Recorded);
        Recorded.Clear();
        return all;
    }
}
