using System.Buffers;
using System.Numerics;

namespace Vimra.Engine;

// How a text is fitted into its box.
public sealed partial class Text
{
    // Korean and Japanese lines stand further apart.
    const float TallStep = 1.5f / 1.4f;

    // A text that is a little too long may shrink to this share of its size, before it wraps or is cut off.
    const float LeastUsualScale = 0.85f;

    // A Japanese name may shrink to this share, where a second line would begin in the middle of a word.
    const float LeastScaleOfName = 0.75f;

    // The part of a unit by which a text may be larger than its box.
    const float Tolerance = 0.5f;

    /// <summary>Whether the text is too long for its box, and ends with "…".</summary>
    public bool IsCut
    {
        get
        {
            LayOut(new Vector2(Rect.Width, Rect.Height));
            return layout.IsCut;
        }
    }

    /// <summary>The area that the letters fill, which can reach out of the box.</summary>
    public Area Filled
    {
        get
        {
            var box = Rect.Area;
            LayOut(new Vector2(box.Width, box.Height));
            float high = size * fitScale * CapHeight,
                left = LineStart(box, layout.Lines.IndexOf(layout.Width)).X,
                bottom = LineStart(box, layout.Lines.Count - 1).Y - high / 2;
            return new Area(left, bottom, layout.Width, LineStart(box, 0).Y + high / 2 - bottom);
        }
    }

    // The height of a capital letter, as a share of the size.
    const float CapHeight = 0.72f;

    /// <summary>The height of a line in the present layout, before the text is shrunk.</summary>
    float LineHeight => Step(layout) * lineScale;

    float Step(TextLayout of) => size * lineStep * (of.IsTall ? TallStep : 1);

    /// <summary>Places the letters for a box of this size, if that hasn't been done yet.</summary>
    void LayOut(Vector2 box)
    {
        if (layoutBox == box)
            return;
        layoutBox = box;
        (fitScale, lineScale) = (1, 1);
        // What is typed runs on in one line, which moves with the cursor.
        switch (selection is null || Wraps ? TooLong : TooLong.Spills)
        {
            case TooLong.Wraps:
                BreakLines(1, box.X);
                int room = Math.Max(1, (int)((box.Y + Tolerance) / (size * lineStep)));
                if (layout.Lines.Count > room)
                    layout.Cut(room, box.X, size, weight);
                // Boxes are made for Latin lines. Taller lines move closer together, so that the last one isn't lost.
                if (layout.IsTall)
                    lineScale = Math.Clamp(box.Y / (Step(layout) * layout.Lines.Count), 1 / TallStep, 1);
                break;
            case TooLong.Grows:
                BreakLines(1, box.X);
                break;
            case TooLong.Spills:
                BreakLines(1);
                break;
            default:
                BreakLines(1);
                if (layout.Width > box.X + Tolerance)
                    FitWidth(box);
                break;
        }
    }

    /// <summary>Fits a text that is wider than its box: shrinks it, breaks it into two lines, or cuts it off.</summary>
    void FitWidth(Vector2 box)
    {
        float needed = box.X / layout.Width;
        if (TooLong == TooLong.Shrinks || layout.IsOneWord)
            ShrinkToFit(box, needed);
        else if (needed >= LeastUsualScale)
            BreakLines(needed);
        else if (layout.Lines.Count == 1 && box.Y >= Step(layout) * LeastUsualScale * 2)
        {
            BreakLines(LeastUsualScale, box.X, mostLines: 2);
            if (layout.PartsPhrases && needed >= LeastScaleOfName)
                BreakLines(needed);
        }
        // Japanese has no spaces: a name could be parted anywhere, but is a word all the same.
        else if (!Letters.Contains(' '))
            ShrinkToFit(box, needed);
        else
        {
            BreakLines(LeastUsualScale);
            layout.Cut(layout.Lines.Count, box.X, size * LeastUsualScale, weight);
        }
    }

    /// <summary>
    /// Shrinks the text down to its least size, and cuts off what is still too long. A number goes on shrinking: cut off, it
    /// would read as another one.
    /// </summary>
    void ShrinkToFit(Vector2 box, float needed)
    {
        float least = LeastSize / size;
        if (TooLong != TooLong.Shrinks)
            least = MathF.Min(least, LeastUsualScale);
        if (!Letters.ContainsAnyExcept(ofNumbers))
            least = MathF.Min(least, needed);
        BreakLines(MathF.Max(needed, least));
        if (needed < least)
            layout.Cut(layout.Lines.Count, box.X, size * least, weight);
    }

    // K and M stand for thousands and millions.
    static readonly SearchValues<char> ofNumbers = SearchValues.Create("0123456789,.:+-/% KM");

    /// <summary>Breaks the text into lines that are no wider than the limit, with letters of a share of their size.</summary>
    void BreakLines(float scale, float width = float.PositiveInfinity, int mostLines = int.MaxValue)
    {
        fitScale = scale;
        layout.Set(Letters, size * scale, weight, HasMarks, width, Spacing, HasEvenDigits, mostLines);
    }
}
