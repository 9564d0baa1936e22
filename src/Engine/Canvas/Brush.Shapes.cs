using System.Numerics;

namespace Vimra.Engine;

// The shapes that graphics are made of.
public sealed partial class Brush
{
    // Pixels. Finer lines may vanish in a small window.
    const float FinestLine = 0.4f;

    // The cosine of the largest bend at which two lines are joined.
    const float GentleBend = 0.9f;

    /// <summary>A plain rectangle.</summary>
    public void Fill(Area area, Color color) => Fill(area, color, color);

    /// <summary>A rectangle that changes its colour from top to bottom.</summary>
    public void Fill(Area area, Color above, Color below)
    {
        // In a small window, a fine line could lie between two rows or columns of pixels and be lost.
        float pixelsX = m11 * canvasScale,
            pixelsY = m22 * canvasScale;
        if (IsStraight && area.Width * pixelsX is > FinestLine and < 1)
            area = area with { X = Snap(area.Min, parts: 1, out _).X, Width = 1 / pixelsX };
        if (IsStraight && area.Height * pixelsY is > FinestLine and < 1)
            area = area with { Y = Snap(area.Min, parts: 1, out _).Y, Height = 1 / pixelsY };
        Quad(area.Min, area.Max, TextureAtlas.White, above, below);
    }

    /// <summary>A sprite, with its edges kept where it has any.</summary>
    public void Draw(Area area, Sprite sprite, Color above, Color below)
    {
        if (Find(area, sprite) is not { } place)
            return;
        if (sprite.Tint != Color.White)
            (above, below) = (sprite.Tint * above, sprite.Tint * below);
        if (sprite.IsSliced)
            Slices(area, place, sprite, above, below);
        else
            Quad(area.Min, area.Max, place, above, below);
    }

    /// <summary>
    /// A straight line with soft edges. Lines that follow each other in a gentle bend have no gaps between them.
    /// </summary>
    public void Line(Vector2 from, Vector2 to, float width, Color color)
    {
        var way = to - from;
        if (way == Vector2.Zero)
            return;
        var side = Vector2.Normalize(new Vector2(-way.Y, way.X));
        // A line that goes on from the last one begins with the slant of its end.
        var start = from == lineEnd && Vector2.Dot(side, lineSide) > GentleBend ? lineSide : side;
        (lineEnd, lineSide) = (to, side);
        float edge = 0.5f / Pixels,
            half = MathF.Max(0, width / 2 - edge),
            whole = width / 2 + edge;
        // The core has the full colour. On both sides of it lies a strip of one pixel that fades.
        Vector2 inner = side * half,
            outer = side * whole,
            startInner = start * half,
            startOuter = start * whole;
        Vector4 full = Tinted(color),
            clear = full with { W = 0 };
        Strip(from + startInner, to + inner, from - startInner, to - inner, full, full);
        Strip(from + startOuter, to + outer, from + startInner, to + inner, clear, full);
        Strip(from - startInner, to - inner, from - startOuter, to - outer, full, clear);
    }

    /// <summary>
    /// A shape whose corners can all be seen from its middle, with soft edges.
    /// </summary>
    /// <param name="corners">In order, clockwise or anticlockwise.</param>
    /// <param name="line">The width of the outline; 0 fills the shape.</param>
    public void Shape(ReadOnlySpan<Vector2> corners, Vector2 middle, Color above, Color below, float line = 0) =>
        Shape(corners, middle, default, TextureAtlas.White, above, below, line);

    /// <summary>Like the other overload, but cut out of a picture that fills <paramref name="whole"/>.</summary>
    internal void Shape(
        ReadOnlySpan<Vector2> corners,
        Vector2 middle,
        Area whole,
        in AtlasRegion from,
        Color above,
        Color below,
        float line = 0
    )
    {
        float low = float.MaxValue,
            high = float.MinValue,
            edge = 0.5f / Pixels;
        foreach (var it in corners)
            (low, high) = (MathF.Min(low, it.Y), MathF.Max(high, it.Y));
        Vector4 top = Tinted(above),
            bottom = Tinted(below);
        if (top.W <= 0 && bottom.W <= 0)
            return;
        // Where the outline fades in and out: distances from its outer side, and the opacity there. A filled shape only fades in.
        ReadOnlySpan<(float Off, float Alpha)> steps = [(edge, 0), (-edge, 1), (edge - line, 1), (-edge - line, 0)];
        int rings = line > 0 ? 3 : 1;
        for (int i = 0; i < corners.Length; i++)
        {
            int next = (i + 1) % corners.Length;
            Vector2 a = corners[i],
                b = corners[next],
                outA = Outwards(corners, i, middle),
                outB = Outwards(corners, next, middle);
            for (int ring = 0; ring < rings; ring++)
            {
                var (outer, alphaOut) = steps[ring];
                var (inner, alphaIn) = steps[ring + 1];
                Set(0, a + outA * inner, alphaIn, from);
                Set(1, b + outB * inner, alphaIn, from);
                Set(2, b + outB * outer, alphaOut, from);
                Set(3, a + outA * outer, alphaOut, from);
                AddShape(4, from);
            }
            if (line > 0)
                continue;
            // The inside of a filled shape: a triangle from the middle to each side.
            Set(0, middle, 1, from);
            Set(1, a - outA * edge, 1, from);
            Set(2, b - outB * edge, 1, from);
            AddShape(3, from);
        }

        // Sets a corner of the next quad or triangle. Its colour depends on its height.
        void Set(int number, Vector2 at, float alpha, in AtlasRegion from)
        {
            var color = top == bottom ? top : Vector4.Lerp(bottom, top, (at.Y - low) / MathF.Max(high - low, 1e-3f));
            color.W *= alpha;
            shape[number] = new Point(Place(at), UvAt(at, whole, from), color);
        }
    }

    /// <summary>An ellipse out of a picture, or the part of it that lies in another rectangle.</summary>
    internal void Ellipse(Area area, Area part, in AtlasRegion from, Color above, Color below)
    {
        float radius = MathF.Max(area.Width, area.Height) / 2 * Pixels;
        Span<Vector2> corners = stackalloc Vector2[Math.Clamp((int)(MathF.Sqrt(radius) * 8), 16, 96)];
        for (int i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners.Length);
            var corner = area.Middle + new Vector2(sin * area.Width / 2, cos * area.Height / 2);
            corners[i] = Vector2.Clamp(corner, part.Min, part.Max);
        }
        Shape(corners, part.Middle, whole: area, from, above, below);
    }

    /// <summary>A triangle cut out of a picture that fills a rectangle.</summary>
    internal void Triangle(Area whole, Vector2 a, Vector2 b, Vector2 c, in AtlasRegion from, Color color)
    {
        var seen = Tinted(color);
        shape[0] = new Point(Place(a), UvAt(a, whole, from), seen);
        shape[1] = new Point(Place(b), UvAt(b, whole, from), seen);
        shape[2] = new Point(Place(c), UvAt(c, whole, from), seen);
        AddShape(3, from);
    }

    /// <summary>Stretches a picture over any four corners, given anticlockwise from its lower left.</summary>
    internal void Stretch(Vector2 a, Vector2 b, Vector2 c, Vector2 d, in AtlasRegion from, Color color)
    {
        var seen = Tinted(color);
        shape[0] = new Point(Place(a), new Vector2(from.U0, from.V1), seen);
        shape[1] = new Point(Place(b), new Vector2(from.U1, from.V1), seen);
        shape[2] = new Point(Place(c), new Vector2(from.U1, from.V0), seen);
        shape[3] = new Point(Place(d), new Vector2(from.U0, from.V0), seen);
        AddShape(4, from);
    }

    /// <summary>The sprite's place in the atlas, at the size needed here; null if the atlas has begun anew.</summary>
    internal AtlasRegion? Find(Area area, Sprite sprite) =>
        sprite.PlaceFor(
            sprite.IsSliced
                ? Pixels
                : Pixels * MathF.Max(MathF.Abs(area.Width) / sprite.Size.X, MathF.Abs(area.Height) / sprite.Size.Y)
        );

    /// <summary>A strip between the edges from a to b and from c to d, each with its own colour.</summary>
    void Strip(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector4 first, Vector4 second)
    {
        var white = TextureAtlas.White;
        var uv = new Vector2(white.U0, white.V0);
        shape[0] = new Point(Place(a), uv, first);
        shape[1] = new Point(Place(b), uv, first);
        shape[2] = new Point(Place(d), uv, second);
        shape[3] = new Point(Place(c), uv, second);
        AddShape(4, white);
    }

    /// <summary>Where a place lies in a picture that fills <paramref name="whole"/>.</summary>
    static Vector2 UvAt(Vector2 at, Area whole, in AtlasRegion from)
    {
        if (whole.Width == 0 || whole.Height == 0)
            return new Vector2(from.U0, from.V0);
        float x = (at.X - whole.X) / whole.Width,
            y = (at.Y - whole.Y) / whole.Height;
        return new Vector2(from.U0 + (from.U1 - from.U0) * x, from.V1 + (from.V0 - from.V1) * y);
    }

    /// <summary>The way that a corner moves when both its sides move outwards by one.</summary>
    static Vector2 Outwards(ReadOnlySpan<Vector2> corners, int at, Vector2 middle)
    {
        Vector2 it = corners[at],
            before = Normal(corners[(at + corners.Length - 1) % corners.Length], it),
            after = Normal(it, corners[(at + 1) % corners.Length]),
            both = before + after;
        float length = both.LengthSquared();
        if (length < 1e-4f)
            return Vector2.Zero;
        // Sharp corners would reach far out.
        return both * MathF.Min(2 / length, 2);

        Vector2 Normal(Vector2 a, Vector2 b)
        {
            var way = b - a;
            if (way.LengthSquared() < 1e-6f)
                return Vector2.Zero;
            var outwards = Vector2.Normalize(new Vector2(way.Y, -way.X));
            return Vector2.Dot(outwards, (a + b) / 2 - middle) < 0 ? -outwards : outwards;
        }
    }

    /// <summary>Draws a sprite in nine parts: the corners keep their size, the edges stretch one way, the middle both.</summary>
    void Slices(Area area, in AtlasRegion place, Sprite sprite, Color above, Color below)
    {
        var slice = sprite.Slice;
        float squeezeX = MathF.Min(1, area.Width / MathF.Max(1, slice.X + slice.Z)),
            squeezeY = MathF.Min(1, area.Height / MathF.Max(1, slice.Y + slice.W)),
            wide = place.U1 - place.U0,
            high = place.V1 - place.V0;
        ReadOnlySpan<float> xs = [area.X, area.X + slice.X * squeezeX, area.Right - slice.Z * squeezeX, area.Right];
        ReadOnlySpan<float> ys = [area.Y, area.Y + slice.Y * squeezeY, area.Top - slice.W * squeezeY, area.Top];
        ReadOnlySpan<float> us =
        [
            place.U0,
            place.U0 + wide * slice.X / sprite.Size.X,
            place.U1 - wide * slice.Z / sprite.Size.X,
            place.U1,
        ];
        ReadOnlySpan<float> vs =
        [
            place.V1,
            place.V1 - high * slice.Y / sprite.Size.Y,
            place.V0 + high * slice.W / sprite.Size.Y,
            place.V0,
        ];
        for (int y = 0; y < 3; y++)
        {
            if (ys[y + 1] <= ys[y])
                continue;
            Color top = above,
                bottom = above;
            if (above != below)
            {
                top = Color.Between(below, above, (ys[y + 1] - area.Y) / area.Height);
                bottom = Color.Between(below, above, (ys[y] - area.Y) / area.Height);
            }
            for (int x = 0; x < 3; x++)
                if (xs[x + 1] > xs[x])
                    Quad(
                        new Vector2(xs[x], ys[y]),
                        new Vector2(xs[x + 1], ys[y + 1]),
                        place with
                        {
                            U0 = us[x],
                            V0 = vs[y + 1],
                            U1 = us[x + 1],
                            V1 = vs[y],
                        },
                        top,
                        bottom
                    );
        }
    }
}
