using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The lines of the chat that the server has sent. They are sorted from new to old, none is there twice, and the oldest are
/// dropped.
/// </summary>
public sealed partial class CHAT_DATA_LIST
{
    /// <summary>The lines of the player's channel.</summary>
    public readonly List<P_ChatData> ChannelChatList = [];

    /// <summary>The lines between the player and friends.</summary>
    public readonly List<P_ChatData> FriendAllChatList = [];

    /// <summary>The page of the chat that was open last.</summary>
    public int curCattingTab;

    /// <summary>The number of channels.</summary>
    public int MaxChatChannel { get; private set; } = 1;

    /// <summary>Grows with each change, so that screens know when to list the lines anew.</summary>
    public int Version { get; private set; }

    /// <summary>Adds the lines that have come since the last request.</summary>
    public void Set_ReceiveList(S2C_ChatList value)
    {
        if (value.MaxChatChannel > 0)
            MaxChatChannel = value.MaxChatChannel;
        Add(ChannelChatList, value.ChannelChatList);
        AddFriendLines(value.FriendChatList);
        foreach (var (friend, last) in value.FriendLastChatIDList)
            if (IsFriend(friend) && ReadMark(last) is { } mark)
                NoteLastLine(friend, mark);
        if (UnknownFriendChatList.Count > 0)
            NetworkManager.ins.SendCheckFriend([.. UnknownFriendChatList.Select(OtherOf).Distinct()]);
    }

    public void AddChannelLines(List<P_ChatData> lines) => Add(ChannelChatList, lines);

    /// <summary>
    /// Adds lines between the player and others. Lines of players who are no friends wait until the server tells whether they
    /// have become some.
    /// </summary>
    public void AddFriendLines(List<P_ChatData> lines)
    {
        Add(FriendAllChatList, lines.Where(static it => IsFriend(OtherOf(it))));
        Add(UnknownFriendChatList, lines.Where(static it => !IsFriend(OtherOf(it))));
        foreach (var it in lines)
            if (IsFriend(OtherOf(it)))
                NoteLastLine(OtherOf(it), new Mark(it.SendUserID, it.ID));
    }

    /// <summary>Replaces the lines of the last channel by one that names the new channel.</summary>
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

    /// <summary>Whether a line only names the channel.</summary>
    public static bool IsEnterLine(P_ChatData line) => line.ID == EnterLine;

    /// <summary>The id of the other player in a line that the player has sent or received.</summary>
    public static string OtherOf(P_ChatData line) => IsChatMine(line) ? line.RecvUserID : line.SendUserID;

    public static bool IsChatMine(P_ChatData chat) => chat.SendUserID == NetworkManager.ins.userData._id;

    public static bool IsChatFriend(P_ChatData chat) => IsFriend(chat.SendUserID);

    /// <summary>
    /// Whether a friend has written last, and the player has not seen it. The id that this device has noted is only compared for
    /// equality: it may be from another server, and each counts on its own.
    /// </summary>
    public bool IsUnread(string friend) =>
        IsFriend(friend)
        && lastLines.TryGetValue(friend, out var last)
        && last.Sender == friend
        && last.ID != LastRead(friend);

    public bool IsAnyUnread => lastLines.Keys.Any(IsUnread);

    /// <summary>Notes on this device that the player has seen the last line of a conversation.</summary>
    public void MarkRead(string friend)
    {
        if (IsUnread(friend))
            Preferences.Set(KeyOf(friend), lastLines[friend].ID.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// The friend to talk to next: any of those with unread lines, else the one to whom the player wrote last; null for none.
    /// </summary>
    public string? NextFriend()
    {
        string[] waiting = [.. lastLines.Keys.Where(IsUnread)];
        return waiting.Length > 0
            ? Dice.Cosmetic.GetItems(waiting, 1)[0]
            : FriendAllChatList.Find(static it => IsChatMine(it) && IsFriend(it.RecvUserID))?.RecvUserID;
    }

    /// <summary>Removes the conversation with a player who was a friend.</summary>
    public void FriendDeleteAfter(string friend)
    {
        FriendAllChatList.RemoveAll(it => OtherOf(it) == friend);
        UnknownFriendChatList.RemoveAll(it => OtherOf(it) == friend);
        lastLines.Remove(friend);
        Preferences.Delete(KeyOf(friend));
        Version++;
    }

    /// <summary>Moves the lines of players who have become friends to <see cref="FriendAllChatList"/>.</summary>
    /// <returns>Whether any were moved.</returns>
    public bool RefreshUnknownFriendChat()
    {
        var known = UnknownFriendChatList.FindAll(static it => IsFriend(OtherOf(it)));
        UnknownFriendChatList.RemoveAll(known.Contains);
        AddFriendLines(known);
        return known.Count > 0;
    }

    public void ResetUnknownFriendList() => UnknownFriendChatList.Clear();

    /// <summary>Adds the lines that are new, sorts the list from new to old and drops the oldest.</summary>
    /// <returns>Whether any line was new.</returns>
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

    // The id of the line that names the channel. The server's ids are positive.
    const long EnterLine = -1;

    // The sender and receiver of that line.
    const string NoUser = "-1";

    /// <summary>The newest line of a conversation.</summary>
    readonly record struct Mark(string Sender, long ID);

    // Lines of players who aren't known as friends.
    readonly List<P_ChatData> UnknownFriendChatList = [];

    // By a friend's id.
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

    void NoteLastLine(string friend, Mark mark)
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
