using System.Numerics;

namespace Vimra.Packer;

/// <summary>A patch seen as a grid of texels: which place of the surface lies under each of them.</summary>
public sealed class TexelGrid
{
    /// <summary>
    /// The surface under a texel. X and Y are metres on the grid; the scales turn them into metres on the surface. The distance to
    /// the nearest bevel is metres on the surface, too.
    /// </summary>
    public readonly record struct Spot(
        SurfacePoint Point,
        Coat Coat,
        float X,
        float Y,
        float ScaleX,
        float ScaleY,
        float ToBevel
    );

    readonly Patch patch;
    readonly Line[] columns;
    readonly Line[] rows;

    // A column or row of texels: the column or row of the patch that it lies in, how far in it, and the metres from the patch's
    // beginning and to the nearest bevel.
    readonly record struct Line(int Cell, float Fraction, float Metres, float ToBevel);

    public int Width => columns.Length;
    public int Height => rows.Length;

    /// <summary>The width of a texel, in metres.</summary>
    public float Texel { get; }

    public TexelGrid(Patch patch)
    {
        this.patch = patch;
        Texel = 1 / patch.Place.Density;
        columns = Lines(patch.Across, patch.BevelColumns, patch.Place.Width);
        rows = Lines(patch.Down, patch.BevelRows, patch.Place.Height);
    }

    public Spot At(int x, int y)
    {
        var (column, row) = (columns[x], rows[y]);
        SurfacePoint a = patch[row.Cell, column.Cell],
            b = patch[row.Cell, column.Cell + 1],
            c = patch[row.Cell + 1, column.Cell],
            d = patch[row.Cell + 1, column.Cell + 1];
        var point = SurfacePoint.Between(
            SurfacePoint.Between(a, b, column.Fraction),
            SurfacePoint.Between(c, d, column.Fraction),
            row.Fraction
        ) with
        {
            Position = OnTriangles(a, b, c, d, column.Fraction, row.Fraction),
        };
        var width = Vector3.Lerp(b.Position - a.Position, d.Position - c.Position, row.Fraction).Length();
        var height = Vector3.Lerp(c.Position - a.Position, d.Position - b.Position, column.Fraction).Length();
        float scaleX = width / MathF.Max(1e-5f, patch.Across[column.Cell + 1] - patch.Across[column.Cell]),
            scaleY = height / MathF.Max(1e-5f, patch.Down[row.Cell + 1] - patch.Down[row.Cell]);
        return new(
            point,
            patch.CoatOf(row.Cell, column.Cell),
            column.Metres,
            row.Metres,
            scaleX,
            scaleY,
            MathF.Min(column.ToBevel * scaleX, row.ToBevel * scaleY)
        );
    }

    // The mesh cuts each face from b to c. A twisted face is not flat, and a place just below the mesh would
    // lie in the dark.
    static Vector3 OnTriangles(SurfacePoint a, SurfacePoint b, SurfacePoint c, SurfacePoint d, float x, float y) =>
        x + y < 1
            ? a.Position + x * (b.Position - a.Position) + y * (c.Position - a.Position)
            : d.Position + (1 - x) * (c.Position - d.Position) + (1 - y) * (b.Position - d.Position);

    // Metres to the nearest bevel of a patch that has none.
    const float NoBevel = 100;

    Line[] Lines(float[] metres, bool[] bevels, int texels)
    {
        var lines = new Line[texels];
        for (int i = 0; i < texels; i++)
        {
            float at = Math.Clamp((i - SkinAtlas.Margin) * Texel, 0, metres[^1]);
            int cell = 0;
            while (cell < metres.Length - 2 && metres[cell + 1] < at)
                cell++;
            float toBevel = NoBevel;
            for (int k = 0; k < bevels.Length; k++)
                if (bevels[k])
                    toBevel = MathF.Min(toBevel, MathF.Abs((metres[k] + metres[k + 1]) / 2 - at));
            float size = MathF.Max(1e-6f, metres[cell + 1] - metres[cell]);
            lines[i] = new(cell, Math.Clamp((at - metres[cell]) / size, 0, 1), at, toBevel);
        }
        return lines;
    }
}
