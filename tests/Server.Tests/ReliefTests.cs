/*
 * Plays planet support through requests to a test server and checks both its replies and the
 * client's own copy of the data. Most tests start with HelpPlanet, which logs in and sends the
 * first ship; others use Prepare to change the account before the login. Gifts and missions depend
 * on time, so tests move the clock with SetClock before they ask again. Pay and Hurry build their
 * requests from a mission of the latest reply, because a finished mission leaves the list.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Ships and missions that help planets in need, and the gifts for them.</summary>
public sealed class ReliefTests : ReliefTest
{
    // A planet that opens at a level.
    const string LaterPlanet = "3";
    /// <summary>
    /// The lowest level that opens the planet: the test is refused at 15 and accepted at 16.
    /// </summary>
    const int LevelOfLaterPlanet = 16;

    // A mission by its id in the game's table.
    const string AskForPlating = "102";

    [Fact]
    public void A_planet_that_gets_ships_asks_for_help()
    {
        // The clock is not moved between sending the ship and asking for gifts, so nothing has
        // been mined yet and taking is refused.
        var planet = HelpPlanet();
        Assert.Equal(2, planet.MissionList.Count);
        AssertRefused(TakeGifts);
    }

    [Fact]
    public void Ships_help_one_planet_at_a_time()
    {
        // The ship of group 1 is now bound to the first planet. The exact result is checked below,
        // so a refusal for some other reason would fail the test.
        HelpPlanet();
        AssertRefused(ShipsTo("2", SideType.LightSide, 1), Result.SE_AlreadyPlanetSupportUsingShip);
    }

    [Fact]
    public void A_mission_that_is_done_counts_for_its_side_and_another_one_follows()
    {
        var mission = HelpPlanet().MissionList[0];
        // The same mission is claimed twice: without payment it is refused because it is not done,
        // and with payment it ends at once.
        var request = Pay(mission);
        request.Cost = false;
        AssertRefused(request);
        // Both totals also grow with time alone, so they are compared with a reading from just
        // before, with no move of the clock in between.
        var before = SidesOfPlanet();
        var planet = Ask<S2C_PlanetSupportMissionReward>(Pay(mission)).PlanetData!;
        Assert.Equal(1, planet.MissionClear);
        Assert.Equal(10, planet.Contribute);
        Assert.Equal(2, planet.MissionList.Count);
        Assert.DoesNotContain(planet.MissionList, it => it.RecordID == mission.RecordID);
        Assert.Equal(before.Light + 10, SidesOfPlanet().Light);
        Assert.Equal(before.Dark, SidesOfPlanet().Dark);
    }

    [Fact]
    public void A_planet_opens_at_its_level()
    {
        Prepare(static context => context.Data.Level = LevelOfLaterPlanet - 1);
        LogIn();
        AssertRefused(ShipsTo(LaterPlanet, SideType.LightSide, 1), Result.SE_NotPlanetSupportUnlocked);
        // The level changes from 15 to 16 while no server runs, and the player logs in anew to see
        // it.
        Server.Dispose();
        Prepare(static context => context.Data.Level = LevelOfLaterPlanet);
        RestartServer();
        LogIn();
        AssertAccepted(ShipsTo(LaterPlanet, SideType.LightSide, 1));
    }

    [Fact]
    public void A_planet_takes_no_ships_of_the_other_side()
    {
        // The request names the light side, and a ship of the other side is then answered as one
        // that is not found.
        const int DarkShip = 5;
        LogInFarOn();
        AssertRefused(ShipsTo(Planet, SideType.LightSide, DarkShip), Result.SE_NotFoundShip);
    }

    /// <summary>
    /// Reads the client's data anew at each use, so it shows the result of a Send call only after
    /// Settle.
    /// </summary>
    P_PlanetSupportData.PlanetData Own => Hub.userData.PlanetSupportData.PlanetList[Planet];

    [Fact]
    public void Better_ships_hurry_the_next_gift_on_and_leave_those_that_lie_there()
    {
        // The ship that is sent later must be much better than the first one, or the change would
        // not shorten the wait enough for the range below.
        Prepare(static context => Shipyard.Train(context.Data.ShipList["21"], int.MaxValue));
        LogInFarOn();
        Hub.SendPlanetSupportStart(Planet, [1], SideType.LightSide, static () => { });
        Settle();
        // A gift lies there, and half of the time until the next one has passed.
        var period = Own.MiningEndDate - Now;
        // With a period of 8 hours, the clock stands at 12 hours: one gift is stacked, and the
        // next is due at 16 hours, which is half a period away.
        var now = Now + period * 1.5;
        SetClock(now);
        Hub.SendRefreshPlanetSupportInfo(Planet);
        Settle();
        Assert.Equal(1, Own.MiningStack);
        Assert.Equal(now + period / 2, Own.MiningEndDate);

        Hub.SendPlanetSupportShipChange(Planet, [2], static () => { });
        Settle();
        Assert.Equal(1, Own.MiningStack);
        // The remaining half must shrink by at least a tenth, but not to nothing. With a period of
        // 8 hours, the 4 hours left become at most 3 hours and 36 minutes.
        Assert.InRange(Own.MiningEndDate - now, TimeSpan.FromMinutes(1), period / 2 * 0.9);
        // Half of the way is still behind the next gift.
        Assert.Equal(0.5, (now - Own.MiningBeginDate) / (Own.MiningEndDate - Own.MiningBeginDate), 0.001);
    }

    [Fact]
    public void The_gifts_of_a_planet_are_taken_once()
    {
        // The gift is ready at the very moment of its end date, not only after it.
        SetClock(HelpPlanet().MiningEndDate);
        Assert.Equal(
            [(Row.RewardType1, Row.Stack1), (Row.RewardType2, Row.Stack2)],
            Ask<S2C_PlanetSupportReward>(TakeGifts).RewardedList[Planet].Select(static it => (it.Type, it.Stack))
        );
        AssertRefused(TakeGifts);
    }

    [Fact]
    public void Time_that_is_saved_while_the_store_is_full_brings_on_the_gift_after_it()
    {
        var planet = HelpPlanet();
        var period = planet.MiningEndDate - Now;
        // Fourteen days are enough to fill the store up to MaxStack, so the time that the mission
        // saves cannot hurry any gift now.
        SetClock(Now.AddDays(14));
        var helped = Ask<S2C_PlanetSupportMissionReward>(Pay(planet.MissionList[0]));
        Assert.Equal(Row.MaxStack, helped.PlanetData!.MiningStack);
        var later = Now.AddDays(15);
        SetClock(later);
        var taken = Ask<S2C_PlanetSupportReward>(TakeGifts).PlanetList[0];
        var saved = TimeSpan.FromSeconds(helped.RewardedList[0].Stack);
        // The new period starts when the gifts are taken, not when the store became full, and the
        // saved seconds are subtracted from it. With a period of 8 hours and 600 seconds saved,
        // the next gift comes 7 hours and 50 minutes after the taking.
        Assert.Equal(period - saved, taken.MiningEndDate - later);
    }

    [Fact]
    public void A_mission_that_ends_while_the_player_pays_costs_nothing()
    {
        var mission = HelpPlanet()
            .MissionList.First(it =>
                RowOf(it).MissionCode == PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_TimeCost
            );
        AssertAccepted(new C2S_PlanetSupportMissionStart { RecordID = Planet, MissionRecordID = mission.RecordID });
        // MissionCount is a number of seconds for this kind of mission. One second before the end
        // the unpaid claim is refused; at the end even a claim that offers payment is accepted
        // with no price in the reply.
        var end = Now.AddSeconds(RowOf(mission).MissionCount);
        var wait = Pay(mission);
        wait.Cost = false;
        SetClock(end.AddSeconds(-1));
        AssertRefused(wait);
        SetClock(end);
        Assert.Null(Ask<S2C_PlanetSupportMissionReward>(Pay(mission)).Pay);
    }

    PLANET_SUPPORT_MISSION_DATA RowOf(P_PlanetSupportData.MissionData mission) =>
        Tables.dataPlanetSupportMission.dic[Utility.ToId(mission.RecordID)];

    [Fact]
    public void The_next_mission_waits_for_an_hour_or_begins_at_once_for_a_price()
    {
        const int Crystals = 10;
        // A new mission is added at the end of the list, so the last entry is first the mission to
        // pay for and then its successor.
        var next = Ask<S2C_PlanetSupportMissionReward>(Pay(HelpPlanet().MissionList[^1])).PlanetData!.MissionList[^1];
        Assert.Equal(Now.AddHours(1), next.StartTime);
        // Paying ends only a mission that has begun. Hurry must come first, and it is refused a
        // second time because nothing is left to wait for.
        AssertRefused(Pay(next));
        Assert.Equal(Crystals, Ask<S2C_PlanetSupportMissionInitCoolTime>(Hurry(next)).Pay!.Stack);
        AssertRefused(Hurry(next));
        AssertAccepted(Pay(next));
    }

    static C2S_PlanetSupportMissionInitCoolTime Hurry(P_PlanetSupportData.MissionData mission) =>
        new() { RecordID = Planet, MissionRecordID = mission.RecordID };

    [Fact]
    public void Missions_raise_the_level_of_their_planet()
    {
        var level = Tables.dataPlanetSupportLevel.dic[1];
        var planet = HelpPlanet();
        for (int done = 1; done <= level.LevelUpCount; done++)
        {
            Assert.Equal(1, planet.MissionLevel);
            Assert.Equal(done - 1, planet.MissionExp);
            // The first mission came with the planet and can be paid for at once. Each later one
            // still has its hour to wait, and must be hurried on.
            if (done > 1)
                AssertAccepted(Hurry(planet.MissionList[^1]));
            planet = Ask<S2C_PlanetSupportMissionReward>(Pay(planet.MissionList[^1])).PlanetData!;
            // Contributions add up over the missions, while the experience falls back to 0 when
            // the level rises.
            Assert.Equal(done * level.ContributePoint, planet.Contribute);
        }
        Assert.Equal(2, planet.MissionLevel);
        Assert.Equal(0, planet.MissionExp);
    }

    /// <summary>Logs in a player whose planet asks for five pieces of plating, and returns the request that gives them.</summary>
    C2S_PlanetSupportMissionItem LogInWithPlating(int pieces)
    {
        Prepare(context =>
        {
            context.Give(RewardType.Item, Ids.Plating, pieces);
            context.Data.Level = 20;
            ReliefAnswers.Answer(ShipsTo(Planet, SideType.LightSide, 1), context);
            // This must follow the answer above, which creates the entry of the planet. The fixed
            // list makes the test independent of the missions that the planet has drawn.
            context.Data.PlanetSupportData.PlanetList[Planet].MissionList = [new() { RecordID = AskForPlating }];
        });
        LogIn();
        return new()
        {
            RecordID = Planet,
            MissionRecordID = AskForPlating,
            ItemRecordID = $"{Ids.Plating}",
            ItemStack = 5,
        };
    }

    [Fact]
    public void A_mission_takes_the_items_that_it_asks_for()
    {
        AssertAccepted(LogInWithPlating(pieces: 5));
        Assert.Equal(0, Owned(Ids.Plating));
    }

    [Fact]
    public void A_mission_takes_nothing_from_a_player_with_too_few_items()
    {
        AssertRefused(LogInWithPlating(pieces: 4));
        // The four pieces are all still there, so a refusal does not take a part of the price.
        Assert.Equal(4, Owned(Ids.Plating));
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void A_planet_asks_only_for_missions_of_the_players_side(SideType side)
    {
        var ship = Tables.dataShip.dicGroup.Values.First(it => it.type_side == side);
        Prepare(context => context.Give(RewardType.Ship, ship.id, 1));
        LogInFarOn();
        var planet = Ask<S2C_PlanetSupportStart>(ShipsTo(Planet, side, ship.ShipGroupId)).PlanetData!;
        // The pool is checked together with the open missions. A mission for all sides fits either
        // player.
        Assert.All(
            planet.MissionList.Select(static it => it.RecordID).Concat(planet.MissionPool),
            it =>
                Assert.Contains(
                    Tables.dataPlanetSupportMission.dic[Utility.ToId(it)].Side,
                    new[] { SideType.All, side }
                )
        );
    }

    [Fact]
    public void Both_sides_help_a_planet_also_without_the_player()
    {
        LogInFarOn();
        var before = SidesOfPlanet();
        // The player sends no ship here, so the growth of both totals comes from the passing time
        // alone.
        SetClock(Now.AddDays(20));
        var after = SidesOfPlanet();
        Assert.True(after.Light > before.Light);
        Assert.True(after.Dark > before.Dark);
    }
}
