using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks in the field that show how wide and how far the lead aims.</summary>
[SceneSingleton]
public sealed class AimArea : Component
{
    public Node objAimArea;

    // The edges for shots, those for skills, the nearest and the farthest.
    public Node tranAimLeft;
    public Node tranAimRight;
    public Node tranAimLeft2;
    public Node tranAimRight2;
    public Node tranAimMin;
    public Node tranAimMax;

    /// <summary>Marks the target of skills.</summary>
    public FieldObject objMissile;
}
