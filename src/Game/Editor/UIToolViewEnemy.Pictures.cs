using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// Draws the paths into the pictures of the cameras.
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

    /// <summary>The colour of a point, which tells where enemies begin to shoot and where they stop.</summary>
    static Color ColorOf(POINT it, Color usual) =>
        it.dicData.GetValueOrDefault(MOVE_POINT_DATA.MOVE_ATK) switch
        {
            MOVE_POINT_DATA.BeginAttack => danger,
            MOVE_POINT_DATA.StopAttack => silent,
            _ => usual,
        };

    public static Color ColorOf(ACT act) =>
        act switch
        {
            ACT.INTRO => Color.Named("good"),
            ACT.BATTLE => Color.Accent,
            ACT.OUTTRO => Color.Named("g4"),
            ACT.RETURN => Color.Named("g3"),
            _ => Color.Named("soft").WithAlpha(0.5f),
        };

    /// <summary>Whether enemies begin to shoot at a point.</summary>
    public static bool Shoots(POINT it) =>
        it.dicData.GetValueOrDefault(MOVE_POINT_DATA.MOVE_ATK) == MOVE_POINT_DATA.BeginAttack;

    /// <summary>Whether a ship or a camera begins to turn at a point.</summary>
    static bool Turns(POINT it) =>
        it.dicData.ContainsKey(MOVE_POINT_DATA.ROT_TYPE)
        || it.dicData.ContainsKey(MOVE_POINT_DATA.SPEED_CAM_ROT)
        || it.dicData.ContainsKey(MOVE_POINT_DATA.SPEED_CAM_Z)
        || it.dicData.ContainsKey(MOVE_POINT_DATA.SPEED_SHIP_ROT);

    /// <summary>A picture of paths, and the camera through which it shows the field.</summary>
    /// <param name="Middle">The middle of the picture on the canvas.</param>
    readonly record struct Pane(PathPicture Picture, Camera Camera, Vector2 Middle)
    {
        /// <summary>Where a place of the world lies in the picture. Flat cameras also show what lies behind them.</summary>
        public Vector2? See(Vector3 place) =>
            Camera.ToCanvas(place, out var seen) || Camera.Orthographic > 0 ? seen - Middle : null;
    }

    /// <summary>The way to a point from the one before it.</summary>
    readonly record struct Leg(BeizerPoint Curve, Vector3 End, Vector3 Start);

    static readonly Color danger = Color.Named("danger");
    static readonly Color silent = Color.Named("dim");

    bool isStale = true;

    // The versions of all that the pictures show.
    int drawn;

    /// <summary>The acts whose paths are shown.</summary>
    IEnumerable<ACT> Shown =>
        Tool.uiPointShop.IsShown ? [ACT.BATTLE]
        : HidesPaths ? []
        : point.IsFlight ? [ACT.INTRO]
        : UIToolViewMove.Acts.Where(it => !Hidden.Contains(it));

    PathPicture PictureOf(int camera) => is_cam_all ? panePaths[camera] : paths;

    /// <summary>Draws the paths anew when they, or the cameras, have changed.</summary>
    void Draw()
    {
        int now = HashCode.Combine(
            point.Paths.Version,
            Tool.cams[FieldCamera.Game].Node.PoseVersion,
            Tool.cams[FieldCamera.Top].Node.PoseVersion,
            Tool.cams[FieldCamera.Side].Node.PoseVersion,
            Tool.cams[FieldCamera.Front].Node.PoseVersion,
            PlayManager.ins.mgrBoss.stage.tranStage.PoseVersion
        );
        if (!isStale && now == drawn)
            return;
        drawn = now;
        isStale = false;
        for (int i = 0; i < btnCam.Length; i++)
            if (is_cam_all || i == cur_cam)
                Draw(PictureOf(i), Tool.cams[i]);
    }

    void Draw(PathPicture picture, Camera camera)
    {
        picture.Clear();
        var pane = new Pane(picture, camera, Canvas.AreaOf(picture.Rect).Middle);
        if (camera.Orthographic > 0)
        {
            camera.ToCanvas(default, out var zero);
            picture.Grid(zero - pane.Middle, camera.PixelArea.Height / Canvas.Scale / (2 * camera.Orthographic));
        }
        if (Tool.uiPointShop.IsShown)
            foreach (var (place, path, origin) in Tool.uiPointShop.Paths())
                DrawOfLibrary(pane, place, path, origin);
        else
            foreach (var (path, origin, begin) in Guides())
                DrawGuide(pane, path, origin, begin);
        // Acts can share a path. The chosen one lies on top.
        foreach (var act in Shown.OrderBy(it => it == point.act_add))
            DrawPath(pane, act);
        picture.Show();
    }

    /// <summary>Draws a path of the library with its number. The chosen one is drawn later, with all that belongs to it.</summary>
    void DrawOfLibrary(Pane pane, int place, int path, Vector3 origin)
    {
        var usual = ColorOf(ACT.BATTLE).WithAlpha(Tool.uiPointShop.HasChosen ? 0.55f : 1);
        var last = pane.See(UIToolViewMove.ToWorld(origin));
        if (last is { } start)
            pane.Picture.Point(new(start, Color.White), label: path);
        if (path == point[ACT.BATTLE])
            return;
        foreach (var (i, it) in EditedPaths.Points(path).Index())
        {
            var seen = pane.See(UIToolViewMove.ToWorld(origin + it.vec));
            if (last is { } from && seen is { } to)
                pane.Picture.Line(from, to, 2, usual);
            if (seen is { } at)
                pane.Picture.Point(
                    new(at, ColorOf(it, usual), PathPicture.KnotKind.Library, place, i, Turns: Turns(it)),
                    label: 0
                );
            last = seen;
        }
    }

    /// <summary>Draws a path to compare with.</summary>
    void DrawGuide(Pane pane, int path, Vector3 origin, Vector3 begin)
    {
        var color = ColorOf(ACT.NONE);
        // In a wave this is a flight past a boss, which begins at its first point.
        Vector3? last = viewWave.IsShown ? null : UIToolViewMove.ToWorld(origin + begin);
        foreach (var it in EditedPaths.Points(path))
        {
            var at = UIToolViewMove.ToWorld(origin + it.vec);
            if (last is { } before)
                DrawLeg(pane, new(point.Curve(it), at, before), 1.5f, color);
            last = at;
            if (pane.See(at) is { } seen)
                pane.Picture.Point(new(seen, color, Turns: Turns(it)), label: 0);
        }
    }

    /// <summary>Draws a path of the chosen enemy, with numbers at its points.</summary>
    void DrawPath(Pane pane, ACT act)
    {
        var usual = ColorOf(act);
        // A flight past a boss begins at its first point.
        Vector3? last = point.IsFlight ? null : UIToolViewMove.ToWorld(point.Origin + point.Begin(act));
        foreach (var (i, it) in point.Points(act).Index())
        {
            var at = point.ToWorld(it);
            var color = ColorOf(it, usual);
            bool isChosen = act == point.act_add && i == point.Chosen;
            if (last is { } before)
            {
                float width = Shoots(it) ? 5 : 3;
                var leg = new Leg(point.Curve(it), at, before);
                if (isChosen)
                {
                    DrawLeg(pane, leg, width + 4, Color.White.WithAlpha(0.4f));
                    DrawHandles(pane, leg);
                }
                DrawLeg(pane, leg, width, color);
                DrawArrow(pane, leg, color, point.IsBackward(act));
            }
            last = at;
            if (pane.See(at) is { } seen)
                pane.Picture.Point(
                    new(
                        seen,
                        isChosen ? Color.White : color,
                        PathPicture.KnotKind.Point,
                        (int)act,
                        i,
                        isChosen,
                        Turns(it)
                    ),
                    label: i + 1
                );
        }
    }

    static void DrawLeg(Pane pane, Leg leg, float width, Color color)
    {
        Vector2? last = null;
        foreach (var place in leg.Curve.Way(leg.End, leg.Start))
        {
            var seen = pane.See(place);
            if (last is { } from && seen is { } to)
                pane.Picture.Line(from, to, width, color);
            last = seen;
        }
    }

    /// <summary>Draws an arrow in the middle of a leg, which tells in which direction it is flown.</summary>
    static void DrawArrow(Pane pane, Leg leg, Color color, bool isBackward)
    {
        if (pane.See(leg.End) is not { } end || pane.See(leg.Start) is not { } start)
            return;
        var (later, earlier) = leg.Curve.MiddlePiece(leg.End, leg.Start);
        if (pane.See(later) is not { } to || pane.See(earlier) is not { } from)
            return;
        float room = Vector2.Distance(start, end);
        if (isBackward)
            pane.Picture.Arrow(to, from, room, color);
        else
            pane.Picture.Arrow(from, to, room, color);
    }

    static void DrawHandles(Pane pane, Leg leg)
    {
        // Until the leg becomes a curve, the handles stay with its ends.
        if (!leg.Curve.IsCurved)
        {
            leg.Curve.Reset(leg.End, leg.Start);
            return;
        }
        DrawHandle(pane, 0, leg.Curve.vecRot0, leg.End);
        DrawHandle(pane, 1, leg.Curve.vecRot1, leg.Start);
    }

    static void DrawHandle(Pane pane, int number, Vector3 handle, Vector3 end)
    {
        if (pane.See(handle) is not { } held || pane.See(end) is not { } root)
            return;
        pane.Picture.Line(root, held, 1, Color.White);
        pane.Picture.Point(new(held, Color.White, PathPicture.KnotKind.Handle, Index: number), label: 0);
    }
}
