/*
 * Checks quests from two sides. Some tests prepare an account, log in and compare the replies of
 * the server; others put quests straight into Hub.userData with Add and look at what QuestBook
 * makes of them, without a login. The expected values mostly come from the game's tables, so the
 * tests hold the rules and not the numbers of single quests.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Quests of the day and achievements.</summary>
public sealed class QuestTests : ServerTest
{
    // Quests that count destroyed enemies: one of the day, and three steps of a chain of achievements.
    const string OfTheDay = "1002";
    const string Achievement = "2011";
    const string NextAchievement = "2012";

    /// <summary>
    /// One request can collect several quests, as CollectBoth does with two of different kinds.
    /// </summary>
    static C2S_QuestReward Collect(params string[] quests) => new() { RecordIDList = [.. quests] };

    /// <summary>Logs in a player who has destroyed enough for the quest of the day and the first achievement.</summary>
    S2C_QuestReward CollectBoth()
    {
        // A single count of destroyed enemies moves both quests forward, so that both can be
        // collected with one request.
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 600));
        LogIn();
        return Ask<S2C_QuestReward>(Collect(OfTheDay, Achievement));
    }

    [Fact]
    public void A_collected_quest_of_the_day_stays_in_the_list()
    {
        var quest = CollectBoth().QuestList.Single(static it => it.RecordID == OfTheDay);
        Assert.True(quest.Rewarded);
        // Collecting neither takes the count back to 0 nor cuts it down to what the quest asked
        // for.
        Assert.Equal(600, quest.Count);
    }

    [Fact]
    public void A_collected_achievement_is_followed_by_the_next_which_keeps_the_count()
    {
        var reply = CollectBoth();
        // Unlike a quest of the day, a collected achievement leaves the list, and its successor
        // comes in the same reply.
        Assert.Equal([Achievement], reply.RemoveQuestList);
        var next = reply.QuestList.Single(static it => it.RecordID == NextAchievement);
        Assert.False(next.Rewarded);
        Assert.Equal(600, next.Count);
        // The next one asks for more enemies.
        AssertRefused(Collect(NextAchievement));
    }

    [Fact]
    public void Quests_open_at_their_level_and_chains_with_their_first_quest()
    {
        // The player lacks one point of experience for level 2, so the stage won below is sure to
        // lead there if it brings any.
        Prepare(context => context.Data.Exp = Tables.lvAccount.dic[1].NeedExp - 1);
        LogIn();
        Assert.Equal(Due(level: 1), Shown());
        StartFirstStage();
        AssertAccepted(FirstStageWon());
        Assert.Equal(Due(level: 2), Shown());

        // Both lists are sorted as text, with "10" before "2". That is enough here, as they only
        // have to match each other.
        IEnumerable<string> Shown() => Hub.userData.QuestGroupData.QuestList.Keys.Order();

        // A depth of 0 marks the first quest of a chain. A row for level 2 is missing at level 1
        // and due after the win, while a row of depth 1 is due at neither.
        IEnumerable<string> Due(int level) =>
            Tables
                .dataQuest.dic.Values.Where(it => it.AccountLevel <= level && it.GroupDepth == 0)
                .Select(static it => $"{it.Id}")
                .Order();
    }

    /// <summary>
    /// Writes by the id of the row, so adding the same quest again replaces its state and doesn't
    /// make a second entry.
    /// </summary>
    void Add(QUEST_DATA row, int count, bool isRewarded = false) =>
        Hub.userData.QuestGroupData.QuestList[$"{row.Id}"] = new()
        {
            RecordID = $"{row.Id}",
            Count = count,
            Rewarded = isRewarded,
        };

    QUEST_DATA[] DailyRows => [.. Tables.dataQuest.dic.Values.Where(static it => it.QuestType == (int)QuestType.Daily)];

    [Fact]
    public void Quests_are_listed_as_collectable_open_and_collected()
    {
        // The list has to leave out a quest without a row in the tables, and must not fail on it.
        const string NotInTheseTables = "99999";
        var (collected, open, done, doneToo) = (DailyRows[0], DailyRows[1], DailyRows[2], DailyRows[3]);
        Add(collected, collected.QuestCount, isRewarded: true);
        Add(open, count: 0);
        Add(doneToo, doneToo.QuestCount);
        // Added after doneToo though its row comes earlier, so the expected order can't come from
        // the order of adding.
        Add(done, done.QuestCount);
        Hub.userData.QuestGroupData.QuestList[NotInTheseTables] = new() { RecordID = NotInTheseTables };
        Assert.Equal(
            new[] { done, doneToo, open, collected }.Select(static it => $"{it.Id}"),
            QuestBook.List(QuestType.Daily).Select(static it => it.RecordID)
        );
    }

    [Fact]
    public void There_is_news_of_quests_while_one_can_be_collected()
    {
        var row = DailyRows[0];
        // Goes through the three states of one quest: one short of its goal, at its goal, and
        // collected. With a goal of 5, a count of 4 is no news and 5 is.
        Add(row, row.QuestCount - 1);
        Assert.False(QuestBook.HasNews(QuestType.Daily));
        Add(row, row.QuestCount);
        Assert.True(QuestBook.HasNews(QuestType.Daily));
        Add(row, row.QuestCount, isRewarded: true);
        Assert.False(QuestBook.HasNews(QuestType.Daily));
    }

    [Fact]
    public void Steps_of_a_chain_that_lie_behind_count_as_collected()
    {
        // Depths begin at 0, so 1 is the second step. Only this step is added, and the first has
        // to be supplied by QuestBook.
        var second = Tables.dataQuest.dic.Values.First(static it => it is { GroupId: > 0, GroupDepth: 1 });
        Add(second, count: 0);
        var chain = QuestBook.List(QuestType.Achievement);
        Assert.Equal($"{second.Id}", chain[0].RecordID);
        // The open step comes first and the one behind it follows as collected, though the
        // player's data holds no entry for it.
        Assert.Equal([false, true], chain.Select(static it => it.Rewarded));
    }

    /// <summary>Logs in a player whose ships have been improved. The quests of each day and event go on asking for improvements.</summary>
    void LogInWithShips(Action<P_ShipData> improve)
    {
        // The ships are improved before the login, so that the quests meet them in their final
        // state.
        Prepare(context =>
        {
            context.Data.Level = 20;
            foreach (var ship in context.Data.ShipList.Values)
                improve(ship);
        });
        LogIn();
    }

    /// <summary>Whether the quest of the day and the mission of the event that ask for something both count as done.</summary>
    bool IsDone(QUEST_DATA_LIST.CODE task)
    {
        // Single fails if the tables have no quest of the day for the task or more than one, so
        // the answer can't rest on a wrong row.
        int quest = Tables
            .dataQuest.dic.Values.Single(it => it.QuestType == (int)QuestType.Daily && it.QuestCode == task)
            .Id;
        var missions = Hub.userData.MissionEventList.Values.Single().MissionList;
        var mission = missions.Single(it => Tables.dataEventMission.dic[Utility.ToId(it.RecordID)].MissionCode == task);
        int done = Hub.userData.QuestGroupData.QuestList[$"{quest}"].Count;
        // The quest and the mission must agree, or the test fails here; so the answer holds for
        // both.
        Assert.Equal(done > 0, mission.Count > 0);
        return done > 0;
    }

    [Fact]
    public void Quests_for_improvements_are_open_while_some_are_left()
    {
        LogInWithShips(static _ => { });
        Assert.False(IsDone(QUEST_DATA_LIST.CODE.ShipLevelUpCount));
        Assert.False(IsDone(QUEST_DATA_LIST.CODE.ShipPartsUpCount));
    }

    [Fact]
    public void Quests_for_levels_count_as_done_when_all_ships_have_their_last_one()
    {
        LogInWithShips(static ship => Shipyard.Train(ship, int.MaxValue));
        Assert.True(IsDone(QUEST_DATA_LIST.CODE.ShipLevelUpCount));
        // Levels and parts are judged apart: a ship at its last level still leaves parts to
        // improve.
        Assert.False(IsDone(QUEST_DATA_LIST.CODE.ShipPartsUpCount));
    }

    [Fact]
    public void Quests_for_parts_count_as_done_when_all_ships_have_the_best_ones()
    {
        LogInWithShips(ship =>
        {
            Shipyard.Train(ship, int.MaxValue);
            // Each part gets the number of entries that the table has for it: a part with five
            // entries is set to 5.
            ship.Parts = [.. Tables.dataShipParts.m_Dic[ship.GroupID].Select(static it => it.Count)];
        });
        Assert.True(IsDone(QUEST_DATA_LIST.CODE.ShipPartsUpCount));
    }

    [Fact]
    public void Surplus_points_of_achievements_count_for_their_next_level()
    {
        // With a need of 100 and achievements worth 30 and 40 points, the player starts with 69.
        // The first brings 99, still level 1; the second makes 139, which is level 2 with 39 left
        // over, one less than its own points.
        int need = Tables.lvQuest.dic[1].NeedExp;
        Prepare(context =>
        {
            // Enough for both steps of the chain, so that the second can be collected right after
            // the first.
            context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 100_000);
            context.Data.QuestGroupData.AcheivementExp = need - PointsOf(Achievement) - 1;
        });
        LogIn();
        var first = Ask<S2C_QuestReward>(Collect(Achievement));
        Assert.Equal(1, first.AcheivementLevel);
        Assert.Equal(need - 1, first.AcheivementExp);
        var next = Ask<S2C_QuestReward>(Collect(NextAchievement));
        Assert.Equal(2, next.AcheivementLevel);
        Assert.Equal(PointsOf(NextAchievement) - 1, next.AcheivementExp);

        int PointsOf(string quest) => Tables.dataQuest.dic[Utility.ToId(quest)].QuestExp;
    }

    [Fact]
    public void Achievements_lead_to_the_chapter_whose_stars_they_ask_for()
    {
        LogIn();
        var rows = Tables
            .dataQuest.dic.Values.Where(static it => it.QuestCode == QUEST_DATA_LIST.CODE.StageStarCheck)
            .ToArray();
        // The check of all rows below would also pass with no rows.
        Assert.NotEmpty(rows);
        Assert.All(
            rows,
            row =>
            {
                // The row must offer exactly one way. Its value is the id of a stage, and the
                // chapter of that stage has to be the one that the quest names.
                var way = Assert.Single(UIRaderListData.Of(Tables.dataRader.m_Dic[row.RaderId]));
                int stage = Utility.ToId(way.m_Radervalue);
                Assert.Equal(row.QuestCodeValue[0], $"{Tables.dataStage.dic[stage].StageGroupID}");
            }
        );
    }
}
