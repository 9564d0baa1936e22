using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A hull at one z: half its width, its top and its belly. With a coat the form breaks there and goes on in
/// that coat.
/// </summary>
public readonly record struct Section(double Z, double HalfWidth, double Top, double Belly, Coat? Edge = null)
{
    public static implicit operator Section((double Z, double HalfWidth, double Top, double Belly) s) =>
        new(s.Z, s.HalfWidth, s.Top, s.Belly);

    public static implicit operator Section((double Z, double HalfWidth, double Top, double Belly, Coat Edge) s) =>
        new(s.Z, s.HalfWidth, s.Top, s.Belly, s.Edge);
}

public sealed partial class ShipBuilder
{
    /// <summary>
    /// A hull in the middle of the ship, from nose to tail. The columns of numbers are the ship's views: half
    /// width is what one sees from above, top and belly what one sees from the side.
    /// </summary>
    public Loft Hull(Outline outline, params ReadOnlySpan<Section> sections) =>
        Hull(outline, Coat.Hull, x: 0, y: 0, sections);

    /// <summary>A hull of another coat, moved out from the middle: pods and booms.</summary>
    public Loft Hull(Outline outline, Coat coat, double x, double y, params ReadOnlySpan<Section> sections)
    {
        var stations = new List<Station>();
        foreach (var s in sections)
            stations.Add(
                new(
                    new((float)x, (float)(y + s.Belly), (float)s.Z),
                    new((float)s.HalfWidth, 0, 0),
                    new(0, (float)(s.Top - s.Belly), 0),
                    s.Edge
                )
            );
        Close(stations, new(0, 0.5f));
        var loft = new Loft(outline, stations, Bevel, -Vector3.UnitZ) { Mirrored = !outline.Closed || x > 0 };
        Add(loft, coat, steps: 3);
        return loft;
    }

    // Closes both ends with flat faces.
    static void Close(List<Station> stations, Vector2 middle)
    {
        var (first, last) = (stations[0], stations[^1]);
        stations[0] = first with { Edge = first.Edge ?? Coat.Same };
        stations[^1] = last with { Edge = last.Edge ?? Coat.Same };
        stations.Insert(0, first.Shrunk(0.01f, middle));
        stations.Add(last.Shrunk(0.01f, middle));
    }

    /// <summary>A raised plate on a hull, wing or arm.</summary>
    /// <param name="along">
    /// Its two ends, as places on the axis along which the surface runs furthest: z on a hull. The first is the one that the
    /// surface reaches first, so on a hull it is the front.
    /// </param>
    /// <param name="around">
    /// Its two sides, as shares of the way from spine to keel, or from a wing's trailing edge over the top to the leading edge
    /// (0.5) and back below.
    /// </param>
    /// <param name="lift">The height above the surface, in metres.</param>
    /// <param name="cut">The share of its length, from 0 to 0.5, that the cut corners take at each end.</param>
    /// <param name="taper">The share of its width that it has lost at its second end.</param>
    public void Armour(
        Loft surface,
        (double From, double To) along,
        (double From, double To) around,
        double lift = 0.06,
        Coat coat = Coat.Hull,
        double cut = 0.12,
        double taper = 0
    )
    {
        var region = Region(surface, along, around, taper);
        float width = Vector3.Distance(region(0, 0.5f).Position, region(1, 0.5f).Position),
            length = Vector3.Distance(region(0.5f, 0).Position, region(0.5f, 1).Position);
        var plate = new Plate
        {
            Lift = (float)lift,
            Cut = (float)cut,
            Bevel = Bevel,
            Across = Math.Max(1, (int)(width / (0.6f * scale))),
            Along = Math.Max(1, (int)(length / (1.2f * scale))),
            JoinsFirst = around.From <= 0 && surface.Mirrored,
            JoinsLast = around.To >= 1 && surface.Mirrored,
        };
        Add(plate.ToPatch(region, coat), surface.Mirrored);
    }

    /// <summary>A line of light, just above the surface.</summary>
    public void Strip(Loft surface, (double From, double To) along, (double From, double To) around)
    {
        var region = Region(surface, along, around, taper: 0);
        int steps = 2 + (int)(Math.Abs(along.To - along.From) / (0.7 * scale));
        var rows = new List<SurfacePoint[]>();
        for (int i = 0; i <= steps; i++)
            rows.Add([Raised(region(0, (float)i / steps)), Raised(region(1, (float)i / steps))]);
        Add(new(rows, new (Coat, bool)[steps], [(Coat.Same, false)], Coat.Glow), surface.Mirrored);

        SurfacePoint Raised(SurfacePoint point) => point with { Position = point.Above(1.2f * Bevel) };
    }

    /// <summary>A glass canopy on the spine. Width is its share of the way from spine to keel.</summary>
    public void Canopy(Loft hull, (double From, double To) along, double width, double height, double crown = 0.4)
    {
        var glass = new Plate
        {
            Lift = 0.01f,
            Dome = (float)height,
            Crown = (float)crown,
            Cut = 0.3f,
            Bevel = Bevel,
            Across = 4,
            Along = 6,
            JoinsFirst = true,
        };
        Add(glass.ToPatch(Region(hull, along, (0, width), taper: 0), Coat.Glass), mirrored: true);
    }

    /// <summary>Rows of small boxes in bare metal, two in a row, for places where the skin is open.</summary>
    /// <param name="height">The height of the highest possible box, in metres.</param>
    public void Machinery(
        Loft hull,
        (double From, double To) along,
        (double From, double To) around,
        int rows,
        double height = 0.12
    )
    {
        for (int i = 0; i < rows; i++)
        {
            var row = (
                double.Lerp(along.From, along.To, (i + 0.1) / rows),
                double.Lerp(along.From, along.To, (i + 0.9) / rows)
            );
            double middle = double.Lerp(around.From, around.To, 0.3 + 0.4 * random.NextDouble());
            Armour(hull, row, (around.From, middle - 0.01), Height(), Coat.Metal, cut: 0);
            Armour(hull, row, (middle + 0.01, around.To), Height(), Coat.Metal, cut: 0);
        }

        double Height() => height * (0.3 + 0.7 * random.NextDouble());
    }

    // Part of a surface, addressed by two shares from 0 to 1: across it and along it.
    static Func<float, float, SurfacePoint> Region(
        Loft surface,
        (double From, double To) along,
        (double From, double To) around,
        double taper
    ) =>
        (x, y) =>
        {
            double narrowing = taper * (around.To - around.From) * y,
                // A plate that reaches the keel goes on beyond it, so that side stays straight.
                last = around.To >= 1 ? 1 : around.To - narrowing;
            float station = surface.StationAt((float)double.Lerp(along.From, along.To, y));
            return surface.At(station, (float)double.Lerp(around.From, last, x));
        };
}
