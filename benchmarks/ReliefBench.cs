using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures the ring of planets, a planet from near, and the change from one planet to another.</summary>
static class ReliefBench
{
    const int Frames = 300;
    const int Rounds = 8;

    public static void Run()
    {
        var lobby = LobbyBench.Open();
        var screen = lobby.Find<UILobbyPlanetSupport>()!;
        var planets = Help();
        // There is no server here, and the connector would tell the player so.
        World.Destroy(NetworkConnector.ins.Node);
        screen.Show();
        Settle();
        double idle = Figure.Median(Frames, static () => GameTime.Step());
        Figure.Tell("the ring of planets, a frame without drawing", idle, 1, "ms");
        // The time of all frames of a change together, with the loading of its models.
        var times = new List<double>();
        for (int i = 0; i < Rounds; i++)
        {
            var planet = planets[i % planets.Count];
            double time = Figure.Median(1, () => screen.ShowPlanet(planet, UILobbyPlanetSupport.FadeSeconds));
            for (int frame = 0; frame < 60; frame++)
            {
                time += Figure.Median(1, static () => GameTime.Step());
                Thread.Sleep(1);
            }
            times.Add(time);
            Settle();
        }
        times.Sort();
        Figure.Tell("to another planet, all frames of it together", times[Rounds / 2], 500, "ms");
        double near = Figure.Median(Frames, static () => GameTime.Step());
        if (!screen.psPlanetInfo.IsShown || screen.View.ships[^1].model == null)
            throw new InvalidOperationException("The planet has not come.");
        Figure.Tell("a planet from near, a frame without drawing", near, 1, "ms");
        World.Reset();
    }

    /// <summary>Puts ships of the player on all planets, and gives each a battle and something that takes time.</summary>
    static List<PLANET_SUPPORT_DATA> Help()
    {
        var (data, hub) = (PLAY_DATA.ins, NetworkManager.ins);
        var now = hub.GetCurrentTime();
        data.m_PlanetSupportSystemData = new()
        {
            SeasonNO = 1,
            SeasonBeginDate = now.AddDays(-1),
            SeasonEndDate = now.AddDays(20),
        };
        hub.userData.PlanetSupportData = new() { SeasonNO = 1 };
        var ships = hub.userData.ShipsOf(SideType.LightSide);
        List<PLANET_SUPPORT_DATA> planets = [.. data.dataPlanetSupport.dic.Values];
        foreach (var planet in planets)
            hub.userData.PlanetSupportData.PlanetList[planet.RecordID] = new()
            {
                RecordID = planet.RecordID,
                Side = SideType.LightSide,
                ShipGroupIDList = [.. ships.Take(CDefine.PlanetSupportShipCount).Select(static it => it.ShipGroupId)],
                MiningBeginDate = now,
                MiningEndDate = now.AddHours(1),
                MissionList =
                [
                    .. data
                        .dataPlanetSupportMission.dic.Values.Where(it => it.PlanetSupportID == planet.Id)
                        .DistinctBy(static it => it.MissionCode)
                        .Select(static it => new P_PlanetSupportData.MissionData { RecordID = $"{it.Id}" }),
                ],
            };
        return planets;
    }

    static void Settle()
    {
        for (int i = 0; i < 200; i++)
        {
            GameTime.Step();
            Thread.Sleep(1);
        }
    }
}
