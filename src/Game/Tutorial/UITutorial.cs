using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A guide on the screen: all is dark but what it is about, and a voice tells why. It plays a script section by section; a press, a
/// while or what the guide has asked for leads on.
/// </summary>
public sealed partial class UITutorial : Component
{
    public Node m_Obj;

    /// <summary>Hidden while the player is asked whether to skip.</summary>
    public Node m_ObjBack;
    public NightCover m_ImgBack;
    public ButtonObject m_BtnBack;
    public UITutorialBack m_AreaBack;

    // Around what the player is to press: once, by way of the guide, or as often as it takes, itself.
    public UITutorialRect m_TutoClickRect;
    public UITutorialEffect m_TutoClickEffect;
    public ButtonObject m_TutoClickBtn;
    public UITutorialRect m_TutoMultipleClickRect;
    public UITutorialEffect m_TutoMultipleClickEffect;

    // Around what is only shown.
    public UITutorialRect[] m_TutoRect = [];
    public UITutorialEffect[] m_TutoEffect = [];
    public UITutorialDesc[] m_TutoDesc = [];
    public UITutorialImage[] m_TutoImage = [];
    public UITutorialSpeech m_TutoSpeech;

    /// <summary>How dark it is, and how dark while the player only waits.</summary>
    public Color m_ColBack;
    public Color m_ColAlphaBack;

    /// <summary>Begins a script.</summary>
    /// <param name="progress">The section with which it begins, from 0.</param>
    /// <param name="isTest">It is played for its maker: nobody is told.</param>
    /// <param name="isMore">It has begun in the scene before.</param>
    public void SetTutorial(
        List<TutorialSectionData> data,
        TUTORIAL_DATA? tutoData,
        int progress,
        bool isTest,
        bool isMore = false
    )
    {
        (m_Tutorial, m_ProcessIndex) = (data, Math.Max(0, progress));
        m_IsStartEnd = tutoData is { isStartEnd: true };
        m_Obj.SetActive(true);
        m_ObjBack.SetActive(true);
        m_ObjPopup.SetActive(false);
        var guides = UITutorialManager.Instance;
        (guides.m_IsUITutorial, guides.m_IsTutorial) = (true, !isTest);
        if (!isMore && !isTest && tutoData is not null)
        {
            if (m_IsStartEnd)
                NetworkManager.ins.SendStartEndTutorial(tutoData.id);
            AttributionManger.Instance.SendTutorial(tutoData);
        }
        StartTutorialProcess();
    }

    /// <summary>Something has happened that the script may wait for.</summary>
    public void NextTutorial()
    {
        CancelCall(NextTutorial);
        if (!UITutorialManager.Instance.m_IsUITutorial || m_Tutorial is null)
            return;
        if (m_Index < Steps.Count)
        {
            RunSteps();
            return;
        }
        m_ProcessIndex++;
        StartTutorialProcess();
    }

    /// <summary>Shows the present section from its beginning; after the last one the guide is over.</summary>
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

    /// <summary>Takes off all that is shown, until the answer to a request leads the script on.</summary>
    public void ResetRect()
    {
        HideAll();
        m_IsBtnLock = true;
    }

    public void Hide()
    {
        HideAll();
        m_Tutorial = null;
        (m_ProcessIndex, m_Index) = (0, 0);
        m_Obj.SetActive(false);
        UITutorialManager.Instance.m_IsUITutorial = false;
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

    protected override void OnDestroyed()
    {
        BackKey.Remove(TakeBackKey);
        if (UITutorialManager.CheckInstance())
            UITutorialManager.Instance.Leave(this);
    }

    // The script belongs to the table.
    List<TutorialSectionData>? m_Tutorial;
    int m_ProcessIndex;

    // The next step of the section.
    int m_Index;

    /// <summary>A press beside what is lit leads nowhere.</summary>
    bool m_IsBtnLock;
    bool m_IsStartEnd;

    /// <summary>The player has pressed what may be pressed as often as it takes: whoever has tried it may go on.</summary>
    bool hasTried;

    /// <summary>What the player is to press, and where that is.</summary>
    ButtonObject? m_TutoClickBtnObj;
    Rect? wanted;
    Vector2 skipHome;

    List<TutorialProgressData> Steps => m_Tutorial![m_ProcessIndex].m_Progress;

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
        (m_TutoClickBtnObj, wanted, m_AreaBack.open, m_IsBtnLock, hasTried) = (null, null, null, false, false);
    }

    protected override void OnUpdate()
    {
        if (hasTried || !Input.TouchEnded || !m_AreaBack.IsInOpen(Canvas.FromScreen(Input.Pointer)))
            return;
        hasTried = true;
        m_TutoSpeech.m_ObjNext.SetActive(true);
    }

    void OnClickTutorial()
    {
        if (m_IsBtnLock && !ReferenceEquals(wanted, null))
        {
            if (!hasTried && wanted.OrNull() is { Node.IsShown: true })
                return;
            if (!hasTried)
                Log.Warning("What a guide asks to press has gone: it goes on without.");
        }
        else if (m_IsBtnLock)
            return;
        NextTutorial();
    }

    void OnClickTutoRect()
    {
        if (m_TutoClickBtnObj.OrNull() is not { IsShown: true } pressed)
        {
            OnClickTutorial();
            return;
        }
        var guides = UITutorialManager.Instance;
        var (section, isOpen) = (m_ProcessIndex, guides.m_IsTutorial);
        pressed.OnClickFun();
        // A request that travels with the guide leads on by its reply; any other button has done its part.
        if (
            !pressed.m_IsTutorial
            && guides.m_IsTutorial == isOpen
            && guides.m_IsUITutorial
            && section == m_ProcessIndex
        )
            NextTutorial();
    }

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
