using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The mail box. The first tab has letters with gifts, the second one points from other players.</summary>
public sealed class UIPost : UILobbyPopupBase
{
    public Tabs tabs;
    public UIReuseGrid grid;
    public Text txtMailCount;
    public Node objFriendPoint;
    public Text txtFriendPoint;
    public Node objGuildPoint;
    public Text txtGuildPoint;
    public Node objNoneMail;
    public UIDropDown sortDropDown;
    public ButtonObject btnDelAll;
    public ButtonObject btnGetAll;

    /// <summary>The popup of an open letter without rewards.</summary>
    public UILobbyMailMoreNoneReward noneReward;

    /// <summary>The popup of an open letter with rewards.</summary>
    public UILobbyMailMoreReward reward;

    public override MenuSign Sign => new() { HasNews = PLAY_DATA.ins.dataMailTab.dic.Keys.Any(HasNews) };

    public override void Init()
    {
        base.Init();
        var data = PLAY_DATA.ins;
        tabs.SetTabs([.. data.dataMailTab.dic.Values.Select(it => Utility.GetString(it.StringId, data.strMailTab))]);
        tabs.Change.Add(ShowTab);
        orders = new MailOrder[tabs.tabs.Length];
        sortDropDown.AddBtn(["SM_Mail_New", "SM_Mail_Expire", "SM_Mail_Old"]);
        sortDropDown.Change.Add(it =>
        {
            orders[curTab] = (MailOrder)it;
            ShowTab(curTab);
        });
        grid.Made = it => ((UIPostItem)it).Opened = Open;
        var screens = NetworkManager.Screens;
        screens.Subscribe(ScreenEvent.Mails, this, LoadPost);
        screens.Subscribe(ScreenEvent.Adverts, this, LoadPost);
        screens.Subscribe(ScreenEvent.Goods, this, ShowPoints);
        screens.Subscribe(ScreenEvent.MailsChanged, this, DelayLoadMailList, alsoHidden: true);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.MailMove] = new()
        {
            Open = to => Show(to.Number - MailBox.FirstTab),
        };
    }

    public override void Show() => Show(0);

    public override void Restore(BeforWindow from) => Show(from.args is [int tab, ..] ? tab : 0);

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    /// <summary>The entry that leads back here after the player has made room.</summary>
    public BeforWindow Here => new(CURRENT_POPUP, curTab);

    /// <summary>Collects the rewards of all letters that "Collect all" includes.</summary>
    public void ClickAllGet()
    {
        NetworkManager.ins.beforWindowInvenMove = Here;
        NetworkManager.ins.SendRewardAllMail(NumberOf(curTab));
    }

    /// <summary>Deletes all letters that have been read and emptied.</summary>
    public void ClickAllDelete()
    {
        NetworkManager.ins.SendDeleteAllMail(
            NumberOf(curTab),
            static () => LobbyManager.ins?.popup.Show(Text.Strings("SM_ReadMailDelete"))
        );
    }

    /// <summary>The seconds between a new letter and the request for it. Several letters in this time need only one.</summary>
    const float DelaySeconds = 3;

    /// <summary>The chosen order of each tab.</summary>
    MailOrder[] orders = [];

    /// <summary>The index of the open tab.</summary>
    int curTab;

    /// <summary>The letters of the open tab.</summary>
    List<P_MailData> tabMails = [];

    /// <summary>All letters as they were when they were listed, to notice an answer of the server.</summary>
    List<P_MailData>? mails;

    /// <summary>The item for an advert when the letters were listed, to notice a change.</summary>
    int advertItem;

    static LocalPostData? Marks => PLAY_DATA.ins.m_LocalData.m_PostData;

    /// <summary>The number of a tab in its table and for the server.</summary>
    static int NumberOf(int tab) => tab + MailBox.FirstTab;

    /// <summary>Whether a tab has a dot. The first one has it once a day for the advert's reward, too.</summary>
    /// <param name="tab">The number of the tab in its table.</param>
    static bool HasNews(int tab) => MailBox.HasNews(tab) || tab == MailBox.FirstTab && IsAdvertNew;

    static bool IsAdvertNew =>
        PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Mail_AD)
        && MailBox.Find(MailBox.AdvertID) is not null
        && Marks?.IsAlram() == true;

    void Show(int tab)
    {
        Marks?.Save();
        base.Show();
        Every(1, ShowTimes);
        tabs.Open = Math.Clamp(tab, 0, tabs.tabs.Length - 1);
        ShowTab(tabs.Open);
        // A player who comes for a new letter, such as the gift of the day, doesn't wait for it.
        if (IsPending(SendMailList))
        {
            CancelCall(SendMailList);
            SendMailList();
        }
    }

    void ShowTab(int tab)
    {
        curTab = tab;
        sortDropDown.Select((int)orders[tab]);
        SetList(keepsPlace: false);
        grid.PlayIntro();
        ShowState();
    }

    /// <summary>
    /// Updates the list. After an answer of the server it shows its beginning, but not after letters have expired or the advert has
    /// changed.
    /// </summary>
    void LoadPost()
    {
        SetList(keepsPlace: mails == NetworkManager.ins.MailList);
        ShowState();
    }

    void SetList(bool keepsPlace)
    {
        mails = NetworkManager.ins.MailList;
        tabMails = MailBox.Of(NumberOf(curTab), orders[curTab]);
        grid.ChangeItem(tabMails.Select(static it => new UIPostData(it)), keepsPlace);
    }

    void ShowState()
    {
        advertItem = MailBox.AdvertItem();
        objNoneMail.SetActive(tabMails.Count == 0);
        txtMailCount.Value = $"{tabMails.Count(static it => !MailBox.IsAdvert(it))}";
        btnGetAll.btn.IsInteractable = tabMails.Exists(MailBox.IsCollectable);
        btnDelAll.btn.IsInteractable = tabMails.Exists(MailBox.IsDone);
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].objAni.OrNull()?.SetActive(HasNews(NumberOf(i)));
        ShowPoints();
    }

    void ShowPoints()
    {
        var account = NetworkManager.ins.userData;
        objFriendPoint.SetActive(curTab > 0);
        objGuildPoint.SetActive(curTab > 0);
        txtFriendPoint.Value = UIFriend.CountOf(account.SocialPoint, PLAY_DATA.ins.dataSystem.GetMaxFriendPoint());
        txtGuildPoint.Value = $"{account.GuildPoint:#,0}";
    }

    void ShowTimes()
    {
        if (!IsOpen)
            return;
        if (advertItem != MailBox.AdvertItem())
            LoadPost();
        for (int i = 0; i < grid.CellListData.Count; i++)
            if (grid.CellListData[i] is UIPostItem { Index: >= 0 } letter)
                letter.ShowTimes();
    }

    void DelayLoadMailList() => RestartCall(DelaySeconds, SendMailList);

    void SendMailList() => NetworkManager.ins.SendMailList(valueLoading: false);

    void Open(P_MailData mail)
    {
        if (MailBox.RewardsOf(mail).Count > 0)
            reward.Show(mail);
        else
            noneReward.Show(mail);
        if (!mail.Read)
            NetworkManager.ins.SendReadMail(mail.MailID);
    }
}
