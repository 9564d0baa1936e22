using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The numbers where something is hit or mended, and what a destroyed enemy is worth.</summary>
public sealed class UIDamageManger : HUDTextManager
{
    public const string criticalKey = "Critical";
    public const string damageTypeKey = "DamageType_";

    public readonly List<UIDamageObject> damgeObjects = [];

    /// <summary>What all are copied from.</summary>
    public UIDamageObject damgeObject;

    // How the squad's own numbers differ: their places for each unit of the lock's scale, size and colour.
    public float WING_POS_X_DEGREE;
    public float WING_POS_Y_DEGREE;
    public float WING_FONT_SIZE = 1;
    public Color WING_COLOR = Color.White;

    /// <summary>How far all numbers of the squad's shots stand above their enemy, for each unit of the lock's scale.</summary>
    public float DAMAGE_UP;

    /// <param name="damageAmorType">What hit; none when it mends.</param>
    /// <param name="isShield">The shield took it.</param>
    /// <param name="trans">Where it stands, instead of over the ship.</param>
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
        int place = target == null ? 0 : MakeRoom(target);
        var text = Take();
        string key = isWingman ? KeyOf(fontType) : KeyOf(target, damageAmorType, isShield, fontType);
        text.SetText(dmg, target, Look(key, target, isWingman), bullet, trans);
        text.Spread(place, trans == null ? target : null);
        for (int i = 0; i < MostAtOnce && CoveredBy(text).OrNull() is { } covered; i++)
            text.StandOn(covered);
        return text;
    }

    /// <summary>Shown only to those who don't want to see the damage.</summary>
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

    // At one target. Then the oldest goes.
    const int MostAtOnce = 4;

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

    /// <returns>A place about the target that no other number has.</returns>
    int MakeRoom(FieldShip target)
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
        int free = BitOperations.TrailingZeroCount(~taken);
        if (free < MostAtOnce)
            return free;
        free = oldest!.place;
        oldest.DisableObject();
        return free;
    }

    /// <summary>Such as one of a target close by.</summary>
    UIDamageObject? CoveredBy(UIDamageObject text)
    {
        foreach (var it in damgeObjects)
            if (it != text && it.obj.IsActive && text.Covers(it))
                return it;
        return null;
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

/// <summary>One of these numbers. It stays where it came up.</summary>
public sealed class UIDamageObject : HUDTextObject
{
    /// <summary>Whose number it is.</summary>
    public FieldShip? dmgTarget;
    public Bullet? bullet;

    /// <summary>One of the places about that ship.</summary>
    internal int place;

    public override void DisableObject()
    {
        base.DisableObject();
        dmgTarget = null;
    }

    internal void SetText(float damage, FieldShip? target, DAMAGE_FONT_DATA? look, Bullet? shot, Node? trans)
    {
        obj.SetActive(true);
        (bullet, dmgTarget) = (shot, target);
        text.Write((long)MathF.Ceiling(damage));
        text.Color = look?.Col ?? Color.White;
        text.FontSize =
            look?.Size
            ?? SizeFor(
                DESIGN_VALUES.ins.DMG_FONT_SIZE,
                target == null ? null : target.modelinterface.OrNull()?.GetColTran().OrNull() ?? target.tran
            );
        if (trans.OrNull() is { } place)
            Node.Position = place.Position;
        else if (shot != null)
            PlaceOver(
                target.OrNull()?.data.type == AIR_DATA.PLAYER_TYPE.Player || IsFromAbove
                    ? shot.vec_before
                    : shot.vec_current
            );
        else
            PlaceOver(target.OrNull()?.GetTargetPos() ?? default);
        if (target != null && shot.OrNull() is { is_player: true, fieldAgent: { } shooter })
            PlaceForSquad(target, shooter);
    }

    internal void SetText(int score, FieldShip target)
    {
        obj.SetActive(true);
        text.Write(score);
        text.Color = DESIGN_VALUES.ins.DMG_COLOR;
        text.FontSize = DESIGN_VALUES.ins.DMG_FONT_SIZE;
        dmgTarget = target;
        PlaceOver(target.GetTargetPos() + new Vector3(DESIGN_VALUES.ins.DMG_POSITION, 0));
    }

    /// <summary>One stands on each side of who is hit, the next ones above them.</summary>
    /// <param name="target">None for a place of its own.</param>
    internal void Spread(int place, FieldShip? target)
    {
        this.place = place;
        int aside = place % 2 == 0 ? -1 : 1;
        var at = Node.LocalPosition;
        float away = Width / 2 + Gap,
            most = Edge - Width / 2;
        if (target.OrNull() is { } hit)
        {
            var ship = CarrierOf(hit);
            var eye = PlayManager.ins.mgrCon;
            Vector3 middle = ship.GetTargetPos(),
                edge = middle + new Vector3(HalfWidthOf(ship), 0, 0);
            eye.ConvertVecScreen(ref middle);
            eye.ConvertVecScreen(ref edge);
            at.X = middle.X;
            away += MathF.Abs(edge.X - middle.X);
            // The picture ends on that side.
            if (MathF.Abs(at.X + aside * away) > most)
                aside = at.X > 0 ? -1 : 1;
        }
        at.X = Math.Clamp(at.X + aside * away, -most, most);
        at.Y += place / 2 * text.FontSize;
        Node.LocalPosition = at;
    }

    /// <summary>What hangs on another one lies in front of it.</summary>
    static FieldShip CarrierOf(FieldShip ship) =>
        ship is Enemy { show_data.act_type: ACT_TYPE.EnemyWeapon or ACT_TYPE.TransportEnemyCall } part
        && part.enemy_mother.OrNull() is { IsShown: true, data.hp: > 0 } carrier
            ? carrier
            : ship;

    /// <summary>Wings and spines reach beyond what can be hit.</summary>
    static float HalfWidthOf(FieldShip ship)
    {
        if (ship is not Enemy || ship.shipModel.OrNull()?.Look.OrNull() is not { Model: { } model } look)
            return ship.widthCol;
        return MathF.Max(ship.widthCol, (model.Max.X - model.Min.X) / 2 * look.Node.Scale.X);
    }

    internal bool Covers(UIDamageObject other)
    {
        var away = Vector2.Abs(Spot - other.Spot) * 2;
        return away.X < Width + other.Width + 2 * Gap && away.Y < text.FontSize + other.text.FontSize - Overlap;
    }

    /// <summary>Both rise alike, so it stays so.</summary>
    internal void StandOn(UIDamageObject other) =>
        Node.LocalPosition = Node.LocalPosition with { Y = other.Spot.Y + (text.FontSize + other.text.FontSize) / 2 };

    const float LargestLock = 0.4f;

    // Of the picture, from its middle.
    const float Edge = 350;

    // Beside a number, and what two that stand on each other may share. In canvas units.
    const float Gap = 5;
    const float Overlap = 2;

    // For each unit of its size: the room of a digit.
    const float DigitWidth = 0.67f;

    Vector2 Spot => (Node.LocalPosition + aniTran.LocalPosition).AsVector2();

    float Width => text.LetterCount * text.FontSize * DigitWidth;

    // Above the enemy; those of the ships beside the leader also stand at their side, and are smaller.
    void PlaceForSquad(FieldShip target, FieldShip shooter)
    {
        var battle = PlayManager.ins;
        var numbers = battle.mgrUI.damageManger;
        PlaceOver(target.GetTargetPos());
        var place = Node.LocalPosition;
        float size = MathF.Min(battle.mgrUI.aim.uiTarget.Node.LocalScale.X, LargestLock);
        place.Y += numbers.DAMAGE_UP * size;
        if (battle.player.OrNull() is { } lead && shooter != lead)
        {
            int side = shooter.tran.Position.X.CompareTo(lead.tran.Position.X);
            place.X += side * size * (numbers.WING_POS_X_DEGREE + 5 * text.LetterCount);
            place.Y += numbers.WING_POS_Y_DEGREE * size;
            text.FontSize = MathF.Round(numbers.WING_FONT_SIZE * text.FontSize);
            text.Color = numbers.WING_COLOR;
        }
        Node.LocalPosition = place;
    }
}
