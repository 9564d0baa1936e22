using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The page that players read while their battle is paused.</summary>
public sealed class PausePageTests : BattleRig
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pause_shows_the_stage_its_stars_and_the_rewards_of_this_flight(bool isCleared)
    {
        var stage = (STAGE_DATA)ins.COMMON_STAGE_DATA!;
        stage.First_RewardGroupId = Group(RewardType.Cash);
        stage.RewardGroupId = Group(RewardType.PlayToken);
        if (isCleared)
            ins.m_ClearStage.Add(stage.Id);
        Begin();
        var pause = Battle.mgrUI.pause;
        pause.Show();
        Assert.Equal(StageWords.Now.Name, pause.m_NowStageTitle.Value);
        Assert.Equal(
            isCleared ? RewardType.PlayToken : RewardType.Cash,
            ((UIItemCellListData)pause.m_StageRewadItemGrid.GetCellData(0)).Reward.Type
        );
        Assert.Equal((!isCleared, 1), (pause.objRewardFrame.IsActive, pause.m_StageRewadItemGrid.MaxCellData));
        Assert.Equal(
            stage
                .StageMissionID.Split('_')
                .Select(static it => ins.dataStageMission.m_Dic[Utility.ToId(it)].StringId)
                .Select(static it => Utility.GetString(Utility.ToId(it), ins.strStageMission)),
            pause.stageInfo.missions.Select(static it => it.txt!.Value)
        );

        static string Group(RewardType type)
        {
            int id = 990000 + (int)type;
            ins.dataReward.dicGroup[id] = [new() { RewardType = type, Rate = 1 }];
            return $"{id}";
        }
    }
}
