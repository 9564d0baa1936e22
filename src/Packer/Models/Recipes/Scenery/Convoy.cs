namespace Vimra.Packer;

/// <summary>
/// Stretches of the lost convoy's wagons: once white, frozen for a hundred years. All are equally long and fit in any order. Ships
/// fly through them, so their middle is empty, and above it the roof has burst.
/// </summary>
public abstract class Convoy : Scenery
{
    // The length of a stretch, the distance of the walls from the middle, and the heights of the floor and of the upper edge of the
    // walls.
    protected const double Length = 16,
        Wall = 28,
        Floor = -17,
        Eaves = 13;

    /// <summary>A plain box, placed like a board.</summary>
    protected static readonly Outline Box = Outline.Loop(new(0, 0.5f), new(1, 0.5f), new(1, -0.5f), new(0, -0.5f));

    public override int TextureSize => 1024;

    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x56626b, roughness: 0.6f, metal: 0.1f),
            Second = Finish.Of(0x1d262e, 0.7f, 0.2f),
            Accent = Finish.Of(0x5a3a28, 0.7f, 0.1f),
            Metal = Finish.Of(0x262f37, 0.5f, 0.7f),
            Glass = Finish.Of(0x5f7684, 0.35f, 0),
            Worn = Finish.Of(0x7d8a91, 0.6f, 0.1f),
            Glow = new(0.06f, 0.07f, 0.08f),
        };

    public override PanelStyle Panels =>
        new()
        {
            Length = 4,
            Width = 2,
            Line = 0.04f,
            Contrast = 0.1f,
            SecondPaint = 0.08f,
            Hatches = 0.04f,
            Vents = 0.04f,
        };

    /// <summary>Floor, walls, and a rib that carries what is left of the roof.</summary>
    protected static void Shell(ShipBuilder ship)
    {
        ship.Wing(
            Box,
            Coat.Second,
            (X: 0, Y: Floor - 1, Front: Length, Back: 0, Thickness: 2),
            (Wall, Floor - 1, Length, 0, 2)
        );
        ship.Wing(
            Box,
            Coat.Hull,
            (Wall + 1, Floor - 2, Length, 0, 2.4),
            (Wall + 3, -4, Length, 0, 2.4, Edge),
            (Wall + 3, Eaves, Length, 0, 2.4, Edge),
            (Wall - 3, Eaves + 9, Length, 0, 1.6)
        );
        ship.Wing(Outline.Board, Coat.Accent, (Wall + 4.4, 4, Length, 0, 1), (Wall + 4.4, 9, Length, 0, 1));
        ship.Arm(
            Outline.Slab,
            Coat.Metal,
            up: (0, 0, 1),
            (X: Wall - 1, Y: Floor, Z: 1.5, Width: 2, Height: 3),
            (Wall + 1, -4, 1.5, 2, 3, Edge),
            (Wall + 1, Eaves, 1.5, 2, 3, Edge),
            (Wall - 9, Eaves + 13, 1.5, 2, 2.6, Edge),
            (0, Eaves + 18, 1.5, 1.6, 2.4)
        );
    }

    /// <summary>A board along the wall, on which things stand.</summary>
    protected static void Shelf(ShipBuilder ship, double y, double deep) =>
        ship.Wing(Box, Coat.Metal, (Wall + 1 - deep, y, Length, 0, 0.5), (Wall + 2, y, Length, 0, 0.5));
}
