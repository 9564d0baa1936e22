/*
 * Flies enemies along paths and watches act, act_index and position while the world is stepped.
 * AddPath turns a text of points into a path, whose number goes into move_index when the enemy is
 * brought. Tests wait for BATTLE before they measure, since the path is followed in that act, and
 * OUTTRO comes after it. Tests of the picture rate fly the same path at 60 and at another rate,
 * hide the enemy after each flight, and compare seconds rather than steps.
 */
using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.Enemy.ACT;

namespace Vimra.Game.Tests;

/// <summary>Ways of enemies along the points of their paths.</summary>
public sealed class EnemyFlightTests : EnemyRig
{
    [Fact]
    public void An_enemy_stops_where_its_path_says_so()
    {
        // Commas part the points and bars part the options of a point. The T of 2 makes the enemy
        // stop at the first point for a while.
        int path = AddPath("P:0_0_-60|T:2,P:0_0_-120");
        var enemy = Bring(RowOf("Mite"), new() { move_index = path });
        // The index is that of the point to fly to next, so it turns to 1 when the first point,
        // index 0, is reached.
        Until(() => enemy.actType == BATTLE && enemy.act_index == 1, "It never reaches the first point.");
        // Gives the enemy time to come to rest. These 60 steps and the 45 that follow must both
        // fit into the stop.
        Step(60);
        var place = enemy.tran.Position;
        Step(45);
        Assert.True(Vector3.Distance(place, enemy.tran.Position) < 0.1f, "It doesn't stop.");
        Until(() => enemy.actType == OUTTRO, "It never goes on.");
    }

    /// <summary>An enemy that sets off is slow, and must not be taken for one that circles about the next point.</summary>
    [Fact]
    public void After_a_short_stop_an_enemy_flies_to_the_next_point()
    {
        int path = AddPath("P:0_0_-30|T:0.5,P:0_0_-130|SK:8801,P:0_0_-300");
        var enemy = Bring(RowOf("Mite"), new() { move_index = path });
        Until(() => enemy.actType == BATTLE && enemy.act_index == 1, "It never reaches the first point.");
        var stop = enemy.tran.Position;
        Until(() => enemy.act_index == 2, "It never goes on.");
        // The points lie at Z -30 and -130, so about 100 must have been flown. Far less would mean
        // that the second point was ticked off too early.
        Assert.Equal(100, Vector3.Distance(stop, enemy.tran.Position), 10f);
    }

    /// <summary>Enemies circle for a while about a point that is near to the one before.</summary>
    [Theory]
    [InlineData(75)]
    [InlineData(144)]
    [InlineData(240)]
    public void On_a_quick_screen_an_enemy_flies_as_smoothly_and_circles_as_long(int rate) =>
        Assert.Equal(SecondsOfCircling(60), SecondsOfCircling(rate), 0.05f);

    /// <param name="rate">Pictures a second.</param>
    static float SecondsOfCircling(int rate)
    {
        // The first two points are only 10 apart, too near for a fast enemy to hit the second one
        // straight away.
        int path = AddPath("P:-40_0_0|S:400,P:-30_0_0,P:40_0_0");
        var row = RowOf("Mite");
        row.move_speed = 150;
        var enemy = Bring(row, new() { move_index = path });
        Until(() => enemy.actType == BATTLE, "It doesn't come.");
        int pictures = 0;
        // Index 2 means that the second point has been reached, which ends the circling.
        for (; enemy.act_index < 2; pictures++)
        {
            // The limit grows with the rate, so it is 20 seconds at any rate.
            Assert.True(pictures < 20 * rate, "It circles for ever.");
            var before = enemy.tran.Position;
            World.Step(1f / rate);
            // Each picture must move the enemy. Moving only on some of them would keep the time
            // right but look jerky.
            Assert.NotEqual(before, enemy.tran.Position);
        }
        // Takes the enemy out, so that the flight at the other rate doesn't meet it.
        enemy.Hide(true);
        // The cast comes before the division, which would otherwise drop the fraction: 90 pictures
        // at 60 a second are 1.5 seconds.
        return (float)pictures / rate;
    }

    // Paths of the game on which an enemy draws walls
    const int DrawsGates = 502;
    const int DrawsAllKindsOfWalls = 507;
    const int DrawsDoors = 508;

    /// <summary>Players get through a wall if the enemy that draws it does so where and when its path was made for.</summary>
    [Theory]
    [InlineData(DrawsGates, 75)]
    [InlineData(DrawsGates, 144)]
    [InlineData(DrawsGates, 240)]
    [InlineData(DrawsAllKindsOfWalls, 144)]
    [InlineData(DrawsDoors, 144)]
    public void On_a_quick_screen_an_enemy_draws_the_same_walls(int path, int rate)
    {
        var usual = WallsOf(path, 60);
        var quick = WallsOf(path, rate);
        // Zip stops at the end of the shorter list, so a missing wall would go unseen without this
        // check.
        Assert.Equal(usual.Count, quick.Count);
        foreach (var (one, other) in usual.Zip(quick))
        {
            Assert.Equal(one.Seconds, other.Seconds, 0.05f);
            Assert.Equal(one.Place.X, other.Place.X, 10f);
        }
    }

    /// <summary>The seconds and the places at which an enemy goes on to the next point of a path.</summary>
    /// <param name="rate">Pictures a second.</param>
    static List<(float Seconds, Vector3 Place)> WallsOf(int path, int rate)
    {
        var row = RowOf("Mite");
        row.move_speed = 150;
        var enemy = Bring(row, new() { move_index = path });
        Until(() => enemy.actType == BATTLE, "It doesn't come.");
        var walls = new List<(float, Vector3)>();
        // The first entry is due when the index reaches 1, that is, at the first point.
        for (int pictures = 0, next = 1; enemy.actType == BATTLE; pictures++)
        {
            Assert.True(pictures < 60 * rate, "It never goes on.");
            World.Step(1f / rate);
            if (enemy.act_index < next)
                continue;
            walls.Add(((float)pictures / rate, enemy.tran.Position));
            // Counting on from the index itself gives one entry for each change, even if a change
            // skips a point.
            next = enemy.act_index + 1;
        }
        enemy.Hide(true);
        return walls;
    }

    /// <summary>None of these has a gun that would turn it to the lead.</summary>
    [Theory]
    [InlineData("Sphinx")]
    [InlineData("Ermine")]
    public void An_enemy_that_draws_back_does_not_show_its_back(string model)
    {
        var enemy = Bring(RowOf(model));
        Until(() => enemy.actType == BATTLE, "It doesn't come.");
        // A Z of -0.5 lets the body turn up to 60 degrees away from straight ahead. Each frame is
        // checked, so a short turn is caught too.
        for (int frame = 0; frame < 600; frame++, Step())
            Assert.True(enemy.tranBody.Forward.Z < -0.5f, $"It turns round after {frame} frames.");
    }

    [Fact]
    public void An_enemy_that_the_squad_has_passed_leaves_for_good()
    {
        // The long stop holds the enemy at the first point, so it can't reach OUTTRO by finishing
        // its path within the two steps below.
        int path = AddPath("P:0_0_-60|T:9,P:0_0_-300");
        var enemy = Bring(RowOf("Mite"), new() { move_index = path });
        Until(() => enemy.actType == BATTLE, "It doesn't come.");
        enemy.tran.Position = enemy.tran.Position with { Z = 120 };
        Step(2);
        Assert.Equal(OUTTRO, enemy.actType);
        Assert.True(enemy.is_out_hide);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_enemy_that_has_flown_past_escapes_or_comes_back(bool isForGood)
    {
        var row = RowOf("Mite");
        row.is_move_end = isForGood;
        var enemy = Bring(row);
        Until(() => enemy.actType == BATTLE, "It doesn't come.");
        // Sets the act by hand, which spares the test the flight along the whole path.
        enemy.ChangeAction(OUTTRO);
        Until(() => enemy.actType != OUTTRO, "It never leaves.");
        // Only an enemy that leaves for good counts as escaped, once in the total and once under
        // its row id. One that comes back is shown again and leaves both at 0.
        int away = isForGood ? 1 : 0;
        Assert.Equal(!isForGood, enemy.IsShown);
        Assert.Equal(away, Battle.m_BreakAwayTotalCount);
        Assert.Equal(away, Battle.BreakAwayList.GetValueOrDefault($"{row.id}"));
        Assert.Equal(0, Battle.m_DestroyTotalCount);
    }

    [Theory]
    [InlineData(true, 7)]
    [InlineData(false, 0.5)]
    public void Waiting_enemies_come_sooner_when_no_other_is_there(bool isSomebodyThere, double seconds)
    {
        Pass(2);
        double start = Battle.mgrTime.GetTime();
        // The delays are 5 and 7. With another enemy there, the last comes after its full 7; with
        // nobody there, both have come after about 0.5.
        Enemy first = Bring(RowOf("Mite"), new() { enemy_show_delay = 5 }),
            last = Bring(RowOf("Mite"), new() { enemy_show_delay = 7 });
        if (isSomebodyThere)
            Foes.Make(0, 300);
        Until(() => last.actType != WAIT, "It never comes.");
        Assert.NotEqual(WAIT, first.actType);
        Assert.Equal(seconds, Battle.mgrTime.GetTime() - start, 0.1);
    }

    [Fact]
    public void An_enemy_flies_in_a_loop()
    {
        int path = AddPath("P:-40_0_0,P:40_0_-30,P:0_0_-60,P:0_0_-90");
        var enemy = Bring(RowOf("Mite"), new() { move_index = path });
        // The loop must be set before the enemy reaches the end of it, so it is done right after
        // bringing.
        enemy.loop_point_start = 0;
        enemy.loop_point_end = 2;
        var way = new List<int>();
        // Notes an index only when it changes, so the list shows the order of points and not the
        // number of steps spent on each.
        Until(
            () =>
            {
                if (enemy.actType == BATTLE && (way.Count == 0 || way[^1] != enemy.act_index))
                    way.Add(enemy.act_index);
                return way.Count == 7;
            },
            "It doesn't fly round.",
            60
        );
        // After 2 the index goes back to 1 and not to 0, and the point at index 3 is never made
        // for.
        Assert.Equal([0, 1, 2, 1, 2, 1, 2], way);
    }

    [Fact]
    public void In_a_loop_with_a_single_stop_an_enemy_stops_only_once()
    {
        int path = AddPath("P:-40_0_0,P:40_0_-30|T:2,P:0_0_-60,P:0_0_-90");
        var enemy = Bring(RowOf("Mite"), new() { move_index = path });
        enemy.loop_point_start = 0;
        enemy.loop_point_end = 2;
        var stops = new List<double>();
        int rounds = 0,
            before = 0;
        Until(
            () =>
            {
                // Each stop sets a time of its own, so the number of different times is the number
                // of stops.
                if (enemy.time_stop_next > 0 && !stops.Contains(enemy.time_stop_next))
                    stops.Add(enemy.time_stop_next);
                // The index falls only when the loop starts again, so a fall marks a finished
                // round.
                if (enemy.actType == BATTLE && enemy.act_index < before)
                    rounds++;
                before = enemy.act_index;
                return rounds == 3;
            },
            "It doesn't fly round.",
            60
        );
        // Three rounds pass the point with the stop, but only the first may halt there.
        Assert.Single(stops);
    }

    [Fact]
    public void An_enemy_can_wait_at_a_point_for_a_later_wave()
    {
        // A negative T ties the stop to the wave instead of a length of time. The enemy stays
        // while the wave is 1 and goes on at 2.
        int path = AddPath("P:0_0_-30|T:-0.001,P:0_0_-90");
        Battle.mgrWave.cur = 1;
        var enemy = Bring(RowOf("Mite"), new() { move_index = path });
        // Far longer than the flight to the first point, so an index still at 0 means that the
        // enemy is being held.
        Step(600);
        Assert.Equal(BATTLE, enemy.actType);
        Assert.Equal(0, enemy.act_index);
        Assert.True(enemy.stop_wave);
        Battle.mgrWave.cur = 2;
        Until(() => enemy.act_index == 1, "It never goes on.");
    }

    [Theory]
    [InlineData(ACT_TYPE.EnemyCall, Carrier)]
    [InlineData(ACT_TYPE.CarrierEnemyCall, Carrier)]
    [InlineData(ACT_TYPE.EnemyCall, Carrier + 1)] // There is no such carrier.
    public void An_enemy_comes_out_of_its_carrier_unless_that_is_missing(ACT_TYPE act, int mother)
    {
        var ship = BringCarrier();
        // A single node serves as exit and as the only turret, so both ways of coming out start at
        // the same place. It is turned sideways to the ship.
        var turret = new Node("turret", ship.shipModel!.tranModel) { LocalEuler = new Vector3(0, 90, 0) };
        ship.shipModel.tranOut = turret;
        ship.shipModel.tranTurrets = [turret];
        Until(() => ship.actType == BATTLE, "It never comes.");
        // The carrier is named by its negative id in intro_index, not by mohter_index as in other
        // calls.
        var enemy = Bring(
            RowOf("Mite"),
            new()
            {
                act_type = act,
                intro_index = -mother,
                weapon_index = 1,
            }
        );
        Until(() => enemy.objBody.IsShown, "Nobody sees it.", 60);
        // Measured when the body first shows: near the ship if the carrier exists, and at least
        // 100 away if the id matches none.
        Assert.Equal(mother == Carrier, Vector3.Distance(enemy.tran.Position, ship.tran.Position) < 100);
        // A missing carrier changes only the place of arrival; the enemy must still get into the
        // fight.
        Until(() => enemy.actType == BATTLE, "It never gets there.", 60);
    }
}
