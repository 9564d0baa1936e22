/*
 * Checks the rules of planets in need without opening their pages: how gifts pile up, how points
 * turn into gifts, when planets and missions open, and who is named in a ranking. Some tests build
 * their own small rows and states around a fixed noon, so the expected numbers can be worked out
 * by hand. Others walk over the game's tables, which the constructor loads, and make sure that
 * each planet has its place and enough missions.
 */
using Vimra.Engine;
using CODE = Vimra.Game.PLANET_SUPPORT_MISSION_DATA_LIST.CODE;

namespace Vimra.Game.Tests;

/// <summary>Planets that need help: their gifts, missions and places, and the players who are named there.</summary>
public sealed class ReliefTests : PopupTest
{
    static readonly DateTime now = new(2030, 5, 3, 12, 0, 0, DateTimeKind.Utc);

    public ReliefTests()
    {
        Data.LoadCSV();
        Hub.ServerTime = now;
        Hub.SetTime = DateTime.UtcNow;
    }

    /// <summary>The ships find a gift an hour, from noon on, and the store holds twelve.</summary>
    /// <param name="stack">The gifts in the store at noon.</param>
    /// <param name="minutes">The minutes that have passed since.</param>
    /// <param name="nextAfter">The minutes from noon until the next gift.</param>
    [Theory]
    [InlineData(0, 59, 0, 60)]
    [InlineData(0, 60, 1, 120)]
    [InlineData(0, 400, 6, 420)]
    [InlineData(10, 400, 12, 180)] // what finds no room is not begun
    [InlineData(12, 400, 12, 60)]
    public void Ships_find_something_each_period_until_the_store_is_full(
        int stack,
        int minutes,
        int expected,
        int nextAfter
    )
    {
        var planet = new P_PlanetSupportData.PlanetData
        {
            MiningStack = stack,
            MiningBeginDate = now,
            MiningEndDate = now.AddHours(1),
        };
        // From noon with an empty store, 400 minutes hold six whole periods, the sixth ending at
        // 360, so the next gift is due at 420. With ten in store, the gifts at 60 and 120 fill it
        // and the end is left at 180. A period that ends at the very minute asked for counts.
        planet.Mine(now.AddMinutes(minutes), 12);
        Assert.Equal(expected, planet.MiningStack);
        Assert.Equal(now.AddMinutes(nextAfter), planet.MiningEndDate);
    }

    /// <summary>
    /// Beginning and end are the same, so no number of periods would ever reach the next day. Mine
    /// still has to return, and adds nothing.
    /// </summary>
    [Fact]
    public void A_period_without_length_brings_nothing()
    {
        var planet = new P_PlanetSupportData.PlanetData { MiningBeginDate = now, MiningEndDate = now };
        planet.Mine(now.AddDays(1), 12);
        Assert.Equal(0, planet.MiningStack);
    }

    // A planet asks for 200 points and then gives ten things.
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(130, 65, 7)]
    [InlineData(131, 66, 7)]
    [InlineData(200, 100, 10)]
    [InlineData(201, 101, 11)]
    [InlineData(220, 110, 11)]
    [InlineData(1000, 150, 15)]
    public void More_points_bring_more_up_to_a_limit(int points, int percent, int gift)
    {
        // Both results are rounded up: 131 of 200 points are 65.5, so 66 percent, and 6.6 things
        // become 7. The percentage stops at BonusMaxPer, 1.5 or 150 percent, which 1000 points
        // would pass by far with 500.
        var planet = PlanetOfKind(GivesMore);
        Assert.Equal(percent, planet.Percent(points));
        Assert.Equal(gift, planet.Gift(points));
    }

    [Fact]
    public void Gifts_of_many_credits_are_whole()
    {
        // A hundred times as much is more than 32 bits hold.
        const int Credits = 30_000_000;
        var planet = PlanetOfKind(GivesMore);
        planet.Stack1 = Credits;
        Assert.Equal(Credits, planet.Gift(planet.RecommendPoint));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1000)]
    public void A_planet_whose_gifts_come_sooner_gives_the_same_for_any_points(int points) =>
        Assert.Equal(10, PlanetOfKind(HastensGifts).Gift(points));

    // What points do for a planet: its gifts come sooner, or they are more.
    const int HastensGifts = 1;
    const int GivesMore = 2;

    static PLANET_SUPPORT_DATA PlanetOfKind(int kind) =>
        new()
        {
            RecommendPoint = 200,
            BonusMaxPer = 1.5f,
            PointType = kind,
            Stack1 = 10,
        };

    /// <summary>
    /// Either condition is enough. NoCheck doesn't count as fulfilled, or the second case would
    /// open the planet through it, while None in both places leaves it open. Level 99 is out of the
    /// player's reach here.
    /// </summary>
    [Theory]
    [InlineData(UNLOCK_CONTENS_CODE.None, UNLOCK_CONTENS_CODE.None, true)]
    [InlineData(UNLOCK_CONTENS_CODE.AccountLv, UNLOCK_CONTENS_CODE.NoCheck, false)]
    [InlineData(UNLOCK_CONTENS_CODE.AccountLv, UNLOCK_CONTENS_CODE.EpicStageOpen, true)]
    public void One_condition_opens_a_planet(UNLOCK_CONTENS_CODE first, UNLOCK_CONTENS_CODE second, bool expected)
    {
        var planet = new PLANET_SUPPORT_DATA
        {
            UnlockCode1 = first,
            UnlockValue1 = 99,
            UnlockCode2 = second,
        };
        Assert.Equal(expected, planet.IsUnlocked());
    }

    /// <summary>
    /// The mission lasts 3600 seconds, so one begun 10 minutes ago runs and one begun 70 minutes
    /// ago is done. A start that lies ahead means waiting. The StageClear mission is still open
    /// after 70 minutes, since time alone doesn't finish it.
    /// </summary>
    [Theory]
    [InlineData(CODE.PlanetSupport_TimeCost, false, 10, ReliefMission.Step.Waiting)]
    [InlineData(CODE.PlanetSupport_TimeCost, false, -10, ReliefMission.Step.Open)]
    [InlineData(CODE.PlanetSupport_TimeCost, true, -10, ReliefMission.Step.Running)]
    [InlineData(CODE.PlanetSupport_TimeCost, true, -70, ReliefMission.Step.Done)]
    [InlineData(CODE.PlanetSupport_StageClear, true, -70, ReliefMission.Step.Open)]
    public void A_mission_comes_runs_and_is_done(CODE kind, bool isStarted, int startsIn, ReliefMission.Step expected)
    {
        var mission = new ReliefMission(
            new() { MissionCode = kind, MissionCount = 3600 },
            new() { Started = isStarted, StartTime = now.AddMinutes(startsIn) }
        );
        Assert.Equal(expected, mission.Now);
    }

    /// <summary>
    /// The index has to run from 0 without gaps, in step with the table's list, so a planet added
    /// to the table also needs its place on the ring.
    /// </summary>
    [Fact]
    public void All_planets_of_the_table_stand_on_the_ring_in_its_order()
    {
        var ring = Template.Make<LobbyPlanetSupport>("lobbyspaces/planetsupport");
        Assert.Equal(Data.dataPlanetSupport.list, ring.Planets.Select(static it => it.data.Id));
        Assert.Equal(Enumerable.Range(0, ring.Planets.Length), ring.Planets.Select(static it => it.idx));
    }

    [Fact]
    public void Each_planet_has_a_place_in_space() =>
        Assert.All(
            Data.dataPlanetSupport.dic.Values,
            static it => Assert.True(Template.Exists($"lobbyspaces/{it.BGImage.ToLowerInvariant()}"), it.BGImage)
        );

    // Some more than are offered at once, so that they change.
    [Theory]
    [InlineData(SideType.LightSide)]
    [InlineData(SideType.DarkSide)]
    public void Each_planet_has_enough_missions_for_a_side(SideType side) =>
        Assert.All(
            Data.dataPlanetSupport.dic.Values,
            planet =>
                Assert.True(
                    Data.dataPlanetSupportMission.dic.Values.Count(it =>
                        it.PlanetSupportID == planet.Id && (it.Side == SideType.All || it.Side == side)
                    ) > CDefine.PlanetSupportMissionCount
                )
        );

    [Fact]
    public void Ships_of_each_grade_bring_points() =>
        Assert.All(
            Enumerable.Range(1, 5),
            static grade => Assert.True(Data.dataPlanetSupportShippoint.PointsOf(grade) > 0)
        );

    // The screen asks for this before the planets have started.
    [Fact]
    public void Only_planets_that_the_player_supports_are_bright()
    {
        Hub.userData.PlanetSupportData.PlanetList["2"] = new() { RecordID = "2", Side = SideType.LightSide };
        var ring = Template.Make<LobbyPlanetSupport>("lobbyspaces/planetsupport");
        ring.SetPlanetDim();
        // GetFloat falls back to 1 for a planet without a value of its own, which counts as bright
        // here. The other planets are left out of the list only if SetPlanetDim has given them
        // another value.
        Step(2);
        Assert.Equal(
            ["2"],
            ring.Planets.Where(static it => it.Get<MeshRenderer>()!.Values.GetFloat("_Dimming", 1) == 1)
                .Select(static it => it.data.RecordID)
        );
    }

    // The first mission brings ten points.
    [Theory]
    [InlineData(0, false, "Ada", "Bo")]
    [InlineData(10, false, "Ada", "Bo", "Me")]
    [InlineData(60, true, "Ada", "Me", "Bo")] // the server names the player with an older count
    public void Players_are_named_on_a_planet_from_their_first_mission_on(int done, bool isNamed, params string[] names)
    {
        Hub.userData._id = "me";
        Hub.userData.Name = "Me";
        // The lists of both sides are merged and sorted by points. The player has no line with 0
        // points, comes third with 10 and second with 60: the server's line with 20 is recognised
        // by the id "me" and gives way to the newer count, so the player isn't named twice.
        var planet = new P_PlanetGlobalData { RecordID = "1" };
        planet.DarkRankingList.Add(Ranked("Ada", 80));
        planet.LightRankingList.Add(Ranked("Bo", 50));
        if (isNamed)
            planet.LightRankingList.Add(Ranked("Me", 20));
        Hub.dataGlobal["1"] = planet;
        var own = new P_PlanetSupportData.PlanetData
        {
            RecordID = "1",
            Side = SideType.LightSide,
            Contribute = done,
        };
        Assert.Equal(names, ReliefRanking.Of(own).Select(static it => it.Data.pData.Name));

        static P_RankingData Ranked(string name, int score) =>
            new()
            {
                UserID = name.ToLowerInvariant(),
                Name = name,
                Score = score,
            };
    }
}
