using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The chat. Each account stores the last lines of its player, and a conversation is put together from both accounts. A player
/// gets each line once, unless the request asks for a whole conversation.
/// </summary>
static class ChatAnswers
{
    public static S2C_ChatList Answer(C2S_ChatList request, Visit visit)
    {
        var account = visit.Account;
        FindAnswers.Announce(visit);
        var reply = new S2C_ChatList { MaxChatChannel = Channels, ResEventData = SpendingAnswers.Counts(visit) };
        if (request.Channel)
            reply.ChannelChatList = Tell(ChannelLines(visit), ref account.ToldInChannel);
        if (request.Friend)
            reply.FriendChatList = string.IsNullOrEmpty(request.FriendUserID)
                ? Tell(FriendLines(visit, account.Friends), ref account.ToldByFriends)
                : FriendLines(visit, [request.FriendUserID]);
        foreach (string friend in account.Friends)
            if (FriendLines(visit, [friend]) is [.., var last])
                reply.FriendLastChatIDList[friend] = $"{last.SendUserID}_{last.ID}";
        return reply;
    }

    public static S2C_ChannelChat Answer(C2S_ChannelChat request, Visit visit)
    {
        Say(visit, request.Chat, "");
        CompanyAnswers.Hear(visit, request.Chat, "");
        return new S2C_ChannelChat { ChannelChatList = Tell(ChannelLines(visit), ref visit.Account.ToldInChannel) };
    }

    public static S2C_FriendChat Answer(C2S_FriendChat request, Visit visit)
    {
        Refusal.Unless(visit.Account.Friends.Contains(request.UserID), Result.SE_NotExistUser);
        Say(visit, request.Chat, request.UserID);
        CompanyAnswers.Hear(visit, request.Chat, request.UserID);
        return new S2C_FriendChat { FriendChatList = FriendLines(visit, [request.UserID]) };
    }

    public static S2C_ChatChannelChange Answer(C2S_ChatChannelChange request, Visit visit)
    {
        Refusal.Unless(request.ChatChannelNO is >= 0 and < Channels, Result.SE_PacketError);
        visit.Account.ChatChannel = request.ChatChannelNO;
        visit.Account.ToldInChannel = 0;
        return new S2C_ChatChannelChange { ChatChannelNO = request.ChatChannelNO };
    }

    /// <summary>Lets a player get all lines again after a login, as the client has none.</summary>
    public static void BeginAnew(Account account) => (account.ToldInChannel, account.ToldByFriends) = (0, 0);

    const int Channels = 10;
    const int KeptLines = 50;

    /// <summary>The last lines on the player's channel, also those of players who have left it since.</summary>
    internal static List<P_ChatData> ChannelLines(Visit visit)
    {
        string channel = ChannelOf(visit.Account);
        return LinesOf(visit, it => it.RecvUserID == channel);
    }

    /// <summary>The last lines of all players that are of one kind.</summary>
    internal static List<P_ChatData> LinesOf(Visit visit, Func<P_ChatData, bool> kind) =>
        Sorted(Everybody(visit).SelectMany(static it => it.Lines).Where(kind));

    internal static List<P_ChatData> FriendLines(Visit visit, List<string> friends)
    {
        string me = visit.Data._id;
        var told = friends.Select(visit.FindAccount).OfType<Account>().SelectMany(static it => it.Lines);
        return Sorted(
            visit
                .Account.Lines.Where(it => friends.Contains(it.RecvUserID))
                .Concat(told.Where(it => it.RecvUserID == me))
        );
    }

    // Stands in the place of a friend's id in the lines of a channel.
    static string ChannelOf(Account account) => $"channel {account.ChatChannel}";

    static IEnumerable<Account> Everybody(Visit visit) => visit.Others().Append(visit.Account);

    static List<P_ChatData> Sorted(IEnumerable<P_ChatData> lines) =>
        [.. lines.OrderBy(static it => it.ID).TakeLast(KeptLines)];

    /// <summary>The lines that the player hasn't got yet. They count as known from now on.</summary>
    internal static List<P_ChatData> Tell(List<P_ChatData> lines, ref long told)
    {
        long known = told;
        if (lines is [.., var last])
            told = Math.Max(told, last.ID);
        return lines.FindAll(it => it.ID > known);
    }

    /// <param name="to">The id of the friend who gets the line; empty for everybody on the channel.</param>
    internal static void Say(Visit visit, string? text, string to)
    {
        int most = Tables.dataSystem.GetInt("ChattingLimitCount", 80);
        Refusal.Unless(text?.Length > 0 && text.Length <= most, Result.SE_InvalidMessage);
        if (to.Length > 0)
            Add(visit, text!, to);
        else
            Add(visit, text!, ChannelOf(visit.Account), FriendAnswers.CardOf(visit.Account));
    }

    /// <param name="sender">The player's card, for readers who may not know the player.</param>
    internal static void Add(Visit visit, string text, string to, P_UserSimpleData? sender = null)
    {
        var lines = visit.Account.Lines;
        // Ids must not go back if the last line was deleted with its account: players would miss a line with a known id.
        long last = Everybody(visit)
            .SelectMany(static it => it.Lines.Select(static line => line.ID).Append(it.ToldOfFinds))
            .Max();
        lines.Add(
            new P_ChatData
            {
                ID = last + 1,
                Chat = text,
                Date = visit.Now,
                SendUserID = visit.Data._id,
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
    public int ChatChannel = 1;

    /// <summary>The last lines that the player has written.</summary>
    public List<P_ChatData> Lines = [];

    // The ids of the last lines that the player has got.
    public long ToldInChannel;
    public long ToldByFriends;
}
