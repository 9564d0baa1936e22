using Vimra.Engine;

namespace Vimra.Game;

// The chat of the guild.
public sealed partial class UIChatting
{
    public Node objGuild;
    public Text txtGuildName;
    public Image imgSide;
    public Text txtGuildLv;
    public Slider sliderGuildExp;
    public Text txtGuildExp;

    /// <summary>Opens the list of members. The button shows their number.</summary>
    public ButtonObject btnPersonList;

    public void ClickGuildMemeber() =>
        LobbyManager.ins.uiTop.GoOn(static () =>
            LobbyManager.ins.Find(BeforWindow.WindowsName.Lobby_GuildMember)?.Show()
        );

    readonly GuildChatLog guildChat = new();

    /// <summary>Requests new lines again and again while the guild's chat is open.</summary>
    void LoopGuildChatData()
    {
        CancelCall(LoopGuildChatData);
        if (!IsOpen || !isGuild)
            return;
        NetworkManager.ins.SendGuildChatList(guildChat.Last, AddGuildLines())?.OnLost = LoseGuildLines;
    }

    /// <summary>Goes on asking, unless the player has been sent away from the guild.</summary>
    void LoseGuildLines()
    {
        WaitForGuild();
        // The lobby may have gone before the refusal came.
        LobbyManager.ins?.Find<UILobbyGuild>()?.SendGuildData();
    }

    void WaitForGuild() =>
        RestartCall(Math.Max(LeastPause, NetworkManager.ins.BackgroundChatRefreshSec), LoopGuildChatData);

    /// <summary>
    /// The callback for new lines of the current guild. GuildChatLog ignores them if the player joins another one meanwhile.
    /// </summary>
    Action<List<P_GdChatData>> AddGuildLines()
    {
        string guild = guildChat.Guild;
        return lines =>
        {
            guildChat.Add(guild, lines);
            MarkReceived(guild);
            WaitForGuild();
        };
    }

    /// <summary>Leaves the guild's chat if the player isn't a member any more.</summary>
    void FollowGuild()
    {
        if (IsOpen && isGuild && PLAY_DATA.ins.pGuildData is null)
            LobbyManager.ins.uiTop.MoveLobbyMain();
    }

    void SetGuildInfo()
    {
        if (PLAY_DATA.ins.pGuildData?.GuildData is not { } guild)
            return;
        txtGuildName.Value = guild.Name;
        imgSide.Sprite = GuildDisplay.SignOf(guild.SideType);
        txtGuildLv.Value = Utility.Fill(Text.Strings("SM_Level"), guild.Lev);
        GuildDisplay.ShowExperience(guild, sliderGuildExp, txtGuildExp);
        btnPersonList.txt!.Value = UIFriend.CountOf(guild.MembCnt, guild.MaxMembCnt);
    }
}
