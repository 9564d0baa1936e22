/*
 * Checks how MailBox picks letters for a tab, puts them in order and judges whether they are
 * pending, collectable or done, and how MailText puts them into words. The constructor loads the
 * mail type and item tables first, because a letter finds its tab by its type. The tests of tabs
 * and order fill Hub.MailList, from which MailBox.Of takes its letters, while the others hand a
 * single letter straight to the rule.
 */
namespace Vimra.Game.Tests;

/// <summary>The rules of the mail box, with the tables that the game comes with.</summary>
public sealed class MailBoxTests : PopupTest
{
    public MailBoxTests()
    {
        Data.dataMailType.Init();
        Data.dataItem.Init();
    }

    /// <summary>
    /// The reward list holds one entry even for RewardType.None, so a letter without a gift is one
    /// whose entry says None, not one with an empty list. Dates keep their default until a test
    /// sets them.
    /// </summary>
    static P_MailData Mail(long id, string type = "GM_MSG", RewardType reward = RewardType.None, bool read = false) =>
        new()
        {
            MailID = $"{id}",
            MailType = type,
            Read = read,
            RewardList = [P_RewardData.Of(reward, 0, 5)],
        };

    static void CheckOrder(MailOrder order, params P_MailData[] letters) =>
        Assert.Equal(letters, MailBox.Of(Letters, order));

    // The tabs of the box, by their numbers in the table.
    const int Letters = 1;
    const int FromFriends = 2;

    [Fact]
    public void Letters_lie_in_their_tab_and_those_of_an_unknown_kind_in_none()
    {
        var (letter, fromFriend) = (Mail(1), Mail(2, "Friend_Point"));
        // The third letter has a type without a row in the table. It has to be left out of both
        // tabs without an exception.
        Hub.MailList = [letter, fromFriend, Mail(3, "NobodyKnowsThis")];
        Assert.Equal([letter], MailBox.Of(Letters, MailOrder.Newest));
        Assert.Equal([fromFriend], MailBox.Of(FromFriends, MailOrder.Newest));
    }

    [Fact]
    public void Letters_lie_in_the_chosen_order_and_what_is_read_comes_last()
    {
        // More than an int holds, as servers count all letters of all players.
        var (old, young, read) = (Mail(9_000_000_001), Mail(9_000_000_010), Mail(9_000_000_100, read: true));
        old.ExpireDate = Hub.GetCurrentTime().AddDays(9);
        young.ExpireDate = Hub.GetCurrentTime().AddDays(2);
        // The read letter has the highest id, so Newest would put it first if being read did not
        // weigh more than the order.
        Hub.MailList = [old, read, young];
        CheckOrder(MailOrder.Newest, young, old, read);
        CheckOrder(MailOrder.Oldest, old, young, read);
        CheckOrder(MailOrder.Expiring, old, young, read);
    }

    [Fact]
    public void A_gift_counts_from_the_hour_in_which_it_was_given_even_if_it_arrives_later()
    {
        var (letter, lateGift) = (Mail(1), Mail(2));
        letter.Date = Hub.GetCurrentTime();
        // The late gift has the higher id, 2 against 1, but a date 12 hours earlier. It comes
        // second, so the date decides before the id does.
        lateGift.Date = Hub.GetCurrentTime().AddHours(-12);
        Hub.MailList = [lateGift, letter];
        CheckOrder(MailOrder.Newest, letter, lateGift);
    }

    [Theory]
    [InlineData(RewardType.None, false, false, true)]
    [InlineData(RewardType.None, true, false, false)]
    [InlineData(RewardType.Cash, true, false, true)]
    [InlineData(RewardType.Cash, true, true, false)]
    public void A_letter_is_pending_until_it_is_read_and_its_gift_collected(
        RewardType reward,
        bool isRead,
        bool isRewarded,
        bool isPending
    )
    {
        var mail = Mail(1, reward: reward, read: isRead);
        // With RewardType.None being read is enough, although Rewarded is still false. With Cash a
        // read letter stays pending until Rewarded is true as well.
        mail.Rewarded = isRewarded;
        Assert.Equal(isPending, MailBox.IsPending(mail));
        Assert.Equal(isPending, MailBox.IsCollectable(mail));
        Assert.Equal(!isPending, MailBox.IsDone(mail));
    }

    [Theory]
    [InlineData(RewardType.Ship)]
    [InlineData(RewardType.RewardPackData)]
    public void Ships_and_packages_are_not_collected_with_the_other_letters(RewardType reward)
    {
        var mail = Mail(1, reward: reward);
        // The letter is neither read nor rewarded. It is pending but not collectable, so the two
        // rules part here and must not be merged into one.
        Assert.True(MailBox.IsPending(mail));
        Assert.False(MailBox.IsCollectable(mail));
        Assert.False(MailBox.IsDone(mail));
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
        // The extra data is cut short, empty or not a number, and none of it may throw. A brace in
        // the result would be a placeholder that was never filled, or raw JSON shown to the
        // player.
        Assert.DoesNotContain("{", MailText.Message(mail) + MailText.Title(mail) + MailText.Sender(mail));
    }

    [Fact]
    public void A_letter_that_stays_shows_no_end()
    {
        var mail = Mail(1);
        // Three values stand for no end: the default date, the greatest one, and midnight of the
        // last day of 9999. The last is almost a day less than DateTime.MaxValue, so comparing
        // with MaxValue alone would miss it.
        foreach (var end in new[] { default, DateTime.MaxValue, new DateTime(9999, 12, 31) })
        {
            mail.ExpireDate = end;
            Assert.False(MailBox.Expires(mail));
            Assert.Equal("", MailText.TimeLeft(mail));
        }
    }
}
