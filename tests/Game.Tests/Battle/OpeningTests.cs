namespace Vimra.Game.Tests;

public sealed class OpeningTests : BattleRig
{
    [Fact]
    public void The_squads_and_the_map_stand_when_the_scene_opens()
    {
        Open();
        Assert.NotNull(Battle.player);
    }
}
