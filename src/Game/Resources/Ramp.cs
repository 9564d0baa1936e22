namespace Vimra.Game;

/// <summary>A level on its way to another, in a straight line.</summary>
public struct Ramp
{
    public float Value { get; private set; }

    /// <summary>Whether the level is still on its way.</summary>
    public bool IsOn { get; private set; }

    /// <summary>A level that rests.</summary>
    public Ramp(float value) => Value = value;

    /// <param name="delay">The seconds for which it stays at the first level.</param>
    public Ramp(float from, float to, float seconds, float delay = 0)
    {
        Value = from;
        this.from = from;
        this.to = to;
        this.seconds = seconds;
        wait = delay;
        IsOn = true;
    }

    /// <summary>Moves on by some seconds. True in the step in which it arrives.</summary>
    public bool Step(float delta)
    {
        if (!IsOn)
            return false;
        float waited = Math.Min(wait, delta);
        wait -= waited;
        passed += delta - waited;
        if (wait > 0)
            return false;
        IsOn = passed < seconds;
        Value = IsOn ? float.Lerp(from, to, passed / seconds) : to;
        return !IsOn;
    }

    readonly float from;
    readonly float to;
    readonly float seconds;
    float wait;
    float passed;
}
