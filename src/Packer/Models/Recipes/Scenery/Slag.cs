/*
 * Turns a seven-sided body about z and lets two lumps grow out of it towards x below 0, which
 * keeps the rock from looking even. Both lumps have their first joint inside the body, so they
 * seem to be of one piece with it.
 */
namespace Vimra.Packer;

/// <summary>A burnt rock with embers in its cracks.</summary>
public sealed class Slag : Scenery
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x3a3230, roughness: 0.85f, metal: 0.1f),
            Second = Finish.Of(0x241f20, 0.9f, 0.1f),
            Accent = Finish.Of(0x5a3a2c, 0.8f, 0),
            Worn = Finish.Of(0x6a5448, 0.9f, 0),
            Glow = new(0.7f, 0.17f, 0.03f),
            Lamp = new(0.4f, 0.1f, 0.02f),
        };
    public override int Seed => 94;
    public override PanelStyle Panels => Rock;

    public override void Build(ShipBuilder ship)
    {
        // Glow holds only until the next ring with a coat, 0.6 and 0.4 further back, so it makes
        // two thin cracks. Moving those rings apart would widen them into glowing bands.
        ship.Turned(
            Coat.Hull,
            at: (0, 0, 0),
            sides: 7,
            (Ahead: 13, Radius: 2),
            (10, 8, Coat.Hull),
            (4, 12, Coat.Glow),
            (3.4, 11.6, Coat.Second),
            (-3, 13, Edge),
            (-8, 9, Coat.Glow),
            (-8.4, 8.6, Coat.Hull),
            (-12, 2)
        );
        // Parts at x below 0 stand on one side only.
        ship.Arm(
            Outline.Slab,
            Coat.Second,
            up: (0, 0, 1),
            (X: -6, Y: 5, Z: 2, Width: 12, Height: 10),
            (-14, 8, -2, 9, 8, Edge),
            (-20, 6, -5, 3, 2)
        );
        ship.Arm(Outline.Slab, Coat.Hull, (0, 0, 1), (0, -6, 2, 12, 12), (-4, -14, 5, 7, 6, Edge), (-6, -18, 8, 2, 2));
    }
}
