/*
 * Flies single shots through a halted battle and checks whom they hit, what stops them and that
 * they end. The constructor of ShotTest opens the battle, switches play off and registers the Gun
 * and Missile skills, so a test places ships, fires with FireAt or FireBack and lets time run with
 * Step or Fly. Fly switches play off again at each check, lest the battle wake up in between.
 * Outcomes are read from the hp of the ships and from the Bullet that the firing call returned, so
 * that reference must be kept.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What shots meet on their way, and how they end.</summary>
public sealed class ShotTests : ShotTest
{
    [Theory]
    [InlineData(110)]
    [InlineData(300)]
    [InlineData(1900)]
    public void A_quick_shot_hits_the_first_enemy_on_its_way(float distance)
    {
        // Both enemies stand on one line, 30 metres apart. A shot that skipped the first one or
        // went through it would cost the second one hp.
        var foe = Foes.Make(0, distance);
        var behind = Foes.Make(0, distance + 30);
        var bullet = FireAt(foe, Gun);
        // At 1000 metres a second the longest way, 1900 metres, takes about 1.9 seconds.
        Fly(() => !bullet.IsShown, "It flies on.", 3);
        Assert.True(foe.data.hp < foe.data.hpmax);
        Assert.Equal(behind.data.hpmax, behind.data.hp);
    }

    [Fact]
    public void A_piercing_shot_hits_each_enemy_once()
    {
        // The first two are 4 metres apart, less than the gun's shot flies in a frame of 1/60
        // second (about 16.7), so both can be met in one step.
        Enemy[] foes = [Foes.Make(0, 100), Foes.Make(0, 104), Foes.Make(0, 300), Foes.Make(0, 500)];
        var bullet = FireAt(foes[3], Gun);
        // Two enemies are pierced and the third one ends the shot, so the one at 500 stays whole
        // although the shot was aimed at it.
        bullet.m_PiercingCnt = 2;
        bullet.m_Damage.SetPower(10, 1, 0, 0, false, 0);
        Fly(() => !bullet.IsShown, "It flies on.", 3);
        float[] lost = [.. foes.Select(static it => it.data.hpmax - it.data.hp)];
        // A second hit on either of the close pair would make the losses differ.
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
        float way = SpeedOfGun * Time.Delta;
        // Probes backwards from the shot, along +Z where it came from. With a frame of 1/60 second
        // that makes nine probes, from 0 to 16 metres, and a gap between them would let something
        // slip through the shot.
        for (float back = 0; back <= way; back += 2)
        {
            met.Clear();
            Physics.InSphere(bullet.tran.Position + new Vector3(0, 0, back), 0.5f, Bullets.layerColEnemy, met);
            Assert.Single(met);
        }
        // The list still holds the collider of the last probe, the one farthest behind the shot.
        Assert.Same(bullet, Bullets.GetHitBullet(met.Single()));
        Assert.Same(bullet, Bullets.BombBullet(met[0], Lead));
        // A collider must no longer lead to its bullet once that has been bombed and a while has
        // passed.
        Step(60);
        Assert.Null(Bullets.GetHitBullet(met[0]));
    }

    [Fact]
    public void A_missile_finds_a_new_target_when_it_loses_its_own_and_ends_itself_without_one()
    {
        // This is the row that Shot looks up by its id, so it is changed before the missile is
        // fired.
        var row = PLAY_DATA.ins.dataSkill.dic[Missile];
        row.Retargeting_area = 900;
        row.Retargeting_count = 1;
        row.Retargeting_SuicideTime = 1;
        Enemy first = Foes.Make(0, 900),
            second = Foes.Make(60, 800);
        var missile = FireAt(first, Missile);
        // FireAt merely turns the missile towards the enemy. Without this call it would have no
        // target to lose.
        missile.SetTarget(first, row.dis_follow, 0);
        Step(10);
        first.obj.SetActive(false);
        Step(60);
        Assert.Same(second, missile.fieldTartget);
        // The one retargeting is used up and nobody is left, so the missile has to end by itself.
        second.obj.SetActive(false);
        Fly(() => !missile.IsShown, "It still looks for somebody.", 4);
    }

    [Fact]
    public void A_volunteer_shoots_at_the_nearest_enemy()
    {
        var volunteer = Foes.Make(0, 100, static it => it.IsVolunteer);
        // Seen from the volunteer at Z 100, the near one is about 215 metres away and the far one
        // about 408. They stand on opposite sides, so the hit tells which one was chosen.
        Enemy far = Foes.Make(-80, 500),
            near = Foes.Make(80, 300);
        var bullet = FireBack(volunteer, Shot(Gun), aim: Aims.AtNearest)!;
        Fly(() => !bullet.IsShown, "It flies on.", 3);
        Assert.True(near.data.hp < near.data.hpmax);
        Assert.Equal(far.data.hpmax, far.data.hp);
    }

    /// <summary>
    /// The counterpart of the next test: it shows that the hull of the barge alone doesn't stop the
    /// shot.
    /// </summary>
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
                // The barge is at Z 200 and the lead at 0, so below 100 the shot has passed it.
                // This is remembered, because the shot has ended by the time Fly returns.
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
        // A struck missile can stay shown for the sake of its tail, so its collider is asked
        // instead.
        Assert.False(missile.cap_col.IsLive);
        Bullets.LaserEraseAreaHide(new Vector3(0, 0, 900), 100, true);
        Assert.False(light.IsShown);
        Assert.True(own.IsShown);
    }

    [Fact]
    public void A_linked_skill_begins_where_the_shot_has_come_to()
    {
        const int Linked = 990003;
        AddSkill(Linked, "beam", SpeedOfGun);
        var bullet = FireAt(Foes.Make(0, 1500), Gun);
        bullet.MoveLinkSkill(200, Linked, Lead);
        // The enemy at 1500 is out of reach within this second, so it must be the link at 200 that
        // ends the shot.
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
            // Turns the shot away from the enemy at X 300, straight along Z, so that it has to end
            // without a hit.
            own.tran.LocalRotation = Quaternion.Identity;
            Fly(() => !own.IsShown && !other.IsShown, "It flies for ever.", 25);
            int made = Bullets.tranObjects.ChildCount;
            FireAt(foe, skill);
            FireBack(foe, skill);
            // The second pair must reuse the bullets that have ended. A new one would raise the
            // count of children.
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
        // Replaces the row that the constructor registered under the same id.
        AddSkill(Missile, model, speed: 600);
        var bullet = FireAt(Foes.Make(0, 300), Missile);
        bullet.Bomb(null);
        Assert.True(bullet.IsShown);
        Assert.DoesNotContain(bullet.Node.GetAllBelow<Shot>(), it => it.IsShown);
        Assert.DoesNotContain(bullet.Node.GetAllBelow<ModelSpot>(), it => it.IsShown);
    }
}
