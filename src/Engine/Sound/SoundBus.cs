namespace Vimra.Engine;

/// <summary>What is made louder and softer together.</summary>
public enum SoundBus
{
    Music,
    Battle,
    Interface,
}

/// <summary>The loudness of one bus: the player's setting, and a share that slides.</summary>
internal sealed class BusLevel
{
    /// <summary>0 to 1.</summary>
    public float Volume = 1;

    /// <summary>The ear wants the setting squared.</summary>
    public float Gain => Volume * Volume * share;

    public void FadeTo(float goal, float seconds)
    {
        this.goal = goal;
        step = MathF.Abs(goal - share) / Math.Max(1, seconds * Mixer.Rate);
    }

    public void Step(int frames) => share = Math.Clamp(goal, share - step * frames, share + step * frames);

    public void Reset() => (Volume, share, goal, step) = (1, 1, 1, 0);

    float share = 1;
    float goal = 1;
    float step;
}
