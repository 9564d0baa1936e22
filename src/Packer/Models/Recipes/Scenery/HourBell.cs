namespace Vimra.Packer;

/// <summary>
/// The bell on which the great clock strikes. It hangs in the air above the way, and one flies under its mouth.
/// </summary>
public sealed class HourBell : Clockwork
{
    public override int Seed => 115;

    public override void Build(ShipBuilder ship)
    {
        // The mouth looks along z. The map turns the bell, so that it hangs.
        ship.Turned(
            Coat.Metal,
            at: (0, 0, 0),
            sides: 24,
            (Ahead: -30, Radius: 0.5),
            (-29, 10, Coat.Second),
            (-6, 17),
            (-0.5, 21, Coat.Accent),
            (0, 22.4, Coat.Accent),
            (-3, 22, Coat.Hull),
            (-6, 19.4, Coat.Accent),
            (-7, 19, Coat.Hull),
            (-22, 14.6, Coat.Accent),
            (-23.4, 14.4, Coat.Hull),
            (-32, 11),
            (-35, 4, Coat.Metal),
            (-42, 4)
        );
        using (ship.Beating("clapper", pivot: (0, 0, -28), axis: (0, 1, 0), degrees: 44, seconds: 2.4))
            ship.Turned(Coat.Accent, (0, 0, 0), 12, (5, 0.2), (4, 2.4), (0, 4), (-4, 2.4, Coat.Metal), (-28, 1));
    }
}
