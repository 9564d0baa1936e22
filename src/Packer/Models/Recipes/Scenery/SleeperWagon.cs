namespace Vimra.Packer;

/// <summary>The last wagon that is left: berths on two floors, with their curtains drawn.</summary>
public class SleeperWagon : Convoy
{
    public override int Seed => 142;
    public override Palette Palette => base.Palette with { Glass = Finish.Of(0x38231f, roughness: 0.9f, metal: 0) };

    public override void Build(ShipBuilder ship)
    {
        Shell(ship);
        // A carpet, and its border
        ship.Wing(
            Box,
            Coat.Glass,
            (X: 0, Y: Floor + 0.2, Front: Length, Back: 0, Thickness: 0.4),
            (6, Floor + 0.2, Length, 0, 0.4)
        );
        ship.Wing(Box, Coat.Accent, (6, Floor + 0.2, Length, 0, 0.4), (7, Floor + 0.2, Length, 0, 0.4));
        // Two berths on each floor. Those beside and above each other have curtains of different colours.
        BuildFloor(ship, y: Floor + 3, firstCurtain: Coat.Accent, secondCurtain: Coat.Hull);
        BuildFloor(ship, -2, Coat.Hull, Coat.Accent);
    }

    static void BuildFloor(ShipBuilder ship, double y, Coat firstCurtain, Coat secondCurtain)
    {
        Shelf(ship, y, deep: 7);
        Shelf(ship, y + 11, 6);
        BuildBerth(ship, y, z: 3.2, firstCurtain);
        BuildBerth(ship, y, 9.8, secondCurtain);
    }

    static void BuildBerth(ShipBuilder ship, double y, double z, Coat curtain)
    {
        // The back
        ship.Wing(Box, Coat.Second, (Wall, y, z + 6, z, 1), (Wall, y + 11, z + 6, z, 1));
        ship.Wing(
            Box,
            curtain,
            (Wall - 4.4, y + 0.6, z + 3.4, z + 0.2, 0.5),
            (Wall - 4.8, y + 10.6, z + 3, z + 0.2, 0.5)
        );
        // The bed
        ship.Wing(
            Box,
            Coat.Hull,
            (Wall - 4, y + 1.2, z + 5.8, z + 0.2, 1.6),
            (Wall - 1, y + 1.2, z + 5.8, z + 0.2, 1.6)
        );
        // The lamp over the pillow
        ship.Wing(
            Box,
            Coat.Glow,
            (Wall - 0.9, y + 6, z + 5.4, z + 3.7, 0.4),
            (Wall - 0.9, y + 9, z + 5.4, z + 3.7, 0.4)
        );
    }
}
