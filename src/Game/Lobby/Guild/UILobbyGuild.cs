using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The guild's screen: its name and level, the player's rank in it, and the ships that members lend. Shop, quests and the like
/// open as pages over it.
/// </summary>
[SceneSingleton]
public sealed partial class UILobbyGuild : UILobbyPopupBase
{
    /// <summary>The pages of the screen; Main for none.</summary>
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

    /// <summary>What the screen shows for <see cref="GuildContent.Main"/>: hidden while a page is open.</summary>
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

    public UIGuildSetting setting;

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

    /// <summary>The tag above the player's ship. It is copied for the other ships.</summary>
    public UIObjectTxt2 uiMemberName;

    /// <summary>Shown in place of the player's ship if none is lent.</summary>
    public Text txtNoneAWShare;

    // Two features that don't exist yet. The platform's settings decide whether their buttons are shown.
    public ButtonObject btnStage;
    public ButtonObject btnBattle;

    public GuildContent guildContent { get; private set; }

    public override bool HasStepInside => guildContent != GuildContent.Main;

    public override void Init()
    {
        base.Init();
        foreach (var page in Node.GetAllBelow<UILobbyGuildPage>())
            pages[page.Content] = page;
        NetworkManager.Screens.Subscribe(ScreenEvent.Guild, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.GuildMembers, this, RefreshMembers);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, RefreshPage);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, RefreshPage);
        NetworkConnector.Answers.Subscribe(nameof(Result.SE_InvalidGuild), this, TellGone, alsoHidden: true);
        btnStage.SetActive(!PLAY_DATA.ins.launching_btns.Contains(LaunchSwitch.NoGuildStages));
        btnBattle.SetActive(!PLAY_DATA.ins.launching_btns.Contains(LaunchSwitch.NoGuildBattles));
        var places = LobbyManager.ins.Places;
        places[RADER_DATA_LIST.RaderCode.GuildMove] = new() { Open = _ => GuildList.ShowList() };
        places[RADER_DATA_LIST.RaderCode.GuildDonationMove] = Place(GuildContent.Donate);
        places[RADER_DATA_LIST.RaderCode.GuildRequestMove] = Place(GuildContent.ItemRequest);
    }

    public override void Show() => Show(GuildContent.Main);

    /// <summary>Opens the screen with one of its pages, or with none.</summary>
    public void Show(GuildContent content)
    {
        if (UILobbyGuildList.ShowInstead())
            return;
        base.Show();
        ShowContent(content);
        Refresh();
        SendGuildData(SendGuildMemberData);
        Every(RefreshSeconds, SendGuildData);
        Every(1, Tick);
        Tick();
    }

    public override void Restore(BeforWindow from) =>
        Show(from.args is [GuildContent content, ..] ? content : GuildContent.Main);

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(GetGuildBeforWindow(guildContent));

    /// <summary>The entry that leads back to a page of this screen.</summary>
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

    /// <summary>Opens a page, or closes it with GuildContent.Main.</summary>
    public void ShowContent(GuildContent content)
    {
        if (IsOpen && home.IsActive != (content == GuildContent.Main))
            Crossfade.Begin();
        ClosePage();
        guildContent = content;
        if (pages.TryGetValue(content, out var page))
        {
            // The page's background is a blurred picture of the hall, so the hall must be loaded.
            if (!LobbyManager.ins.lobbyShips.guild.IsEntered)
                EnterHall();
            page.Show();
            home.SetActive(false);
            if (page.HasMoney)
                LobbyManager.ins.uiTop.ShowTop();
            else
                LobbyManager.ins.uiTop.HideTop();
            // Pages have guides of their own.
            Service<ILobbyTutorials>.Found?.StartTutorial(CURRENT_POPUP);
            return;
        }
        guildContent = GuildContent.Main;
        home.SetActive(true);
        LobbyManager.ins.uiTop.ShowTop();
        EnterHall();
    }

    /// <summary>Shows the guild's hall behind this screen or another one of the guild.</summary>
    public void EnterHall()
    {
        if (Guild is { } guild)
            LobbyManager.ins.lobbyShips.guild.Show(guild.SideType, uiMemberName);
    }

    public void ClickShop() => ShowContent(GuildContent.Shop);

    public void ClickSkill() => ShowContent(GuildContent.Skill);

    public void ClickDonate() => ShowContent(GuildContent.Donate);

    public void ClickRequest() => ShowContent(GuildContent.ItemRequest);

    public void ClickQuest() => ShowContent(GuildContent.Quest);

    public void ClickPersonList() => GoInside(static () => LobbyManager.ins.Find<UILobbyGuildMember>()!.Show());

    public void ClickShare() => GoInside(static () => LobbyManager.ins.Find<UILobbyGuildShare>()!.Show());

    public void ClickChatting() =>
        LobbyManager.ins.uiTop.GoOn(static () => LobbyManager.ins.Find<UIChatting>()!.ShowGuildChat());

    public void ClickEdit() => setting.Show();

    public void ClickLater() => LobbyManager.ins.popup.Show(Text.Strings("SM_GuildStageBattleNot"));

    public void ClickNotice() => SetNotice(!isNoticeDetail);

    /// <summary>Tells where the guild gains experience.</summary>
    public void ClickGuildExp() => ShowWays(LightLevel, DarkLevel, "SM_GuildLevelTitle");

    /// <summary>Tells how the player's contribution grows.</summary>
    public void ClickGuildContrib() => ShowWays(LightContribution, DarkContribution, "SM_GuildContributeTitle");

    /// <summary>Asks whether to stop closing the guild.</summary>
    public void ClickCancel()
    {
        if (Guild is { } guild)
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(
                guild.Period,
                Text.Strings("SM_Guild_DisperseStart"),
                title: "",
                static () => NetworkManager.ins.SendGuildDestroyCancel(),
                Text.Strings("SM_GuildDestoryNot")
            );
    }

    // Rows in the table of shortcuts: where a guild of each side gains experience, and its members contribution.
    const int LightLevel = 109;
    const int LightContribution = 110;
    const int DarkLevel = 111;
    const int DarkContribution = 112;

    readonly Dictionary<GuildContent, UILobbyGuildPage> pages = [];
    RequestInfo? request;
    bool isNoticeDetail;

    // Whether the player goes on to another of the guild's screens, see GoInside. The hall, the place in space behind all of them,
    // stays loaded then.
    bool staysInside;

    static UILobbyGuildList GuildList => LobbyManager.ins.Find<UILobbyGuildList>()!;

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

    void ClosePage()
    {
        if (pages.TryGetValue(guildContent, out var page) && page.IsOpen)
            page.Hide();
    }
}
