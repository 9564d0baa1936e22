using Vimra.Game;

namespace Vimra.Server;

/// <summary>Members ask for an item, and the others give them one each. It comes by mail.</summary>
static class GuildWishAnswers
{
    public static S2C_GuildWantedItem Answer(C2S_GuildWantedItem request, Visit visit) =>
        List(new S2C_GuildWantedItem(), visit);

    public static S2C_GuildItemWant Answer(C2S_GuildItemWant request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var item = Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(request.Itemid));
        Refusal.Unless(item?.Is_GuildRequest == true, Result.SE_DataMismatchItem);
        Refusal.Unless(me.WishAgain <= visit.Now, Result.SE_CoolTime);
        Refusal.Unless(!guild.Wishes.ContainsKey(visit.Data._id), Result.SE_GuildWantAlready);
        Ask(visit, guild, me, item!);
        visit.KeepGuild();
        return List(new S2C_GuildItemWant { WantCool = me.WishAgain }, visit);
    }

    public static S2C_GuildItemWantCancel Answer(C2S_GuildItemWantCancel request, Visit visit)
    {
        var (guild, _) = visit.MyGuild();
        Refusal.Unless(guild.Wishes.Remove(visit.Data._id), Result.SE_DataMismatchItem);
        visit.KeepGuild();
        return List(new S2C_GuildItemWantCancel(), visit);
    }

    public static S2C_GuilditemGive Answer(C2S_GuildItemGive request, Visit visit)
    {
        var (guild, me) = visit.MyGuild();
        var other = visit.FindAccount(request.UserID);
        if (other is null || other == visit.Account)
            throw new Refusal(Result.SE_InvalidGuildMember);
        // A request that has been fulfilled or taken back is no longer there.
        if (
            !guild.Wishes.TryGetValue(other.Data._id, out var wish)
            || $"{wish.Item}" != request.ItemID
            || wish.Givers.Count >= wish.Wanted
        )
            throw new Refusal(Result.SE_GuildSupportFullNot);
        Refusal.Unless(wish.Givers.Add(visit.Data._id), Result.SE_GuildWantAlready);
        Refusal.Unless(++visit.Data.DailyData.GuildItemGive <= MostGifts, Result.SE_GuildMaxGivePerDay);
        var paid = visit.PayItem(wish.Item, 1);
        Deliver(visit, me, other, wish);
        visit.Mail("Guild_Point", P_RewardData.Of(RewardType.GuildPoint, 0, PointsForGift));
        visit.Count(QUEST_DATA_LIST.CODE.GuildRequestGiveCount);
        visit.KeepGuild();
        return List(new S2C_GuilditemGive { Cost = paid }, visit);
    }

    internal static void Ask(Visit visit, Guild guild, GuildMember me, ITEM_DATA item)
    {
        guild.Wishes[visit.Data._id] = new GuildWish
        {
            Item = item.id,
            Wanted = Math.Max(1, item.GuildRequestCount),
            Since = visit.Now,
        };
        me.WishAgain = visit.Now + Lasts;
    }

    /// <summary>Mails one piece of the wanted item to the member who has asked for it.</summary>
    internal static void Deliver(Visit visit, GuildMember giver, Account to, GuildWish wish)
    {
        giver.Contrib += Tables.dataItem.dic[wish.Item].GuildRequestCon;
        var mail = visit.MailTo(to, "Guild_RequestItem", P_RewardData.Of(RewardType.Item, wish.Item, 1));
        mail.Sender = visit.Data.Name;
    }

    const int MostGifts = 10;
    const int PointsForGift = 5;

    static TimeSpan Lasts => TimeSpan.FromMinutes(Tables.dataSystem.GetInt("GuildItemRequestRemove", 480));

    static T List<T>(T reply, Visit visit)
        where T : S2C_GuildWantedItem
    {
        var (guild, _) = visit.MyGuild();
        foreach (string id in guild.Wishes.Keys.ToArray())
            if (guild.Wishes[id].Since + Lasts <= visit.Now || !guild.Members.ContainsKey(id))
                guild.Wishes.Remove(id);
        // The player's own request comes first, then the newest ones.
        var inOrder = guild
            .Wishes.OrderBy(it => it.Key != visit.Data._id)
            .ThenByDescending(static it => it.Value.Since);
        foreach (var (id, wish) in inOrder)
            if (visit.FindAccount(id) is { } wisher)
                reply.List.Add(
                    new P_GdWantedItem
                    {
                        ItemID = id,
                        RecordID = $"{wish.Item}",
                        Stack = wish.Givers.Count,
                        MaxStack = wish.Wanted,
                        WantTime = wish.Since,
                        Name = wisher.Data.Name,
                        Lev = wisher.Data.Level,
                        Contrib = guild.Members[id].Contrib,
                        Thumnail = wisher.Data.Thumbnail,
                        Grade = guild.Members[id].Grade,
                        isGive = wish.Givers.Contains(visit.Data._id),
                    }
                );
        return reply;
    }
}

/// <summary>A member's request for an item.</summary>
sealed class GuildWish
{
    public int Item;
    public int Wanted;
    public DateTime Since;

    /// <summary>The ids of members who have given one.</summary>
    public HashSet<string> Givers = [];

    /// <summary>Those of them who have been thanked.</summary>
    public HashSet<string> Thanked = [];
}
