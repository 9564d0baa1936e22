/*
 * Builds a long glowing core, lays one shell over it in each of the thistle directions, and adds
 * thorns, an engine and a muzzle. Nothing here is a part of its own, so the shells stay closed.
 */
namespace Vimra.Packer;

/// <summary>Shuttle: three shells closed around a glowing hold.</summary>
public sealed class Husk : Thistle
{
    public override int Seed => 33;
    public override PanelStyle Panels => new() { Windows = 0.12f };

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Metal,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 5.2, Radius: 0.2),
            (4.4, 0.8),
            (3.6, 1.10, Coat.Glow),
            (3.3, 1.16, Coat.Metal),
            (0.4, 1.5, Coat.Glow),
            (0.1, 1.5, Coat.Metal),
            (-3.8, 1.2, Coat.Metal),
            (-4.6, 0.8)
        );
        // The shells leave seams through which the core shows: at radius 1.9 a third of the circle
        // is about 4.0 long, and a shell is only 2.7 wide.
        foreach (var direction in Directions)
            ship.Arm(
                Shell,
                Coat.Hull,
                up: (direction.X, direction.Y, 0),
                direction.Joint(radius: 0.9, z: 5.8, width: 0.5, height: 0.4),
                direction.Joint(1.5, 3.6, 2.0, 0.9),
                direction.Joint(1.9, 0.2, 2.7, 1.1),
                direction.Joint(1.6, -3.0, 2.2, 0.9),
                direction.Joint(1.1, -5.0, 1.2, 0.5)
            );
        // These use the same directions as the shells, so they grow from the shells' backs and
        // leave the seams free.
        Thorns(
            ship,
            Thorn,
            Coat.Accent,
            (Radius: 1.6, Front: -1.6, Back: -4.2, Thickness: 0.4),
            (2.9, -2.6, -4.8, 0.3),
            (3.9, -4.6, -5.8, 0.05)
        );
        ship.Engine(0, 0, -5.6, radius: 0.8, length: 1.8, Coat.Second, sides: 6);
        // Level with the foremost joint of the shells and 0.6 ahead of the core's tip.
        ship.Point("tranBullet", 0, 0, 5.8);
    }

    /// <summary>A curved shell, thick in the middle.</summary>
    static readonly Outline Shell = Outline.Loop(
        new(-0.5f, -0.35f),
        new(-0.32f, 0.2f, Round: 0.5f),
        new(0, 0.5f, 0.4f),
        new(0.32f, 0.2f, 0.5f),
        new(0.5f, -0.35f),
        new(0, 0, 0.6f)
    );
}
