using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.QUEST_DATA_LIST;

namespace Vimra.Server.Tests;

/// <summary>Actions of a player, and all that counts them: quests, missions, and quests of the guild.</summary>
public sealed class CounterTests : SortieTest
{
    [Fact]
    public void All_quests_and_missions_that_ask_for_an_action_count_it_alike()
    {
        string friend = LogInAs("bea");
        LogIn();
        // In a player's second week, two events with missions run.
        Server.Clock = Hub.Clock = static () => Now.AddDays(Week);
        Prepare(context => FitOut(context, friend), daysAgo: -Week);
        RestartServer();
        Server.Clock = Hub.Clock;
        LogIn();
        new Node("Entry").Add<Entry>();
        Hub.SendLobby();
        Hub.SendGuildOpen("Sea Gulls", SideType.LightSide, GuildJoinType.Immediate, static _ => { });
        Settle();
        Assert.Equal(2, Hub.userData.MissionEventList.Count);

        Expect("EnemyKill 3", () => FlyStage("campaign", isWon: false));
        Expect("EnemyKill 3, FriendPointSend 1, StageClear 1", () => FlyStage("campaign", isWon: true, friend));
        Expect("BattleRecordPlay 1, EnemyKill 3", () => FlyStage("record", isWon: false));
        Expect("DailyBattlePlay 1, EnemyKill 3", () => FlyStage("daily", isWon: true));
        Expect("EnemyKill 3, EventStagePlay 1", () => FlyStage("event", isWon: true));
        Expect("EnemyKill 3", () => FlyStage("licence", isWon: true));
        Expect("ChallengePlayCount 1, EnemyKill 3", () => FlyStage("league", isWon: true));
        Expect("EnemyKill 3, PlanetSup_MissionCount 1", () => FlyStage("relief", isWon: true));

        Expect("StageClear 2", () => Hub.SendBattleSkip(2, Make("campaign").cur_stage_id, static (_, _) => { }));
        Expect(
            "BattleRecordPlay 2",
            () => Hub.SendBattleRecordSkip(2, Make("record").cur_stage_id, static (_, _) => { })
        );
        Expect("DailyBattlePlay 1", () => Hub.SendDailyBattleSkip(Make("daily").cur_stage_id, static (_, _) => { }));
        Expect(
            "EventStagePlay 2",
            () =>
                Hub.SendEventStageSkip(
                    Hub.dataEventStageRe!.EventID,
                    $"{Make("event").cur_stage_id}",
                    2,
                    [],
                    static (_, _) => { }
                )
        );

        var errand = Tables.dataScout.dic[Ids.FirstErrand];
        Expect("", () => Hub.SendScoutStart(errand, friend, "", [11], EPartyType.Friend, static () => { }));
        Expect("FriendPointSend 1, ScoutClear 1", () => Hub.SendScoutClear(errand, cost: 99, static _ => { }));

        var logs = new C2S_ShipExpUp
        {
            RecordID = "11",
            ItemRecordID = $"{Ids.FlightLog}",
            Stack = 20,
        };
        Expect("ShipLevelUpCount 9", () => Hub.SendUserShipUseExpItem(logs));
        Expect("ShipPartsUpCount 1", () => Hub.SendUserShipPartsUpgradeReward("11", tabid: 1, level: 1));
        Expect("ShipSkillUpCount 1", () => Hub.SendUserShipSkillUpgradeReward("11", SkillOf("11")));
        Expect("ShipGradeUp 1", () => Hub.SendUserShipUpgrade(1, 500));
        Expect("ShipGradeUp 1", () => Hub.SendUserShipUpgrade(16, 500));

        Expect(
            "LuckyBoxCount 1",
            () => Hub.SendBuyShop($"{Ids.DawnCase}", 1, SideType.LightSide, GachaTicketType.None)
        );
        Expect(
            "LuckyBoxCount 10",
            () => Hub.SendBuyShop($"{Ids.DawnCase}", 10, SideType.LightSide, GachaTicketType.None)
        );
        Expect(
            "LuckyBoxCount 10",
            () => Hub.SendBuyShop($"{Ids.DawnCase}", 10, SideType.LightSide, GachaTicketType.AWAll)
        );
        Hub.SendSuppliesGroupList();
        Settle();
        Expect("SupplyBuy 1", () => Hub.SendBuySupplies("1", 0, Hub.SupplliesGroupList["1"].GUID));

        Expect("GuildDonationCount 1", () => Hub.SendGuildDonation(1000, "0", 0, static () => { }));
        Expect("", () => Hub.SendUserMessage(" "));
        Expect("IntroductionChange 1", () => Hub.SendUserMessage("Hello"));
        // Several calendars run, but it is one day.
        Assert.True(Hub.userData.AttendList.Count > 1);
        Expect(
            "LoginCount 1",
            () =>
            {
                foreach (string calendar in Hub.userData.AttendList.Keys)
                    Hub.SendAttend(calendar, static _ => { });
            }
        );

        // The gift is a new ship, and its missions are open.
        Expect("", () => Hub.SendStageGroupReward(121, rewardStep: 2, static () => { }));
        Assert.True(Hub.userData.ShipList.ContainsKey("131"));
        string[] shown = ShipMissions();
        LogIn();
        Assert.Equal(ShipMissions(), shown);
    }

    const int Week = 7;

    // Quests with these codes ask for a state, not for an action.
    static readonly CODE[] states =
    [
        CODE.AccountLevelUp,
        CODE.ShipGetCount,
        CODE.StageStarCheck,
        CODE.ChallengeLeagueUP,
    ];

    /// <summary>A player with a friend, for whom everything is open, also quick flights.</summary>
    static void FitOut(RequestContext context, string friend)
    {
        var (data, tables) = (context.Data, PLAY_DATA.ins);
        context.Account.Friends.Add(friend);
        data.Level = 20;
        data.InventorySlot = 500;
        data.LicenseList = ["1", "11", "2", "12"];
        data.Money = 10_000_000;
        data.Cash = 10_000;
        data.PlayToken = 1000;
        foreach (int item in new[] { Ids.TernTape, Ids.MandrelTape, Ids.Plating, Ids.FlightLog, Ids.CaseTicket })
            context.Give(RewardType.Item, item, 100);
        // The licence takes ships of its own era.
        context.Give(RewardType.Ship, 91, 1);
        foreach (var chapter in tables.dataStageGroup.m_GroupDic.Values)
            CampaignAnswers.ClearChapter(context, chapter);
        AskForRelief(context);
        var record = tables.dataBattleRecrodStage.dic.Values.First();
        int tab = tables.dataBattleRecrodGroup.m_GroupDic[record.StageGroupID].TabId;
        Clear(context.Account.BattleRecords.GetOrAdd($"{tab}").StageList, record);
        var request = new C2S_EventStageGroupData { EventID = EventStageAnswers.Running(context)!.EventID };
        var running = EventStageAnswers.Answer(request, context).EventStageGroupData!;
        foreach (var stage in tables.dataEventStage.dic.Values)
            Clear(running.StageList, stage);

        static void Clear<T>(OrderedDictionary<string, T> states, COMMON_STAGE_DATA stage)
            where T : P_StageBase, new()
        {
            var state = RequestContext.StateOf(states, stage);
            state.MissionList = [.. state.MissionList.Select(static _ => true)];
            state.Clear = true;
        }
    }

    /// <summary>
    /// Compares the counts that the client shows before and after an action. Several numbers for one code mean that its quests
    /// have not moved alike.
    /// </summary>
    void Expect(string counted, Action act)
    {
        var before = Counts();
        act();
        Settle();
        Assert.Equal("", Box.Text);
        var moved = Counts()
            .Select(it => (it.Key.Code, By: it.Value - before[it.Key]))
            .GroupBy(static it => it.Code)
            .Select(static it => (it.Key, By: it.Select(static one => one.By).Distinct().ToArray()))
            .Where(static it => it.By is not [0])
            .Select(static it => $"{it.Key} {string.Join('/', it.By)}")
            .Order(StringComparer.Ordinal);
        Assert.Equal(counted, string.Join(", ", moved));
    }

    /// <summary>The counts of all that the player can do now.</summary>
    Dictionary<(CODE Code, string Place), int> Counts()
    {
        Hub.SendGuildQuestList();
        Settle();
        var quests = Hub.userData.QuestGroupData.QuestList.Values.Select(it =>
            (Tables.dataQuest.dic[Utility.ToId(it.RecordID)].QuestCode, $"quest {it.RecordID}", it.Count)
        );
        var missions = Hub
            .userData.MissionEventList.Values.SelectMany(static it => it.MissionList)
            .Select(it =>
                (Tables.dataEventMission.dic[Utility.ToId(it.RecordID)].MissionCode, $"event {it.RecordID}", it.Count)
            );
        var common = Tables.guildQuestList.Values.Select(it =>
            (
                Enum.Parse<CODE>(Tables.dataGuildQuestData.m_Dic[Utility.ToId(it.RecordID)].QuestCode),
                $"guild {it.RecordID}",
                it.Count
            )
        );
        return quests
            .Concat(missions)
            .Concat(common)
            .Where(static it => !states.Contains(it.Item1))
            .ToDictionary(static it => (it.Item1, it.Item2), static it => it.Count);
    }

    string SkillOf(string ship) => Hub.userData.ShipList[ship].SkillList.Keys.First();

    string[] ShipMissions() =>
        [
            .. Hub
                .dataShipMissionRe.Values.SelectMany(static it => it.Values)
                .OrderBy(static it => Utility.ToId(it.RecordID))
                .Select(static it => $"{it.RecordID}: {it.Count} {it.Rewarded}"),
        ];
}
