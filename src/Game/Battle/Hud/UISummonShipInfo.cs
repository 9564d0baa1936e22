using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The name plate of a ship that helps, with its shield or its hull.</summary>
public sealed class UISummonShipInfo : Component
{
    public Slider m_SummonHpSlider;
    public Image m_SummonSliderFill;
    public Text m_SummonName;
    public Node m_ParentObj;
    public Node m_ParentTran;

    public void Show(string shipname)
    {
        m_ParentObj.SetActive(true);
        m_SummonName.Value = shipname;
    }

    /// <summary>
    /// Shows the shield while there is one, and the hull after that. <see cref="Player.dirHp"/> takes the share that is shown.
    /// </summary>
    public void SetUserHpShild(AIR_DATA value, Player player)
    {
        if (!m_ParentObj.IsActive)
            return;
        bool isShielded = value.shield > 0;
        var (now, most) = isShielded ? (value.shield, value.shieldmax) : (value.hp, value.hpmax);
        var status = PlayManager.ins.mgrUI.status;
        m_SummonSliderFill.Color = isShielded ? status.col_shield : status.col_hp;
        m_SummonHpSlider.Value = player.dirHp = most > 0 ? MathF.Max(now / most, 0) : 0;
        var place = player.tran.Position;
        PlayManager.ins.mgrCon.ConvertVecScreen(ref place);
        m_ParentTran.LocalPosition = place;
    }

    public void Hide() => m_ParentObj.SetActive(false);
}
