using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Letters and the gifts in them.</summary>
public sealed class MailTests : ServerTest
{
    [Fact]
    public void Gifts_are_collected_once_and_ships_only_from_their_own_letter()
    {
        Prepare(context =>
        {
            context.Data.Cash = 0;
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 5));
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Cash, 0, 7));
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Ship, Tables.dataShip.dic.Keys.Last(), 1));
            context.Mail("GM_MSG").ExpireDate = Now;
        });
        LogIn();
        var mails = Ask<S2C_MailList>(new C2S_MailList())!.MailList;
        Assert.Equal(3, mails.Count);
        var one = new C2S_RewardMail { MailID = mails.Find(static it => it.RewardList[0].Stack == 7)!.MailID };
        Assert.Single(Ask<S2C_RewardMail>(one)!.RewardedList);
        Assert.Null(Ask<S2C_RewardMail>(one));
        var all = new C2S_RewardAllMail { TabID = 1 };
        Assert.Equal(RewardType.Cash, Ask<S2C_RewardAllMail>(all)!.RewardedList.Single().Type);
        Assert.Equal(
            RewardType.Ship,
            Ask<S2C_RewardAllMail>(all)!.MailList.Single(static it => !it.Rewarded).RewardList[0].Type
        );
        Assert.Equal(12, Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Cash);
    }

    [Fact]
    public void Letters_are_collected_and_deleted_by_tab()
    {
        string other = Tables.dataMailType.dic.First(static it => it.Value.MailTabId == 2).Key;
        Prepare(context =>
        {
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Money, 0, 5));
            context.Mail(other, P_RewardData.Of(RewardType.Money, 0, 7));
            // An older version had letters of this kind.
            context.Mail("GM_MSG", P_RewardData.Of(RewardType.Money, 0, 20)).MailType = "Gone";
        });
        LogIn();
        Assert.Equal(25, Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!.RewardedList.Single().Stack);
        Assert.Equal(7, Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 2 })!.RewardedList.Single().Stack);
        Assert.Equal(other, Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 })!.MailList.Single().MailType);
    }

    [Fact]
    public void A_letter_can_be_deleted_once_it_has_been_read()
    {
        Prepare(static context => context.Mail("GM_MSG"));
        LogIn();
        string letter = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().MailID;
        var away = new C2S_DeleteMail { MailID = letter };
        Assert.Null(Ask<S2C_DeleteMail>(away));
        Assert.Equal(nameof(Result.SE_NotReadMail), Box.Text);
        Assert.True(Ask<S2C_ReadMail>(new C2S_ReadMail { MailID = letter })!.MailList.Single().Read);
        Assert.Empty(Ask<S2C_DeleteMail>(away)!.MailList);
    }

    [Fact]
    public void A_gift_that_would_exceed_the_players_limit_stays_in_its_letter()
    {
        Prepare(context =>
        {
            context.Data.Money = Tables.dataSystem.GetMaxMoney() - 10;
            context.Mail("GM_MSG", new P_RewardData { Type = RewardType.Money, Stack = 20 });
        });
        LogIn();
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        Assert.Equal(nameof(Result.SE_MaxMoney), Box.Text);
        var all = Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!;
        Assert.Equal((true, false), (all.CoinMax, all.MailList.Single().Rewarded));
    }

    [Fact]
    public void A_gift_that_no_account_can_hold_is_refused_and_stays_in_its_letter()
    {
        Prepare(static context => context.Mail("GM_MSG", P_RewardData.Of(RewardType.Score, 0, 3)));
        LogIn();
        var mail = Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single();
        Assert.Null(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = mail.MailID }));
        Assert.False(Ask<S2C_MailList>(new C2S_MailList())!.MailList.Single().Rewarded);
    }
}
