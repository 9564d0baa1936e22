namespace Vimra.Engine;

/// <summary>Lets music step back under something important: down, held, and back.</summary>
internal sealed class Ducking
{
    public float Gain { get; private set; } = 1;

    /// <summary>Begins anew, from the present loudness.</summary>
    /// <param name="down">The seconds until the music is lowered; hold and up are the next ones.</param>
    public void Start(float decibels, float down, float hold, float up)
    {
        goal = MathF.Pow(10, -decibels / 20);
        fall = (1 - goal) / Math.Max(1, down * Mixer.Rate);
        rise = (1 - goal) / Math.Max(1, up * Mixer.Rate);
        held = (long)((down + hold) * Mixer.Rate);
    }

    public void Step(int frames)
    {
        held -= frames;
        Gain = held > 0 ? MathF.Max(goal, Gain - fall * frames) : MathF.Min(1, Gain + rise * frames);
    }

    public void Reset() => (Gain, held) = (1, 0);

    float goal = 1;

    // The change of the gain in each frame of the mixer.
    float fall;
    float rise;

    // Frames of the mixer until the music comes back, with those of the fall.
    long held;
}
