using NVorbis;

namespace Vimra.Engine;

/// <summary>One sound that is playing. Its gains slide over each block, so that changes don't click.</summary>
internal sealed class Voice
{
    public SoundClip? Clip;
    public object? Owner;
    public SoundBus Bus;
    public string Kind = "";
    public int Priority;
    public bool Loops;
    public bool IsPaused;
    public bool IsMuted;
    public float Pitch = 1;
    public float Gain = 1;
    public float Pan;

    /// <summary>Frames still to wait before it begins.</summary>
    public long Delay;

    /// <summary>In frames of the clip.</summary>
    public double Place;

    /// <summary>It fades out and will then be free.</summary>
    public bool IsEnding => endsWithFade;

    /// <summary>When it began, in frames of the mixer.</summary>
    public long Since;

    float left;
    float right;
    float fade;
    float fadeGoal;
    float fadeStep;
    bool endsWithFade;
    VorbisReader? reader;
    readonly float[] streamed = new float[Mixer.Block * 2];

    public void Begin(SoundClip clip, double from)
    {
        reader?.Dispose();
        reader = clip.Samples is null ? clip.Open() : null;
        (Clip, Place, IsPaused, Delay) = (clip, from, false, 0);
        (fade, fadeGoal, fadeStep, endsWithFade) = (1, 1, 0, false);
        left = right = -1;
        if (from > 0)
            Seek(from);
    }

    public void End()
    {
        reader?.Dispose();
        (reader, Clip, Owner, Place) = (null, null, null, 0);
    }

    public void Seek(double frame)
    {
        Place = frame;
        reader?.SeekTo(Math.Clamp((long)frame, 0, Math.Max(0, Clip!.Frames - 1)));
    }

    /// <summary>Slides its loudness; for a crossfade both voices do, and the sum stays even.</summary>
    public void FadeTo(float goal, float seconds, bool ends)
    {
        (fadeGoal, endsWithFade) = (goal, ends);
        fadeStep = (goal - fade) / Math.Max(1, seconds * Mixer.Rate);
        if (seconds <= 0)
            fade = goal;
    }

    public void FadeFrom(float start) => fade = start;

    /// <summary>Adds its next part. False when it has ended.</summary>
    public bool AddTo(Span<float> mix, float busGain)
    {
        if (IsPaused)
            return true;
        int start = 0;
        if (Delay > 0)
        {
            start = (int)Math.Min(Delay, mix.Length / 2) * 2;
            Delay -= start / 2;
            if (start == mix.Length)
                return true;
        }
        var part = mix[start..];
        float goal = IsMuted ? 0 : Gain * busGain,
            turn = (Pan + 1) * MathF.PI / 4,
            toLeft = goal * MathF.Cos(turn) * MathF.Sqrt(2),
            toRight = goal * MathF.Sin(turn) * MathF.Sqrt(2);
        if (left < 0)
            (left, right) = (toLeft, toRight);
        bool goesOn = reader is null ? AddSamples(part, toLeft, toRight) : AddStream(part, toLeft, toRight);
        (left, right) = (toLeft, toRight);
        return goesOn && !(endsWithFade && fade == fadeGoal);
    }

    bool AddSamples(Span<float> mix, float toLeft, float toRight)
    {
        float[] data = Clip!.Samples!;
        int channels = Clip.Channels;
        long frames = Clip.Frames;
        if (frames == 0)
            return false;
        float stepLeft = (toLeft - left) * 2 / mix.Length,
            stepRight = (toRight - right) * 2 / mix.Length,
            l = left,
            r = right;
        for (int i = 0; i < mix.Length; i += 2)
        {
            if (Place >= frames)
            {
                if (!Loops)
                    return false;
                Place %= frames;
            }
            int at = (int)Place,
                next = at + 1 < frames ? at + 1
                : Loops ? 0
                : at;
            float share = (float)(Place - at),
                a = data[at * channels] + (data[next * channels] - data[at * channels]) * share,
                b = a;
            if (channels > 1)
                b = data[at * channels + 1] + (data[next * channels + 1] - data[at * channels + 1]) * share;
            float faded = Fade();
            mix[i] += a * l * faded;
            mix[i + 1] += b * r * faded;
            l += stepLeft;
            r += stepRight;
            Place += Pitch;
        }
        return true;
    }

    /// <summary>Music keeps its pitch and loops as a whole.</summary>
    bool AddStream(Span<float> mix, float toLeft, float toRight)
    {
        int have = 0;
        while (have < mix.Length)
        {
            int count = reader!.ReadSamples(streamed, have, mix.Length - have);
            have += count;
            Place += count / 2;
            if (count > 0)
                continue;
            if (!Loops)
                break;
            Place = 0;
            reader.SeekTo(0);
        }
        for (int i = 0; i < have; i += 2)
        {
            float share = i / (float)mix.Length,
                faded = Fade();
            mix[i] += streamed[i] * float.Lerp(left, toLeft, share) * faded;
            mix[i + 1] += streamed[i + 1] * float.Lerp(right, toRight, share) * faded;
        }
        return have == mix.Length;
    }

    float Fade()
    {
        if (fade == fadeGoal)
            return MathF.Sin(fade * MathF.PI / 2);
        fade += fadeStep;
        if (fadeStep == 0 || fadeStep > 0 == fade > fadeGoal)
            fade = fadeGoal;
        return MathF.Sin(fade * MathF.PI / 2);
    }
}
