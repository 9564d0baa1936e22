namespace Vimra.Packer;

/// <summary>A wheel of the great clock, which stands still.</summary>
public class Cog : Clockwork
{
    public override int Seed => 111;
    public override int TextureSize => 1024;

    public override void Build(ShipBuilder ship) => Wheel(ship);

    /// <summary>The wheel looks the same after every sixth of a turn.</summary>
    protected const int Alike = 6;

    protected static void Wheel(ShipBuilder ship)
    {
        ship.Hoop(Outline.Board, Coat.Hull, middle: (0, 0, 0), radius: 25, length: 5, thickness: 4.5);
        ship.Hoop(Outline.Frame, Coat.Accent, (0, 0, 0), radius: 21.6, length: 3, thickness: -1.6);
        for (int degrees = 5; degrees < 180; degrees += 10)
            Spoke(ship, Bar, Coat.Second, degrees, (Out: 26.5, Width: 2.9, Depth: 4.6), (31, 1.7, 3.8));
        for (int degrees = 30; degrees < 180; degrees += 360 / Alike)
        {
            Spoke(ship, Outline.Slab, Coat.Hull, degrees, (5, 5, 3.4), (13, 2.2, 2.6), (23, 3.6, 3));
            Spoke(ship, Bar, Coat.Metal, degrees, (14, 1, 4.4), (20, 0.8, 4.4));
        }
        // The hub, with a ring of light in front and behind
        ship.Turned(
            Coat.Accent,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 4.4, Radius: 0.1),
            (4.4, 1.5, Coat.Glow),
            (4.6, 2.4, Coat.Accent),
            (3.4, 6.4, Coat.Hull),
            (0, 6.8),
            (-3.4, 6.4, Coat.Accent),
            (-4.6, 2.4, Coat.Glow),
            (-4.4, 1.5, Coat.Accent),
            (-4.4, 0.1)
        );
    }
}
