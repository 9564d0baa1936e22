using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game;

/// <summary>
/// Who flies along: a stranger who passes by, a friend, or somebody of the guild. It lies over the screen that asks, which is told at
/// once whom the player takes.
/// </summary>
[One]
public sealed class UILobbyPartySelect : UILobbyPopupBase
{
    public Tabs tabs;
    public FriendSelectListItem itemGuest;
    public Text objGuestNone;
    public Text txtList;
    public Text txtNotFound;
    public UIDropDown sortDropDown;
    public UIReuseGrid grid;

    /// <summary>It lies over windows, and is none.</summary>
    public override IReadOnlyList<WindowsName> Windows => [];

    public override void Init()
    {
        base.Init();
        sortDropDown.AddBtn(["SM_Friend_LastOnline", "SM_Friend_AP", "SM_Friend_Nickname"]);
        sortDropDown.Change.Add(_ => SetList());
        tabs.Change.Add(OnClickTab);
        grid.Made = it => Prepare((FriendSelectListItem)it);
        Prepare(itemGuest);
        NetworkManager.Screens.Join(ScreenCall.GuildMembers, this, SetList);
    }

    /// <param name="what">Battles and errands tire each for themselves.</param>
    /// <param name="passerby">The stranger, if there is one.</param>
    /// <param name="selected">The id of who flies along already; empty for nobody.</param>
    /// <param name="told">Gets whom the player takes.</param>
    public void Show(
        RecommendType what,
        SideType side,
        int era,
        P_UserSimpleData? passerby,
        string selected,
        Action<FriendSelectListData> told
    )
    {
        (this.what, this.side, this.era, selectfriend, selectCallBack) = (what, side, era, selected, told);
        guest = passerby is not { FlagShip.RecordID.Length: > 0 } ? null : new FriendSelectListData(EPartyType.Recomm, passerby);
        Crossfade.Begin();
        SetRenderTextrueBg();
        if (!IsOpen)
            LobbyManager.ins.uiTop.AddBack(Hide);
        obj.SetActive(true);
        tabs.Open = FriendTab;
        sortDropDown.Select((int)CompanionOrder.LastOnline);
        SetList();
        Every(1, CountDown);
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        CancelCalls();
        Crossfade.Begin();
        sortDropDown.ClickBack();
        obj.SetActive(false);
        LobbyManager.ins.uiTop.FncBackList_LastestRemove(Hide);
    }

    const int FriendTab = 0;
    const int GuildTab = 1;

    RecommendType what;
    SideType side;
    int era;
    string selectfriend = "";
    Action<FriendSelectListData>? selectCallBack;
    FriendSelectListData? guest;
    List<FriendSelectListData> list = [];

    void Prepare(FriendSelectListItem cell) => (cell.m_OnClick, cell.Wanted) = (OnClickParty, () => (what, side));

    void OnClickTab(int tab)
    {
        if (tab == GuildTab && PLAY_DATA.ins.pGuildData?.GuildData is null)
        {
            tabs.Open = FriendTab;
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_Friend_GuildJoinNot_Tool");
            return;
        }
        SetList();
    }

    /// <summary>Draws those of the open tab in their order.</summary>
    void SetList()
    {
        if (!IsOpen)
            return;
        bool isGuild = tabs.Open == GuildTab;
        if (isGuild && PLAY_DATA.ins.pGuildMember is null)
            NetworkManager.ins.SendGuildMemberData();
        list = isGuild
            ?
            [
                .. (PLAY_DATA.ins.pGuildMember ?? [])
                    .Where(static it => it.IsShare && it._id != NetworkManager.ins.userData._id)
                    .Select(static it => new FriendSelectListData(EPartyType.Guild, it)),
            ]
            :
            [
                .. NetworkManager.ins.FriendData.FriendList.Select(static it => new FriendSelectListData(
                    EPartyType.Friend,
                    it
                )),
            ];
        list.Sort(FriendSelectListData.OrderOf((CompanionOrder)sortDropDown.curSel, what, side, era));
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

    /// <summary>Those who rest are ready when their time is over.</summary>
    void CountDown()
    {
        if (!IsOpen)
            CancelCalls();
        else if (list.Exists(it => it.RestsUntil(what) != default))
            grid.VisibleCellAllUpdate();
    }

    void OnClickParty(FriendSelectListData chosen)
    {
        // Friends bring points, which the player may have no room for.
        if (chosen.m_PartyType != EPartyType.Friend || UILobbyMaxValue.CheckMaxFriendPlay(Select))
            Select();

        void Select()
        {
            selectfriend = chosen.m_UserSimpleData._id;
            Mark();
            Refresh();
            selectCallBack?.Invoke(chosen);
        }
    }
}
