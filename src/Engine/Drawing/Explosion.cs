using System.Numerics;

namespace Vimra.Engine;

/// <summary>An explosion as a function of its age: nothing to store, and the same every time for the same seed.</summary>
public static class Explosion
{
    /// <summary>Seconds after which nothing is seen any more.</summary>
    public const float Seconds = 2.4f;

    const int SmokePuffs = 8;
    const int FirePuffs = 12;
    const int Splinters = 26;

    const float RingSeconds = 0.5f;

    // Light, which can be brighter than white.
    static readonly Vector3 glowLight = new(1.6f, 0.8f, 0.36f);
    static readonly Vector3 flareLight = new(2.1f, 1.4f, 0.85f);
    static readonly Vector3 ringLight = new(0.45f, 0.225f, 0.1125f);
    static readonly Vector3 splinterLight = new(3.2f, 1.5f, 0.5f);
    static readonly Vector3 smokeLight = new(0.055f, 0.045f, 0.05f);

    /// <summary>Draws the explosion for this frame.</summary>
    /// <param name="size">The radius of the thing that bursts.</param>
    /// <param name="age">Seconds since it began. Before and after it nothing is drawn.</param>
    /// <param name="layer">The layer whose cameras see it.</param>
    /// <param name="flash">How far its flash reaches and how bright its ring is, as a share of the usual.</param>
    public static void Draw(Vector3 middle, float size, float age, int seed, int layer = 0, float flash = 1)
    {
        if (age is < 0 or > Seconds)
            return;
        Flash(middle, size * flash, age, layer);
        // Each seed has random values of its own, as long as there are enough.
        int next = seed * (SmokePuffs + FirePuffs + Splinters);
        for (int i = 0; i < SmokePuffs; i++)
            Puff(Drawn(next++), middle, size, age, BillboardKind.Smoke, delay: 0.25f, life: 2.1f, layer);
        for (int i = 0; i < FirePuffs; i++)
            Puff(Drawn(next++), middle, size, age, BillboardKind.Fire, delay: 0.02f * i, life: 1.1f, layer);
        for (int i = 0; i < Splinters; i++)
            Splinter(Drawn(next++), middle, size, age, layer);
        if (age < RingSeconds)
            Billboards.Add(
                new Billboard
                {
                    Middle = middle,
                    HalfWidth = size * (1 + 7 * MathF.Sqrt(age)),
                    Age = age / RingSeconds,
                    Light = ringLight * flash,
                    Kind = BillboardKind.Ring,
                },
                layer
            );
    }

    static void Flash(Vector3 middle, float size, float age, int layer)
    {
        float strength = MathF.Exp(-age * 9);
        if (strength < 0.01f || !Quality.Lights)
            return;
        // No larger, so that ships beside it in a swarm stay in sight.
        Billboards.Glow(middle, size * 4, glowLight * strength, layer);
        Billboards.Flare(middle, size * 6, flareLight * strength * strength, layer: layer);
    }

    /// <summary>The random values of a puff or a splinter: its direction, and numbers from 0 to 1.</summary>
    readonly record struct Lot(Vector3 Way, float Speed, float Turn, float Size, float Life);

    // Made once, because battles show hundreds of explosions at a time.
    static readonly Lot[] lots = DrawLots();

    static Lot[] DrawLots()
    {
        var dice = new Dice(1);
        var all = new Lot[1024];
        for (int i = 0; i < all.Length; i++)
            all[i] = new Lot(dice.Direction(), dice.Next(), dice.Next(), dice.Next(), dice.Next());
        return all;
    }

    // The length of the list is a power of two, so that any number finds its place.
    static ref readonly Lot Drawn(int number) => ref lots[number & lots.Length - 1];

    /// <param name="delay">Seconds after the explosion's start.</param>
    /// <param name="life">Seconds for which a puff lasts on average.</param>
    static void Puff(
        in Lot lot,
        Vector3 middle,
        float size,
        float age,
        BillboardKind kind,
        float delay,
        float life,
        int layer
    )
    {
        float t = (age - delay) / (life * (0.7f + 0.5f * lot.Life));
        if (t is < 0 or > 1)
            return;
        float spread = 1 - MathF.Exp(-3.5f * t),
            turn = lot.Turn * MathF.Tau;
        bool burns = kind == BillboardKind.Fire;
        Billboards.Add(
            new Billboard
            {
                Middle = middle + lot.Way * lot.Speed * size * (0.35f + 1.5f * spread),
                HalfWidth = size * (0.55f + 0.5f * lot.Size) * (0.7f + 1.3f * spread),
                Age = t,
                Turn = turn + t * 0.6f,
                Seed = turn * 3.7f,
                Light = burns ? new Vector3(1.15f - 0.75f * lot.Speed) : smokeLight,
                Cover = burns ? 0.85f : 0.7f,
                Kind = kind,
            },
            layer
        );
    }

    static void Splinter(in Lot lot, Vector3 middle, float size, float age, int layer)
    {
        const float Drag = 2.6f;
        float t = age / (0.4f + 0.8f * lot.Life);
        if (t > 1)
            return;
        float slowing = MathF.Exp(-Drag * age),
            speed = size * (5 + 12 * lot.Speed);
        Billboards.Bolt(
            middle + lot.Way * speed * (1 - slowing) / Drag,
            lot.Way,
            MathF.Max(speed * slowing * 0.09f, size * 0.08f),
            size * 0.06f,
            splinterLight * (1 - t),
            layer
        );
    }
}
