using Vimra.Engine;

namespace Vimra.Game;

// The clock of an effect: that of all effects, unless something slows this one.
public partial class EffectObject : ISlowed
{
    [NotCopied]
    public CustomTime? m_CustomTime;

    public double GetTime() => Clock.GetTime();

    public float GetDeltaTime() => Clock.GetDeltaTime();

    public float GetSmoothDeltaTime() => Clock.GetSmoothDeltaTime();

    public void StartTimeScale(float scale) => OwnClock.Slow(ref m_CustomTime, tran, scale);

    public void EndTimeScale() => m_CustomTime?.EndSkillTimeScale();

    public void HideTIme() => OwnClock.Release(ref m_CustomTime, tran);

    protected override void OnDisabled() => HideTIme();

    CustomTime Clock => m_CustomTime ?? mgr.Clock;
}
