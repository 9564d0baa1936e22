namespace Vimra.Engine;

/// <summary>
/// The curves by which a tween speeds up and slows down. After the straight line each curve has three forms, always in this order:
/// In begins slowly, Out ends slowly, InOut does both. <see cref="Easing"/> counts on it.
/// </summary>
public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
}

public static class Easing
{
    /// <summary>
    /// Converts a share of the time, 0 to 1, into a share of the way. The Back curves go a little beyond 0 or 1.
    /// </summary>
    public static float At(this Ease ease, float t)
    {
        if (ease == Ease.Linear)
            return t;
        // All forms are made of the first one: Out is its mirror image, and InOut is half of each.
        int form = (ease - Ease.InQuad) % Forms;
        var slowStart = ease - form;
        return form switch
        {
            0 => In(slowStart, t),
            1 => 1 - In(slowStart, 1 - t),
            _ => t < 0.5f ? In(slowStart, t * 2) / 2 : 1 - In(slowStart, 2 - t * 2) / 2,
        };
    }

    const int Forms = 3;

    // How far the Back curves go beyond their ends: by a tenth of the way.
    const float Overshoot = 1.70158f;

    static float In(Ease curve, float t) =>
        curve switch
        {
            Ease.InQuad => t * t,
            Ease.InCubic => t * t * t,
            Ease.InQuart => t * t * t * t,
            Ease.InQuint => t * t * t * t * t,
            Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.InExpo => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
            Ease.InCirc => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t)),
            Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
            _ => 1 - Bounce(1 - t),
        };

    /// <summary>Falls to the end and leaps up three times, each lower than the one before.</summary>
    static float Bounce(float t)
    {
        // The share of the time that the first fall takes. The tops of the leaps are given by their times in falls, and their values.
        const float Fall = 1 / 2.75f;
        var (top, value) =
            t < Fall ? (0, 0)
            : t < 2 * Fall ? (1.5f, 0.75f)
            : t < 2.5f * Fall ? (2.25f, 0.9375f)
            : (2.625f, 0.984375f);
        t -= top * Fall;
        return t * t / (Fall * Fall) + value;
    }
}
