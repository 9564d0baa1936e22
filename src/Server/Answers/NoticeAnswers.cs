using Vimra.Game;

namespace Vimra.Server;

/// <summary>What hangs on the notice board.</summary>
static class NoticeAnswers
{
    /// <summary>Sends the board along when a player enters the lobby.</summary>
    public static void Announce(Visit visit)
    {
        visit.Push(RenewalType.RenewalNoticeList, news);
        visit.Push(RenewalType.RenewalEventNoticeList, Events(visit));
        visit.Push(RenewalType.RenewalSystemMessageList, Messages(visit));
        visit.Push(RenewalType.RenewalBannerList, Banners(visit).ToArray());
    }

    static readonly P_NoticeData[] news =
    [
        Notice(
            "welcome",
            1,
            "Welcome to the harbour",
            "welcome.jpg",
            "Your first ships lie in the hangar. Fly the campaign to open what else there is: operations, the league, a guild.\n\n"
                + "Everything you win is kept on this machine. Close the game whenever you like."
        ),
        Notice(
            "fuel",
            2,
            "Fuel comes back by itself",
            "fuel.jpg",
            "Each battle takes some fuel. It fills up again while you are away, until the tank is full. The clock beside it tells when."
        ),
    ];

    /// <summary>The event whose stages can be played.</summary>
    static P_NoticeData[] Events(Visit visit) =>
        EventStageAnswers.Running(visit) is { } running
            ?
            [
                Notice(
                    $"event-{running.EventID}",
                    1,
                    "Event battles are open",
                    "event.jpg",
                    "Fly them for points, and take what the points have earned before the event is over.",
                    running.BeginDate,
                    running.EndDate
                ),
            ]
            : [];

    /// <summary>Tells those who can fly them that event battles have begun, for two days.</summary>
    static P_SystemMessageData[] Messages(Visit visit) =>
        Tables.ContentsOpen(UNLOCK_CONTENTS.EventStage, visit.Data) && EventStageAnswers.Running(visit) is { } running
            ?
            [
                new()
                {
                    GUID = $"event-{running.EventID}",
                    BeginDate = running.BeginDate,
                    EndDate = running.BeginDate.AddDays(2),
                    Floating = true,
                    LanguageList = { ["Default"] = "New event battles are open. Fly them for points." },
                },
            ]
            : [];

    /// <summary>Pictures of the month's events, on the main menu: the missions, and the stages for those who can fly them.</summary>
    static IEnumerable<P_BannerData> Banners(Visit visit)
    {
        foreach (var missions in visit.Data.MissionEventList.Values)
            yield return Banner(missions.EventRecordID, missions.BeginDate, missions.EndRewardDate);
        if (
            Tables.ContentsOpen(UNLOCK_CONTENTS.EventStage, visit.Data)
            && EventStageAnswers.Running(visit) is { } stages
        )
            yield return Banner(stages.EventRecordID, stages.BeginDate, stages.EndRewardDate);
    }

    static P_BannerData Banner(string record, DateTime begin, DateTime end)
    {
        int id = Utility.ToId(record);
        return new()
        {
            Order = id,
            BeginDate = begin,
            EndDate = end,
            Type = EventShortcutType.EventType,
            Value = record,
            RaderID = EventList,
            LangData = { ["Default"] = new() { ImgURL = Tables.dataEvent.dic[id].BannerImageUS } },
        };
    }

    // The shortcut that leads to all events.
    const string EventList = "120";

    static P_NoticeData Notice(
        string id,
        int order,
        string title,
        string picture,
        string message,
        DateTime? begin = null,
        DateTime? end = null
    ) =>
        new()
        {
            NoticeID = id,
            Order = order,
            BeginDate = begin ?? new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            EndDate = end ?? new DateTime(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            LanguageList =
            {
                ["Default"] = new()
                {
                    Title = title,
                    ImageURL = picture,
                    Message = message,
                },
            },
        };
}
