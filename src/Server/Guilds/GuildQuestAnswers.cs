using Vimra.Game;

namespace Vimra.Server;

/// <summary>The guild's quests. Each member does them alone, and the points of all count for the guild.</summary>
static class GuildQuestAnswers
{
    public static S2C_GuildQuestList Answer(C2S_GuildQuestList request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        return new S2C_GuildQuestList { QuestList = QuestsOf(guild, me, context) };
    }

    public static S2C_GuildQuest Answer(C2S_GuildQuest request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        var quests = QuestsOf(guild, me, context);
        foreach (string id in request.QuestIds)
        {
            Refusal.Unless(quests.TryGetValue(id, out var quest), Result.SE_NotOpenedQuest);
            var row = Tables.dataGuildQuestData.m_Dic[Utility.ToId(id)];
            Refusal.Unless(!quest.Rewarded, Result.SE_AlreadyRewardedQuest);
            Refusal.Unless(quest.Count >= row.QuestCount, Result.SE_NotFinishedQuest);
            Finish(guild, me, row);
        }
        context.KeepGuild(guild);
        return new S2C_GuildQuest
        {
            GuildData = guild.Data,
            Contrib = me.Contrib,
            QuestPoint = me.QuestPoints,
            QuestList = quests,
        };
    }

    public static S2C_GuildQuestReward Answer(C2S_GuildQuestReward request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        var reply = new S2C_GuildQuestReward { QuestList = QuestsOf(guild, me, context), QRewarded = me.Rewarded };
        foreach (int id in request.RewardIds)
        {
            var row = Tables.dataGuildQuestRewardData.m_Dic.GetValueOrDefault(id);
            Refusal.Unless(row is not null && guild.Data.GQPoint >= row.Point, Result.SE_ShortQuestExp);
            Refusal.Unless(me.Rewarded.Add(id), Result.SE_AlreadyRewarded);
            reply.RewardList.AddRange(context.GiveWhole(row.RewardType1, row.RecordId1, row.Stack1));
            reply.RewardList.AddRange(context.GiveWhole(row.RewardType2, row.RecordId2, row.Stack2));
            reply.RewardList.AddRange(context.GiveWhole(row.RewardType3, row.RecordId3, row.Stack3));
        }
        context.KeepGuild(guild);
        return reply;
    }

    /// <summary>Counts an action of the player for the member's quests.</summary>
    public static void Count(RequestContext context, QUEST_DATA_LIST.CODE what, int count)
    {
        if (context.Guild is not { } guild)
            return;
        bool isMoved = false;
        foreach (var quest in QuestsOf(guild, guild.Members[context.Data._id], context).Values)
            if (Tables.dataGuildQuestData.m_Dic.GetValueOrDefault(Utility.ToId(quest.RecordID))?.QuestCode == $"{what}")
            {
                quest.Count += count;
                isMoved = true;
            }
        if (isMoved)
            context.KeepGuild(guild);
    }

    /// <summary>Finishes a member's quest, and credits its points to the guild and the member.</summary>
    internal static void Finish(Guild guild, GuildMember me, GUILD_QUEST_DATA row)
    {
        me.Quests[$"{row.Id}"].Rewarded = true;
        guild.Data.GQPoint += row.QuestPoint;
        me.QuestPoints += row.QuestPoint;
        guild.Credit(me, row.GuildExp, row.ContributionExp);
    }

    /// <summary>Whether a member has a quest to hand in.</summary>
    internal static bool HasFinishedQuest(Guild guild, GuildMember me, RequestContext context) =>
        QuestsOf(guild, me, context)
            .Values.Any(it =>
                !it.Rewarded
                && Tables.dataGuildQuestData.m_Dic.GetValueOrDefault(Utility.ToId(it.RecordID))?.QuestCount <= it.Count
            );

    /// <summary>The end of a week of quests that begins now.</summary>
    internal static DateTime NextReset(RequestContext context) => context.Tomorrow.AddDays(6);

    /// <summary>Begins another week of quests if the last one is over. All members lose their progress and points.</summary>
    internal static void ResetIfDue(Guild guild, RequestContext context)
    {
        if (guild.Data.GQReset > context.Now)
            return;
        guild.Data.GQReset = NextReset(context);
        guild.Data.GQPoint = 0;
        foreach (var member in guild.Members.Values)
        {
            member.QuestPoints = 0;
            member.Rewarded = [];
            member.Quests = [];
        }
    }

    /// <summary>A member's quests of the present week. Those that are missing are added.</summary>
    internal static OrderedDictionary<string, P_GuildQuest> QuestsOf(
        Guild guild,
        GuildMember me,
        RequestContext context
    )
    {
        ResetIfDue(guild, context);
        foreach (int id in Tables.dataGuildQuestData.m_Dic.Keys)
            me.Quests.TryAdd($"{id}", new P_GuildQuest { RecordID = $"{id}" });
        return me.Quests;
    }
}
