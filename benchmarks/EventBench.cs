/*
 * Gives the lobby's account many quests and events with nothing to collect, then times how long
 * the signs take to find that out. After that it opens the quest page repeatedly and scrolls its
 * grid. Fill has to run before the signs are read, since a single sign with news makes Run throw.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures quests, events and their signs for a player with many of them.</summary>
static class EventBench
{
    const int Quests = 200;
    const int Events = 20;

    public static void Run()
    {
        var lobby = LobbyBench.Open();
        Fill();
        var quests = lobby.Find<UILobbyQuest>()!;
        var (events, power) = (lobby.Find<UILobbyEventList>()!, lobby.Find<UILobbyAPRewards>()!);
        bool hasNews = false;
        // The single | asks all four signs in each round, where || would stop at the first with
        // news. The result gathers over all rounds, so news in just one of them is noticed below.
        Action signs = () =>
            hasNews |=
                quests.Sign.HasNews
                | events.Sign.HasNews
                | power.Sign.HasNews
                | MenuSign.Of(BeforWindow.WindowsName.Lobby_EventStageGroup).HasNews;
        Figure.Warm(signs);
        Figure.Tell($"signs of {Quests} quests and {Events} events", Figure.Median(200, signs), 0.2, "ms");
        // A sign with news ends its search early, and would spoil the figure.
        if (hasNews)
            throw new InvalidOperationException("Nothing should call.");
        Figure.Tell($"opening {Quests} quests", Figure.Median(30, quests.Show), 10, "ms");
        Figure.Scrolling("scrolling them, garbage a frame", quests.grid);
        World.Reset();
    }

    /// <summary>
    /// Fills the account with quests and events of which nothing can be collected, so that each sign looks at all of them.
    /// </summary>
    static void Fill()
    {
        var (data, account, now) = (PLAY_DATA.ins, NetworkManager.ins.userData, NetworkManager.ins.GetCurrentTime());
        var rows = data.dataQuest.dic.Values.ToList();
        // A new group replaces the player's own quests, so exactly 200 remain. If the table has
        // fewer rows, they repeat: with 150, quest 150 gets row 0 again.
        account.QuestGroupData = new() { AcheivementLevel = 0 };
        for (int i = 0; i < Quests; i++)
            account.QuestGroupData.QuestList[$"{i}"] = new() { RecordID = $"{rows[i % rows.Count].Id}" };
        // The last step of each side's road counts as already rewarded, so no step is left to
        // collect.
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
            account.APRewardData.SetLastReward(side, $"{PowerRoad.StepsOf(side).Last().Id}");
        account.MissionEventList.Clear();
        data.EndEventStage();
        // All 20 events and their shortcuts share this one record and differ only in their number.
        // The table must hold at least one event of the type, or First throws.
        var missions = data.dataEvent.dic.Values.First(static it => it.type == EVENT_DATA_LIST.EVENT_TYPE.MissionType);
        // Each event began a day ago and ends in a day by the game's own time, so it is running
        // while the signs are measured. It carries one entry for each mission in the table, with
        // only the record set and no progress, which gives the signs the longest list to look
        // through.
        for (int i = 0; i < Events; i++)
            account.MissionEventList[$"{i}"] = new()
            {
                EventID = $"{i}",
                EventRecordID = $"{missions.Id}",
                BeginDate = now.AddDays(-1),
                EndDate = now.AddDays(1),
                MissionList =
                [
                    .. data.dataEventMission.dic.Keys.Select(static it => new P_MissionData { RecordID = $"{it}" }),
                ],
            };
        data.eventShortcutList.SetData([
            .. Enumerable
                .Range(0, Events)
                .Select(it => new P_EventShortcutData
                {
                    Order = it,
                    Type = EventShortcutType.EventType,
                    Value = $"{missions.Id}",
                    BeginDate = now.AddDays(-1),
                    EndDate = now.AddDays(1),
                }),
        ]);
        // The player has looked at all events today.
        data.m_LocalData.m_EventListData!.NewEventSave();
        // The seen state is saved last, when the events and shortcuts it concerns are in place.
        data.m_LocalData.m_EventListData.Save(EVENT_DATA_LIST.EVENT_TYPE.MissionType);
    }
}
