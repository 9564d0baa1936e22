/*
 * Compares what is drawn of an attack with the place, the moment and the reach of its effect. Each
 * test sets a skill or fires shots, waits until the matching line, bullet, ring or wall is there,
 * and measures it against the ships. Shown collects the visible components of a type below the
 * root of the battle, and ShotsOf narrows bullets down to one skill. ReachOf gives the radius at
 * which a ring is drawn at that moment, which grows with the value _Size of its material. Ships
 * are often put back in place frame by frame, so that their own movement can't spoil the measure.
 */
using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game.Tests;

/// <summary>What players see of an attack is where, when and how far it strikes.</summary>
public sealed class SeenTests : EnemyRig
{
    [Fact]
    public void An_attack_leaves_from_where_its_line_began()
    {
        // Its guns and its launchers are far apart.
        var great = Foes.Make(0, 300, "Pharos");
        // The rows are copied first, so the table isn't being enumerated while the battle runs.
        foreach (var skill in PLAY_DATA.ins.dataSkill.dic.Values.Where(static it => it.SignAlarm).ToArray())
        {
            great.SetSkill(skill, Lead, AtTarget);
            Step(30);
            // Single demands that the line of the skill before has gone by now.
            var line = Shown<WarringLine>().Single().m_Line;
            Bullet? shot = null;
            Until(() => (shot = ShotsOf(skill).FirstOrDefault()) != null, "It never comes.", 3);
            var (from, way) = (line.Points[0], Vector3.Normalize(line.Points[1] - line.Points[0]));
            // The cross product with a direction of length 1 gives the distance from the line,
            // however far the shot has flown along it. From the origin along Z, a shot at (3, 0,
            // 40) is 3 beside the line and passes.
            float beside = Vector3.Cross(shot!.tran.Position - from, way).Length();
            Assert.True(beside < 5, $"{skill.name}: {beside}");
            Battle.mgrBullet.SetResult();
        }
    }

    [Theory]
    [InlineData(0.8f, true)]
    [InlineData(1.4f, false)]
    public void A_beam_hurts_a_ship_as_near_as_shots_do(float radii, bool isHurt)
    {
        var foe = Foes.Make(0, 300, "Pharos");
        var skill = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it.model == BulletManager.BEAM_DUNMAUL);
        foe.SetSkill(skill, Lead, AtTarget);
        Bullet? beam = null;
        Until(() => (beam = ShotsOf(skill).FirstOrDefault()) != null, "It never comes.", 3);
        Step(2);
        (Lead.data.hp, Lead.data.hpmax, Lead.data.shield) = (1e6f, 1e6f, 0);
        // The ship is moved anew in each frame, as both it and the beam may have moved since. The
        // hull of a million lets it outlive all hits, and without a shield each of them shows on
        // the hull.
        for (int frame = 0; frame < 60; frame++, Step())
        {
            var (from, way) = (beam!.tran.Position, beam.tran.Forward);
            // The point of the beam's axis that is nearest to the ship. For a beam from (0, 0,
            // 300) along -Z and a target point at (7, 0, 20), the product is 280 and the point (0,
            // 0, 20).
            var nearest = from + way * Vector3.Dot(Lead.GetTargetPos() - from, way);
            // The shift is reckoned from the target point and not from the ship's origin, so it is
            // the target point that ends up beside the beam. With a width of 10, the factor 0.8
            // puts it 8 aside. That is the true distance as long as the beam runs across the X
            // axis.
            Lead.tran.Position += nearest + radii * Lead.widthCol * Vector3.UnitX - Lead.GetTargetPos();
        }
        Assert.Equal(isHurt, Lead.data.hp < 1e6f);
    }

    [Theory]
    [InlineData(FUNCTION.EMP, 80)]
    [InlineData(FUNCTION.MissileEMP, 210)]
    [InlineData(FUNCTION.VimraWave, 80)]
    [InlineData(FUNCTION.Hushveil, 80)]
    [InlineData(FUNCTION.DamageWave, 80)]
    [InlineData(FUNCTION.Telekinetic, 180)]
    public void A_wave_is_there_when_it_strikes(FUNCTION kind, float ahead)
    {
        var foe = Foes.Make(0, Lead.tran.Position.Z + ahead);
        Lead.SetSkill(SkillKindTests.SkillOf(kind), foe);
        var place = foe.tran.Position;
        // Not all of these skills cost hull, so a strike is known by damage or by any of the three
        // states. The condition also holds the foe in its place, from which the ring is measured
        // below.
        Until(
            () =>
            {
                foe.tran.Position = place;
                return foe.data.hp < foe.data.hpmax
                    || foe.m_IsEMP
                    || foe.m_HushveilState
                    || foe.m_CrowdControlState != Enemy.CrowdControlState.None;
            },
            "It strikes nobody.",
            5
        );
        // Nobody notices a tenth of a second.
        Step(6);
        // One ring is enough, if its edge has come at least as far as the foe when seen from its
        // own centre.
        Assert.Contains(Shown<ShockWave>(), it => ReachOf(it) >= Vector3.Distance(it.Node.Position, place));
    }

    [Fact]
    public void A_wall_of_force_is_as_wide_as_it_holds_shots()
    {
        var foe = Foes.Make(0, 900);
        var row = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it is { model: "beam_toll", point: 0 });
        Lead.SetSkill(SkillKindTests.SkillOf(FUNCTION.Telekinetic));
        Until(() => Shown<Bubble>().Any(static it => it.Node.Parent?.Name == "EffectForceField"), "There is none.", 2);
        var wall = Shown<Bubble>().First(static it => it.Node.Parent?.Name == "EffectForceField");
        // Half the width that is drawn, with the scale of the node taken in.
        float half = wall.radius * wall.Node.Scale.X;
        for (float x = -240; x <= 240; x += 15)
        {
            var shot = Battle.mgrBullet.ShotBullet(
                new SHOT_DATA { data = row },
                wall.Node.Position + new Vector3(x, 0, 5),
                1,
                null
            )!;
            Step();
            // Shots less than 10 from the edge aren't judged. Elsewhere a shot must be stopped
            // exactly when it is inside, since the comparison with half is made before the one
            // with m_IsStop. With a half of 100, the shot at 90 must stop, the one at 105 is
            // passed over, and the one at 120 must fly on.
            Assert.True(MathF.Abs(MathF.Abs(x) - half) < 10 || shot.m_IsStop == MathF.Abs(x) < half, $"{x} of {half}");
        }
    }

    [Fact]
    public void A_quake_is_seen_as_long_as_it_shakes()
    {
        var functions = PLAY_DATA.ins.dataSkillFnc.dic;
        // A skill without a row of functions gives null here, and is simply no match.
        var skill = PLAY_DATA.ins.dataSkill.dic.Values.First(it =>
            functions.GetValueOrDefault(it.function_id)?.Func == FUNCTION.QuakeburstCharge
        );
        // The foe stands just as far away as the table lets the quake reach.
        var foe = Foes.Make(
            0,
            functions[skill.function_id].GetValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.Distance)
        );
        var place = foe.tran.Position;
        Lead.SetSkill(skill, foe);
        int shocks = 0;
        for (int frame = 0; frame < 240; frame++)
        {
            // The hull is read before each step, so a frame counts as a shock when the hull falls
            // in it. Two hits in one frame would count once.
            float hull = foe.data.hp;
            foe.tran.Position = place;
            Step();
            if (foe.data.hp >= hull)
                continue;
            shocks++;
            // At each shock some ring must have passed seven tenths of its full radius, so none
            // may strike while the rings are still small.
            Assert.Contains(Shown<ShockWave>(), static it => ReachOf(it) > 0.7f * it.radius * it.Node.Scale.X);
        }
        Assert.Equal(4, shocks);
    }

    /// <summary>How far a ring has come.</summary>
    static float ReachOf(ShockWave wave) =>
        wave.radius * wave.Node.Scale.X * wave.Get<MeshRenderer>()!.Values.GetFloat("_Size");

    // The aim type of enemies that aim at their target.
    const int AtTarget = 1;

    /// <summary>
    /// The tree is searched when the result is enumerated, not when this is called, so each use
    /// sees the present frame.
    /// </summary>
    static IEnumerable<T> Shown<T>()
        where T : Component => Battle.Node.Root.GetAllBelow<T>().Where(static it => it.IsShown);

    static IEnumerable<Bullet> ShotsOf(SKILL_DATA skill) => Shown<Bullet>().Where(it => it.shotData?.data == skill);
}
