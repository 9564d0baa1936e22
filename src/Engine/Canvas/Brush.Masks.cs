using System.Numerics;

namespace Vimra.Engine;

// How shapes are cut at the edges of masks.
public sealed partial class Brush
{
    /// <summary>
    /// Cuts a straight rectangle and its texture along one axis; false if nothing is left. Mirrored ones are turned round first.
    /// </summary>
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

    /// <summary>A straight rectangle that reaches into a soft edge: cut where the fading begins.</summary>
    void AddFading(Vector2 a, Vector2 c, Vector2 uvA, Vector2 uvC, Vector4 top, Vector4 bottom, in AtlasRegion from)
    {
        Vector2 min = Vector2.Clamp(Edge.Inner.Min, a, c),
            max = Vector2.Clamp(Edge.Inner.Max, a, c);
        ReadOnlySpan<float> xs = [a.X, min.X, max.X, c.X];
        ReadOnlySpan<float> ys = [a.Y, min.Y, max.Y, c.Y];
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
        {
            if (xs[x + 1] <= xs[x] || ys[y + 1] <= ys[y])
                continue;
            var to = AddCorners(4, from.Texture);
            to[0] = At(xs[x], ys[y], from);
            to[1] = At(xs[x + 1], ys[y], from);
            to[2] = At(xs[x + 1], ys[y + 1], from);
            to[3] = At(xs[x], ys[y + 1], from);
        }

        CanvasVertex At(float x, float y, in AtlasRegion from)
        {
            var place = new Vector2(x, y);
            var share = (place - a) / (c - a);
            var color = Vector4.Lerp(bottom, top, share.Y);
            color.W *= Edge.Alpha(place);
            return new CanvasVertex(place, uvA + (uvC - uvA) * share, Pack(color), from.Page, adds, greys);
        }
    }

    /// <summary>Whether no corner of the shape lies outside the mask.</summary>
    bool LiesWithin(int corners)
    {
        for (int i = 0; i < corners; i++)
        {
            var at = shape[i].Place;
            if (at.X < Clip.X || at.Y < Clip.Y || at.X > Clip.Right || at.Y > Clip.Top)
                return false;
        }
        return true;
    }

    /// <summary>Cuts the shape at a line and keeps the side where x * its x + y * its y + off isn't negative.</summary>
    /// <returns>The number of corners that are left.</returns>
    int CutAt(int corners, float x, float y, float off)
    {
        if (corners < 3)
            return 0;
        int kept = 0;
        for (int i = 0; i < corners; i++)
        {
            ref var a = ref shape[i];
            ref var b = ref shape[(i + 1) % corners];
            float insideA = a.Place.X * x + a.Place.Y * y + off,
                insideB = b.Place.X * x + b.Place.Y * y + off;
            if (insideA >= 0)
                cut[kept++] = a;
            if (insideA >= 0 == insideB >= 0)
                continue;
            float share = insideA / (insideA - insideB);
            cut[kept++] = new Point(
                Vector2.Lerp(a.Place, b.Place, share),
                Vector2.Lerp(a.Uv, b.Uv, share),
                Vector4.Lerp(a.Color, b.Color, share)
            );
        }
        Array.Copy(cut, shape, kept);
        return kept;
    }
}
