namespace Vimra.Packer;

/// <summary>
/// Divides a patch into panels: first along the edges of the form, then by halving whatever is still too long
/// or too wide, a little off the middle. Early cuts are wide seams that read from afar, late ones fine lines.
/// </summary>
public sealed class PanelLayout
{
    readonly PanelStyle style;
    readonly float width;
    readonly float height;
    readonly Random random;
    readonly Node root;

    abstract record Node;

    sealed record Leaf(Panel Panel) : Node;

    sealed record Cut(bool Across, float At, float Seam, Node Before, Node After) : Node;

    /// <param name="edges">The places across the patch at which its form has an edge.</param>
    public PanelLayout(PanelStyle style, float width, float height, IReadOnlyList<float> edges, int seed)
    {
        (this.style, this.width, this.height) = (style, width, height);
        random = new(seed);
        const float Narrowest = 0.05f;
        root = AlongEdges(0, width, [.. edges.Where(it => it > Narrowest && it < width - Narrowest).Order()]);
    }

    /// <summary>
    /// The panel at a place, and the distance from its seams. The patch may be narrower there than where it was
    /// measured; the scales make up for that.
    /// </summary>
    public (Panel Panel, float Depth) At(float x, float y, float scaleX, float scaleY)
    {
        float toSide = MathF.Min(x, width - x) * scaleX,
            toEnd = MathF.Min(y, height - y) * scaleY;
        var node = root;
        while (node is Cut cut)
        {
            float offset = (cut.Across ? y : x) - cut.At,
                distance = MathF.Abs(offset) * (cut.Across ? scaleY : scaleX) - cut.Seam / 2;
            if (cut.Across)
                toEnd = MathF.Min(toEnd, distance);
            else
                toSide = MathF.Min(toSide, distance);
            node = offset < 0 ? cut.Before : cut.After;
        }
        return (((Leaf)node).Panel, MathF.Min(toSide, toEnd));
    }

    // Cuts at the edges first, in the middle one, so that the tree stays low.
    Node AlongEdges(float left, float right, ReadOnlySpan<float> edges)
    {
        if (edges.Length == 0)
            return Divide(left, 0, right, height, 0);
        int middle = edges.Length / 2;
        return new Cut(
            Across: false,
            edges[middle],
            style.Line,
            AlongEdges(left, edges[middle], edges[..middle]),
            AlongEdges(edges[middle], right, edges[(middle + 1)..])
        );
    }

    // Cuts a panel in two until both are small enough.
    Node Divide(float left, float top, float right, float bottom, float shade)
    {
        // Multiples of the size that a panel should have
        float lengths = (bottom - top) / style.Length,
            widths = (right - left) / style.Width,
            most = MathF.Max(lengths, widths);
        if (most < 1.5f)
            return new Leaf(NewPanel(left, top, right, bottom, shade));

        // Early cuts: their seams are wider, and the panels on both sides differ more.
        bool isEarly = most > 2.6f;
        float seam = style.Line * (isEarly ? 2.4f : 1),
            share = 0.5f + 0.36f * (random.NextSingle() - 0.5f);
        float Shade() => shade + (isEarly ? (random.NextSingle() - 0.5f) * style.Contrast : 0);
        if (lengths >= widths)
        {
            float at = float.Lerp(top, bottom, share);
            return new Cut(
                Across: true,
                at,
                seam,
                Divide(left, top, right, at, Shade()),
                Divide(left, at, right, bottom, Shade())
            );
        }
        float side = float.Lerp(left, right, share);
        return new Cut(
            Across: false,
            side,
            seam,
            Divide(left, top, side, bottom, Shade()),
            Divide(side, top, right, bottom, Shade())
        );
    }

    Panel NewPanel(float left, float top, float right, float bottom, float shade)
    {
        shade += (random.NextSingle() - 0.5f) * style.Contrast;
        // Draws a kind: each takes its share of the way from 0 to 1, one after the other, and plain panels the rest.
        float draw = random.NextSingle();
        bool roomy = MathF.Min(right - left, bottom - top) > 0.45f * style.Width;
        var kind = PanelKind.Plain;
        foreach (
            var (share, choice) in new[]
            {
                (style.SecondPaint, PanelKind.SecondPaint),
                (style.Hatches, PanelKind.Hatch),
                (style.Vents, PanelKind.Vent),
                (style.Windows, PanelKind.Windows),
            }
        )
        {
            if (draw >= 0 && draw < share && (roomy || choice == PanelKind.SecondPaint))
                kind = choice;
            draw -= share;
        }
        return new(left, top, right, bottom, shade, kind);
    }
}
