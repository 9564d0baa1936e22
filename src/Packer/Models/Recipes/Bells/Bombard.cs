namespace Vimra.Packer;

/// <summary>A bell that was cast into a gun. It stands on walls and on the ground, and turns its mouth to its target.</summary>
public sealed class Bombard : Bell
{
    public override int Seed => 79;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 0, Y: -4.4, Front: 2.2, Back: -2.2, Thickness: 4),
            (0, -2.6, 2, -2, 3.8, Edge),
            (0, -1.7, 1.7, -1.7, 3.4, Coat.Accent),
            (0, -1.4, 1.7, -1.7, 3.4)
        );
        // The game turns the part of this name towards the target.
        using (ship.Separate("tranHead", paired: false))
        {
            ship.Arm(
                Outline.Slab,
                Coat.Accent,
                up: (0, 0, 1),
                (X: 0, Y: -1.4, Z: -0.4, Width: 0.8, Height: 1.8),
                (2.5, -1.0, -0.4, 0.7, 1.5, Edge),
                (2.9, 0.9, -0.4, 0.5, 1.1, Coat.Second),
                (2.5, 2.2, -0.7, 0.2, 0.5)
            );
            Cup(ship, 0, Mouth, 2.6, radius: 2.1);
            Clapper(ship, 0, Mouth, 2.9, radius: 2.1);
        }
        ship.Point("tranTurrets", 0, Mouth, 3.2);
    }

    // The height of the middle of the bell's mouth.
    const double Mouth = 0.7;
}
