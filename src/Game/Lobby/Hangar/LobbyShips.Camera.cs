using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;
using static Vimra.Game.ProfileLobbyShipData;

namespace Vimra.Game;

// The camera's views of the ship, one for each kind of screen. They come from a table, which can have a row of its own for a
// model.
public sealed partial class LobbyShips
{
    /// <summary>The view that was last asked for.</summary>
    public DIR ship_dir = DIR.ProfileMain;

    public void MoveLobby() => ChooseView(DIR.ProfileMain, hangar.DefaultPivot.Y);

    public void MoveHangar() => ChooseView(DIR.ProfileHangar, hangar.Hangar_Y);

    /// <summary>Moves the camera back from one of the hangar's pages to the ship.</summary>
    public void ReturnToHangar()
    {
        MoveHangar();
        MoveToView();
    }

    public void MoveMyInfo() => ChooseView(DIR.ProfileMyInfo, hangar.MyInfo_Y);

    public void MoveMyInfoChange()
    {
        ChooseView(DIR.ProfileMyInfoChange, hangar.MyInfo_Change_Y);
        MoveToView();
    }

    public void MoveCollection()
    {
        ChooseView(DIR.ProfileCollection, hangar.Collection_Y);
        MoveToView();
    }

    public void MoveHangarView()
    {
        ChooseView(DIR.ProfileHangarView, hangar.DefaultPivot.Y);
        MoveToView();
    }

    /// <param name="part">The index of the ship's part, from 0. Each part has its own view.</param>
    public void MoveHangarParts(int part)
    {
        hangarPart = part;
        MoveHangarSub(DIR.ProfileHangarParts);
    }

    public void MoveHangarDecal() => MoveHangarSub(DIR.ProfileHangarDecal);

    public void MoveHangarGrade() => MoveHangarSub(DIR.ProfileHangarGrade);

    public void MoveHangarSkill() => MoveHangarSub(DIR.ProfileHangarSkill);

    public void MoveHangarWing() => MoveHangarSub(DIR.ProfileHangarWing);

    /// <summary>
    /// Looks at the ship as a page of the hangar needs it. Pages without a view of their own keep the hangar's.
    /// </summary>
    public void MoveHangarSub(DIR value)
    {
        MoveHangar();
        if (model != null && Find(value) is null)
        {
            MoveToView();
            return;
        }
        ship_dir = value;
        MoveToView(2, Ease.InOutCubic);
    }

    /// <summary>How far back and how close the camera may go in the current view, as Z behind its pivot.</summary>
    public (float Farthest, float Closest) Reach =>
        (hangar.showSide == SideType.DarkSide ? DarkHallEnd : LightHallEnd, OrElse(profileShip?.m_cam_M, UsualClosest));

    /// <summary>Where the camera begins in the current view, as Z behind its pivot.</summary>
    public float Depth => OrElse(profileShip?.camera_depth, Reach.Farthest);

    /// <summary>
    /// Turns the camera around the ship. The hall is long but narrow, so from the side the camera looks down from above, through
    /// a wider lens.
    /// </summary>
    /// <param name="turn">The angle around the ship in degrees.</param>
    /// <param name="depth">The camera's Z behind its pivot, as far as the hall has room.</param>
    /// <param name="share">The share of the way to the new place that the camera moves now, from 0 to 1.</param>
    public void LookFrom(float turn, float depth, float share)
    {
        float side = MathF.Abs(MathF.Sin(turn * MathF.PI / 180));
        var eye = hangar.cam.Node;
        foreach (var moved in (Node[])[hangar.objCamPivot, hangar.objRot, eye])
            Tween.Cancel(moved);
        hangar.objCamPivot.LocalEuler = hangar.objCamPivot.LocalEuler with { Y = turn };
        float pitch = float.Lerp(profileShip?.m_RotX ?? UsualPitch, SidePitch, side);
        float farthest = float.Lerp(Reach.Farthest, SideDepth, side);
        float lens = float.Lerp(profileShip?.camera_fov ?? SideLens, SideLens, side);
        // These limits hold at once, not after a glide: the camera stays where it is when a short drag ends, and would then be
        // behind a side wall.
        float pitchNow = Math.Max(pitch, float.Lerp(hangar.objRot.LocalEuler.X, pitch, share));
        float depthNow = Math.Max(farthest, float.Lerp(eye.LocalPosition.Z, Math.Max(depth, farthest), share));
        hangar.objRot.LocalEuler = new Vector3(pitchNow, 0, 0);
        eye.LocalPosition = eye.LocalPosition with { Z = depthNow };
        UpdateFOV(float.Lerp(hangar.cam.FieldOfView, lens, share));
    }

    /// <summary>
    /// Moves the camera's pivot to the view that was last asked for. Nothing moves if the pivot is already there.
    /// </summary>
    /// <param name="speed">The seconds that the way takes; 0 jumps.</param>
    public void MoveCamera(float speed, Ease easing)
    {
        profileShip = Find(ship_dir);
        if (isPlaced && profileShip == currentProfileCam)
            return;
        isPlaced = true;
        currentProfileCam = profileShip;
        var place = profileShip is { } at ? new Vector3(at.m_PosX, at.m_PosY, at.m_PosZ) : vecPos;
        var turn = profileShip is { } to ? new Vector3(0, to.m_RotY, to.m_RotZ) : new Vector3(0, UsualTurn, 0);
        Tween.Cancel(hangar.objCamPivot);
        Tween.Cancel(hangar.objRot);
        Tween.Move(hangar.objCamPivot, place, speed, easing);
        Tween.Rotate(hangar.objCamPivot, turn, speed, easing);
        Tween.Rotate(hangar.objRot, new Vector3(profileShip?.m_RotX ?? UsualPitch, 0, 0), speed, easing);
        hangar.LiftSky(profileShip?.m_sky_RotX ?? 0, speed, easing);
        if (ship_dir == DIR.ProfileMain && profileShip is { } npc)
            hangar.SetNPCLoginReward(
                new Vector3(npc.m_npc_PosX, npc.m_npc_PosY, npc.m_npc_PosZ),
                new Vector3(npc.m_npc_RotX, npc.m_npc_RotY, npc.m_npc_RotZ)
            );
        else
            hangar.HideNPCLoginReward();
    }

    /// <summary>
    /// Changes the camera's distance and field of view. Call it after <see cref="MoveCamera"/>, which looks up the view.
    /// </summary>
    /// <param name="speed">The seconds that the change takes; 0 jumps.</param>
    public void SetCamDistanceFov(float speed, Ease easing)
    {
        if (isFocused && profileShip == currentProfileFov)
            return;
        isFocused = true;
        currentProfileFov = profileShip;
        float depth = profileShip?.camera_depth ?? OrElse(model.OrNull()?.LobbyCameraDistance, hangar.DefaultCam.Z);
        float lens = profileShip?.camera_fov ?? OrElse(model.OrNull()?.LobbyCameraFOV, UsualLens);
        var camera = hangar.cam.Node;
        Tween.Cancel(camera);
        Tween.Move(camera, hangar.DefaultCam with { Z = depth }, speed, easing);
        Tween.Value(camera, hangar.cam.FieldOfView, lens, speed, UpdateFOV, easing);
    }

    public void UpdateFOV(float value) => hangar.cam.FieldOfView = value;

    /// <summary>Makes the next move happen even if the view stays the same.</summary>
    public void ResetCurrent() => isPlaced = isFocused = false;

    // A camera that is farther from the ship than this, in metres, can't go around it inside the hall.
    const float HallRadius = 20;

    // How far the camera can go back in the halls of each side, as Z behind its pivot.
    const float LightHallEnd = -34;
    const float DarkHallEnd = -38;

    // The view from the side that shows the whole ship between the walls of the hall.
    const float SidePitch = 50;
    const float SideDepth = -19;
    const float SideLens = 76;

    // The view of ships for which the table has none. Angles are in degrees.
    const float UsualPitch = 30;
    const float UsualTurn = -45;
    const float UsualLens = 74;
    const float UsualClosest = -10;

    /// <summary>The pivot's place if the table has no view for the ship.</summary>
    Vector3 vecPos;

    /// <summary>The view from the table to which the camera moves; null if the table has none for the ship.</summary>
    ProfileLobbyShipData? profileShip;

    /// <summary>The index of the part that <see cref="MoveHangarParts"/> shows, from 0.</summary>
    int hangarPart;

    // The views that pivot and camera have already. They are null for ships without one, so isPlaced and isFocused tell whether
    // they count.
    ProfileLobbyShipData? currentProfileCam;
    ProfileLobbyShipData? currentProfileFov;
    bool isPlaced;
    bool isFocused;

    /// <summary>A value from the table or the model, where 0 stands for none.</summary>
    static float OrElse(float? value, float otherwise) => value is null or 0 ? otherwise : value.Value;

    /// <param name="height">The height of the pivot, if the table has no view for the ship.</param>
    void ChooseView(DIR view, float height)
    {
        ship_dir = view;
        ShowWithoutHall(view == DIR.ProfileCollection);
        vecPos = hangar.DefaultPivot with { Y = height };
    }

    /// <summary>Moves the camera to the view that was last asked for.</summary>
    void MoveToView() => MoveToView(0.5f, Ease.OutQuart);

    void MoveToView(float seconds, Ease easing)
    {
        // Without a ship there is nothing to watch on the way, so the camera jumps.
        if (model == null)
            seconds = 0;
        else if (IsBehindWalls(currentProfileCam, Find(ship_dir)))
        {
            Crossfade.Begin();
            seconds = 0;
        }
        MoveCamera(seconds, easing);
        SetCamDistanceFov(seconds, easing);
    }

    /// <summary>Whether the way between two views, around the ship, would lead through the walls of the hall.</summary>
    static bool IsBehindWalls(ProfileLobbyShipData? from, ProfileLobbyShipData? to) =>
        from is not null
        && to is not null
        && MathF.Abs(MathF.IEEERemainder(to.m_RotY - from.m_RotY, 360)) > 90
        && MathF.Max(MathF.Abs(from.camera_depth), MathF.Abs(to.camera_depth)) > HallRadius;

    /// <summary>The distance from which the main menu looks at ships of a model, as the camera's Z.</summary>
    static float DistanceOf(string model) =>
        PLAY_DATA.ins.dataProfileShip.GetLobbyShipProfile((int)DIR.ProfileMain, model)?.camera_depth ?? 1;

    ProfileLobbyShipData? Find(DIR view) =>
        view == DIR.ProfileHangarParts && model != null && FindPart($"_P{hangarPart + 1}") is { } part
            ? part
            : FindWhole(view);

    ProfileLobbyShipData? FindPart(string part)
    {
        var views = PLAY_DATA.ins.dataProfileShip.m_DicLobbyShip.GetValueOrDefault($"{(int)DIR.ProfileHangarParts}");
        return views?.GetValueOrDefault(model!.str_name + part) ?? views?.GetValueOrDefault(PROFILE_SHIP.BASE + part);
    }

    ProfileLobbyShipData? FindWhole(DIR view) =>
        PLAY_DATA.ins.dataProfileShip.GetLobbyShipProfile(
            (int)view,
            hangar.qual switch
            {
                // The guilds' halls have some views of their own, whatever the ship.
                QuelType.GuildLight when IsGuildView(view) => "BASE_GUILD_LIGHT",
                QuelType.GuildDark when IsGuildView(view) => "BASE_GUILD_DARK",
                _ => model != null ? model.str_name : PROFILE_SHIP.BASE,
            }
        );

    static bool IsGuildView(DIR view) => view is DIR.ProfileHangar or DIR.ProfileMyInfo or DIR.ProfileHangarSkill;
}
