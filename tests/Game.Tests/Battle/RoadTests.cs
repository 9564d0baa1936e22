/*
 * Builds small places in code and flies through them to check roads with turns, tiles that follow
 * each other, guns on the ground, landmarks and scenery. Place swaps the battle's background for a
 * new one, lets a callback fill it, and then runs Init; Road and SetTiles supply the usual
 * fillings. The constructor opens a battle, so Battle and its managers exist before a place is
 * built, and tests call Begin themselves where the battle must have started. After that they step
 * the world or wait with Until, whose message names what went wrong.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Places that move around the ship: roads with turns, and grounds of tiles.</summary>
public sealed class RoadTests : BattleRig
{
    /// <summary>
    /// The test framework makes a new instance for each test and each row of a theory, so this runs
    /// before every one of them.
    /// </summary>
    public RoadTests() => Open();

    /// <summary>Replaces the place of the battle by one of the test's own.</summary>
    static BackgroundSpace Place(Action<BackgroundSpace> build)
    {
        // The old place is destroyed first, so that its nodes don't move or bring enemies beside
        // the new one.
        World.Destroy(Battle.mgrStage.bgSpace!.Node);
        var map = new Node("Place").Add<BackgroundSpace>();
        map.obj = map.tran = map.Node;
        map.tranGround = new Node("ground", map);
        // The callback runs before Init, so tiles, road and guns are already in the tree when Init
        // looks at the place.
        build(map);
        Battle.mgrStage.bgSpace = map;
        Battle.mgrStage.flow_speed = 300;
        map.Init();
        return map;
    }

    // The tiles that lie from behind the squad into the distance at once.
    const int TilesInSight = 11;

    /// <summary>Gives a place these kinds of tiles, each 400 metres long.</summary>
    static void SetTiles(BackgroundSpace map, params string[] names)
    {
        // The kinds of tiles are children of their own node under the ground, and their names
        // matter: they decide which tile may follow which.
        map.tranTile = new Node("tiles", map.tranGround);
        map.objTile = [.. names.Select(it => new Node(it, map.tranTile))];
        map.TILE_DEPTH = 400;
        map.LOOP_START = -100;
        map.LOOP_EDIT = 400;
    }

    /// <summary>A place with a road of these points. Each is given with what is special about it.</summary>
    static BackgroundSpace Road(params (Vector3 Place, Action<FieldMapMove> Set)[] points) =>
        Place(map =>
        {
            map.mapType = BackgroundSpace.MAP_TYPE.LEVEL;
            map.tranRotGround = new Node("world", map.tranGround);
            var road = new Node("road", map.tranRotGround).Add<FieldMapMoves>();
            road.obj = road.tran = road.Node;
            // The order of the arguments is the order of the points along the road. A point is
            // placed before its callback runs, so the callback can rely on the position and on its
            // parents.
            foreach (var (place, set) in points)
            {
                var point = new Node("point", road).Add<FieldMapMove>();
                point.obj = point.tran = point.Node;
                point.tran.LocalPosition = place;
                set(point);
            }
            map.MAP_MOVES = road;
        });

    /// <summary>
    /// The two numbers are lengths of frames that take turns. In the last row a frame of 50
    /// milliseconds is followed by one of about 4, so a ship that overshoots a point in a long step
    /// must still find its way on.
    /// </summary>
    [Theory]
    [InlineData(1 / 60f, 1 / 60f)]
    [InlineData(1 / 20f, 1 / 20f)]
    [InlineData(1 / 20f, 1 / 240f)]
    public void A_road_is_flown_to_its_end_however_uneven_the_frames(float odd, float even)
    {
        // Besides a plain stretch, the road has a point with a speed of its own, one with a locked
        // rotation, and a last one that ends the game, so each kind is passed at these frame
        // lengths.
        var map = Road(
            (default, static _ => { }),
            (new(0, 0, 300), static _ => { }),
            (new(250, 40, 500), static it => it.SPEED_RATE = 200),
            (new(250, 40, 900), static it => it.ROTATION_TYPE = FieldMapMove.ROT_SPPED_TYPE.LOCK),
            (new(0, 0, 1000), static it => it.IS_END_GAME = true)
        );
        // The 4000 frames are only a limit against an endless loop. They make about 67 seconds in
        // the first row, 200 in the second and 108 in the third.
        for (int frame = 0; frame < 4000 && !Battle.mgrWave.m_ClearAndFail; frame++)
            World.Step(frame % 2 == 0 ? odd : even);
        Assert.True(Battle.mgrWave.m_ClearAndFail, $"The ship hangs on the way to point {map.currentMove}.");
    }

    [Fact]
    public void Guns_beside_a_road_can_be_shot()
    {
        // The field is cleared before the road is built, so the only enemy that the place lists is
        // its own gun.
        Begin();
        ClearField();
        int kind = PLAY_DATA.ins.groupEnemy.Keys.First();
        // From a point, the parent is the road and the parent of that is the turning ground. The
        // gun hangs there, with the id of its kind as its name, 600 units ahead.
        var map = Road(
            // On the ground, as the points themselves are hidden.
            (
                default,
                it => new Node($"{kind}", it.tran.Parent!.Parent) { LocalPosition = new(0, 0, 600) }.Add<ShipModel>()
            ),
            (new(0, 0, 9000), static _ => { })
        );
        Step(2);
        var gun = Assert.Single(map.listEnemy);
        // Health and shield are added up, so a hit is noticed whichever of the two it lowers.
        float before = gun.data.hp + gun.data.shield;
        Fire(TestSkills.Bolt(), gun);
        Until(() => gun.data.hp + gun.data.shield < before, "The shot flies through it.", 2);
    }

    [Fact]
    public void Where_a_road_halts_the_script_goes_on_to_its_end()
    {
        // The second point ends the movement, while the third, at index 2, calls wave 2. The
        // script has to go on from there although the ship gets no further along the road.
        var map = Road(
            (default, static _ => { }),
            (new(0, 0, 300), static it => it.IS_END_MOVE = true),
            (new(0, 0, 900), static it => it.CALL_WAVE_INDEX = 2)
        );
        var waves = Battle.mgrWave;
        var seen = new List<int>();
        Until(
            () =>
            {
                // Only changes are noted, so a wave that lasts many frames is listed once. The -1
                // answers for the empty list at the start.
                if (seen.LastOrDefault(-1) != waves.GetCurIndex())
                    seen.Add(waves.GetCurIndex());
                // The loop goes over a copy, because a hit can take an enemy off the list while it
                // runs.
                foreach (var it in Battle.mgrEnemy.list.ToArray())
                    if (it.IsShown && it.IsOnField)
                        Hit(it, it.data.hpmax);
                return waves.m_GameResult == WaveManager.GameResult.Succese;
            },
            "The flight has no end.",
            300
        );
        // The road has called wave 2, and all others have followed.
        int last = PLAY_DATA.ins.stage!.wave.Where(static it => it.wave_index >= 0).Max(static it => it.wave_index);
        // Waves from 2 to the last must come one after the other, with none left out or repeated.
        // If the last is 5, Range(2, 4) gives 2, 3, 4 and 5.
        Assert.Equal(Enumerable.Range(2, last - 1), seen.Where(it => it >= 2 && it <= last));
        Assert.Equal(2, map.currentMove);
    }

    /// <param name="place">
    /// One without a road of its own, one whose road calls the wave that has led there, or one that calls a wave after the last.
    /// </param>
    [Theory]
    [InlineData(Places.Bridge)]
    [InlineData(Places.Clock)]
    [InlineData(Places.Convoy)]
    public void A_script_that_leads_to_a_road_has_an_end(int place)
    {
        // The script changes the place and then brings one enemy, so there is still something to
        // come after the change. It is written before Begin, which starts the battle with it.
        Script($"MapChange,,{place},0", OneEnemy);
        Begin();
        // A defeat would never give the awaited result, so the ships are kept alive while the
        // script runs.
        MakeShipsSurvive();
        Until(static () => Battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese, "It has none.", 300);
    }

    [Fact]
    public void Enemies_leave_while_a_road_locks_the_controls()
    {
        Begin();
        var map = Road(
            (default, static _ => { }),
            (new(0, 0, 300), static _ => { }),
            (new(0, 0, 900), static it => it.IS_CONTROL_LOCK = true),
            (new(0, 0, 9000), static _ => { })
        );
        // One enemy is close at 400 and the other far ahead at 3000. When the controls lock, the
        // near one has to leave, while the far one is of the type of guns that belong to the road
        // and stays in battle.
        var foe = Foes.Make(0, 400);
        var gun = Foes.Make(0, 3000);
        gun.show_data!.act_type = ACT_TYPE.Vorlance;
        Until(() => map.IS_CONTROL_LOCK, "The controls stay free.");
        Assert.Equal(Enemy.ACT.OUTTRO, foe.actType);
        // The ships have yet to come to the gun.
        Assert.Equal(Enemy.ACT.BATTLE, gun.actType);
        Until(() => !map.IS_CONTROL_LOCK, "The controls don't come back.");
    }

    [Fact]
    public void A_road_does_not_turn_while_the_battle_is_paused()
    {
        // The road bends here: from the second point to the third it goes 400 aside on 400 ahead,
        // half a right angle.
        var map = Road(
            (default, static _ => { }),
            (new(0, 0, 100), static _ => { }),
            (new(400, 0, 500), static _ => { }),
            (new(400, 0, 900), static _ => { })
        );
        Until(() => map.currentMove == 2, "The ship doesn't pass a point.");
        // Five steps after the point the turn is under way, so a ground that went on turning in
        // the pause would show it.
        Step(5);
        var before = map.tranRotGround!.Forward;
        Battle.HoldStill();
        // The 120 steps pass while the battle is held, and two follow after it goes on. Those two
        // may turn the ground a little, which is what the tolerance of 0.1 is for.
        Step(120);
        Battle.GoOn();
        Step(2);
        Assert.InRange(Vector3.Distance(before, map.tranRotGround.Forward), 0, 0.1f);
    }

    [Fact]
    public void Scenery_stands_still_while_the_battle_is_paused()
    {
        Begin();
        // The nodes are kept in an array, so the same rows are compared before and after, in the
        // same order.
        var rows = Battle.mgrStage.bgSpace!.m_ListAnis.Select(static it => it.Node).ToArray();
        Vector3[] Places() => [.. rows.Select(static it => it.LocalPosition)];
        Battle.HoldStill();
        // Taken after HoldStill, so movement up to the pause doesn't count.
        var before = Places();
        Step(30);
        Assert.Equal(before, Places());
        Battle.GoOn();
        Step(2);
        Assert.NotEqual(before, Places());
    }

    [Fact]
    public void Scenery_slows_down_with_the_time_of_the_field()
    {
        Begin();
        var map = Battle.mgrStage.bgSpace!;
        Node[] passing = [.. map.m_ListAnis.Select(static it => it.Node), Battle.mgrStage.speedEffect];
        // The speed effect is always in the array, so a length above 1 proves that the place has
        // scenery of its own. Without this the test could pass with nothing to look at.
        Assert.True(passing.Length > 1);
        Battle.mgrTime.StartSkillTimeScale(0.3f);
        Pass(2);
        // The time step of a node is divided by that of the whole game: at a scale of 0.3, a frame
        // of 10 milliseconds moves the scenery on by 3.
        Assert.All(passing, static it => Assert.Equal(0.3f, it.Clock.Delta / Time.Delta, 0.01f));
        Battle.mgrTime.EndSkillTimeScale();
        Pass(2);
        Assert.All(passing, static it => Assert.Equal(1, it.Clock.Delta / Time.Delta, 0.01f));
    }

    [Fact]
    public void Tiles_follow_each_other_as_their_names_say()
    {
        var map = Place(static map =>
        {
            SetTiles(map, "A", "B");
            // A and B may not touch, as the last letter of a name must be the first of the next.
            // A, AB, B is a valid row; A, B is not.
            map.objTileMiddle = [new Node("AB", map.tranTile), new Node("BA", map.tranTile)];
        });
        Step(2);
        Assert.Equal(TilesInSight, map.showTileName.Length);
        // Each call of SetTileNext moves the row on by one tile. Thirty of them are more than the
        // eleven in sight, so the tiles from the start have long been replaced at the end.
        for (int jump = 0; jump < 30; jump++)
        {
            // Between two kinds of tiles there is always one that leads from the first to the second.
            for (int i = 1; i < map.showTileName.Length; i++)
                Assert.Equal(map.showTileName[i - 1][^1], map.showTileName[i][0]);
            Assert.All(map.objShowTile.Zip(map.showTileName), static it => Assert.Equal(it.Second, it.First!.Name));
            map.SetTileNext();
        }
    }

    [Fact]
    public void A_landmark_stands_on_the_tile_that_brings_it()
    {
        Begin();
        var map = Place(static map =>
        {
            SetTiles(map, "A");
            // The node that holds the marks is named like the tile, which ties them to it. Their
            // positions are measured from that tile.
            var marks = new Node("A", map);
            map.tranLandMarkPosition = [new Node("mark", marks) { LocalPosition = new(30, 5, 50) }];
        });
        var lands = Battle.mgrLand;
        Step(2);
        lands.CheckLandMarkCreate();
        Until(() => lands.m_ShowLand is not null, "None comes.");
        // A landmark comes with the farthest tile, the last of the row. Its place on that tile is
        // turned into one in the world, and 20 units are allowed for the movement of the ground.
        var wanted = map.objShowTile[^1]!.ToWorld(new(30, 5, 50));
        Assert.InRange(Vector3.Distance(wanted, lands.m_ShowLand!.tran.Position), 0, 20);
    }

    [Fact]
    public void An_epic_road_has_its_guns_from_the_first_wave_on()
    {
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        int kind = PLAY_DATA.ins.groupEnemy.Keys.First();
        // The gun is added to the first wave of the chosen stage before the battle is opened
        // again, so it is there when the wave is read.
        PLAY_DATA
            .ins.stage!.wave[0]
            .enemys.Add(
                new()
                {
                    act_type = ACT_TYPE.Vorlance,
                    enemy_index = kind,
                    enemy_dir_x = 40,
                    enemy_dir_z = 700,
                }
            );
        // The constructor has already opened a battle with the stage chosen before, so it takes a
        // second Open for the epic stage to count.
        Open();
        var road = Battle.mgrBoss.stage.tranRotGround;
        var gun = Battle.mgrEnemy.list.Find(static it => it.show_data is { act_type: ACT_TYPE.Vorlance });
        Assert.True(gun?.IsShown);
        // The gun has to be a child of the turning ground, or it would stay behind when the road
        // turns.
        Assert.Equal(road, gun?.tran.Parent);
    }

    [Fact]
    public void A_shot_that_has_missed_does_not_turn_back()
    {
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        var straight = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it.point == StraightOn);
        var foe = Foes.Make(60, 400);
        var shot = FireBack(foe, new() { data = straight })!;
        // Starts at the largest number, so the first position becomes the nearest one.
        float nearest = float.MaxValue;
        Until(
            () =>
            {
                nearest = MathF.Min(nearest, shot.tran.Position.Z);
                // The shot flies towards smaller Z and may never be more than 1 behind its nearest
                // point. If it has been at 120, then 120.5 still passes and 125 fails, because it
                // would have turned back.
                Assert.InRange(shot.tran.Position.Z, nearest - 1, nearest + 1);
                return !shot.IsShown;
            },
            "It flies on.",
            60
        );
        // The shot must also have passed the lead; one that vanished before it would prove nothing
        // about turning back.
        Assert.True(nearest < Lead.tran.Position.Z);
    }

    // A path that leads past the ships.
    const int StraightOn = 301;

    [Fact]
    public void Guns_on_the_ground_come_with_its_tiles_and_go_with_the_place()
    {
        // The battle is held and the enemies already there are hidden, so that only guns of the
        // new place are counted.
        Battle.is_play = false;
        foreach (var it in Battle.mgrEnemy.list)
            it.Hide(false);
        Step(2);
        int kind = PLAY_DATA.ins.groupEnemy.Keys.First();
        var map = Place(map =>
        {
            SetTiles(map, "A");
            // Two guns on each tile
            foreach (float x in (float[])[-50, 50])
                new Node($"{kind}", map)
                {
                    // The left gun is mirrored with a scale of -1 in Y. The check below demands
                    // that its collider still has a positive scale.
                    LocalPosition = new(x, -20, 1000),
                    LocalScale = new(1, x < 0 ? -1 : 1, 1),
                }.Add<ShipModel>();
        });
        Step(2);
        // Two guns on each of the eleven tiles make 22. One more tile brings two more, so the list
        // then holds 24.
        Assert.Equal(2 * TilesInSight, map.listEnemy.Count(static it => it.IsShown));
        Assert.All(map.listEnemy, static it => Assert.True(it.shipModel!.GetColTran().Scale.Y > 0));
        // Those of another tile
        map.CreateEnemy(-1);
        Assert.Equal(2 * (TilesInSight + 1), map.listEnemy.Count);
        // The guns are deleted and the place is changed before play goes on; 60 steps later no
        // enemy may be both shown and in battle.
        map.DeleteEnemy();
        Battle.mgrStage.ChangeMap(Places.Saltglass);
        Battle.is_play = true;
        Step(60);
        Assert.DoesNotContain(Battle.mgrEnemy.list, static it => it.IsShown && it.actType == Enemy.ACT.BATTLE);
    }
}
