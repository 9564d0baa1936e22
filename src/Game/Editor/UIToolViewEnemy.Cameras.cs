using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// The four cameras of the field, and the panels over their pictures.
public sealed partial class UIToolViewEnemy
{
    /// <summary>The camera in use.</summary>
    public Camera CurrentCamera => Tool.cams[cur_cam];

    /// <summary>
    /// Whether there is too little room for all values of an enemy: over the time line of a wave, and with four pictures.
    /// </summary>
    public bool IsNarrow => viewWave.IsShown || is_cam_all;

    public void ClickCam(int value)
    {
        cur_cam = value;
        ShowCameras();
    }

    public void ClickCamAll()
    {
        is_cam_all = !is_cam_all;
        Preferences.Set("TOOL_CAM_ALL", is_cam_all ? 1 : 0);
        ShowCameras();
    }

    /// <summary>Moves all cameras back to where they see the enemies and their paths.</summary>
    public void ClickCamReset()
    {
        // They may still be on their way to a point.
        foreach (var it in Tool.objCam)
            Tween.Cancel(it);
        Tool.objCam[FieldCamera.Game].Position = gameCameraStart;
        isStale = true;
        bool isLibrary = Tool.uiPointShop.IsShown;
        if (isLibrary && !Tool.uiPointShop.HasChosen)
        {
            AimAll(UIToolPointShop.Middle, LongestPath, LongestPath, LongestPath);
            return;
        }
        var (low, high) = Bounds(isLibrary);
        var half = (high - low) / 2 * (isLibrary ? LibraryMargin : Margin);
        float aspect = Tool.cams[FieldCamera.Top].Aspect;
        AimAll(
            (low + high) / 2,
            top: MathF.Max(half.Z, half.X / aspect),
            side: MathF.Max(half.Y, half.Z / aspect),
            front: MathF.Max(half.Y, half.X / aspect)
        );
    }

    /// <summary>Moves a point to the middle of the picture, or of all four.</summary>
    public void LookAtPoint(POINT it)
    {
        var place = point.ToWorld(it);
        for (int i = 0; i < Tool.objCam.Length; i++)
        {
            if (!is_cam_all && i != cur_cam)
                continue;
            var now = Tool.objCam[i].Position;
            var goal = i switch
            {
                FieldCamera.Top => place with { Y = now.Y },
                FieldCamera.Side => place with { X = now.X },
                FieldCamera.Front => place with { Z = now.Z },
                _ => place + gameCameraStart with { X = 0 },
            };
            Tween.Move(Tool.objCam[i], goal, 0.39f, Ease.OutQuart);
        }
    }

    // The distance from which the flat cameras look. From farther away, things would fade into the sky.
    const float Away = 150;

    // The metres that are seen each way of the library's paths: none is longer.
    const float LongestPath = 1180;

    // How much more is seen than enemies and paths take.
    const float Margin = 1.25f;

    // In the library, this leaves room for the cards below, and for the panels.
    const float LibraryMargin = 1.7f;

    /// <summary>
    /// Points farther away than this don't count when the cameras are placed, because all else would become small.
    /// </summary>
    const float Farthest = 700;

    // The degrees that the game's camera looks down over the time line, and its field of view there.
    const float WaveTurn = 12;
    const float WaveView = 76;

    /// <summary>The parts of the picture that the cameras have when all four are open.</summary>
    static readonly Area[] quarters =
    [
        new(0, 0.5044f, 0.4975f, 0.4956f),
        new(0.5025f, 0.5044f, 0.4975f, 0.4956f),
        new(0, 0, 0.4975f, 0.4956f),
        new(0.5025f, 0, 0.4975f, 0.4956f),
    ];

    int cur_cam;
    bool is_cam_all;

    // Whether the panels are arranged for four pictures.
    bool isForFour;

    // Whether the first camera looks as in a battle, and the row of the table of cameras that tells how.
    bool isInGame = true;
    CAMERA_DATA? gameCamera;

    // The first place of the game's camera, and its field of view.
    Vector3 gameCameraStart;
    float usualFieldOfView;

    // The share of the picture between bar and time line, and how far its middle lies above that of the whole.
    (float Share, float Shift) room = wholePicture;
    static readonly (float Share, float Shift) wholePicture = (1, 0),
        aboveTimeLine = (0.61f, 0.26f);

    void InitCameras()
    {
        gameCameraStart = Tool.objCam[FieldCamera.Game].Position;
        usualFieldOfView = Tool.cams[FieldCamera.Game].FieldOfView;
        foreach (var flat in Tool.cams[FieldCamera.Top..])
            flat.Mask = Layers.Mask(BackgroundSpace.LitApart);
        is_cam_all = Preferences.GetInt("TOOL_CAM_ALL") == 1;
        for (int i = 0; i < btnCam.Length; i++)
        {
            int camera = i;
            btnCam[i].fncOnClick = _ => ClickCam(camera);
        }
        btnCamAll.fncOnClick = _ => ClickCamAll();
        btnCamReset.fncOnClick = _ => ClickCamReset();
        btnCamInGameDefualt.fncOnClick = _ =>
        {
            isInGame = !isInGame;
            SetGameCamera();
        };
        m_CamIndex.SetQuietly("1");
        m_CamIndex.Change.Add(_ => SetGameCamera());
        btnBackPlane.Pressed = Press;
        btnBackPlane.Pulled = Pull;
        btnBackPlane.Released = Release;
        btnBackPlane.Rolled = Roll;
        SetGameCamera();
    }

    /// <summary>Lets the first camera look as in the game, by a row of the table of cameras.</summary>
    void SetGameCamera()
    {
        btnCamInGameDefualt.ActiveHit(isInGame);
        var typed = int.TryParse(m_CamIndex.Value, CultureInfo.InvariantCulture, out int id)
            ? PLAY_DATA.ins.dataCamera.m_Dic.GetValueOrDefault(id)
            : null;
        m_CamIndex.MarkWrong(typed is null);
        // While a number is typed that the table doesn't have, the camera stays.
        gameCamera = typed ?? gameCamera;
        var look = isInGame ? gameCamera : null;
        var camera = Tool.cams[FieldCamera.Game];
        float turn = look?.LookRotation_X ?? 0;
        camera.Node.LocalPosition = new Vector3(0, look?.LookForward_Y ?? 0, look?.LookForward_Z ?? 0);
        // Over the time line, this shows as much as the whole picture does otherwise.
        camera.Node.LocalEuler = new Vector3(IsOverWave ? turn + WaveTurn : turn, 0, 0);
        camera.FieldOfView = IsOverWave ? WaveView : usualFieldOfView;
        isStale = true;
    }

    /// <summary>Shows the pictures of the open cameras, and arranges the panels over them.</summary>
    public void ShowCameras()
    {
        // Four pictures need the room of the time line.
        if (is_cam_all != isForFour)
        {
            isForFour = is_cam_all;
            viewWave.panel.SetOpen(!is_cam_all);
        }
        objAll.SetActive(is_cam_all);
        for (int i = 0; i < btnCam.Length; i++)
        {
            btnCam[i].ActiveHit(i == cur_cam);
            Tool.objCam[i].SetActive(is_cam_all || i == cur_cam);
            Tool.cams[i].View = is_cam_all ? quarters[i] : new Area(0, 0, 1, 1);
        }
        btnCamAll.ActiveHit(is_cam_all);
        frame.Anchored = rectPanes[cur_cam].Anchored;
        frame.Size = rectPanes[cur_cam].Size;
        paths.SetActive(!is_cam_all);
        point.Camera = cur_cam;
        SetGameCamera();
        MakeRoom();
        ArrangePanels();
        info.RefreshPaths();
    }

    /// <summary>Lets the game's camera follow the points of the path, on a flight past a boss.</summary>
    void FollowFlight()
    {
        if (!isInGame || !viewWave.IsFlight)
            return;
        var camera = Tool.cams[FieldCamera.Game].Node;
        var guided = Tool.mgrPlay.mgrCam.camStage.Node;
        camera.Position = guided.Position;
        camera.Rotation = IsOverWave
            ? guided.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitX, WaveTurn * MathF.PI / 180)
            : guided.Rotation;
    }

    /// <summary>
    /// With four pictures, the panels lie where they hide least of them. On a flight past a boss, a point's values take the free
    /// place of the enemy's, because the tools for the flight lie beside the list of points. Distances are measured from the places
    /// that the panels have in their templates.
    /// </summary>
    void ArrangePanels()
    {
        string where = is_cam_all ? "_ALL" : "";
        if (Tool.uiPointShop.IsShown)
        {
            // The cards of the paths lie below.
            pointList.panel.Arrange(where + "_SHOP", new Vector2(-24, 0));
            uiprint.panel.Arrange(where + "_SHOP", new Vector2(352, 180));
            return;
        }
        info.panel.Arrange(where, is_cam_all ? new Vector2(-1232, viewWave.IsShown ? -264 : -332) : default);
        float aside = is_cam_all ? 352 : 0,
            high = is_cam_all && viewWave.IsShown ? 76 : 0;
        if (point.IsFlight)
        {
            pointList.panel.Arrange(where + "_FLIGHT", new Vector2(-16, 0));
            uiprint.panel.Arrange(where + "_FLIGHT", new Vector2(360, high));
            return;
        }
        pointList.panel.Arrange(where, new Vector2(aside, 0));
        uiprint.panel.Arrange(where, new Vector2(aside, high));
    }

    /// <summary>Whether the time line of a wave covers the lower part of the picture.</summary>
    bool IsOverWave => viewWave.IsShown && viewWave.panel.IsOpen && !is_cam_all;

    /// <summary>The least and the greatest corner of a box around the enemies and their paths.</summary>
    (Vector3 Low, Vector3 High) Bounds(bool isLibrary)
    {
        var (low, high) = isLibrary
            ? (point.Origin - new Vector3(20), point.Origin + new Vector3(20))
            : (new Vector3(-60, -20, 60), new Vector3(60, 20, 110));
        foreach (var part in preview.Cast)
        {
            // On a flight past a boss the whole place moves.
            if (viewWave.IsFlight && part.Enemy.OrNull() is not { IsOnField: true })
                continue;
            var place = viewWave.IsFlight ? part.Enemy!.tran.Position : FieldPreview.PlaceOf(part.Row, part.Entry);
            var reach = new Vector3(
                part.Enemy.OrNull()?.shipModel.OrNull()?.col_sphere.OrNull() is { } ball
                    ? ball.Radius * ball.Node.Scale.X
                    : 0
            );
            Include(place - reach);
            Include(place + reach);
        }
        foreach (var act in Shown)
        foreach (var it in point.Points(act))
            if (Vector3.Distance(it.vec, default) < Farthest)
                Include(point.ToWorld(it));
        return (low, high);

        void Include(Vector3 place) => (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
    }

    /// <summary>Moves the flat cameras to a place. Each shows this many metres of it up and down.</summary>
    void AimAll(Vector3 place, float top, float side, float front)
    {
        Aim(FieldCamera.Top, place with { Y = Away }, top);
        Aim(FieldCamera.Side, place with { X = -Away }, side);
        Aim(FieldCamera.Front, place with { Z = -Away }, front);
    }

    /// <summary>Moves a flat camera to a place.</summary>
    /// <param name="half">Half of the height in metres that it shows.</param>
    void Aim(int camera, Vector3 place, float half)
    {
        half /= room.Share;
        Tool.objCam[camera].Position = place - Tool.cams[camera].Node.Up * half * room.Shift;
        Tool.cams[camera].Orthographic = half;
    }

    /// <summary>Lets the flat cameras show the same as before in the room that the time line leaves now.</summary>
    void MakeRoom()
    {
        var before = room;
        room = IsOverWave ? aboveTimeLine : wholePicture;
        for (int i = FieldCamera.Top; i < Tool.objCam.Length; i++)
        {
            float half = Tool.cams[i].Orthographic;
            Aim(i, Tool.objCam[i].Position + Tool.cams[i].Node.Up * half * before.Shift, half * before.Share);
        }
    }
}
