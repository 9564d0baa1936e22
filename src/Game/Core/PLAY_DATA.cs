using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The game's registry: all tables and texts, the options, and what is being played. It lives from the first scene to the end.
/// </summary>
public partial class PLAY_DATA : Component
{
    /// <summary>The live registry. Nobody asks before there is one.</summary>
    public static PLAY_DATA ins => live.OrNull()!;

    /// <summary>Set in the first scene: from here the game goes on by itself.</summary>
    public bool isFirstScene;

    static PLAY_DATA? live;

    protected override void OnCreated()
    {
        // After a log-out the first scene brings a new one.
        if (live != null)
            World.Destroy(live.Node);
        live = this;
        RowPlan.PrepareAll();
        SaveMarksInTime();
        // No side is shown yet, or no longer.
        Color.AccentNow = Color.Named("solace");
        Text.Strings = SYSTEM_UI_STRING.Of;
        (m_DeviceCountry, m_DeviceLanguage) = (Device.Country, Device.Language);
        if (!isFirstScene)
            return;
        Scenes.Keep(Node);
        // Whoever has accepted the terms here has flown already.
        bool isNew = !FirstFlight.IsDone && !Preferences.Has("AGREEMENT_KEY");
        LoadScene(isNew ? SCENES.FIRST_TUTORIAL : SCENES.DOWN_AND_LOAD);
    }

    /// <summary>Opens a scene at once, without the pictures of loading.</summary>
    public SceneLoad LoadScene(SCENES value) => Scenes.Open(SceneName(value));

    /// <summary>Back to the first scene, as if the game had just begun.</summary>
    public static void BeginAnew()
    {
        Crossfade.Begin(0.4f);
        Scenes.Open(SCENE_LOADING);
    }

    public static string SceneName(SCENES value) =>
        value switch
        {
            SCENES.LOADING => SCENE_LOADING,
            SCENES.DOWN_AND_LOAD => SCENE_DOWNLOAD,
            SCENES.LOGIN => SCENE_LOGIN,
            // Without an account there is only a place to start test flights from.
            SCENES.LOBBY => ins.IS_GUEST ? SCENE_TEST_FLIGHT : SCENE_LOBBY,
            SCENES.PLAY => SCENE_PLAY,
            SCENES.TOOL => SCENE_TOOL_NAME,
            _ => SCENE_FIRST_TUTORIAL,
        };
}
