/*
 * Takes donations into the guild's treasury and spends that money on guild skills. A donation runs
 * through one of two paths, credits or items, and both check the day's limit, take the payment and
 * credit the guild and the member with points; only credits add to the guild's money. Skills are
 * unlocked either by a request from the guild's master or by LearnNext, which the pilots' guild
 * life calls. Both ways deduct the cost, record the skill and then recompute the members' ships.
 * The request handlers store the guild at the end, while LearnNext leaves that to its caller.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Donations to the guild, and the skills that its money unlocks.</summary>
static class GuildFundAnswers
{
    /// <summary>Takes credits for the guild, or items if the request names no credits.</summary>
    public static S2C_GuildDonation Answer(C2S_GuildDonation request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        // Zero or negative credits lead to the item path, which refuses a count below 1.
        var paid =
            request.Money > 0
                ? GiveCredits(context, guild, me, request.Money)
                : GiveItems(context, guild, me, request.ItemRecordID, request.ItemStack);
        // Reached only by an accepted donation, and called once per request whatever the amount.
        context.Count(QUEST_DATA_LIST.CODE.GuildDonationCount);
        context.KeepGuild(guild);
        return new S2C_GuildDonation
        {
            Donation = paid,
            GuildContrib = me.Contrib,
            GuildExp = guild.Data.Exp,
            GuildMoney = guild.Data.Money,
        };
    }

    public static S2C_GuildSkillUnlock Answer(C2S_GuildSkillUnlock request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        var skill = Tables.dataGuildSkill.m_Dic.GetValueOrDefault(Utility.ToId(request.GuildSkillRecordID));
        Refusal.Unless(skill is not null, Result.SE_TableMismatch);
        Refusal.Unless(me.Grade == GuildMemberType.King, Result.SE_NotGuildMaster);
        Refusal.Unless(guild.Data.Lev >= skill.UnlockGuildLv, Result.SE_ShortGuildLevel);
        Refusal.Unless(guild.Data.Money >= skill.UnlockCost, Result.SE_ShortGuildMoney);
        // Add both tests and records: it returns false for a skill already in the list. It comes
        // last among the checks, so a refusal for rank, level or money leaves the list unchanged.
        Refusal.Unless(guild.Data.SkillList.Add($"{skill.Id}"), Result.SE_AlreadyGuildSkillUnlocked);
        guild.Data.Money -= skill.UnlockCost;
        StrengthenShips(context, guild);
        context.KeepGuild(guild);
        return new S2C_GuildSkillUnlock
        {
            GuildSkillRecordID = $"{skill.Id}",
            SkillList = guild.Data.SkillList,
            GuildMoney = guild.Data.Money,
        };
    }

    // The credits for which experience and contribution points are credited once.
    internal const int CreditsPerPoint = 100;

    static P_RewardedData GiveCredits(RequestContext context, Guild guild, GuildMember me, int credits)
    {
        var today = context.Data.DailyData;
        today.GuildDonationMoney += credits;
        Refusal.Unless(
            today.GuildDonationMoney <= Tables.dataSystem.GetInt("GuildCreditDonationMax", 20000),
            Result.SE_MaxGuildDonationMoney
        );
        // The sum is made as a long, since two large ints could overflow to a negative number and
        // pass the limit.
        Refusal.Unless((long)guild.Data.Money + credits <= Tables.dataSystem.MostGuildCredits, Result.SE_MaxGuildMoney);
        var paid = context.Pay(RewardType.Money, credits);
        guild.Data.Money += credits;
        // The division drops the remainder: at a rate of 1, 250 credits earn 2 points of each
        // kind, and 99 earn none.
        guild.Credit(
            me,
            Tables.dataSystem.GetInt("GuildDonationExp", 1) * (credits / CreditsPerPoint),
            Tables.dataSystem.GetInt("GuildDonationCon", 1) * (credits / CreditsPerPoint)
        );
        return paid;
    }

    static P_RewardedData GiveItems(RequestContext context, Guild guild, GuildMember me, string? id, int count)
    {
        var item = Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(id));
        Refusal.Unless(item?.Is_GuildDonation == true && count > 0, Result.SE_DataMismatchItem);
        var today = context.Data.DailyData;
        today.GuildDonationItem += count;
        Refusal.Unless(
            today.GuildDonationItem <= Tables.dataSystem.GetInt("GuildItemDonationMax", 20),
            Result.SE_MaxGuildDonationItem
        );
        var paid = context.PayItem(item.id, count);
        // The item's grade picks the rates: for grade 2 the keys are GuildDonationGrade2Lv and
        // GuildDonationGrade2Con. At a rate of 5, three items earn 15.
        guild.Credit(
            me,
            Tables.dataSystem.GetInt($"GuildDonationGrade{item.Grade}Lv", 1) * count,
            Tables.dataSystem.GetInt($"GuildDonationGrade{item.Grade}Con", 1) * count
        );
        return paid;
    }

    /// <summary>Unlocks the guild's next skill, if its level and money allow it.</summary>
    internal static void LearnNext(RequestContext context, Guild guild)
    {
        // Only the first missing skill in the table's order is considered, so one that is still
        // too costly holds back later ones, even cheaper ones.
        var next = Tables.dataGuildSkill.m_Dic.Values.FirstOrDefault(it => !guild.Data.SkillList.Contains($"{it.Id}"));
        if (next is null || guild.Data.Lev < next.UnlockGuildLv || guild.Data.Money < next.UnlockCost)
            return;
        guild.Data.Money -= next.UnlockCost;
        guild.Data.SkillList.Add($"{next.Id}");
        StrengthenShips(context, guild);
    }

    /// <summary>Computes the power of all members' ships anew, as a new skill counts for members who are away, too.</summary>
    static void StrengthenShips(RequestContext context, Guild guild)
    {
        // OfType drops the nulls of members for whom no account is found.
        foreach (var member in guild.Members.Keys.Select(context.FindAccount).OfType<Account>())
            BoardAnswers.AfterGuild(context, member);
    }
}
