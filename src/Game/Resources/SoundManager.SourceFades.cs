using Vimra.Engine;

namespace Vimra.Game;

// Fades of single sources, in seconds of the game. Start these routines on the SoundManager, so that they outlive their callers.
public partial class SoundManager
{
    public IEnumerator<Wait> SoundFadeOut(AudioSource source, float delay, float fadeouttime, bool isDestroy) =>
        Fade(source, delay, fadeouttime, to: 0, isDestroy ? () => World.Destroy(source.Node) : null);

    /// <summary>Brings a source up from silence to the player's level.</summary>
    public IEnumerator<Wait> SoundFadeIn(AudioSource source, float delay, float fadeintime)
    {
        source.Volume = 0;
        return Fade(source, delay, fadeintime, LoudnessOf(m_SoundVal));
    }

    public IEnumerator<Wait> SoundFade(AudioSource source, float delay, float fadetime, float val) =>
        Fade(source, delay, fadetime, val);

    public IEnumerator<Wait> SoundFade(AudioObject source, float delay, float fadetime, float val, bool isHide) =>
        source.SoundFade(source.m_AudioSource, delay, fadetime, val, isHide);

    static IEnumerator<Wait> Fade(AudioSource source, float delay, float time, float to, Action? done = null)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        for (var level = new Ramp(source.Volume, to, time); level.IsOn && source != null; )
        {
            level.Step(Time.Delta);
            source.Volume = level.Value;
            if (level.IsOn)
                yield return Wait.EndOfFrame;
        }
        done?.Invoke();
    }
}
