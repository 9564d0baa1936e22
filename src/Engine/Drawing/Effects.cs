/*
 * Computes the light, smoke and fire of ships anew for each picture and hands it to Sparks. No
 * particle is stored: its place, size and light follow from the time or age, its index and, for
 * explosions, a seed. Jet and Wound draw from OnLateUpdate at their own nodes, while EngineFlames
 * only finds the jets below it and writes thrust into them. Explosion.Draw has to be called for
 * each picture with the present age and an unchanged seed, from which Dice deals the same numbers
 * again.
 */
using System.Numerics;

namespace Vimra.Engine;

/// <summary>Chance that repeats for the same seed and makes no garbage.</summary>
public struct Dice(int seed)
{
    /// <summary>
    /// Changes with each number dealt, so a copy of the struct would deal the same numbers again;
    /// hand it on by ref.
    /// </summary>
    uint state = (uint)seed * 2654435761 + 12345;

    /// <summary>From 0 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        // The low 24 bits fit a float exactly, so the result can be 0 but stays below 1.
        return (state & 0xffffff) / (float)0x1000000;
    }

    public float Between(float from, float to) => from + (to - from) * Next();

    /// <summary>
    /// Equal steps of height cut equal areas from a sphere, so an even height and an even angle
    /// favour no direction. Takes two numbers, height first; a height of 0.6 leaves 0.8 across.
    /// </summary>
    public Vector3 Direction()
    {
        float height = Next() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        float across = MathF.Sqrt(1 - height * height);
        return new Vector3(across * cos, height, across * sin);
    }
}

/// <summary>
/// The light at an engine's nozzle, whose radius is the scale of its node: a flame that points backwards, or the glow around it.
/// </summary>
[Holder]
public sealed class Jet : Component
{
    public bool IsGlow;

    /// <summary>Factors on its width, its length and its light.</summary>
    public float StartSize = 1;
    public float StartSpeed = 1;
    public float Strength = 1;

    /// <summary>Linear light; that of the model's lamps when none is set.</summary>
    public Vector3 Light;

    protected internal override void OnStarted()
    {
        // Zero stands for unset, so black can't be chosen here; without a ModelLook the light is
        // white.
        if (Light == Vector3.Zero)
            Light = GetAbove<ModelLook>()?.Model.Glow ?? Vector3.One;
    }

    protected internal override void OnLateUpdate()
    {
        if (StartSize <= 0.01f || Strength <= 0.01f || Node.Watcher is Canvas)
            return;
        ref readonly var place = ref Node.Matrix;
        Vector3 nozzle = place.Translation,
            back = -Node.Forward;
        // The length of the matrix's first row is the scale along x, whatever the rotation.
        // StartSize goes into the radius and so lengthens the flame too: radius 2 at StartSpeed 1
        // gives a length of 22.
        float radius = new Vector3(place.M11, place.M12, place.M13).Length() * StartSize;
        if (IsGlow)
            Sparks.Glow(nozzle + back * radius * 0.3f, radius * 4.2f, Light * 0.5f * Strength, Node.Layer);
        else
            Sparks.Flame(
                nozzle + back * radius * 0.1f,
                back,
                radius * 11 * StartSpeed,
                radius,
                Light * 1.6f * Strength,
                Node.Layer
            );
    }
}

/// <summary>Lights all engines of the models below.</summary>
public sealed class EngineFlames : Component
{
    /// <summary>0 is off, 1 full thrust; more for a boost.</summary>
    public float Thrust = 1;

    protected internal override void OnLateUpdate()
    {
        // The search repeats at each update until it finds a jet. From then on the list stays as
        // it is, and nodes added later are not looked for.
        if (jets.Count == 0)
            Find(Node);
        foreach (var jet in jets)
            (jet.StartSpeed, jet.Strength) = (Thrust, MathF.Min(Thrust, 1));
    }

    readonly List<Jet> jets = [];

    void Find(Node at)
    {
        if (at.Name is "throttles" or "particles")
        {
            var jet = at.Get<Jet>() ?? at.Add<Jet>();
            jet.IsGlow = at.Name == "particles";
            jets.Add(jet);
        }
        foreach (var child in at.Children)
            Find(child);
    }
}

/// <summary>What streams from a hurt ship: thin smoke at first, then more of it, then fire.</summary>
public static class Smoke
{
    const float Life = 1.1f;

    /// <param name="away">The way that it drifts.</param>
    /// <param name="level">From 1 to 4.</param>
    public static void Draw(Vector3 from, Vector3 away, float time, int level, int layer = 0)
    {
        int puffs = 5 + 4 * level;
        for (int i = 0; i < puffs; i++)
        {
            // Puffs are spread evenly over one life and begin again at its end. At level 1 there
            // are 9, so puff 3 runs a third of a life ahead of puff 0.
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
            // Fire needs level 3 or more and stays near the wound, in the first 45% of a puff's
            // way; its Age then ends at about 0.82.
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

/// <summary>A place on a hurt ship from which smoke streams back.</summary>
public sealed class Wound : Component
{
    /// <summary>From 1 to 4; 0 for none.</summary>
    public int Level;

    protected internal override void OnLateUpdate()
    {
        // The remainder is taken before the cast, because a float of a large time would move in
        // coarse steps.
        if (Level > 0)
            Smoke.Draw(Node.Position, -Node.Forward, (float)(Time.Now % 1000), Level, Node.Layer);
    }
}

/// <summary>An explosion as a function of its age: nothing to store, and the same every time for the same seed.</summary>
public static class Explosion
{
    public const float Seconds = 2.4f;

    /// <param name="size">The radius of what bursts.</param>
    public static void Draw(Vector3 middle, float size, float age, int seed)
    {
        if (age is < 0 or > Seconds)
            return;
        // One dice serves all puffs and splinters in turn, so changing the order or number of
        // these loops changes the look of every seed.
        var dice = new Dice(seed);
        Flash(middle, size, age);
        for (int i = 0; i < 8; i++)
            Puff(ref dice, middle, size, age, SparkKind.Smoke, 0.25f, 2.1f);
        for (int i = 0; i < 12; i++)
            Puff(ref dice, middle, size, age, SparkKind.Fire, 0.02f * i, 1.1f);
        for (int i = 0; i < 26; i++)
            Splinter(ref dice, middle, size, age);
        if (age < 0.5f)
            Sparks.Add(
                new Spark
                {
                    Middle = middle,
                    Width = size * (1 + 7 * MathF.Sqrt(age)),
                    Age = age / 0.5f,
                    Light = new Vector3(1.0f, 0.5f, 0.25f) * 0.45f,
                    Kind = SparkKind.Ring,
                }
            );
    }

    static void Flash(Vector3 middle, float size, float age)
    {
        float strength = MathF.Exp(-age * 9);
        // Reached after about 0.51 seconds. The flare takes the strength squared and so fades
        // twice as fast as the glow: 0.17 against 0.41 at 0.1 seconds.
        if (strength < 0.01f)
            return;
        Sparks.Glow(middle, size * 5, new Vector3(2.2f, 1.1f, 0.5f) * strength);
        Sparks.Flare(middle, size * 7, new Vector3(3, 2, 1.2f) * strength * strength);
    }

    static void Puff(ref Dice dice, Vector3 middle, float size, float age, SparkKind kind, float delay, float life)
    {
        var way = dice.Direction() * dice.Next();
        // All six numbers are taken before the return below. If a puff that isn't visible took
        // fewer, the later puffs and splinters would jump whenever one appeared or ended.
        float turn = dice.Next() * MathF.Tau,
            grow = 0.55f + 0.5f * dice.Next(),
            t = (age - delay) / (life * (0.7f + 0.5f * dice.Next()));
        if (t is < 0 or > 1)
            return;
        // Spreading is quick at first and 97% done at the end of life. Heat falls from 1.15 in the
        // middle to 0.4 for puffs that fly farthest.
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
            }
        );
    }

    static void Splinter(ref Dice dice, Vector3 middle, float size, float age)
    {
        const float Drag = 2.6f;
        var way = dice.Direction();
        float speed = size * (5 + 12 * dice.Next()),
            life = 0.4f + 0.8f * dice.Next(),
            t = age / life;
        // Leaves only after its four numbers are taken, for the same reason as in Puff.
        if (t > 1)
            return;
        // The way is the sum of a speed that decays by Drag, so it nears speed / 2.6. With size 1
        // and speed 11, at 0.4 seconds the splinter is 2.7 away, still flies at 3.9 and is drawn
        // 0.35 long.
        float travelled = speed * (1 - MathF.Exp(-Drag * age)) / Drag,
            now = speed * MathF.Exp(-Drag * age);
        Sparks.Bolt(
            middle + way * travelled,
            way,
            MathF.Max(now * 0.09f, size * 0.08f),
            size * 0.06f,
            new Vector3(3.2f, 1.5f, 0.5f) * (1 - t)
        );
    }
}
