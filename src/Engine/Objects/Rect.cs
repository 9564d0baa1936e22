using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// The rectangle of a node on the canvas. It is fixed to the parent's rectangle by two anchors (shares of it, 0,0 at the lower
/// left) and placed by its pivot (a share of itself). Values are right at once after any change, on hidden nodes too.
/// </summary>
public sealed class Rect : Component
{
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    /// <summary>From the anchors to the pivot, y upwards.</summary>
    public Vector2 Anchored
    {
        get => anchored;
        set => Set(ref anchored, value);
    }

    /// <summary>The size beyond the span of the anchors; the whole size if both anchors are the same point.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value);
    }

    public Vector2 Size
    {
        get
        {
            Node.Settle();
            return size;
        }
        set
        {
            Node.Settle();
            SizeDelta = sizeDelta + value - size;
        }
    }

    public float Width
    {
        get => Size.X;
        set => Size = new Vector2(value, Size.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => Size = new Vector2(Size.X, value);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchored - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            sizeDelta -= change;
            anchored += change * (Vector2.One - pivot);
            Node.Touch();
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => anchored + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            sizeDelta += change;
            anchored += change * pivot;
            Node.Touch();
        }
    }

    /// <summary>The rectangle in the node's own space, with the pivot at 0,0.</summary>
    public Area Area
    {
        get
        {
            var all = Size;
            return new Area(-pivot.X * all.X, -pivot.Y * all.Y, all.X, all.Y);
        }
    }

    /// <summary>Makes the rectangle fill its parent.</summary>
    public void Fill()
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = anchored = Vector2.Zero;
        Node.Touch();
    }

    [Copied]
    Vector2 anchorMin = new(0.5f);

    [Copied]
    Vector2 anchorMax = new(0.5f);

    [Copied]
    Vector2 pivot = new(0.5f);

    [Copied]
    Vector2 anchored;

    [Copied]
    Vector2 sizeDelta;

    // Worked out by Layout; out of date while the node is stale.
    Vector2 size;

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        // There is no node yet while an initializer sets the values.
        Node?.Touch();
    }

    /// <summary>Follows a node that was moved by its local position.</summary>
    internal void MovedBy(Vector3 change) => anchored += new Vector2(change.X, change.Y);

    /// <summary>Calculates the size, and returns the place of the pivot in the parent's space.</summary>
    internal Vector3 Layout(Rect? above, float z)
    {
        var whole = above?.size ?? Vector2.Zero;
        var corner = above is null ? Vector2.Zero : -above.pivot * whole;
        size = whole * (anchorMax - anchorMin) + sizeDelta;
        var place = corner + whole * (anchorMin + (anchorMax - anchorMin) * pivot) + anchored;
        return new Vector3(place, z);
    }
}

/// <summary>An upright rectangle: its lower left corner and its size.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);
    public Vector2 Middle => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Top;

    /// <summary>The part that both rectangles cover. If they are apart, its width or height is 0.</summary>
    public Area Within(Area other)
    {
        float x = MathF.Max(X, other.X),
            y = MathF.Max(Y, other.Y);
        return new Area(
            x,
            y,
            MathF.Max(0, MathF.Min(Right, other.Right) - x),
            MathF.Max(0, MathF.Min(Top, other.Top) - y)
        );
    }
}
