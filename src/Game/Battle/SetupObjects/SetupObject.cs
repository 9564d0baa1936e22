using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Something that a ship's skill puts into the field: a turret, a shield, a lamp that mends, mines. It flies to its place, unfolds
/// and works until its time is over or it is destroyed. Moments are those of its own clock.
/// </summary>
public sealed partial class SetupObject : FieldShip
{
    public enum ObjectStep
    {
        Move,
        ModelChange,
        Battle,
    }

    [Fresh]
    public SETUP_OBJECT_DATA? m_SeupObjectData;

    /// <summary>Whose skill has placed it.</summary>
    [Fresh]
    public ShipSkill? m_ShipSkill;

    [Fresh]
    public ObjectStep m_ObjectStep;

    /// <summary>When it goes; -1 for never.</summary>
    [Fresh]
    public double m_ShowTime = -1;

    /// <summary>Seconds; -1 for no end.</summary>
    [Fresh]
    public float Active_time;

    [Fresh]
    public FieldShip? m_Target;

    /// <summary>Which muzzles it fires from; -1 for those that its skill asks for.</summary>
    public int normal_type_edit = -1;

    /// <summary>Its end has begun.</summary>
    [Fresh]
    public bool m_IsDestroy;

    /// <summary>Enemies shoot at it first.</summary>
    [Fresh]
    public bool m_IsTopMainTarget;

    // What it has swallowed, and how much it can.
    [Fresh]
    public int m_HitCount;

    [Fresh]
    public int m_MaxHitCount;

    [ToBuild]
    public override void Init() { }

    /// <param name="len">How far it flies.</param>
    /// <param name="org_skill">The skill that places it.</param>
    [ToBuild]
    public void SetData(SETUP_OBJECT_DATA objdata, ShipSkill agent, float len, int org_skill) { }

    [ToBuild]
    public void UpdateSetupObject() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void SetupObjectDestroy() { }

    [ToBuild]
    public void RemoveMine(MineObject obj) { }

    /// <summary>A bullet of the player's side has met it.</summary>
    [ToBuild]
    public void Damage(Bullet value) { }

    [ToBuild]
    public override void Damage(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType) { }
}
