using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Where shots start, and where they fly.</summary>
public sealed class ShotAimTests : ShotTest
{
    /// <summary>The target flies to the side. Its slower clock doesn't slow the shot.</summary>
    [Theory]
    [InlineData(1, 20)]
    [InlineData(0, 0)]
    public void A_shot_goes_where_its_target_will_be(float timeScale, float ahead)
    {
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.AIM_AUTO_IS] = 1;
        var foe = Foes.Make(0, 200);
        foe.tran.LookAt(foe.tran.Position + Vector3.UnitX);
        foe.data.move_speed = 100;
        foe.data.add_move_speed = 0;
        foe.StartTimeScale(timeScale);
        foe.m_CustomTime!.StopTimeScale(timeScale);
        var shot = Fire(Shot(Gun), foe)!;
        float aside = shot.tran.Forward.X / shot.tran.Forward.Z * 200;
        Assert.Equal(ahead, aside - foe.GetTargetPos().X, 2f);
    }

    [Fact]
    public void A_shot_meets_a_quick_target_that_comes_nearer()
    {
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.AIM_AUTO_IS] = 1;
        var foe = Foes.Make(0, 200);
        foe.tran.LookAt(foe.tran.Position + new Vector3(1, 0, -1));
        foe.data.move_speed = 500;
        foe.data.add_move_speed = 0;
        var shot = Fire(Shot(Gun), foe)!;
        var (from, to) = (shot.tran.Position, foe.GetTargetPos());
        float nearest = Enumerable
            .Range(0, 300)
            .Min(ms =>
                Vector3.Distance(
                    from + shot.tran.Forward * (shot.speed * ms / 1000),
                    to + foe.tran.Forward * (500f * ms / 1000)
                )
            );
        Assert.InRange(nearest, 0, 6);
    }

    /// <summary>Guns fire at the first target of the crosshair, and the other weapons at the second one.</summary>
    /// <param name="side">-1 for the left one of the two targets, 1 for the right one.</param>
    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    public void Each_weapon_fires_at_the_target_that_is_chosen_for_it(byte weapon, int side)
    {
        var aim = Battle.mgrUI.aim;
        aim.targetEnemy = Foes.Make(-60, 300);
        aim.targetEnemy2 = Foes.Make(60, 300);
        var shot = new SHOT_DATA { data = PLAY_DATA.ins.dataSkill.dic[Gun], skillindex = weapon };
        var bullet = Fire(shot)!;
        Assert.Equal(side, MathF.Sign(bullet.tran.Forward.X));
    }

    /// <summary>The enemy is at X 60 and faces X 100. The cases give the X at which its shot passes the lead at 0.</summary>
    [Theory]
    [InlineData(Aims.Ahead, 100)]
    [InlineData(Aims.AtTarget, 0)]
    [InlineData(Aims.AtHeight, 60)]
    public void Enemies_aim_as_their_kind_does(int aim, float x)
    {
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.IS_ENEMY_RANDOM_TARGET] = 0;
        var foe = Foes.Make(60, 500);
        foe.tran.LookAt(new Vector3(100, 0, 0));
        var shot = FireBack(foe, Shot(Gun), aim: aim)!;
        var way = shot.tran.Forward;
        Assert.True(way.Z < 0);
        Assert.Equal(x, 60 - way.X / way.Z * 500, 1f);
    }

    [Fact]
    public void A_beam_turns_after_its_target_and_strikes_in_intervals_with_a_light_on_its_hull()
    {
        var foe = Foes.Make(0, 400, "Burr");
        Battle.mgrUI.aim.targetEnemy = foe;
        const int Beam = 990003;
        AddSkill(Beam, "ChangeBeam", speed: 0);
        var beam = Bullets.GetBullet(BulletManager.ChargeBeam)!;
        beam.ShowBeam(Lead, Lead.tran, Lead.tran.Position, Vector3.UnitZ, Shot(Beam), beam.GetTime() + 1, 0.25f, true);
        List<float> hulls = [];
        float light = 0;
        for (int frame = 0; beam.IsShown; frame++)
        {
            Assert.True(frame < 120, "The beam doesn't end.");
            Step();
            if (beam.objDot!.IsShown)
                light = beam.objDot.Position.Z;
            if (hulls.Count == 0 || hulls[^1] != foe.data.hp)
                hulls.Add(foe.data.hp);
        }
        Assert.InRange(hulls.Count, 4, 5);
        Assert.InRange(light, 300, foe.GetTargetPos().Z - 5);
    }

    // The places of a ship's first gun, launcher and turret here, by which their shots are told apart.
    const int FirstGun = 0;
    const int FirstLauncher = 10;
    const int FirstTurret = 20;

    /// <param name="first">The first of the four muzzles that fire.</param>
    /// <param name="shots">The number of shots after which each of them has fired once.</param>
    [Theory]
    [InlineData(1, FirstGun, 1)]
    [InlineData(2, FirstGun, 4)]
    [InlineData(7, FirstGun, 2)]
    [InlineData(3, FirstLauncher, 1)]
    [InlineData(4, FirstLauncher, 4)]
    [InlineData(5, FirstTurret, 1)]
    [InlineData(6, FirstTurret, 4)]
    public void Muzzles_fire_together_or_in_turn(int pattern, int first, int shots)
    {
        var model = Lead.shipModel!;
        model.tranBullet = Muzzles(FirstGun);
        model.tranMissile = Muzzles(FirstLauncher);
        model.tranTurrets = Muzzles(FirstTurret);
        var row = AddSkill(Gun, "beam", SpeedOfGun);
        row.type = pattern;
        var shot = new SHOT_DATA { data = row, skillindex = 1 };
        for (int i = 0; i < shots; i++)
            Bullets.Shot(Lead, Lead.data, shot, null, null, -1);
        Assert.Equal(
            [first, first + 1, first + 2, first + 3],
            ShotsInSight.Select(static it => (int)MathF.Round(it.vecStart.X)).Order()
        );

        static Node[] Muzzles(int from) =>
            [
                .. Enumerable
                    .Range(from, 4)
                    .Select(static x => new Node("muzzle", Lead.tran) { Position = new Vector3(x, 0, 0) }),
            ];
    }
}
