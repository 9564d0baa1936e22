using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The registry of the game: all tables and texts, the options, and the present flight. It exists from the first scene to the
/// end.
/// </summary>
public partial class PLAY_DATA : Component
{
    /// <summary>The present registry. It is created before anything uses it.</summary>
    public static PLAY_DATA ins => live.OrNull()!;

    /// <summary>Set only in the first scene, which then opens the next one.</summary>
    public bool isFirstScene;

    static PLAY_DATA? live;

    protected override void OnCreated()
    {
        // After a logout the first scene creates a new registry.
        if (live != null)
            World.Destroy(live.Node);
        live = this;
        RowPlan.PrepareAll();
        SaveMarksInTime();
        // No side is shown at this point, so the colour is the usual one.
        Color.AccentNow = Color.Named("solace");
        Text.Strings = SYSTEM_UI_STRING.Of;
        m_DeviceCountry = Device.Country;
        m_DeviceLanguage = Device.Language;
        if (!isFirstScene)
            return;
        Scenes.Keep(Node);
        LoadScene(FirstFlight.IsDone ? SCENES.DOWN_AND_LOAD : SCENES.FIRST_TUTORIAL);
    }

    /// <summary>Opens a scene at once, without a loading picture.</summary>
    public SceneLoad LoadScene(SCENES value) => Scenes.Open(SceneName(value));

    /// <summary>Returns to the first scene, as if the game had just been started.</summary>
    public static void Restart()
    {
        // Flights of the stage editor can end here, too.
        TableText.Written = null;
        Crossfade.Begin(0.4f);
        Scenes.Open(SCENE_LOADING);
    }

    public static string SceneName(SCENES value) =>
        value switch
        {
            SCENES.LOADING => SCENE_LOADING,
            SCENES.DOWN_AND_LOAD => SCENE_DOWNLOAD,
            SCENES.LOGIN => SCENE_LOGIN,
            // Without an account only test flights can be started.
            SCENES.LOBBY => ins.IS_GUEST ? SCENE_TEST_FLIGHT : SCENE_LOBBY,
            SCENES.PLAY => SCENE_PLAY,
            SCENES.TOOL => SCENE_TOOL_NAME,
            _ => SCENE_FIRST_TUTORIAL,
        };
}
