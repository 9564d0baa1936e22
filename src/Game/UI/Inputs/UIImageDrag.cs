using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A picture that is wider than its frame: a finger moves it sideways, and it comes back to the middle afterwards.
/// </summary>
public sealed class UIImageDrag : ScrollView
{
    /// <summary>
    /// How fast the picture slides back after a drag: the share of the way that is left, per second. At 24 it arrives after about
    /// a fifth of a second.
    /// </summary>
    public float returningSpeed = 24;

    public UIImageDrag()
    {
        Horizontal = true;
        Vertical = false;
        IsElastic = false;
    }

    /// <summary>Moves the picture to the middle, after another one has been loaded.</summary>
    public void SetMoveRange() => Offset = Middle;

    protected override void OnUpdate()
    {
        if (IsDragging)
            return;
        StopMovement();
        var way = Middle - Offset;
        if (way.LengthSquared() > 0.25f)
            Offset += way * Math.Min(1, Time.Delta * returningSpeed);
    }

    System.Numerics.Vector2 Middle => new(Math.Max(0, Content.Rect.Width - Viewport!.Rect.Width) / 2, 0);
}
