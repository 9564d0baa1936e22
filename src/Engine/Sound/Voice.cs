using NVorbis;

namespace Vimra.Engine;

/// <summary>
/// One sound that is playing, for as long as it lasts: also while nothing is heard of it. Its gains slide over each block, so
/// that no change clicks. Everything here happens while the mixer is locked.
/// </summary>
internal sealed class Voice
{
    /// <summary>The source that controls the voice; null once the voice only fades out.</summary>
    public AudioSource? Owner { get; private set; }

    /// <summary>Whether the voice plays once, on top of its source's own clip.</summary>
    public bool IsExtra { get; private set; }

    public SoundClip Clip { get; private set; } = null!;
    public SoundBus Bus { get; private set; }
    public SoundKind? Kind { get; private set; }
    public int Priority { get; private set; }

    /// <summary>The voice's share of the source's loudness.</summary>
    public float Share { get; private set; }

    /// <summary>When it began, in frames of the mixer.</summary>
    public long Since { get; private set; }

    /// <summary>Later ones have higher numbers.</summary>
    public long Number { get; private set; }

    /// <summary>The place in the clip, in frames.</summary>
    public double Place { get; private set; }

    /// <summary>
    /// How much the sound would be missed: its loudness, which counts less and less towards the end of a sound that doesn't loop.
    /// </summary>
    public float Weight { get; private set; }

    /// <summary>
    /// Whether the voice is silent because more important ones play. A sound that ends then stays silent, a loop may come back.
    /// </summary>
    public bool IsCrowdedOut;

    public bool IsPaused;

    public bool IsLooping { get; private set; }

    public void Begin(AudioSource owner, SoundClip clip, float share, bool isExtra, VorbisReader? stream, long now)
    {
        Owner = owner;
        Bus = owner.Bus;
        Kind = SoundKind.Of(owner.Kind);
        Priority = owner.Priority;
        pitch = Clean(owner.Pitch);

        Clip = clip;
        Share = share;
        IsExtra = isExtra;
        reader = stream;
        isSought = stream is { SamplePosition: > 0 };

        Since = now;
        Number = ++lastNumber;

        // Voices are used again, so each begins with what a new one has.
        Place = 0;
        given = 0;
        delay = 0;
        fade = new Fade();
        IsPaused = false;
        IsCrowdedOut = false;
        IsLooping = false;

        FollowOwner();
        // Loops and streams may begin in the middle of a wave, so they start from silence.
        left = right = IsLooping || stream is not null ? 0 : Fresh;
    }

    public void Wait(float seconds) => delay = (long)(seconds * Mixer.Rate);

    public void Seek(double frame)
    {
        Place = Math.Clamp(frame, 0, Math.Max(0, Clip.Frames - 1));
        isSought = true;
    }

    public void FadeFrom(float start) => fade.Share = start;

    /// <summary>Slides to a share of the loudness.</summary>
    public void FadeTo(float share, float seconds) => fade.SlideTo(share, seconds);

    /// <summary>Fades the voice out and ends it. Until then its source still controls it.</summary>
    public void EndFaded(float seconds)
    {
        fade.EndsVoice = true;
        fade.SlideTo(0, seconds);
    }

    /// <summary>
    /// Ends the voice without its source: music dies away, a hum ends softly, and other sounds end without a click.
    /// </summary>
    public void Release()
    {
        Owner = null;
        if (left == Fresh)
            left = right = 0;
        EndFaded(
            reader is not null ? MusicFade
            : IsLooping ? LoopFade
            : EffectFade
        );
    }

    /// <summary>Takes over the present values of the source, before each block.</summary>
    public void FollowOwner()
    {
        if (Owner is { } owner)
        {
            (gain, pan) = (owner.IsMuted ? 0 : owner.HeardGain * Share, owner.HeardPan);
            if (!IsExtra)
                (IsLooping, pitch) = (owner.Loops, Clean(owner.Pitch));
        }
        float shareToCome = 1 - (float)(Place / Math.Max(1, Clip.Frames));
        Weight =
            gain
            * (
                !IsLooping ? shareToCome
                : IsCrowdedOut ? 1
                : HeardLoopBonus
            );
    }

    /// <summary>Adds the next block to the mix; false if the sound has ended.</summary>
    public bool AddTo(Span<float> mix, float busGain)
    {
        int wait = (int)Math.Min(delay, mix.Length / 2);
        delay -= wait;
        mix = mix[(wait * 2)..];
        if (mix.IsEmpty)
            return !fade.EndsVoice;
        fade.Step(mix.Length / 2);
        float level = IsPaused || IsCrowdedOut ? 0 : gain * busGain * fade.Gain,
            turn = (pan + 1) * MathF.PI / 4,
            toLeft = level * MathF.Cos(turn),
            toRight = level * MathF.Sin(turn);
        if (left == Fresh)
            (left, right) = (toLeft, toRight);
        bool goesOn = Play(mix, toLeft, toRight);
        (left, right) = (toLeft, toRight);
        return goesOn && !fade.HasEndedVoice;
    }

    /// <summary>Plays a block whose gains slide from the last ones to these; false if the clip has ended.</summary>
    bool Play(Span<float> mix, float toLeft, float toRight)
    {
        bool isHeard = left + right + toLeft + toRight > 0;
        if (isHeard)
            return reader is null ? AddSamples(mix, toLeft, toRight) : AddStream(mix, toLeft, toRight);
        // A paused voice stays where it is, once it has slid down to silence.
        return IsPaused || Skip(mix.Length / 2);
    }

    public void Free()
    {
        if (reader is not null)
            Clip.Close(reader);
        (reader, Clip, Owner, Place) = (null, null!, null, 0);
    }

    // Seconds in which a voice fades out once its source has let it go.
    const float MusicFade = 1.5f;
    const float LoopFade = 0.15f;
    const float EffectFade = 0.005f;

    // A loop that is heard wins against an equal one, or two engines would take turns.
    const float HeardLoopBonus = 1.2f;

    // Marks a voice that has no gains yet: its first block doesn't slide.
    const float Fresh = -1;

    // The source's loudness, its place from -1 at the left to 1 at the right, and its speed.
    float gain;
    float pan;
    float pitch;

    // The gains of both sides at the end of the last block.
    float left;
    float right;

    // Frames until the voice begins.
    long delay;
    Fade fade;

    // Unpacks music while it plays; null for clips that are there as samples.
    VorbisReader? reader;
    float[]? streamed;

    // Frames that the stream has given since its beginning.
    long given;

    // Whether the stream must be brought to Place.
    bool isSought;

    static long lastNumber;

    /// <summary>Keeps the speed in a range in which every sound ends at some time.</summary>
    static float Clean(float pitch) => Math.Clamp(pitch, 0.01f, 8);

    /// <summary>Lets time pass without a sound; false if the clip has ended.</summary>
    bool Skip(int frames)
    {
        Place += frames * (double)(reader is null ? pitch : 1);
        return Place < Clip.Frames || TryWrap();
    }

    /// <summary>Goes back to the beginning of a loop; false for a sound that plays once, which has then ended.</summary>
    bool TryWrap()
    {
        bool wraps = IsLooping && Clip.Frames > 0;
        Place = wraps ? Place % Clip.Frames : 0;
        return wraps;
    }

    bool AddSamples(Span<float> mix, float toLeft, float toRight)
    {
        float[] data = Clip.Samples!;
        int channels = Clip.Channels,
            other = channels - 1,
            last = (int)Clip.Frames - 1;
        float stepLeft = (toLeft - left) * 2 / mix.Length,
            stepRight = (toRight - right) * 2 / mix.Length,
            l = left,
            r = right;
        for (int i = 0; i < mix.Length; i += 2)
        {
            if (Place >= last + 1 && !TryWrap())
                return false;
            int at = (int)Place,
                next = at < last ? at + 1
                : IsLooping ? 0
                : at;
            float between = (float)(Place - at);
            at *= channels;
            next *= channels;
            mix[i] += (data[at] + (data[next] - data[at]) * between) * l;
            mix[i + 1] += (data[at + other] + (data[next + other] - data[at + other]) * between) * r;
            l += stepLeft;
            r += stepRight;
            Place += pitch;
        }
        return Place < Clip.Frames || TryWrap();
    }

    /// <summary>Music is unpacked as it plays; it keeps its own pitch, and goes on after a silence where it was before.</summary>
    bool AddStream(Span<float> mix, float toLeft, float toRight)
    {
        streamed ??= new float[Mixer.Block * 2];
        if (isSought)
            BringStream((long)Place);
        Place = given;
        int have = 0;
        bool goesOn = true;
        while (goesOn && have < mix.Length)
        {
            int count = ReadStream(have, mix.Length - have);
            have += count;
            Place = given;
            if (count == 0 && (goesOn = given > 0 && TryWrap()))
                BringStream(0);
        }
        for (int i = 0; i < have; i += 2)
        {
            float share = i / (float)mix.Length;
            mix[i] += streamed[i] * float.Lerp(left, toLeft, share);
            mix[i + 1] += streamed[i + 1] * float.Lerp(right, toRight, share);
        }
        return goesOn;
    }

    /// <summary>Unpacks the next samples into the buffer, and returns their number; 0 at the end of the music.</summary>
    int ReadStream(int at, int most)
    {
        int count = reader!.ReadSamples(streamed!, at, most);
        given += count / 2;
        return count;
    }

    /// <summary>
    /// Brings the stream to a frame, from the beginning: if anything else is sought, the library misses the place, fails, or reads
    /// for ever.
    /// </summary>
    void BringStream(long frame)
    {
        (given, isSought) = (0, false);
        reader!.SeekTo(0);
        while (given < frame && ReadStream(0, (int)Math.Min(Mixer.Block, frame - given) * 2) > 0) { }
    }
}
