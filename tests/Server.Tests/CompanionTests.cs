/*
 * Tests who may come along as a companion, and how long one rests afterwards. StartWith and
 * ErrandWith build the requests for a battle and for an errand, and the answers show whether the
 * server takes the companion. Battles and errands keep separate lists of resting friends, so the
 * tests use one kind, then try both with the same friend.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Other players whose ships come along, into battles and on errands.</summary>
public sealed class CompanionTests : ServerTest
{
    static C2S_StageStart StartWith(string companion, EPartyType type) =>
        new()
        {
            RecordID = $"{Ids.FirstStage}",
            ShipList = Squad("11"),
            PartyUserID = companion,
            PartyType = type,
        };

    /// <summary>
    /// All three rows name the same stranger, an account that exists but has no tie to the player.
    /// The claimed type decides which check refuses her.
    /// </summary>
    [Theory]
    [InlineData(EPartyType.Recomm, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Friend, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Guild, Result.SE_InvalidGuildMember)]
    public void Only_friends_members_and_offered_strangers_can_be_companions(EPartyType type, Result why)
    {
        string stranger = LogInAs("bea");
        LogIn();
        AssertRefused(StartWith(stranger, type), why);
    }

    [Fact]
    public void A_stranger_comes_along_until_the_first_victory()
    {
        LogIn();
        var offer = Ask<S2C_RecommendData>(new C2S_RecommendData { Side = SideType.LightSide }).RecommendData!;
        var start = StartWith(offer.UserData!._id, EPartyType.Recomm);

        AssertAccepted(start);
        var end = FirstStageWon();
        // A defeat brings no points and does not use up the stranger: the same start is accepted
        // again below, and refused after the victory.
        end.Clear = false;
        Assert.Null(Ask<S2C_StageEnd>(end).SocialPoint);

        AssertAccepted(start);
        Assert.Equal(RewardType.SocialPoint, Ask<S2C_StageEnd>(FirstStageWon()).SocialPoint!.Type);
        AssertRefused(start, Result.SE_NotAllowedParty);
    }

    /// <summary>Logs in a player whose friend Bea can come along, and returns her id.</summary>
    string LogInWithBea()
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Account.Friends.Add(bea);
        });
        RestartServer();
        LogIn();
        return bea;
    }

    static C2S_Scout ErrandWith(string companion) =>
        new()
        {
            RecordID = $"{Ids.FirstErrand}",
            ShipList = ["21"],
            PartyUserID = companion,
            PartyType = EPartyType.Friend,
        };

    [Fact]
    public void A_companion_rests_after_a_battle_but_still_comes_along_on_an_errand()
    {
        string bea = LogInWithBea();
        var battle = StartWith(bea, EPartyType.Friend);
        AssertAccepted(battle);
        AssertAccepted(FirstStageWon());
        AssertRefused(battle, Result.SE_MismatchPartyCoolTime);
        Assert.Single(Friends().StageCoolList!);
        AssertAccepted(ErrandWith(bea));
        // Three hours later her rest is over. The same request that was refused above must now
        // pass.
        SetClock(Now.AddHours(3));
        AssertAccepted(battle);
    }

    [Fact]
    public void A_companion_rests_after_an_errand_but_still_comes_along_into_a_battle()
    {
        string bea = LogInWithBea();
        var errand = ErrandWith(bea);
        AssertAccepted(errand);
        // A friend who is away must not be offered for another errand.
        Assert.Single(Friends().ScoutCoolList!);
        // The clock has not moved since the start, so the errand is ended early at a cost. Bea has
        // to rest from errands all the same.
        AssertAccepted(new C2S_ScoutReward { RecordID = errand.RecordID, Cost = 1000 });
        AssertRefused(errand, Result.SE_MismatchPartyCoolTime);
        Assert.Single(Friends().ScoutCoolList!);
        AssertAccepted(StartWith(bea, EPartyType.Friend));
    }

    /// <summary>The player's friends, and who of them rests.</summary>
    S2C_FriendList Friends() => Ask<S2C_FriendList>(new C2S_FriendList());
}
