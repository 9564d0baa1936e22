/*
 * Checks what the display tells about hull and shield: percents and bars of the lead, the warning
 * edge of the picture, and the buttons of waiting ships. Each test begins a battle, sets hull or
 * shield directly in a ship's data, and lets the display catch up through UpdateHP or some frames.
 * LeaveHull does this for the tests of the edge, with LowHull as the limit. Tests that change the
 * lead have to keep the old ship or bar in a variable, as Lead then stands for another ship.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Hull and shield on the display, those of the lead and of waiting ships.</summary>
public sealed class HullDisplayTests : BattleRig
{
    static UIManager Display => Battle.mgrUI;

    [Fact]
    public void Hull_and_shield_follow_the_lead_also_when_the_fight_is_over()
    {
        Begin();
        Battle.mgrUI.status.Show();
        Pass(1);
        Battle.is_endWave = true;
        // Both the place the ship steers for and its present place are set, so that it doesn't
        // drift back while the gauge follows.
        Lead.dirPosition.X = 10;
        Lead.tran.LocalPosition = Lead.tran.LocalPosition with { X = 10 };
        Pass(1);
        // A copy, which the conversion overwrites with its place on the screen. The ship itself
        // stays where it is.
        var ship = Lead.tran.Position;
        Battle.mgrCon.ConvertVecScreen(ref ship);
        Assert.Equal(ship.X, Battle.mgrUI.status.uiGage.rect.Anchored.X, 8f);
    }

    /// <summary>Hull and shield are 1000 each when they are whole. The percents are rounded up.</summary>
    [Theory]
    [InlineData(1000, 1000, "100%", "100%", false)]
    [InlineData(401, 1, "41%", "1%", false)]
    [InlineData(1, 0, "1%", "0%", true)]
    public void Hull_and_shield_are_shown_in_percent(float hp, float shield, string hull, string force, bool isBroken)
    {
        Begin();
        var status = Display.status;
        Lead.data.hpmax = 1000;
        Lead.data.hp = hp;
        Lead.data.shieldmax = 1000;
        Lead.data.shield = shield;
        // 401 of 1000 is 40.1 percent and shown as 41, and a single point still shows 1. So 0% is
        // left for a shield that is really gone, and only then does the broken sign appear.
        status.UpdateHP(Lead.data, true);
        Assert.Equal(hull, status.lblHP.txt.Value);
        Assert.Equal(force, status.lblShield.txt.Value);
        Assert.Equal(isBroken, status.objShieldBroken.IsActive);
    }

    [Fact]
    public void The_bars_of_a_hurt_ship_are_there_again_when_it_comes_back()
    {
        Begin();
        ProtectSquad();
        var bar = Display.status.user.userHP[0];
        Assert.Same(bar, Lead.uiUserHP);
        // The lead hands over to the second ship and then takes over again, so its bar is hidden
        // and shown once.
        foreach (int ship in (int[])[1, 0])
        {
            // The click is tried anew until it is accepted, as a change can be refused for a
            // while.
            Until(() => Display.change.ClickChange(ship), "Nobody takes over.");
            Until(static () => Lead is { is_intro: false, m_IsPlaySkillAni: false }, "It doesn't arrive.");
        }
        Until(() => bar.obj.IsShown, "It has no bars.");
        // The gauges beside a lead are no reason to hide its bars: an option does that.
        Assert.Equal(1, bar.sliderHP.GetAbove<Group>()!.Alpha);
        // A boss that changes its place hides the lead and shows it again at once.
        Lead.obj.SetActive(false);
        Lead.obj.SetActive(true);
        Step();
        Assert.True(bar is { obj.IsShown: true, group.Alpha: 1 }, "They are gone.");
    }

    [Fact]
    public void The_button_of_a_lead_that_is_hit_on_its_way_out_shows_what_is_left()
    {
        Begin();
        ProtectSquad();
        // Kept before the change, because Lead is the new ship afterwards while the hit must
        // strike the one that leaves.
        var old = Lead;
        Until(() => Display.change.ClickChange(1), "Nobody takes over.");
        old.data.hp = old.data.hpmax / 4;
        Step(2);
        Assert.False(Display.change.IsReady(0));
        Assert.Equal(0.25f, Display.btnChange[0].sliderHP.Value, 0.01f);
    }

    static UIPanelEffect Edge => Display.panelEffect;

    /// <summary>The share of the hull below which the edge of the picture warns.</summary>
    static float LowHull => Edge.warning_degree[^1];

    /// <summary>
    /// Writing the data alone doesn't move the display, so UpdateHP is called at once. A share of
    /// 0.25 leaves a quarter of the whole hull.
    /// </summary>
    static void LeaveHull(float share)
    {
        ProtectSquad();
        Lead.data.hp = Lead.data.hpmax * share;
        Display.status.UpdateHP(Lead.data, true);
    }

    [Fact]
    public void The_edge_of_the_picture_closes_in_while_the_hull_is_low()
    {
        Begin();
        LeaveHull(LowHull);
        // Exactly at the limit there is no warning yet. It takes less, here nine tenths of the
        // limit.
        Assert.False(Edge.obj.IsActive);
        LeaveHull(LowHull * 0.9f);
        float before = Edge.img.Node.LocalScale.X;
        Pass(DESIGN_VALUES.ins.SHOW_SPEED_HP_WARNING);
        // The edge closes in by shrinking, so its scale must have dropped by more than 0.3 in the
        // time the design gives it.
        Assert.True(Edge.img.Node.LocalScale.X < before - 0.3f, "It doesn't close in.");
        Assert.True(Edge.img.Alpha > 0.8f, "It is hardly seen.");
        Lead.HpRecoveryAni(Lead.data.hpmax, false);
        Assert.False(Edge.obj.IsActive);
    }

    [Fact]
    public void The_edge_of_the_picture_flashes_when_the_shield_breaks_and_then_warns_on()
    {
        Begin();
        LeaveHull(LowHull * 0.9f);
        Edge.ShowShieldBroken();
        // The opacity is set to 1 for the comparison, as only the colour matters and the flash may
        // already be fading.
        Assert.Equal(DESIGN_VALUES.ins.COLOR_SHIELD_BROKEN, Edge.img.Color with { A = 1 });
        Until(static () => Edge.IS_SHOW_WARNING, "The hull is forgotten.", 3);
    }

    [Fact]
    public void The_warning_returns_if_the_hull_is_low_again_at_once()
    {
        Begin();
        var warning = Display.status.wavePrint;
        warning.Warning();
        Pass(1);
        warning.HideWarningEndless();
        // A short pause only, so the second warning can come while the first is still being
        // hidden. A late end of that hiding must not switch off the new one.
        Pass(0.2);
        warning.Warning();
        Pass(1);
        Assert.True(Display.status.objWarning.IsActive);
    }

    [Fact]
    public void The_buttons_show_the_hulls_and_losses_of_waiting_leads()
    {
        Begin();
        // The lead is the first of the list, so these two are waiting. One is hurt and one has no
        // hull left.
        var (hurt, lost) = (Battle.list_player[1]!, Battle.list_player[2]!);
        hurt.data.hp = hurt.data.hpmax * 0.25f;
        lost.data.hp = 0;
        Step(2);
        var buttons = Display.btnChange;
        Assert.Equal(0.25f, buttons[1].sliderHP.Value);
        Assert.False(buttons[1].objDestroy.IsActive);
        Assert.True(buttons[2].objDestroy.IsActive);
        // A lost ship must also refuse the click, and not only look lost.
        Assert.False(Display.change.ClickChange(2));
    }

    [Theory]
    [InlineData(7.5f, "8", 0.25f)]
    [InlineData(0.4f, "1", 0.96f)]
    [InlineData(0, "", 1)]
    public void The_button_of_a_resting_lead_shows_the_seconds_until_it_can_return(float left, string told, float share)
    {
        Begin();
        var button = Battle.mgrUI.change.btnChange[1];
        // Of a rest of 10 the gauge fills with the part that is over: 7.5 left gives 1 - 0.75 =
        // 0.25, and 0.4 left gives 0.96. The seconds are rounded up, to 8 and 1.
        button.ShowCoolTime(left, 10);
        var seconds = button.m_TextCoolTime;
        // At the end of the rest the count is hidden, whatever its text still says, so a hidden
        // one is compared as empty.
        Assert.Equal(told, button.m_CoolTimeParentAniObj.IsActive ? seconds.Value : "");
        Assert.Equal(share, button.m_ImgCoolTimeGage.Fill, 0.001f);
    }
}
