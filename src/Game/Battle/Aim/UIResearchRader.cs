using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Sends for landmarks, and points at the box of the one that has come. The radar itself is never seen: whoever starts it hides it
/// at once.
/// </summary>
public sealed class UIResearchRader : Component, IBattleWidget
{
    /// <summary>The button to look for another landmark at once. Nothing shows it: landmarks come by themselves.</summary>
    public ButtonObject m_ResearchStartBtn;

    /// <summary>The radar, with all that moves in it.</summary>
    public Node m_RaderObj;
    public Image m_RaderBg;

    /// <summary>The part that turns.</summary>
    public Node m_ItemParent;

    /// <summary>The icon over the box of the landmark, which <see cref="LandObject"/> shows and moves.</summary>
    public FieldObject objIcon;

    public void Init()
    {
        m_ResearchStartBtn.fncOnClick = _ => OnClickStartResearch();
        objIcon.tran.SetParent(Battle.mgrUI.listHp.tranList);
        HideResearchRader();
    }

    /// <summary>Starts the search without a sign of it, because a landmark is due.</summary>
    public void SetResearchRaderStartBtn()
    {
        if (Battle is not { is_play: true, is_Boss_CutScene: false })
            return;
        OnClickStartResearch();
        m_RaderObj.SetActive(false);
    }

    /// <summary>
    /// Makes the next landmark due. The radar flashes and turns, too, but its only caller hides it within the same frame.
    /// </summary>
    public void OnClickStartResearch()
    {
        m_ResearchStartBtn.SetActive(false);
        m_RaderObj.SetActive(true);
        Tween.Cancel(m_RaderBg);
        m_RaderBg.Alpha = Flash;
        Tween.Alpha(m_RaderBg, 0, FlashTime).Swing();
        Tween.Cancel(m_ItemParent);
        m_ItemParent.LocalRotation = Quaternion.Identity;
        Tween.Spin(m_ItemParent, -Vector3.UnitZ, 360, TurnTime).Repeat();
        Battle.mgrLand.CheckLandMarkCreate();
    }

    /// <summary>Ends the search, because a landmark was found or nobody looks any more.</summary>
    public void HideResearchRader()
    {
        Tween.Cancel(m_RaderBg);
        Tween.Cancel(m_ItemParent);
        m_RaderObj.SetActive(false);
        m_ResearchStartBtn.SetActive(false);
    }

    // The brightness of the flash, which leaves the turning part in sight.
    const float Flash = 0.4f;

    // Seconds.
    const float FlashTime = 0.8f;
    const float TurnTime = 5;

    static PlayManager Battle => PlayManager.ins;
}
