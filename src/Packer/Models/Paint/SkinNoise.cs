/*
 * Blends hashed values from the eight corners of a unit cell, so a result depends on the
 * coordinates alone and parallel callers share no state.
 */
using System.Numerics;

namespace Vimra.Packer;

/// <summary>Smooth random values in space, from 0 to 1, the same on every machine.</summary>
public static class SkinNoise
{
    public static float At(Vector3 p)
    {
        // A bare cast would take -0.5 to 0 and merge the two cells around zero.
        var cell = new Vector3(MathF.Floor(p.X), MathF.Floor(p.Y), MathF.Floor(p.Z));
        var f = p - cell;
        // Eases the blend to a slope of 0 at cell borders: 0.25 becomes 0.0625 * 2.5 = 0.156.
        f = f * f * (new Vector3(3) - 2 * f);
        int x = (int)cell.X,
            y = (int)cell.Y,
            z = (int)cell.Z;
        float Edge(int dy, int dz) => float.Lerp(Hash(x, y + dy, z + dz), Hash(x + 1, y + dy, z + dz), f.X);
        return float.Lerp(float.Lerp(Edge(0, 0), Edge(1, 0), f.Y), float.Lerp(Edge(0, 1), Edge(1, 1), f.Y), f.Z);
    }

    /// <summary>Three layers of detail.</summary>
    public static float Rough(Vector3 p) => 0.57f * At(p) + 0.29f * At(p * 2.1f) + 0.14f * At(p * 4.3f);

    static float Hash(int x, int y, int z)
    {
        uint h = (uint)x * 374761393 + (uint)y * 668265263 + (uint)z * 2147483647;
        h = (h ^ (h >> 13)) * 1274126177;
        return ((h ^ (h >> 16)) & 0xffffff) / (float)0xffffff;
    }
}
