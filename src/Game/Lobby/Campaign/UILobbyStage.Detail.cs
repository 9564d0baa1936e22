using Vimra.Engine;

namespace Vimra.Game;

// What there is to know of the chosen stage.
public sealed partial class UILobbyStage
{
    public Group canvasGroupDetail;
    public Text m_StageTitle;
    public Text m_StageDesc;
    public Text m_StageApValue;
    public Image txtStageApBg;
    public Text txtStageLevel;
    public StageMission[] StageMissions = [];

    /// <summary>The rewards are those of the first time.</summary>
    public Node objFirst;

    // A bonus adds to them, or to something else here.
    public Node objRewardEvent;
    public ButtonObject btnHotTimeEvent;
    public UIRewardGoods m_GoodsMoneyText;
    public UIRewardGoods m_GoodsAuccoutExpText;
    public UIItemRow listReward;
    public UIStageDetailPopup uiStageDetailPopup;

    public void ClickMore()
    {
        if (m_SelectStageData is { } row)
            uiStageDetailPopup.Show(row.m_StageData, row.m_StageCount + 1, objFirst.IsActive, objRewardEvent.IsActive);
    }

    public void ClickHotTimeEvent() =>
        LobbyManager.ins.uiHotTimeEventAllViewPopup.SetData(HotTimeEventType.CampaignEvent);

    void SetStage()
    {
        var (data, row) = (PLAY_DATA.ins, m_SelectStageData!);
        var stage = row.m_StageData;
        SetBottomButtons();
        canvasGroupDetail.Alpha = 0;
        Tween.Cancel(canvasGroupDetail.Node);
        Tween.Alpha(canvasGroupDetail, 1, 0.3f, Ease.OutQuart);
        m_StageTitle.Value = Utility.GetString(stage.StringId, data.strStage, isName: true);
        m_StageDesc.Value = Utility.GetString(stage.StringId, data.strStage);
        m_StageApValue.Value = $"{stage.RecommentAP:#,0}";
        int own = NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, m_Side);
        var (level, colour) = Utility.GetRecommendAPLevelName(Utility.GetRecommendLevel(stage.RecommentAP, own));
        txtStageLevel.Value = level;
        txtStageApBg.Color = Color.Named(colour);
        var stars = SetMissions(row);
        m_GoodsMoneyText.txt!.Value = $"{stage.Reward_Credit:#,0}";
        m_GoodsAuccoutExpText.txt!.Value = $"{stage.Reward_Account_Exp:#,0}";
        objFirst.SetActive(!row.IsClear);
        listReward.SetItems(data.dataReward.Preview(row.IsClear ? stage.RewardGroupId : stage.First_RewardGroupId));
        if (stars.Count > 0 || newStage is not null)
            StartRoutine(ShowNews(stars));
    }

    /// <returns>Which stars the last flight has earned: they are still dark, and light up one by one.</returns>
    List<int> SetMissions(UIStageListData row)
    {
        var fresh = NetworkManager.ins.newStageMission.GetValueOrDefault(row.m_StageData.Id);
        string[] missions = row.m_StageData.StageMissionID.Split('_', StringSplitOptions.RemoveEmptyEntries);
        var earned = row.m_PStageData?.MissionList;
        var news = new List<int>();
        for (int i = 0; i < StageMissions.Length; i++)
        {
            string id = missions.ElementAtOrDefault(i) ?? "";
            bool isClear = earned?.ElementAtOrDefault(i) == true,
                isNew = isClear && fresh?.Contains(id) == true;
            if (isNew)
                news.Add(i);
            StageMissions[i]
                .SetData(PLAY_DATA.ins.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(id)), isClear && !isNew);
        }
        return news;
    }
}
