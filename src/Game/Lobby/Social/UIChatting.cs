using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The chat: on the channel, with friends, and in the guild. It requests new lines again and again, even while it is closed, so
/// that the menu can mark unread ones.
/// </summary>
public sealed partial class UIChatting : UILobbyPopupBase
{
    /// <summary>The pages.</summary>
    public enum TabType
    {
        ALL,
        CHANNEL,
        FRIEND,
        SYSTEM,
    }

    public Tabs tabs;
    public UIReuseGrid grid;

    /// <summary>Shown if no friend has been chosen.</summary>
    public Node txtChattingNot;

    /// <summary>Shown in conversations without a line.</summary>
    public Node objSilent;
    public Node objNormal;

    // The name of the friend in the open conversation.
    public Node objTalk;
    public Text txtTalk;

    /// <summary>Opens the choice of another friend.</summary>
    public ButtonObject btnFriendSearch;

    // The field to write a line. The page of news has none.
    public Node objInputSend;
    public InputFocus inputSend;

    /// <summary>An invisible text that measures the height of lines.</summary>
    public Text m_HeightItem;
    public ButtonObject btnOption;
    public UIChattingOption option;
    public UIChattingFriendSelect friendSelect;
    public UIChattingPartner partner;

    // The distance of the list from the top of the screen: in the guild's chat, and in a conversation with a friend.
    public float guildTop;
    public float talkTop;

    /// <summary>The distance of <see cref="btnOption"/> from the top of the screen in the guild's chat.</summary>
    public float guildOptionTop;

    public override MenuSign Sign => new() { HasNews = Store.IsAnyUnread };

    public override void Init()
    {
        base.Init();
        fontSize = PLAY_DATA.ins.dataSystem.GetInt("ChattingFontDefault", 30);
        inputSend.Limit = PLAY_DATA.ins.dataSystem.GetInt("ChattingLimitCount", 80);
        inputSend.Submit.Add(_ =>
        {
            ClickSend();
            // The player can go on typing after sending a line.
            After(0, inputSend.Focus);
        });
        tabs.Change.Add(it => ClickTab((TabType)it));
        grid.Made = it => ((UIChattingItem)it).Chosen = ShowPartner;
        friendSelect.Chosen = SelectFriend;
        partner.Talk = DirectGo_FriendChat;
        var screens = NetworkManager.Screens;
        screens.Subscribe(ScreenEvent.Chat, this, SetData);
        screens.Subscribe(ScreenEvent.SystemChat, this, SetData);
        screens.Subscribe(ScreenEvent.Friends, this, ShowFriendsAnew);
        screens.Subscribe(ScreenEvent.Guild, this, FollowGuild);
        screens.Subscribe(ScreenEvent.LobbyEntered, this, LoopChatData, alsoHidden: true);
    }

    public override void Show() => Show(isGuildChat: false);

    /// <summary>Opens the chat of the guild, or the list of guilds if the player is in none.</summary>
    public void ShowGuildChat()
    {
        if (!UILobbyGuildList.ShowInstead())
            Show(isGuildChat: true);
    }

    public override void Restore(BeforWindow from)
    {
        if (from.args is [BeforWindow.WindowsName.Lobby_Guild])
            ShowGuildChat();
        else
            Show();
    }

    /// <summary>Remembers this screen. The entry of the guild's chat has the guild's window as its argument.</summary>
    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            isGuild
                ? new BeforWindow(CURRENT_POPUP, BeforWindow.WindowsName.Lobby_Guild)
                : new BeforWindow(CURRENT_POPUP)
        );

    public void ClickOption() => option.Show(fontSize, hasChannels: !isGuild);

    public void ClickFriendSearch() => friendSelect.Show();

    /// <summary>Sends the typed text, with bad words covered.</summary>
    public void ClickSend()
    {
        string text = inputSend.Value;
        if (text.Length == 0)
        {
            inputSend.Focus();
            return;
        }
        if (IsWithFriend && friendId.Length == 0)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_ChattingFriendChoiceNot"));
            return;
        }
        inputSend.SetQuietly("");
        string covered = text;
        PLAY_DATA.ins.dataFiltering.BadTextChange(ref covered);
        var hub = NetworkManager.ins;
        var request =
            isGuild ? hub.SendGuildChat(guildChat.Last, covered, AddGuildLines())
            : Tab == TabType.FRIEND ? hub.Send_ToFriendChat(covered, friendId)
            : hub.Send_ToChannelChat(covered);
        // A text that couldn't be sent returns to the field.
        request?.OnLost = () =>
        {
            if (inputSend.Value.Length == 0)
                inputSend.SetQuietly(text);
        };
        grid.SetPosition(0, seconds: 0.2f);
    }

    /// <summary>Opens the conversation with a friend.</summary>
    public void SelectFriend(string friend)
    {
        friendId = friend;
        RequestConversation();
        Rebuild();
    }

    /// <summary>Opens the conversation with a friend from another page.</summary>
    public void DirectGo_FriendChat(string friend)
    {
        if (isGuild)
            Show(isGuildChat: false);
        Tab = TabType.FRIEND;
        tabs.Open = (int)Tab;
        SelectFriend(friend);
        ShowHead();
    }

    /// <summary>Applies another font size or channel that the player has chosen.</summary>
    public void OptionPopupOK(int letters, int channel)
    {
        if (fontSize != letters)
        {
            fontSize = letters;
            Rebuild(keepsPlace: true);
        }
        var hub = NetworkManager.ins;
        if (isGuild || channel == hub.ChatChannelNO)
            return;
        if (hub.nextChannelChangeAbleTime <= hub.GetCurrentTime())
            hub.SendChatChannelChange(channel);
        else
            LobbyManager.ins.popup.Show(Text.Strings("SM_ChattingChannelCoolTime"));
    }

    protected override void CreateList()
    {
        optionY = btnOption.Rect.Anchored.Y;
        listTop = scroll!.Rect.OffsetMax.Y;
    }

    /// <summary>The shortest pause between two requests in seconds, even if the server sets less.</summary>
    const float LeastPause = 1;

    /// <summary>Whether the guild's chat is open, instead of the pages.</summary>
    bool isGuild;
    int fontSize;

    /// <summary>The id of the friend in the conversation; empty for none.</summary>
    string friendId = "";

    /// <summary>Whether a request for new lines is under way.</summary>
    bool isAsking;

    // The position of btnOption and the top of the list in the layout, which hold for all other pages.
    float optionY;
    float listTop;

    static CHAT_DATA_LIST Store => PLAY_DATA.ins.dataChat;

    /// <summary>The open page. It is kept for the next time the lobby opens.</summary>
    static TabType Tab
    {
        get => (TabType)Store.curCattingTab;
        set => Store.curCattingTab = (int)value;
    }

    /// <summary>Whether the page with the conversations of friends is open.</summary>
    bool IsWithFriend => !isGuild && Tab == TabType.FRIEND;

    void Show(bool isGuildChat)
    {
        isGuild = isGuildChat;
        guildChat.Enter(PLAY_DATA.ins.pGuildData?.GuildData?.GuildID ?? "");
        base.Show();
        tabs.Open = (int)Tab;
        LeaveFormerFriend();
        ShowHead();
        Rebuild();
        if (isGuild)
        {
            LobbyManager.ins.uiTop.HideTop();
            LoopGuildChatData();
        }
        LoopChatData();
    }

    void ClickTab(TabType value)
    {
        Tab = value;
        ShowHead();
        Rebuild();
        if (value == TabType.FRIEND)
            PickFriend();
        LoopChatData();
    }

    /// <summary>Opens the conversation with a friend who has written, or else the last one.</summary>
    void PickFriend()
    {
        string next = Store.NextFriend() ?? friendId;
        if (next.Length > 0)
            SelectFriend(next);
    }

    /// <summary>Updates the page after a change of the friends: names may have changed, or the friend may be gone.</summary>
    void ShowFriendsAnew() => Rebuild(keepsPlace: !LeaveFormerFriend());

    /// <summary>Ends the conversation with somebody who is no friend any more. False if there is none to end.</summary>
    bool LeaveFormerFriend()
    {
        if (friendId.Length == 0 || NetworkManager.ins.dicFriendID.ContainsKey(friendId))
            return false;
        friendId = "";
        return true;
    }

    /// <summary>Shows the head and the foot of the open page.</summary>
    void ShowHead()
    {
        objNormal.SetActive(!isGuild);
        objGuild.SetActive(isGuild);
        if (isGuild)
            SetGuildInfo();
        btnFriendSearch.SetActive(IsWithFriend);
        objInputSend.SetActive(isGuild || Tab != TabType.SYSTEM);
        btnOption.Rect.Anchored = btnOption.Rect.Anchored with { Y = isGuild ? -guildOptionTop : optionY };
        scroll!.Rect.OffsetMax = scroll.Rect.OffsetMax with
        {
            Y =
                isGuild ? -guildTop
                : IsWithFriend ? -talkTop
                : listTop,
        };
    }

    /// <summary>
    /// Requests new lines, and again after a pause, even if a request fails. While the chat is closed, only those of friends are
    /// requested.
    /// </summary>
    void LoopChatData()
    {
        CancelCall(LoopChatData);
        if (isAsking || NetworkManager.ins.AuthUrl.Length == 0)
            return;
        isAsking = true;
        NetworkManager.ins.Send_ReceiveChatList(
            isChannel: IsOpen && !isGuild,
            isFriend: true,
            friendUserID: null,
            _ => WaitForNext()
        );
    }

    /// <summary>Requests the whole conversation with the chosen friend. If that fails, it is requested again later.</summary>
    void RequestConversation()
    {
        string friend = friendId;
        NetworkManager.ins.Send_ReceiveChatList(
            isChannel: false,
            isFriend: true,
            friend,
            hasAnswer =>
            {
                if (hasAnswer)
                    MarkReceived(friend);
            }
        );
    }

    void WaitForNext()
    {
        isAsking = false;
        if (IsOpen && IsWithFriend && friendId.Length > 0 && !received.Contains(friendId))
            RequestConversation();
        var hub = NetworkManager.ins;
        float pause = IsOpen ? hub.ForegroundChatRefreshSec : hub.BackgroundChatRefreshSec;
        RestartCall(Math.Max(LeastPause, pause), LoopChatData);
    }

    void ShowPartner(P_UserSimpleData user)
    {
        if (user._id == NetworkManager.ins.userData._id)
            return;
        if (!isGuild)
            partner.Show(user);
        else if (PLAY_DATA.ins.pGuildMember?.Find(it => it.m_pData._id == user._id) is { } member)
            LobbyManager.ins.uiGuildMemberPopup.ShowMemberInfo(member);
    }
}
