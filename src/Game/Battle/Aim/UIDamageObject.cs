using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A number where something is hit or repaired. It stays where it came up.</summary>
public sealed class UIDamageObject : HUDTextObject
{
    /// <summary>The ship that the number is about.</summary>
    public FieldShip? dmgTarget;

    /// <summary>The bullet that has struck; null for a repair, and for damage without a bullet.</summary>
    public Bullet? bullet;

    public override void DisableObject()
    {
        base.DisableObject();
        dmgTarget = null;
    }

    /// <summary>Shows damage or a repair.</summary>
    /// <param name="trans">The place of the number; null for where the shot has struck, or the ship.</param>
    internal void SetText(float damage, FieldShip? target, DAMAGE_FONT_DATA? look, Bullet? shot, Node? trans)
    {
        obj.SetActive(true);
        bullet = shot;
        dmgTarget = target;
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
                target.OrNull()?.data.type == AIR_DATA.PLAYER_TYPE.Player || IsTopViewShot
                    ? shot.vec_before
                    : shot.vec_current
            );
        else
            PlaceOver(target.OrNull()?.GetTargetPos() ?? default);
        if (target != null && shot.OrNull() is { is_player: true, fieldAgent: { } shooter })
            PlaceForSquad(target, shooter);
    }

    /// <summary>Shows a score.</summary>
    internal void SetText(int score, FieldShip target)
    {
        obj.SetActive(true);
        text.Write(score);
        text.Color = DESIGN_VALUES.ins.DMG_COLOR;
        text.FontSize = DESIGN_VALUES.ins.DMG_FONT_SIZE;
        dmgTarget = target;
        PlaceOver(target.GetTargetPos() + new Vector3(DESIGN_VALUES.ins.DMG_POSITION, 0));
    }

    // Near enemies have large locks, and their numbers would stand too far away.
    const float LargestLock = 0.4f;

    // How far each digit moves a number of ships beside the lead aside, for each unit of the lock's scale.
    const float ForDigit = 5;

    // Puts a number above the enemy. Those of ships beside the lead are smaller, and stand on the side of their ship.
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
            int side = shooter.tran.Position.X.CompareTo(battle.player!.tran.Position.X);
            place.X += side * size * (numbers.WING_POS_X_DEGREE + ForDigit * text.LetterCount);
            place.Y += numbers.WING_POS_Y_DEGREE * size;
            text.FontSize = MathF.Round(numbers.WING_FONT_SIZE * text.FontSize);
            text.Color = numbers.WING_COLOR;
        }
        Node.LocalPosition = place;
    }
}
