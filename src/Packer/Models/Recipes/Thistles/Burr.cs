/*
 * Builds a foot that stays still and a head as a part of its own, so that the head can turn
 * without it. Rows of a turned body count from its middle, which is what makes the two fit.
 */
namespace Vimra.Packer;

/// <summary>Turret: a head with two long guns on three hooked feet.</summary>
public sealed class Burr : Thistle
{
    public override int Seed => 32;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Second,
            at: (0, 0, -1.6),
            sides: 6,
            (Ahead: 0.9, Radius: 0.7, Edge: Coat.Metal),
            (0.6, 1.3, Coat.Second),
            (-0.4, 1.7, Coat.Hull),
            (-1.0, 1.2, Coat.Metal),
            (-1.2, 0.5)
        );
        Thorns(
            ship,
            Thorn,
            Coat.Accent,
            (Radius: 1.2, Front: -1.2, Back: -2.6, Thickness: 0.6),
            (2.6, -1.4, -2.8, 0.5),
            (3.4, -2.6, -4.0, 0.34),
            (3.0, -4.8, -5.4, 0.05)
        );
        using (ship.Separate("head", paired: false))
        {
            // The head's back is at 0.4 - 1.1 = -0.7, and the foot's front at 0.9 - 1.6 = -0.7, so
            // they touch. Moving one needs the other moved too.
            ship.Turned(
                Coat.Hull,
                (0, 0, 0.4),
                6,
                (1.7, 0.10),
                (1.5, 0.40, Coat.Glow),
                (1.25, 0.55, Coat.Hull),
                (0.3, 1.15, Edge),
                (-0.8, 0.95, Coat.Metal),
                (-1.1, 0.7)
            );
            ship.Gun(0.95, 0.1, 4.6, length: 4.2, calibre: 0.16);
        }
        // The same place as the head's middle; it is set after the head has closed and so belongs
        // to the foot.
        ship.Point("tranHead", 0, 0, 0.4);
    }
}
