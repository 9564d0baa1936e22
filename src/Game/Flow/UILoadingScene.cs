using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows a picture, what it is and a tip while the next part of the game is loaded, then opens that, and stays until there is
/// something to see.
/// </summary>
public sealed class UILoadingScene : Component
{
    public Group group;
    public SpriteImageLoader m_ImgLoading;

    /// <summary>What the login has shown; the way into a battle comes out of the dark instead.</summary>
    public Node objDawn;

    /// <summary>Stands beside a title.</summary>
    public Node objTitleDeco;
    public Text txtTitle;
    public Text txtEx;
    public Node objTip;
    public Text txtTip;
    public Image rectFill;
    public Text txtLodingValue;

    /// <summary>From 0 to 1.</summary>
    public void RefreshFillScale(float x)
    {
        rectFill.Fill = x;
        txtLodingValue.Value = $"{(int)(x * 100)}%";
    }

    /// <summary>Shows a picture with its texts, and a tip to whoever has logged in. Without one there is only the bar.</summary>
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
        var tip = NetworkManager.ins is { } hub ? PLAY_DATA.ins.dataTip.Draw(hub.userData.Level) : null;
        txtTip.Value = PLAY_DATA.ins.strTip.dic.GetValueOrDefault(tip?.StringId ?? 0)?.Value ?? "";
        objTip.SetActive(txtTip.Value.Length > 0);
    }

    protected override void OnCreated()
    {
        RefreshFillScale(0);
        group.Alpha = 0;
        // A picture that doesn't come keeps nobody from the rest.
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
    }

    const float FadeSeconds = 0.39f;
    const float LongestPicture = 0.5f;

    // A picture that is gone at once looks like a fault.
    const float LeastSeconds = 1;

    /// <summary>The battle's own picture, or one that suits the flagship.</summary>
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

    const int GuestMap = 1;

    static SHIP_DATA? FlagShip => PLAY_DATA.ins.IS_GUEST ? null : Utility.FlagShip?.Row;

    static int LobbyMap()
    {
        if (NetworkManager.ins == null || PLAY_DATA.ins.IS_GUEST)
            return GuestMap;
        var ship = FlagShip;
        return (ship?.Era_Type, ship?.type_side) switch
        {
            (1, SideType.LightSide) => 2,
            (1, _) => 3,
            (2, SideType.LightSide) => 4,
            (2, _) => 5,
            _ => 0,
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
        double since = Time.RealNow;
        var resources = ResourceManager.Instance;
        // Without its package there is no scene to read.
        yield return Wait.For(StartRoutine(resources.BundleLoadAsyncScene(PLAY_DATA.SceneName(next))));
        var load = PLAY_DATA.ins.LoadScene(next);
        load.MayFinish = false;
        try
        {
            Routine[] steps = [.. FirstThings(next, resources).Select(StartRoutine)];
            float share = 0;
            while (share < 1 || Time.RealNow - since < LeastSeconds)
            {
                share = (load.Progress / HeldAt + steps.Count(static it => !it.IsRunning)) / (1 + steps.Length);
                RefreshFillScale(MathF.Min(share, (float)(Time.RealNow - since) / LeastSeconds));
                yield return Wait.Frame;
            }
            RefreshFillScale(1);
            yield return Wait.EndOfFrame;
            // The question what to do now stands before the picture.
            if (load.HasFailed)
                yield break;
            StayOnTop();
        }
        finally
        {
            // Whatever has gone wrong here: it must not keep the player.
            load.MayFinish = true;
        }
        yield return Wait.For(load);
        yield return Wait.Until(() => load.HasFailed || IsThere(next));
        Vanish();
    }

    // Seconds after which the player sees the place as it is.
    const float LongestArrival = 5;

    Texture? picture;

    /// <summary>The scene and its pictures go, but what the player looks at stays.</summary>
    void StayOnTop()
    {
        objDawn.SetActive(false);
        picture = m_ImgLoading.rawImage!.Texture;
        ResourceManager.Instance.RemoveTexture(m_ImgLoading.strImg);
        Node.Root.Get<Canvas>()!.Order = int.MaxValue - 1;
        Scenes.Keep(Node);
        After(LongestArrival, Vanish);
    }

    void Vanish() => Tween.Alpha(group, 0, FadeSeconds, done: Leave);

    void Leave()
    {
        World.Destroy(Node.Root);
        ResourceManager.Instance.Free(picture);
    }

    /// <summary>The lobby has its hall and the ship in it, or will never have them.</summary>
    static bool IsThere(PLAY_DATA.SCENES next)
    {
        if (next != PLAY_DATA.SCENES.LOBBY || LobbyManager.ins is not { } lobby)
            return true;
        var hangar = lobby.lobbyShips.hangar;
        return hangar.IsLeftOut
            || hangar.IsMissing
            || hangar.IsReady && (FlagShip is null || lobby.lobbyShips.model != null);
    }

    // As far as a scene gets that is held.
    const float HeldAt = 0.9f;

    /// <summary>What has to stand there in the first moment: a whole battle, or the flagship in its hall.</summary>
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
