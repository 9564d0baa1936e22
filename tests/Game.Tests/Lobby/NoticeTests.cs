/*
 * Tests the notice board by putting notices into the hub's lists, pressing a tab and reading the
 * rows that the board has made in its grid. Further tests open the popup of a single notice and
 * look at which web pages its link button would open. The marks for new notices are checked on the
 * menu's sign and in the local data, since opening a tab changes both.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The notice board with its own files, outside the lobby.</summary>
public sealed class NoticeTests : PopupTest
{
    readonly UINotice board;

    public NoticeTests()
    {
        // Loaded before the board is made, so that the ways which notices name by their RaderID
        // can be looked up.
        Data.dataRader.Init();
        board = Make<UINotice>("notices/notice");
        board.Init();
        board.obj.SetActive(true);
    }

    /// <summary>
    /// Valid at all times unless a test changes the dates. The text stands under "Default" alone,
    /// so it doesn't depend on a language.
    /// </summary>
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

    /// <summary>
    /// Reads the grid anew at each use, so it follows every change of tab.
    /// </summary>
    IEnumerable<UINoticeListData> Shown => Rows<UINoticeListData>(board.grid);

    IEnumerable<string> ShownTitles => Shown.Select(static it => it.m_NoticeData.Title);

    [Fact]
    public void Notices_are_listed_in_order()
    {
        Hub.notices = [Notice("c", 3), Notice("a", 1), Notice("b", 2)];
        board.OnClickTab(NoticeType.Notice);
        Assert.Equal(["a", "b", "c"], ShownTitles);
    }

    [Fact]
    public void Notices_for_another_version_or_without_a_text_are_left_out()
    {
        // Both unwanted notices have order 0 and would stand before "a" if they got through.
        var forNewerGame = Notice("newer game", 0);
        forNewerGame.MinVersion = 99;
        var empty = Notice("no text", 0);
        empty.LanguageList["Default"] = null!;
        Hub.notices = [forNewerGame, empty, Notice("a", 1)];
        board.OnClickTab(NoticeType.Notice);
        Assert.Equal(["a"], ShownTitles);
    }

    [Fact]
    public void A_tab_without_notices_tells_so()
    {
        Hub.notices = [Notice("a", 1)];
        board.OnClickTab(NoticeType.Event);
        Assert.Empty(Shown);
        Assert.True(board.m_TxtNone.Node.IsShown);
    }

    [Fact]
    public void New_notices_are_marked_until_their_tab_has_been_opened()
    {
        Hub.userData._id = "ann";
        Hub.notices = [Notice("a", 1), Notice("b", 2)];
        Hub.eventNotices = [Notice("c", 1)];
        Data.m_LocalData.Init();
        CheckMarks(menu: true, notices: true, events: true);
        board.OnClickTab(NoticeType.Notice);
        // The first visit clears the mark of the tab but still shows its rows as new; they lose
        // their marks at the next visit.
        Assert.All(Shown, static it => Assert.True(it.m_IsNew));
        CheckMarks(menu: true, notices: false, events: true);
        board.OnClickTab(NoticeType.Event);
        CheckMarks(menu: false, notices: false, events: false);
        board.OnClickTab(NoticeType.Notice);
        Assert.All(Shown, static it => Assert.False(it.m_IsNew));
    }

    /// <summary>Checks the marks of the button on the menu, and of the two tabs.</summary>
    void CheckMarks(bool menu, bool notices, bool events)
    {
        // The menu's mark stays as long as either tab has something new: with notices read and
        // events unread it is still there.
        Assert.Equal(menu, board.Sign.HasNews);
        Assert.Equal(notices, Data.m_LocalData.m_NoticeData!.IsNew(NoticeType.Notice));
        Assert.Equal(events, Data.m_LocalData.m_NoticeData.IsNew(NoticeType.Event));
    }

    const string WebPage = "https://example.org/berths";

    /// <summary>Opens a notice with a link.</summary>
    /// <param name="way">The kind of the link.</param>
    UINoticePopup Open(string way, string link)
    {
        var popup = board.noticePopup;
        // Shown without the board's list. Of can give null, which a notice with a text doesn't
        // cause.
        popup.Show(UINoticeListData.Of(Notice("a", 1, "Berths are open.", link, way))!);
        return popup;
    }

    [Theory]
    [InlineData("web_link")]
    [InlineData("web_view")]
    public void A_notice_leads_to_its_web_page(string way)
    {
        var popup = Open(way, WebPage);
        Assert.True(popup.m_BtnRader.obj.IsShown);
        popup.OnClickRader();
        Assert.Equal([WebPage], OpenedPages);
    }

    [Theory]
    [InlineData("")]
    [InlineData("file:///etc/passwd")]
    public void A_notice_opens_nothing_but_web_pages(string link)
    {
        Open("web_link", link).OnClickRader();
        Assert.Empty(OpenedPages);
    }

    [Theory]
    [InlineData("something")]
    [InlineData("987654")]
    public void A_notice_with_an_unknown_way_has_no_button(string way)
    {
        // The link is a good one, so the unknown way alone must take the button away. The click is
        // made all the same, as the handler too has to do nothing.
        var popup = Open(way, WebPage);
        Assert.False(popup.m_BtnRader.obj.IsShown);
        popup.OnClickRader();
        Assert.Empty(OpenedPages);
    }

    [Fact]
    public void A_notice_that_has_ended_meanwhile_says_so_and_goes()
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.popup = Make<UIPopup>("popup/message");
        // Texts appear as their keys, so the message can be compared by its key.
        Text.Strings = static key => key;
        Hub.notices = [Notice("a", 1), Notice("b", 2)];
        board.OnClickTab(NoticeType.Notice);
        // Ends the notice after the list was made, so its row is still there to be clicked.
        Hub.notices[0].EndDate = Hub.GetCurrentTime();
        Cells<UINoticeListItem>(board.grid)[0].OnClick();
        Assert.Equal("SM_Notice_NoticeEnd", lobby.popup.txt.Value);
        Assert.False(board.noticePopup.IsOpen);
        // Closing the message is what renews the list, now without the ended notice.
        lobby.popup.ClickOK();
        Assert.Equal(["b"], ShownTitles);
    }
}
