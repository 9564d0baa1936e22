using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row of the chat.</summary>
public sealed class UIChattingListData : ISizedRow
{
    public enum ChatCellType
    {
        Other,
        Me,

        /// <summary>News, and the note that the player has entered a channel.</summary>
        System,
    }

    public ChatCellType Type { get; private init; }
    public string Message { get; private init; } = "";
    public string Name { get; private init; } = "";
    public DateTime Date { get; private init; }

    /// <summary>The age of the line as text.</summary>
    public string Age =>
        (age ??= new TimeWords(() => LastSeen.Rounded(NetworkManager.ins.GetCurrentTime() - Date))).Text;

    /// <summary>The sender; null for news.</summary>
    public P_UserSimpleData? User { get; private init; }
    public bool IsFriend { get; private init; }

    /// <summary>Whether only the player and the friend can read the line.</summary>
    public bool IsPrivate { get; private init; }

    /// <summary>Whether the line only tells that the player has entered a channel.</summary>
    public bool IsEnterLine { get; private init; }

    public int FontSize { get; private set; }

    /// <summary>The height of the text with all its lines.</summary>
    public float TextHeight { get; private set; }

    float ISizedRow.CellSize => TextHeight + (Type == ChatCellType.System ? NewsRoom : HeadRoom);

    /// <summary>The row for a line of the channel, of a friend or of the guild.</summary>
    /// <param name="inConversation">Whether only one conversation is listed. Otherwise private lines tell who has written to
    /// whom.</param>
    public static UIChattingListData Of(P_ChatBase line, bool inConversation)
    {
        var hub = NetworkManager.ins;
        // Null for lines of the guild. Those of friends have only the ids of both players.
        var chat = line as P_ChatData;
        if (chat is not null && CHAT_DATA_LIST.IsEnterLine(chat))
            return News(line.Chat, line.Date, isEnterLine: true);
        // News of the guild has no sender.
        if (line.SendUser is null && chat is null)
            return News(GuildNews(line.Chat), line.Date);
        string id = line.SendUser?._id ?? chat!.SendUserID;
        bool isMine = id == hub.userData._id;
        bool isPrivate = line.SendUser is null && !inConversation;
        var friend = hub.dicFriendID.GetValueOrDefault(id);
        return new()
        {
            Type = isMine ? ChatCellType.Me : ChatCellType.Other,
            Message = PilotWords.Decode(line.Chat),
            Date = line.Date,
            User = friend ?? line.SendUser,
            IsFriend = friend is not null && chat is not null,
            IsPrivate = isPrivate,
            Name =
                !isMine ? NameOf(friend ?? line.SendUser)
                : isPrivate ? $"{hub.userData.Name} > {hub.GetFriendIDtoNAME(chat!.RecvUserID)}"
                : hub.userData.Name,
        };
    }

    public static UIChattingListData Of(P_SystemMessageData notice) =>
        News(NetworkManager.TextOf(notice), notice.BeginDate);

    /// <summary>The row for news about a player's rare find.</summary>
    public static UIChattingListData OfFind(P_ChatData line) =>
        News(
            Json.TryRead(line.Chat, out P_SystemChatMessage find) ? CHAT_DATA_LIST.GetSystemChatFirstMessage(find) : "",
            line.Date
        );

    /// <summary>Measures the height of the text. That is slow, so it is done only once for each font size.</summary>
    public void Measure(Text text, int fontSize)
    {
        if (FontSize == fontSize)
            return;
        FontSize = fontSize;
        text.FontSize = fontSize;
        text.Value = Message;
        TextHeight = text.HeightIn(Type == ChatCellType.System ? NewsWidth : BubbleWidth);
    }

    TimeWords? age;

    // The height that a row needs in addition to its text: for news, and for the words of a player.
    const float NewsRoom = 28;
    const float HeadRoom = 70;

    // The width of the text: for news, and for the words of a player.
    const float NewsWidth = 528;
    const float BubbleWidth = 416;

    static UIChattingListData News(string message, DateTime date, bool isEnterLine = false) =>
        new()
        {
            Type = ChatCellType.System,
            Message = message,
            Date = date,
            IsEnterLine = isEnterLine,
        };

    static string NameOf(P_UserSimpleData? it) =>
        it is null ? ""
        : it.Name is { Length: > 0 } name ? name
        : it._id;

    /// <summary>The text of the guild's news, which the server sends as the key of a text and a name: "KEY:somebody".</summary>
    static string GuildNews(string chat) =>
        chat.IndexOf(':') is > 0 and var at ? Utility.Fill(Text.Strings(chat[..at]), chat[(at + 1)..]) : chat;
}
