/*
 * Checks how hits, repairs and stuns change the ships of the squad. The constructor gives each
 * ship the same armour, hull and largest shield, and switches off the leader's gift and the extra
 * damage of the stage, so that each test adds just the effect it is about. Most tests of damage go
 * through Lost, which fills the hull, strikes once and returns the loss. It leaves the shield
 * alone, so they empty the shield first. The tests of stuns and of the filling shield step the
 * battle instead, because those effects need time.
 */
using Vimra.Engine;
using static Vimra.Game.DAMAGE_ARMOR_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Damage, repairs and stuns of the squad.</summary>
public sealed class PlayerDamageTests : BattleRig
{
    public PlayerDamageTests()
    {
        Open();
        Battle.is_play = true;
        Battle.mgrIntro.is_intro = false;
        HoldScript();
        Battle.m_PlayerLeaderData.m_LeaderBuffData = null;
        PLAY_DATA.ins.STAGE_STATE = 0;
        // Only the largest shield is set here, not the present one, so a test that depends on the
        // shield must set it.
        foreach (var it in Battle.list_player)
        {
            it!.data.Armor_type = Heavy_Armor;
            it.data.hp = 1000;
            it.data.hpmax = 1000;
            it.data.shieldmax = 100;
        }
    }

    // Armour changes the damage by 30 percent here.
    [Theory]
    [InlineData(100, None, 40, 60, 1000)]
    [InlineData(100, None, 100, 0, 1000)]
    [InlineData(30, None, 100, 0, 930)]
    [InlineData(30, Light_Armor, 100, 0, 930)]
    [InlineData(30, Heavy_Armor, 100, 0, 909)]
    [InlineData(30, Shield, 100, 0, 951)]
    [InlineData(0, Heavy_Armor, 100, 0, 900)]
    [InlineData(0, None, -50, 0, 1000)]
    [InlineData(0, None, float.NaN, 0, 1000)]
    public void A_hit_goes_through_the_shield_to_the_hull(
        float shield,
        DAMAGE_ARMOR_TYPE type,
        float power,
        float shieldLeft,
        float hullLeft
    )
    {
        // With a shield of 30, a hit of 100 leaves 70 for the hull. Against heavy armour its own
        // type makes that 91 and leaves 909, while the type for shields makes it 49 and leaves
        // 951. With no shield to begin with, the full 100 is lost without a share for armour.
        // Negative power and NaN change nothing.
        Lead.data.shield = shield;
        Lead.Damage(power, type, null, DAMAGE_FONT_TYPE.DamageType);
        Assert.Equal(shieldLeft, Lead.data.shield);
        Assert.Equal(hullLeft, MathF.Round(Lead.data.hp));
    }

    [Fact]
    public void A_shield_that_fills_up_keeps_what_it_loses_meanwhile()
    {
        Lead.data.shield = 20;
        // The routine adds its 60 bit by bit and doesn't steer for a fixed end. From 20 it would
        // reach 80, and the 5 lost on the way leave 75.
        Lead.StartRoutine(Lead.UpdateShildRecoveryAni(0.1f, 0, 60, 0.5f));
        Step(20);
        Lead.data.shield -= 5;
        Step(40);
        Assert.Equal(75, Lead.data.shield, 0.01f);
    }

    [Fact]
    public void Passive_skills_and_debuffs_change_the_damage_by_their_shares()
    {
        Lead.data.shield = 0;
        // The shares are multiplied: 100 becomes 50, and a fifth more makes 60. If they were
        // summed, 70 would be lost.
        Lead.damage_down_per = 0.5f;
        Lead.data.HitDamagePer = 0.2f;
        // Half of it, and a fifth more
        Assert.Equal(60, Lost(100));
    }

    /// <summary>Of several protections of this kind the best one counts.</summary>
    [Theory]
    [InlineData("missile_a", 80)]
    [InlineData("tail", 80)]
    [InlineData("beam_red", 100)]
    public void A_protection_against_missiles_counts_for_guided_shots(string model, float lost)
    {
        Lead.data.shield = 0;
        Lead.SetMissileDamageDownPer(0.2f);
        // The weaker protection comes second, so it must neither replace the 0.2 nor add to it: 80
        // is lost, not 90 or 70.
        Lead.SetMissileDamageDownPer(0.1f);
        Assert.Equal(lost, Lost(100, model));
    }

    [Fact]
    public void Protections_against_beams_from_skills_and_buffs_add_up()
    {
        Lead.data.shield = 0;
        Lead.SetLaserDamageDownPer(0.5f);
        // Each protection takes half of what the other leaves, so 100 falls to 50 and then to 25.
        // A plain sum of the shares would leave nothing.
        Lead.data.m_LaserDamageDownPer = 0.5f;
        Assert.Equal(25, Lost(100, "beam_red"));
    }

    [Fact]
    public void A_stage_that_is_too_hard_raises_the_damage()
    {
        Lead.data.shield = 0;
        PLAY_DATA.ins.STAGE_STATE = 0.5f;
        Assert.Equal(150, Lost(100));
    }

    [Fact]
    public void A_lead_that_dodges_protects_itself_and_its_wingmen()
    {
        var wingman = BareWingman();
        // This value alone puts the lead in its dodge. Nothing is set on the wingman, so its own
        // zero below can only come from the lead.
        Lead.quick_move_cool = -1e9;
        Assert.Equal(0, Lost(100));
        Assert.Equal(0, Lost(100, from: wingman));
    }

    [Fact]
    public void An_invincible_lead_does_not_protect_its_wingmen()
    {
        var wingman = BareWingman();
        // Unlike a dodge, this flag holds for the ship that has it and for no other.
        Lead.m_IsInvincible = true;
        Assert.Equal(0, Lost(100));
        Assert.Equal(100, Lost(100, from: wingman));
    }

    [Fact]
    public void No_ship_takes_damage_while_a_special_skill_is_shown()
    {
        var wingman = BareWingman();
        ShowSkill();
        Assert.Equal(0, Lost(100));
        Assert.Equal(0, Lost(100, from: wingman));
        // Damage must count again as soon as the message ends, or one special skill would protect
        // the squad for the rest of the battle.
        Battle.mgrUI.skillMSG.End();
        Assert.Equal(100, Lost(100));
    }

    /// <summary>The first wingman, which has no shield, and neither has the lead.</summary>
    static Player BareWingman()
    {
        Lead.data.shield = 0;
        var wingman = Battle.list_squad[0]!;
        wingman.data.shield = 0;
        return wingman;
    }

    [Fact]
    public void Repairs_never_exceed_the_whole_hull_and_shield()
    {
        Lead.data.hp = 900;
        Lead.data.shield = 0;
        // This mends 150 points here: 100 bring the hull from 900 to 1000, and 50 are left over.
        Lead.AddAllyRecoveryPer(150);
        Assert.Equal(1000, Lead.data.hp);
        // What the hull doesn't need goes to the shield.
        Assert.Equal(50, Lead.data.shield);
        // 50 and 80 would make 130, but the shield stops at its largest value of 100.
        Lead.ShieldRecovery(80);
        Assert.Equal(100, Lead.data.shield);
    }

    [Fact]
    public void Only_a_revival_mends_a_lost_ship()
    {
        Lead.data.hp = 0;
        // Neither kind of ordinary repair may lift a hull from zero. Only the flag for a revival,
        // set in the later call, lets the same 100 count.
        Lead.HpRecoveryAni(100, false);
        Lead.HPRecovery(100);
        Assert.Equal(0, Lead.data.hp);
        Lead.HpRecoveryAni(100, true);
        Assert.Equal(100, Lead.data.hp);
    }

    [Fact]
    public void The_warning_of_a_weak_hull_stays_while_another_ship_is_mended()
    {
        var waits = Battle.list_player.First(static it => it != Lead)!;
        Lead.data.hp = 10;
        waits.data.hp = 10;
        Lead.is_HpWarning = waits.is_HpWarning = true;
        Lead.EnableHpWarning();
        // Both ships share one warning on the display. Mending this one clears its own flag, but
        // the display must go on until the lead is mended as well.
        waits.HpRecoveryAni(900, false);
        Assert.True(Battle.mgrUI.status.wavePrint.isEndless);
        Assert.False(waits.is_HpWarning);
        Lead.HpRecoveryAni(900, false);
        Assert.False(Battle.mgrUI.status.wavePrint.isEndless);
    }

    [Fact]
    public void A_stun_ends_by_the_ships_clock()
    {
        Lead.SetEMPApply(0.5f);
        // The longer stun takes over from the shorter one, so the lead must still be stunned
        // shortly before a whole second has passed.
        Lead.SetEMPApply(1);
        var place = Lead.tran.LocalPosition;
        // The lead is given a place to fly to, or its standing still would prove nothing. It must
        // stay while stunned and set off afterwards.
        Lead.dirPosition.X = place.X + 20;
        double end = Lead.GetTime() + 1;
        Until(() => Lead.GetTime() > end - 0.1, "Its clock stands.");
        Assert.True(Lead.m_IsEMP);
        Assert.Equal(place.X, Lead.tran.LocalPosition.X);
        Step(12);
        Assert.False(Lead.m_IsEMP);
        Assert.NotEqual(place.X, Lead.tran.LocalPosition.X);
    }

    [Fact]
    public void A_stunned_wingman_recovers()
    {
        var wingman = Battle.list_squad[0]!;
        // A hidden ship can't be stunned, so the wingman has to be shown again before the second
        // try.
        wingman.SetActive(false);
        wingman.SetEMPApply(1);
        Assert.False(wingman.m_IsEMP);
        wingman.SetActive(true);
        wingman.SetEMPApply(1);
        Step(30);
        Assert.True(wingman.m_IsEMP);
        Step(60);
        Assert.False(wingman.m_IsEMP);
    }

    /// <summary>The hull that a hit costs.</summary>
    /// <param name="model">The model of the shot, if one strikes.</param>
    /// <param name="from">The ship that is hit; the lead, if it is left out.</param>
    static float Lost(float power, string? model = null, Player? from = null)
    {
        var ship = from ?? Lead;
        var bullet = model is null ? null : new Node("bullet").Add<Bullet>();
        bullet.OrNull()?.shotData = new SHOT_DATA { data = new SKILL_DATA { model = model! } };
        // A full hull before each hit makes the calls independent, so a test may strike several
        // times and compare the losses.
        ship.data.hp = 1000;
        ship.Damage(power, None, bullet, DAMAGE_FONT_TYPE.DamageType);
        return MathF.Round(1000 - ship.data.hp);
    }
}
