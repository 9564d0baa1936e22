using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Chance that repeats for the same seed and makes no garbage. All that decides a battle throws the battle's own one, so that a
/// run can be repeated; what only looks or sounds different has its own, or <see cref="Loose"/>.
/// </summary>
public struct Dice(int seed)
{
    /// <summary>What <see cref="Fresh"/> begins with, so that a test or a driven run repeats; none for players.</summary>
    public static int? Seed
    {
        get => seed;
        set
        {
            seed = value;
            Loose = From(0);
        }
    }

    /// <summary>Chance for all that looks or sounds different and decides nothing.</summary>
    public static Random Loose { get; private set; } = Random.Shared;

    /// <summary>Chance of its own for one occasion, which repeats with it where there is a seed.</summary>
    public static Random From(int occasion) => seed is { } own ? new Random(unchecked(own + occasion)) : Random.Shared;

    /// <summary>One that falls differently each time.</summary>
    public static Dice Fresh() => new(seed ?? Random.Shared.Next());

    static int? seed;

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

    public float Between(float from, float to) => from + (to - from) * Next();

    /// <summary>A whole number below the second, which is never drawn itself.</summary>
    public int Whole(int from, int below) =>
        below <= from ? from : from + Math.Min((int)(Next() * ((long)below - from)), below - from - 1);

    public Vector3 Direction()
    {
        float height = Next() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        float across = MathF.Sqrt(1 - height * height);
        return new Vector3(across * cos, height, across * sin);
    }
}
