using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// Draws the paths into the pictures of the cameras.
public sealed partial class UIToolViewEnemy
{
    bool isStale = true;
    int shown;

    /// <summary>Draws the paths anew when they, or the cameras, have changed.</summary>
    void Draw()
    {
        int now = HashCode.Combine(
            point.Paths.Version,
            Tool.cams[0].Node.PoseVersion,
            Tool.cams[1].Node.PoseVersion,
            Tool.cams[2].Node.PoseVersion,
            Tool.cams[3].Node.PoseVersion,
            PlayManager.ins.mgrBoss.stage.tranStage.PoseVersion
        );
        if (!isStale && now == shown)
            return;
        (shown, isStale) = (now, false);
        for (int i = 0; i < btnCam.Length; i++)
            if (is_cam_all || i == cur_cam)
                Draw(PictureOf(i), Tool.cams[i]);
    }

    void Draw(PathPicture picture, Camera camera)
    {
        picture.Clear();
        var middle = Canvas.AreaOf(picture.Rect).Middle;
        if (camera.Orthographic > 0)
        {
            camera.ToCanvas(default, out var zero);
            picture.Grid(zero - middle, camera.PixelArea.Height / Canvas.Scale / (2 * camera.Orthographic));
        }
        if (Tool.uiPointShop.IsShown)
            foreach (var (place, path, from) in Tool.uiPointShop.Paths())
                DrawOfLibrary(place, path, from);
        else
            foreach (var (path, from, begin) in Guides())
                DrawPath(ACT.NONE, EditedPaths.Points(path), begin, from);
        // Acts can share a path. The chosen one lies on top.
        foreach (var act in Shown.OrderBy(it => it == point.act_add))
            DrawPath(act, point.Points(act), point.Begin(act), null);
        picture.Show();

        // The chosen path follows, with all that belongs to it.
        void DrawOfLibrary(int place, int path, Vector3 from)
        {
            var usual = ColorOf(ACT.BATTLE).WithAlpha(Tool.uiPointShop.HasChosen ? 0.55f : 1);
            var last = See(UIToolViewMove.ToWorld(from));
            if (last is { } start)
                picture.Point(new(start, -1, 0, Color.White, IsChosen: false), path);
            if (path == point[ACT.BATTLE])
                return;
            var points = EditedPaths.Points(path);
            for (int i = 0; i < points.Count; i++)
            {
                var seen = See(UIToolViewMove.ToWorld(from + points[i].vec));
                if (last is { } a && seen is { } b)
                    picture.Line(a, b, 2, usual);
                if (seen is { } at)
                    picture.Point(
                        new(
                            at,
                            InLibrary + place,
                            i,
                            ColorOf(points[i], isChosen: false, usual),
                            false,
                            Turns(points[i])
                        ),
                        0
                    );
                last = seen;
            }
        }

        void DrawPath(ACT act, IReadOnlyList<POINT> points, Vector3 begin, Vector3? from)
        {
            bool isGuide = from is not null;
            var origin = from ?? point.Origin;
            // A flight past a boss begins at its first point.
            bool isFlight = point.IsFlight || isGuide && viewWave.IsShown;
            Vector3? last = isFlight ? null : UIToolViewMove.ToWorld(origin + begin);
            var color = ColorOf(act);
            bool? isBackward = isGuide ? null : point.IsBackward(act);
            for (int i = 0; i < points.Count; i++)
            {
                var it = points[i];
                var at = UIToolViewMove.ToWorld(origin + it.vec);
                bool isChosen = act == point.act_add && i == point.Chosen;
                bool shoots = !isGuide && it.dicData.GetValueOrDefault(MOVE_POINT_DATA.MOVE_ATK) == 1;
                if (last is { } before)
                {
                    float width =
                        shoots ? 5
                        : isGuide ? 1.5f
                        : 3;
                    var curve = point.Curve(it);
                    if (isChosen && !isGuide)
                    {
                        DrawWay(curve, at, before, width + 4, Color.White.WithAlpha(0.4f));
                        DrawHandles(curve, at, before);
                    }
                    var tint = isGuide ? color : ColorOf(it, isChosen: false, color);
                    DrawWay(curve, at, before, width, tint, isBackward);
                }
                last = at;
                if (See(at) is not { } knot)
                    continue;
                var own = isGuide ? color : ColorOf(it, isChosen, color);
                picture.Point(new(knot, isGuide ? -1 : (int)act, i, own, isChosen, Turns(it)), isGuide ? 0 : i + 1);
            }
        }

        // With isBackward, an arrow in the middle tells where the way is flown.
        void DrawWay(BeizerPoint curve, Vector3 at, Vector3 before, float width, Color color, bool? isBackward = null)
        {
            Vector2? last = null;
            int piece = 0,
                middle = curve.IsCurved ? (curve.Count + 1) / 2 : 1;
            foreach (var step in curve.Way(at, before))
            {
                var seen = See(step);
                if (last is { } a && seen is { } b)
                {
                    picture.Line(a, b, width, color);
                    if (piece == middle && isBackward is { } back && See(at) is { } end && See(before) is { } start)
                        picture.Arrow(back ? a : b, back ? b : a, Vector2.Distance(start, end), color);
                }
                last = seen;
                piece++;
            }
        }

        void DrawHandles(BeizerPoint curve, Vector3 at, Vector3 before)
        {
            if (!curve.IsCurved)
            {
                curve.Reset(at, before);
                return;
            }
            foreach (var (handle, end, index) in new[] { (curve.vecRot0, at, 0), (curve.vecRot1, before, 1) })
                if (See(handle) is { } held && See(end) is { } root)
                {
                    picture.Line(root, held, 1, Color.White);
                    picture.Point(new(held, Handle, index, Color.White, IsChosen: false), 0);
                }
        }

        // Flat cameras also show what lies behind them.
        Vector2? See(Vector3 place) =>
            camera.ToCanvas(place, out var seen) || camera.Orthographic > 0 ? seen - middle : null;
    }

    static readonly Color danger = Color.Named("danger");
    static readonly Color silent = Color.Named("dim");

    /// <summary>The colour of a point, which tells where enemies begin to shoot and where they stop.</summary>
    public static Color ColorOf(POINT it, bool isChosen, Color usual) =>
        isChosen
            ? Color.White
            : it.dicData.GetValueOrDefault(MOVE_POINT_DATA.MOVE_ATK) switch
            {
                1 => danger,
                2 => silent,
                _ => usual,
            };

    /// <summary>Whether a ship or a camera begins to turn at a point.</summary>
    public static bool Turns(POINT it) =>
        it.dicData.ContainsKey(MOVE_POINT_DATA.ROT_TYPE)
        || it.dicData.ContainsKey(MOVE_POINT_DATA.SPEED_CAM_ROT)
        || it.dicData.ContainsKey(MOVE_POINT_DATA.SPEED_CAM_Z)
        || it.dicData.ContainsKey(MOVE_POINT_DATA.SPEED_SHIP_ROT);

    public static Color ColorOf(ACT act) =>
        act switch
        {
            ACT.INTRO => Color.Named("good"),
            ACT.BATTLE => Color.Accent,
            ACT.OUTTRO => Color.Named("g4"),
            ACT.RETURN => Color.Named("g3"),
            _ => Color.Named("soft").WithAlpha(0.5f),
        };
}
