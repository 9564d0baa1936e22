using System.Numerics;

namespace Vimra.Engine;

/// <summary>An explosion as a function of its age: nothing to store, and the same every time for the same seed.</summary>
public static class Explosion
{
    public const float Seconds = 2.4f;

    /// <param name="size">The radius of what bursts.</param>
    /// <param name="layer">The layer whose cameras see it.</param>
    public static void Draw(Vector3 middle, float size, float age, int seed, int layer = 0)
    {
        if (age is < 0 or > Seconds)
            return;
        var dice = new Dice(seed);
        Flash(middle, size, age, layer);
        for (int i = 0; i < 8; i++)
            Puff(ref dice, middle, size, age, SparkKind.Smoke, 0.25f, 2.1f, layer);
        for (int i = 0; i < 12; i++)
            Puff(ref dice, middle, size, age, SparkKind.Fire, 0.02f * i, 1.1f, layer);
        for (int i = 0; i < 26; i++)
            Splinter(ref dice, middle, size, age, layer);
        if (age < 0.5f)
            Sparks.Add(
                new Spark
                {
                    Middle = middle,
                    Width = size * (1 + 7 * MathF.Sqrt(age)),
                    Age = age / 0.5f,
                    Light = new Vector3(1.0f, 0.5f, 0.25f) * 0.45f,
                    Kind = SparkKind.Ring,
                },
                layer
            );
    }

    static void Flash(Vector3 middle, float size, float age, int layer)
    {
        float strength = MathF.Exp(-age * 9);
        if (strength < 0.01f)
            return;
        Sparks.Glow(middle, size * 5, new Vector3(2.2f, 1.1f, 0.5f) * strength, layer);
        Sparks.Flare(middle, size * 7, new Vector3(3, 2, 1.2f) * strength * strength, layer: layer);
    }

    static void Puff(
        ref Dice dice,
        Vector3 middle,
        float size,
        float age,
        SparkKind kind,
        float delay,
        float life,
        int layer
    )
    {
        var way = dice.Direction() * dice.Next();
        float turn = dice.Next() * MathF.Tau,
            grow = 0.55f + 0.5f * dice.Next(),
            t = (age - delay) / (life * (0.7f + 0.5f * dice.Next()));
        if (t is < 0 or > 1)
            return;
        float spread = 1 - MathF.Exp(-3.5f * t),
            heat = 1.15f - 0.75f * way.Length();
        bool burns = kind == SparkKind.Fire;
        Sparks.Add(
            new Spark
            {
                Middle = middle + way * size * (0.35f + 1.5f * spread),
                Width = size * grow * (0.7f + 1.3f * spread),
                Age = t,
                Turn = turn + t * 0.6f,
                Seed = turn * 3.7f,
                Light = burns ? new Vector3(heat) : new Vector3(0.055f, 0.045f, 0.05f),
                Cover = burns ? 0.85f : 0.7f,
                Kind = kind,
            },
            layer
        );
    }

    static void Splinter(ref Dice dice, Vector3 middle, float size, float age, int layer)
    {
        const float Drag = 2.6f;
        var way = dice.Direction();
        float speed = size * (5 + 12 * dice.Next()),
            life = 0.4f + 0.8f * dice.Next(),
            t = age / life;
        if (t > 1)
            return;
        float travelled = speed * (1 - MathF.Exp(-Drag * age)) / Drag,
            now = speed * MathF.Exp(-Drag * age);
        Sparks.Bolt(
            middle + way * travelled,
            way,
            MathF.Max(now * 0.09f, size * 0.08f),
            size * 0.06f,
            new Vector3(3.2f, 1.5f, 0.5f) * (1 - t),
            layer
        );
    }
}
