/*
 * Checks by sample names in which lists of the stage editor Holds puts a file.
 */
namespace Vimra.Game.Tests;

/// <summary>The lists of files in the stage editor.</summary>
public sealed class UIStageListTests
{
    /// <summary>
    /// Case counts: boss stays with STAGE. Lists are expected in the order of the enum's values.
    /// </summary>
    [Theory]
    [InlineData("Wave_111001.csv", UIStageList.TYPE.STAGE)]
    [InlineData("Wave_boss.csv", UIStageList.TYPE.STAGE)]
    [InlineData("Wave_BOSS_Stray_Solace_1.csv", UIStageList.TYPE.BOSS)]
    [InlineData("Wave_EPIC_BOSS.csv", UIStageList.TYPE.BOSS, UIStageList.TYPE.EPIC)]
    [InlineData("EnemyData01_Glass.csv", UIStageList.TYPE.ENEMY)]
    public void Files_stand_in_the_lists_that_their_names_tell(string file, params UIStageList.TYPE[] lists) =>
        Assert.Equal(lists, Enum.GetValues<UIStageList.TYPE>().Where(it => UIStageList.Holds(it, file)));
}
