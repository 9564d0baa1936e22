using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The data of a row: a quest, an achievement, a quest of the guild or a mission of an event.</summary>
public sealed class UIQuestData
{
    public required string RecordID;
    public required string Name;
    public required string Comment;

    /// <summary>How often the player has done the task.</summary>
    public required int Count;

    /// <summary>How often the task must be done.</summary>
    public required int QuestCount;

    /// <summary>Whether the reward has been collected.</summary>
    public required bool Rewarded;

    /// <summary>The shortcut to the screen where the task can be done; 0 for none.</summary>
    public required int RaderId;

    /// <summary>The points that the task brings, such as those of the day.</summary>
    public required int Exp;

    /// <summary>The key of the text for the points.</summary>
    public string ExpText = "SM_Event_PlusPoints";

    // Kept, because rows ask for these texts again and again while the player scrolls.
    public string Points => field ??= Utility.Fill(Text.Strings(ExpText), Exp);
    public string Done => field ??= $"{Count:#,0}";
    public string Target => field ??= $"/{QuestCount:#,0}";

    /// <summary>The rewards, at most two.</summary>
    public required P_RewardData[] Rewards;

    /// <summary>Whether the last reward is only for members.</summary>
    public bool IsForMembers;

    /// <summary>Whether the task belongs to an event that is over, so that it can't be done any more.</summary>
    public bool IsOver;

    public UILobbyQuestItem.QuestState State =>
        Rewarded ? UILobbyQuestItem.QuestState.Complete
        : Count < QuestCount ? UILobbyQuestItem.QuestState.InProgress
        : UILobbyQuestItem.QuestState.RewardAble;

    /// <summary>The order in a list: what can be collected comes first, and what has been collected last.</summary>
    public int Rank =>
        State switch
        {
            UILobbyQuestItem.QuestState.RewardAble => 0,
            UILobbyQuestItem.QuestState.InProgress => 1,
            _ => 2,
        };

    /// <summary>The row of a quest or an achievement.</summary>
    /// <param name="isForMembers">Whether to add the extra reward of members.</param>
    public static UIQuestData Of(QUEST_DATA row, int count, bool isRewarded, bool isForMembers)
    {
        bool isAchievement = row.QuestType == (int)QuestType.Achievement;
        var rewards = row.m_Rewards.Take(isAchievement ? 1 : 2).Select(RewardOf).ToList();
        isForMembers &= isAchievement && row.MS_RewardType != RewardType.None;
        if (isForMembers)
            rewards.Add(P_RewardData.Of(row.MS_RewardType, row.MS_RecordId, row.MS_Stack));
        return new()
        {
            RecordID = $"{row.Id}",
            Name = Utility.GetString(row.StringId, PLAY_DATA.ins.strQuest, isName: true),
            Comment = Utility.Fill(Utility.GetString(row.StringId, PLAY_DATA.ins.strQuest), $"{row.QuestCount:#,0}"),
            Count = Math.Min(count, row.QuestCount),
            QuestCount = row.QuestCount,
            Rewarded = isRewarded,
            RaderId = row.RaderId,
            Exp = row.QuestExp,
            ExpText = isAchievement ? "SM_Quest_PlusExp" : "SM_Event_PlusPoints",
            Rewards = [.. rewards],
            IsForMembers = isForMembers,
        };
    }

    /// <summary>The row of a quest of the guild; null if the tables don't have it.</summary>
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
                Count = Math.Min(value.Count, row.QuestCount),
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

    /// <summary>The row of a mission of an event; null if the tables don't have it.</summary>
    public static UIQuestData? Of(P_MissionData value) =>
        PLAY_DATA.ins.dataEventMission.dic.TryGetValue(Utility.ToId(value.RecordID), out var row)
            ? new()
            {
                RecordID = value.RecordID,
                Name = Utility.GetString(row.StringId, PLAY_DATA.ins.strEventMission, isName: true),
                Comment = Utility.Fill(
                    Utility.GetString(row.StringId, PLAY_DATA.ins.strEventMission),
                    $"{row.MissionCodeCount:#,0}"
                ),
                Count = value.Count,
                QuestCount = row.MissionCodeCount,
                Rewarded = value.Rewarded,
                RaderId = row.RaderId,
                Exp = row.MissionExp,
                Rewards = [.. row.m_Rewards.Take(2).Select(RewardOf)],
            }
            : null;

    static P_RewardData RewardOf(QUEST_REWARD_DATA it) => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack);
}
