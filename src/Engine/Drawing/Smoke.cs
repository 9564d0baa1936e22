using System.Numerics;

namespace Vimra.Engine;

/// <summary>The smoke of a damaged ship: thin at first, then more of it, then with fire.</summary>
public static class Smoke
{
    const float Life = 1.1f;

    /// <param name="away">The direction in which the smoke drifts.</param>
    /// <param name="level">From 1 to 4.</param>
    public static void Draw(Vector3 from, Vector3 away, float time, int level, int layer = 0)
    {
        int puffs = 5 + 4 * level;
        for (int i = 0; i < puffs; i++)
        {
            float age = (time / Life + (float)i / puffs) % 1,
                drift = MathF.Sin(i * 2.4f);
            Sparks.Add(
                new Spark
                {
                    Middle = from + away * age * 9 + new Vector3(drift * 0.5f, 0.8f + 0.4f * drift, 0) * age,
                    Width = 0.4f + (0.9f + 0.25f * level) * age,
                    Light = new Vector3(0.05f, 0.045f, 0.055f),
                    Cover = 0.45f + 0.12f * level,
                    Age = 0.08f + 0.9f * age,
                    Seed = i * 1.7f,
                    Turn = i + age,
                    Kind = SparkKind.Smoke,
                },
                layer
            );
            if (level < 3 || age > 0.45f)
                continue;
            Sparks.Add(
                new Spark
                {
                    Middle = from + away * age * 6,
                    Width = 0.35f + 0.25f * level * (0.3f + age),
                    Light = new Vector3(0.95f),
                    Cover = 0.8f,
                    Age = 0.05f + 1.7f * age,
                    Seed = i * 2.3f,
                    Turn = i,
                    Kind = SparkKind.Fire,
                },
                layer
            );
        }
    }
}

/// <summary>A place on a damaged ship from which smoke streams back.</summary>
public sealed class Wound : Component
{
    /// <summary>From 1 to 4; 0 for none.</summary>
    public int Level;

    protected internal override void OnLateUpdate()
    {
        if (Level > 0)
            Smoke.Draw(Node.Position, -Node.Forward, (float)(Time.Now % 1000), Level, Node.Layer);
    }
}
