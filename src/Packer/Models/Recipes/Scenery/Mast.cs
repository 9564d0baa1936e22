namespace Vimra.Packer;

/// <summary>A lamp of the long row into the dark. It burns low and cold, so that only ships and shots look warm there.</summary>
public sealed class Mast : Scenery
{
    public override int Seed => 98;
    public override Palette Palette =>
        Steel with
        {
            Accent = Finish.Of(0x2c3a44, roughness: 0.6f, metal: 0.2f),
            Glow = new(0.10f, 0.30f, 0.34f),
        };
    public override int TextureSize => 256;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(Outline.Beam, Coat.Second, (X: 0, Y: -40, Front: 1, Back: -1, Thickness: 2), (0, 8, 0.6, -0.6, 1.2));
        ship.Wing(
            Outline.Beam,
            Coat.Accent,
            (0, 8, 0.6, -0.6, 1.2),
            (5, 12, 0.5, -0.5, 1, Edge),
            (5, 14, 0.4, -0.4, 0.8)
        );
        ship.Turned(Coat.Glow, at: (0, 12, 0), sides: 6, (Ahead: 2.4, Radius: 0.3), (1, 2.2), (-1, 2.2), (-2.4, 0.3));
    }
}
