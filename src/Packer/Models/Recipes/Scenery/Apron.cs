namespace Vimra.Packer;

/// <summary>A place to land on, wherever the ground won't carry a ship: a plate on four feet, lit along its edge.</summary>
public sealed class Apron : Scenery
{
    public override int Seed => 171;
    public override PanelStyle Panels =>
        new()
        {
            Length = 5,
            Width = 2.5f,
            Line = 0.05f,
            Contrast = 0.1f,
            SecondPaint = 0.1f,
            Hatches = 0.05f,
            Vents = 0.04f,
            Windows = 0,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Arm(
            Outline.Slab,
            Coat.Hull,
            up: (0, 1, 0),
            (X: 0, Y: -0.9, Z: -Half, Width: 2 * Half, Height: 1.7),
            (0, -0.9, Half, 2 * Half, 1.7)
        );
        ship.Arm(Outline.Slab, Coat.Second, (0, 1, 0), (0, -2.6, -Lower, 2 * Lower, 2), (0, -2.6, Lower, 2 * Lower, 2));
        foreach (double z in new[] { -Feet, Feet })
        {
            ship.Arm(Outline.Slab, Coat.Metal, (0, 0, 1), (Feet, -3, z, 3, 3), (Feet + 1, -12, z, 4.4, 4.4));
            // A lamp on the edge above each foot
            ship.Turned(
                Coat.Glow,
                at: (Half - 1, -0.2, z),
                sides: 8,
                (Ahead: 0.4, Radius: 0.2),
                (0.2, 0.5),
                (-0.4, 0.5)
            );
        }
    }

    // Distances from the middle: the edges of the plate and of the smaller one below it, and the feet.
    const double Half = 20,
        Lower = Half - 3,
        Feet = Half - 5;
}
