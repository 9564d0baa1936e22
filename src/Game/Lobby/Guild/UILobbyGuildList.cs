using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The list of guilds that the player can join. Members of a guild come to its screen instead.</summary>
public sealed class UILobbyGuildList : UILobbyPopupBase
{
    public UIReuseGrid grid;
    public Text txtGuildNone;
    public InputFocus inputSearch;
    public UIDropDown sortDropDown;
    public ButtonObject btnRefresh;
    public ButtonObject btnCreate;

    public override MenuSign Sign => new() { HasNews = GuildNews.IsAny };

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIGuildItem)it).Chosen = OnClickJoin;
        inputSearch.Limit = UILobbyGuildCreate.LongestName;
        inputSearch.Submit.Add(_ => ClickSearch());
        sortDropDown.AddBtn(
            [
                "SM_Guild_LevelHigh",
                "SM_Guild_AutoJoinOrder",
                "SM_Guild_RequestJoinOrder",
                "SM_Guild_Light",
                "SM_Guild_Dark",
            ],
            (int)Order.LightSide
        );
        sortDropDown.Change.Add(_ =>
        {
            float place = grid.Place;
            SetList();
            grid.Place = place;
        });
    }

    public override void ShowFrom(UILobbyButton button) => ShowList();

    /// <summary>
    /// Opens the list as the player left it for the page of a guild. From elsewhere the known guilds are listed anew, without a
    /// search.
    /// </summary>
    public override void Restore(BeforWindow from)
    {
        if (data.Count == 0 || PLAY_DATA.ins.pGuildData is not null)
        {
            ShowList();
            return;
        }
        base.Show();
        if (from.LedTo == BeforWindow.WindowsName.Lobby_GuildCreate)
            return;
        inputSearch.SetQuietly("");
        ListAnew();
    }

    /// <summary>Lets the list ask anew when it opens next, because a guild in it is gone.</summary>
    public void Forget() => data = [];

    /// <summary>Opens the player's guild, or the list of guilds if the player has none.</summary>
    public void ShowList()
    {
        if (PLAY_DATA.ins.pGuildData is null)
        {
            Show();
            return;
        }
        // After joining a guild, back must not lead to this list.
        PLAY_DATA.ins.m_BeforWindowList.RemoveAll(it => it.m_Window == CURRENT_POPUP);
        LobbyManager.ins.Find<UILobbyGuild>()!.Show();
    }

    /// <summary>
    /// Opens the list instead of a screen for members if the player has been removed from the guild since the last visit.
    /// </summary>
    public static bool ShowInstead()
    {
        if (PLAY_DATA.ins.pGuildData is not null)
            return false;
        LobbyManager.ins.Find<UILobbyGuildList>()!.Show();
        return true;
    }

    public override void Show()
    {
        base.Show();
        inputSearch.SetQuietly("");
        Ask("");
    }

    public void ClickRefresh()
    {
        if (inputSearch.Value.Length > 0)
        {
            inputSearch.SetQuietly("");
            return;
        }
        if (refreshDateTime >= NetworkManager.ins.GetCurrentTime())
        {
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(
                refreshDateTime,
                Text.Strings("SM_RecommendRenewalTime"),
                title: ""
            );
            return;
        }
        hasRefreshed = true;
        btnRefresh.TurnIcon();
        Ask("");
    }

    public void ClickSearch()
    {
        string name = inputSearch.Value.Trim();
        if (name.Length == 0)
            LobbyManager.ins.popup.Show(Text.Strings("SM_Guild_NameWrite"));
        else
            Ask(name);
    }

    public void ClickCreate()
    {
        if (NetworkManager.ins.GuildRejoinTime is { } until)
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(until, Text.Strings("SM_Guild_WithdrawalCoolTime"), title: "");
        else
            LobbyManager.ins.uiTop.GoOn(static () => LobbyManager.ins.Find<UILobbyGuildCreate>()!.Show());
    }

    protected override void OnUpdate()
    {
        if (!IsOpen)
            return;
        btnCreate.Get<ButtonLook>()!.IsClosed = NetworkManager.ins.GuildRejoinTime is not null;
        btnRefresh.Get<ButtonLook>()!.IsClosed =
            inputSearch.Value.Length == 0 && refreshDateTime >= NetworkManager.ins.GetCurrentTime();
    }

    /// <summary>The orders of the list: which guilds come first.</summary>
    enum Order
    {
        HighestLevel,
        OpenToAll,
        OnRequest,
        LightSide,
        DarkSide,
    }

    /// <summary>The guilds of the last answer.</summary>
    List<P_GuildBase> data = [];

    /// <summary>The time until which btnRefresh can't be used again.</summary>
    DateTime refreshDateTime;

    /// <summary>Whether btnRefresh has been used. Before that there is no waiting time.</summary>
    bool hasRefreshed;

    void Ask(string name)
    {
        var request = NetworkManager.ins.SendGuildList(name, reply => Take(reply, name));
        // Guilds that are listed already stay.
        if (data.Count == 0)
            request?.OnLost = LeaveEmpty;
    }

    void Take(S2C_GuildList reply, string name)
    {
        if (!IsOpen)
            return;
        if (NetworkManager.ins.IsGuildMember)
        {
            EnterGuild();
            return;
        }
        bool isSearch = name.Length > 0;
        if (isSearch && reply.GuildList.Count == 0)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_Guild_AgreeNot"));
            inputSearch.SetQuietly("");
            return;
        }
        if (!isSearch && hasRefreshed)
            refreshDateTime = NetworkManager
                .ins.GetCurrentTime()
                .AddSeconds(PLAY_DATA.ins.dataSystem.GetValue("GuildRefreshCoolTime", 5));
        data = reply.GuildList;
        txtGuildNone.Value = Text.Strings("SM_Guild_JoinNot");
        ListAnew();
    }

    /// <summary>Opens the player's guild, which has accepted a request while the player was looking at the list.</summary>
    void EnterGuild() =>
        NetworkManager
            .ins.SendGuild(() =>
            {
                if (IsOpen)
                    LobbyManager.ins.uiTop.Arrive(ShowList);
            })
            ?.OnLost = LeaveEmpty;

    void ListAnew()
    {
        sortDropDown.Select((int)Order.LightSide);
        SetList();
        grid.PlayIntro();
    }

    void SetList() =>
        grid.ChangeItem(data.OrderByDescending(Rank).ThenBy(static it => it.Name, StringComparer.Ordinal));

    /// <summary>A number for the chosen order. Guilds with higher ones come first.</summary>
    int Rank(P_GuildBase guild) =>
        (Order)sortDropDown.curSel switch
        {
            Order.HighestLevel => guild.Lev,
            Order.OpenToAll => guild.JoinType == GuildJoinType.Immediate ? 1 : 0,
            Order.OnRequest => guild.JoinType == GuildJoinType.Accept ? 1 : 0,
            Order.LightSide => guild.SideType == SideType.LightSide ? 1 : 0,
            _ => guild.SideType == SideType.DarkSide ? 1 : 0,
        };

    void OnClickJoin(P_GuildBase guild) =>
        LobbyManager.ins.uiTop.GoOn(() => LobbyManager.ins.Find<UILobbyGuildCreate>()!.ShowJoin(guild));
}

/// <summary>A guild in the list, drawn as a town with a light for each member.</summary>
public sealed class UIGuildItem : UIReuseScrollViewCell<P_GuildBase>
{
    public Node objLightSide;
    public Node objDarkSide;

    // The lights in the colour of each side.
    public HorizonLights objLightBg;
    public HorizonLights objDarkBg;

    public Text txtName;
    public Text txtLv;
    public Text txtGuildMaster;
    public Text txtJoinType;
    public Text txtMemberCount;
    public ButtonObject btnJoin;
    public Action<P_GuildBase>? Chosen;

    public override void ResetData()
    {
        bool isDark = m_Data.SideType == SideType.DarkSide;
        objLightSide.SetActive(!isDark);
        objDarkSide.SetActive(isDark);
        objLightBg.SetActive(!isDark);
        objDarkBg.SetActive(isDark);
        var lights = isDark ? objDarkBg : objLightBg;
        lights.Lit = m_Data.MembCnt;
        lights.Room = m_Data.MaxMembCnt;
        txtName.Value = m_Data.Name;
        txtLv.Value = $"{m_Data.Lev}";
        txtGuildMaster.Value = m_Data.Master;
        txtJoinType.Value = Text.Strings(
            m_Data.JoinType == GuildJoinType.Accept ? "SM_Guild_RequestJoin" : "SM_Guild_AutoJoin"
        );
        txtMemberCount.Value = $"{m_Data.MembCnt:#,0}/{m_Data.MaxMembCnt:#,0}";
    }

    public void OnClick() => Chosen?.Invoke(m_Data);
}
