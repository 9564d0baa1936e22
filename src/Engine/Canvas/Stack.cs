using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Lays out the shown children one after the other, from the top or from the left, in one line or in several side by side. It
/// can grow with them. It does so when asked, and once a frame.
/// </summary>
public sealed class Stack : Component
{
    /// <summary>Whether the children stand from left to right, instead of from top to bottom.</summary>
    public bool Horizontal;

    /// <summary>The distance between children.</summary>
    public float Gap;

    /// <summary>The number of children that stand side by side before the next ones follow.</summary>
    public int Columns = 1;

    /// <summary>The distance between the lines if there are several columns; below 0 for that between children.</summary>
    public float LineGap = -1;

    /// <summary>The distances of the children from the left, top, right and bottom edge.</summary>
    public Vector4 Padding;

    /// <summary>
    /// The least distance to the ends of the parent. If there is too little room, the longest texts are shortened. Below 0 for no
    /// limit.
    /// </summary>
    public float Inset = -1;

    /// <summary>Whether the stack becomes as long as what is in it.</summary>
    public bool Grows = true;

    /// <summary>Whether texts among the children become as wide or high as they need before they are placed.</summary>
    public bool FitsTexts;

    /// <summary>Sizes itself and places all children now.</summary>
    public void LayOut()
    {
        if (FitsTexts)
            FitTexts();
        float length = Walk(places: false);
        if (Grows && Horizontal && Rect.Width != length)
            Rect.Width = length;
        else if (Grows && !Horizontal && Rect.Height != length)
            Rect.Height = length;
        Walk(places: true);
    }

    protected internal override void OnEnabled() => LayOut();

    protected internal override void OnLateUpdate() => LayOut();

    void FitTexts()
    {
        float most = LongestText();
        foreach (var child in Node.Children)
        {
            if (!child.IsActive || child.Get<Text>() is not { } text)
                continue;
            float length = MathF.Min(Needed(text), most);
            if (Horizontal && child.Rect.Width != length)
                child.Rect.Width = length;
            else if (!Horizontal && child.Rect.Height != length)
                child.Rect.Height = length;
        }
    }

    float Needed(Text text) => Horizontal ? text.PreferredWidth : text.PreferredHeight;

    float Along(Rect it) => Horizontal ? it.Width : it.Height;

    /// <summary>The greatest length of a text with which all children fit; infinite if no text has to be shortened.</summary>
    float LongestText()
    {
        if (Inset < 0 || Node.Parent is not { HasRect: true } above)
            return float.PositiveInfinity;
        float free = Along(above.Rect) - 2 * Inset - Walk(places: false);
        foreach (var child in Node.Children)
            if (child.IsActive && child.Get<Text>() is not null)
                free += Along(child.Rect);
        // If only half a unit is missing, nothing is cut.
        if (TextsUpTo(float.PositiveInfinity) <= free + 0.5f)
            return float.PositiveInfinity;
        float length = 0;
        for (float step = free / 2; step > 0.5f; step /= 2)
            if (TextsUpTo(length + step) <= free)
                length += step;
        return length;
    }

    /// <summary>The length of all texts together, if none is longer than <paramref name="length"/>.</summary>
    float TextsUpTo(float length)
    {
        float all = 0;
        foreach (var child in Node.Children)
            if (child.IsActive && child.Get<Text>() is { } text)
                all += MathF.Min(Needed(text), length);
        return all;
    }

    /// <summary>Goes along the children, places them if wanted, and returns the length of them all.</summary>
    float Walk(bool places)
    {
        float at = Horizontal ? Padding.X : Padding.Y,
            across = Horizontal ? Padding.Y : Padding.X,
            thickness = 0;
        int number = 0;
        foreach (var child in Node.Children)
        {
            if (!child.IsActive)
                continue;
            if (number > 0 && number % Columns == 0)
            {
                at += thickness + (LineGap < 0 ? Gap : LineGap);
                across = Horizontal ? Padding.Y : Padding.X;
                thickness = 0;
            }
            number++;
            var scale = child.LocalScale;
            var size = child.Rect.Size * new Vector2(scale.X, scale.Y);
            if (places)
                Place(child.Rect, size, Horizontal ? at : across, Horizontal ? across : at);
            thickness = MathF.Max(thickness, Horizontal ? size.X : size.Y);
            across += (Horizontal ? size.Y : size.X) + Gap;
        }
        return at + thickness + (Horizontal ? Padding.Z : Padding.W);
    }

    /// <summary>
    /// Places a child by its distances from the left and from the top. With one column only the distance along the stack is set.
    /// </summary>
    void Place(Rect child, Vector2 size, float left, float top)
    {
        var all = Rect.Size;
        var anchored = child.Anchored;
        if (Horizontal || Columns > 1)
            anchored.X = left + child.Pivot.X * size.X - child.AnchorMin.X * all.X;
        if (!Horizontal || Columns > 1)
            anchored.Y = (1 - child.AnchorMax.Y) * all.Y - top - (1 - child.Pivot.Y) * size.Y;
        if (child.Anchored != anchored)
            child.Anchored = anchored;
    }
}
