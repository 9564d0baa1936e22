/*
 * Plays through an event with its own stages: flights and quick flights, the tickets they take,
 * the points they bring and the gifts that points pay for. Most tests enter the lobby first,
 * because the properties for the running event read tables that hold it only from then on.
 * Requests go to the server, and results are read from its replies, from the account on the server
 * or from the client's state. Where a test needs a certain number of tickets or points, it writes
 * them into the account through Prepare before the login that brings them to the client.
 */
using Vimra.Game;
using static Vimra.Game.UILobbyEventRewardItem.RewardState;

namespace Vimra.Server.Tests;

/// <summary>Events with stages of their own, which take tickets and bring points.</summary>
public sealed class EventStageTests : ServerTest
{
    // The first stages of the running event.
    const int FirstStage = 4101;
    const int SecondStage = 4102;

    const int Tickets = 5;

    /// <summary>
    /// Single throws unless exactly one event is known, so this and State can be used only once the
    /// lobby has been fetched.
    /// </summary>
    string Event => Tables.dicEventStageGroupData.Keys.Single();

    P_EventStageGroupData State => Tables.dicEventStageGroupData.Values.Single();

    C2S_EventStageStart Start(int stage = FirstStage) =>
        new()
        {
            EventID = Event,
            RecordID = $"{stage}",
            ShipList = Squad("11"),
        };

    MAP_DATA MapOfFirstStage => Tables.dataMap.dic[Tables.dataEventStage.dic[FirstStage].MapId];

    /// <summary>Flies the first stage to its end.</summary>
    /// <param name="landmarks">The number of wrecks and the like that the pilot claims to have searched.</param>
    S2C_EventStageEnd FlyFirstStage(bool isWon, int landmarks = 0)
    {
        // One landmark of the map's own group stands for all: the report names only its id, with
        // the claimed number as its count.
        int landmark = Tables.dataLandMark.dicList[MapOfFirstStage.ProbeLandMarkGroupId][0].Id;
        // The end of a flight is reported only after its start was accepted, so each call makes a
        // whole flight of its own.
        AssertAccepted(Start());
        return Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = Event,
                RecordID = $"{FirstStage}",
                Clear = isWon,
                playTime = 200,
                ProbeList = new() { [$"{landmark}"] = landmarks },
            }
        );
    }

    /// <summary>
    /// The tickets that are left come as JSON within the payment of the reply, and not as a field
    /// of the reply itself.
    /// </summary>
    static int TicketsAfter(S2C_EventStageEnd end) => Json.Read<EventTicketReward>(end.Pay!.Object).EventTicket;

    void EnterLobby()
    {
        LogInFarOn();
        FetchLobby();
    }

    [Fact]
    public void A_victory_takes_a_ticket_and_brings_points_and_more_for_ships_that_the_event_prefers()
    {
        EnterLobby();
        Assert.Equal(Tickets, State.EventTicket);
        var end = FlyFirstStage(isWon: true);
        // The bonus is counted apart from the points: 8 is 20 percent of 40, earned with ship 11
        // of the squad.
        Assert.Equal(40, end.AddEventPoint);
        Assert.Equal(8, end.AddBonusEventPoint);
        Assert.Equal(Tickets - 1, TicketsAfter(end));
    }

    [Fact]
    public void A_defeat_takes_its_ticket_too_but_brings_no_points()
    {
        EnterLobby();
        var end = FlyFirstStage(isWon: false);
        Assert.Equal(0, end.AddEventPoint);
        Assert.Equal(Tickets - 1, TicketsAfter(end));
    }

    [Fact]
    public void A_battle_pays_for_the_landmarks_that_its_map_has_and_for_no_more()
    {
        EnterLobby();
        var paid = FlyFirstStage(isWon: true, landmarks: 50).ProbeRewardedList;
        // The pilot claims 50 finds, but the server pays only as many as the map has, whatever the
        // client reports.
        Assert.Equal(MapOfFirstStage.ProbeLandMarkCount, paid.Count);
    }

    [Fact]
    public void A_battle_gives_what_its_result_lists()
    {
        EnterLobby();
        // Both readings of the account enclose the whole flight, its start included, so anything
        // that the flight took or gave without listing it would show as a difference.
        var before = AccountOnServer();
        var end = FlyFirstStage(isWon: true, landmarks: 50);
        P_RewardedData[] listed =
        [
            .. end.RewardedList,
            .. end.ExRewardedList,
            .. end.MissionRewardedList,
            .. end.ProbeRewardedList,
        ];
        var after = AccountOnServer();
        Assert.Equal(Listed(RewardType.Money), after.Money - before.Money);
        Assert.Equal(Listed(RewardType.Item), ItemsOf(after) - ItemsOf(before));

        // Sums one type over all four lists, as the same type may be paid from several of them.
        int Listed(RewardType type) => listed.Where(it => it.Type == type).Sum(static it => it.Stack);

        static int ItemsOf(P_UserData account) => account.ItemList.Values.Sum(static it => it.Stack);
    }

    [Fact]
    public void A_gift_waits_until_there_are_enough_points()
    {
        EnterLobby();
        FlyFirstStage(isWon: true);
        // One victory brings 40 + 8 = 48 points, which is less than the first gift asks for.
        var gift = new C2S_EventStageGroupReward { EventID = Event, RewardRecordIDList = ["1"] };
        AssertRefused(gift, Result.SE_ShortEventPoint);
    }

    /// <summary>In the last days gifts can still be taken, but nobody flies any more.</summary>
    [Fact]
    public void After_the_end_there_are_neither_flights_nor_tickets()
    {
        EnterLobby();
        // The requests and the end date are read while the event still runs. Only then does the
        // clock move to one second after the end, so the refusals come from the time alone.
        var (start, tickets) = (Start(), new C2S_ChargeEventTicket { EventID = Event });
        var end = State.EndDate;
        SetClock(end.AddSeconds(1));
        AssertRefused(start, Result.SE_MismatchEventStage);
        AssertRefused(tickets, Result.SE_MismatchEventStage);
    }

    /// <summary>Prepares a player who has cleared the first stage with all stars, and returns the request for two quick flights.</summary>
    C2S_EventStageSkip PrepareQuickFlights(int tickets)
    {
        // Filled within Prepare and read after it, when the request is built.
        string id = "";
        Prepare(context =>
        {
            context.Data.Level = 20;
            id = EventStageAnswers.Running(context)!.EventID;
            // Asking for the group data in the player's name yields the state of the event. The
            // lines below change that object in place, and the tests count on the server finding
            // the changes there.
            var running = EventStageAnswers
                .Answer(new C2S_EventStageGroupData { EventID = id }, context)
                .EventStageGroupData!;
            running.EventTicket = tickets;
            // The next free ticket is an hour away, so none arrives while the test counts: 3
            // tickets less 2 flights must leave 1.
            running.NextEventTicketTime = context.Now.AddHours(1);
            var flown = RequestContext.StateOf(running.StageList, Tables.dataEventStage.dic[FirstStage]);
            flown.Clear = true;
            // Replaces each star by true and keeps the length of the list, so the stage counts as
            // cleared with all its stars.
            flown.MissionList = [.. flown.MissionList.Select(static _ => true)];
        });
        LogIn();
        return new()
        {
            EventID = id,
            RecordID = $"{FirstStage}",
            ShipList = ["11"],
            Count = 2,
        };
    }

    [Fact]
    public void Two_quick_flights_take_two_tickets_and_bring_the_points_of_both()
    {
        var flights = PrepareQuickFlights(tickets: 3);
        var reply = Ask<S2C_EventStageSkip>(flights);
        int points = 2 * Tables.dataEventStage.dic[FirstStage].EventPoint;
        int percent = Tables.dataEventStageShipBonus.GetShipBonusRecordId(1, 11);
        Assert.Equal(points, reply.AddEventPoint);
        // The percentage is taken from the sum of both flights and rounded down once. With 33
        // points a flight and 20 percent, 66 * 20 / 100 gives 13, while rounding each flight by
        // itself would give 6 + 6 = 12.
        Assert.Equal(points * percent / 100, reply.AddBonusEventPoint);
        var state = Ask<S2C_EventStageGroupData>(
            new C2S_EventStageGroupData { EventID = flights.EventID }
        ).EventStageGroupData!;
        Assert.Equal(1, state.EventTicket);
        // The player began without points, so the total in the state is just what this reply has
        // added.
        Assert.Equal(reply.AddEventPoint + reply.AddBonusEventPoint, state.EventPoint);
    }

    /// <summary>
    /// With one ticket for two flights the whole request is refused, and not cut down to a single
    /// flight.
    /// </summary>
    [Fact]
    public void Two_quick_flights_need_two_tickets() =>
        AssertRefused(PrepareQuickFlights(tickets: 1), Result.SE_ShortEventTicket);

    [Fact]
    public void Two_quick_flights_need_two_entries_of_the_day()
    {
        var flights = PrepareQuickFlights(tickets: 2);
        // There are tickets enough for both flights, so only the limit of one entry a day can be
        // the reason for the refusal.
        Tables.dataEventStage.dic[FirstStage].EnterCount = 1;
        AssertRefused(flights, Result.SE_MaxStagePlay);
    }

    [Fact]
    public void The_stages_open_one_after_the_other()
    {
        EnterLobby();
        // The same request is sent before and after the victory in the first stage, so that
        // victory is all that can open the second one.
        AssertRefused(Start(SecondStage));
        FlyFirstStage(isWon: true);
        AssertAccepted(Start(SecondStage));
    }

    /// <summary>Logs in a player who has room for some tickets, and returns the request for one.</summary>
    C2S_ChargeEventTicket LogInWithRoomFor(int tickets)
    {
        // The room is measured down from the highest number allowed: room for 1 leaves the player
        // one ticket short of it, and room for 0 leaves none to buy.
        int most = (int)Tables.dataSystem.GetMaxEventTicket();
        string id = "";
        Prepare(context =>
        {
            id = EventStageAnswers.Running(context)!.EventID;
            var request = new C2S_EventStageGroupData { EventID = id };
            EventStageAnswers.Answer(request, context).EventStageGroupData!.EventTicket = most - tickets;
        });
        LogInFarOn();
        return new() { EventID = id };
    }

    [Fact]
    public void Tickets_are_sold_for_crystals()
    {
        var ticket = LogInWithRoomFor(tickets: 1);
        long crystals = Hub.userData.Cash;
        AssertAccepted(ticket);
        Assert.True(AccountOnServer().Cash < crystals);
    }

    [Fact]
    public void No_tickets_are_sold_to_players_who_have_the_most_that_are_allowed()
    {
        var ticket = LogInWithRoomFor(tickets: 0);
        long crystals = Hub.userData.Cash;
        AssertRefused(ticket, Result.SE_MaxEventTicket);
        // A refused purchase must leave the crystals as they were, so the account on the server is
        // compared as well as the result.
        Assert.Equal(crystals, AccountOnServer().Cash);
    }

    [Fact]
    public void Without_points_no_gift_can_be_taken()
    {
        EnterLobby();
        var (state, group) = EventStageBoard.Running!.Value;
        // The client must show no gift as ready, and the server must refuse the request for them
        // too, since it decides for itself.
        Assert.All(
            EventStageBoard.GiftsOf(group.RewardGroupIds[0]),
            it => Assert.Equal(none, EventStageBoard.StateOf(it, state, group))
        );
        AssertRefused(TakeAll(state));
    }

    /// <summary>Gives a player who has entered the lobby enough points for every gift.</summary>
    void GainPoints()
    {
        // The server is closed before the account is changed, and a new one is started after it.
        // The login and the lobby then bring the points to the client. The account has a state for
        // the stages only once the player has entered the lobby, which is why that comes first.
        Server.Dispose();
        Prepare(static context => context.Account.EventStages!.EventPoint = 1_000_000);
        RestartServer();
        LogIn();
        FetchLobby();
    }

    [Fact]
    public void Players_are_told_when_the_stages_close_if_there_are_gifts_to_take()
    {
        EnterLobby();
        // Before there are points, no message that isn't floating may be waiting; otherwise the
        // one found below would prove nothing.
        Assert.DoesNotContain(Hub.systemMsgData, static it => !it.Floating);
        GainPoints();
        Assert.Equal(State.EndDate, Hub.systemMsgData.Single(static it => !it.Floating).BeginDate);
    }

    [Fact]
    public void The_last_round_of_gifts_for_points_is_repeated()
    {
        EnterLobby();
        GainPoints();
        var (state, group) = EventStageBoard.Running!.Value;
        int last = group.RewardGroupIds[^1];
        // Goes through all rounds in order and then through the last one again: rounds 1, 2 and 3
        // would be played as 1, 2, 3, 3.
        foreach (int round in (int[])[.. group.RewardGroupIds, last])
        {
            Assert.Equal(round, state.RewardGroup);
            var gifts = EventStageBoard.GiftsOf(round);
            Assert.All(gifts, it => Assert.Equal(possible, EventStageBoard.StateOf(it, state, group)));
            int before = state.EventPoint;
            // The reply brings a new state, which the next turn has to use, since its round and
            // its points have moved on.
            state = Ask<S2C_EventStageGroupReward>(TakeAll(state)).StageGroupData!;
            // A round costs as much as its dearest gift, and not the sum of all: gifts at 100, 200
            // and 300 points take 300.
            Assert.Equal(before - gifts.Max(static it => it.Con_EventPoint), state.EventPoint);
        }
        Assert.Equal(last, state.RewardGroup);
        // An empty list means that the gifts of the last round can be taken once more.
        Assert.Empty(state.RewardedList);
    }

    /// <summary>The request for all gifts of the running round.</summary>
    static C2S_EventStageGroupReward TakeAll(P_EventStageGroupData state) =>
        new()
        {
            EventID = state.EventID,
            RewardRecordIDList = [.. EventStageBoard.GiftsOf(state.RewardGroup).Select(static it => $"{it.Id}")],
        };
}
