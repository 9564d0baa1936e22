namespace Vimra.Packer;

/// <summary>Solace, Afterglow: a round hall of porcelain shells over lines of light, with a ring of light a bay.</summary>
public sealed class SolaceLateBay : Room
{
    public override Palette Palette => Porcelain;
    public override int Seed => 43;
    public override int TextureSize => 2048;
    public override PanelStyle Panels =>
        new()
        {
            Length = 2.2f,
            Width = 2.4f,
            SecondPaint = 0,
            Hatches = 0.1f,
        };

    public override void Build(ShipBuilder ship)
    {
        var tube = ship.Wing(Outline.Sheet, Coat.Second, Arc(radius: 18.4, front: Length, back: 0, thickness: 0));
        // Shells between the lines of light
        foreach (var (low, high) in new[] { (0.6, 8.4), (9.6, 19.4), (20.2, 27.6) })
            ship.Armour(tube, along: (low, high), around: (0.13, 0.98), lift: 0.9, cut: 0.05);
        ship.Strip(tube, along: (8.9, 9.1), around: (0.12, 1));
        ship.Strip(tube, along: (28.1, 28.4), around: (0.12, 1));

        ship.Wing(Outline.LitFrame, Coat.Hull, Arc(17.2, 1.5, 0, 1.6, steps: 18));
    }
}
