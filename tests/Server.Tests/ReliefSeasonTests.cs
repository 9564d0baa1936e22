/*
 * Checks what happens to gifts, battles and rewards when the season of a planet ends. The tests
 * send ships to a planet, move the clock past the end and then send C2S_PlanetSupportCheck, whose
 * answer settles the old season: it brings the rewards, empties the list of planets and leaves
 * untaken gifts in the mail. The order matters, as several tests look at the time between the end
 * and this check, when gifts can no longer be taken.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>What is left to players when a season of help for planets ends.</summary>
public sealed class ReliefSeasonTests : ReliefTest
{
    // A mission by its id in the game's table.
    const string AskForBattle = "103";

    const string GiftsByMail = "PlanetSupport_InitializeReward";

    [Fact]
    public void Gifts_left_on_a_planet_come_by_mail_also_after_a_clock_that_was_days_ahead()
    {
        HelpPlanet();
        SetClock(Now.AddDays(12));
        LogIn();
        RestartServer();
        LogIn();
        AssertAccepted(new C2S_PlanetSupportRefresh { RecordID = Planet });
        SetClock(Now.AddDays(20));
        // The gifts so far are taken while the season still runs, so the letter is about what
        // gathers on the planet after this.
        AssertAccepted(TakeGifts);
        // The season has ended.
        SetClock(Now.AddDays(22));
        AssertAccepted(new C2S_PlanetSupportCheck());
        Assert.Contains(Letters(), static it => it.MailType == GiftsByMail);
    }

    /// <summary>Begins a battle for the planet with trained ships, and wins it in the next season.</summary>
    P_PlanetSupportData.PlanetData WinAfterTheSeason()
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            foreach (var ship in context.Data.ShipList.Values)
                Shipyard.Train(ship, int.MaxValue);
            var start = ShipsTo(Planet, SideType.LightSide, 1, 2);
            // The help is started by a direct call and not by a request, so that its missions can
            // be replaced with the one battle that the tests need.
            ReliefAnswers.Answer(start, context).PlanetData!.MissionList = [new() { RecordID = AskForBattle }];
        });
        LogIn();
        AssertAccepted(
            new C2S_PlanetSupportMissionStageStart
            {
                RecordID = Planet,
                MissionRecordID = AskForBattle,
                ShipList = Squad("11"),
            }
        );
        // The clock moves between the start and the end of the battle, so the season changes while
        // it is being fought.
        SetClock(Now.AddMonths(1));
        return Ask<S2C_PlanetSupportMissionStageEnd>(
            new C2S_PlanetSupportMissionStageEnd
            {
                RecordID = Planet,
                MissionRecordID = AskForBattle,
                Clear = true,
                playTime = 300,
            }
        ).PlanetData!;
    }

    [Fact]
    public void A_battle_for_a_planet_counts_though_its_season_ends_meanwhile()
    {
        Assert.Equal(1, WinAfterTheSeason().MissionClear);
        // The won battle counts, but the gifts stay locked once the season is over. The check that
        // follows clears the planet away.
        AssertRefused(TakeGifts);
        AssertAccepted(new C2S_PlanetSupportCheck());
        Assert.Empty(Hub.userData.PlanetSupportData.PlanetList);
    }

    [Fact]
    public void The_time_that_a_battle_has_saved_after_the_season_brings_more_gifts_by_mail()
    {
        var planet = WinAfterTheSeason();
        AssertAccepted(new C2S_PlanetSupportCheck());
        // The store was full.
        int saved = Tables.dataPlanetSupportMission.dic[Utility.ToId(AskForBattle)].Stack;
        // The saved time is divided by the time that one gift takes, and a started gift doesn't
        // count: 9000 seconds saved at 3600 each make 2 more.
        int more = (int)(saved / (planet.MiningEndDate - planet.MiningBeginDate).TotalSeconds);
        // Without a further gift the sum below would be that of a full store, and the test would
        // show nothing about the saved time.
        Assert.True(more > 0);
        var left = Letters().Single(static it => it.MailType == GiftsByMail);
        // With room for 10 gifts, 2 more and 5 pieces in each, the letter must hold 60. The time
        // saved thus goes beyond what the store can hold.
        Assert.Equal((Row.MaxStack + more) * Row.Stack1, left.RewardList[0].Stack);
    }

    /// <summary>Helps the planet with a ship of a side until the season ends.</summary>
    /// <param name="doesMission">Ships that only stand there earn gifts, but are no help.</param>
    /// <returns>Whether the side holds the planet in the end.</returns>
    bool HelpUntilTheSeasonEnds(SideType side, bool doesMission)
    {
        // Any ship of the side will do, so the first in the table is given to the player.
        var ship = Tables.dataShip.dicGroup.Values.First(it => it.type_side == side);
        Prepare(context =>
        {
            context.Data.Cash = 100_000;
            context.Give(RewardType.Ship, ship.id, 1);
        });
        LogInFarOn();
        var planet = Ask<S2C_PlanetSupportStart>(ShipsTo(Planet, side, ship.ShipGroupId)).PlanetData!;
        if (doesMission)
            AssertAccepted(Pay(planet.MissionList[0]));
        // Midnight at the start of the next month in UTC: from any day in March this is the first
        // of April, and December leads into January.
        SetClock(new DateTime(Now.Year, Now.Month, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(1));
        // The points are read at the turn of the month, before the clock moves on, because they
        // decide who holds the planet.
        var (light, dark) = SidesOfPlanet();
        // A new season begins when the last one has paid.
        SetClock(Now.AddMonths(1));
        // On a tie both sides hold the planet, so 50 against 50 gives true for either.
        return side == SideType.LightSide ? light >= dark : dark >= light;
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void A_season_rewards_players_who_have_helped_if_their_side_holds_the_planet(SideType side)
    {
        bool isHeld = HelpUntilTheSeasonEnds(side, doesMission: true);
        bool isRewarded = Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck()).RewardList.ContainsKey(Planet);
        // The test doesn't settle who wins. It asks for a reward when the side holds the planet,
        // and for none when it doesn't.
        Assert.Equal(isHeld, isRewarded);
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void A_season_does_not_reward_players_whose_ships_only_stood_there(SideType side)
    {
        // The result is left aside, since there must be no reward even if the side holds the
        // planet.
        HelpUntilTheSeasonEnds(side, doesMission: false);
        Assert.Empty(Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck()).RewardList);
    }

    [Fact]
    public void Gifts_that_were_not_taken_in_a_season_come_by_mail_and_the_planet_can_be_helped_again()
    {
        HelpUntilTheSeasonEnds(SideType.LightSide, doesMission: false);
        AssertRefused(TakeGifts);
        // The message doesn't log the player out.
        Assert.Null(Box.Next);
        // Only this request closes the old season; the letter and the new help below come after
        // it.
        AssertAccepted(new C2S_PlanetSupportCheck());
        var left = Letters().Single(static it => it.MailType == GiftsByMail);
        Assert.All(left.RewardList, static it => Assert.True(it.Stack > 0));
        AssertAccepted(ShipsTo(Planet, SideType.LightSide, 1));
    }
}
