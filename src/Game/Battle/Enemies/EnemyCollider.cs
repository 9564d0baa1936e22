using Vimra.Engine;

namespace Vimra.Game;

/// <summary>On the ball of an enemy that can be hit: tells whose it is.</summary>
public sealed class EnemyCollider : Component
{
    [Fresh]
    public ShipModel? shipModel;
}
