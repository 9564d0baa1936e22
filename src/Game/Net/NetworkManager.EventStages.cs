namespace Vimra.Game;

/// <summary>The stages of the running event, and the rewards for its points.</summary>
public sealed partial class NetworkManager
{
    /// <param name="done">Runs when the stages are there, for a screen that waits for them.</param>
    public void SendEventStageGroupData(string eventId, Action? done = null) =>
        Send(
            new C2S_EventStageGroupData { EventID = eventId },
            (S2C_EventStageGroupData reply) =>
            {
                RecieveEventStageGroupData(reply);
                done?.Invoke();
            },
            valueLoading: done is not null
        );

    public void SendEventStageGroupReward(string eventId, List<string> listRewardId) =>
        Send<S2C_EventStageGroupReward>(
            new C2S_EventStageGroupReward { EventID = eventId, RewardRecordIDList = listRewardId },
            RecieveEventStageGroupReward
        );

    void RecieveEventStageGroupData(S2C_EventStageGroupData reply)
    {
        if (reply.EventStageGroupData is not { } group)
            return;
        PLAY_DATA.ins.dicEventStageGroupData[group.EventID] = group;
        foreach (var (id, stage) in group.StageList ?? [])
            if (stage.Clear)
                PLAY_DATA.ins.SetClearEventStage(Utility.ToId(id));
        CurrentEventTicket = group.EventTicket;
        Screens.Tell(ScreenCall.EventStages);
    }

    void RecieveEventStageGroupReward(S2C_EventStageGroupReward reply)
    {
        if (reply.StageGroupData is { } group && PLAY_DATA.ins.dicEventStageGroupData.ContainsKey(reply.EventID))
        {
            PLAY_DATA.ins.dicEventStageGroupData[reply.EventID] = group;
            SetRewardData(reply.RewardedList);
            ShowRewardData(reply.RewardedList);
            Screens.Tell(ScreenCall.EventStages);
        }
        PLAY_DATA.ins.alram.SetAlarm();
    }
}
