using Vimra.Game;

namespace Vimra.Server;

/// <summary>The guild's quests: whatever a member does counts for all of them.</summary>
static class GuildQuestAnswers
{
    public static S2C_GuildQuestList Answer(C2S_GuildQuestList request, Visit visit)
    {
        var (guild, _) = visit.MyGuild();
        return new S2C_GuildQuestList { QuestList = Quests(guild, visit) };
    }

    /// <summary>Whoever finishes a quest earns its points for all.</summary>
    public static S2C_GuildQuest Answer(C2S_GuildQuest request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var quests = Quests(guild, visit);
        foreach (string id in request.QuestIds)
        {
            Refusal.Unless(quests.TryGetValue(id, out var quest), Result.SE_NotOpenedQuest);
            var row = Tables.dataGuildQuestData.m_Dic[Utility.ToId(id)];
            Refusal.Unless(!quest!.Rewarded, Result.SE_AlreadyRewardedQuest);
            Refusal.Unless(quest.Count >= row.QuestCount, Result.SE_NotFinishedQuest);
            quest.Rewarded = true;
            guild.Data.GQPoint += row.QuestPoint;
            me.QuestPoints += row.QuestPoint;
            guild.Credit(me, row.GuildExp, row.ContributionExp);
        }
        visit.KeepGuild();
        return new S2C_GuildQuest
        {
            GuildData = guild.Data,
            Contrib = me.Contrib,
            QuestPoint = me.QuestPoints,
            QuestList = quests,
        };
    }

    public static S2C_GuildQuestReward Answer(C2S_GuildQuestReward request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var reply = new S2C_GuildQuestReward { QuestList = Quests(guild, visit), QRewarded = me.Rewarded };
        foreach (int id in request.RewardIds)
        {
            var row = Tables.dataGuildQuestRewardData.m_Dic.GetValueOrDefault(id);
            Refusal.Unless(row is not null && guild.Data.GQPoint >= row.Point, Result.SE_ShortQuestExp);
            Refusal.Unless(me.Rewarded.Add(id), Result.SE_AlreadyRewarded);
            reply.RewardList.AddRange(visit.Give(row!.RewardType1, row.RecordId1, row.Stack1));
            reply.RewardList.AddRange(visit.Give(row.RewardType2, row.RecordId2, row.Stack2));
            reply.RewardList.AddRange(visit.Give(row.RewardType3, row.RecordId3, row.Stack3));
        }
        visit.KeepGuild();
        return reply;
    }

    /// <summary>What members do counts for all of them.</summary>
    public static void Count(Visit visit, QUEST_DATA_LIST.CODE what, int count)
    {
        if (visit.Guild is not { } guild)
            return;
        foreach (var quest in Quests(guild, visit).Values)
            if (Tables.dataGuildQuestData.m_Dic.GetValueOrDefault(Utility.ToId(quest.RecordID))?.QuestCode == $"{what}")
                quest.Count += count;
        visit.KeepGuild();
    }

    /// <summary>Whether a quest has been finished and waits for somebody to tell.</summary>
    internal static bool HasFinishedQuest(Guild guild, Visit visit) =>
        Quests(guild, visit)
            .Values.Any(it =>
                !it.Rewarded
                && Tables.dataGuildQuestData.m_Dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.QuestCount <= it.Count
            );

    static OrderedDictionary<string, P_GuildQuest> Quests(Guild guild, Visit visit)
    {
        if (guild.Data.GQReset <= visit.Now)
        {
            guild.Quests.Clear();
            (guild.Data.GQReset, guild.Data.GQPoint) = (visit.Tomorrow.AddDays(6), 0);
            foreach (var member in guild.Members.Values)
                (member.QuestPoints, member.Rewarded) = (0, []);
        }
        foreach (int id in Tables.dataGuildQuestData.m_Dic.Keys)
            guild.Quests.TryAdd($"{id}", new P_GuildQuest { RecordID = $"{id}" });
        return guild.Quests;
    }
}
