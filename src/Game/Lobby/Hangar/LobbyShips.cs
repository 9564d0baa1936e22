using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ship that stands in the hangar behind the lobby's screens.</summary>
public sealed partial class LobbyShips : ShipAniBase
{
    public ClassicLobbyHangar hangar;
    public LobbyShipObject objectShip;

    /// <summary>The ships that members of the guild lend, around the player's own.</summary>
    public LobbyShipGuild guild;

    /// <summary>The ship that is shown; null if there is none.</summary>
    public ShipModel? model;

    /// <summary>The name of the ship's model, also while that is still loading.</summary>
    public string strModel = "";

    /// <summary>The row of the ship on show, already while its model loads.</summary>
    public SHIP_DATA? dataShow;

    public override void Init()
    {
        base.Init();
        hangar.objCamPivot.LocalPosition = vecPos = hangar.DefaultPivot;
        hangar.cam.Node.LocalPosition = hangar.DefaultCam;
        obj.SetActive(true);
        cam.Enabled = true;
    }

    /// <summary>Shows a ship in the hangar of its side and era.</summary>
    /// <param name="isModelRefresh">Whether the model is loaded again even if it is there.</param>
    public void SetShip(int valueDataID, bool isModelRefresh = false)
    {
        bool wasElsewhere = shipParent != null;
        if (Expect(valueDataID, parent: null, act: null) is not { } ship)
            return;
        if (!hangar.IsGuilds)
            RefreshSide();
        if (!isModelRefresh && IsThere(ship))
        {
            TurnOnShipModel(turnOn: true);
            ShowAgain(ship, Look.AtHome);
            if (wasElsewhere)
                Place(model!, parent: null);
            else
                SetModelSize();
            PlayScene();
        }
        else
        {
            // The hangar must be visible when the model has loaded.
            TurnOnShipModel(turnOn: true);
            if (isModelRefresh || wasElsewhere || loadingShip != ship.id || load is not { IsRunning: true })
                LoadShip(ship, Look.AtHome);
        }
    }

    /// <summary>Shows a ship for another screen: in that screen's own scene, with a chosen paint.</summary>
    /// <param name="decalID">The paint if <paramref name="isOri"/> is set; -1 for the ship's first one.</param>
    /// <param name="isOri">Whether the ship has the chosen paint instead of that of its owner.</param>
    /// <param name="parent">The parent for the model; null for the hangar.</param>
    /// <param name="act">Called when the ship is in place, or when there is no such ship.</param>
    /// <param name="isLanding">Whether the ship stands on its legs.</param>
    public void SetShip(int valueDataID, int decalID, bool isOri, Node? parent, Action? act, bool isLanding)
    {
        var look = new Look(isOri, decalID, isLanding);
        obj.SetActive(true);
        if (Expect(valueDataID, parent, act) is not { } ship)
            return;
        if (!IsThere(ship))
        {
            LoadShip(ship, look);
            return;
        }
        ShowAgain(ship, look);
        Place(model!, parent);
        FollowUp();
    }

    /// <summary>Takes the ship back from a scene that had borrowed it.</summary>
    public void TakeBack()
    {
        if (model == null)
            return;
        // While the next ship is loading, shipParent is already the place for that one.
        Place(model, load is { IsRunning: true } ? null : shipParent);
        // The player may already be pressing the hangar.
        if (isHeld)
            SetLobbyShipBooster();
        ShowNewLevel();
    }

    /// <summary>The number of the ship's muzzles. Only the model on show tells it; for other ships the result is 1.</summary>
    public int MuzzlesOf(SHIP_DATA ship) =>
        model == null || dataShow?.model != ship.model ? 1 : Math.Max(1, model.tranBullet.Length);

    /// <summary>Shows or hides the ship together with its hall.</summary>
    public void TurnOnShipModel(bool turnOn)
    {
        if (!turnOn)
            EndShow();
        obj.SetActive(turnOn);
        if (turnOn)
            hangar.obj.SetActive(true);
        hangar.HanderActive(turnOn);
        ShowNewLevel();
    }

    /// <summary>Takes a blurred picture of the hall without ships. They are hidden only for that moment.</summary>
    public Texture? TakeEmptyHall()
    {
        List<Node> away = [.. wings.OrNull()?.places ?? []];
        if (model != null)
            away.Add(model.obj);
        away.RemoveAll(static it => !it.IsActive);
        foreach (var it in away)
            it.SetActive(false);
        var picture = cam.Get<BlurRenderTexture>()?.GetRenderBlurImage();
        foreach (var it in away)
            it.SetActive(true);
        return picture;
    }

    public void RemoveShip()
    {
        load?.Stop();
        EndShow();
        if (model != null)
            World.Destroy(model.Node);
        model = objectShip.model = null;
        strModel = "";
    }

    /// <summary>
    /// Hides the ship but keeps the hall, for screens that cover the middle. The next <see cref="SetShip(int, bool)"/> shows it
    /// again.
    /// </summary>
    public void SetSubShipView()
    {
        isSentAway = true;
        EndShow();
        if (model != null)
            model.SetLobbyActive(false);
    }

    /// <summary>Takes the ship back, hidden, from the scene in which another screen had placed it.</summary>
    public void SetTransAni()
    {
        shipParent = null;
        SetSubShipView();
        if (model != null)
            Place(model, parent: null);
    }

    /// <summary>Shows the hangar of the ship's side and era.</summary>
    public void RefreshSide()
    {
        if (dataShow is { } ship)
            hangar.SetSide(ship.type_side, ship.Era_Type);
    }

    /// <summary>
    /// Shows the effect for a new level, if the ship has gained one since it was last seen. Popups hide the ship, so the effect
    /// waits until they have closed.
    /// </summary>
    public void ShowNewLevel()
    {
        if (!IsShown || UIPopupBase.All.Count > 0 || dataShow is not { } ship || !IsThere(ship))
            return;
        bool isRaised = NetworkManager.ins.OrNull()?.raisedShips.Remove($"{ship.id}") == true;
        if (isRaised)
            ShowEffectLevelup();
    }

    /// <summary>Lets light run over the ship once, for a new level.</summary>
    public void ShowEffectLevelup()
    {
        if (model == null || model.EffectLevelUp.Enabled)
            return;
        model.EffectLevelUp.autoEndDisable = true;
        model.EffectLevelUp.Enabled = true;
    }

    public override void UpdateModelBooster(float value)
    {
        current_thruster = value;
        if (model == null)
            return;
        model.SetParticleSize(value);
        model.SetThrotSize(value);
        model.SetEmission(1 + value * 0.5f);
    }

    protected override void OnCreated() => UIPopupBase.Opened += FollowPopups;

    protected override void OnDestroyed() => UIPopupBase.Opened -= FollowPopups;

    /// <summary>How a ship is shown.</summary>
    /// <param name="HasChosenPaint">Whether the ship wears the paint below instead of that of its owner.</param>
    /// <param name="Paint">The id of the paint; -1 for the ship's first one.</param>
    /// <param name="IsLanding">Whether the ship stands on its legs.</param>
    readonly record struct Look(bool HasChosenPaint, int Paint, bool IsLanding)
    {
        /// <summary>As a ship stands in its owner's hangar.</summary>
        public static readonly Look AtHome = new(HasChosenPaint: false, Paint: -1, IsLanding: true);
    }

    Routine? load;

    /// <summary>The id of the ship that <see cref="load"/> brings for the hangar; 0 if it is for another screen.</summary>
    int loadingShip;

    /// <summary>Called once when the ship is in place; null for none.</summary>
    Action? createAfterAct;

    /// <summary>The parent for the model in another screen's scene; null while the ship belongs to the hangar.</summary>
    Node? shipParent;

    /// <summary>Whether <see cref="SetSubShipView"/> has hidden the ship. One that is still loading stays hidden, too.</summary>
    bool isSentAway;

    /// <summary>The other player who is visited; null at home. Ships wear their owner's paint.</summary>
    static P_UserBase? Host =>
        LobbyManager.ins.uiLobbyShipsInfo.OrNull() is { is_friend: true } hangar ? hangar.userData
        : LobbyManager.ins.Find<UILobbyMyInfo>() is { IsOpen: true, is_friend: true } page ? page.userData
        : null;

    void FollowPopups(bool isOpen) => ShowNewLevel();

    /// <summary>Ends the ship's scene or take-off and puts it back in its place.</summary>
    void EndShow()
    {
        EndScene();
        InitModel();
    }

    /// <summary>Plays the scene that a screen has asked for, if any.</summary>
    static void PlayScene() => LobbyManager.ins.shipIntro.Play(vLast: false);

    static void EndScene() => LobbyManager.ins.shipIntro.Reset();

    // Both names are compared, because model is still the previous ship while another one loads.
    bool IsThere(SHIP_DATA ship) => strModel == ship.model && model != null && model.str_name == ship.model;

    /// <summary>
    /// Notes which ship is to be shown, and where. If there is no such ship, removes the previous one, calls back and returns null.
    /// </summary>
    SHIP_DATA? Expect(int id, Node? parent, Action? act)
    {
        createAfterAct = act;
        shipParent = parent;
        isSentAway = false;
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(id, out var ship))
            return dataShow = ship;
        RemoveShip();
        FollowUp();
        return null;
    }

    /// <summary>Shows the model that is already there, in the paint that is asked for now.</summary>
    void ShowAgain(SHIP_DATA ship, Look look)
    {
        model!.SetLobbyActive(true);
        model.SetMaterial(ShipsPrefabs.GetPath(ship.id, look.HasChosenPaint, look.Paint, Host));
        model.objLanding.OrNull()?.SetActive(look.IsLanding);
    }

    /// <summary>
    /// Loads a ship. The previous one stays visible until then. The loading runs on PLAY_DATA, so that it goes on while the
    /// hangar is hidden.
    /// </summary>
    void LoadShip(SHIP_DATA ship, Look look)
    {
        strModel = ship.model;
        loadingShip = look.HasChosenPaint || !look.IsLanding ? 0 : ship.id;
        load?.Stop();
        ResourceManager.Instance.RetainCntDownShipBundle();
        var bringing = PLAY_DATA.ins.StartRoutine(Bring());
        // The routine may have ended already, and its callback may have started to load another ship.
        if (bringing.IsRunning)
            load = bringing;

        IEnumerator<Wait> Bring()
        {
            bool hasCome = false;
            using var steps = ShipsPrefabs.SetShipModel(
                ship.model,
                ship.id,
                Take,
                look.HasChosenPaint,
                look.Paint,
                look.IsLanding,
                Host
            );
            while (steps.MoveNext())
                yield return steps.Current;
            if (hasCome || this == null)
                yield break;
            // The model couldn't be loaded: the previous one stays, and the callback is still called.
            strModel = model.OrNull()?.str_name ?? "";
            FollowUp();

            void Take(ShipModel value)
            {
                hasCome = true;
                SetShipModel(value);
            }
        }
    }

    /// <summary>Puts a loaded ship in the place of the previous one.</summary>
    void SetShipModel(ShipModel value)
    {
        if (this == null)
        {
            World.Destroy(value.Node);
            return;
        }
        EndScene();
        var before = model;
        model = objectShip.model = value;
        Place(value, shipParent);
        // The shield lights up once, each time the ship comes into sight.
        if (dataShow is { StandardShieldmax: >= 1 })
            value.EffectShield.OrNull()?.SetActive(true);
        value.SetLobbyActive(!isSentAway);
        FollowUp();
        if (before != null)
            World.Destroy(before.Node);
        ResourceManager.Instance.RetainCntZeroUnloadShipBundle();
        if (!isSentAway)
            PlayScene();
        ShowNewLevel();
    }

    /// <param name="parent">The parent for the model; null for the hangar.</param>
    void Place(ShipModel ship, Node? parent)
    {
        ship.Node.SetParent(parent.OrNull() ?? objectShip.tranAni, keepPlace: false);
        ship.Node.ResetPose();
        ship.SetLODOne();
        InitModel();
        SetModelSize();
    }

    void FollowUp() => Once.Call(ref createAfterAct);

    /// <summary>Puts the ship on its legs with closed wings, and moves the camera to the current view.</summary>
    void SetModelSize()
    {
        if (model == null)
            return;
        var standing = model.LobbyPosition;
        model.tranModel.LocalPosition = standing.LocalPosition;
        model.tranModel.LocalRotation = standing.LocalRotation;
        model.tranModel.LocalScale = standing.LocalScale;
        if (model.Node.Parent == objectShip.tranAni)
            hangar.FitRing(DistanceOf(model.str_name) / DistanceOf(PROFILE_SHIP.BASE));
        // Screens without a hall show the ship in flight.
        if (hangar.HidesHall)
            model.objLanding.OrNull()?.SetActive(false);
        else if (model.objLanding.OrNull() is { IsActive: true })
            model.JumpTo(ShipClips.GearDown, ShipModel.Gear);
        model.JumpTo(hangar.HidesHall ? "LobbyWingOpen" : "LobbyWingClose");
        MoveToView();
    }
}
