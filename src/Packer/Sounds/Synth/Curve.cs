namespace Vimra.Packer;

/// <summary>A value that changes over time: a pitch, a loudness, a cutoff. A plain number is a curve that rests.</summary>
public readonly struct Curve(Func<double, double> at)
{
    /// <summary>A value that falls to e^-6.9 has fallen by 60 dB, and is no longer heard.</summary>
    public const double Gone = 6.9;

    public double At(double time) => at(time);

    public static implicit operator Curve(double value) => new(_ => value);

    public static Curve operator *(Curve a, Curve b) => new(t => a.At(t) * b.At(t));

    /// <summary>Glides evenly in pitch, then stays.</summary>
    public static Curve Slide(double from, double to, double seconds) =>
        new(t => from * Math.Pow(to / from, Math.Clamp(t / seconds, 0, 1)));

    /// <summary>Falls fast at first and ever slower, as a struck thing does.</summary>
    public static Curve Drop(double from, double to, double seconds) =>
        new(t => to + (from - to) * Math.Exp(-Gone * t / seconds));

    /// <summary>Swings around a middle. Where a sound loops, the rate must fit the loop.</summary>
    public static Curve Sway(double middle, double depth, double rate, double phase = 0) =>
        new(t => middle + depth * Math.Sin(Math.Tau * (rate * t + phase)));

    /// <summary>Loudness of a struck thing: up at once, gone after the fall.</summary>
    public static Curve Hit(double rise, double fall) =>
        new(t => t < rise ? Ease(t / rise) : Math.Max(0, Math.Exp(-Gone * (t - rise) / fall) - 0.001));

    /// <summary>Loudness of a breath: up, held, down.</summary>
    public static Curve Breath(double rise, double hold, double fall) =>
        new(t => Ease(t / rise) * Ease((rise + hold + fall - t) / fall));

    static double Ease(double x) => 0.5 - 0.5 * Math.Cos(Math.PI * Math.Clamp(x, 0, 1));
}
