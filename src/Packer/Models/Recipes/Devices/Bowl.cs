namespace Vimra.Packer;

/// <summary>A device that swallows shots: a wide bowl, open to where they come from, on a stem with a collar.</summary>
public sealed class Bowl : Device
{
    public override int Seed => 55;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 0.1, Radius: 0.05, Edge: Coat.Glow),
            (0.3, 1.0, Coat.Glow),
            (1.1, 1.9, Coat.Accent),
            (1.3, 2.2, Coat.Hull),
            (0.1, 1.5, Coat.Second),
            (-0.5, 0.5, Coat.Second),
            (-1.9, 0.32, Coat.Hull),
            (-2.0, 0.8, Coat.Hull),
            (-2.4, 0.8, Coat.Metal),
            (-2.6, 0.3)
        );
    }
}
