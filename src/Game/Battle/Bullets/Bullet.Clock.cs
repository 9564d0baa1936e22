namespace Vimra.Game;

// The clock of a bullet: that of the battle, unless something slows this one.
public partial class Bullet : ISlowed
{
    public double GetTime() => (m_CustomTime ?? mgr.Clock).GetTime();

    public float GetDeltaTime() => (m_CustomTime ?? mgr.Clock).GetDeltaTime();

    public float GetSmoothDeltaTime() => (m_CustomTime ?? mgr.Clock).GetSmoothDeltaTime();

    /// <summary>The speed of the bullet's own clock; 1 while nothing slows the bullet.</summary>
    public float GetTimeScale() => m_CustomTime is { m_Active: true } own ? own.m_Scale : 1;

    public void StartTimeScale(float scale) => OwnClock.Slow(ref m_CustomTime, tran, scale);

    public void EndTimeScale() => m_CustomTime?.EndSkillTimeScale();

    public void HideTIme() => OwnClock.Release(ref m_CustomTime, tran);
}
