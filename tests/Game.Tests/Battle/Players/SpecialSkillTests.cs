/*
 * Tests the special skill of the lead together with the gauge that pays for it. A press on the
 * button, ClickVimra, takes one of three slots of the gauge, and a pause follows before the next
 * use. Tests of whole uses fill the gauge and press the button in a running battle, while those
 * that need exact figures clear the field through BeginQuietly and set the gauge themselves. The
 * ships and the side have to be chosen before Begin, because the battle is set up from them.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Special skills of the lead, and the gauge that they take.</summary>
public sealed class SpecialSkillTests : BattleRig
{
    /// <param name="first">The place of the first lead among the ships of its side.</param>
    [Theory]
    [InlineData(SideType.LightSide, 1)]
    [InlineData(SideType.DarkSide, 4)]
    public void Each_lead_fires_its_special_skill_and_hands_over(SideType side, int first)
    {
        int[] ships = [.. PLAY_DATA.ins.dataShip.dicGroup.Values.Where(it => it.type_side == side).Select(it => it.id)];
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { Side = side };
        // Wraps round at the end of the list: with 6 ships on a side and a first place of 4,
        // places 4, 5 and 0 are taken.
        for (int i = 0; i < 3; i++)
            PLAY_DATA.ins.PLAY_SHIP[i] = ships[(first + i) % ships.Length];
        Begin();
        ProtectSquad();
        var change = Battle.mgrUI.change;
        var gauge = Battle.m_PlayerSpecialSkill;
        for (int i = 0; i < 3; i++)
        {
            Until(() => Lead is { is_intro: false, m_IsPlaySkillAni: false }, "It doesn't arrive.");
            FillGauge();
            Until(gauge.IsShotSkill, "It may not fire.");
            change.ClickVimra();
            Assert.Equal(1, Battle.UseSpecial[i]);
            // Gives the animation time to begin. Otherwise the wait for its end could be over
            // before it has started.
            Step(30);
            Until(static () => !Lead.m_IsPlaySkillAni, "It never ends.");
            // The third lead has no successor. For the others the click is repeated until the
            // pause between changes allows it.
            if (i < 2)
                Until(() => change.ClickChange(i + 1), "Nobody takes over.");
        }
        Step(200);
        Assert.DoesNotContain(Battle.list_player, static it => it!.m_IsPlaySkillAni || it.m_MoveStop || it.m_AllStop);
    }

    /// <summary>Some ships of the third grade fire a second skill then, which can't be started again while it lasts.</summary>
    /// <param name="late">Seconds after the time in which the second skill comes.</param>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void Soon_after_a_change_of_ships_the_special_skill_brings_another_one(float late, bool isBoth)
    {
        var data = PLAY_DATA.ins;
        // Picks the first ship whose bonus skill is an ion cannon turret, so the test depends on
        // the tables holding one.
        var row = data.dataShip.dic.Values.First(it =>
            data.dataSkill.dic.TryGetValue(it.bonus_skill, out var skill)
            && TestSkills.FunctionOf(skill).Func == SKILLFUNCTION_DATA_LIST.FUNCTION.IonCannonTurret
        );
        data.PLAY_SHIP[1] = row.id;
        Begin();
        ProtectSquad();
        Until(static () => Battle.mgrUI.change.ClickChange(1), "It doesn't take over.");
        // Counted on the ship's own clock from its takeover. With an apply time of 10 seconds, the
        // cases fire at about 9, still in time, and at about 11, too late.
        double end = Lead.GetTime() + row.bonus_skill_apply_time + late;
        Until(() => Lead.GetTime() >= end, "Its clock stands.");
        var gauge = Battle.m_PlayerSpecialSkill;
        FillGauge();
        Battle.mgrUI.change.ClickVimra();
        // One of three slots is gone, which shows that the special skill itself has fired in both
        // cases.
        Until(() => gauge.m_Count == 2, "It doesn't fire.", 10);
        Assert.Equal(isBoth, !Lead.CanStartSkill(row.bonus_skill));
    }

    [Fact]
    public void A_special_skill_wipes_out_the_shots_of_the_enemies()
    {
        Begin();
        HoldFire();
        var foe = Foes.Make(0, 900);
        var skill = new SKILL_DATA { model = "beam", speed = 20 };
        var shot = FireBack(foe, new() { data = skill })!;
        Step(10);
        // The shot has to be in flight first, or its absence later would prove nothing.
        Assert.True(shot.IsShown);
        Lead.SetSkill(Lead.data_ship.vimra_skill);
        Until(() => !shot.IsShown, "It flies on.", 2);
    }

    [Fact]
    public void Each_use_takes_one_slot_and_the_next_has_to_wait_for_some_seconds()
    {
        Begin();
        ProtectSquad();
        HoldFire();
        Until(static () => !Lead.is_intro, "It doesn't arrive.");
        var (gauge, change) = (Battle.m_PlayerSpecialSkill, Battle.mgrUI.change);
        FillGauge();
        // The full gauge holds three slots, so the two rounds leave 2 and then 1.
        for (int left = 2; left > 0; left--)
        {
            change.ClickVimra();
            Until(() => gauge.m_Count == left, "It takes no slot.", 5);
            double fired = Time.Now;
            Until(
                () =>
                {
                    // Presses on during the pause, to show that such presses neither take a slot
                    // nor make the pause longer.
                    if (!gauge.IsShotSkill())
                        change.ClickVimra();
                    return gauge.IsShotSkill();
                },
                "It is never ready again."
            );
            Assert.Equal(left, gauge.m_Count);
            // The table holds thousandths of a second: a value of 5000 would mean a pause of 5
            // seconds.
            Assert.Equal(PLAY_DATA.ins.dataSystem.GetValue("SPCoolTime", 0) / 1000, Time.Now - fired, 0.1);
        }
    }

    // The gauge has three slots of 100, and takes a little more.
    const float MostInGauge = 302;

    [Fact]
    public void The_special_gauge_takes_no_more_than_three_uses()
    {
        BeginQuietly();
        var gauge = Battle.m_PlayerSpecialSkill;
        gauge.m_Vimra = 250;
        gauge.AddVimra(80);
        // 250 + 80 would be 330, which is cut to the limit. Adding to a full gauge then changes
        // nothing.
        Assert.Equal(MostInGauge, gauge.m_Vimra);
        gauge.AddVimra(80);
        Assert.Equal(MostInGauge, gauge.m_Vimra);
    }

    [Fact]
    public void A_full_gauge_fires_one_slot_and_then_pauses()
    {
        BeginQuietly();
        var gauge = Battle.m_PlayerSpecialSkill;
        // The value and the one on display are set together, so that the gauge has nothing left to
        // fill up on screen.
        gauge.m_Vimra = MostInGauge;
        gauge.m_PrintVimra = MostInGauge;
        // The display has just filled the third slot.
        gauge.m_Count = 2;
        gauge.SetCount(false);
        Assert.True(gauge.IsFullCount());
        Assert.True(gauge.IsShotSkill());
        gauge.ShotSkill();
        Assert.Equal(2, gauge.GetSpecialCount());
        // 302 - 100 leaves 202, which is still two whole slots. What forbids the next shot is
        // therefore the pause and not a lack of charge.
        Assert.Equal(MostInGauge - 100, gauge.m_Vimra);
        Assert.False(gauge.IsShotSkill());
        Until(gauge.IsShotSkill, "The pause after a use never ends.");
    }

    [Fact]
    public void While_a_special_skill_makes_the_lead_stronger_its_button_counts_the_seconds()
    {
        BeginQuietly();
        var (ship, button) = (Lead.data_ship, Battle.mgrUI.change.btnSpecial);
        var skill = PLAY_DATA.ins.dataSkill.dic[ship.vimra_skill];
        // Starts the boost for 3 seconds. After half a second about 2.5 are left, hence the text
        // that starts with "2.", and after 3 more the time is up and the display must be gone.
        Battle.m_PlayerSpecialSkill.SetBreakThroughCriticalPoint(ship.id, skill, 3);
        Pass(0.5);
        Assert.True(button.objBooster.IsActive);
        Assert.StartsWith("2.", button.txtBoosterTime.Value);
        Pass(3);
        Assert.False(button.objBooster.IsActive);
    }

    /// <summary>Begins a fight in which no kill fills the gauge.</summary>
    static void BeginQuietly()
    {
        // The field is cleared once the battle runs, so that the gauge keeps the exact values that
        // a test gives it.
        Begin();
        ClearField();
    }
}
