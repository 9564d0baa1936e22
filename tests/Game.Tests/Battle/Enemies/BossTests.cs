/*
 * Sends the squad against bosses and checks their fall, the bar of their hull, their parts and the
 * targets on them. Some tests fly a chosen stage, whole or from the wave that calls the boss's
 * bar; the others place a single boss with Foes.Make. Damage is done by the squad itself, by Hit
 * or a fired bolt, or by playing a step of damage on the model. Losing parts takes time, so frames
 * are run before the parts or targets are counted.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Whole flights to a boss and its end, in which only the lead ship can't fall.</summary>
public sealed class BossTests : BattleRig
{
    [Theory]
    [InlineData(Stages.NinthBell)] // The parts hang on the boss.
    [InlineData(Stages.WhatTheAshKept)] // The parts fly beside it, and others are still to come.
    public void A_flight_ends_with_its_boss(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        // Keeps the share of hull at which the boss was last seen alive. It stays 1 if none comes.
        float seen = 1;
        for (int frame = 0; Battle.mgrWave.m_GameResult == WaveManager.GameResult.Play; frame++)
        {
            // 14400 frames are four minutes at 60 a second. The limit turns a flight without an
            // end into a failure.
            Assert.True(frame < 60 * 240, "It goes on for ever.");
            // Filled up before each frame, so the lead falls only if a single frame takes its
            // whole hull.
            Lead.data.hp = Lead.data.hpmax;
            Step();
            if (bar.enemyMother is { data.hp: > 0 } great)
                seen = great.data.hp / great.data.hpmax;
        }
        // A won flight is not enough: a boss that leaves with much of its hull would also let the
        // stage end.
        Assert.True(seen < 0.2f, "It never came, or got away.");
        Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
    }

    [Theory]
    [InlineData(Stages.NinthBell)]
    [InlineData(Stages.WhereItGrows)]
    [InlineData(Stages.LastHourOfDay)]
    [InlineData(Stages.ConvoyThatNeverCame)]
    [InlineData(Stages.WhatTheAshKept)]
    [InlineData(Stages.TheLampThatFlew)]
    [InlineData(Stages.FirstHourOfNight)]
    [InlineData(Stages.TheWholeMoon)]
    public void The_bar_of_a_boss_is_full_at_first_and_empty_when_it_falls(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        var bar = Battle.mgrUI.uiBoss;
        // Jumps to the wave that calls the bar, so the way there need not be flown.
        GoToWave(IsItsGauge);
        Until(() => bar.enemyMother != null, "It never comes.");
        var great = bar.enemyMother!;
        // There must be a living part, or the check for an empty bar below would say little.
        // OrNull passes over parts that are gone.
        Assert.Contains(great.listWeapon, it => it.OrNull() is { data.hp: > 0 });
        Assert.Equal(bar.hp_max, bar.hp);
        Assert.Equal(1, bar.sliderHP.Value);
        great.data.hp = 0;
        great.data.shield = 0;
        // Works the bar out at once, without a frame. Only the boss itself was emptied, so hull
        // that is left in its parts must not keep the bar up.
        bar.GetBossHP(great);
        Assert.Equal(0, bar.hp);
    }

    static bool IsItsGauge(SHOW_ENEMY_DATA it) => it.act_type == ACT_TYPE.BossGaugeCall;

    [Theory]
    [InlineData(Stages.NinthBell)]
    [InlineData(Stages.WhereItGrows)]
    [InlineData(Stages.LastHourOfDay)]
    [InlineData(Stages.TheLampThatFlew)]
    [InlineData(Stages.FirstHourOfNight)]
    public void Each_part_of_a_boss_can_be_shot_off(int stage)
    {
        SampleBattle.Choose(stage);
        Begin();
        MakeShipsSurvive();
        GoToWave(IsItsGauge);
        // Waits until the boss fights, not only until it is there.
        Until(() => Battle.mgrUI.uiBoss.enemyMother is { actType: Enemy.ACT.BATTLE }, "It never comes.");
        var great = Battle.mgrUI.uiBoss.enemyMother!;
        Pass(3);
        // Strong enough to destroy a part with one hit.
        var shot = TestSkills.Bolt(power: 1e6f);
        // Those in front may cover others.
        foreach (var part in great.listWeapon.OfType<Enemy>().OrderBy(static it => it.tran.Position.Z).ToArray())
        {
            // The squad may have shot it off already.
            if (part.data.hp <= 0)
                continue;
            var bullet = Fire(shot, part)!;
            // Starts the bullet anew, 100 in front of the part. Its place before has to be set as
            // well, or it would seem to have come all the way from the muzzle.
            bullet.tran.Position = bullet.vec_before = part.GetColTarget() - new Vector3(0, 0, 100);
            bullet.tran.LookAt(part.GetColTarget());
            Step(10);
            Assert.True(part.data.hp <= 0, $"{part.data_enemy!.name} is still there.");
        }
    }

    [Fact]
    public void The_name_of_a_boss_is_not_covered_by_the_buff_of_the_leader()
    {
        Begin();
        var gift = Battle.mgrUI.status.m_UILeaderBuff;
        gift.SetActiveToolTip(true);
        var great = Foes.Make(0, 400, "Garland");
        Battle.mgrUI.uiBoss.ShowMother(great.ENEMY_ID);
        // Called by hand, since no frame runs between the call of the boss and the checks.
        Battle.mgrUI.uiBoss.UpdateMother();
        Assert.True(Battle.mgrUI.uiBoss.obj.IsActive);
        Assert.False(gift.m_ObjToolTip.IsActive);
    }

    [Fact]
    public void Shots_at_one_target_on_a_boss_hurt_the_whole_boss()
    {
        Begin();
        var great = Foes.Make(0, 400, "Garland");
        var place = great.listMultiTarget[^1];
        var from = place.tran.Position - new Vector3(0, 0, 60);
        int enemies = Layers.Mask("COL_ENEMY_CRASH");
        // Looks along the path of a shot first: the ray starts 60 in front of the target and is
        // 100 long, and what it meets must belong to the target, not to the boss around it.
        Assert.True(Physics.Ray(from, Vector3.UnitZ, 100, enemies, out var hit, touching: true));
        Assert.Equal(place, hit.Collider.GetAbove<Enemy>());
        // Hull and shield are added, so it does not matter which of them takes the hit.
        float before = great.data.hp + great.data.shield;
        Hit(place, 10);
        Assert.True(great.data.hp + great.data.shield < before);
    }

    /// <summary>
    /// The last two numbers count the targets before and after the step. The spines of Teasel carry
    /// none, so 4 stay 4; a petal takes one with it, the hearts of Selenite two.
    /// </summary>
    [Theory]
    [InlineData("Teasel", "Damage1", 4, 4)] // Its spines
    [InlineData("Teasel", "Damage2", 4, 3)] // The upper one of three petals
    [InlineData("Selenite", "Damage1", 4, 2)] // Both hearts at its sides
    [InlineData("Atlas", "Damage2", 5, 3)] // Its forewings
    public void Lost_parts_of_a_boss_are_no_targets(string model, string step, int before, int after)
    {
        Begin();
        var great = Foes.Make(0, 400, model);
        Step();
        Assert.Equal(before, great.listMultiTarget.Count(CanAimAt));
        great.shipModel!.PlayDamage(step);
        // Gives the parts time to break off and vanish.
        Step(180);
        Assert.Equal(after, great.listMultiTarget.Count(CanAimAt));
        // The marks on the display have to agree with what can be aimed at.
        Assert.Equal(after, great.listMultiTarget.Count(static it => it.uiHP!.objMultitarget.IsShown));

        static bool CanAimAt(Enemy place) => Battle.mgrUI.aim.CheckAim(place, Lead, isList: true, UIAim.Normal);
    }

    [Fact]
    public void A_boss_loses_one_part_after_the_other()
    {
        Begin();
        HoldFire();
        var great = Foes.Make(0, 400, "Teasel");
        // The parts that are left with each of these hulls
        List<int> left = [];
        // One value just above and one just below each of the two limits, 70 and 50 percent.
        foreach (float hull in (float[])[0.71f, 0.69f, 0.51f, 0.49f])
        {
            // The 1 that is added makes up for the hit of 1 that follows, so the hull ends at the
            // wanted share.
            great.data.hp = great.data.hpmax * hull + 1;
            Hit(great, 1);
            Step(180);
            left.Add(PartsOf(great.shipModel!));
        }
        Assert.True(left[1] < left[0], "Nothing breaks off at 70 percent.");
        // From 69 down to 51 percent no limit is crossed, so nothing more may be lost.
        Assert.Equal(left[1], left[2]);
        Assert.True(left[3] < left[2], "Nothing breaks off at 50 percent.");
    }

    [Fact]
    public void Parts_that_a_boss_has_lost_do_not_break_off_again_when_it_explodes()
    {
        Begin();
        var ship = Foes.Make(0, 400, "Teasel").shipModel!;
        int whole = PartsOf(ship);
        ship.PlayDamage("Damage1");
        Step(180);
        int left = PartsOf(ship);
        Assert.True(left < whole, "It has lost nothing.");
        // Hangs a flash on a muzzle, so that an effect is below the model when it breaks up.
        var flash = Battle.mgrEffect.ShowEffect("EffectShotWhite", default, ship.tranBullet[0])!;
        flash.SetShotEffectScale(0.5f);
        ship.BreakUp();
        // Counted at once, before the pieces can shrink: parts lost earlier must not have become
        // visible again.
        Assert.Equal(left, PartsOf(ship));
        Until(() => !flash.IsShown, "The flash of its last shot stays.");
        ship.MakeWhole();
        Assert.Equal(whole, PartsOf(ship));
        // Making the ship whole shows its own parts again, but must leave an effect that has ended
        // hidden.
        Assert.False(flash.IsShown, "The flash comes again.");
    }

    /// <summary>The number of a model's parts that can be seen. Those that break off shrink away.</summary>
    static int PartsOf(ShipModel ship) =>
        ship.tranModel.GetAllBelow<MeshRenderer>().Count(static it => it.Node.IsActive && it.Node.LocalScale.X > 0.5f);
}
