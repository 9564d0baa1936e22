namespace Vimra.Game;

// The clock of a bullet: that of the battle, unless something slows this one.
public partial class Bullet : ISlowed
{
    public double GetTime() => Clock.GetTime();

    public float GetDeltaTime() => Clock.GetDeltaTime();

    public float GetSmoothDeltaTime() => Clock.GetSmoothDeltaTime();

    /// <summary>The speed of the bullet's own clock; 1 while nothing slows the bullet.</summary>
    public float GetTimeScale() => m_CustomTime is { m_Active: true } own ? own.m_Scale : 1;

    public void StartTimeScale(float scale) => OwnClock.Slow(ref m_CustomTime, tran, scale);

    public void EndTimeScale() => m_CustomTime?.EndSkillTimeScale();

    public void HideTIme() => OwnClock.Release(ref m_CustomTime, tran);

    CustomTime Clock => m_CustomTime ?? mgr.Clock;
}
