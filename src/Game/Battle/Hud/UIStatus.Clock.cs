using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The time that is left.</summary>
public partial class UIStatus
{
    public Text txtTime;
    public Rect m_TxtTimeTran;

    /// <summary>Main clock: when play began; -1 before.</summary>
    public double playStartTime = -1;

    /// <summary>Main clock: when the stage's time is over; 0 while its limit has not begun.</summary>
    public double endTime;

    /// <summary>Seconds that are left.</summary>
    public float curTime;

    /// <summary>This device's clock: guests see how long they have been flying.</summary>
    public DateTime startTime;
    public Routine? m_Coroutine;
    public bool m_IsFlashing;
    public Routine? m_StartTimeColorAni;

    // Seconds that are won float up from the clock.
    public Text? m_AddTimeText;
    public Rect? m_AddTimeTran;
    public Node? m_AddTimeObj;

    /// <summary>So many seconds from now.</summary>
    [ToBuild]
    public void SetTime(float time) { }

    [ToBuild]
    public void AddTime(float time) { }

    [ToBuild]
    public void TimeTextAni() { }

    [ToBuild]
    public void AddTimeColorUpdate(float val) { }

    [ToBuild]
    public void AddTimeMoveEnd() { }

    /// <summary>Before the next stage of the league.</summary>
    [ToBuild]
    public void TimeInit() { }

    [ToBuild]
    public IEnumerator<Wait> DoPrintTime()
    {
        yield break;
    }

    /// <summary>The last seconds flash.</summary>
    [ToBuild]
    public IEnumerator<Wait> StartTimeColorAni()
    {
        yield break;
    }

    /// <summary>The time is over.</summary>
    [ToBuild]
    public void MissionFail() { }
}
