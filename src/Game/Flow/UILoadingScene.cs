using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows a picture with its description and a tip while the next scene is loaded. It opens that scene and stays until the scene
/// has something to show.
/// </summary>
public sealed class UILoadingScene : Component
{
    public Group group;
    public SpriteImageLoader m_ImgLoading;

    /// <summary>The picture of the dawn, as in the login. It isn't shown before a battle.</summary>
    public Node objDawn;

    /// <summary>The decoration beside the title.</summary>
    public Node objTitleDeco;
    public Text txtTitle;
    public Text txtEx;
    public Node objTip;
    public Text txtTip;
    public Image rectFill;
    public Text txtLodingValue;

    /// <summary>Shows the progress, from 0 to 1.</summary>
    public void RefreshFillScale(float x)
    {
        rectFill.Fill = x;
        txtLodingValue.Value = $"{(int)(x * 100)}%";
    }

    /// <summary>
    /// Shows a picture with its texts, and a tip if the player is logged in. If <paramref name="row"/> is null, there is no
    /// picture.
    /// </summary>
    public void RefreshLoadingData(LOADING_DATA? row)
    {
        var text = row is null ? null : PLAY_DATA.ins.strLoading.dic.GetValueOrDefault(row.StringId);
        txtTitle.Value = text?.name ?? "";
        txtEx.Value = text?.Value ?? "";
        objTitleDeco.SetActive(txtTitle.Value.Length > 0);
        if (row is not null)
            m_ImgLoading.Load(
                ResourceManager.TEXTURE_LOADINGIMAGE_PATH,
                row.File,
                SpriteImageLoader.KeepSize,
                _ => FadeIn()
            );
        var tip =
            NetworkManager.ins is { } hub && !PLAY_DATA.ins.IS_GUEST
                ? PLAY_DATA.ins.dataTip.Draw(hub.userData.Level)
                : null;
        txtTip.Value = PLAY_DATA.ins.strTip.dic.GetValueOrDefault(tip?.StringId ?? 0)?.Value ?? "";
        objTip.SetActive(txtTip.Value.Length > 0);
    }

    protected override void OnCreated()
    {
        RefreshFillScale(0);
        group.Alpha = 0;
        // If the picture doesn't load in time, the rest is shown without it.
        After(LongestPicture, FadeIn);
    }

    protected override void OnStarted()
    {
        if (PLAY_DATA.ins == null)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        var next = QLSceneLoadManager.Instance.m_NextScene;
        objDawn.SetActive(next != PLAY_DATA.SCENES.PLAY);
        SoundManager.Instance.ClearAudioObject();
        if (next == PLAY_DATA.SCENES.LOBBY)
        {
            PLAY_DATA.ins.dataTutorialIngameEvent = null;
            SoundManager.Instance.InitLobbyBgm();
        }
        else if (next == PLAY_DATA.SCENES.PLAY)
            PLAY_DATA.ins.CheckTutorialHave();
        StartRoutine(LoadScene(next));
        RefreshLoadingData(PictureFor(next));
        // The lobby has already shown the picture of the battle, so it stays; only the texts fade in, with the change of scenes.
        if (m_ImgLoading.Is_Success)
            group.Alpha = 1;
    }

    const float FadeSeconds = 0.39f;

    // The longest wait for the picture, in seconds.
    const float LongestPicture = 0.5f;

    // The longest wait for something to see in the new scene, in seconds.
    const float LongestArrival = 5;

    // The progress at which a scene waits until it may open.
    const float HeldAt = 0.9f;

    // The rows of the table of maps that hold the loading pictures of the lobby. AnyMap is for a flagship of another era, or
    // none.
    const int AnyMap = 0;
    const int GuestMap = 1;
    const int ClassicSolaceMap = 2;
    const int ClassicVigilMap = 3;
    const int SequelSolaceMap = 4;
    const int SequelVigilMap = 5;

    // The picture that stays over the new scene; null before that.
    Texture? picture;

    /// <summary>The picture of the battle, or one that suits the flagship; null if there is none.</summary>
    static LOADING_DATA? PictureFor(PLAY_DATA.SCENES next)
    {
        var data = PLAY_DATA.ins;
        if (next == PLAY_DATA.SCENES.PLAY && data.dataLoading.dic.TryGetValue(data.m_LoadingImgIndex, out var own))
            return own;
        int map = next switch
        {
            PLAY_DATA.SCENES.PLAY => data.COMMON_STAGE_DATA?.MapId ?? 0,
            PLAY_DATA.SCENES.LOBBY => LobbyMap(),
            _ => GuestMap,
        };
        return data.dataLoading.Draw(data.dataMap.dic.GetValueOrDefault(map));
    }

    static SHIP_DATA? FlagShip => PLAY_DATA.ins.IS_GUEST ? null : Utility.FlagShip?.Row;

    /// <summary>The id of the map whose pictures suit the flagship's era and side.</summary>
    static int LobbyMap()
    {
        if (NetworkManager.ins == null || PLAY_DATA.ins.IS_GUEST)
            return GuestMap;
        var ship = FlagShip;
        return (ship?.Era_Type, ship?.type_side) switch
        {
            (Eras.Classic, SideType.LightSide) => ClassicSolaceMap,
            (Eras.Classic, _) => ClassicVigilMap,
            (Eras.Sequel, SideType.LightSide) => SequelSolaceMap,
            (Eras.Sequel, _) => SequelVigilMap,
            _ => AnyMap,
        };
    }

    void FadeIn()
    {
        CancelCall(FadeIn);
        if (group.Alpha == 0)
            Tween.Alpha(group, 1, FadeSeconds);
    }

    IEnumerator<Wait> LoadScene(PLAY_DATA.SCENES next)
    {
        var resources = ResourceManager.Instance;
        // The scene is in a package, which must be loaded first.
        yield return Wait.For(StartRoutine(resources.BundleLoadAsyncScene(PLAY_DATA.SceneName(next))));
        var load = PLAY_DATA.ins.LoadScene(next);
        load.MayFinish = false;
        try
        {
            Routine[] steps = [.. FirstThings(next, resources).Select(StartRoutine)];
            float share = 0;
            while (share < 1)
            {
                share = (load.Progress / HeldAt + steps.Count(static it => !it.IsRunning)) / (1 + steps.Length);
                RefreshFillScale(share);
                yield return Wait.Frame;
            }
            RefreshFillScale(1);
            yield return Wait.EndOfFrame;
            // The player is being asked what to do, in front of the picture.
            if (load.HasFailed)
                yield break;
            StayOnTop();
        }
        finally
        {
            // Even after an error here, the scene must open.
            load.MayFinish = true;
        }
        yield return Wait.For(load);
        yield return Wait.Until(() => load.HasFailed || IsThere(next));
        Vanish();
    }

    /// <summary>Keeps the picture on the screen, in front of the new scene, while its own scene closes.</summary>
    void StayOnTop()
    {
        objDawn.SetActive(false);
        picture = m_ImgLoading.rawImage!.Texture;
        // Out of the cache, the picture isn't freed with its scene. Leave frees it.
        ResourceManager.Instance.RemoveTexture(m_ImgLoading.strImg);
        Node.Root.Get<Canvas>()!.Order = int.MaxValue - 1;
        Scenes.Keep(Node);
        After(LongestArrival, Vanish);
    }

    /// <summary>Fades the picture out, and closes this scene after that.</summary>
    void Vanish() => Tween.Alpha(group, 0, FadeSeconds, done: Leave);

    void Leave()
    {
        World.Destroy(Node.Root);
        ResourceManager.Instance.Free(picture);
    }

    /// <summary>
    /// Whether the new scene has something to show. The lobby needs its hangar and the flagship, unless they can't be loaded.
    /// </summary>
    static bool IsThere(PLAY_DATA.SCENES next)
    {
        if (next != PLAY_DATA.SCENES.LOBBY || LobbyManager.ins is not { } lobby)
            return true;
        var hangar = lobby.lobbyShips.hangar;
        return hangar.HidesHall
            || hangar.IsMissing
            || hangar.IsReady && (FlagShip is null || lobby.lobbyShips.model != null);
    }

    /// <summary>
    /// The models that must be loaded before the scene opens: those of a battle, or the hangar and the flagship.
    /// </summary>
    static IEnumerable<IEnumerator<Wait>> FirstThings(PLAY_DATA.SCENES next, ResourceManager from)
    {
        if (next == PLAY_DATA.SCENES.PLAY)
            return new BattlePreload(PLAY_DATA.ins).Loads(from);
        if (next != PLAY_DATA.SCENES.LOBBY || FlagShip is not { } ship)
            return [];
        var hall = ClassicLobbyHangar.GetQuel(ship.type_side, ship.Era_Type);
        return
        [
            from.BundleLoadAsyncSceneModels(ClassicLobbyHangar.GetQuelSceneName(hall)),
            from.BundleLoadAsyncShipModel(ship.model),
        ];
    }
}
