using System.Numerics;

namespace Vimra.Game;

/// <summary>Puts two values into one float for a shader, with 12 bits each. The first stands in the lower bits.</summary>
public static class PackToFloat
{
    /// <summary>Packs values between 0 and 1.</summary>
    public static float Pack(float x, float y) => Bits(x) + Bits(y) * (Most + 1);

    public static float Pack(Vector2 vec) => Pack(vec.X, vec.Y);

    /// <summary>Packs values between -4 and 4.</summary>
    public static float Pack0To4(float x, float y) => Pack((x + 4) / 8, (y + 4) / 8);

    public static float Pack0To4(Vector2 vec) => Pack0To4(vec.X, vec.Y);

    public static Vector2 PackToVec2(float x, float y, float z, float w) => new(Pack(x, y), Pack(z, w));

    public static Vector2 PackToVec2(Vector2 xy, float z, float w) => PackToVec2(xy.X, xy.Y, z, w);

    const float Most = 4095;

    // NaN counts as 0.
    static float Bits(float value) => value > 0 ? MathF.Floor(MathF.Min(value, 1) * Most) : 0;
}
