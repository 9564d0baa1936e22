using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The numbers where something is hit or repaired, and the score of a destroyed enemy.</summary>
public sealed class UIDamageManger : HUDTextManager
{
    public const string criticalKey = "Critical";
    public const string damageTypeKey = "DamageType_";

    public readonly List<UIDamageObject> damgeObjects = [];

    /// <summary>The number that all others are copied from.</summary>
    public UIDamageObject damgeObject;

    // How the numbers of ships beside the lead differ: their height for each unit of the lock's scale, size and colour.
    public float WING_POS_Y_DEGREE;
    public float WING_FONT_SIZE = 1;
    public Color WING_COLOR = Color.White;

    /// <summary>How far the numbers of the squad's shots stand above their enemy, for each unit of the lock's scale.</summary>
    public float DAMAGE_UP;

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
        if (PLAY_DATA.ins.GetOption(OP_KEY.IS_DAMAGE_FONTS) == 0 || PLAY_DATA.ins.GetOption(OP_KEY.DAMGE_VIEW_IS) == 0)
            return null;
        int place = target == null ? 0 : MakeRoom(target, PlacesFor(bullet));
        var text = Take();
        string key = isWingman ? KeyOf(fontType) : KeyOf(target, damageAmorType, isShield, fontType);
        text.SetText(dmg, target, Look(key, target, isWingman), bullet, trans);
        text.Spread(place, trans == null ? target : null);
        for (int i = 0; i < MostSteps; i++)
            if (CoveredBy(text).OrNull() is { } covered)
                text.StandOn(covered);
            else if (target is not Enemy || trans != null || !ClearsEnemies(text))
                break;
        return text;
    }

    /// <summary>Shows the score of a destroyed enemy, but only to players who don't want to see the damage.</summary>
    public void SetScore(int score, FieldShip target)
    {
        if (score >= 1 && PLAY_DATA.ins.GetOption(OP_KEY.DAMGE_VIEW_IS) == 0)
            Take().SetText(score, target);
    }

    public UIDamageObject? GetEnableText() => damgeObjects.Find(static it => !it.obj.IsActive);

    public void AllHide()
    {
        foreach (var it in damgeObjects)
            if (it.obj.IsActive)
                it.DisableObject();
    }

    public UIDamageManger()
    {
        alphaCurve = new(new(0.6f, 1), new(0.8f, 0));
        offsetCurve = new(new(0, 0), new(0.6f, 24));
        scaleCurve = new(new(0, 1.2f), new(0.1f, 1));
    }

    // The places for texts about one target, a bit each. If all are taken, a further text replaces the oldest.
    const int AllPlaces = 0b1111;
    const int LeftPlaces = 0b0101;
    const int RightPlaces = 0b1010;

    // The number of steps upwards until a text covers nothing. In a swarm it stays near the enemy that was hit.
    const int MostSteps = 5;

    static readonly string[] armourKeys =
    [
        .. Enum.GetValues<DAMAGE_ARMOR_TYPE>().Select(static it => damageTypeKey + (int)it),
    ];

    Reserve<UIDamageObject> Reserve => field ??= new(damgeObject.Name, _ => Node.Copy(damgeObject, Node));

    protected override void OnStarted()
    {
        int most = Reserve.MakeReady();
        damgeObjects.EnsureCapacity(most);
        listHud.EnsureCapacity(most);
    }

    UIDamageObject Take()
    {
        var text = GetEnableText();
        if (text == null)
            damgeObjects.Add(text = Reserve.Take()!);
        AddList(text);
        return text;
    }

    /// <summary>The places for the hits of a shot. Ships beside the lead have those on their own side.</summary>
    static int PlacesFor(Bullet? shot) =>
        shot.OrNull() is { is_player: true, fieldAgent: { } shooter } && PlayManager.ins.player.OrNull() is { } lead
            ? shooter.tran.Position.X.CompareTo(lead.tran.Position.X) switch
            {
                < 0 => LeftPlaces,
                > 0 => RightPlaces,
                _ => AllPlaces,
            }
            : AllPlaces;

    /// <returns>A place about the target that no other number has: one of the wanted places, if any of them is free.</returns>
    int MakeRoom(FieldShip target, int wanted)
    {
        int taken = 0;
        UIDamageObject? oldest = null;
        foreach (var it in damgeObjects)
        {
            if (!it.obj.IsActive || it.dmgTarget != target)
                continue;
            taken |= 1 << it.place;
            if (oldest == null || it.createTime < oldest.createTime)
                oldest = it;
        }
        int free = AllPlaces & ~taken;
        if (free != 0)
            return BitOperations.TrailingZeroCount((free & wanted) != 0 ? free & wanted : free);
        int place = oldest!.place;
        oldest.DisableObject();
        return place;
    }

    /// <summary>Another number that this one covers, such as that of a target close by; null for none.</summary>
    UIDamageObject? CoveredBy(UIDamageObject text)
    {
        foreach (var it in damgeObjects)
            if (it != text && it.obj.IsActive && text.Covers(it))
                return it;
        return null;
    }

    /// <summary>Keeps a number from hiding small enemies near the one that was hit.</summary>
    /// <returns>Whether the number covered an enemy. It stands above that enemy now.</returns>
    static bool ClearsEnemies(UIDamageObject text)
    {
        foreach (var it in PlayManager.ins.mgrEnemy.list)
            if (it.OrNull() is { IsShown: true, data.hp: > 0 } && text.StandsAbove(it))
                return true;
        return false;
    }

    static string KeyOf(FieldShip? target, DAMAGE_ARMOR_TYPE armour, bool isShield, DAMAGE_FONT_TYPE type)
    {
        if (armour == DAMAGE_ARMOR_TYPE.None)
            return KeyOf(type);
        var struck = isShield ? DAMAGE_ARMOR_TYPE.Shield : target.OrNull()?.data.Armor_type;
        if (target != null && armour == struck)
            return criticalKey;
        if (type == DAMAGE_FONT_TYPE.DotTime)
            return armour == DAMAGE_ARMOR_TYPE.Shield ? "DotTimeIon" : "DotTime";
        return armourKeys[(int)armour];
    }
}
