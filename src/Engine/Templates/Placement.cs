using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Where a file puts a node. On a canvas: anchor (a word such as "top", "fill" or "topFill", or four shares), pos from there,
/// size, offset (left, top, right, bottom edge of a filled side), pivot; or at="x,y,width,height" counted from the upper left of
/// the parent, y downwards. Elsewhere: pos, rot and scale; a width or size is then that of a trail or a body.
/// </summary>
internal sealed class Placement
{
    public static bool Takes(string attribute, bool isFlat) =>
        attribute switch
        {
            "pos" or "rot" or "scale" => true,
            "anchor" or "size" or "offset" or "pivot" or "at" or "width" or "height" => isFlat,
            _ => false,
        };

    /// <summary>Whether the file gives the node's size. Otherwise its picture or text does.</summary>
    public bool HasSize { get; }

    readonly bool isFlat;
    readonly Vector2 anchorMin = new(0.5f);
    readonly Vector2 anchorMax = new(0.5f);
    readonly Vector2 pivot = new(0.5f);
    readonly Vector2 anchored;
    readonly Vector2 sizeDelta;
    readonly Vector3 position;
    readonly Vector3 euler;
    readonly Vector3 scale = Vector3.One;

    public Placement(TemplateElement from, bool isFlat)
    {
        this.isFlat = isFlat;
        if (from["scale"] is { } scaled)
            scale = Read3(scaled);
        if (from["rot"] is { } turned)
            euler =
                isFlat && !turned.Contains(',') ? new Vector3(0, 0, ValueParser.Floats(turned, 1)[0]) : Read3(turned);
        if (!isFlat)
        {
            if (from["pos"] is { } at)
                position = Read3(at);
            return;
        }
        if (from["anchor"] is { } anchor)
            (anchorMin, anchorMax, pivot) = ReadAnchor(anchor);
        if (from["pivot"] is { } own)
            pivot = Read2(own);
        var size = from["size"] is { } sized ? Read2(sized) : Vector2.Zero;
        if (from["width"] is { } width)
            size.X = ValueParser.Floats(width, 1)[0];
        if (from["height"] is { } height)
            size.Y = ValueParser.Floats(height, 1)[0];
        if (from["pos"] is { } place)
            anchored = Read2(place);
        // A side that fills its parent has no size of its own, only edges.
        sizeDelta = new Vector2(anchorMin.X == anchorMax.X ? size.X : 0, anchorMin.Y == anchorMax.Y ? size.Y : 0);
        if (from["offset"] is { } offset)
            Inset(ValueParser.Floats(offset, 4), ref anchored, ref sizeDelta);
        if (from["at"] is { } area)
        {
            var box = ValueParser.ReadArea(area);
            anchorMin = anchorMax = new Vector2(0, 1);
            sizeDelta = new Vector2(box.Width, box.Height);
            anchored = new Vector2(box.X + box.Width * pivot.X, -box.Y - box.Height * (1 - pivot.Y));
        }
        HasSize = sizeDelta != Vector2.Zero || anchorMin != anchorMax;
    }

    public void Apply(Node node)
    {
        if (scale != Vector3.One)
            node.LocalScale = scale;
        if (euler != Vector3.Zero)
            node.LocalEuler = euler;
        if (!isFlat)
        {
            node.LocalPosition = position;
            return;
        }
        var rect = node.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchorMin, anchorMax, pivot);
        (rect.Anchored, rect.SizeDelta) = (anchored, sizeDelta);
    }

    /// <summary>Edges count only on the sides that the anchors stretch; there they replace place and size.</summary>
    /// <param name="edges">The distances from the left, upper, right and lower edge of the parent.</param>
    void Inset(float[] edges, ref Vector2 place, ref Vector2 size)
    {
        var (left, top, right, bottom) = (edges[0], edges[1], edges[2], edges[3]);
        if (anchorMin.X != anchorMax.X)
        {
            size.X = -left - right;
            place.X = left + size.X * pivot.X;
        }
        if (anchorMin.Y != anchorMax.Y)
        {
            size.Y = -top - bottom;
            place.Y = bottom + size.Y * pivot.Y;
        }
    }

    /// <summary>Reads an anchor. A word also tells the pivot, so that a node at the left grows to the right.</summary>
    static (Vector2 Min, Vector2 Max, Vector2 Pivot) ReadAnchor(string text)
    {
        var middle = new Vector2(0.5f);
        if (text.Contains(','))
        {
            float[] shares = ValueParser.Floats(text, 4);
            return (new(shares[0], shares[1]), new(shares[2], shares[3]), middle);
        }
        const string Fill = "fill";
        if (text == Fill)
            return (Vector2.Zero, Vector2.One, middle);
        string words = text.ToLowerInvariant();
        bool fills = words.EndsWith(Fill);
        if (fills)
            words = words[..^Fill.Length];
        var at = words switch
        {
            "middle" or "center" => middle,
            "top" => new Vector2(0.5f, 1),
            "bottom" => new Vector2(0.5f, 0),
            "left" => new Vector2(0, 0.5f),
            "right" => new Vector2(1, 0.5f),
            "topleft" => new Vector2(0, 1),
            "topright" => Vector2.One,
            "bottomleft" => Vector2.Zero,
            "bottomright" => new Vector2(1, 0),
            _ => throw new FormatException($"\"{text}\" is no anchor."),
        };
        if (!fills)
            return (at, at, at);
        // "topFill" fills the width along the upper edge, "leftFill" the height along the left one.
        return at.X == middle.X
            ? (new(0, at.Y), new(1, at.Y), new(0.5f, at.Y))
            : (new(at.X, 0), new(at.X, 1), new(at.X, 0.5f));
    }

    static Vector2 Read2(string text) => new(ValueParser.Floats(text, 2));

    static Vector3 Read3(string text) => new(ValueParser.Floats(text, 3));
}
