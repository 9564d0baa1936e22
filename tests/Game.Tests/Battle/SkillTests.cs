namespace Vimra.Game.Tests;

public sealed class SkillTests : BattleRig
{
    [Fact]
    public void Temp()
    {
        Begin();
        Step(600);
        Assert.Fail(
            $"{Battle.player} guns {Lead.shotData.Count} {Lead.shotData[0].data?.name} {Lead.shotData[0].shot_time} now {Lead.GetTime()} enemies {Battle.mgrEnemy.list.Count} wave {Battle.mgrWave.cur} screen {Battle.mgrEnemy.is_enemy_in_screen}"
        );
    }
}
