using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Enemies are hit and rammed where they are seen.</summary>
public sealed class HullTests : EnemyRig
{
    /// <summary>The percents by which colliders may differ from what is drawn. They are boxes, and hulls are not.</summary>
    const int Tolerance = 15;

    [Theory]
    [InlineData(Views.BehindShips)]
    [InlineData(Views.FromAbove)]
    public void Enemies_are_met_as_wide_as_they_are_drawn(int view)
    {
        Battle.mgrCam.SetCamera(view, nextval: 0, speed: 0);
        AssertMet(Vector3.UnitX, static it => it.X);
    }

    [Fact]
    public void Enemies_are_met_as_high_as_they_are_drawn() => AssertMet(Vector3.UnitY, static it => it.Y);

    /// <param name="radii">The distance of a ship's side from the middle of the mine, in radii of the mine.</param>
    [Theory]
    [InlineData(Views.BehindShips, 0.9f, true)]
    [InlineData(Views.BehindShips, 1.1f, false)]
    [InlineData(Views.FromAbove, 0.9f, true)]
    [InlineData(Views.FromAbove, 1.1f, false)]
    public void A_mine_is_met_as_a_ball_however_it_turns(int view, float radii, bool isMet)
    {
        Battle.mgrCam.SetCamera(view, nextval: 0, speed: 0);
        var mine = Foes.Make(0, 300, "Mine");
        Step();
        var model = mine.shipModel!.tranModel;
        float radius = Corners(mine).Max(static it => it.Length()) * model.Scale.X;
        const float Ship = 5;
        for (int degrees = 0; degrees < 180; degrees += 15)
        {
            mine.tran.Rotation = Rotations.FromEuler(degrees, 2 * degrees, 3 * degrees);
            var side = model.Position + (radii * radius + Ship) * Vector3.UnitX;
            List<Collider> met = [];
            Physics.InSphere(side, Ship, Battle.mgrEnemy.layer_enemy_crash, met);
            Assert.True(isMet == met.Count > 0, $"Turned by {degrees} degrees");
        }
    }

    /// <param name="height">How much higher than the ship the enemy flies past it.</param>
    [Theory]
    [InlineData("Gong", 0, true)]
    [InlineData("Nettle", -12, false)] // The ship is between two of its thorns.
    public void Ships_ram_what_they_are_seen_to_touch(string model, float height, bool isRammed)
    {
        var enemy = Foes.Make(0, 300, model);
        Pass(1);
        enemy.tranBody.LocalRotation = Quaternion.Identity;
        float aside = enemy.HalfWidth + Lead.widthCol - 1;
        enemy.tran.Position = Lead.tran.Position + new Vector3(aside, height, 0);
        List<Collider> met = [];
        Physics.InSphere(
            Lead.shipModel!.tranColSphere!.Position,
            Lead.widthCol,
            Battle.mgrEnemy.layer_enemy_crash,
            met
        );
        Assert.NotEmpty(met);
        Lead.UpdateCollisionCrash();
        Assert.Equal(isRammed, enemy.data.hp <= 0);
    }

    /// <summary>Compares the size of each model with that of its colliders, as players see it coming.</summary>
    /// <param name="aside">The way along which both are measured.</param>
    /// <param name="along">The part of a place that lies on this way.</param>
    static void AssertMet(Vector3 aside, Func<Vector3, float> along)
    {
        List<string> wrong = [];
        foreach (var row in PLAY_DATA.ins.groupEnemy.Values.DistinctBy(static it => it.model))
        {
            if (row.IsItem)
                continue;
            var enemy = Foes.Make(0, 300, it => it == row);
            enemy.shipModel!.GetColTran().SetActive(true);
            // Until its wings are open.
            Pass(1);
            int met = PercentMet(enemy, aside, along);
            if (Math.Abs(met - 100) > Tolerance)
                wrong.Add($"{row.name} is met on {met} % of its size.");
            enemy.Hide(true);
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>Sends a ray for each percent of a model's size, also at what lies half a size beyond both of its ends.</summary>
    static int PercentMet(Enemy enemy, Vector3 aside, Func<Vector3, float> along)
    {
        var model = enemy.shipModel!.tranModel;
        Vector3[] drawn = [.. Corners(enemy)];
        var middle = (drawn.Aggregate(Vector3.Min) + drawn.Aggregate(Vector3.Max)) / 2;
        float size = drawn.Max(along) - drawn.Min(along);
        return Enumerable
            .Range(-100, 200)
            .Count(percent => IsMet(model.ToWorld(middle + aside * size * percent / 100), model.Forward));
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
