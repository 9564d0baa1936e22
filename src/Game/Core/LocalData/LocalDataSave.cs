using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Data of each account that is stored on this device and not on the server: what is new to the player, what has been shown, and
/// the playing time of today. It is read at login and saved when the game pauses, ends or logs out.
/// </summary>
public sealed class LocalDataSave
{
    public LocalBattleRecordData? m_BattleRecordData => battles.Current;
    public LocalNoticeData? m_NoticeData => notices.Current;
    public LocalReservationEventData? m_ReservationEventData => reservations.Current;
    public LocalEventListDailyResetAlramData? m_EventListData => events.Current;
    public LocalPostData? m_PostData => mails.Current;
    public LocalAccumulatedTimeData? m_AccumulatedTimeData => playTime.Current;
    public LocalPopupOptionData? m_PopupOptionData => popups.Current;
    public LocalPlanetSupportAlramData? m_PlanetSupportAlramData => planets.Current;
    public LocalReportData? m_ReportData => reports.Current;

    /// <summary>Reads the data of the account that has logged in. Does nothing without an account.</summary>
    public void Init()
    {
        if (PLAY_DATA.ins.IS_GUEST || NetworkManager.ins is not { userData._id.Length: > 0 } hub)
            return;
        string userName = NameOf(hub);
        if (userName == owner)
            return;
        bool isAnew = ForgetDeleted(userName, hub.userData);
        foreach (var kind in Kinds.Append(playTime))
            kind.Load(userName, isAnew);
        m_AccumulatedTimeData!.DailyResetSave();
        // The notices often come later, with the lobby. Without them no mark is removed, or all would be new again.
        if (hub.notices.Length > 0)
            m_NoticeData!.Save(NoticeType.Notice, hub.notices);
        if (hub.eventNotices.Length > 0)
            m_NoticeData!.Save(NoticeType.Event, hub.eventNotices);
        owner = userName;
    }

    /// <summary>Saves everything but the playing time.</summary>
    public void Save()
    {
        foreach (var kind in Kinds)
            kind.Save();
    }

    public void SaveAccumulatedTime(int time)
    {
        m_AccumulatedTimeData?.accumulatedSeconds = time;
        playTime.Save();
    }

    /// <summary>
    /// Deletes the marks of the player's last account if this is a later one: both have the same id. Otherwise a player who begins
    /// anew would get no offers for beginners.
    /// </summary>
    /// <param name="userName">The name under which the data are stored: on another server the player has another account.</param>
    /// <returns>Whether this is a later account.</returns>
    static bool ForgetDeleted(string userName, P_UserData account)
    {
        string key = $"{userName}_Begun",
            begun = account.CreateDate.ToString("s", CultureInfo.InvariantCulture);
        bool isAnew = Preferences.Has(key)
            ? string.CompareOrdinal(Preferences.GetString(key), begun) < 0
            // Older versions didn't note when the last account had begun. A new one has no name yet.
            : userName == account._id && account.UserState == UserStateType.New;
        if (isAnew)
            Preferences.DeleteAll(account._id);
        Preferences.Set(key, begun);
        return isAnew;
    }

    /// <summary>
    /// The name under which the data are stored: the account id with the address of its server. A server on this machine is left
    /// out, as its port changes at each start.
    /// </summary>
    static string NameOf(NetworkManager hub) =>
        Uri.TryCreate(hub.AuthUrl, UriKind.Absolute, out var server) && server.IsLoopback
            ? hub.userData._id
            : hub.AuthUrl + hub.userData._id;

    IEnumerable<ILocalRecords> Kinds => [battles, notices, reservations, events, mails, popups, planets, reports];

    readonly LocalRecords<LocalBattleRecordData> battles = new("LocalBattleRecord");
    readonly LocalRecords<LocalNoticeData> notices = new("LocalNoitce", static it => it.RemoveNotice());
    readonly LocalRecords<LocalReservationEventData> reservations = new("LocalReservationEvent");
    readonly LocalRecords<LocalEventListDailyResetAlramData> events = new("LocalEventListDailyResetAlram");
    readonly LocalRecords<LocalPostData> mails = new("LocalPostAlram");
    readonly LocalRecords<LocalAccumulatedTimeData> playTime = new("LocalAccumulatedTime");
    readonly LocalRecords<LocalPopupOptionData> popups = new("LocalPopupOption");
    readonly LocalRecords<LocalPlanetSupportAlramData> planets = new("LocalPlanetSupportAlramData");
    readonly LocalRecords<LocalReportData> reports = new("LocalReport");

    // The account whose data these are. If a login fails late, the player may go on with another one.
    string owner = "";
}
