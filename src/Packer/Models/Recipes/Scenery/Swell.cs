namespace Vimra.Packer;

/// <summary>
/// A piece of ground with high waves of glass, which don't move. Its edges fit to further pieces and to <see cref="Shallows"/>.
/// </summary>
public class Swell : Ground
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x274049, roughness: 0.28f, metal: 0.1f),
            Second = Finish.Of(0x16262e, 0.32f, 0.1f),
            Accent = Finish.Of(0x3d5a62, 0.24f, 0.1f),
            Worn = Finish.Of(0x59757c, 0.35f, 0),
            Glow = new(0.05f, 0.13f, 0.16f),
        };
    public override int Seed => 161;
    public override PanelStyle Panels => Rock;

    /// <summary>How high the waves are, from one end of the piece to the other.</summary>
    protected virtual double[] Waves => [1.5, 6, 3.4, 7.4];

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(Outline.Beam, Coat.Glow, (X: -Wide, Y: -1, Front: Long, Back: 0, Thickness: 1), (0, -1, Long, 0, 1));
        var dice = new Random(Seed);
        double deep = Long / Waves.Length;
        for (int i = 0; i < Waves.Length; i++)
        {
            double z = deep * (i + 0.5) - Long / 2,
                high = Waves[i];
            const int pieces = 5;
            for (int k = 0; k < pieces; k++)
            {
                double wide = Wide / pieces,
                    x = -wide * (k + 0.5),
                    top = high * double.Lerp(0.6, 1.1, dice.NextDouble());
                // A piece of a crest, highest in its middle. It is a little wider than its share (0.55 of it to each side) and deeper
                // than its row (1.15), so that neighbours overlap without a gap. It leans forward, as if it broke the next moment.
                ship.Arm(
                    Crest,
                    k % 3 == 0 ? Coat.Accent
                        : (i + k) % 2 == 0 ? Coat.Hull
                        : Coat.Second,
                    up: (0, 1, 0),
                    (
                        X: Math.Max(x - 0.55 * wide, -Wide),
                        Y: 0,
                        Z: z + dice.NextDouble(),
                        Width: 1.15 * deep,
                        Height: top + 1.4
                    ),
                    (x, 0.2, z + dice.NextDouble(), 1.2 * deep, top + 2, Edge),
                    (Math.Min(x + 0.55 * wide, 0), 0, z + dice.NextDouble(), 1.15 * deep, top + 1.4)
                );
            }
        }
    }

    static readonly Outline Crest = Outline.Loop(
        new(-0.5f, 0),
        new(0.1f, 0.42f),
        new(0.34f, 0.5f),
        new(0.3f, 0.26f),
        new(0.5f, 0),
        new(0, -0.3f)
    );
}
