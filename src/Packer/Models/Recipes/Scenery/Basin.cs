namespace Vimra.Packer;

/// <summary>
/// Ground of the harbour's mouth: dark water between two moles, on which lamps show ships the way. It fits to itself and to
/// <see cref="Dock"/>.
/// </summary>
public class Basin : Ground
{
    public override int Seed => 151;

    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x565e66, roughness: 0.75f, metal: 0.2f),
            Second = Finish.Of(0x363d45, 0.8f, 0.2f),
            Accent = Finish.Of(0x6a4a34, 0.75f, 0.1f),
            Metal = Finish.Of(0x2a3036, 0.5f, 0.6f),
            Glass = Finish.Of(0x0c2a3a, 0.3f, 0),
            Glow = new(0.32f, 0.38f, 0.36f),
        };

    public override PanelStyle Panels =>
        new()
        {
            Length = 2.6f,
            Width = 1.4f,
            Line = 0.03f,
            Contrast = 0.09f,
            SecondPaint = 0.08f,
            Hatches = 0.04f,
            Vents = 0.02f,
            Windows = 0,
        };

    public override void Build(ShipBuilder ship)
    {
        Water(ship);
        Mole(ship, NearMole);
        Mole(ship, FarMole);
        // A buoy before each mole
        foreach (double x in new[] { -27.0, -7.5 })
            ship.Turned(
                Coat.Glow,
                at: (x, 0.6, 0),
                sides: 6,
                (Ahead: 0.5, Radius: 0.2),
                (0.2, 0.3),
                (-0.2, 0.5, Coat.Metal),
                (-2, 0.7)
            );
    }

    // The places of the moles across the piece, in the middle of each.
    protected const double NearMole = -1.5,
        FarMole = -33;

    /// <summary>The height of the pavement on moles and quays.</summary>
    protected const double Pavement = 1.7;

    protected static void Water(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Beam,
            Coat.Glass,
            (X: -Wide, Y: -1.5, Front: Long, Back: 0, Thickness: 1),
            (0, -1.5, Long, 0, 1)
        );
        // A light swell: it alone tells water from a street.
        const int crests = 11;
        var dice = new Random(5);
        for (int i = 0; i < crests; i++)
        {
            double z = Long * ((i + 0.5) / crests - 0.5);
            for (double x = 0; x > -Wide; x -= 10)
                ship.Arm(
                    Crest,
                    Coat.Glass,
                    up: (0, 1, 0),
                    (X: x, Y: -1, Z: z + dice.NextDouble(), Width: 2.4, Height: 0.1),
                    (x - 5, -1, z + 1.6 * dice.NextDouble(), 3.2, 0.5 + 0.5 * dice.NextDouble()),
                    (x - 10, -1, z + dice.NextDouble(), 2.4, 0.1)
                );
        }
    }

    static readonly Outline Crest = Outline.Loop(new(-0.5f, 0), new(0, 0.5f), new(0.5f, 0), new(0, -0.5f));

    /// <summary>A long wall in the water, with rails and bollards.</summary>
    protected static void Mole(ShipBuilder ship, double x)
    {
        const double wide = 7;
        Wall(ship, x, wide, pavement: wide - 1.6);
        for (int i = 0; i < 4; i++)
            ship.Turned(Coat.Metal, (x - wide / 2 + 1, 2.2, -15 + 10 * i), 6, (0.7, 0.8), (-0.7, 0.6));
        ship.Arm(
            Outline.Beam,
            Coat.Metal,
            (0, 1, 0),
            (x + 0.8, 2.1, -Long / 2, 0.3, 0.3),
            (x + 0.8, 2.1, Long / 2, 0.3, 0.3)
        );
    }

    /// <summary>A wall that rises from under the water along the whole piece, with a narrower pavement on it.</summary>
    protected static void Wall(ShipBuilder ship, double x, double wide, double pavement)
    {
        Slab(ship, Coat.Second, x, wide, high: 1);
        Slab(ship, Coat.Hull, x, pavement, Pavement);
    }

    static void Slab(ShipBuilder ship, Coat coat, double x, double wide, double high) =>
        ship.Arm(
            Bar,
            coat,
            (0, 1, 0),
            (x, high / 2 - 1, -Long / 2, wide, high + 2),
            (x, high / 2 - 1, Long / 2, wide, high + 2)
        );
}
