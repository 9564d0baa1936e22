namespace Vimra.Game.Tests;

/// <summary>The autopilot. Mode 1 only flies and shoots, mode 2 also changes ships and uses special skills.</summary>
public sealed class AutopilotTests : EnemyRig
{
    static void LetGo(int mode)
    {
        MakeShipsSurvive();
        Battle.mgrUI.change.idx_auto = mode;
        Battle.mgrCon.Press(false);
        // The autopilot waits for some seconds after a change of ships or a skill.
        Pass(9);
    }

    [Theory]
    [InlineData(2, 0.09f, 2)]
    [InlineData(2, 0.11f, 0)]
    [InlineData(1, 0.09f, 0)]
    public void A_weak_ship_makes_way_for_the_strongest(int mode, float hull, int lead)
    {
        LetGo(mode);
        Battle.list_player[1]!.data.hp = 4e8f;
        Battle.list_player[2]!.data.hp = 5e8f;
        Lead.data.hp = Lead.data.hpmax * hull;
        Lead.data.shield = 0;
        Lead.DamagePrint();
        Assert.Equal(lead, Lead.pos_index);
    }

    [Theory]
    [InlineData(2, 3, 1)]
    [InlineData(2, 2, 0)]
    [InlineData(1, 3, 0)]
    public void A_full_gauge_is_used_on_a_crowd(int mode, int enemies, int uses)
    {
        LetGo(mode);
        for (int i = 0; i < enemies; i++)
            Foes.Make(40 * i, 400);
        Step();
        FillGauge();
        Lead.DamagePrint();
        Assert.Equal(uses, Battle.UseSpecial[0]);
    }

    /// <summary>The cases give how many seconds ago something was, or for the flight's end in how many it will be.</summary>
    [Theory]
    [InlineData("skill", 7.5, false, true)]
    [InlineData("skill", 8.5, true, true)]
    [InlineData("skill", 2.5, false, false)]
    [InlineData("change", 2.5, false, true)]
    [InlineData("change", 3.5, true, true)]
    [InlineData("end", 4.5, false, true)]
    [InlineData("end", 5.5, true, true)]
    [InlineData("touch", 0, false, false)]
    public void The_autopilot_waits_between_its_skills_and_changes(
        string what,
        double seconds,
        bool fires,
        bool changes
    )
    {
        LetGo(2);
        for (int i = 0; i < 3; i++)
            Foes.Make(40 * i, 400);
        Step();
        var (display, now) = (Battle.mgrUI, Battle.mgrTime.GetTime());
        if (what == "skill")
            display.change.time_skill = now - seconds;
        else if (what == "change")
            display.change.time_tag = now - seconds;
        else if (what == "end")
            display.status.curTime = (float)seconds;
        else
            Battle.mgrCon.Press(true);
        var (gauge, first) = (Battle.m_PlayerSpecialSkill, Lead);
        FillGauge();
        first.DamagePrint();
        Assert.Equal(fires, Battle.UseSpecial[0] == 1);
        // A lead that has just fired its skill stays.
        first.data.hp = first.data.hpmax * 0.05f;
        first.data.shield = 0;
        gauge.m_Vimra = 0;
        gauge.m_PrintVimra = 0;
        first.DamagePrint();
        Assert.Equal(changes && !fires, Lead != first);
    }
}
