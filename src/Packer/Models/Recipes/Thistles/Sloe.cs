namespace Vimra.Packer;

/// <summary>Gunship: a dark fruit behind three shells, with long thorns between them. The shells open before it shoots.</summary>
public sealed class Sloe : Thistle
{
    public override Palette Palette => Dry with { Second = Finish.Of(0x2c3350, roughness: 0.3f, metal: 0.2f) };
    public override int Seed => 38;
    public override float Scale => 2;

    static readonly Outline Shell = Outline.Loop(
        new(-0.5f, -0.4f),
        new(-0.3f, 0.2f),
        new(0, 0.5f),
        new(0.3f, 0.2f),
        new(0.5f, -0.4f),
        new(0, 0)
    );

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 4.6, Radius: 0.3),
            (4.3, 1.0, Coat.Second),
            (2.6, 2.7),
            (0, 3.3, Coat.Glow),
            (-0.3, 3.3, Coat.Second),
            (-3.0, 2.6, Coat.Metal),
            (-4.4, 1.6)
        );
        foreach (bool up in new[] { true, false })
        {
            var (x, y) = Out(1, up);
            Joint At(double radius, double z, double width, double height, Coat? edge = null) =>
                new(Out(radius, up).X, Out(radius, up).Y, z, width, height, edge);
            var (pivotX, pivotY) = Out(3, up);
            using (
                ship.Moving(
                    up ? "shellTop" : "shell",
                    pivot: (pivotX, pivotY, -3),
                    axis: (y, -x, 0),
                    degrees: 22,
                    breaksIn: up ? "Damage2" : "Damage3"
                )
            )
            {
                ship.Beat(axis: (y, -x, 0), degrees: 8, seconds: 2.6);
                ship.Arm(
                    Shell,
                    Coat.Hull,
                    up: (x, y, 0),
                    At(radius: 2.6, z: -4.4, width: 2.2, height: 1.0),
                    At(4.4, -1.4, 5.0, 1.4, Edge),
                    At(4.8, 2.4, 4.8, 1.4, Coat.Accent),
                    At(4.5, 3.0, 4.4, 1.2, Coat.Hull),
                    At(3.2, 6.4, 0.4, 0.4)
                );
            }
            // Thorns grow between the shells.
            var (outX, outY) = (Math.Abs(Out(1, up).X), -Out(1, up).Y);
            using (ship.Separate(up ? "thornLow" : "thorn", paired: !up, breaksIn: "Damage1"))
            {
                ship.Wing(
                    Thorn,
                    Coat.Accent,
                    (X: 2.6 * outX, Y: 2.6 * outY, Front: 0.6, Back: -2.0, Thickness: 1.0),
                    (5.6 * outX, 5.6 * outY, 0.8, -1.2, 0.8, Edge),
                    (8.6 * outX, 8.6 * outY, 3.4, 2.2, 0.5),
                    (9.6 * outX, 9.6 * outY, 6.6, 6.2, 0.1)
                );
                ship.Gun(5.2 * outX, 5.2 * outY, 5.6, length: 4.6, calibre: 0.24);
            }
            ship.Point("tranTurrets", 5.2 * outX, 5.2 * outY, 5.6);
        }
        ship.Engine(0, 0, -5.6, radius: 1.2, length: 1.8, Coat.Second, sides: 6);
    }
}
