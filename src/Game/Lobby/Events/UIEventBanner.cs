using Vimra.Engine;
using static Vimra.Game.EVENT_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// The banner on the main menu, which shows pictures of current events in turn. A press on one opens the event.
/// </summary>
public sealed class UIEventBanner : Component
{
    public UIReuseGrid m_Grid;

    /// <summary>The first dot, from which those of the other pictures are copied.</summary>
    public Image m_Dot;

    /// <summary>Updates the pictures from the server's data. Without any the banner is hidden.</summary>
    public void Show()
    {
        var used = new HashSet<string>();
        var running = NetworkManager
            .ins.m_pBannerDatas.Where(IsRunning)
            .Select(it => DataOf(it, used))
            .OfType<EventBannerItemData>()
            .OrderBy(static it => it.m_pData.Order)
            .ToList();
        SetActive(running.Count > 0);
        if (running.SequenceEqual(banners))
            return;
        banners = running;
        m_Grid.ChangeItem(banners, keepsPlace: true);
        CreateDot();
        SetDot(Math.Min(cur, banners.Count - 1));
        StopRoutines();
        StartRoutine(DoLoop());
    }

    public void OnClickBanner(EventBannerItemData data)
    {
        var banner = data.m_pData;
        if (!IsRunning(banner))
            Show();
        else if (data.m_tData is { type: EVENT_TYPE.ReservationType or EVENT_TYPE.FirstCashType } present)
            Service<UILobbyShopPackageInformPopup>.Found!.Show(present);
        else if (!PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(Utility.ToId(banner.RaderID), out var way))
            OpenPage(data);
        else if (way.RaderType == RADER_DATA.ShowsPlaces)
            LobbyManager.ins.raderPopup.Show(way.id, data.Title);
        else
            PLAY_DATA.ins.RaderMove(
                way,
                data.m_EventID,
                BeforWindow.WindowsName.None,
                shipselct: data.m_tData is { type: EVENT_TYPE.PickUPType } sale ? sale.TypeValue : -1
            );
    }

    protected override void OnCreated()
    {
        m_Grid.Made = it => ((EventBannerItem)it).m_OnClickBtn = OnClickBanner;
        m_Grid.m_CenterAutoSelect = it => SetDot(it.Index);
    }

    protected override void OnEnabled() => StartRoutine(DoLoop());

    // The seconds for which a picture stays.
    const float ReadSeconds = 10;
    const float SlideSeconds = 0.4f;

    // The alpha of the dots of the other pictures.
    const float OtherDotAlpha = 0.35f;

    readonly List<Image> dots = [];
    List<EventBannerItemData> banners = [];

    // The index of the present picture.
    int cur;

    /// <summary>Shows the pictures in turn. Begins with a random one, so that all are seen equally often.</summary>
    IEnumerator<Wait> DoLoop()
    {
        yield return Wait.Frame;
        if (banners.Count > 0)
            m_Grid.SetPosition(Dice.Cosmetic.Next(banners.Count), isMiddle: true);
        while (true)
        {
            yield return Wait.Seconds(ReadSeconds);
            if (banners.Count > 1)
                m_Grid.SetPosition((cur + 1) % banners.Count, SlideSeconds, isMiddle: true);
        }
    }

    void CreateDot()
    {
        if (dots.Count == 0)
            dots.Add(m_Dot);
        dots.ShowCopies(m_Dot, banners.Count);
    }

    void SetDot(int index)
    {
        cur = Math.Max(0, index);
        for (int i = 0; i < dots.Count; i++)
            dots[i].Alpha = i == cur ? 1 : OtherDotAlpha;
    }

    static void OpenPage(EventBannerItemData data)
    {
        if (PLAY_DATA.IsWebPage(data.m_pData.RaderID) && data.m_LanguageData is { LinkURL.Length: > 0 } page)
            Device.OpenAddress(page.LinkURL);
    }

    static bool IsRunning(P_BannerData it)
    {
        var now = NetworkManager.ins.GetCurrentTime();
        return it.BeginDate <= now && now < it.EndDate && Utility.IsPlatform(it.Platform, it.MinVersion, it.MaxVersion);
    }

    /// <summary>The data of a banner; null if its event isn't for this player, or is finished.</summary>
    /// <param name="used">The running events that other banners already stand for. This one is added.</param>
    static EventBannerItemData? DataOf(P_BannerData banner, HashSet<string> used)
    {
        var data = PLAY_DATA.ins;
        var language = Utility.InPlayersLanguage(banner.LangData);
        if (
            banner.Type != EventShortcutType.EventType
            || !data.dataEvent.dic.TryGetValue(Utility.ToId(banner.Value), out var row)
        )
            return new(banner, language);
        var reward = data.dataEventReward.dic.GetValueOrDefault(row.RewardID);
        if (reward is not null && !IsForPlayer(row))
            return null;
        if (row.type == EVENT_TYPE.ReservationType)
            return new(banner, language, row)
            {
                m_IsAlram = reward is not null && data.IsContentOpen(reward.Condition, reward.ConditionValue),
            };
        // Several events of one row can run at once.
        var missions =
            row.type == EVENT_TYPE.MissionType
                ? NetworkManager.ins.userData.MissionEventList.Values.FirstOrDefault(it =>
                    it.EventRecordID == $"{row.Id}" && !used.Contains(it.EventID)
                )
                : null;
        if (missions is not null)
            used.Add(missions.EventID);
        return new(banner, language, row)
        {
            m_EventID = missions?.EventID ?? "",
            m_IsAlram = missions is not null && CanTake(missions),
        };
    }

    /// <summary>
    /// Whether an event with a reward has something for the player: it is unlocked or announced, and not finished.
    /// </summary>
    static bool IsForPlayer(EVENT_DATA row)
    {
        var data = PLAY_DATA.ins;
        return row.type switch
        {
            EVENT_TYPE.ReservationType => !EventShortcutList.IsReservationEventRewarded(row.Id),
            EVENT_TYPE.EventStageGroupType => data.ContentsOpen(UNLOCK_CONTENTS.EventStage)
                || data.ContentsView(UNLOCK_CONTENTS.EventStage),
            EVENT_TYPE.ConsumeType => data.ContentsOpen(UNLOCK_CONTENTS.ZentriteEvent)
                || data.consumptionEvent.Running.Count > 0,
            _ => true,
        };
    }

    /// <summary>
    /// Whether the event has a reward to collect. After the last day for rewards, only gifts for points count.
    /// </summary>
    static bool CanTake(P_MissionEventData running) =>
        running.EndRewardDate > NetworkManager.ins.GetCurrentTime()
            ? EventShortcutList.CanTake(running)
            : running.GageRewardList.Exists(it => !it.Rewarded && it.NeedGage <= running.Gage);
}

/// <summary>A banner with what this player sees of it.</summary>
/// <param name="m_LanguageData">The data in the player's language; null if the server has none.</param>
/// <param name="m_tData">The event of the banner; null for other news.</param>
public sealed record EventBannerItemData(
    P_BannerData m_pData,
    P_BannerData.LanguageData? m_LanguageData,
    EVENT_DATA? m_tData = null
)
{
    /// <summary>The id of the running event; empty for none.</summary>
    public string m_EventID { get; init; } = "";

    /// <summary>Whether there is a reward to collect.</summary>
    public bool m_IsAlram { get; init; }

    /// <summary>The name of the event; empty for other news.</summary>
    public string Title => m_tData?.Name ?? "";
}

/// <summary>A picture of the banner.</summary>
public sealed class EventBannerItem : UIReuseScrollViewCell<EventBannerItemData>
{
    public UIImageLoader m_LoaderBannerImg;
    public Node objBubble;
    public Action<EventBannerItemData>? m_OnClickBtn;

    public override void ResetData()
    {
        m_LoaderBannerImg.LoadAddress(m_Data.m_LanguageData?.ImgURL ?? "");
        objBubble.SetActive(m_Data.m_IsAlram);
    }

    public void OnClickBtn() => m_OnClickBtn?.Invoke(m_Data);
}
