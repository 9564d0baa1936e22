using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A raised piece that follows the surface below it: armour, hatches, canopies, machinery. Places on it run
/// from 0 to 1 across and along.
/// </summary>
public sealed class Plate
{
    public required float Lift { get; init; }

    /// <summary>How much of each end the corners cut off, 0 to 0.5.</summary>
    public float Cut { get; init; }

    /// <summary>Extra height in the middle, for canopies and blisters.</summary>
    public float Dome { get; init; }

    /// <summary>Where along the plate the dome is highest; nearer to 0 makes a steeper front.</summary>
    public float Crown { get; init; } = 0.5f;

    /// <summary>Whether the plate begins (or ends) on the ship's mirror plane, where its other half continues.</summary>
    public bool JoinsFirst { get; init; }
    public bool JoinsLast { get; init; }

    public int Across { get; init; } = 2;
    public int Along { get; init; } = 2;
    public float Bevel { get; init; } = 0.02f;

    enum Rim
    {
        Sunk,
        Edge,
        Top,
    }

    public Patch ToPatch(Func<float, float, SurfacePoint> surface, Coat coat)
    {
        float width = Vector3.Distance(surface(0, 0.5f).Position, surface(1, 0.5f).Position),
            length = Vector3.Distance(surface(0.5f, 0).Position, surface(0.5f, 1).Position);
        var columns = Lines(Across, Bevel / width, cut: 0, JoinsFirst, JoinsLast);
        var rows = Lines(Along, Bevel / length, Cut, joinsFirst: false, joinsLast: false);

        var grid = new List<SurfacePoint[]>();
        foreach (var (along, rowRim) in rows)
        {
            var row = new SurfacePoint[columns.Count];
            for (int i = 0; i < row.Length; i++)
                row[i] = Point(surface, columns[i].At, along, columns[i].Rim, rowRim);
            grid.Add(row);
        }
        return new(grid, Strips(rows), Strips(columns), coat);
    }

    SurfacePoint Point(Func<float, float, SurfacePoint> surface, float across, float along, Rim columnRim, Rim rowRim)
    {
        float shrink = Cut > 0 ? 0.5f * Cut * MathF.Max(0, 1 - MathF.Min(along, 1 - along) / Cut) : 0;
        float from = JoinsFirst ? 0 : shrink,
            to = JoinsLast ? 1 : 1 - shrink;
        float place = float.Lerp(from, to, across);
        var below = surface(place, along);

        var rim = (Rim)Math.Min((int)columnRim, (int)rowRim);
        float height = rim switch
        {
            Rim.Sunk => -0.5f * Lift - Bevel,
            Rim.Edge => Lift - Bevel,
            _ => Lift + Dome * Bulge(place, along),
        };
        if (rim == Rim.Top && Dome == 0)
            return below with { Position = below.Above(height) };

        const float Step = 0.02f;
        if (rim == Rim.Top)
        {
            // A dome's normal comes from its own slope.
            Vector3 At(float a, float b) =>
                surface(Math.Clamp(a, 0, 1), Math.Clamp(b, 0, 1)).Above(Lift + Dome * Bulge(a, b));
            var around = At(place + Step, along) - At(place - Step, along);
            var back = At(place, along + Step) - At(place, along - Step);
            return new(below.Above(height), Vector3.Normalize(Vector3.Cross(around, back)));
        }
        var outward = Vector3.Zero;
        if (columnRim != Rim.Top)
            outward += Away(surface(place, along), surface(across < 0.5f ? place + Step : place - Step, along));
        if (rowRim != Rim.Top)
            outward += Away(surface(place, along), surface(place, along < 0.5f ? along + Step : along - Step));
        return new(below.Above(height), Vector3.Normalize(outward + 0.25f * below.Normal));
    }

    float Bulge(float across, float along)
    {
        float side = JoinsFirst ? MathF.Cos(across * MathF.PI / 2) : MathF.Sin(Math.Clamp(across, 0, 1) * MathF.PI);
        float b = Math.Clamp(along, 0, 1);
        float run = b < Crown ? b / Crown : (1 - b) / (1 - Crown);
        return MathF.Sqrt(MathF.Max(0, side)) * MathF.Sin(run * MathF.PI / 2);
    }

    static Vector3 Away(SurfacePoint edge, SurfacePoint inner) =>
        Vector3.Normalize(edge.Position - inner.Position + new Vector3(1e-6f));

    static List<(float At, Rim Rim)> Lines(int count, float bevel, float cut, bool joinsFirst, bool joinsLast)
    {
        var lines = new List<(float, Rim)>();
        bevel = MathF.Min(bevel, 0.15f);
        if (!joinsFirst)
            lines.AddRange([(0, Rim.Sunk), (0, Rim.Edge), (bevel, Rim.Top)]);
        else
            lines.Add((0, Rim.Top));
        if (cut > bevel)
            lines.Add((cut, Rim.Top));
        for (int i = 1; i < count; i++)
            lines.Add((float.Lerp(MathF.Max(cut, bevel), 1 - MathF.Max(cut, bevel), (float)i / count), Rim.Top));
        if (cut > bevel)
            lines.Add((1 - cut, Rim.Top));
        if (!joinsLast)
            lines.AddRange([(1 - bevel, Rim.Top), (1, Rim.Edge), (1, Rim.Sunk)]);
        else
            lines.Add((1, Rim.Top));
        return lines;
    }

    static (Coat, bool Bevel)[] Strips(List<(float, Rim Rim)> lines)
    {
        var strips = new (Coat, bool)[lines.Count - 1];
        for (int i = 0; i < strips.Length; i++)
            strips[i] = (Coat.Same, (lines[i].Rim, lines[i + 1].Rim) is (Rim.Edge, Rim.Top) or (Rim.Top, Rim.Edge));
        return strips;
    }
}
