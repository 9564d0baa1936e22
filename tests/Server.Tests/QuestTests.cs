using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Quests of the day and achievements.</summary>
public sealed class QuestTests : ServerTest
{
    [Fact]
    public void A_collected_achievement_is_followed_by_the_next_which_keeps_the_count()
    {
        Prepare(static context => context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 600));
        LogIn();
        var quests = Hub.userData.QuestGroupData.QuestList;
        Assert.Equal((600, 600), (quests["1002"].Count, quests["2011"].Count));
        var reply = Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = ["1002", "2011"] })!;
        Assert.Equal(["2011"], reply.RemoveQuestList);
        Assert.Equal(
            [("1002", true, 600), ("2012", false, 600)],
            reply.QuestList.Select(it => (it.RecordID, it.Rewarded, it.Count))
        );
        Assert.Null(Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = ["2012"] }));
    }

    [Fact]
    public void Quests_open_at_their_level_and_chains_with_their_first_quest()
    {
        Prepare(context => context.Data.Exp = Tables.lvAccount.dic[1].NeedExp - 1);
        LogIn();
        Assert.Equal(Due(level: 1), Shown());
        StartFirstStage();
        Ask<S2C_StageEnd>(FirstStageWon());
        Assert.Equal(Due(level: 2), Shown());

        string Shown() => string.Join(' ', Hub.userData.QuestGroupData.QuestList.Keys.Order());

        string Due(int level) =>
            string.Join(
                ' ',
                Tables
                    .dataQuest.dic.Values.Where(it => it.AccountLevel <= level && it.GroupDepth == 0)
                    .Select(static it => $"{it.Id}")
                    .Order()
            );
    }

    [Fact]
    public void Quests_are_listed_as_collectable_open_and_collected()
    {
        var all = Hub.userData.QuestGroupData.QuestList;
        QUEST_DATA[] daily = [.. Tables.dataQuest.dic.Values.Where(static it => it.QuestType == (int)QuestType.Daily)];
        Add(daily[0], isRewarded: true);
        Add(daily[1], 0);
        Add(daily[3]);
        Add(daily[2]);
        // A quest that these tables don't have.
        all["99999"] = new() { RecordID = "99999" };
        Assert.Equal(
            new[] { daily[2], daily[3], daily[1], daily[0] }.Select(static it => $"{it.Id}"),
            QuestBook.List(QuestType.Daily).Select(static it => it.RecordID)
        );
        Assert.True(QuestBook.HasNews(QuestType.Daily));
        all[$"{daily[2].Id}"].Rewarded = all[$"{daily[3].Id}"].Rewarded = true;
        Assert.False(QuestBook.HasNews(QuestType.Daily));

        // In a chain, steps that lie behind count as collected.
        var second = Tables.dataQuest.dic.Values.First(static it => it is { GroupId: > 0, GroupDepth: 1 });
        Add(second, 0);
        var chain = QuestBook.List(QuestType.Achievement);
        Assert.Equal([false, true], chain.Select(static it => it.Rewarded));
        Assert.Equal($"{second.Id}", chain[0].RecordID);

        void Add(QUEST_DATA row, int? count = null, bool isRewarded = false) =>
            all[$"{row.Id}"] = new()
            {
                RecordID = $"{row.Id}",
                Count = count ?? row.QuestCount,
                Rewarded = isRewarded,
            };
    }

    // After some months all ships are complete. Each day and each event goes on asking for better ones.
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Quests_for_improvements_count_as_done_when_no_improvement_is_left(bool areTrained, bool haveParts)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            foreach (var ship in context.Data.ShipList.Values)
            {
                if (areTrained)
                    Shipyard.Train(ship, int.MaxValue);
                if (haveParts)
                    ship.Parts = [.. Tables.dataShipParts.m_Dic[ship.GroupID].Select(static it => it.Count)];
            }
        });
        LogIn();
        var quests = Hub.userData.QuestGroupData.QuestList;
        var missions = Hub.userData.MissionEventList.Values.Single().MissionList;
        bool IsDone(QUEST_DATA_LIST.CODE task) =>
            quests
                .Values.Single(it =>
                    Tables.dataQuest.dic[Utility.ToId(it.RecordID)] is { QuestType: 1 } row && row.QuestCode == task
                )
                .Count > 0
            && missions.Single(it => Tables.dataEventMission.dic[Utility.ToId(it.RecordID)].MissionCode == task).Count
                > 0;
        Assert.Equal(
            (areTrained, haveParts),
            (IsDone(QUEST_DATA_LIST.CODE.ShipLevelUpCount), IsDone(QUEST_DATA_LIST.CODE.ShipPartsUpCount))
        );
    }

    [Fact]
    public void Surplus_points_of_achievements_count_for_their_next_level()
    {
        int need = Tables.lvQuest.dic[1].NeedExp;
        int points = Tables.dataQuest.dic[2011].QuestExp;
        Prepare(context =>
        {
            context.Count(QUEST_DATA_LIST.CODE.EnemyKill, 100_000);
            context.Data.QuestGroupData.AcheivementExp = need - points - 1;
        });
        LogIn();
        Assert.Equal((1, need - 1), Achieve("2011"));
        Assert.Equal((2, Tables.dataQuest.dic[2012].QuestExp - 1), Achieve("2012"));

        (int, int) Achieve(string quest)
        {
            var reply = Ask<S2C_QuestReward>(new C2S_QuestReward { RecordIDList = [quest] })!;
            return (reply.AcheivementLevel, reply.AcheivementExp);
        }
    }

    [Fact]
    public void Achievements_lead_to_the_chapter_whose_stars_they_ask_for()
    {
        LogIn();
        foreach (var row in Tables.dataQuest.dic.Values)
            if (row.QuestCode == QUEST_DATA_LIST.CODE.StageStarCheck)
            {
                var way = Assert.Single(UIRaderListData.Of(Tables.dataRader.m_Dic[row.RaderId]));
                int stage = Utility.ToId(way.m_Radervalue);
                Assert.Equal(row.QuestCodeValue[0], $"{Tables.dataStage.dic[stage].StageGroupID}");
            }
    }
}
