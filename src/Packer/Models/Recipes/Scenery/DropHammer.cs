namespace Vimra.Packer;

/// <summary>
/// The frame of a hammer as large as a house, with its anvil in the ash. The falling part is a <see cref="HammerHead"/>.
/// </summary>
public class DropHammer : Scenery
{
    public override int Seed => 141;

    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x59616b, roughness: 0.7f, metal: 0.4f),
            Second = Finish.Of(0x3a4049, 0.75f, 0.4f),
            Accent = Finish.Of(0x4a3c36, 0.8f, 0.2f),
            Glow = new(0.75f, 0.24f, 0.06f),
            Lamp = new(0.5f, 0.14f, 0.03f),
        };

    public override void Build(ShipBuilder ship)
    {
        // x above 0 stands on both sides.
        ship.Wing(
            Outline.Board,
            Coat.Hull,
            (X: 13, Y: 0, Front: 5, Back: -5, Thickness: 5),
            (10, 22, 4, -4, 4, Edge),
            (9, 42, 3, -3, 4)
        );
        ship.Wing(Outline.Board, Coat.Second, (0, 44, 5, -5, 6), (13, 42, 5, -5, 6));
        ship.Arm(Bar, Coat.Accent, up: (0, 0, 1), (X: 9, Y: 30, Z: 0, Width: 2, Height: 7), (14, 18, 0, 2, 7));
        // The anvil, and what was forged last
        ship.Turned(Coat.Second, at: (0, 2, 0), sides: 8, (Ahead: 4, Radius: 6), (-4, 8));
        ship.Wing(Outline.Board, Coat.Second, (0, 6, 5, -5, 6), (6, 6, 5, -5, 6));
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (0, 9.3, -4, 3, 0.8), (0, 9.3, 4, 3, 0.8));
    }
}
