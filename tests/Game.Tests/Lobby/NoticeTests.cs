using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The notice board with its own files, outside the lobby.</summary>
public sealed class NoticeTests : PopupTest
{
    readonly UINotice board;

    public NoticeTests()
    {
        Data.dataRader.Init();
        board = Make<UINotice>("notices/notice");
        board.Init();
        board.obj.SetActive(true);
    }

    static P_NoticeData Notice(string title, int order, string message = "", string link = "", string way = "") =>
        new()
        {
            NoticeID = title,
            Order = order,
            BeginDate = DateTime.MinValue,
            EndDate = DateTime.MaxValue,
            RaderID = way,
            LanguageList =
            {
                ["Default"] = new()
                {
                    Title = title,
                    Message = message,
                    LinkURL = link,
                },
            },
        };

    IEnumerable<UINoticeListData> Shown => Rows<UINoticeListData>(board.grid);

    [Fact]
    public void Notices_are_listed_in_order_and_only_for_this_version()
    {
        var newer = Notice("newer game", 0);
        newer.MinVersion = 99;
        var empty = Notice("no text", 0);
        empty.LanguageList["Default"] = null!;
        Hub.notices = [Notice("c", 3), Notice("a", 1), newer, empty, Notice("b", 2)];
        board.OnClickTab(NoticeType.Notice);
        Assert.Equal(["a", "b", "c"], Shown.Select(static it => it.m_NoticeData.Title));
        board.OnClickTab(NoticeType.Event);
        Assert.Equal(0, board.grid.MaxCellData);
        Assert.True(board.m_TxtNone.Node.IsShown);
    }

    [Fact]
    public void New_notices_are_marked_until_their_tab_has_been_opened()
    {
        Hub.userData._id = "ann";
        Hub.notices = [Notice("a", 1), Notice("b", 2)];
        Hub.eventNotices = [Notice("c", 1)];
        Data.m_LocalData.Init();
        Assert.Equal((true, true, true), Marks);
        board.OnClickTab(NoticeType.Notice);
        Assert.Equal([true, true], Shown.Select(static it => it.m_IsNew));
        Assert.Equal((true, false, true), Marks);
        board.OnClickTab(NoticeType.Event);
        Assert.Equal((false, false, false), Marks);
        board.OnClickTab(NoticeType.Notice);
        Assert.Equal([false, false], Shown.Select(static it => it.m_IsNew));
    }

    /// <summary>The marks of the button on the menu, and of the two tabs.</summary>
    (bool, bool, bool) Marks =>
        (
            board.Sign.HasNews,
            Data.m_LocalData.m_NoticeData!.IsNew(NoticeType.Notice),
            Data.m_LocalData.m_NoticeData.IsNew(NoticeType.Event)
        );

    [Theory]
    [InlineData("web_link", "https://example.org/berths", true, "https://example.org/berths")]
    [InlineData("web_view", "https://example.org/berths", true, "https://example.org/berths")]
    [InlineData("web_link", "", true, "")]
    [InlineData("web_link", "file:///etc/passwd", true, "")]
    [InlineData("something", "https://example.org/berths", false, "")]
    [InlineData("987654", "https://example.org/berths", false, "")]
    public void A_notice_leads_to_web_pages_and_nowhere_else(string way, string link, bool hasButton, string opened)
    {
        var popup = board.noticePopup;
        popup.Show(new UINoticeListData(Notice("a", 1, "Berths are open.", link, way)));
        Assert.Equal(hasButton, popup.m_BtnRader.obj.IsShown);
        popup.OnClickRader();
        Assert.Equal(opened.Length > 0 ? [opened] : [], OpenedPages);
    }

    [Fact]
    public void A_notice_that_has_ended_meanwhile_says_so_and_goes()
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.popup = Make<UIPopup>("popup/message");
        Text.Strings = static key => key;
        Hub.notices = [Notice("a", 1), Notice("b", 2)];
        board.OnClickTab(NoticeType.Notice);
        Hub.notices[0].EndDate = Hub.GetCurrentTime();
        Cells<UINoticeListItem>(board.grid)[0].OnClick();
        Assert.Equal("SM_Notice_NoticeEnd", lobby.popup.txt.Value);
        Assert.False(board.noticePopup.IsOpen);
        lobby.popup.ClickOK();
        Assert.Equal(["b"], Shown.Select(static it => it.m_NoticeData.Title));
    }
}
