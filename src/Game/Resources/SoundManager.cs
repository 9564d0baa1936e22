using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The game's sound: effects in the world and on the screen, and the music. It lives as long as the program; the levels that the
/// player sets hold for all of it.
/// </summary>
public partial class SoundManager : SingletonTemplate<SoundManager>, IScreenSounds
{
    // Sounds that several screens play, by their numbers in the sound table.
    public const int BackSound = 90001;
    public const int PressSound = 90002;
    public const int UpgradeSound = 90045;
    public const int CountSound = 90058;
    public const int NoticeSound = 90059;
    public const int TapeSound = 90061;
    public const int RewardSound = 90071;
    public const int ClaimSound = 90079;

    // The keys under which the device stores whether music and effects are on, and how loud they are.
    public const string MusicSwitchKey = "IS_BGM_SOUND";
    public const string MusicLevelKey = "BGM_SOUND_VAL";
    public const string EffectSwitchKey = "IS_EFFECT_SOUND";
    public const string EffectLevelKey = "EFFECT_SOUND_VAL";

    /// <summary>How loud effects are, 0 to 1.</summary>
    public static float m_SoundVal { get; private set; } = 1;

    /// <summary>How loud music is, 0 to 1.</summary>
    public static float m_BGMVal { get; private set; } = 1;

    /// <summary>How loud the background is, 0 to 1.</summary>
    public static float m_AmbientSoundVal { get; private set; } = 1;

    /// <summary>
    /// The loudness of effects and surroundings for their level in the options. It is squared, so that half a slider sounds half
    /// as loud.
    /// </summary>
    public static float LoudnessOf(float level) => level * level;

    /// <summary>The scene whose sounds are played; null between two scenes.</summary>
    public static ISoundScene? Scene
    {
        get => scene is EngineObject { IsDestroyed: true } ? null : scene;
        set => scene = value;
    }

    public override void Init()
    {
        m_BGMVal = Stored(MusicSwitchKey, MusicLevelKey);
        m_SoundVal = Stored(EffectSwitchKey, EffectLevelKey);
        m_AmbientSoundVal = Levels.Chosen.Ambient;
        foreach (var (kind, most) in Limits)
            Mixer.SetLimit(kind, most);
        m_Sources = new("sounds/AudioObject", Node);
        m_UISource = Node.Add<AudioSource>();
        m_PressSource = Node.Add<AudioSource>();
        m_UISource.Priority = m_PressSource.Priority = ScreenPriority;
        m_BGMPlayer = NewPlayer();
        m_BGMPlayerSub = NewPlayer();
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, this, EndSession, alsoHidden: true);
        BackKey.Taken += AnswerBackKey;
    }

    public void SetSoundVolume(float volume) => m_SoundVal = volume;

    public void SetBGMVolume(float volume)
    {
        m_BGMVal = volume;
        // Sets the volume of music that begins in this moment, too.
        m_BGMPlayer.SetVolumes();
        m_BGMPlayerSub.SetVolumes();
    }

    public void SetAmbientSoundVolume(float volume) => m_AmbientSoundVal = volume;

    /// <summary>Sets all three levels to those of the options.</summary>
    public void TakeChosenLevels()
    {
        var chosen = Levels.Chosen;
        SetSoundVolume(chosen.Effects);
        SetBGMVolume(chosen.Music);
        SetAmbientSoundVolume(chosen.Ambient);
    }

    /// <summary>Fades everything out, until <see cref="AllSoundFadeIn"/>.</summary>
    public void AllSoundFadeOut(float time)
    {
        isFadedOut = true;
        FadeAll(time, default);
    }

    /// <summary>Brings everything back to what the player has chosen.</summary>
    public void AllSoundFadeIn(float time)
    {
        isFadedOut = false;
        FadeAll(time, Levels.Chosen);
    }

    protected override void OnUpdate()
    {
        StepMusic();
        StepPress();
    }

    protected override void OnDestroyed() => BackKey.Taken -= AnswerBackKey;

    /// <summary>Ends the sounds and the music of a session.</summary>
    void EndSession()
    {
        BGMStop();
        ClearAudioObject();
        InitLobbyBgm();
    }

    /// <summary>Plays the sound of the button for going back when the back key has done something.</summary>
    void AnswerBackKey() => PlayPress(BackSound);

    // If too many sounds play, those with lower numbers are heard: the music has 0, sounds in the world have 128.
    const int ScreenPriority = 80;

    // The most sounds of a kind that are heard at once. The ear gains nothing from more.
    static readonly (string Kind, int Most)[] Limits =
    [
        ("Shot", 6),
        ("Hit", 4),
        ("Explosion", 5),
        ("Wall", 2),
        ("Engine", 3),
        ("Ui", 5),
    ];

    static ISoundScene? scene;

    // A scene that has gone would stay in memory as long as it, or one of its ships, is known here.
    static SoundManager() =>
        Scenes.Emptied += static () =>
        {
            scene = Scene;
            if (CheckInstance())
                Instance.SuperpositionsInit();
        };

    Routine? fadeOfAll;
    bool isFadedOut;

    void FadeAll(float time, Levels to)
    {
        StopRoutine(fadeOfAll);
        fadeOfAll = StartRoutine(Fade());

        IEnumerator<Wait> Fade()
        {
            var from = new Levels(m_SoundVal, m_BGMVal, m_AmbientSoundVal);
            for (var way = new Ramp(0, 1, time); way.IsOn; )
            {
                way.Step(Time.Delta);
                m_SoundVal = float.Lerp(from.Effects, to.Effects, way.Value);
                m_BGMVal = float.Lerp(from.Music, to.Music, way.Value);
                m_AmbientSoundVal = float.Lerp(from.Ambient, to.Ambient, way.Value);
                yield return Wait.EndOfFrame;
            }
        }
    }

    /// <summary>The level that was chosen last, for the time before the options have been read.</summary>
    static float Stored(string isOn, string level) =>
        Preferences.GetInt(isOn, 1) != 0 ? Math.Clamp(Preferences.GetFloat(level, 1), 0, 1) : 0;

    /// <summary>How loud each kind of sound is, 0 to 1.</summary>
    readonly record struct Levels(float Effects, float Music, float Ambient)
    {
        /// <summary>The levels of the options; 1 until the options have been read.</summary>
        public static Levels Chosen =>
            new(
                Of(PLAY_DATA.OP_KEY.IS_SOUND_EFFECT_VOLUME, PLAY_DATA.OP_KEY.SOUND_EFFECT_VOLUME),
                Of(PLAY_DATA.OP_KEY.IS_SOUND_BACKGROUND_VOLUME, PLAY_DATA.OP_KEY.SOUND_BACKGROUND_VOLUME),
                Of(PLAY_DATA.OP_KEY.IS_SOUND_AMBIENT_VOLUME, PLAY_DATA.OP_KEY.SOUND_AMBIENT_VOLUME)
            );

        static float Of(PLAY_DATA.OP_KEY isOn, PLAY_DATA.OP_KEY level) =>
            PLAY_DATA.ins?.dicOption is not { } options ? 1
            : options.GetValueOrDefault(isOn) == 0 ? 0
            : options.GetValueOrDefault(level);
    }
}
