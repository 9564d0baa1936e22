using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A clock of the battle: it passes as its parent does, faster, slower or not at all, and never jumps. <see cref="TimeManager"/>
/// steps it at the end of each frame. Without a parent it goes by the engine's time.
/// </summary>
public sealed class CustomTime : IClock
{
    /// <summary>The current speed: 1 is that of the parent, 0 stands still.</summary>
    public float m_Scale = 1;

    /// <summary>The speed that <see cref="Update"/> brings the clock to.</summary>
    public float m_SetScale = 1;

    /// <summary>
    /// Whether the clock has a speed of its own. False as soon as that ends, even if <see cref="m_Scale"/> still rises to 1.
    /// </summary>
    public bool m_TimeScale;

    /// <summary>Whether the clock is lent to an object.</summary>
    public bool m_Active;

    /// <summary>The parent; null for the engine's time.</summary>
    public CustomTime? m_CustomTime;

    double IClock.Now => now;

    /// <summary>
    /// The seconds by which the time itself goes on in this frame. Unlike <see cref="GetDeltaTime"/>, it still gathers speed after a
    /// slow motion.
    /// </summary>
    float IClock.Delta => ParentDelta * m_Scale;

    /// <summary>Resets the clock, which starts at the time of its parent.</summary>
    public void init(CustomTime? parent = null)
    {
        m_Scale = m_SetScale = 1;
        m_TimeScale = m_Active = false;
        m_CustomTime = parent;
        now = parent?.now ?? 0;
    }

    public double GetTime() => now;

    /// <summary>
    /// The seconds of this frame. They are whole again as soon as a slow motion ends, while the time itself still gathers speed.
    /// </summary>
    public float GetDeltaTime() => m_TimeScale ? ParentDelta * m_Scale : ParentDelta;

    public float GetSmoothDeltaTime()
    {
        float smooth = m_CustomTime?.GetSmoothDeltaTime() ?? Time.SmoothDelta;
        return m_TimeScale ? smooth * m_Scale : smooth;
    }

    /// <summary>Sets the speed at once; 0 holds the clock.</summary>
    public void StopTimeScale(float scale) => SetScale(scale);

    /// <summary>Lets the clock go as its parent does, at once.</summary>
    public void EndTimeScale()
    {
        m_TimeScale = false;
        m_Scale = m_SetScale = 1;
    }

    /// <summary>Starts a slow motion that comes gently, from the full speed on.</summary>
    public void StartSkillTimeScale(float scale)
    {
        m_TimeScale = true;
        m_Scale = 1;
        m_SetScale = scale;
    }

    /// <summary>Ends a slow motion gently.</summary>
    public void EndSkillTimeScale()
    {
        if (!m_TimeScale)
            return;
        m_TimeScale = false;
        m_SetScale = 1;
    }

    /// <summary>Sets the speed at once, for a clock that is never held, such as that of the flight over the map.</summary>
    public void UpdateRealTimeSclae(float scale) => SetScale(scale);

    /// <summary>Lets the frame pass, and eases the speed. Called once a frame.</summary>
    /// <returns>Whether the speed has changed.</returns>
    public bool Update()
    {
        float passed = ParentDelta;
        bool isEasing = m_Scale != m_SetScale;
        if (isEasing)
            m_Scale += (m_SetScale - m_Scale) * Math.Clamp(passed * Easing, 0, 1);
        now += passed * m_Scale;
        return isEasing;
    }

    // Times the seconds of a frame, the share of the way to the wanted speed that is covered in it.
    const float Easing = 4;

    double now;

    float ParentDelta => m_CustomTime is { } parent ? ((IClock)parent).Delta : Time.Delta;

    void SetScale(float scale)
    {
        m_TimeScale = true;
        m_Scale = m_SetScale = scale;
    }
}
