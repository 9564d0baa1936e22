using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The chat. Each account stores the last lines of its player, and a conversation is put together from both accounts. A player
/// gets each line once, unless the request asks for a whole conversation.
/// </summary>
static class ChatAnswers
{
    public static S2C_ChatList Answer(C2S_ChatList request, RequestContext context)
    {
        var account = context.Account;
        RareFindNews.Announce(context);
        var reply = new S2C_ChatList { MaxChatChannel = Channels, ResEventData = SpendingAnswers.Counts(context) };
        if (request.Channel)
            reply.ChannelChatList = Tell(ChannelLines(context), ref account.ToldInChannel);
        if (request.Friend)
            reply.FriendChatList = string.IsNullOrEmpty(request.FriendUserID)
                ? Tell(FriendLines(context, account.Friends), ref account.ToldByFriends)
                : FriendLines(context, [request.FriendUserID]);
        foreach (string friend in account.Friends)
            if (FriendLines(context, [friend]) is [.., var last])
                reply.FriendLastChatIDList[friend] = $"{last.SendUserID}_{last.ID}";
        return reply;
    }

    public static S2C_ChannelChat Answer(C2S_ChannelChat request, RequestContext context)
    {
        SayOnChannel(context, request.Chat);
        BotSocialAnswers.HearOnChannel(context, request.Chat);
        return new S2C_ChannelChat { ChannelChatList = Tell(ChannelLines(context), ref context.Account.ToldInChannel) };
    }

    public static S2C_FriendChat Answer(C2S_FriendChat request, RequestContext context)
    {
        Refusal.Unless(context.Account.Friends.Contains(request.UserID), Result.SE_NotExistUser);
        SayToFriend(context, request.Chat, request.UserID);
        BotSocialAnswers.HearFriend(context, request.Chat, request.UserID);
        return new S2C_FriendChat { FriendChatList = FriendLines(context, [request.UserID]) };
    }

    public static S2C_ChatChannelChange Answer(C2S_ChatChannelChange request, RequestContext context)
    {
        Refusal.Unless(request.ChatChannelNO is >= 0 and < Channels, Result.SE_PacketError);
        context.Account.ChatChannel = request.ChatChannelNO;
        context.Account.ToldInChannel = 0;
        return new S2C_ChatChannelChange { ChatChannelNO = request.ChatChannelNO };
    }

    /// <summary>Lets a player get all lines again after a login, as the client has none.</summary>
    public static void BeginAnew(Account account)
    {
        account.ToldInChannel = 0;
        account.ToldByFriends = 0;
    }

    internal const int Channels = 10;

    /// <summary>The channel on which players begin.</summary>
    internal const int FirstChannel = 1;

    // The number of last lines that an account keeps, and that a reply holds.
    const int KeptLines = 50;

    /// <summary>The last lines on the player's channel, also those of players who have left it since.</summary>
    internal static List<P_ChatData> ChannelLines(RequestContext context)
    {
        string channel = ChannelOf(context.Account);
        return LinesOf(context, it => it.RecvUserID == channel);
    }

    /// <summary>The last lines of all players that are of one kind.</summary>
    internal static List<P_ChatData> LinesOf(RequestContext context, Func<P_ChatData, bool> kind) =>
        Sorted(Everybody(context).SelectMany(static it => it.Lines).Where(kind));

    internal static List<P_ChatData> FriendLines(RequestContext context, List<string> friends)
    {
        string me = context.Data._id;
        var theirs = friends.Select(context.FindAccount).OfType<Account>().SelectMany(static it => it.Lines);
        return Sorted(
            context
                .Account.Lines.Where(it => friends.Contains(it.RecvUserID))
                .Concat(theirs.Where(it => it.RecvUserID == me))
        );
    }

    // Stands in the place of a friend's id in the lines of a channel.
    static string ChannelOf(Account account) => $"channel {account.ChatChannel}";

    static IEnumerable<Account> Everybody(RequestContext context) => context.Others().Append(context.Account);

    static List<P_ChatData> Sorted(IEnumerable<P_ChatData> lines) =>
        [.. lines.OrderBy(static it => it.ID).TakeLast(KeptLines)];

    /// <summary>The lines that the player hasn't got yet. They count as known from now on.</summary>
    internal static List<P_ChatData> Tell(List<P_ChatData> lines, ref long lastSent)
    {
        long known = lastSent;
        if (lines is [.., var last])
            lastSent = Math.Max(lastSent, last.ID);
        return lines.FindAll(it => it.ID > known);
    }

    internal static void SayOnChannel(RequestContext context, string text)
    {
        CheckLength(text);
        Add(context, text, ChannelOf(context.Account), FriendAnswers.CardOf(context.Account));
    }

    internal static void SayToFriend(RequestContext context, string text, string friend)
    {
        CheckLength(text);
        Add(context, text, friend);
    }

    internal static void CheckLength(string text) =>
        Refusal.Unless(
            text.Length > 0 && text.Length <= Tables.dataSystem.GetInt("ChattingLimitCount", 80),
            Result.SE_InvalidMessage
        );

    /// <summary>
    /// Adds a line to those of the player, and drops the oldest. Its date is never before that of the last line, even if it comes
    /// from a pilot's visit in the past.
    /// </summary>
    /// <param name="to">A friend's id, or a text that stands for a channel or for everybody.</param>
    /// <param name="sender">The player's card, for readers who may not know the player.</param>
    internal static void Add(RequestContext context, string text, string to, P_UserSimpleData? sender = null)
    {
        var lines = context.Account.Lines;
        var last = LinesOf(context, static _ => true).LastOrDefault();
        // Ids must not go back if the last line was deleted with its account: players would miss a line with a known id.
        long lastId = Math.Max(last?.ID ?? 0, Everybody(context).Max(static it => it.ToldOfFinds));
        lines.Add(
            new P_ChatData
            {
                ID = lastId + 1,
                Chat = text,
                Date = last?.Date > context.Now ? last.Date : context.Now,
                SendUserID = context.Data._id,
                RecvUserID = to,
                SendUser = sender,
            }
        );
        if (lines.Count > KeptLines)
            lines.RemoveAt(0);
    }
}

sealed partial class Account
{
    /// <summary>The player's channel, from 0 to <see cref="ChatAnswers.Channels"/> - 1.</summary>
    public int ChatChannel = ChatAnswers.FirstChannel;

    /// <summary>The last lines that the player has written.</summary>
    public List<P_ChatData> Lines = [];

    /// <summary>The id of the last line of the channel that the player has got.</summary>
    public long ToldInChannel;

    /// <summary>The id of the last line of friends that the player has got.</summary>
    public long ToldByFriends;
}
