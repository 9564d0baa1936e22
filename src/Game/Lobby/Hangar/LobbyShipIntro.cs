using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Plays short scenes of the ship in the hangar, such as its arrival. A screen asks for a scene, which starts once the ship is
/// loaded. The scene borrows the ship and leads the camera back to the lobby's view at the end.
/// </summary>
[Needs(typeof(Animator), typeof(SoundAnimatorEvent))]
public sealed class LobbyShipIntro : ShipAniBase
{
    /// <summary>The scenes. Its states are named as in the table of cut scenes.</summary>
    public Animator ani => Get<Animator>()!;
    public Node tranShip;

    /// <summary>The parent of the borrowed ship.</summary>
    public Node tranShipInside;
    public Node tranCam;

    /// <summary>
    /// Whether the hangar's screen asks for a scene. Set it before the ship is shown; the next <see cref="Play"/> takes it back.
    /// </summary>
    [NotCopied]
    public bool is_shipinfo_intro;

    /// <summary>Whether the main menu asks for a scene, in the same way. The hangar's screen comes first.</summary>
    [NotCopied]
    public bool is_lobby_intro;

    /// <summary>Whether the flagship has been presented since it was chosen.</summary>
    [NotCopied]
    public bool is_view_lobby_intro;

    public UILoginIntro inroLogin;

    /// <summary>Whether a scene is playing.</summary>
    public bool is_start_Ani { get; private set; }

    /// <summary>The camera's field of view in degrees, set by clips.</summary>
    [NotCopied]
    public float Lens = UsualLens;

    /// <summary>From 0 for the scene's own camera to 1 for the lobby's view, set by clips.</summary>
    [NotCopied]
    public float Home;

    /// <summary>From 0 to 1, set by clips: how much the field of view widens for long ships.</summary>
    [NotCopied]
    public float Room;

    /// <summary>Plays the scene that was asked for, if the ship is there.</summary>
    /// <param name="vLast">Whether only the last second is played.</param>
    public void Play(bool vLast)
    {
        if (!is_shipinfo_intro && !is_lobby_intro || !Ships.IsShown || Ships.dataShow is not { } ship)
            return;
        bool isMenu = !is_shipinfo_intro;
        is_shipinfo_intro = is_lobby_intro = false;
        var scenes = PLAY_DATA.ins.resCutAnis;
        string state = scenes.NameOf(isMenu ? ship.GetLobbyCutScene() : ship.GetHangarCutScene());
        if (!ani.Has(state))
            state = isMenu ? "" : scenes.NameOf(UsualScene);
        PlayState(state, vLast);
    }

    /// <summary>Plays a scene now. If there is none of this name, only the running scene ends.</summary>
    /// <returns>The length in seconds; 0 if nothing is played.</returns>
    public float PlayState(string state, bool isLast = false)
    {
        Reset();
        is_view_lobby_intro = true;
        if (!ani.Has(state) || Ships.model.OrNull() is not { } ship)
            return 0;
        is_start_Ani = true;
        Borrow(ship);
        sounds.m_IntorShipModel = ship.str_name;
        float length = ani.LengthOf(state);
        float seconds = isLast ? Math.Min(EndSeconds, length) : length;
        Open(state, from: isLast ? 1 - seconds / length : 0);
        After(seconds, Reset);
        return seconds;
    }

    /// <summary>Moves only the camera around the ship, until <see cref="GoHome"/>.</summary>
    public void Wander()
    {
        Reset();
        Open("Wander", from: 0);
        Glide(from: 1, to: 0, AwaySeconds);
    }

    /// <summary>Moves the camera back to the lobby's view.</summary>
    public void GoHome()
    {
        if (obj.IsActive)
            Glide(Home, to: 1, BackSeconds, Reset);
    }

    /// <summary>Ends the scene and returns the ship to the hangar.</summary>
    public void Reset()
    {
        CancelCall(Reset);
        Tween.Cancel(tranCam);
        Tween.Cancel(tranShipInside);
        listLookT.Clear();
        if (obj.IsActive)
            Watch(isScene: false);
        if (is_start_Ani)
            ShipModelPositionInit();
        is_start_Ani = false;
        obj.SetActive(false);
    }

    public override void UpdateModelBooster(float value)
    {
        current_thruster = value;
        Ships.UpdateModelBooster(value);
    }

    /// <summary>
    /// Lets one node turn towards another. The value holds both names, the speed and a distance, joined by '_'.
    /// </summary>
    [ClipEvent]
    public void LookAt_LOOK_TARGET_SPEED(string value)
    {
        if (
            value.Split('_') is [var look, var target, var speed, .. var rest]
            && FindObject(look).OrNull() is { } turning
            && FindObject(target).OrNull() is { } faced
        )
            listLookT.Add(new(turning, faced, Utility.ToNumber(speed), Utility.ToNumber(rest.FirstOrDefault("0"))));
        else
            Log.Once(LogKind.Warning, $"A scene of the hangar can't follow \"{value}\".");
    }

    /// <summary>Plays an animation of the ship's wings or legs.</summary>
    [ClipEvent]
    public void EventPlayString(string value) => Ships.model.OrNull()?.PlayBody(value);

    /// <summary>Shows the grid of light over the hull.</summary>
    [ClipEvent]
    public void ShowUpgradeEffect() => SetGrid(isOn: true);

    [ClipEvent]
    public void HideUpgradeEffect() => SetGrid(isOn: false);

    /// <summary>
    /// Moves the grid of light over the hull. The value holds how far it goes and the seconds that it takes, joined by '_'.
    /// </summary>
    [ClipEvent]
    public void ChangeUpgradeEffect(string value)
    {
        if (
            Ships.model.OrNull()?.Get<ArcwingFXGrid>() is not { } grid
            || value.Split('_') is not [var to, var time, ..]
        )
            return;
        Tween.Cancel(tranShipInside);
        Tween.Value(
            tranShipInside,
            grid.fxFlowValue,
            Utility.ToNumber(to),
            Utility.ToNumber(time),
            step => grid.fxFlowValue = step
        );
    }

    protected override void OnCreated() => standing = tranShip.LocalRotation;

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        PlaceCamera();
    }

    // The scene that the hangar's screen plays for ships without one of their own.
    const int UsualScene = 10001;

    // The seconds that are played when only the end of a scene is shown.
    const float EndSeconds = 1;

    // How long the camera takes to leave the lobby's view, and to return to it.
    const float AwaySeconds = 4;
    const float BackSeconds = 1.6f;

    // Degrees.
    const float UsualLens = 44;

    // The length of a ship, in metres, from which on the field of view widens.
    const float UsualLength = 15;

    static LobbyShips Ships => LobbyManager.ins.lobbyShips;

    /// <summary>The rotation of the ship's place before any scene has moved it.</summary>
    Quaternion standing;

    SoundAnimatorEvent sounds => Get<SoundAnimatorEvent>()!;

    Node? FindObject(string value) =>
        value switch
        {
            "SHIP" => tranShip,
            "SHIPINSIDE" => tranShipInside,
            "CAMERA" => tranCam,
            _ => null,
        };

    void Borrow(ShipModel ship)
    {
        Ships.InitModel();
        // An interrupted scene leaves these nodes somewhere on their way.
        tranShip.LocalPosition = Vector3.Zero;
        tranShip.LocalRotation = standing;
        tranShipInside.ResetPose();
        ship.Node.SetParent(tranShipInside, keepPlace: false);
        ship.SetLobbyActive(true);
    }

    /// <param name="from">The part of the scene that is left out, from 0 to 1.</param>
    void Open(string state, float from)
    {
        obj.SetActive(true);
        Lens = UsualLens;
        Home = Room = 0;
        ani.Play(state, from);
        PlaceCamera();
        Watch(isScene: true);
    }

    /// <summary>Switches between the scene's camera and that of the hangar.</summary>
    void Watch(bool isScene)
    {
        cam.Enabled = isScene;
        Ships.cam.Enabled = !isScene;
    }

    /// <summary>Moves the camera between its own place, 0, and the lobby's view, 1.</summary>
    void Glide(float from, float to, float seconds, Action? done = null)
    {
        Home = from;
        PlaceCamera();
        Tween.Cancel(tranCam);
        Tween.Value(tranCam, from, to, seconds, value => Home = value, done: done);
    }

    void ShipModelPositionInit()
    {
        current_thruster = 0;
        Tween.Cancel(obj);
        SetGrid(isOn: false);
        Ships.TakeBack();
    }

    void PlaceCamera()
    {
        var home = Ships.cam;
        float share = Ease.InOutSine.At(Math.Clamp(Home, 0, 1));
        cam.Node.Position = Vector3.Lerp(tranCam.Position, home.Node.Position, share);
        cam.Node.Rotation = Quaternion.Slerp(tranCam.Rotation, home.Node.Rotation, share);
        float more = Ships.model.OrNull() is { } ship ? Math.Max(1, ship.Length / UsualLength) : 1;
        cam.FieldOfView = float.Lerp(Lens * float.Lerp(1, more, Room), home.FieldOfView, share);
    }

    void SetGrid(bool isOn)
    {
        if (Ships.model.OrNull()?.Get<ArcwingFXGrid>() is { } grid)
            grid.Enabled = isOn;
    }
}
