using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Something that keeps trembling.</summary>
public sealed record MotionShake(Node obj, float degree, float speed)
{
    public Node tran => obj;
}
