using Vimra.Engine;
using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

/// <summary>The screen of friends, with pages for friends, requests, the search for players, and invitations.</summary>
public sealed partial class UIFriend : UILobbyPopupBase
{
    public Tabs tabs;
    public UIReuseGrid grid;

    // Above the list of friends.
    public Node objFriends;
    public Text txtFriendCount;
    public UIDropDown sortDropDown;

    // Above the list of requests.
    public Node objRequests;
    public Text txtRequestCount;

    // Above the list of players who could become friends.
    public Node objSearch;
    public InputFocus inputSearch;
    public ButtonObject btnRefresh;

    // Shown instead of an empty list.
    public Node objNone;
    public Text txtNoneTitle;
    public Text txtNone;

    public override MenuSign Sign => new() { HasNews = Enum.GetValues<UIFriendTabMode>().Any(HasNews) };

    public override void Init()
    {
        base.Init();
        tabs.Change.Add(it =>
        {
            MarkNewsSeen();
            SetTab((UIFriendTabMode)it);
        });
        sortDropDown.AddBtn([.. orders.Select(static it => it.Name)]);
        sortDropDown.Change.Add(_ => SetData());
        inputSearch.Submit.Add(it =>
        {
            if (it.Length > 0)
                ClickSearch();
        });
        inputInviter.Submit.Add(_ => ClickInviter());
        grid.Made = it => ((UIFriendItem)it).Tab = () => curTab;
        NetworkManager.Screens.Subscribe(ScreenEvent.Friends, this, Refresh);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.FriendMove] = new()
        {
            Open = to =>
                // Shortcuts count the pages from 1.
                Open(to.Number is > 0 and <= Pages ? (UIFriendTabMode)(to.Number - 1) : UIFriendTabMode.FRIENDS),
        };
    }

    public override void Show() => Open(UIFriendTabMode.FRIENDS);

    public override void Restore(BeforWindow from) =>
        Open(from.args is [UIFriendTabMode tab, ..] ? tab : UIFriendTabMode.FRIENDS);

    public override void Hide()
    {
        CancelCalls();
        MarkNewsSeen();
        base.Hide();
    }

    /// <summary>Searches for the typed name.</summary>
    public void ClickSearch()
    {
        string name = inputSearch.Value.Trim();
        if (name.Length == 0)
            LobbyManager.ins.popup.Show(Text.Strings("SM_FriendSearchNickname"));
        else if (name.Equals(NetworkManager.ins.userData.Name, StringComparison.OrdinalIgnoreCase))
            GiveUpSearch("SM_MyNickNameSearchNot");
        else
            NetworkManager.ins.SendSearchFriend(name, ShowFound);
    }

    /// <summary>
    /// Returns from a search to the suggestions, or requests new ones. Those are available only after a waiting time.
    /// </summary>
    public void ClickRefresh()
    {
        if (inputSearch.Value.Length > 0)
        {
            inputSearch.SetQuietly("");
            Suggest();
            return;
        }
        if (!CanRefresh)
        {
            nextStartWait = true;
            LobbyManager.ins.uiGuildSmallPopup.ShowTime(
                NextRefresh,
                Text.Strings(PLAY_DATA.SM_RecommendRenewalTime),
                title: ""
            );
            return;
        }
        Suggest();
        btnRefresh.TurnIcon();
    }

    protected override void OnUpdate()
    {
        if (IsOpen)
            btnRefresh.Get<ButtonLook>()!.IsClosed = inputSearch.Value.Length == 0 && !CanRefresh;
    }

    /// <summary>With fewer suggestions than this, new ones are requested without a waiting time.</summary>
    const int FewSuggestions = 10;
    const int Pages = 4;

    /// <summary>The orders of the list as its drop-down list has them, with the keys of their names.</summary>
    static readonly (string Name, CompanionOrder Order)[] orders =
    [
        ("SM_Friend_LastOnline", CompanionOrder.LastOnline),
        ("SM_Friend_Nickname", CompanionOrder.Name),
        ("SM_Friend_AP", CompanionOrder.Power),
    ];

    // Whether the next suggestions start the waiting time. The first ones after the screen has opened don't, unless the player
    // has asked for others too early.
    bool nextStartWait;

    UIFriendTabMode curTab;

    static FRIEND_DATA_LIST Store => PLAY_DATA.ins.dataFriend;
    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    static DateTime NextRefresh =>
        NetworkManager.ins.frinedRefreshTime.AddMinutes(PLAY_DATA.ins.dataSystem.GetValue("RecommendCoolTime", 10));

    static bool CanRefresh => NextRefresh <= Now;

    void Open(UIFriendTabMode tab)
    {
        sortDropDown.Select(0);
        base.Show();
        nextStartWait = false;
        tabs.Open = (int)tab;
        SetTab(tab);
        NetworkManager.ins.SendFriendList();
        Every(RefreshSeconds, AskAgain);
    }

    /// <summary>Requests the friends again, because other players ask and answer while the player looks.</summary>
    void AskAgain()
    {
        if (IsOpen && !NetworkConnector.ins.IsAsking && curTab is UIFriendTabMode.FRIENDS or UIFriendTabMode.FRIEND_ADD)
            NetworkManager.ins.SendFriendList(valueLoading: false)?.IsQuiet = true;
    }

    void SetTab(UIFriendTabMode value)
    {
        curTab = value;
        objFriends.SetActive(value == UIFriendTabMode.FRIENDS);
        objRequests.SetActive(value == UIFriendTabMode.FRIEND_ADD);
        objSearch.SetActive(value == UIFriendTabMode.SEARCH);
        btnRefresh.SetActive(value == UIFriendTabMode.SEARCH);
        scroll!.SetActive(value != UIFriendTabMode.Inivite);
        ShowInvitations(value == UIFriendTabMode.Inivite);
        inputSearch.SetQuietly("");
        SetData();
        grid.PlayIntro();
        if (value == UIFriendTabMode.SEARCH)
            Suggest();
    }

    /// <summary>Requests suggestions if there are only few, or if the waiting time is over.</summary>
    void Suggest()
    {
        if (Store.Of(UIFriendTabMode.SEARCH).Count < FewSuggestions || CanRefresh)
            NetworkManager.ins.SendRecommendFriendList(TakeSuggestions);
    }

    void TakeSuggestions()
    {
        if (nextStartWait)
            NetworkManager.ins.frinedRefreshTime = Now;
        nextStartWait = true;
        if (IsOpen && curTab == UIFriendTabMode.SEARCH)
            grid.PlayIntro();
    }

    /// <summary>Marks the new entries of the open page as seen.</summary>
    void MarkNewsSeen()
    {
        if (!IsOpen)
            return;
        if (curTab == UIFriendTabMode.FRIENDS && Store.newFriendList.Count > 0)
        {
            Store.newFriendList = [];
            NetworkManager.ins.SendConfirmNewFriend();
        }
        if (curTab == UIFriendTabMode.FRIEND_ADD && Store.newAskedList.Count > 0)
        {
            Store.newAskedList = [];
            NetworkManager.ins.SendConfirmAskedFriend();
        }
    }

    void Refresh()
    {
        // The player has sent a request to the found player, so the suggestions return.
        if (curTab == UIFriendTabMode.SEARCH && inputSearch.Value.Length > 0 && Store.Of(curTab).Count == 0)
        {
            inputSearch.SetQuietly("");
            Suggest();
        }
        SetData(keepsPlace: true);
        ShowInvitations(curTab == UIFriendTabMode.Inivite);
    }

    void SetData(bool keepsPlace = false)
    {
        List<UIFriendListData> rows = [.. Store.Of(curTab)];
        rows.Sort((a, b) => UIFriendListData.Compare(a, b, orders[sortDropDown.curSel].Order));
        if (curTab != UIFriendTabMode.Inivite)
            grid.ChangeItem(rows, keepsPlace);
        // Each of the two is seen only on its own page.
        txtFriendCount.Value = CountOf(rows.Count, Most);
        txtRequestCount.Value = CountOf(rows.Count, PLAY_DATA.ins.dataSystem.GetInt("FriendRequestCount", 20));
        ShowNone(rows.Count == 0);
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].objAni.OrNull()?.SetActive(HasNews((UIFriendTabMode)i));
    }

    void ShowNone(bool isEmpty)
    {
        objNone.SetActive(isEmpty && curTab != UIFriendTabMode.Inivite);
        txtNone.SetActive(curTab == UIFriendTabMode.FRIENDS);
        txtNone.Value = Text.Strings("SM_FirendNone");
        txtNoneTitle.Value = Text.Strings(
            curTab switch
            {
                UIFriendTabMode.FRIEND_ADD => "SM_FirendRequestNone",
                UIFriendTabMode.SEARCH => "SM_FirendRecommendNone",
                _ => "SM_Friend_HaveNotTitle",
            }
        );
    }

    /// <summary>A number and its limit as text, like "24/50".</summary>
    internal static string CountOf(long count, long most) =>
        Utility.Fill(Text.Strings("SM_Quest_Progress"), $"{count:#,0}", $"{most:#,0}");

    /// <summary>Whether a tab has a dot.</summary>
    static bool HasNews(UIFriendTabMode tab) =>
        tab switch
        {
            UIFriendTabMode.FRIENDS => Store.newFriendList.Count > 0,
            UIFriendTabMode.FRIEND_ADD => Store.newAskedList.Count > 0
                && Store.Of(UIFriendTabMode.FRIEND_ADD).Count > 0,
            UIFriendTabMode.Inivite => PLAY_DATA.ins.dataFriendInvite.dic.Values.Any(Store.IsReady),
            _ => false,
        };

    void ShowFound(P_UserSimpleData? found)
    {
        if (!IsOpen || curTab != UIFriendTabMode.SEARCH)
            return;
        if (found is null)
        {
            GiveUpSearch("SM_NoneUserNickName");
            return;
        }
        Store.SetFriendList(UIFriendTabMode.SEARCH, [found]);
        SetData();
    }

    /// <summary>Shows why the search has failed, then the suggestions.</summary>
    void GiveUpSearch(string why)
    {
        inputSearch.SetQuietly("");
        LobbyManager.ins.popup.Show(
            Text.Strings(why),
            () =>
            {
                if (IsOpen && curTab == UIFriendTabMode.SEARCH)
                    Suggest();
            }
        );
    }
}
