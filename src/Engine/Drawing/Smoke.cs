using System.Numerics;

namespace Vimra.Engine;

/// <summary>The smoke of a damaged ship: thin at first, then more of it, then with fire.</summary>
public static class Smoke
{
    // Seconds for which a puff drifts before it begins anew.
    const float Life = 1.1f;

    // The share of its life for which a puff is drawn. Then it is at its largest, and hardly seen.
    const float Seen = 0.8f;

    // The first level with fire in the smoke.
    const int Burning = 3;

    // Metres. Around the largest ships the smoke would else fill the picture.
    const float LargestSize = 35;

    // Light, which can be brighter than white.
    static readonly Vector3 fireInSmokeLight = new(1.4f, 0.5f, 0.12f);
    static readonly Vector3 glowLight = new(0.8f, 0.3f, 0.08f);

    /// <param name="away">The direction in which the smoke drifts.</param>
    /// <param name="hull">The length of the ship from corner to corner.</param>
    /// <param name="time">Seconds that run on. The puffs repeat, so any start will do.</param>
    /// <param name="level">From 1 to 4.</param>
    public static void Draw(Vector3 from, Vector3 away, float hull, float time, int level, int layer = 0)
    {
        float size = MathF.Min(hull * 0.25f, LargestSize);
        // The smoke of an enemy drifts away from the player: it has to rise, or the ship would hide it.
        var way = away * 3.5f + new Vector3(0, 1.65f + 0.85f * away.Z, 0);
        // Large clouds take long to draw.
        bool isSimple = Quality.Step > 1;
        int puffs = (2 + level) * (isSimple ? 1 : 2);
        for (int i = 0; i < puffs; i++)
        {
            float age = (time / Life + (float)i / puffs) % 1,
                drift = MathF.Sin(i * 2.4f),
                fire = level < Burning ? 0 : MathF.Pow(MathF.Max(0, 1 - 2.5f * age), 2);
            if (age > Seen)
                continue;
            Billboards.Add(
                new Billboard
                {
                    Middle = from + (way + new Vector3(0.3f, 0.2f, 0) * drift) * size * age,
                    HalfWidth = size * (0.25f + (0.5f + 0.1f * level) * age),
                    Light = new Vector3(0.6f - 0.08f * level) + fire * fireInSmokeLight,
                    Cover = (0.5f + 0.09f * level) * MathF.Min(1, 6 * (Seen - age)),
                    Age = age,
                    Seed = i * 1.7f,
                    Turn = i + age,
                    Kind = BillboardKind.Smoke,
                },
                layer
            );
            if (level < Burning || age > 0.45f)
                continue;
            Billboards.Add(
                new Billboard
                {
                    Middle = from + away * size * age * 2,
                    HalfWidth = size * (0.1f + 0.2f * level * age),
                    Light = new Vector3(0.95f),
                    Cover = 0.8f,
                    Age = 0.05f + 2.1f * age,
                    Seed = i * 2.3f,
                    Turn = i,
                    Kind = BillboardKind.Fire,
                },
                layer
            );
        }
        if (level >= Burning && Quality.Lights && !isSimple)
            Billboards.Glow(from, size * 0.25f * level, glowLight, layer);
    }
}

/// <summary>A place on a damaged ship from which smoke streams back.</summary>
public sealed class Wound : Component
{
    /// <summary>From 1 to 4; 0 for none.</summary>
    public int Level;

    protected internal override void OnLateUpdate()
    {
        if (Level == 0)
            return;
        look ??= Node.GetAbove<ModelLook>();
        float hull = look is null ? 1 : (look.Model.Max - look.Model.Min).Length(),
            time = Shaders.WrapTime(Time.Now);
        Smoke.Draw(Node.Position, -Node.Forward, hull * Node.Scale.X, time, Level, Node.Layer);
    }

    // The model that is damaged, whose size gives that of the smoke.
    ModelLook? look;
}
