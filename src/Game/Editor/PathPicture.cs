using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Draws paths as one picture, however many points they have: lines from point to point, squares on the points, a ring around the
/// chosen one, a small ring where something turns, and a grid behind flat views.
/// </summary>
public sealed class PathPicture : Graphic
{
    /// <summary>The template for the numbers of points.</summary>
    public Text? txtKnot;

    public PathPicture() => TakesPresses = false;

    /// <summary>What the pointer takes hold of at a knot.</summary>
    public enum KnotKind
    {
        /// <summary>Nothing: the point can't be changed.</summary>
        None,

        /// <summary>A point of an edited path.</summary>
        Point,

        /// <summary>A point of a path in the library.</summary>
        Library,

        /// <summary>A handle of the way to the chosen point.</summary>
        Handle,
    }

    /// <summary>A point in the picture.</summary>
    /// <param name="Owner">The act to which its path belongs; in the library, the place of its path there.</param>
    /// <param name="Index">Its place on the path, or the number of the handle.</param>
    /// <param name="Turns">Whether a ship or a camera begins to turn there.</param>
    public readonly record struct Knot(
        Vector2 Place,
        Color Color,
        KnotKind Kind = KnotKind.None,
        int Owner = 0,
        int Index = 0,
        bool IsChosen = false,
        bool Turns = false
    );

    /// <summary>Begins a new picture.</summary>
    public void Clear()
    {
        lines.Clear();
        knots.Clear();
        labels = 0;
    }

    public void Line(Vector2 from, Vector2 to, float width, Color color) => lines.Add((from, to, width, color));

    /// <summary>Draws a grid with lines at round distances.</summary>
    /// <param name="zero">The place in the picture from which distances count.</param>
    /// <param name="unit">Canvas units that a metre takes.</param>
    public void Grid(Vector2 zero, float unit)
    {
        var seen = Rect.Area;
        float step = 10;
        while (step * unit < LeastStep)
            step *= step * unit * 2 < LeastStep ? 5 : 2;
        Lines(isUpright: true);
        Lines(isUpright: false);

        void Lines(bool isUpright)
        {
            float low = isUpright ? seen.X : seen.Y,
                high = isUpright ? seen.Right : seen.Top,
                origin = isUpright ? zero.X : zero.Y,
                gap = step * unit,
                first = MathF.Ceiling((low - origin) / gap);
            // Lines are counted: where the zero is very far away, the next place can be the same as the last one.
            for (int i = 0; i <= (high - low) / gap; i++)
            {
                float at = origin + (first + i) * gap;
                if (!(at < high))
                    break;
                var color = Color.White.WithAlpha(first + i == 0 ? 0.16f : 0.05f);
                if (isUpright)
                    Line(new(at, seen.Y), new(at, seen.Top), 1, color);
                else
                    Line(new(seen.X, at), new(seen.Right, at), 1, color);
            }
        }
    }

    /// <summary>Draws the head of an arrow in the middle of a line, unless there is too little room for one.</summary>
    /// <param name="room">The distance between the points that the line joins; other lines can lie between, on a curve.</param>
    public void Arrow(Vector2 from, Vector2 to, float room, Color color)
    {
        if (room < LeastWay || from == to)
            return;
        var way = Vector2.Normalize(to - from) * ArrowSize;
        var tip = (from + to + way) / 2;
        var side = new Vector2(-way.Y, way.X) * 0.7f;
        Line(tip, tip - way + side, 3, color);
        Line(tip, tip - way - side, 3, color);
    }

    /// <param name="label">The number beside the point; below 1 for none.</param>
    public void Point(Knot knot, int label)
    {
        knots.Add(knot);
        if (label < 1 || txtKnot == null || labels >= MostLabels)
            return;
        if (labels == texts.Count)
            texts.Add(Node.Copy(txtKnot, Node));
        var text = texts[labels++];
        text.SetActive(true);
        text.Rect.Anchored = knot.Place + new Vector2(22, 14);
        text.Write(label);
    }

    /// <summary>Shows the picture when all lines and points have been added.</summary>
    public void Show()
    {
        for (int i = labels; i < texts.Count; i++)
            texts[i].SetActive(false);
        // The chosen point lies on top, also where others are at the same place.
        if (knots.FindIndex(static it => it.IsChosen) is >= 0 and var at)
        {
            knots.Add(knots[at]);
            knots.RemoveAt(at);
        }
        Changed();
    }

    /// <summary>
    /// The point to take hold of under a place of the picture, the upper one of two at the same place; null when there is none.
    /// </summary>
    public Knot? Find(Vector2 place)
    {
        Knot? nearest = null;
        float least = float.MaxValue;
        foreach (var it in knots)
        {
            float far = Vector2.Distance(it.Place, place);
            // Later points lie above earlier ones, and win even if they are a little farther away.
            if (it.Kind == KnotKind.None || far >= Reach || far >= least + Same)
                continue;
            nearest = it;
            least = MathF.Min(far, least);
        }
        return nearest;
    }

    protected override void Paint(Brush brush)
    {
        foreach (var (from, to, width, color) in lines)
            brush.Line(from, to, width, color);
        foreach (var it in knots)
        {
            float size = it.IsChosen ? Large : Small;
            brush.Fill(Square(it.Place, size + 4), edge);
            brush.Fill(Square(it.Place, size), it.Color);
            if (it.IsChosen)
                Ring(brush, it.Place, RingSize, Color.White);
            if (it.Turns)
                Ring(brush, it.Place, TurnSize, it.Color);
        }
    }

    // The distance up to which a press still means a point.
    const float Reach = 16;

    // The distance up to which two points lie at the same place.
    const float Same = 1;
    const float Small = 9;
    const float Large = 11;
    const float RingSize = 15;

    // The size of the ring where a ship or a camera turns.
    const float TurnSize = 10;
    const int RingSteps = 24;
    const float ArrowSize = 10;

    // The least distance between two lines of the grid, in canvas units.
    const float LeastStep = 42;

    // The length from which a line has room for an arrow between its points.
    const float LeastWay = 36;
    const int MostLabels = 60;

    static readonly Color edge = Color.Named("night").WithAlpha(0.8f);

    readonly List<(Vector2 From, Vector2 To, float Width, Color Color)> lines = [];
    readonly List<Knot> knots = [];
    readonly List<Text> texts = [];
    int labels;

    static Area Square(Vector2 at, float size) => new(at.X - size / 2, at.Y - size / 2, size, size);

    static void Ring(Brush brush, Vector2 middle, float size, Color color)
    {
        var last = middle + new Vector2(size, 0);
        for (int i = 1; i <= RingSteps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / RingSteps);
            var next = middle + new Vector2(cos, sin) * size;
            brush.Line(last, next, 2, color);
            last = next;
        }
    }
}
