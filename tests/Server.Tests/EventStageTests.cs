using Vimra.Game;
using static Vimra.Game.UILobbyEventRewardItem.RewardState;

namespace Vimra.Server.Tests;

/// <summary>Events with stages of their own, which take tickets and bring points.</summary>
public sealed class EventStageTests : ServerTest
{
    [Fact]
    public void Each_flight_takes_a_ticket_and_a_victory_brings_points()
    {
        LogInFarOn();
        Hub.SendLobby();
        Settle();
        var (id, state) = Tables.dicEventStageGroupData.Single();
        Assert.Equal(5, state.EventTicket);
        var start = new C2S_EventStageStart
        {
            EventID = id,
            RecordID = "4101",
            ShipList = Squad("11"),
        };
        Assert.NotNull(Ask<S2C_EventStageStart>(start));
        var end = Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
            }
        )!;
        // The event prefers some ships, and a defeat costs its ticket, too.
        Assert.Equal((40, 8, 4), (end.AddEventPoint, end.AddBonusEventPoint, TicketsAfter(end)));
        Ask<S2C_EventStageStart>(start);
        var lost = Ask<S2C_EventStageEnd>(new C2S_EventStageEnd { EventID = id, RecordID = "4101" })!;
        Assert.Equal((0, 3), (lost.AddEventPoint, TicketsAfter(lost)));
        var reward = new C2S_EventStageGroupReward { EventID = id, RewardRecordIDList = ["1"] };
        Assert.Null(Ask<S2C_EventStageGroupReward>(reward));
        Assert.Equal(nameof(Result.SE_ShortEventPoint), Box.Text);

        // In the last days, when gifts can still be taken, nobody flies any more, and tickets are of no use.
        var tickets = new C2S_ChargeEventTicket { EventID = id };
        Assert.NotNull(Ask<S2C_ChargeEventTicket>(tickets));
        Server.Clock = () => state.EndDate.AddSeconds(1);
        foreach (object request in new object[] { start, tickets })
        {
            Box.Text = "";
            Assert.True(Ask<object>(request) is null, $"{request} is accepted.");
            Assert.Equal(nameof(Result.SE_MismatchEventStage), Box.Text);
        }

        static int TicketsAfter(S2C_EventStageEnd end) => Json.Read<EventTicketReward>(end.Pay!.Object).EventTicket;
    }

    [Theory]
    [InlineData(2, 2, "")]
    [InlineData(2, 1, nameof(Result.SE_ShortEventTicket))]
    [InlineData(1, 2, nameof(Result.SE_MaxStagePlay))]
    public void Two_quick_flights_take_two_tickets_and_entries_and_bring_the_points_of_both(
        int entries,
        int tickets,
        string refusal
    )
    {
        var stage = Tables.dataEventStage.dic[4101];
        string id = "";
        Prepare(context =>
        {
            context.Data.Level = 20;
            id = EventStageAnswers.Running(context)!.EventID;
            var running = EventStageAnswers
                .Answer(new C2S_EventStageGroupData { EventID = id }, context)
                .EventStageGroupData!;
            running.EventTicket = tickets;
            running.NextEventTicketTime = context.Now.AddHours(1);
            var flown = RequestContext.StateOf(running.StageList, stage);
            flown.Clear = true;
            flown.MissionList = [.. flown.MissionList.Select(static _ => true)];
        });
        LogIn();
        var skip = new C2S_EventStageSkip
        {
            EventID = id,
            RecordID = "4101",
            ShipList = ["11"],
            Count = 2,
        };
        if (entries < 2)
            stage.EnterCount = entries;
        var reply = Ask<S2C_EventStageSkip>(skip);
        Assert.Equal((refusal, refusal == ""), (Box.Text, reply is not null));
        if (reply is null)
            return;
        // The event prefers some ships.
        int more = Tables.dataEventStageShipBonus.GetShipBonusRecordId(1, 11);
        Assert.Equal(
            (2 * stage.EventPoint, 2 * stage.EventPoint * more / 100),
            (reply.AddEventPoint, reply.AddBonusEventPoint)
        );
        var now = Ask<S2C_EventStageGroupData>(new C2S_EventStageGroupData { EventID = id })!.EventStageGroupData!;
        Assert.Equal((tickets - 2, reply.AddEventPoint + reply.AddBonusEventPoint), (now.EventTicket, now.EventPoint));
    }

    [Fact]
    public void The_stages_open_one_after_the_other()
    {
        LogInFarOn();
        Hub.SendLobby();
        Settle();
        string id = Tables.dicEventStageGroupData.Keys.Single();
        Assert.Equal([true, false], new[] { "4101", "4102" }.Select(CanFly));
        Ask<S2C_EventStageStart>(Start("4101"));
        Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
            }
        );
        Assert.True(CanFly("4102"));

        bool CanFly(string stage) => Ask<S2C_EventStageStart>(Start(stage)) is not null;

        C2S_EventStageStart Start(string stage) =>
            new()
            {
                EventID = id,
                RecordID = stage,
                ShipList = Squad("11"),
            };
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(0, nameof(Result.SE_MaxEventTicket))]
    public void Tickets_are_sold_until_the_player_has_the_most_that_are_allowed(int room, string refusal)
    {
        int most = (int)Tables.dataSystem.GetMaxEventTicket();
        string id = "";
        Prepare(context =>
        {
            id = EventStageAnswers.Running(context)!.EventID;
            var request = new C2S_EventStageGroupData { EventID = id };
            EventStageAnswers.Answer(request, context).EventStageGroupData!.EventTicket = most - room;
        });
        LogInFarOn();
        long crystals = Hub.userData.Cash;
        Ask<S2C_ChargeEventTicket>(new C2S_ChargeEventTicket { EventID = id });
        Assert.Equal(refusal, Box.Text);
        Assert.Equal(room > 0, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Cash < crystals);
    }

    [Fact]
    public void The_last_round_of_gifts_for_points_is_repeated()
    {
        LogInFarOn();
        Hub.SendLobby();
        Settle();
        var (state, group) = EventStageBoard.Running!.Value;
        Assert.All(
            EventStageBoard.GiftsOf(group.RewardGroupIds[0]),
            it => Assert.Equal(none, EventStageBoard.StateOf(it, state, group))
        );
        Assert.Null(Collect(state, EventStageBoard.GiftsOf(state.RewardGroup)));
        Assert.DoesNotContain(Hub.systemMsgData, static it => !it.Floating);

        Server.Dispose();
        Prepare(static context => context.Account.EventStages!.EventPoint = 1000000);
        RestartServer();
        LogIn();
        Hub.SendLobby();
        Settle();
        state = EventStageBoard.Running!.Value.State;
        // Players with gifts to take are told when the stages close.
        Assert.Equal(state.EndDate, Hub.systemMsgData.Single(static it => !it.Floating).BeginDate);
        int[] rounds = [.. group.RewardGroupIds, group.RewardGroupIds[^1]];
        foreach (int round in rounds)
        {
            Assert.Equal(round, state.RewardGroup);
            var gifts = EventStageBoard.GiftsOf(round);
            Assert.All(gifts, it => Assert.Equal(possible, EventStageBoard.StateOf(it, state, group)));
            int before = state.EventPoint;
            state = Collect(state, gifts)!.StageGroupData!;
            Assert.Equal(before - gifts.Max(static it => it.Con_EventPoint), state.EventPoint);
        }
        Assert.Equal(group.RewardGroupIds[^1], state.RewardGroup);
        Assert.Empty(state.RewardedList);
    }

    S2C_EventStageGroupReward? Collect(P_EventStageGroupData state, List<EVENT_STAGE_REWARD_DATA> gifts) =>
        Ask<S2C_EventStageGroupReward>(
            new C2S_EventStageGroupReward
            {
                EventID = state.EventID,
                RewardRecordIDList = [.. gifts.Select(static it => $"{it.Id}")],
            }
        );
}
