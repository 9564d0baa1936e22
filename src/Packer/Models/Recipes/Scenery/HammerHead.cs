/*
 * Builds the block that falls, from y 0 to 6, with a rod up to 34 and a glow along its underside;
 * DropHammer lends its palette, so both parts match.
 */
namespace Vimra.Packer;

/// <summary>The falling part of a <see cref="DropHammer"/>.</summary>
public sealed class HammerHead : DropHammer
{
    public override int Seed => 142;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(Outline.Board, Coat.Hull, (X: 0, Y: 3, Front: 5, Back: -5, Thickness: 6), (5, 3, 5, -5, 6));
        ship.Arm(Outline.Beam, Coat.Second, up: (0, 0, 1), (X: 0, Y: 5, Z: 0, Width: 3, Height: 3), (0, 34, 0, 2, 2));
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (0, 0, -4, 6, 0.6), (0, 0, 4, 6, 0.6));
    }
}
