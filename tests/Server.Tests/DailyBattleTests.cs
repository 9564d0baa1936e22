/*
 * Tests the rules for daily battles: the right day, a high enough level, an entry left, a victory
 * in the battle before, and the licence and ships of the era. LogInWith prepares a player who
 * meets the rules except for the one under test, and BattleOf, Start and Victory build the
 * requests. Flights need a start and an end, while a quick battle is a single request that relies
 * on an earlier result. Both draw on the same entries of the day.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Daily battles: their days, entries, levels and eras.</summary>
public sealed class DailyBattleTests : ServerTest
{
    // Groups of battles. Today is a Wednesday.
    const int OfToday = 3;
    const int OfAnotherDay = 1;

    // A ship of the second era.
    const string LaterShip = "91";

    // The seconds of a victory. One that comes much sooner is refused.
    const float FlightTime = 140;

    const int EntriesADay = 2;

    // Levels of the player: the one that opens the daily battles, and one with which nothing else is closed.
    const int OpeningLevel = 5;
    const int HighLevel = 20;

    /// <summary>
    /// Picks the first fitting battle in the order of the table, and throws an exception if the
    /// group has none of that level.
    /// </summary>
    DAILY_BATTLE_STAGE_DATA BattleOf(int group, int level = 1) =>
        Tables.dataDailyBattleStage.dic.Values.First(it => it.StageGroupID == group && it.Level == level);

    static C2S_DailyBattleStart Start(DAILY_BATTLE_STAGE_DATA battle, string ship = "11") =>
        new() { RecordID = $"{battle.Id}", ShipList = Squad(ship) };

    static C2S_DailyBattleEnd Victory(DAILY_BATTLE_STAGE_DATA battle) =>
        new()
        {
            RecordID = $"{battle.Id}",
            Clear = true,
            playTime = FlightTime,
        };

    /// <summary>Logs in a player who has used some of today's entries.</summary>
    void LogInWith(int level = HighLevel, int group = OfToday, int entriesLeft = EntriesADay)
    {
        Prepare(context =>
        {
            context.Data.Level = level;
            // The account stores the entries used and not those left: with one left, 2 - 1 = 1 is
            // written.
            context.Data.DailyData.DailyBattlePlayList[$"{group}"] = EntriesADay - entriesLeft;
        });
        LogIn();
    }

    [Fact]
    public void The_first_daily_battle_of_today_can_be_flown()
    {
        LogInWith(entriesLeft: 1);
        AssertAccepted(Start(BattleOf(OfToday)));
    }

    [Fact]
    public void A_daily_battle_waits_for_its_day()
    {
        LogInWith(group: OfAnotherDay);
        AssertRefused(Start(BattleOf(OfAnotherDay)), Result.SE_MismatchWeekDay);
    }

    [Fact]
    public void A_daily_battle_opens_with_the_players_level()
    {
        // One level too low, 4 instead of 5, while the day and the entries are right, so that the
        // level alone can be the reason.
        LogInWith(level: OpeningLevel - 1);
        AssertRefused(Start(BattleOf(OfToday)), Result.SE_NotOpenedStageGroup);
    }

    [Fact]
    public void A_daily_battle_needs_an_entry()
    {
        LogInWith(entriesLeft: 0);
        AssertRefused(Start(BattleOf(OfToday)), Result.SE_MaxStagePlay);
    }

    [Fact]
    public void A_harder_daily_battle_needs_a_victory_in_the_one_before()
    {
        LogInWith();
        AssertRefused(Start(BattleOf(OfToday, level: 2)), Result.SE_NotPrevStageClear);
    }

    [Fact]
    public void Winning_an_easier_battle_again_leaves_the_harder_ones_open()
    {
        var battles = Tables.dataDailyBattleStage.dicEraGroup[1][OfToday];
        Prepare(context =>
        {
            context.Data.Level = HighLevel;
            // The account notes the second battle as the last one won, which opens the third.
            // Winning the first again must not set this note back, or the third would be refused.
            context.Account.DailyBattle.GetOrAdd($"{OfToday}").GetEraData(1).StageID = battles[1].Id;
        });
        LogIn();
        AssertAccepted(Start(battles[0]));
        AssertAccepted(Victory(battles[0]));
        AssertAccepted(Start(battles[2]));
    }

    [Fact]
    public void A_battle_that_lasts_into_the_next_day_takes_none_of_its_entries()
    {
        Prepare(static context => context.Data.Level = HighLevel, daysAgo: 1);
        var (battle, morning) = (BattleOf(OfToday), Now.Date + RequestContext.DayBegin);
        // The flight starts a minute before the day begins and is won three minutes after. These
        // four minutes are longer than the 140 seconds that the victory reports. The entry belongs
        // to the old day, so the new one must show 0.
        SetClock(morning.AddMinutes(-1));
        LogIn();
        AssertAccepted(Start(battle));
        SetClock(morning.AddMinutes(3));
        AssertAccepted(Victory(battle));
        Assert.Equal(0, Hub.userData.DailyData.GetDailyBattlePlayCount($"{OfToday}"));
    }

    [Fact]
    public void A_quick_battle_needs_a_victory_before()
    {
        LogInFarOn();
        AssertRefused(new C2S_DailyBattle { RecordID = $"{BattleOf(OfToday).Id}" }, Result.SE_NotStageClear);
    }

    /// <summary>Wins a battle, and uses up the other entry of the day by a quick one.</summary>
    /// <returns>The request for a further quick battle.</returns>
    C2S_DailyBattle UseUpEntries(DAILY_BATTLE_STAGE_DATA battle)
    {
        LogInFarOn();
        // The flight takes the first of two entries and also gives the victory that a quick battle
        // needs. The quick one then takes the second.
        AssertAccepted(Start(battle));
        AssertAccepted(Victory(battle));
        var quick = new C2S_DailyBattle { RecordID = $"{battle.Id}" };
        Assert.NotEmpty(Ask<S2C_DailyBattle>(quick).ExRewardedList);
        return quick;
    }

    [Fact]
    public void A_quick_battle_needs_an_entry() =>
        AssertRefused(UseUpEntries(BattleOf(OfToday)), Result.SE_MaxStagePlay);

    [Fact]
    public void A_quick_battle_takes_the_entry_of_the_flight_under_way_which_then_is_not_paid()
    {
        LogInFarOn();
        var battle = BattleOf(OfToday);
        AssertAccepted(Start(battle));
        AssertAccepted(Victory(battle));
        // The second flight is started but not finished. The quick battle still finds an entry and
        // takes the last one, so there is none left to pay this victory.
        AssertAccepted(Start(battle));
        AssertAccepted(new C2S_DailyBattle { RecordID = $"{battle.Id}" });
        AssertRefused(Victory(battle));
    }

    [Fact]
    public void Bought_entries_are_there_at_once()
    {
        var battle = BattleOf(OfToday);
        var quick = UseUpEntries(battle);
        Assert.Equal(0, EntriesLeft());
        AssertAccepted(new C2S_DailyBattleCharge { RecordID = $"{OfToday}" });
        Assert.Equal(EntriesADay, EntriesLeft());
        AssertAccepted(quick);

        // Reads what the client shows, without a new login. The 2 after the purchase must
        // therefore come from the answer to it.
        int? EntriesLeft() => PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(battle.Id)!.EntriesLeft;
    }

    [Fact]
    public void A_quick_battle_brings_the_rewards_that_were_shown_before()
    {
        const int Crystals = 123;
        var battle = BattleOf(OfToday);
        Prepare(context =>
        {
            context.Data.Level = HighLevel;
            var era = context.Account.DailyBattle.GetOrAdd($"{OfToday}").GetEraData(battle.Era);
            // Stores a reward with an unusual number, so that it can be told from a newly drawn
            // one. No battle is won here: the stored reward is enough for the quick battle to be
            // accepted.
            era.PreReward[$"{battle.Id}"] = [P_RewardData.Of(RewardType.Cash, 0, Crystals)];
        });
        LogIn();
        var sent = Ask<S2C_DailyBattle>(new C2S_DailyBattle { RecordID = $"{battle.Id}" });
        Assert.Equal(Crystals, sent.ExRewardedList.Single().Stack);
        // The rewards of the next one are shown, too.
        Assert.NotEmpty(sent.DailyData!.GetEraData(battle.Era).PreReward[$"{battle.Id}"]);
    }

    /// <summary>
    /// The first era needs no licence. In the second, a missing licence and a ship of the wrong era
    /// are refused with the same result.
    /// </summary>
    [Theory]
    [InlineData(1, "11", false, "")]
    [InlineData(2, LaterShip, true, "")]
    [InlineData(2, LaterShip, false, nameof(Result.SE_MismatchStageShip))]
    [InlineData(2, "11", true, nameof(Result.SE_MismatchStageShip))]
    public void Each_era_needs_its_licence_and_its_own_ships(int era, string ship, bool isLicensed, string refusal)
    {
        Prepare(context =>
        {
            context.Data.Level = HighLevel;
            context.Give(RewardType.Ship, Utility.ToId(LaterShip), 1);
            if (isLicensed)
                context.Data.LicenseList.Add("2");
        });
        LogIn();
        // TryAsk lets the test go on after a refusal, so that one body serves both outcomes and
        // the message is compared below.
        TryAsk<S2C_DailyBattleStart>(Start(Tables.dataDailyBattleStage.dicEraGroup[era][OfToday][0], ship));
        Assert.Equal(refusal, Box.Text);
    }
}
