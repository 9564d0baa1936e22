using Vimra.Engine;

namespace Vimra.Game;

// Sounds of the screen: presses, and what they do.
public partial class SoundManager
{
    /// <summary>Plays a sound of the table on the screen; nothing when the table has none.</summary>
    public void UIPlaySound(int soundid)
    {
        if (FindSound(soundid) is { } sound)
            UIPlaySound(sound.SoundName);
    }

    /// <summary>Plays a sound by its name on the screen.</summary>
    public void UIPlaySound(string path)
    {
        if (m_SoundVal > 0 && RuntimeLoad(path) is { } clip)
            UIPlaySound(clip, 1, 1);
    }

    public void UIPlaySound(SoundClip? clip, float volume, float pitch)
    {
        float level = LoudnessOf(m_SoundVal) * volume;
        // Twice at once, a sound would only be louder.
        if (level <= 0 || clip is null || clip == lastOnScreen && Time.RealNow - answeredAt < EchoSeconds)
            return;
        lastOnScreen = clip;
        if (clip.Name is "SE_Skill_Fire" or "SE_Warning_Boss")
        {
            Mixer.Duck();
            DuckGuns(SignalSeconds);
        }
        AnswerPress();
        m_UISource.Pitch = pitch;
        m_UISource.Kind = Load(clip.Name)?.Kind ?? "";
        m_UISource.PlayOnce(clip, level);
    }

    /// <summary>
    /// Plays the sound of a press after all that the press does in this frame. If that has a sound of its own, the press has none.
    /// </summary>
    public void PlayPress(int soundid)
    {
        if (answeredAt != Time.RealNow)
            pressed = soundid;
    }

    /// <summary>Tells by ear that a press does nothing.</summary>
    public void RefusePress() => UIPlaySound("SE_Ui_Locked");

    public void StopUISound() => m_UISource.Stop();

    // Seconds for which the player's guns are quieter under the signal of a special skill or a boss.
    const float SignalSeconds = 1.5f;

    // Seconds after a press in which the sound of what it has done replaces its own: quick answers of the server count, too.
    const double PressSeconds = 0.15;

    SoundClip? lastOnScreen;

    AudioSource m_UISource;
    AudioSource m_PressSource;

    /// <summary>The sound of a press that is still to come; 0 for none.</summary>
    int pressed;

    /// <summary>The time at which the last sound of a press began.</summary>
    double pressedAt = double.NegativeInfinity;

    /// <summary>The time at which the last other sound on the screen began.</summary>
    double answeredAt = double.NegativeInfinity;

    /// <summary>Notes a sound that isn't a press's own. It ends the sound of the press that has led to it.</summary>
    void AnswerPress()
    {
        pressed = 0;
        answeredAt = Time.RealNow;
        if (Time.RealNow - pressedAt < PressSeconds)
            m_PressSource.Stop();
    }

    void StepPress()
    {
        if (pressed == 0)
            return;
        var sound = FindSound(pressed);
        pressed = 0;
        if (m_SoundVal <= 0 || Load(sound?.SoundName ?? "") is not { } it)
            return;
        pressedAt = Time.RealNow;
        m_PressSource.Clip = it.Clip;
        m_PressSource.Kind = it.Kind;
        m_PressSource.Volume = LoudnessOf(m_SoundVal);
        m_PressSource.Play();
    }
}
