using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The rules of the mail box, with the tables that the game comes with.</summary>
public sealed class MailBoxTests : PopupTest
{
    public MailBoxTests()
    {
        Data.dataMailType.Init();
        Data.dataItem.Init();
    }

    static P_MailData Mail(long id, string type = "GM_MSG", RewardType reward = RewardType.None, bool read = false) =>
        new()
        {
            MailID = $"{id}",
            MailType = type,
            Read = read,
            RewardList = [P_RewardData.Of(reward, 0, 5)],
        };

    string Order(int tab, MailOrder order) => string.Join(' ', MailBox.Of(tab, order).Select(static it => it.MailID));

    [Fact]
    public void Letters_lie_in_their_tab_in_the_chosen_order_and_what_is_read_comes_last()
    {
        // More than an int holds, as servers count all letters of all players.
        var (old, young, read) = (Mail(9_000_000_001), Mail(9_000_000_010), Mail(9_000_000_100, read: true));
        old.ExpireDate = Hub.GetCurrentTime().AddDays(9);
        young.ExpireDate = Hub.GetCurrentTime().AddDays(2);
        Hub.MailList = [old, Mail(5, "Friend_Point"), read, young, Mail(6, "NobodyKnowsThis")];
        Assert.Equal("9000000010 9000000001 9000000100", Order(1, MailOrder.Newest));
        Assert.Equal("9000000001 9000000010 9000000100", Order(1, MailOrder.Oldest));
        Assert.Equal("9000000001 9000000010 9000000100", Order(1, MailOrder.Expiring));
        Assert.Equal("5", Order(2, MailOrder.Newest));
        // A gift bears the hour in which it was given, and may arrive after younger letters.
        old.Date = Hub.GetCurrentTime();
        young.Date = Hub.GetCurrentTime().AddHours(-12);
        Assert.Equal("9000000001 9000000010 9000000100", Order(1, MailOrder.Newest));
    }

    [Theory]
    // Kind of the first reward, read, rewarded: pending, collectable, done?
    [InlineData(RewardType.None, false, false, true, true, false)]
    [InlineData(RewardType.None, true, false, false, false, true)]
    [InlineData(RewardType.Cash, true, false, true, true, false)]
    [InlineData(RewardType.Cash, true, true, false, false, true)]
    [InlineData(RewardType.Ship, false, false, true, false, false)]
    [InlineData(RewardType.RewardPackData, false, false, true, false, false)]
    public void A_letter_is_pending_until_it_is_read_and_its_gift_collected(
        RewardType reward,
        bool read,
        bool rewarded,
        bool isPending,
        bool isCollectable,
        bool isDone
    )
    {
        var mail = Mail(1, reward: reward, read: read);
        mail.Rewarded = rewarded;
        Assert.Equal(isPending, MailBox.IsPending(mail));
        Assert.Equal(isCollectable, MailBox.IsCollectable(mail));
        Assert.Equal(isDone, MailBox.IsDone(mail));
    }

    [Theory]
    [InlineData("Shop_Subscribe", "{\"RecordID\":1,\"Day\"")]
    [InlineData("Shop_Subscribe", "")]
    [InlineData("Shop_Package", "none")]
    [InlineData("Attend_Monthly", "many")]
    [InlineData("Guild_ShareCredit", "")]
    [InlineData("NobodyKnowsThis", "5")]
    public void Letters_with_odd_contents_can_still_be_read(string type, string extra)
    {
        var mail = Mail(1, type, RewardType.Cash);
        mail.Extra = extra;
        Assert.DoesNotContain("{", MailText.Message(mail) + MailText.Title(mail) + MailText.Sender(mail));
    }

    [Fact]
    public void A_letter_that_stays_shows_no_end()
    {
        var mail = Mail(1);
        foreach (var end in new[] { default, DateTime.MaxValue, new DateTime(9999, 12, 31) })
        {
            mail.ExpireDate = end;
            Assert.False(MailBox.Expires(mail));
            Assert.Equal("", MailText.TimeLeft(mail));
        }
    }

    [Theory]
    [InlineData(RewardType.Cash, false, true)]
    [InlineData(RewardType.Cash, true, false)]
    [InlineData(RewardType.None, false, false)]
    public void A_letter_that_was_read_keeps_its_dot_until_its_gift_is_collected(
        RewardType reward,
        bool rewarded,
        bool hasDot
    )
    {
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        var row = Make<UIPostItem>("social/letter-row");
        var mail = Mail(1, reward: reward, read: true);
        mail.Rewarded = rewarded;
        row.UpdateData(new UIPostData(mail));
        Assert.True(row.Node.IsActive);
        Assert.Equal(hasDot, row.objNew.IsActive);
    }

    [Fact]
    public void A_letter_that_ends_while_it_lies_open_closes_and_gives_nothing()
    {
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        var letter = Make<UIPost>("social/mail").reward;
        var mail = Mail(1, reward: RewardType.Cash);
        Hub.MailList = [mail];
        letter.Show(mail);
        Pass(2);
        Assert.True(letter.IsOpen);
        Hub.MailList = [];
        letter.btnOK.btn.Click.Emit();
        Assert.False(letter.IsOpen);
        Assert.Empty(Server.Got);

        Hub.MailList = [mail];
        letter.Show(mail);
        Hub.MailList = [];
        Pass(2);
        Assert.False(letter.IsOpen);
    }
}
