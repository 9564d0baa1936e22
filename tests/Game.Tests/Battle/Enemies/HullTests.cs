using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Enemies are hit and rammed where they are seen.</summary>
public sealed class HullTests : EnemyRig
{
    [Fact]
    public void Enemies_are_met_as_wide_and_as_high_as_they_are_drawn()
    {
        List<string> wrong = [];
        foreach (var row in PLAY_DATA.ins.groupEnemy.Values.DistinctBy(static it => it.model))
        {
            if (row.Type_enemy == Enemy.Item)
                continue;
            var enemy = Foes.Make(0, 300, it => it == row);
            enemy.shipModel!.GetColTran().SetActive(true);
            // Until its wings are open.
            Step(60);
            Compare("wide", Vector3.UnitX, static it => it.X);
            Compare("high", Vector3.UnitY, static it => it.Y);
            enemy.Hide(true);

            // As players see it coming, from one end to the other.
            void Compare(string what, Vector3 aside, Func<Vector3, float> along)
            {
                var model = enemy.shipModel.tranModel;
                Vector3[] drawn = [.. Corners(enemy)];
                var middle = (drawn.Aggregate(Vector3.Min) + drawn.Aggregate(Vector3.Max)) / 2;
                float size = drawn.Max(along) - drawn.Min(along);
                int met = Enumerable
                    .Range(-100, 200)
                    .Count(i => IsMet(model.ToWorld(middle + aside * size * i / 100), model.Forward));
                if (met is < 85 or > 115)
                    wrong.Add($"{row.name}: {met} % as {what} as it is drawn");
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>The corners of all parts, in the space of the model.</summary>
    static IEnumerable<Vector3> Corners(Enemy enemy) =>
        from part in enemy.shipModel!.renderers
        where part.IsShown && part.Mesh != null
        from corner in part.Mesh!.Vertices
        select enemy.shipModel.tranModel.ToLocal(part.Node.ToWorld(corner.Position));

    static bool IsMet(Vector3 place, Vector3 way) =>
        Physics.Ray(place - 500 * way, way, 1000, Battle.mgrBullet.LAYER_COL_ENEMY_CRASH, out _);
}
