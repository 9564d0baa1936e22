using System.Numerics;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;
using VALUE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Things that skills put into the field, from the tables of the game.</summary>
public sealed class SetupObjectTests : BattleRig
{
    public SetupObjectTests()
    {
        Open();
        Battle.is_play = false;
        Lead.is_intro = false;
        Lead.tran.Position = Vector3.Zero;
        TakeShieldOfLead(hull: 1000);
    }

    /// <summary>Sets up a thing, and waits until it has come to its place.</summary>
    /// <param name="owner">The lead, if it is left out.</param>
    static SetupObject Place(FUNCTION kind, ShipSkill? owner = null, float distance = 100)
    {
        var row = PLAY_DATA.ins.dataSetupObject.m_Dic.Values.First(it => it.Func == kind);
        var it = SetUp(row, owner ?? Lead, distance);
        for (int left = 600; left > 0 && it.m_ObjectStep != SetupObject.ObjectStep.Battle; left--)
            Work(0);
        return it;
    }

    /// <summary>Lets the things in the field work for some seconds, and at least for a frame.</summary>
    static void Work(float seconds)
    {
        for (int frame = 0; frame <= seconds * 60; frame++)
        {
            Battle.is_play = false;
            Step();
            Battle.mgrObject.ObjectUpdate();
            Battle.mgrObject.ResetList();
        }
    }

    public static TheoryData<FUNCTION> Kinds => [.. Enum.GetValues<FUNCTION>()[1..^1]];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Each_kind_flies_out_and_goes_when_its_time_is_over(FUNCTION kind)
    {
        var foe = Foes.Make(0, 250);
        var it = Place(kind, distance: 100);
        Battle.mgrUI.aim.targetEnemy = foe;
        Assert.Equal(SetupObject.ObjectStep.Battle, it.m_ObjectStep);
        Assert.Equal(100, it.tran.Position.Z, 1);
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
        Assert.Equal(0, Lead.data.add_rate_power, 3);
        Assert.Equal(0, Lead.data.add_normal_delay, 3);
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_thing_that_is_taken_away_leaves_nothing_in_the_field(FUNCTION kind)
    {
        var it = Place(kind);
        Work(2);
        it.Hide();
        Work(5);
        Assert.Empty(Battle.m_TopMainTargetPlayer);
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

        float Lost(float beside)
        {
            var it = Place(FUNCTION.BeamTarget);
            it.data.shield = 0;
            it.data.hp = 1e6f;
            foe.SetSkill(TestSkills.GateInTheMiddle, Lead, Aims.AtTarget);
            Step();
            var piece = ShotsInSight.First(static it => it.bar is not null);
            piece.tran.Position = it.GetTargetPos() + beside * piece.tran.Right;
            Battle.mgrObject.ObjectUpdate();
            float lost = 1e6f - it.data.hp;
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
        Lead.hp_level = 70;
        Lead.data.shieldmax = 0;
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
        thing.data.hp /= 2;
        Work(0.1f);
        Assert.True(bar.uiBar.obj.IsShown);
    }

    // Whom a lamp reaches.
    const int Owner = 0;
    const int Wingmen = 1;
    const int AllShips = 2;

    /// <summary>The cases give the hulls afterwards. Each was 100 of 1000, and the lamp gives 5 percent three times.</summary>
    [Theory]
    [InlineData(Owner, 250, 100, 100)]
    [InlineData(Wingmen, 250, 250, 100)]
    [InlineData(AllShips, 250, 250, 250)]
    public void A_lamp_mends_a_share_of_each_ship_that_it_reaches(int to, int lead, int wingman, int other)
    {
        Give(FUNCTION.HPRepairObject, (VALUE.ApplyTo, to), (VALUE.HPRepairPer, 5000), (VALUE.DotTime, 1000));
        Player[] ships = [Lead, Battle.list_squad[0]!, Battle.list_player[1]!];
        foreach (var it in ships)
            (it.data.hp, it.data.hpmax) = (100, 1000);
        Place(FUNCTION.HPRepairObject);
        // The lamp repairs at once, and again with each second.
        Work(2.5f);
        Assert.Equal([lead, wingman, other], ships.Select(static it => (int)MathF.Round(it.data.hp)));
    }

    [Fact]
    public void A_lamp_fills_the_gauge_of_the_special_skill()
    {
        Give(FUNCTION.SPGainObject, (VALUE.SPGainPer, 2000), (VALUE.DotTime, 1000));
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = 0;
        Place(FUNCTION.SPGainObject);
        // Two percent at once, and again with each second
        Work(2.5f);
        Assert.Equal(3 * 0.02f, gauge.m_Vimra / gauge.m_VimraMax, 0.001f);
    }

    [Fact]
    public void A_lamp_makes_the_lead_stronger()
    {
        Give(FUNCTION.PowerUpObject, (VALUE.PowerUpPer, 20));
        Place(FUNCTION.PowerUpObject);
        Work(0.2f);
        Assert.Equal(0.2f, Lead.data.add_rate_power, 0.001f);
    }

    [Fact]
    public void A_lamp_makes_the_guns_of_the_lead_quicker()
    {
        Give(FUNCTION.NormalSpeedUpObject, (VALUE.SpeedUpDelayPer, 30), (VALUE.SpeedUpDelay2Per, 40));
        float pause = Lead.shotData[0].GetSkillDelay2();
        Place(FUNCTION.NormalSpeedUpObject);
        Work(0.2f);
        Assert.Equal(-0.4f * pause, Lead.data.add_normal_delay2, 0.001f);
    }

    /// <summary>Gives a kind of things other figures.</summary>
    static void Give(FUNCTION kind, params (VALUE Type, int Value)[] values)
    {
        var data = PLAY_DATA.ins;
        int skill = data.dataSetupObject.m_Dic.Values.First(it => it.Func == kind).setup_skill;
        var work = data.dataSkillFnc.dic[data.dataSkill.dic[skill].function_id];
        work.Types = [.. values.Select(it => it.Type)];
        work.Values = [.. values.Select(it => it.Value)];
    }

    [Fact]
    public void A_shield_is_larger_than_the_lamp_that_raises_it()
    {
        var shield = Place(FUNCTION.ShieldGenerator);
        Work(2);
        Assert.InRange(BattleSides.RadiusOf(shield), 12, 14);
        shield.Hide();
        // The next thing uses the same model.
        Assert.InRange(BattleSides.RadiusOf(Place(FUNCTION.PowerUpObject)), 1, 6);
    }

    [Fact]
    public void A_weight_ignores_enemies_that_have_just_fallen()
    {
        var foe = Foes.Make(0, 150);
        foe.data.hp = 0;
        Battle.mgrUI.aim.listEnemy.Add(foe);
        var it = Place(FUNCTION.IonMaceObject);
        Work(0.5f);
        Assert.Equal(100, it.tran.Position.Z, 1);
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
        for (int i = 1; i < it.m_MaxHitCount; i++)
            it.Damage(1000, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
        Work(0.5f);
        Assert.True(it.IsShown);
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
        var foe = Foes.Make(60, 160);
        Fill(FUNCTION.HitAbsorbEMPObject);
        Assert.True(foe.m_IsEMP);
        Fill(FUNCTION.HitAbsorbGFieldObject);
        Work(1);
        Assert.Equal(Enemy.CrowdControlState.GravityField, foe.m_CrowdControlState);

        static void Fill(FUNCTION kind)
        {
            var it = Place(kind);
            it.m_HitCount = it.m_MaxHitCount;
            Work(0.1f);
            Assert.False(it.IsShown);
        }
    }

    [Theory]
    [InlineData(FUNCTION.AllBulletEraseAreaObject)]
    [InlineData(FUNCTION.HitAbsorbBombObject)]
    [InlineData(FUNCTION.HitAbsorbEMPObject)]
    [InlineData(FUNCTION.HitAbsorbIonType3Object)]
    public void The_light_of_a_wave_or_burst_is_as_large_as_its_area(FUNCTION kind)
    {
        var it = Place(kind);
        it.m_HitCount = it.m_MaxHitCount;
        Work(0);
        var scaled = Battle
            .Node.Root.GetAllBelow<EffectObject>()
            .Where(static it => it.IsShown && it.tran.Scale.X != 1);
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
        float before = it.data.shield + it.data.hp;
        var foe = Foes.Make(0, 100, model);
        foe.data.crash_power = 10;
        Work(0);
        Assert.True(it.data.shield + it.data.hp < before);
        Assert.Equal(bearsIt, foe is { IsShown: true, is_hide_delay: false });
    }

    [Fact]
    public void A_lead_that_flies_into_a_thing_of_the_enemies_is_hurt_and_breaks_it()
    {
        var theirs = Place(FUNCTION.BeamTarget, Foes.Make(0, 400), 100);
        Lead.tran.Position = theirs.tran.Position;
        Lead.UpdateCollisionCrash();
        Assert.False(theirs.IsShown);
        Assert.InRange(Lead.data.hp, 1, 999);
    }

    [Fact]
    public void A_turret_shoots_at_the_other_side_and_is_shot_by_it()
    {
        var foe = Foes.Make(0, 400);
        Battle.mgrEnemy.list.ForEach(static it => it.data.TargetDistanceMax = 1000);
        var theirs = Place(FUNCTION.BeamTarget, foe, 100);
        Assert.InRange(theirs.tran.Position.Z, 290, 300);
        Work(1);
        Assert.Contains(ShotsInSight, static it => !it.is_player);
        Assert.DoesNotContain(ShotsInSight, static it => it.is_player);
        float hull = theirs.data.hp + theirs.data.shield;
        var bullet = Fire(TestSkills.Bolt())!;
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
        var mines = Battle.mgrObject.m_DicModel["Mine"].All.Where(static one => one.IsShown).ToArray();
        Assert.True(mines.Length > 2);
        Work(1);
        var bowl = Place(FUNCTION.HitAbsorbBombObject, Foes.Make(0, 900));
        Lead.tran.Position = bowl.tran.Position = mines[0].tran.Position;
        Work(0.1f);
        Assert.Equal(MineObject.MineStep.Battle, mines[0].m_MineObject!.m_ObjectStep);
        var foe = Foes.Make(mines[0].tran.Position.X, mines[0].tran.Position.Z);
        foe.tran.Position = mines[0].tran.Position;
        Work(0.1f);
        Assert.Equal(MineObject.MineStep.Reaction, mines[0].m_MineObject!.m_ObjectStep);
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
