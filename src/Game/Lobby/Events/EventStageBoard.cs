using GiftState = Vimra.Game.UILobbyEventRewardItem.RewardState;

namespace Vimra.Game;

/// <summary>
/// The running event with stages, and the gifts for its points. Each round has ten gifts on four lines. The last round can be
/// repeated.
/// </summary>
public static class EventStageBoard
{
    /// <summary>The running event; null if there is none, or the tables don't have it.</summary>
    public static (P_EventStageGroupData State, EVENT_STAGE_GROUP_DATA Group)? Running =>
        PLAY_DATA.ins.GetEventStageGroupData() is { } state
        && PLAY_DATA.ins.dataEventStageGroup.dic.TryGetValue(Utility.ToId(state.EventStageGroupID), out var group)
            ? (state, group)
            : null;

    /// <summary>Whether the stages of an event can still be flown. The moment of the end still counts.</summary>
    public static bool AllowsFlights(P_EventStageGroupData state) =>
        NetworkManager.ins.GetCurrentTime() <= state.EndDate;

    /// <param name="round">One of <see cref="EVENT_STAGE_GROUP_DATA.RewardGroupIds"/>.</param>
    public static List<EVENT_STAGE_REWARD_DATA> GiftsOf(int round) =>
        [.. PLAY_DATA.ins.dataEventStageReward.dic.Values.Where(it => it.GroupID == round)];

    /// <summary>
    /// Whether a gift has been taken or can be taken now. Rounds follow each other, so those before are complete.
    /// </summary>
    public static GiftState StateOf(
        EVENT_STAGE_REWARD_DATA gift,
        P_EventStageGroupData state,
        EVENT_STAGE_GROUP_DATA group
    )
    {
        int round = Array.IndexOf(group.RewardGroupIds, gift.GroupID);
        int current = Array.IndexOf(group.RewardGroupIds, state.RewardGroup);
        if (round != current)
            return round < current ? GiftState.completed : GiftState.none;
        if (state.RewardedList.Contains($"{gift.Id}"))
            return GiftState.completed;
        return gift.Con_EventPoint <= state.EventPoint ? GiftState.possible : GiftState.none;
    }
}
