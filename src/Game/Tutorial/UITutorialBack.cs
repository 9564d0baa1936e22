using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Blocks presses on everything behind a guide, except for the element that the player may try.</summary>
public sealed class UITutorialBack : PressArea
{
    /// <summary>The element that the player may try; null for none.</summary>
    [NotCopied]
    public Rect? allowed;

    protected override bool Contains(Vector2 local) =>
        base.Contains(local)
        && !(allowed.OrNull() is { Node.IsShown: true } shown && Canvas.AreaOf(shown).Contains(ToCanvas(local)));

    // All canvases share one world space, so a place in the world is one on the canvas.
    Vector2 ToCanvas(Vector2 local)
    {
        var point = Node.ToWorld(new(local, 0));
        return new(point.X, point.Y);
    }
}
