using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Corners with the same texture and shader. Without a texture they show the atlas, without a material they use the
/// usual shader.
/// </summary>
internal readonly record struct CanvasBatch(int First, int Count, Texture? Texture, Material? Material);

/// <summary>
/// The brush that graphics paint with, in the space of their node. It places, tints and fades what they paint, and cuts it at the
/// masks. This file holds the corners; the shapes and the cutting stand beside it.
/// </summary>
public sealed partial class Brush
{
    /// <summary>Pixels on the screen for one unit of the node that is being painted.</summary>
    public float Pixels { get; private set; }

    /// <summary>Whether the node isn't rotated, so that things placed on whole pixels stay sharp.</summary>
    internal bool IsStraight { get; private set; }

    /// <summary>Whether the node is drawn larger or smaller than the canvas.</summary>
    internal bool IsScaled => MathF.Abs(Pixels - canvasScale) > canvasScale * 0.002f;

    /// <summary>The opacity that groups leave to what is painted, 0 to 1.</summary>
    internal float Alpha;

    /// <summary>The part of the canvases that masks leave to what is painted.</summary>
    internal Area Clip;

    /// <summary>The soft edge of a mask, where things fade.</summary>
    internal SoftEdge Edge;

    /// <summary>All that has been painted, in the order in which it is drawn.</summary>
    internal readonly List<CanvasBatch> Batches = [];

    internal ReadOnlySpan<CanvasVertex> Vertices => vertices.AsSpan(0, count);

    /// <summary>Begins a canvas anew.</summary>
    /// <param name="scale">Pixels on the screen for one unit of the canvas.</param>
    internal void Begin(float scale)
    {
        (count, canvasScale) = (0, scale);
        Batches.Clear();
        Alpha = 1;
        Clip = new Area(-1e6f, -1e6f, 2e6f, 2e6f);
        Edge = default;
    }

    /// <summary>Prepares the brush for another graphic.</summary>
    internal void BeginGraphic(Graphic graphic)
    {
        ref readonly var m = ref graphic.Node.Matrix;
        (m11, m12, m21, m22, m41, m42) = (m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
        IsStraight = MathF.Abs(m12) < 1e-5f && MathF.Abs(m21) < 1e-5f;
        Pixels = canvasScale * MathF.Sqrt(MathF.Abs(m11 * m22 - m12 * m21));
        material = graphic.Material is { HasCanvasShader: true } own ? own : null;
        adds = graphic.Adds || graphic.Material is { Adds: true } ? (byte)1 : (byte)0;
        greys = graphic.LooksGrey ? (byte)1 : (byte)0;
        greysTint = graphic.Material is { IsGrey: true };
        tint = graphic.Tint;
        first = count;
        lineSide = default;
    }

    /// <summary>Gives the corners that the graphic has painted their places in a second picture.</summary>
    internal void PlaceSecondPicture(ISecondPicture second)
    {
        float determinant = m11 * m22 - m12 * m21;
        if (determinant == 0)
            return;
        foreach (ref var it in vertices.AsSpan(first, count - first))
        {
            float x = it.Place.X - m41,
                y = it.Place.Y - m42;
            it.Second = second.At(new Vector2(x * m22 - y * m21, y * m11 - x * m12) / determinant);
        }
    }

    /// <summary>
    /// Whether any part of an area lies within the mask. Most rows of a list don't, and then need no places in the atlas.
    /// </summary>
    internal bool Sees(Area area)
    {
        var middle = Place(area.Middle);
        float wide = (MathF.Abs(area.Width * m11) + MathF.Abs(area.Height * m21)) / 2,
            high = (MathF.Abs(area.Width * m12) + MathF.Abs(area.Height * m22)) / 2;
        return middle.X + wide > Clip.X
            && middle.X - wide < Clip.Right
            && middle.Y + high > Clip.Y
            && middle.Y - high < Clip.Top;
    }

    /// <summary>Converts a place from the space of the node to the one that all canvases share.</summary>
    internal Vector2 Place(Vector2 local) =>
        new(local.X * m11 + local.Y * m21 + m41, local.X * m12 + local.Y * m22 + m42);

    /// <summary>Moves a place of the node onto the corner of a pixel.</summary>
    /// <param name="parts">The number of places that a letter can have across a pixel: a power of two.</param>
    /// <param name="part">The one that fits best, from 0. The letter must be drawn shifted by it.</param>
    internal Vector2 Snap(Vector2 local, int parts, out int part)
    {
        var at = Place(local) * canvasScale;
        int across = (int)MathF.Floor(at.X * parts + 0.5f);
        part = across & parts - 1;
        at = new Vector2((across - part) / parts, MathF.Round(at.Y)) / canvasScale;
        return new Vector2((at.X - m41) / m11, (at.Y - m42) / m22);
    }

    /// <summary>A corner of a shape that may still be cut.</summary>
    record struct Point(Vector2 Place, Vector2 Uv, Vector4 Color);

    CanvasVertex[] vertices = new CanvasVertex[4096];
    int count;
    float canvasScale;

    // BeginGraphic sets these for each graphic: the index of its first corner, the part of its node's matrix that counts in the
    // plane, and its look.
    int first;
    float m11,
        m12,
        m21,
        m22,
        m41,
        m42;
    byte adds;
    byte greys;
    bool greysTint;
    Color tint;
    Material? material;

    // Where the last line ended.
    Vector2 lineEnd;

    // The direction across the last line; zero if the graphic has none yet.
    Vector2 lineSide;

    // The corners of the shape that is being added.
    readonly Point[] shape = new Point[16];

    // The corners that are left while it is cut.
    readonly Point[] cut = new Point[16];

    /// <summary>A rectangle out of a picture, with one colour above and one below.</summary>
    internal void Quad(Vector2 min, Vector2 max, in AtlasRegion from, Color above, Color below)
    {
        Vector4 top = Tinted(above),
            bottom = above == below ? top : Tinted(below);
        if (top.W <= 0 && bottom.W <= 0)
            return;
        // The lower left and the upper right corner; b and d would be the other two.
        Vector2 a = Place(min),
            c = Place(max),
            uvMin = new(from.U0, from.V1),
            uvMax = new(from.U1, from.V0);
        if (!IsStraight)
        {
            shape[0] = new Point(a, uvMin, bottom);
            shape[1] = new Point(Place(new Vector2(max.X, min.Y)), new Vector2(uvMax.X, uvMin.Y), bottom);
            shape[2] = new Point(c, uvMax, top);
            shape[3] = new Point(Place(new Vector2(min.X, max.Y)), new Vector2(uvMin.X, uvMax.Y), top);
            AddShape(4, from);
            return;
        }
        float low = a.Y,
            high = c.Y;
        if (!Crop(ref a.X, ref c.X, ref uvMin.X, ref uvMax.X, Clip.X, Clip.Right))
            return;
        if (!Crop(ref a.Y, ref c.Y, ref uvMin.Y, ref uvMax.Y, Clip.Y, Clip.Top))
            return;
        if (top != bottom)
            (top, bottom) = (
                Vector4.Lerp(bottom, top, (c.Y - low) / (high - low)),
                Vector4.Lerp(bottom, top, (a.Y - low) / (high - low))
            );
        if (Edge.Touches(a, c))
        {
            AddFading(a, c, uvMin, uvMax, top, bottom, from);
            return;
        }
        uint upper = Pack(top),
            lower = top == bottom ? upper : Pack(bottom);
        var corner = new CanvasVertex(a, uvMin, lower, from.Page, adds, greys);
        var to = AddCorners(4, from.Texture);
        to[0] = corner;
        to[1] = corner with { Place = new(c.X, a.Y), Uv = new(uvMax.X, uvMin.Y) };
        to[2] = corner with { Place = c, Uv = uvMax, Color = upper };
        to[3] = corner with { Place = new(a.X, c.Y), Uv = new(uvMin.X, uvMax.Y), Color = upper };
    }

    /// <summary>Cuts a convex shape at the four sides of the mask and adds the rest as quads.</summary>
    void AddShape(int corners, in AtlasRegion from)
    {
        if (!LiesWithin(corners))
        {
            corners = CutAt(corners, 1, 0, -Clip.X);
            corners = CutAt(corners, -1, 0, Clip.Right);
            corners = CutAt(corners, 0, 1, -Clip.Y);
            corners = CutAt(corners, 0, -1, Clip.Top);
        }
        for (int i = 1; i + 1 < corners; i += 2)
        {
            var to = AddCorners(4, from.Texture);
            to[0] = Corner(shape[0], from.Page);
            to[1] = Corner(shape[i], from.Page);
            to[2] = Corner(shape[i + 1], from.Page);
            to[3] = Corner(shape[Math.Min(i + 2, corners - 1)], from.Page);
        }
    }

    /// <summary>A corner of a shape, with the opacity that a soft edge leaves to it.</summary>
    CanvasVertex Corner(in Point it, byte page)
    {
        var color = it.Color;
        color.W *= Edge.Alpha(it.Place);
        return new(it.Place, it.Uv, Pack(color), page, adds, greys);
    }

    /// <summary>Adds corners to the last batch, or begins another one if that has a different texture or material.</summary>
    /// <param name="corners">Four for each quad.</param>
    /// <returns>The new corners, which the caller fills.</returns>
    Span<CanvasVertex> AddCorners(int corners, Texture? texture)
    {
        if (count + corners > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        if (Batches.Count > 0 && Batches[^1] is var last && last.Texture == texture && last.Material == material)
            Batches[^1] = last with { Count = last.Count + corners };
        else
            Batches.Add(new CanvasBatch(count, corners, texture, material));
        count += corners;
        return vertices.AsSpan(count - corners, corners);
    }

    /// <summary>The colour with the tint and the opacity of the graphic.</summary>
    Vector4 Tinted(Color color)
    {
        var (r, g, b, a) = color.Real;
        if (greysTint)
            r = g = b = 0.3f * r + 0.59f * g + 0.11f * b;
        return new Vector4(r * tint.R, g * tint.G, b * tint.B, a * tint.A * Alpha);
    }

    /// <summary>One byte for each channel, red in the lowest.</summary>
    static uint Pack(Vector4 color)
    {
        color = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
    }
}
