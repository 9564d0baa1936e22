using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Leads from one part of the game to the next through the loading scene, and tells the player if a scene can't be loaded.
/// </summary>
public sealed partial class QLSceneLoadManager : SingletonTemplate<QLSceneLoadManager>, IPictureKeeper
{
    /// <summary>The part of the game that the loading scene leads to.</summary>
    public PLAY_DATA.SCENES m_NextScene { get; private set; }

    /// <summary>Leaves the present scene for another one.</summary>
    public void LoadingScene(PLAY_DATA.SCENES next)
    {
        m_NextScene = next;
        Crossfade.Begin(FadeSeconds);
        Scenes.Open(PLAY_DATA.SCENE_CHANGE);
    }

    /// <summary>The file of the picture on the way into a battle, which both scenes show; otherwise empty.</summary>
    public string KeptPicture =>
        m_NextScene == PLAY_DATA.SCENES.PLAY
        && Scenes.Current.Name == PLAY_DATA.SCENE_CHANGE
        && PLAY_DATA.ins.OrNull()?.dataLoading.dic.GetValueOrDefault(PLAY_DATA.ins.m_LoadingImgIndex) is { } picture
            ? picture.File
            : "";

    public override void Init() => Scenes.Failed += TellFailure;

    protected override void OnDestroyed() => Scenes.Failed -= TellFailure;

    // Seconds in which one scene fades into the next.
    const float FadeSeconds = 0.4f;

    // The message about a scene that can't be loaded; null until there is one.
    UIPopup? popup;

    void TellFailure(SceneLoad load)
    {
        // A scene on top of another one is handled by the code that has asked for it.
        if (!load.IsOnTop)
            TellFailure(
                hasLobby: PLAY_DATA.ins.IS_LOGIN && load.Name is not (PLAY_DATA.SCENE_LOBBY or PLAY_DATA.SCENE_CHANGE)
            );
    }

    /// <summary>Asks the player how to go on, because there may be no scene left behind the message.</summary>
    /// <param name="hasLobby">Whether the player can go on in the hangar. Otherwise the game has to start again.</param>
    void TellFailure(bool hasLobby)
    {
        if (popup == null)
        {
            var canvas = new Node("CANVAS_TROUBLE", Node).Add<Canvas>();
            canvas.Order = int.MaxValue;
            popup = Template.Make<UIPopup>("popup/message", canvas.Node);
            popup.Init();
        }
        var data = PLAY_DATA.ins;
        popup.ShowSelect(
            data.FirstString(FirstText.NotReached),
            hasLobby ? () => LoadingScene(PLAY_DATA.SCENES.LOBBY) : PLAY_DATA.Restart,
            App.Quit,
            data.FirstString(hasLobby ? FirstText.ToHangar : FirstText.StartAgain),
            data.FirstString(FirstText.Leave)
        );
    }
}
