using Vimra.Engine;

namespace Vimra.Game;

// The lines of the open page, with the newest at the bottom.
public sealed partial class UIChatting
{
    /// <summary>The seconds in which a new line moves in.</summary>
    const float RiseSeconds = 0.25f;

    /// <summary>The number of lines that can move in together. If there are more, the list is shown anew.</summary>
    const int MostRising = 3;

    /// <summary>The rows by their lines, so that each text is measured only once.</summary>
    readonly Dictionary<object, UIChattingListData> known = [];
    List<UIChattingListData> rows = [];

    /// <summary>The version of the chat that the list shows; -1 if it has to be shown anew.</summary>
    int listedVersion = -1;

    /// <summary>The ids of the friends and guilds whose lines the server has sent.</summary>
    readonly HashSet<string> received = [];

    /// <summary>The id of the friend or guild in the open conversation; empty on pages with the lines of several.</summary>
    string Conversation =>
        isGuild ? guildChat.Guild
        : Tab == TabType.FRIEND ? friendId
        : "";

    /// <summary>Notes that the lines of a friend or guild have come. From now on the list can tell that there are none.</summary>
    void MarkReceived(string conversation)
    {
        received.Add(conversation);
        SetData();
    }

    /// <summary>Rebuilds all rows, for another page, font size or names.</summary>
    /// <param name="keepsPlace">Whether the list stays where it is. Otherwise it begins with the newest line.</param>
    void Rebuild(bool keepsPlace = false)
    {
        known.Clear();
        listedVersion = -1;
        if (!keepsPlace)
            rows = [];
        SetData();
        if (!keepsPlace)
            grid.PlayIntro();
    }

    void SetData()
    {
        if (!IsOpen)
            return;
        ShowConversation();
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].objAni.OrNull()?.SetActive(i == (int)TabType.FRIEND && Store.IsAnyUnread);
        // The open conversation is read by now: other friends are waiting behind this button.
        btnFriendSearch.ActiveHit(Store.IsAnyUnread);
        ListLines();
        objSilent.SetActive(rows.Count == 0 && received.Contains(Conversation));
    }

    void ListLines()
    {
        int version = isGuild ? guildChat.Version : Store.Version;
        if (version == listedVersion)
            return;
        listedVersion = version;
        var before = rows;
        rows = [.. Lines().Where(static it => it.Message.Length > 0)];
        foreach (var row in rows)
            row.Measure(m_HeightItem, fontSize);
        int more = rows.Count - before.Count;
        if (before.Count > 0 && more is > 0 and <= MostRising && rows.Skip(more).SequenceEqual(before))
            for (int i = more - 1; i >= 0; i--)
                grid.InsertItem(0, rows[i], RiseSeconds);
        else
            grid.ChangeItem(rows, keepsPlace: before.Count > 0);
    }

    IEnumerable<UIChattingListData> Lines()
    {
        if (isGuild)
            return guildChat.Lines.Select(it => RowOf(it, inConversation: true));
        var news = Store
            .systemChat.Select(it => Keep(it, static line => UIChattingListData.Of(line)))
            .Concat(Store.systemGachaChats.Select(it => Keep(it, UIChattingListData.OfFind)));
        var channel = Store.ChannelChatList.Select(it => RowOf(it, inConversation: false));
        return Tab switch
        {
            TabType.CHANNEL => channel,
            TabType.FRIEND => Store
                .FriendAllChatList.Where(it => CHAT_DATA_LIST.OtherOf(it) == friendId)
                .Select(it => RowOf(it, inConversation: true)),
            TabType.SYSTEM => ByDate(news.Concat(channel.Where(static it => it.IsEnterLine))),
            _ => ByDate(
                news.Concat(channel).Concat(Store.FriendAllChatList.Select(it => RowOf(it, inConversation: false)))
            ),
        };

        // The sort is stable, so that lines of the same second keep their order.
        static IEnumerable<UIChattingListData> ByDate(IEnumerable<UIChattingListData> all) =>
            all.OrderByDescending(static it => it.Date);
    }

    UIChattingListData RowOf(P_ChatBase line, bool inConversation) =>
        known.TryGetValue(line, out var row) ? row : known[line] = UIChattingListData.Of(line, inConversation);

    UIChattingListData Keep<T>(T it, Func<T, UIChattingListData> make)
        where T : class => known.TryGetValue(it, out var row) ? row : known[it] = make(it);

    /// <summary>Shows the friend of the open conversation, and marks the friend's lines as read.</summary>
    void ShowConversation()
    {
        objTalk.SetActive(IsWithFriend && friendId.Length > 0);
        txtChattingNot.SetActive(IsWithFriend && friendId.Length == 0);
        txtChattingNot.GetBelow<Text>()!.Value = Text.Strings(
            NetworkManager.ins.dicFriendID.Count == 0 ? "SM_ChattingFriendNone" : "SM_ChattingFriendChoiceNot"
        );
        if (!IsWithFriend || friendId.Length == 0)
            return;
        txtTalk.Value = Utility.Fill(
            Text.Strings("SM_ChattingFriendName"),
            NetworkManager.ins.GetFriendIDtoNAME(friendId)
        );
        if (!Store.IsUnread(friendId))
            return;
        Store.MarkRead(friendId);
        NetworkManager.Screens.Publish(ScreenEvent.Alarms);
    }
}
