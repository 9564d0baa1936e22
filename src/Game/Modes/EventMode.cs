/*
 * Runs the stages of an event, from entry with tickets to the reward. Limits, charges and the
 * ticket price stand in each stage's own row, and the day's counts are kept per stage. The event's
 * number travels with the flight: it goes out in the start request, is taken over from the reply,
 * and is named again in the report. RecieveStageEnd then brings stage progress, event points,
 * missions and rewards up to date before the hub finishes.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The stages of the running event. They are entered with its tickets.</summary>
public sealed class EventMode
    : ServedMode<EVENT_STAGE_DATA, C2S_EventStageStart, S2C_EventStageStart, C2S_EventStageEnd, S2C_EventStageEnd>
{
    public override PLAYMODE Id => PLAYMODE.EVENT_STAGE;
    public override bool CanRepeat => true;
    public override string TitleOfDefeat => Data.PLAY_TITLE;
    public override string LoadList => "eventstageload";
    public override STRING_DATA_LIST Texts => Data.strEventStage;
    public override WindowsName Home => WindowsName.Lobby_EventStage;
    protected override OrderedDictionary<int, EVENT_STAGE_DATA> Table => Data.dataEventStage.dic;

    /// <summary>If each era has squads of its own, event stages are flown with those of the league.</summary>
    public override string SquadKey(SideType side, int era) =>
        HasEras ? Of(PLAYMODE.CHALLENGE).SquadKey(side, era) : base.SquadKey(side, era);

    /// <summary>
    /// Reads the group data that Data currently offers for the event. Without it, or before the
    /// stage has an entry there, the result is null.
    /// </summary>
    protected override P_StageBase? FindProgress(EVENT_STAGE_DATA stage) =>
        Data.GetEventStageGroupData()?.StageList.GetValueOrDefault($"{stage.Id}");

    /// <summary>
    /// A group whose SideType is 0 has no home of its own and is treated like a missing row: the
    /// result is null.
    /// </summary>
    protected override (SideType Side, int Era)? FindHome(EVENT_STAGE_DATA stage) =>
        Data.dataEventStageGroup.dic.GetValueOrDefault(stage.EventStageGroupID) is { SideType: not 0 } group
            ? (group.SideType, group.EraType)
            : null;

    protected override StageEntryFacts FindEntry(EVENT_STAGE_DATA stage)
    {
        // The stage's own number is the key for plays and charges, so using up one stage leaves
        // the entries of the others.
        string id = $"{stage.Id}";
        var today = Hub.userData.DailyData;
        var tickets = Data.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.EventTicket);
        // Price and FullPrice are equal, as tickets have no reduced price here. Holding exactly
        // the needed number is enough: 5 tickets pay for a price of 5. If the charge row for
        // tickets is missing, the comparison with null is false and no more can be bought.
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockEventStage(stage.Id),
            IsKnown = today.GetEventStagePlayCount(id) > 0,
            EnterCount = stage.EnterCount,
            Played = today.GetEventStagePlayCount(id),
            Charge = StageEntryFacts.ChargeOf(stage.ChargeID),
            Charged = today.GetEventStageChargeCount(id),
            Coin = RewardType.EventTicket,
            Price = stage.NeedEventTicket,
            FullPrice = stage.NeedEventTicket,
            HasFuel = Hub.CurrentEventTicket >= stage.NeedEventTicket,
            CanBuyFuel = today.EventTicketCharge < tickets?.ChargeLimitCount,
        };
    }

    protected override C2S_EventStageStart CreateStartRequest(Flight flight) =>
        new()
        {
            EventID = flight.EventId,
            RecordID = $"{flight.Stage!.Id}",
            ShipList = NetworkManager.SetStageStartShipList(flight),
        };

    protected override void RecieveStageStart(S2C_EventStageStart reply, Flight flight)
    {
        // The event's number is taken from the reply, not kept from the request, so the flight
        // belongs to the event that the server has opened.
        if (FindOpenedStage(reply.RecordID) is { } stage)
            Enter(flight with { Stage = stage, EventId = reply.EventID });
    }

    protected override void FillReport(C2S_EventStageEnd report, bool isClear)
    {
        report.EventID = Data.EVENT_STAGE_ID;
        report.Clear = isClear;
    }

    protected override void RecieveStageEnd(S2C_EventStageEnd reply)
    {
        int id = Utility.ToId(reply.StageData?.RecordID);
        // A stage that isn't in the table skips progress, points and missions, but the reward and
        // the finish below still run.
        if (Table.ContainsKey(id))
        {
            if (Data.dicEventStageGroupData.TryGetValue(reply.EventID, out var group))
            {
                // The stage's progress is replaced, while points are added to the total: 100 with
                // a reply of 30 and a bonus of 5 becomes 135. Applying the same reply twice would
                // therefore count its points twice.
                group.StageList[$"{id}"] = reply.StageData!;
                group.EventPoint += reply.AddEventPoint + reply.AddBonusEventPoint;
            }
            // Runs for defeats as well; just the mark for a cleared stage below depends on the
            // outcome.
            NetworkManager.MarkMissions(Hub.newEventStageMission, id, reply);
            if (reply.Clear != 0)
                Data.SetClearEventStage(id);
        }
        Hub.SetRewardData(reply.Pay, valueRefresh: true);
        Hub.Finish(reply);
    }
}
