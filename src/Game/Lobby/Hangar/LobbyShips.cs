using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ship that stands in the hangar behind the lobby's screens.</summary>
public sealed partial class LobbyShips : ShipAniBase
{
    public ClassicLobbyHangar hangar;
    public LobbyShipObject objectShip;

    /// <summary>The ship on show, or none.</summary>
    public ShipModel? model;

    /// <summary>Its model's name, already while it is loading.</summary>
    public string strModel = "";

    /// <summary>The row of the ship on show.</summary>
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
    /// <param name="isModelRefresh">Loads it anew even if it is there.</param>
    public void SetShip(int valueDataID, bool isModelRefresh = false)
    {
        bool wasElsewhere = shipParent != null;
        createAfterAct = null;
        shipParent = null;
        isSentAway = false;
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(valueDataID, out var ship))
        {
            RemoveShip();
            return;
        }
        dataShow = ship;
        if (!hangar.IsGuilds)
            RefreshSide();
        if (!isModelRefresh && IsThere(ship))
        {
            TurnOnShipModel(true);
            model!.SetLobbyActive(true);
            model.SetMaterial(ShipsPrefabs.GetPath(valueDataID, false, -1, Host));
            model.objLanding.OrNull()?.SetActive(true);
            if (wasElsewhere)
                Place(model, null);
            else
                SetModelSize();
            PlayScene();
        }
        else
        {
            // However late it comes, it is to be seen then.
            TurnOnShipModel(true);
            if (isModelRefresh || wasElsewhere || coming != valueDataID || load is not { IsRunning: true })
                LoadShip(ship, valueDataID, false, -1, true);
        }
    }

    /// <summary>Places a ship for another screen: in its own scene, in an asked paint.</summary>
    /// <param name="parent">Nothing for the hangar.</param>
    /// <param name="act">Runs once it stands, or when there is no such ship.</param>
    public void SetShip(int valueDataID, int decalID, bool isOri, Node? parent, Action? act, bool isLanding)
    {
        (createAfterAct, shipParent, isSentAway) = (act, parent, false);
        obj.SetActive(true);
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(valueDataID, out var ship))
        {
            RemoveShip();
            FollowUp();
            return;
        }
        dataShow = ship;
        if (!IsThere(ship))
        {
            LoadShip(ship, valueDataID, isOri, decalID, isLanding);
            return;
        }
        model!.SetLobbyActive(true);
        model.SetMaterial(ShipsPrefabs.GetPath(valueDataID, isOri, decalID, Host));
        model.objLanding.OrNull()?.SetActive(isLanding);
        Place(model, parent);
        FollowUp();
    }

    /// <summary>The ship comes back from a scene that had borrowed it.</summary>
    public void TakeBack()
    {
        if (model == null)
            return;
        // The place elsewhere may be that of the next ship, which is on its way.
        Place(model, load is { IsRunning: true } ? null : shipParent);
        // The player may be holding the hangar already.
        if (isHeld)
            SetLobbyShipBooster();
        ShowNewLevel();
    }

    /// <summary>How many muzzles a ship has, while it is the one on show; else 1.</summary>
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

    /// <summary>The hall out of focus, as it is without ships. They are back at once, for screens that only lie over it.</summary>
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
    /// The hangar stays as it is, without its ship: behind screens that cover the middle. It comes back when it is next asked for.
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
            Place(model, null);
    }

    /// <summary>Shows the hangar of the ship's side and era.</summary>
    public void RefreshSide()
    {
        if (dataShow is { } ship)
            hangar.SetSide(ship.type_side, ship.Era_Type);
    }

    /// <summary>Shows that the ship in the hangar has gained a level, now or since it was last seen.</summary>
    public void ShowNewLevel()
    {
        if (
            IsShown
            && dataShow is { } ship
            && IsThere(ship)
            && NetworkManager.ins.OrNull()?.raisedShips.Remove($"{ship.id}") == true
        )
            ShowEffectLevelup();
    }

    /// <summary>Light runs over the ship once: it has gained a level.</summary>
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

    Routine? load;

    // The ship that it brings, in its owner's paint; 0 for one that another screen has dressed.
    int coming;
    Action? createAfterAct;
    Node? shipParent;

    // A ship that is still on its way doesn't show itself either.
    bool isSentAway;

    /// <summary>Whoever is visited: the ships wear their owner's paint.</summary>
    static P_UserBase? Host =>
        LobbyManager.ins.uiLobbyShipsInfo.OrNull() is { is_friend: true } hangar ? hangar.userData : null;

    /// <summary>Whatever the ship is doing ends: it stands in its place.</summary>
    void EndShow()
    {
        EndScene();
        InitModel();
    }

    /// <summary>The scene that a screen has asked for.</summary>
    void PlayScene()
    {
        LobbyManager.ins.shipIntro.Play(false);
    }

    void EndScene()
    {
        LobbyManager.ins.shipIntro.Reset();
    }

    // While another one loads, the model on show is still the one before.
    bool IsThere(SHIP_DATA ship) => strModel == ship.model && model != null && model.str_name == ship.model;

    // The ship before stays to be seen until the new one is there. The loader's steps belong to the registry: they go on while
    // the hangar is hidden.
    void LoadShip(SHIP_DATA ship, int valueID, bool isOri, int decalID, bool isLanding)
    {
        strModel = ship.model;
        coming = isOri || !isLanding ? 0 : valueID;
        load?.Stop();
        ResourceManager.Instance.RetainCntDownShipBundle();
        var bringing = PLAY_DATA.ins.StartRoutine(Bring());
        // It may have ended already, and whoever waited for it may have asked for another ship.
        if (bringing.IsRunning)
            load = bringing;

        IEnumerator<Wait> Bring()
        {
            bool hasCome = false;
            using var steps = ShipsPrefabs.SetShipModel(ship.model, valueID, Take, isOri, decalID, isLanding, Host);
            while (steps.MoveNext())
                yield return steps.Current;
            if (hasCome || this == null)
                yield break;
            // Whoever waits for the ship goes on without it, and the one before stays.
            strModel = model.OrNull()?.str_name ?? "";
            FollowUp();

            void Take(ShipModel value)
            {
                hasCome = true;
                SetShipModel(value);
            }
        }
    }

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
        value.SetLobbyActive(!isSentAway);
        FollowUp();
        if (before != null)
            World.Destroy(before.Node);
        ResourceManager.Instance.RetainCntZeroUnloadShipBundle();
        if (!isSentAway)
            PlayScene();
        ShowNewLevel();
    }

    /// <param name="parent">Nothing for the hangar.</param>
    void Place(ShipModel ship, Node? parent)
    {
        ship.Node.SetParent(parent.OrNull() ?? objectShip.tranAni, false);
        (ship.Node.LocalPosition, ship.Node.LocalEuler, ship.Node.LocalScale) = (
            Vector3.Zero,
            Vector3.Zero,
            Vector3.One
        );
        ship.SetLODOne();
        InitModel();
        SetModelSize();
    }

    void FollowUp()
    {
        var follow = createAfterAct;
        createAfterAct = null;
        follow?.Invoke();
    }

    /// <summary>Stands it on its legs, with the wings closed, and brings the camera to where it is seen best.</summary>
    void SetModelSize()
    {
        if (model == null)
            return;
        var place = model.LobbyPosition;
        (model.tranModel.LocalPosition, model.tranModel.LocalRotation, model.tranModel.LocalScale) = (
            place.LocalPosition,
            place.LocalRotation,
            place.LocalScale
        );
        if (model.Node.Parent == objectShip.tranAni)
            hangar.FitRing(DistanceOf(model.str_name) / DistanceOf(PROFILE_SHIP.BASE));
        // On a screen it is seen in flight.
        if (hangar.IsLeftOut)
            model.objLanding.OrNull()?.SetActive(false);
        else if (model.objLanding.OrNull() is { IsActive: true })
            model.JumpTo("LandinggearDown", ShipModel.Gear);
        model.JumpTo(hangar.IsLeftOut ? "LobbyWingOpen" : "LobbyWingClose");
        MoveCamera(0.5f, Ease.OutQuart);
        SetCamDistanceFov(0.5f, Ease.OutQuart);
    }
}
