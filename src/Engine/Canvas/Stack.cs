using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Lays out the shown children one after the other, from the top or from the left, and can grow with them. It does so when
/// asked, and once a frame while something below it changes.
/// </summary>
public sealed class Stack : Component
{
    public bool Horizontal;
    public float Gap;

    /// <summary>Left, top, right and bottom.</summary>
    public Vector4 Padding;

    /// <summary>It stays so far from the ends of what it lies in; its longest text gives way. Below 0 for no limit.</summary>
    public float Inset = -1;

    /// <summary>The stack becomes as long as what is in it.</summary>
    public bool Grows = true;

    /// <summary>Texts below become as wide or high as they need before they are placed.</summary>
    public bool FitsTexts;

    /// <summary>Places all children now.</summary>
    public void LayOut()
    {
        float at = Horizontal ? Padding.X : Padding.Y;
        bool first = true;
        foreach (var child in Node.Children)
        {
            if (!child.IsActive)
                continue;
            if (!first)
                at += Gap;
            first = false;
            if (FitsTexts && child.Get<Text>() is { } text)
                child.Rect.Size = Horizontal
                    ? new Vector2(text.PreferredWidth, child.Rect.Height)
                    : new Vector2(child.Rect.Width, text.PreferredHeight);
            at += Place(child.Rect, at);
        }
        at += Horizontal ? Padding.Z : Padding.W;
        if (Horizontal && FitsTexts && Inset >= 0 && Node.Parent is { HasRect: true } above)
            at = Squeeze(at, above.Rect.Width - 2 * Inset);
        if (!Grows)
            return;
        if (Horizontal && Rect.Width != at)
            Rect.Width = at;
        else if (!Horizontal && Rect.Height != at)
            Rect.Height = at;
    }

    protected internal override void OnEnabled() => LayOut();

    protected internal override void OnLateUpdate() => LayOut();

    /// <summary>Takes from the longest text what is too much, and moves up what follows it.</summary>
    float Squeeze(float length, float most)
    {
        if (length <= most)
            return length;
        Text? longest = null;
        foreach (var child in Node.Children)
            if (
                child.IsActive
                && child.Get<Text>() is { } text
                && (longest is null || text.Rect.Width > longest.Rect.Width)
            )
                longest = text;
        if (longest is null)
            return length;
        float over = MathF.Min(length - most, longest.Rect.Width * 0.8f);
        longest.Rect.Width -= over;
        bool isBehind = false;
        foreach (var child in Node.Children)
        {
            if (ReferenceEquals(child, longest.Node))
                child.Rect.Anchored -= new Vector2(over * child.Rect.Pivot.X, 0);
            else if (isBehind && child.IsActive)
                child.Rect.Anchored -= new Vector2(over, 0);
            isBehind |= ReferenceEquals(child, longest.Node);
        }
        return length - over;
    }

    float Place(Rect child, float at)
    {
        var size = child.Size;
        var scale = child.Node.LocalScale;
        if (Horizontal)
        {
            float x = at + child.Pivot.X * size.X * scale.X;
            float anchored = x - child.AnchorMin.X * Rect.Width;
            if (child.Anchored.X != anchored)
                child.Anchored = child.Anchored with { X = anchored };
            return size.X * scale.X;
        }
        float top = at + (1 - child.Pivot.Y) * size.Y * scale.Y;
        float down = (1 - child.AnchorMax.Y) * Rect.Height - top;
        if (child.Anchored.Y != down)
            child.Anchored = child.Anchored with { Y = down };
        return size.Y * scale.Y;
    }
}
