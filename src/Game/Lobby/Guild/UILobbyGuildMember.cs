using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The members of the guild, and the requests to join for players who may answer them.</summary>
public sealed class UILobbyGuildMember : UILobbyPopupBase
{
    public Tabs pages;
    public Text txtMemeberCount;
    public UIReuseGrid grid;
    public Text txtNone;

    /// <summary>The search field. It moves up if there are no tabs.</summary>
    public Rect search;
    public InputFocus inputSearch;
    public UIDropDown sortDropDown;
    public Node objRequestCount;
    public Text txtRequestCount;

    /// <summary>The list, which moves up as well.</summary>
    public Rect rectScroll;

    /// <summary>Whether the guild has no room for another member.</summary>
    public static bool IsFull => Guild is { } guild && Members.Count >= guild.MaxMembCnt;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UIGuildMemberItem)it).screen = this;
        inputSearch.Limit = PLAY_DATA.ins.dataSystem.GetInt("NickNameMaxCount", CDefine.MaxName);
        inputSearch.Submit.Add(_ => ClickSearch());
        sortDropDown.AddBtn(["SM_Guild_AP", "SM_Guild_Grade", "SM_Guild_New"], (int)Order.Grade);
        sortDropDown.Change.Add(_ => SetList(keepsPlace: false));
        pages.Change.Add(_ => ClickTab());
        searchPlace = search.Anchored.Y;
        sortPlace = sortDropDown.Rect.Anchored.Y;
        listTop = rectScroll.OffsetMax.Y;
        NetworkManager.Screens.Subscribe(ScreenEvent.GuildMembers, this, FollowMembers);
        NetworkManager.Screens.Subscribe(ScreenEvent.Guild, this, FollowGuild);
        // The member has left, or somebody else has removed them.
        NetworkConnector.Answers.Subscribe(nameof(Result.SE_InvalidGuildMember), this, TellGone);
    }

    public override void Show()
    {
        if (UILobbyGuildList.ShowInstead())
            return;
        base.Show();
        pages.Open = MemberTab;
        sortDropDown.Select((int)Order.Grade);
        searched = "";
        inputSearch.SetQuietly("");
        SetPlaces();
        SetList(keepsPlace: false);
        NetworkManager.ins.SendGuildMemberData(valueLoading: PLAY_DATA.ins.pGuildMember is null);
        Every(RefreshSeconds, AskAgain);
    }

    public override void Hide()
    {
        CancelCalls();
        base.Hide();
        if (!LobbyManager.ins.Find<UILobbyGuild>()!.IsOpen)
            LobbyManager.ins.lobbyShips.guild.Hide();
    }

    /// <summary>Searches for a member by the whole name. An empty name shows all members again, by rank.</summary>
    public void ClickSearch()
    {
        string name = inputSearch.Value.Trim();
        if (name.Length == 0 && searched.Length == 0)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_FriendSearchNickname"));
            return;
        }
        if (name.Length > 0 && !Members.Any(it => IsCalled(it, name)))
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_Guild_SameMemberNot"));
            inputSearch.SetQuietly("");
            return;
        }
        searched = name;
        if (name.Length == 0)
            sortDropDown.Select((int)Order.Grade);
        SetList(keepsPlace: false);
    }

    public void OnClickAccept(P_UserSimpleData who)
    {
        if (IsFull)
            LobbyManager.ins.popup.Show(Text.Strings(nameof(PLAY_DATA.SM_GuildMemberMax)));
        else
            NetworkManager.ins.SendGuildMemberManager(GuildManageType.OK, GuildMemberType.Max, who._id);
    }

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyGuild>()!.Show();

    enum Order
    {
        Power,
        Grade,
        LastSeen,
    }

    const int MemberTab = 0;
    const int RequestTab = 1;

    // The distance by which everything moves up if there are no tabs.
    const float TabsHeight = 76;

    /// <summary>The members as they were when the list was last shown, to notice changes.</summary>
    List<GuildMemberData> listed = [];

    /// <summary>The name of the member who alone is listed; empty for all.</summary>
    string searched = "";

    // The places below the tabs, as the layout has them.
    float searchPlace;
    float sortPlace;
    float listTop;

    static P_GuildData? Guild => PLAY_DATA.ins.pGuildData?.GuildData;

    static List<GuildMemberData> Members => PLAY_DATA.ins.pGuildMember ?? [];

    static bool IsCalled(GuildMemberData it, string name) => it.m_pData.Name == name;

    void ClickTab()
    {
        searched = "";
        inputSearch.SetQuietly("");
        sortDropDown.Select((int)Order.Grade);
        SetList(keepsPlace: false);
    }

    /// <summary>Requests the members again, because others join, leave and answer requests while the player looks.</summary>
    void AskAgain()
    {
        if (!IsOpen || NetworkConnector.ins.IsAsking)
            return;
        var request = NetworkManager.ins.SendGuildMemberData(valueLoading: false);
        request?.IsQuiet = true;
        // The player may have been sent away from the guild.
        request?.OnLost = LobbyManager.ins.Find<UILobbyGuild>()!.SendGuildData;
    }

    /// <summary>Shows changes among the members. When ranks or the number of members change, the list begins anew, sorted by rank.</summary>
    void FollowMembers()
    {
        bool isChanged = Members.Count != listed.Count || Members.Exists(HasNewRank);
        if (isChanged)
            sortDropDown.Select((int)Order.Grade);
        SetList(keepsPlace: !isChanged);
    }

    bool HasNewRank(GuildMemberData member) =>
        listed.Exists(it => it.m_pData._id == member.m_pData._id && Grade(it) != Grade(member));

    void SetPlaces()
    {
        bool hasTabs = PLAY_DATA.ins.MyGuildRank is { Is_RequestMsg: true };
        float up = hasTabs ? 0 : TabsHeight;
        pages.SetActive(hasTabs);
        search.Anchored = search.Anchored with { Y = searchPlace + up };
        sortDropDown.Rect.Anchored = sortDropDown.Rect.Anchored with { Y = sortPlace + up };
        rectScroll.OffsetMax = rectScroll.OffsetMax with { Y = listTop + up };
    }

    void SetList(bool keepsPlace)
    {
        if (!IsOpen || Guild is not { } guild)
            return;
        listed = Members;
        var requests = PLAY_DATA.ins.pGuildRequest;
        bool asks = pages.Open == RequestTab;
        txtMemeberCount.Value = $"{Members.Count:#,0}/{guild.MaxMembCnt:#,0}";
        pages.tabs[RequestTab].objAni.OrNull()?.SetActive(requests.Count > 0);
        search.Node.SetActive(!asks);
        sortDropDown.SetActive(!asks);
        objRequestCount.SetActive(asks);
        txtRequestCount.Value = $"{requests.Count}/{PLAY_DATA.ins.dataSystem.MostGuildRequests}";
        txtNone.Value = Text.Strings(asks ? "SM_Guild_RequestsNone" : "SM_Guild_SameMemberNot");
        grid.ChangeItem(
            asks ? requests.Select(static it => new UIFriendListData(it)) : Sorted(Members.Where(Fits)),
            keepsPlace
        );
        if (!keepsPlace)
            grid.PlayIntro();

        bool Fits(GuildMemberData it) => searched.Length == 0 || IsCalled(it, searched);
    }

    IEnumerable<GuildMemberData> Sorted(IEnumerable<GuildMemberData> members) =>
        (Order)sortDropDown.curSel switch
        {
            Order.Power => members.OrderByDescending(Power).ThenBy(Grade).ThenByDescending(Seen),
            Order.Grade => members.OrderBy(Grade).ThenByDescending(Power).ThenByDescending(Seen),
            _ => members.OrderByDescending(Seen).ThenBy(Grade).ThenByDescending(Power),
        };

    static int Power(GuildMemberData it) => it.SharedAP;

    static GuildMemberType Grade(GuildMemberData it) => it.m_pData.Grade;

    static DateTime Seen(GuildMemberData it) => it.m_pData.LoginDate;

    void FollowGuild()
    {
        if (IsOpen && PLAY_DATA.ins.pGuildData is null)
            LobbyManager.ins.uiTop.MoveLobbyMain();
    }

    void TellGone()
    {
        LobbyManager.ins.popup.Show(SYSTEM_UI_STRING.OfError(nameof(Result.SE_InvalidGuildMember)));
        LobbyManager.ins.uiGuildMemberPopup.Hide();
        NetworkManager.ins.SendGuildMemberData();
    }
}

/// <summary>A member in the list, or a player who asks to join.</summary>
public sealed class UIGuildMemberItem : UIReuseScrollViewCell<UIFriendListData>
{
    public UIGuildMember member;
    public Text txtTime;
    public Node objContrib;
    public Node objPoints;
    public Text txtQuestPoint;

    /// <summary>Shown to players who may manage this member.</summary>
    public ButtonObject btnManager;

    /// <summary>Shown to all other players.</summary>
    public ButtonObject btnInfo;

    /// <summary>The buttons to accept or refuse a request.</summary>
    public Node objRequest;
    public ButtonObject btnAccept;

    public UILobbyGuildMember? screen;

    public override void ResetData()
    {
        var person = m_Data.friendData;
        // Null for a player who asks to join.
        var joined = m_Data as GuildMemberData;
        bool isOther = joined is not null && person._id != NetworkManager.ins.userData._id;
        if (joined is null)
            member.SetData(m_Data);
        else
            member.SetData(joined);
        txtTime.Value = LastSeen.Words(person.LoginDate);
        bool isHere = LastSeen.IsHere(person.LoginDate);
        txtTime.Color = isHere ? Color.Accent : Color.Named("soft");
        objContrib.SetActive(joined is not null);
        objPoints.SetActive(joined is not null);
        txtQuestPoint.Value = joined?.QuestPoints ?? "";
        btnManager.SetActive(joined?.IsManageable == true);
        btnInfo.SetActive(isOther && !joined!.IsManageable);
        objRequest.SetActive(joined is null);
        btnAccept.Get<ButtonLook>()!.IsClosed = UILobbyGuildMember.IsFull;
    }

    public void OnClickInfo() => LobbyManager.ins.uiGuildMemberPopup.Show((GuildMemberData)m_Data);

    public void OnClickAccept() => screen!.OnClickAccept(m_Data.friendData);

    public void OnClickRefuse() =>
        NetworkManager.ins.SendGuildMemberManager(GuildManageType.No, GuildMemberType.Max, m_Data.friendData._id);
}
