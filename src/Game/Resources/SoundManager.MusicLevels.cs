using Vimra.Engine;

namespace Vimra.Game;

// Fades of the music. All of them write the loudness of a player, m_Val, so the last one that writes in a frame is heard.
public partial class SoundManager
{
    /// <summary>Brings a player up from silence.</summary>
    public void SetBGMPlayerFadeIn(BGMPlayer source, float delay, float fadetime) =>
        m_FadeIn = new Fading(source, new Ramp(0, 1, fadetime, delay));

    /// <summary>Fades a player out, from where it is, and ends it.</summary>
    public void SetBGMPlayerFadeOut(BGMPlayer source, float delay, float fadetime) =>
        m_FadeOut = new Fading(source, new Ramp(source.m_Val, 0, fadetime, delay));

    /// <summary>Lowers the music for an intro, holds it, and brings it back.</summary>
    public void SetBGMPlayerFadeOutIn(float hidetime, float fadetime)
    {
        m_FadeOutIn = new Fading(m_BGMPlayer, new Ramp(m_BGMPlayer.m_Val, Lowered, fadetime));
        introHold = hidetime;
        introFade = fadetime;
    }

    /// <summary>Brings the music back when an intro ends before its time.</summary>
    public void StopFadeInOut()
    {
        if (introHold <= 0 && !m_FadeOutIn.IsOn)
            return;
        EndIntro();
        m_BGMPlayer.m_Val = 1;
    }

    public void SetBGMVolumeSub(float volume) => m_BGMPlayer.m_Val = volume;

    /// <summary>
    /// Lowers the music under a loud sound, in seconds of the game. Start this routine on the SoundManager; a second one only
    /// makes the lowering last longer.
    /// </summary>
    public IEnumerator<Wait> BGMHideFadeIn(float hidetime, float fadetime)
    {
        double end = Time.Now + hidetime;
        if (m_BGMHideTime > 0)
        {
            m_BGMHideTime = Math.Max(m_BGMHideTime, end);
            yield break;
        }
        m_BGMHideTime = end;
        StopRoutine(lowering);
        lowering = StartRoutine(BGMPlayerFade(0, fadetime, Lowered, m_BGMPlayer));
        while (m_BGMHideTime >= Time.Now)
            yield return Wait.EndOfFrame;
        m_BGMHideTime = 0;
        StopRoutine(lowering);
        lowering = StartRoutine(BGMPlayerFade(0, fadetime, 1, m_BGMPlayer));
    }

    /// <summary>
    /// Slides a player's loudness, in seconds of the game; without a player that of the current music. Start this routine on the
    /// SoundManager.
    /// </summary>
    public IEnumerator<Wait> BGMPlayerFade(float delay, float fadetime, float val, BGMPlayer? source)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        var player = source.OrNull() ?? m_BGMPlayer;
        for (var fading = new Fading(player, new Ramp(player.m_Val, val, fadetime)); !fading.Step(Time.Delta); )
            yield return Wait.EndOfFrame;
    }

    // The share of the music's loudness that is left under something loud.
    const float Lowered = 0.3f;

    Fading m_FadeIn;
    Fading m_FadeOut;

    /// <summary>The music on its way down for an intro, or back from it.</summary>
    Fading m_FadeOutIn;

    /// <summary>The seconds until the music comes back after an intro; 0 or less when it isn't lowered for one.</summary>
    float introHold;

    /// <summary>The seconds in which it comes back.</summary>
    float introFade;

    /// <summary>The music on its way down for a loud sound, or back from it.</summary>
    Routine? lowering;

    // The game's time at which the last loud sound ends; 0 when there is none.
    double m_BGMHideTime;

    /// <summary>A player whose loudness is on its way.</summary>
    struct Fading
    {
        public readonly BGMPlayer Player;

        public Fading(BGMPlayer player, Ramp level)
        {
            Player = player;
            this.level = level;
            player.m_Val = level.Value;
        }

        public readonly bool IsOn => level.IsOn;

        /// <summary>True in the step in which it arrives.</summary>
        public bool Step(float delta)
        {
            if (!IsOn)
                return false;
            bool arrives = level.Step(delta);
            Player.m_Val = level.Value;
            return arrives;
        }

        Ramp level;
    }

    /// <summary>Music keeps to real time, however fast the game runs.</summary>
    void StepMusic()
    {
        m_FadeIn.Step(Time.RealDelta);
        if (m_FadeOut.Step(Time.RealDelta))
            m_FadeOut.Player.Hide();
        m_FadeOutIn.Step(Time.RealDelta);
        if (introHold > 0 && (introHold -= Time.RealDelta) <= 0)
            m_FadeOutIn = new Fading(m_BGMPlayer, new Ramp(m_BGMPlayer.m_Val, 1, introFade));
    }

    void EndIntro()
    {
        m_FadeOutIn = default;
        introHold = 0;
    }

    void StopRamps()
    {
        m_FadeIn = default;
        m_FadeOut = default;
    }
}
