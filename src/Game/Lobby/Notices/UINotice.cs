using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The notices: news of the game, and running events.</summary>
public sealed class UINotice : UILobbyPopupBase
{
    public Tabs tabs;
    public UIReuseGrid grid;
    public Text m_TxtNone;
    public UINoticePopup noticePopup;

    public override MenuSign Sign => new() { HasNews = Marks?.IsNew() ?? false };

    public override void Init()
    {
        base.Init();
        tabs.Change.Add(it => OnClickTab((NoticeType)it));
        grid.Made = it => ((UINoticeListItem)it).m_OnClickItem = OnClickItem;
        var screens = NetworkManager.Screens;
        screens.Subscribe(ScreenEvent.Notices, this, () => RefreshData(NoticeType.Notice), alsoHidden: true);
        screens.Subscribe(ScreenEvent.EventNotices, this, () => RefreshData(NoticeType.Event), alsoHidden: true);
    }

    public override void Show()
    {
        base.Show();
        tabs.Open = (int)NoticeType.Notice;
        OnClickTab(NoticeType.Notice);
    }

    public override bool Back(bool isHome)
    {
        noticePopup.Hide();
        return base.Back(isHome);
    }

    public void OnClickTab(NoticeType type)
    {
        SetData(type);
        grid.PlayIntro();
    }

    static LocalNoticeData? Marks => PLAY_DATA.ins.m_LocalData.m_NoticeData;

    NoticeType curType;

    void SetData(NoticeType type)
    {
        curType = type;
        var hub = NetworkManager.ins;
        var notices = type == NoticeType.Event ? hub.eventNotices : hub.notices;
        grid.ChangeItem(
            notices
                .Where(LocalNoticeData.IsRunning)
                .OrderBy(static it => it.Order)
                .Select(UINoticeListData.Of)
                .OfType<UINoticeListData>()
        );
        m_TxtNone.Value = Text.Strings(type == NoticeType.Event ? "SM_Notice_EventNot" : "SM_Notice_NoticeNot");
        // The notices of the open tab count as seen. The rows keep their marks until the tab opens again.
        Marks?.Save(type);
        SetAlram();
    }

    void RefreshData(NoticeType type)
    {
        if (IsOpen && type == curType)
            SetData(type);
        else
            SetAlram();
        PLAY_DATA.ins.alram.SetAlarm();
    }

    void SetAlram()
    {
        for (int i = 0; i < tabs.tabs.Length; i++)
            tabs.tabs[i].objAni.OrNull()?.SetActive(Marks?.IsNew((NoticeType)i) ?? false);
    }

    void OnClickItem(UINoticeListItem item)
    {
        var row = item.m_Data;
        Marks?.Save(row.m_NoticeInfo.NoticeID);
        if (row.m_NoticeInfo.EndDate <= NetworkManager.ins.GetCurrentTime())
        {
            string over = curType == NoticeType.Notice ? "SM_Notice_NoticeEnd" : "SM_Notice_EventEnd";
            LobbyManager.ins.popup.Show(Text.Strings(over), () => SetData(curType));
            return;
        }
        row.m_IsNew = false;
        item.ResetData();
        noticePopup.Show(row);
    }
}

/// <summary>A notice in the player's language.</summary>
public sealed class UINoticeListData(P_NoticeData notice, P_NoticeData.LanguageData text) : ISizedRow
{
    public readonly P_NoticeData m_NoticeInfo = notice;
    public readonly P_NoticeData.LanguageData m_NoticeData = text;

    /// <summary>Whether the notice hasn't been read on this device.</summary>
    public bool m_IsNew;

    /// <summary>The row of a notice; null if the notice has no text for the player's language.</summary>
    public static UINoticeListData? Of(P_NoticeData notice) =>
        Utility.InPlayersLanguage(notice.LanguageList) is { } text
            ? new(notice, text) { m_IsNew = PLAY_DATA.ins.m_LocalData.m_NoticeData?.IsNew(notice.NoticeID) ?? false }
            : null;

    public bool m_IsImg => m_NoticeData.ImageURL.Length > 0;

    /// <summary>The message, or the beginning of a long one.</summary>
    public string m_NoticeDesc =>
        (
            m_NoticeData.Message.Length > LongestWhole
                ? $"{m_NoticeData.Message[..Beginning]}..."
                : m_NoticeData.Message
        ).ReplaceLineEndings(" ");

    float ISizedRow.CellSize => m_IsImg ? HeightWithPicture : HeightWithoutPicture;

    // The number of characters up to which messages are shown whole.
    const int LongestWhole = 36;

    // The number of characters that are left of longer messages.
    const int Beginning = LongestWhole + 1;

    // The heights of a row, in canvas units.
    const float HeightWithPicture = 280;
    const float HeightWithoutPicture = 130;
}

/// <summary>A notice in the list.</summary>
public sealed class UINoticeListItem : UIReuseScrollViewCell<UINoticeListData>
{
    public Text m_TxtTitle;
    public Text m_TxtDesc;
    public UIImageLoader m_ImgLoader;
    public Node m_ObjNew;
    public Action<UINoticeListItem>? m_OnClickItem;

    public override void ResetData()
    {
        m_TxtTitle.Value = m_Data.m_NoticeData.Title;
        m_TxtDesc.Value = m_Data.m_NoticeDesc;
        m_ObjNew.SetActive(m_Data.m_IsNew);
        m_ImgLoader.SetActive(m_Data.m_IsImg);
        m_ImgLoader.LoadAddress(m_Data.m_NoticeData.ImageURL);
    }

    public void OnClick() => m_OnClickItem?.Invoke(this);
}
