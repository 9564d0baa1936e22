using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The notices, messages and banners of the lobby.</summary>
static class NoticeAnswers
{
    /// <summary>Sends all of them when a player enters the lobby.</summary>
    public static void Announce(RequestContext context)
    {
        context.Push(RenewalType.RenewalNoticeList, News());
        context.Push(RenewalType.RenewalEventNoticeList, Events(context));
        context.Push(RenewalType.RenewalSystemMessageList, Messages(context).ToArray());
        context.Push(RenewalType.RenewalBannerList, Banners(context).ToArray());
    }

    static P_NoticeData[] News() =>
        [Notice("welcome", 1, "SM_News_Welcome", "welcome.jpg"), Notice("fuel", 2, "SM_News_Fuel", "fuel.jpg")];

    /// <summary>The notice of the event whose stages can be played.</summary>
    static P_NoticeData[] Events(RequestContext context) =>
        EventStageAnswers.Running(context) is { } running
            ?
            [
                Notice(
                    $"event-{running.EventID}",
                    1,
                    "SM_News_Event",
                    "event.jpg",
                    Shortcuts.Stages,
                    running.BeginDate,
                    running.EndDate
                ),
            ]
            : [];

    /// <summary>
    /// Messages that event stages have opened or closed, or that some goods are cheaper. Only players who can use them get them,
    /// and only as long as they are true, because the chat lists them even after their end.
    /// </summary>
    static IEnumerable<P_SystemMessageData> Messages(RequestContext context)
    {
        if (
            Tables.ContentsOpen(UNLOCK_CONTENTS.EventStage, context.Data)
            && EventStageAnswers.Running(context) is { } running
        )
        {
            if (context.Now <= running.EndDate)
                yield return Message($"event-{running.EventID}", "SM_News_EventOpen", running.BeginDate, days: 2);
            // Rewards that aren't taken are lost, so this message stays until the player has read it.
            if (EventStageAnswers.HasRewards(context, running))
            {
                int days = (running.EndRewardDate - running.EndDate).Days;
                var closed = Message($"event-closed-{running.EventID}", "SM_News_EventClosed", running.EndDate, days);
                closed.Floating = false;
                yield return closed;
            }
        }
        if (Tables.ContentsOpen(UNLOCK_CONTENTS.Shop, context.Data))
            foreach (var week in PointShopAnswers.Weeks(context).Where(it => context.Now <= it.EndDate))
                yield return Message($"points-{week.BeginDate:yyyyMMdd}", "SM_News_Points", week.BeginDate, days: 1);
    }

    static P_SystemMessageData Message(string id, string text, DateTime begin, int days) =>
        new()
        {
            GUID = id,
            BeginDate = begin,
            EndDate = begin.AddDays(days),
            Floating = true,
            LanguageList = { ["Default"] = Text.Strings(text) },
        };

    /// <summary>
    /// Banners on the main menu: presents that wait, the event with missions, and event stages for players who can fly them.
    /// </summary>
    static IEnumerable<P_BannerData> Banners(RequestContext context)
    {
        foreach (var present in PresentAnswers.Waiting(context))
            yield return Banner($"{present.Id}", Shortcuts.EventList, context.Today, context.Today.AddYears(1));
        foreach (var missions in context.Data.MissionEventList.Values)
            yield return Banner(missions.EventRecordID, Shortcuts.Missions, missions.BeginDate, missions.EndRewardDate);
        if (
            Tables.ContentsOpen(UNLOCK_CONTENTS.EventStage, context.Data)
            && EventStageAnswers.Running(context) is { } stages
        )
            yield return Banner(stages.EventRecordID, Shortcuts.Stages, stages.BeginDate, stages.EndRewardDate);
    }

    /// <param name="shortcut">One of <see cref="Shortcuts"/>, which a press follows.</param>
    static P_BannerData Banner(string record, string shortcut, DateTime begin, DateTime end)
    {
        int id = Utility.ToId(record);
        return new()
        {
            Order = id,
            BeginDate = begin,
            EndDate = end,
            Type = EventShortcutType.EventType,
            Value = record,
            RaderID = shortcut,
            LangData = { ["Default"] = new() { ImgURL = Tables.dataEvent.dic[id].BannerImageUS } },
        };
    }

    /// <param name="text">The key of the title. The key of the text below is the same with "Text" at its end.</param>
    /// <param name="shortcut">The id of the shortcut that the notice offers; empty for none.</param>
    static P_NoticeData Notice(
        string id,
        int order,
        string text,
        string picture,
        string shortcut = "",
        DateTime? begin = null,
        DateTime? end = null
    ) =>
        new()
        {
            NoticeID = id,
            Order = order,
            BeginDate = begin ?? new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            EndDate = end ?? new DateTime(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            RaderID = shortcut,
            LanguageList =
            {
                ["Default"] = new()
                {
                    Title = Text.Strings(text),
                    ImageURL = picture,
                    // The notice of welcome tells the code.
                    Message = Utility.Fill(Text.Strings(text + "Text"), ProfileAnswers.WelcomeCode),
                },
            },
        };
}
