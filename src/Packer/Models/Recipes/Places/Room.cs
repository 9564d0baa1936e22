namespace Vimra.Packer;

/// <summary>
/// Pieces of hangars. A hall is a row of bays, each 14 m long, with a gate at its end; every side and era has its own
/// pair, and all stand on a floor at height 0 that is no part of them.
/// </summary>
public abstract class Room : ModelRecipe
{
    /// <summary>The length of a bay.</summary>
    protected const double Length = 14;

    /// <summary>The height of the middle of the round hall.</summary>
    protected const double Middle = 11.5;

    /// <summary>Bright steel and white light, with the signal colour of Solace.</summary>
    protected static readonly Palette Steel = new()
    {
        Hull = Finish.Of(0x98a2aa, roughness: 0.45f, metal: 0.4f),
        Second = Finish.Of(0x414c58, 0.5f, 0.5f),
        Accent = Finish.Of(0xc76a2e, 0.5f, 0.2f),
        Metal = Finish.Of(0x50565d, 0.4f, 0.9f),
        Worn = Finish.Of(0xb4babf, 0.35f, 1),
        Wear = 0.3f,
        Glow = new(0.50f, 0.58f, 0.85f),
        Spill = 2.2f,
    };

    /// <summary>Soot and bronze in violet light.</summary>
    protected static readonly Palette Bronze = Steel with
    {
        Hull = Finish.Of(0x4b4345, 0.42f, 0.6f),
        Second = Finish.Of(0x2a2629, 0.45f, 0.6f),
        Accent = Finish.Of(0x3c3f78, 0.45f, 0.4f),
        Metal = Finish.Of(0x4a3d34, 0.38f, 0.9f),
        Worn = Finish.Of(0xa8794e, 0.3f, 1),
        Wear = 0.5f,
        Glow = new(0.24f, 0.23f, 0.68f),
    };

    /// <summary>Porcelain, night blue and gold: Solace in Afterglow.</summary>
    protected static readonly Palette Porcelain = Steel with
    {
        Hull = Finish.Of(0xc9ced4, roughness: 0.32f, metal: 0.15f),
        Second = Finish.Of(0x27374f, 0.35f, 0.5f),
        Accent = Finish.Of(0xd9a441, 0.3f, 0.8f),
        Wear = 0.1f,
        Glow = new(0.42f, 0.58f, 0.85f),
    };

    /// <summary>Violet black with pale edges: Vigil in Afterglow.</summary>
    protected static readonly Palette Dusk = Bronze with
    {
        Hull = Finish.Of(0x3b3744, roughness: 0.3f, metal: 0.6f),
        Second = Finish.Of(0x201d28, 0.4f, 0.6f),
        Worn = Finish.Of(0xc9b79a, 0.25f, 1),
        Wear = 0.4f,
        Glow = new(0.24f, 0.19f, 0.70f),
    };

    public override bool IsShip => false;
    public override float Scale => 3;
    public override float Reach => 14;

    /// <summary>A straight bar through the whole bay.</summary>
    protected static void Bar(ShipBuilder ship, Coat coat, double x, double y, double halfWidth, double halfHeight) =>
        ship.Hull(
            Outline.Slot,
            coat,
            x,
            y,
            (Z: Length, HalfWidth: halfWidth, Top: halfHeight, Belly: -halfHeight),
            (0, halfWidth, halfHeight, -halfHeight)
        );

    /// <summary>An arc of the round hall, from a little below the floor to the top.</summary>
    protected static Rib[] Arc(double radius, double front, double back, double thickness, int steps = 9)
    {
        // The angle from the top at which the circle meets the floor
        double floor = Math.Acos(Math.Max(-1, -(Middle + 0.5) / radius));
        return [.. Enumerable.Range(0, steps + 1).Select(i => At(floor * (steps - i) / steps))];

        Rib At(double angle) =>
            new(radius * Math.Sin(angle), Middle + radius * Math.Cos(angle), front, back, thickness);
    }

    /// <summary>A place on a circle of the round hall; degrees run from the top outwards.</summary>
    protected static (double X, double Y) Round(double radius, double degrees)
    {
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
        return (radius * sin, Middle + radius * cos);
    }
}
