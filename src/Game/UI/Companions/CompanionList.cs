using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The companions that a player can take along: a stranger who passes by, friends, and members of the guild.</summary>
public sealed class CompanionList : Component
{
    public Tabs tabs;
    public FriendSelectListItem itemGuest;
    public Text objGuestNone;
    public Text txtList;
    public Text txtNotFound;
    public UIDropDown sortDropDown;
    public UIReuseGrid grid;

    /// <param name="refuse">Tells the player why the guild's tab stays closed.</param>
    /// <param name="mayTake">Asks the player if friend points would be lost. Returns true if there is nothing to ask; otherwise a
    /// yes runs the action.</param>
    public void Init(Action<string> refuse, Func<Action, bool> mayTake)
    {
        this.refuse = refuse;
        this.mayTake = mayTake;
        sortDropDown.AddBtn(["SM_Friend_LastOnline", "SM_Friend_AP", "SM_Friend_Nickname"]);
        sortDropDown.Change.Add(_ => SetList());
        tabs.Change.Add(OnClickTab);
        grid.Made = it => Prepare((FriendSelectListItem)it);
        Prepare(itemGuest);
        NetworkManager.Screens.Subscribe(ScreenEvent.GuildMembers, this, SetList);
    }

    /// <param name="done">Called with each companion that the player chooses.</param>
    public void Show(CompanionQuery value, Action<FriendSelectListData> done)
    {
        query = value;
        selectfriend = query.Selected;
        selectCallBack = done;
        guest = query.Passerby is { FlagShip.RecordID.Length: > 0 } stranger ? new(EPartyType.Recomm, stranger) : null;
        tabs.Open = FriendTab;
        sortDropDown.Select((int)CompanionOrder.LastOnline);
        SetList();
        Every(1, CountDown);
    }

    protected override void OnDisabled()
    {
        CancelCalls();
        sortDropDown.ClickBack();
    }

    const int FriendTab = 0;
    const int GuildTab = 1;

    Action<string> refuse = null!;
    Func<Action, bool> mayTake = null!;
    CompanionQuery query = null!;

    /// <summary>The user id of the chosen companion; empty for none.</summary>
    string selectfriend = "";
    Action<FriendSelectListData>? selectCallBack;

    /// <summary>The stranger who passes by; null if there is none.</summary>
    FriendSelectListData? guest;
    List<FriendSelectListData> list = [];

    static IEnumerable<FriendSelectListData> Friends =>
        PLAY_DATA
            .ins.dataFriend.Of(FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS)
            .Select(static it => new FriendSelectListData(EPartyType.Friend, it.friendData));

    /// <summary>The members of the player's guild who lend their ships.</summary>
    static IEnumerable<FriendSelectListData> GuildMembers =>
        (PLAY_DATA.ins.pGuildMember ?? [])
            .Select(static it => it.m_pData)
            .Where(static it => it.IsShare && it._id != NetworkManager.ins.userData._id)
            .Select(static it => new FriendSelectListData(EPartyType.Guild, it));

    void Prepare(FriendSelectListItem cell)
    {
        cell.m_OnClick = OnClickParty;
        cell.Wanted = () => (query.What, query.Side);
    }

    void OnClickTab(int tab)
    {
        if (tab == GuildTab && PLAY_DATA.ins.pGuildData?.GuildData is null)
        {
            tabs.Open = FriendTab;
            refuse(Text.Strings("SM_Friend_GuildJoinNot_Tool"));
            return;
        }
        SetList();
    }

    /// <summary>Fills the list with the companions of the open tab, sorted.</summary>
    void SetList()
    {
        bool isGuild = tabs.Open == GuildTab;
        if (isGuild && PLAY_DATA.ins.pGuildMember is null)
            NetworkManager.ins.SendGuildMemberData();
        list = [.. isGuild ? GuildMembers : Friends];
        list.Sort(FriendSelectListData.OrderOf((CompanionOrder)sortDropDown.curSel, query.What, query.Side, query.Era));
        txtList.Value = Text.Strings(isGuild ? "SM_Party_Guild" : "SM_Party_Friends");
        txtNotFound.Value = Text.Strings(isGuild ? "SM_Friend_GuildHaveNot" : "SM_Friend_HaveNot");
        txtNotFound.SetActive(list.Count == 0);
        Mark();
        grid.ChangeItem(list);
        grid.PlayIntro();
        itemGuest.SetActive(guest is not null);
        objGuestNone.SetActive(guest is null);
        Refresh();
    }

    /// <summary>Notes in the rows which companion is chosen.</summary>
    void Mark()
    {
        foreach (var it in guest is null ? list : list.Append(guest))
            it.m_IsSelect = it.m_UserSimpleData._id == selectfriend;
    }

    void Refresh()
    {
        grid.VisibleCellAllUpdate();
        if (guest is not null)
            itemGuest.UpdateData(guest);
    }

    /// <summary>Draws the rows anew each second while one of them shows a time of rest.</summary>
    void CountDown()
    {
        if (
            guest?.RestsUntil(query.What) > default(DateTime)
            || list.Exists(it => it.RestsUntil(query.What) != default)
        )
            Refresh();
    }

    void OnClickParty(FriendSelectListData chosen)
    {
        if (chosen.m_PartyType != EPartyType.Friend || mayTake(SelectParty))
            SelectParty();

        void SelectParty()
        {
            selectfriend = chosen.m_UserSimpleData._id;
            Mark();
            Refresh();
            selectCallBack?.Invoke(chosen);
        }
    }
}

/// <summary>The flight or errand for which a companion is chosen.</summary>
/// <param name="What">Whether for a battle or an errand. Companions rest from each separately.</param>
/// <param name="Passerby">The stranger, if there is one.</param>
/// <param name="Selected">The user id of the companion chosen before; empty for none.</param>
public sealed record CompanionQuery(
    RecommendType What,
    SideType Side,
    int Era,
    P_UserSimpleData? Passerby,
    string Selected = ""
);
