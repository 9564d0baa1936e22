/*
 * Builds a heavy ship from overlapping blocks that all come from one method. The core block is
 * fixed, while the others are added in scopes that break in turn: the upper side pair in Damage1,
 * the low block with its gun in Damage2, the top one in Damage3. Side parts are given on the right
 * and mirrored.
 */
namespace Vimra.Packer;

/// <summary>
/// Heavy: blocks of salt grown into each other, with steps down into their light. They break off one after the other.
/// </summary>
public sealed class Halite : Crystal
{
    public override int Seed => 84;
    public override float Scale => 1.6f;

    public override void Build(ShipBuilder ship)
    {
        Block(ship, at: (0, 0, -0.6), size: 5.0, Coat.Second);
        using (
            ship.Beating(
                "block",
                pivot: (1.6, 0.8, 0.4),
                axis: (0, 0, 1),
                degrees: 14,
                seconds: 2.4,
                breaksIn: "Damage1"
            )
        )
        {
            Block(ship, (3.3, 1.7, 0.4), 3.4, Coat.Hull);
            Block(ship, (5.3, 3.3, 1.2), 1.7, Coat.Accent);
        }
        // Same period as the upper blocks but the opposite angle, so the two swing against each
        // other in step.
        using (
            ship.Beating(
                "blockLow",
                pivot: (1.2, -1.4, 0.4),
                axis: (0, 0, 1),
                degrees: -14,
                seconds: 2.4,
                breaksIn: "Damage2"
            )
        )
        {
            Block(ship, (2.5, -2.7, 0.8), 2.6, Coat.Hull);
            ship.Gun(2.5, -2.7, 4.4, length: 2.8, calibre: 0.16);
        }
        using (ship.Separate("blockTop", paired: false, breaksIn: "Damage3"))
            Block(ship, (0, 3.6, -0.2), 2.6, Coat.Hull);
        ship.Point("tranTurrets", 5.3, 3.3, 2.4);
        ship.Flame(0, 0, -3.4, 1.2);
    }

    /// <summary>
    /// Turns a four-sided body as deep as it is wide, which makes a cube. Neighbouring rings with
    /// the same position ahead form a flat step: at size 5 the front face lies 2.5 ahead of the
    /// middle, the step 1.8 and the glowing floor 1.2.
    /// </summary>
    static void Block(ShipBuilder ship, (double X, double Y, double Z) at, double size, Coat coat)
    {
        // From the middle of a square face to its corner
        double corner = size / Math.Sqrt(2);
        ship.Turned(
            Coat.Glow,
            at,
            sides: 4,
            (Ahead: 0.24 * size, Radius: 0.2 * corner),
            (0.24 * size, 0.34 * corner, coat),
            (0.36 * size, 0.36 * corner, Coat.Accent),
            (0.36 * size, 0.64 * corner, coat),
            (0.5 * size, 0.66 * corner, Coat.Accent),
            (0.5 * size, corner, coat),
            (-0.5 * size, corner, coat),
            (-0.5 * size, 0.5 * corner)
        );
    }
}
