using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The numbers where something is hit or mended, and what a destroyed enemy is worth.</summary>
public sealed class UIDamageManger : HUDTextManager
{
    public readonly List<UIDamageObject> damgeObjects = [];

    /// <summary>What all are copied from.</summary>
    public Node damgeObject;

    // How the squad's own numbers differ.
    public float WING_POS_X_DEGREE;
    public float WING_POS_Y_DEGREE;
    public float WING_FONT_SIZE = 1;
    public float DAMAGE_UP;
    public Color WING_COLOR = Color.White;

    /// <param name="damageAmorType">What hit; none when it mends.</param>
    /// <param name="isShield">The shield took it.</param>
    /// <param name="trans">Where it stands, instead of over the ship.</param>
    [ToBuild]
    public UIDamageObject? SetDamage(
        float dmg,
        FieldShip? target,
        DAMAGE_ARMOR_TYPE damageAmorType,
        Bullet? bullet,
        bool isShield,
        DAMAGE_FONT_TYPE fontType,
        bool isWingman = false,
        Node? trans = null
    ) => default;

    [ToBuild]
    public void SetScore(int score, FieldShip target) { }

    [ToBuild]
    public UIDamageObject? GetEnableText() => default;

    [ToBuild]
    public void AllHide() { }
}

/// <summary>One of these numbers. It stays where it came up.</summary>
public sealed class UIDamageObject : HUDTextObject
{
    public FieldShip? dmgTarget;
    public Bullet? bullet;

    [ToBuild]
    public void TargetChange(FieldShip target) { }

    public void UpdatePosition() { }
}
