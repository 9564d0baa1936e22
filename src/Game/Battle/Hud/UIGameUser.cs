using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The lead ship's hull and shield, and a small bar at every ship of the squad.</summary>
public sealed class UIGameUser : Component
{
    public Node obj;
    public Rect rect;
    public UIObject uiPilot;
    public UILabel uiHP;
    public UILabel uiShield;
    public UILabel uiRecommend;
    public Slider sliderHP;
    public Slider sliderShield;
    public Rect rectHP;
    public Rect rectShield;

    /// <summary>What was just lost stays lit for a moment.</summary>
    public UIObject barBackHP;
    public UIObject barBackShield;

    /// <summary>By lead, and by wingman.</summary>
    public UIGameUserHP[] userHP = [];
    public UIGameUserHP[] wingHP = [];
    public Animator ani;

    [ToBuild]
    public void Init() { }

    /// <summary>Compares the squad's power with what the stage asks for.</summary>
    [ToBuild]
    public void SetRecommend(int value) { }

    [ToBuild]
    public void UpdateBackHp(float value, bool is_set) { }

    [ToBuild]
    public void UpdateBackShield(float value, bool is_set) { }

    /// <summary>The small bars follow their ships.</summary>
    [ToBuild]
    public void UpdateUserHP() { }

    [ToBuild]
    public void UpdateSquardHP(Player player) { }
}
