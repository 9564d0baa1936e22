namespace Vimra.Packer;

/// <summary>Heavy ship, early era: a broad deck carried by two pairs of wings.</summary>
public sealed class Fulmar : Seabird
{
    public override int Seed => 14;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (10.0, 0.20, -0.10, -0.40),
            (8.2, 1.00, 0.40, -0.80),
            (5.0, 1.80, 0.96, -1.10),
            (0.6, 2.20, 1.34, -1.34),
            (-4.2, 2.40, 1.40, -1.30),
            (-7.2, 1.80, 1.00, -0.96),
            (-8.2, 1.50, 0.84, -0.78, Coat.Metal),
            (-8.2, 1.30, 0.72, -0.66, Coat.Metal),
            (-8.6, 1.20, 0.64, -0.60)
        );
        ship.Canopy(hull, along: (7.4, 5.8), width: 0.12, height: 0.3);
        ship.Armour(hull, along: (5.2, 1.2), around: (0, 0.2), lift: 0.2);
        ship.Armour(hull, along: (0.8, -6.6), around: (0, 0.14), lift: 0.36, coat: Coat.Second);
        ship.Armour(hull, along: (4.6, -2.0), around: (0.3, 0.46), lift: 0.16, coat: Coat.Second);
        ship.Machinery(hull, along: (-2.4, -6.8), around: (0.2, 0.44), rows: 4, height: 0.3);
        using (ship.Moving("wing", pivot: (2.2, 0.2, -5), axis: (0, 0, 1), degrees: 30))
        {
            ship.Wing(
                (1.6, 0.15, -2.8, -8.2, 0.70),
                (3.8, 0.40, -1.6, -6.8, 0.56),
                (6.2, 0.95, 0.8, -3.2, 0.34, Coat.Accent),
                (6.6, 1.05, 1.2, -2.6, 0.32, Coat.Hull),
                (8.4, 1.90, 4.4, 2.2, 0.08)
            );
            ship.Gun(4.8, 0.2, 2.6, 4.2, 0.12);
        }
        ship.Wing(
            (1.2, -0.10, 4.4, 0.6, 0.46),
            (3.2, 0.00, 5.2, 2.0, 0.36),
            (4.9, 0.30, 6.8, 4.6, 0.20, Coat.Accent),
            (5.1, 0.35, 7.1, 5.0, 0.19, Coat.Hull),
            (6.2, 0.70, 9.2, 8.2, 0.05)
        );
        ship.Engine(2.3, 0.85, -8.6, 0.66, 5.6, Coat.Second, open: true);
        ship.Engine(2.1, -0.5, -8.4, 0.54, 4.4);
        ship.Engine(0, 0.05, -9.2, 0.62, 1.6);
        ship.Wing((2.3, 1.4, -6.0, -8.4, 0.24), (2.9, 3.0, -7.8, -9.4, 0.14), (3.2, 3.6, -8.8, -9.9, 0.05));
        ship.Gun(0.9, -0.9, 9.2, 3.0, 0.11);
        ship.Point("tranTurrets", 0, 1.8, -1);
        ship.Paint(Coat.Second, Areas.Below(-0.5));
        ship.Paint(Coat.Accent, Areas.Band(8.2, 7.8).Or(Areas.Band(7.6, 7.45)));
        ship.Legs(6.0, -4.4, 2.0, -2.9, 1.6);
    }
}
