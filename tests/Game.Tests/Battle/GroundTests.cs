/*
 * Flies chosen stages through BattleRig's battle and checks what their surroundings do to ships:
 * walls that leave room, guns that ride on the ground, tiles, and light. Most tests choose a stage
 * with SampleBattle.Choose, call Begin to set the battle up, let frames pass with Step or Until,
 * and then read the live background through Place. The choice has to come before Begin, as the
 * battle is built from it. FarGun serves the tests that need a gun fresh from the distance. One
 * test needs no flight and goes through the map templates instead.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Places of the campaign that are flown through near the ground: their grounds, walls and guns.</summary>
public sealed class GroundTests : BattleRig
{
    /// <summary>
    /// Reads the background anew at each use, so it may be used only once Begin has set up a stage.
    /// </summary>
    static BackgroundSpace Place => Battle.mgrStage.bgSpace!;

    [Theory]
    [InlineData(Stages.InItsLee)]
    [InlineData(Stages.ThirteenWindows)]
    public void A_ship_at_the_edge_of_its_area_touches_no_wall(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        Step(2);
        Assert.Equal(BackgroundSpace.MAP_TYPE.WALL, Place.mapType);
        // MOVE_MAX is the farthest the ship's centre goes to the side and widthCol is added for
        // its body, so the sum must not pass the wall at SIDE_WIDTH_HALF.
        Assert.InRange(Battle.mgrCon.MOVE_MAX + Lead.widthCol, 0, Place.SIDE_WIDTH_HALF);
    }

    [Theory]
    [InlineData(Stages.InItsLee)]
    [InlineData(Stages.ThirteenWindows)]
    public void Between_walls_the_lead_still_has_room_to_dodge(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        Assert.InRange(Battle.mgrCon.MOVE_MAX, 40, 60);
    }

    [Theory]
    [InlineData(Stages.InItsLee)]
    [InlineData(Stages.TheGardener)]
    public void Guns_come_with_the_ground_and_sink_into_it_before_they_are_gone(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        var gun = FarGun();
        // With so much hull the gun can't be shot down, which would also end the wait below and
        // leave a wrong last place.
        gun.data.hp = 1e9f;
        Vector3 first = gun.tran.Position,
            last = first;
        Until(
            () =>
            {
                // A gun that is gone comes anew in the distance.
                if (!gun.obj.IsActive || gun.tran.Position.Z > first.Z)
                    return true;
                // Written only while the gun is active and not beyond its first place, so after
                // the wait it holds the last place before the gun went.
                last = gun.tran.Position;
                return false;
            },
            "It stays."
        );
        // Guns are gone before the squad flies over them.
        Assert.InRange(last.Z, 490, 520);
        // Height lost on the way: a gun that starts at a height of 0 must end between -30 and -80.
        Assert.InRange(first.Y - last.Y, 30, 80);
    }

    [Fact]
    public void No_wave_waits_for_guns_of_the_ground_as_they_always_come_anew()
    {
        SampleBattle.Choose(Stages.InItsLee);
        Begin();
        Assert.False(FarGun().data_enemy!.is_wave_check);
    }

    /// <summary>Flies until a gun has come in the distance.</summary>
    static Enemy FarGun()
    {
        Enemy? gun = null;
        // Find gives null as long as no active gun is farther than 700, so the closure both fills
        // the variable and decides when to stop.
        Until(
            () => (gun = Place.listEnemy.Find(static it => it.obj.IsActive && it.tran.Position.Z > 700)) != null,
            "No gun comes."
        );
        return gun!;
    }

    [Theory]
    [InlineData(Stages.InItsLee)]
    [InlineData(Stages.InItsLee + Stages.Extreme)]
    [InlineData(Stages.TwoMinutesToTwelve + Stages.Hard)]
    public void Guns_of_a_place_have_the_level_of_the_other_enemies(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        // The list can be empty at first, and the check below reads its first entry.
        Until(static () => Place.listEnemy.Count > 0, "No gun comes.");
        // Guns are taken out of the comparison, or a gun would match its own level and the test
        // would prove nothing.
        var others = Battle.mgrEnemy.list.Where(static it => it.IsShown && !Place.listEnemy.Contains(it));
        Assert.Contains(others, static it => it.data_enemy!.Level == Place.listEnemy[0].data_enemy!.Level);
    }

    /// <summary>A ship takes on the light of a place with a road. It comes at a smaller size, and grows meanwhile.</summary>
    [Fact]
    public void A_change_of_light_does_not_stop_a_ship_from_growing()
    {
        Begin();
        // Makes sure that the ship is still growing. At full size the last check would hold
        // without any growth.
        Assert.NotEqual(1, Lead.tranBody.LocalScale.X);
        Lead.SetShowSize(0.5f);
        // The place counts as one with a road only for the one call that changes the light. Its
        // real kind is put back before more frames pass.
        var kind = Place.mapType;
        Place.mapType = BackgroundSpace.MAP_TYPE.LEVEL;
        Place.BASE_SHADER_COLOR = Color.Black;
        Lead.UpdateCollisionShaderChange();
        Place.mapType = kind;
        Assert.Equal(Color.Black, Lead.CurShaderColor);
        Pass(1);
        Assert.Equal(1, Lead.tranBody.LocalScale.X);
    }

    [Theory]
    [InlineData(Stages.SomebodyLeftTheDoorOpen)]
    [InlineData(Stages.ThirteenWindows)]
    [InlineData(Stages.InItsLee)]
    public void No_enemy_flies_through_a_wall(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        const float TopOfWalls = 60;
        for (int frame = 0; frame < 60 * 60; frame++)
        {
            Step();
            // Only enemies lower than the walls and less than 700 ahead are checked: one at a
            // height of 60 or more may pass over a wall. The message names the path, which leads
            // to the row at fault.
            foreach (var it in Battle.mgrEnemy.list)
                if (it.IsShown && it.tran.Position is { Y: < TopOfWalls, Z: > 0 and < 700 } place)
                    Assert.True(
                        MathF.Abs(place.X) < Place.SIDE_WIDTH_HALF,
                        $"{it.data_enemy!.name} on path {it.data_enemy.move_index} is at {place}."
                    );
        }
    }

    [Fact]
    public void The_light_of_embers_comes_and_goes()
    {
        SampleBattle.Choose(Stages.DownTheSteps);
        Begin();
        var light = Place.Node.GetAllBelow<SceneLight>().First();
        // Vectors are values, so these are copies that keep the first light while the scene
        // changes its own.
        var (sky, ground, haze) = (light.Sky, light.Ground, light.Haze);
        // The glow must first more than double the red of the ground. Without this wait the next
        // one would be met at once, by light that never changed.
        Until(() => light.Ground.X > 2 * ground.X, "They stay dark.");
        Until(() => light.Ground.X - ground.X < 1e-4f, "They glow for ever.");
        Assert.Equal(0, Vector3.Distance(sky, light.Sky) + Vector4.Distance(haze, light.Haze), 1e-3f);
    }

    [Fact]
    public void Tiles_of_the_ground_lie_below_the_ships()
    {
        SampleBattle.Choose(Stages.TheGardener);
        Begin();
        Step(2);
        Assert.Equal(BackgroundSpace.MAP_TYPE.TILE, Place.mapType);
        Assert.All(Place.objShowTile.OfType<Node>(), static it => Assert.InRange(it.Position.Y, -120, -50));
    }

    [Fact]
    public void All_open_grounds_have_a_place_to_land_and_nothing_else_has()
    {
        foreach (string map in PLAY_DATA.ins.dataMap.dic.Values.Select(static it => it.Map).Distinct())
            if (Template.Exists($"maps/{map}"))
            {
                var place = Template.Make<BackgroundSpace>($"maps/{map}");
                bool isOpen = place.Kind is BackgroundSpace.MAP_TYPE.GROUND or BackgroundSpace.MAP_TYPE.TILE;
                // Compares two truths, so it fails for an open ground without a place to land as
                // well as for a closed one that has it.
                Assert.True(isOpen == place.IntroGround is not null, map);
            }
    }

    [Fact]
    public void Tiles_reach_from_behind_the_squad_into_the_distance_also_when_they_flow_quickly()
    {
        SampleBattle.Choose(Stages.TheGardener);
        Begin();
        Battle.mgrStage.flow_speed = 600;
        for (int frame = 0; frame < 300; frame++)
        {
            Step();
            // Taken in each frame, so that a gap that lasts for a single frame is found too.
            // Without tiles Min throws, which also fails the test.
            float[] places = [.. Place.objShowTile.OfType<Node>().Select(static it => it.Position.Z)];
            Assert.InRange(places.Min(), -720, 100);
            Assert.InRange(places.Max(), 1000, float.MaxValue);
        }
    }
}
