/*
 * Checks when guns and skills fire, how long lasting skills hold, and what they do to ships and to
 * the clocks of the field. For guns, Gun gives the lead a single gun and Shots drives it by hand,
 * frame by frame; for chains, Skill writes rows into the table and Fired notes which rows the
 * lead's shots carry and when. Rows and values have to be set before the skill is fired. Both
 * helpers that note times read the lead's own clock, which can run slower than the frames, and
 * round to tenths of a second.
 */
using System.Numerics;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game.Tests;

/// <summary>How ships fire guns and skills: bursts, chains of skills, and effects on the field.</summary>
public sealed class SkillTests : BattleRig
{
    [Fact]
    public void Guns_fire_in_bursts_and_pause_between_them()
    {
        Open();
        var gun = Gun(delay: 0.1f, count: 3, pause: 1);
        // Within a burst the shots are 0.1 apart, and the pause takes the place of that gap: 0.3 +
        // 1 = 1.3. The window of 2.55 seconds closes after the shot at 2.5 and before the one due
        // at 2.6.
        Assert.Equal([0.1, 0.2, 0.3, 1.3, 1.4, 1.5, 2.5], Shots(gun, 2.55f));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(144)]
    public void Guns_fire_as_often_on_every_screen(int rate)
    {
        // A burst takes five gaps of 0.09 and a pause of 0.36, so 0.81 seconds, which makes about
        // 444 shots a minute. At 20 frames a second a shot due at 0.09 goes off at 0.10; timing
        // the next one from that late frame would lose far more than the one shot allowed here.
        Assert.InRange(Shots(rate), Shots(60) - 1, Shots(60) + 1);

        static int Shots(int rate)
        {
            var gun = new SHOT_DATA
            {
                data = new() { delay = 0.09f, count = 6 },
            };
            gun.Init(0);
            int shots = 0;
            for (int frame = 0; frame < 60 * rate; frame++)
            {
                double now = frame / (double)rate;
                if (!gun.UpdateBurst(now) || now < gun.shot_time)
                    continue;
                gun.CountShot(now, delay: 0.09f, pause: 0.36f);
                shots++;
            }
            return shots;
        }
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(4, 3)]
    [InlineData(2, 5)]
    public void Each_burst_misses_as_often_as_its_skill_says(int count, int misses)
    {
        Open();
        var gun = Gun(delay: 0.05f, count, pause: 0.1f);
        gun.data!.count_miss = misses;
        const int Bursts = 10;
        int missed = 0,
            fired = 0;
        Until(
            () =>
            {
                // A slice of 0.02 seconds runs two frames, less than the gap of 0.05, so it holds
                // at most one shot. Thus fired grows by one and can't jump over the number awaited
                // below.
                if (Shots(gun, 0.02f).Length > 0)
                {
                    fired++;
                    // The gun tells whether its next shot misses.
                    missed += gun.is_miss ? 1 : 0;
                }
                return fired == count * Bursts;
            },
            "It doesn't fire."
        );
        // No more shots can miss than a burst has: 4 shots with 3 misses give 30 of 40, 2 shots
        // with 5 misses give 20 of 20.
        Assert.Equal(Math.Min(misses, count) * Bursts, missed);
    }

    [Fact]
    public void Skills_that_follow_come_one_after_the_other()
    {
        Begin();
        HoldFireOfLead();
        // The LinkCount of this row covers both followers, although the second row has none. Each
        // delay counts from the skill before: 0.5, then 0.5 + 0.3 = 0.8.
        Skill(1, next: 2, links: 2, delay: 0.5f);
        Skill(2, next: 3, delay: 0.3f);
        Skill(3);
        Assert.Equal([(1, 0), (2, 0.5), (3, 0.8)], Fired(1, 1.5f));
    }

    [Fact]
    public void A_skill_that_leads_back_to_itself_does_not_stop_the_game()
    {
        Begin();
        HoldFireOfLead();
        // The link has no delay, so following it within a single call would never return. More
        // than three shots in 0.1 seconds show that the chain goes on while the frames pass.
        Skill(1, next: 1, links: 1);
        Assert.True(Fired(1, 0.1f).Length > 3);
    }

    [Fact]
    public void A_skill_that_lasts_can_not_start_again_before_its_end()
    {
        Begin();
        var skill = TestSkills.Make(FUNCTION.Jamming);
        Assert.True(Lead.CanStartSkill(skill));
        Assert.True(Lead.SetSkill(skill));
        Assert.False(Lead.CanStartSkill(skill));
        Assert.False(Lead.SetSkill(skill));
        Step(200);
        Assert.True(Lead.SetSkill(skill));
    }

    const int SpecialSkillOfTern = 104;
    const int SpecialSkillOfGrapnel = 804;

    [Theory]
    [InlineData(SpecialSkillOfTern)]
    [InlineData(SpecialSkillOfGrapnel)]
    public void After_its_last_skill_a_lead_is_gone(int skill)
    {
        Begin();
        // Lead names whichever ship leads at the moment, so the old one is kept to notice the
        // change.
        var ship = Lead;
        Lead.data_ship.vimra_skill = skill;
        Lead.m_IsLastSkillMode = ShipSkill.LastSkillGranted;
        Lead.SetSkill(skill);
        Until(() => Lead != ship, "It stays.");
    }

    [Fact]
    public void Stunned_ships_can_be_recognised()
    {
        Begin();
        var foe = Foes.Make(0, 150);
        foreach (var ship in (ShipSkill[])[Lead, foe])
        {
            var stun = TestSkills.Make(FUNCTION.EMP);
            var values = TestSkills.FunctionOf(stun);
            // Types and Values run in parallel, so the index of a type finds its value. IndexOf
            // gives -1 for a row without Area, and the write then throws.
            values.Values[Array.IndexOf(values.Types, SKILLFNC_VALUE_TYPE.Area)] = 300;
            ship.SetSkill(stun);
            Step(2);
            FieldShip struck = ship == foe ? Lead : foe;
            Assert.Contains(
                struck.Node.GetAllBelow<EffectObject>(),
                static it => it is { IsShown: true, Name: "EffectStunned" }
            );
            Step(60);
        }
    }

    [Theory]
    [InlineData(200, true)]
    [InlineData(0, false)]
    public void Levels_raise_a_value_that_a_skill_has_but_add_no_new_one(int area, bool isStunned)
    {
        Begin();
        var foe = Foes.Make(0, 300);
        var burst = TestSkills.Make(FUNCTION.MissileEMP);
        var row = TestSkills.FunctionOf(burst);
        // In the second case the row loses its Area, so the level's Add_Area must find nothing to
        // raise.
        if (area == 0)
            row.Types[Array.IndexOf(row.Types, SKILLFNC_VALUE_TYPE.Area)] = SKILLFNC_VALUE_TYPE.None;
        else
            row.Values[Array.IndexOf(row.Types, SKILLFNC_VALUE_TYPE.Area)] = area;
        Lead.skillLevel.dic[burst.id] = new() { Add_Area = 400 };
        Battle.mgrObject.GetSkillObject().Set(row, burst, Lead, burst.id);
        Step(2);
        Assert.Equal(
            isStunned,
            foe.Node.GetAllBelow<EffectObject>().Any(static it => it is { IsShown: true, Name: "EffectStunned" })
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void When_both_sides_slow_the_field_no_ship_stays_slow(bool isLeadFirst)
    {
        Begin();
        var foe = Foes.Make(0, 300);
        var slow = TestSkills.Make(FUNCTION.EnemySlowMotion);
        ShipSkill first = isLeadFirst ? Lead : foe,
            second = isLeadFirst ? foe : Lead;
        first.SetSkill(slow);
        Step(20);
        Assert.True(second.GetCustomtime()?.m_TimeScale);
        second.SetSkill(slow);
        // Two fields run until the first ends and the count falls from 2 to 1. The ship that fired
        // second is then free, while the first is still held by the other's field; the end of one
        // must not free both.
        Until(static () => SkillObject.m_TimeScaleCount == 1, "The first field doesn't end.");
        Assert.True(first.GetCustomtime()?.m_TimeScale);
        Assert.False(second.GetCustomtime()?.m_TimeScale);
        Until(static () => SkillObject.m_TimeScaleCount == 0, "The second field doesn't end.");
        Assert.False(first.GetCustomtime()?.m_TimeScale);
        Assert.False(second.GetCustomtime()?.m_TimeScale);
    }

    [Fact]
    public void Explosions_go_as_slowly_as_the_field()
    {
        Begin();
        Lead.SetSkill(TestSkills.Make(FUNCTION.EnemySlowMotion));
        Step(20);
        // Twelve frames are 0.2 seconds, so in the slow field an explosion runs at half to three
        // quarters of its usual speed.
        Assert.InRange(PassedInAnExplosion(), 0.1, 0.15);
        Until(static () => SkillObject.m_TimeScaleCount == 0, "The field stays slow.");
        Step(120);
        Assert.InRange(PassedInAnExplosion(), 0.19, 0.21);

        // The seconds by which an explosion's clock moves on in a fifth of a second.
        static double PassedInAnExplosion()
        {
            var burst = Battle.mgrEffect.ShowEffect("EffectExplosion", Vector3.Zero)!;
            double start = burst.GetTime();
            Step(12);
            return burst.GetTime() - start;
        }
    }

    [Fact]
    public void A_bombing_hits_bosses_everywhere_and_each_of_them_once()
    {
        Begin();
        HoldFire();
        var skill = TestSkills.Make(FUNCTION.SupportBombing);
        var values = TestSkills.FunctionOf(skill);
        // One boss stands at the skill's Distance, the other far off with a small enemy to its
        // side. Both bosses are of one kind, so equal hulls at the end mean that the near one
        // wasn't hit more often.
        Enemy near = Foes.Make(0, Lead.tran.Position.Z + values.GetValue(SKILLFNC_VALUE_TYPE.Distance), "Garland"),
            far = Foes.Make(0, 1500, "Garland"),
            small = Foes.Make(60, 1500);
        Lead.SetSkill(skill);
        Step(5 * 60);
        Assert.True(near.data.hp < near.data.hpmax);
        Assert.Equal(near.data.hp, far.data.hp);
        Assert.Equal(small.data.hpmax, small.data.hp);
    }

    [Fact]
    public void A_wall_of_force_explodes_at_its_end_and_hurts_enemies_nearby()
    {
        Begin();
        HoldFire();
        var skill = TestSkills.Make(FUNCTION.Telekinetic);
        float line = TestSkills.FunctionOf(skill).GetValue(SKILLFNC_VALUE_TYPE.StopLine);
        // Stands 20 beyond the StopLine. It must still be unhurt after half a second, so that a
        // hit at the start isn't taken for the explosion at the end.
        var foe = Foes.Make(0, Lead.tran.Position.Z + line + 20);
        Lead.SetSkill(skill);
        Step(30);
        Assert.Equal(foe.data.hpmax, foe.data.hp);
        Until(() => foe.data.hp < foe.data.hpmax, "It doesn't.", 20);
    }

    [Fact]
    public void A_beam_burns_as_long_also_when_the_ships_clock_is_behind()
    {
        Begin();
        // Stops the ship's clock for 90 frames, which leaves it 1.5 seconds behind. The beam is
        // timed on that same clock, so an end reckoned by another one would miss the 0.5 seconds
        // by more than the 0.1 allowed.
        Lead.StartTimeScale(0);
        Step(90);
        Lead.EndTimeScale();
        Step(90);
        var skill = TestSkills.Make(FUNCTION.ChargeBeam);
        Lead.SetSkill(skill);
        Until(IsBurning, "There is no beam.");
        double start = Lead.GetTime();
        Until(() => !IsBurning(), "It doesn't end.");
        Assert.Equal(0.5, Lead.GetTime() - start, 0.1);

        bool IsBurning() => ShotsInSight.Any(it => it.shotData?.data == skill);
    }

    static void Skill(int id, int next = 0, int links = 0, float delay = 0) =>
        PLAY_DATA.ins.dataSkill.dic[id] = new()
        {
            id = id,
            model = "beam",
            type = 2,
            speed = 1000,
            LinkSkill_Id = next,
            LinkCount = links,
            LinkDelay = delay,
        };

    /// <summary>The skills of the lead ship's shots, and when each was fired.</summary>
    static (int Skill, double Time)[] Fired(int skill, float seconds)
    {
        HashSet<Bullet> seen = [];
        List<(int, double)> fired = [];
        double start = Lead.GetTime();
        Lead.SetSkill(skill);
        // Looks before it steps, so a shot fired within SetSkill gets the time 0. A shot stays in
        // sight for many frames, and seen lets it count only once.
        for (; Lead.GetTime() < start + seconds; Step())
            foreach (var it in ShotsInSight)
                if (it.fieldAgent == Lead && seen.Add(it))
                    fired.Add((it.shotData!.data!.id, Math.Round(Lead.GetTime() - start, 1)));
        return [.. fired];
    }

    static SHOT_DATA Gun(float delay, int count, float pause)
    {
        var gun = new SHOT_DATA
        {
            data = new()
            {
                id = 1,
                model = "beam",
                type = 2,
                speed = 1000,
                delay = delay,
                count = count,
                delay2 = pause,
            },
        };
        // The lead's other guns go, so that their shots don't mix in. Init takes the lead's
        // present time, so the fight must be open before this runs.
        Lead.shotData.Clear();
        Lead.shotData.Add(gun);
        gun.Init(Lead.GetTime());
        return gun;
    }

    static double[] Shots(SHOT_DATA gun, float seconds)
    {
        List<double> times = [];
        double start = Lead.GetTime();
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Step();
            // A shot moves shot_time on to the next one, so a change of it tells that the gun has
            // fired. The tests that use this place no enemies, and is_enemy_in_screen is set by
            // hand in each frame instead.
            double next = gun.shot_time;
            Battle.mgrEnemy.is_enemy_in_screen = true;
            Lead.UpdateBulletShot(Lead.data, null, -1, null);
            if (gun.shot_time != next)
                times.Add(Math.Round(Lead.GetTime() - start, 1));
        }
        return [.. times];
    }
}
