using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A speech window at the side: it slides in, shows its line, and leaves. If several lines are asked for meanwhile, the last one
/// comes next.
/// </summary>
sealed class SpeechWindow
{
    /// <summary>Whether a line is due or shown. False as soon as its window leaves.</summary>
    public bool IsSpeaking { get; private set; }

    /// <param name="column">The column whose buttons are silent meanwhile.</param>
    /// <param name="way">The distance that the window slides in; below 0 for to the left.</param>
    public SpeechWindow(UIShortDialogue owner, Rect column, Rect window, Text name, Text words, Image pilot, float way)
    {
        this.owner = owner;
        this.column = column;
        this.window = window;
        this.way = way;
        this.name = name;
        this.words = words;
        this.pilot = pilot;
        home = window.Anchored;
        lines = Speak();
    }

    /// <summary>Says a line. One that is due or shown is cut off for it.</summary>
    /// <param name="delay">Milliseconds.</param>
    public void Say(SPEECH_DATA speech, int delay)
    {
        next = speech;
        wait = delay * 0.001f;
        if (speaking is { IsRunning: true })
            isCut = true;
        else
            speaking = owner.StartRoutine(lines);
    }

    /// <summary>Takes the window away at once, with its line. One that is already leaving goes on.</summary>
    public void Hide()
    {
        next = null;
        if (!IsSpeaking)
            return;
        speaking?.Stop();
        GoHome();
    }

    /// <summary>Puts the window out of the picture, where it slides in from.</summary>
    public void GoHome()
    {
        Tween.Cancel(window);
        window.Anchored = home;
    }

    // Seconds in which the window slides in or out.
    const float SlideTime = 0.25f;

    readonly UIShortDialogue owner;
    readonly Rect column;
    readonly Rect window;
    readonly Text name;
    readonly Text words;
    readonly Image pilot;
    readonly float way;
    readonly Vector2 home;
    readonly IEnumerable<Wait> lines;
    Routine? speaking;

    /// <summary>The line that comes next, and the seconds before it.</summary>
    SPEECH_DATA? next;
    float wait;

    /// <summary>Whether the current line has to end, because <see cref="next"/> was set meanwhile.</summary>
    bool isCut;

    /// <summary>The lesson that is given; null for none.</summary>
    static TUTORIAL_INGAME_EVENT_DATA? Lesson =>
        PlayManager.ins.mgrUI.m_UIInGameBattleTutorial.OrNull() is { m_NowEnvet: { m_IsPlay: true } given }
            ? given
            : null;

    /// <summary>Says one line after the other, until none is left.</summary>
    IEnumerable<Wait> Speak()
    {
        try
        {
            while (next is { } speech)
            {
                next = null;
                isCut = false;
                var lesson = Lesson;
                QuietenButtons();
                IsSpeaking = true;
                double start = Time.Now + wait;
                while (Time.Now < start && !isCut)
                    yield return Wait.Frame;
                if (isCut)
                    continue;
                float life = speech.LifeTime * 0.001f;
                float slide = Math.Min(SlideTime, life / 2);
                Show(speech);
                Tween.Anchored(window, home + new Vector2(way, 0), slide, Ease.OutQuart);
                double end = Time.Now + life - slide;
                while (Time.Now < end && !isCut)
                    yield return Wait.Frame;
                IsSpeaking = false;
                bool hasEnded = !isCut;
                Tween.Cancel(window);
                Tween.Anchored(window, home, slide, Ease.InQuart);
                yield return Wait.Seconds(slide);
                owner.m_BlackOutObj.OrNull()?.SetActive(false);
                if (hasEnded && speech.LinkSpeechId > 0)
                    owner.SpeechRequest(speech.LinkSpeechId, speech.LinkSpeech_delay);
                // A lesson that has begun meanwhile waits for its own line.
                else if (lesson == Lesson)
                    owner.TutorialEventCheck();
            }
        }
        finally
        {
            IsSpeaking = false;
        }
    }

    void Show(SPEECH_DATA speech)
    {
        name.Value = Utility.GetString(speech.StringId, PLAY_DATA.ins.strSpeech, isName: true);
        words.Value = Utility.GetString(speech.StringId, PLAY_DATA.ins.strSpeech);
        UIShortDialogue.ShowPilot(pilot, speech);
        UIShortDialogue.PlaySound(speech);
        owner.m_BlackOutObj.OrNull()?.SetActive(speech.Is_blackBG);
    }

    void QuietenButtons()
    {
        foreach (var it in PlayManager.ins.mgrUI.btnChange)
            if (it.tran.Parent == column.Node)
                it.HideTalk();
    }
}
