using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells which enemy a collision sphere belongs to.</summary>
public sealed class EnemyCollider : Component
{
    [NotCopied]
    public ShipModel? shipModel;
}
