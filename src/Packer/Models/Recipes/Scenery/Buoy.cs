namespace Vimra.Packer;

/// <summary>A buoy beside the way: dark, so that nobody takes it for something to shoot or to fetch.</summary>
public sealed class Buoy : Scenery
{
    public override int Seed => 101;
    public override Palette Palette => Steel with { Glow = new(0.5f, 0.28f, 0.12f) };
    public override int TextureSize => 256;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 8,
            (Ahead: 2.6, Radius: 0.7),
            (1.2, 2.4),
            (-1, 2.4),
            (-4.6, 0.4)
        );
        ship.Wing(
            Outline.Beam,
            Coat.Hull,
            (X: 0, Y: 2, Front: 0.4, Back: -0.4, Thickness: 0.8),
            (0, 8, 0.3, -0.3, 0.6)
        );
        ship.Turned(Coat.Glow, (0, 8.4, 0), 6, (0.7, 0.1), (0, 0.6), (-0.7, 0.1));
    }
}
