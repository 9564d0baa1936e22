using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Types a text letter by letter, with a sound for each if there is one. Marks in the text are never seen.</summary>
public sealed class UITextTypingEffect : Component
{
    public Text DialogText;

    /// <summary>Seconds for a letter.</summary>
    public float delay = 0.03f;

    /// <summary>The sound of each letter; 0 for none.</summary>
    public int m_SoundId;

    /// <summary>Whether a text is being typed.</summary>
    public bool IsAction { get; private set; }

    /// <param name="delayTime">Seconds for a letter; 0 for the usual pace, in which no sound is cut off.</param>
    public void StartTypingAction(string value, Action? endTyping = null, float delayTime = 0)
    {
        StopRoutines();
        DialogText.Value = value;
        DialogText.Shown = 0;
        IsAction = true;
        StartRoutine(Type(delayTime > 0 ? delayTime : Math.Max(delay, SoundTime), endTyping));
        // A hidden text is complete at once, since nobody would see it being typed.
        if (!IsShown)
            SkipTyping();
    }

    /// <summary>Shows the rest at once. The action for the end isn't called then.</summary>
    public void SkipTyping()
    {
        StopRoutines();
        DialogText.Shown = -1;
        IsAction = false;
    }

    protected override void OnDisabled() => SkipTyping();

    float SoundTime =>
        m_SoundId > 0
            ? SoundManager.Instance.RuntimeLoad(SoundManager.FindSound(m_SoundId)?.SoundName ?? "")?.Length ?? 0
            : 0;

    IEnumerator<Wait> Type(float pace, Action? endTyping)
    {
        int all = DialogText.LetterCount;
        var timer = new IntervalTimer(Node.Clock);
        for (int letters = 1; letters <= all; letters++)
        {
            DialogText.Shown = letters;
            if (m_SoundId > 0)
                SoundManager.Instance.UIPlaySound(m_SoundId);
            yield return timer.After(pace);
        }
        DialogText.Shown = -1;
        IsAction = false;
        endTyping?.Invoke();
    }
}
