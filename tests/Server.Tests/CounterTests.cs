/*
 * Checks that each action of a player moves the right counters by the right amount, and no others.
 * The constructor builds a rich account with a friend, two running events and a guild, on a clock
 * that is a week ahead. Expect then reads the counters through Counts, runs an action, waits with
 * Settle and compares the differences with the expected pairs. As it looks at all counters that
 * Counts returns, an expectation that leaves out a code also claims that this code has not moved.
 */
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.QUEST_DATA_LIST;

namespace Vimra.Server.Tests;

/// <summary>Actions of a player, and all that counts them: quests, missions, and quests of the guild.</summary>
public sealed class CounterTests : SortieTest
{
    const int Week = 7;
    const string Ship = "11";

    readonly string friend;

    public CounterTests()
    {
        // The friend's account has to exist first, as FitOut enters its id among the player's
        // friends. The player's own account is made now too, a week before the time at which the
        // tests run.
        friend = LogInAs("bea");
        LogIn();
        // In a player's second week, two events with missions run.
        Hub.Clock = static () => Now.AddDays(Week);
        // Minus seven days ago is a week ahead, the same time that Hub.Clock shows. FitOut needs
        // this, as it looks for the event that is running then.
        Prepare(context => FitOut(context, friend), daysAgo: -Week);
        RestartServer();
        // Set after the restart, so that the new server runs by the same clock as the client.
        // Otherwise the login below would still fall into the first week.
        Server.Clock = Hub.Clock;
        LogIn();
        new Node("Entry").Add<Entry>();
        Hub.SendLobby();
        Hub.SendGuildOpen("Sea Gulls", SideType.LightSide, GuildJoinType.Immediate, static _ => { });
        Settle();
        // Guards what the tests rely on: with fewer events, a mission that counts wrongly could go
        // unseen.
        Assert.Equal(2, Hub.userData.MissionEventList.Count);
    }

    /// <summary>
    /// Three enemies are counted although the flight is lost. StageClear is not in the list, so it
    /// must not move.
    /// </summary>
    [Fact]
    public void A_defeat_counts_its_enemies() =>
        Expect(() => FlyStage(PLAY_DATA.PLAYMODE.CAMPAIGN, isWon: false), (CODE.EnemyKill, 3));

    [Fact]
    public void A_victory_with_a_friend_also_counts_the_stage_and_the_points_for_the_friend() =>
        Expect(
            () => FlyStage(PLAY_DATA.PLAYMODE.CAMPAIGN, isWon: true, friend),
            (CODE.EnemyKill, 3),
            (CODE.FriendPointSend, 1),
            (CODE.StageClear, 1)
        );

    /// <summary>
    /// In these modes a victory counts for the mode and not as StageClear. A move of StageClear
    /// would show up as an extra pair and fail the test.
    /// </summary>
    [Theory]
    [InlineData(PLAY_DATA.PLAYMODE.BATTLE_RECORD, CODE.BattleRecordPlay)]
    [InlineData(PLAY_DATA.PLAYMODE.DAILY_BATTLE, CODE.DailyBattlePlay)]
    [InlineData(PLAY_DATA.PLAYMODE.EVENT_STAGE, CODE.EventStagePlay)]
    [InlineData(PLAY_DATA.PLAYMODE.CHALLENGE, CODE.ChallengePlayCount)]
    [InlineData(PLAY_DATA.PLAYMODE.PLANET_SUPPORT, CODE.PlanetSup_MissionCount)]
    public void A_flight_counts_for_its_play_mode(PLAY_DATA.PLAYMODE mode, CODE counted) =>
        Expect(() => FlyStage(mode, isWon: true), (CODE.EnemyKill, 3), (counted, 1));

    [Fact]
    public void A_flight_for_a_licence_counts_only_its_enemies() =>
        Expect(() => FlyStage(PLAY_DATA.PLAYMODE.LICENSE_STAGE, isWon: true), (CODE.EnemyKill, 3));

    [Fact]
    public void Quick_flights_count_like_real_ones_but_without_enemies()
    {
        // One request for two flights must count 2. EnemyKill is left out of the list, which
        // claims that quick flights add no enemies.
        int stage = Make(PLAY_DATA.PLAYMODE.CAMPAIGN).cur_stage_id;
        Expect(() => Hub.SendBattleSkip(2, stage, static (_, _) => { }), (CODE.StageClear, 2));
        int record = Make(PLAY_DATA.PLAYMODE.BATTLE_RECORD).cur_stage_id;
        Expect(() => Hub.SendBattleRecordSkip(2, record, static (_, _) => { }), (CODE.BattleRecordPlay, 2));

        string ofEvent = $"{Make(PLAY_DATA.PLAYMODE.EVENT_STAGE).cur_stage_id}";
        string id = Hub.dataEventStageRe!.EventID;
        Expect(() => Hub.SendEventStageSkip(id, ofEvent, 2, [], static (_, _) => { }), (CODE.EventStagePlay, 2));
    }

    [Fact]
    public void A_quick_daily_battle_counts_like_a_real_one_but_without_enemies()
    {
        // FitOut wins no daily battle, and a quick one needs a victory before. This flight is made
        // outside of Expect, so that its enemies do not enter the comparison.
        FlyStage(PLAY_DATA.PLAYMODE.DAILY_BATTLE, isWon: true);
        int daily = Make(PLAY_DATA.PLAYMODE.DAILY_BATTLE).cur_stage_id;
        Expect(() => Hub.SendDailyBattleSkip(daily, static (_, _) => { }), (CODE.DailyBattlePlay, 1));
    }

    [Fact]
    public void A_quest_of_the_guild_that_quick_flights_finish_is_marked_at_once()
    {
        var quest = Tables.dataGuildQuestData.m_Dic.Values.Single(static it => it.QuestCode == $"{CODE.StageClear}");
        int first = Make(PLAY_DATA.PLAYMODE.CAMPAIGN).cur_stage_id;
        // Two halves have to reach the whole count, which needs an even QuestCount: with 5, the
        // integer division would give 2 + 2 = 4, and the quest would stay open. After the first
        // half the mark must still be off.
        Hub.SendBattleSkip(quest.QuestCount / 2, first, static (_, _) => { });
        Settle();
        Assert.False(GuildNews.IsQuestAlram);
        Hub.SendBattleSkip(quest.QuestCount / 2, first + 1, static (_, _) => { });
        Settle();
        Assert.True(GuildNews.IsQuestAlram);
    }

    [Fact]
    public void An_errand_counts_when_it_comes_back()
    {
        var errand = Tables.dataScout.dic[Ids.FirstErrand];
        // The start alone must count nothing, not even the points for the friend. They come with
        // the report below.
        Expect(() => Hub.SendScoutStart(errand, friend, "", [11], EPartyType.Friend, static () => { }));
        Expect(
            () => Hub.SendScoutClear(errand, cost: 99, static _ => { }),
            (CODE.FriendPointSend, 1),
            (CODE.ScoutClear, 1)
        );
    }

    [Fact]
    public void Each_kind_of_improvement_counts_for_itself()
    {
        const int Group = 1;
        const int GroupOfNewShip = 16;
        var logs = new C2S_ShipExpUp
        {
            RecordID = Ship,
            ItemRecordID = $"{Ids.FlightLog}",
            Stack = 20,
        };
        string skill = Hub.userData.ShipList[Ship].SkillList.Keys.First();
        // From level 1 to 10, the last one of the first grade.
        Expect(() => Hub.SendUserShipUseExpItem(logs), (CODE.ShipLevelUpCount, 9));
        Expect(() => Hub.SendUserShipPartsUpgradeReward(Ship, tabid: 1, level: 1), (CODE.ShipPartsUpCount, 1));
        Expect(() => Hub.SendUserShipSkillUpgradeReward(Ship, skill), (CODE.ShipSkillUpCount, 1));
        Expect(() => Hub.SendUserShipUpgrade(Group, tapeDriveItemCount: 500), (CODE.ShipGradeUp, 1));
        // The second group is of a ship that the player does not have yet. Getting it this way
        // counts as one ShipGradeUp, just like raising a ship that is there.
        Expect(() => Hub.SendUserShipUpgrade(GroupOfNewShip, tapeDriveItemCount: 500), (CODE.ShipGradeUp, 1));
    }

    /// <summary>
    /// Ten cases bought in one request count as 10, whichever ticket type is used.
    /// </summary>
    [Theory]
    [InlineData(1, GachaTicketType.None)]
    [InlineData(10, GachaTicketType.None)]
    [InlineData(10, GachaTicketType.AWAll)]
    public void Each_case_counts_however_it_is_paid(int cases, GachaTicketType ticket) =>
        Expect(
            () => Hub.SendBuyShop($"{Ids.DawnCase}", cases, SideType.LightSide, ticket),
            (CODE.LuckyBoxCount, cases)
        );

    [Fact]
    public void A_purchase_of_supplies_counts()
    {
        // The purchase has to name the GUID of the present offer, so the list is fetched and
        // settled before it is read.
        Hub.SendSuppliesGroupList();
        Settle();
        Expect(() => Hub.SendBuySupplies("1", 0, Hub.SupplliesGroupList["1"].GUID), (CODE.SupplyBuy, 1));
    }

    [Fact]
    public void A_donation_to_the_guild_counts() =>
        Expect(() => Hub.SendGuildDonation(1000, "0", 0, static () => { }), (CODE.GuildDonationCount, 1));

    [Fact]
    public void A_message_on_the_players_page_counts_unless_it_is_empty()
    {
        // A single blank counts as empty, too. Without expected pairs, Expect demands that nothing
        // moves.
        Expect(() => Hub.SendUserMessage(" "));
        Expect(() => Hub.SendUserMessage("Hello"), (CODE.IntroductionChange, 1));
    }

    [Fact]
    public void The_gifts_of_several_calendars_count_as_one_day()
    {
        // With just one calendar the test would prove nothing.
        Assert.True(Hub.userData.AttendList.Count > 1);
        Expect(
            () =>
            {
                foreach (string calendar in Hub.userData.AttendList.Keys)
                    Hub.SendAttend(calendar, static _ => { });
            },
            (CODE.LoginCount, 1)
        );
    }

    [Fact]
    public void The_missions_of_a_ship_that_comes_as_a_gift_are_open_at_once()
    {
        const int Chapter = 121;
        const string Gift = "131";
        // The gift brings a ship but must move no counter. ShipGetCount is no matter here, as it
        // is among the codes that Counts leaves out.
        Expect(() => Hub.SendStageGroupReward(Chapter, rewardStep: 2, static () => { }));
        Assert.True(Hub.userData.ShipList.ContainsKey(Gift));
        // Taken before the login, so that it holds what the client shows right after the gift. The
        // login then gives the list to compare it with.
        string[] shown = ShipMissions();
        LogIn();
        Assert.Equal(ShipMissions(), shown);
    }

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
        // The stages of an event belong to the event that is running, so it is looked up first.
        // This works at the time for which the account is prepared; without a running event it
        // would fail here.
        var request = new C2S_EventStageGroupData { EventID = EventStageAnswers.Running(context)!.EventID };
        var running = EventStageAnswers.Answer(request, context).EventStageGroupData!;
        foreach (var stage in tables.dataEventStage.dic.Values)
            Clear(running.StageList, stage);

        static void Clear<T>(OrderedDictionary<string, T> states, COMMON_STAGE_DATA stage)
            where T : P_StageBase, new()
        {
            // Marks all missions of a stage as done, keeping their number, and the stage itself as
            // cleared, so that quick flights through it are allowed.
            var state = RequestContext.StateOf(states, stage);
            state.MissionList = [.. state.MissionList.Select(static _ => true)];
            state.Clear = true;
        }
    }

    /// <summary>Compares the counts that the client shows before and after an action.</summary>
    /// <param name="expected">By how much each code counts. All quests and missions with one code must move alike.</param>
    void Expect(Action act, params (CODE Code, int By)[] expected)
    {
        var before = Counts();
        act();
        Settle();
        Assert.Equal("", Box.Text);
        // Equal pairs fall together. If one quest moves by 3 and a mission with the same code by
        // 0, two pairs remain for that code, and the comparison with the single expected one
        // fails. A counter that appears during the action has no value in before, and the lookup
        // throws an exception.
        var moved = Counts().Select(it => (it.Key.Code, By: it.Value - before[it.Key])).Distinct();
        // Quests of a code that did not move at all are left out.
        Assert.Equal(
            expected.OrderBy(static it => it.Code),
            moved.Where(it => it.By != 0 || expected.Any(one => one.Code == it.Code)).OrderBy(static it => it.Code)
        );
    }

    /// <summary>The counts of all that the player can do now.</summary>
    Dictionary<(CODE Code, string Place), int> Counts()
    {
        // The guild's counts are read from a list that has to be fetched anew, while those of
        // quests and events are read from the player's data as they stand.
        Hub.SendGuildQuestList();
        Settle();
        var quests = Hub.userData.QuestGroupData.QuestList.Values.Select(it =>
            (Code: Tables.dataQuest.dic[Utility.ToId(it.RecordID)].QuestCode, Place: $"quest {it.RecordID}", it.Count)
        );
        var missions = Hub
            .userData.MissionEventList.Values.SelectMany(static it => it.MissionList)
            .Select(it =>
                (
                    Code: Tables.dataEventMission.dic[Utility.ToId(it.RecordID)].MissionCode,
                    Place: $"event {it.RecordID}",
                    it.Count
                )
            );
        // The guild's table holds its codes as text. They are parsed here so that they can be
        // compared with the others.
        var common = Tables.guildQuestList.Values.Select(it =>
            (
                Code: Enum.Parse<CODE>(Tables.dataGuildQuestData.m_Dic[Utility.ToId(it.RecordID)].QuestCode),
                Place: $"guild {it.RecordID}",
                it.Count
            )
        );
        // Code and place together form the key, as a quest and a mission may share a code or an
        // id. A key that comes twice would throw an exception.
        return quests
            .Concat(missions)
            .Concat(common)
            .Where(static it => !states.Contains(it.Code))
            .ToDictionary(static it => (it.Code, it.Place), static it => it.Count);
    }

    /// <summary>
    /// Sorted by id and written as text, so that two lists can be compared whatever order the
    /// client holds them in.
    /// </summary>
    string[] ShipMissions() =>
        [
            .. Hub
                .dataShipMissionRe.Values.SelectMany(static it => it.Values)
                .OrderBy(static it => Utility.ToId(it.RecordID))
                .Select(static it => $"{it.RecordID}: {it.Count} {it.Rewarded}"),
        ];
}
