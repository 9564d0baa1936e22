/*
 * Takes the things that skills put into the field through their life: flying out, being hit,
 * ramming, and going by themselves or by Hide. Tests get a thing from Place, which lets frames
 * pass until it has come to its place, and then let time go by with Work. The theories over Kinds
 * hold each function to the same rules. Things and models are used again after they are hidden, so
 * several tests also check that nothing of the last use stays behind.
 */
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>What all things that skills put into the field have in common.</summary>
public sealed class SetupObjectTests : SetupObjectTest
{
    /// <summary>
    /// The values come in ascending order, and the range leaves out the first and the last of them.
    /// A function that is added in between is tested without a change here.
    /// </summary>
    public static TheoryData<FUNCTION> Kinds => [.. Enum.GetValues<FUNCTION>()[1..^1]];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Each_kind_flies_out_and_goes_when_its_time_is_over(FUNCTION kind)
    {
        var foe = Foes.Make(0, 250);
        var it = Place(kind, distance: 100);
        Battle.mgrUI.aim.targetEnemy = foe;
        // Place gives up after 600 tries and returns the thing all the same, so its arrival has to
        // be checked.
        Assert.Equal(SetupObject.ObjectStep.Battle, it.m_ObjectStep);
        Assert.Equal(100, it.tran.Position.Z, 1);
        // A thing with 9 seconds of time gets (9 + 3) * 4 / 3 = 16 seconds to end.
        OutlastTime(it);
        Assert.False(it.IsShown);
        Assert.Null(it.uiHP);
        // The thing itself is free to be set up again.
        Assert.Same(it, Place(kind));
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void The_lead_is_as_before_when_a_thing_has_gone(FUNCTION kind)
    {
        Foes.Make(0, 250);
        OutlastTime(Place(kind));
        // What a thing adds to the lead's rates it has to take back in full. Both rates start at
        // 0, so any remainder shows here.
        Assert.Equal(0, Lead.data.add_rate_power, 3);
        Assert.Equal(0, Lead.data.add_normal_delay, 3);
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_thing_that_is_taken_away_leaves_nothing_in_the_field(FUNCTION kind)
    {
        var it = Place(kind);
        Work(2);
        // Hidden after two seconds, not by its own clock. The five seconds that follow give
        // anything it left at work the time to end, or to show up.
        it.Hide();
        Work(5);
        Assert.Empty(Battle.m_TopMainTargetPlayer);
        // All models are searched, not only that of the thing, since a thing can bring others with
        // it, as mines are.
        Assert.DoesNotContain(
            Battle.mgrObject.m_DicModel.Values.SelectMany(static it => it.All),
            static one => one.IsShown
        );
    }

    // Some things work on for a while when their time is over.
    static void OutlastTime(SetupObject it) => Work((it.Active_time + 3) * 4 / 3);

    [Fact]
    public void A_thing_takes_half_of_what_hits_it_first_on_its_shield()
    {
        var it = Place(FUNCTION.BeamTarget);
        it.data.shield = 30;
        it.data.hp = 100;
        // Half of 100 is 50: the shield takes 30 of it and the hull the other 20, which leaves 80.
        // The 160 below are halved to 80 and use up just that.
        it.Damage(100, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Assert.Equal(0, it.data.shield);
        Assert.Equal(80, it.data.hp);
        it.Damage(160, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Assert.False(it.IsShown);
    }

    [Fact]
    public void The_bars_of_a_wall_hit_things_less_hard_than_its_hearts()
    {
        var foe = Foes.Make(0, 350);
        float heart = Lost(0),
            bar = Lost(10);
        Assert.True(heart > 0 && bar > 0 && bar < heart / 2, $"{heart}, {bar}");

        // Returns the hull that a thing loses to one piece of the gate that stands so far beside
        // its middle. The shield is taken away, so that the whole loss shows on the hull.
        float Lost(float beside)
        {
            var it = Place(FUNCTION.BeamTarget);
            it.data.shield = 0;
            it.data.hp = 1e6f;
            foe.SetSkill(TestSkills.GateInTheMiddle, Lead, Aims.AtTarget);
            Step();
            var piece = ShotsInSight.First(static it => it.bar is not null);
            piece.tran.Position = it.GetTargetPos() + beside * piece.tran.Right;
            // Only the things are updated after the piece has been moved, so it is judged where it
            // was put, with no Step in between.
            Battle.mgrObject.ObjectUpdate();
            float lost = 1e6f - it.data.hp;
            // Shots and thing are cleared away before the second measure, which then starts like
            // the first.
            Battle.mgrBullet.SetResult();
            it.Hide();
            return lost;
        }
    }

    [Theory]
    [InlineData(AIR_DATA.PLAYER_TYPE.Player, 70)]
    [InlineData(AIR_DATA.PLAYER_TYPE.SummonPlayer, 0)]
    [InlineData(AIR_DATA.PLAYER_TYPE.Friend, 900)]
    public void The_shield_of_a_thing_grows_with_its_owners_level_or_flagship(AIR_DATA.PLAYER_TYPE owner, float given)
    {
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with
        {
            Companion = new() { UserData = new() { FlagShip = new() { AP = 900 } } },
        };
        // The level is the same for all three owners. So the 0 and the 900 show that it counts for
        // the player alone, and that a friend's things go by the AP of the flagship.
        Lead.hp_level = 70;
        Lead.data.shieldmax = 0;
        // The type must be set before Place, since the shield is given when the thing is set up.
        Lead.data.type = owner;
        Assert.Equal(given, Place(FUNCTION.BeamTarget).data.shieldmax);
    }

    [Fact]
    public void The_time_of_a_thing_is_shown_from_the_start_and_its_hull_after_the_first_damage()
    {
        Lead.hp_level = 10;
        var thing = Place(FUNCTION.BeamTarget);
        var bar = thing.uiHP!;
        Work(0.1f);
        Assert.False(bar.uiBar.obj.IsShown);
        Assert.True(bar.uiTimeBar.obj.IsShown);
        // The hull is lowered without a call of Damage, so the bar has to notice the loss from the
        // hull itself.
        thing.data.hp /= 2;
        Work(0.1f);
        Assert.True(bar.uiBar.obj.IsShown);
    }

    [Fact]
    public void A_shield_is_larger_than_the_lamp_that_raises_it()
    {
        var shield = Place(FUNCTION.ShieldGenerator);
        Work(2);
        Assert.InRange(BattleSides.RadiusOf(shield), 12, 14);
        // The radius is a matter of the field, and must not change with the view.
        Battle.mgrCam.SetCamera(Views.FromAbove, nextval: 0, speed: 0);
        Assert.InRange(BattleSides.RadiusOf(shield), 12, 14);
        shield.Hide();
        // The next thing uses the same model.
        Assert.InRange(BattleSides.RadiusOf(Place(FUNCTION.PowerUpObject)), 1, 6);
    }

    [Theory]
    [InlineData(FUNCTION.AllBulletEraseAreaObject)]
    [InlineData(FUNCTION.HitAbsorbBombObject)]
    [InlineData(FUNCTION.HitAbsorbEMPObject)]
    [InlineData(FUNCTION.HitAbsorbIonType3Object)]
    public void The_light_of_a_wave_or_burst_is_as_large_as_its_area(FUNCTION kind)
    {
        var it = Place(kind);
        // The count is set to full by hand, so that a single frame is enough to set off the burst.
        it.m_HitCount = it.m_MaxHitCount;
        Work(0);
        var scaled = Battle
            .Node.Root.GetAllBelow<EffectObject>()
            .Where(static it => it.IsShown && it.tran.Scale.X != 1);
        // With no scaled effect at all, the check below would pass without having looked at
        // anything.
        Assert.NotEmpty(scaled);
        // An effect that doesn't tell its own size is enlarged by the whole radius, and fills the picture.
        Assert.DoesNotContain(scaled, static it => it.m_EffctSize == 1);
    }

    [Theory]
    [InlineData("Mite", false)]
    [InlineData("Garland", true)]
    public void A_thing_rams_enemies_that_come_near_but_destroys_no_boss(string model, bool bearsIt)
    {
        var it = Place(FUNCTION.ShieldGenerator);
        // Shield and hull are added up, as it doesn't matter here which of them bears the blow.
        float before = it.data.shield + it.data.hp;
        var foe = Foes.Make(0, 100, model);
        foe.data.crash_power = 10;
        Work(0);
        Assert.True(it.data.shield + it.data.hp < before);
        // A destroyed enemy may stay visible until its delayed hiding, so being shown isn't enough
        // to count as alive.
        Assert.Equal(bearsIt, foe is { IsShown: true, is_hide_delay: false });
    }

    [Fact]
    public void A_lead_that_flies_into_a_thing_of_the_enemies_is_hurt_and_breaks_it()
    {
        // The thing flies from the foe at 400 towards the lead, and so belongs to the other side.
        var theirs = Place(FUNCTION.BeamTarget, Foes.Make(0, 400), 100);
        Lead.tran.Position = theirs.tran.Position;
        Lead.UpdateCollisionCrash();
        Assert.False(theirs.IsShown);
        // The lead began with a hull of 1000 and no shield. It must lose something, but live.
        Assert.InRange(Lead.data.hp, 1, 999);
    }
}
