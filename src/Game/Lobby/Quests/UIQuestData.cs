using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Something to do, as its row shows it: a quest, an achievement, a quest of the guild or a mission of an event.</summary>
public sealed class UIQuestData
{
    public required string RecordID;
    public required string Name;
    public required string Comment;

    /// <summary>How often it has been done, and how often it takes.</summary>
    public required int Count;
    public required int QuestCount;

    /// <summary>It has been collected.</summary>
    public required bool Rewarded;

    /// <summary>Where it is done; 0 for nowhere in particular.</summary>
    public required int RaderId;

    /// <summary>What it counts for, such as points of the day.</summary>
    public required int Exp;
    public string ExpText = "SM_Event_PlusPoints";

    // Rows show them again and again while the player scrolls.
    public string Points => field ??= Utility.Fill(Text.Strings(ExpText), Exp);
    public string Done => field ??= $"{Math.Min(Count, QuestCount):#,0}";
    public string Target => field ??= $"/{QuestCount:#,0}";

    /// <summary>Two at most.</summary>
    public required P_RewardData[] Rewards;

    /// <summary>The last reward is for members.</summary>
    public bool IsForMembers;

    public UILobbyQuestItem.QuestState State =>
        Rewarded ? UILobbyQuestItem.QuestState.Complete
        : Count < QuestCount ? UILobbyQuestItem.QuestState.InProgress
        : UILobbyQuestItem.QuestState.RewardAble;

    /// <param name="isForMembers">Members get something on top, or would.</param>
    public static UIQuestData Of(QUEST_DATA row, int count, bool isRewarded, bool isForMembers)
    {
        bool isAchievement = row.QuestType == (int)QuestType.Achievement;
        var rewards = row.m_Rewards.Take(isAchievement ? 1 : 2).Select(Thing).ToList();
        isForMembers &= isAchievement && row.MS_RewardType != RewardType.None;
        if (isForMembers)
            rewards.Add(P_RewardData.Of(row.MS_RewardType, row.MS_RecordId, row.MS_Stack));
        return new()
        {
            RecordID = $"{row.Id}",
            Name = Utility.GetString(row.StringId, PLAY_DATA.ins.strQuest, isName: true),
            Comment = Utility.Fill(Utility.GetString(row.StringId, PLAY_DATA.ins.strQuest), $"{row.QuestCount:#,0}"),
            Count = count,
            QuestCount = row.QuestCount,
            Rewarded = isRewarded,
            RaderId = row.RaderId,
            Exp = row.QuestExp,
            ExpText = isAchievement ? "SM_Quest_PlusExp" : "SM_Event_PlusPoints",
            Rewards = [.. rewards],
            IsForMembers = isForMembers,
        };
    }

    /// <returns>Nothing for a quest that the tables don't have.</returns>
    public static UIQuestData? Of(P_GuildQuest value) =>
        PLAY_DATA.ins.dataGuildQuestData.m_Dic.TryGetValue(Utility.ToId(value.RecordID), out var row)
            ? new()
            {
                RecordID = value.RecordID,
                Name = Utility.GetString(row.StringId, PLAY_DATA.ins.strGuildQuest, isName: true),
                Comment = Utility.Fill(
                    Utility.GetString(row.StringId, PLAY_DATA.ins.strGuildQuest),
                    $"{row.QuestCount:#,0}"
                ),
                Count = value.Count,
                QuestCount = row.QuestCount,
                Rewarded = value.Rewarded,
                RaderId = row.RaderId,
                Exp = row.QuestPoint,
                Rewards =
                [
                    P_RewardData.Of(RewardType.GuildExp, 0, row.GuildExp),
                    P_RewardData.Of(RewardType.GuildContributionPoint, 0, row.ContributionExp),
                ],
            }
            : null;

    /// <returns>Nothing for a mission that the tables don't have.</returns>
    public static UIQuestData? Of(P_MissionData value) =>
        PLAY_DATA.ins.dataEventMission.dic.TryGetValue(Utility.ToId(value.RecordID), out var row)
            ? new()
            {
                RecordID = value.RecordID,
                Name = Utility.GetString(row.StringId, PLAY_DATA.ins.strEventMission, isName: true),
                Comment = Utility.Fill(
                    Utility.GetString(row.StringId, PLAY_DATA.ins.strEventMission),
                    row.MissionCodeCount
                ),
                Count = value.Count,
                QuestCount = row.MissionCodeCount,
                Rewarded = value.Rewarded,
                RaderId = row.RaderId,
                Exp = row.MissionExp,
                Rewards = [.. row.m_Rewards.Take(2).Select(Thing)],
            }
            : null;

    static P_RewardData Thing(QUEST_REWARD_DATA it) => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack);
}
