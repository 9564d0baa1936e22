using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>Members ask for an item, and the others give them one each. It comes by mail.</summary>
static class GuildWishAnswers
{
    public static S2C_GuildWantedItem Answer(C2S_GuildWantedItem request, RequestContext context) =>
        List(new S2C_GuildWantedItem(), context);

    public static S2C_GuildItemWant Answer(C2S_GuildItemWant request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        var item = Tables.dataItem.dic.GetValueOrDefault(Utility.ToId(request.Itemid));
        Refusal.Unless(item?.Is_GuildRequest == true, Result.SE_DataMismatchItem);
        Refusal.Unless(me.WishAgain <= context.Now, Result.SE_CoolTime);
        DropEnded(context, guild);
        Refusal.Unless(!guild.Wishes.ContainsKey(context.Data._id), Result.SE_GuildWantAlready);
        Ask(context, guild, me, item);
        context.KeepGuild(guild);
        return List(new S2C_GuildItemWant { WantCool = me.WishAgain }, context);
    }

    public static S2C_GuildItemWantCancel Answer(C2S_GuildItemWantCancel request, RequestContext context)
    {
        var (guild, _) = context.MyGuild();
        Refusal.Unless(guild.Wishes.Remove(context.Data._id), Result.SE_DataMismatchItem);
        context.KeepGuild(guild);
        return List(new S2C_GuildItemWantCancel(), context);
    }

    public static S2C_GuilditemGive Answer(C2S_GuildItemGive request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        var other = context.FindAccount(request.UserID);
        if (other is null || other == context.Account)
            throw new Refusal(Result.SE_InvalidGuildMember);
        // A request that has been fulfilled or taken back is no longer there.
        if (
            !guild.Wishes.TryGetValue(other.Data._id, out var wish)
            || $"{wish.Item}" != request.ItemID
            || wish.Givers.Count >= wish.Wanted
        )
            throw new Refusal(Result.SE_GuildSupportFullNot);
        Refusal.Unless(wish.Givers.Add(context.Data._id), Result.SE_GuildWantAlready);
        context.Data.DailyData.GuildItemGive++;
        Refusal.Unless(context.Data.DailyData.GuildItemGive <= MostGifts, Result.SE_GuildMaxGivePerDay);
        var paid = context.PayItem(wish.Item, 1);
        Deliver(context, me, other, wish);
        context.Mail(nameof(MAIL_TYPE.Guild_Point), P_RewardData.Of(RewardType.GuildPoint, 0, PointsForGift));
        context.Count(QUEST_DATA_LIST.CODE.GuildRequestGiveCount);
        context.KeepGuild(guild);
        return List(new S2C_GuilditemGive { Cost = paid }, context);
    }

    /// <summary>Puts up a member's request for an item. It replaces the last one.</summary>
    internal static void Ask(RequestContext context, Guild guild, GuildMember me, ITEM_DATA item)
    {
        guild.Wishes[context.Data._id] = new GuildWish
        {
            Item = item.id,
            Wanted = Math.Max(1, item.GuildRequestCount),
            Since = context.Now,
        };
        me.WishAgain = context.Now + WishDuration;
    }

    /// <summary>Mails one piece of the wanted item to the member who has asked for it.</summary>
    internal static void Deliver(RequestContext context, GuildMember giver, Account to, GuildWish wish)
    {
        giver.Contrib += Tables.dataItem.dic[wish.Item].GuildRequestCon;
        var mail = context.MailTo(
            to,
            nameof(MAIL_TYPE.Guild_RequestItem),
            P_RewardData.Of(RewardType.Item, wish.Item, 1)
        );
        mail.Sender = context.Data.Name;
    }

    // The most gifts to others on one day.
    const int MostGifts = 10;
    const int PointsForGift = 5;

    /// <summary>The time for which a request stays open.</summary>
    internal static TimeSpan WishDuration =>
        TimeSpan.FromMinutes(Tables.dataSystem.GetInt("GuildItemRequestRemove", 480));

    /// <summary>Removes the requests whose time is over, and those of players who have left the guild.</summary>
    static void DropEnded(RequestContext context, Guild guild)
    {
        foreach (string id in guild.Wishes.Keys.ToArray())
            if (guild.Wishes[id].Since + WishDuration <= context.Now || !guild.Members.ContainsKey(id))
                guild.Wishes.Remove(id);
    }

    /// <summary>Fills in the requests of the guild that are still open, and drops the others.</summary>
    static T List<T>(T reply, RequestContext context)
        where T : S2C_GuildWantedItem
    {
        var (guild, _) = context.MyGuild();
        DropEnded(context, guild);
        // The player's own request comes first, then the newest ones.
        var inOrder = guild
            .Wishes.OrderBy(it => it.Key != context.Data._id)
            .ThenByDescending(static it => it.Value.Since);
        foreach (var (id, wish) in inOrder)
            if (context.FindAccount(id) is { } wisher)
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
                        isGive = wish.Givers.Contains(context.Data._id),
                    }
                );
        return reply;
    }
}

/// <summary>A member's request for an item.</summary>
sealed class GuildWish
{
    /// <summary>The item's record id.</summary>
    public int Item;

    /// <summary>The number of pieces that the member can get, one from each giver.</summary>
    public int Wanted;
    public DateTime Since;

    /// <summary>The ids of members who have given one.</summary>
    public HashSet<string> Givers = [];

    /// <summary>Those of them who have been thanked.</summary>
    public HashSet<string> Thanked = [];
}
