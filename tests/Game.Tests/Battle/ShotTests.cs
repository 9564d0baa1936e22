using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Shots in a battle that stands still: nothing else moves or fires.</summary>
public sealed class ShotTests : BattleRig
{
    const int Gun = 990001,
        Missile = 990002,
        Beam = 990003,
        Linked = 990004;

    public ShotTests()
    {
        Open();
        Battle.is_play = false;
        Lead.tran.Position = Vector3.Zero;
        Lead.is_intro = false;
        AddSkill(Gun, "beam", speed: 1000);
        AddSkill(Missile, "missile", speed: 600).dis_follow = 20;
        AddSkill(Beam, "ChangeBeam", speed: 0);
        AddSkill(Linked, "beam", speed: 1000);
    }

    static BulletManager Bullets => Battle.mgrBullet;

    static SKILL_DATA AddSkill(int id, string model, float speed) =>
        PLAY_DATA.ins.dataSkill.dic[id] = new SKILL_DATA
        {
            id = id,
            model = model,
            speed = speed,
            delay = 1,
            rate_power = 1,
            type = 2,
        };

    static SHOT_DATA Shot(int skill) => new() { data = PLAY_DATA.ins.dataSkill.dic[skill] };

    static Bullet FireAt(FieldShip target, int skill)
    {
        var bullet = Fire(Shot(skill))!;
        bullet.tran.LookAt(target.GetTargetPos());
        return bullet;
    }

    static Bullet FireBack(Enemy from, int skill) => FireBack(from, Shot(skill))!;

    static void Fly(Func<bool> isOver, string failure, float seconds) =>
        Until(
            () =>
            {
                Battle.is_play = false;
                return isOver();
            },
            failure,
            seconds
        );

    [Theory]
    [InlineData(110)]
    [InlineData(300)]
    [InlineData(1900)]
    public void A_quick_shot_hits_the_first_enemy_on_its_way(float distance)
    {
        var foe = Foes.Make(0, distance);
        var behind = Foes.Make(0, distance + 30);
        var bullet = FireAt(foe, Gun);
        Fly(() => !bullet.IsShown, "It flies on.", 3);
        Assert.True(foe.data.hp < foe.data.hpmax);
        Assert.Equal(behind.data.hpmax, behind.data.hp);
    }

    [Fact]
    public void A_piercing_shot_hits_each_enemy_once()
    {
        Enemy[] foes = [Foes.Make(0, 100), Foes.Make(0, 104), Foes.Make(0, 300), Foes.Make(0, 500)];
        var bullet = FireAt(foes[3], Gun);
        bullet.m_PiercingCnt = 2;
        bullet.m_Damage.SetPower(10, 1, 0, 0, false, 0);
        Fly(() => !bullet.IsShown, "It flies on.", 3);
        float[] lost = [.. foes.Select(static it => it.data.hpmax - it.data.hp)];
        Assert.Equal(lost[0], lost[1]);
        Assert.Equal(lost[0], lost[2]);
        Assert.Equal(0, lost[3]);
    }

    [Fact]
    public void Shots_of_enemies_are_met_on_the_whole_way_that_they_fly_in_a_frame()
    {
        var bullet = FireBack(Foes.Make(0, 500), Gun);
        Step(10);
        Assert.True(bullet.tran.Forward.Z < -0.99f);
        var met = new List<Collider>();
        float way = 1000 * Time.Delta;
        for (float back = 0; back <= way; back += 2)
        {
            met.Clear();
            Physics.InSphere(bullet.tran.Position + new Vector3(0, 0, back), 0.5f, Bullets.layerColEnemy, met);
            Assert.Single(met);
        }
        Assert.Same(bullet, Bullets.GetHitBullet(met.Single()));
        Assert.Same(bullet, Bullets.BombBullet(met[0], Lead));
        Step(60);
        Assert.Null(Bullets.GetHitBullet(met[0]));
    }

    [Fact]
    public void A_missile_finds_a_new_target_when_it_loses_its_own_and_ends_itself_without_one()
    {
        var row = PLAY_DATA.ins.dataSkill.dic[Missile];
        row.Retargeting_area = 900;
        row.Retargeting_count = 1;
        row.Retargeting_SuicideTime = 1;
        Enemy first = Foes.Make(0, 900),
            second = Foes.Make(60, 800);
        var missile = FireAt(first, Missile);
        missile.SetTarget(first, row.dis_follow, 0);
        Step(10);
        first.obj.SetActive(false);
        Step(60);
        Assert.Same(second, missile.fieldTartget);
        second.obj.SetActive(false);
        Fly(() => !missile.IsShown, "It still looks for somebody.", 4);
    }

    [Fact]
    public void An_explosion_of_the_squad_hurts_all_enemies_in_its_reach()
    {
        Enemy hit = Foes.Make(0, 300),
            near = Foes.Make(25, 310),
            far = Foes.Make(80, 300);
        var bullet = FireAt(hit, Gun);
        bullet.bomb_radius = 40;
        Fly(() => !bullet.IsShown, "It flies on.", 2);
        Assert.True(hit.data.hp < hit.data.hpmax);
        Assert.True(near.data.hp < near.data.hpmax);
        Assert.Equal(far.data.hpmax, far.data.hp);
    }

    [Fact]
    public void An_explosion_of_the_enemies_hurts_the_lead_and_none_of_them()
    {
        TakeShieldOfLead(hull: 1e6f);
        var bomb = FireBack(Foes.Make(0, 300), Gun);
        bomb.bomb_radius = 40;
        bomb.tran.Position = new Vector3(30, 0, 10);
        var near = Foes.Make(40, 20);
        bomb.Hide(false);
        Assert.True(Lead.data.hp < 1e6f);
        Assert.Equal(near.data.hpmax, near.data.hp);
    }

    [Fact]
    public void A_bomb_that_strikes_a_boss_hurts_it_once() =>
        AssertHurtsBossOnce(radius: 1, static (bomb, place) => bomb.Bomb(place));

    [Fact]
    public void A_bomb_that_bursts_beside_a_boss_hurts_it_once() =>
        AssertHurtsBossOnce(radius: 60, static (bomb, _) => bomb.Hide(false));

    /// <summary>Fails unless a bomb that ends at the outermost place of a boss hurts it as much as a single hit.</summary>
    /// <param name="radius">The reach of the burst, which is shorter than the way to the middle of the boss.</param>
    static void AssertHurtsBossOnce(float radius, Action<Bullet, Enemy> end)
    {
        var foe = Foes.Make(0, 300, "Teasel");
        var place = foe.listMultiTarget.MaxBy(it => Vector3.Distance(it.GetColTarget(), foe.GetColTarget()))!;
        var bomb = FireAt(place, Missile);
        bomb.tran.Position = place.GetColTarget();
        bomb.vec_before = place.GetColTarget();
        bomb.bomb_radius = radius;
        bomb.Hurt(foe, 1);
        float once = foe.data.hpmax - foe.data.hp;
        end(bomb, place);
        Assert.Equal(2 * once, foe.data.hpmax - foe.data.hp, 1f);
    }

    [Fact]
    public void A_bomb_that_hits_nothing_explodes_where_its_skill_ends()
    {
        PLAY_DATA.ins.dataSkill.dic[Missile].Retargeting_SuicideTime = 3;
        var near = Foes.Make(40, 320);
        var bomb = FireAt(near, Missile);
        bomb.tran.LocalRotation = Quaternion.Identity;
        bomb.shot_degree = 300;
        bomb.bomb_radius = 60;
        Fly(() => !bomb.cap_col.Enabled, "It flies on.", 2.5f);
        Assert.True(near.data.hp < near.data.hpmax);
    }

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

    [Fact]
    public void A_beam_turns_after_its_target_and_strikes_in_intervals_with_a_light_on_its_hull()
    {
        var foe = Foes.Make(0, 400, "Burr");
        Battle.mgrUI.aim.targetEnemy = foe;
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
        var row = AddSkill(Gun, "beam", speed: 1000);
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
    public void A_barge_without_its_sail_holds_no_shot() => Assert.True(ReachesLeadPastBarge(hasSail: false));

    [Fact]
    public void Behind_the_sail_of_a_barge_no_shot_reaches_the_lead() =>
        Assert.False(ReachesLeadPastBarge(hasSail: true));

    /// <summary>
    /// Lets the lead and an enemy shoot at each other past a barge, and tells whether the enemy's shot gets through. Barges carry
    /// a sail of light, in which only shots of enemies end.
    /// </summary>
    static bool ReachesLeadPastBarge(bool hasSail)
    {
        const int Sail = 2025;
        var barge = Foes.Make(0, 200, static it => it.IsVolunteer);
        if (hasSail)
            barge.AddBuff(Sail, barge.data);
        var foe = Foes.Make(0, 900);
        Step(30);
        Bullet own = FireAt(foe, Gun),
            other = FireBack(foe, Gun);
        bool isThrough = false;
        Fly(
            () =>
            {
                isThrough |= other.IsShown && other.tran.Position.Z < 100;
                return !own.IsShown && !other.IsShown;
            },
            "They fly on.",
            4
        );
        Assert.True(foe.data.hp < foe.data.hpmax, "The sail holds the lead's own shot.");
        return isThrough;
    }

    [Fact]
    public void Shots_are_wiped_out_by_their_kind_and_side()
    {
        var foe = Foes.Make(0, 900);
        Bullet own = FireAt(foe, Gun),
            light = FireBack(foe, Gun),
            missile = FireBack(foe, Missile);
        Bullets.MissileEraseAreaHide(new Vector3(0, 0, 900), 100, true);
        Assert.True(light.IsShown);
        Assert.False(missile.cap_col.IsLive);
        Bullets.LaserEraseAreaHide(new Vector3(0, 0, 900), 100, true);
        Assert.False(light.IsShown);
        Assert.True(own.IsShown);
    }

    [Fact]
    public void A_linked_skill_begins_where_the_shot_has_come_to()
    {
        var bullet = FireAt(Foes.Make(0, 1500), Gun);
        bullet.MoveLinkSkill(200, Linked, Lead);
        Fly(() => !bullet.IsShown, "It flies on.", 1);
        var second = ShotsInSight.Single();
        Assert.InRange(second.vecStart.Z, 199, 240);
    }

    [Fact]
    public void Every_shot_ends_and_is_fired_again()
    {
        var foe = Foes.Make(300, 600);
        foreach (int skill in (int[])[Gun, Missile])
        {
            Bullet own = FireAt(foe, skill),
                other = FireBack(foe, skill);
            own.tran.LocalRotation = Quaternion.Identity;
            Fly(() => !own.IsShown && !other.IsShown, "It flies for ever.", 25);
            int made = Bullets.tranObjects.ChildCount;
            FireAt(foe, skill);
            FireBack(foe, skill);
            Assert.Equal(made, Bullets.tranObjects.ChildCount);
            Bullets.AllHide();
        }
    }

    [Theory]
    [InlineData("missile")]
    [InlineData("missile_heavy")]
    [InlineData("missile_red")]
    [InlineData("tail")]
    [InlineData("tail_red")]
    public void A_missile_that_has_struck_leaves_only_its_tail(string model)
    {
        AddSkill(Missile, model, speed: 600);
        var bullet = FireAt(Foes.Make(0, 300), Missile);
        bullet.Bomb(null);
        Assert.True(bullet.IsShown);
        Assert.DoesNotContain(bullet.Node.GetAllBelow<Shot>(), it => it.IsShown);
        Assert.DoesNotContain(bullet.Node.GetAllBelow<ModelSpot>(), it => it.IsShown);
    }
}
