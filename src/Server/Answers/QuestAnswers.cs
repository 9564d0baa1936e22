/*
 * Keeps the player's quests in QuestGroupData: offers them, counts progress, pays rewards and
 * credits points. Progress arrives in two ways: Count adds up actions as they are reported, and
 * After reads states such as level or ships from the account. Both, like Offer, collect what
 * changed in MovedQuests, which lives for one request and is sent by After, so After has to run
 * once the actions have been counted. Claiming a quest either puts the next one of its chain in
 * its place or marks it as rewarded, and its points open the rewards of the day or of the
 * achievement levels.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Daily quests and achievements. Other answers only tell what the player has done, and this class counts it.</summary>
static class QuestAnswers
{
    /// <summary>
    /// Sends nothing itself: the new quests wait in MovedQuests until After pushes them.
    /// </summary>
    public static void Begin(RequestContext context) => Offer(context);

    /// <summary>
    /// Resets the day's points, the day's reward and the daily quests; achievements keep their
    /// progress.
    /// </summary>
    public static void NewDay(RequestContext context)
    {
        var all = context.Data.QuestGroupData;
        all.DailyQuestPoint = 0;
        all.DailyQuestRewarded = false;
        // A quest whose row is missing from the table compares as null here and is left as it is.
        foreach (var quest in all.QuestList.Values.Where(it => Row(it)?.QuestType == (int)QuestType.Daily))
        {
            quest.Count = 0;
            quest.Rewarded = false;
        }
        // The whole group is sent, not just the quests, because the points and the reward flag
        // have changed too.
        context.Push(RenewalType.RenewalQuestGroup, all);
    }

    /// <summary>
    /// Adds to each open quest with this code, so one action can advance several quests. Rewarded
    /// quests stand still.
    /// </summary>
    public static void Count(RequestContext context, QUEST_DATA_LIST.CODE what, int count)
    {
        foreach (var quest in context.Data.QuestGroupData.QuestList.Values)
            if (!quest.Rewarded && Row(quest)?.QuestCode == what)
            {
                // The sum is made as a long and capped, as an int would overflow to a negative
                // count and the quest would look unfinished.
                quest.Count = (int)Math.Min((long)quest.Count + count, int.MaxValue);
                // The set holds a quest once, however often it is counted in a request.
                context.MovedQuests.Add(quest);
            }
    }

    /// <summary>Updates the quests that ask for a state: levels, ships, stars.</summary>
    public static void After(RequestContext context)
    {
        // Offers come first, so that a new quest about a state gets its real count below and is
        // sent with it, not with 0.
        Offer(context);
        // The count is replaced, not added to, so it follows the state in both directions: with 5
        // ships it is 5, whatever it was before. Quests that count actions give null and are
        // skipped, and an unchanged count isn't sent.
        foreach (var quest in context.Data.QuestGroupData.QuestList.Values)
            if (!quest.Rewarded && Row(quest) is { } row && Reached(row, context.Data) is { } now && now != quest.Count)
            {
                quest.Count = now;
                context.MovedQuests.Add(quest);
            }
        if (context.MovedQuests.Count > 0)
            context.Push(RenewalType.RenewalQuestList, context.MovedQuests);
    }

    /// <summary>
    /// Pays several quests in one reply. An id that appears twice is refused the second time: its
    /// quest is by then either gone from the list or marked as rewarded.
    /// </summary>
    public static S2C_QuestReward Answer(C2S_QuestReward request, RequestContext context)
    {
        var all = context.Data.QuestGroupData;
        var reply = new S2C_QuestReward();
        foreach (string id in request.RecordIDList)
        {
            Refusal.Unless(all.QuestList.TryGetValue(id, out var quest), Result.SE_NotOpenedQuest);
            var row = Row(quest) ?? throw new Refusal(Result.SE_DataMismatchQuest);
            Refusal.Unless(!quest.Rewarded, Result.SE_AlreadyRewardedQuest);
            Refusal.Unless(quest.Count >= row.QuestCount, Result.SE_NotFinishedQuest);
            foreach (var reward in row.m_Rewards)
                reply.RewardedList.AddRange(context.Give(reward.RewardType, reward.RecordId, reward.Stack));
            if (context.IsMember)
                reply.MemberShipRewardedList.AddRange(context.Give(row.MS_RewardType, row.MS_RecordId, row.MS_Stack));
            GivePoints(all, row);
            // The next quest takes over the count: if 12 wins were counted for a quest of 10, one
            // that asks for 20 starts at 12. It also keeps the chain present in the list, without
            // which Offer would add the first quest again.
            if (NextOf(row) is { } next)
            {
                all.QuestList.Remove(id);
                reply.RemoveQuestList.Add(id);
                reply.QuestList.Add(all.QuestList[$"{next.Id}"] = Make(next, quest.Count));
            }
            else
            {
                // A quest without a successor stays in the list for the same reason: Offer adds a
                // quest whose id is missing.
                quest.Rewarded = true;
                reply.QuestList.Add(quest);
            }
        }
        reply.RewardedList = RequestContext.AddUp(reply.RewardedList);
        reply.MemberShipRewardedList = RequestContext.AddUp(reply.MemberShipRewardedList);
        reply.DailyQuestPoint = all.DailyQuestPoint;
        reply.AcheivementLevel = all.AcheivementLevel;
        reply.AcheivementExp = all.AcheivementExp;
        return reply;
    }

    /// <summary>
    /// Pays either the single reward of the day or the listed achievement levels. A missing list
    /// counts as empty.
    /// </summary>
    public static S2C_QuestLevelReward Answer(C2S_QuestLevelReward request, RequestContext context)
    {
        var all = context.Data.QuestGroupData;
        var reply = new S2C_QuestLevelReward();
        if (request.Type == QuestType.Daily)
        {
            Refusal.Unless(!all.DailyQuestRewarded, Result.SE_AlreadyRewarded);
            int row = LV_QUEST_DATA_LIST.DailyRow;
            // If the table has no such row, the comparison with null is false and the reward is
            // refused.
            Reward(row, all.DailyQuestPoint >= Tables.lvQuest.dic.GetValueOrDefault(row)?.NeedExp);
            all.DailyQuestRewarded = true;
        }
        else
            foreach (int level in request.AcheivementLevelList ?? [])
            {
                // Add returns false for a level already in the set, which also catches one listed
                // twice in the same request.
                Refusal.Unless(all.AcheivementRewardedList.Add(level), Result.SE_AlreadyRewarded);
                Reward(level, level > 0 && level <= all.AcheivementLevel);
            }
        reply.RewardedList = RequestContext.AddUp(reply.RewardedList);
        reply.MemberShipRewardedList = RequestContext.AddUp(reply.MemberShipRewardedList);
        reply.DailyQuestPoint = all.DailyQuestPoint;
        reply.DailyQuestRewarded = all.DailyQuestRewarded;
        reply.AcheivementLevel = all.AcheivementLevel;
        reply.AcheivementExp = all.AcheivementExp;
        reply.AcheivementRewardedList = all.AcheivementRewardedList;
        return reply;

        // Shared by both kinds of reward: the caller decides whether the goal is reached, and the
        // row gives the goods, with extra ones for members.
        void Reward(int level, bool isReached)
        {
            Refusal.Unless(isReached, Result.SE_ShortQuestExp);
            var row = Tables.lvQuest.dic.GetValueOrDefault(level) ?? throw new Refusal(Result.SE_DataMismatchQuest);
            reply.RewardedList.AddRange(context.Give(row.RewardType, row.RecordId, row.Stack));
            if (context.IsMember)
                reply.MemberShipRewardedList.AddRange(context.Give(row.MS_RewardType, row.MS_RecordId, row.MS_Stack));
        }
    }

    /// <summary>
    /// Null when the table has no quest with this id; callers then skip the quest or refuse the
    /// request.
    /// </summary>
    static QUEST_DATA? Row(P_QuestData quest) => Tables.dataQuest.dic.GetValueOrDefault(Utility.ToId(quest.RecordID));

    /// <summary>Adds the quests that the player's level has opened. Of a chain, only the first one is added.</summary>
    static void Offer(RequestContext context)
    {
        var all = context.Data.QuestGroupData.QuestList;
        // Quests outside of chains have GroupId 0 and are added on their own. A chain is entered
        // at depth 0, and only while none of its quests is held; the later ones come through
        // NextOf when a reward is claimed.
        foreach (var row in Tables.dataQuest.dic.Values)
            if (
                row.AccountLevel <= context.Data.Level
                && !all.ContainsKey($"{row.Id}")
                && (row.GroupId == 0 || row.GroupDepth == 0 && !all.Values.Any(it => IsOfChain(it, row)))
            )
                context.MovedQuests.Add(all[$"{row.Id}"] = Make(row, 0));
    }

    /// <summary>
    /// The type is compared as well, so a daily chain and an achievement chain with the same group
    /// number stay apart.
    /// </summary>
    static bool IsOfChain(P_QuestData quest, QUEST_DATA row) =>
        quest.GroupID == row.GroupId && Row(quest)?.QuestType == row.QuestType;

    /// <summary>The quest that follows in a chain; null for the last one, and for quests outside of chains.</summary>
    static QUEST_DATA? NextOf(QUEST_DATA row) =>
        row.GroupId == 0
            ? null
            : Tables.dataQuest.dic.Values.FirstOrDefault(it =>
                it.QuestType == row.QuestType && it.GroupId == row.GroupId && it.GroupDepth == row.GroupDepth + 1
            );

    static P_QuestData Make(QUEST_DATA row, int count) =>
        new()
        {
            RecordID = $"{row.Id}",
            GroupID = row.GroupId,
            Count = count,
        };

    /// <summary>Credits the points of a quest: to the day's, or to the level of the achievements.</summary>
    static void GivePoints(P_QuestGroupData all, QUEST_DATA row)
    {
        if (row.QuestType == (int)QuestType.Daily)
        {
            all.DailyQuestPoint += row.QuestExp;
            return;
        }
        all.AcheivementExp += row.QuestExp;
        // One quest can raise several levels, and the rest carries over. If levels 3 and 4 need
        // 100 points each, 250 points at level 3 lead to level 5 with 50 left, provided the table
        // has a level 5. At the last level the points just pile up.
        while (
            Tables.lvQuest.dic.ContainsKey(all.AcheivementLevel + 1)
            && Tables.lvQuest.dic[all.AcheivementLevel].NeedExp is var need
            && all.AcheivementExp >= need
        )
        {
            all.AcheivementExp -= need;
            all.AcheivementLevel++;
        }
    }

    /// <summary>The count of a quest that asks for a state; null for quests that count actions.</summary>
    static int? Reached(QUEST_DATA row, P_UserData data) =>
        row.QuestCode switch
        {
            QUEST_DATA_LIST.CODE.AccountLevelUp => data.Level,
            QUEST_DATA_LIST.CODE.ShipGetCount => data.ShipList.Count,
            QUEST_DATA_LIST.CODE.StageStarCheck => data.StageGroupStateList.GetValueOrDefault(
                row.QuestCodeValue.FirstOrDefault("")
            )?.TotalStar
                ?? 0,
            QUEST_DATA_LIST.CODE.ChallengeLeagueUP => Math.Max(
                data.ChallengeData.LightSeason.LeagueType,
                data.ChallengeData.DarkSeason.LeagueType
            ),
            _ when row.QuestType == (int)QuestType.Daily && Shipyard.IsBeyond(row.QuestCode, data) => row.QuestCount,
            _ => null,
        };
}

sealed partial class RequestContext
{
    /// <summary>Quests that have changed in this request.</summary>
    public HashSet<P_QuestData> MovedQuests { get; } = [];
}
