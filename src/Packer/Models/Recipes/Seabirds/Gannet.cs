namespace Vimra.Packer;

/// <summary>Bomber, early era: a deep chest under broad wings.</summary>
public sealed class Gannet : Seabird
{
    public override int Seed => 12;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (6.6, 0.10, -0.10, -0.34),
            (5.4, 0.52, 0.30, -0.66),
            (3.0, 0.98, 0.86, -1.00),
            (0.2, 1.34, 1.10, -1.20),
            (-2.6, 1.26, 1.04, -1.06),
            (-5.0, 0.80, 0.72, -0.60),
            (-5.8, 0.62, 0.56, -0.44, Coat.Metal),
            (-5.8, 0.50, 0.46, -0.34, Coat.Metal),
            (-6.1, 0.46, 0.40, -0.30)
        );
        ship.Canopy(hull, along: (4.6, 2.2), width: 0.26, height: 0.30);
        ship.Armour(hull, along: (1.9, -4.6), around: (0, 0.14), lift: 0.08, coat: Coat.Second);
        ship.Armour(hull, along: (2.4, -2.6), around: (0.62, 0.9), lift: 0.1, coat: Coat.Second);
        using (ship.Moving("wing", pivot: (1.2, 0.2, -3), axis: (0, 0, 1), degrees: 35))
        {
            ship.Wing(
                (0.7, 0.15, -0.2, -5.4, 0.60),
                (2.6, 0.30, 0.5, -4.2, 0.48),
                (4.8, 0.70, 2.1, -1.6, 0.30, Coat.Accent),
                (5.1, 0.78, 2.4, -1.1, 0.28, Coat.Hull),
                (6.5, 1.40, 4.2, 2.3, 0.08)
            );
            foreach (double x in new[] { 3.0, 4.1 })
                ship.Missile(x, -0.22 + 0.12 * (x - 3), 1.9 + 0.5 * (x - 3), 3.0, 0.3);
        }
        ship.Engine(1.9, 0.78, -5.6, 0.62, 4.8, Coat.Hull, open: true);
        ship.Wing((1.9, 1.3, -3.6, -5.4, 0.2), (2.3, 2.5, -5.0, -6.3, 0.12), (2.5, 3.0, -5.7, -6.7, 0.05));
        ship.Gun(0.5, -0.78, 6.6, 2.2);
        ship.Paint(Coat.Second, Areas.Below(-0.5));
        ship.Paint(Coat.Accent, Areas.Band(5.5, 5.2));
        ship.Legs(4.0, -2.6, 1.3, -2.3, 1.2);
    }
}
