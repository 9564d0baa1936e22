using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen with gifts for the time that the player has spent in the game today.</summary>
public sealed class UILobbyAccumulatedTimeReward : UILobbyPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtTitle;
    public Text txtResetTime;
    public RoadLine way;
    public UIAccumulatedTimeRewardItem[] items;
    public Node objCompleteFX;
    public Text txtTime;
    public ButtonObject btnRewardAll;

    public override void Init()
    {
        base.Init();
        foreach (var it in items)
            it.fncClick = ClickReward;
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, Refresh);
        LobbyManager.ins.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.TimeRewardType] = new()
        {
            Open = to => Show(to.Event!),
        };
    }

    /// <summary>Opens the screen with the event that it has shown before, or else with the running one.</summary>
    public override void Show()
    {
        const EVENT_DATA_LIST.EVENT_TYPE kind = EVENT_DATA_LIST.EVENT_TYPE.TimeRewardType;
        Show(
            eventData
                ?? PLAY_DATA.ins.eventShortcutList.GetEventDatas(kind).FirstOrDefault()
                // The server hasn't announced any, but there are always gifts for time.
                ?? PLAY_DATA.ins.dataEvent.dic.Values.First(static it => it.type == kind)
        );
    }

    public void Show(EVENT_DATA data)
    {
        if (!PLAY_DATA.ins.dataTimeReward.dicGroup.TryGetValue(data.TypeValue, out var group))
        {
            Log.Error($"There are no gifts for time in the group {data.TypeValue}.");
            return;
        }
        PLAY_DATA.ins.CheckPlayTimeDay();
        eventData = data;
        gifts = group;
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        imgLoader.Load(ResourceManager.TEXTURE_LOBBY_PATH, "img_play_time.png", imgLoader.Rect.Height);
        txtTitle.Value = data.Name;
        Refresh();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, eventData?.Id ?? 0));

    public override void Restore(BeforWindow from)
    {
        if (from.args is [int id, ..] && PLAY_DATA.ins.dataEvent.dic.TryGetValue(id, out var data))
            Show(data);
        else
            Show();
    }

    public void ClickRewardAll() => Claim([.. gifts.Where(IsReady).Select(static it => it.Id)]);

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyEventList>()?.Show();

    protected override void OnUpdate()
    {
        if (IsOpen && (int)Time.Now != second)
            Refresh();
    }

    // The event on show; null before the first one.
    EVENT_DATA? eventData;
    List<TIME_REWARD_DATA> gifts = [];

    /// <summary>The second in which the page was last drawn.</summary>
    int second;

    /// <summary>The ids of the gifts that the player has taken today.</summary>
    static HashSet<int> Taken => NetworkManager.ins.userData.DailyData.PlayTimeReward;

    static bool IsReached(TIME_REWARD_DATA gift) => gift.RewardTime <= PLAY_DATA.ins.GetAccumulatedTime();

    static bool IsReady(TIME_REWARD_DATA gift) => IsReached(gift) && !Taken.Contains(gift.Id);

    void ClickReward(TIME_REWARD_DATA gift)
    {
        if (IsReady(gift))
            Claim([gift.Id]);
    }

    void Claim(List<int> ids)
    {
        if (
            ids.Count > 0
            && UILobbyMaxValue.CheckInven(
                UILobbyCharge.MoveInventory,
                new BeforWindow(CURRENT_POPUP, eventData?.Id ?? 0)
            )
        )
            NetworkManager.ins.SendPlayTimeReward(ids, Refresh);
    }

    void Refresh()
    {
        if (!IsOpen)
            return;
        second = (int)Time.Now;
        var data = PLAY_DATA.ins;
        var now = NetworkManager.ins.GetCurrentTime();
        txtResetTime.Value = Utility.RemainTimeString(data.NextDay(now) - now);
        // A new day may have begun while the page is open.
        data.CheckPlayTimeDay();
        txtTime.Value = TimeText(TimeSpan.FromSeconds(data.GetAccumulatedTime()));
        items.ShowEach(gifts, static (place, gift) => place.SetData(gift, IsReached(gift), Taken.Contains(gift.Id)));
        // The line has one more part, before the first gift.
        way.Reached = gifts.Count(IsReached);
        objCompleteFX.SetActive(gifts.TrueForAll(static it => Taken.Contains(it.Id)));
        btnRewardAll.btn.IsInteractable = gifts.Exists(IsReady);
    }

    static string TimeText(TimeSpan time) =>
        time.Hours < 1 ? Utility.Fill(Text.Strings("SM_Time_Min"), Math.Max(1, time.Minutes))
        : time.Minutes > 0 ? Utility.Fill(Text.Strings("SM_Time_HourMin"), time.Hours, time.Minutes)
        : Utility.Fill(Text.Strings("SM_Time_Hour"), time.Hours);
}

/// <summary>A gift for a number of minutes.</summary>
public sealed class UIAccumulatedTimeRewardItem : Component
{
    public UILobbyItemIcon icon;
    public PolygonGraphic rim;
    public Node objRewardFX;
    public Node objComplete;

    /// <summary>The number of minutes, while the gift can't be collected.</summary>
    public Text txtTime;

    /// <summary>The bright background of <see cref="txtTag"/>, shown while the gift can be collected.</summary>
    public Node objReady;

    /// <summary>The number of minutes, while the gift can be collected.</summary>
    public Text txtTag;

    /// <summary>Collects the gift. It is dim until that is possible, and gone afterwards.</summary>
    public ButtonObject btnReward;
    public Action<TIME_REWARD_DATA>? fncClick;

    public void SetData(TIME_REWARD_DATA gift, bool isReached, bool isTaken)
    {
        if (data != gift)
            icon.SetData(P_RewardData.Of(gift.rewardType, gift.RecordId, gift.Stack));
        data = gift;
        bool isReady = isReached && !isTaken;
        txtTime.Value = txtTag.Value = Utility.Fill(Text.Strings("SM_Time_Min"), gift.RewardTime / 60);
        txtTime.SetActive(!isReady);
        objReady.SetActive(isReady);
        objRewardFX.SetActive(isReady);
        objComplete.SetActive(isTaken);
        rim.Color = isReached ? Color.Accent : Color.White.WithAlpha(FutureRimAlpha);
        btnReward.SetActive(!isTaken);
        btnReward.btn.IsInteractable = isReady;
    }

    public void ClickReward() => fncClick?.Invoke(data!);

    protected override void OnCreated() => icon.explainsCards = true;

    // The alpha of the rim for gifts that need more time.
    const float FutureRimAlpha = 0.34f;

    TIME_REWARD_DATA? data;
}
