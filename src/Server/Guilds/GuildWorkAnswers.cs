/*
 * Carries out what members do for their guild: donations, skill unlocks, purchases in the shop,
 * shared quests and chat. An answer gets the guild and the member from the visit, refuses what the
 * rules forbid, and only then hands out or records the result; changes to the guild's money,
 * skills, quests or chat are followed by KeepGuild. Quest progress belongs to the guild and is
 * reached through Quests, which also starts a new round when the old one has run out. A shop
 * lineup belongs to the player's account instead, and Show rolls one whenever none is valid, so
 * dropping the stored lineup is how other methods ask for a new one.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>What a guild does together: gifts, skills, its shop, quests and talk.</summary>
static class GuildWorkAnswers
{
    public static S2C_GuildDonation Answer(C2S_GuildDonation request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var today = visit.Data.DailyData;
        P_RewardedData paid;
        // Money decides the kind of gift. With zero or less the request counts as an item
        // donation, which needs a positive stack of its own.
        if (request.Money > 0)
        {
            // The gift is added before the comparison, so it counts toward its own limit. At the
            // fallback of 20000, 15000 given earlier leaves room for exactly 5000 more.
            Refusal.Unless(
                (today.GuildDonationMoney += request.Money) <= Value("GuildCreditDonationMax", 20000),
                Result.SE_MaxGuildDonationMoney
            );
            // The sum is widened to long so that it can't overflow before it is compared with the
            // cap.
            Refusal.Unless(
                (long)guild.Data.Money + request.Money <= Value("GuildCreditMax", 10000000),
                Result.SE_MaxGuildMoney
            );
            paid = visit.Pay(RewardType.Money, request.Money);
            guild.Data.Money += request.Money;
            // Multiplying before the whole-number division keeps small gifts from losing more than
            // they must. At a rate of 1, 250 credits earn 2 points and 99 earn none.
            Reward(
                guild,
                me,
                Value("GuildDonationExp", 1) * request.Money / 100,
                Value("GuildDonationCon", 1) * request.Money / 100
            );
        }
        else
        {
            var item = Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(request.ItemRecordID));
            // An id that the table lacks gives a null item, which the comparison with true refuses
            // as well.
            Refusal.Unless(item?.Is_GuildDonation == true && request.ItemStack > 0, Result.SE_DataMismatchItem);
            Refusal.Unless(
                (today.GuildDonationItem += request.ItemStack) <= Value("GuildItemDonationMax", 20),
                Result.SE_MaxGuildDonationItem
            );
            paid = visit.PayItem(item!.id, request.ItemStack);
            // The rates are looked up by the item's grade: grade 3 reads GuildDonationGrade3Lv for
            // experience and GuildDonationGrade3Con for contribution, each multiplied by the
            // number of pieces.
            Reward(
                guild,
                me,
                Value($"GuildDonationGrade{item.Grade}Lv", 1) * request.ItemStack,
                Value($"GuildDonationGrade{item.Grade}Con", 1) * request.ItemStack
            );
        }
        visit.Count(QUEST_DATA_LIST.CODE.GuildDonationCount);
        visit.KeepGuild();
        return new S2C_GuildDonation
        {
            Donation = paid,
            GuildContrib = me.Contrib,
            GuildExp = guild.Data.Exp,
            GuildMoney = guild.Data.Money,
        };
    }

    public static S2C_GuildSkillUnlock Answer(C2S_GuildSkillUnlock request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var skill = Tables.dataGuildSkill.m_Dic.GetValueOrDefault(Utility.ToId(request.GuildSkillRecordID));
        Refusal.Unless(skill is not null, Result.SE_TableMismatch);
        // Grades are compared by their order, so Queen and the grades before it pass.
        Refusal.Unless(me.Grade <= GuildMemberType.Queen, Result.SE_InvalidGuildRank);
        Refusal.Unless(guild.Data.Lev >= skill!.UnlockGuildLv, Result.SE_ShortGuildLevel);
        Refusal.Unless(guild.Data.Money >= skill.UnlockCost, Result.SE_ShortGuildMoney);
        // Add returns false for a skill that is already in the set, so this both checks and
        // unlocks. It comes after the level and money checks, which must not leave a skill
        // unlocked when they refuse, and before the cost is taken.
        Refusal.Unless(guild.Data.SkillList.Add($"{skill.Id}"), Result.SE_AlreadyGuildSkillUnlocked);
        guild.Data.Money -= skill.UnlockCost;
        visit.KeepGuild();
        return new S2C_GuildSkillUnlock
        {
            GuildSkillRecordID = $"{skill.Id}",
            SkillList = guild.Data.SkillList,
            GuildMoney = guild.Data.Money,
        };
    }

    public static S2C_GuildShopList Answer(C2S_GuildShopList request, Visit visit) =>
        Show(new S2C_GuildShopList { ResetCount = visit.Data.DailyData.GuildShopReset }, visit);

    public static S2C_GuildShopRefresh Answer(C2S_GuildShopRefresh request, Visit visit)
    {
        visit.MyGuild();
        var charge = Tables.dataCharge.dic.GetValueOrDefault("GuildShopRefresh");
        var paid = visit.BuyCharge(charge, ref visit.Data.DailyData.GuildShopReset);
        // Without this, Show would find today's lineup still valid and return the same goods.
        visit.Account.GuildShop = null;
        return Show(new S2C_GuildShopRefresh { Pay = paid, ResetCount = visit.Data.DailyData.GuildShopReset }, visit);
    }

    public static S2C_GuildShopUp Answer(C2S_GuildShopUp request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        Refusal.Unless(me.Grade <= GuildMemberType.Queen, Result.SE_InvalidGuildRank);
        // There is no row beyond the highest level, so a shop that has reached it is refused here.
        var next = ShopRow(guild, guild.Data.ShopLev + 1) ?? throw new Refusal(Result.SE_DataMismatchGuildShop);
        Refusal.Unless(guild.Data.Lev >= next.GuildLv, Result.SE_ShortGuildLevel);
        Refusal.Unless(guild.Data.Money >= next.Cost, Result.SE_ShortGuildMoney);
        guild.Data.Money -= next.Cost;
        guild.Data.ShopLev++;
        // The stored lineup was drawn for the old level. Only this player's is dropped; Show then
        // fills one from the new row.
        visit.Account.GuildShop = null;
        visit.KeepGuild();
        return Show(new S2C_GuildShopUp { Money = guild.Data.Money, ShopLev = guild.Data.ShopLev }, visit);
    }

    public static S2C_GuildShopBuy Answer(C2S_GuildShopBuy request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var reply = Show(new S2C_GuildShopBuy(), visit);
        // An index outside the list, negative ones included, gives null and is refused below.
        var goods = reply.SuppliesList.ElementAtOrDefault(request.Index);
        Refusal.Unless(goods?.RewardData is not null, Result.SE_GuildShopNotSell);
        Refusal.Unless(!goods!.Purchased, Result.SE_AlreadyPurchased);
        // Show builds the lineup in the order of GoodsOf, so the same index leads to the
        // contribution needed. A place without a row needs none.
        int needed = GoodsOf(guild).ElementAtOrDefault(request.Index)?.Contribute ?? 0;
        Refusal.Unless(me.Contrib >= needed, Result.SE_ShortGuildContrib);
        // Room is checked before payment, so that nobody pays for goods that don't fit.
        visit.CheckRoom(goods.RewardData!.Type, goods.RewardData.Stack);
        reply.Pay = visit.Pay(goods.CoinType, goods.Price);
        reply.RewardedList = visit.Give(goods.RewardData);
        // The reply shares its list with the account's lineup, so this also marks the stored goods
        // and a second purchase is refused.
        goods.Purchased = true;
        return reply;
    }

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
            // The mark is on the guild's quest, not on the member, so the first to report it takes
            // it for everyone. An id that is repeated within one request is refused the second
            // time.
            Refusal.Unless(!quest!.Rewarded, Result.SE_AlreadyRewardedQuest);
            Refusal.Unless(quest.Count >= row.QuestCount, Result.SE_NotFinishedQuest);
            quest.Rewarded = true;
            // The guild's total opens the rewards in the quest reward table, while the member's
            // own points are kept beside it.
            guild.Data.GQPoint += row.QuestPoint;
            me.QuestPoints += row.QuestPoint;
            Reward(guild, me, row.GuildExp, row.ContributionExp);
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
        // Quests must run before me.Rewarded is read, as it does in this order: a new round
        // replaces that set, and the reply would otherwise show the old one.
        var reply = new S2C_GuildQuestReward { QuestList = Quests(guild, visit), QRewarded = me.Rewarded };
        foreach (int id in request.RewardIds)
        {
            var row = Tables.dataGuildQuestRewardData.m_Dic.GetValueOrDefault(id);
            // Points are a threshold and aren't spent. With 100 points, rewards at 50 and at 100
            // can both be taken, once by each member.
            Refusal.Unless(row is not null && guild.Data.GQPoint >= row.Point, Result.SE_ShortQuestExp);
            Refusal.Unless(me.Rewarded.Add(id), Result.SE_AlreadyRewarded);
            reply.RewardList.AddRange(visit.Give(row!.RewardType1, row.RecordId1, row.Stack1));
            reply.RewardList.AddRange(visit.Give(row.RewardType2, row.RecordId2, row.Stack2));
            reply.RewardList.AddRange(visit.Give(row.RewardType3, row.RecordId3, row.Stack3));
        }
        visit.KeepGuild();
        return reply;
    }

    /// <summary>
    /// Returns only lines newer than the last one the client knows; 0 brings all that are kept.
    /// </summary>
    public static S2C_GuildChatList Answer(C2S_GuildChatList request, Visit visit) =>
        new() { ChatList = visit.MyGuild().Item1.Chat.FindAll(it => it.ID > request.ChatID) };

    public static S2C_GuildChat Answer(C2S_GuildChat request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        Refusal.Unless(
            request.Mesg.Length > 0 && request.Mesg.Length <= Value("ChattingLimitCount", 80),
            Result.SE_InvalidMessage
        );
        // Old lines leave from the front, so the last line has the highest ID and numbers keep
        // rising even after removals. The first line gets 1.
        guild.Chat.Add(
            new P_GdChatData
            {
                ID = (guild.Chat.LastOrDefault()?.ID ?? 0) + 1,
                Chat = request.Mesg,
                SendUser = FriendAnswers.CardOf(visit.Account),
                Date = visit.Now,
                Grade = me.Grade,
                Contrib = me.Contrib,
            }
        );
        // Each call adds a single line, so removing one is enough to stay within the limit.
        if (guild.Chat.Count > KeptLines)
            guild.Chat.RemoveAt(0);
        visit.KeepGuild();
        return new S2C_GuildChat { ChatList = guild.Chat.FindAll(it => it.ID > request.ChatID) };
    }

    const int KeptLines = 50;

    /// <summary>
    /// Experience goes to the guild and contribution to the member. Nothing is stored here; callers
    /// do that with KeepGuild.
    /// </summary>
    static void Reward(Guild guild, GuildMember member, int experience, int contribution)
    {
        Visit.Grow(guild, experience);
        member.Contrib += contribution;
    }

    /// <summary>
    /// Null if the guild's side type or the level has no row. Callers pass the present level for
    /// goods and the next one for an upgrade.
    /// </summary>
    static GUILD_SHOP_DATA? ShopRow(Guild guild, int level) =>
        Tables.dataGuildShop.m_SideTypeDic.GetValueOrDefault(guild.Data.SideType)?.GetValueOrDefault(level);

    static GUILD_SHOP_GOODS[] GoodsOf(Guild guild) =>
        ShopRow(guild, guild.Data.ShopLev) is { } row
        && Tables.dataGuildShopGoods.m_Dic.TryGetValue(row.Id, out var goods)
            ? [.. goods.GuildGoods.Take(row.Slot)]
            : [];

    /// <summary>The player's own lineup in the guild's shop, new each day.</summary>
    static T Show<T>(T reply, Visit visit)
        where T : P_SuppliesGroupBase
    {
        var (guild, _) = visit.MyGuild();
        // A lineup ends at the very moment of NextResetTime. When a roll yields nothing, an empty
        // reward fills the place, so that later goods keep the index they have in GoodsOf.
        if (visit.Account.GuildShop is not { } shop || shop.NextResetTime <= visit.Now)
            visit.Account.GuildShop = shop = new P_SuppliesGroupBase
            {
                NextResetTime = visit.Tomorrow,
                SuppliesList =
                [
                    .. GoodsOf(guild)
                        .Select(static it => Visit.Roll(it.Reward) ?? new P_RewardData())
                        .Select(static it => SuppliesAnswers.Offer(it, RewardType.GuildPoint)),
                ],
            };
        (reply.NextResetTime, reply.SuppliesList) = (shop.NextResetTime, shop.SuppliesList);
        return reply;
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
        // A round lasts until six days after the coming reset: begun on a Monday, with Tomorrow on
        // Tuesday, it ends the next Monday. Progress, points and claimed rewards are cleared
        // together, since rewards are measured against the points of the same round.
        if (guild.Data.GQReset <= visit.Now)
        {
            guild.Quests.Clear();
            (guild.Data.GQReset, guild.Data.GQPoint) = (visit.Tomorrow.AddDays(6), 0);
            foreach (var member in guild.Members.Values)
                (member.QuestPoints, member.Rewarded) = (0, []);
        }
        // TryAdd leaves running quests untouched and adds those that are missing, which is all of
        // them after a reset.
        foreach (int id in Tables.dataGuildQuestData.m_Dic.Keys)
            guild.Quests.TryAdd($"{id}", new P_GuildQuest { RecordID = $"{id}" });
        return guild.Quests;
    }

    /// <summary>What members do counts for all of them.</summary>
    public static void Count(Visit visit, QUEST_DATA_LIST.CODE what, int count)
    {
        if (visit.Guild is not { } guild)
            return;
        // The table holds the quest code as text, so it is compared with the enum value's name.
        // One action can advance several quests, and counts may go beyond the goal.
        foreach (var quest in Quests(guild, visit).Values)
            if (Tables.dataGuildQuestData.m_Dic.GetValueOrDefault(Utility.ToId(quest.RecordID))?.QuestCode == $"{what}")
                quest.Count += count;
        visit.KeepGuild();
    }
}
