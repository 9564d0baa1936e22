using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A line that is bent like a horizon, thick and bright up to <see cref="Lit"/>. A slider on the same node sets that.
/// </summary>
public sealed class BentLine : Graphic
{
    public BentLine() => TakesPresses = false;

    /// <summary>The share of the way that is lit, 0 to 1.</summary>
    [field: Copied]
    public float Lit
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Changed();
            PlaceSun();
        }
    }

    /// <summary>The width of the lit part; the rest has half of it.</summary>
    public float thickness = 5;

    /// <summary>A node that stands where the lit part of a single line ends.</summary>
    public Node? sun;

    /// <summary>
    /// The number of children that stand on each line, with the next line below. The lines are lit one after the other. 0 for a
    /// single line over the whole height.
    /// </summary>
    public int perLine;

    /// <summary>The distance from one line to the next.</summary>
    public float lineStep = 140;

    /// <summary>How far the ends of a line of children hang below its middle.</summary>
    public float sag = 26;

    protected override void OnCreated()
    {
        if (Get<Slider>().OrNull() is not { } slider)
            return;
        slider.Change.Add(_ => Lit = slider.Share);
        Lit = slider.Share;
    }

    protected override void OnEnabled()
    {
        PlaceChildren();
        PlaceSun();
    }

    protected override void OnLateUpdate() => PlaceChildren();

    protected override void Paint(Brush brush)
    {
        if (perLine == 0)
        {
            Draw(brush, Rect.Area.Top, Rect.Area.Height, Lit);
            return;
        }
        int children = 0;
        foreach (var child in Node.Children)
            children += child.IsActive ? 1 : 0;
        float reached = Lit * children;
        for (int line = 0; line * perLine < children; line++)
        {
            float here = Math.Clamp((reached - line * perLine) / perLine, 0, 1);
            Draw(brush, TopOf(line), sag, here);
        }
    }

    // The straight pieces of which a line is drawn.
    const int Steps = 40;
    static readonly Color Faint = Color.White.WithAlpha(0.2f);

    /// <param name="top">The height of the line's middle.</param>
    /// <param name="drop">How far its ends hang below that.</param>
    /// <param name="lit">The share of it that is lit, 0 to 1.</param>
    void Draw(Brush brush, float top, float drop, float lit)
    {
        for (int i = 0; i < Steps; i++)
        {
            float from = (float)i / Steps,
                to = (i + 1f) / Steps;
            if (to > lit)
                brush.Line(On(Math.Max(from, lit)), On(to), thickness / 2, Faint);
            if (from < lit)
                brush.Line(On(from), On(Math.Min(to, lit)), thickness, Color);
        }

        Vector2 On(float share) => PointOf(top, drop, share);
    }

    /// <summary>The point after a share of a line, 0 to 1.</summary>
    Vector2 PointOf(float top, float drop, float share)
    {
        float fromMiddle = 2 * share - 1;
        return new Vector2(Rect.Area.X + Rect.Area.Width * share, top - drop * fromMiddle * fromMiddle);
    }

    /// <summary>The height of the middle of a line of children.</summary>
    float TopOf(int line) => Rect.Area.Top - (line + 0.5f) * lineStep;

    void PlaceChildren()
    {
        if (perLine == 0)
            return;
        int i = 0;
        foreach (var child in Node.Children)
        {
            if (!child.IsActive)
                continue;
            var place = PointOf(TopOf(i / perLine), sag, (i % perLine + 0.5f) / perLine);
            if (child.LocalPosition.X != place.X || child.LocalPosition.Y != place.Y)
                child.LocalPosition = new(place, 0);
            i++;
        }
    }

    void PlaceSun()
    {
        if (sun.OrNull() is { } it)
            it.LocalPosition = new(PointOf(Rect.Area.Top, Rect.Area.Height, Lit), 0);
    }
}
