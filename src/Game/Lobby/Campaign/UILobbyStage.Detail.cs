/*
 * Fills the panel for the chosen stage with its texts, stars and rewards. SetStage does the work
 * and needs m_SelectStageData to be set already. It has SetBottomButtons renew the entry and its
 * price, fades the panel in, and leaves the goods to ShowRewards. ClickMore hands the same stage
 * to the popup, with the bonuses that apply at the moment of the click.
 */
using Vimra.Engine;

namespace Vimra.Game;

// The details of the chosen stage.
public sealed partial class UILobbyStage
{
    public Group canvasGroupDetail;
    public Text m_StageTitle;
    public Text m_StageDesc;
    public Text m_StageApValue;
    public StagePower txtStageApBg;
    public StageMission[] StageMissions = [];

    /// <summary>Shown if the rewards are those for the first time.</summary>
    public Node objFirst;
    public Text txtFirst;

    /// <summary>Shown if an event adds items to the rewards.</summary>
    public Node objRewardEvent;

    /// <summary>Opens the bonuses for the stage; shown if there are any.</summary>
    public ButtonObject btnHotTimeEvent;
    public UIRewardGoods m_GoodsMoneyText;
    public UIRewardGoods m_GoodsAuccoutExpText;
    public Text txtReward;
    public UIItemRow listReward;
    public UIStageDetailPopup uiStageDetailPopup;

    /// <summary>
    /// Does nothing while no stage is chosen. The popup gets m_StageCount raised by one, so a count
    /// of 0 arrives as 1.
    /// </summary>
    public void ClickMore()
    {
        if (m_SelectStageData is { } row)
            uiStageDetailPopup.Show(
                row.m_StageData,
                row.m_StageCount + 1,
                isFirst: !row.IsClear,
                isRewardEvent: IsActiveHotTimeEvent(HotTimeEventCodeType.RewardUp),
                isCreditEvent: IsActiveHotTimeEvent(HotTimeEventCodeType.CreditUp),
                isExpEvent: IsActiveHotTimeEvent(HotTimeEventCodeType.AccountEXPUp)
            );
    }

    public void ClickHotTimeEvent() =>
        LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData(HotTimeEventType.CampaignEvent);

    const float DetailSeconds = 0.3f;

    void SetStage()
    {
        var data = PLAY_DATA.ins;
        var row = m_SelectStageData!;
        var stage = row.m_StageData;
        SetBottomButtons();
        CheckUpDownBtn();
        // Without the option for eras, a chapter has stages of several eras.
        if (!UILobbyCampaignSelect.HasChoice)
            ShowEra(stage.EraType);
        // Cancels the fade of the stage chosen before, which could still be running if the player
        // switches within 0.3 seconds; otherwise two fades would drive the same alpha.
        canvasGroupDetail.Alpha = 0;
        Tween.Cancel(canvasGroupDetail.Node);
        Tween.Alpha(canvasGroupDetail, 1, DetailSeconds, Ease.OutQuart);
        m_StageTitle.Value = Utility.GetString(stage.StringId, data.strStage, isName: true);
        m_StageDesc.Value = Utility.GetString(stage.StringId, data.strStage);
        m_StageApValue.Value = $"{stage.RecommentAP:#,0}";
        txtStageApBg.SetData(stage.RecommentAP, m_Side);
        var stars = StageMission.Fill(
            StageMissions,
            stage,
            row.m_PStageData,
            NetworkManager.ins.newStageMission.GetValueOrDefault(stage.Id)
        );
        ShowRewards(stage, row.IsClear);
        // With newStage set, the routine runs even if there are no new stars.
        if (stars.Count > 0 || newStage is not null)
            StartRoutine(Co_NewMissionStar(stars));
        // An unlocking that is still being shown tells the guide at its end.
        else if (!objBlank.IsActive)
            TellGuide();
    }

    /// <summary>
    /// Only the items and their headings depend on isClear: the first-time group until the stage is
    /// cleared, RewardGroupId afterwards. Credits and experience come from the same fields either
    /// way.
    /// </summary>
    void ShowRewards(STAGE_DATA stage, bool isClear)
    {
        var data = PLAY_DATA.ins;
        m_GoodsMoneyText.txt.Value = $"{stage.Reward_Credit:#,0}";
        m_GoodsAuccoutExpText.ShowExperience(stage.Reward_Account_Exp);
        objFirst.SetActive(!isClear);
        txtFirst.Value = Text.Strings(
            data.dataReward.IsSure(stage.First_RewardGroupId) ? "SM_IngameResult_FirstItem" : "SM_Reward_PossibleFirst"
        );
        txtReward.SetActive(isClear);
        txtReward.Value = Text.Strings(data.dataReward.HeadingOf(stage.RewardGroupId));
        listReward.SetItems(data.dataReward.Preview(isClear ? stage.RewardGroupId : stage.First_RewardGroupId));
        // Back to the start, or the list would keep the scroll position of the stage before. The
        // row must lie inside a ScrollView.
        listReward.GetAbove<ScrollView>()!.Offset = default;
    }
}
