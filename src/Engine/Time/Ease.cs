namespace Vimra.Engine;

/// <summary>The curves by which a tween speeds up and slows down.</summary>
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
        int kind = ((int)ease - 1) % 3,
            curve = ((int)ease - 1) / 3;
        return kind switch
        {
            0 => In(curve, t),
            1 => 1 - In(curve, 1 - t),
            _ => t < 0.5f ? In(curve, t * 2) / 2 : 1 - In(curve, 2 - t * 2) / 2,
        };
    }

    static float In(int curve, float t) =>
        curve switch
        {
            0 => t * t,
            1 => t * t * t,
            2 => t * t * t * t,
            3 => t * t * t * t * t,
            4 => 1 - MathF.Cos(t * MathF.PI / 2),
            5 => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
            6 => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t)),
            7 => t * t * (2.70158f * t - 1.70158f),
            _ => 1 - Bounce(1 - t),
        };

    /// <summary>Falls to the end and leaps up three times, each lower than the one before.</summary>
    static float Bounce(float t)
    {
        const float Fall = 1 / 2.75f;
        var (middle, height) =
            t < Fall ? (0, 0)
            : t < 2 * Fall ? (1.5f, 0.75f)
            : t < 2.5f * Fall ? (2.25f, 0.9375f)
            : (2.625f, 0.984375f);
        t -= middle * Fall;
        return t * t / (Fall * Fall) + height;
    }
}
