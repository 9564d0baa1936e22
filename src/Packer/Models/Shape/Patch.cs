using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A grid of surface points: the only kind of surface the generator knows. A grid unrolls into a rectangle of
/// the ship's texture, measured in metres, so panel lines and paint can be drawn on it like on paper.
/// </summary>
public sealed class Patch
{
    public int Rows { get; }
    public int Columns { get; }
    public Coat Coat { get; }

    /// <summary>The distance from the first row to each one, in metres.</summary>
    public float[] Down { get; }

    /// <summary>The distance from the first column to each one, in metres.</summary>
    public float[] Across { get; }

    /// <summary>Whether the strip between each row and the next one is a bevel.</summary>
    public bool[] BevelRows { get; }

    /// <summary>Whether the strip between each column and the next one is a bevel.</summary>
    public bool[] BevelColumns { get; }

    /// <summary>
    /// Whether the patch is drawn a second time on the other side of the ship, with the same part of the texture.
    /// </summary>
    public bool Mirrored { get; set; }

    /// <summary>The patch's place in the texture, once <see cref="SkinAtlas"/> has found it.</summary>
    public SkinPlace Place { get; set; }

    readonly SurfacePoint[] points;
    readonly Coat[] rowCoats;
    readonly Coat[] columnCoats;

    public SurfacePoint this[int row, int column] => points[row * Columns + column];

    public IEnumerable<Vector3> Points => points.Select(p => p.Position);

    /// <param name="rowStrips">The strips between the rows, one fewer than those. Coats of columns go before those of rows.</param>
    /// <param name="columnStrips">The strips between the columns.</param>
    /// <param name="coat">The coat of faces that get none from their strips.</param>
    public Patch(
        IReadOnlyList<SurfacePoint[]> rows,
        IReadOnlyList<(Coat Coat, bool Bevel)> rowStrips,
        IReadOnlyList<(Coat Coat, bool Bevel)> columnStrips,
        Coat coat
    )
    {
        Rows = rows.Count;
        Columns = rows[0].Length;
        Coat = coat;
        points = [.. rows.SelectMany(row => row)];
        BevelRows = [.. rowStrips.Select(s => s.Bevel)];
        BevelColumns = [.. columnStrips.Select(s => s.Bevel)];
        rowCoats = [.. rowStrips.Select(s => s.Coat)];
        columnCoats = [.. columnStrips.Select(s => s.Coat)];
        Down = Measure(Rows, Columns, (row, column) => this[row, column].Position);
        Across = Measure(Columns, Rows, (column, row) => this[row, column].Position);
    }

    /// <summary>The coat of the face between this row and column and the next ones.</summary>
    public Coat CoatOf(int row, int column) =>
        columnCoats[column] != Coat.Same ? columnCoats[column]
        : rowCoats[row] != Coat.Same ? rowCoats[row]
        : Coat;

    // Wide places count for more than narrow ones, so that the broad root of a wing keeps its share of the texture.
    static float[] Measure(int steps, int lines, Func<int, int, Vector3> at)
    {
        var distance = new float[steps];
        for (int i = 1; i < steps; i++)
        {
            float squares = 0;
            for (int line = 0; line < lines; line++)
                squares += Vector3.DistanceSquared(at(i - 1, line), at(i, line));
            distance[i] = distance[i - 1] + MathF.Sqrt(squares / lines);
        }
        return distance;
    }
}
