/*
 * Checks the texts and rewards on the pause page against the stage that is played. Each test
 * changes the stage or the list of cleared stages first, then calls Begin and shows the page, so
 * that the page is filled from the changed data. No time has to pass, as the contents are there as
 * soon as Show returns.
 */
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The page that players read while their battle is paused.</summary>
public sealed class PausePageTests : BattleRig
{
    static STAGE_DATA Stage => (STAGE_DATA)ins.COMMON_STAGE_DATA!;

    static UIGamePause Page => Battle.mgrUI.pause;

    [Fact]
    public void The_pause_names_the_stage()
    {
        Begin();
        Page.Show();
        Assert.Equal(StageWords.Now.Name, Page.m_NowStageTitle.Value);
    }

    [Fact]
    public void The_pause_tells_what_brings_each_star()
    {
        // Stars by their rows in the table of missions
        const int HomeSafe = 1;
        const int ThirtyKills = 3;
        const int NoScratches = 5;
        // The stage keeps its missions as one text, here "1_3_5". The page must list them in this
        // order.
        Stage.StageMissionID = $"{HomeSafe}_{ThirtyKills}_{NoScratches}";
        Begin();
        Page.Show();
        Assert.Equal(
            ["Finish with a ship still flying", "30 enemies down", "3 crashes at most"],
            Page.stageInfo.missions.Select(static it => it.txt!.Value)
        );
    }

    [Fact]
    public void Before_the_first_clear_the_pause_shows_its_reward()
    {
        PauseWithRewards();
        Assert.Equal(RewardType.Cash, OnlyReward);
        Assert.True(Page.objRewardFrame.IsActive);
    }

    [Fact]
    public void After_the_first_clear_the_pause_shows_the_usual_reward()
    {
        // The stage counts as cleared before the battle begins, so the page takes the second
        // group, and the frame that marks a first reward stays off.
        ins.m_ClearStage.Add(Stage.Id);
        PauseWithRewards();
        Assert.Equal(RewardType.PlayToken, OnlyReward);
        Assert.False(Page.objRewardFrame.IsActive);
    }

    static RewardType OnlyReward
    {
        get
        {
            // A second entry would mean that both groups are shown, so the count is checked before
            // the type.
            Assert.Equal(1, Page.m_StageRewadItemGrid.MaxCellData);
            return ((UIItemCellListData)Page.m_StageRewadItemGrid.GetCellData(0)).Reward.Type;
        }
    }

    /// <summary>Pauses a stage that gives crystals for the first clear, and fuel later.</summary>
    static void PauseWithRewards()
    {
        // Both groups are always set, with different types, so the type on the page tells which
        // one was chosen. Each has a single reward, and the stage refers to it by its number as
        // text.
        Stage.First_RewardGroupId = AddGroup(990001, RewardType.Cash);
        Stage.RewardGroupId = AddGroup(990002, RewardType.PlayToken);
        Begin();
        Page.Show();

        static string AddGroup(int id, RewardType type)
        {
            ins.dataReward.dicGroup[id] = [new() { RewardType = type, Rate = 1 }];
            return $"{id}";
        }
    }
}
