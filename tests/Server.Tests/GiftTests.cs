/*
 * Checks that the server pays a gift only once its condition is met, and then a single time. Most
 * tests pass AssertGift a request and a function that brings the player's data in context to a
 * given distance from the goal; the request is then tried one short, at the goal and again after
 * payment. Goals are mostly read from the game's tables, so a changed table moves the test along
 * with it. The last tests cover what that pattern can't: a second condition, the order of the
 * steps of power, and the step that PowerRoad offers to the player.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Gifts for things that the player has done.</summary>
public sealed class GiftTests : AnswerTest
{
    /// <summary>Checks that a gift comes when all is done for it, and only once.</summary>
    /// <param name="doAllBut">Does what the gift asks for, except the given amount of it.</param>
    void AssertGift(object request, Action<int> doAllBut)
    {
        // One short comes first, because a paid gift would be refused anyway and would hide a
        // threshold that is too low.
        doAllBut(1);
        Assert.False(Agrees(request), "The gift comes too early.");
        doAllBut(0);
        Assert.True(Agrees(request), "The gift doesn't come.");
        // doAllBut isn't called again here, so the condition is still met and only the record of
        // the payment can cause the refusal. A call in between could wipe that record, as the
        // function for achievements does.
        Assert.False(Agrees(request), "The gift comes twice.");
    }

    [Fact]
    public void Ships_of_a_group_bring_a_gift()
    {
        var fleet = Tables.dataCollectionShipGroup.m_Dic.Values.First();
        var ships = Tables.dataCollectionShip.m_GroupDic[fleet.GroupId];
        // The list of ships is built anew on each call. With a condition of 3 it holds two ships,
        // then three. The group is the key, so two entries of the same ship group would make
        // ToDictionary throw.
        AssertGift(
            new C2S_CollectionGroupReward { Group = fleet.GroupId, RewardID = 1 },
            lack =>
                context.Data.ShipList = new(
                    ships
                        .Take(fleet.Reawrds[0].RewardCondition - lack)
                        .Select(static it => new P_ShipData { GroupID = it.ShipGroupId })
                        .ToDictionary(static it => $"{it.GroupID}")
                )
        );
    }

    [Fact]
    public void Cards_of_a_group_bring_a_gift()
    {
        var album = Tables.dataCollectionBoostCardGroup.m_Dic.Values.First();
        // Stands for each group of cards by the id of its first card, since the history holds ids
        // of cards and not of groups. First throws if a group has no card.
        var cards = Tables
            .dataCollectionBoostCard.m_GroupDic[album.GroupId]
            .Select(it => Tables.dataBoostCard.m_Dic.Values.First(card => card.GroupId == it.BoostGroupId).Id);
        AssertGift(
            new C2S_BoostCollectionGroupReward { Group = album.GroupId, RewardID = 1 },
            lack =>
                context.Data.BoostCardHistory = [
                    .. cards.Take(album.Reawrds[0].RewardCondition - lack).Select(static it => $"{it}"),
                ]
        );
    }

    // Tasks of the collection, by their ids in the game's table. Both ask for the same two ships, at their second and third grade.
    const string TwoShipsAtGrade2 = "2";
    const string TwoShipsAtGrade3 = "3";

    /// <summary>Gives the player the two ships that the collection asks for. A ship's id is its group and its grade.</summary>
    /// <param name="gradesShort">The grades that the second one lacks.</param>
    void HoldShips(int grade, int gradesShort = 0) =>
        context.Data.ShipList = new()
        {
            ["first"] = new() { RecordID = $"1{grade}", GroupID = 1 },
            ["second"] = new() { RecordID = $"5{grade - gradesShort}", GroupID = 5 },
        };

    /// <summary>
    /// One grade short means ships 12 and 51, so a single lagging ship has to hold the gift back;
    /// then they are 12 and 52.
    /// </summary>
    [Fact]
    public void Grades_of_two_ships_bring_a_gift() =>
        AssertGift(
            new C2S_CollectionMissionReward { RecordIDList = [TwoShipsAtGrade2] },
            lack => HoldShips(grade: 2, gradesShort: lack)
        );

    [Fact]
    public void The_power_of_a_side_brings_a_gift()
    {
        // Steps of power can't be skipped, as a test below shows, so this has to be a step that
        // needs no earlier claim.
        var step = Tables.dataAPRewards.dic[SideType.LightSide][1];
        AssertGift(
            new C2S_APReward { RecordID = $"{step.Id}" },
            lack => context.Data.BoardData.Light[(int)BoardType.MaxAP] = BoardAnswers.Packed(step.AP - lack)
        );
    }

    [Fact]
    public void A_mission_of_an_event_brings_a_gift()
    {
        var running = context.Data.MissionEventList.Values.First();
        // A mission that wants more than one leaves a count of at least 1 in the try that falls
        // short. The request names the mission by its place in the list; if none fits, the place
        // is -1 and the next line throws.
        int place = running.MissionList.FindIndex(it => Wanted(it) > 1);
        var mission = running.MissionList[place];
        AssertGift(
            new C2S_MissionEventReward { MissionList = { [running.EventID] = [place] } },
            lack => mission.Count = Wanted(mission) - lack
        );

        int Wanted(P_MissionData it) => Tables.dataEventMission.dic[Utility.ToId(it.RecordID)].MissionCodeCount;
    }

    [Fact]
    public void Time_in_the_game_brings_a_gift()
    {
        var time = Tables.dataTimeReward.dic.Values.First();
        AssertGift(
            new C2S_PlayTimeReward { ID = [time.Id] },
            lack => context.Data.DailyData.PlayTime = time.RewardTime - lack
        );
    }

    [Fact]
    public void A_level_of_achievements_brings_a_gift() =>
        AssertGift(
            new C2S_QuestLevelReward { Type = QuestType.Achievement, AcheivementLevelList = [2] },
            lack =>
            {
                // Level 1 is refused and level 2 is paid, as the request asks for the gift of
                // level 2.
                context.Data.QuestGroupData.AcheivementLevel = 2 - lack;
                // The server undoes what a refused request has changed; here nobody does.
                context.Data.QuestGroupData.AcheivementRewardedList = [];
            }
        );

    [Fact]
    public void A_level_of_the_account_brings_a_gift()
    {
        var welcome = Tables.dataEvent.dicAlways.Values.First();
        // The event only names its reward; the level that it waits for stands in the reward's own
        // row.
        int level = Tables.dataEventReward.dic[welcome.RewardID].ConditionValue;
        AssertGift(
            new C2S_AlwaysEventReward { EventRecordID = $"{welcome.Id}" },
            lack => context.Data.Level = level - lack
        );
    }

    [Fact]
    public void Flights_of_a_ship_bring_a_gift()
    {
        var ship = context.Data.ShipList.Values.First();
        // The test moves nothing but the ship's ClearCount, so it needs a mission that counts
        // cleared stages.
        var mission = Tables
            .dataShipMission.m_ShipDic[ship.GroupID]
            .First(static it => it.missionCode == QUEST_DATA_LIST.CODE.StageClear);
        AssertGift(
            new C2S_ShipMissionReward { RecordID = ship.RecordID, MissionRecordIDList = [$"{mission.id}"] },
            lack => ship.ClearCount = mission.missionCount - lack
        );
    }

    [Fact]
    public void A_quest_of_the_guild_brings_a_gift()
    {
        var (guild, me) = context.MyGuild();
        // The quest must be the very object that the answer reads through context, because the
        // function below changes its count in place.
        var (id, quest) = GuildQuestAnswers.QuestsOf(guild, me, context).First();
        AssertGift(
            new C2S_GuildQuest { QuestIds = [id] },
            lack => quest.Count = Tables.dataGuildQuestData.m_Dic[Utility.ToId(id)].QuestCount - lack
        );
    }

    [Fact]
    public void The_quests_of_a_day_bring_a_gift_each_day()
    {
        var gift = new C2S_QuestLevelReward { Type = QuestType.Daily };
        AssertGift(gift, EarnPoints);
        // After the first round the gift is taken, so the second round can only pass if the new
        // day makes it available again.
        BeginNextDay();
        AssertGift(gift, EarnPoints);

        void EarnPoints(int lack) => context.Data.QuestGroupData.DailyQuestPoint = Tables.lvQuest.dic[0].NeedExp - lack;
    }

    /// <summary>
    /// Both ships have the third grade, 13 and 53, in both cases, so the level alone decides: 8 is
    /// enough and 7 isn't.
    /// </summary>
    [Theory]
    [InlineData(8, true)]
    [InlineData(7, false)]
    public void A_task_of_the_collection_waits_for_its_level(int level, bool isPaid)
    {
        HoldShips(grade: 3);
        context.Data.Level = level;
        Assert.Equal(isPaid, Agrees(new C2S_CollectionMissionReward { RecordIDList = [TwoShipsAtGrade3] }));
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void Each_step_of_power_gives_what_it_shows_and_none_can_be_left_out(SideType side)
    {
        // The highest possible power on both sides rules out a lack of power as the reason for a
        // refusal.
        context.Data.BoardData.Light[(int)BoardType.MaxAP] = context.Data.BoardData.Dark[(int)BoardType.MaxAP] =
            BoardAnswers.Packed(int.MaxValue);
        var steps = PowerRoad.StepsOf(side).ToArray();
        // Has to come before the loop: once the first step is taken, the second one would be paid.
        Assert.False(Agrees(new C2S_APReward { RecordID = $"{steps[1].Id}" }));
        foreach (var step in steps)
        {
            // Asks for the answer itself, because the reward is compared with the table here.
            // Orig, where present, is the reward before its exchange for something else, and
            // Single fails if a step gives more than one.
            var given = GiftAnswers
                .Answer(new C2S_APReward { RecordID = $"{step.Id}" }, context)
                .RewardedList.Select(static it => it.Orig ?? it)
                .Single();
            Assert.Equal($"{step.APRewardType}", $"{given.Type}");
            Assert.Equal(step.RecordId, Utility.ToId(given.RecordID));
            Assert.Equal(step.Stack, given.Stack);
        }
    }

    [Fact]
    public void Gifts_for_squad_power_are_offered_one_after_the_other()
    {
        var steps = PowerRoad.StepsOf(SideType.LightSide).ToList();
        Assert.Null(PowerRoad.Next(SideType.LightSide));
        // This power is enough for exactly the first two steps, yet the first is offered until it
        // is noted as taken. After the second there is nothing left within reach.
        Hub.userData.BoardData.Light[(int)BoardType.MaxAP] = BoardAnswers.Packed(steps[1].AP);
        Assert.Equal(steps[0], PowerRoad.Next(SideType.LightSide));
        Hub.userData.APRewardData.SetLastReward(SideType.LightSide, $"{steps[0].Id}");
        Assert.Equal(steps[1], PowerRoad.Next(SideType.LightSide));
        Hub.userData.APRewardData.SetLastReward(SideType.LightSide, $"{steps[1].Id}");
        Assert.Null(PowerRoad.Next(SideType.LightSide));
        // The power was set for the light side only, so the dark side must have nothing to offer.
        Assert.Null(PowerRoad.Next(SideType.DarkSide));
    }
}
