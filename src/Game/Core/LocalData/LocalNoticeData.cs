namespace Vimra.Game;

/// <summary>The two tabs of the notice board.</summary>
public enum NoticeType
{
    Notice,
    Event,
}

/// <summary>Whether a notice is new to the player, and when it ends.</summary>
public sealed class AlramNoticeData
{
    public bool m_IsNew = true;
    public DateTime m_EndDate;
}

/// <summary>The notices that the player hasn't read yet.</summary>
public sealed class LocalNoticeData
{
    public Dictionary<string, AlramNoticeData> m_NewNotice = [];
    public Dictionary<string, AlramNoticeData> m_NewEventNotice = [];

    /// <summary>Whether the tab of notices has something new. Reset when the player opens the tab.</summary>
    public bool IsTabAlramNotice;

    /// <summary>Whether the tab of events has something new. Reset when the player opens the tab.</summary>
    public bool IsTabAlramEventNotice;

    /// <summary>Removes the marks of ended notices.</summary>
    public void RemoveNotice()
    {
        foreach (var marks in new[] { m_NewNotice, m_NewEventNotice })
        foreach (var (id, mark) in marks)
            if (mark.m_EndDate <= Now)
                marks.Remove(id);
    }

    /// <summary>Replaces the marks of a tab by those for its present notices. Known notices keep their marks.</summary>
    public void Save(NoticeType noticeType, P_NoticeData[] notices)
    {
        var old = MarksOf(noticeType);
        var marks = new Dictionary<string, AlramNoticeData>();
        foreach (var notice in notices.Where(IsRunning))
            marks[notice.NoticeID] =
                old.GetValueOrDefault(notice.NoticeID) ?? new AlramNoticeData { m_EndDate = notice.EndDate };
        bool isNew = marks.Values.Any(static it => it.m_IsNew);
        if (noticeType == NoticeType.Event)
        {
            m_NewEventNotice = marks;
            IsTabAlramEventNotice = isNew;
        }
        else
        {
            m_NewNotice = marks;
            IsTabAlramNotice = isNew;
        }
    }

    /// <summary>Marks all notices of a tab as read.</summary>
    /// <returns>Whether there was something new in the tab.</returns>
    public bool Save(NoticeType noticeType)
    {
        ref bool tab = ref noticeType == NoticeType.Event ? ref IsTabAlramEventNotice : ref IsTabAlramNotice;
        if (!tab)
            return false;
        tab = false;
        foreach (var mark in MarksOf(noticeType).Values)
            mark.m_IsNew = false;
        return true;
    }

    /// <summary>Marks one notice as read.</summary>
    public void Save(string noticeId) => MarkOf(noticeId)?.m_IsNew = false;

    public bool IsNew() => IsTabAlramNotice || IsTabAlramEventNotice;

    /// <summary>Whether a notice is new. An unknown one is.</summary>
    public bool IsNew(string noticeId) => MarkOf(noticeId) is not { } mark || IsNew(mark);

    public bool IsNew(NoticeType noticeType) => MarksOf(noticeType).Values.Any(IsNew);

    static bool IsNew(AlramNoticeData mark) => mark.m_IsNew && mark.m_EndDate > Now;

    /// <summary>
    /// Whether a notice is shown now: for this platform and version, in its time, and with a text for the player's language.
    /// </summary>
    public static bool IsRunning(P_NoticeData notice) =>
        Utility.IsPlatform(notice.Platform, notice.MinVersion, notice.MaxVersion)
        && notice.BeginDate < Now
        && notice.EndDate > Now
        && Utility.InPlayersLanguage(notice.LanguageList) is not null;

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    Dictionary<string, AlramNoticeData> MarksOf(NoticeType type) =>
        type == NoticeType.Event ? m_NewEventNotice : m_NewNotice;

    AlramNoticeData? MarkOf(string id) => m_NewNotice.GetValueOrDefault(id) ?? m_NewEventNotice.GetValueOrDefault(id);
}
