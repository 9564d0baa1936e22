namespace Vimra.Game;

// The stages of the running event, and the rewards for its points.
public sealed partial class NetworkManager
{
    /// <summary>The tickets for event stages that the lobby shows.</summary>
    public int CurrentEventTicket;

    /// <summary>The event whose stages can be played.</summary>
    public P_StageEventData? dataEventStageRe;

    /// <summary>Missions of event stages that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newEventStageMission = [];

    /// <param name="valueLoading">Whether a screen waits for the stages.</param>
    public RequestInfo? SendEventStageGroupData(string eventId, bool valueLoading = false) =>
        Send<S2C_EventStageGroupData>(
            new C2S_EventStageGroupData { EventID = eventId },
            RecieveEventStageGroupData,
            valueLoading
        );

    public RequestInfo? SendEventStageGroupReward(string eventId, List<string> listRewardId) =>
        Send<S2C_EventStageGroupReward>(
            new C2S_EventStageGroupReward { EventID = eventId, RewardRecordIDList = listRewardId },
            RecieveEventStageGroupReward
        );

    /// <summary>Buys further entries of a stage for today.</summary>
    public void SendChargeEventStage(string eventID, string recordID, Action done) =>
        Send<S2C_ChargeEventStage>(
            new C2S_ChargeEventStage { EventID = eventID, RecordID = recordID },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                done();
            }
        );

    /// <param name="shipList">Groups of the ships that earn more points. Only the player's ships among them are sent.</param>
    /// <param name="done">Gets the reply, and the action that tells of a new account level; null without one.</param>
    public void SendEventStageSkip(
        string eventID,
        string recordID,
        int count,
        IEnumerable<int> shipList,
        Action<S2C_EventStageSkip, Action?> done
    ) =>
        Send<S2C_EventStageSkip>(
            new C2S_EventStageSkip
            {
                EventID = eventID,
                RecordID = recordID,
                Count = count,
                ShipList =
                [
                    .. shipList.Select(Utility.GetShipRecordId).Where(static it => it != 0).Select(it => $"{it}"),
                ],
            },
            reply =>
            {
                if (
                    PLAY_DATA.ins.dicEventStageGroupData.TryGetValue(reply.EventID, out var group)
                    && reply.StageData is { } state
                    && group.StageList.ContainsKey(reply.RecordID)
                )
                {
                    group.StageList[reply.RecordID] = state;
                    group.EventPoint += reply.AddEventPoint + reply.AddBonusEventPoint;
                }
                done(reply, TakeSkip(reply));
                Screens.Publish(ScreenEvent.EventStages);
            }
        );

    void RecieveEventStageGroupData(S2C_EventStageGroupData reply)
    {
        if (reply.EventStageGroupData is not { } group)
            return;
        PLAY_DATA.ins.dicEventStageGroupData[group.EventID] = group;
        // The next event has the same stages, and none of them is cleared there.
        PLAY_DATA.ins.clearEventStage.Clear();
        foreach (var (id, stage) in group.StageList ?? [])
            if (stage.Clear)
                PLAY_DATA.ins.SetClearEventStage(Utility.ToId(id));
        CurrentEventTicket = group.EventTicket;
        Screens.Publish(ScreenEvent.EventStages);
    }

    void RecieveEventStageGroupReward(S2C_EventStageGroupReward reply)
    {
        if (reply.StageGroupData is { } group && PLAY_DATA.ins.dicEventStageGroupData.ContainsKey(reply.EventID))
        {
            PLAY_DATA.ins.dicEventStageGroupData[reply.EventID] = group;
            SetRewardData(reply.RewardedList);
            ShowRewardData(reply.RewardedList);
            // The board's own messages come after the rewards.
            Screens.Publish(ScreenEvent.EventStages);
        }
        PLAY_DATA.ins.alram.SetAlarm();
    }

    [Renewal(RenewalType.RenewalStageEvent)]
    void UpdateEventStageData(P_StageEventData value)
    {
        dataEventStageRe = value;
        if (value.EventID.Length > 0)
            SendEventStageGroupData(value.EventID);
        else
            Screens.Publish(ScreenEvent.EventStages);
    }
}
