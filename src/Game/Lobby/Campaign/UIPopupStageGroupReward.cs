/*
 * Shows how many stars a chapter has earned and lets the player collect the gifts for them. Show
 * stores the chapter and the callback, opens the popup and has Fill work out the progress anew
 * through GiftProgress. A press on a gift goes to ClickReward, which sends the request; its answer
 * runs the callback and fills the popup again. Each gift's cell only draws the state that Fill
 * hands to it.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the three gifts for the stars of a chapter.</summary>
[SceneSingleton]
public sealed class UIPopupStageGroupReward : UIPopupBase
{
    /// <summary>The star of the heading. It tells whether a gift waits.</summary>
    public Image imgStar;
    public Text txtGroupMissionCount;
    public Text txtGroupMissionMax;
    public StageReward stageReward;
    public UIPopupStageGroupRewardItem[] Rewards = [];

    /// <param name="changed">Called after a gift has been taken.</param>
    public void Show(STAGE_GROUP_DATA group, Action changed)
    {
        groupData = group;
        this.changed = changed;
        Show();
        Fill();
    }

    protected override void CreateList()
    {
        for (int i = 0; i < Rewards.Length; i++)
        {
            // Each handler needs its own copy. They would all share i, which equals Rewards.Length
            // once the loop has ended.
            int step = i;
            Rewards[i].btn.fncOnClick = _ => ClickReward(step);
        }
    }

    STAGE_GROUP_DATA groupData;
    Action? changed;

    void Fill()
    {
        var stars = GiftProgress.Of(groupData);
        stageReward.SetData(stars);
        // A waiting gift goes first: with all stars earned but one gift left, the star still shows
        // Ready. Steps must not be empty, as its last entry is the full count.
        imgStar.SpriteName = GiftProgress.PictureOf(
            stars.HasGift ? GiftProgress.Gift.Ready
            : stars.Count >= stars.Steps[^1] ? GiftProgress.Gift.Taken
            : GiftProgress.Gift.Ahead
        );
        txtGroupMissionCount.Value = $"{stars.Count}";
        txtGroupMissionMax.Value = $"/{stars.Next}";
        for (int i = 0; i < Rewards.Length; i++)
        {
            // Cells beyond the chapter's steps are hidden. The chapter needs a reward for each
            // step that has a cell.
            Rewards[i].SetActive(i < stars.Steps.Length);
            if (i < stars.Steps.Length)
                Rewards[i].SetData(groupData.m_Rewards[i], stars.StateOf(i));
        }
    }

    void ClickReward(int step)
    {
        // Keeps the request on the chapter that was pressed, even if Show changes the field later.
        var group = groupData;
        if (UILobbyMaxValue.CheckMaxReward(group.m_Rewards[step].RewardType))
            NetworkManager.ins.SendStageGroupReward(
                group.StageGroupID,
                step,
                () =>
                {
                    // Runs even if the popup has closed meanwhile, so the caller's star display is
                    // still updated.
                    changed?.Invoke();
                    if (IsOpen)
                        Fill();
                }
            );
    }
}

/// <summary>A gift in the popup.</summary>
public sealed class UIPopupStageGroupRewardItem : Component
{
    public Image imgStar;
    public Text txtPurposeCount;
    public UILobbyItemIcon item;
    public Text txtName;
    public Text txtType;
    public ButtonObject btn;
    public Node objComplete;

    public void SetData(STAGE_GROUP_DATA_LIST.GroupReward reward, GiftProgress.Gift state)
    {
        txtPurposeCount.Value = $"{reward.StageGroupReward}";
        imgStar.SpriteName = GiftProgress.PictureOf(state);
        var gift = new P_RewardData { Type = reward.RewardType, RecordID = $"{reward.RecordId}" };
        item.SetData(reward.RewardType, gift.RecordID, reward.Stack);
        txtName.Value = UILobbyItemIcon.NameOf(gift);
        // The last gift is a ship of the next era, which can't fly in this chapter.
        txtType.Value =
            reward.RewardType == RewardType.Ship
            && PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(reward.RecordId) is { } ship
                ? Utility.GetEraName(ship.Era_Type, ship.type_side)
                : UILobbyItemIcon.KindOf(gift, isForMoney: true);
        // A gift still ahead keeps its button visible, but it can't be pressed.
        objComplete.SetActive(state == GiftProgress.Gift.Taken);
        btn.SetActive(state != GiftProgress.Gift.Taken);
        btn.btn.IsInteractable = state == GiftProgress.Gift.Ready;
        btn.objAni!.SetActive(state == GiftProgress.Gift.Ready);
    }
}
