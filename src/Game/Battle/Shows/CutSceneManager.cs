using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Plays the films of the story. Each is loaded on top of the battle, which stands still meanwhile, and unloaded when it has
/// ended or is skipped. Another film can follow at once.
/// </summary>
/// <remarks>
/// The way of a film: <see cref="StartCutScene"/> holds the battle and loads the scene. The scene's root calls
/// <see cref="SetCutSceneObject"/>, with which the film begins, and <see cref="EndCutScene"/> at its end. Then the scene is
/// unloaded, and the next film or the battle goes on. A film that doesn't come is given up by <see cref="Abandon"/>.
/// </remarks>
public sealed class CutSceneManager : SingletonTemplate<CutSceneManager>
{
    /// <summary>The part of a stage in which a film comes.</summary>
    public enum CUTSCNEN_MODE
    {
        None,
        INTRO,
        MIDDLE,
        END,
    }

    /// <summary>The steps of a film, in their order. They are compared by it.</summary>
    public enum CutSceneStep
    {
        CutScene_Load,
        CutScene_LoadEnd,
        CutScene_Play,
        CutScene_PlayEnd,
        CutScene_UnLoad,
        CutScene_UnLoadEnd,

        /// <summary>No film plays.</summary>
        CutScene_End,
    }

    /// <summary>The root of the film that plays; null while none does.</summary>
    public CutSceneObject? m_CutSceneObject;

    /// <summary>The scene of the film that plays, or has played last.</summary>
    public string m_SceneName = "";

    /// <summary>The mode of that film.</summary>
    public CUTSCNEN_MODE m_Mode;

    /// <summary>The mode of the film that follows; None for the same as now.</summary>
    public CUTSCNEN_MODE m_NextMode;

    /// <summary>
    /// Whether a film plays: from the first step of loading until the battle goes on. Another film must be set as the next one
    /// meanwhile.
    /// </summary>
    public bool m_IsCutSnenePlay;

    /// <summary>Called once, when the next film has loaded.</summary>
    public readonly List<Action> listActPlay = [];

    /// <summary>Called once, when the last film of a chain has gone and the battle goes on.</summary>
    public readonly List<Action> listActEnd = [];

    /// <summary>Called once, when the last film of the first flight has ended. That film stays.</summary>
    public Action? m_TutorialCallBack;

    /// <summary>The step that the film has reached.</summary>
    public CutSceneStep m_Step = CutSceneStep.CutScene_End;

    /// <summary>The film that follows; empty for none.</summary>
    public string m_NextScene = "";

    /// <summary>Whether the film ends as soon as it has come.</summary>
    public bool m_IsSkip;

    public CutSceneManager()
    {
        loading = CutSceneLoad();
        unloading = CutSceneUnLoad();
        speaking = new RoutinePool<List<CUT_SCENE_TIMECLIP_DATA>>(ClipCheck);
    }

    /// <summary>Builds the films that a battle may play, so that they come without a pause, each time.</summary>
    public void MakeReady(IEnumerable<string> scenes)
    {
        lines.Clear();
        foreach (string it in scenes)
        {
            Scenes.Prepare(it);
            LinesOf(it);
        }
    }

    /// <summary>
    /// Holds the battle, and loads a film. It begins as soon as its root is there: <see cref="SetCutSceneObject"/>.
    /// </summary>
    public void StartCutScene(string scenename, CUTSCNEN_MODE mode)
    {
        m_SceneName = scenename;
        m_Mode = mode;
        m_Step = CutSceneStep.CutScene_Load;
        m_NextScene = "";
        m_NextMode = CUTSCNEN_MODE.None;
        m_IsCutSnenePlay = true;
        m_IsSkip = false;
        if (mode == CUTSCNEN_MODE.END)
            BattleRules.Now.SaveProgress(mode);
        if (PlayManager.ins is { } battle)
        {
            battle.is_Pause = true;
            battle.mgrTime.m_BaseTime.StopTimeScale(0);
            if (mode != CUTSCNEN_MODE.INTRO)
                battle.mgrIntro.StartCutScene();
        }
        m_SpeechCoroutine = default;
        StartRoutine(loading);
    }

    /// <summary>Sets the film to play after the current one.</summary>
    public void SetNextScene(string scenename, CUTSCNEN_MODE mode)
    {
        m_NextScene = scenename;
        m_NextMode = mode;
    }

    /// <summary>Starts a film that has loaded. The root of the film calls this.</summary>
    public void SetCutSceneObject(CutSceneObject cutobj)
    {
        m_CutSceneObject = cutobj;
        cutobj.StartCutScene();
        m_SoundEvnt = cutobj.GetBelow<SoundAnimatorEvent>();
        SetStageCameras(false);
        m_Step = CutSceneStep.CutScene_Play;
        if (m_IsSkip)
        {
            StopRoutines();
            EndCutScene(isUnload: true);
        }
        PlayManager.ins.OrNull()?.mgrIntro.CutSceneLoadEnd();
    }

    /// <summary>Ends the film, because it is over or skipped. Does nothing if that has happened already.</summary>
    /// <param name="isUnload">
    /// Whether the scene is unloaded, so that the next film or the battle follows. Otherwise only its speech ends.
    /// </param>
    public void EndCutScene(bool isUnload)
    {
        if (m_Step > CutSceneStep.CutScene_Play)
            return;
        m_Step = CutSceneStep.CutScene_PlayEnd;
        if (IsLast)
        {
            StayInLastPicture();
            return;
        }
        m_SoundEvnt.OrNull()?.AllSoundHide();
        m_SoundEvnt = null;
        m_CutSceneObject = null;
        if (isUnload)
            StartRoutine(unloading);
        else
            StopRoutine(m_SpeechCoroutine);
        if (PlayManager.ins is not { } battle)
            return;
        if (m_Mode == CUTSCNEN_MODE.END && TryEndBattle(battle))
        {
            StopRoutines();
            AllSpeechHide();
        }
        else
        {
            After(BeforeSilence, this, static it => it.AllSpeechHide());
            if (m_Mode == CUTSCNEN_MODE.INTRO)
            {
                BattleRules.Now.SaveProgress(m_Mode);
                battle.mgrIntro.HideCutSceneIntroEnd(IntroManager.CloseTime);
            }
            else
                battle.mgrIntro.HideCutSceneEnd();
        }
        battle.CutSceneEnd();
    }

    /// <summary>Skips the film.</summary>
    public void CancelCutScene()
    {
        var battle = PlayManager.ins;
        if (m_Step is CutSceneStep.CutScene_LoadEnd or CutSceneStep.CutScene_Play)
        {
            if (battle == null || battle.mgrStage.PlaceWithRoad?.CheckGameEndMove() != true)
                EndCutScene(isUnload: true);
        }
        else if (m_Step == CutSceneStep.CutScene_Load)
        {
            StopRoutines();
            Abandon();
        }
    }

    /// <summary>
    /// Forgets the films of the last battle and what was to follow them. Called when a battle has gone, or begins.
    /// </summary>
    public void Forget()
    {
        StopRoutines();
        CancelCalls();
        load?.Cancel();
        load = null;
        listActPlay.Clear();
        listActEnd.Clear();
        m_Step = CutSceneStep.CutScene_End;
        m_IsCutSnenePlay = false;
        m_NextScene = "";
    }

    public void AllSpeechHide() => PlayManager.ins.OrNull()?.mgrUI.uiShortDialogue.AllSpeechHide();

    const float BeforeLoading = 0.1f;

    /// <summary>Seconds in which the frame closes over the battle, before a film in its middle or at its end.</summary>
    const float BeforeShowing = IntroManager.CloseTime;

    /// <summary>Seconds in which the frame closes over a film, before its scene is unloaded.</summary>
    const float BeforeUnloading = IntroManager.CloseTime + 0.2f;
    const float AfterUnloading = 0.2f;

    /// <summary>Seconds for which speech stays, while the frame closes over it.</summary>
    const float BeforeSilence = 0.5f;

    readonly IEnumerable<Wait> loading;
    readonly IEnumerable<Wait> unloading;
    readonly RoutinePool<List<CUT_SCENE_TIMECLIP_DATA>> speaking;

    /// <summary>The lines that are said in a film, and when, by the name of its scene.</summary>
    readonly Dictionary<string, List<CUT_SCENE_TIMECLIP_DATA>> lines = [];

    /// <summary>The steps that say the lines.</summary>
    Routine m_SpeechCoroutine;

    /// <summary>The sounds of the film that plays; null while none does.</summary>
    SoundAnimatorEvent? m_SoundEvnt;

    /// <summary>The last scene that was asked for; null for none.</summary>
    SceneLoad? load;

    /// <summary>Whether nothing of the battle comes after the film.</summary>
    bool IsLast => m_Mode == CUTSCNEN_MODE.END && BattleRules.Now.EndsInFilm;

    List<CUT_SCENE_TIMECLIP_DATA> LinesOf(string scene)
    {
        if (lines.TryGetValue(scene, out var known))
            return known;
        var read = new CUT_SCENE_TIMECLIP_DATA_LIST();
        read.Init(scene);
        return lines[scene] = [.. read.m_List.OrderBy(static it => it.Time)];
    }

    /// <summary>Loads the film. Its root starts it; if none has come with the scene, the film is given up.</summary>
    IEnumerable<Wait> CutSceneLoad()
    {
        string name = m_SceneName;
        yield return Wait.Seconds(BeforeLoading);
        if (!Scenes.IsReady(name))
            yield return Wait.For(StartRoutine(ResourceManager.Instance.BundleLoadAsyncScene(name)));
        if (m_Mode != CUTSCNEN_MODE.INTRO)
            yield return Wait.Seconds(BeforeShowing);
        load = Scenes.OpenOnTop(name);
        yield return Wait.For(load);
        if (m_Step == CutSceneStep.CutScene_Load)
        {
            // No root has reported, so the battle would wait for the film's end for ever.
            Log.Warning($"There is no scene \"{name}\" to play.");
            Abandon();
        }
        if (m_Step != CutSceneStep.CutScene_Play)
            yield break;
        m_SpeechCoroutine = StartRoutine(speaking.With(LinesOf(name)));
        RunOnce(listActPlay);
    }

    /// <summary>Says the lines of a film at their times, at most one in a frame.</summary>
    static IEnumerable<Wait> ClipCheck(RoutinePool<List<CUT_SCENE_TIMECLIP_DATA>> its)
    {
        double start = Time.Now;
        foreach (var line in its.Argument)
        {
            while (line.Time >= Time.Now - start)
                yield return Wait.EndOfFrame;
            PlayManager.ins.OrNull()?.mgrUI.uiShortDialogue.SpeechRequest(line.Value, 0);
            yield return Wait.EndOfFrame;
        }
    }

    IEnumerable<Wait> CutSceneUnLoad()
    {
        yield return Wait.Seconds(BeforeUnloading);
        m_Step = CutSceneStep.CutScene_UnLoad;
        Scenes.Close(m_SceneName);
        yield return Wait.Frame;
        m_Step = CutSceneStep.CutScene_UnLoadEnd;
        After(AfterUnloading, this, static it => it.UnLoadEnd());
    }

    /// <summary>Starts the next film, or lets the battle go on, because the last one has gone.</summary>
    void UnLoadEnd()
    {
        m_IsCutSnenePlay = false;
        if (!Scenes.IsReady(m_SceneName))
            ResourceManager.Instance.UnloadScene(m_SceneName);
        StopRoutine(m_SpeechCoroutine);
        AllSpeechHide();
        if (m_NextScene.Length > 0)
        {
            // The last film of the first flight follows another one only if the player has left the flight during that. It is
            // skipped, too. PlayNext resets the flag, so it is set afterwards.
            bool isSkipped = m_NextMode == CUTSCNEN_MODE.END && BattleRules.Now.EndsInFilm;
            PlayNext();
            m_IsSkip = isSkipped;
            return;
        }
        ResumeBattle(isStartNow: true);
        RunOnce(listActEnd);
    }

    /// <summary>Gives up a film that won't play. All that belongs to it happens nevertheless.</summary>
    void Abandon()
    {
        m_SpeechCoroutine = default;
        load?.Cancel();
        Scenes.Close(m_SceneName);
        After(BeforeSilence, AllSpeechHide);
        RunOnce(listActPlay);
        if (m_NextScene.Length > 0)
        {
            PlayNext();
            return;
        }
        if (IsLast)
        {
            StayInLastPicture();
            return;
        }
        PlayManager.ins.OrNull()?.mgrIntro.CutSceneMissing();
        ResumeBattle(isStartNow: false);
        RunOnce(listActEnd);
        if (m_Mode == CUTSCNEN_MODE.END && PlayManager.ins is { } battle)
            TryEndBattle(battle);
    }

    /// <summary>Starts the film that follows.</summary>
    void PlayNext()
    {
        PlayManager.ins.OrNull()?.mgrTime.m_BaseTime.EndTimeScale();
        StartCutScene(m_NextScene, m_NextMode == CUTSCNEN_MODE.None ? m_Mode : m_NextMode);
    }

    /// <summary>Lets the battle go on.</summary>
    /// <param name="isStartNow">Whether play begins at once after a film that has opened the stage.</param>
    void ResumeBattle(bool isStartNow)
    {
        m_Step = CutSceneStep.CutScene_End;
        m_IsCutSnenePlay = false;
        if (PlayManager.ins is not { } battle)
            return;
        SetStageCameras(true);
        battle.mgrIntro.SetCameraDefault();
        battle.is_Pause = false;
        battle.mgrTime.m_BaseTime.EndTimeScale();
        battle.mgrEnemy.EndCutScene();
        if (m_Mode == CUTSCNEN_MODE.INTRO)
            battle.mgrIntro.ShowCutSceneIntroEnd(IntroManager.OpenTime, isStartNow);
        else
            battle.mgrIntro.ShowCutSceneEnd();
    }

    /// <summary>Ends the first flight in the last picture of its film. The next thing begins over that picture.</summary>
    void StayInLastPicture()
    {
        AllSpeechHide();
        PlayManager.ins.OrNull()?.mgrIntro.obj.SetActive(false);
        m_CutSceneObject.OrNull()?.SetEndFrame();
        m_CutSceneObject = null;
        StopRoutine(m_SpeechCoroutine);
        if (m_SoundEvnt != null)
            m_SoundEvnt.Enabled = false;
        m_SoundEvnt = null;
        SoundManager.Instance.PlayIntroSound();
        Once.Call(ref m_TutorialCallBack);
    }

    /// <summary>Ends the battle, if its road or its epic event ends with this film.</summary>
    /// <returns>Whether the battle ends with that.</returns>
    static bool TryEndBattle(PlayManager battle) =>
        battle.mgrStage.PlaceWithRoad?.CheckGameEnd() == true || battle.mgrUI.status.epicEvent.CheckCutSceneEnd();

    static void SetStageCameras(bool areOn)
    {
        PlayManager.ins.OrNull()?.mgrCam.ShowBattle(areOn);
    }

    /// <summary>Calls and removes the actions that are there now. They may add others, for the next film.</summary>
    static void RunOnce(List<Action> actions)
    {
        for (int left = actions.Count; left > 0; left--)
        {
            var act = actions[0];
            actions.RemoveAt(0);
            Safely.Step(act, static it => it());
        }
    }
}
