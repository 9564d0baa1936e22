/*
 * Tests what a guild member earns by lending a ship, by sending requests to a server whose clock
 * the tests move. A ship earns in two ways, and the same request asks for both: with IsShare set
 * it takes the rent for the time lent, without it the pay for flights on which others took the
 * ship along. Requests go out for whoever logged in last, so the helpers switch players by logging
 * in again, and the order of founding, joining and lending matters. Some tests build that state
 * through requests, others write it into the account with Prepare before the login.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Ships that members lend to their guild, and companions on flights.</summary>
public sealed class LentShipTests : GuildTest
{
    /// <summary>Founds a guild, and logs in Bea, who has lent it her first ship.</summary>
    /// <returns>The request with which she has lent it.</returns>
    C2S_GuildShipShare LogInBeaWithLentShip()
    {
        LogIn("bea");
        // The rich player founds the guild and must do so before Bea can join it; Bea in turn must
        // be a member before she can lend. Her second login makes her the sender of what follows.
        LogInRich();
        Found(SideType.LightSide);
        LogIn("bea");
        AssertAccepted(JoinSeaGulls);
        var lend = new C2S_GuildShipShare { ShipID = Hub.userData.ShipList.Keys.First() };
        AssertAccepted(lend);
        return lend;
    }

    // The request for what a ship has earned by being lent, and not by its flights.
    static readonly C2S_GuildShipShareReward takeRent = new() { IsShare = true };

    [Fact]
    public void A_lent_ship_returns_when_its_owner_leaves_the_guild()
    {
        LogInBeaWithLentShip();
        SetClock(Now.AddHours(1));
        AssertAccepted(new C2S_GuildOut());
        SetClock(Now.AddDays(3));
        // Bea is in no guild now, and the hour her ship was lent is not paid out to her as rent.
        AssertRefused(takeRent);
        AssertAccepted(JoinSeaGulls);
        // An empty ShipID means that no ship is lent. The record itself is still there, so joining
        // again does not bring the old loan back.
        Assert.Equal("", Guild().ShareShip!.ShipID);
    }

    [Fact]
    public void A_ship_keeps_what_it_has_earned_before_its_owner_left_the_guild()
    {
        var lend = LogInBeaWithLentShip();
        SetClock(Now.AddHours(1));
        AssertAccepted(new C2S_GuildOut());
        var later = Now.AddDays(3);
        SetClock(later);
        AssertAccepted(JoinSeaGulls);
        // Lending the same ship anew is what reveals the earnings kept from before: they come back
        // as preShare.
        var share = Ask<S2C_GuildShipShare>(lend);
        // Rebuilds the first loan, which began at Now, to reckon the expected credits. They cover
        // the one hour until Bea left, not the three days until she lent the ship again.
        var before = new P_GdShipShare { Ap = share.Ap, ShareTime = Now };
        Assert.Equal(GuildShareCredit.Of(before, Now.AddHours(1)).Count, share.preShare);
        Assert.Equal(later, share.ShareTime);
    }

    [Fact]
    public void A_lent_ship_pays_once_for_its_time()
    {
        LogInBeaWithLentShip();
        SetClock(Now.AddHours(1));
        AssertAccepted(takeRent);
        // The clock has not moved since the first payment, so there is no further time to pay for.
        AssertRefused(takeRent);
    }

    /// <summary>Logs in the owner of a lent ship that has flown twice since it was paid last.</summary>
    /// <param name="paid">How many of its flights were paid today.</param>
    void LogInAfterFlights(int paid)
    {
        // Written straight into the account, as two flights with other players would take many
        // requests. ShareTime is Now, so that no rent has come together yet and only SupCount has
        // something to pay.
        Prepare(context =>
        {
            GuildAnswers.Found(context, SeaGulls, SideType.LightSide, GuildJoinType.Immediate);
            context.Account.SharedShip = new()
            {
                ShipID = "11",
                ShareTime = Now,
                SupCount = 2,
            };
            context.Data.DailyData.GuildShipSupport = paid;
        });
        LogIn();
    }

    [Fact]
    public void Flights_of_a_lent_ship_are_paid_once_and_each_counts_for_the_day()
    {
        // One request pays both waiting flights, and the day's count goes from 8 to 8 + 2 = 10.
        // Counting requests instead of flights would give 9.
        LogInAfterFlights(paid: 8);
        AssertAccepted(new C2S_GuildShipShareReward());
        AssertRefused(new C2S_GuildShipShareReward());
        LogIn();
        Assert.Equal(10, Hub.userData.DailyData.GuildShipSupport);
    }

    [Fact]
    public void Flights_of_a_lent_ship_are_paid_ten_times_a_day_and_the_others_on_the_next()
    {
        LogInAfterFlights(paid: 10);
        // The day's ten are used up, so the two waiting flights are refused but not dropped: the
        // same request succeeds a day later.
        AssertRefused(new C2S_GuildShipShareReward(), Result.SE_MaxCreditPerDay);
        SetClock(Now.AddDays(1));
        AssertAccepted(new C2S_GuildShipShareReward());
    }

    [Fact]
    public void A_lent_ship_stays_lent_at_its_next_grade()
    {
        const string AtNextGrade = "12";
        Prepare(static context =>
        {
            Shipyard.Train(context.Data.ShipList["11"], int.MaxValue);
            context.Give(RewardType.Item, Ids.TernTape, 100);
            // The flagship is another ship than the lent one, so that the member's card at the end
            // can show "12" only because it is lent.
            context.Data.FlagShip = "21";
        });
        LogInRich();
        Found(SideType.LightSide);
        AssertAccepted(new C2S_GuildShipShare { ShipID = "11" });
        Hub.SendGuild();
        Settle();
        // The upgrade replaces ship "11" by "12" in the player's list. The loan names its ship by
        // ID, so it has to move to the new ID as well.
        Hub.SendUserShipUpgrade(1, Owned(Ids.TernTape));
        Settle();
        Assert.Contains(AtNextGrade, Hub.userData.ShipList.Keys);
        // The lobby tells about its credits without asking the server again.
        Assert.NotNull(GuildShareCredit.Now);
        Assert.Equal(AtNextGrade, Guild().ShareShip!.ShipID);
        var card = Ask<S2C_GuildMember>(new C2S_GuildMember()).Member.Single();
        Assert.True(card.IsShare);
        Assert.Equal(AtNextGrade, card.FlagShip!.RecordID);
    }

    static C2S_Scout ErrandWith(string companion, EPartyType type) =>
        new()
        {
            RecordID = $"{Ids.FirstErrand}",
            ShipList = ["11"],
            PartyUserID = companion,
            PartyType = type,
        };

    /// <summary>Sends a ship on an errand with Bea, who is a friend and a member of the player's guild with a lent ship.</summary>
    S2C_ScoutReward FlyWithBea(EPartyType type)
    {
        // Bea becomes both a friend and a lender, whatever the type. The type of the errand alone
        // then decides which reward comes, and that is what the two tests compare.
        LogInRich();
        string me = Hub.userData._id;
        Found(SideType.LightSide);
        string bea = LogInAs("bea");
        AssertAccepted(JoinSeaGulls);
        AssertAccepted(new C2S_GuildShipShare { ShipID = Hub.userData.FlagShip });
        AssertAccepted(new C2S_AskFriend { UserID = me });
        LogIn();
        AssertAccepted(new C2S_AnswerFriend { UserID = bea, Accept = true });
        AssertAccepted(ErrandWith(bea, type));
        // The clock has not moved since the start, so the cost of 3 calls the ship back early.
        return Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}", Cost = 3 });
    }

    const string PointsForFriends = "1006";

    [Fact]
    public void A_friend_who_comes_along_brings_points_of_friendship_to_both()
    {
        var back = FlyWithBea(EPartyType.Friend);
        Assert.Equal(RewardType.SocialPoint, back.SocialPoint!.Type);
        Assert.NotEmpty(back.PartyRewardedList);
        // A quest of the day asks for it.
        Assert.Equal(1, Hub.userData.QuestGroupData.QuestList[PointsForFriends].Count);
        LogIn("bea");
        Assert.Single(Letters(), static it => it.MailType == "Friend_Point");
        // A flight as a friend does not count as a flight of the lent ship, though Bea has lent
        // one.
        AssertRefused(new C2S_GuildShipShareReward());
    }

    [Fact]
    public void A_lent_ship_that_comes_along_brings_points_of_the_guild_and_credits_for_its_owner()
    {
        var back = FlyWithBea(EPartyType.Guild);
        Assert.Equal(RewardType.GuildPoint, back.SocialPoint!.Type);
        Assert.NotEmpty(back.PartyRewardedList);
        Assert.Equal(0, Hub.userData.QuestGroupData.QuestList[PointsForFriends].Count);
        LogIn("bea");
        Assert.DoesNotContain(Letters(), static it => it.MailType == "Friend_Point");
        // Exactly one flight was made, so the owner gets the table's credit for a single one.
        Assert.Equal(
            Tables.dataSystem.GetInt("Guild_SupportCredit", 0),
            Ask<S2C_GuildShipShareReward>(new C2S_GuildShipShareReward()).Reward!.Stack
        );
    }

    [Fact]
    public void Players_cannot_choose_themselves_as_companions()
    {
        LogInRich();
        Found(SideType.LightSide);
        // The player has lent a ship, so the refusal is not for want of one but because the
        // companion is the player.
        AssertAccepted(new C2S_GuildShipShare { ShipID = Hub.userData.FlagShip });
        AssertRefused(ErrandWith(Hub.userData._id, EPartyType.Guild), Result.SE_InvalidGuildMember);
    }
}
