using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The gifts for the points of an event with stages. Each round has ten gifts on four lines. The last round can be repeated.
/// </summary>
public static class EventStageBoard
{
    /// <summary>The running event; null if there is none, or the tables don't have it.</summary>
    public static (P_EventStageGroupData State, EVENT_STAGE_GROUP_DATA Group)? Now() =>
        PLAY_DATA.ins.GetEventStageGroupData() is { } state
        && PLAY_DATA.ins.dataEventStageGroup.dic.TryGetValue(Utility.ToId(state.EventStageGroupID), out var group)
            ? (state, group)
            : null;

    public static List<EVENT_STAGE_REWARD_DATA> GiftsOf(int round) =>
        [.. PLAY_DATA.ins.dataEventStageReward.dic.Values.Where(it => it.GroupID == round)];

    public static UILobbyEventRewardItem.RewardState StateOf(P_EventStageGroupData state, EVENT_STAGE_REWARD_DATA gift)
    {
        int[] rounds = Now()?.Group.RewardGroupIds ?? [];
        int ahead = Array.IndexOf(rounds, gift.GroupID) - Array.IndexOf(rounds, state.RewardGroup);
        return ahead < 0 || ahead == 0 && state.RewardedList.Contains($"{gift.Id}")
                ? UILobbyEventRewardItem.RewardState.completed
            : ahead == 0 && gift.Con_EventPoint <= state.EventPoint ? UILobbyEventRewardItem.RewardState.possible
            : UILobbyEventRewardItem.RewardState.none;
    }
}
