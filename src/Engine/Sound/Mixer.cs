namespace Vimra.Engine;

/// <summary>
/// Mixes all sounds in stereo at 48 kHz. The loudspeakers take them in a thread of their own; without any, sounds pass with the
/// game's own time, so that silent ones last as long as loud ones. Times given here are real ones, not the game's scaled ones.
/// </summary>
public static class Mixer
{
    public const int Rate = 48000;

    /// <summary>The number of sounds that are heard at once. Less important ones go on in silence.</summary>
    public const int MostHeard = 32;

    /// <summary>Frames that are mixed in one go.</summary>
    internal const int Block = 256;

    public static ISoundOutput Output { get; set; } = new SilentOutput();

    /// <summary>Limits how many sounds of a kind are heard at once.</summary>
    public static void SetLimit(string kind, int most)
    {
        if (SoundKind.Of(kind) is { } it)
            it.Most = most;
    }

    /// <summary>Lowers the music under something important, holds it there and brings it back. Times are seconds.</summary>
    public static void Duck(float decibels = 4, float down = 0.1f, float hold = 1.5f, float up = 1.2f)
    {
        lock (gate)
            ducking.Start(decibels, down, hold, up);
    }

    /// <summary>Mixes the next part of all sounds, left and right in turn. The output calls it.</summary>
    /// <param name="isHeard">If false, all sounds go on in silence.</param>
    public static void Mix(Span<float> into, bool isHeard = true)
    {
        lock (gate)
            for (int at = 0; at < into.Length; at += Block * 2)
                MixBlock(into.Slice(at, Math.Min(Block * 2, into.Length - at)), isHeard);
    }

    /// <param name="share">The voice's share of the source's loudness.</param>
    /// <param name="isExtra">Whether the voice plays once, on top of the source's own clip.</param>
    internal static Voice Play(AudioSource source, SoundClip clip, float share, bool isExtra)
    {
        // Opening a stream takes a moment, for which the loudspeakers need not wait.
        var stream = clip.Samples is null ? clip.Open() : null;
        lock (gate)
        {
            if (!free.TryPop(out var voice))
                voice = new Voice();
            voice.Begin(source, clip, share, isExtra, stream, now);
            voice.IsCrowdedOut = IsEcho(voice);
            playing.Add(voice);
            return voice;
        }
    }

    /// <summary>Changes the own voice of a source while it plays.</summary>
    internal static void Change(Voice? voice, AudioSource owner, Action<Voice> change) =>
        Change(voice, owner, change, static (it, change) => change(it));

    /// <summary>The same with an argument for the change, which can then be a static function that causes no garbage.</summary>
    internal static void Change<T>(Voice? voice, AudioSource owner, T value, Action<Voice, T> change)
    {
        lock (gate)
            if (IsPlaying(voice, owner))
                change(voice!, value);
    }

    /// <summary>Holds all that a source plays, or lets it go on.</summary>
    internal static void Pause(AudioSource owner, bool isPaused)
    {
        lock (gate)
            foreach (var it in playing)
                if (ReferenceEquals(it.Owner, owner))
                    it.IsPaused = isPaused;
    }

    /// <summary>Ends all that a source plays.</summary>
    internal static void Release(AudioSource owner)
    {
        lock (gate)
            foreach (var it in playing)
                if (ReferenceEquals(it.Owner, owner))
                    it.Release();
    }

    internal static bool IsPlaying(Voice? voice, AudioSource owner) =>
        voice is not null && ReferenceEquals(voice.Owner, owner) && !voice.IsExtra;

    /// <summary>Ends everything, for the next test.</summary>
    internal static void Reset()
    {
        lock (gate)
        {
            foreach (var it in playing)
                Free(it);
            playing.Clear();
            ducking.Reset();
            limiter.Reset();
            Output = new SilentOutput();
        }
    }

    // A sound that plays twice within 40 ms is only louder, so the second one isn't heard.
    const long EchoFrames = Rate / 25;

    static readonly Lock gate = new();
    static readonly List<Voice> playing = new(64);

    // Those that may be heard, the most important first.
    static readonly List<Voice> ranked = new(64);
    static readonly Stack<Voice> free = new();
    static readonly Ducking ducking = new();
    static readonly SoundLimiter limiter = new();

    // Frames that have been mixed since the start.
    static long now;

    static Mixer() => World.On(Phase.End, static () => Output.Step(Time.RealDelta));

    static void MixBlock(Span<float> into, bool isHeard)
    {
        into.Clear();
        int frames = into.Length / 2;
        ducking.Step(frames);
        ChooseHeard();
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            var it = playing[i];
            if (TryAdd(it, into, isHeard))
                continue;
            playing.RemoveAt(i);
            Free(it);
        }
        if (isHeard)
            limiter.Run(into);
        now += frames;
    }

    /// <summary>Adds the next part of a voice to the mix; false if it has ended.</summary>
    static bool TryAdd(Voice voice, Span<float> into, bool isHeard)
    {
        try
        {
            return voice.AddTo(
                into,
                !isHeard ? 0
                    : voice.Bus == SoundBus.Music ? ducking.Gain
                    : 1
            );
        }
        catch (Exception error)
        {
            // A broken file must not end the thread that plays all others.
            Log.Once(LogKind.Error, $"The sound \"{voice.Clip.Name}\" can't be played: {error.Message}");
            return false;
        }
    }

    /// <summary>Silences all but the most important voices, on the whole and of each kind.</summary>
    static void ChooseHeard()
    {
        ranked.Clear();
        foreach (var it in playing)
        {
            it.FollowOwner();
            it.Kind?.Ranked = 0;
            // Sounds that can't be heard anyway take no place from others.
            if (!it.IsPaused && (it.IsLooping || !it.IsCrowdedOut))
                ranked.Add(it);
        }
        ranked.Sort(
            static (a, b) =>
                a.Priority != b.Priority ? a.Priority.CompareTo(b.Priority)
                : a.Weight != b.Weight ? b.Weight.CompareTo(a.Weight)
                : b.Number.CompareTo(a.Number)
        );
        for (int i = 0; i < ranked.Count; i++)
        {
            var it = ranked[i];
            int inKind = it.Kind is { } kind ? kind.Ranked++ : 0;
            it.IsCrowdedOut = i >= MostHeard || inKind >= it.Kind?.Most;
        }
    }

    /// <summary>Whether the same clip has just begun.</summary>
    static bool IsEcho(Voice voice)
    {
        if (voice.IsLooping || voice.Clip.Samples is null)
            return false;
        foreach (var it in playing)
            if (
                ReferenceEquals(it.Clip, voice.Clip)
                && now - it.Since < EchoFrames
                && !it.IsLooping
                && it.Owner != null
            )
                return true;
        return false;
    }

    static void Free(Voice voice)
    {
        voice.Free();
        free.Push(voice);
    }
}
