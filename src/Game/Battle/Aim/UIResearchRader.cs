using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Looks for landmarks, and points at the one that it has found.</summary>
public sealed class UIResearchRader : Component, IBattleWidget
{
    /// <summary>Looks for another one at once. It is there for a while when one was missed.</summary>
    public ButtonObject m_ResearchStartBtn;

    /// <summary>Shown while one is on its way.</summary>
    public Node m_RaderObj;
    public Image m_RaderBg;

    /// <summary>What turns in it.</summary>
    public Node m_ItemParent;

    /// <summary>Over what comes out of the landmark.</summary>
    public FieldObject objIcon;

    public void Init()
    {
        m_ResearchStartBtn.fncOnClick = _ => OnClickStartResearch();
        objIcon.tran.SetParent(Battle.mgrUI.listHp.tranList);
        HideResearchRader();
    }

    /// <summary>A landmark is due.</summary>
    public void SetResearchRaderStartBtn()
    {
        if (Battle is { is_play: true, is_Boss_CutScene: false })
            OnClickStartResearch();
    }

    public void OnClickStartResearch()
    {
        HideStart();
        m_RaderObj.SetActive(true);
        Tween.Cancel(m_RaderBg);
        m_RaderBg.Alpha = Flash;
        Tween.Alpha(m_RaderBg, 0, 0.8f).Swing();
        Tween.Cancel(m_ItemParent);
        m_ItemParent.LocalRotation = Quaternion.Identity;
        Tween.Spin(m_ItemParent, -Vector3.UnitZ, 360, 5).Repeat();
        Battle.mgrLand.CheckLandMarkCreate();
    }

    /// <summary>One was missed: the player needn't wait for the next, if there is one.</summary>
    public void OfferStart()
    {
        if (!Battle.mgrLand.HasMore)
            return;
        m_ResearchStartBtn.SetActive(true);
        CancelCall(hideStart);
        After(OfferTime, this, hideStart);
    }

    /// <summary>It has found one, or nobody looks any more.</summary>
    public void HideResearchRader()
    {
        Tween.Cancel(m_RaderBg);
        Tween.Cancel(m_ItemParent);
        m_RaderObj.SetActive(false);
        HideStart();
    }

    static readonly Action<UIResearchRader> hideStart = static it => it.HideStart();

    // What turns in it stays in sight.
    const float Flash = 0.4f;

    /// <summary>Seconds in which another one can be asked for.</summary>
    const float OfferTime = 8;

    static PlayManager Battle => PlayManager.ins;

    void HideStart() => m_ResearchStartBtn.SetActive(false);
}
