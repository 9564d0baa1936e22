using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Planets in need, and their seasons.</summary>
public class ReliefTests : ServerTest
{
    // A planet that is open from the start, and one that opens at level 16.
    const string Planet = "1";
    const string LaterPlanet = "3";
    const int LevelOfLaterPlanet = 16;

    // Planets' missions by their ids in the game's table.
    const string AskForPlating = "102";
    const string AskForBattle = "103";

    const string GiftsByMail = "PlanetSupport_InitializeReward";

    PLANET_SUPPORT_DATA Row => Tables.dataPlanetSupport.dic[Utility.ToId(Planet)];

    /// <summary>The request that sends groups of ships to a planet.</summary>
    static C2S_PlanetSupportStart ShipsTo(string planet, SideType side, params int[] groups) =>
        new()
        {
            RecordID = planet,
            Side = side,
            ShipGroupIDList = [.. groups],
        };

    static readonly C2S_PlanetSupportReward takeGifts = new() { RecordIDList = [Planet] };

    /// <summary>The request to end a mission at once for crystals.</summary>
    static C2S_PlanetSupportMissionReward Pay(P_PlanetSupportData.MissionData mission) =>
        new()
        {
            RecordID = Planet,
            MissionRecordID = mission.RecordID,
            Cost = true,
        };

    /// <summary>Logs in a player for whom everything is open, and sends the first ship to the planet.</summary>
    P_PlanetSupportData.PlanetData HelpPlanet()
    {
        Prepare(static context => context.Data.Cash = 100_000);
        LogInFarOn();
        return Ask<S2C_PlanetSupportStart>(ShipsTo(Planet, SideType.LightSide, 1)).PlanetData!;
    }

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
        AssertAccepted(takeGifts);
        // The season has ended.
        SetClock(Now.AddDays(22));
        AssertAccepted(new C2S_PlanetSupportCheck());
        Assert.Contains(Letters(), static it => it.MailType == GiftsByMail);
    }

    [Fact]
    public void A_planet_that_gets_ships_asks_for_help()
    {
        var planet = HelpPlanet();
        Assert.Equal(2, planet.MissionList.Count);
        AssertRefused(takeGifts);
    }

    [Fact]
    public void Ships_help_one_planet_at_a_time()
    {
        HelpPlanet();
        AssertRefused(ShipsTo("2", SideType.LightSide, 1), Result.SE_AlreadyPlanetSupportUsingShip);
    }

    [Fact]
    public void A_mission_that_is_done_counts_for_its_side_and_another_one_follows()
    {
        var mission = HelpPlanet().MissionList[0];
        var request = Pay(mission);
        request.Cost = false;
        AssertRefused(request);
        var before = SidesOf(Planet);
        var planet = Ask<S2C_PlanetSupportMissionReward>(Pay(mission)).PlanetData!;
        Assert.Equal(1, planet.MissionClear);
        Assert.Equal(10, planet.Contribute);
        Assert.Equal(2, planet.MissionList.Count);
        Assert.DoesNotContain(planet.MissionList, it => it.RecordID == mission.RecordID);
        Assert.Equal(before.Light + 10, SidesOf(Planet).Light);
        Assert.Equal(before.Dark, SidesOf(Planet).Dark);
    }

    [Fact]
    public void A_planet_opens_at_its_level()
    {
        Prepare(static context => context.Data.Level = LevelOfLaterPlanet - 1);
        LogIn();
        AssertRefused(ShipsTo(LaterPlanet, SideType.LightSide, 1), Result.SE_NotPlanetSupportUnlocked);
        Server.Dispose();
        Prepare(static context => context.Data.Level = LevelOfLaterPlanet);
        RestartServer();
        LogIn();
        AssertAccepted(ShipsTo(LaterPlanet, SideType.LightSide, 1));
    }

    [Fact]
    public void A_planet_takes_no_ships_of_the_other_side()
    {
        const int DarkShip = 5;
        LogInFarOn();
        AssertRefused(ShipsTo(Planet, SideType.LightSide, DarkShip), Result.SE_NotFoundShip);
    }

    P_PlanetSupportData.PlanetData Own => Hub.userData.PlanetSupportData.PlanetList[Planet];

    [Fact]
    public void Better_ships_hurry_the_next_gift_on_and_leave_those_that_lie_there()
    {
        Prepare(static context => Shipyard.Train(context.Data.ShipList["21"], int.MaxValue));
        LogInFarOn();
        Hub.SendPlanetSupportStart(Planet, [1], SideType.LightSide, static () => { });
        Settle();
        // A gift lies there, and half of the time until the next one has passed.
        var period = Own.MiningEndDate - Now;
        var now = Now + period * 1.5;
        SetClock(now);
        Hub.SendRefreshPlanetSupportInfo(Planet);
        Settle();
        Assert.Equal(1, Own.MiningStack);
        Assert.Equal(now + period / 2, Own.MiningEndDate);

        Hub.SendPlanetSupportShipChange(Planet, [2], static () => { });
        Settle();
        Assert.Equal(1, Own.MiningStack);
        Assert.InRange(Own.MiningEndDate - now, TimeSpan.FromMinutes(1), period / 2 * 0.9);
        // Half of the way is still behind the next gift.
        Assert.Equal(0.5, (now - Own.MiningBeginDate) / (Own.MiningEndDate - Own.MiningBeginDate), 0.001);
    }

    [Fact]
    public void The_gifts_of_a_planet_are_taken_once()
    {
        SetClock(HelpPlanet().MiningEndDate);
        Assert.Equal(
            [(Row.RewardType1, Row.Stack1), (Row.RewardType2, Row.Stack2)],
            Ask<S2C_PlanetSupportReward>(takeGifts).RewardedList[Planet].Select(static it => (it.Type, it.Stack))
        );
        AssertRefused(takeGifts);
    }

    [Fact]
    public void Time_that_is_saved_while_the_store_is_full_brings_on_the_gift_after_it()
    {
        var planet = HelpPlanet();
        var period = planet.MiningEndDate - Now;
        SetClock(Now.AddDays(14));
        var helped = Ask<S2C_PlanetSupportMissionReward>(Pay(planet.MissionList[0]));
        Assert.Equal(Row.MaxStack, helped.PlanetData!.MiningStack);
        var later = Now.AddDays(15);
        SetClock(later);
        var taken = Ask<S2C_PlanetSupportReward>(takeGifts).PlanetList[0];
        var saved = TimeSpan.FromSeconds(helped.RewardedList[0].Stack);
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
        var next = Ask<S2C_PlanetSupportMissionReward>(Pay(HelpPlanet().MissionList[^1])).PlanetData!.MissionList[^1];
        Assert.Equal(Now.AddHours(1), next.StartTime);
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
            if (done > 1)
                AssertAccepted(Hurry(planet.MissionList[^1]));
            planet = Ask<S2C_PlanetSupportMissionReward>(Pay(planet.MissionList[^1])).PlanetData!;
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
        Assert.Equal(4, Owned(Ids.Plating));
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
        AssertRefused(takeGifts);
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
        int more = (int)(saved / (planet.MiningEndDate - planet.MiningBeginDate).TotalSeconds);
        Assert.True(more > 0);
        var left = Letters().Single(static it => it.MailType == GiftsByMail);
        Assert.Equal((Row.MaxStack + more) * Row.Stack1, left.RewardList[0].Stack);
    }

    /// <summary>Helps the planet with a ship of a side until the season ends.</summary>
    /// <param name="doesMission">Ships that only stand there earn gifts, but are no help.</param>
    /// <returns>Whether the side holds the planet in the end.</returns>
    bool HelpUntilTheSeasonEnds(SideType side, bool doesMission)
    {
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
        SetClock(new DateTime(Now.Year, Now.Month, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(1));
        var (light, dark) = SidesOf(Planet);
        // A new season begins when the last one has paid.
        SetClock(Now.AddMonths(1));
        return side == SideType.LightSide ? light >= dark : dark >= light;
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void A_season_rewards_players_who_have_helped_if_their_side_holds_the_planet(SideType side)
    {
        bool isHeld = HelpUntilTheSeasonEnds(side, doesMission: true);
        bool isRewarded = Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck()).RewardList.ContainsKey(Planet);
        Assert.Equal(isHeld, isRewarded);
    }

    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void A_season_does_not_reward_players_whose_ships_only_stood_there(SideType side)
    {
        HelpUntilTheSeasonEnds(side, doesMission: false);
        Assert.Empty(Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck()).RewardList);
    }

    [Fact]
    public void Gifts_that_were_not_taken_in_a_season_come_by_mail_and_the_planet_can_be_helped_again()
    {
        HelpUntilTheSeasonEnds(SideType.LightSide, doesMission: false);
        AssertRefused(takeGifts);
        // The message doesn't log the player out.
        Assert.Null(Box.Next);
        AssertAccepted(new C2S_PlanetSupportCheck());
        var left = Letters().Single(static it => it.MailType == GiftsByMail);
        Assert.All(left.RewardList, static it => Assert.True(it.Stack > 0));
        AssertAccepted(ShipsTo(Planet, SideType.LightSide, 1));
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
        var before = SidesOf(Planet);
        SetClock(Now.AddDays(20));
        var after = SidesOf(Planet);
        Assert.True(after.Light > before.Light);
        Assert.True(after.Dark > before.Dark);
    }

    /// <summary>What both sides have done for a planet in this season.</summary>
    (long Light, long Dark) SidesOf(string planet)
    {
        var request = new C2S_PlanetSupportGlobalData { RecordID = planet };
        var state = Ask<S2C_PlanetSupportGlobalData>(request).PlanetGlobalList.Single();
        return (state.LightSidePoint, state.DarkSidePoint);
    }
}
