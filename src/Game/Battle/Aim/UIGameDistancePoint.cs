using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The goal that a stage flies to: it comes nearer.</summary>
public sealed class UIGameDistancePoint : Component
{
    public Node obj;
    public Rect rect;
    public Text txtDistance;
    public Group group;
    public Animator ani;

    /// <summary>The goal.</summary>
    public Enemy? enemy;
    public float moveZ;
    public float moveY;
    public bool is_hide;

    /// <summary>Where the goal was when it was shown.</summary>
    public float startZ;

    // What is left of the way: at the start, and now.
    public float startTime;
    public float curTime;

    /// <summary>What lessons frame.</summary>
    public Rect m_TutorialDistancePointRect;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(Enemy value, float valueZ) { }

    /// <param name="value">What is left.</param>
    [ToBuild]
    public void UpdateDistance(float value) { }

    [ToBuild]
    public void SetClear() { }

    [ToBuild]
    public void Hide() { }
}
