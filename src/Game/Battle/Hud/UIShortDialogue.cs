using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What pilots say during a battle. From the left and the right they speak in passing; in the middle one after the other, with a press to
/// go on, and some of that holds the battle.
/// </summary>
public sealed class UIShortDialogue : Component
{
    public Group m_CanvasGroup;
    public Rect m_Rect;
    public Node? m_BlackOutObj;

    // The windows at the sides: in an ordinary battle, and in the first one.
    public Rect rectLeftWindow;
    public Text txtPilotNameL;
    public Image imgPilotL;
    public Text txtDialogueL;
    public Rect rectTutorialLeftWindow;
    public Text txtPilotNameTutorialL;
    public Image imgPilotTutorialL;
    public Text txtDialogueTutorialL;
    public Rect rectRightWindow;
    public Text txtPilotNameR;
    public Image imgPilotR;
    public Text txtDialogueR;
    public Rect rectTutorialRightWindow;
    public Text txtPilotNameTutorialR;
    public Image imgPilotTutorialR;
    public Text txtDialogueTutorialR;

    // The one in the middle, and where it can stand.
    public Rect m_RectSpeech;
    public Rect[] m_Parents = [];
    public Node m_CenterObj;
    public UITextTypingEffect m_TxtSpeech;
    public Image m_ImgNpc;
    public Text m_TxtName;
    public Animator m_Animator;

    /// <summary>What is being said in the middle, and what waits for its turn.</summary>
    [Fresh]
    public readonly List<SPEECH_DATA> m_DataCenterList = [];

    /// <summary>Somebody speaks in the middle.</summary>
    public bool isDoingCenterAni => m_CenterObj.IsActive;

    /// <summary>The button of the special skill waits until he has ended.</summary>
    [Fresh]
    public bool m_IsVimraBtnShow;

    /// <summary>Somebody speaks at this side: the buttons there are quiet.</summary>
    public bool isDoingLeftSequence => left.IsSpeaking;
    public bool isDoingRightSequence => right.IsSpeaking;

    public void Init()
    {
        bool isFirst = PLAY_DATA.ins.m_PlayMode == PLAY_DATA.PLAYMODE.FIRST_TUTORIAL;
        foreach (var it in (ReadOnlySpan<Rect>)[rectLeftWindow, rectRightWindow])
            it.SetActive(!isFirst);
        foreach (var it in (ReadOnlySpan<Rect>)[rectTutorialLeftWindow, rectTutorialRightWindow])
            it.SetActive(isFirst);
        left = isFirst
            ? new(
                this,
                rectTutorialLeftWindow,
                txtPilotNameTutorialL,
                txtDialogueTutorialL,
                imgPilotTutorialL,
                FirstSlide
            )
            : new(this, rectLeftWindow, txtPilotNameL, txtDialogueL, imgPilotL, Slide);
        right = isFirst
            ? new(
                this,
                rectTutorialRightWindow,
                txtPilotNameTutorialR,
                txtDialogueTutorialR,
                imgPilotTutorialR,
                -FirstSlide
            )
            : new(this, rectRightWindow, txtPilotNameR, txtDialogueR, imgPilotR, -Slide);
        AllSpeechHide();
    }

    /// <param name="delay">Milliseconds.</param>
    public void SpeechRequest(int id, int delay)
    {
        // A line that the tables don't have costs only itself.
        if (!PLAY_DATA.ins.dataSpeech.dic.TryGetValue(id, out var speech))
            return;
        if (speech.DirectionType == 1)
            left.Say(speech, delay);
        else if (speech.DirectionType == 2)
            right.Say(speech, delay);
        else if (speech.DirectionType == 3)
        {
            m_DataCenterList.Add(speech);
            if (m_DataCenterList.Count == 1)
                ShowCenterSepeech();
        }
    }

    /// <summary>A press: first the whole sentence, then the next.</summary>
    public void StopCenterSpeech()
    {
        if (m_TxtSpeech.IsAction)
            m_TxtSpeech.SkipTyping();
        else
        {
            CancelCall(HideCenterSepeech);
            HideCenterSepeech();
        }
    }

    public void AllSpeechHide()
    {
        left.Hide();
        right.Hide();
        CancelCalls();
        ReleaseBattle();
        m_DataCenterList.Clear();
        m_CenterObj.SetActive(false);
        m_BlackOutObj.OrNull()?.SetActive(false);
        Press?.SetActive(false);
    }

    public void ShowCenterSepeech()
    {
        if (m_DataCenterList.Count == 0)
            return;
        var speech = m_DataCenterList[0];
        if (m_Parents.Length > 0)
            m_RectSpeech.Node.SetParent(m_Parents[Math.Clamp(speech.TutoType - 1, 0, m_Parents.Length - 1)], false);
        m_RectSpeech.Node.ResetPose();
        m_ImgNpc.Sprite = PortraitOf(speech);
        m_TxtName.Value = NameIn(speech);
        if (speech.TypingSpeed > 0)
            m_TxtSpeech.delay = speech.TypingSpeed * 0.001f;
        m_CenterObj.SetActive(true);
        m_Animator.Play("Popup_DialogueBox_Open");
        m_TxtSpeech.StartTypingAction(WordsIn(speech));
        m_BlackOutObj.OrNull()?.SetActive(speech.Is_blackBG);
        Press?.SetActive(true);
        PlaySound(speech);
        if (speech.IsGamePause)
            HoldBattle();
        CancelCall(HideCenterSepeech);
        After(speech.LifeTime * 0.001f, HideCenterSepeech);
    }

    public void HideCenterSepeech()
    {
        m_Animator.Play("Popup_DialogueBox_Close");
        Press?.SetActive(false);
        After(m_Animator.LengthOf("Popup_DialogueBox_Close"), EndCenterSpeech);
    }

    public void EndCenterSpeech()
    {
        m_CenterObj.SetActive(false);
        m_BlackOutObj.OrNull()?.SetActive(false);
        ReleaseBattle();
        if (m_DataCenterList.Count == 0)
            return;
        var said = m_DataCenterList[0];
        m_DataCenterList.RemoveAt(0);
        if (said.LinkSpeechId > 0)
            SpeechRequest(said.LinkSpeechId, said.LinkSpeech_delay);
        if (m_DataCenterList.Count > 0 && !m_CenterObj.IsActive)
            ShowCenterSepeech();
    }

    // How far the windows come in.
    const float Slide = 272;
    const float FirstSlide = 330;

    SpeechWindow left = null!;
    SpeechWindow right = null!;
    bool holdsBattle;

    static ButtonObject? Press => PlayManager.ins.mgrUI.m_SpeechCenterBtn.OrNull();

    internal static string NameIn(SPEECH_DATA speech) =>
        Utility.GetString(speech.StringId, PLAY_DATA.ins.strSpeech, isName: true);

    internal static string WordsIn(SPEECH_DATA speech) => Utility.GetString(speech.StringId, PLAY_DATA.ins.strSpeech);

    internal static Sprite? PortraitOf(SPEECH_DATA speech) =>
        UIModelThumbs.Current?.GetSpritePilot(PLAY_DATA.ins.resPilotIcons.NameOf(speech.Portrait));

    internal static void PlaySound(SPEECH_DATA speech) =>
        SoundManager.Instance.UIPlaySound(speech.SoundID > 0 ? speech.SoundID : 90051);

    void HoldBattle()
    {
        if (holdsBattle)
            return;
        holdsBattle = true;
        PlayManager.ins.mgrTime.m_BaseTime.StopTimeScale(0);
        PlayManager.ins.is_Pause = true;
    }

    void ReleaseBattle()
    {
        if (!holdsBattle)
            return;
        holdsBattle = false;
        PlayManager.ins.mgrTime.m_BaseTime.EndTimeScale();
        PlayManager.ins.is_Pause = false;
    }
}

/// <summary>A window at the side: it slides in, says its line, and goes. Of several that ask meanwhile, the last one speaks next.</summary>
sealed class SpeechWindow(UIShortDialogue owner, Rect window, Text name, Text words, Image pilot, float way)
{
    public bool IsSpeaking { get; private set; }

    public void Say(SPEECH_DATA speech, int delay)
    {
        next = speech;
        wait = delay;
        if (speaking is not { IsRunning: true })
            speaking = owner.StartRoutine(Speak());
        else
            isCut = true;
    }

    public void Hide()
    {
        speaking?.Stop();
        next = null;
        IsSpeaking = false;
        Tween.Cancel(window);
        window.Anchored = Home;
    }

    // Seconds in which it slides, either way.
    const float SlideTime = 0.3f;

    readonly Vector2 Home = window.Anchored;
    Routine? speaking;
    SPEECH_DATA? next;
    int wait;
    bool isCut;

    IEnumerator<Wait> Speak()
    {
        while (next is { } speech)
        {
            next = null;
            isCut = false;
            if (wait > 0)
                yield return Wait.Seconds(wait * 0.001f);
            float life = speech.LifeTime * 0.001f,
                slide = Math.Min(SlideTime, life / 2);
            name.Value = UIShortDialogue.NameIn(speech);
            words.Value = UIShortDialogue.WordsIn(speech);
            pilot.Sprite = UIShortDialogue.PortraitOf(speech);
            UIShortDialogue.PlaySound(speech);
            IsSpeaking = true;
            Tween.Anchored(window, Home + new Vector2(way, 0), slide, Ease.OutQuart);
            double end = Time.Now + life - slide;
            while (Time.Now < end && !isCut)
                yield return Wait.Frame;
            IsSpeaking = false;
            Tween.Cancel(window);
            Tween.Anchored(window, Home, slide, Ease.InQuart);
            yield return Wait.Seconds(slide);
            if (speech.LinkSpeechId > 0)
                owner.SpeechRequest(speech.LinkSpeechId, speech.LinkSpeech_delay);
        }
    }
}
