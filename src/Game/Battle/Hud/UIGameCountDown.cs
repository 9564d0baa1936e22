using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A time that a wave sets. When it is over, the stage is lost.</summary>
public sealed class UIGameCountDown : Component
{
    public const string str_time = "{0:00}:{1:00}";

    public Node obj;
    public Rect rect;
    public Node objBoss;
    public Node objCount;
    public Text txtCount;
    public bool is_end_time;

    /// <summary>Main clock: when it is over; -1 while it rests.</summary>
    public double timeCount = -1;

    [ToBuild]
    public void Init() { }

    /// <param name="value">Seconds.</param>
    [ToBuild]
    public void SetCountDown(float value) { }

    /// <summary>In each frame.</summary>
    [ToBuild]
    public void UpdateCountDown() { }

    [ToBuild]
    public void StopCountDown() { }

    [ToBuild]
    public void AddTime(float value) { }

    public void SetBoss() { }
}
