/*
 * Checks when the autopilot changes ships or fires the special skill, and when it holds back. A
 * test hands over the controls with LetGo, sets a clock, a hull or the time left, and then calls
 * UsesSkillOn or HurtLead. Both end in DamagePrint, where the autopilot decides at once, so the
 * outcome can be read without another frame. The cases lie closely on both sides of each limit.
 */
namespace Vimra.Game.Tests;

/// <summary>The autopilot, which flies and shoots. In its full mode it also changes ships and uses special skills.</summary>
public sealed class AutopilotTests : EnemyRig
{
    const int FlightOnly = 1;

    static UIChange Controls => Battle.mgrUI.change;

    /// <summary>
    /// Releasing the controls matters, as the autopilot rests while the player steers. The nine
    /// seconds are longer than each of its waits, so a test that then sets one clock back meets
    /// only that one limit.
    /// </summary>
    static void LetGo(int mode = UIChange.FullAuto)
    {
        MakeShipsSurvive();
        Controls.idx_auto = mode;
        Battle.mgrCon.Press(false);
        // The autopilot waits for some seconds after a change of ships or a skill.
        Pass(9);
    }

    /// <summary>
    /// The limit lies at a tenth of the hull. At 0.09 the full mode picks ship 2, whose 5e8 beat
    /// the 4e8 of ship 1; at 0.11 the lead stays, and so it does when the autopilot only flies.
    /// </summary>
    [Theory]
    [InlineData(UIChange.FullAuto, 0.09f, 2)]
    [InlineData(UIChange.FullAuto, 0.11f, 0)]
    [InlineData(FlightOnly, 0.09f, 0)]
    public void A_weak_ship_makes_way_for_the_strongest(int mode, float hull, int lead)
    {
        LetGo(mode);
        Battle.list_player[1]!.data.hp = 4e8f;
        Battle.list_player[2]!.data.hp = 5e8f;
        HurtLead(hull);
        Assert.Equal(lead, Lead.pos_index);
    }

    [Theory]
    [InlineData(UIChange.FullAuto, 3, true)]
    [InlineData(UIChange.FullAuto, 2, false)]
    [InlineData(FlightOnly, 3, false)]
    public void A_full_gauge_is_used_on_a_crowd(int mode, int enemies, bool isUsed)
    {
        LetGo(mode);
        Assert.Equal(isUsed, UsesSkillOn(enemies));
    }

    [Theory]
    [InlineData(7.5, false)]
    [InlineData(8.5, true)]
    public void Between_two_special_skills_eight_seconds_pass(double since, bool isUsed)
    {
        LetGo();
        // Moves the last use into the past instead of waiting, so the case is exact: 7.5 seconds
        // are too few, 8.5 are enough.
        Controls.time_skill = Battle.mgrTime.GetTime() - since;
        Assert.Equal(isUsed, UsesSkillOn(3));
    }

    [Theory]
    [InlineData(2.5, false)]
    [InlineData(3.5, true)]
    public void After_a_change_of_ships_the_special_skill_waits_three_seconds(double since, bool isUsed)
    {
        LetGo();
        Controls.time_tag = Battle.mgrTime.GetTime() - since;
        Assert.Equal(isUsed, UsesSkillOn(3));
    }

    [Theory]
    [InlineData(4.5f, false)]
    [InlineData(5.5f, true)]
    public void In_the_last_five_seconds_no_special_skill_is_used(float left, bool isUsed)
    {
        LetGo();
        Battle.mgrUI.status.SetTime(left);
        Assert.Equal(isUsed, UsesSkillOn(3));
    }

    /// <summary>
    /// This wait is shorter than the one between two skills: after 7.5 seconds a weak lead may
    /// leave, though the next skill would still have to wait.
    /// </summary>
    [Theory]
    [InlineData(2.5, false)]
    [InlineData(7.5, true)]
    public void A_weak_lead_stays_for_some_seconds_after_a_special_skill(double since, bool makesWay)
    {
        LetGo();
        Controls.time_skill = Battle.mgrTime.GetTime() - since;
        var weak = Lead;
        HurtLead(0.05f);
        Assert.Equal(makesWay, Lead != weak);
    }

    /// <summary>
    /// Here the skill is really fired, which shows that its use sets the clock that the test above
    /// sets by hand.
    /// </summary>
    [Fact]
    public void A_weak_lead_that_has_just_fired_its_skill_stays()
    {
        LetGo();
        var lead = Lead;
        Assert.True(UsesSkillOn(3));
        HurtLead(0.05f);
        Assert.Same(lead, Lead);
    }

    [Fact]
    public void A_weak_lead_makes_way_also_in_the_last_seconds()
    {
        LetGo();
        Battle.mgrUI.status.SetTime(4.5f);
        var weak = Lead;
        HurtLead(0.05f);
        Assert.NotSame(weak, Lead);
    }

    /// <summary>
    /// After 2.5 seconds a special skill would still be held back, but a weak lead doesn't have to
    /// wait for that.
    /// </summary>
    [Fact]
    public void A_weak_lead_makes_way_soon_after_another_change()
    {
        LetGo();
        Controls.time_tag = Battle.mgrTime.GetTime() - 2.5;
        var weak = Lead;
        HurtLead(0.05f);
        Assert.NotSame(weak, Lead);
    }

    [Fact]
    public void The_autopilot_does_nothing_while_the_player_steers()
    {
        LetGo();
        Battle.mgrCon.Press(true);
        var lead = Lead;
        Assert.False(UsesSkillOn(3));
        HurtLead(0.05f);
        Assert.Same(lead, Lead);
    }

    /// <summary>Fills the gauge before a crowd, and tells whether the autopilot uses it.</summary>
    static bool UsesSkillOn(int enemies)
    {
        for (int i = 0; i < enemies; i++)
            Foes.Make(40 * i, 400);
        // The new enemies get a frame to take part in the battle before the autopilot looks for a
        // crowd.
        Step();
        FillGauge();
        // The autopilot decides with each hit that the lead takes.
        Lead.DamagePrint();
        // The count must be exactly 1, so this can tell of a use only once in a battle.
        return Battle.UseSpecial[0] == 1;
    }

    /// <param name="hull">The share of the lead's hull that is left.</param>
    static void HurtLead(float hull)
    {
        // With an empty gauge there is no skill to use first.
        Battle.m_PlayerSpecialSkill.m_Vimra = 0;
        Battle.m_PlayerSpecialSkill.m_PrintVimra = 0;
        Lead.data.hp = Lead.data.hpmax * hull;
        // The shield goes as well, so that the hull alone decides how weak the lead is.
        Lead.data.shield = 0;
        Lead.DamagePrint();
    }
}
