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

    [ToBuild]
    public void Show(string shipname) { }

    [ToBuild]
    public void SetUserHpShild(AIR_DATA value, Player player) { }

    [ToBuild]
    public void Hide() { }
}
