using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The light at the end of a bent line that fills from the left. It hangs on the upper left corner of the line's picture.
/// </summary>
public sealed class LineLight : Component
{
    /// <summary>How far the line's middle lies below the upper edge of its picture.</summary>
    public float Middle;

    /// <summary>How far the line's ends lie below its middle.</summary>
    public float Drop;

    protected override void OnCreated() => line = Node.Parent!.Get<Image>()!;

    protected override void OnLateUpdate()
    {
        float fromMiddle = 2 * line.Fill - 1;
        Rect.Anchored = new(line.Rect.Width * line.Fill, -Middle - Drop * fromMiddle * fromMiddle);
    }

    Image line;
}
