using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The stars of the chapter. After a flight the new stars light up, then the next stage is unlocked.
public sealed partial class UILobbyStage
{
    public Text txtMissionCnt;
    public Text txtMissionMax;

    /// <summary>The heading of the gauge. It lights up when a gift can be collected.</summary>
    public Text txtStageReward;
    public StageReward stageReward;
    public UIPopupStageGroupReward uiPopupStageGroupReward;

    public void OnClickStageReward() => uiPopupStageGroupReward.Show(m_StageGroupData!, SetStarCount);

    // The seconds in which the list moves to a stage that is being unlocked.
    const float MoveUpSeconds = 1.5f;

    // The stage whose unlocking is shown next; null for none.
    UIStageListData? newStage;

    // Whether a guide may begin, once the player has seen what the last flight has earned.
    bool isGuideWaiting;

    protected override void BeginGuide() => isGuideWaiting = true;

    /// <summary>Lets the guide begin that has been waiting, if any.</summary>
    void TellGuide()
    {
        if (!isGuideWaiting)
            return;
        isGuideWaiting = false;
        base.BeginGuide();
    }

    void SetStarCount()
    {
        var stars = GiftProgress.Of(m_StageGroupData!);
        txtMissionCnt.Value = $"{stars.Count}";
        txtMissionMax.Value = $"/{stars.Next}";
        bool hasGift = stageReward.SetData(stars);
        txtMissionCnt.Color = Color.Named(hasGift ? "accent" : "paper");
        txtStageReward.Color = Color.Named(hasGift ? "accent" : "soft");
    }

    /// <param name="stars">The indexes of the stars that have just been earned.</param>
    IEnumerator<Wait> Co_NewMissionStar(List<int> stars)
    {
        var next = newStage;
        newStage = null;
        objBlank.SetActive(true);
        yield return Wait.For(StartRoutine(StageMission.LightUp(StageMissions, stars, isStageNext: next is not null)));
        NetworkManager.ins.newStageMission.Clear();
        if (next is not null)
            yield return Wait.For(StartRoutine(ShowUnLockStage(next)));
        objBlank.SetActive(false);
        TellGuide();
    }

    /// <summary>Scrolls to a stage and shows its unlocking.</summary>
    IEnumerator<Wait> ShowUnLockStage(UIStageListData next)
    {
        MoveTo(m_StageGrid.GetCenterSelect() - 1, MoveUpSeconds);
        yield return Wait.Seconds(MoveUpSeconds);
        next.m_IsNewStage = false;
        if (m_StageGrid.GetScrollViewCell(next) is UIStageListItem cell)
        {
            ShowStageUnLockEffect(cell.rectSelect.Node.Position);
            cell.UnLockTween();
        }
        SetBottomButtons();
    }

    void ShowStageUnLockEffect(Vector3 position) => StageWorld.Flash(m_ObjStageUnLockEffect, position);
}
