using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Types a text letter by letter, with a sound for each if it has one. Marks in the text never show.</summary>
public sealed class UITextTypingEffect : Component
{
    public Text DialogText;

    /// <summary>Seconds for a letter.</summary>
    public float delay = 0.03f;

    /// <summary>0 for none.</summary>
    public int m_SoundId;

    public bool IsAction { get; private set; }

    /// <param name="delayTime">Seconds for a letter; 0 for the usual pace.</param>
    public void StartTypingAction(string value, Action? endTyping = null, float delayTime = 0)
    {
        StopRoutines();
        DialogText.Value = value;
        DialogText.Shown = 0;
        IsAction = true;
        StartRoutine(Type(delayTime > 0 ? delayTime : delay, endTyping));
    }

    /// <summary>Shows the rest at once. Who waits for the end isn't told: the player has read on.</summary>
    public void SkipTyping()
    {
        StopRoutines();
        DialogText.Shown = -1;
        IsAction = false;
    }

    IEnumerator<Wait> Type(float pace, Action? endTyping)
    {
        for (int letters = 1; letters <= DialogText.Value.Length; letters++)
        {
            DialogText.Shown = letters;
            if (m_SoundId > 0)
                SoundManager.Instance.OrNull()?.UIPlaySound(m_SoundId);
            yield return Wait.Seconds(pace);
        }
        DialogText.Shown = -1;
        IsAction = false;
        endTyping?.Invoke();
    }
}
