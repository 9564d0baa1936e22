/*
 * Checks how letters are shown, read, collected and deleted. Prepare puts letters into the account
 * before the login, then the tests send requests for a single letter or for a whole tab and
 * compare the replies with what is left in the box. The two ways differ when a gift cannot be
 * given: the request for one letter is refused, while the one for a tab is accepted and leaves
 * that letter unrewarded.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Letters and the gifts in them.</summary>
public sealed class MailTests : ServerTest
{
    [Fact]
    public void Letters_that_have_expired_are_not_shown()
    {
        // The letter expires at the very moment of the login, which already counts as expired.
        Prepare(static context => context.Mail("GM_MSG").ExpireDate = Now);
        LogIn();
        Assert.Empty(Letters());
    }

    // The first tab of the mail box.
    static readonly C2S_RewardAllMail collectAll = new() { TabID = 1 };

    [Fact]
    public void The_gift_of_a_letter_is_collected_once()
    {
        Prepare(static context =>
        {
            // Starts from nothing, so that the sum at the end shows the gifts alone.
            context.Data.Cash = 0;
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 5));
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 7));
        });
        LogIn();
        var collect = new C2S_RewardMail { MailID = Letters()[0].MailID };
        AssertAccepted(collect);
        AssertRefused(collect);
        // The first letter is already taken, so this collects just the other one. Asking again
        // with nothing left is accepted, unlike a second request for a single letter, and adds
        // nothing: the total stays 5 + 7 = 12.
        AssertAccepted(collectAll);
        AssertAccepted(collectAll);
        Assert.Equal(5 + 7, AccountOnServer().Cash);
    }

    [Fact]
    public void A_ship_is_collected_only_from_its_own_letter()
    {
        Prepare(context =>
        {
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 5));
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Ship, Tables.dataShip.dic.Keys.Last(), 1));
        });
        LogIn();
        // Collecting by tab passes over the ship and leaves its letter unrewarded, to be opened by
        // itself.
        var collected = Ask<S2C_RewardAllMail>(collectAll);
        Assert.Equal([RewardType.Cash], collected.RewardedList.Select(static it => it.Type));
        Assert.Equal(RewardType.Ship, collected.MailList.Single(static it => !it.Rewarded).RewardList[0].Type);
    }

    [Fact]
    public void Letters_are_collected_and_deleted_by_tab()
    {
        // Any kind of letter that the tables put in the second tab will do.
        string other = Tables.dataMailType.dic.First(static it => it.Value.MailTabId == 2).Key;
        Prepare(context =>
        {
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Money, 0, 5));
            context.Mail(other, P_RewardData.Of(RewardType.Money, 0, 7));
        });
        LogIn();
        Assert.Equal(5, Ask<S2C_RewardAllMail>(collectAll).RewardedList.Single().Stack);
        Assert.Equal(7, Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 2 }).RewardedList.Single().Stack);
        // The letter of the second tab outlives this though its gift is taken too, because the tab
        // decides what is deleted.
        Assert.Equal(other, Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 }).MailList.Single().MailType);
    }

    [Fact]
    public void Letters_of_a_kind_that_is_gone_are_collected_and_deleted_in_the_first_tab()
    {
        // The kind is changed after the letter is made, so the tables have no tab for it. Without
        // the first tab as a fallback it could be neither collected nor cleared away.
        Prepare(static context => context.Mail("GM_MSG", P_RewardData.Of(RewardType.Money, 0, 20)).MailType = "Gone");
        LogIn();
        Assert.Equal(20, Ask<S2C_RewardAllMail>(collectAll).RewardedList.Single().Stack);
        Assert.Empty(Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 }).MailList);
    }

    [Fact]
    public void A_letter_can_be_deleted_once_it_has_been_read()
    {
        Prepare(static context => context.Mail("GM_MSG"));
        LogIn();
        string letter = Letters().Single().MailID;
        var away = new C2S_DeleteMail { MailID = letter };
        AssertRefused(away, Result.SE_NotReadMail);
        Assert.True(Ask<S2C_ReadMail>(new C2S_ReadMail { MailID = letter }).MailList.Single().Read);
        Assert.Empty(Ask<S2C_DeleteMail>(away).MailList);
    }

    [Fact]
    public void A_gift_that_would_exceed_the_players_limit_stays_in_its_letter()
    {
        Prepare(context =>
        {
            // There is room for 10 and the gift is 20. It is refused as a whole, not cut down to
            // the 10 that would fit.
            context.Data.Money = Tables.dataSystem.GetMaxMoney() - 10;
            context.Mail("GM_MSG", new P_RewardData { Type = RewardType.Money, Stack = 20 });
        });
        LogIn();
        var mail = Letters().Single();
        AssertRefused(new C2S_RewardMail { MailID = mail.MailID }, Result.SE_MaxMoney);
        var all = Ask<S2C_RewardAllMail>(collectAll);
        // Collecting by tab succeeds all the same and reports the full purse with this flag.
        Assert.True(all.CoinMax);
        Assert.False(all.MailList.Single().Rewarded);
    }

    [Fact]
    public void A_gift_that_no_account_can_hold_is_refused_and_stays_in_its_letter()
    {
        Prepare(static context => context.Mail("GM_MSG", P_RewardData.Of(RewardType.Score, 0, 3)));
        LogIn();
        var mail = Letters().Single();
        AssertRefused(new C2S_RewardMail { MailID = mail.MailID });
        // The refusal must come before the letter is marked, or the gift would be lost.
        Assert.False(Letters().Single().Rewarded);
    }
}
