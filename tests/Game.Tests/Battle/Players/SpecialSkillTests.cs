namespace Vimra.Game.Tests;

public sealed class SpecialSkillTests : BattleRig
{
    [Theory]
    [InlineData(SideType.LightSide, 1)]
    [InlineData(SideType.DarkSide, 4)]
    public void Each_lead_fires_its_special_skill_and_hands_over(SideType side, int first)
    {
        int[] ships = [.. PLAY_DATA.ins.dataShip.dicGroup.Values.Where(it => it.type_side == side).Select(it => it.id)];
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { Side = side };
        for (int i = 0; i < 3; i++)
            PLAY_DATA.ins.PLAY_SHIP[i] = ships[(first + i) % ships.Length];
        Begin();
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1;
        var change = Battle.mgrUI.change;
        var gauge = Battle.m_PlayerSpecialSkill;
        for (int i = 0; i < 3; i++)
        {
            Until(() => Lead is { is_intro: false, m_IsPlaySkillAni: false }, "It doesn't arrive.");
            (gauge.m_Vimra, gauge.m_PrintVimra, gauge.m_Count) = (300, 300, 3);
            Until(gauge.IsShotSkill, "It may not fire.");
            change.ClickVimra();
            Assert.Equal(1, Battle.UseSpecial[i]);
            Step(30);
            Until(static () => !Lead.m_IsPlaySkillAni, "It never ends.");
            if (i < 2)
                Until(() => change.ClickChange(i + 1), "Nobody takes over.");
        }
        Step(200);
        Assert.DoesNotContain(Battle.list_player, static it => it!.m_IsPlaySkillAni || it.m_MoveStop || it.m_AllStop);
    }
}
