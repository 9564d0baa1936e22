using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Random numbers that repeat for the same seed and leave no garbage. All that decides a battle uses the battle's own dice, so
/// that a run can be repeated. Things that only look or sound different have dice of their own, or <see cref="Cosmetic"/>.
/// </summary>
public struct Dice(int seed)
{
    /// <summary>
    /// Set by tests and driven runs, so that all random numbers repeat; null for players, whose games differ each time.
    /// </summary>
    public static int? Seed
    {
        get;
        set
        {
            field = value;
            Cosmetic = RandomFor(0);
        }
    }

    /// <summary>Random numbers for things that only look or sound different and decide nothing.</summary>
    public static Random Cosmetic { get; private set; } = Random.Shared;

    /// <summary>Random numbers for one occasion. With a <see cref="Seed"/> they repeat for the same occasion.</summary>
    public static Random RandomFor(int occasion) =>
        Seed is { } own ? new Random(unchecked(own + occasion)) : Random.Shared;

    /// <summary>
    /// Dice without a seed of their own: they fall differently each time, unless there is a <see cref="Seed"/>.
    /// </summary>
    public static Dice Unseeded() => new(Seed ?? Random.Shared.Next());

    // Neighbouring seeds are spread far apart, or their first numbers would be alike. From 0 the state would never change.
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

    /// <summary>
    /// A whole number of at least <paramref name="from"/> and less than <paramref name="below"/>; the first if there is none.
    /// </summary>
    public int Whole(int from, int below) =>
        below <= from ? from : from + Math.Min((int)(Next() * ((long)below - from)), below - from - 1);

    /// <summary>A direction of length 1; all directions are equally likely.</summary>
    public Vector3 Direction()
    {
        float height = Next() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        float across = MathF.Sqrt(1 - height * height);
        return new Vector3(across * cos, height, across * sin);
    }
}
