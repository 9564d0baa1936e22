using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The numbers where something is hit or repaired, and the score of a destroyed enemy.</summary>
public sealed class UIDamageManger : HUDTextManager
{
    /// <summary>The look of a hit by a weapon that is made for what it has struck.</summary>
    public const string criticalKey = "Critical";

    /// <summary>The beginning of the looks for other hits. The number of the DAMAGE_ARMOR_TYPE follows.</summary>
    public const string damageTypeKey = "DamageType_";

    public readonly List<UIDamageObject> damgeObjects = [];

    /// <summary>The number that all others are copied from.</summary>
    public UIDamageObject damgeObject;

    // How the numbers differ that ships beside the lead have shot.

    /// <summary>How far the number stands aside, for each unit of the lock's scale.</summary>
    public float WING_POS_X_DEGREE;

    /// <summary>How much higher the number stands, for each unit of the lock's scale.</summary>
    public float WING_POS_Y_DEGREE;

    /// <summary>A factor on the size.</summary>
    public float WING_FONT_SIZE = 1;
    public Color WING_COLOR = Color.White;

    /// <summary>How far the numbers of the squad's shots stand above their enemy, for each unit of the lock's scale.</summary>
    public float DAMAGE_UP;

    public UIDamageManger()
    {
        alphaCurve = new(new(0.6f, 1), new(0.8f, 0));
        offsetCurve = new(new(0, 0), new(0.6f, 24));
        scaleCurve = new(new(0, 1.2f), new(0.1f, 1));
    }

    /// <summary>Shows damage or a repair, if the player wants to see numbers. Returns null if not.</summary>
    /// <param name="damageAmorType">The type of the damage; None for a repair.</param>
    /// <param name="isShield">Whether the shield took the damage.</param>
    /// <param name="trans">The place of the number, instead of over the ship.</param>
    public UIDamageObject? SetDamage(
        float dmg,
        FieldShip? target,
        DAMAGE_ARMOR_TYPE damageAmorType,
        Bullet? bullet,
        bool isShield,
        DAMAGE_FONT_TYPE fontType,
        bool isWingman = false,
        Node? trans = null
    )
    {
        if (!PLAY_DATA.ins.IsOn(OP_KEY.IS_DAMAGE_FONTS) || !PLAY_DATA.ins.IsOn(OP_KEY.DAMGE_VIEW_IS))
            return null;
        var text = TakeText();
        string key = isWingman ? KeyOf(fontType) : KeyOf(target, damageAmorType, isShield, fontType);
        text.SetText(dmg, target, Look(key, target, isWingman), bullet, trans);
        return text;
    }

    /// <summary>Shows the score of a destroyed enemy, but only to players who don't want to see the damage.</summary>
    public void SetScore(int score, FieldShip target)
    {
        if (score >= 1 && !PLAY_DATA.ins.IsOn(OP_KEY.DAMGE_VIEW_IS))
            TakeText().SetText(score, target);
    }

    /// <summary>A free number; null if all are in use.</summary>
    public UIDamageObject? GetEnableText() => damgeObjects.Find(static it => !it.obj.IsActive);

    public void AllHide()
    {
        foreach (var it in damgeObjects)
            if (it.obj.IsActive)
                it.DisableObject();
    }

    static readonly string[] armourKeys =
    [
        .. Enum.GetValues<DAMAGE_ARMOR_TYPE>().Select(static it => damageTypeKey + (int)it),
    ];

    Reserve<UIDamageObject> Reserve => field ??= new(damgeObject.Name, _ => Node.Copy(damgeObject, Node));

    protected override void OnStarted()
    {
        int most = Reserve.Prewarm();
        damgeObjects.EnsureCapacity(most);
        listHud.EnsureCapacity(most);
    }

    UIDamageObject TakeText()
    {
        var text = GetEnableText();
        if (text == null)
            damgeObjects.Add(text = Reserve.Take()!);
        AddList(text);
        return text;
    }

    static string KeyOf(FieldShip? target, DAMAGE_ARMOR_TYPE armour, bool isShield, DAMAGE_FONT_TYPE type)
    {
        if (armour == DAMAGE_ARMOR_TYPE.None)
            return KeyOf(type);
        var struck = isShield ? DAMAGE_ARMOR_TYPE.Shield : target.OrNull()?.data.Armor_type;
        if (target != null && armour == struck)
            return criticalKey;
        if (type == DAMAGE_FONT_TYPE.DotTime)
            return KeyOf(armour == DAMAGE_ARMOR_TYPE.Shield ? DAMAGE_FONT_TYPE.DotTimeIon : DAMAGE_FONT_TYPE.DotTime);
        return armourKeys[(int)armour];
    }
}
