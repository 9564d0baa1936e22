/*
 * Gives buffs and debuffs to ships and checks what they change, for how long, and what the player
 * sees of them. Most tests open a battle that stands still, hand a buff to the lead through Give
 * or GiveFromHit, and let time pass with TickBuffs, which steps a frame and then calls BuffCheck
 * itself. Tests that need the display or a change of ships begin a real battle and wait with
 * Until. Buffs made by Power share one group and displace each other, while those that must act
 * side by side get a group each.
 */
using System.Numerics;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game.Tests;

/// <summary>Buffs and debuffs of ships: their order, figures, names and lights.</summary>
public sealed class BuffTests : BattleRig
{
    [Fact]
    public void Buffs_of_a_group_work_one_after_the_other_by_priority_and_strength()
    {
        const int Strong = 1,
            Lasting = 2,
            Urgent = 3;
        Open();
        Give(Power(Strong, percent: 10, seconds: 4));
        Give(Power(Lasting, percent: 5, seconds: 8));
        // Both have priority 1, so the greater value wins: 10 percent act, not the 5 that came
        // last and not the sum of 15.
        Assert.Equal(0.1f, Lead.data.add_rate_power, 3);
        Give(Power(Urgent, percent: 1, seconds: 2, priority: 2));
        // Urgent is the weakest with 1 percent, but its priority of 2 goes before strength.
        Assert.Equal(0.01f, Lead.data.add_rate_power, 3);
        // The list holds only the buff of the group that acts. The displaced ones are not in it,
        // though they come back later.
        Assert.Equal([Urgent], Lead.m_BuffList.Select(it => it.m_BuffData.id));
        // Time also runs for buffs that wait. At 2.5 seconds Urgent is over and Strong returns. At
        // 4.5 Strong's 4 seconds have passed, although it acted for only part of them, and Lasting
        // takes over. At 8.5 its 8 seconds are over, too.
        TickBuffs(2.5f);
        Assert.Equal(0.1f, Lead.data.add_rate_power, 3);
        TickBuffs(2);
        Assert.Equal(0.05f, Lead.data.add_rate_power, 3);
        TickBuffs(4);
        Assert.Equal(0, Lead.data.add_rate_power, 3);
        Assert.Empty(Lead.m_BuffList);
    }

    [Fact]
    public void A_buff_that_comes_again_lasts_longer_and_counts_once()
    {
        Open();
        Give(Power(1, percent: 10, seconds: 2));
        TickBuffs(1.5f);
        Give(Power(1, percent: 10, seconds: 2));
        TickBuffs(1.5f);
        // Three seconds after the first giving, the buff still acts because its 2 seconds count
        // from the second one, at 1.5. The value of 0.1 instead of 0.2 shows that it isn't added
        // twice. One more second takes it past its end at 3.5.
        Assert.Equal(0.1f, Lead.data.add_rate_power, 3);
        TickBuffs(1);
        Assert.Equal(0, Lead.data.add_rate_power, 3);
    }

    [Fact]
    public void The_text_of_a_buff_that_is_renewed_often_disappears_soon_after_its_end()
    {
        Begin();
        Until(() => !Lead.is_intro, "The lead never comes in.");
        var buff = Power(1, percent: 10, seconds: 2);
        buff.stringID = PLAY_DATA.ins.strBuffSKill.dic.Keys.First();
        // The buff is renewed every tenth of a second, before it can end. If each renewal queued a
        // text of its own, twenty of them would have to be shown in turn.
        for (int i = 0; i < 20; i++)
        {
            Give(buff);
            TickBuffs(0.1f);
        }
        Assert.True(Lead.m_isStartBuffFont, "Nothing tells of the buff.");
        Until(() => !Lead.m_isStartBuffFont, "It is shown long after the buff has ended.", 8);
    }

    [Fact]
    public void The_name_of_the_next_buff_grows_and_does_not_flash_before()
    {
        Begin();
        Until(() => !Lead.is_intro, "The lead never comes in.");
        HoldFire();
        int[] names = [.. PLAY_DATA.ins.strBuffSKill.dic.Keys.Take(2)];
        // The names go straight into the queue without any buff, so the test knows which text
        // comes second.
        foreach (int name in names)
            Lead.m_UIBuffFontList.Enqueue(new() { m_ID = name });
        string next = PLAY_DATA.ins.strBuffSKill.dic[names[1]].name;
        UIBuffFont? text = null;
        // Until stops at the first frame in which the text is active, so the scale below is the
        // one it starts with. A scale near 1 there would be the flash.
        Until(() => (text = Find(next)) != null, "It doesn't come.", 8);
        Assert.InRange(text!.aniTran.LocalScale.X, 0, 0.1f);

        // An inactive text may still hold a name from before, so only active ones count.
        static UIBuffFont? Find(string name) =>
            Battle.mgrUI.buffFontManager.buffFonts.Find(it => it.obj.IsActive && it.text.Value == name);
    }

    [Fact]
    public void All_figures_of_a_ship_are_as_before_when_its_buffs_end()
    {
        Open();
        // Figures reads the public fields by reflection, so a field added later is compared as
        // well. It rounds floats to three places, which hides the small errors of adding and
        // subtracting, and adds 0 so that a negative zero doesn't give a different text.
        var before = Figures();
        // Each code gets an id and a group of its own. In a common group the buffs would displace
        // each other and only one would be tested.
        int id = 0;
        foreach (var code in Enum.GetValues<BUFF_CODE>())
            Give(
                new()
                {
                    id = ++id,
                    Group = id,
                    BuffCode = code,
                    Value1 = 20,
                    Value2 = 30,
                    Time = 1,
                }
            );
        // Without this check the test would also pass if no buff had changed anything.
        Assert.NotEqual(before, Figures());
        Lead.ClearBuff();
        Assert.Equal(before, Figures());
    }

    [Fact]
    public void Damage_over_time_comes_in_steps()
    {
        Open();
        // With no shield, all damage goes to the hull, where it is measured.
        Lead.data.shield = 0;
        Lead.data.hp = Lead.data.hpmax;
        // Value1 is the share of the hit in percent, Value2 the milliseconds between steps. In 2.2
        // seconds steps fall at 0.5, 1, 1.5 and 2. Each takes 10 of the hit's 20, so 40 are gone
        // in the end, and the last 0.2 seconds bring no further step.
        var burn = new BUFF_DATA
        {
            id = 1,
            BuffCode = BUFF_CODE.DotTimeDamagePer,
            Type = BUFF_DATA_LIST.TYPE_DEBUFF_DOT,
            Value1 = 50,
            Value2 = 500,
            Time = 2.2f,
        };
        GiveFromHit(burn);
        TickBuffs(3);
        // A step each half second takes half of the hit.
        Assert.Equal(4 * DamageOfHit / 2, Lead.data.hpmax - Lead.data.hp, 0.01f);
    }

    [Fact]
    public void A_debuff_that_has_waited_for_a_stronger_one_begins_with_a_whole_step()
    {
        Open();
        Lead.data.shield = 0;
        Lead.data.hp = Lead.data.hpmax;
        // The first debuff does no damage, but its priority keeps the second one waiting for 1.5
        // seconds. With steps of one second, the second's first step is then due at 2.5: nothing
        // is lost at 2.3, and half of the hit at 2.7. Steps counted from the giving would already
        // have fallen at 1 and 2.
        Burn(1, percent: 0, seconds: 1.5f, priority: 2);
        Burn(2, percent: 50, seconds: 5, priority: 1);
        TickBuffs(2.3f);
        Assert.Equal(0, Lead.data.hpmax - Lead.data.hp, 0.01f);
        TickBuffs(0.4f);
        Assert.Equal(DamageOfHit / 2, Lead.data.hpmax - Lead.data.hp, 0.01f);

        static void Burn(int id, int percent, float seconds, int priority) =>
            GiveFromHit(
                new()
                {
                    id = id,
                    Group = SameGroup,
                    BuffCode = BUFF_CODE.DotTimeDamagePer,
                    Type = BUFF_DATA_LIST.TYPE_DEBUFF_DOT,
                    Value1 = percent,
                    Value2 = 1000,
                    Time = seconds,
                    Priority = priority,
                }
            );
    }

    [Fact]
    public void A_buff_for_the_squad_reaches_its_wingmen_once()
    {
        Open();
        Give(Power(1, percent: 10, seconds: 4, to: BUFF_DATA_LIST.ApplyToSquad));
        Assert.Equal(0.1f, Lead.data.add_rate_power, 3);
        // The first two places of the squad get the buff, the next two stay at 0. A value of 0.2
        // would mean that a wingman got it twice.
        Assert.Equal(
            [0.1f, 0.1f, 0, 0],
            Battle.list_squad.Take(4).Select(it => MathF.Round(it!.data.add_rate_power, 3))
        );
    }

    [Theory]
    [InlineData("Mite")]
    [InlineData("Garland")] // a boss, which is hit at one of its places
    public void The_debuff_of_a_shot_reaches_the_enemy_that_it_hits(string model)
    {
        Open();
        Battle.is_play = false;
        Lead.tran.Position = default;
        var foe = Foes.Make(0, 300, model);
        const int Weakness = 990001;
        // A bullet carries only the ids of its debuffs, so the row must be in the table before the
        // hit.
        PLAY_DATA.ins.dataBuff.m_Dic[Weakness] = new()
        {
            id = Weakness,
            BuffCode = BUFF_CODE.DamageUpPer,
            Type = BUFF_DATA_LIST.TYPE_DEBUFF,
            Value1 = 50,
            Time = 60,
        };
        var bullet = Fire(TestSkills.Bolt(), foe)!;
        bullet.m_DeBuffList = [Weakness];
        // An enemy with several targets is aimed at by its first one, any other by itself. Either
        // way the debuff must end up on the foe as a whole, which the last two checks look at.
        var target = foe.listMultiTarget.FirstOrDefault() ?? foe;
        // The bullet starts 60 in front of the target and faces it, so that it hits within the 30
        // frames of the loop.
        bullet.tran.Position = target.tran.Position - new Vector3(0, 0, 60);
        bullet.tran.LookAt(target.tran.Position);
        for (int frame = 0; frame < 30 && bullet.IsShown; frame++)
        {
            // This is set again before each frame, so that the battle isn't in play whatever the
            // last step did.
            Battle.is_play = false;
            Step();
        }
        Assert.Equal(0.5f, foe.data.HitDamagePer);
        Assert.Equal([Weakness], foe.m_DeBuffList.Select(static it => it.m_BuffData.id));
    }

    [Theory]
    [InlineData(FUNCTION.MissileGField)]
    [InlineData(FUNCTION.DamageWave)]
    [InlineData(FUNCTION.VimraStasis)]
    public void The_name_of_a_buff_appears_over_its_ship_and_not_over_enemies(FUNCTION kind)
    {
        Open();
        Lead.tran.Position = default;
        var foe = Foes.Make(0, 350);
        Lead.SetSkill(TestSkills.FromTables(kind), foe);
        // The name may come in any frame, so one sighting is enough for the lead, while the foe
        // must have none in every single frame.
        bool isNamed = false;
        for (int frame = 0; frame < 180; frame++)
        {
            Step();
            isNamed |= HasName(Lead);
            Assert.False(HasName(foe));
        }
        Assert.True(isNamed);

        // A name that still waits in the queue counts like one on display.
        static bool HasName(ShipSkill ship) => ship.m_isStartBuffFont || ship.m_UIBuffFontList.Count > 0;
    }

    [Fact]
    public void A_buff_that_has_ended_leaves_its_light_to_other_ships()
    {
        Open();
        Give(Lit(1, PowerAura));
        var light = Lead.m_EffectObjLoopBuff!;
        Assert.True(light.IsShown);
        // The buff lasts one second. Its light may take some frames more to go out, hence the
        // wait.
        TickBuffs(1.1f);
        Until(() => !light.Node.IsActive, "The light stays.");
        // Another ship has this light now.
        string key = Utility.GetEffectName(PowerAura);
        // Effects are used again, so asking for the same one often enough brings back this very
        // light. The limit keeps the loop from running forever if that never happens.
        for (int i = 0; !light.IsShown; i++)
        {
            Assert.True(i < 100, "The light isn't used again.");
            Battle.mgrEffect.ShowEffect(key, default);
        }
        // If the lead still held on to its old light, a new buff with another effect would switch
        // it off for its new owner.
        Give(Lit(2, QuickAura));
        Assert.True(light.IsShown);
    }

    [Fact]
    public void Buffs_for_the_whole_squad_end_in_time_also_after_a_change_of_the_lead()
    {
        Begin();
        MakeShipsSurvive();
        var display = Battle.mgrUI;
        var tables = PLAY_DATA.ins.dataBuff.m_Dic.Values;
        foreach (var code in (BUFF_CODE[])[BUFF_CODE.KillScoreUpPer, BUFF_CODE.TagCoolTimeDownAdd])
            Give(tables.First(it => it.BuffCode == code && it.Time > 0));
        Assert.True(IsLit());
        Assert.NotEqual(0, display.change.m_TagCoolTimeAdd);
        // A change can be refused at first, so it is tried until it succeeds. From then on the
        // ship that got the buffs is no longer the lead, yet their effects on the display have to
        // end.
        Until(() => display.change.ClickChange(1), "Nobody takes over.");
        Until(() => !IsLit() && display.change.m_TagCoolTimeAdd == 0, "It lasts until the lead comes back.", 60);

        bool IsLit() => display.status.m_ScoreEffectObj!.IsActive;
    }

    [Fact]
    public void A_ship_shines_while_a_buff_makes_it_hit_harder()
    {
        Open();
        var rim = Lead.shipModel!.m_ArcwingFXFresnel;
        var harder = PLAY_DATA.ins.dataBuff.m_Dic.Values.Where(static it =>
            it is { BuffCode: BUFF_CODE.NormalPowerUpPer, Time: > 0 }
        );
        Assert.All(
            harder,
            buff =>
            {
                // Each buff is cleared before the next is given, so that none shines on behalf of
                // another.
                Give(buff);
                Assert.True(rim.Enabled);
                Lead.ClearBuff();
                Assert.False(rim.Enabled);
            }
        );
    }

    // Effects that shine on a ship
    const int PowerAura = 310,
        QuickAura = 311;

    // The group of buffs that replace each other
    const int SameGroup = 7;

    /// <summary>A buff that does nothing but shine for a second.</summary>
    static BUFF_DATA Lit(int id, int effect) =>
        new()
        {
            id = id,
            Group = id,
            Time = 1,
            effectID = effect,
        };

    /// <summary>A buff that makes the ship hit harder. All of these are in one group.</summary>
    static BUFF_DATA Power(int id, int percent, float seconds, int priority = 1, int to = 0) =>
        new()
        {
            id = id,
            Group = SameGroup,
            BuffCode = BUFF_CODE.NormalPowerUpPer,
            Value1 = percent,
            Time = seconds,
            Priority = priority,
            ApplyTo = to,
        };

    /// <summary>
    /// The lead is its own source here, and no hit is involved, so the damage is 0.
    /// </summary>
    static void Give(BUFF_DATA buff) => Give(buff, Lead.data, damage: 0);

    /// <summary>Gives the lead a debuff that comes with a hit by an enemy.</summary>
    static void GiveFromHit(BUFF_DATA debuff) => Give(debuff, new AIR_DATA(), DamageOfHit);

    const float DamageOfHit = 20;

    static void Give(BUFF_DATA buff, AIR_DATA from, float damage) =>
        Lead.AddBuffListCheck(buff, from, skill: null, org_skill: 0, damage, power2: 0, isApplyTo: false);

    /// <summary>Lets the time of buffs pass, which the battle would do if it didn't stand still in most of these tests.</summary>
    static void TickBuffs(float seconds)
    {
        // A frame is a sixtieth of a second, so 2.5 seconds make 150 rounds. A fraction of a frame
        // counts as a whole one.
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Step();
            Lead.BuffCheck();
        }
    }

    /// <summary>All numbers of the lead ship that are counted in a battle.</summary>
    static string Figures() =>
        string.Join(
            '\n',
            typeof(FIELD_SHIP_AIR_DATA)
                .GetFields()
                .Select(it =>
                    $"{it.Name} {(it.GetValue(Lead.data) is float value ? MathF.Round(value, 3) + 0f : it.GetValue(Lead.data))}"
                )
        );

    /// <summary>The cases tell by how many percent guns and missiles reach farther.</summary>
    [Theory]
    [InlineData(BUFF_CODE.AllAimLengthPer, 30, 30)]
    [InlineData(BUFF_CODE.LaserAimLengthPer, 30, 0)]
    public void Buffs_let_weapons_find_targets_farther_away(BUFF_CODE code, int guns, int missiles)
    {
        Open();
        Lead.data.TargetDistanceMax = 1000;
        Lead.AddBuff(PLAY_DATA.ins.dataBuff.m_Dic.Values.First(it => it.BuffCode == code).id, Lead.data);
        // With a base of 1000, a tenth of the distance is its percentage: 1300 gives 130, and 30
        // remain after taking off 100. Weapons 0 and 1 are the guns, 2 the missiles.
        Assert.Equal(
            [guns, guns, missiles],
            Enumerable.Range(0, 3).Select(static it => Lead.GetTargetDistanceMax(it) / 10 - 100)
        );
    }
}
