using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Swings a node to and fro until its tweens are cancelled.</summary>
/// <param name="degree">The Z to which the node turns from its rotation of now.</param>
/// <param name="speed">The seconds of the way there. The way back takes as long.</param>
public sealed record MotionShake(Node obj, float degree, float speed)
{
    public Node tran => obj;

    public void Start()
    {
        Tween.Cancel(obj);
        Tween.Rotate(obj, obj.LocalEuler with { Z = degree }, speed).Swing();
    }
}
