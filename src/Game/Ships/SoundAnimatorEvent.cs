using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Plays the sounds of an animated scene, whose animations call the methods here. Sounds that repeat or can be stopped end when
/// the scene is hidden.
/// </summary>
public sealed class SoundAnimatorEvent : Component
{
    /// <summary>The place of the sounds; if it isn't set, the own node.</summary>
    public Node m_Tran;

    /// <summary>Other places, one of which an animation can choose.</summary>
    public Node[] m_Trans = [];

    /// <summary>The animation with which the ship arrives, a row of <see cref="PLAY_DATA.resCutAnis"/>.</summary>
    [NotCopied]
    public int m_IntorAniId;

    /// <summary>The model of the ship that arrives.</summary>
    [NotCopied]
    public string m_IntorShipModel = "";

    /// <summary>Plays a sound at the place of the scene.</summary>
    [ClipEvent]
    public void SoundPlay3D(int value)
    {
        var sound = Play3D(m_Tran, value);
        if (sound.OrNull()?.m_AudioSource.Loops == true)
            Keep(m_List, sound);
    }

    /// <summary>Plays a sound at the place that <see cref="SetPosSoundPlay3D"/> has chosen.</summary>
    [ClipEvent]
    public void PosTranSoundPlay3D(int value)
    {
        if (m_Trans.ElementAtOrDefault(m_Pos).OrNull() is { } place)
            Keep(m_List, Play3D(place, value));
    }

    /// <summary>Chooses one of <see cref="m_Trans"/> for the next sounds, by its index.</summary>
    [ClipEvent]
    public void SetPosSoundPlay3D(int value) => m_Pos = value;

    /// <summary>Plays a sound that is heard alike everywhere.</summary>
    [ClipEvent]
    public void SoundPlay2D(int value) => Play2D(value);

    /// <summary>Plays such a sound again and again.</summary>
    [ClipEvent]
    public void LoopSoundPlay2D(int value) => Play2D(value).OrNull()?.SetLoop(true);

    /// <summary>Stops the first running sound with this number.</summary>
    [ClipEvent]
    public void StopSound(int value)
    {
        var sound = m_List2D.Concat(m_List).FirstOrDefault(it => it.OrNull()?.m_SoundId == value);
        sound.OrNull()?.Hide();
    }

    /// <summary>Sets the volume of the music until the scene is hidden, as a share of the player's setting.</summary>
    [ClipEvent]
    public void SetBGMVolume(float value)
    {
        isBgmChanged = true;
        UIOption.SetVolumes();
        SoundManager.Instance.SetBGMVolume(SoundManager.m_BGMVal * value);
    }

    /// <summary>Plays a sound; 0 for that of the arriving ship in battle.</summary>
    [ClipEvent]
    public void SoundPlayInGameIntro(int value) =>
        Play2D(value != 0 ? value : PLAY_DATA.ins.GetSoundPlayInGameIntro(m_IntorShipModel, m_IntorAniId));

    /// <summary>Plays a sound; 0 for that of the arriving ship in the lobby.</summary>
    [ClipEvent]
    public void SoundLobbyIntro(int value) =>
        Play2D(value != 0 ? value : PLAY_DATA.ins.GetSoundLobbyIntro(m_IntorShipModel));

    /// <summary>Plays a sound; 0 for that of the ship when it leaves to scout.</summary>
    [ClipEvent]
    public void SoundLobbyScout(int value) =>
        Play2D(value != 0 ? value : PLAY_DATA.ins.GetSoundLobbyScoutIntro(m_IntorShipModel));

    /// <summary>Plays a sound instead of the music, until the scene is hidden.</summary>
    [ClipEvent]
    public void SoundCutScenePlay(int value)
    {
        if (value == 0)
            return;
        Play2D(value);
        SetBGMVolume(0);
    }

    /// <summary>Plays a sound and fades the music out, until the scene is hidden.</summary>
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

    // The seconds in which sounds fade out when their scene is hidden.
    const float Ringing = 0.3f;

    readonly List<SoundHandle> m_List = [];
    readonly List<SoundHandle> m_List2D = [];
    int m_Pos;
    bool m_IsMuteBgm;
    bool isBgmChanged;

    /// <summary>Returns the music to the player's current setting, which may have changed. After a silence it fades in.</summary>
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
        // Finished sounds are removed, because a long scene starts many.
        list.RemoveAll(static it => it.OrNull() is null);
        list.Add(sound);
    }
}
