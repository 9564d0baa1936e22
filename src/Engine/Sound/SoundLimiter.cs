namespace Vimra.Engine;

/// <summary>
/// Keeps the mix under a ceiling. It hears everything a moment before it goes out, so loud moments are turned down in time and
/// nothing is clipped.
/// </summary>
internal sealed class SoundLimiter
{
    const float Ceiling = 0.84f;

    // 4 ms, by which all sound is late.
    const int Ahead = 4 * Mixer.Rate / 1000;

    // Back to the full loudness in 0.15 s.
    const float Release = 1 / (0.15f * Mixer.Rate);

    // A ring of the sound that comes next, left and right in turn, and the place in it.
    readonly float[] coming = new float[Ahead * 2];
    int at;

    float gain = 1;

    // The gain that the loudest peak ahead needs, and how much the gain falls in each frame to be there in time.
    float goal = 1;
    float fall;

    // Frames for which the gain stays down after the last peak.
    int hold;

    /// <summary>Changes the mix in place.</summary>
    public void Run(Span<float> mix)
    {
        for (int i = 0; i < mix.Length; i += 2)
        {
            float left = mix[i],
                right = mix[i + 1];
            FollowPeak(MathF.Max(MathF.Abs(left), MathF.Abs(right)));
            mix[i] = coming[at] * gain;
            mix[i + 1] = coming[at + 1] * gain;
            coming[at] = left;
            coming[at + 1] = right;
            at = at + 2 == coming.Length ? 0 : at + 2;
        }
    }

    public void Reset()
    {
        Array.Clear(coming);
        (gain, goal, fall, hold) = (1, 1, 0, 0);
    }

    /// <summary>Moves the gain on, so that it is low enough when this peak goes out.</summary>
    void FollowPeak(float peak)
    {
        float needed = peak > Ceiling ? Ceiling / peak : 1;
        if (needed < 1 && needed < goal + Release * Ahead)
        {
            goal = MathF.Min(goal, needed);
            fall = MathF.Max(fall, (gain - goal) / Ahead);
            hold = Ahead;
        }
        if (gain > goal)
            gain = MathF.Max(goal, gain - fall);
        else if (hold > 0)
            hold--;
        else if (gain < 1)
            (gain, goal, fall) = (MathF.Min(1, gain + Release), MathF.Min(1, gain + Release), 0);
    }
}
