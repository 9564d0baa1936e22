/*
 * Lets weights, bowls, turrets and mines meet enemies at chosen places, and reads the outcome from
 * hulls, states and steps. The battle stands still, as SetupObjectTest has set it up, so the tests
 * move things on with Work. The owner that is handed to Place decides the side of a thing, and the
 * lead is the owner if none is named. Many tests first show that nothing happens, and then change
 * one condition to show that this alone held the thing back.
 */
using System.Numerics;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Things in the field that fight: weights, bowls that fill with hits, turrets and mines.</summary>
public sealed class SetupWeaponTests : SetupObjectTest
{
    [Fact]
    public void A_weight_ignores_enemies_that_have_just_fallen()
    {
        var foe = Foes.Make(0, 150);
        foe.data.hp = 0;
        // The foe is entered by hand, so that the weight has it before it as a target and must
        // pass it over for its empty hull.
        Battle.mgrUI.aim.listEnemy.Add(foe);
        var it = Place(FUNCTION.IonMaceObject);
        Work(0.5f);
        Assert.Equal(100, it.tran.Position.Z, 1);
        // The same foe with a little hull is struck at once. This shows that it was in reach all
        // the time.
        foe.data.hp = 1;
        Work(0.5f);
        Assert.Equal(0, foe.data.hp);
    }

    [Fact]
    public void A_weight_doesnt_lunge_while_the_battle_stands_still()
    {
        var foe = Foes.Make(0, 150);
        var weight = Place(FUNCTION.IonMaceObject);
        var clock = Battle.mgrTime.m_BaseTime;
        // The clock stops before the foe becomes a target, or the weight could lunge in between.
        clock.StopTimeScale(0);
        Battle.mgrUI.aim.listEnemy.Add(foe);
        Work(0.5f);
        Assert.Equal(100, weight.tran.Position.Z, 1);
        clock.EndTimeScale();
        Work(0.5f);
        Assert.Equal(0, foe.data.hp);
    }

    [Fact]
    public void An_absorber_bursts_when_it_is_full_and_draws_the_fire_until_then()
    {
        var foe = Foes.Make(0, 140);
        var it = Place(FUNCTION.HitAbsorbBombObject);
        Assert.Contains(it, Battle.m_TopMainTargetPlayer);
        // Counting from 1 leaves out the last hit: a bowl for 5 hits gets 4 here. It must bear
        // them although each does 1000 damage, because hits count and not their strength.
        for (int i = 1; i < it.m_MaxHitCount; i++)
            it.Damage(1000, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Work(0.5f);
        Assert.True(it.IsShown);
        // An early burst would have hurt the foe, which is near enough for the real one below.
        Assert.Equal(foe.data.hpmax, foe.data.hp);
        it.Damage(1000, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Work(0.1f);
        Assert.False(it.IsShown);
        Assert.True(foe.data.hp < foe.data.hpmax);
        Assert.Empty(Battle.m_TopMainTargetPlayer);
    }

    [Fact]
    public void Full_bowls_stun_enemies_nearby_or_draw_them_together()
    {
        // The foe stands 60 aside and 60 beyond the bowl's distance of 100, so the effect has to
        // reach about 85 and not just what is straight ahead.
        var foe = Foes.Make(60, 160);
        Fill(FUNCTION.HitAbsorbEMPObject);
        Assert.True(foe.m_IsEMP);
        Fill(FUNCTION.HitAbsorbGFieldObject);
        Work(1);
        Assert.Equal(Enemy.CrowdControlState.GravityField, foe.m_CrowdControlState);

        static void Fill(FUNCTION kind)
        {
            var it = Place(kind);
            // Filling by hand spares the hits, and the next update finds the bowl full.
            it.m_HitCount = it.m_MaxHitCount;
            Work(0.1f);
            Assert.False(it.IsShown);
        }
    }

    [Fact]
    public void A_turret_shoots_at_the_other_side_and_is_shot_by_it()
    {
        var foe = Foes.Make(0, 400);
        // The reach is raised, so that distance can't be what keeps anybody from firing.
        Battle.mgrEnemy.list.ForEach(static it => it.data.TargetDistanceMax = 1000);
        var theirs = Place(FUNCTION.BeamTarget, foe, 100);
        // The foe is at 400 and its thing flies 100 towards the squad, so it arrives near 300.
        Assert.InRange(theirs.tran.Position.Z, 290, 300);
        Work(1);
        Assert.Contains(ShotsInSight, static it => !it.is_player);
        Assert.DoesNotContain(ShotsInSight, static it => it.is_player);
        float hull = theirs.data.hp + theirs.data.shield;
        var bullet = Fire(TestSkills.Bolt())!;
        // The bolt starts 100 before the turret and is turned towards it, so that it hits within
        // the half second.
        bullet.tran.Position = theirs.GetTargetPos() - new Vector3(0, 0, 100);
        bullet.tran.LookAt(theirs.GetTargetPos());
        Work(0.5f);
        Assert.True(theirs.data.hp + theirs.data.shield < hull);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Mines_of_both_sides_burst_under_enemies(bool isSquads)
    {
        var it = Place(FUNCTION.MineObject, isSquads ? Lead : Foes.Make(0, 500));
        // The mines are fixed in an array, so that the checks below follow these and not whatever
        // is shown later.
        var mines = Battle.mgrObject.m_DicModel["Mine"].All.Where(static one => one.IsShown).ToArray();
        Assert.True(mines.Length > 2);
        Work(1);
        var bowl = Place(FUNCTION.HitAbsorbBombObject, Foes.Make(0, 900));
        // The lead and a bowl of the enemies are put onto a mine. Neither may set it off,
        // whichever side laid it.
        Lead.tran.Position = bowl.tran.Position = mines[0].tran.Position;
        Work(0.1f);
        Assert.Equal(MineObject.MineStep.Battle, mines[0].m_MineObject!.m_ObjectStep);
        var foe = Foes.Make(mines[0].tran.Position.X, mines[0].tran.Position.Z);
        foe.tran.Position = mines[0].tran.Position;
        Work(0.1f);
        Assert.Equal(MineObject.MineStep.Reaction, mines[0].m_MineObject!.m_ObjectStep);
        // A mine outlives the thing that laid it, and one that has been set off still has to
        // burst.
        it.Hide();
        Assert.True(mines[0].IsShown);
        Work(2);
        Assert.True(foe.data.hp < foe.data.hpmax);
        Assert.DoesNotContain(mines, static one => one.IsShown);
    }

    [Fact]
    public void A_mine_also_hurts_enemies_that_fly_on()
    {
        Place(FUNCTION.MineObject);
        Work(1);
        var mine = Battle.mgrObject.m_DicModel["Mine"].All.First(static one => one.IsShown);
        var foe = Foes.Make(0, 900);
        // The foe starts 20 beyond the mine and comes about 1.67 nearer in each frame, so it is
        // above the mine after 12 frames. It flies on while the mine reacts, and must be hurt all
        // the same.
        var place = mine.tran.Position + new Vector3(0, 0, 20);
        Until(
            () =>
            {
                // A hundred metres a second
                place.Z -= 100 / 60f;
                foe.tran.Position = place;
                Work(0);
                return !mine.IsShown;
            },
            "It doesn't burst.",
            seconds: 10
        );
        Assert.True(foe.data.hp < foe.data.hpmax);
    }
}
