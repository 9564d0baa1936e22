using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>A planet in need, and what players send to it.</summary>
public abstract class ReliefTest : ServerTest
{
    /// <summary>A planet that is open from the start.</summary>
    protected const string Planet = "1";

    protected PLANET_SUPPORT_DATA Row => Tables.dataPlanetSupport.dic[Utility.ToId(Planet)];

    /// <summary>The request that sends groups of ships to a planet.</summary>
    protected static C2S_PlanetSupportStart ShipsTo(string planet, SideType side, params int[] groups) =>
        new()
        {
            RecordID = planet,
            Side = side,
            ShipGroupIDList = [.. groups],
        };

    protected static readonly C2S_PlanetSupportReward TakeGifts = new() { RecordIDList = [Planet] };

    /// <summary>The request to end a mission at once for crystals.</summary>
    protected static C2S_PlanetSupportMissionReward Pay(P_PlanetSupportData.MissionData mission) =>
        new()
        {
            RecordID = Planet,
            MissionRecordID = mission.RecordID,
            Cost = true,
        };

    /// <summary>Logs in a player for whom everything is open, and sends the first ship to the planet.</summary>
    protected P_PlanetSupportData.PlanetData HelpPlanet()
    {
        Prepare(static context => context.Data.Cash = 100_000);
        LogInFarOn();
        return Ask<S2C_PlanetSupportStart>(ShipsTo(Planet, SideType.LightSide, 1)).PlanetData!;
    }

    /// <summary>What both sides have done for the planet in this season.</summary>
    protected (long Light, long Dark) SidesOfPlanet()
    {
        var request = new C2S_PlanetSupportGlobalData { RecordID = Planet };
        var state = Ask<S2C_PlanetSupportGlobalData>(request).PlanetGlobalList.Single();
        return (state.LightSidePoint, state.DarkSidePoint);
    }
}
