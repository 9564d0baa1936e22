using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the squad defends, and what is left of it.</summary>
public sealed class UIStatusMode : Component
{
    public Color BASIC_COLOR = Color.White;
    public Color LOST_COLOR = Color.White;
    public Node obj;
    public Text txtValue;
    public Text txtNormalValue;

    // The one follows the losses down, the other has what is left.
    public Slider sliderBar;
    public Slider sliderNormalBar;
    public UIObject imgBar;
    public UIObject imgDamageBar;
    public Node objDamageBarDot;
    public Node objAttackBar;
    public Node objNormalBar;
    public Node objAttackText;
    public Node objNormalText;
    public Image imgIcon;
    public Image imgIconEff;
    public Image imgMask;
    public Image? imgIconTLBg;
    public Rect objIconEff;
    public UIObject[] objDot = [];

    // Where dots and counter stand on each ship, by the name of its icon.
    public Rect[] tranShipDot = [];
    public UIObject objIncombatCount;
    public Node objIncombat;
    public Text txtIncombat;
    public Rect[] tranShipIncombat = [];
    public Node objWarning;
    public Node objLost;
    public Animator ani;

    /// <summary>Points a second.</summary>
    public float hpAniSpeed = 1500;
    public int StarShipPoint;
    public Rect? m_FrameTran;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetMode() { }

    /// <summary>An enemy got past.</summary>
    [ToBuild]
    public void DamageStarShip(Enemy value) { }

    [ToBuild]
    public void UpdatePrint() { }

    [ToBuild]
    public void PrintPoint() { }

    [ToBuild]
    public void HideAlarm() { }
}
