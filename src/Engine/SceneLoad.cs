using System.Numerics;

namespace Vimra.Engine;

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

    /// <summary>The name of the scene, without its folder.</summary>
    public string Name { get; }

    /// <summary>
    /// Whether the scene may open as soon as it has been read. Set to false to hold it until the time is right.
    /// </summary>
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

    /// <summary>The plan after which the scene is built; null if there is no such scene.</summary>
    internal IScenePlan? Plan { get; }

    /// <summary>Whether the scene has been read and isn't held back.</summary>
    internal bool MayOpen => MayFinish && Plan!.IsReady;

    internal void Finish() => IsDone = true;

    /// <summary>Lets a scene that was built ahead open once more.</summary>
    internal void Reset() => IsDone = HasFailed = IsCancelled = false;
}
