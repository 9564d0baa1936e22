/*
 * Puts a carrier into a running battle, ties other enemies to it and checks what becomes of them
 * when it releases them or is destroyed. LoadOf gives the common setup: three enemies on mounts 1
 * to 3, found through the id of the carrier's row, so the carrier must have come first. The tests
 * then act on the ship, step the battle long enough for the wreck to go, and look at the act and
 * visibility of the others.
 */
namespace Vimra.Game.Tests;

/// <summary>Carriers, and the enemies that hang on them or fly beside them.</summary>
public sealed class CarrierTests : EnemyRig
{
    [Fact]
    public void A_carrier_releases_the_enemy_at_one_of_its_mounts()
    {
        var ship = BringCarrier();
        var load = LoadOf(ship);
        // Mounts are counted from 1, so mount 2 is load[1], the only one that goes on to INTRO.
        ship.DropBeingTransportedEnemy(2);
        Assert.Equal([Enemy.ACT.STANBY, Enemy.ACT.INTRO, Enemy.ACT.STANBY], load.Select(static it => it.actType));
    }

    [Fact]
    public void The_load_of_a_carrier_falls_with_it_unless_it_was_released_before()
    {
        var ship = BringCarrier();
        // Without rules the carrier can't release its load when it dies, so only the enemy dropped
        // by hand is left.
        ship.data_enemy!.AI = [];
        var load = LoadOf(ship);
        ship.DropBeingTransportedEnemy(2);
        Destroy(ship);
        Step(240);
        Assert.False(ship.IsShown);
        Assert.Equal([false, true, false], load.Select(static it => it.IsShown));
        Assert.Equal(Enemy.ACT.BATTLE, load[1].actType);
    }

    /// <summary>The rule is the one that carriers of the game have.</summary>
    [Fact]
    public void The_last_rule_of_a_carrier_can_release_its_load()
    {
        var ship = BringCarrier();
        var load = LoadOf(ship);
        Destroy(ship);
        Step(240);
        Assert.False(ship.IsShown);
        // Nothing here calls the release, and the rules are left in place, so the load can survive
        // only through them.
        Assert.All(load, static it => Assert.True(it.IsShown));
    }

    [Fact]
    public void An_enemy_that_has_come_out_of_a_large_ship_has_its_marks()
    {
        var ship = Bring(RowOf("Atlas"));
        Assert.NotEmpty(ship.listMultiTarget);
        var strong = RowOf("Mite");
        // The grade has to be in the row before the enemy is brought, since the mark checked at
        // the end depends on it.
        strong.Grade = 2;
        var enemy = Bring(strong, new() { act_type = ACT_TYPE.CarrierEnemyCall, mohter_index = ship.data_enemy!.id });
        Step();
        Assert.Equal(ship, enemy.enemy_mother);
        Until(() => enemy.actType == Enemy.ACT.BATTLE, "It never comes.");
        Step(2);
        Assert.True(enemy.uiHP!.objGrade.IsShown);
    }

    [Fact]
    public void A_load_hangs_on_the_carrier_with_which_it_comes()
    {
        BringCarrier();
        Step(240);
        var next = BringCarrier();
        // The first carrier was never destroyed, so the load has to pick the one that came last.
        Assert.All(LoadOf(next), it => Assert.Equal(next, it.enemy_mother));
    }

    /// <summary>Brings three enemies that hang on the mounts of a carrier.</summary>
    static Enemy[] LoadOf(Enemy carrier)
    {
        // The spread runs the query at once and in order, so load[0] hangs on mount 1 and load[2]
        // on mount 3.
        Enemy[] load =
        [
            .. Enumerable
                .Range(1, 3)
                .Select(mount =>
                    Bring(
                        RowOf("Mite"),
                        new()
                        {
                            act_type = ACT_TYPE.TransportEnemyCall,
                            mohter_index = carrier.data_enemy!.id,
                            weapon_index = mount,
                        }
                    )
                ),
        ];
        Step(30);
        Assert.All(load, static it => Assert.True(it is { actType: Enemy.ACT.STANBY, IsShown: true }));
        return load;
    }

    [Fact]
    public void The_place_of_a_lost_part_burns_until_its_ship_goes()
    {
        var ship = BringCarrier();
        var gun = Bring(
            RowOf("Mite"),
            new()
            {
                act_type = ACT_TYPE.EnemyWeapon,
                mohter_index = Carrier,
                weapon_index = 1,
            }
        );
        Step(60);
        Destroy(gun);
        Step(240);
        // A lost part stays visible but is off the field and can't be damaged, until its ship
        // goes.
        Assert.True(gun.IsShown);
        Assert.False(gun.IsOnField);
        Assert.False(Battle.mgrEnemy.CheckEnemyDamage(gun));
        Destroy(ship);
        Step(240);
        Assert.False(gun.IsShown);
        var next = Bring(RowOf("Mite"));
        Step(240);
        // The same object is used again for the next enemy, so being a lost part must leave no
        // trace in it.
        Assert.Equal(gun, next);
        Assert.True(next.IsOnField);
    }

    [Fact]
    public void Fighters_that_fly_beside_a_carrier_fight_on_without_it()
    {
        var ship = BringCarrier();
        var fighter = Bring(
            RowOf("Mite"),
            new()
            {
                act_type = ACT_TYPE.EnemyCall,
                mohter_index = Carrier,
                enemy_dir_x = 60,
            }
        );
        Until(() => fighter.actType == Enemy.ACT.BATTLE, "It doesn't come.");
        Destroy(ship);
        Until(() => !ship.IsShown, "The carrier stays.", 5);
        Step(60);
        Assert.True(fighter.IsOnField);
        Assert.Equal(Enemy.ACT.BATTLE, fighter.actType);
        Destroy(fighter);
        // Ship and fighter count once each, so the fighter did not fall with the ship.
        Assert.Equal(2, Battle.m_DestroyTotalCount);
    }
}
