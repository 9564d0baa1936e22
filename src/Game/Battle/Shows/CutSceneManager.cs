namespace Vimra.Game;

/// <summary>
/// Plays the scenes of the story. Each is loaded on top of the battle, which stands still meanwhile, and unloaded when it has ended or
/// is skipped. Another one can follow it at once.
/// </summary>
public sealed class CutSceneManager : SingletonTemplate<CutSceneManager>
{
    /// <summary>Where in a stage a scene comes.</summary>
    public enum CUTSCNEN_MODE
    {
        None,
        INTRO,
        MIDDLE,
        END,
    }

    public enum CutSceneStep
    {
        CutScene_Load,
        CutScene_LoadEnd,
        CutScene_Play,
        CutScene_PlayEnd,
        CutScene_UnLoad,
        CutScene_UnLoadEnd,
        CutScene_End,
    }

    /// <summary>The root of the scene that plays.</summary>
    public CutSceneObject? m_CutSceneObject;
    public string m_SceneName = "";
    public CUTSCNEN_MODE m_Mode;

    /// <summary>Of the scene that follows; none means the same as now.</summary>
    public CUTSCNEN_MODE m_NextMode;

    /// <summary>From the first step of loading until the battle goes on. Who wants another scene meanwhile sets it as the next one.</summary>
    public bool m_IsCutSnenePlay;

    /// <summary>Run once, when the next scene has loaded.</summary>
    public readonly List<Action> listActPlay = [];

    /// <summary>Run once, when the last scene of a chain has gone and the battle goes on.</summary>
    public readonly List<Action> listActEnd = [];

    /// <summary>Runs once, when the last scene of the first tutorial has ended. That scene stays.</summary>
    public Action? m_TutorialCallBack;
    public CutSceneStep m_Step = CutSceneStep.CutScene_End;

    /// <summary>Empty when none follows.</summary>
    public string m_NextScene = "";

    /// <summary>The scene ends as soon as it has come.</summary>
    public bool m_IsSkip;

    [ToBuild]
    public void StartCutScene(string scenename, CUTSCNEN_MODE mode) { }

    /// <summary>The scene to play after the running one.</summary>
    [ToBuild]
    public void SetNextScene(string scenename, CUTSCNEN_MODE mode) { }

    /// <summary>A scene has come: its root tells so itself.</summary>
    [ToBuild]
    public void SetCutSceneObject(CutSceneObject cutobj) { }

    [ToBuild]
    public void EndCutScene(bool isUnload) { }

    /// <summary>The player skips the scene.</summary>
    [ToBuild]
    public void CancelCutScene() { }

    [ToBuild]
    public void AllSpeechHide() { }
}
