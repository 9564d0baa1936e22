namespace Vimra.Game;

// The event whose stages can be played now.
public partial class PLAY_DATA
{
    public bool IsEventStageGroupData() => NetworkManager.ins?.dataEventStageRe is { EventID.Length: > 0 };

    /// <summary>The state of the running event's stages; null if no event is running.</summary>
    public P_EventStageGroupData? GetEventStageGroupData() =>
        IsEventStageGroupData()
            ? dicEventStageGroupData.GetValueOrDefault(NetworkManager.ins.dataEventStageRe!.EventID)
            : null;

    /// <summary>The last reward for the event's points.</summary>
    public EVENT_STAGE_REWARD_DATA? GetEventStageGroupFinalRewardData(int group) => EventRewards(group).LastOrDefault();

    /// <summary>Whether the player has points for a reward that hasn't been taken.</summary>
    public bool IsHaveEventStageReward() => GetEventStageGroupData() is { } group && IsHaveEventStageReward(group);

    public bool IsHaveEventStageReward(P_EventStageGroupData group) =>
        group.RewardedList.Count
        < EventRewards(group.RewardGroup).Count(reward => reward.Con_EventPoint <= group.EventPoint);

    /// <summary>
    /// The end of the time in which rewards can be taken. An event without such a date gives some days after its end.
    /// </summary>
    public static DateTime EndOfRewards(P_StageEventData it) => EndOfRewards(it.EndDate, it.EndRewardDate);

    public static DateTime EndOfRewards(DateTime end, DateTime endOfRewards) =>
        end < endOfRewards ? endOfRewards : end.AddDays(Math.Max(0, ins.dataSystem.GetInt("EventDelayTime", 0)));

    /// <summary>Removes the event when it is over.</summary>
    public void EndEventStage()
    {
        if (!IsEventStageGroupData())
            return;
        dicEventStageGroupData.Remove(NetworkManager.ins.dataEventStageRe!.EventID);
        NetworkManager.ins.dataEventStageRe = null;
        NetworkManager.Screens.Publish(ScreenEvent.EventStages);
    }

    IEnumerable<EVENT_STAGE_REWARD_DATA> EventRewards(int group) =>
        dataEventStageReward.dic.Values.Where(it => it.GroupID == group);
}
