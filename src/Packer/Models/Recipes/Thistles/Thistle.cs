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

    /// <summary>
    /// The directions in which thorns grow, seen along the flight: up, and down to the side. What grows to the side appears on both
    /// sides, which makes three.
    /// </summary>
    protected static readonly Direction[] Directions = [new(0, 1), new(0.866, -0.5)];

    /// <summary>A direction away from the middle of the ship. Its length is 1.</summary>
    protected readonly record struct Direction(double X, double Y)
    {
        /// <summary>Whether it leads straight up or down, so that what grows there stands only once.</summary>
        public bool IsUpright => X == 0;

        /// <summary>The direction between the other two; on the right, if it leads to the side.</summary>
        public Direction Opposite => new(X, -Y);

        /// <summary>The name of a part that grows in this direction; that of the upper one ends in "Top".</summary>
        public string Name(string part) => IsUpright ? part + "Top" : part;

        /// <summary>The place at a distance from the middle.</summary>
        public (double X, double Y) At(double radius) => (X * radius, Y * radius);

        /// <summary>A place of a wing that grows in this direction.</summary>
        public Rib Rib(double radius, double front, double back, double thickness, Coat? edge = null) =>
            new(X * radius, Y * radius, front, back, thickness, edge);

        /// <summary>A place of an arm that grows in this direction.</summary>
        public Joint Joint(double radius, double z, double width, double height, Coat? edge = null) =>
            new(X * radius, Y * radius, z, width, height, edge);
    }

    /// <summary>A part at a distance from the middle that opens and closes a little, as if it felt for something.</summary>
    protected static PartScope Grasping(ShipBuilder ship, string name, double radius, Direction direction)
    {
        var (x, y) = direction.At(radius);
        return ship.Beating(
            direction.Name(name),
            pivot: (x, y, -0.5),
            axis: (direction.Y, -direction.X, 0),
            degrees: 14,
            seconds: 1.4
        );
    }

    /// <summary>
    /// Three thorns as in <see cref="Thorns"/>, but each opens and closes by itself, and breaks off when the ship falls.
    /// </summary>
    /// <param name="pivot">The distance from the middle at which they turn.</param>
    protected static void LooseThorns(
        ShipBuilder ship,
        string name,
        double pivot,
        Coat coat,
        params (double Radius, double Front, double Back, double Thickness)[] ribs
    )
    {
        foreach (var direction in Directions)
            using (Grasping(ship, name, pivot, direction))
                ship.Wing(Thorn, coat, Ribs(direction, ribs));
    }

    /// <summary>Three equal thorns, given by distance from the middle instead of x and y.</summary>
    protected static void Thorns(
        ShipBuilder ship,
        Outline outline,
        Coat coat,
        params (double Radius, double Front, double Back, double Thickness)[] ribs
    )
    {
        foreach (var direction in Directions)
            ship.Wing(outline, coat, Ribs(direction, ribs));
    }

    static Rib[] Ribs(Direction direction, (double Radius, double Front, double Back, double Thickness)[] ribs) =>
        [.. ribs.Select(it => direction.Rib(it.Radius, it.Front, it.Back, it.Thickness))];
}
