using Vimra.Game;

namespace Vimra.Server;

/// <summary>Chat. Everybody's last lines stand in their own account; a conversation is put together from both sides.</summary>
static class ChatAnswers
{
    public static S2C_ChatList Answer(C2S_ChatList request, Visit visit)
    {
        var reply = new S2C_ChatList { MaxChatChannel = Channels };
        if (request.Channel)
            reply.ChannelChatList = ChannelLines(visit);
        if (request.Friend)
            reply.FriendChatList = FriendLines(visit, request.FriendUserID);
        foreach (string friend in visit.Account.Friends)
            if (FriendLines(visit, friend) is [.., var last])
                reply.FriendLastChatIDList[friend] = $"{last.ID}";
        return reply;
    }

    public static S2C_ChannelChat Answer(C2S_ChannelChat request, Visit visit)
    {
        Say(visit, request.Chat, "");
        return new S2C_ChannelChat { ChannelChatList = ChannelLines(visit) };
    }

    public static S2C_FriendChat Answer(C2S_FriendChat request, Visit visit)
    {
        Refusal.Unless(visit.Account.Friends.Contains(request.UserID), Result.SE_NotExistUser);
        Say(visit, request.Chat, request.UserID);
        return new S2C_FriendChat { FriendChatList = FriendLines(visit, request.UserID) };
    }

    public static S2C_ChatChannelChange Answer(C2S_ChatChannelChange request, Visit visit)
    {
        Refusal.Unless(request.ChatChannelNO is >= 1 and <= Channels, Result.SE_PacketError);
        visit.Account.ChatChannel = request.ChatChannelNO;
        return new S2C_ChatChannelChange { ChatChannelNO = request.ChatChannelNO };
    }

    const int Channels = 10;
    const int KeptLines = 50;

    static List<P_ChatData> ChannelLines(Visit visit) =>
        Sorted(
            visit
                .Others()
                .Append(visit.Account)
                .Where(it => it.ChatChannel == visit.Account.ChatChannel)
                .SelectMany(static it => it.Lines.Where(static line => line.RecvUserID.Length == 0))
        );

    /// <param name="friend">None for all friends.</param>
    static List<P_ChatData> FriendLines(Visit visit, string? friend)
    {
        string me = visit.Data._id;
        var friends = string.IsNullOrEmpty(friend) ? visit.Account.Friends : [friend];
        var told = friends.Select(visit.FindAccount).OfType<Account>().SelectMany(static it => it.Lines);
        return Sorted(
            visit
                .Account.Lines.Where(it => friends.Contains(it.RecvUserID))
                .Concat(told.Where(it => it.RecvUserID == me))
        );
    }

    static List<P_ChatData> Sorted(IEnumerable<P_ChatData> lines) =>
        [.. lines.OrderBy(static it => it.ID).TakeLast(KeptLines)];

    static void Say(Visit visit, string? text, string to)
    {
        int most = Value("ChattingLimitCount", 80);
        Refusal.Unless(text?.Length > 0 && text.Length <= most, Result.SE_InvalidMessage);
        var lines = visit.Account.Lines;
        long last = visit
            .Others()
            .Append(visit.Account)
            .SelectMany(static it => it.Lines)
            .Select(static it => it.ID)
            .Append(0)
            .Max();
        lines.Add(
            new P_ChatData
            {
                ID = last + 1,
                Chat = text!,
                Date = visit.Now,
                SendUserID = visit.Data._id,
                RecvUserID = to,
                SendUser = FriendAnswers.CardOf(visit.Account),
            }
        );
        if (lines.Count > KeptLines)
            lines.RemoveAt(0);
    }
}

sealed partial class Account
{
    public int ChatChannel = 1;

    /// <summary>What the player has said last.</summary>
    public List<P_ChatData> Lines = [];
}
