using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Who can be aimed at, hit, found.
public partial class EnemyManager
{
    [ToBuild]
    public bool CheckEnemyBase(Enemy? value) => default;

    /// <summary>It can be aimed at and hit.</summary>
    [ToBuild]
    public bool CheckEnemy(Enemy? value) => default;

    public bool CheckEnemy(ref int value) => CheckEnemy(list[value]);

    [ToBuild]
    public bool CheckEnemy(Enemy? enemy, Player player) => default;

    /// <summary>It can be hit.</summary>
    [ToBuild]
    public bool CheckEnemyDamage(Enemy? value) => default;

    public bool CheckEnemyDamage(ref int value) => CheckEnemyDamage(list[value]);

    [ToBuild]
    public bool CheckEnemyVoluntier(Enemy? value) => default;

    public bool CheckEnemyVoluntier(ref int value) => CheckEnemyVoluntier(list[value]);

    [ToBuild]
    public bool CheckEnemyVoluntierDamage(Enemy? value) => default;

    public bool CheckEnemyVoluntierDamage(ref int value) => CheckEnemyVoluntierDamage(list[value]);

    [ToBuild]
    public bool CheckPositionEnemy(int idx, float min_z, Player player) => default;

    [ToBuild]
    public Enemy? GetTargetEnemy(int valueGrade) => default;

    [ToBuild]
    public Enemy? GetTargetEnemy(Player player, Enemy? target) => default;

    [ToBuild]
    public Enemy? GetTargetEnemy(float valueX, float valueZ) => default;

    [ToBuild]
    public bool CheckTargetEnemy(Enemy? valueE, float valueX, float valueZ) => default;

    /// <summary>The lead ship's guns reach that far to the side.</summary>
    [ToBuild]
    public bool CheckEnemyEdge(Enemy value) => default;

    // By the id of their row.
    [ToBuild]
    public Enemy? GetBattleEnemyIndex(int value) => default;

    [ToBuild]
    public Enemy? GetBattleEnemyIndexs(int value, ref int count) => default;

    [ToBuild]
    public Enemy? GetBattleEnemyMotherIndex(int value) => default;

    [ToBuild]
    public Enemy? GetActiveEnemy(int id) => default;

    [ToBuild]
    public Enemy? GetActiveCheckEnemy(int id) => default;

    /// <summary>Those that a skill can catch around a point, the nearest first; null for nobody.</summary>
    [ToBuild]
    public List<Enemy>? GetFieldSelList(Vector3 pos, float len, string noneSelectkey) => default;

    [ToBuild]
    public List<Enemy>? GetFieldSelFrontList(Vector3 pos, float len, Node t, float fornt, string noneSelectkey) =>
        default;
}
