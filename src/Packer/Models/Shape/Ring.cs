using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// One outline placed in space and cut into columns. Every corner becomes a small curve whose ends lie flat
/// on the neighbouring faces, so that faces shade flat and edges catch the light.
/// </summary>
readonly struct Ring
{
    public readonly List<Vector3> Points = [];

    /// <summary>Direction of the surface around the ring at each point.</summary>
    public readonly List<Vector3> Directions = [];

    public Ring(Outline outline, Station station, float bevel)
    {
        var corners = outline.Corners;
        var points = new Vector3[corners.Count];
        for (int i = 0; i < points.Length; i++)
            points[i] = station.At(corners[i]);

        int last = points.Length - 1;
        for (int i = 0; i <= last; i++)
        {
            if (outline.Closed)
                AddCorner(points[i == 0 ? last : i - 1], points[i], points[i == last ? 0 : i + 1], corners[i], bevel);
            else if (i == 0)
                AddMiddle(points[0], points[1], station, outline, corner: 0, bevel);
            else if (i == last)
                AddMiddle(points[last], points[last - 1], station, outline, corner: last, bevel);
            else
                AddCorner(points[i - 1], points[i], points[i + 1], corners[i], bevel);
        }
        if (outline.Closed)
        {
            Points.Add(Points[0]);
            Directions.Add(Directions[0]);
        }
    }

    /// <summary>
    /// The strips between the <see cref="Points"/> of every ring with this outline: the coat of each, and whether it is a bevel.
    /// </summary>
    public static List<(Coat Coat, bool Bevel)> Strips(Outline outline)
    {
        var strips = new List<(Coat Coat, bool Bevel)>();
        var corners = outline.Corners;
        for (int i = 0; i < corners.Count; i++)
        {
            bool isInMiddle = !outline.Closed && (i == 0 || i == corners.Count - 1);
            int curve =
                !isInMiddle ? Segments(corners[i])
                : IsLevel(outline, i) ? 0
                : HalfSegments(corners[i]);
            // The curve of a corner has the coat of a face beside it, but light ends at its corners.
            var coat = corners[i].Face == Coat.Same && i > 0 ? corners[i - 1].Face : corners[i].Face;
            for (int k = 0; k < curve; k++)
                strips.Add((coat == Coat.Glow ? Coat.Same : coat, Bevel: corners[i].Round == 0));
            if (outline.Closed || i < corners.Count - 1)
                strips.Add((corners[i].Face, Bevel: false));
        }
        return strips;
    }

    // The faces of a corner's curve.
    static int Segments(Corner corner) =>
        corner.Round switch
        {
            Corner.Soft => 0,
            < 0.35f => 1,
            < 0.75f => 2,
            _ => 3,
        };

    // The faces of the half curve in the middle of the ship.
    static int HalfSegments(Corner corner) => (Segments(corner) + 1) / 2;

    // Whether a half outline runs level through the middle of the ship at its first or last corner, and so needs no edge there.
    static bool IsLevel(Outline outline, int corner)
    {
        int next = corner == 0 ? 1 : corner - 1;
        return MathF.Abs(outline.Corners[corner].Y - outline.Corners[next].Y) < 0.001f;
    }

    void AddCorner(Vector3 before, Vector3 at, Vector3 after, Corner corner, float bevel)
    {
        int segments = Segments(corner);
        if (segments == 0)
        {
            Add(at, Vector3.Normalize(Vector3.Normalize(at - before) + Vector3.Normalize(after - at)));
            return;
        }
        var from = Cut(at, before, corner.Round, bevel);
        var to = Cut(at, after, corner.Round, bevel);
        for (int i = 0; i <= segments; i++)
            AddCurve(from, at, to, (float)i / segments);
    }

    // The first and last corner of a half outline lie in the middle of the ship: only half of their curve is needed, from the
    // middle for the first one and up to it for the last one.
    void AddMiddle(Vector3 at, Vector3 inner, Station station, Outline outline, int corner, float bevel)
    {
        bool isFirst = corner == 0;
        if (IsLevel(outline, corner))
        {
            var edge = inner - at;
            Add(at, Vector3.Normalize(isFirst ? edge : -edge));
            return;
        }
        var across = Vector3.Normalize(station.AxisX);
        var inside = Cut(at, inner, outline.Corners[corner].Round, bevel);
        var mirrored = inside - 2 * Vector3.Dot(inside - at, across) * across;
        int segments = HalfSegments(outline.Corners[corner]);
        for (int i = 0; i <= segments; i++)
        {
            float half = 0.5f * i / Math.Max(segments, 1);
            if (isFirst)
                AddCurve(mirrored, at, inside, 0.5f + half);
            else
                AddCurve(inside, at, mirrored, half);
        }
    }

    // A point of the curve that rounds a corner off, at a share (0 to 1) of the way.
    void AddCurve(Vector3 from, Vector3 corner, Vector3 to, float t)
    {
        var first = Vector3.Lerp(from, corner, t);
        var second = Vector3.Lerp(corner, to, t);
        Add(Vector3.Lerp(first, second, t), Vector3.Normalize(second - first));
    }

    void Add(Vector3 point, Vector3 direction)
    {
        Points.Add(point);
        Directions.Add(direction);
    }

    // The place on an edge where the curve of its corner begins: at least a bevel's width away.
    static Vector3 Cut(Vector3 corner, Vector3 neighbour, float round, float bevel)
    {
        var edge = neighbour - corner;
        float length = edge.Length();
        float cut = MathF.Max(MathF.Min(bevel, 0.3f * length), 0.499f * round * length);
        return corner + edge * (cut / MathF.Max(length, 1e-9f));
    }
}
