using Vimra.Engine;

namespace Vimra.Game;

// The clock of the object: that of the battle, unless something slows this one.
public partial class SetupObject : ISlowed
{
    double IClock.Now => GetTime();
    float IClock.Delta => GetDeltaTime();

    public double GetTime() => Clock.GetTime();

    public float GetDeltaTime() => Clock.GetDeltaTime();

    public override float GetSmoothDeltaTime() => Clock.GetSmoothDeltaTime();

    public void StartTimeScale(float scale) => OwnClock.Slow(ref m_CustomTime, tran, scale);

    public void EndTimeScale() => m_CustomTime?.EndSkillTimeScale();

    public void HideTIme() => OwnClock.Release(ref m_CustomTime, tran);

    CustomTime Clock => m_CustomTime ?? PlayManager.ins.mgrTime.m_BaseTime;
}
