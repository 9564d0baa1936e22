using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A number where something is hit or repaired. It stays where it came up.</summary>
public sealed class UIDamageObject : HUDTextObject
{
    /// <summary>The ship that the number is about.</summary>
    public FieldShip? dmgTarget;
    public Bullet? bullet;

    /// <summary>The index of the number's place about that ship.</summary>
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

    /// <summary>Puts a number on one side of its ship. The first two are on different sides, the next ones above them.</summary>
    /// <param name="target">Null if the number has a place of its own.</param>
    internal void Spread(int place, FieldShip? target)
    {
        this.place = place;
        int aside = place % 2 == 0 ? -1 : 1;
        var at = Node.LocalPosition;
        float away = Width / 2 + Gap,
            most = Edge - Width / 2;
        if (target.OrNull() is { } hit)
        {
            var (middle, half) = Seen(CarrierOf(hit));
            at.X = middle.X;
            away += half;
            // On that side the picture ends.
            if (MathF.Abs(at.X + aside * away) > most)
                aside = at.X > 0 ? -1 : 1;
        }
        at.X = Math.Clamp(at.X + aside * away, -most, most);
        at.Y += place / 2 * text.FontSize;
        Node.LocalPosition = at;
    }

    /// <summary>The ship that is seen behind the target: for parts and carried fighters, the carrier.</summary>
    static FieldShip CarrierOf(FieldShip ship) =>
        ship is Enemy { show_data.act_type: ACT_TYPE.EnemyWeapon or ACT_TYPE.TransportEnemyCall } part
        && part.enemy_mother.OrNull() is { IsShown: true, data.hp: > 0 } carrier
            ? carrier
            : ship;

    /// <summary>The middle of a ship in the picture, and half its width there.</summary>
    static (Vector2 Middle, float Half) Seen(FieldShip ship)
    {
        var eye = PlayManager.ins.mgrCon;
        Vector3 middle = ship.GetTargetPos(),
            edge = middle + new Vector3(HalfWidthOf(ship), 0, 0);
        eye.ConvertVecScreen(ref middle);
        eye.ConvertVecScreen(ref edge);
        return (middle.AsVector2(), MathF.Abs(edge.X - middle.X));
    }

    /// <summary>Half of the width that is seen. Wings and spines reach beyond what can be hit.</summary>
    static float HalfWidthOf(FieldShip ship) =>
        ship is Enemy enemy ? MathF.Max(ship.widthCol, enemy.HalfWidth) : ship.widthCol;

    internal bool Covers(UIDamageObject other)
    {
        var away = Vector2.Abs(Spot - other.Spot) * 2;
        return away.X < Width + other.Width + 2 * Gap && away.Y < text.FontSize + other.text.FontSize - Overlap;
    }

    /// <returns>Whether the number would have covered that small enemy, even on its way up. If so, it stands above the enemy
    /// now.</returns>
    internal bool StandsAbove(Enemy enemy)
    {
        var (middle, half) = Seen(enemy);
        var at = Spot;
        float room = half + text.FontSize / 2;
        if (
            half > Small
            || MathF.Abs(at.X - middle.X) > half + Width / 2
            || at.Y > middle.Y + room - Overlap
            || at.Y + Rise < middle.Y - room
        )
            return false;
        Node.LocalPosition = Node.LocalPosition with { Y = middle.Y + room };
        return true;
    }

    /// <summary>Puts this number above another one. Both rise alike, so it stays there.</summary>
    internal void StandOn(UIDamageObject other) =>
        Node.LocalPosition = Node.LocalPosition with { Y = other.Spot.Y + (text.FontSize + other.text.FontSize) / 2 };

    const float LargestLock = 0.4f;

    // The edge of the picture, from its middle.
    const float Edge = 350;

    // The room beside a number, and how far two numbers above each other may overlap, in canvas units.
    const float Gap = 5;
    const float Overlap = 2;

    // Half the width of enemies that a number could hide, and how far a number rises while it can be read, in canvas units.
    const float Small = 50;
    const float Rise = 16;

    // The width of a digit, for each unit of the font's size.
    const float DigitWidth = 0.67f;

    Vector2 Spot => (Node.LocalPosition + aniTran.LocalPosition).AsVector2();

    float Width => text.LetterCount * text.FontSize * DigitWidth;

    // Puts a number above the enemy. Those of ships beside the lead are smaller.
    void PlaceForSquad(FieldShip target, FieldShip shooter)
    {
        var battle = PlayManager.ins;
        var numbers = battle.mgrUI.damageManger;
        PlaceOver(target.GetTargetPos());
        var place = Node.LocalPosition;
        float size = MathF.Min(battle.mgrUI.aim.uiTarget.Node.LocalScale.X, LargestLock);
        place.Y += numbers.DAMAGE_UP * size;
        if (shooter != battle.player)
        {
            place.Y += numbers.WING_POS_Y_DEGREE * size;
            text.FontSize = MathF.Round(numbers.WING_FONT_SIZE * text.FontSize);
            text.Color = numbers.WING_COLOR;
        }
        Node.LocalPosition = place;
    }
}
