using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows a guide on the screen: everything is darkened except for what the guide is about, and somebody explains it. The
/// sections of its script follow each other after a press, after a time, or when the player has done what was asked.
/// </summary>
public sealed partial class UITutorial : Component
{
    public Node m_Obj;

    /// <summary>Hidden while the player is asked whether to skip, or reads a popup first.</summary>
    public Node m_ObjBack;
    public NightCover m_ImgBack;
    public ButtonObject m_BtnBack;
    public UITutorialBack m_AreaBack;

    /// <summary>The frame around a button that is pressed once.</summary>
    public UITutorialRect m_TutoClickRect;
    public UITutorialEffect m_TutoClickEffect;

    /// <summary>Lies on that button, and passes the press on to it.</summary>
    public ButtonObject m_TutoClickBtn;

    /// <summary>The frame around an element that the player presses directly, as often as necessary.</summary>
    public UITutorialRect m_TutoMultipleClickRect;
    public UITutorialEffect m_TutoMultipleClickEffect;

    // The frames, effects, texts and pictures for elements that are only shown. There are as many as can be on show at once.
    public UITutorialRect[] m_TutoRect = [];
    public UITutorialEffect[] m_TutoEffect = [];
    public UITutorialDesc[] m_TutoDesc = [];
    public UITutorialImage[] m_TutoImage = [];
    public UITutorialSpeech m_TutoSpeech;

    /// <summary>The colour that darkens the screen.</summary>
    public Color m_ColBack;

    /// <summary>The colour that is used while the player only waits.</summary>
    public Color m_ColAlphaBack;

    public bool IsRunning => m_Tutorial is not null;

    /// <summary>Begins a script.</summary>
    /// <param name="tutoData">The row of the guide; null if the script is played by itself.</param>
    /// <param name="progress">The first section to show, from 0.</param>
    /// <param name="isTest">Whether the script is only tried out. The server isn't told then.</param>
    /// <param name="isMore">Whether the guide continues from the scene before.</param>
    public void SetTutorial(
        List<TutorialSectionData> data,
        TUTORIAL_DATA? tutoData,
        int progress,
        bool isTest,
        bool isMore = false
    )
    {
        m_Tutorial = data;
        m_ProcessIndex = Math.Max(0, progress);
        m_IsStartEnd = tutoData is { isStartEnd: true };
        m_Obj.SetActive(true);
        m_ObjBack.SetActive(true);
        m_ObjPopup.SetActive(false);
        UITutorialManager.Instance.m_IsTutorial = !isTest;
        if (!isMore && !isTest && tutoData is not null)
        {
            if (m_IsStartEnd)
                NetworkManager.ins.SendStartEndTutorial(tutoData.id);
            AttributionManger.Instance.SendTutorial(tutoData);
        }
        StartTutorialProcess();
    }

    /// <summary>Continues the script after something that it may have waited for.</summary>
    public void NextTutorial()
    {
        CancelCall(NextTutorial);
        if (m_Tutorial is null)
            return;
        if (m_Index < Steps.Count)
        {
            RunSteps();
            return;
        }
        m_ProcessIndex++;
        StartTutorialProcess();
    }

    /// <summary>Starts the current section. After the last one, the guide is over.</summary>
    public void StartTutorialProcess()
    {
        HideAll();
        if (m_Tutorial is null || m_ProcessIndex >= m_Tutorial.Count)
        {
            Hide();
            UITutorialManager.Instance.Finish(m_IsStartEnd);
            return;
        }
        UITutorialManager.Instance.m_TutoProgress = m_ProcessIndex;
        m_Index = 0;
        RunSteps();
    }

    /// <summary>
    /// Starts the current section again. If its button was in a popup that the press has closed, the section that opens the popup
    /// comes first. Returns false if none does.
    /// </summary>
    public bool RepeatSection()
    {
        int first = m_ProcessIndex;
        while (first >= 0 && m_Tutorial![first].m_Progress.Exists(IsClosed))
            first--;
        if (first < 0)
            return false;
        m_ProcessIndex = first;
        StartTutorialProcess();
        return true;

        static bool IsClosed(TutorialProgressData step) =>
            step.m_Triger == TutorialTriger.ShowClickUI
            && GetRect(step.m_Value).OrNull()?.Node.GetAbove<UIPopupBase>() is { IsOpen: false };
    }

    /// <summary>Hides everything until the answer to a request continues the script.</summary>
    public void ResetRect()
    {
        HideAll();
        m_IsBtnLock = true;
    }

    public void Hide()
    {
        HideAll();
        m_Tutorial = null;
        m_ProcessIndex = m_Index = 0;
        m_Obj.SetActive(false);
    }

    protected override void OnCreated()
    {
        m_BtnBack.fncOnClick = _ => OnClickTutorial();
        m_TutoClickBtn.fncOnClick = _ => OnClickTutoRect();
        m_TutoClickBtn.fncPress = ShowPress;
        m_BtnSkip.fncOnClick = _ => ShowSkipTutorial();
        m_BtnPopupOk.fncOnClick = _ => OnClickPopupOK();
        m_BtnPopupConfirm.fncOnClick = m_BtnPopupCancel.fncOnClick = _ => ShowSkipTutorial();
        m_TutoSpeech.Init();
        skipHome = m_BtnSkip.obj.Rect.Anchored;
        m_ObjPopup.SetActive(false);
        HideAll();
        m_Obj.SetActive(false);
        UITutorialManager.Instance.Join(this);
        BackKey.Add(UIPopupBase.LockOrder - 1, TakeBackKey);
    }

    // A popup that has opened by itself, such as that about a new level, is read first.
    protected override void OnUpdate() => m_ObjBack.SetActive(!m_ObjPopup.IsActive && !IsCovered);

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        if (UITutorialManager.CheckInstance())
            UITutorialManager.Instance.Leave(this);
    }

    // The running script; null for none. It belongs to the table, so it must not be changed.
    List<TutorialSectionData>? m_Tutorial;

    // The index of the current section.
    int m_ProcessIndex;

    // The index of the next step in the section.
    int m_Index;

    /// <summary>Whether presses beside the element are ignored.</summary>
    bool m_IsBtnLock;

    /// <summary>Whether the server was told at the beginning that the player has seen the guide.</summary>
    bool m_IsStartEnd;

    /// <summary>The button that is to be pressed once; null if the section has none.</summary>
    ButtonObject? m_TutoClickBtnObj;

    /// <summary>The element that the player is asked to press, once or more often; null if the section has none.</summary>
    Rect? wanted;

    // The place of the skip button in the layout.
    Vector2 skipHome;

    List<TutorialProgressData> Steps => m_Tutorial![m_ProcessIndex].m_Progress;

    /// <summary>Whether a popup lies over what the player may try, and would take the presses.</summary>
    bool IsCovered =>
        m_AreaBack.allowed.OrNull() is { } shown
        && UIPopupBase.All.LastOrDefault().OrNull() is { } front
        && front != shown.Node.GetAbove<UIPopupBase>();

    void HideAll()
    {
        CancelCall(NextTutorial);
        foreach (
            var frame in (ReadOnlySpan<TutorialFrame>)
                [
                    m_TutoClickRect,
                    m_TutoClickEffect,
                    m_TutoMultipleClickRect,
                    m_TutoMultipleClickEffect,
                    .. m_TutoRect,
                    .. m_TutoEffect,
                    .. m_TutoDesc,
                    .. m_TutoImage,
                ]
        )
            frame.Hide();
        m_TutoSpeech.Hide();
        m_ImgBack.Color = m_ColBack;
        m_BtnSkip.obj.Rect.Anchored = skipHome;
        m_TutoClickBtnObj = null;
        wanted = m_AreaBack.allowed = null;
        m_IsBtnLock = false;
    }

    /// <summary>
    /// Called for a press beside the element. Continues the guide, unless it waits for something else. An element that has gone
    /// can't be pressed any more, so the guide doesn't wait for it.
    /// </summary>
    void OnClickTutorial()
    {
        if (m_IsBtnLock)
        {
            // An element that has been destroyed equals null, but the player was asked for it all the same.
            bool asksToPress = !ReferenceEquals(wanted, null);
            if (!asksToPress || wanted.OrNull() is { Node.IsShown: true })
                return;
            Log.Warning("What a guide asks to press has gone: it goes on without.");
        }
        NextTutorial();
    }

    /// <summary>Called for a press on the lit button: presses the button itself.</summary>
    void OnClickTutoRect()
    {
        if (m_TutoClickBtnObj.OrNull() is not { IsShown: true } pressed)
        {
            OnClickTutorial();
            return;
        }
        var guides = UITutorialManager.Instance;
        int section = m_ProcessIndex;
        bool wasDue = guides.m_IsTutorial;
        pressed.OnClickFun();
        // If the button has sent the guide's request, the answer continues the script. Any other button does so at once, unless
        // it has done it by itself.
        bool hasSent = guides.m_IsTutorial != wasDue;
        bool hasContinued = !IsRunning || section != m_ProcessIndex;
        if (!pressed.m_IsTutorial && !hasSent && !hasContinued)
            NextTutorial();
    }

    /// <summary>Lets the lit button and its frames look pressed.</summary>
    void ShowPress(bool isPressed)
    {
        if (m_TutoClickBtnObj.OrNull() is not { } pressed)
            return;
        if (isPressed)
        {
            pressed.OnPointDownBtnAni();
            m_TutoClickRect.DownAni();
            m_TutoClickEffect.DownAni();
        }
        else
        {
            pressed.OnPointUpBtnAni();
            m_TutoClickRect.UpAni();
            m_TutoClickEffect.UpAni();
        }
    }
}
