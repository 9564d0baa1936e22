namespace Vimra.Engine;

/// <summary>The engine's clock. Within a frame nothing here changes.</summary>
public static class Time
{
    /// <summary>No frame is longer than this: many rules are made for sixty frames a second.</summary>
    public const float LongestFrame = 0.05f;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>The frame time without its small jumps.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>Seconds since the start as the player's clock has them.</summary>
    public static double RealNow { get; private set; }

    public static float RealDelta { get; private set; }

    /// <summary>How fast the game's seconds pass. A new value counts from the next frame.</summary>
    public static float Scale { get; set; } = 1;

    public static long Frame { get; private set; }

    /// <summary>The date and the time of day. Once set, they go on with the frames instead of the machine's clock, so that a run repeats.</summary>
    public static DateTime Utc
    {
        get => ownUtc ?? DateTime.UtcNow;
        set => ownUtc = value;
    }

    /// <summary>The same where the player lives.</summary>
    public static DateTime Local => Utc.ToLocalTime();

    /// <summary>
    /// What long work may take of a frame before it goes on in the next one, so that pictures don't stand still. A stepped run, whose frames
    /// last as long as they need, has no limit.
    /// </summary>
    public static TimeSpan LongestWork { get; set; } = TimeSpan.MaxValue;

    /// <summary>What all goes by that has no clock of its own.</summary>
    internal static readonly IClock Scaled = new Clock(static () => Now, static () => Delta);
    internal static readonly IClock Real = new Clock(static () => RealNow, static () => RealDelta);

    internal static void Step(float seconds)
    {
        RealDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = RealDelta * Math.Max(0, Scale);
        SmoothDelta = Frame == 0 || Delta == 0 ? Delta : SmoothDelta + (Delta - SmoothDelta) * 0.2f;
        RealNow += RealDelta;
        Now += Delta;
        ownUtc += TimeSpan.FromSeconds(RealDelta);
        Frame++;
    }

    static DateTime? ownUtc;

    internal static void Reset()
    {
        Now = RealNow = Frame = 0;
        Delta = SmoothDelta = RealDelta = 0;
        Scale = 1;
    }

    sealed class Clock(Func<double> now, Func<float> delta) : IClock
    {
        public double Now => now();
        public float Delta => delta();
    }
}

/// <summary>
/// A clock of the game's own, such as a ship's: a routine can wait for its seconds, and all below a node can go by it.
/// </summary>
public interface IClock
{
    double Now { get; }

    /// <summary>Its seconds of this frame.</summary>
    float Delta { get; }
}
