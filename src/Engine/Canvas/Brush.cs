using System.Numerics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>One corner as the canvas shader reads it: 24 bytes.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct CanvasVertex(Vector2 Place, Vector2 Uv, uint Color, byte Page, byte Adds, byte Grey, byte Spare);

/// <summary>Special ways to put colour on the canvas.</summary>
[Flags]
public enum Ink : byte
{
    Plain = 0,

    /// <summary>Light that is added to what lies below.</summary>
    Adds = 1,

    /// <summary>Without its colours, as for things that are closed.</summary>
    Grey = 2,
}

/// <summary>A run of corners that are drawn at once: from the pages, or from a texture of its own.</summary>
internal readonly record struct CanvasRun(int First, int Count, Texture? Texture);

/// <summary>
/// What graphics paint with: flat quads in the space of their node, which it places, fades and cuts at the masks.
/// </summary>
public sealed class Brush
{
    /// <summary>Pixels on the screen for one unit of the node that is being painted.</summary>
    public float Pixels { get; private set; }

    /// <summary>The node stands straight: what is placed on whole pixels stays sharp.</summary>
    internal bool IsStraight { get; private set; }

    internal float Alpha;
    internal Area Clip;
    internal readonly List<CanvasRun> Runs = [];

    internal ReadOnlySpan<CanvasVertex> Vertices => vertices.AsSpan(0, count);

    CanvasVertex[] vertices = new CanvasVertex[4096];
    int count;
    float canvasScale;
    float m11,
        m12,
        m21,
        m22,
        m41,
        m42;
    readonly Vector4[] polygon = new Vector4[16];
    readonly Vector4[] cut = new Vector4[16];

    internal void Begin(float scale)
    {
        (count, canvasScale) = (0, scale);
        Runs.Clear();
        Alpha = 1;
    }

    internal void MoveTo(Node node)
    {
        ref readonly var m = ref node.Matrix;
        (m11, m12, m21, m22, m41, m42) = (m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
        IsStraight = MathF.Abs(m12) < 1e-5f && MathF.Abs(m21) < 1e-5f;
        Pixels = canvasScale * MathF.Sqrt(MathF.Abs(m11 * m22 - m12 * m21));
    }

    /// <summary>From the node to the canvas.</summary>
    internal Vector2 Place(Vector2 local) =>
        new(local.X * m11 + local.Y * m21 + m41, local.X * m12 + local.Y * m22 + m42);

    /// <summary>Snaps a place of the node to the middle of no pixel: onto their edges.</summary>
    internal Vector2 Snap(Vector2 local)
    {
        var at = Place(local) * canvasScale;
        at = new Vector2(MathF.Round(at.X), MathF.Round(at.Y)) / canvasScale;
        return new Vector2((at.X - m41) / m11, (at.Y - m42) / m22);
    }

    internal void Quad(Vector2 min, Vector2 max, in PagePlace from, Color color, Ink ink = Ink.Plain) =>
        Quad(min, max, from, color, color, ink);

    /// <summary>A rectangle with one colour above and one below.</summary>
    internal void Quad(Vector2 min, Vector2 max, in PagePlace from, Color above, Color below, Ink ink = Ink.Plain)
    {
        Vector2 uvMin = new(from.U0, from.V1),
            uvMax = new(from.U1, from.V0);
        Rectangle(min, max, uvMin, uvMax, above, below, from.Page, ink, null);
    }

    /// <summary>A rectangle from a texture of its own.</summary>
    internal void Picture(Vector2 min, Vector2 max, Texture texture, Area part, Color color, Ink ink, bool upsideDown)
    {
        Vector2 uvMin = new(part.X, upsideDown ? part.Y : 1 - part.Y),
            uvMax = new(part.Right, upsideDown ? part.Top : 1 - part.Top);
        Rectangle(min, max, uvMin, uvMax, color, color, 0, ink, texture);
    }

    /// <summary>A plain quadrangle with any corners, in turn.</summary>
    internal void Corners(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color color, Ink ink = Ink.Plain) =>
        Corners(a, b, c, d, Pages.White, color, ink);

    internal void Corners(Vector2 a, Vector2 b, Vector2 c, Vector2 d, in PagePlace from, Color color, Ink ink)
    {
        polygon[0] = new Vector4(Place(a), from.U0, from.V1);
        polygon[1] = new Vector4(Place(b), from.U1, from.V1);
        polygon[2] = new Vector4(Place(c), from.U1, from.V0);
        polygon[3] = new Vector4(Place(d), from.U0, from.V0);
        uint packed = Pack(color);
        Polygon(4, packed, packed, 0, 1, from.Page, ink, null);
    }

    /// <summary>A corner out of a rectangle's picture.</summary>
    internal void Triangle(Area whole, Vector2 a, Vector2 b, Vector2 c, in PagePlace from, Color color, Ink ink)
    {
        polygon[0] = On(whole, a, from);
        polygon[1] = On(whole, b, from);
        polygon[2] = On(whole, c, from);
        uint packed = Pack(color);
        Polygon(3, packed, packed, 0, 1, from.Page, ink, null);
    }

    Vector4 On(Area whole, Vector2 at, in PagePlace from)
    {
        float x = (at.X - whole.X) / whole.Width,
            y = (at.Y - whole.Y) / whole.Height;
        return new Vector4(Place(at), from.U0 + (from.U1 - from.U0) * x, from.V1 + (from.V0 - from.V1) * y);
    }

    void Rectangle(
        Vector2 min,
        Vector2 max,
        Vector2 uvMin,
        Vector2 uvMax,
        Color above,
        Color below,
        byte page,
        Ink ink,
        Texture? texture
    )
    {
        uint top = Pack(above),
            bottom = above == below ? top : Pack(below);
        if ((top | bottom) >> 24 == 0)
            return;
        Vector2 a = Place(min),
            c = Place(max);
        if (!IsStraight || top != bottom)
        {
            polygon[0] = new Vector4(a, uvMin.X, uvMin.Y);
            polygon[1] = new Vector4(Place(new Vector2(max.X, min.Y)), uvMax.X, uvMin.Y);
            polygon[2] = new Vector4(c, uvMax.X, uvMax.Y);
            polygon[3] = new Vector4(Place(new Vector2(min.X, max.Y)), uvMin.X, uvMax.Y);
            Polygon(4, top, bottom, a.Y, c.Y, page, ink, texture);
            return;
        }
        if (!Crop(ref a.X, ref c.X, ref uvMin.X, ref uvMax.X, Clip.X, Clip.Right))
            return;
        if (!Crop(ref a.Y, ref c.Y, ref uvMin.Y, ref uvMax.Y, Clip.Y, Clip.Top))
            return;
        var corner = new CanvasVertex(a, uvMin, top, page, Adds(ink), Greys(ink), 0);
        var to = Take(4, texture);
        to[0] = corner;
        to[1] = corner with { Place = new(c.X, a.Y), Uv = new(uvMax.X, uvMin.Y) };
        to[2] = corner with { Place = c, Uv = uvMax };
        to[3] = corner with { Place = new(a.X, c.Y), Uv = new(uvMin.X, uvMax.Y) };
    }

    /// <summary>Cuts one axis of a straight rectangle, and its texture along. Mirrored ones run the other way.</summary>
    static bool Crop(ref float a, ref float b, ref float uvA, ref float uvB, float low, float high)
    {
        if (a > b)
        {
            (a, b) = (b, a);
            (uvA, uvB) = (uvB, uvA);
        }
        if (b <= low || a >= high || a == b)
            return false;
        float step = (uvB - uvA) / (b - a);
        if (a < low)
        {
            uvA += step * (low - a);
            a = low;
        }
        if (b > high)
        {
            uvB -= step * (b - high);
            b = high;
        }
        return true;
    }

    /// <summary>Cuts a turned shape at the four sides of the mask and fans out what is left.</summary>
    void Polygon(int corners, uint top, uint bottom, float low, float high, byte page, Ink ink, Texture? texture)
    {
        corners = CutAt(corners, 1, 0, -Clip.X);
        corners = CutAt(corners, -1, 0, Clip.Right);
        corners = CutAt(corners, 0, 1, -Clip.Y);
        corners = CutAt(corners, 0, -1, Clip.Top);
        if (corners < 3)
            return;
        for (int i = 1; i + 1 < corners; i += 2)
        {
            var to = Take(4, texture);
            to[0] = Corner(polygon[0]);
            to[1] = Corner(polygon[i]);
            to[2] = Corner(polygon[i + 1]);
            to[3] = Corner(polygon[Math.Min(i + 2, corners - 1)]);
        }

        CanvasVertex Corner(Vector4 it) =>
            new(
                new(it.X, it.Y),
                new(it.Z, it.W),
                top == bottom ? top : Mix(bottom, top, (it.Y - low) / (high - low)),
                page,
                Adds(ink),
                Greys(ink),
                0
            );
    }

    int CutAt(int corners, float x, float y, float off)
    {
        if (corners < 3)
            return 0;
        int kept = 0;
        for (int i = 0; i < corners; i++)
        {
            Vector4 a = polygon[i],
                b = polygon[(i + 1) % corners];
            float insideA = a.X * x + a.Y * y + off,
                insideB = b.X * x + b.Y * y + off;
            if (insideA >= 0)
                cut[kept++] = a;
            if (insideA >= 0 != insideB >= 0)
                cut[kept++] = a + (b - a) * (insideA / (insideA - insideB));
        }
        Array.Copy(cut, polygon, kept);
        return kept;
    }

    Span<CanvasVertex> Take(int corners, Texture? texture)
    {
        if (count + corners > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        if (Runs.Count > 0 && ReferenceEquals(Runs[^1].Texture, texture))
            Runs[^1] = Runs[^1] with { Count = Runs[^1].Count + corners };
        else
            Runs.Add(new CanvasRun(count, corners, texture));
        count += corners;
        return vertices.AsSpan(count - corners, corners);
    }

    static byte Adds(Ink ink) => (ink & Ink.Adds) != 0 ? (byte)1 : (byte)0;

    static byte Greys(Ink ink) => (ink & Ink.Grey) != 0 ? (byte)1 : (byte)0;

    uint Pack(Color color)
    {
        color = color.Real;
        return Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A * Alpha) << 24;
    }

    static uint Byte(float share) => (uint)(Math.Clamp(share, 0, 1) * 255 + 0.5f);

    static uint Mix(uint a, uint b, float share)
    {
        share = Math.Clamp(share, 0, 1);
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            float from = a >> shift & 255,
                to = b >> shift & 255;
            mixed |= (uint)(from + (to - from) * share + 0.5f) << shift;
        }
        return mixed;
    }
}
