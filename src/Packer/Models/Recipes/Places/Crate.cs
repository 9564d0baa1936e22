/*
 * Builds a small box with bevelled edges, two raised bands and a light strip, then adds two named
 * points for hits. The hull comes first, because bands and strip are laid on the Loft it returns.
 */
namespace Vimra.Packer;

/// <summary>A freight box, to give rooms a measure. In battle it flies, and can be hit.</summary>
public sealed class Crate : Room
{
    public override Palette Palette => Steel with { Glow = new(1, 0.66f, 0.34f) };
    public override float Scale => 1;
    /// <summary>
    /// Half the length of the box, in place of the 14 that Room sets for a whole bay.
    /// </summary>
    public override float Reach => 1.6f;
    public override int TextureSize => 256;
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.2f,
            Width = 0.7f,
            Hatches = 0.4f,
        };

    public override void Build(ShipBuilder ship)
    {
        var box = ship.Hull(
            Outline.Half(new(0, 1), new(0.9f, 1), new(1, 0.9f), new(1, 0.1f), new(0.9f, 0), new(0, 0)),
            (Z: 1.6, HalfWidth: 0.9, Top: 1.5, Belly: 0.1),
            (-1.6, 0.9, 1.5, 0.1)
        );
        // The two bands mirror each other: each is 0.4 wide and starts 0.3 from its end of the
        // box.
        ship.Armour(box, along: (1.3, 0.9), around: (0.05, 0.95), lift: 0.07, coat: Coat.Accent, cut: 0);
        ship.Armour(box, along: (-0.9, -1.3), around: (0.05, 0.95), lift: 0.07, coat: Coat.Accent, cut: 0);
        ship.Strip(box, along: (0.5, -0.5), around: (0.44, 0.47));
        ship.Point("tranColSphere", 0, 0.5, 0, 0.95);
        // Same centre as the sphere above but larger, 1.2 against 0.95.
        ship.Point("tranTopViewColSphere", 0, 0.5, 0, 1.2);
    }
}
