using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The quests of the day, and the achievements.</summary>
public sealed partial class UILobbyQuest : UILobbyPopupBase
{
    public Tabs objTabs;
    public UIReuseGrid grid;

    // Today's points and their gift.
    public Node dailyRewardBar;
    public Text txtDailyPt;
    public Text txtDailyMax;
    public Slider dailySlide;
    public Node objDailyFillMax;
    public UILobbyItemIcon dailyRewardIcon;
    public ButtonObject btnDailyReward;
    public Node objComplete;

    // The achievement level.
    public Node achievementRewardBar;
    public Slider achievementSlide;
    public Text txtLV;
    public Text txtAchievementExp;
    public Node objLvFX;
    public Node objExpFX;
    public ButtonObject btnAchievementReward;

    /// <summary>Shown to members, whose achievements bring more.</summary>
    public Node objMSMark;

    public ButtonObject btnGetAll;

    /// <summary>Takes all presses while collected rewards are shown. A press ends the show.</summary>
    public ButtonObject btnLockPlane;
    public UIAchievementRewardPopup uiLobbyAchievementRewardPopup;

    /// <summary>The type of the open tab.</summary>
    public QuestType CurTab => TypeOf(objTabs.Open);

    public override MenuSign Sign =>
        new() { HasNews = QuestBook.HasNews(QuestType.Daily) || QuestBook.HasNews(QuestType.Achievement) };

    public override void Init()
    {
        base.Init();
        show = new(this, grid, btnLockPlane.Node);
        objTabs.Change.Add(_ => ClickTab());
        grid.Made = it =>
        {
            var cell = (UILobbyQuestItem)it;
            cell.m_OnClick = OnClickQuesListtItem;
            cell.fncMSClick = ClickMemberShip;
            cell.isMSLock = isMSLock;
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.Quests, this, SetListRefresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.Events, this, SetListRefresh);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.QuestMove] = new() { Open = to => Show(to.Number) };
    }

    public override void Show() => Show(0);

    /// <param name="valueCur">The tab: 0 for the quests of the day, 1 for achievements.</param>
    public void Show(int valueCur)
    {
        show.End();
        base.Show();
        objTabs.Open = Math.Clamp(valueCur, 0, objTabs.tabs.Length - 1);
        ClickTab();
    }

    public override void Hide()
    {
        show.End();
        base.Hide();
    }

    public override bool Back(bool isHome) => !show.TakesBack(isHome) && base.Back(isHome);

    public override bool HasStepInside => show.IsRunning;

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, objTabs.Open, grid.Place));

    public override void Restore(BeforWindow from)
    {
        Show(from.args is [int tab, ..] ? tab : 0);
        if (from.args is [_, float place])
            grid.Place = place;
    }

    /// <summary>Collects the reward of a finished quest, or opens the screen where the quest can be done.</summary>
    public void OnClickQuesListtItem(UILobbyQuestItem questitem)
    {
        switch (questitem.m_Data.State)
        {
            case UILobbyQuestItem.QuestState.RewardAble:
                Claim(questitem.m_Data);
                break;
            case UILobbyQuestItem.QuestState.InProgress
                when PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(questitem.m_Data.RaderId, out var way):
                PLAY_DATA.ins.RaderMove(way, "", CURRENT_POPUP);
                break;
        }
    }

    public void ClickDailyReward()
    {
        if (QuestBook.IsDailyReady && UILobbyMaxValue.CheckMaxReward(dailyRewardIcon.Reward.Type))
            NetworkManager.ins.SendQuestLevelReward(QuestType.Daily, level: null, ClickTab);
    }

    public void ClickAchievementReward() => uiLobbyAchievementRewardPopup.Show();

    public void ClickMemberShip()
    {
        if (QuestBook.Membership is { } goods)
            GoodsPopups.Open(goods);
    }

    // The quests or achievements in the list, in its order.
    List<UIQuestData> rows = [];

    /// <summary>Whether the extra rewards of members are locked. The list makes its cells as it needs them.</summary>
    bool isMSLock;

    // The types are numbered from 1, in the order of the tabs.
    static QuestType TypeOf(int tab) => (QuestType)(tab + 1);

    void ClickTab()
    {
        UpdateData();
        SetExp();
        grid.ChangeItem(rows);
        grid.PlayIntro();
    }

    void UpdateData()
    {
        var membership = QuestBook.Membership;
        rows = QuestBook.List(CurTab, membership is not null);
        isMSLock = membership is not null && Purchase.HeldOf(membership) is null;
        objMSMark.SetActive(membership is not null && !isMSLock);
        foreach (var it in grid.CellListData)
            ((UILobbyQuestItem)it).isMSLock = isMSLock;
        for (int i = 0; i < objTabs.tabs.Length; i++)
            objTabs.tabs[i].objAni.OrNull()?.SetActive(QuestBook.HasNews(TypeOf(i)));
        dailyRewardBar.SetActive(CurTab == QuestType.Daily);
        achievementRewardBar.SetActive(CurTab == QuestType.Achievement);
        btnGetAll.btn.IsInteractable = ReadyTogether().Count > 0;
    }

    void SetListRefresh()
    {
        if (show.IsRunning)
            return;
        UpdateData();
        if (!isCounting)
            SetExp();
        grid.ChangeItem(rows, keepsPlace: true);
    }
}
