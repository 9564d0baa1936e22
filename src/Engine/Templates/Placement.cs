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
        if (from["at"] is { } box)
        {
            var v = ValueParser.Floats(box, 4);
            anchorMin = anchorMax = new Vector2(0, 1);
            sizeDelta = new Vector2(v[2], v[3]);
            anchored = new Vector2(v[0] + v[2] * pivot.X, -v[1] - v[3] * (1 - pivot.Y));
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
    void Inset(float[] edges, ref Vector2 place, ref Vector2 size)
    {
        if (anchorMin.X != anchorMax.X)
        {
            size.X = -edges[0] - edges[2];
            place.X = edges[0] + size.X * pivot.X;
        }
        if (anchorMin.Y != anchorMax.Y)
        {
            size.Y = -edges[1] - edges[3];
            place.Y = edges[3] + size.Y * pivot.Y;
        }
    }

    static (Vector2, Vector2, Vector2) ReadAnchor(string text)
    {
        if (text.Contains(','))
        {
            var v = ValueParser.Floats(text, 4);
            return (new(v[0], v[1]), new(v[2], v[3]), new(0.5f));
        }
        if (text == "fill")
            return (Vector2.Zero, Vector2.One, new(0.5f));
        string words = text.ToLowerInvariant();
        bool fills = words.EndsWith("fill");
        if (fills)
            words = words[..^4];
        var at = words switch
        {
            "middle" or "center" => new Vector2(0.5f),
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
        bool sideways = at.X == 0.5f;
        return sideways ? (new(0, at.Y), new(1, at.Y), new(0.5f, at.Y)) : (new(at.X, 0), new(at.X, 1), new(at.X, 0.5f));
    }

    static Vector2 Read2(string text) => new(ValueParser.Floats(text, 2));

    static Vector3 Read3(string text) => new(ValueParser.Floats(text, 3));
}
