namespace Vimra.Game.Tests;

public sealed class OpeningTests : BattleRig
{
    [Fact]
    public void A_battle_opens_and_closes_without_a_window()
    {
        Open();
        Step(60);
        Assert.NotNull(Battle.mgrStage.bgSpace);
    }

    [Fact]
    public void The_pilot_flies_the_first_stage_from_the_intro_to_the_result()
    {
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
        Battle.mgrUI.change.idx_auto = 2;
        Until(static () => Battle.mgrUI.uiresult.obj.IsShown, "The stage never ends.", seconds: 180);
        Assert.True(Battle.is_clear);
        Assert.True(Battle.m_DestroyTotalCount > 10);
    }

    [Fact]
    public void Whoever_has_no_account_may_fly_through_any_place()
    {
        (PLAY_DATA.ins.IS_GUEST, PLAY_DATA.ins.TEST_SPACE) = (true, "Cinder");
        Open();
        Until(static () => Battle.is_play, "The fight doesn't begin.");
        Pass(3);
        Assert.Equal(("Cinder", null), (Battle.mgrStage.bgSpace!.Name, PLAY_DATA.ins.TEST_SPACE));
    }
}
