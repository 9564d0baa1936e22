using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The speech of pilots during a battle. At the left and the right it comes in passing. In the middle one line follows the other,
/// with a press to go on, and some lines hold the battle.
/// </summary>
public sealed class UIShortDialogue : Component, IBattleWidget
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

    // The window in the middle, and the places where it can stand.
    public Rect m_RectSpeech;
    public Rect[] m_Parents = [];
    public Node m_CenterObj;
    public UITextTypingEffect m_TxtSpeech;
    public Image m_ImgNpc;
    public Text m_TxtName;
    public Animator m_Animator;

    /// <summary>The lines for the middle. The first one is being said, or about to be.</summary>
    [NotCopied]
    public readonly List<SPEECH_DATA> m_DataCenterList = new(8);

    /// <summary>Whether somebody speaks in the middle, or is about to.</summary>
    [NotCopied]
    public bool isDoingCenterAni;

    /// <summary>Whether the button of the special skill comes after the last line.</summary>
    [NotCopied]
    public bool m_IsVimraBtnShow;

    /// <summary>Whether somebody speaks at the left. The buttons there are silent meanwhile.</summary>
    public bool isDoingLeftSequence => left is { IsSpeaking: true };

    /// <summary>Whether somebody speaks at the right. The buttons there are silent meanwhile.</summary>
    public bool isDoingRightSequence => right is { IsSpeaking: true };

    public void Init()
    {
        bool isLesson = BattleRules.Now.IsLesson;
        foreach (var it in (ReadOnlySpan<Rect>)[rectLeftWindow, rectRightWindow])
            it.SetActive(!isLesson);
        foreach (var it in (ReadOnlySpan<Rect>)[rectTutorialLeftWindow, rectTutorialRightWindow])
            it.SetActive(isLesson);
        CreateWindows(isLesson);
        m_IsVimraBtnShow = false;
        m_CenterObj.SetActive(false);
    }

    /// <summary>Lets a pilot say a line, where the line's row wants it.</summary>
    /// <param name="id">The row of the line; 0 for none.</param>
    /// <param name="delay">Milliseconds.</param>
    public void SpeechRequest(int id, int delay)
    {
        // If the tables don't have a line, only this line is left out.
        if (!PLAY_DATA.ins.dataSpeech.dic.TryGetValue(id, out var speech))
        {
            if (id > 0)
                Log.Once(LogKind.Warning, $"There is no line {id} to say.");
            return;
        }
        m_CanvasGroup.Alpha = 1;
        if (speech.DirectionType == SPEECH_DATA.OnTheLeft)
            left!.Say(speech, delay);
        else if (speech.DirectionType == SPEECH_DATA.OnTheRight)
            right!.Say(speech, delay);
        else if (speech.DirectionType == SPEECH_DATA.InTheMiddle)
            SayInMiddle(speech, delay);
    }

    /// <summary>Takes a press: the first completes the sentence, the next one goes on to the next line.</summary>
    public void StopCenterSpeech()
    {
        if (m_TxtSpeech.IsAction)
        {
            m_TxtSpeech.SkipTyping();
            return;
        }
        CancelCalls();
        EndCenterSpeech();
    }

    /// <summary>Ends all speech. Windows that are already leaving go on.</summary>
    public void AllSpeechHide()
    {
        CancelCalls();
        foreach (var it in PlayManager.ins.mgrUI.btnChange)
            it.HideTalk();
        left?.Hide();
        right?.Hide();
        if (isDoingCenterAni)
        {
            m_DataCenterList.Clear();
            CloseMiddle();
        }
        LetGo();
        TutorialEventCheck();
        m_BlackOutObj.OrNull()?.SetActive(false);
    }

    /// <summary>Shows the first line that waits for the middle.</summary>
    public void ShowCenterSepeech()
    {
        if (m_DataCenterList.Count == 0)
            return;
        var speech = m_DataCenterList[0];
        // The window opens anew for each line.
        m_CenterObj.SetActive(false);
        foreach (var it in PlayManager.ins.mgrUI.btnChange)
            it.HideTalk();
        if (speech.IsGamePause)
            Hold();
        if (speech.TutoType > 0 && speech.TutoType <= m_Parents.Length)
        {
            m_RectSpeech.Node.SetParent(m_Parents[speech.TutoType - 1], keepPlace: false);
            m_RectSpeech.Node.ResetPose();
        }
        m_CenterObj.SetActive(true);
        ShowPilot(m_ImgNpc, speech);
        // In the middle the id of the line is also that of its words. At the sides StringId names them.
        m_TxtName.Value = Utility.GetString(speech.Id, PLAY_DATA.ins.strSpeech, isName: true);
        PlaySound(speech);
        m_BlackOutObj.OrNull()?.SetActive(speech.Is_blackBG);
        m_TxtSpeech.StartTypingAction(
            Utility.GetString(speech.Id, PLAY_DATA.ins.strSpeech),
            delayTime: Math.Max(0, speech.TypingSpeed) * 0.001f
        );
        After(
            speech.LifeTime * 0.001f + m_Animator.LengthOf("Popup_DialogueBox_Open"),
            this,
            static it => it.HideCenterSepeech()
        );
    }

    /// <summary>Closes the window in the middle, because its line has been shown for long enough.</summary>
    public void HideCenterSepeech()
    {
        m_Animator.Play("Popup_DialogueBox_Close");
        After(m_Animator.LengthOf("Popup_DialogueBox_Close"), this, static it => it.EndCenterSpeech());
    }

    /// <summary>Goes on to the linked line, or to the next one that waits. After the last line the battle goes on.</summary>
    public void EndCenterSpeech()
    {
        LetGo();
        if (m_DataCenterList.Count == 0)
            return;
        var said = m_DataCenterList[0];
        if (said.LinkSpeechId > 0 && PLAY_DATA.ins.dataSpeech.dic.TryGetValue(said.LinkSpeechId, out var more))
        {
            m_DataCenterList[0] = more;
            ShowCenterAfter(said.LinkSpeech_delay);
            return;
        }
        m_DataCenterList.RemoveAt(0);
        if (m_DataCenterList.Count > 0)
        {
            ShowCenterSepeech();
            return;
        }
        bool wantsSpecial = m_IsVimraBtnShow;
        m_IsVimraBtnShow = false;
        CloseMiddle();
        m_BlackOutObj.OrNull()?.SetActive(false);
        TutorialEventCheck();
        if (wantsSpecial)
            PlayManager.ins.mgrUI.change.AskForVimra();
    }

    /// <summary>Lets the battle go on after a lesson that has been read, and begins the next lesson.</summary>
    public void TutorialEventCheck()
    {
        var display = PlayManager.ins.mgrUI;
        if (display.m_UIInGameBattleTutorial.OrNull() is not { m_NowEnvet: { m_IsPlay: true } told } lessons)
            return;
        lessons.GoOn();
        if (told.EventCode == TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.UIGuide_Distance)
            display.m_UIClearMission.OrNull()?.SetSmallMision();
        lessons.NextTutorialEnvet();
    }

    /// <summary>Lines that are cut off because the display is hidden must not leave their windows open.</summary>
    protected override void OnDisabled()
    {
        left?.GoHome();
        right?.GoHome();
    }

    /// <summary>The sound of lines that have none of their own.</summary>
    const int RadioSound = 90051;

    // How far the windows come in: in an ordinary battle, and in the first one.
    const float Slide = 272;
    const float FirstSlide = 330;

    // Null before the battle has been set up.
    SpeechWindow? left;
    SpeechWindow? right;

    /// <summary>Whether a line in the middle has stopped the battle, so that it must let it go on.</summary>
    bool holdsBattle;

    static ButtonObject? Press => PlayManager.ins.mgrUI.m_SpeechCenterBtn.OrNull();

    void CreateWindows(bool isLesson)
    {
        var leftColumn = PlayManager.ins.mgrUI.rectL;
        var rightColumn = PlayManager.ins.mgrUI.rectR;
        if (isLesson)
        {
            left = new(
                this,
                leftColumn,
                rectTutorialLeftWindow,
                txtPilotNameTutorialL,
                txtDialogueTutorialL,
                imgPilotTutorialL,
                way: FirstSlide
            );
            right = new(
                this,
                rightColumn,
                rectTutorialRightWindow,
                txtPilotNameTutorialR,
                txtDialogueTutorialR,
                imgPilotTutorialR,
                way: -FirstSlide
            );
        }
        else
        {
            left = new(this, leftColumn, rectLeftWindow, txtPilotNameL, txtDialogueL, imgPilotL, way: Slide);
            right = new(this, rightColumn, rectRightWindow, txtPilotNameR, txtDialogueR, imgPilotR, way: -Slide);
        }
    }

    internal static void ShowPilot(Image portrait, SPEECH_DATA speech)
    {
        portrait.Sprite = UIModelThumbs.PilotIcon(speech.Portrait);
        portrait.IsGrey = speech.Is_Hologram;
        portrait.Color = speech.Is_Hologram ? Color.Named("shield") : Color.White;
    }

    internal static void PlaySound(SPEECH_DATA speech) =>
        SoundManager.Instance.UIPlaySound(speech.SoundID > 0 ? speech.SoundID : RadioSound);

    void SayInMiddle(SPEECH_DATA speech, int delay)
    {
        m_DataCenterList.Add(speech);
        if (isDoingCenterAni)
            return;
        isDoingCenterAni = true;
        Press?.SetActive(true);
        ShowCenterAfter(delay);
    }

    void ShowCenterAfter(int delay)
    {
        if (delay > 0)
            After(delay * 0.001f, this, static it => it.ShowCenterSepeech());
        else
            ShowCenterSepeech();
    }

    void CloseMiddle()
    {
        isDoingCenterAni = false;
        m_CenterObj.SetActive(false);
        Press?.SetActive(false);
        // If a lesson points at something with a button of its own, it stays until that button is pressed.
        if (PlayManager.ins.mgrUI.m_UIInGameBattleTutorial.OrNull() is { m_ButtonRectObj.IsActive: false } lessons)
            lessons.Hide();
    }

    void Hold()
    {
        if (holdsBattle)
            return;
        holdsBattle = true;
        PlayManager.ins.HoldStill();
    }

    void LetGo()
    {
        if (!holdsBattle)
            return;
        holdsBattle = false;
        PlayManager.ins.GoOn();
    }
}
