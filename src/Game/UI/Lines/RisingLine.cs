using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The bright line at the level of a round picture that fills from below. It is as wide as the circle is there, and hidden when
/// the picture is empty or full. Its node is anchored at the foot of the picture.
/// </summary>
[Needs(typeof(Image))]
public sealed class RisingLine : Component
{
    protected override void OnCreated()
    {
        rising = Node.Parent!.Get<Image>()!;
        line = Get<Image>()!;
    }

    protected override void OnLateUpdate()
    {
        float share = rising.Fill;
        var size = rising.Rect.Size;
        line.Alpha = share is > 0 and < 1 ? 1 : 0;
        Rect.Width = size.X * 2 * MathF.Sqrt(share * (1 - share));
        Rect.Anchored = new(0, size.Y * share);
    }

    Image rising;
    Image line;
}
