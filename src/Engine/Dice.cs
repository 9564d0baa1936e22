using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Chance that repeats for the same seed and makes no garbage. All that decides a battle throws the battle's own one, so that a
/// run can be repeated; what only looks or sounds different has its own, or any other.
/// </summary>
public struct Dice(int seed)
{
    // It would stand still at 0.
    uint state = Math.Max(1, (uint)seed * 2654435761 + 12345);

    /// <summary>From 0 to below 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state & 0xffffff) / (float)0x1000000;
    }

    /// <summary>A whole number from 0 to below another; 0 when there is no choice.</summary>
    public int Next(int below) => (int)(Next() * Math.Max(0, below));

    /// <summary>A whole number from one to below another.</summary>
    public int Next(int from, int below) => from + Next(below - from);

    public float Between(float from, float to) => from + (to - from) * Next();

    public Vector3 Direction()
    {
        float height = Next() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        float across = MathF.Sqrt(1 - height * height);
        return new Vector3(across * cos, height, across * sin);
    }
}
