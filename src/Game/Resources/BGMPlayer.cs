using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Plays a group of music pieces one after another, each as often as its row says, and crosses over between them. Two sources
/// take turns: one plays, the other fades out the piece before.
/// </summary>
public class BGMPlayer : Component
{
    /// <summary>The loudness of this music, 0 to 1, beside the setting in the options.</summary>
    public float m_Val = 1;

    public void Init()
    {
        m_AudioSource = NewSource();
        m_AudioSourceSub = NewSource();
        Enabled = false;
    }

    public bool isPlay() => m_AudioSource.IsPlaying;

    public void SetValum(float val) => m_Val = val;

    /// <summary>Called once when a group of a single piece comes to its end.</summary>
    public void SetCallback(Action? callback) => m_EndCallBack = callback;

    /// <summary>Reads a group, such as "80001_80002". Pieces that the table or the packages lack are left out.</summary>
    public void SetPlayGroup(string list)
    {
        m_SoundDataList.Clear();
        foreach (int id in IdsOf(list))
            if (Rows.TryGetValue(id, out var row) && ResourceManager.LoadAudioClip(row.SoundName) is { } clip)
                m_SoundDataList.Add(new Track(row, clip));
        if (m_SoundDataList.Count == 0)
            Log.Once(LogKind.Warning, $"There is no music for \"{list}\".");
    }

    /// <summary>Reads a group in the background, for a later moment that can't wait for it.</summary>
    public static void Preload(string list)
    {
        foreach (int id in IdsOf(list))
            if (Rows.TryGetValue(id, out var row))
                ResourceManager.PreloadSound(row.SoundName);
    }

    public void Play() => Play(0);

    public void Play(float fadein) => Begin(fadein, isLobby: false);

    /// <summary>Plays a group of the lobby. After its last piece <see cref="SoundManager"/> draws another one.</summary>
    public void LobbyPlay(float fadein) => Begin(fadein, isLobby: true);

    public void DelayPlay(float delay) => After(delay, this, static it => it.Play());

    /// <summary>Ends at once and forgets the group.</summary>
    public void Hide()
    {
        CancelCalls();
        intro?.Drop();
        m_AudioSource.Stop();
        m_AudioSourceSub.Stop();
        m_SoundDataList.Clear();
        m_Val = 1;
        m_SourceVal = m_SourceValSub = new Ramp(1);
        m_EndCallBack = null;
        Enabled = IsIntro = false;
    }

    public void Hide(float delayTime) => After(delayTime, this, static it => it.Hide());

    public void Pause()
    {
        m_AudioSource.Pause();
        m_AudioSourceSub.Pause();
    }

    public void UnPause()
    {
        m_AudioSource.Resume();
        m_AudioSourceSub.Resume();
    }

    /// <summary>Fades the current piece in.</summary>
    public void SetFadeIn(float fadetime) => m_SourceVal = new Ramp(0, 1, fadetime);

    /// <summary>Fades out the piece before the current one.</summary>
    public void SetFadeOutChange(float fadetime) => m_SourceValSub = new Ramp(1, 0, fadetime);

    /// <summary>The seconds of the group that have been played.</summary>
    public float GetPlayTime()
    {
        float before = 0;
        for (int i = 0; i < m_Step && i < m_SoundDataList.Count; i++)
            before += m_SoundDataList[i].Clip.Length * Math.Max(1, m_SoundDataList[i].Row.is_Loop);
        return before + m_AudioSource.Position;
    }

    /// <summary>Whether the music of the title plays or is being read.</summary>
    public bool IsIntro { get; private set; }

    /// <summary>Plays the music of the title, for ever.</summary>
    public void PlayIntroSound()
    {
        IsIntro = true;
        intro = Assets.Load<SoundClip>(IntroMusic, PlayIntro);
    }

    protected override void OnUpdate()
    {
        StepGroup();
        // Fades take real seconds, however fast the game runs.
        m_SourceVal.Step(Time.RealDelta);
        if (m_SourceValSub.Step(Time.RealDelta))
            m_AudioSourceSub.Stop();
        SetVolumes();
    }

    const string IntroMusic = "sounds/music-vigil-rest.ogg";

    // Seconds. The piece is faded in, because it begins with the ringing of its own end.
    const float IntroFade = 1;

    // Seconds of a fade if the piece's row doesn't tell.
    const float PlainFade = 0.3f;

    readonly record struct Track(SOUND_DATA Row, SoundClip Clip)
    {
        public float FadeIn => Row.FadeInTime > 0 ? Row.FadeInTime : PlainFade;
        public float FadeOut => Row.FadeOutTime > 0 ? Row.FadeOutTime : PlainFade;

        /// <summary>The second at which the next piece begins.</summary>
        public float SwitchAt => Clip.Length - FadeOut;

        /// <summary>Whether the group never goes on from this piece.</summary>
        public bool IsEndless => Row.is_Loop == SOUND_DATA.ForEver;

        /// <summary>Whether the source begins the piece again at its end.</summary>
        public bool Repeats => Row.is_Loop is not (0 or 1);
    }

    readonly List<Track> m_SoundDataList = new(4);
    AudioSource m_AudioSource;
    AudioSource m_AudioSourceSub;
    Ramp m_SourceVal = new(1);
    Ramp m_SourceValSub = new(1);
    Action? m_EndCallBack;
    Ticket<SoundClip>? intro;

    /// <summary>Whether the group is one of the lobby's.</summary>
    bool m_IsLooby;

    /// <summary>The index of the current piece in the group.</summary>
    int m_Step;

    /// <summary>How often the current piece has been played to its end.</summary>
    int m_LoopCnt;

    /// <summary>The position of the current piece in the last frame, in seconds.</summary>
    float m_BeforTime;

    int NextStep => (m_Step + 1) % m_SoundDataList.Count;

    // Kept, because the same few groups are asked for again and again.
    static readonly Dictionary<string, int[]> groups = [];

    static int[] IdsOf(string list)
    {
        if (!groups.TryGetValue(list, out int[]? ids))
            groups.Add(list, ids = [.. list.Split('_').Select(Utility.ToId)]);
        return ids;
    }

    static OrderedDictionary<int, SOUND_DATA> Rows => PLAY_DATA.ins.dataSound.m_Dic;

    AudioSource NewSource()
    {
        var source = Node.Add<AudioSource>();
        source.Bus = SoundBus.Music;
        source.Priority = 0;
        return source;
    }

    void Begin(float fadein, bool isLobby)
    {
        m_IsLooby = isLobby;
        if (m_SoundDataList.Count == 0)
            return;
        Enabled = true;
        m_SourceVal = new Ramp(1);
        if (fadein > 0)
            SetFadeIn(fadein);
        m_SourceValSub = new Ramp(1);
        m_AudioSourceSub.Stop();
        Start(0);
    }

    /// <summary>Plays a piece of the group from its beginning.</summary>
    void Start(int step)
    {
        m_Step = step;
        m_LoopCnt = 0;
        m_BeforTime = 0;
        var track = m_SoundDataList[step];
        m_AudioSource.Clip = track.Clip;
        m_AudioSource.Loops = track.Repeats;
        SetVolumes();
        m_AudioSource.Play();
    }

    void StepGroup()
    {
        // A player that fades out for other music doesn't go on to its next piece.
        if (m_SoundDataList.Count == 0 || SoundManager.Instance.m_BGMPlayer != this)
            return;
        var track = m_SoundDataList[m_Step];
        if (m_SoundDataList.Count == 1 && !m_IsLooby)
        {
            if (m_EndCallBack is not null && IsAtSwitch(track))
                Once.Call(ref m_EndCallBack);
            return;
        }
        if (track.IsEndless)
            return;
        if (m_LoopCnt < track.Row.is_Loop)
        {
            float position = m_AudioSource.Position;
            // The piece has begun again, or has ended: then the position is 0, too.
            if (position < m_BeforTime)
                m_LoopCnt++;
            m_BeforTime = position;
        }
        if (m_LoopCnt >= track.Row.is_Loop && IsAtSwitch(track))
            Switch();
    }

    bool IsAtSwitch(Track track) => m_AudioSource.Position >= track.SwitchAt || !m_AudioSource.IsPlaying;

    void Switch()
    {
        if (m_IsLooby && NextStep == 0)
        {
            m_SoundDataList.Clear();
            SoundManager.Instance.SetLobbyBgm();
            return;
        }
        (m_AudioSource, m_AudioSourceSub) = (m_AudioSourceSub, m_AudioSource);
        SetFadeOutChange(m_SoundDataList[m_Step].FadeOut);
        SetFadeIn(m_SoundDataList[NextStep].FadeIn);
        Start(NextStep);
    }

    internal void SetVolumes()
    {
        float level = SoundManager.m_BGMVal * m_Val;
        m_AudioSource.Volume = level * m_SourceVal.Value;
        m_AudioSourceSub.Volume = level * m_SourceValSub.Value;
    }

    void PlayIntro(SoundClip? clip)
    {
        if (clip is null || IsDestroyed)
        {
            IsIntro = false;
            return;
        }
        // This resets IsIntro, too.
        Hide();
        IsIntro = true;
        m_SoundDataList.Add(new Track(new SOUND_DATA { is_Loop = SOUND_DATA.ForEver }, clip));
        Play(IntroFade);
    }
}
