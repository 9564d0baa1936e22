using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>Whether the player may watch an advert for a reward.</summary>
public enum AdsPostState
{
    /// <summary>The player may watch one now.</summary>
    StateShow,

    /// <summary>The player has to wait for the next one.</summary>
    StateCoolTime,

    /// <summary>The player has watched all of today's adverts.</summary>
    StateComplete,
}

// The part of the lobby that changes as time passes: adverts, gifts for certain hours, mails that expire, the new day and the
// league's seasons.
public partial class LobbyManager
{
    public AdsPostState GetAdsPostState() => m_AdsPostState;

    /// <summary>The seconds until the next advert; 0 or less if there is nothing to wait for.</summary>
    public double GetAdsCoolTime() => m_AdsTime;

    /// <summary>The gift that the player may take at this hour, as its index in the event's list; -1 for none.</summary>
    public int m_LoginTimeEvnetIndex { get; private set; } = -1;

    /// <summary>Updates the state of the adverts from the account.</summary>
    public void SetAdsState()
    {
        var account = NetworkManager.ins.userData;
        var system = PLAY_DATA.ins.dataSystem;
        int advertsLeft = MailBox.AdvertsPerDay - account.DailyData.AdsCount;
        var pause = TimeSpan.FromMinutes(Math.Max(0, system.GetValue("AdsMailCoolTime", 0)));
        m_AdsTime = (pause - (NetworkManager.ins.GetCurrentTime() - account.AdsDate)).TotalSeconds;
        var state =
            advertsLeft < 1 ? AdsPostState.StateComplete
            : m_AdsTime > 0 ? AdsPostState.StateCoolTime
            : AdsPostState.StateShow;
        if (state == m_AdsPostState)
            return;
        m_AdsPostState = state;
        NetworkManager.Screens.Publish(ScreenEvent.Adverts);
    }

    const float Second = 1;

    // The seconds between two requests for a season that should have begun.
    const int SeasonRetrySeconds = 10;

    static readonly WindowsName[] recordScreens =
    [
        WindowsName.Lobby_BattleRecord_Stage,
        WindowsName.Lobby_DailyBattleList,
        WindowsName.Lobby_DailyBattle,
    ];

    AdsPostState m_AdsPostState = AdsPostState.StateComplete;
    double m_AdsTime;

    // A moment of the day for which the account's data is up to date; default until the lobby first looks.
    DateTime today;

    // The earliest time for the next request for the league's new season.
    DateTime nextSeasonRequest;

    // The time at which the game last went to the background.
    DateTime pausedAt;

    void NotePause() => pausedAt = NetworkManager.ins.GetCurrentTime();

    void Tick()
    {
        var hub = NetworkManager.ins;
        if (m_AdsPostState == AdsPostState.StateCoolTime)
            SetAdsState();
        CheckLoginTimeEvent();
        CheckPostExpireTime();
        CheckDay();
        CheckSeason();
        var data = PLAY_DATA.ins;
        data.dataChat.AddSystemMsgData();
        if (hub.dataEventStageRe is { } stages && PLAY_DATA.EndOfRewards(stages) <= hub.GetCurrentTime())
            data.EndEventStage();
        data.eventShortcutList.UpdateData();
        data.pickUpEvent.UpdateData();
        data.mileageShopEvent.UpdateData();
        data.consumptionEvent.UpdateData();
    }

    /// <summary>
    /// Returns to the main menu if a new day began while the game was in the background, because the screens of operations show
    /// old data.
    /// </summary>
    void LeaveOldRecords()
    {
        if (
            !PLAY_DATA.ins.IsSameDay(pausedAt, NetworkManager.ins.GetCurrentTime())
            && recordScreens.Any(it => Find(it) is { IsOpen: true })
        )
            uiTop.MoveLobbyMain();
    }

    /// <summary>
    /// Asks the server for the time once a new day has begun, and for what the lobby has to know. The server then renews all
    /// daily limits, and new events and offers may have begun.
    /// </summary>
    void CheckDay()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        if (PLAY_DATA.ins.IsSameDay(today, now))
            return;
        // When the lobby opens, it asks for its data anyway.
        if (today != default)
        {
            NetworkManager.ins.SendServerTime(TellDay);
            NetworkManager.ins.SendLobby();
        }
        today = now;
    }

    static void TellDay()
    {
        // The new limits may have come a moment before the day began by this clock: screens then still showed the old ones.
        NetworkManager.Screens.Publish(ScreenEvent.Limits);
        NetworkManager.Screens.Publish(ScreenEvent.NewDay);
    }

    /// <summary>Asks for the league's new calendar when its next season is due, again and again until it has begun.</summary>
    void CheckSeason()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        var next = NetworkManager.ins.ChallengeSystemData.NextSeasonBeginDate;
        if (next == default || now < next || now < nextSeasonRequest)
            return;
        nextSeasonRequest = now.AddSeconds(SeasonRetrySeconds);
        NetworkManager.ins.SendChallengeSystemData()?.IsQuiet = true;
    }

    void CheckLoginTimeEvent()
    {
        var hub = NetworkManager.ins;
        var now = hub.GetCurrentTime();
        var taken = hub.userData.LoginTimeEventDate;
        m_LoginTimeEvnetIndex = -1;
        if (hub.m_LoginTimeEventData is not { } gifts || now < gifts.BeginDate || gifts.EndDate <= now)
            return;
        // A loop, as a lambda that captures the time would leave garbage each second.
        for (int i = 0; i < gifts.TimeList.Count && m_LoginTimeEvnetIndex < 0; i++)
            if (CDefine.CheckLoginTimeEvent(now, gifts.TimeList[i].BeginHour, gifts.TimeList[i].EndHour, taken))
                m_LoginTimeEvnetIndex = i;
    }

    /// <summary>Takes expired mails out of the open list. The server deletes them too.</summary>
    void CheckPostExpireTime()
    {
        var mails = NetworkManager.ins.MailList;
        var now = NetworkManager.ins.GetCurrentTime();
        int before = mails.Count;
        for (int i = before - 1; i >= 0; i--)
            if (IsExpired(mails[i], now))
                mails.RemoveAt(i);
        if (mails.Count != before)
            NetworkManager.Screens.Publish(ScreenEvent.Mails);
    }

    /// <summary>Whether a mail's time is over. The offer of adverts never expires.</summary>
    static bool IsExpired(P_MailData mail, DateTime now) =>
        mail.ExpireDate != default && mail.ExpireDate <= now && !MailBox.IsAdvert(mail);
}
