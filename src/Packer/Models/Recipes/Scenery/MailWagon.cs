/*
 * Fills a wagon of the Convoy kind with a rail, shelves and bundles. Build lays the shell first,
 * then walks a table whose rows give a bundle's base height, its span along z, its height and its
 * coat. To change the load, change the table and not the loop.
 */
namespace Vimra.Packer;

/// <summary>The first wagons carry letters, in bundles that nobody has untied.</summary>
public sealed class MailWagon : Convoy
{
    public override int Seed => 141;

    public override void Build(ShipBuilder ship)
    {
        Shell(ship);
        // The rail on which the loader ran
        ship.Arm(
            Bar,
            Coat.Metal,
            up: (0, 1, 0),
            (X: 7, Y: Floor + 0.4, Z: 0, Width: 1, Height: 0.8),
            (7, Floor + 0.4, Length, 1, 0.8)
        );
        ship.Arm(Bar, Coat.Metal, (0, 0, 1), (0, Floor + 0.2, 8, 0.4, 1.6), (9, Floor + 0.2, 8, 0.4, 1.6));
        (double Y, double From, double To, double High, Coat Coat)[] bundles =
        [
            (Floor, 3.6, 7, 5, Coat.Hull),
            (Floor, 7.6, 10, 4, Coat.Accent),
            (Floor, 12, 15.4, 5.4, Coat.Second),
            (LowShelf, 3.4, 5.4, 4.6, Coat.Second),
            (LowShelf, 5.8, 10, 5.2, Coat.Hull),
            (LowShelf, 13, 15.4, 3.4, Coat.Hull),
            (MiddleShelf, 4, 8.4, 4, Coat.Accent),
            (MiddleShelf, 9, 11.4, 5.4, Coat.Hull),
            (MiddleShelf, 11.8, 15, 4.6, Coat.Second),
        ];
        foreach (double y in (double[])[LowShelf, MiddleShelf, HighShelf])
            Shelf(ship, y, deep: 6);
        // A bundle starts 0.3 above its base and ends at y + high: 4 on the middle shelf gives
        // -0.7 to 3. Shelves lie 8 apart, so high has to stay below 8 under another shelf.
        foreach (var (y, from, to, high, coat) in bundles)
            ship.Wing(
                Box,
                coat,
                (X: Wall - 1, Y: y + 0.3, Front: to, Back: from, Thickness: 4.4),
                (Wall - 1, y + high, to, from, 4.4)
            );
    }

    // Heights of the shelves. Nothing is left on the highest one.
    const double LowShelf = -9,
        MiddleShelf = -1,
        HighShelf = 7;
}
