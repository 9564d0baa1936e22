using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What is said in the chat, as far as the server has told it. All lists are newest first, know each line once and let the oldest go.
/// </summary>
public sealed partial class CHAT_DATA_LIST
{
    /// <summary>The player's channel.</summary>
    public readonly List<P_ChatData> ChannelChatList = [];

    /// <summary>What friends and the player have said to each other.</summary>
    public readonly List<P_ChatData> FriendAllChatList = [];

    /// <summary>The page of the chat that was open last.</summary>
    public int curCattingTab;

    /// <summary>How many channels there are.</summary>
    public int MaxChatChannel { get; private set; } = 1;

    /// <summary>Grows with each change, so that nobody lists anew what has stayed the same.</summary>
    public int Version { get; private set; }

    /// <summary>Takes what has been said since the last question.</summary>
    public void Set_ReceiveList(S2C_ChatList value)
    {
        if (value.MaxChatChannel > 0)
            MaxChatChannel = value.MaxChatChannel;
        Add(ChannelChatList, value.ChannelChatList);
        AddFriendLines(value.FriendChatList);
        foreach (var (friend, last) in value.FriendLastChatIDList)
            if (IsFriend(friend) && ReadMark(last) is { } mark)
                Hear(friend, mark);
        if (UnknownFriendChatList.Count > 0)
            NetworkManager.ins.SendCheckFriend([.. UnknownFriendChatList.Select(OtherOf).Distinct()]);
    }

    public void AddChannelLines(List<P_ChatData> lines) => Add(ChannelChatList, lines);

    /// <summary>Lines of people who are no friends wait until the server says whether they have become some.</summary>
    public void AddFriendLines(List<P_ChatData> lines)
    {
        Add(FriendAllChatList, lines.Where(static it => IsFriend(OtherOf(it))));
        Add(UnknownFriendChatList, lines.Where(static it => !IsFriend(OtherOf(it))));
        foreach (var it in lines)
            if (IsFriend(OtherOf(it)))
                Hear(OtherOf(it), new Mark(it.SendUserID, it.ID));
    }

    /// <summary>The player has come to a channel: what was said in another one goes.</summary>
    public void EnterChannel(int number)
    {
        ChannelChatList.Clear();
        Add(
            ChannelChatList,
            [
                new P_ChatData
                {
                    ID = EnterLine,
                    SendUserID = NoUser,
                    RecvUserID = NoUser,
                    Date = NetworkManager.ins.GetCurrentTime(),
                    Chat = Utility.Fill(Text.Strings("SM_ChattingChannelEnter"), number),
                },
            ]
        );
    }

    /// <summary>It only tells which channel this is.</summary>
    public static bool IsEnterLine(P_ChatData line) => line.ID == EnterLine;

    /// <summary>Whom a line between friends is about, beside the player.</summary>
    public static string OtherOf(P_ChatData line) => IsChatMine(line) ? line.RecvUserID : line.SendUserID;

    public static bool IsChatMine(P_ChatData chat) => chat.SendUserID == NetworkManager.ins.userData._id;

    public static bool IsChatFriend(P_ChatData chat) => IsFriend(chat.SendUserID);

    /// <summary>A friend has said something that the player has not seen. A server that began anew counts from the start again.</summary>
    public bool IsUnread(string friend) =>
        lastLines.TryGetValue(friend, out var last) && last.Sender == friend && last.ID != LastRead(friend);

    public bool IsAnyUnread => lastLines.Keys.Any(IsUnread);

    /// <summary>The player has the conversation on screen.</summary>
    public void MarkRead(string friend)
    {
        if (IsUnread(friend))
            Preferences.Set(KeyOf(friend), lastLines[friend].ID.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Whom the player should talk to next: one of those who wait for an answer, else who got the last word.</summary>
    public string? NextFriend() =>
        (
            lastLines.Keys.Where(IsUnread).ToArray() is { Length: > 0 } waiting
                ? Dice.Loose.GetItems(waiting, 1)[0]
                : null
        )
        ?? (
            FriendAllChatList.Find(static it => IsChatMine(it) && IsFriend(it.RecvUserID)) is { } said
                ? said.RecvUserID
                : null
        );

    /// <summary>Nothing stays of somebody who was a friend.</summary>
    public void FriendDeleteAfter(string friend)
    {
        FriendAllChatList.RemoveAll(it => OtherOf(it) == friend);
        UnknownFriendChatList.RemoveAll(it => OtherOf(it) == friend);
        lastLines.Remove(friend);
        Preferences.Delete(KeyOf(friend));
        Version++;
    }

    /// <summary>Moves the lines of those who are friends by now to the others.</summary>
    /// <returns>Whether there were any.</returns>
    public bool RefreshUnknownFriendChat()
    {
        var known = UnknownFriendChatList.FindAll(static it => IsFriend(OtherOf(it)));
        UnknownFriendChatList.RemoveAll(known.Contains);
        AddFriendLines(known);
        return known.Count > 0;
    }

    public void ResetUnknownFriendList() => UnknownFriendChatList.Clear();

    /// <summary>Puts new lines among the others.</summary>
    /// <returns>Whether there were any.</returns>
    public static bool Merge<T>(List<T> list, IEnumerable<T> lines)
        where T : P_ChatBase
    {
        bool isNew = false;
        foreach (var line in lines)
            if (!list.Exists(it => it.ID == line.ID))
            {
                list.Add(line);
                isNew = true;
            }
        if (!isNew)
            return false;
        list.Sort(static (a, b) => b.Date != a.Date ? b.Date.CompareTo(a.Date) : b.ID.CompareTo(a.ID));
        if (list.Count > MostLines)
            list.RemoveRange(MostLines, list.Count - MostLines);
        return true;
    }

    const int MostLines = 500;
    const long EnterLine = -1;
    const string NoUser = "-1";

    /// <summary>The newest line of a conversation.</summary>
    readonly record struct Mark(string Sender, long ID);

    readonly List<P_ChatData> UnknownFriendChatList = [];
    readonly Dictionary<string, Mark> lastLines = [];

    static bool IsFriend(string id) => NetworkManager.ins.dicFriendID.ContainsKey(id);

    // "sender_line"
    static Mark? ReadMark(string text) =>
        text.LastIndexOf('_') is >= 0 and var at
        && long.TryParse(text.AsSpan(at + 1), CultureInfo.InvariantCulture, out long id)
            ? new Mark(text[..at], id)
            : null;

    static string KeyOf(string friend) => NetworkManager.ins.UserID + friend;

    static long LastRead(string friend) =>
        long.TryParse(Preferences.GetString(KeyOf(friend), "-1"), CultureInfo.InvariantCulture, out long id) ? id : -1;

    void Hear(string friend, Mark mark)
    {
        if (lastLines.GetValueOrDefault(friend).ID >= mark.ID)
            return;
        lastLines[friend] = mark;
        Version++;
    }

    void Add(List<P_ChatData> list, IEnumerable<P_ChatData> lines)
    {
        if (Merge(list, lines))
            Version++;
    }
}

public partial class PLAY_DATA
{
    public readonly CHAT_DATA_LIST dataChat = new();
}
