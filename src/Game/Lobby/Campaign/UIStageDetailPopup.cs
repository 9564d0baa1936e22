using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the full description of a stage and all its rewards.</summary>
[SceneSingleton]
public sealed class UIStageDetailPopup : UIPopupBase
{
    public Image imgPlace;
    public Text txtTitle;
    public Text txtSubTitle;
    public Text txtDesc;
    public UIRewardGoods txtGoodsGold;
    public UIRewardGoods txtGoodsExp;
    public Node objFirst;
    public Node objRewardEvent;
    public Text txtReward;
    public UIReuseGrid rewardGrid;

    /// <param name="number">The number of the stage in its chapter, from 1.</param>
    /// <param name="isFirst">Whether the rewards are those for the first time.</param>
    /// <param name="isRewardEvent">Whether a bonus adds items to the rewards.</param>
    /// <param name="isCreditEvent">Whether a bonus adds credits.</param>
    /// <param name="isExpEvent">Whether a bonus adds experience.</param>
    public void Show(
        STAGE_DATA stage,
        int number,
        bool isFirst,
        bool isRewardEvent,
        bool isCreditEvent,
        bool isExpEvent
    )
    {
        Show();
        var data = PLAY_DATA.ins;
        imgPlace.SpriteName = $"sheet/{stage.BGImage.ToLowerInvariant()}";
        txtTitle.Value = Utility.GetString(stage.StringId, data.strStage, isName: true);
        txtDesc.Value = Utility.GetString(stage.StringId, data.strStage);
        txtSubTitle.Value = data.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
            ? $"{Utility.GetSideText(group.SideType, group.EraType, is_check_setting: true)} · {group.LevelName} · {number}"
            : "";
        txtGoodsGold.txt.Value = $"{stage.Reward_Credit:#,0}";
        txtGoodsExp.ShowExperience(stage.Reward_Account_Exp);
        txtGoodsGold.objEvent.OrNull()?.SetActive(isCreditEvent);
        txtGoodsExp.objEvent.OrNull()?.SetActive(isExpEvent);
        string rewards = isFirst ? stage.First_RewardGroupId : stage.RewardGroupId;
        objFirst.SetActive(isFirst);
        txtReward.Value = Text.Strings(data.dataReward.HeadingOf(rewards));
        objRewardEvent.SetActive(isRewardEvent);
        rewardGrid.ChangeItem(data.dataReward.Preview(rewards).Select(it => new UIStageRewardListData(it, isFirst)));
    }
}
