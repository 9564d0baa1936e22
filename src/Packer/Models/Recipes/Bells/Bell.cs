namespace Vimra.Packer;

/// <summary>
/// Enemies of both sides that answer when something rings. Round bodies of green bronze that show their open mouths, hung in
/// hoops and yokes; they swing while they fly.
/// </summary>
public abstract class Bell : ModelRecipe
{
    /// <summary>Bronze under verdigris with the light of a lamp room.</summary>
    protected static readonly Palette Bronze = new()
    {
        Hull = Finish.Of(0x4f9482, roughness: 0.55f, metal: 0.3f),
        Second = Finish.Of(0x2c3a36, 0.5f, 0.6f),
        Accent = Finish.Of(0xb87840, 0.32f, 0.9f),
        Metal = Finish.Of(0x54402c, 0.4f, 0.9f),
        Worn = Finish.Of(0xd29a58, 0.3f, 1),
        Wear = 0.6f,
        Glow = new(1, 0.66f, 0.2f),
        Lamp = new(0.9f, 0.56f, 0.2f),
        Spill = 0.7f,
    };

    public override Palette Palette => Bronze;
    public override bool BreaksUp => true;

    public override PanelStyle Panels =>
        new()
        {
            Length = 1.6f,
            Width = 1.1f,
            Contrast = 0.2f,
            SecondPaint = 0.05f,
            Hatches = 0.04f,
            Vents = 0.03f,
        };

    /// <summary>A bell whose mouth is open to the front at the given place.</summary>
    protected static void Cup(ShipBuilder ship, double x, double y, double z, double radius, int sides = 14)
    {
        double r = radius;
        ship.Turned(
            Coat.Glow,
            at: (x, y, z),
            sides,
            (Ahead: -1.00 * r, Radius: 0.05 * r),
            (-0.95 * r, 0.46 * r, Coat.Second),
            (-0.16 * r, 0.78 * r, Coat.Accent),
            (0, 0.98 * r, Coat.Accent),
            (-0.20 * r, 1.02 * r, Coat.Hull),
            (-0.62 * r, 0.76 * r),
            (-1.10 * r, 0.64 * r, Coat.Accent),
            (-1.20 * r, 0.64 * r, Coat.Hull),
            (-1.60 * r, 0.46 * r),
            (-1.76 * r, 0.14 * r)
        );
    }

    /// <summary>The clapper in the mouth of a bell. Shots leave from its tip.</summary>
    protected static void Clapper(ShipBuilder ship, double x, double y, double z, double radius)
    {
        double r = radius;
        ship.Turned(
            Coat.Accent,
            (x, y, z),
            8,
            (0.34 * r, 0.06 * r, Coat.Glow),
            (0.26 * r, 0.16 * r, Coat.Accent),
            (0.10 * r, 0.28 * r),
            (-0.16 * r, 0.26 * r, Coat.Metal),
            (-0.28 * r, 0.09 * r, Coat.Metal),
            (-0.96 * r, 0.07 * r)
        );
        ship.Point("tranBullet", x, y, z + 0.34 * r);
    }

    /// <summary>A jet at the crown of a bell.</summary>
    protected static void Jet(ShipBuilder ship, double x, double y, double z, double radius)
    {
        ship.Turned(
            Coat.Metal,
            (x, y, z),
            8,
            (0.9 * radius, 0.8 * radius),
            (0.1 * radius, radius, Coat.Metal),
            (0, 0.86 * radius, Coat.Glow),
            (0.3 * radius, 0.05 * radius)
        );
        ship.Flame(x, y, z, radius);
    }
}
