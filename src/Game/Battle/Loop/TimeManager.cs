using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The clocks of a battle. Ships and shots go by the base clock, the stage and its script by the main clock. An object that must
/// go at its own speed borrows a clock, and gives it back when it hides.
/// </summary>
[SceneSingleton]
public sealed class TimeManager : Component
{
    /// <summary>The clocks of single objects.</summary>
    public readonly List<CustomTime> m_List = [];

    /// <summary>The clock of waves, timers and the display. It stops for shows, and skills can slow it.</summary>
    public readonly CustomTime m_MainCustomTime = new();

    /// <summary>The clock of the shaders. Its speed is that of the flight over the map.</summary>
    public readonly CustomTime m_CustomDest = new();

    /// <summary>The parent of all other clocks. It stops for films, and while somebody speaks or teaches.</summary>
    public readonly CustomTime m_BaseTime = new();

    public void Init()
    {
        m_BaseTime.init();
        m_MainCustomTime.init(m_BaseTime);
        m_CustomDest.init(m_MainCustomTime);
        while (m_List.Count < Ready)
            m_List.Add(new CustomTime());
        updates?.Stop();
        updates = StartRoutine(TimeUpdate());
    }

    /// <summary>Holds the main clock.</summary>
    public void StopTimeScale() => m_MainCustomTime.StopTimeScale(0);

    public void EndTimeScale() => m_MainCustomTime.EndTimeScale();

    public void StartSkillTimeScale(float scale) => m_MainCustomTime.StartSkillTimeScale(scale);

    public void EndSkillTimeScale() => m_MainCustomTime.EndSkillTimeScale();

    public double GetTime() => m_MainCustomTime.GetTime();

    public float GetDeltaTime() => m_MainCustomTime.GetDeltaTime();

    public float GetSmoothDeltaTime() => m_MainCustomTime.GetSmoothDeltaTime();

    public float GetScale() => m_MainCustomTime.m_Scale;

    /// <summary>
    /// Lends a clock that starts at the base clock's time. It must be given back with <see cref="CustomTime.init"/>.
    /// </summary>
    public CustomTime GetCustomTime()
    {
        foreach (var clock in m_List)
            if (!clock.m_Active)
                return Lend(clock);
        var added = new CustomTime();
        m_List.Add(added);
        return Lend(added);
    }

    /// <summary>
    /// The number of clocks to lend that are made ahead. A skill that slows the whole field needs one for each object there.
    /// </summary>
    const int Ready = 64;

    Routine? updates;

    IEnumerator<Wait> TimeUpdate()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            m_BaseTime.Update();
            m_MainCustomTime.Update();
            m_CustomDest.Update();
            foreach (var it in m_List)
                if (it.m_Active)
                    it.Update();
        }
    }

    CustomTime Lend(CustomTime clock)
    {
        clock.init(m_BaseTime);
        clock.m_Active = true;
        return clock;
    }
}
