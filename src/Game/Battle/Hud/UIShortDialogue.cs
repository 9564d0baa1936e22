using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What pilots say in a battle: from the left, from the right, or in the middle, where the battle may wait for it. A new line at a side
/// cuts the one that is there short; those of the middle queue.
/// </summary>
public sealed class UIShortDialogue : Component
{
    /// <summary>Milliseconds to come and to go, both together.</summary>
    public int slideInOutTime = 600;

    /// <summary>The middle one.</summary>
    public Rect m_RectSpeech;

    public Rect rectLeftWindow;
    public Text txtPilotNameL;
    public Image imgPilotL;
    public Text txtDialogueL;
    public SPEECH_DATA? dataSpeech_Left;
    public Routine? co_StanBySpeechLeft;
    public Routine? co_SpeechLeft;

    /// <summary>All of it; tutorials take it into their own screen.</summary>
    public Rect m_Rect;

    // The first battle has windows of its own, further in.
    public Rect rectTutorialLeftWindow;
    public Text txtPilotNameTutorialL;
    public Image imgPilotTutorialL;
    public Text txtDialogueTutorialL;
    public Group m_CanvasGroup;
    public bool isDoingLeftEndSequence;

    /// <summary>A line is read there: the pilots of the buttons at this side keep quiet.</summary>
    public bool isDoingLeftSequence;

    public Rect rectRightWindow;
    public Text txtPilotNameR;
    public Image imgPilotR;
    public Text txtDialogueR;
    public SPEECH_DATA? dataSpeech_Right;
    public Routine? co_StanBySpeechRight;
    public Routine? co_SpeechRight;
    public Rect rectTutorialRightWindow;
    public Text txtPilotNameTutorialR;
    public Image imgPilotTutorialR;
    public Text txtDialogueTutorialR;
    public bool isDoingRightEndSequence;
    public bool isDoingRightSequence;

    public Node m_CenterObj;
    public UITextTypingEffect m_TxtSpeech;
    public Rect m_RectImgNpc;
    public Rect m_RectTxtName;
    public Image m_ImgNpc;
    public Text m_TxtName;
    public Animator m_Animator;

    /// <summary>The first one is being read.</summary>
    public readonly List<SPEECH_DATA> m_DataCenterList = [];

    // Where the middle one can stand, and how it looks for each direction.
    public Rect[] m_Parents = [];
    public Vector2[] m_PosImgNpc = [];
    public Vector2[] m_PivotImg = [];
    public Vector2[] m_PosTxtNmae = [];
    public AlignX[] m_TextAnchors = [];

    /// <summary>The middle is busy, from the first line until none is left.</summary>
    public bool isDoingCenterAni;

    /// <summary>The lesson of the special button waits until the middle is quiet.</summary>
    public bool m_IsVimraBtnShow;
    public Material? m_Hologram;
    public Material? m_FirstHologram;
    public Node? m_BlackOutObj;

    [ToBuild]
    public void Init() { }

    /// <param name="delay">Milliseconds.</param>
    [ToBuild]
    public void SpeechRequest(int id, int delay) { }

    /// <summary>A tap: first the whole sentence, then the next.</summary>
    [ToBuild]
    public void StopCenterSpeech() { }

    [ToBuild]
    public void AllSpeechHide() { }

    [ToBuild]
    public void ShowCenterSepeech() { }

    [ToBuild]
    public void HideCenterSepeech() { }

    [ToBuild]
    public void EndCenterSpeech() { }

    /// <summary>Takes the lessons of a battle on when a line has ended.</summary>
    [ToBuild]
    public void TutorialEventCheck() { }

    [ToBuild]
    public IEnumerator<Wait> Co_StanBySpeechLeft(int delay)
    {
        yield break;
    }

    [ToBuild]
    public IEnumerator<Wait> Co_SpeechLeft(SPEECH_DATA data, int delay)
    {
        yield break;
    }

    [ToBuild]
    public void ForcedStart_LeftEndSequence() { }

    [ToBuild]
    public void SpeechLeftEnd(SPEECH_DATA? data) { }

    [ToBuild]
    public IEnumerator<Wait> Co_StanBySpeechRight(int delay)
    {
        yield break;
    }

    [ToBuild]
    public IEnumerator<Wait> Co_SpeechRight(SPEECH_DATA data, int delay)
    {
        yield break;
    }

    [ToBuild]
    public void ForcedStart_RightEndSequence() { }

    [ToBuild]
    public void SpeechRightEnd(SPEECH_DATA? data) { }
}
