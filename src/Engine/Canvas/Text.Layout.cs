using System.Buffers;
using System.Numerics;

namespace Vimra.Engine;

// How a text is fitted into its box.
public sealed partial class Text
{
    // Korean and Japanese lines stand further apart.
    const float TallStep = 1.5f / 1.4f;

    // A text that is a little too long may shrink to this share of its size.
    const float Squeeze = 0.85f;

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
            float high = size * shrunk * CapHeight,
                left = LineStart(box, layout.Lines.IndexOf(layout.Width)).X,
                bottom = LineStart(box, layout.Lines.Count - 1).Y - high / 2;
            return new Area(left, bottom, layout.Width, LineStart(box, 0).Y + high / 2 - bottom);
        }
    }

    // The height of a capital letter, as a share of the size.
    const float CapHeight = 0.72f;

    float LineHeight => Step(layout) * closer;

    float Step(TextLayout of) => size * lineStep * (of.IsTall ? TallStep : 1);

    void LayOut(Vector2 box)
    {
        if (laidOutIn == box)
            return;
        laidOutIn = box;
        (shrunk, closer) = (1, 1);
        // What is typed runs on in one line, which moves with the cursor.
        switch (selection is null || Wraps ? TooLong : TooLong.Spills)
        {
            case TooLong.Wraps:
                Lay(1, box.X, int.MaxValue);
                int room = Math.Max(1, (int)((box.Y + 0.5f) / (size * lineStep)));
                if (layout.Lines.Count > room)
                    layout.Cut(room, box.X, size, weight);
                // Boxes are made for Latin lines. Taller lines move closer together, so that the last one isn't lost.
                if (layout.IsTall)
                    closer = Math.Clamp(box.Y / (Step(layout) * layout.Lines.Count), 1 / TallStep, 1);
                break;
            case TooLong.Grows:
                Lay(1, box.X, int.MaxValue);
                break;
            case TooLong.Spills:
                Lay(1, float.PositiveInfinity, int.MaxValue);
                break;
            default:
                Lay(1, float.PositiveInfinity, int.MaxValue);
                if (layout.Width > box.X + 0.5f)
                    Squeezed(box);
                break;
        }
    }

    void Squeezed(Vector2 box)
    {
        float needed = box.X / layout.Width;
        if (TooLong == TooLong.Shrinks || layout.IsOneWord)
            Shrink(box, needed);
        else if (needed >= Squeeze)
            Lay(needed, float.PositiveInfinity, int.MaxValue);
        else if (layout.Lines.Count == 1 && box.Y >= Step(layout) * Squeeze * 2)
            Lay(Squeeze, box.X, 2);
        // Japanese has no spaces: a name could be parted anywhere, but is a word all the same.
        else if (!Letters.Contains(' '))
            Shrink(box, needed);
        else
        {
            Lay(Squeeze, float.PositiveInfinity, int.MaxValue);
            layout.Cut(layout.Lines.Count, box.X, size * Squeeze, weight);
        }
    }

    /// <summary>
    /// Shrinks the text down to its least size, and cuts off what is still too long. A number goes on shrinking: cut off, it would
    /// read as another one.
    /// </summary>
    void Shrink(Vector2 box, float needed)
    {
        float least = LeastSize / size;
        if (TooLong != TooLong.Shrinks)
            least = MathF.Min(least, Squeeze);
        if (!Letters.ContainsAnyExcept(ofNumbers))
            least = MathF.Min(least, needed);
        Lay(MathF.Max(needed, least), float.PositiveInfinity, int.MaxValue);
        if (needed < least)
            layout.Cut(layout.Lines.Count, box.X, size * least, weight);
    }

    static readonly SearchValues<char> ofNumbers = SearchValues.Create("0123456789,.:+-/% KM");

    void Lay(float scale, float limit, int lines)
    {
        shrunk = scale;
        layout.Set(Letters, size * scale, weight, HasMarks, limit, Spacing, HasEvenDigits, lines);
    }
}
