using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Looks for landmarks, and points at the one that was found.</summary>
public sealed class UIResearchRader : Component, IBattleWidget
{
    /// <summary>The button to look for another landmark at once. It is there for a while after one was missed.</summary>
    public ButtonObject m_ResearchStartBtn;

    /// <summary>Shown while a landmark is on its way.</summary>
    public Node m_RaderObj;
    public Image m_RaderBg;

    /// <summary>The part that turns.</summary>
    public Node m_ItemParent;

    /// <summary>The icon over what comes out of the landmark.</summary>
    public FieldObject objIcon;

    public void Init()
    {
        m_ResearchStartBtn.fncOnClick = _ => OnClickStartResearch();
        objIcon.tran.SetParent(Battle.mgrUI.listHp.tranList);
        HideResearchRader();
    }

    /// <summary>Starts the search, because a landmark is due.</summary>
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

    /// <summary>Offers the next search after a landmark was missed, if there is one.</summary>
    public void OfferStart()
    {
        if (!Battle.mgrLand.HasMore)
            return;
        m_ResearchStartBtn.SetActive(true);
        CancelCall(hideStart);
        After(OfferTime, this, hideStart);
    }

    /// <summary>Ends the search, because a landmark was found or nobody looks any more.</summary>
    public void HideResearchRader()
    {
        Tween.Cancel(m_RaderBg);
        Tween.Cancel(m_ItemParent);
        m_RaderObj.SetActive(false);
        HideStart();
    }

    static readonly Action<UIResearchRader> hideStart = static it => it.HideStart();

    // The brightness of the flash, which leaves the turning part in sight.
    const float Flash = 0.4f;

    /// <summary>Seconds for which the next search is offered.</summary>
    const float OfferTime = 8;

    static PlayManager Battle => PlayManager.ins;

    void HideStart() => m_ResearchStartBtn.SetActive(false);
}
