namespace Vimra.Packer;

/// <summary>Swarm: little more than a pair of wings. Cheap, because forty fly at once.</summary>
public sealed class Lackey : Moth
{
    public override int Seed => 61;
    public override int TextureSize => 512;

    /// <summary>
    /// Moon-pale, so that players can tell a swarm of them from the lamps, and from the enemies that shoot behind it.
    /// </summary>
    public override Palette Palette =>
        Dust with
        {
            Hull = Finish.Of(0xdfe6f4, roughness: 0.8f, metal: 0),
            Second = Finish.Of(0x4a5068, 0.75f, 0.1f),
            Accent = Finish.Of(0x7f8fb8, 0.6f, 0.1f),
            Worn = Finish.Of(0xf4f6fb, 0.8f, 0),
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Hull,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 1.3, Radius: 0.1),
            (0.5, 0.5, Coat.Second),
            (-0.6, 0.4, Coat.Accent),
            (-1.4, 0.2, Coat.Glow),
            (-1.3, 0.02)
        );
        ship.Point("throttles", 0, 0, -1.4, 0.3);
        using (ship.Beating("wing", pivot: (0.3, 0.2, 0.2), axis: (0, 1, 0), degrees: 56, seconds: 0.36))
        {
            ship.Arm(
                Leaf,
                Coat.Second,
                up: (0, 0, 1),
                (X: 0.2, Y: 0.2, Z: 0.3, Width: 0.5, Height: 0.2, Edge),
                (1.1, 0.9, 0.1, 1.5, 0.18, Coat.Hull),
                (2.1, 1.5, -0.3, 1.9, 0.12, Coat.Accent),
                (2.9, 1.9, -0.8, 1.0, 0.05)
            );
            Eye(ship, 1.55, 1.15, 0.05, radius: 0.46, sides: 6);
        }
        ship.Point("tranBullet", 0, 0, 1.4);
    }
}
