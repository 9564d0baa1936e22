using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Places of the campaign that are flown through near the ground: their grounds, walls and guns.</summary>
public sealed class GroundTests : BattleRig
{
    static BackgroundSpace Place => Battle.mgrStage.bgSpace!;

    [Theory]
    [InlineData(111009)]
    [InlineData(121008)]
    public void A_ship_at_the_edge_of_its_area_touches_no_wall(int stage)
    {
        SampleBattle.Choose(stage, true);
        Begin();
        Step(2);
        Assert.Equal(BackgroundSpace.MAP_TYPE.WALL, Place.mapType);
        float edge = Battle.mgrCon.MOVE_MAX;
        Assert.InRange(edge, 40, 60);
        // The walls are built of copies, and stand where the corridor ends.
        Assert.True(edge + Lead.widthCol < Place.SIDE_WIDTH_HALF, $"Ships go {edge} m to the side.");
    }

    [Theory]
    [InlineData(111009)]
    [InlineData(211008)]
    public void Guns_come_with_the_ground_and_sink_into_it_before_they_are_gone(int stage)
    {
        SampleBattle.Choose(stage, true);
        Begin();
        Enemy? gun = null;
        Until(
            () => (gun = Place.listEnemy.Find(static it => it.obj.IsActive && it.tran.Position.Z > 700)) != null,
            "None."
        );
        Assert.False(gun!.data_enemy!.is_wave_check, "The wave would wait for what always comes anew.");
        gun.data.hp = 1e9f;
        var (before, last) = (gun.tran.Position, gun.tran.Position);
        while (gun.obj.IsActive && gun.tran.Position.Z <= before.Z)
        {
            last = gun.tran.Position;
            Step();
        }
        Assert.InRange(last.Z, 490, 520);
        Assert.InRange(before.Y - last.Y, 30, 80);
    }

    [Theory]
    [InlineData(111009)]
    [InlineData(113009)]
    [InlineData(222006)]
    public void Guns_of_a_place_have_the_level_of_the_other_enemies(int stage)
    {
        SampleBattle.Choose(stage, true);
        Begin();
        Until(static () => Place.listEnemy.Count > 0, "No gun comes.");
        var others = Battle.mgrEnemy.list.Where(static it => it.IsShown && !Place.listEnemy.Contains(it));
        Assert.Contains(others, static it => it.data_enemy!.Level == Place.listEnemy[0].data_enemy!.Level);
    }

    [Fact]
    public void A_change_of_light_does_not_stop_a_ship_from_growing()
    {
        Begin();
        var (kind, own) = (Place.mapType, Lead.tranBody.LocalScale.X);
        Lead.SetShowSize(0.5f);
        Place.mapType = BackgroundSpace.MAP_TYPE.LEVEL;
        Place.BASE_SHADER_COLOR = Color.Black;
        Lead.UpdateCollisionShaderChange();
        Place.mapType = kind;
        Assert.Equal(Color.Black, Lead.CurShaderColor);
        Pass(1);
        Assert.Equal((false, 1), (own == 1, Lead.tranBody.LocalScale.X));
    }

    [Theory]
    [InlineData(121006)]
    [InlineData(121008)]
    [InlineData(111009)]
    public void No_enemy_flies_through_a_wall(int stage)
    {
        SampleBattle.Choose(stage, true);
        Begin();
        const float top = 60;
        for (int frame = 0; frame < 60 * 60; frame++)
        {
            Step();
            foreach (var it in Battle.mgrEnemy.list)
                if (it.IsShown && it.tran.Position is { Y: < top, Z: > 0 and < 700 } place)
                    Assert.True(
                        MathF.Abs(place.X) < Place.SIDE_WIDTH_HALF,
                        $"{it.data_enemy!.name} on path {it.data_enemy.move_index} is at {place}."
                    );
        }
    }

    [Fact]
    public void The_light_of_embers_comes_and_goes()
    {
        SampleBattle.Choose(111003, true);
        Begin();
        var light = Place.Node.GetAllBelow<SceneLight>().First();
        var (sky, ground, haze) = (light.Sky, light.Ground, light.Haze);
        Until(() => light.Ground.X > 2 * ground.X, "They stay dark.");
        Until(() => light.Ground.X - ground.X < 1e-4f, "They glow for ever.");
        Assert.Equal(0, Vector3.Distance(sky, light.Sky) + Vector4.Distance(haze, light.Haze), 1e-3f);
    }

    [Fact]
    public void Tiles_of_the_ground_lie_below_the_ships_without_gaps()
    {
        SampleBattle.Choose(211008, true);
        Begin();
        Step(2);
        Assert.Equal(BackgroundSpace.MAP_TYPE.TILE, Place.mapType);
        Assert.All(Place.objShowTile.OfType<Node>(), static it => Assert.InRange(it.Position.Y, -120, -50));
        // A jump of the ground leaves no gap before the ships.
        Battle.mgrStage.flow_speed = 600;
        for (int i = 0; i < 300; i++)
        {
            Step();
            var places = Place.objShowTile.OfType<Node>().Select(static it => it.Position.Z).ToArray();
            Assert.InRange(places.Min(), -720, 100);
            Assert.True(places.Max() > 1000);
        }
    }
}
