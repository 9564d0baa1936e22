namespace Vimra.Game.Tests;

/// <summary>Decisions of the autopilot. Mode 1 only flies and shoots, mode 2 also changes ships and uses the special skill.</summary>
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
        (Battle.list_player[1]!.data.hp, Battle.list_player[2]!.data.hp) = (4e8f, 5e8f);
        (Lead.data.hp, Lead.data.shield) = (Lead.data.hpmax * hull, 0);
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
        var gauge = Battle.m_PlayerSpecialSkill;
        (gauge.m_Vimra, gauge.m_PrintVimra, gauge.m_Count) = (300, 300, 3);
        Lead.DamagePrint();
        Assert.Equal(uses, Battle.UseSpecial[0]);
    }
}
