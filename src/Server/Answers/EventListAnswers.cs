using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The lobby's list of events, with calendars, presents and the membership.</summary>
static class EventListAnswers
{
    /// <summary>Sends the list with the first request of a day, as calendars and events may have opened and closed.</summary>
    public static void After(RequestContext context)
    {
        if (context.LastDay != default)
            Announce(context);
    }

    /// <summary>Sends the list. Each entry has its own dates.</summary>
    public static void Announce(RequestContext context)
    {
        P_EventShortcutData[] all = [.. Entries(context)];
        for (int i = 0; i < all.Length; i++)
            all[i].Order = i + 1;
        context.Push(RenewalType.RenewalEventShortcutList, all);
    }

    // Pictures that several kinds of entries share.
    const string SpendingPicture = "list_consume.png";
    const string OfferPicture = "list_pickup.png";

    /// <summary>All entries, in the order of the list.</summary>
    static IEnumerable<P_EventShortcutData> Entries(RequestContext context) =>
        [
            .. Stages(context),
            .. Missions(context),
            .. TableEvents(context),
            .. Offers(context),
            .. Calendars(context),
            .. Places(context),
        ];

    static IEnumerable<P_EventShortcutData> Stages(RequestContext context)
    {
        if (EventStageAnswers.Running(context) is { } stages)
            yield return Event(stages.EventRecordID, stages.BeginDate, stages.EndRewardDate, "list_stages.png");
    }

    static IEnumerable<P_EventShortcutData> Missions(RequestContext context) =>
        context.Data.MissionEventList.Values.Select(static missions =>
            Event(
                missions.EventRecordID,
                missions.BeginDate,
                missions.EndRewardDate,
                MissionEventAnswers.IsOfWeek(missions) ? "list_lamps.png" : "list_missions.png"
            )
        );

    /// <summary>The events that reward time in the game, and those that reward spending.</summary>
    static IEnumerable<P_EventShortcutData> TableEvents(RequestContext context)
    {
        foreach (var row in Tables.dataEvent.dic.Values)
            if (row.type == EVENT_DATA_LIST.EVENT_TYPE.TimeRewardType)
                yield return Event($"{row.Id}", context.Month, context.Month.AddMonths(1), "list_time.png");
            else if (row.type == EVENT_DATA_LIST.EVENT_TYPE.ConsumeType)
                yield return Event($"{row.Id}", context.EventBegin, context.EventEnd, SpendingPicture);
    }

    /// <summary>Sales, and presents that wait for the player.</summary>
    static IEnumerable<P_EventShortcutData> Offers(RequestContext context)
    {
        foreach (var (row, sale) in SaleAnswers.All(context))
            yield return Event($"{row.Id}", sale.BeginDate, sale.EndDate, OfferPicture);
        foreach (var present in PresentAnswers.Waiting(context))
            yield return Event($"{present.Id}", context.Month, context.Month.AddMonths(1), OfferPicture);
    }

    static IEnumerable<P_EventShortcutData> Calendars(RequestContext context) =>
        context
            .Data.AttendList.Values.Where(it => !Tables.dataAttendReward.IsOver(it, context.Now))
            .Select(calendar => new P_EventShortcutData
            {
                Type = EventShortcutType.AttendType,
                Value = calendar.RecordID,
                BeginDate = context.Month,
                EndDate = calendar.EndDate,
                LanguageList = { ["Default"] = new() { ImageURL = PictureOf(calendar) } },
            });

    /// <summary>The shop for points, once it is open to the player, and the membership.</summary>
    static IEnumerable<P_EventShortcutData> Places(RequestContext context)
    {
        if (Tables.ContentsOpen(UNLOCK_CONTENTS.Shop, context.Data))
            foreach (var week in PointShopAnswers.Weeks(context))
                yield return Place(
                    Shortcuts.CasePoints,
                    week.BeginDate,
                    week.EndDate,
                    "SM_Event_CasePoints",
                    SpendingPicture
                );
        yield return Place(
            Shortcuts.Membership,
            context.Month,
            context.Month.AddMonths(1),
            "SM_Quest_Membership",
            OfferPicture
        );
    }

    static string PictureOf(P_AttendData calendar) =>
        Tables.dataAttend.m_Dic.GetValueOrDefault(Utility.ToId(calendar.RecordID))?.AttendCode switch
        {
            ATTEND_DATA_LIST.AttendCode.NewUser => "list_week.png",
            ATTEND_DATA_LIST.AttendCode.ReturnUser => "list_return.png",
            ATTEND_DATA_LIST.AttendCode.EventAttend => "list_festival.png",
            _ => "list_calendar.png",
        };

    /// <summary>An entry that leads to a screen.</summary>
    /// <param name="shortcut">One of <see cref="Shortcuts"/>.</param>
    /// <param name="name">The key of its text.</param>
    static P_EventShortcutData Place(string shortcut, DateTime begin, DateTime end, string name, string picture) =>
        new()
        {
            RaderID = shortcut,
            BeginDate = begin,
            EndDate = end,
            LanguageList =
            {
                ["Default"] = new() { Message = Text.Strings(name), ImageURL = picture },
            },
        };

    /// <summary>An entry for an event, which brings its own text.</summary>
    static P_EventShortcutData Event(string record, DateTime begin, DateTime end, string picture) =>
        new()
        {
            Type = EventShortcutType.EventType,
            Value = record,
            BeginDate = begin,
            EndDate = end,
            LanguageList = { ["Default"] = new() { ImageURL = picture } },
        };
}
