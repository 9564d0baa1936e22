using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// The guild's hall: who it is, what the player is in it, the ships that its members lend, and the ways to what they do together. Those
/// open as pages over it.
/// </summary>
[One]
public sealed partial class UILobbyGuild : UILobbyPopupBase
{
    /// <summary>What is open.</summary>
    public enum GuildContent
    {
        Main,
        Shop,
        ArcWing,
        Skill,
        ItemRequest,
        ItemRequestSelect,
        Donate,
        Chatting,
        Quest,
    }

    /// <summary>The hall without its pages.</summary>
    public Node home;
    public Text txtGuildName;
    public Image imgSide;
    public Text txtLv;
    public Slider sliderExp;
    public Text txtExp;
    public Text txtPersonCount;

    // The notice, in one line and in full.
    public Node objGuildNoitce;
    public Node objNoticeSimple;
    public Node objNoticeDetail;
    public Text txtSimpleNotice;
    public Text txtDetailNotice;

    public Node objMyInfo;
    public ProfileImage imgThumbnail;
    public Image imgRankMark;
    public Text txtNickname;
    public Text txtContribution;
    public Text txtContribExp;
    public Slider sliderContribution;

    public Node objButtons;
    public UILobbyButton btnQuest;
    public UILobbyButton btnShop;
    public UILobbyButton btnShare;
    public ButtonObject btnPersonList;
    public ButtonObject btnChatting;
    public Image imgQuest;
    public Text txtQuestRest;

    /// <summary>Counts down while the guild is being closed.</summary>
    public UIObjectTxt objGuildDestroy;
    public ButtonObject btnCancel;

    /// <summary>Floats over the player's ship; those of the others are copies.</summary>
    public UIObjectTxt2 uiMemberName;

    /// <summary>Stands where the ship would.</summary>
    public Text txtNoneAWShare;

    /// <summary>The ways to the ships that find no place in the hall.</summary>
    public Node AWScroll;

    // What guilds will do together one day. The platform has them shown.
    public ButtonObject btnStage;
    public ButtonObject btnBattle;

    public GuildContent guildContent { get; private set; }

    public override bool HasStepInside => guildContent != GuildContent.Main;

    public override void Init()
    {
        base.Init();
        foreach (var page in Node.GetAllBelow<UILobbyGuildPage>())
            pages[page.Content] = page;
        NetworkManager.Screens.Join(ScreenCall.Guild, this, Refresh);
        NetworkManager.Screens.Join(ScreenCall.GuildMembers, this, RefreshMembers);
        NetworkManager.Screens.Join(ScreenCall.Goods, this, RefreshPage);
        btnStage.SetActive(!PLAY_DATA.ins.launching_btns.Contains("notguildstage"));
        btnBattle.SetActive(!PLAY_DATA.ins.launching_btns.Contains("notguildbattle"));
        var places = LobbyManager.ins.Places;
        places[RADER_DATA_LIST.RaderCode.GuildMove] = new() { Open = _ => Towns.ShowList() };
        places[RADER_DATA_LIST.RaderCode.GuildDonationMove] = Place(GuildContent.Donate);
        places[RADER_DATA_LIST.RaderCode.GuildRequestMove] = Place(GuildContent.ItemRequest);
    }

    public override void Show() => Show(GuildContent.Main);

    /// <summary>Opens the hall, or one of its pages.</summary>
    public void Show(GuildContent content)
    {
        if (PLAY_DATA.ins.pGuildData is null)
        {
            // The player has been sent away since he was last here.
            Towns.ShowList();
            return;
        }
        base.Show();
        ShowContent(content);
        Refresh();
        SendGuildData(SendGuildMemberData);
        CancelCalls();
        Every(RefreshSeconds, SendGuildData);
        Every(1, Tick);
        Tick();
    }

    public override void Restore(BeforWindow from) =>
        Show(from.args is [GuildContent content, ..] ? content : GuildContent.Main);

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(GetGuildBeforWindow(guildContent));

    /// <summary>The way back to a page from wherever the player goes.</summary>
    public BeforWindow GetGuildBeforWindow(GuildContent content) => new(CURRENT_POPUP, content);

    public override bool Back(bool isHome)
    {
        if (isHome || !HasStepInside)
            return base.Back(isHome);
        var page = pages[guildContent];
        if (!page.StepBack())
            ShowContent(page.Before);
        return false;
    }

    public override void Hide()
    {
        CancelCalls();
        ClosePage();
        if (!staysInside)
            LobbyManager.ins.lobbyShips.guild.Hide();
        base.Hide();
    }

    /// <summary>Turns to a page, or back to the hall.</summary>
    public void ShowContent(GuildContent content)
    {
        if (IsOpen && home.IsActive != (content == GuildContent.Main))
            Crossfade.Begin();
        ClosePage();
        guildContent = content;
        if (pages.TryGetValue(content, out var page))
        {
            // The picture behind it shows the hall: that has to be lit once.
            if (!LobbyManager.ins.lobbyShips.guild.IsEntered)
                EnterHall();
            page.Show();
            home.SetActive(false);
            if (page.HasMoney)
                LobbyManager.ins.uiTop.ShowTop();
            else
                LobbyManager.ins.uiTop.HideTop();
            return;
        }
        guildContent = GuildContent.Main;
        home.SetActive(true);
        LobbyManager.ins.uiTop.ShowTop();
        EnterHall();
    }

    public void ClickShop() => ShowContent(GuildContent.Shop);

    public void ClickSkill() => ShowContent(GuildContent.Skill);

    public void ClickDonate() => ShowContent(GuildContent.Donate);

    public void ClickRequest() => ShowContent(GuildContent.ItemRequest);

    public void ClickQuest() => ShowContent(GuildContent.Quest);

    public void ClickPersonList() => GoInside(static () => LobbyManager.ins.Find<UILobbyGuildMember>()!.Show());

    public void ClickShare() => GoInside(static () => LobbyManager.ins.Find<UILobbyGuildShare>()!.Show());

    public void ClickChatting() =>
        LobbyManager.ins.uiTop.GoOn(static () =>
            LobbyManager.ins.Find(WindowsName.Lobby_Chat)?.Restore(new(WindowsName.Lobby_Chat, GuildContent.Chatting))
        );

    public void ClickEdit() => setting.Show();

    public void ClickLater() => LobbyManager.ins.popup.Show(Text.Strings("SM_GuildStageBattleNot"), null);

    public void ClickNextShips() => TurnShips(1);

    public void ClickShipsBefore() => TurnShips(-1);

    public void ClickNotice() => SetNotice(!isNoticeDetail);

    /// <summary>Where the guild gains experience.</summary>
    public void ClickGuildExp() => ShowWays(LightLevel, DarkLevel, "SM_GuildLevelTitle");

    /// <summary>Where the player's contribution grows.</summary>
    public void ClickGuildContrib() => ShowWays(LightContribution, DarkContribution, "SM_GuildContributeTitle");

    /// <summary>Asks before the guild stays after all.</summary>
    public void ClickCancel()
    {
        if (Guild is { } guild)
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(
                guild.Period,
                Text.Strings("SM_Guild_DisperseStart"),
                "",
                static () => NetworkManager.ins.SendGuildDestroyCancel(),
                Text.Strings("SM_GuildDestoryNot")
            );
    }

    const float RefreshSeconds = 10;

    // Rows of the table of places.
    const int LightLevel = 109;
    const int LightContribution = 110;
    const int DarkLevel = 111;
    const int DarkContribution = 112;

    public UIGuildSetting setting;

    readonly Dictionary<GuildContent, UILobbyGuildPage> pages = [];
    RequestInfo? asked;
    bool isNoticeDetail;

    // The player goes to another of the guild's rooms: its hall stays lit.
    bool staysInside;

    static UILobbyGuildList Towns => LobbyManager.ins.Find<UILobbyGuildList>()!;

    static P_GuildData? Guild => PLAY_DATA.ins.pGuildData?.GuildData;

    ShortcutPlace Place(GuildContent content) =>
        new()
        {
            WhyNot = static _ => Guild is null ? Text.Strings("SM_Friend_GuildJoinNot_Tool") : "",
            Open = _ => Show(content),
        };

    static void ShowWays(int light, int dark, string title) =>
        LobbyManager.ins.raderPopup.Show(Guild?.SideType == SideType.DarkSide ? dark : light, Text.Strings(title));

    void GoInside(Action open)
    {
        staysInside = true;
        try
        {
            LobbyManager.ins.uiTop.GoOn(open);
        }
        finally
        {
            staysInside = false;
        }
    }

    static void TurnShips(int way)
    {
        Crossfade.Begin();
        LobbyManager.ins.lobbyShips.guild.Turn(way);
    }

    void ClosePage()
    {
        if (pages.TryGetValue(guildContent, out var page) && page.IsOpen)
            page.Hide();
    }

    /// <summary>Lights the hall, for this screen or another of the guild's.</summary>
    public void EnterHall()
    {
        if (Guild is not { } guild)
            return;
        LobbyManager.ins.lobbyShips.guild.Show(guild.SideType, uiMemberName);
    }
}
