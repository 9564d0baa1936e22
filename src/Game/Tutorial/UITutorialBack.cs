using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Blocks presses on everything behind a guide, except for the element that the player may try.</summary>
public sealed class UITutorialBack : PressArea
{
    [NotCopied]
    public Rect? open;

    protected override bool Contains(Vector2 local) =>
        base.Contains(local)
        && !(open.OrNull() is { Node.IsShown: true } shown && Canvas.AreaOf(shown).Contains(ToCanvas(local)));

    Vector2 ToCanvas(Vector2 local)
    {
        var point = Node.ToWorld(new(local, 0));
        return new(point.X, point.Y);
    }
}
