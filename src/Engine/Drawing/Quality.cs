namespace Vimra.Engine;

/// <summary>
/// How much work the graphics chip gets. In real time <see cref="Watch"/> lowers the quality step by step while frames take too
/// long.
/// </summary>
public static class Quality
{
    /// <summary>Pixels of the 3D picture for one on the screen, each way: the player's choice.</summary>
    public static float RenderScale { get; set; } = 1;

    /// <summary>Whether bright lights glow, where the step allows it: the player's choice.</summary>
    public static bool Glows { get; set; } = true;

    /// <summary>Whether blasts and engines light up the air around them: the player's choice.</summary>
    public static bool Lights { get; set; } = true;

    /// <summary>Whether ships cast shadows: the player's choice.</summary>
    public static bool Shadows { get; set; } = true;

    /// <summary>How many times the pictures on models are halved, to measure what they cost.</summary>
    public static int HalvedPictures { get; set; }

    /// <summary>0 is the best picture; each step further is cheaper.</summary>
    public static int Step
    {
        get => step;
        set => step = Math.Clamp(value, 0, steps.Length - 1);
    }

    /// <summary>
    /// Takes the seconds of the last frame. The first frames of a scene don't count, because they bring in what is new.
    /// </summary>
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
        // On a slow screen a third more than its own pace is still no fault of the chip.
        float most = MathF.Max(Gpu.IsSoftware ? TooSlowInSoftware : TooSlow, 4 / 3f / screenRate);
        if (sum / count > most && step < steps.Length - 1)
        {
            step++;
            settling = Patience;
        }
        (sum, count) = (0, 0);
    }

    /// <summary>Samples for each pixel, for smooth edges; 0 for one without.</summary>
    internal static int Samples => Math.Min(steps[step].Samples, Gpu.MostSamples);

    /// <summary>Whether wings cast shadows on hulls too.</summary>
    internal static bool ShadesHulls => Shadows && Samples > 0;

    /// <summary>Pixels of the 3D picture for one on the screen, each way.</summary>
    internal static float Scale => MathF.Max(RenderScale * steps[step].Scale, MathF.Min(RenderScale, Coarsest));

    /// <summary>A floor's reflection is drawn once in this many frames.</summary>
    internal static int MirrorEvery => steps[step].MirrorEvery;

    /// <summary>Whether bright lights glow.</summary>
    internal static bool HasBloom => Glows && steps[step].HasBloom;

    // The best step without a graphics chip.
    const int BestInSoftware = 2;

    // Bytes of models' pictures that a frame may upload.
    const int UploadsAFrame = 4 << 20;

    // The number of frames whose mean decides, and of those that are left out after a step.
    const int Patience = 30;

    // Seconds. If frames take longer on average, the next step is taken.
    const float TooSlow = 1 / 45f;

    // Without a graphics chip the look of the game counts more than smooth motion.
    const float TooSlowInSoftware = 1 / 24f;

    // The scale below which stars look like bullets.
    const float Coarsest = 0.4f;

    /// <summary>What a step does. The members of <see cref="Quality"/> with the same names tell what each value means.</summary>
    readonly record struct Effort(int Samples, int MirrorEvery, float Scale, bool HasBloom = true);

    static readonly Effort[] steps =
    [
        new(Samples: 4, MirrorEvery: 1, Scale: 1),
        new(Samples: 2, MirrorEvery: 1, Scale: 1),
        new(Samples: 0, MirrorEvery: 2, Scale: 1),
        new(Samples: 0, MirrorEvery: 2, Scale: 0.8f),
        new(Samples: 0, MirrorEvery: 3, Scale: 0.65f),
        new(Samples: 0, MirrorEvery: 4, Scale: 0.5f, HasBloom: false),
    ];

    static int step;

    // The best step that this machine may have.
    static int best;

    // Frames that don't count yet.
    static int settling = Patience;

    // The seconds of the frames that count.
    static float sum;

    // The number of these frames.
    static int count;

    static Quality() =>
        Scenes.Loaded += static _ =>
        {
            // A new scene may be lighter.
            step = Math.Max(best, step - 1);
            (settling, sum, count) = (Patience * 2, 0, 0);
        };
}
