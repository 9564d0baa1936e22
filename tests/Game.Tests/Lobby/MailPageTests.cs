using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The mail box and the open letters.</summary>
public sealed class MailPageTests : PageTest
{
    static P_MailData Letter(long id, string type, RewardType reward = RewardType.None, bool isRead = false) =>
        new()
        {
            MailID = $"{id}",
            MailType = type,
            Read = isRead,
            RewardList = [P_RewardData.Of(reward, 0, 5)],
        };

    [Fact]
    public void Each_tab_of_the_mail_box_collects_and_deletes_its_own_letters()
    {
        Hub.MailList = [Letter(1, "Friend_Point", RewardType.SocialPoint), Letter(2, "GM_MSG", RewardType.Ship)];
        var page = Page<UIPost>("social/mail");
        page.Restore(new(BeforWindow.WindowsName.Lobby_Post, 1));
        Assert.Equal("1", page.txtMailCount.Value);
        page.ClickAllGet();
        Assert.Equal(2, Sent<C2S_RewardAllMail>().TabID);
        Answer(new S2C_RewardAllMail { MailList = Hub.MailList });
        page.ClickAllDelete();
        Assert.Equal(2, Sent<C2S_DeleteAllMail>().TabID);
        Answer(new S2C_DeleteAllMail { MailList = Hub.MailList });
        Lobby.popup.Hide();
        // Ships are unpacked one by one, so there is nothing to collect at once.
        page.Restore(new(BeforWindow.WindowsName.Lobby_Post, 0));
        Assert.False(page.btnGetAll.btn.IsInteractable);
    }

    [Fact]
    public void A_letter_that_expires_leaves_the_mail_box_where_it_was_scrolled()
    {
        Hub.MailList = [.. Enumerable.Range(1, 20).Select(static it => Letter(it, "GM_MSG"))];
        var page = Page<UIPost>("social/mail");
        page.Show();
        Step();
        page.grid.Place = 500;
        Hub.MailList.RemoveAt(0);
        NetworkManager.Screens.Publish(ScreenEvent.Mails);
        Assert.Equal("19", page.txtMailCount.Value);
        Assert.Equal(500, page.grid.Place);
        // An answer of the server brings what is new to the top.
        Hub.ReceiveMailList(new() { MailList = [.. Hub.MailList] });
        Assert.Equal(0, page.grid.Place);
    }

    [Theory]
    [InlineData(RewardType.None, false, true)]
    [InlineData(RewardType.Cash, false, true)]
    [InlineData(RewardType.Cash, true, false)]
    public void A_letter_counts_as_read_once_it_was_opened(RewardType reward, bool isRead, bool isSent)
    {
        Hub.MailList = [Letter(1, "GM_MSG", reward, isRead), Letter(2, "GM_MSG")];
        var page = Page<UIPost>("social/mail");
        page.Show();
        Step();
        page.grid.CellListData.Cast<UIPostItem>()
            .First(static it => it.Index >= 0 && it.m_Data.Mail.MailID == "1")
            .ClickMore();
        Assert.Equal(reward == RewardType.None, page.noneReward.IsOpen);
        Assert.Equal(reward != RewardType.None, page.reward.IsOpen);
        if (isSent)
            Assert.Equal("1", Sent<C2S_ReadMail>().MailID);
        Step();
        Assert.Equal(isSent ? 1 : 0, Server.Got.Count);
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
        mail.Message = "Fly high!";
        Assert.Equal("Fly high!", MailText.Message(mail));
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, true, false)]
    public void An_open_letter_offers_its_gifts_and_only_then_its_end(bool isTaken, bool canDelete, bool canCollect)
    {
        var mail = Letter(3, "GM_MSG", RewardType.Cash, isRead: true);
        mail.Rewarded = isTaken;
        Hub.MailList = [Letter(2, "GM_MSG"), mail];
        var letter = Page<UIPost>("social/mail").reward;
        letter.Show(mail);
        Assert.Equal(canDelete, letter.btnDel.Node.IsActive);
        Assert.Equal(canCollect, letter.btnOK.Node.IsActive);
        (canDelete ? letter.btnDel : letter.btnOK).btn.Click.Emit();
        Assert.False(letter.IsOpen);
        Assert.Equal("3", canDelete ? Sent<C2S_DeleteMail>().MailID : Sent<C2S_RewardMail>().MailID);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_letter_keeps_its_credits_while_the_purse_is_full(bool isFull)
    {
        Hub.userData.Money = isFull ? int.MaxValue : 0;
        MailBox.Collect(
            new()
            {
                MailID = "3",
                MailType = "GM_MSG",
                RewardList = [P_RewardData.Of(RewardType.Money, 0, 5)],
            }
        );
        Assert.Equal(isFull ? 0 : 1, AllSent<C2S_RewardMail>().Length);
        Assert.Equal(isFull ? Currency.Of(RewardType.Money)!.FullForReward : "", Box.IsOpen ? Box.Text : "");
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
        Answer(new S2C_RewardAllMail { CoinMax = hasFullPurse, BoostCardMax = hasFullCase });
        Assert.Equal(told, Box.Text);
    }
}
