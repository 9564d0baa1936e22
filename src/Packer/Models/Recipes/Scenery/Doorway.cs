namespace Vimra.Packer;

/// <summary>A house of the lower town whose gate on the canal stands open: somebody has left the light on, too.</summary>
public sealed class Doorway : Tenement
{
    public override int Seed => 133;
    public override Palette Palette => base.Palette with { Glow = new(0.13f, 0.17f, 0.25f) };
    public override PanelStyle Panels => base.Panels with { Windows = 0.08f };

    public override void Build(ShipBuilder ship)
    {
        Course(ship, Coat.Second, from: 0, to: 6, behind: 0);
        House(ship, Coat.Hull, back: -20, front: -9, high: 52, behind: 4);
        House(ship, Coat.Hull, 9, 20, 47, 5);
        House(ship, Coat.Accent, -9, 9, 56, 5, from: 34);
        House(ship, Coat.Metal, -9, 9, 35, 3, from: 33);
        // A hall behind the gate, lit from far inside
        Course(ship, Coat.Metal, 6, 34, 17);
        // From the canal one sees the two cheeks of the gate. The light on them is thin lines: whole walls of it looked like blank boards.
        foreach (double z in new[] { -1.0, 1 })
        {
            ship.Arm(
                Outline.Beam,
                Coat.Second,
                up: (0, 1, 0),
                (X: -16, Y: 19, Z: 8.6 * z, Width: 0.5, Height: 25),
                (-3.8, 19, 8.6 * z, 0.5, 25)
            );
            foreach (double x in new[] { -13.0, -5.6 })
                ship.Arm(
                    Outline.Beam,
                    Coat.Glow,
                    (0, 1, 0),
                    (x, 19, 8.3 * z, 0.3, 22),
                    (x + 0.5, 19, 8.3 * z, 0.3, 22)
                );
        }
        // Both leaves are folded back against the houses.
        foreach (double z in new[] { -1.0, 1 })
            ship.Arm(Bar, Coat.Accent, (0, 1, 0), (-3.2, 20, 9.4 * z, 0.8, 25), (-2.4, 20, 17 * z, 0.8, 25));
        foreach (double y in new[] { 41.0, 49 })
            Bay(ship, Coat.Second, back: -17, front: -11, y, behind: 1.2);
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (-0.8, 36, -2, 0.3, 0.8), (-0.8, 36, 2, 0.3, 0.8));
    }
}
