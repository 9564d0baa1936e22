namespace Vimra.Packer;

/// <summary>
/// Enemies of both sides that grew in the cracks of a moon. Clusters of clear blades around a dark heart, without front or
/// wings; they turn as they come, stop dead, and dart off another way.
/// </summary>
public abstract class Crystal : ModelRecipe
{
    /// <summary>Salt glass with cold white light.</summary>
    protected static readonly Palette Clear = new()
    {
        Hull = Finish.Of(0x8fc4cc, roughness: 0.14f, metal: 0.25f),
        Second = Finish.Of(0x1d2c38, 0.3f, 0.4f),
        Accent = Finish.Of(0xe4f3f2, 0.1f, 0.1f),
        Metal = Finish.Of(0x2a3a44, 0.3f, 0.7f),
        Worn = Finish.Of(0xf4ffff, 0.2f, 0.2f),
        Wear = 0.7f,
        Glow = new(0.55f, 0.95f, 1),
        Spill = 2.6f,
    };

    public override Palette Palette => Clear;
    public override bool BreaksUp => true;

    /// <summary>Whole facets: glass has no seams.</summary>
    public override PanelStyle Panels =>
        new()
        {
            Length = 40,
            Width = 40,
            Line = 0.03f,
            Contrast = 0.3f,
            SecondPaint = 0,
            Hatches = 0,
            Vents = 0,
        };

    /// <summary>A blade's section: six uneven sides.</summary>
    protected static readonly Outline Facets = Outline.Loop(
        new(-0.5f, 0.12f),
        new(-0.1f, 0.5f),
        new(0.42f, 0.3f),
        new(0.5f, -0.18f),
        new(0.05f, -0.5f),
        new(-0.42f, -0.34f)
    );

    /// <summary>The section of small blades: four uneven sides.</summary>
    protected static readonly Outline Splinter = Outline.Loop(
        new(-0.5f, 0.1f),
        new(0.1f, 0.5f),
        new(0.5f, -0.1f),
        new(-0.1f, -0.5f)
    );

    /// <summary>A blade from its root to its point; it is thickest at a third.</summary>
    protected static void Blade(
        ShipBuilder ship,
        (double X, double Y, double Z) from,
        (double X, double Y, double Z) to,
        double width,
        Coat coat = Coat.Hull,
        Outline? outline = null
    )
    {
        (double X, double Y, double Z) At(double share) =>
            (double.Lerp(from.X, to.X, share), double.Lerp(from.Y, to.Y, share), double.Lerp(from.Z, to.Z, share));
        Joint Thick(double share, double size, Coat? edge = null) =>
            new(At(share).X, At(share).Y, At(share).Z, size * width, 0.8 * size * width, edge);
        // Whether it stands across the flight rather than along it
        bool isUpright = Math.Abs(to.Z - from.Z) < Math.Abs(to.Y - from.Y) + Math.Abs(to.X - from.X);
        ship.Arm(
            outline ?? Facets,
            coat,
            up: isUpright ? (0, 0, 1) : (0, 1, 0),
            Thick(share: 0, size: 0.6),
            Thick(0.36, 1, Edge),
            Thick(0.78, 0.7, Coat.Accent),
            Thick(1, 0.04)
        );
    }

    /// <summary>The dark heart with a light in it.</summary>
    protected static void Heart(ShipBuilder ship, double z, double radius, int sides = 6)
    {
        double r = radius;
        ship.Turned(
            Coat.Glow,
            at: (0, 0, z),
            sides,
            (Ahead: 1.1 * r, Radius: 0.1 * r),
            (0.8 * r, 0.55 * r, Coat.Second),
            (0.1 * r, r, Edge),
            (-0.8 * r, 0.7 * r, Coat.Glow),
            (-1.1 * r, 0.1 * r)
        );
        ship.Flame(0, 0, z - r, 0.5 * r);
    }
}
