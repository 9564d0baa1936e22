using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A boost card that shows itself for a moment.</summary>
[Holder]
public sealed class UIObjectBoostcard : UIObjectCanvas
{
    /// <summary>Where it stands from its ship.</summary>
    public Vector3 defalutVec;

    [AllowNull]
    public Image img;
}

/// <summary>Hull and shield below a ship, its quick step aside, and the boost card at work.</summary>
public sealed class UIGameUserHP : Component
{
    public Node obj;
    public Rect rect;
    public Image imgHP;
    public Image imgShield;
    public Slider sliderHP;
    public Slider sliderShield;
    public Node objShield;
    public Group group;
    public Node objGroup;
    public UIObjectBoostcard boost;
    public UIObjectCanvas uiQuickMove;
    public Animator aniQuickMove;
    public Image imgQuickMoveCool;

    [Fresh]
    public Player? player;

    // Fractions on the display.
    public float shield = 1;
    public float hp = 1;

    [ToBuild]
    public void UpdatePrintHP(float value) { }

    [ToBuild]
    public void UpdatePrintShild(float value, float max) { }

    [ToBuild]
    public void SetQuickMovePos() { }

    [ToBuild]
    public void ShowBoost() { }
}
