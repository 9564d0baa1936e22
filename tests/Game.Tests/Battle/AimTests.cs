/*
 * Checks which enemy the aim picks for shots, for skills and for things that are set up. Most
 * tests call Begin, place bare enemies with Foe and run one round of the choice with Choose, then
 * read the targets from Aim or ask it for the target of a turret or claw. The tests at the end
 * look at the crosshair itself: whether it is shown, marks hits and exists for each ship.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The choice of the enemy that the lead shoots at.</summary>
public sealed class AimTests : BattleRig
{
    /// <summary>
    /// Read anew at each use, so it follows the battle's UI when ChangeAim has been called.
    /// </summary>
    static UIAim Aim => Battle.mgrUI.aim;

    /// <summary>A bare enemy that can be aimed at.</summary>
    static Enemy Foe(float x, float z)
    {
        var node = new Node("foe");
        var foe = node.Add<Enemy>();
        // One node serves as object, transform and body.
        foe.obj = node;
        foe.tran = node;
        foe.objBody = node;
        foe.data = new FIELD_SHIP_AIR_DATA
        {
            type = AIR_DATA.PLAYER_TYPE.Enemy,
            hp = 10,
            hpmax = 10,
        };
        foe.data_enemy = new ENEMY_DATA();
        // The state and flags of an enemy in the fight. With ACT.WAIT instead, it would not be
        // chosen.
        foe.actType = Enemy.ACT.BATTLE;
        foe.is_target_doing = foe.is_attack_doing = foe.is_damage_doing = true;
        node.Position = new Vector3(x, 0, z);
        return foe;
    }

    /// <summary>Lets the crosshair choose among these enemies, as it does in each frame.</summary>
    static void Choose(params Enemy[] foes)
    {
        // A round has a fixed order: start, offer each enemy, then end with the lead ship. The
        // targets are read only after that, and one from an earlier round doesn't outlast its
        // enemy's becoming unfit.
        Aim.CheckStartAim();
        foreach (var foe in foes)
            Aim.CheckUpdateAimList(foe);
        Aim.CheckEndAim(Lead);
    }

    /// <summary>The places of two enemies, and the index of the one that is shot at.</summary>
    [Theory]
    [InlineData(20, 300, 10, 440, 1)] // nearer to the middle
    [InlineData(20, 400, 20, 300, 1)] // in one line: nearer
    [InlineData(0, 40, 30, 300, 1)] // the first one is behind
    [InlineData(400, 300, 30, 300, 1)] // the first one is far aside
    [InlineData(400, 300, -400, 300, -1)]
    public void The_target_is_the_one_nearest_to_the_middle(float x1, float z1, float x2, float z2, int target)
    {
        // Wherever there is a target it is the second enemy, so simply taking the first one
        // offered would fail.
        Begin();
        Enemy[] foes = [Foe(x1, z1), Foe(x2, z2)];
        Choose(foes);
        // An index of -1 stands for no target, as when both enemies are 400 aside.
        Assert.Equal(target < 0 ? null : foes[target], Aim.targetEnemy);
    }

    [Fact]
    public void Skills_take_another_target_than_shots_if_there_is_one()
    {
        Begin();
        Enemy near = Foe(5, 300),
            other = Foe(20, 300);
        // With a single enemy, skills fall back on the target of the shots.
        Choose(near);
        Assert.Equal(near, Aim.targetEnemy);
        Assert.Equal(near, Aim.targetEnemy2);
        Choose(near, other);
        Assert.Equal(near, Aim.targetEnemy);
        Assert.Equal(other, Aim.targetEnemy2);
    }

    [Fact]
    public void Veiled_enemies_are_no_targets() => AssertNoTarget(static it => it.m_HushveilState = true);

    [Fact]
    public void Enemies_that_still_wait_are_no_targets() => AssertNoTarget(static it => it.actType = Enemy.ACT.WAIT);

    [Fact]
    public void Items_are_no_targets() =>
        AssertNoTarget(static it => it.data_enemy = new ENEMY_DATA { Type_enemy = ENEMY_DATA.Item });

    /// <summary>Fails unless an enemy that was a target is none after a change.</summary>
    static void AssertNoTarget(Action<Enemy> change)
    {
        Begin();
        var foe = Foe(5, 300);
        Choose(foe);
        // Shows first that the enemy is chosen, so that the null below can only come from the
        // change.
        Assert.Equal(foe, Aim.targetEnemy);
        change(foe);
        Choose(foe);
        Assert.Null(Aim.targetEnemy);
    }

    [Theory]
    [InlineData(90, false)]
    [InlineData(110, true)]
    [InlineData(290, true)]
    [InlineData(310, false)]
    public void Turrets_aim_only_at_what_is_in_their_reach(float distance, bool isTarget)
    {
        Begin();
        var turret = SetUp(ThingToAimAt, Lead, distance: 25);
        var row = turret.m_SeupObjectData!;
        // The reach is set here so that the distances lie 10 inside and 10 outside of each limit:
        // 90 and 310 are out, 110 and 290 are in.
        row.TargetDistanceMin = 100;
        row.TargetDistanceMax = 300;
        var place = turret.GetTargetPos();
        var foe = Foe(place.X, place.Z + distance);
        // Foe puts enemies at height 0. This lifts it to the height of the turret's target point,
        // so that the distance is exactly the given one.
        foe.tran.Position = place with { Z = place.Z + distance };
        Choose(foe);
        Assert.Equal(isTarget ? foe : null, Aim.GetSetupObjectTargetEnemy(turret, UIAim.Normal));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_claw_takes_only_small_enemies(byte grade, bool isTarget)
    {
        Begin();
        var claw = SetUp(ThingToAimAt, Lead, distance: 25);
        var foe = Foe(0, claw.GetTargetPos().Z + 100);
        // Only the grade differs between the two cases; the place is the same.
        foe.data_enemy!.Grade = grade;
        Choose(foe);
        Assert.Equal(isTarget ? foe : null, Aim.GetSetupObjectIonMaceTargetEnemy(claw, UIAim.Normal, 300));
    }

    [Fact]
    public void Without_crosshairs_shots_still_find_their_targets()
    {
        Begin();
        // Set before the round, which must then hide the crosshair and still choose a target.
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.VIEW_CROSSHAIR_TYPE] = 0;
        Choose(Foe(5, 300));
        Assert.NotNull(Aim.targetEnemy);
        Assert.False(Aim.obj.IsShown);
    }

    [Fact]
    public void Each_hit_on_the_target_shows_at_its_crosshair()
    {
        Begin();
        Foes.Make(0, 300);
        for (int hit = 0; hit < 3; hit++)
        {
            // A uiDamage that is null matches neither pattern, so both waits need a real one.
            // Three rounds show that the mark goes away and comes back for later hits.
            Until(static () => Aim.uiDamage is { Node.IsShown: true }, "No hit shows.", 1);
            Until(static () => Aim.uiDamage is { Node.IsShown: false }, "The hit stays.", 1);
        }
    }

    [Fact]
    public void Ships_ask_only_for_crosshairs_that_there_are()
    {
        Open();
        // Each name in the table must be a key among the crosshairs, or a ship would ask for one
        // that isn't there.
        Assert.All(
            PLAY_DATA.ins.resShipCrossHairData.m_Dic.Values,
            static it => Assert.Contains(it.ResStr, Battle.mgrUI.uiAimArea.dicAim)
        );
    }

    [Fact]
    public void An_unknown_style_gives_the_usual_crosshair()
    {
        Begin();
        Battle.mgrUI.uiAimArea.ChangeAim("none");
        Assert.Equal("CrossType_Basic", Aim.Name);
        // The lead ship must still be set on the crosshair after the change.
        Assert.Equal(Lead, Aim.player);
    }
}
