namespace Vimra.Engine;

/// <summary>The engine's clock. Only the time of day changes within a frame.</summary>
public static class Time
{
    /// <summary>The longest frame in seconds; longer ones are cut to it. Many rules are made for sixty frames a second.</summary>
    public const float LongestFrame = 0.05f;

    // Frames a second on usual screens, for which many rules are made.
    const int UsualRate = 60;

    // The share of a change of the frame time that the smooth times take over in each frame.
    const float Smoothing = 0.2f;

    // Shares of a step that are only errors of rounding.
    const float Rounding = 0.001f;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary><see cref="Delta"/> without its small jumps.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>Unscaled seconds since the start. A long frame counts as <see cref="LongestFrame"/>.</summary>
    public static double RealNow { get; private set; }

    public static float RealDelta { get; private set; }

    /// <summary>
    /// The number of steps of a sixtieth of a second that are due in this frame: one on usual screens, and none in many frames on
    /// quick ones. For rules whose outcome depends on the length of their steps.
    /// </summary>
    public static int Sixtieths { get; private set; }

    /// <summary><see cref="SmoothDelta"/> for a step of a sixtieth of a second.</summary>
    public static float SmoothSixtieth { get; private set; }

    /// <summary>The time since the last of these steps, as a share of one: -0.5 to 0.5. It is below 0 if that step came early.</summary>
    public static float SinceSixtieth { get; private set; }

    /// <summary>The factor between real and scaled time. A new value counts from the next frame.</summary>
    public static float Scale { get; set; } = 1;

    public static long Frame { get; private set; }

    /// <summary>
    /// The date and time. Once set, it advances with the frames instead of the machine's clock, so that a run can be repeated.
    /// </summary>
    public static DateTime Utc
    {
        get => ownUtc ?? DateTime.UtcNow;
        set => ownUtc = value;
    }

    /// <summary><see cref="Utc"/> in the player's time zone.</summary>
    public static DateTime Local => Utc.ToLocalTime();

    /// <summary>
    /// The time that long work may take in one frame before it goes on in the next, so that the picture doesn't freeze. Without a
    /// player, frames may take as long as they need, and there is no limit.
    /// </summary>
    public static TimeSpan LongestWork { get; set; } = TimeSpan.MaxValue;

    /// <summary>The clock of everything that has none of its own.</summary>
    internal static readonly IClock Scaled = new Clock(static () => Now, static () => Delta);

    /// <summary>The clock of what goes on while the game is paused.</summary>
    internal static readonly IClock Real = new Clock(static () => RealNow, static () => RealDelta);

    /// <summary>
    /// The time from which the next turn of something regular counts: when this one was due, not the frame in which it came. Else
    /// it would come less often on slow screens. After a long pause it is now, so that nothing has to catch up.
    /// </summary>
    public static double IntervalStart(double due, double now) => now - due < LongestFrame ? due : now;

    /// <summary>Turns the share of a way that is made in one of sixty frames a second into the share in this frame, by scaled time.</summary>
    public static float ShareOfFrame(float share) => 1 - MathF.Pow(1 - share, Delta * UsualRate);

    /// <summary>
    /// Corrects the share of a way that is made in this frame, computed as a speed times its real seconds. Each frame covers a share
    /// of what is left, so that the short frames of quick screens would together cover less than one of a sixtieth of a second.
    /// </summary>
    public static float CorrectShare(float share)
    {
        float frames = RealDelta * UsualRate;
        return frames is 0 or 1 ? share : 1 - MathF.Pow(1 - Math.Clamp(share / frames, 0, 1), frames);
    }

    internal static void Step(float seconds)
    {
        RealDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = RealDelta * Math.Max(0, Scale);
        SmoothDelta = Smooth(SmoothDelta, Delta);
        CountSixtieths();
        RealNow += RealDelta;
        Now += Delta;
        ownUtc += TimeSpan.FromSeconds(RealDelta);
        Frame++;
    }

    static void CountSixtieths()
    {
        float since = SinceSixtieth + RealDelta * UsualRate;
        Sixtieths = (int)MathF.Round(since);
        since -= Sixtieths;
        SinceSixtieth = MathF.Abs(since) < Rounding ? 0 : since;
        float step = 1f / UsualRate * Math.Max(0, Scale);
        for (int i = 0; i < Sixtieths; i++)
            SmoothSixtieth = Smooth(SmoothSixtieth, step);
    }

    /// <summary>
    /// Brings a smooth time nearer to that of this frame. After a pause it is whole at once, or ships would gather speed anew.
    /// </summary>
    static float Smooth(float before, float now)
    {
        float left = now - before;
        // The last bit is skipped: what goes by these times must be the same on each screen to the last digit.
        bool isThere = before == 0 || now == 0 || MathF.Abs(left) < now * Rounding;
        return isThere ? now : before + left * Smoothing;
    }

    // Null while the date is that of the machine.
    static DateTime? ownUtc;

    internal static void Reset()
    {
        // The date goes on: a driven run that starts the game anew is still on its day.
        Now = RealNow = Frame = 0;
        Sixtieths = 0;
        Delta = SmoothDelta = RealDelta = SmoothSixtieth = SinceSixtieth = 0;
        Scale = 1;
    }

    sealed class Clock(Func<double> now, Func<float> delta) : IClock
    {
        public double Now => now();
        public float Delta => delta();
    }
}

/// <summary>
/// A clock of the game, such as that of a ship. Routines can wait by it, and a node can run by it with all nodes below.
/// </summary>
public interface IClock
{
    double Now { get; }

    /// <summary>The seconds of this frame by this clock.</summary>
    float Delta { get; }
}
