/*
 * Follows enemies through arrival, damage, death, escape and reuse. Bring takes an enemy from the
 * manager by its model and shows it with a row of data. A hidden enemy goes back to be handed out
 * again, so several tests spoil one, remove it, bring the same model and look for remains on the
 * very same object. Others drive the wave or boss manager directly and check whom it removes,
 * spares or counts. Rows from RowOf are copies and can be changed freely, whereas values set on
 * PLAY_DATA.ins are shared.
 */
using System.Numerics;
using static Vimra.Game.DAMAGE_ARMOR_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Enemies from their arrival to their end, after which they are used again.</summary>
public sealed class EnemyLifeTests : EnemyRig
{
    [Fact]
    public void Enemies_that_take_damage_have_a_collider()
    {
        var models = PLAY_DATA.ins.groupEnemy.Values.Where(static it => it.is_damage).Select(static it => it.model);
        Assert.All(models.Distinct(), static it => Assert.NotNull(Battle.mgrEnemy.GetEnemy(it)!.shipModel!.col_sphere));
    }

    [Fact]
    public void An_enemy_that_falls_counts_once_however_often_it_is_hit()
    {
        var enemy = Bring(RowOf("Mite"));
        Destroy(enemy);
        Destroy(enemy);
        // Damage over time and bombs reach the enemy by other methods than a hit, and they must
        // not count a dead enemy again either.
        enemy.DotDamage(1_000_000, None);
        enemy.DamageBomb(Lead);
        Assert.Equal(1, Battle.m_DestroyTotalCount);
        Assert.False(enemy.IsShown);
    }

    [Fact]
    public void An_enemy_that_has_fallen_is_reused_as_good_as_new()
    {
        var first = Bring(RowOf("Mite"));
        first.SetBuffData(PLAY_DATA.ins.dataBuff.m_Dic.Values.First(static it => it.stringID != 0));
        Destroy(first);
        var second = Bring(RowOf("Mite"));
        // Without this the checks below would prove nothing, as a different object would have no
        // buff to lose.
        Assert.Same(first, second);
        Assert.Empty(second.m_UIBuffFontList);
        Assert.Equal(second.data_enemy!.hp, second.data.hp);
        Step(240);
        Assert.Equal(Enemy.ACT.BATTLE, second.actType);
    }

    // The first digits of the ids of things that the squad guards.
    const int Lamps = 75;

    [Fact]
    public void When_an_enemy_gets_past_only_the_guarded_thing_flashes()
    {
        // Integer division drops the last two digits, so ids from 7500 to 7599 match.
        var lamp = Bring(PLAY_DATA.ins.groupEnemy.Values.First(static it => it.id / 100 == Lamps).Copy());
        var mite = Bring(RowOf("Mite"));
        Step(300);
        Battle.mgrEnemy.StrikeGuarded(0.5f);
        Assert.True(lamp.effHit is { Enabled: true });
        // The pattern is also false for null, so an enemy without a hit effect passes as one that
        // doesn't flash.
        Assert.False(mite.effHit is { Enabled: true });
    }

    [Fact]
    public void The_light_of_a_charged_beam_disappears_with_its_enemy()
    {
        int beam = TestSkills.FromTables(SKILLFUNCTION_DATA_LIST.FUNCTION.ChargeBeam).id;
        var first = Bring(RowOf("Mite"));
        first.SetSkill(beam);
        Step(5);
        Assert.Equal(1, Lights(first));
        Destroy(first);
        // The new enemy has the same model, so it can be the fallen one used again; a beam light
        // left on its node would be counted here.
        Assert.Equal(0, Lights(Bring(RowOf("Mite"))));

        // Leaves out effects whose time_hide is not -1, so that other lights on the enemy don't
        // disturb the count of 1.
        static int Lights(Enemy enemy) =>
            enemy.Node.GetAllBelow<EffectObject>().Count(static it => it.Node.IsActive && it.time_hide == -1);
    }

    [Fact]
    public void An_elite_enemy_that_is_shot_down_is_named() => Assert.True(IsNamed(Elite, static it => Destroy(it)));

    [Fact]
    public void An_elite_enemy_that_burns_down_is_named() =>
        Assert.True(IsNamed(Elite, static it => it.DotDamage(1_000_000, None)));

    [Fact]
    public void Ordinary_enemies_are_not_named()
    {
        Assert.False(IsNamed(Ordinary, static it => Destroy(it)));
        Assert.False(IsNamed(Ordinary, static it => it.DotDamage(1_000_000, None)));
    }

    // Grades of enemies.
    const byte Ordinary = 0;
    const byte Elite = 1;

    /// <summary>Whether the display names an enemy when it falls in some way.</summary>
    static bool IsNamed(byte grade, Action<Enemy> destroy)
    {
        var row = RowOf("Mite");
        row.Grade = grade;
        var feed = Battle.mgrUI.status.destroyEnemy;
        // The feed is reset before the kill, since an entry that was still active would make the
        // answer true for an ordinary enemy as well.
        feed.Init();
        feed.StartGame();
        destroy(Bring(row));
        return feed.arrDestroy.Any(static it => it.obj.IsActive);
    }

    [Fact]
    public void An_item_taken_while_it_slid_or_was_drawn_to_the_lead_is_in_place_when_it_is_reused()
    {
        var item = Bring(RowOf("Mite"));
        // Both transforms are moved by hand, as a slide and a pull would leave them. The model and
        // the body have separate offsets, and both must return to zero.
        item.shipModel!.tran.LocalPosition = new(73, -29, 0);
        item.tranBody.LocalPosition = new(-5, 1, 66);
        item.SetItemMoveCancel();
        item.Hide(true);
        var next = Bring(RowOf("Mite"));
        Assert.Same(item, next);
        Assert.Equal(default, next.shipModel!.tran.LocalPosition);
        Assert.Equal(default, next.tranBody.LocalPosition);
    }

    [Fact]
    public void Enemies_left_after_a_victory_fly_off_and_do_not_count_as_escaped()
    {
        var fighting = Bring(RowOf("Mite"));
        // One enemy is already fighting when victory comes. The other is brought right before it
        // and can be neither targeted nor damaged, so the two leave from different states.
        Until(() => fighting.actType == Enemy.ACT.BATTLE, "It doesn't come.");
        var untouchable = RowOf("Mite");
        untouchable.is_target = untouchable.is_damage = false;
        var coming = Bring(untouchable);
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 5);
        Until(() => !fighting.IsShown && !coming.IsShown, "One stays.", 5);
        Assert.Equal(0, Battle.m_BreakAwayTotalCount);
    }

    [Fact]
    public void Enemies_that_still_wait_do_not_come_after_a_victory()
    {
        var late = Bring(RowOf("Mite"), new() { enemy_show_delay = 2 });
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 5);
        Step(10);
        // An enemy in its WAIT act already has IsShown set, so false means that it was sent away,
        // not merely that its delay of 2 is still running.
        Assert.False(late.IsShown);
    }

    [Fact]
    public void An_elite_enemy_that_escapes_is_taken_on_by_a_waiting_lead()
    {
        var elite = Bring(
            PLAY_DATA.ins.groupEnemy.Values.First(static it => it is { HasSign: true, is_move_end: true })
        );
        // Called directly, so the test need not wait until the enemy has flown its whole path.
        elite.OutEvent();
        Assert.True(Battle.mgrUI.wingmanEngage.CheckEngage(2));
    }

    /// <summary>The enemy has a shield of 100 and a hull of 1000, whose light armour is weak against hits of its own kind.</summary>
    [Theory]
    [InlineData(40, None, 60, 1000)]
    [InlineData(100, None, 0, 1000)]
    [InlineData(150, None, 0, 950)]
    [InlineData(150, Light_Armor, 0, 945)]
    [InlineData(150, Heavy_Armor, 0, 950)]
    [InlineData(-50, None, 100, 1000)]
    [InlineData(float.NaN, None, 100, 1000)]
    public void A_hit_goes_through_the_shield_to_the_hull(
        float power,
        DAMAGE_ARMOR_TYPE type,
        float shieldLeft,
        float hullLeft
    )
    {
        // With 150 against a shield of 100, 50 go on to the hull and leave 950. Light_Armor raises
        // just that remainder by the rate of 0.1, to 55, which leaves 945; raising the whole hit
        // would leave 935. Negative power and NaN change neither value.
        var enemy = BringShielded();
        Hit(enemy, power, type);
        Assert.Equal(shieldLeft, enemy.data.shield);
        // Rounding removes the float error that the factor of 1.1 brings in.
        Assert.Equal(hullLeft, MathF.Round(enemy.data.hp));
    }

    [Fact]
    public void A_weakened_enemy_loses_more()
    {
        var enemy = BringShielded();
        // This raise comes before the shield, unlike that of the armour: 100 × 1.5 = 150, of which
        // the shield takes 100 and the hull 50. If it came after, the shield would swallow the
        // whole hit.
        enemy.data.HitDamagePer = 0.5f;
        Hit(enemy, 100);
        Assert.Equal(0, enemy.data.shield);
        Assert.Equal(950, enemy.data.hp);
    }

    static Enemy BringShielded()
    {
        // Both values are shared data, set here so that the expected figures don't depend on what
        // the tables hold.
        PLAY_DATA.ins.LightArmor_DamageUp_Rate = 0.1f;
        PLAY_DATA.ins.STAGE_AP_HP = 0;
        var row = RowOf("Mite");
        row.hp = 1000;
        row.hpmax = 1000;
        row.shield = 100;
        row.shieldmax = 100;
        row.Armor_type = Light_Armor;
        return Bring(row);
    }

    [Fact]
    public void Enemies_that_no_wave_waits_for_can_be_removed_alone()
    {
        const int Waited = 7001,
            Idle = 7002;
        var (waited, idle) = (RowOf("Mite"), RowOf("Burr"));
        waited.id = Waited;
        waited.is_wave_check = true;
        idle.id = Idle;
        idle.is_wave_check = false;
        var (one, other) = (Bring(waited), Bring(idle));
        // Set by hand because both enemies have only just been brought and haven't gone through
        // their arrival.
        foreach (var it in (Enemy[])[one, other])
            it.is_damage_doing = it.is_target_doing = true;
        var all = Battle.mgrEnemy;
        // The id names the enemy to leave out of the question: the answer is true while the idle
        // one stands, and false below although the waited one is still shown.
        Assert.True(all.IsRemindEnemy(Waited));
        all.RemoveNoneCheckWave();
        Assert.True(one.IsShown);
        Assert.False(other.IsShown);
        Assert.False(all.IsRemindEnemy(Waited));
        all.AllBomb();
        Step(240);
        Assert.False(one.IsShown);
    }

    [Fact]
    public void A_boss_gets_its_weapons_back_as_good_as_new()
    {
        var weapon = ArmBoss();
        weapon.data.hp = 1;
        Battle.mgrBoss.RecreateActiveWeapon();
        // Asks the object from before the call, so the boss must repair this weapon and not put
        // another in its place.
        Assert.Equal(weapon.data.hpmax, weapon.data.hp);
    }

    [Fact]
    public void Only_weapons_stay_beside_a_boss_whose_company_is_sent_away()
    {
        var weapon = ArmBoss();
        var boss = Battle.mgrBoss;
        boss.emgBoss = Bring(RowOf("Gorse"));
        var guest = Bring(RowOf("Mite"));
        // Has the same model as the guest; the act type of its wave entry is what saves it.
        var gun = Bring(RowOf("Mite"), new() { act_type = ACT_TYPE.Vorlance });
        boss.DestroyNotBoss();
        Assert.True(boss.emgBoss!.IsShown);
        Assert.True(weapon.IsShown);
        Assert.True(gun.IsShown);
        Assert.False(guest.IsShown);
    }

    /// <summary>Gives the boss of the stage a weapon, which the script names.</summary>
    static Enemy ArmBoss()
    {
        const int Weapon = 7003;
        var kind = RowOf("Mite");
        kind.id = Weapon;
        // RecreateActiveWeapon needs the weapon in three places first: its row in the enemy table,
        // its entry in a wave of the stage, and its id among the boss's active weapons. The boss
        // also needs mission data.
        PLAY_DATA.ins.groupEnemy[Weapon] = kind;
        PLAY_DATA.ins.stage!.wave[0].enemys.Add(new() { act_type = ACT_TYPE.EnemyWeapon, enemy_index = Weapon });
        var boss = Battle.mgrBoss;
        boss.data = new WAVE_MISSION_DATA();
        boss.dicActiveWeapon = [Weapon];
        boss.RecreateActiveWeapon();
        return Battle.mgrEnemy.GetActiveEnemy(Weapon)!;
    }

    [Fact]
    public void An_enemy_that_reuses_a_fallen_boss_is_not_taken_for_it()
    {
        var fallen = Battle.mgrBoss.emgBoss = Bring(RowOf("Gorse"));
        fallen.Hide(false);
        Assert.Same(fallen, Bring(RowOf("Gorse")));
        // The boss manager must let go of the object once it serves as another enemy, or it would
        // treat the newcomer as its boss.
        Assert.Null(Battle.mgrBoss.emgBoss);
    }

    [Fact]
    public void The_targets_on_a_boss_are_no_enemies_of_their_own()
    {
        var great = Bring(RowOf("Garland"));
        var places = great.listMultiTarget.Select(static it => it.tran.LocalPosition).ToArray();
        for (int frame = 0; frame < 60; frame++)
            Battle.mgrEnemy.UpdateIntro(false);
        // If the targets were moved as enemies, 60 rounds of the intro would have shifted them
        // from their places on the boss.
        Assert.Equal(places, great.listMultiTarget.Select(static it => it.tran.LocalPosition));
        great.actType = Enemy.ACT.BATTLE;
        // A boss is listed once, not with each of its places, or repairs would mend it several times.
        Assert.Equal([great], Battle.mgrEnemy.GetFieldSelList(great.tran.Position, 3000, "0"));
    }

    [Fact]
    public void An_enemy_that_jumps_in_late_is_not_seen_before()
    {
        var enemy = Bring(
            RowOf("Mite"),
            new()
            {
                act_type = ACT_TYPE.EnemyHyper,
                Stype = SHOW_ENEMY_DATA.STYPE.HyperAni,
                Svalue = PLAY_DATA.ins.dataAnimation.dic.Keys.First(),
                enemy_show_delay = 6,
            }
        );
        // Far too short for the delay of 6, so an effect seen now would give the enemy away. The
        // limit of 12 below leaves time for the delay and the jump.
        Step(20);
        Assert.DoesNotContain(Battle.mgrEffect.Node.GetAllBelow<EffectObject>(), static it => it.IsShown);
        Until(() => enemy is { actType: Enemy.ACT.BATTLE, IsOnField: true }, "Nobody sees it.", 12);
    }

    [Fact]
    public void An_enemy_removed_during_its_jump_is_whole_when_it_is_reused()
    {
        var first = Bring(RowOf("Mite"));
        first.aniFighter.Play("JumpIn");
        // Stops in the middle of the animation, when tranAni may be moved or scaled. Hiding must
        // not leave it so for the next enemy.
        Step(5);
        first.Hide(false);
        var next = Bring(RowOf("Mite"));
        Assert.Same(first, next);
        Assert.Equal(Vector3.Zero, next.tranAni.LocalPosition);
        Assert.Equal(Vector3.One, next.tranAni.LocalScale);
    }
}
