namespace Vimra.Packer;

/// <summary>
/// Enemies of both sides. Seeds and thorns: everything grows three times about the length of the body, once
/// upwards and once down to each side, so that no wings, top or bottom can be told.
/// </summary>
public abstract class Thistle : ModelRecipe
{
    /// <summary>Dry husk and moss with acid light.</summary>
    protected static readonly Palette Dry = new()
    {
        Hull = Finish.Of(0x8f8460, roughness: 0.5f, metal: 0.2f),
        Second = Finish.Of(0x3c4436, 0.5f, 0.3f),
        Accent = Finish.Of(0xa8502a, 0.45f, 0.2f),
        Metal = Finish.Of(0x4c4a42, 0.4f, 0.8f),
        Worn = Finish.Of(0xcfc08a, 0.4f, 0.6f),
        Wear = 0.45f,
        Glow = new(0.62f, 1, 0.12f),
    };

    public override Palette Palette => Dry;
    public override bool BreaksUp => true;

    /// <summary>A thorn's section: a narrow kite.</summary>
    protected static readonly Outline Thorn = Outline.Loop(new(0, 0), new(0.35f, 0.5f), new(1, 0), new(0.35f, -0.5f));

    /// <summary>The place at a distance from the middle: above it, or below it to the side.</summary>
    protected static (double X, double Y) Out(double radius, bool up) =>
        up ? (0, radius) : (0.866 * radius, -0.5 * radius);

    /// <summary>A part at a distance from the middle that opens and closes a little, as if it felt for something.</summary>
    protected static PartScope Grasping(ShipBuilder ship, string name, double radius, bool up)
    {
        var (x, y) = Out(1, up);
        return ship.Beating(name, pivot: (radius * x, radius * y, -0.5), axis: (y, -x, 0), degrees: 14, seconds: 1.4);
    }

    /// <summary>
    /// Three thorns as in <see cref="Thorns"/>, but each opens and closes by itself, and breaks off when the ship falls.
    /// </summary>
    /// <param name="name">The name of the parts; that of the upper one ends in "Top".</param>
    /// <param name="pivot">The distance from the middle at which they turn.</param>
    protected static void LooseThorns(
        ShipBuilder ship,
        string name,
        double pivot,
        Coat coat,
        params (double Radius, double Front, double Back, double Thickness)[] ribs
    )
    {
        foreach (bool up in new[] { true, false })
            using (Grasping(ship, up ? name + "Top" : name, pivot, up))
                ship.Wing(Thorn, coat, [.. ribs.Select(r => At(r, up))]);
    }

    static Rib At((double Radius, double Front, double Back, double Thickness) rib, bool up) =>
        new(Out(rib.Radius, up).X, Out(rib.Radius, up).Y, rib.Front, rib.Back, rib.Thickness);

    /// <summary>Three equal thorns, given by distance from the middle instead of x and y.</summary>
    protected static void Thorns(
        ShipBuilder ship,
        Outline outline,
        Coat coat,
        params (double Radius, double Front, double Back, double Thickness)[] ribs
    )
    {
        foreach (bool up in new[] { true, false })
            ship.Wing(outline, coat, [.. ribs.Select(r => At(r, up))]);
    }
}
