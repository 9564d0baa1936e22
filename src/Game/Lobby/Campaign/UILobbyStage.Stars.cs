using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The stars of the chapter. After a flight the new stars light up, then the next stage is unlocked. After the last one the player
// is told where the campaign goes on.
public sealed partial class UILobbyStage
{
    public Text txtMissionCnt;
    public Text txtMissionMax;
    public StageReward stageReward;
    public UIPopupStageGroupReward uiPopupStageGroupReward;

    public void OnClickStageReward() => uiPopupStageGroupReward.Show(m_StageGroupData!, SetStarCount);

    // The seconds before a new stage is unlocked: without new stars, and after them.
    const float BeforeNewStage = 1;
    const float FromStarsToNewStage = 0.5f;
    const float MoveUp = 1.5f;

    UIStageListData? newStage;

    // Whether the last flight has cleared the chapter's last stage.
    bool isAllCleared;

    // Whether a guide may begin, once the player has seen what the last flight has earned.
    bool isGuideWaiting;

    protected override void BeginGuide() => isGuideWaiting = true;

    void TellGuide()
    {
        if (!isGuideWaiting)
            return;
        isGuideWaiting = false;
        base.BeginGuide();
    }

    void SetStarCount()
    {
        var stars = StageStars.Of(m_StageGroupData!);
        txtMissionCnt.Value = $"{stars.Count}";
        txtMissionMax.Value = $"/{stars.Next}";
        txtMissionCnt.Color = Color.Named(stageReward.SetData(stars) ? "accent" : "paper");
    }

    /// <param name="stars">The indexes of the stars that have just been earned.</param>
    IEnumerator<Wait> Co_NewMissionStar(List<int> stars)
    {
        objBlank.SetActive(true);
        yield return Wait.For(StartRoutine(StageMission.LightUp(StageMissions, stars)));
        NetworkManager.ins.newStageMission.Clear();
        if (newStage is { } next)
        {
            newStage = null;
            yield return Wait.Seconds(stars.Count > 0 ? FromStarsToNewStage : BeforeNewStage);
            yield return Wait.For(StartRoutine(ShowUnLockStage(next)));
        }
        objBlank.SetActive(false);
        if (isAllCleared)
            TellNext();
        else
            TellGuide();
    }

    void TellNext()
    {
        isAllCleared = false;
        var next = CampaignWay.ChapterOfBoth(m_Side);
        bool goesOn = next is not null && CampaignWay.HasMore(next);
        bool isWhole = !PLAY_DATA.ins.dataStageGroup.m_GroupDic.Values.Any(CampaignWay.HasMore);
        List<string> words = [Text.Strings(isWhole ? "SM_Stage_CampaignCleared" : "SM_Stage_AllCleared")];
        if (StageStars.Of(m_StageGroupData!).HasGift)
            words.Add(Text.Strings("SM_Stage_GiftsWait"));
        if (goesOn)
            words.Add(Utility.Fill(Text.Strings("SM_Stage_Next"), Utility.GetChapterName(next!)));
        if (
            !(goesOn && next!.SideType == m_Side)
            && ChapterOf(m_Side, m_LODMax + 1) is { } later
            && later.UnlockAccountLv > NetworkManager.ins.userData.Level
        )
            words.Add(Utility.Fill(Text.Strings("SM_Stage_LevelAt"), later.LevelName, later.UnlockAccountLv));
        string text = string.Join('\n', words);
        if (goesOn)
            LobbyManager.ins.popup.ShowSelect(
                text,
                () => ShowStageSelect(CampaignWay.StageIn(next)),
                TellGuide,
                Text.Strings("SM_Btn_Move"),
                Text.Strings("SM_Menu_Later")
            );
        else
            LobbyManager.ins.popup.Show(text, TellGuide);
    }

    /// <summary>Scrolls to a stage and shows its unlocking.</summary>
    IEnumerator<Wait> ShowUnLockStage(UIStageListData next)
    {
        MoveTo(m_StageGrid.GetCenterSelect() - 1, MoveUp);
        yield return Wait.Seconds(MoveUp);
        next.m_IsNewStage = false;
        if (m_StageGrid.GetScrollViewCell(next) is UIStageListItem cell)
        {
            ShowStageUnLockEffect(cell.rectSelect.Node.Position);
            cell.UnLockTween();
        }
        SetBottomButtons();
    }

    void ShowStageUnLockEffect(Vector3 position)
    {
        m_ObjStageUnLockEffect.Node.Position = position;
        m_ObjStageUnLockEffect.SetActive(true);
        m_ObjStageUnLockEffect.Alpha = 1;
        Tween.Alpha(m_ObjStageUnLockEffect, 0, 1, Ease.OutQuart);
    }
}
