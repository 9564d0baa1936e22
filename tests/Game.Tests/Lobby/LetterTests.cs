/*
 * Checks how a mail looks as a row and how it behaves while open. The Letter helper builds a mail
 * with a single reward. The row tests pass it through UIPostData, while OpenLetter also puts it
 * into Hub.MailList, because an open letter lasts only as long as its mail is in that list.
 */
namespace Vimra.Game.Tests;

/// <summary>A letter as its row in the mail box shows it, and while it lies open.</summary>
public sealed class LetterTests : PopupTest
{
    public LetterTests()
    {
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
    }

    static P_MailData Letter(RewardType reward) =>
        new()
        {
            MailID = "1",
            MailType = "GM_MSG",
            RewardList = [P_RewardData.Of(reward, 0, 5)],
        };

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
        var row = Make<UIPostItem>("social/letter-row");
        var mail = Letter(reward);
        // With the mail already read, an uncollected gift is the one thing left that can keep the
        // dot on.
        mail.Read = true;
        mail.Rewarded = rewarded;
        row.UpdateData(new UIPostData(mail));
        Assert.True(row.Node.IsActive);
        Assert.Equal(hasDot, row.objNew.IsActive);
    }

    [Fact]
    public void The_beginning_of_a_long_message_never_ends_with_half_of_an_emoji()
    {
        const int Kept = 200;
        var mail = Letter(RewardType.None);
        // The emoji takes two UTF-16 units, here the 200th and 201st. A plain cut at 200 would
        // keep its first half, so the text must stop at 199.
        mail.Message = new string('a', Kept - 1) + "\U0001F680 and more";
        Assert.Equal(new string('a', Kept - 1), new UIPostData(mail).Message);
    }

    /// <summary>Opens a letter with a gift.</summary>
    UILobbyMailMoreReward OpenLetter()
    {
        var letter = Make<UIPost>("social/mail").reward;
        var mail = Letter(RewardType.Cash);
        Hub.MailList = [mail];
        letter.Show(mail);
        // The same wait as in the test of a letter that ends by itself, so there the closing comes
        // from the missing mail and not from time.
        Pass(2);
        Assert.True(letter.IsOpen);
        return letter;
    }

    [Fact]
    public void A_letter_that_has_just_ended_closes_at_a_press_and_gives_nothing()
    {
        var letter = OpenLetter();
        Hub.MailList = [];
        letter.btnOK.btn.Click.Emit();
        Assert.False(letter.IsOpen);
        // Gives a request the chance to go out before the server is found to have received none.
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_letter_that_ends_while_it_lies_open_closes_by_itself()
    {
        var letter = OpenLetter();
        Hub.MailList = [];
        Pass(2);
        Assert.False(letter.IsOpen);
    }
}
