using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Plays the sounds of an animated scene: its clips call the methods here. What goes on or could be stopped is kept, and falls silent
/// when the scene is hidden.
/// </summary>
public sealed class SoundAnimatorEvent : Component
{
    /// <summary>Where sounds come from; the own node when none is set.</summary>
    public Node m_Tran;

    /// <summary>Other places, of which a clip chooses one.</summary>
    public Node[] m_Trans = [];

    // The ship that flies in, and its movement.
    [Fresh]
    public int m_IntorAniId;

    [Fresh]
    public string m_IntorShipModel = "";

    [ClipEvent]
    public void SoundPlay3D(int value)
    {
        var sound = Play3D(m_Tran, value);
        if (sound.OrNull()?.m_AudioSource.Loops == true)
            Keep(m_List, sound);
    }

    [ClipEvent]
    public void PosTranSoundPlay3D(int value)
    {
        if (m_Trans.ElementAtOrDefault(m_Pos).OrNull() is { } place)
            Keep(m_List, Play3D(place, value));
    }

    [ClipEvent]
    public void SetPosSoundPlay3D(int value) => m_Pos = value;

    [ClipEvent]
    public void SoundPlay2D(int value) => Play2D(value);

    [ClipEvent]
    public void LoopSoundPlay2D(int value) => Play2D(value).OrNull()?.SetLoop(true);

    /// <summary>Ends the first of the kept sounds with this number.</summary>
    [ClipEvent]
    public void StopSound(int value)
    {
        var sound = m_List2D.Concat(m_List).FirstOrDefault(it => it.OrNull()?.m_SoundId == value);
        sound.OrNull()?.Hide();
    }

    /// <summary>How loud the music is until the scene is hidden: a share of what the player has chosen.</summary>
    [ClipEvent]
    public void SetBGMVolume(float value)
    {
        isBgmChanged = true;
        UIOption.SetVolumes();
        SoundManager.Instance.SetBGMVolume(SoundManager.m_BGMVal * value);
    }

    // Without a number, the sound of the ship that flies in.
    [ClipEvent]
    public void SoundPlayInGameIntro(int value) =>
        Play2D(value != 0 ? value : PLAY_DATA.ins.GetSoundPlayInGameIntro(m_IntorShipModel, m_IntorAniId));

    [ClipEvent]
    public void SoundLobbyIntro(int value) =>
        Play2D(value != 0 ? value : PLAY_DATA.ins.GetSoundLobbyIntro(m_IntorShipModel));

    [ClipEvent]
    public void SoundLobbyScout(int value) =>
        Play2D(value != 0 ? value : PLAY_DATA.ins.GetSoundLobbyScoutIntro(m_IntorShipModel));

    /// <summary>Plays it instead of the music, until the scene is hidden.</summary>
    [ClipEvent]
    public void SoundCutScenePlay(int value)
    {
        if (value == 0)
            return;
        Play2D(value);
        SetBGMVolume(0);
    }

    /// <summary>The same, but the music fades.</summary>
    [ClipEvent]
    public void SoundCutScenePlayAndBgmMute(int value)
    {
        if (value == 0)
            return;
        Play2D(value);
        m_IsMuteBgm = true;
        FadeMusic(0);
    }

    public void AllSoundHide()
    {
        End(m_List);
        End(m_List2D);

        static void End(List<SoundHandle> sounds)
        {
            foreach (var it in sounds)
                it.OrNull()?.FadeOut(Ringing);
            sounds.Clear();
        }
    }

    protected override void OnCreated()
    {
        if (m_Tran == null)
            m_Tran = Node;
    }

    protected override void OnDisabled()
    {
        AllSoundHide();
        if (!SoundManager.CheckInstance())
            return;
        if (m_IsMuteBgm)
            FadeMusic(1);
        if (isBgmChanged)
            ReturnMusic();
        m_IsMuteBgm = isBgmChanged = false;
    }

    const float FadeTime = 2;

    // Seconds in which a sound dies away that its scene doesn't outlive.
    const float Ringing = 0.3f;

    readonly List<SoundHandle> m_List = [];
    readonly List<SoundHandle> m_List2D = [];
    int m_Pos;
    bool m_IsMuteBgm;
    bool isBgmChanged;

    /// <summary>As loud as the player wants it, who may have changed his mind meanwhile. Out of a silence it comes slowly.</summary>
    static void ReturnMusic()
    {
        var sounds = SoundManager.Instance;
        if (SoundManager.m_BGMVal == 0)
            sounds.SetBGMPlayerFadeIn(sounds.m_BGMPlayer, 0, FadeTime);
        UIOption.SetVolumes();
    }

    static void FadeMusic(float to)
    {
        var sounds = SoundManager.Instance;
        sounds.StartRoutine(sounds.BGMPlayerFade(0, FadeTime, to, sounds.m_BGMPlayer));
    }

    static SoundHandle Play3D(Node place, int value) =>
        SoundManager.Instance.PlayShotSound(place.Position, 1, value, null, true, false);

    SoundHandle Play2D(int value)
    {
        if (value == 0)
            return default;
        var sound = SoundManager.Instance.UIPlayShotSound(m_Tran.Position, 1, value);
        Keep(m_List2D, sound);
        return sound;
    }

    static void Keep(List<SoundHandle> list, SoundHandle sound)
    {
        // A scene that goes on for hours starts many.
        list.RemoveAll(static it => it.OrNull() is null);
        list.Add(sound);
    }
}
