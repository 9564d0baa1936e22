using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A probe looks at a landmark: the lead ship has to stay between two lines until it has seen enough.</summary>
public sealed class UIResearch : Component
{
    public Color COLOR_LINE_SUCCESS = Color.White;
    public Color COLOR_LINE_FAIL = Color.White;
    public Node obj;
    public Group group;

    // What follows the ship between the lines.
    public UIObject objCenter;
    public UIAlphaObject objCenterAni;
    public UIObject objCenterBG;
    public Rect m_CenterBg;

    /// <summary>The zone.</summary>
    public UIObject objParent;
    public Node objBgfx;
    public Image m_LeftLine;
    public Image m_RightLine;
    public Image m_CenterLine;

    // The time that is left.
    public Image m_LeftMask;
    public Image m_RightMask;
    public Rect m_LeftTran;
    public Rect m_RightTran;

    /// <summary>When it has seen enough, in the engine's time.</summary>
    public double m_CheckTime;

    /// <summary>How many seconds that takes.</summary>
    public float m_CheckTimeAdd;
    public LandObject? m_TargetObj;
    public bool m_IsCheck;
    public Node m_FaillObj;
    public Group m_FaillCanvasGroup;
    public Rect m_FailTran;
    public Node m_SuccessObj;
    public Group m_SuccessCanvasGroup;
    public Rect m_SuccessTran;

    // The way back into the middle.
    public Node m_ArrowObj;
    public Rect m_ArrowTran;
    public SpriteAnimation m_Arrow;
    public Node m_ArrowLeftObj;
    public Node m_ArrowLeftBgObj;
    public SpriteAnimation m_ArrowLeft;
    public Node m_ArrowRightObj;
    public Node m_ArrowRightBgObj;
    public SpriteAnimation m_ArrowRight;
    public float m_CenterInterval = 25;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetResearch(LandObject obj) { }

    [ToBuild]
    public void SetSuccess() { }

    [ToBuild]
    public void SetFail() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void CenterObjectAni() { }

    [ToBuild]
    public void UpdateSizeParent(float value) { }

    [ToBuild]
    public void UpdateSizeCenter(float value) { }

    [ToBuild]
    public void ShowResultMotion() { }

    [ToBuild]
    public void ShowResultFaillMotion() { }

    [ToBuild]
    public void SuccessHide() { }

    [ToBuild]
    public void FaillHide() { }

    [ToBuild]
    public void UpdateParentRect(float value) { }

    [ToBuild]
    public void UpdateAlphaBg(Color value) { }
}
