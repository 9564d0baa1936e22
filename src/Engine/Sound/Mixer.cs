namespace Vimra.Engine;

/// <summary>What the player sets the loudness of.</summary>
public enum SoundBus
{
    Music,
    Battle,
    Interface,
}

/// <summary>
/// Mixes all sounds in stereo at 48 kHz. With a device it works in that one's thread; without one it moves on with the game's own
/// time, so that silent sounds last as long as loud ones.
/// </summary>
public static class Mixer
{
    public const int Rate = 48000;
    internal const int Block = 1024;

    /// <summary>Sounds that can play at once; when all are taken, the least important and oldest gives way.</summary>
    public const int MostVoices = 48;

    /// <summary>The player's setting, 0 to 1; the ear wants it squared.</summary>
    public static void SetVolume(SoundBus bus, float share) => volumes[(int)bus] = Math.Clamp(share, 0, 1);

    public static float GetVolume(SoundBus bus) => volumes[(int)bus];

    public static void SetMuted(SoundBus bus, bool muted) => isMuted[(int)bus] = muted;

    /// <summary>At most so many of a kind at once; the oldest of them fades for the new one.</summary>
    public static void SetLimit(string kind, int most) => limits[kind] = most;

    /// <summary>Music steps back under something important: down by so many decibels, held, and back.</summary>
    public static void Duck(float decibels = 4, float down = 0.1f, float hold = 1.5f, float up = 1.2f)
    {
        lock (gate)
        {
            duckGoal = MathF.Pow(10, -decibels / 20);
            duckDown = (1 - duckGoal) / Math.Max(1, down * Rate);
            duckUp = (1 - duckGoal) / Math.Max(1, up * Rate);
            duckHold = (long)((down + hold) * Rate);
        }
    }

    /// <summary>The next part of the sum, left and right in turn.</summary>
    public static void Mix(Span<float> into)
    {
        into.Clear();
        lock (gate)
        {
            Span<float> gains =
            [
                BusGain(SoundBus.Music) * StepDuck(into.Length / 2),
                BusGain(SoundBus.Battle),
                BusGain(SoundBus.Interface),
            ];
            foreach (var it in voices)
                if (it.Clip is not null && !it.AddTo(into, gains[(int)it.Bus]))
                    it.End();
            now += into.Length / 2;
        }
        Limit(into);
    }

    internal static Voice? Play(SoundClip clip, object? owner, SoundBus bus, string kind, int priority)
    {
        lock (gate)
        {
            // The same sound twice within a moment is only louder.
            foreach (var it in voices)
                if (
                    ReferenceEquals(it.Clip, clip)
                    && now - it.Since < Rate / 25
                    && it.Since != 0
                    && clip.Samples is not null
                )
                    return null;
            MakeRoom(kind);
            if (Free(priority) is not { } voice)
                return null;
            voice.End();
            (voice.Owner, voice.Bus, voice.Kind, voice.Priority, voice.Since) = (
                owner,
                bus,
                kind,
                priority,
                Math.Max(1, now)
            );
            (voice.Loops, voice.IsMuted, voice.Pitch, voice.Gain, voice.Pan) = (false, false, 1, 1, 0);
            voice.Begin(clip, 0);
            return voice;
        }
    }

    /// <summary>Changes a voice, if it still belongs to its owner.</summary>
    internal static void Change(Voice voice, object owner, Action<Voice> change)
    {
        lock (gate)
            if (ReferenceEquals(voice.Owner, owner) && voice.Clip is not null)
                change(voice);
    }

    internal static bool IsPlaying(Voice? voice, object owner) =>
        voice is not null && ReferenceEquals(voice.Owner, owner) && voice.Clip is not null;

    /// <summary>Ends everything, for the next test.</summary>
    internal static void Reset()
    {
        lock (gate)
        {
            foreach (var it in voices)
                it.End();
            (limited, duck, duckHold) = (1, 1, 0);
        }
    }

    internal static bool HasDevice { get; set; }

    /// <summary>Makes sure that time passes for sounds.</summary>
    internal static void Join() { }

    const float Ceiling = 0.84f;

    static readonly Lock gate = new();
    static readonly Voice[] voices = [.. Enumerable.Range(0, MostVoices).Select(_ => new Voice())];
    static readonly float[] volumes = [1, 1, 1];
    static readonly bool[] isMuted = new bool[3];
    static readonly Dictionary<string, int> limits = [];
    static readonly float[] unheard = new float[Block * 2];
    static double unheardFrames;
    static long now;
    static float duck = 1;
    static float duckGoal = 1;
    static float duckDown;
    static float duckUp;
    static long duckHold;
    static float limited = 1;

    static Mixer() => World.On(Phase.End, StepUnheard);

    static void StepUnheard()
    {
        if (HasDevice)
            return;
        for (unheardFrames += Time.RealDelta * (double)Rate; unheardFrames >= 1; )
        {
            int frames = (int)Math.Min(unheardFrames, Block);
            Mix(unheard.AsSpan(0, frames * 2));
            unheardFrames -= frames;
        }
    }

    static float BusGain(SoundBus bus) => isMuted[(int)bus] ? 0 : volumes[(int)bus] * volumes[(int)bus];

    static float StepDuck(int frames)
    {
        duckHold -= frames;
        duck = duckHold > 0 ? Math.Max(duckGoal, duck - duckDown * frames) : Math.Min(1, duck + duckUp * frames);
        return duck;
    }

    static void MakeRoom(string kind)
    {
        if (kind.Length == 0 || !limits.TryGetValue(kind, out int most))
            return;
        int count = 0;
        Voice? oldest = null;
        foreach (var it in voices)
        {
            if (it.Clip is null || it.IsEnding || it.Kind != kind)
                continue;
            count++;
            if (oldest is null || it.Since < oldest.Since)
                oldest = it;
        }
        if (count >= most)
            oldest!.FadeTo(0, 0.01f, ends: true);
    }

    static Voice? Free(int priority)
    {
        Voice? worst = null;
        foreach (var it in voices)
        {
            if (it.Clip is null)
                return it;
            if (it.Priority > priority)
                continue;
            if (
                worst is null
                || it.Priority < worst.Priority
                || it.Priority == worst.Priority && it.Since < worst.Since
            )
                worst = it;
        }
        return worst;
    }

    /// <summary>Turns the sum down at once where it would break, and lets it come back slowly.</summary>
    static void Limit(Span<float> mix)
    {
        const float Release = 1 / (0.15f * Rate);
        for (int i = 0; i < mix.Length; i += 2)
        {
            float peak = MathF.Max(MathF.Abs(mix[i]), MathF.Abs(mix[i + 1]));
            float wanted = peak > Ceiling ? Ceiling / peak : 1;
            limited = wanted < limited ? wanted : MathF.Min(wanted, limited + Release);
            mix[i] *= limited;
            mix[i + 1] *= limited;
        }
    }
}
