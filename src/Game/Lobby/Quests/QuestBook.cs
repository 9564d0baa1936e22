namespace Vimra.Game;

/// <summary>The account's quests and achievements: their order, and what can be collected.</summary>
public static class QuestBook
{
    /// <summary>
    /// All quests of a type, in this order: those that can be collected, those under way, and those collected. The earlier steps
    /// of a chain are included as collected.
    /// </summary>
    /// <param name="isForMembers">Whether to show the extra rewards of members.</param>
    public static List<UIQuestData> List(QuestType type, bool isForMembers = false)
    {
        var quests = PLAY_DATA.ins.dataQuest;
        var list = new List<UIQuestData>();
        // The step that the player has reached in each chain. The account no longer has the steps before it.
        var reached = new Dictionary<int, QUEST_DATA>();
        foreach (var (quest, row) in Held(type))
        {
            list.Add(UIQuestData.Of(row, quest.Count, quest.Rewarded, isForMembers));
            if (
                row.GroupId != 0
                && (!reached.TryGetValue(row.GroupId, out var kept) || row.GroupDepth < kept.GroupDepth)
            )
                reached[row.GroupId] = row;
        }
        // The depth of a step is the number of steps before it.
        foreach (var step in reached.Values)
        foreach (int id in quests.listSub[step.QuestType][step.GroupId].Take(step.GroupDepth))
            list.Add(UIQuestData.Of(quests.dic[id], quests.dic[id].QuestCount, isRewarded: true, isForMembers));
        return
        [
            .. list.OrderBy(static it => it.Rank)
                .ThenBy(static it => it.Count == 0)
                .ThenBy(static it => Utility.ToId(it.RecordID)),
        ];
    }

    /// <summary>Whether anything can be collected among the quests of a type.</summary>
    public static bool HasNews(QuestType type)
    {
        if (type == QuestType.Daily ? IsDailyReady : IsLevelReady)
            return true;
        foreach (var (quest, row) in Held(type))
            if (!quest.Rewarded && quest.Count >= row.QuestCount)
                return true;
        return false;
    }

    /// <summary>Whether today's points are enough for their gift, and it hasn't been taken.</summary>
    public static bool IsDailyReady => !All.DailyQuestRewarded && All.DailyQuestPoint >= DailyNeed;

    /// <summary>Whether the gift of a reached achievement level can be taken.</summary>
    public static bool IsLevelReady => All.AcheivementRewardedList.Count < All.AcheivementLevel;

    /// <summary>The levels whose gifts can be taken.</summary>
    public static List<int> ReadyLevels =>
        [
            .. PLAY_DATA
                .ins.lvQuest.listLvQuest.Select(static it => it.Level)
                .Where(static it => it <= All.AcheivementLevel && !All.AcheivementRewardedList.Contains(it)),
        ];

    /// <summary>The points that a day needs for its gift.</summary>
    public static int DailyNeed => NeedOf(LV_QUEST_DATA_LIST.DailyRow);

    /// <summary>The points from a level to the next; 0 for the last one.</summary>
    public static int NeedOf(int level)
    {
        var levels = PLAY_DATA.ins.lvQuest.dic;
        return levels.ContainsKey(level + 1) ? levels.GetValueOrDefault(level)?.NeedExp ?? 0 : 0;
    }

    /// <summary>Whether the reward is a random box, which is collected by itself and never together with others.</summary>
    public static bool IsTakenAlone(UIQuestData quest) =>
        Array.Exists(
            quest.Rewards,
            static it =>
                it.Type != RewardType.Ship
                && PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(it.RecordID), out var item)
                && ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType)
        );

    /// <summary>The membership that adds rewards to achievements; null if it isn't offered.</summary>
    public static SHOP_DATA? Membership =>
        PLAY_DATA.ins.dataShop.dic.GetValueOrDefault(PLAY_DATA.ins.eventShortcutList.GetMemeberShipQuestRewardShopID());

    static P_QuestGroupData All => NetworkManager.ins.userData.QuestGroupData;

    /// <summary>The account's quests of a type with their rows, except those that the tables don't have.</summary>
    static IEnumerable<(P_QuestData, QUEST_DATA)> Held(QuestType type)
    {
        foreach (var quest in All.QuestList.Values)
            if (
                PLAY_DATA.ins.dataQuest.dic.TryGetValue(Utility.ToId(quest.RecordID), out var row)
                && row.QuestType == (int)type
            )
                yield return (quest, row);
    }
}
