using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A large ship with two bodies.</summary>
public sealed class EnemyMotherShip : Enemy
{
    public Node objBody3d;
    public Node objBody2d;
}
