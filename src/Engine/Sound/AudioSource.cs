using System.Numerics;

namespace Vimra.Engine;

/// <summary>The ear in the world. The one shown last counts; without any, sounds are heard from the middle.</summary>
public sealed class AudioListener : Component
{
    internal static AudioListener? Current { get; private set; }

    protected internal override void OnEnabled() => Current = this;

    protected internal override void OnDisabled()
    {
        if (ReferenceEquals(Current, this))
            Current = null;
    }
}

/// <summary>Plays one clip at a time, flat or from the place of its node; and others once, on top.</summary>
public sealed class AudioSource : Component
{
    public SoundClip? Clip;
    public SoundBus Bus = SoundBus.Interface;

    /// <summary>Sounds of a kind can be limited together.</summary>
    public string Kind = "";

    /// <summary>Higher ones keep their voice when all are taken.</summary>
    public int Priority;
    public float Volume = 1;
    public float Pitch = 1;
    public bool Loops;
    public bool IsMuted;
    public bool PlaysWhenShown;

    /// <summary>0 is heard the same everywhere, 1 from where the node is.</summary>
    public float InSpace;

    /// <summary>Full loudness up to here, in the world's units.</summary>
    public float Near = 10;

    /// <summary>Silence from here on.</summary>
    public float Far = 120;

    /// <summary>Loudness over the share of the way from near to far; the usual fall when none is drawn.</summary>
    public Func<float, float>? Fall;

    public bool IsPlaying => Mixer.IsPlaying(voice, this);

    public bool IsPaused { get; private set; }

    /// <summary>Seconds into the clip; 0 again after its end.</summary>
    public float Position
    {
        get => IsPlaying ? (float)(voice!.Place / Mixer.Rate) : 0;
        set => Change(it => it.Seek(value * Mixer.Rate));
    }

    public void Play(float delay = 0, float fadeIn = 0)
    {
        Stop();
        if (Clip is null)
            return;
        voice = Mixer.Play(Clip, this, Bus, Kind, Priority);
        IsPaused = false;
        Change(it =>
        {
            it.Delay = (long)(delay * Mixer.Rate);
            if (fadeIn <= 0)
                return;
            it.FadeFrom(0);
            it.FadeTo(1, fadeIn, ends: false);
        });
        Follow();
    }

    /// <summary>Plays a clip over whatever else this plays, to its end.</summary>
    public void PlayOnce(SoundClip clip, float volume = 1)
    {
        if (Mixer.Play(clip, clip, Bus, Kind, Priority) is { } once)
            Mixer.Change(once, clip, it => Aim(it, volume));
    }

    public void Pause()
    {
        IsPaused = true;
        Change(static it => it.IsPaused = true);
    }

    public void Resume()
    {
        IsPaused = false;
        Change(static it => it.IsPaused = false);
    }

    public void Stop(float fadeOut = 0)
    {
        if (fadeOut > 0)
            Change(it => it.FadeTo(0, fadeOut, ends: true));
        else
            Change(static it => it.End());
        voice = fadeOut > 0 ? voice : null;
    }

    /// <summary>Slides the loudness to a share of the volume.</summary>
    public void FadeTo(float share, float seconds) => Change(it => it.FadeTo(share, seconds, ends: false));

    protected internal override void OnEnabled()
    {
        Mixer.Join();
        if (PlaysWhenShown)
            Play();
    }

    protected internal override void OnLateUpdate() => Follow();

    protected internal override void OnDisabled() => Stop();

    // Sounds beside the ear are never on one side alone.
    const float MostPan = 0.7f;

    Voice? voice;

    void Change(Action<Voice> change)
    {
        if (voice is not null)
            Mixer.Change(voice, this, change);
    }

    void Follow()
    {
        if (!IsPlaying)
            return;
        voice!.Loops = Loops;
        voice.IsMuted = IsMuted;
        voice.Pitch = Math.Clamp(Pitch, 0.01f, 8);
        Aim(voice, Volume);
    }

    void Aim(Voice it, float volume)
    {
        float gain = 1,
            pan = 0;
        if (InSpace > 0 && AudioListener.Current is { } ear)
            (gain, pan) = Place(ear.Node);
        it.Gain = volume * float.Lerp(1, gain, InSpace);
        it.Pan = pan * InSpace;
    }

    (float Gain, float Pan) Place(Node ear)
    {
        var way = Node.Position - ear.Position;
        float far = way.Length(),
            pan = Vector3.Dot(way, ear.Right) / MathF.Max(far, Near) * MostPan;
        if (far >= Far)
            return (0, pan);
        if (Fall is not null)
            return (Fall(Math.Clamp((far - Near) / (Far - Near), 0, 1)), pan);
        return (Near / MathF.Max(Near, far), pan);
    }
}
