using Vimra.Game;

namespace Vimra.Server;

/// <summary>Friends among the players of this machine. A friendship is stored in both accounts.</summary>
static class FriendAnswers
{
    public static S2C_FriendList Answer(C2S_FriendList request, RequestContext context) => ListFor(context);

    public static S2C_AskFriend Answer(C2S_AskFriend request, RequestContext context)
    {
        var other = Other(context, request.UserID);
        Refusal.Unless(context.Account.Friends.Count < Most(context.Account), Result.SE_MaxFriend);
        Ask(context, other);
        BotSocialAnswers.BeAsked(context, other);
        return new S2C_AskFriend { UserID = other.Data._id, AskingList = context.Account.Asking };
    }

    public static S2C_AnswerFriend Answer(C2S_AnswerFriend request, RequestContext context)
    {
        var other = Other(context, request.UserID);
        Refusal.Unless(TakeRequest(context, other.Data._id) is not null, Result.SE_NotAskedFriend);
        // A refusal undoes the answer, so the request waits until there is room.
        if (request.Accept && Join(context.Account, other) is { } full)
            throw new Refusal(full);
        return Fill(context, new S2C_AnswerFriend { UserID = other.Data._id, Accept = request.Accept });
    }

    public static S2C_DeleteFriend Answer(C2S_DeleteFriend request, RequestContext context)
    {
        Refusal.Unless(context.Account.Friends.Remove(request.UserID), Result.SE_NotExistUser);
        context.Account.NewFriends.Remove(request.UserID);
        if (context.FindAccount(request.UserID) is { } other)
        {
            other.Friends.Remove(context.Data._id);
            other.NewFriends.Remove(context.Data._id);
            // A pilot of the game could still plan to answer, and wouldn't plan to become a friend again.
            other.Plans.RemoveAll(it => it.To == context.Data._id);
            context.Keep(other);
        }
        return new S2C_DeleteFriend { UserID = request.UserID, FriendList = ListFor(context).FriendList };
    }

    public static S2C_ConfirmNewFriend Answer(C2S_ConfirmNewFriend request, RequestContext context)
    {
        context.Account.NewFriends.Clear();
        return new S2C_ConfirmNewFriend();
    }

    public static S2C_ConfirmNewAskedFriend Answer(C2S_ConfirmNewAskedFriend request, RequestContext context)
    {
        context.Account.NewAsked.Clear();
        return new S2C_ConfirmNewAskedFriend();
    }

    public static S2C_SearchFriend Answer(C2S_SearchFriend request, RequestContext context) =>
        new()
        {
            UserData = context
                .Others()
                .Where(it => it.Data.Name.Equals(request.Name, StringComparison.OrdinalIgnoreCase))
                .Select(CardOf)
                .FirstOrDefault(),
        };

    public static S2C_RecommendFriendList Answer(C2S_RecommendFriendList request, RequestContext context) =>
        new() { RecommendFriendList = [.. Strangers(context).Take(MostSuggested).Select(CardOf)] };

    /// <summary>Tells which of these players are friends by now.</summary>
    public static S2C_CheckFriend Answer(C2S_CheckFriend request, RequestContext context) =>
        new() { FriendList = Cards(context, context.Account.Friends.Intersect(request.UserIDList)) };

    /// <summary>
    /// Asks the sender of an invitation to become a friend. The first time, the sender gets credit for a follower.
    /// </summary>
    public static S2C_InviteFriend Answer(C2S_InviteFriend request, RequestContext context)
    {
        var inviter = Other(context, request.Inviter);
        if (context.Account.Inviter.Length == 0)
        {
            context.Account.Inviter = inviter.Data._id;
            inviter.Followers++;
        }
        Ask(context, inviter);
        return Fill(context, new S2C_InviteFriend());
    }

    /// <summary>
    /// Removes a deleted account from those of all others. A new account with its id then has no friends, and gets no old lines.
    /// </summary>
    public static void End(RequestContext context)
    {
        string id = context.Data._id;
        foreach (var other in context.Others().ToArray())
        {
            other.Friends.Remove(id);
            other.NewFriends.Remove(id);
            other.Asked.Remove(id);
            other.NewAsked.Remove(id);
            other.Asking.Remove(id);
            other.Plans.RemoveAll(it => it.To == id);
            other.Lines.RemoveAll(it => it.RecvUserID == id);
            context.Keep(other);
        }
    }

    public static S2C_FriendList ListFor(RequestContext context) =>
        Fill(
            context,
            new S2C_FriendList
            {
                StageCoolList = context.Account.FriendRests,
                ScoutCoolList = context.Account.FriendScoutRests,
                InviteCount = context.Account.Followers,
                InviteReward = context.Account.FollowerGifts,
            }
        );

    // The most players that are suggested at once.
    const int MostSuggested = 20;

    // By so many levels chance can bring a player forward, so that not always the same ones are suggested.
    const int LevelsOfChance = 15;

    /// <summary>The players who could become friends: those of about the same level first, others each time.</summary>
    internal static IEnumerable<Account> Strangers(RequestContext context)
    {
        var account = context.Account;
        return context
            .Others()
            .Where(it =>
                it.Data.Name.Length > 0
                // Accounts that wait for their deletion answer no requests.
                && it.DeletedFrom is null
                && !account.Friends.Contains(it.Data._id)
                && !account.Asked.Contains(it.Data._id)
                && !account.Asking.ContainsKey(it.Data._id)
            )
            .OrderBy(it => Math.Abs(it.Data.Level - context.Data.Level) + context.Dice.Next(LevelsOfChance));
    }

    /// <summary>Asks a player to become a friend.</summary>
    internal static void Ask(RequestContext context, Account other)
    {
        var account = context.Account;
        Refusal.Unless(!account.Friends.Contains(other.Data._id), Result.SE_AlreadyOtherFriend);
        Refusal.Unless(account.Asking.TryAdd(other.Data._id, context.Now), Result.SE_AlreadyAskFriend);
        Refusal.Unless(
            other.Asked.Count < Tables.dataSystem.GetInt("FriendRequestCount", 20),
            Result.SE_MaxAskedFriend
        );
        other.Asked.Add(account.Data._id);
        other.NewAsked.Add(account.Data._id);
        context.Keep(other);
        context.Count(QUEST_DATA_LIST.CODE.FriendRequest);
    }

    /// <summary>The card of a player that others see in lists.</summary>
    internal static P_UserSimpleData CardOf(Account account) => FillCard(new P_UserSimpleData(), account);

    /// <summary>Fills in the part that all kinds of players' cards have.</summary>
    internal static T FillCard<T>(T card, Account account)
        where T : P_UserSimpleData
    {
        var data = account.Data;
        card._id = data._id;
        card.Name = data.Name;
        card.Level = data.Level;
        card.Thumbnail = data.Thumbnail;
        card.GuildName = data.GuildName;
        // Players may stay for hours after their login.
        card.LoginDate = account.Pilot is null && account.Seen > data.LoginDate ? account.Seen : data.LoginDate;
        card.FlagShip = data.ShipList.GetValueOrDefault(data.FlagShip);
        card.BoardData = data.BoardData;
        card.ProtectUser = data.ProtectUser;
        card.ProtectHanger = data.ProtectHanger;
        return card;
    }

    /// <summary>Fills in the lists that all replies about friends have.</summary>
    static T Fill<T>(RequestContext context, T reply)
        where T : P_FriendLists
    {
        var account = context.Account;
        reply.FriendList = Cards(context, account.Friends);
        reply.NewFriendList = [.. account.NewFriends];
        reply.AskedList = Cards(context, account.Asked);
        reply.NewAskedList = [.. account.NewAsked];
        reply.AskingList = account.Asking;
        return reply;
    }

    /// <summary>Makes two players friends.</summary>
    /// <returns>Null if they are friends now, else which of them has no room for another friend.</returns>
    static Result? Join(Account account, Account other)
    {
        if (account.Friends.Count >= Most(account))
            return Result.SE_MaxFriend;
        if (other.Friends.Count >= Most(other))
            return Result.SE_MaxOtherFriend;
        // They may have asked each other.
        account.Asking.Remove(other.Data._id);
        other.Asked.Remove(account.Data._id);
        other.NewAsked.Remove(account.Data._id);
        account.Friends.Add(other.Data._id);
        other.Friends.Add(account.Data._id);
        other.NewFriends.Add(account.Data._id);
        return null;
    }

    /// <summary>Takes another player's request to become a friend out of both accounts.</summary>
    /// <returns>The player who has asked; null if there is no request, or no such player any more.</returns>
    static Account? TakeRequest(RequestContext context, string id)
    {
        if (!context.Account.Asked.Remove(id) || context.FindAccount(id) is not { } other)
            return null;
        context.Account.NewAsked.Remove(id);
        other.Asking.Remove(context.Data._id);
        context.Keep(other);
        return other;
    }

    /// <summary>
    /// Lets one of the game's own pilots accept a player who has asked to become a friend. If one of them has no room, the request
    /// is turned down.
    /// </summary>
    internal static bool Befriend(RequestContext context, string id) =>
        TakeRequest(context, id) is { } other && Join(context.Account, other) is null;

    /// <summary>The number of friends that a player can have.</summary>
    internal static int Most(Account account) => FRIEND_DATA_LIST.MostAt(account.Data.Level);

    static Account Other(RequestContext context, string? id) =>
        context.FindAccount(id) is { } other && other != context.Account
            ? other
            : throw new Refusal(Result.SE_NotExistUser);

    static List<P_UserSimpleData> Cards(RequestContext context, IEnumerable<string> ids) =>
        [.. ids.Select(context.FindAccount).OfType<Account>().Select(CardOf)];
}

sealed partial class Account
{
    /// <summary>The ids of friends.</summary>
    public List<string> Friends = [];

    /// <summary>The ids of players who ask to become friends.</summary>
    public List<string> Asked = [];

    /// <summary>The ids of friends that the player has not seen yet.</summary>
    public HashSet<string> NewFriends = [];

    /// <summary>The ids of players who ask, and whom the player has not seen yet.</summary>
    public HashSet<string> NewAsked = [];

    /// <summary>The ids of players whom the player has asked, with the time.</summary>
    public OrderedDictionary<string, DateTime> Asking = [];

    /// <summary>By a friend's id, until when the friend can't come into a battle again.</summary>
    public OrderedDictionary<string, DateTime> FriendRests = [];

    /// <summary>By a friend's id, until when the friend can't come on an errand again.</summary>
    public OrderedDictionary<string, DateTime> FriendScoutRests = [];
}
