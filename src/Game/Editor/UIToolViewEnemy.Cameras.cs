using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// The four cameras of the field, and what the pointer does in their pictures.
public sealed partial class UIToolViewEnemy
{
    /// <summary>
    /// Further paths to compare with, by their numbers; they can't be changed. Begin is the place before the first point, measured
    /// from the same origin as the points.
    /// </summary>
    public Func<IEnumerable<(int Path, Vector3 Origin, Vector3 Begin)>> Guides = static () => [];

    /// <summary>The acts whose paths are hidden.</summary>
    public HashSet<ACT> Hidden { get; } = [];

    /// <summary>Whether all paths are hidden.</summary>
    public bool HidesPaths { get; set; }

    /// <summary>Lets the paths over the field be drawn anew.</summary>
    public void Redraw() => isStale = true;

    /// <summary>The camera in use.</summary>
    public Camera Eye => Tool.cams[cur_cam];

    /// <summary>
    /// Whether there is too little room for all values of an enemy: over the time line of a wave, and with four pictures.
    /// </summary>
    public bool IsNarrow => viewWave.IsShown || is_cam_all;

    public void ClickCam(int value)
    {
        cur_cam = value;
        ShowEyes();
    }

    public void ClickCamAll()
    {
        is_cam_all = !is_cam_all;
        Preferences.Set("TOOL_CAM_ALL", is_cam_all ? 1 : 0);
        ShowEyes();
    }

    /// <summary>Moves all cameras back to where they see the enemies and their paths.</summary>
    public void ClickCamReset()
    {
        // They may still be on their way to a point.
        foreach (var eye in Tool.objCam)
            Tween.Cancel(eye);
        Tool.objCam[0].Position = start;
        isStale = true;
        bool isLibrary = Tool.uiPointShop.IsShown;
        if (isLibrary && !Tool.uiPointShop.HasChosen)
        {
            var all = UIToolPointShop.Middle;
            Aim(1, all with { Y = Away }, LongestPath);
            Aim(2, all with { X = -Away }, LongestPath);
            Aim(3, all with { Z = -Away }, LongestPath);
            return;
        }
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
            Take(place - reach);
            Take(place + reach);
        }
        foreach (var act in Shown)
        foreach (var it in point.Points(act))
            if (Vector3.Distance(it.vec, default) < Farthest)
                Take(point.ToWorld(it));
        var middle = (low + high) / 2;
        var half = (high - low) / 2 * (isLibrary ? LibraryMargin : Margin);
        float aspect = Tool.cams[1].Aspect;
        Aim(1, middle with { Y = Away }, MathF.Max(half.Z, half.X / aspect));
        Aim(2, middle with { X = -Away }, MathF.Max(half.Y, half.Z / aspect));
        Aim(3, middle with { Z = -Away }, MathF.Max(half.Y, half.X / aspect));

        void Take(Vector3 place) => (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
    }

    /// <summary>Moves a point to the middle of the picture, or of all four.</summary>
    public void LookAtPoint(POINT it)
    {
        var place = point.ToWorld(it);
        for (int i = 0; i < Tool.objCam.Length; i++)
        {
            if (!is_cam_all && i != cur_cam)
                continue;
            var eye = Tool.objCam[i];
            var now = eye.Position;
            Tween.Move(
                eye,
                i switch
                {
                    0 => place + start with { X = 0 },
                    1 => place with { Y = now.Y },
                    2 => place with { X = now.X },
                    _ => place with { Z = now.Z },
                },
                0.39f,
                Ease.OutQuart
            );
        }
    }

    // The distance from which the flat cameras look. From farther away, things would fade into the sky.
    const float Away = 150;
    const float Widest = 1500;

    // The metres that are seen each way of the library's paths: none is longer.
    const float LongestPath = 1180;
    const float Margin = 1.25f;

    // Leaves room for the cards below, and for the panels.
    const float LibraryMargin = 1.7f;

    /// <summary>
    /// Points farther away than this don't count when the cameras are placed, because all else would become small.
    /// </summary>
    const float Farthest = 700;

    int cur_cam;
    bool is_cam_all;
    bool hasFour;
    bool isInGame = true;
    CAMERA_DATA? gameEye;

    // The first place of the game's camera, and its field of view.
    Vector3 start;
    float view;

    // Where the pointer went down.
    Vector2 pressed;

    // Whether the chosen point is being dragged.
    bool isDrag;
    int pane;

    IEnumerable<ACT> Shown =>
        Tool.uiPointShop.IsShown ? [ACT.BATTLE]
        : HidesPaths ? []
        : point.IsFlight ? [ACT.INTRO]
        : UIToolViewMove.Acts.Where(it => !Hidden.Contains(it));

    void InitCameras()
    {
        start = Tool.objCam[0].Position;
        view = Tool.cams[0].FieldOfView;
        for (int i = 1; i < Tool.cams.Length; i++)
            Tool.cams[i].Mask = Layers.Mask(BackgroundSpace.LitApart);
        is_cam_all = Preferences.GetInt("TOOL_CAM_ALL") == 1;
        for (int i = 0; i < btnCam.Length; i++)
        {
            int eye = i;
            btnCam[i].fncOnClick = _ => ClickCam(eye);
        }
        btnCamAll.fncOnClick = _ => ClickCamAll();
        btnCamReset.fncOnClick = _ => ClickCamReset();
        btnCamInGameDefualt.fncOnClick = _ =>
        {
            isInGame = !isInGame;
            SetEye();
        };
        m_CamIndex.SetQuietly("1");
        m_CamIndex.Change.Add(_ => SetEye());
        btnBackPlane.Pressed = Press;
        btnBackPlane.Pulled = Pull;
        btnBackPlane.Released = Release;
        btnBackPlane.Rolled = Roll;
        SetEye();
    }

    /// <summary>Lets the first camera look as in the game, by a row of the table of cameras.</summary>
    void SetEye()
    {
        btnCamInGameDefualt.ActiveHit(isInGame);
        bool isThere =
            int.TryParse(m_CamIndex.Value, CultureInfo.InvariantCulture, out int id)
            & PLAY_DATA.ins.dataCamera.m_Dic.TryGetValue(id, out var row);
        m_CamIndex.Get<InputLook>()?.IsWrong = !isThere;
        // While a number is typed that the table doesn't have, the camera stays.
        gameEye = isThere ? row : gameEye;
        var look = isInGame ? gameEye : null;
        var eye = Tool.cams[0].Node;
        float turn = look?.LookRotation_X ?? 0;
        eye.LocalPosition = new Vector3(0, look?.LookForward_Y ?? 0, look?.LookForward_Z ?? 0);
        // Over the time line, this shows as much as the whole picture does otherwise.
        eye.LocalEuler = new Vector3(IsOverWave ? turn + WaveTurn : turn, 0, 0);
        Tool.cams[0].FieldOfView = IsOverWave ? WaveView : view;
        isStale = true;
    }

    /// <summary>Shows the pictures of the open cameras, and arranges the panels over them.</summary>
    public void ShowEyes()
    {
        // Four pictures need the room of the time line.
        if (is_cam_all != hasFour)
        {
            hasFour = is_cam_all;
            viewWave.panel.Fold(!is_cam_all);
        }
        objAll.SetActive(is_cam_all);
        for (int i = 0; i < btnCam.Length; i++)
        {
            btnCam[i].ActiveHit(i == cur_cam);
            Tool.objCam[i].SetActive(is_cam_all || i == cur_cam);
            Tool.cams[i].View = is_cam_all ? quarters[i] : new Area(0, 0, 1, 1);
        }
        btnCamAll.ActiveHit(is_cam_all);
        (frame.Anchored, frame.Size) = (rectPanes[cur_cam].Anchored, rectPanes[cur_cam].Size);
        paths.SetActive(!is_cam_all);
        point.Eye = cur_cam;
        SetEye();
        MakeRoom();
        ArrangePanels();
        info.RefreshPaths();
    }

    /// <summary>Lets the game's camera follow the points of the path, on a flight past a boss.</summary>
    void FollowFlight()
    {
        if (!isInGame || !viewWave.IsFlight)
            return;
        var (eye, led) = (Tool.cams[0].Node, Tool.mgrPlay.mgrCam.camStage.Node);
        eye.Position = led.Position;
        eye.Rotation = IsOverWave
            ? led.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitX, WaveTurn * MathF.PI / 180)
            : led.Rotation;
    }

    /// <summary>
    /// With four pictures, the panels lie where they hide least of them. On a flight past a boss, a point's values take the free
    /// place of the enemy's, because the tools for the flight lie beside the list of points.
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

    static readonly Area[] quarters =
    [
        new(0, 0.5044f, 0.4975f, 0.4956f),
        new(0.5025f, 0.5044f, 0.4975f, 0.4956f),
        new(0, 0, 0.4975f, 0.4956f),
        new(0.5025f, 0, 0.4975f, 0.4956f),
    ];

    void Aim(int eye, Vector3 place, float half)
    {
        half /= room.Share;
        Tool.objCam[eye].Position = place - Tool.cams[eye].Node.Up * half * room.Shift;
        Tool.cams[eye].Orthographic = half;
    }

    /// <summary>Lets the flat cameras show the same as before in the room that the time line leaves now.</summary>
    void MakeRoom()
    {
        var before = room;
        room = IsOverWave ? (0.61f, 0.26f) : (1, 0);
        for (int i = 1; i < Tool.objCam.Length; i++)
        {
            float half = Tool.cams[i].Orthographic;
            Aim(i, Tool.objCam[i].Position + Tool.cams[i].Node.Up * half * before.Shift, half * before.Share);
        }
    }

    // The share of the picture between bar and time line, and how far its middle lies above that of the whole.
    (float Share, float Shift) room = (1, 0);

    // The degrees that the game's camera looks down over the time line, and its field of view there.
    const float WaveTurn = 12;
    const float WaveView = 76;

    /// <summary>The camera whose picture lies at a place of the screen.</summary>
    int PaneAt(Vector2 place) =>
        is_cam_all && Array.FindIndex(rectPanes, it => Canvas.AreaOf(it).Contains(place)) is >= 0 and var found
            ? found
            : cur_cam;

    PathPicture PictureOf(int eye) => is_cam_all ? panePaths[eye] : paths;

    static Vector2 Inside(PathPicture picture, Vector2 place) => place - Canvas.AreaOf(picture.Rect).Middle;

    void Press(Vector2 place)
    {
        pane = PaneAt(place);
        if (is_cam_all && pane != cur_cam)
            ClickCam(pane);
        var picture = PictureOf(pane);
        // With the game's eye, points are chosen in their list.
        if (pane != 0 && picture.Find(Inside(picture, place)) is { } knot)
        {
            isDrag = true;
            pressed = place;
            slip = default;
            held = knot.Act == Handle ? knot.Index : -1;
            if (held >= 0)
                return;
            if (knot.Act >= InLibrary)
                Tool.uiPointShop.Focus(knot.Act - InLibrary, knot.Index);
            else
                point.Choose((ACT)knot.Act, knot.Index);
            slip =
                point.Point is { } it && Under(Tool.cams[pane], place, point.ToWorld(it)) is { } touched
                    ? touched - point.ToWorld(it)
                    : default;
        }
        pressed = place;
    }

    void Release(bool isClick)
    {
        if (isClick && !isDrag)
        {
            if (Tool.uiPointShop.IsShown)
                Tool.uiPointShop.Focus(-1, -1);
            else if (!viewWave.IsShown || !viewWave.Pick(Tool.cams[pane], pressed))
                point.Choose(point.act_add, -1);
        }
        isDrag = false;
    }

    void Pull(Vector2 place, Vector2 way)
    {
        var camera = Tool.cams[pane];
        if (isDrag)
            Drag(camera, place);
        else if (camera.Orthographic > 0)
        {
            // The length in the field of one canvas unit.
            float share = 2 * camera.Orthographic / (camera.PixelArea.Height / Canvas.Scale);
            var eye = camera.Node;
            Tool.objCam[pane].Position -= (eye.Right * way.X + eye.Up * way.Y) * share;
        }
        else
            Tool.objCam[pane].Position -= new Vector3(way.X, way.Y, 0) * GamePace;
        isStale = true;
    }

    const float GamePace = 0.3f;

    /// <summary>Drags the chosen point, or a handle of the way to it, with the pointer. While Ctrl is held it stays.</summary>
    void Drag(Camera camera, Vector2 place)
    {
        if (point.Point is not { } it || Input.IsHeld(Key.LeftCtrl))
            return;
        if (held < 0)
        {
            point.Pull(point.FromWorld(Follow(camera, place, point.ToWorld(it))));
            uiprint.UpdateValue();
            return;
        }
        var curve = point.Curve(it);
        ref var handle = ref held == 0 ? ref curve.vecRot0 : ref curve.vecRot1;
        handle = Follow(camera, place, handle);
    }

    /// <summary>
    /// The place to which the pointer drags something, at its own depth. Shift moves it only up and down, Alt only sideways.
    /// </summary>
    Vector3 Follow(Camera camera, Vector2 place, Vector3 now)
    {
        if (Under(camera, place, now) is not { } touched)
            return now;
        var goal = touched - slip;
        if (Input.IsHeld(Key.LeftShift))
            goal -= camera.Node.Right * Vector3.Dot(goal - now, camera.Node.Right);
        if (Input.IsHeld(Key.LeftAlt))
            goal -= camera.Node.Up * Vector3.Dot(goal - now, camera.Node.Up);
        return goal;
    }

    // Stands for a handle of the way to the chosen point, instead of an act. <c>held</c> is the one that is dragged; -1 for the
    // point itself.
    const int Handle = 1000;

    // Stands for the first path of the library, instead of an act. The others follow.
    const int InLibrary = 2000;
    int held = -1;

    // The distance from the dragged point to the pointer.
    Vector3 slip;

    /// <summary>The place in the field under a place of the picture, as deep as a given one; null if there is none.</summary>
    static Vector3? Under(Camera camera, Vector2 place, Vector3 depth)
    {
        var facing = camera.Orthographic > 0 ? camera.Node.Forward : Vector3.UnitZ;
        var (from, way) = camera.Ray(Canvas.ToScreen(place));
        float along = Vector3.Dot(way, facing);
        return MathF.Abs(along) < 1e-5f ? null : from + way * (Vector3.Dot(depth - from, facing) / along);
    }

    void Roll(float notches)
    {
        var camera = Tool.cams[PaneAt(Canvas.FromScreen(Input.Pointer))];
        if (camera.Orthographic > 0)
            camera.Orthographic = Math.Clamp(camera.Orthographic * MathF.Pow(0.9f, notches), 5, Widest);
        else
            Tool.objCam[0].Position += camera.Node.Forward * notches * 10;
        isStale = true;
    }
}
