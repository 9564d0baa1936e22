/*
 * Checks that what the player sees of an attack agrees with what it does. Tests fire a skill
 * through SetSkill, let frames pass with Step or Until, and then measure the shown lines, beams,
 * rings, bursts and bars against hull points, stopped shots or colliders. Shown, ShotsOf and Walls
 * find these components in the tree of the battle, and ReachOf tells how far a ring has come.
 * Frame counts are at 60 per second, and enemies are put back in place in each frame where their
 * own flight would spoil a distance.
 */
using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game.Tests;

/// <summary>Attacks are visible where and when they strike, and as far as they reach.</summary>
public sealed class VisibleAttackTests : EnemyRig
{
    [Fact]
    public void An_attack_leaves_from_where_its_line_began()
    {
        // The guns and launchers of this boss are far apart.
        var great = Foes.Make(0, 300, "Pharos");
        foreach (var skill in PLAY_DATA.ins.dataSkill.dic.Values.Where(static it => it.SignAlarm).ToArray())
        {
            // Single throws unless exactly one warning line is shown after these 30 frames, so a
            // line left over from the skill before would break the loop.
            great.SetSkill(skill, Lead, Aims.AtTarget);
            Step(30);
            var line = Shown<WarringLine>().Single().m_Line;
            Bullet? shot = null;
            // The condition also keeps the shot that it finds, so shot is set as soon as the wait
            // ends.
            Until(() => (shot = ShotsOf(skill).FirstOrDefault()) != null, "It never comes.", 3);
            var (from, way) = (line.Points[0], Vector3.Normalize(line.Points[1] - line.Points[0]));
            // The cross product with a unit vector leaves only the distance across the line: an
            // offset of (3, 0, 40) from a line along Z gives 3. How far the shot has already flown
            // doesn't matter.
            float beside = Vector3.Cross(shot!.tran.Position - from, way).Length();
            Assert.True(beside < 5, $"{skill.name}: {beside}");
            Battle.mgrBullet.SetResult();
        }
    }

    /// <summary>
    /// The distance of the ship from the beam's axis is given in units of its widthCol, so the
    /// limit between 0.8 and 1.4 holds for a ship of whatever size.
    /// </summary>
    [Theory]
    [InlineData(0.8f, true)]
    [InlineData(1.4f, false)]
    public void A_beam_hurts_a_ship_as_near_as_shots_do(float radii, bool isHurt)
    {
        var foe = Foes.Make(0, 300, "Pharos");
        var skill = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it.model == BulletManager.BEAM_DUNMAUL);
        foe.SetSkill(skill, Lead, Aims.AtTarget);
        Bullet? beam = null;
        Until(() => (beam = ShotsOf(skill).FirstOrDefault()) != null, "It never comes.", 3);
        Step(2);
        // Without a shield a hit shows in the hull at once, and the hull is large enough that the
        // ship outlasts the whole second.
        TakeShieldOfLead(hull: 1e6f);
        for (int frame = 0; frame < 60; frame++, Step())
        {
            var (from, way) = (beam!.tran.Position, beam.tran.Forward);
            // The foot of the perpendicular from the ship on the beam's axis. With from (0, 0,
            // 300), way (0, 0, -1) and the target point at (4, 0, 100), the product is 200 and the
            // foot (0, 0, 100).
            var nearest = from + way * Vector3.Dot(Lead.GetTargetPos() - from, way);
            // Moving by a difference brings the target point, not the ship's own position, to the
            // wanted place. The offset along X is the true distance only while the beam runs
            // nearly square to X.
            Lead.tran.Position += nearest + radii * Lead.widthCol * Vector3.UnitX - Lead.GetTargetPos();
        }
        Assert.Equal(isHurt, Lead.data.hp < 1e6f);
    }

    [Fact]
    public void A_charged_beam_lies_on_its_target_while_it_strikes()
    {
        // The enemy stands aside, so the beam, which starts straight ahead, has to turn to reach
        // it.
        var foe = Foes.Make(30, 370);
        var place = foe.tran.Position;
        Lead.SetSkill(TestSkills.FromTables(FUNCTION.ChargeBeam), foe);
        Until(static () => ShotsInSight.Any(IsCharged), "It never comes.", 2);
        // It comes out straight ahead, and needs a moment to turn.
        Step(10);
        int hits = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            float hull = foe.data.hp;
            // The enemy is held in place and kept as the aim in each frame, so that only the
            // beam's own turning decides the distance.
            foe.tran.Position = place;
            Battle.mgrUI.aim.targetEnemy = foe;
            Step();
            // Only frames in which the hull changes are judged, because the beam has to lie on its
            // target just when it strikes.
            if (foe.data.hp == hull)
                continue;
            hits++;
            var beam = ShotsInSight.Single(IsCharged).tran;
            float beside = Vector3.Cross(foe.GetTargetPos() - beam.Position, beam.Forward).Length();
            Assert.True(beside < BattleSides.RadiusOf(foe), $"It passes {beside} beside its target.");
        }
        // Without this the test would also pass if the beam never struck and no distance was ever
        // measured.
        Assert.True(hits > 3, $"{hits}");

        static bool IsCharged(Bullet it) => BulletManager.IsChargeBeam(it.strKey);
    }

    [Fact]
    public void Lightning_ends_at_the_enemy_that_it_holds()
    {
        var foe = Foes.Make(30, 300);
        Lead.SetSkill(TestSkills.FromTables(FUNCTION.VimraLightning), foe);
        // At first the ship still swings from the skill's start.
        Step(45);
        var bolt = Shown<EffectObject>().Single(static it => it.Name == "EffectLightning");
        // The bolt runs along its own Z axis, so its far end is m_EffctSize ahead in its own space
        // and has to be turned into a place in the world.
        float beside = Vector3.Distance(bolt.tran.ToWorld(new(0, 0, bolt.m_EffctSize)), foe.tran.Position);
        Assert.True(beside < 10, $"It ends {beside} beside its enemy.");
    }

    [Theory]
    [InlineData(FUNCTION.EMP, 80)]
    [InlineData(FUNCTION.MissileEMP, 210)]
    [InlineData(FUNCTION.VimraWave, 80)]
    [InlineData(FUNCTION.Hushveil, 80)]
    [InlineData(FUNCTION.DamageWave, 80)]
    [InlineData(FUNCTION.Telekinetic, 180)]
    public void A_wave_has_visibly_reached_an_enemy_when_it_strikes(FUNCTION kind, float ahead)
    {
        // The enemy is placed relative to the lead, so ahead is the distance that the wave must
        // cover.
        var foe = Foes.Make(0, Lead.tran.Position.Z + ahead);
        Lead.SetSkill(TestSkills.Make(kind), foe);
        var place = foe.tran.Position;
        Until(
            () =>
            {
                // The condition holds the enemy in place as well. The kinds of waves leave
                // different traces, so the first of lost hull, EMP, Hushveil or crowd control
                // counts as the strike.
                foe.tran.Position = place;
                return foe.data.hp < foe.data.hpmax
                    || foe.m_IsEMP
                    || foe.m_HushveilState
                    || foe.m_CrowdControlState != Enemy.CrowdControlState.None;
            },
            "It strikes nobody.",
            5
        );
        // Players do not notice a tenth of a second.
        Step(6);
        // A ring that has run out reaches 0 and can't satisfy this, so one that is still live must
        // cover the distance from its own centre.
        Assert.Contains(Shown<ShockWave>(), it => ReachOf(it) >= Vector3.Distance(it.Node.Position, place));
    }

    [Fact]
    public void A_wall_of_force_is_as_wide_as_it_holds_shots()
    {
        var foe = Foes.Make(0, 900);
        var row = PLAY_DATA.ins.dataSkill.dic.Values.First(static it => it is { model: "beam_toll", point: 0 });
        Lead.SetSkill(TestSkills.Make(FUNCTION.Telekinetic));
        Until(() => Shown<Bubble>().Any(static it => it.Node.Parent?.Name == "EffectForceField"), "There is none.", 2);
        var wall = Shown<Bubble>().First(static it => it.Node.Parent?.Name == "EffectForceField");
        // Half the drawn width: the radius of the bubble, stretched by the node's scale.
        float half = wall.radius * wall.Node.Scale.X;
        // Thirty-three shots, one after another, sweep the wall from side to side and beyond both
        // of its edges.
        for (float x = -240; x <= 240; x += 15)
        {
            var shot = Battle.mgrBullet.ShotBullet(
                new SHOT_DATA { data = row },
                wall.Node.Position + new Vector3(x, 0, 5),
                1,
                null
            )!;
            // One frame is enough for a shot 5 units from the wall to meet it. Below, < binds
            // tighter than ==, so m_IsStop is compared with the whole of |x| < half. With a half
            // of 100, the shot at 75 must stop, the one at 120 must not, and the one at 105 isn't
            // judged.
            Step();
            // Right at the edge both are right.
            if (MathF.Abs(MathF.Abs(x) - half) >= 10)
                Assert.True(shot.m_IsStop == MathF.Abs(x) < half, $"The wall reaches to {half}, the shot is at {x}.");
        }
    }

    [Fact]
    public void A_wall_of_force_holds_a_charged_beam_from_its_start()
    {
        var foe = Foes.Make(0, 500);
        TakeShieldOfLead(hull: 1000);
        // The wall is raised before the beam is fired, and the shield is gone, so a beam that gets
        // through for a single strike lowers the hull below 1000.
        Lead.SetSkill(TestSkills.Make(FUNCTION.Telekinetic));
        foe.SetSkill(TestSkills.Make(FUNCTION.ChargeBeam), Lead, Aims.AtTarget);
        Until(
            static () => ShotsInSight.Any(static it => BulletManager.IsChargeBeam(it.strKey)),
            "It never comes.",
            0.5f
        );
        Pass(0.2);
        Assert.Equal(1000, Lead.data.hp);
    }

    [Fact]
    public void A_quake_is_seen_as_long_as_it_shakes()
    {
        var skill = TestSkills.FromTables(FUNCTION.QuakeburstCharge);
        var foe = Foes.Make(
            0,
            TestSkills.FunctionOf(skill).GetValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.Distance)
        );
        var place = foe.tran.Position;
        Lead.SetSkill(skill, foe);
        int shocks = 0;
        for (int frame = 0; frame < 240; frame++)
        {
            float hull = foe.data.hp;
            foe.tran.Position = place;
            Step();
            // Each frame in which the hull drops counts as one shock, and the ring is judged in
            // just that frame.
            if (foe.data.hp >= hull)
                continue;
            shocks++;
            // Both sides hold the same radius and scale, so this asks for a live ring whose _Size
            // is above 0.7.
            Assert.Contains(Shown<ShockWave>(), static it => ReachOf(it) > 0.7f * it.radius * it.Node.Scale.X);
        }
        // The skill shakes four times.
        Assert.Equal(4, shocks);
    }

    [Fact]
    public void Bombs_fall_all_over_the_place_that_they_hurt()
    {
        var skill = TestSkills.FromTables(FUNCTION.SupportBombing);
        var function = TestSkills.FunctionOf(skill);
        float radius = function.GetValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.Area);
        float ahead = function.GetValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE.Distance);
        var middle = Lead.tran.Position + ahead * Vector3.UnitZ;
        Lead.SetSkill(skill);
        // Bursts are gathered over all frames, since each is shown for a while only. The set keeps
        // one that stays in place once.
        HashSet<Vector3> bursts = [];
        for (int frame = 0; frame < 240; frame++, Step())
            bursts.UnionWith(Shown<Blast>().Select(static it => it.Node.Position));
        // Twelve points near the edge each need a burst close by. With a radius of 100 they lie 90
        // from the middle and need one within 60, so bombs that all fall in the middle fail.
        // Without any burst Min throws.
        for (int angle = 0; angle < 360; angle += 30)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            var edge = middle + 0.9f * radius * new Vector3(sin, 0, cos);
            float away = bursts.Min(it => Vector3.Distance(it, edge));
            Assert.True(away < 0.6f * radius, $"None falls at {angle} degrees.");
        }
    }

    /// <param name="piecesOutwards">The distance from the first bar beside the gate, in distances between two bars.</param>
    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(-1.5f, false)]
    public void The_way_through_a_wall_is_where_no_bars_are(float piecesOutwards, bool isHurt)
    {
        // No ship is smaller.
        Lead.widthCol = 3;
        TakeShieldOfLead(hull: 1e6f);
        var foe = Foes.Make(0, 350);
        foe.SetSkill(TestSkills.GateInTheMiddle, Lead, Aims.AtTarget);
        Step(20);
        // The array is taken once and keeps these pieces even after they end, which is why the
        // wait below has to ask for IsShown.
        var wall = Walls();
        Until(
            () =>
            {
                // The first two pieces right of the gate.
                var right = wall.Select(static it => it.tran.Position.X).Where(static x => x > 0).Order();
                // The query runs anew for First and ElementAt, so both use the current places.
                // With bars at 60 and 90, 0.5 puts the ship at 75, between them, and -1.5 puts it
                // at 15, in the gate.
                float first = right.First(),
                    second = right.ElementAt(1);
                Lead.tran.Position = Lead.tran.Position with { X = first + piecesOutwards * (second - first) };
                // The wall has passed when each of its pieces has either ended or come down to a Z
                // of 40 or less.
                return !wall.Any(static it => it.IsShown && it.tran.Position.Z > 40);
            },
            "The wall doesn't pass."
        );
        Assert.Equal(isHurt, Lead.data.hp < 1e6f);
    }

    [Fact]
    public void Walls_hurt_where_they_are_drawn()
    {
        MakeShipsSurvive();
        // Right before the lead, because a piece ends where it strikes.
        float near = Lead.tran.Position.Z + 15;
        var walls = PLAY_DATA.ins.dataSkill.dic.Values.Where(static it => it is { model: Wall, LinkCount: > 0 });
        Assert.NotEmpty(walls);
        foreach (var skill in walls.ToArray())
        {
            // No enemy stays long enough to draw them all.
            Foes.Make(0, 350).SetSkill(skill, Lead, Aims.AtTarget);
            // Pieces that have been compared already. A piece is measured once per flight, in the
            // first frame in which it is nearer than the mark.
            HashSet<Bullet> passed = [];
            int count = 0;
            // The slowest walls need four seconds until their last piece has come.
            for (int frame = 0; frame < 300; frame++, Step())
                foreach (var it in Walls())
                    if (it.tran.Position.Z >= near)
                        // A piece that has ended may be fired again.
                        passed.Remove(it);
                    else if (passed.Add(it))
                    {
                        count++;
                        Compare(it, skill.name);
                    }
            // A wall with n links has n + 1 pieces. The count also proves that none ended before
            // it was compared.
            Assert.Equal(skill.LinkCount + 1, count);
            // Walls finds pieces by their key alone, so pieces of this skill that stayed would be
            // counted for the next one.
            Battle.mgrBullet.SetResult();
        }

        static void Compare(Bullet piece, string name)
        {
            var bar = piece.bar!;
            Vector3 from = bar.Node.ToWorld(bar.Points[0]),
                to = bar.Node.ToWorld(bar.Points[^1]);
            // A bar with hardly any width would make the scan below meaningless, as all its points
            // would lie in nearly one place.
            Assert.True(MathF.Abs(from.X - to.X) > 15, $"A piece of {name} is hardly seen.");
            // Percents of the bar, and half as much beyond both of its ends
            int wrong = 0;
            // Lerp doesn't stop at the ends: with a bar from X 0 to X 20, -50 percent is at -10
            // and 120 percent at 24. These outer points must not hurt, the inner ones must.
            for (int percent = -50; percent < 150; percent++)
            {
                bool isDrawn = percent is >= 0 and < 100;
                if (Hurts(piece, Vector3.Lerp(from, to, percent / 100f)) != isDrawn)
                    wrong++;
            }
            Assert.True(wrong < 15, $"{name} hurts elsewhere than it is drawn, by {wrong} % of a piece.");
        }

        // Asks the physics for colliders in a tiny sphere, and counts only the one on this piece's
        // own node, so that a neighbouring piece doesn't pass for it.
        static bool Hurts(Bullet piece, Vector3 place)
        {
            List<Collider> met = [];
            Physics.InSphere(place, 0.1f, Battle.mgrBullet.layerColEnemy, met);
            return met.Exists(it => it.Node == piece.Node);
        }
    }

    /// <summary>
    /// Serves both as the model of the skills and as the key of their shots. It has to be a
    /// constant, because a pattern uses it.
    /// </summary>
    const string Wall = "beam_wall";

    static Bullet[] Walls() => [.. Shown<Bullet>().Where(static it => it.strKey == Wall)];

    /// <summary>How far a ring has come; 0 once it has run out.</summary>
    static float ReachOf(ShockWave wave) =>
        wave.Get<MeshRenderer>() is { IsLive: true } ring
            ? wave.radius * wave.Node.Scale.X * ring.Values.GetFloat("_Size")
            : 0;

    /// <summary>
    /// The search is lazy and runs again each time the result is enumerated, so a result that must
    /// outlive a frame has to be copied.
    /// </summary>
    static IEnumerable<T> Shown<T>()
        where T : Component => Battle.Node.Root.GetAllBelow<T>().Where(static it => it.IsShown);

    /// <summary>
    /// Compares the row itself and not its key, so shots of another skill that look the same are
    /// left out.
    /// </summary>
    static IEnumerable<Bullet> ShotsOf(SKILL_DATA skill) => Shown<Bullet>().Where(it => it.shotData?.data == skill);
}
