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
    public void A_squad_flies()
    {
        Begin();
        Step(60);
        Assert.NotNull(Lead);
    }
}
