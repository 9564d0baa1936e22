using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The screen of an event with missions, whose points add up to gifts. If several such events run, each has a tab.
/// </summary>
public sealed class UILobbyEventMission : UILobbyPopupBase
{
    public SpriteImageLoader m_LoaderEventImg;
    public Text m_TxtTitle;
    public Node m_ObjEventInfo;
    public Text m_TxtTime;
    public Text m_ObjEndEventInfo;

    /// <summary>The gauge with its text and button; hidden if there are no gifts for points.</summary>
    public Node m_ObjPointReward;

    /// <summary>The gauge from the last gift to the next.</summary>
    public Slider m_SliderPointReward;
    public Text m_TxtPointReward;

    /// <summary>Opens the list of all gifts for points.</summary>
    public ButtonObject m_BtnPointReward;

    public Tabs tabs;
    public Rect list;
    public UIReuseGrid m_Grid;
    public ButtonObject m_BtnAllGetReward;
    public ButtonObject m_BtnLockPlane;
    public UIEventMissionPopup popup;

    public override bool HasStepInside => rewardShow.IsRunning;

    public override void Init()
    {
        base.Init();
        listTop = list.OffsetMax.Y;
        rewardShow = new(this, m_Grid, m_BtnLockPlane.Node);
        m_Grid.Made = it => ((UILobbyQuestItem)it).m_OnClick = OnClickItem;
        tabs.Change.Add(it => OnClickTab(tabEvents[it]));
        NetworkManager.Screens.Subscribe(ScreenEvent.MissionEvents, this, Refresh);
        LobbyManager.ins.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.MissionType] = new()
        {
            // An event that has ended has only a message left.
            IsPopup = static to => Find(to) is null,
            Open = to =>
            {
                if (Find(to) is { } running)
                    Show(running);
                else
                    LobbyManager.ins.popup.Show(Text.Strings("SM_EventEnd"), null);
            },
        };
    }

    public override void Show()
    {
        if (Events is [var first, ..])
            Show(first);
        else
            LobbyManager.ins.uiTop.MoveLobbyMain();
    }

    public void Show(P_MissionEventData pData)
    {
        base.Show();
        UILobbyEventList.NoteVisit(EVENT_DATA_LIST.EVENT_TYPE.MissionType);
        OnClickTab(pData.EventID);
    }

    public override void Hide()
    {
        rewardShow.End();
        popup.Hide();
        base.Hide();
    }

    public override bool Back(bool isHome) => !rewardShow.TakesBack(isHome) && base.Back(isHome);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, m_SelectEventID));

    public override void Restore(BeforWindow from)
    {
        if (from.args is [string id] && NetworkManager.ins.userData.MissionEventList.TryGetValue(id, out var running))
            Show(running);
        else
            Show();
    }

    public void OnClickAllGet()
    {
        var ready = rows.FindAll(static it => it.State == UILobbyQuestItem.QuestState.RewardAble);
        if (ready.Count > 0 && HasRoom())
            Send(ready, reply => rewardShow.Start(rows, ready, CountUp, () => Present(reply)));
    }

    public void OnClickAllGetSkip() => rewardShow.End();

    public void OnClickShowPopup() => popup.Show(m_SelectEventID);

    protected override void OnUpdate()
    {
        if (IsOpen && Data is { } running)
            SetEventTime(running);
    }

    // The top of the list without tabs, as in the layout.
    float listTop;

    string m_SelectEventID = "";

    // The ids of the events behind the tabs. One may have ended since.
    List<string> tabEvents = [];

    // Collects several missions one after the other.
    QuestShow rewardShow;
    List<UIQuestData> rows = [];

    // The points that the gauge shows while missions are collected one after the other.
    int m_AniPoint;

    /// <summary>The events from which something can be collected, in the server's order.</summary>
    static List<P_MissionEventData> Events =>
        [
            .. NetworkManager.ins.userData.MissionEventList.Values.Where(static it =>
                it.IsClaimable && PLAY_DATA.ins.dataEvent.dic.ContainsKey(Utility.ToId(it.EventRecordID))
            ),
        ];

    P_MissionEventData? Data => NetworkManager.ins.userData.MissionEventList.GetValueOrDefault(m_SelectEventID);

    /// <summary>The event of a shortcut: by the id of the running event, or else the first of its kind.</summary>
    static P_MissionEventData? Find(Shortcut to) =>
        Events.Find(it => it.EventID == to.Current) ?? Events.Find(it => it.EventRecordID == to.Value);

    void OnClickTab(string id)
    {
        m_SelectEventID = id;
        Refresh();
        m_Grid.SetPosition(0);
        m_Grid.PlayIntro();
    }

    /// <summary>Updates the screen, or closes it if the event has been withdrawn.</summary>
    void Refresh()
    {
        if (!IsOpen || rewardShow.IsRunning)
            return;
        var events = Events;
        int open = events.FindIndex(it => it.EventID == m_SelectEventID);
        if (open < 0)
        {
            UILobbyEventList.LeaveEnded();
            return;
        }
        var running = events[open];
        var row = PLAY_DATA.ins.dataEvent.dic[Utility.ToId(running.EventRecordID)];
        m_LoaderEventImg.Load(ResourceManager.TEXTURE_LOBBY_PATH, row.GetImageName(), SpriteImageLoader.KeepSize);
        m_TxtTitle.Value = row.Name;
        ShowTabs(events, open);
        rows = [.. running.MissionList.Select(UIQuestData.Of).OfType<UIQuestData>().OrderBy(static it => it.Rank)];
        m_Grid.ChangeItem(rows, keepsPlace: true);
        m_BtnAllGetReward.btn.IsInteractable = rows.Exists(static it =>
            it.State == UILobbyQuestItem.QuestState.RewardAble
        );
        SetEventTime(running);
        SetPointRewardData(running.Gage);
    }

    /// <summary>Shows a tab for each event, above the list. A single event needs none.</summary>
    void ShowTabs(List<P_MissionEventData> events, int open)
    {
        bool hasTabs = events.Count > 1;
        tabs.SetActive(hasTabs);
        list.OffsetMax = list.OffsetMax with { Y = hasTabs ? listTop - tabs.Rect.Height : listTop };
        if (!hasTabs)
            return;
        tabEvents = [.. events.Select(static it => it.EventID)];
        tabs.SetTabs([.. events.Select(NameOf)]);
        tabs.Open = open;
        for (int i = 0; i < events.Count; i++)
            tabs.tabs[i].objAni!.SetActive(EventShortcutList.CanTake(events[i]));
    }

    static string NameOf(P_MissionEventData running) =>
        PLAY_DATA.ins.dataEvent.dic[Utility.ToId(running.EventRecordID)].Name;

    /// <summary>Shows the time left. Once it is over, the missions that aren't complete are closed.</summary>
    void SetEventTime(P_MissionEventData running)
    {
        var left = running.EndDate - NetworkManager.ins.GetCurrentTime();
        bool isOver = left <= TimeSpan.Zero;
        m_ObjEventInfo.SetActive(!isOver);
        m_ObjEndEventInfo.SetActive(isOver);
        if (rows is [var first, ..] && first.IsOver != isOver)
        {
            foreach (var it in rows)
                it.IsOver = isOver;
            m_Grid.VisibleCellAllUpdate();
        }
        if (isOver)
            m_ObjEndEventInfo.Value = UIEventItemData.EndText(EventShortcutList.CanTake(running));
        else
            m_TxtTime.Value = Utility.TimeLeft(Utility.RemainDateTimeString(left));
    }

    /// <param name="point">The points to show. They can be fewer than the player has, while missions are collected.</param>
    void SetPointRewardData(int point)
    {
        var steps = Data?.GageRewardList ?? [];
        m_AniPoint = point;
        m_ObjPointReward.SetActive(steps.Count > 0);
        if (steps.Count == 0)
            return;
        int next = Data!.NextGift(point);
        int before = steps.Select(static it => it.NeedGage).Where(it => it < next).DefaultIfEmpty().Max();
        m_SliderPointReward.Share = (float)(point - before) / Math.Max(1, next - before);
        m_TxtPointReward.Value = $"{point:#,0} {Utility.Fill(Text.Strings("SM_Event_OfPoints"), $"{next:#,0}")}";
        // Lit up when the next gift is just reached or there is none left.
        m_TxtPointReward.Color = point >= next ? Color.Accent : Color.Named("paper");
        m_BtnPointReward.objAni!.SetActive(steps.Exists(it => !it.Rewarded && it.NeedGage <= point));
    }

    void OnClickItem(UILobbyQuestItem item)
    {
        if (Data is not { } running)
            return;
        switch (item.m_Data.State)
        {
            case UILobbyQuestItem.QuestState.RewardAble
                when item.m_Data.Rewards.All(static it => UILobbyMaxValue.CheckMaxReward(it.Type)) && HasRoom():
                Send([item.m_Data], Present);
                break;
            case UILobbyQuestItem.QuestState.InProgress when running.EndDate <= NetworkManager.ins.GetCurrentTime():
                LobbyManager.ins.popup.Show(
                    Text.Strings("SM_Event_MissionProgressNot"),
                    () =>
                    {
                        if (!running.IsClaimable)
                            LobbyManager.ins.uiTop.MoveLobbyMain();
                    }
                );
                break;
            case UILobbyQuestItem.QuestState.InProgress
                when PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(item.m_Data.RaderId, out var way):
                PLAY_DATA.ins.RaderMove(way, "", CURRENT_POPUP);
                break;
        }
    }

    bool HasRoom() => UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, new(CURRENT_POPUP, m_SelectEventID));

    /// <summary>Sends the indexes of the missions in the event, because the list leaves some out.</summary>
    void Send(List<UIQuestData> missions, Action<S2C_MissionEventReward> done)
    {
        var all = Data!.MissionList;
        NetworkManager.ins.SendMissionEventReward(
            new()
            {
                [m_SelectEventID] =
                [
                    .. missions.Select(it => all.FindIndex(mission => mission.RecordID == it.RecordID)),
                ],
            },
            done
        );
    }

    /// <summary>Adds what a mission brings to the currencies and to the gauge.</summary>
    void CountUp(UIQuestData mission)
    {
        foreach (var reward in mission.Rewards)
            LobbyManager.ins.uiTop.GetAllShowGoods(reward.Type, reward.Stack);
        SetPointRewardData(m_AniPoint + mission.Exp);
    }

    /// <summary>Shows new ships, then all rewards.</summary>
    void Present(S2C_MissionEventReward reply)
    {
        NetworkManager.ins.ShowShips(
            reply.RewardedList,
            () =>
            {
                var popup = LobbyManager.ins.uiRewardPopup;
                popup.SetItems(reply.RewardedList);
                popup.fncOK = static () => NetworkManager.Screens.Publish(ScreenEvent.Goods);
            }
        );
        Refresh();
    }
}
