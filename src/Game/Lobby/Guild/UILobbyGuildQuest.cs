using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The guild's quests, which are replaced after some time. They bring points towards common gifts.</summary>
public sealed class UILobbyGuildQuest : UILobbyGuildPage
{
    public UIReuseGrid grid;
    public Image imgSide;
    public Text txtResetTime;
    public Text txtRewardPoint;
    public Text txtNextReward;
    public Slider rewardSlide;

    /// <summary>The gifts along the gauge, one for each step.</summary>
    public GuildQuestCheckPoint[] checkPoint = [];
    public ButtonObject btnGuildQuestAll;

    /// <summary>Covers the screen while rewards are collected one after the other. Only back skips that.</summary>
    public ButtonObject btnLockPlane;
    public UIGuildQuestRewardPopup gifts;

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.Quest;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UILobbyQuestItem)it).m_OnClick = OnClickQuesListtItem;
        show = new(this, grid, btnLockPlane.Node);
    }

    public override void Show()
    {
        base.Show();
        resetTime = Guild?.GQReset ?? default;
        isFirst = true;
        imgSide.Sprite = GuildDisplay.SignOf(Guild?.SideType ?? SideType.LightSide);
        SetPoints(Guild?.GQPoint ?? 0);
        SetList();
        var request = NetworkManager.ins.SendGuildQuestList(SetList);
        // The quests of the last visit stay.
        if (rows.Count == 0)
            request?.OnLost = LeaveEmpty;
        Every(1, Tick);
        Tick();
    }

    public override void Hide()
    {
        show.End();
        CancelCalls();
        gifts.Hide();
        base.Hide();
    }

    public override bool StepBack() => show.TakesBack(isHome: false);

    public override void Refresh()
    {
        if (!show.IsRunning && !isCounting)
            SetPoints(Guild?.GQPoint ?? 0);
    }

    public void OnClickQuesListtItem(UILobbyQuestItem questitem)
    {
        switch (questitem.m_Data.State)
        {
            case UILobbyQuestItem.QuestState.RewardAble:
                Claim([questitem.m_Data]);
                break;
            case UILobbyQuestItem.QuestState.InProgress
                when PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(questitem.m_Data.RaderId, out var way):
                PLAY_DATA.ins.RaderMove(way, "", BeforWindow.WindowsName.Lobby_Guild);
                break;
        }
    }

    public void OnClickQuestReward() => gifts.Show();

    public void OnClickQuestAll() => Claim(Ready);

    const float CountSeconds = 0.3f;

    List<UIQuestData> rows = [];
    QuestShow show;

    /// <summary>
    /// Whether the gauge still shows the points from before a reward. It counts up once the player has closed the reward's popup.
    /// </summary>
    bool isCounting;

    /// <summary>Whether the list hasn't been shown since the page opened.</summary>
    bool isFirst;

    /// <summary>The points that the gauge shows.</summary>
    int shownPoints;

    /// <summary>The end of these quests. The guild's own date changes when the next ones come.</summary>
    DateTime resetTime;

    List<UIQuestData> Ready => rows.FindAll(static it => it.State == UILobbyQuestItem.QuestState.RewardAble);

    void Claim(List<UIQuestData> ready)
    {
        if (ready.Count == 0 || show.IsRunning)
            return;
        int before = Guild?.GQPoint ?? 0;
        NetworkManager.ins.SendGuildQuest(
            [.. ready.Select(static it => it.RecordID)],
            gains =>
            {
                // The guild's points have already risen, but the gauge waits until the player sees it.
                isCounting = true;
                if (ready.Count > 1)
                    show.Start(rows, ready, it => QuestClear(shownPoints, shownPoints + it.Exp), Tell);
                else
                    Tell();

                void Tell() => Present(gains, before);
            }
        );
    }

    void Present(List<P_RewardedData> gains, int before)
    {
        NetworkManager.ins.ShowRewardData(gains);
        LobbyManager.ins.uiRewardPopup.fncOK = () => QuestClear(before, Guild?.GQPoint ?? 0);
        if (!IsOpen)
            return;
        SetList();
        // What else can be collected stands at the top.
        grid.SetPosition(0);
    }

    /// <summary>Counts the gauge up to the new points.</summary>
    void QuestClear(int fromPt, int toPt)
    {
        Tween.Cancel(rewardSlide.Node);
        Tween.Value(
            rewardSlide.Node,
            Math.Max(fromPt, shownPoints),
            toPt,
            CountSeconds,
            it => SetPoints((int)MathF.Round(it)),
            done: () => isCounting = false
        );
    }

    void SetList()
    {
        if (!IsOpen || show.IsRunning)
            return;
        rows =
        [
            .. PLAY_DATA
                .ins.guildQuestList.Values.Select(UIQuestData.Of)
                .OfType<UIQuestData>()
                .OrderBy(static it => it.Rank)
                .ThenBy(static it => it.Count == 0)
                .ThenBy(static it => Utility.ToId(it.RecordID)),
        ];
        grid.ChangeItem(rows, keepsPlace: !isFirst);
        if (isFirst && rows.Count > 0)
        {
            isFirst = false;
            grid.PlayIntro();
        }
        btnGuildQuestAll.btn.IsInteractable = Ready.Count > 0;
    }

    void SetPoints(int points)
    {
        shownPoints = points;
        var data = PLAY_DATA.ins;
        var steps = data.dataGuildQuestRewardData;
        GuildDisplay.ShowNextGift(points, txtRewardPoint, txtNextReward);
        rewardSlide.SetRange(0, Math.Max(1, steps.GetMaxRewardPoint()), points);
        foreach (var (mark, row) in checkPoint.Zip(steps.m_Dic.Values))
            mark.SetData(row, points, data.pGuildData?.QRewarded.Contains(row.Id) == true);
    }

    /// <summary>Updates the countdown. When it ends, the page closes because there are new quests.</summary>
    void Tick()
    {
        var left = resetTime - NetworkManager.ins.GetCurrentTime();
        txtResetTime.Value = Utility.RemainDateTimeString(left);
        if (left > TimeSpan.Zero)
            return;
        CancelCalls();
        gifts.Hide();
        LobbyManager.ins.popup.Show(Text.Strings("SM_GuildQuest_Initialize"), Leave);
    }

    void Leave()
    {
        if (IsOpen)
            Screen.ShowContent(UILobbyGuild.GuildContent.Main);
        NetworkManager.ins.SendGuild();
    }
}

/// <summary>A gift along the gauge.</summary>
public sealed class GuildQuestCheckPoint : Component
{
    /// <summary>Shown if the player can take the gift.</summary>
    public Node objActive;

    /// <summary>Shown if the guild hasn't enough points yet.</summary>
    public Node objDeActive;
    public Node taken;
    public Text txtPoint;

    public void SetData(GUILD_QUEST_REWARD_DATA row, int points, bool isTaken)
    {
        bool isReached = row.Point <= points;
        objActive.SetActive(isReached && !isTaken);
        objDeActive.SetActive(!isReached);
        taken.SetActive(isReached && isTaken);
        txtPoint.Value = $"{row.Point}";
        txtPoint.Color = Color.Named(isReached ? "paper" : "soft");
    }
}
