using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A raised piece that follows the surface below it: armour, hatches, canopies, machinery. Places on it run
/// from 0 to 1 across and along.
/// </summary>
public sealed class Plate
{
    /// <summary>The height above the surface, in metres.</summary>
    public required float Lift { get; init; }

    /// <summary>How much of each end the corners cut off, 0 to 0.5.</summary>
    public float Cut { get; init; }

    /// <summary>Extra height in the middle in metres, for canopies and blisters; 0 for a flat plate.</summary>
    public float Dome { get; init; }

    /// <summary>Where along the plate the dome is highest; nearer to 0 makes a steeper front.</summary>
    public float Crown { get; init; } = 0.5f;

    /// <summary>Whether the plate's first side lies in the middle of the ship, where its other half continues.</summary>
    public bool JoinsFirst { get; init; }

    /// <summary>Whether the plate's last side lies in the middle of the ship.</summary>
    public bool JoinsLast { get; init; }

    /// <summary>The number of faces across the top.</summary>
    public int Across { get; init; } = 2;

    /// <summary>The number of faces along the top.</summary>
    public int Along { get; init; } = 2;

    /// <summary>The width of the bevel around the top, in metres.</summary>
    public float Bevel { get; init; } = 0.02f;

    // The height of a line of the plate, from the lowest up. Where two lines cross, the lower one counts.
    enum Rim
    {
        // Below the surface, so that no gap shows.
        Sunk,

        // The outer edge of the bevel.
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

    // The distance at which a neighbouring place is asked for a slope, as a share of the plate.
    const float Step = 0.02f;

    SurfacePoint Point(Func<float, float, SurfacePoint> surface, float across, float along, Rim columnRim, Rim rowRim)
    {
        float place = BetweenCuts(across, along);
        var below = surface(place, along);
        var rim = columnRim < rowRim ? columnRim : rowRim;
        if (rim == Rim.Top)
            return Dome == 0 ? below with { Position = below.Above(Lift) } : OnDome(surface, place, along);

        // The normals of the rim lean outwards, away from the plate's own sides.
        var outward = Vector3.Zero;
        if (columnRim != Rim.Top)
            outward += Away(below, surface(across < 0.5f ? place + Step : place - Step, along));
        if (rowRim != Rim.Top)
            outward += Away(below, surface(place, along < 0.5f ? along + Step : along - Step));
        float height = rim == Rim.Sunk ? -0.5f * Lift - Bevel : Lift - Bevel;
        return new(below.Above(height), Vector3.Normalize(outward + 0.25f * below.Normal));
    }

    // The place across the surface. The cut corners make both ends narrower, but not at a side that joins the other half.
    float BetweenCuts(float across, float along)
    {
        float shrink = Cut > 0 ? 0.5f * Cut * MathF.Max(0, 1 - MathF.Min(along, 1 - along) / Cut) : 0;
        return float.Lerp(JoinsFirst ? 0 : shrink, JoinsLast ? 1 : 1 - shrink, across);
    }

    // A dome's normal comes from its own slope.
    SurfacePoint OnDome(Func<float, float, SurfacePoint> surface, float across, float along)
    {
        var around = At(across + Step, along) - At(across - Step, along);
        var back = At(across, along + Step) - At(across, along - Step);
        return new(At(across, along), Vector3.Normalize(Vector3.Cross(around, back)));

        Vector3 At(float x, float y) =>
            surface(Math.Clamp(x, 0, 1), Math.Clamp(y, 0, 1)).Above(Lift + Dome * Bulge(x, y));
    }

    // The share of the dome's height at a place. A dome that joins its other half is highest at the first side.
    float Bulge(float across, float along)
    {
        float side = JoinsFirst ? MathF.Cos(across * MathF.PI / 2) : MathF.Sin(Math.Clamp(across, 0, 1) * MathF.PI);
        along = Math.Clamp(along, 0, 1);
        float rise = along < Crown ? along / Crown : (1 - along) / (1 - Crown);
        return MathF.Sqrt(MathF.Max(0, side)) * MathF.Sin(rise * MathF.PI / 2);
    }

    static Vector3 Away(SurfacePoint edge, SurfacePoint inner) =>
        Vector3.Normalize(edge.Position - inner.Position + new Vector3(1e-6f));

    // The lines of the grid in one direction, as shares of the plate. The bevel and the cut are shares, too.
    static List<(float At, Rim Rim)> Lines(int count, float bevel, float cut, bool joinsFirst, bool joinsLast)
    {
        var lines = new List<(float, Rim)>();
        bevel = MathF.Min(bevel, 0.15f);
        float margin = MathF.Max(cut, bevel);
        if (!joinsFirst)
            lines.AddRange([(0, Rim.Sunk), (0, Rim.Edge), (bevel, Rim.Top)]);
        else
            lines.Add((0, Rim.Top));
        if (cut > bevel)
            lines.Add((cut, Rim.Top));
        for (int i = 1; i < count; i++)
            lines.Add((float.Lerp(margin, 1 - margin, (float)i / count), Rim.Top));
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
