/*
 * Builds a needle-like body with a hollow tail, three thorns that move one by one, and a flame
 * that starts at the tail's rim.
 */
namespace Vimra.Packer;

/// <summary>Interceptor: a long sting, with its barbs laid back.</summary>
public sealed class Nettle : Thistle
{
    public override int Seed => 35;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Accent,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 6.4, Radius: 0.03),
            (3.4, 0.2, Coat.Hull),
            (2.0, 0.42, Coat.Glow),
            (1.8, 0.46, Coat.Hull),
            (0.2, 0.8, Edge),
            (-2.0, 0.6, Coat.Metal),
            (-2.4, 0.46, Coat.Glow),
            (-2.2, 0.05)
        );
        // The pivot equals the first rib's radius, and the body is about 0.74 wide there, so the
        // roots stay hidden inside it while the thorns move.
        LooseThorns(
            ship,
            "thorn",
            pivot: 0.5,
            Coat.Hull,
            (Radius: 0.5, Front: 0.6, Back: -1.6, Thickness: 0.4),
            (1.8, -0.6, -2.2, 0.32),
            (2.9, -2.2, -3.2, 0.2),
            (3.4, -5.0, -5.4, 0.04)
        );
        ship.Flame(0, 0, -2.4, 0.5);
    }
}
