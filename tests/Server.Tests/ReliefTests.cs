using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Planets in need, and their seasons.</summary>
public class ReliefTests : ServerTest
{
    /// <summary>The request that sends groups of ships to a planet.</summary>
    static C2S_PlanetSupportStart ShipsTo(string planet, SideType side, params int[] groups) =>
        new()
        {
            RecordID = planet,
            Side = side,
            ShipGroupIDList = [.. groups],
        };

    [Fact]
    public void Gifts_left_on_a_planet_come_by_mail_also_after_a_clock_that_was_days_ahead()
    {
        LogInFarOn();
        Ask<S2C_PlanetSupportStart>(ShipsTo("1", SideType.LightSide, 1));
        Server.Clock = () => Now.AddDays(12);
        LogIn();
        RestartServer();
        LogIn();
        Ask<S2C_PlanetSupportRefresh>(new C2S_PlanetSupportRefresh { RecordID = "1" });
        Server.Clock = () => Now.AddDays(20);
        Assert.NotNull(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = ["1"] }));
        Server.Clock = () => Now.AddDays(22);
        Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck());
        Assert.Contains(
            Ask<S2C_MailList>(new C2S_MailList())!.MailList,
            static it => it.MailType == "PlanetSupport_InitializeReward"
        );
    }

    [Fact]
    public void A_planet_gets_its_ships_and_asks_for_help()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.Plating, 5));
        LogInFarOn();
        var start = ShipsTo("1", SideType.LightSide, 1, 2);
        var planet = Ask<S2C_PlanetSupportStart>(start)!.PlanetData!;
        // Two ships of the first grade, each at level 1.
        Assert.Equal((2, 12), (planet.MissionList.Count, planet.Point));
        start.RecordID = "2";
        Assert.Null(Ask<S2C_PlanetSupportStart>(start));
        Assert.Equal(nameof(Result.SE_AlreadyPlanetSupportUsingShip), Box.Text);
        Assert.Null(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = ["1"] }));

        string mission = planet.MissionList[0].RecordID;
        var request = new C2S_PlanetSupportMissionReward { RecordID = "1", MissionRecordID = mission };
        Assert.Null(Ask<S2C_PlanetSupportMissionReward>(request));
        request.Cost = true;
        var before = SidesOf("1");
        planet = Ask<S2C_PlanetSupportMissionReward>(request)!.PlanetData!;
        Assert.Equal((1, 10, 2), (planet.MissionClear, planet.Contribute, planet.MissionList.Count));
        Assert.DoesNotContain(planet.MissionList, it => it.RecordID == mission);
        Assert.Equal((before.Light + 10, before.Dark), SidesOf("1"));
    }

    [Theory]
    [InlineData(16, "3", 1, "")]
    [InlineData(15, "3", 1, nameof(Result.SE_NotPlanetSupportUnlocked))]
    // The ship is of the other side.
    [InlineData(16, "3", 5, nameof(Result.SE_NotFoundShip))]
    public void A_planet_takes_ships_of_its_side_from_its_level_on(int level, string planet, int ship, string refusal)
    {
        Prepare(context => context.Data.Level = level);
        LogIn();
        Ask<S2C_PlanetSupportStart>(ShipsTo(planet, SideType.LightSide, ship));
        Assert.Equal(refusal, Box.Text);
    }

    [Fact]
    public void Better_ships_hurry_the_next_gift_on_and_leave_those_that_lie_there()
    {
        const string Planet = "1";
        Prepare(static context => Shipyard.Train(context.Data.ShipList["21"], int.MaxValue));
        LogInFarOn();
        Hub.SendPlanetSupportStart(Planet, [1], SideType.LightSide, static () => { });
        Settle();
        var first = Own().MiningEndDate;
        var half = first + (first - Now) / 2;
        Server.Clock = () => half;
        Hub.SendRefreshPlanetSupportInfo(Planet);
        Settle();
        Assert.Equal((1, half + (first - Now) / 2), (Own().MiningStack, Own().MiningEndDate));

        Hub.SendPlanetSupportShipChange(Planet, [2], static () => { });
        Settle();
        Assert.Equal(1, Own().MiningStack);
        // Half of the way is behind the next gift, as before.
        Assert.InRange(Own().MiningEndDate - half, TimeSpan.FromMinutes(1), (first - Now) / 2 * 0.9);
        Assert.Equal(0.5, (half - Own().MiningBeginDate) / (Own().MiningEndDate - Own().MiningBeginDate), 0.001);

        var row = Tables.dataPlanetSupport.dic[1];
        var take = new C2S_PlanetSupportReward { RecordIDList = [Planet] };
        Assert.Equal(
            [(row.RewardType1, row.Stack1), (row.RewardType2, row.Stack2)],
            Ask<S2C_PlanetSupportReward>(take)!.RewardedList[Planet].Select(static it => (it.Type, it.Stack))
        );
        Assert.Null(Ask<S2C_PlanetSupportReward>(take));

        P_PlanetSupportData.PlanetData Own() => Hub.userData.PlanetSupportData.PlanetList[Planet];
    }

    [Fact]
    public void Time_that_is_saved_while_the_store_is_full_brings_on_the_gift_after_it()
    {
        Prepare(static context => context.Give(RewardType.Cash, 0, 100));
        LogInFarOn();
        var start = ShipsTo("1", SideType.LightSide, 1);
        var planet = Ask<S2C_PlanetSupportStart>(start)!.PlanetData!;
        var period = planet.MiningEndDate - Now;
        var later = Now.AddDays(14);
        Server.Clock = () => later;
        var helped = Ask<S2C_PlanetSupportMissionReward>(
            new C2S_PlanetSupportMissionReward
            {
                RecordID = "1",
                MissionRecordID = planet.MissionList[0].RecordID,
                Cost = true,
            }
        )!;
        Assert.Equal(Tables.dataPlanetSupport.dic[1].MaxStack, helped.PlanetData!.MiningStack);
        later = later.AddDays(1);
        var taken = Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = ["1"] })!.PlanetList[0];
        Assert.Equal(period - TimeSpan.FromSeconds(helped.RewardedList[0].Stack), taken.MiningEndDate - later);
    }

    [Fact]
    public void A_mission_that_ends_while_the_player_pays_costs_nothing()
    {
        LogInFarOn();
        var start = ShipsTo("1", SideType.LightSide, 1);
        string mission = Ask<S2C_PlanetSupportStart>(start)!
            .PlanetData!.MissionList.Select(static it => it.RecordID)
            .First(it =>
                Tables.dataPlanetSupportMission.dic[Utility.ToId(it)].MissionCode
                == PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_TimeCost
            );
        Ask<S2C_PlanetSupportMissionStart>(
            new C2S_PlanetSupportMissionStart { RecordID = "1", MissionRecordID = mission }
        );
        int seconds = Tables.dataPlanetSupportMission.dic[Utility.ToId(mission)].MissionCount;
        var request = new C2S_PlanetSupportMissionReward { RecordID = "1", MissionRecordID = mission };
        Server.Clock = () => Now.AddSeconds(seconds - 1);
        Assert.Null(Ask<S2C_PlanetSupportMissionReward>(request));
        Server.Clock = () => Now.AddSeconds(seconds);
        request.Cost = true;
        Assert.Null(Ask<S2C_PlanetSupportMissionReward>(request)!.Pay);
    }

    [Fact]
    public void Missions_follow_each_other_after_an_hour_or_at_once_for_a_price_and_raise_the_planets_level()
    {
        Prepare(static context => context.Data.Cash = 1000);
        LogInFarOn();
        var start = ShipsTo("1", SideType.LightSide, 1);
        var planet = Ask<S2C_PlanetSupportStart>(start)!.PlanetData!;
        int steps = Tables.dataPlanetSupportLevel.dic[1].LevelUpCount;
        for (int done = 1; done <= steps; done++)
        {
            var finish = new C2S_PlanetSupportMissionReward
            {
                RecordID = "1",
                MissionRecordID = planet.MissionList[^1].RecordID,
                Cost = true,
            };
            if (done > 1)
            {
                Assert.Equal(Now.AddHours(1), planet.MissionList[^1].StartTime);
                Assert.Null(Ask<S2C_PlanetSupportMissionReward>(finish));
                var hurry = new C2S_PlanetSupportMissionInitCoolTime
                {
                    RecordID = "1",
                    MissionRecordID = finish.MissionRecordID,
                };
                Assert.Equal(10, Ask<S2C_PlanetSupportMissionInitCoolTime>(hurry)!.Pay!.Stack);
                Assert.Null(Ask<S2C_PlanetSupportMissionInitCoolTime>(hurry));
            }
            planet = Ask<S2C_PlanetSupportMissionReward>(finish)!.PlanetData!;
            Assert.Equal(done < steps ? (1, done) : (2, 0), (planet.MissionLevel, planet.MissionExp));
            Assert.Equal(done * Tables.dataPlanetSupportLevel.dic[1].ContributePoint, planet.Contribute);
        }
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(4, false)]
    public void A_mission_takes_the_items_that_it_asks_for(int owned, bool isDone)
    {
        Prepare(context =>
        {
            context.Give(RewardType.Item, Ids.Plating, owned);
            context.Data.Level = 20;
            ReliefAnswers.Answer(ShipsTo("1", SideType.LightSide, 1), context);
            context.Data.PlanetSupportData.PlanetList["1"].MissionList = [new() { RecordID = "102" }];
        });
        LogIn();
        var give = new C2S_PlanetSupportMissionItem
        {
            RecordID = "1",
            MissionRecordID = "102",
            ItemRecordID = $"{Ids.Plating}",
            ItemStack = 5,
        };
        Assert.Equal(isDone, Ask<S2C_PlanetSupportMissionItem>(give) is not null);
        Assert.Equal(
            isDone ? 0 : owned,
            Ask<S2C_UserData>(new C2S_UserData())!
                .UserData!.ItemList.Values.Where(static it => it.RecordID == $"{Ids.Plating}")
                .Sum(static it => it.Stack)
        );
    }

    [Fact]
    public void A_battle_for_a_planet_counts_though_its_season_ends_meanwhile()
    {
        const string Planet = "1",
            Battle = "103";
        Prepare(static context =>
        {
            context.Data.Level = 20;
            foreach (var ship in context.Data.ShipList.Values)
                Shipyard.Train(ship, int.MaxValue);
            var start = ShipsTo(Planet, SideType.LightSide, 1, 2);
            ReliefAnswers.Answer(start, context).PlanetData!.MissionList = [new() { RecordID = Battle }];
        });
        LogIn();
        var sortie = new C2S_PlanetSupportMissionStageStart
        {
            RecordID = Planet,
            MissionRecordID = Battle,
            ShipList = ["11", "", "", "", "", "", "", "", ""],
        };
        Assert.NotNull(Ask<S2C_PlanetSupportMissionStageStart>(sortie));
        Server.Clock = static () => Now.AddMonths(1);
        var end = new C2S_PlanetSupportMissionStageEnd
        {
            RecordID = Planet,
            MissionRecordID = Battle,
            Clear = true,
            playTime = 300,
        };
        var planet = Ask<S2C_PlanetSupportMissionStageEnd>(end)!.PlanetData!;
        Assert.Equal(1, planet.MissionClear);
        // The planet was helped in a season that is over, so it pays nothing any more.
        Assert.Null(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = [Planet] }));
        Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck());
        Assert.Empty(Hub.userData.PlanetSupportData.PlanetList);
        // The store was full, and the time that the battle has saved brings more.
        var row = Tables.dataPlanetSupport.dic[1];
        int saved = Tables.dataPlanetSupportMission.dic[103].Stack,
            more = (int)(saved / (planet.MiningEndDate - planet.MiningBeginDate).TotalSeconds);
        var left = Ask<S2C_MailList>(new C2S_MailList())!
            .MailList.Single(static it => it.MailType == "PlanetSupport_InitializeReward");
        Assert.True(more > 0);
        Assert.Equal((row.MaxStack + more) * row.Stack1, left.RewardList[0].Stack);
    }

    [Theory]
    [InlineData(SideType.LightSide, true)]
    [InlineData(SideType.DarkSide, true)]
    [InlineData(SideType.LightSide, false)]
    [InlineData(SideType.DarkSide, false)]
    public void A_season_rewards_players_who_have_helped_if_their_side_holds_the_planet(SideType side, bool hasHelped)
    {
        const string id = "1";
        var ship = Tables.dataShip.dicGroup.Values.First(it => it.type_side == side);
        Prepare(context =>
        {
            context.Give(RewardType.Cash, 0, 100000);
            context.Give(RewardType.Ship, ship.id, 1);
        });
        LogInFarOn();
        var start = ShipsTo(id, side, ship.ShipGroupId);
        var planet = Ask<S2C_PlanetSupportStart>(start)!.PlanetData!;
        Assert.All(
            planet.MissionList.Select(static it => it.RecordID).Concat(planet.MissionPool),
            it =>
                Assert.Contains(
                    Tables.dataPlanetSupportMission.dic[Utility.ToId(it)].Side,
                    new[] { SideType.All, side }
                )
        );
        // Ships that only stand there earn gifts, but are no help.
        if (hasHelped)
            Ask<S2C_PlanetSupportMissionReward>(
                new C2S_PlanetSupportMissionReward
                {
                    RecordID = id,
                    MissionRecordID = planet.MissionList[0].RecordID,
                    Cost = true,
                }
            );
        var now = SidesOf(id);
        Server.Clock = static () => new DateTime(Now.Year, Now.Month, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(1);
        var end = SidesOf(id);
        Assert.True(end.Light > now.Light && end.Dark > now.Dark, $"{now} {end}");
        bool isHeld = side == SideType.LightSide ? end.Light >= end.Dark : end.Dark >= end.Light;

        // A new season begins when the last one has paid.
        Server.Clock = static () => Now.AddMonths(1);
        Assert.Null(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = [id] }));
        // The message doesn't log the player out.
        Assert.Null(Box.Next);
        var check = Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck())!;
        Assert.Equal(isHeld && hasHelped ? [id] : [], check.RewardList.Keys);
        // Rewards that the player hasn't fetched until then come by mail.
        var left = Ask<S2C_MailList>(new C2S_MailList())!
            .MailList.Single(static it => it.MailType == "PlanetSupport_InitializeReward");
        Assert.All(left.RewardList, static it => Assert.True(it.Stack > 0));
        Assert.NotNull(Ask<S2C_PlanetSupportStart>(start));
    }

    (long Light, long Dark) SidesOf(string planet)
    {
        var all = Ask<S2C_PlanetSupportGlobalData>(new C2S_PlanetSupportGlobalData { RecordID = planet })!;
        return (all.PlanetGlobalList.Single().LightSidePoint, all.PlanetGlobalList.Single().DarkSidePoint);
    }
}
