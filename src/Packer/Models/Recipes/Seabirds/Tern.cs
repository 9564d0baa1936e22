namespace Vimra.Packer;

/// <summary>Interceptor, early era: a needle between two wings that reach forward.</summary>
public sealed class Tern : Seabird
{
    public override int Seed => 11;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (7.2, 0.05, -0.06, -0.16),
            (5.6, 0.24, 0.10, -0.26),
            (3.2, 0.52, 0.42, -0.38),
            (0.6, 0.80, 0.74, -0.52),
            (-2.4, 1.00, 0.82, -0.58),
            (-4.4, 0.80, 0.62, -0.46),
            (-5.2, 0.66, 0.5, -0.36, Coat.Metal),
            (-5.2, 0.56, 0.42, -0.28, Coat.Metal),
            (-5.5, 0.52, 0.38, -0.24)
        );
        ship.Canopy(hull, along: (3.5, 0.2), width: 0.22, height: 0.32);
        ship.Armour(hull, along: (0.0, -4.2), around: (0, 0.12), lift: 0.07, coat: Coat.Second);
        ship.Armour(hull, along: (2.2, -1.2), around: (0.27, 0.44), lift: 0.05, taper: 0.3);
        ship.Scoop(1.0, 0.12, 0.9, 0.5, 0.55, 3.4);
        using (ship.Moving("wing", pivot: (0.9, 0.1, -3), axis: (0, 0, 1), degrees: 40))
        {
            ship.Wing(
                (0.5, 0.1, -1.5, -5.0, 0.40),
                (1.7, 0.2, -0.9, -4.3, 0.32),
                (3.2, 0.5, 0.6, -2.4, 0.22),
                (4.5, 0.95, 2.3, -0.2, 0.15, Coat.Accent),
                (5.6, 1.6, 4.4, 2.9, 0.05)
            );
            ship.Gun(3.0, 0.32, 2.9, 3.2);
        }
        ship.Wing((0.7, 0.4, -3.6, -5.2, 0.16), (1.15, 1.3, -4.9, -6.0, 0.10), (1.4, 1.8, -5.6, -6.3, 0.04));
        ship.Engine(0, 0.08, -6.1, 0.42, 1.2);
        ship.Engine(1.15, 0.02, -5.9, 0.42, 3.4);
        ship.Paint(Coat.Second, Areas.Below(-0.25));
        ship.Paint(Coat.Accent, Areas.Band(4.6, 4.25));
        ship.Paint(Coat.Accent, Areas.Band(4.1, 4.0));
        ship.Legs(2.6, -2.6, 1.0, -1.6);
    }
}
