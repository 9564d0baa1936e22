using System.Numerics;

namespace Vimra.Packer;

/// <summary>Turns patches into triangles. A coarse mesh keeps every second line and no bevels, for ships far away.</summary>
public sealed class MeshBuilder(int textureSize, bool coarse = false)
{
    /// <summary>What is built on the right appears on the left multiplied by this.</summary>
    public static readonly Vector3 LeftSide = new(-1, 1, 1);

    public List<Vector3> Positions { get; } = [];
    public List<Vector3> Normals { get; } = [];
    public List<Vector2> TexturePlaces { get; } = [];
    public List<int> Indices { get; } = [];

    public void Add(Patch patch, bool leftSide)
    {
        int first = Positions.Count;
        int[] rows = Lines(patch.BevelRows),
            columns = Lines(patch.BevelColumns);
        foreach (int row in rows)
        foreach (int column in columns)
            AddPoint(patch, row, column, leftSide ? LeftSide : Vector3.One);

        for (int row = 0; row < rows.Length - 1; row++)
        for (int column = 0; column < columns.Length - 1; column++)
        {
            int a = first + row * columns.Length + column,
                b = a + 1,
                c = a + columns.Length,
                d = c + 1;
            AddTriangle(a, c, b, leftSide);
            AddTriangle(b, c, d, leftSide);
        }
    }

    void AddPoint(Patch patch, int row, int column, Vector3 mirror)
    {
        var point = patch[row, column];
        // Where a bevel is left out, its middle stands for both of its sides.
        if (coarse && column < patch.BevelColumns.Length && patch.BevelColumns[column])
            point = SurfacePoint.Between(point, patch[row, column + 1], 0.5f);
        if (coarse && row < patch.BevelRows.Length && patch.BevelRows[row])
            point = SurfacePoint.Between(point, patch[row + 1, column], 0.5f);
        var place = patch.Place;
        Positions.Add(point.Position * mirror);
        Normals.Add(point.Normal * mirror);
        TexturePlaces.Add(
            new Vector2(
                place.X + SkinAtlas.Margin + 0.5f + patch.Across[column] * place.Density,
                place.Y + SkinAtlas.Margin + 0.5f + patch.Down[row] * place.Density
            ) / textureSize
        );
    }

    // Fronts are counter-clockwise on screen in the game's left-handed world. Collapsed triangles are left out.
    void AddTriangle(int a, int b, int c, bool leftSide)
    {
        var area = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
        if (area.LengthSquared() > 1e-13f)
            Indices.AddRange(leftSide ? [a, c, b] : [a, b, c]);
    }

    // The rows or columns that the mesh has, from those of the patch.
    int[] Lines(bool[] bevels)
    {
        if (!coarse)
            return [.. Enumerable.Range(0, bevels.Length + 1)];
        var kept = new List<int> { 0 };
        for (int i = 1; i < bevels.Length; i++)
        {
            bool behindBevel = bevels[i - 1],
                beforeBevel = bevels[i];
            if (!behindBevel && (beforeBevel || i - kept[^1] >= 2))
                kept.Add(i);
        }
        kept.Add(bevels.Length);
        return [.. kept];
    }

    /// <summary>All triangles that a patch shows, on both sides, for baking shade.</summary>
    public static IEnumerable<Bvh.Triangle> Triangles(Patch patch)
    {
        for (int row = 0; row < patch.Rows - 1; row++)
        for (int column = 0; column < patch.Columns - 1; column++)
        {
            bool lit = patch.CoatOf(row, column) == Coat.Glow;
            Vector3 a = patch[row, column].Position,
                b = patch[row, column + 1].Position,
                c = patch[row + 1, column].Position,
                d = patch[row + 1, column + 1].Position;
            foreach (var side in (Vector3[])(patch.Mirrored ? [Vector3.One, LeftSide] : [Vector3.One]))
            {
                yield return new(a * side, c * side, b * side, lit);
                yield return new(b * side, c * side, d * side, lit);
            }
        }
    }
}
