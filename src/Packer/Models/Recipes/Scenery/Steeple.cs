namespace Vimra.Packer;

/// <summary>One of the nine bells, in the frame that has held it for longer than anyone remembers.</summary>
public sealed class Steeple : Scenery
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x3e6a60, roughness: 0.6f, metal: 0.3f),
            Accent = Finish.Of(0x8a5c34, 0.5f, 0.6f),
            Glow = new(0.5f, 0.3f, 0.12f),
        };
    public override int Seed => 97;

    public override void Build(ShipBuilder ship)
    {
        // The bell hangs with its mouth down; it is built of rings one above the other.
        (double Y, double Radius)[] rings = [(-14, 14), (-12, 13), (-6, 9), (4, 7.4), (10, 5), (12, 1)];
        for (int i = 0; i + 1 < rings.Length; i++)
        for (int plate = 0; plate < PlatesOfSide; plate++)
        {
            var (sin, cos) = Math.SinCos(Math.PI * (plate + 0.5) / PlatesOfSide);
            ship.Arm(
                Outline.Beam,
                i == 0 ? Coat.Accent : Coat.Hull,
                up: (sin, 0.4, cos),
                At(rings[i]),
                At(rings[i + 1])
            );

            Joint At((double Y, double Radius) ring) =>
                new(ring.Radius * sin, ring.Y, ring.Radius * cos, Width: 0.8 * ring.Radius, Height: 1);
        }
        // The frame
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 0, Y: 15, Front: 2.5, Back: -2.5, Thickness: 4),
            (24, 15, 2.5, -2.5, 4, Edge),
            (26, -40, 3.5, -3.5, 3)
        );
        ship.Wing(Outline.Blade, Coat.Accent, (0, 17, 2, -2, 2), (0, 30, 0.4, -0.4, 0.4));
    }

    // Each ring has as many plates on the right as on the left.
    const int PlatesOfSide = 4;
}
