namespace Vimra.Engine;

/// <summary>A voice's share of its loudness, 0 to 1, which can slide to another one.</summary>
internal struct Fade
{
    public Fade() { }

    public float Share = 1;

    /// <summary>Whether the voice ends once it has faded out.</summary>
    public bool EndsVoice;

    public readonly bool HasEndedVoice => EndsVoice && Share == 0;

    /// <summary>
    /// The factor of the loudness, from 0 to the root of 2, which makes up for the panning: in the middle, each side gets the sound
    /// divided by it. Two voices that crossfade keep the sum even.
    /// </summary>
    public readonly float Gain => MathF.Sin(Share * MathF.PI / 2) * MathF.Sqrt(2);

    public void SlideTo(float share, float seconds)
    {
        goal = share;
        step = MathF.Abs(share - Share) / Math.Max(1, seconds * Mixer.Rate);
        if (seconds <= 0)
            Share = share;
    }

    public void Step(int frames) => Share = Math.Clamp(goal, Share - step * frames, Share + step * frames);

    float goal = 1;

    // The change of the share in each frame of the mixer.
    float step;
}
