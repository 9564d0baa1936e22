namespace Vimra.Packer;

/// <summary>
/// Enemies of both sides that come for the lamps. Broad wings stand across the flight, so that they are seen whole from the
/// front; they beat without a rest, and each pair carries eyes of ember.
/// </summary>
public abstract class Moth : ModelRecipe
{
    /// <summary>Pale dust and soot with ember light.</summary>
    protected static readonly Palette Dust = new()
    {
        Hull = Finish.Of(0xdcaa62, roughness: 0.8f, metal: 0),
        Second = Finish.Of(0x43302a, 0.75f, 0.1f),
        Accent = Finish.Of(0x96281c, 0.6f, 0.1f),
        Metal = Finish.Of(0x2e2624, 0.5f, 0.6f),
        Worn = Finish.Of(0xe8dcc0, 0.8f, 0),
        Wear = 0.4f,
        Glow = new(1, 0.30f, 0.04f),
        Lamp = new(0.8f, 0.22f, 0.04f),
    };

    public override Palette Palette => Dust;
    public override bool BreaksUp => true;

    /// <summary>Long seams that run along the wings like veins.</summary>
    public override PanelStyle Panels =>
        new()
        {
            Length = 30,
            Width = 0.5f,
            Line = 0.022f,
            Contrast = 0.22f,
            SecondPaint = 0,
            Hatches = 0,
            Vents = 0,
        };

    /// <summary>A wing's section: a thin leaf with a vein.</summary>
    protected static readonly Outline Leaf = Outline.Loop(
        new(-0.5f, 0),
        new(0.08f, 0.5f),
        new(0.5f, 0),
        new(0.08f, -0.5f)
    );

    /// <summary>An eye on a wing: ember in a dark ring, seen from the front.</summary>
    protected static void Eye(ShipBuilder ship, double x, double y, double z, double radius, int sides = 10)
    {
        double r = radius;
        ship.Turned(
            Coat.Glow,
            at: (x, y, z),
            sides,
            (Ahead: 0.30 * r, Radius: 0.4 * r),
            (0.26 * r, 0.48 * r, Coat.Metal),
            (0.22 * r, 0.8 * r, Coat.Accent),
            (-0.3 * r, r)
        );
    }

    /// <summary>Two feathers on the head, which taste the way to the next lamp.</summary>
    protected static void Feelers(ShipBuilder ship, double z, double length)
    {
        double l = length;
        ship.Arm(
            Leaf,
            Coat.Metal,
            up: (0, 0, 1),
            (X: 0.12 * l, Y: 0.2 * l, Z: z, Width: 0.08 * l, Height: 0.08 * l),
            (0.30 * l, 0.62 * l, z + 0.3 * l, 0.22 * l, 0.07 * l),
            (0.62 * l, 1.0 * l, z + 0.35 * l, 0.03 * l, 0.03 * l)
        );
    }

    /// <summary>A furry body from its head at the front to its tip, with a jet there.</summary>
    protected static void Body(ShipBuilder ship, double length, double radius)
    {
        double l = length,
            r = radius;
        ship.Turned(
            Coat.Second,
            (0, 0, 0),
            8,
            (0.50 * l, 0.3 * r),
            (0.42 * l, 0.75 * r, Coat.Hull),
            (0.22 * l, 1.1 * r, Coat.Hull),
            (0.04 * l, 0.95 * r, Coat.Second),
            (-0.02 * l, 0.8 * r, Coat.Accent),
            (-0.16 * l, 0.8 * r, Coat.Second),
            (-0.34 * l, 0.6 * r, Coat.Glow),
            (-0.38 * l, 0.55 * r, Coat.Second),
            (-0.5 * l, 0.36 * r)
        );
        ship.Flame(0, 0, -0.5 * l, 0.36 * r);
    }
}
