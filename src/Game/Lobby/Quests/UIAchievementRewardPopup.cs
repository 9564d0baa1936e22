/*
 * Lists the achievement levels with their gifts and lets the player take them one by one or all at
 * once. The popup gives its grid the level table, and each cell works out its own state from the
 * account's reached level and list of taken levels. A press in a cell goes through its callback to
 * the popup, which sends the request. Nothing is marked as taken here: the rows change when a
 * quest event or the next opening runs the refresh.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gifts for each achievement level.</summary>
[SceneSingleton]
public sealed class UIAchievementRewardPopup : UIPopupBase
{
    public UIReuseGrid grid;

    /// <summary>The heading of the members' column.</summary>
    public Node objMSReward;
    public ButtonObject btnGetAll;

    public override void Show()
    {
        base.Show();
        Refresh();
        grid.PlayIntro();
    }

    public void ClickGetAll()
    {
        var ready = QuestBook.ReadyLevels;
        if (ready.Count > 0)
            Send(ready);
    }

    protected override void OnCreated()
    {
        grid.Made = it => ((UIAchievementRewardItem)it).fncClick = ClickReward;
        NetworkManager.Screens.Subscribe(
            ScreenEvent.Quests,
            this,
            () =>
            {
                // A closed popup can skip the event because opening it refreshes anyway.
                if (IsOpen)
                    Refresh();
            }
        );
    }

    void ClickReward(LV_QUEST_DATA level)
    {
        // The cell passes on presses unchecked, so readiness is tested here against the current
        // account, before the limit for the reward type.
        if (QuestBook.ReadyLevels.Contains(level.Level) && UILobbyMaxValue.CheckMaxReward(level.RewardType))
            Send([level.Level]);
    }

    static void Send(List<int> levels) =>
        NetworkManager.ins.SendQuestLevelReward(QuestType.Achievement, levels, static () => { });

    /// <summary>Updates the list and scrolls it to the first level whose gift hasn't been taken.</summary>
    void Refresh()
    {
        objMSReward.SetActive(QuestBook.Membership is not null);
        var taken = NetworkManager.ins.userData.QuestGroupData.AcheivementRewardedList;
        var levels = PLAY_DATA.ins.lvQuest.listLvQuest;
        grid.ChangeItem(levels, keepsPlace: true);
        // The number of taken levels at the start of the list is the index of the first open one:
        // with 1, 2 and 4 taken it is 2, which is level 3.
        grid.SetPosition(levels.TakeWhile(it => taken.Contains(it.Level)).Count());
        btnGetAll.btn.IsInteractable = QuestBook.ReadyLevels.Count > 0;
    }
}

/// <summary>An achievement level and its gifts.</summary>
public sealed class UIAchievementRewardItem : UIStepCell<LV_QUEST_DATA>
{
    public Text txtLV;
    public Image uiRewardIcon;
    public Text txtRewardCount;

    // The extra gift of members.
    public Node objMSReward;
    public Image uiMSRewardIcon;
    public Text txtMSRewardCount;
    public Node objMSLock;

    public ButtonObject btnReward;
    public Node objComplete;

    /// <summary>Called with the level whose gift the player wants to take.</summary>
    public Action<LV_QUEST_DATA>? fncClick;

    public override void ResetData()
    {
        var all = NetworkManager.ins.userData.QuestGroupData;
        int level = m_Data.Level;
        bool isReached = level <= all.AcheivementLevel;
        bool isTaken = isReached && all.AcheivementRewardedList.Contains(level);
        bool isReady = isReached && !isTaken;
        txtLV.Value = $"{level}";
        uiRewardIcon.Sprite = LobbyManager.ins.GetRewardIcon(m_Data.RewardType, m_Data.RecordId);
        txtRewardCount.Value = $"{m_Data.Stack:#,0}";
        // Null hides the members' column, either because this level has no gift for them or
        // because no membership is offered.
        var membership = m_Data.MS_RewardType == RewardType.None ? null : QuestBook.Membership;
        objMSReward.SetActive(membership is not null);
        if (membership is not null)
        {
            uiMSRewardIcon.Sprite = LobbyManager.ins.GetRewardIcon(m_Data.MS_RewardType, m_Data.MS_RecordId);
            txtMSRewardCount.Value = $"{m_Data.MS_Stack:#,0}";
            bool isLocked = Purchase.HeldOf(membership) is null;
            objMSLock.SetActive(isLocked);
            uiMSRewardIcon.Alpha = isLocked ? LockedAlpha : 1;
            txtMSRewardCount.Color = Color.Named(isLocked ? "dim" : "paper");
        }
        // No line leads on from the last level.
        bool isLast = Index == PLAY_DATA.ins.lvQuest.listLvQuest.Count - 1;
        // The second value tells whether the next level is reached too. At account level 5, row 4
        // gives true and true, row 5 true and false, row 6 false and false.
        ShowWay(isReached, isLast ? null : level < all.AcheivementLevel);
        btnReward.SetActive(!isTaken);
        btnReward.btn.IsInteractable = isReady;
        btnReward.objAni!.SetActive(isReady);
        objComplete.SetActive(isTaken);
    }

    /// <summary>
    /// Reads the row at the time of the press, so a reused cell reports the level that it shows
    /// now.
    /// </summary>
    public void ClickReward() => fncClick?.Invoke(m_Data);

    const float LockedAlpha = 0.46f;
}
