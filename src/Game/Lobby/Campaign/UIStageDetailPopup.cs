using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The whole story of a stage, and everything that it can pay.</summary>
[One]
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
    public UIReuseGrid rewardGrid;

    /// <param name="number">As the list of stages counts it, from 1.</param>
    /// <param name="isFirst">The rewards are those of the first time.</param>
    /// <param name="isRewardEvent">A bonus adds to them.</param>
    /// <param name="isCreditEvent">One adds to the credits.</param>
    /// <param name="isExpEvent">One adds to the experience.</param>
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
            ? $"{Utility.GetSideText(group.SideType, group.EraType, true)} · {group.LevelName} · {number}"
            : "";
        txtGoodsGold.txt!.Value = $"{stage.Reward_Credit:#,0}";
        txtGoodsExp.txt!.Value = $"{stage.Reward_Account_Exp:#,0}";
        txtGoodsGold.objEvent.OrNull()?.SetActive(isCreditEvent);
        txtGoodsExp.objEvent.OrNull()?.SetActive(isExpEvent);
        objFirst.SetActive(isFirst);
        objRewardEvent.SetActive(isRewardEvent);
        rewardGrid.ChangeItem(
            data.dataReward.Preview(isFirst ? stage.First_RewardGroupId : stage.RewardGroupId)
                .Select(it => new UIStageRewardListData(it, isFirst))
        );
    }
}
