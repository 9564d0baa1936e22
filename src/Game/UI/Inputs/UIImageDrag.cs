using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A picture wider than its frame: a finger moves it sideways, and it comes back to the middle when it is let go.</summary>
public sealed class UIImageDrag : ScrollView
{
    /// <summary>How fast it comes back: the share of the way in a second. At this pace it is there in a fifth of one.</summary>
    public float returningSpeed = 24;

    public UIImageDrag() => (Horizontal, Vertical, IsElastic) = (true, false, false);

    /// <summary>Puts another picture into the middle.</summary>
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
