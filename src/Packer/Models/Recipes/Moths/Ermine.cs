/*
 * Builds a short body, a lamp held above its front, two combs around the lamp and one pair of
 * beating wings. It has no Eye, Feelers or Gun; a named point in front of the lamp marks where
 * shots start. Lamp, combs and that point share one set of coordinates and must be moved together.
 */
namespace Vimra.Packer;

/// <summary>Support: white wings folded to a cloak, and two combs that hold a lamp between them.</summary>
public sealed class Ermine : Moth
{
    /// <summary>
    /// The copy leaves Dust as it is for the other moths. Accent takes the dark Second, so the red
    /// ring that Body() paints turns to soot.
    /// </summary>
    public override Palette Palette =>
        Dust with
        {
            Hull = Finish.Of(0xe6dcc8, roughness: 0.85f, metal: 0),
            Accent = Dust.Second,
        };
    public override int Seed => 65;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        Body(ship, length: 5.0, radius: 0.7);
        // The stolen lamp
        ship.Turned(
            Coat.Glow,
            at: (0, 1.9, 2.6),
            sides: 10,
            (Ahead: 0.85, Radius: 0.05),
            (0.5, 0.7),
            (-0.5, 0.7),
            (-0.85, 0.05)
        );
        // The comb passes the lamp at X 1.5, clear of its radius of 0.7, then closes in to X 0.6
        // above it.
        ship.Arm(
            Outline.Slab,
            Coat.Second,
            up: (0, 0, 1),
            (X: 0.3, Y: 0.5, Z: 1.9, Width: 0.34, Height: 0.3),
            (1.5, 1.4, 2.6, 0.40, 0.34, Edge),
            (1.5, 2.7, 2.9, 0.34, 0.3, Edge),
            (0.6, 3.6, 2.8, 0.08, 0.08)
        );
        using (ship.Beating("wing", pivot: (0.5, 0.2, 0.2), axis: (0, 1, 0), degrees: 30, seconds: 1.2))
        {
            ship.Arm(
                Leaf,
                Coat.Hull,
                (0, 0, 1),
                (0.4, 0.5, 0.4, 1.6, 0.3),
                (1.7, 0.1, 0.3, 3.6, 0.28, Coat.Second),
                (2.0, 0.0, 0.2, 3.8, 0.26, Coat.Hull),
                (3.1, -0.7, -0.4, 4.0, 0.18, Coat.Second),
                (3.4, -0.9, -0.6, 3.8, 0.16, Coat.Hull),
                (4.4, -1.9, -1.4, 2.0, 0.05)
            );
        }
        // Just clear of the lamp, whose front end is at Z 2.6 + 0.85 = 3.45.
        ship.Point("tranBullet", 0, 1.9, 3.5);
    }
}
