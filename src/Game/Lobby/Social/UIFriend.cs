using Vimra.Engine;
using static Vimra.Game.FRIEND_DATA_LIST;

namespace Vimra.Game;

/// <summary>The player's friends, who would like to be one, who else is about, and what invitations have brought.</summary>
public sealed partial class UIFriend : UILobbyPopupBase
{
    public Tabs tabs;
    public UIReuseGrid grid;

    // What stands above the list, by page.
    public Node objFriends;
    public Text txtFriendCount;
    public UIDropDown sortDropDown;
    public Node objRequests;
    public Text txtRequestCount;
    public Node objSearch;
    public InputFocus inputSearch;
    public ButtonObject btnRefresh;

    // Instead of an empty list.
    public Node objNone;
    public Text txtNoneTitle;
    public Text txtNone;
    public ButtonObject btnFind;

    public override MenuSign Sign => new() { HasNews = HasNews(0) || HasNews(1) || HasNews(3) };

    public override void Init()
    {
        base.Init();
        tabs.Change.Add(it => SetTab((UIFriendTabMode)it));
        sortDropDown.AddBtn(["SM_Friend_LastOnline", "SM_Friend_Nickname", "SM_Friend_AP"]);
        sortDropDown.Change.Add(_ => SetData());
        inputSearch.Submit.Add(_ => ClickSearch());
        grid.Made = it => ((UIFriendItem)it).Tab = () => curTab;
        NetworkManager.Screens.Join(ScreenCall.Friends, this, Refresh);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.FriendMove] = new()
        {
            Open = to => Show((UIFriendTabMode)Math.Clamp(to.Number - 1, 0, (int)UIFriendTabMode.Inivite)),
        };
    }

    public override void Show() => Show(UIFriendTabMode.FRIENDS);

    public override void Restore(BeforWindow from) =>
        Show(from.args is [UIFriendTabMode tab, ..] ? tab : UIFriendTabMode.FRIENDS);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, curTab));

    public override void Hide()
    {
        LeaveNews();
        base.Hide();
    }

    /// <summary>Looks for the name that has been typed.</summary>
    public void ClickSearch()
    {
        string name = inputSearch.Value.Trim();
        if (name.Length == 0)
            Tell("SM_FriendSearchNickname");
        else if (name.Equals(NetworkManager.ins.userData.Name, StringComparison.OrdinalIgnoreCase))
            Tell("SM_MyNickNameSearchNot");
        else
            NetworkManager.ins.SendSearchFriend(name, ShowFound);
    }

    /// <summary>Back from what was looked for to the suggestions, or to new ones. Those take a while to come.</summary>
    public void ClickRefresh()
    {
        if (inputSearch.Value.Length > 0)
        {
            inputSearch.SetQuietly("");
            Suggest();
            return;
        }
        if (!IsRested)
        {
            LobbyManager.ins.uiTooltip.Refuse(
                Utility.Fill(Text.Strings("SM_Friend_RefreshNot"), Utility.RemainShortString(NextSuggestions - Now))
            );
            return;
        }
        NetworkManager.ins.frinedRefreshTime = Now;
        NetworkManager.ins.SendRecommendFriendList(grid.PlayIntro);
    }

    public void ClickFind()
    {
        tabs.Open = (int)UIFriendTabMode.SEARCH;
        SetTab(UIFriendTabMode.SEARCH);
    }

    const int FewSuggestions = 10;

    UIFriendTabMode curTab;

    static FRIEND_DATA_LIST Store => PLAY_DATA.ins.dataFriend;
    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    static DateTime NextSuggestions =>
        NetworkManager.ins.frinedRefreshTime.AddMinutes(PLAY_DATA.ins.dataSystem.GetValue("RecommendCoolTime", 10));

    static bool IsRested => NextSuggestions <= Now;

    void Show(UIFriendTabMode tab)
    {
        base.Show();
        tabs.Open = (int)tab;
        SetTab(tab);
        NetworkManager.ins.SendFriendList();
    }

    void SetTab(UIFriendTabMode value)
    {
        LeaveNews();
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

    /// <summary>Few suggestions are filled up at once, the others only after a while.</summary>
    void Suggest()
    {
        if (Store.Of(UIFriendTabMode.SEARCH).Count < FewSuggestions || IsRested)
            NetworkManager.ins.SendRecommendFriendList();
    }

    /// <summary>What is new has been seen with its page.</summary>
    void LeaveNews()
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
        SetData(keepsPlace: true);
        ShowInvitations(curTab == UIFriendTabMode.Inivite);
    }

    void SetData(bool keepsPlace = false)
    {
        List<UIFriendListData> rows = [.. Store.Of(curTab)];
        // Suggestions stand as the server has made them.
        if (curTab != UIFriendTabMode.SEARCH)
            rows.Sort((a, b) => UIFriendListData.Compare(a, b, Order));
        if (curTab != UIFriendTabMode.Inivite)
            grid.ChangeItem(rows, keepsPlace);
        txtFriendCount.Value = CountOf(rows.Count, Most);
        txtRequestCount.Value = CountOf(rows.Count, (int)PLAY_DATA.ins.dataSystem.GetValue("FriendRequestCount", 20));
        ShowNone(rows.Count == 0);
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].objAni.OrNull()?.SetActive(i != (int)curTab && HasNews(i));
    }

    void ShowNone(bool isEmpty)
    {
        isEmpty &= curTab != UIFriendTabMode.Inivite;
        bool hasFriendsPage = curTab == UIFriendTabMode.FRIENDS;
        objNone.SetActive(isEmpty);
        btnFind.SetActive(isEmpty && hasFriendsPage);
        sortDropDown.SetActive(!isEmpty);
        txtNone.SetActive(hasFriendsPage);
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

    /// <summary>"24/50".</summary>
    internal static string CountOf(long count, long most) =>
        Utility.Fill(Text.Strings("SM_Quest_Progress"), $"{count:#,0}", $"{most:#,0}");

    static bool HasNews(int tab) =>
        (UIFriendTabMode)tab switch
        {
            UIFriendTabMode.FRIENDS => Store.newFriendList.Count > 0,
            UIFriendTabMode.FRIEND_ADD => Store.newAskedList.Count > 0
                && Store.Of(UIFriendTabMode.FRIEND_ADD).Count > 0,
            UIFriendTabMode.Inivite => PLAY_DATA.ins.dataFriendInvite.dic.Values.Any(Store.IsReady),
            _ => false,
        };

    CompanionOrder Order =>
        sortDropDown.curSel switch
        {
            1 => CompanionOrder.Name,
            2 => CompanionOrder.Power,
            _ => CompanionOrder.LastOnline,
        };

    void ShowFound(P_UserSimpleData? found)
    {
        if (!IsOpen || curTab != UIFriendTabMode.SEARCH)
            return;
        if (found is null)
        {
            Tell("SM_NoneUserNickName");
            return;
        }
        Store.SetFriendList(UIFriendTabMode.SEARCH, [found]);
        SetData();
    }

    static void Tell(string key) => LobbyManager.ins.popup.Show(Text.Strings(key), null);
}
