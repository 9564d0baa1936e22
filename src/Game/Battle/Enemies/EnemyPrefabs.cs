using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The models that the stage editor offers.</summary>
public sealed class EnemyPrefabs : Component
{
    public Node obj;
    public List<ShipModel> ships = [];
    public Enemy prefab;

    public void Init() => ships.Clear();
}
