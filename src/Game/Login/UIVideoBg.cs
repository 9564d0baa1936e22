using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The film behind the first scenes, from the download to the login: a fleet on its way into the dawn. It is no recording but a
/// clip that moves ships, sun and ground, so it is sharp in every window. It outlives the scenes until the player enters the lobby.
/// </summary>
public sealed class UIVideoBg : Component
{
    public static UIVideoBg ins => live.OrNull()!;

    public Node m_Obj;

    /// <summary>Covers the picture until all that flies in it is there.</summary>
    public Image objVideoBlack;
    public ModelSpot[] ships = [];
    public Animator videoPlayer;

    /// <summary>All is there, and the film runs.</summary>
    public bool isPlay { get; private set; }

    /// <summary>Where the film stands, at 30 pictures a second.</summary>
    public long playFrame => (long)(videoPlayer.ShareNow() * videoPlayer.LengthOf(Film) * FramesASecond);

    /// <summary>Goes on with the film that is there, or begins it.</summary>
    public static void Begin()
    {
        if (ins is { } film)
            film.PlayVideo();
        else
            Scenes.Keep(Template.Make<UIVideoBg>("films/GameIntro").Node);
    }

    /// <summary>From the beginning.</summary>
    /// <param name="isBg">Behind the first scene: out of the dark, and with its music.</param>
    public void PlayVideoIntro(bool isBg)
    {
        if (isBg)
            SoundManager.Instance.PlayIntroSound();
        PlayVideo(0, isBg);
    }

    /// <summary>From one of its pictures on.</summary>
    public void PlayVideo(long frame, bool isBg)
    {
        isPlay = false;
        // It comes out of the dark, or out of the picture that the player has just left.
        if (isBg)
            objVideoBlack.Alpha = Crossfade.IsOn ? 0 : 1;
        preparing?.Stop();
        preparing = StartRoutine(Prepare(frame));
    }

    public void PlayVideo() => videoPlayer.Speed = 1;

    public void PauseVideo() => videoPlayer.Speed = 0;

    public void Hide()
    {
        if (!m_Obj.IsActive)
            return;
        lastFrame = playFrame;
        isPlay = false;
        m_Obj.SetActive(false);
    }

    /// <summary>Goes on where it was hidden or held.</summary>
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
    const float Dawning = 0.8f;

    static UIVideoBg? live;

    Routine? preparing;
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
