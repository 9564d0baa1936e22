/*
 * Hands out the presents of events that always run, with the account's AlwaysEventHistory as the
 * record of those taken; Waiting applies the same conditions as the answer, so what it lists can
 * be claimed.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The presents of events that always run: each player gets them once.</summary>
static class PresentAnswers
{
    public static S2C_AlwaysEventReward Answer(C2S_AlwaysEventReward request, RequestContext context)
    {
        // Both rows are needed: the event names its reward, and the reward holds the condition and
        // the goods.
        if (
            !Tables.dataEvent.dicAlways.TryGetValue(Utility.ToId(request.EventRecordID), out var row)
            || !Tables.dataEventReward.dic.TryGetValue(row.RewardID, out var reward)
        )
            throw new Refusal(Result.SE_NotFoundResEvent);
        Refusal.Unless(
            Tables.IsContentOpen(reward.Condition, reward.ConditionValue, context.Data),
            Result.SE_ShortLevel
        );
        var taken = context.Account.Extra.AlwaysEventHistory;
        // Add returns false for an id already present, so this one step both checks and records.
        // It comes after the condition, so a refusal for level doesn't use up the present.
        Refusal.Unless(taken.Add($"{row.Id}"), Result.SE_AlreadyRewarded);
        return new S2C_AlwaysEventReward
        {
            RewardedList = context.Give(reward.RewardType, reward.Value, reward.Stack),
            AlwaysEventHistory = taken,
        };
    }

    /// <summary>The events whose presents the player can take, and hasn't yet.</summary>
    public static IEnumerable<EVENT_DATA> Waiting(RequestContext context) =>
        Tables.dataEvent.dicAlways.Values.Where(it =>
            !context.Account.Extra.AlwaysEventHistory.Contains($"{it.Id}")
            && Tables.dataEventReward.dic.TryGetValue(it.RewardID, out var reward)
            && Tables.IsContentOpen(reward.Condition, reward.ConditionValue, context.Data)
        );
}
