namespace Vimra.Engine;

/// <summary>
/// How much the graphics chip is asked to do. A real-time run that tells its frame times with <see cref="Watch"/> gives up fine
/// points, step by step, while frames take too long.
/// </summary>
public static class Quality
{
    /// <summary>Pixels of the 3D picture for one on the screen, each way: the player's choice.</summary>
    public static float RenderScale { get; set; } = 1;

    /// <summary>Lights shine over their edges, where the step allows it: the player's choice.</summary>
    public static bool Glows { get; set; } = true;

    /// <summary>Ships cast shadows: the player's choice.</summary>
    public static bool Shadows { get; set; } = true;

    /// <summary>How many times the pictures on models are halved, for whoever wants to see what they cost.</summary>
    public static int HalvedPictures { get; set; }

    /// <summary>0 is the best picture; each step further is cheaper.</summary>
    public static int Step
    {
        get => step;
        set => step = Math.Clamp(value, 0, steps.Length - 1);
    }

    /// <summary>Tells how long the last frame took. The first frames of a scene do not count: they bring in what is new.</summary>
    /// <param name="screenRate">Pictures a second that the screen shows: no frame is shorter than one of them.</param>
    public static void Watch(float seconds, float screenRate)
    {
        ModelTexture.Budget = UploadsAFrame;
        if (Gpu.IsSoftware && best < BestInSoftware)
            step = best = BestInSoftware;
        if (--settling > 0)
            return;
        // A machine that slept was not slow.
        sum += MathF.Min(seconds, Time.LongestFrame);
        if (++count < Patience)
            return;
        float most = MathF.Max(Gpu.IsSoftware ? TooSlowInSoftware : TooSlow, 4 / 3f / screenRate);
        if (sum / count > most && step < steps.Length - 1)
        {
            step++;
            settling = Patience;
        }
        (sum, count) = (0, 0);
    }

    /// <summary>Samples a pixel for smooth edges.</summary>
    internal static int Samples => Math.Min(steps[step].Samples, Gpu.MostSamples);

    /// <summary>Wings cast shadows on hulls too.</summary>
    internal static bool ShadesHulls => Shadows && Samples > 0;

    internal static float Scale => RenderScale * steps[step].Scale;

    /// <summary>In how many frames a polished floor is drawn once.</summary>
    internal static int MirrorEvery => steps[step].MirrorEvery;

    internal static bool HasBloom => Glows && steps[step].HasBloom;

    const int BestInSoftware = 2;
    const int UploadsAFrame = 4 << 20;
    const int Patience = 30;
    const float TooSlow = 1 / 45f;

    // Nobody expects a smooth game there, but one that looks like itself.
    const float TooSlowInSoftware = 1 / 24f;

    readonly record struct Effort(int Samples, int MirrorEvery, float Scale, bool HasBloom = true);

    static readonly Effort[] steps =
    [
        new(4, 1, 1),
        new(2, 1, 1),
        new(0, 2, 1),
        new(0, 2, 0.8f),
        new(0, 3, 0.65f),
        new(0, 4, 0.5f, HasBloom: false),
    ];

    static int step;
    static int best;
    static int settling = Patience;
    static float sum;
    static int count;

    static Quality() =>
        Scenes.Loaded += static _ =>
        {
            // A new scene may be lighter.
            step = Math.Max(best, step - 1);
            (settling, sum, count) = (Patience * 2, 0, 0);
        };
}
