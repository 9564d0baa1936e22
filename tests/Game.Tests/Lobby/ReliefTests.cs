using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Gifts and missions of planets, and the end of a season.</summary>
public sealed class ReliefTests : PopupTest
{
    static readonly DateTime now = new(2030, 5, 3, 12, 0, 0, DateTimeKind.Utc);

    public ReliefTests()
    {
        Data.LoadCSV();
        Hub.ServerTime = now;
        Hub.SetTime = DateTime.UtcNow;
    }

    // A gift an hour, from noon on; the store holds twelve.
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
        planet.Mine(now.AddMinutes(minutes), 12);
        Assert.Equal(expected, planet.MiningStack);
        Assert.Equal(now.AddMinutes(nextAfter), planet.MiningEndDate);
    }

    [Fact]
    public void A_period_without_length_brings_nothing()
    {
        var planet = new P_PlanetSupportData.PlanetData { MiningBeginDate = now, MiningEndDate = now };
        planet.Mine(now.AddDays(1), 12);
        Assert.Equal(0, planet.MiningStack);
    }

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
        var planet = new PLANET_SUPPORT_DATA
        {
            RecommendPoint = 200,
            BonusMaxPer = 1.5f,
            PointType = 2,
            Stack1 = 10,
        };
        Assert.Equal(percent, planet.Percent(points));
        Assert.Equal(gift, planet.Gift(points));
        planet.PointType = 1;
        Assert.Equal(10, planet.Gift(points));
    }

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
        Assert.Equal(expected, planet.IsOpen());
    }

    [Theory]
    [InlineData("PlanetSupport_TimeCost", false, 10, ReliefMission.Step.Waiting)]
    [InlineData("PlanetSupport_TimeCost", false, -10, ReliefMission.Step.Open)]
    [InlineData("PlanetSupport_TimeCost", true, -10, ReliefMission.Step.Running)]
    [InlineData("PlanetSupport_TimeCost", true, -70, ReliefMission.Step.Done)]
    [InlineData("PlanetSupport_StageClear", true, -70, ReliefMission.Step.Open)]
    public void A_mission_comes_runs_and_is_done(string kind, bool isStarted, int startsIn, ReliefMission.Step expected)
    {
        var mission = new ReliefMission(
            new() { MissionCode = Enum.Parse<PLANET_SUPPORT_MISSION_DATA_LIST.CODE>(kind), MissionCount = 3600 },
            new() { Started = isStarted, StartTime = now.AddMinutes(startsIn) }
        );
        Assert.Equal(expected, mission.Now);
    }

    [Fact]
    public void All_planets_of_the_table_stand_on_the_ring_in_its_order_and_have_a_place_and_missions()
    {
        var ring = Template.Make<LobbyPlanetSupport>("lobbyspaces/planetsupport");
        Assert.Equal(Data.dataPlanetSupport.list, ring.Planets.Select(static it => it.data.Id));
        Assert.Equal(Enumerable.Range(0, ring.Planets.Length), ring.Planets.Select(static it => it.idx));
        foreach (var planet in Data.dataPlanetSupport.dic.Values)
        {
            Assert.True(Template.Exists($"lobbyspaces/{planet.BGImage.ToLowerInvariant()}"), planet.BGImage);
            foreach (var side in (SideType[])[SideType.LightSide, SideType.DarkSide])
                Assert.True(
                    Data.dataPlanetSupportMission.dic.Values.Count(it =>
                        it.PlanetSupportID == planet.Id && (it.Side == SideType.All || it.Side == side)
                    ) > CDefine.PlanetSupportMissionCount
                );
        }
        Assert.All(Enumerable.Range(1, 5), it => Assert.True(Data.dataPlanetSupportShippoint.PointsOf(it) > 0));
    }

    // The screen asks for this before the planets have started.
    [Fact]
    public void Only_planets_that_the_player_supports_are_bright()
    {
        Hub.userData.PlanetSupportData.PlanetList["2"] = new() { RecordID = "2", Side = SideType.LightSide };
        var ring = Template.Make<LobbyPlanetSupport>("lobbyspaces/planetsupport");
        ring.SetPlanetDim();
        Step(2);
        Assert.Equal(
            ["2"],
            ring.Planets.Where(static it => it.Get<MeshRenderer>()!.Values.GetFloat("_Dimming", 1) == 1)
                .Select(static it => it.data.RecordID)
        );
    }

    [Theory]
    [InlineData(true, "PlanetSupportSystemData PlanetSupportCheck PlanetSupportSystemData", "closed open")]
    [InlineData(false, "PlanetSupportSystemData PlanetSupportCheck PlanetSupportSystemData", "closed refused")]
    public void A_season_is_closed_once_and_who_can_not_get_into_the_next_one_is_told(
        bool isMoved,
        string asked,
        string expected
    )
    {
        List<string> heard = [];
        Hub.userData.PlanetSupportData = new() { SeasonNO = 4, PlanetList = { ["1"] = new() } };
        var entry = new SeasonEntry(
            () => heard.Add("open"),
            (_, planets) => heard.Add(planets.Count == 1 ? "closed" : "empty"),
            _ => heard.Add("refused")
        );
        entry.Begin();
        Server.Agree(Season(5));
        Step(2);
        var next = (
            RenewalType.RenewalPlanetSupportData,
            (object)new P_PlanetSupportData { SeasonNO = isMoved ? 5 : 4 }
        );
        Server.Agree(new S2C_PlanetSupportCheck(), next);
        Step(2);
        Server.Agree(Season(5));
        Step(4);
        Assert.Equal(asked, string.Join(' ', Server.Names));
        Assert.Equal(expected, string.Join(' ', heard));
        Assert.Equal(!isMoved, entry.IsWaiting);
    }

    [Fact]
    public void A_player_who_has_left_the_screen_is_not_called_back()
    {
        var entry = new SeasonEntry(Fail, (_, _) => Fail(), _ => Fail());
        entry.Begin();
        entry.Leave();
        Server.Agree(Season(0));
        Step(4);
        Assert.Single(Server.Got);

        static void Fail() => Assert.Fail("Nobody is there.");
    }

    [Fact]
    public void A_player_who_returns_before_the_answer_is_let_in()
    {
        int opened = 0;
        var entry = new SeasonEntry(() => opened++, static (_, _) => { }, static _ => { });
        entry.Begin();
        Step();
        entry.Leave();
        entry.Begin();
        Server.Agree(Season(0));
        Step(4);
        Assert.Equal(1, opened);
        Assert.False(entry.IsWaiting);
    }

    static S2C_PlanetSupportSystemData Season(int number) =>
        new()
        {
            PlanetSupportSystemData = new() { SeasonNO = number, SeasonEndDate = now.AddDays(9) },
        };

    // The table names players from a hundred points on.
    [Theory]
    [InlineData(99, false, "Ada Bo")]
    [InlineData(100, false, "Me Ada Bo")]
    [InlineData(60, true, "Ada Me Bo")] // the server has named him: his own count is newer
    public void The_player_is_named_on_a_planet_once_he_has_done_enough(int done, bool isNamed, string expected)
    {
        Hub.userData._id = "me";
        Hub.userData.Name = "Me";
        var all = new P_PlanetGlobalData { RecordID = "1" };
        all.DarkRankingList.Add(
            new P_RankingData
            {
                UserID = "a",
                Name = "Ada",
                Score = 80,
            }
        );
        all.LightRankingList.Add(
            new P_RankingData
            {
                UserID = "b",
                Name = "Bo",
                Score = 50,
            }
        );
        if (isNamed)
            all.LightRankingList.Add(
                new P_RankingData
                {
                    UserID = "me",
                    Name = "Me",
                    Score = 20,
                }
            );
        Hub.dataGlobal["1"] = all;
        var planet = new P_PlanetSupportData.PlanetData
        {
            RecordID = "1",
            Side = SideType.LightSide,
            Contribute = done,
        };
        Assert.Equal(expected, string.Join(' ', ReliefLook.RankersOf(planet).Select(static it => it.Data.pData.Name)));
    }
}
