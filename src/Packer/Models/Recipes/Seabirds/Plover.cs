namespace Vimra.Packer;

/// <summary>Support ship, early era: a round hoop at the tail sends out repair light.</summary>
public sealed class Plover : Seabird
{
    public override int Seed => 13;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (5.6, 0.14, -0.06, -0.26),
            (4.6, 0.50, 0.32, -0.48),
            (2.4, 0.96, 0.82, -0.70),
            (-0.4, 1.12, 0.96, -0.80),
            (-3.4, 0.74, 0.66, -0.52),
            (-5.2, 0.46, 0.42, -0.34)
        );
        ship.Canopy(hull, along: (3.7, 1.0), width: 0.3, height: 0.34);
        ship.Armour(hull, along: (0.6, -3.6), around: (0, 0.16), lift: 0.08, coat: Coat.Accent);
        var hoop = ship.Hoop(Outline.Blade, Coat.Hull, (0, 0.1, -3.6), radius: 2.7, length: 1.5, thickness: 0.34);
        ship.Strip(hoop, along: (2.4, -2.2), around: (0.7, 0.76));
        ship.Wing((0.5, 0.1, -2.4, -4.2, 0.3), (2.6, 0.1, -2.9, -4.2, 0.24));
        ship.Wing((0, 0.5, -2.4, -4.4, 0.26), (0, 2.7, -3.0, -4.2, 0.2));
        using (ship.Moving("wing", pivot: (2.8, 0.1, -3.4), axis: (0, 0, 1), degrees: 50))
            ship.Wing(
                (2.7, 0.10, -2.8, -4.3, 0.30),
                (3.8, 0.36, -1.6, -3.4, 0.22, Coat.Accent),
                (4.0, 0.42, -1.3, -3.1, 0.2, Coat.Hull),
                (5.2, 0.95, 1.2, -0.2, 0.06)
            );
        ship.Engine(0, 0.04, -6.0, 0.5, 1.8);
        ship.Gun(0.7, -0.5, 4.2, 1.8);
        ship.Paint(Coat.Second, Areas.Below(-0.3));
        ship.Legs(2.8, -2.0, 1.0, -2.8, 1.1);
    }
}
