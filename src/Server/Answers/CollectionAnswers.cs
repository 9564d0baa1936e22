/*
 * Checks claims for collection rewards against the player's data, notes them as taken and gives
 * the goods. Missions are claimed by a list of ids and tested by IsFulfilled; ship and card groups
 * count their progress and share Reward. Both ways go through Note, which refuses a second claim
 * and so has to run before Give. Ships count while they are in ShipList, but cards count by
 * BoostCardHistory, even if the player no longer has them.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The collection: rewards for the ships and cards that a player has had.</summary>
static class CollectionAnswers
{
    public static S2C_CollectionMissionReward Answer(C2S_CollectionMissionReward request, RequestContext context)
    {
        // The reply gets this same dictionary before the loop, so the claims noted below show up
        // in it.
        var done = context.Data.CollectionMissionList;
        var reply = new S2C_CollectionMissionReward { CollectionMissionList = done };
        foreach (string id in request.RecordIDList)
        {
            var mission = Tables.dataCollectionMission.dic.GetValueOrDefault(Utility.ToId(id));
            // An unknown id leaves mission null; the comparison is then false, so this line
            // refuses it too.
            Refusal.Unless(mission?.AccountLevel <= context.Data.Level, Result.SE_DataMismatchCollection);
            Refusal.Unless(IsFulfilled(mission, context.Data), Result.SE_DataMismatchCollection);
            // Noting inside the loop also catches an id that stands twice in one request: the
            // second one is refused.
            Note(done, mission.GroupId, mission.GroupDepth);
            reply.RewardedList.AddRange(
                context.Give(mission.RewardType, Utility.ToId(mission.RecordId), mission.Stack)
            );
        }
        return reply;
    }

    public static S2C_CollectionGroupReward Answer(C2S_CollectionGroupReward request, RequestContext context)
    {
        var group = Tables.dataCollectionShipGroup.m_Dic.GetValueOrDefault(request.Group);
        var ships = Tables.dataCollectionShip.m_GroupDic.GetValueOrDefault(request.Group) ?? [];
        // Counts rows of the collection, not ships: two ships with the same GroupID raise the
        // number by one only.
        int owned = ships.Count(it => context.Data.ShipList.Values.Any(ship => ship.GroupID == it.ShipGroupId));
        return new S2C_CollectionGroupReward
        {
            RewardedList = Reward(
                context,
                context.Data.CollectionGroupList,
                group?.Reawrds,
                request.Group,
                request.RewardID,
                owned
            ),
            CollectionGroupList = context.Data.CollectionGroupList,
        };
    }

    public static S2C_BoostCollectionGroupReward Answer(C2S_BoostCollectionGroupReward request, RequestContext context)
    {
        var group = Tables.dataCollectionBoostCardGroup.m_Dic.GetValueOrDefault(request.Group);
        var cards = Tables.dataCollectionBoostCard.m_GroupDic.GetValueOrDefault(request.Group) ?? [];
        // A card counts once, however many grades of it are in the history.
        int known = cards.Count(it => GradesOf(context.Data, it.BoostGroupId).Any());
        return new S2C_BoostCollectionGroupReward
        {
            RewardedList = Reward(
                context,
                context.Data.CollectionBoostGroupList,
                group?.Reawrds,
                request.Group,
                request.RewardID,
                known
            ),
            BoostCollectionGroupList = context.Data.CollectionBoostGroupList,
        };
    }

    /// <summary>Gives the reward of a group's step. Steps count from 1.</summary>
    static List<P_RewardedData> Reward(
        RequestContext context,
        OrderedDictionary<string, int[]> taken,
        COLLECTION_GROUP_REWARD_DATA[]? steps,
        int group,
        int step,
        int count
    )
    {
        // Step 1 is index 0. A step of 0 or one past the end gives null, as does an unknown group,
        // and the pattern below refuses null.
        var row = steps?.ElementAtOrDefault(step - 1);
        Refusal.Unless(
            row is { RewardCondition: > 0 and var wanted } && count >= wanted,
            Result.SE_InvalidCollectionGroupReward
        );
        // Steps needn't be taken in order: with enough ships, step 3 can come before step 1.
        Note(taken, group, step);
        return context.Give(row.RewardType, row.RecordId, row.Stack);
    }

    /// <summary>Stores that a step has been rewarded. Refuses one that was before.</summary>
    static void Note(OrderedDictionary<string, int[]> taken, int group, int step)
    {
        // Groups are keyed by their number as text. If group 7 holds [1, 2], step 3 makes it [1,
        // 2, 3], while step 2 is refused.
        int[] before = taken.GetValueOrDefault($"{group}") ?? [];
        Refusal.Unless(!before.Contains(step), Result.SE_AlreadyRewarded);
        taken[$"{group}"] = [.. before, step];
    }

    /// <summary>
    /// Code, Value and Count are parallel arrays, so the latter two must be at least as long as
    /// Code. All conditions must hold; a mission without any is fulfilled.
    /// </summary>
    static bool IsFulfilled(COL_MISSION_DATA mission, P_UserData data)
    {
        for (int i = 0; i < mission.Code.Length; i++)
        {
            int wanted = mission.Value[i];
            int grade = mission.Count[i];
            // A ship may be above the wanted grade, but a card must have been had at exactly that
            // grade. For grade 3, a ship of grade 4 will do; a card known only at grade 4 won't.
            bool isMet = mission.Code[i] switch
            {
                COL_MISSION_DATA.CODE.ShipGradeUp => data.ShipList.Values.Any(it =>
                    it.GroupID == wanted && Shipyard.RowOf(it).Grade >= grade
                ),
                COL_MISSION_DATA.CODE.BoostCardGrade => GradesOf(data, wanted).Contains(grade),
                // An empty condition.
                _ => true,
            };
            if (!isMet)
                return false;
        }
        return true;
    }

    /// <summary>The grades at which the player has ever had a card.</summary>
    static IEnumerable<int> GradesOf(P_UserData data, int card) =>
        data
            .BoostCardHistory.Select(static it => Tables.dataBoostCard.m_Dic.GetValueOrDefault(Utility.ToId(it)))
            .Where(it => it?.GroupId == card)
            .Select(static it => it!.Grade);
}
