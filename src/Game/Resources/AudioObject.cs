using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// One sound effect in the world. It is in use while it is shown: hiding it gives it back to <see cref="SoundManager"/>, which it
/// does itself when its clip has ended or its owner is gone.
/// </summary>
public class AudioObject : Component
{
    public AudioSource m_AudioSource;

    // The template may fill these with the object's own node. Nothing reads them.
    public Node m_Obj;
    public Node m_Tran;

    /// <summary>Whether the sound belongs to the background, whose loudness players set apart.</summary>
    [NotCopied]
    public bool m_IsAmbient;

    /// <summary>The sound's own loudness, 0 to 1, beside the player's setting.</summary>
    [NotCopied]
    public float m_Val = 1;

    /// <summary>The number of the sound in the table; 0 if it is played by its name.</summary>
    [NotCopied]
    public int m_SoundId;

    /// <summary>A number that changes with each sound that this object plays, see <see cref="SoundHandle"/>.</summary>
    internal int Turn { get; private set; }

    /// <summary>
    /// Whether the object was placed in a scene by hand. Then it keeps its clip when hidden, and always counts as an effect.
    /// </summary>
    public bool m_IsArtAdd;

    /// <summary>Whether the roll-off was changed for this sound. The next one gets the usual one again.</summary>
    public bool m_IsCurveInit;

    public AudioObject()
    {
        watching = new(CheckAgent);
        following = new(CheckTarget);
        fading = new(Fade);
    }

    public void Init(SoundClip? clip, bool isloop)
    {
        if (clip is not null)
            m_AudioSource.Clip = clip;
        SetLoop(isloop);
        m_IsArtAdd = m_IsCurveInit = false;
    }

    public void SetLoop(bool isloop) => m_AudioSource.Loops = isloop;

    public void Play()
    {
        FollowLevel();
        m_AudioSource.Play();
    }

    public void Stop() => m_AudioSource.Stop();

    /// <summary>Hides the object when its clip has ended, however fast the game runs.</summary>
    public void AutoHide() => hidesAtEnd = true;

    /// <summary>Hides the object after some seconds of the game. A later call replaces an earlier one.</summary>
    public void AutoHide(float time) => RestartCall(time, this, hide);

    public void AutoHideCancel()
    {
        hidesAtEnd = false;
        CancelCall(hide);
    }

    /// <summary>Stops the sound after some seconds of the game. A later call replaces an earlier one.</summary>
    public void AutoStop(float time) => RestartCall(time, this, static it => it.Stop());

    /// <summary>Stops the sound, and plays it from its beginning after some seconds of the game.</summary>
    public void SetStartDelay(float delay)
    {
        Stop();
        RestartCall(delay, this, play);
    }

    /// <summary>Ends the sound when its owner is no longer shown.</summary>
    public void SetAgent(Node obj)
    {
        StopRoutine(watch);
        watch = StartRoutine(watching.With(obj));
    }

    /// <summary>Moves the sound along with a node. Once the node is gone, the sound stays at its last place.</summary>
    public void StartTargetMove(Node tran)
    {
        SetActive(true);
        StopRoutine(follow);
        follow = StartRoutine(following.With(tran));
    }

    /// <summary>Raises <see cref="m_Val"/> to 1. To fade in from silence, set it to 0 before.</summary>
    public void FadeIn(float time)
    {
        if (m_Val == 0)
        {
            // The source plays already, and would keep its old loudness until the frame ends.
            m_AudioSource.FadeTo(0, 0);
            m_AudioSource.FadeTo(1, SourceRise);
        }
        StartRoutine(SoundFade(m_AudioSource, delay: 0, time, val: 1, ishide: false));
    }

    /// <summary>Fades the sound out and gives the object back. It no longer follows any node.</summary>
    public void FadeOut(float time)
    {
        if (!IsShown)
            return;
        CancelCalls();
        StopRoutines();
        StartRoutine(SoundFade(m_AudioSource, delay: 0, time, val: 0, ishide: true));
    }

    /// <summary>Changes <see cref="m_Val"/> gradually while the sound plays. Times are seconds of the game.</summary>
    /// <param name="source">The fade ends early when this source does.</param>
    /// <param name="ishide">Whether the object is given back at the end.</param>
    public IEnumerator<Wait> SoundFade(AudioSource source, float delay, float fadetime, float val, bool ishide) =>
        fading.With(new(source, delay, fadetime, val, ishide)).GetEnumerator();

    /// <summary>Ends the sound and gives the object back.</summary>
    public void Hide()
    {
        if (m_IsCurveInit)
            m_AudioSource.RollOff = usualRollOff;
        m_IsCurveInit = false;
        SetActive(false);
    }

    protected override void OnCreated() => usualRollOff = m_AudioSource.RollOff;

    protected override void OnUpdate()
    {
        if (m_AudioSource.IsPlaying)
            FollowLevel();
        else if (hidesAtEnd && !IsPending(play))
            Hide();
    }

    protected override void OnDisabled()
    {
        Turn++;
        if (m_IsArtAdd)
            return;
        hidesAtEnd = false;
        m_AudioSource.Clip = null;
        CancelCalls();
    }

    static readonly Action<AudioObject> hide = static it => it.Hide(),
        play = static it => it.Play();

    // Seconds in which a source that begins with silence becomes as loud as m_Val says.
    const float SourceRise = 0.1f;

    readonly record struct Fading(AudioSource Source, float Delay, float Seconds, float To, bool Hides);

    readonly RoutinePool<Node> watching;
    readonly RoutinePool<Node> following;
    readonly RoutinePool<Fading> fading;
    Routine? watch;
    Routine? follow;
    RollOff usualRollOff;
    bool hidesAtEnd;

    /// <summary>Makes the source as loud as the sound and the player's settings say.</summary>
    void FollowLevel()
    {
        bool isAmbient = m_IsAmbient && !m_IsArtAdd;
        // No file plays louder than it is, whatever its caller asks for.
        m_AudioSource.Volume =
            SoundManager.LoudnessOf(isAmbient ? SoundManager.m_AmbientSoundVal : SoundManager.m_SoundVal)
            * MathF.Min(m_Val, 1);
    }

    IEnumerable<Wait> CheckAgent(RoutinePool<Node> its)
    {
        var agent = its.Argument;
        while (agent != null && agent.IsShown)
            yield return Wait.EndOfFrame;
        Hide();
    }

    IEnumerable<Wait> CheckTarget(RoutinePool<Node> its)
    {
        var target = its.Argument;
        while (target != null)
        {
            Node.Position = target.Position;
            yield return Wait.EndOfFrame;
        }
    }

    IEnumerable<Wait> Fade(RoutinePool<Fading> its)
    {
        var fade = its.Argument;
        if (fade.Delay > 0)
            yield return Wait.Seconds(fade.Delay);
        float start = m_Val;
        for (float time = Time.Delta; time < fade.Seconds && fade.Source.IsPlaying; time += Time.Delta)
        {
            m_Val = float.Lerp(start, fade.To, time / fade.Seconds);
            yield return Wait.EndOfFrame;
        }
        m_Val = fade.To;
        if (fade.Hides)
            Hide();
    }
}
