using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The film behind the first scenes, of a fleet that flies into the dawn. It isn't a recording but an animation of ships, sun and
/// ground, so it is sharp at any size. It is kept from scene to scene until the login closes.
/// </summary>
public sealed class UIVideoBg : Component
{
    public static UIVideoBg ins => live.OrNull()!;

    public Node m_Obj;

    /// <summary>Covers the picture until the ships are loaded.</summary>
    public Image objVideoBlack;
    public ModelSpot[] ships = [];
    public Animator videoPlayer;

    /// <summary>Whether everything is loaded and the film is running.</summary>
    public bool isPlay { get; private set; }

    /// <summary>The current frame of the film, at 30 frames a second.</summary>
    public long playFrame => (long)(videoPlayer.ShareNow() * videoPlayer.LengthOf(Film) * FramesASecond);

    /// <summary>Continues the film, or starts it if there is none.</summary>
    public static void Begin()
    {
        if (ins is { } film)
            film.PlayVideo();
        else
            Scenes.Keep(Template.Make<UIVideoBg>("films/GameIntro").Node);
    }

    /// <summary>Plays the film from the beginning.</summary>
    /// <param name="isBg">Whether to fade in from black and play the music, as in the first scene.</param>
    public void PlayVideoIntro(bool isBg)
    {
        if (isBg)
            SoundManager.Instance.PlayIntroSound();
        PlayVideo(0, isBg);
    }

    /// <summary>Plays the film from a frame on.</summary>
    /// <param name="isBg">Whether to fade in from black.</param>
    public void PlayVideo(long frame, bool isBg)
    {
        isPlay = false;
        // The film fades in from black, unless the scene before is still fading out.
        if (isBg)
            objVideoBlack.Alpha = Crossfade.IsOn ? 0 : 1;
        preparing?.Stop();
        preparing = StartRoutine(Prepare(frame));
    }

    /// <summary>Lets a paused film go on. The overload with a frame starts it anew.</summary>
    public void PlayVideo() => videoPlayer.Speed = 1;

    public void PauseVideo() => videoPlayer.Speed = 0;

    /// <summary>Hides the film and remembers where it was.</summary>
    public void Hide()
    {
        if (!m_Obj.IsActive)
            return;
        lastFrame = playFrame;
        isPlay = false;
        m_Obj.SetActive(false);
    }

    /// <summary>Continues the film where it was hidden or paused.</summary>
    public void RePlayVidoe()
    {
        if (!m_Obj.IsActive)
        {
            m_Obj.SetActive(true);
            SoundManager.Instance.PlayIntroSound();
            PlayVideo(lastFrame, isBg: false);
        }
        PlayVideo();
    }

    protected override void OnCreated() => live = this;

    protected override void OnStarted() => PlayVideoIntro(true);

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(live, this))
            live = null;
    }

    const string Film = "GameIntro";
    const float FramesASecond = 30;

    // The seconds in which the film fades in from black.
    const float Dawning = 0.8f;

    static UIVideoBg? live;

    Routine? preparing;

    // The frame at which the film was hidden.
    long lastFrame;

    IEnumerator<Wait> Prepare(long frame)
    {
        foreach (var ship in ships)
            yield return Wait.For(Assets.Load<Model>(ship.Model));
        videoPlayer.Play(Film, frame / FramesASecond / videoPlayer.LengthOf(Film));
        isPlay = true;
        Tween.Alpha(objVideoBlack.Node, 0, Dawning);
    }
}
