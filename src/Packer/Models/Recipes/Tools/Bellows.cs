/*
 * Gathers the hull's stations in a list, because a loop adds the ribs between a fixed nose and
 * tail, and lofts them in one call once the list is complete. Trim, a hinged arm, an engine, a gun
 * and legs follow.
 */
namespace Vimra.Packer;

/// <summary>Support ship of First Light: a body of ribs with fire between them, held by two long handles.</summary>
public sealed class Bellows : Tool
{
    public override int Seed => 23;

    public override void Build(ShipBuilder ship)
    {
        var sections = new List<Section>
        {
            (4.8, 0.80, 0.10, -0.24),
            (3.5, 1.45, 0.66, -0.62, Edge),
            (2.2, 1.75, 1.00, -0.86, Edge),
        };
        // From each rib the skin goes in to the fire and out again.
        for (int rib = 0; rib < 5; rib++)
        {
            // Rib fronts run from z 1.5 to -3.1 and half widths from 1.75 to 0.95. Each rib is
            // 0.40 long, which leaves 0.75 of plain hull before the next. A sixth would end at
            // -4.65, behind the tail station at -4.6, and break the order from front to back.
            double z = 1.5 - 1.15 * rib,
                width = 1.75 - 0.2 * rib;
            sections.Add((z, width, 0.56 * width, -0.5 * width, Coat.Metal));
            // A station's coat covers the skin behind it until another coat takes over, so the
            // light fills the 0.28 from z - 0.06 to z - 0.34.
            sections.Add((z - 0.06, 0.74 * width, 0.4 * width, -0.36 * width, Coat.Glow));
            sections.Add((z - 0.34, 0.74 * width, 0.4 * width, -0.36 * width, Coat.Metal));
            sections.Add((z - 0.40, width, 0.56 * width, -0.5 * width, Coat.Hull));
        }
        sections.Add((-4.6, 0.85, 0.50, -0.44, Coat.Metal));
        sections.Add((-5.0, 0.70, 0.40, -0.36));
        var hull = ship.Hull(Block, [.. sections]);
        ship.Canopy(hull, along: (3.3, 2.3), width: 0.14, height: 0.1, crown: 0.7);
        ship.Strip(hull, along: (4.5, 3.6), around: (0.50, 0.54));
        using (ship.Moving("wing", pivot: (1.5, 0.1, 3), axis: (0, 1, 0), degrees: 14))
        {
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 1.1, Y: 0.10, Front: 4.0, Back: 2.0, Thickness: 0.70),
                (2.6, 0.30, 3.7, 1.6, 0.62, Edge),
                (3.6, 0.05, 2.4, 0.2, 0.46, Edge),
                (3.9, -0.55, -0.6, -2.6, 0.34),
                (3.5, -1.05, -4.0, -5.8, 0.06)
            );
            ship.Armour(arm, along: (1.7, 2.55), around: (0.1, 0.42), lift: 0.08, coat: Coat.Accent);
        }
        ship.Engine(0, 0.04, -5.8, radius: 0.56, length: 1.8, Coat.Second, sides: 6);
        ship.Gun(0.5, -0.36, 5.6, length: 1.8, calibre: 0.08);
        ship.Legs(front: 2.9, back: -2.6, apart: 0.9, ground: -1.6);
    }
}
