using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Plays a clip, flat or from the place of its node, and others once on top of it. Changes of its fields are heard at once.
/// It is silent while it is hidden.
/// </summary>
public sealed class AudioSource : Component
{
    public SoundClip? Clip;
    public SoundBus Bus = SoundBus.Interface;

    /// <summary>Sounds of a kind can be limited together, see <see cref="Mixer.SetLimit"/>.</summary>
    public string Kind = "";

    /// <summary>0 is the most important: when too much plays at once, the others fall silent first.</summary>
    public int Priority = 128;

    public float Volume = 1;

    /// <summary>The speed of the clip, which also changes how high it sounds. Streamed music keeps its own.</summary>
    public float Pitch = 1;

    public bool Loops;
    public bool IsMuted;
    public bool PlaysWhenShown;

    /// <summary>0 is heard the same everywhere, 1 from where the node is.</summary>
    public float InSpace;

    /// <summary>The distance up to which the sound has its full loudness, in the world's units.</summary>
    public float Near = 10;

    /// <summary>The distance from which on nothing is heard.</summary>
    public float Far = 120;

    public RollOff RollOff = RollOff.Natural;

    /// <summary>Whether the clip plays, is paused or waits for its start.</summary>
    public bool IsPlaying => Mixer.IsPlaying(voice, this);

    /// <summary>Seconds into the clip; 0 again after its end. Set it while the clip plays.</summary>
    public float Position
    {
        get => IsPlaying ? (float)(voice!.Place / Mixer.Rate) : 0;
        set => Mixer.Change(voice, this, value, static (it, seconds) => it.Seek(seconds * (double)Mixer.Rate));
    }

    /// <summary>Plays the clip from its beginning. Hidden sources stay silent.</summary>
    public void Play(float delay = 0, float fadeIn = 0)
    {
        if (IsPlaying)
            Mixer.Change(voice, this, static it => it.Release());
        if (Clip is null || !IsLive)
            return;
        Follow();
        voice = Mixer.Play(this, Clip, share: 1, isExtra: false);
        if (delay > 0)
            Mixer.Change(voice, this, delay, static (it, seconds) => it.Wait(seconds));
        if (fadeIn <= 0)
            return;
        Mixer.Change(voice, this, static it => it.FadeFrom(0));
        FadeTo(1, fadeIn);
    }

    /// <summary>Plays a clip to its end, over whatever else this plays.</summary>
    public void PlayOnce(SoundClip clip, float volume = 1)
    {
        if (!IsLive)
            return;
        Follow();
        Mixer.Play(this, clip, volume, isExtra: true);
    }

    public void Pause() => Mixer.Pause(this, true);

    public void Resume() => Mixer.Pause(this, false);

    /// <summary>Ends the clip and all that plays on top of it.</summary>
    public void Stop() => Mixer.Release(this);

    /// <summary>Ends the clip slowly. It plays until then.</summary>
    public void Stop(float fadeOut) => Mixer.Change(voice, this, fadeOut, static (it, seconds) => it.EndFaded(seconds));

    /// <summary>Slides the loudness to a share of the volume.</summary>
    public void FadeTo(float share, float seconds) =>
        Mixer.Change(voice, this, (share, seconds), static (it, to) => it.FadeTo(to.share, to.seconds));

    /// <summary>The loudness at the listener.</summary>
    internal float HeardGain { get; private set; }

    /// <summary>The side from which the source is heard: -1 is the left, 1 the right.</summary>
    internal float HeardPan { get; private set; }

    protected internal override void OnEnabled()
    {
        if (PlaysWhenShown)
            Play();
    }

    protected internal override void OnLateUpdate() => Follow();

    protected internal override void OnDisabled() => Stop();

    // Sounds beside the ear are still heard a little on the other side.
    const float MostPan = 0.7f;

    // The picture shows a narrow part of the world. Things at its edge are to be heard from the side.
    const float Widening = 3;

    // The last voice of the clip. It may have ended, and belong to another source by now.
    Voice? voice;

    /// <summary>Works out how loud and from which side the source is heard at its present place.</summary>
    void Follow()
    {
        (HeardGain, HeardPan) = (Volume, 0);
        if (InSpace <= 0 || AudioListener.Current is not { } ear)
            return;
        var way = Node.Position - ear.Node.Position;
        float distance = way.Length();
        HeardGain *= float.Lerp(1, RollOff.At(distance, Near, Far), InSpace);
        float side = Vector3.Dot(way, ear.Node.Right) / MathF.Max(MathF.Max(distance, Near), 0.001f);
        HeardPan = Math.Clamp(side * Widening, -1, 1) * MostPan * InSpace;
    }
}
