using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Enemies that belong to the place, such as turrets on its ground.
public partial class BackgroundSpace
{
    public int[] ENEMY_INDEX = [];
    public bool IS_ENEMY_RANDOM;

    /// <summary>Ships that stand where enemies will be, named by the enemies' ids.</summary>
    public Node[] TranEnemys = [];
    public Node? tranCreateParent;

    [Fresh]
    public Vector3[] vecEPos = [];

    [Fresh]
    public Vector3[] vecERot = [];

    [Fresh]
    public Vector3[] vecEScale = [];

    [Fresh]
    public List<Enemy> listEnemy = [];

    [ToBuild]
    public void InitEnemy() { }

    /// <param name="pos">The tile that they stand on; -1 for the farthest, -2 for where they were placed.</param>
    [ToBuild]
    public void CreateEnemy(int pos) { }

    [ToBuild]
    public void DeleteEnemy() { }
}
