/*
 * Drives the mail page and its open letters by clicks, and checks which requests go to the server
 * and what the player sees. Letters are put into Hub.MailList before the page is opened, since the
 * page shows what lies there. A click then leads to a request, which Sent reads back, and Answer
 * plays the server's reply. The last tests go without the page and call MailBox.Collect or the hub
 * directly, to check what the message box says.
 */
namespace Vimra.Game.Tests;

/// <summary>The mail box and the open letters.</summary>
public sealed class MailPageTests : PageTest
{
    /// <summary>
    /// The gift has a stack of 5, which is also the number that the text about friend points shows.
    /// </summary>
    static P_MailData Letter(long id, string type, RewardType reward = RewardType.None, bool isRead = false) =>
        new()
        {
            MailID = $"{id}",
            MailType = type,
            Read = isRead,
            RewardList = [P_RewardData.Of(reward, 0, 5)],
        };

    // The tabs of the page, and the number of the second one in the table.
    const int Letters = 0;
    const int FromFriends = 1;
    /// <summary>
    /// The page counts its tabs from 0, while requests carry the number from the table. The
    /// friends' tab is therefore 1 for Restore but 2 in TabID.
    /// </summary>
    const int NumberOfFriendsTab = 2;

    UIPost Open(int tab)
    {
        var page = Page<UIPost>("social/mail");
        // Restore opens the page on a given tab, which Show without arguments cannot do.
        page.Restore(new(BeforWindow.WindowsName.Lobby_Post, tab));
        return page;
    }

    [Fact]
    public void Each_tab_of_the_mail_box_collects_and_deletes_its_own_letters()
    {
        Hub.MailList = [Letter(1, "Friend_Point", RewardType.SocialPoint), Letter(2, "GM_MSG", RewardType.Cash)];
        var page = Open(FromFriends);
        // Two letters are in the list, but just one belongs to this tab, so the count is that of
        // the tab and not of the whole box.
        Assert.Equal("1", page.txtMailCount.Value);
        page.ClickAllGet();
        Assert.Equal(NumberOfFriendsTab, Sent<C2S_RewardAllMail>().TabID);
        Answer(new S2C_RewardAllMail { MailList = Hub.MailList });
        page.ClickAllDelete();
        Assert.Equal(NumberOfFriendsTab, Sent<C2S_DeleteAllMail>().TabID);
    }

    [Fact]
    public void Ships_are_unpacked_one_by_one_so_that_there_is_nothing_to_collect_at_once()
    {
        Hub.MailList = [Letter(2, "GM_MSG", RewardType.Ship)];
        // The letter is still pending, yet a ship does not count as collectable, so the button for
        // all gifts has nothing to do.
        Assert.False(Open(Letters).btnGetAll.btn.IsInteractable);
    }

    [Fact]
    public void A_letter_that_expires_leaves_the_mail_box_where_it_was_scrolled()
    {
        // Twenty letters make the list long enough to stay scrolled at 500 after one of them is
        // gone.
        Hub.MailList = [.. Enumerable.Range(1, 20).Select(static it => Letter(it, "GM_MSG"))];
        var page = Page<UIPost>("social/mail");
        page.Show();
        Step();
        page.grid.Place = 500;
        Hub.MailList.RemoveAt(0);
        // The letter is taken out of the list directly, so the page learns of it by this event
        // alone. It must count again, from 20 to 19, without moving the grid.
        NetworkManager.Screens.Publish(ScreenEvent.Mails);
        Assert.Equal("19", page.txtMailCount.Value);
        Assert.Equal(500, page.grid.Place);
        // An answer of the server brings what is new to the top.
        Hub.ReceiveMailList(new() { MailList = [.. Hub.MailList] });
        Assert.Equal(0, page.grid.Place);
    }

    /// <summary>Opens the first letter of the mail box.</summary>
    UIPost OpenLetter(RewardType reward, bool isRead)
    {
        Hub.MailList = [Letter(1, "GM_MSG", reward, isRead), Letter(2, "GM_MSG")];
        var page = Page<UIPost>("social/mail");
        page.Show();
        Step();
        // The cell is found by its id and not by its place, because letter 2 is the newer one and
        // may lie above letter 1.
        Cells<UIPostItem>(page.grid).Single(static it => it.m_Data.Mail.MailID == "1").ClickMore();
        Step();
        return page;
    }

    [Theory]
    [InlineData(RewardType.None)]
    [InlineData(RewardType.Cash)]
    public void A_letter_counts_as_read_once_it_was_opened(RewardType reward)
    {
        var page = OpenLetter(reward, isRead: false);
        Assert.Equal(reward == RewardType.None, page.noneReward.IsOpen);
        Assert.Equal(reward != RewardType.None, page.reward.IsOpen);
        Assert.Equal("1", Sent<C2S_ReadMail>().MailID);
        // Opening sends the read request and nothing else. A gift is not collected by looking at
        // it, even when the letter has one.
        Assert.Single(Server.Got);
    }

    [Fact]
    public void A_letter_that_was_read_before_is_opened_without_a_request()
    {
        // The letter still has its gift to give, so it opens with the reward view, but there is
        // nothing left to tell the server.
        Assert.True(OpenLetter(RewardType.Cash, isRead: true).reward.IsOpen);
        Assert.Empty(Server.Got);
    }

    [Theory]
    // The extra data of a gift of the day count its days from 0.
    [InlineData("Attend_Monthly", "6", "", "Day 7. See you tomorrow.")]
    [InlineData("Friend_Point", "", "", "A friend sends you 5 friend points.")]
    [InlineData("Guild_ShareCredit", "", "Bea", "Bea flew with your ship. This is your share.")]
    [InlineData("Friend_Invite", "", "Bea", "Bea followed your invitation.")]
    public void A_letter_without_words_of_its_own_tells_who_or_what_it_is_about(
        string type,
        string extra,
        string sender,
        string expected
    )
    {
        var mail = Letter(1, type, RewardType.Cash);
        mail.Extra = extra;
        mail.Sender = sender;
        Assert.Equal(expected, MailText.Message(mail));
        // Words that the letter brings along take the place of those made from its type, extra
        // data and sender.
        mail.Message = "Fly high!";
        Assert.Equal("Fly high!", MailText.Message(mail));
    }

    UILobbyMailMoreReward OpenGift(bool isTaken)
    {
        // The letter is already read, so what the tests look at is the gift alone. Letter 2 lies
        // before it in the list, so an id of 3 in a request shows that the open letter was meant
        // and not the first one.
        var mail = Letter(3, "GM_MSG", RewardType.Cash, isRead: true);
        mail.Rewarded = isTaken;
        Hub.MailList = [Letter(2, "GM_MSG"), mail];
        var letter = Page<UIPost>("social/mail").reward;
        letter.Show(mail);
        return letter;
    }

    [Fact]
    public void An_open_letter_offers_its_gifts()
    {
        var letter = OpenGift(isTaken: false);
        // The two buttons exclude each other: while a gift waits there is no way to delete the
        // letter, and once it is taken there is nothing to accept.
        Assert.False(letter.btnDel.Node.IsActive);
        letter.btnOK.btn.Click.Emit();
        // The letter closes with the click and does not wait for the server's answer.
        Assert.False(letter.IsOpen);
        Assert.Equal("3", Sent<C2S_RewardMail>().MailID);
    }

    [Fact]
    public void A_letter_can_be_deleted_once_its_gifts_are_taken()
    {
        var letter = OpenGift(isTaken: true);
        Assert.False(letter.btnOK.Node.IsActive);
        letter.btnDel.btn.Click.Emit();
        Assert.False(letter.IsOpen);
        Assert.Equal("3", Sent<C2S_DeleteMail>().MailID);
    }

    /// <summary>
    /// Collects a letter of 5 credits without any page. The letter is not in Hub.MailList, so
    /// Collect has to work from the letter it is given.
    /// </summary>
    static void CollectCredits() =>
        MailBox.Collect(
            new()
            {
                MailID = "3",
                MailType = "GM_MSG",
                RewardList = [P_RewardData.Of(RewardType.Money, 0, 5)],
            }
        );

    [Fact]
    public void A_letter_gives_its_credits()
    {
        CollectCredits();
        Assert.Equal("3", Sent<C2S_RewardMail>().MailID);
        Assert.False(Box.IsOpen);
    }

    [Fact]
    public void A_letter_keeps_its_credits_while_the_purse_is_full()
    {
        // The greatest int counts as a full purse, so the test need not name the limit of the
        // table.
        Hub.userData.Money = int.MaxValue;
        CollectCredits();
        Step();
        // No request goes out, so the server does not hand over credits that would be lost, and
        // the letter can be collected later.
        Assert.Empty(Server.Got);
        Assert.Equal(Currency.Of(RewardType.Money)!.FullForReward, Box.Text);
    }

    [Theory]
    [InlineData(true, true, PLAY_DATA.SM_MailCurrencyBoostMax)]
    [InlineData(true, false, PLAY_DATA.SM_MailCurrencyMax)]
    [InlineData(false, true, PLAY_DATA.SM_MailBoostMax)]
    [InlineData(false, false, "")]
    public void A_player_without_room_for_any_gift_is_told_what_is_full(
        bool hasFullPurse,
        bool hasFullCase,
        string told
    )
    {
        Hub.SendRewardAllMail(1);
        // The purse and the case of the account are not filled here. The box goes by the two flags
        // of the answer: both together have a message of their own, each alone has another, and
        // without a flag the box stays empty.
        Answer(new S2C_RewardAllMail { CoinMax = hasFullPurse, BoostCardMax = hasFullCase });
        Assert.Equal(told, Box.Text);
    }
}
