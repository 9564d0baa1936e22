using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Errands of ships that stay at home.</summary>
public class ScoutTests : ServerTest
{
    [Fact]
    public void Scouts_are_away_until_they_come_back_or_are_called()
    {
        LogIn();
        var sent = new C2S_Scout { RecordID = $"{Ids.FirstErrand}", ShipList = ["11"] };
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Equal(nameof(Result.SE_ShortLevel), Box.Text);
        RestartServer();
        LogInFarOn();
        Assert.Equal($"{Ids.FirstErrand}", Ask<S2C_Scout>(sent)!.ShipList[0].ScoutRecordID);
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Null(Ask<S2C_Scout>(new C2S_Scout { RecordID = "1005", ShipList = ["11", "21"] }));
        Assert.Equal(nameof(Result.SE_NotFoundShip), Box.Text);
        Assert.Null(Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}", Cost = 2 }));
        Assert.Equal(nameof(Result.SE_MismatchCost), Box.Text);
        var back = Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}", Cost = 3 })!;
        Assert.Equal("497", back.Pay!.Object);
        Assert.Null(back.ShipList[0].ScoutRecordID);
    }

    [Theory]
    [InlineData(13, "1002", "11 21", "")]
    // One of the two needs more experience, and there have to be two.
    [InlineData(13, "1002", "21 31", nameof(Result.SE_MismatchScoutCondition))]
    [InlineData(13, "1002", "11", nameof(Result.SE_MismatchScoutCondition))]
    [InlineData(13, "1002", "11 11", nameof(Result.SE_MismatchScoutCondition))]
    // One is of the other side, and one isn't the player's.
    [InlineData(13, "1002", "11 51", nameof(Result.SE_NotFoundShip))]
    [InlineData(13, "1002", "11 12", nameof(Result.SE_NotFoundShip))]
    // Some errands are for those who have come further, some for beginners.
    [InlineData(13, "1006", "11 21 31", nameof(Result.SE_DataMismatchScout))]
    [InlineData(21, "1001", "11", nameof(Result.SE_DataMismatchScout))]
    public void An_errand_takes_the_ships_that_it_asks_for(int level, string errand, string ships, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Level = level;
            Shipyard.Train(context.Data.ShipList["11"], int.MaxValue);
        });
        LogIn();
        var reply = Ask<S2C_Scout>(new C2S_Scout { RecordID = errand, ShipList = [.. ships.Split(' ')] });
        Assert.Equal((refusal, refusal == ""), (Box.Text, reply is not null));
    }

    [Fact]
    public void An_errand_that_has_come_back_pays_once_and_costs_nothing()
    {
        LogInFarOn();
        var end = Ask<S2C_Scout>(new C2S_Scout { RecordID = $"{Ids.FirstErrand}", ShipList = ["11"] })!
            .ShipList[0]
            .ScoutEndDate;
        var take = new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}" };
        Server.Clock = () => end.AddSeconds(-1);
        Assert.Null(Ask<S2C_ScoutReward>(take));
        Server.Clock = () => end;
        var errand = Tables.dataScout.dic[Ids.FirstErrand];
        var back = Ask<S2C_ScoutReward>(take)!;
        Assert.Equal(0, back.Pay!.Stack);
        Assert.Equal(
            [(RewardType.Money, errand.Reward_Credit), (RewardType.Exp, errand.Reward_Account_Exp)],
            back.RewardedList.Take(2).Select(static it => (it.Type, it.Stack))
        );
        Assert.NotEmpty(back.ExRewardedList);
        Assert.Null(Ask<S2C_ScoutReward>(take));
    }

    [Fact]
    public void An_errand_that_is_called_back_ends_well_with_a_full_hold_and_purse()
    {
        Prepare(static context =>
            (context.Data.Level, context.Data.Money, context.Data.InventorySlot) = (
                20,
                Currency.Of(RewardType.Money)!.Most,
                0
            )
        );
        LogIn();
        Ask<S2C_Scout>(new C2S_Scout { RecordID = $"{Ids.FirstErrand}", ShipList = ["11"] });
        long purse = Hub.userData.Money;
        var back = Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}", Cost = 3 })!;
        Assert.Null(back.ShipList[0].ScoutRecordID);
        Assert.Equal($"{purse}", back.RewardedList[0].Object);
        Assert.NotEmpty(back.ExRewardedList);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(0, false)]
    public void A_special_errand_is_there_for_a_while_and_only_once(int secondsLate, bool isThere)
    {
        var errand = Tables.dataScout.dic[1004];
        Prepare(context =>
        {
            context.Data.Level = 20;
            foreach (int ship in new[] { 11, 21, 31 })
                ShipAnswers.Rename(context, context.Data.ShipList[$"{ship}"], Tables.dataShip.dic[ship + 1]);
            context.Give(RewardType.SpecialScout, errand.Id, 1);
        });
        Server.Clock = () => Now.AddMinutes(errand.RemoveTime).AddSeconds(secondsLate);
        LogIn();
        var sent = new C2S_Scout { RecordID = $"{errand.Id}", ShipList = ["12", "22", "32"] };
        Assert.Equal(
            (isThere, isThere ? "" : nameof(Result.SE_DataMismatchScout)),
            (Ask<S2C_Scout>(sent) is not null, Box.Text)
        );
        if (!isThere)
            return;
        Assert.NotNull(Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = sent.RecordID, Cost = 10_000 }));
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Equal(nameof(Result.SE_DataMismatchScout), Box.Text);
    }

    [Fact]
    public void As_many_errands_run_on_each_side_as_the_players_level_allows()
    {
        LogInFarOn();
        Tables.lvAccount.dic[20].ScoutCount = 1;
        Assert.NotNull(Ask<S2C_Scout>(new C2S_Scout { RecordID = $"{Ids.FirstErrand}", ShipList = ["11"] }));
        Assert.Null(Ask<S2C_Scout>(new C2S_Scout { RecordID = "1005", ShipList = ["21", "31"] }));
        Assert.Equal(nameof(Result.SE_MaxScoutPlay), Box.Text);
        Assert.NotNull(Ask<S2C_Scout>(new C2S_Scout { RecordID = "2001", ShipList = ["51"] }));
    }
}
