namespace Vimra.Packer;

/// <summary>A crystal as money, with six clear faces.</summary>
public sealed class Gem : Goods
{
    public override Palette Palette =>
        base.Palette with
        {
            Hull = Finish.Of(0x8f9cf0, roughness: 0.08f, metal: 0.55f),
            Second = Finish.Of(0xd9deff, 0.08f, 0.4f),
            // The model has this colour, but no part shines in it.
            Glow = new(0.62f, 0.68f, 1),
        };

    public override void Build(ShipBuilder ship) =>
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 1.0, Radius: 0.03, Edge: Coat.Second),
            (0.99, 0.035, Coat.Second),
            (0.46, 0.52, Coat.Hull),
            (0.36, 0.52, Coat.Hull),
            (-1.1, 0.03)
        );
}
