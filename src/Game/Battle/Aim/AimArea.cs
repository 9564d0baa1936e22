using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks in the field that show how wide and how far the lead aims.</summary>
[SceneSingleton]
public sealed class AimArea : Component
{
    public Node objAimArea;

    /// <summary>The left edge of the band in which shots find their targets.</summary>
    public Node tranAimLeft;
    public Node tranAimRight;

    /// <summary>The left edge of the narrower band for skills.</summary>
    public Node tranAimLeft2;
    public Node tranAimRight2;

    /// <summary>The nearest depth at which the lead aims.</summary>
    public Node tranAimMin;

    /// <summary>The farthest depth at which the lead aims.</summary>
    public Node tranAimMax;

    /// <summary>Marks the target of skills.</summary>
    public FieldObject objMissile;
}
