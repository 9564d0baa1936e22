/*
 * Plays errands through the real client and server: a request sends ships away, and a second kind
 * calls them back or collects the pay. The account is prepared on the disk before the login, so
 * the helpers that need a certain player do both in that order. The server's clock stands still at
 * Now unless a test moves it, so an errand ends only when a test sets the time.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Errands of ships that stay at home.</summary>
public sealed class ScoutTests : ServerTest
{
    static readonly string firstErrand = $"{Ids.FirstErrand}";

    /// <summary>
    /// Only builds the request; Ask, AssertAccepted or AssertRefused sends it.
    /// </summary>
    static C2S_Scout Send(string errand, params string[] ships) => new() { RecordID = errand, ShipList = [.. ships] };

    /// <summary>
    /// The same request serves for an early return and for collecting the pay. The cost is what the
    /// client believes it owes, and the server checks it.
    /// </summary>
    static C2S_ScoutReward CallBack(int crystals) => new() { RecordID = firstErrand, Cost = crystals };

    [Fact]
    public void Errands_open_with_the_players_level()
    {
        LogIn();
        AssertRefused(Send(firstErrand, "11"), Result.SE_ShortLevel);
    }

    [Fact]
    public void A_ship_on_an_errand_is_away()
    {
        // The second errand names ship 21 as well, but fails because ship 11 is still away and so
        // counts as not found.
        LogInFarOn();
        Assert.Equal(firstErrand, Ask<S2C_Scout>(Send(firstErrand, "11")).ShipList[0].ScoutRecordID);
        AssertRefused(Send(firstErrand, "11"));
        AssertRefused(Send("1005", "11", "21"), Result.SE_NotFoundShip);
    }

    [Fact]
    public void A_ship_can_be_called_back_for_crystals()
    {
        const int Price = 3;
        LogInFarOn();
        // Read before the errand starts, because the reply is compared with it: Pay.Object holds
        // the balance that is left, not the amount paid.
        long crystals = Hub.userData.Cash;
        AssertAccepted(Send(firstErrand, "11"));
        // An offer of 2 instead of 3 is refused and leaves the errand running, so the right price
        // still works afterwards.
        AssertRefused(CallBack(Price - 1), Result.SE_MismatchCost);
        var back = Ask<S2C_ScoutReward>(CallBack(Price));
        Assert.Equal($"{crystals - Price}", back.Pay!.Object);
        Assert.Null(back.ShipList[0].ScoutRecordID);
    }

    // An errand for two ships, of which one needs a higher level.
    const string ErrandForTwo = "1002";

    /// <summary>Logs in a player with some level, whose ship 11 is trained.</summary>
    void LogInAt(int level)
    {
        Prepare(context =>
        {
            // Only ship 11 is trained. The tests count on 21 and 31 being untrained.
            context.Data.Level = level;
            Shipyard.Train(context.Data.ShipList["11"], int.MaxValue);
        });
        LogIn();
    }

    [Fact]
    public void An_errand_takes_the_ships_that_it_asks_for()
    {
        LogInAt(level: 13);
        AssertAccepted(Send(ErrandForTwo, "11", "21"));
    }

    /// <summary>
    /// The level fits the errand, so each case fails for its ships alone: no trained one, too few,
    /// the same one twice, or one that can't be sent.
    /// </summary>
    [Theory]
    [InlineData(Result.SE_MismatchScoutCondition, "21", "31")] // none of them is trained
    [InlineData(Result.SE_MismatchScoutCondition, "11")]
    [InlineData(Result.SE_MismatchScoutCondition, "11", "11")]
    [InlineData(Result.SE_NotFoundShip, "11", "51")] // of the other side
    [InlineData(Result.SE_NotFoundShip, "11", "12")] // not the player's
    public void An_errand_takes_no_other_ships(Result why, params string[] ships)
    {
        LogInAt(level: 13);
        AssertRefused(Send(ErrandForTwo, ships), why);
    }

    [Theory]
    [InlineData(13, "1006", "11", "21", "31")] // for players who have come further
    [InlineData(21, "1001", "11")] // for beginners
    public void Errands_are_for_players_of_certain_levels(int level, string errand, params string[] ships)
    {
        LogInAt(level);
        AssertRefused(Send(errand, ships), Result.SE_DataMismatchScout);
    }

    [Fact]
    public void An_errand_that_has_come_back_pays_once_and_costs_nothing()
    {
        LogInFarOn();
        // The end comes from the server's reply. One second earlier a free return is refused, and
        // at the very moment of the end it is accepted.
        var end = Ask<S2C_Scout>(Send(firstErrand, "11")).ShipList[0].ScoutEndDate;
        var take = CallBack(crystals: 0);
        SetClock(end.AddSeconds(-1));
        AssertRefused(take);
        SetClock(end);
        var errand = Tables.dataScout.dic[Ids.FirstErrand];
        var back = Ask<S2C_ScoutReward>(take);
        Assert.Equal(0, back.Pay!.Stack);
        Assert.Equal(
            [(RewardType.Money, errand.Reward_Credit), (RewardType.Exp, errand.Reward_Account_Exp)],
            back.RewardedList.Take(2).Select(static it => (it.Type, it.Stack))
        );
        Assert.NotEmpty(back.ExRewardedList);
        // The same request again finds no errand to pay for.
        AssertRefused(take);
    }

    [Fact]
    public void An_errand_that_is_called_back_ends_well_with_full_stores_and_purse()
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            // With the purse at its limit and no room in the stores, the errand must still end.
            // The balance in the reply then equals the one before.
            context.Data.Money = Currency.Of(RewardType.Money)!.Most;
            context.Data.InventorySlot = 0;
        });
        LogIn();
        long purse = Hub.userData.Money;
        AssertAccepted(Send(firstErrand, "11"));
        var back = Ask<S2C_ScoutReward>(CallBack(crystals: 3));
        Assert.Null(back.ShipList[0].ScoutRecordID);
        Assert.Equal($"{purse}", back.RewardedList[0].Object);
        Assert.NotEmpty(back.ExRewardedList);
    }

    const int SpecialErrand = 1004;

    /// <summary>Logs in a player who has found a special errand, some time later.</summary>
    /// <returns>The request that sends the three ships that it asks for.</returns>
    C2S_Scout FindSpecialErrand(TimeSpan ago)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            // Raises each ship to grade 2, which changes its id: 11 becomes 12. The request below
            // therefore names the new ids.
            foreach (int ship in new[] { 11, 21, 31 })
                ShipAnswers.Rename(context, context.Data.ShipList[$"{ship}"], Tables.dataShip.dic[ship + 1]);
            // Given at Now, while the server's clock is then set later by the wanted age.
            context.Give(RewardType.SpecialScout, SpecialErrand, 1);
        });
        SetClock(Now + ago);
        LogIn();
        return Send($"{SpecialErrand}", "12", "22", "32");
    }

    TimeSpan LifeOfSpecialErrand => TimeSpan.FromMinutes(Tables.dataScout.dic[SpecialErrand].RemoveTime);

    [Fact]
    public void A_special_errand_can_be_flown_once()
    {
        var send = FindSpecialErrand(ago: LifeOfSpecialErrand - TimeSpan.FromSeconds(1));
        AssertAccepted(send);
        AssertAccepted(new C2S_ScoutReward { RecordID = send.RecordID, Cost = 10_000 });
        // The clock still stands one second before the errand expires, so it is refused for having
        // been flown and not for its age.
        AssertRefused(send, Result.SE_DataMismatchScout);
    }

    /// <summary>
    /// At exactly its lifetime the errand is gone; the test above covers the second before.
    /// </summary>
    [Fact]
    public void A_special_errand_is_there_for_a_while() =>
        AssertRefused(FindSpecialErrand(ago: LifeOfSpecialErrand), Result.SE_DataMismatchScout);

    [Fact]
    public void As_many_errands_run_on_each_side_as_the_players_level_allows()
    {
        LogInFarOn();
        // Changes the loaded row for level 20, the level that LogInFarOn gives, so that one errand
        // fills a side.
        Tables.lvAccount.dic[20].ScoutCount = 1;
        AssertAccepted(Send(firstErrand, "11"));
        AssertRefused(Send("1005", "21", "31"), Result.SE_MaxScoutPlay);
        // An errand of the other side.
        AssertAccepted(Send("2001", "51"));
    }
}
