using static Vimra.Game.P_PlanetSupportData;

namespace Vimra.Game;

/// <summary>The current season of relief, and the player's part in it.</summary>
static class ReliefSeason
{
    public static P_PlanetSupportSystemData? Calendar => PLAY_DATA.ins.m_PlanetSupportSystemData;

    /// <summary>Whether the account takes part in the running season.</summary>
    public static bool IsCurrent =>
        Calendar is { } season
        && Hub.userData.PlanetSupportData.SeasonNO == season.SeasonNO
        && Hub.GetCurrentTime() <= season.SeasonEndDate;

    /// <summary>The player's data of a planet; null if the player doesn't support it.</summary>
    public static PlanetData? PlanetOf(PLANET_SUPPORT_DATA row) =>
        Hub.userData.PlanetSupportData.PlanetList.GetValueOrDefault(row.RecordID);

    public static string NameOf(PLANET_SUPPORT_DATA row) =>
        Utility.GetString(row.StringId, PLAY_DATA.ins.strPlanetSupport, isName: true);

    /// <summary>The English name of a planet; empty if the player's language has the same.</summary>
    public static string EnglishNameOf(PLANET_SUPPORT_DATA row)
    {
        string name = Utility.GetString(row.StringId, PLAY_DATA.ins.strPlanetSupport_US, isName: true);
        return name == NameOf(row) ? "" : name;
    }

    /// <summary>Adds the rewards that the ships on all planets have earned since the last call.</summary>
    public static void Mine()
    {
        var now = Hub.GetCurrentTime();
        foreach (var row in PLAY_DATA.ins.dataPlanetSupport.dic.Values)
            PlanetOf(row)?.Mine(now, row.MaxStack);
    }

    /// <summary>The record ids of the planets with rewards to collect, in the order of the ring.</summary>
    public static List<string> ToCollect() =>
        [
            .. PLAY_DATA
                .ins.dataPlanetSupport.dic.Values.Where(static it => PlanetOf(it)?.MiningStack > 0)
                .Select(static it => it.RecordID),
        ];

    /// <summary>The moments at which the planets get their next reward, or a mission can begin.</summary>
    public static IEnumerable<DateTime> Changes =>
        Hub.userData.PlanetSupportData.PlanetList.Values.SelectMany(static planet =>
            planet.MissionList.Select(static it => it.StartTime).Prepend(planet.MiningEndDate)
        );

    /// <summary>Whether a planet can hold no more rewards, or has a new mission.</summary>
    public static bool IsPlanetListAlram =>
        IsCurrent && PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData?.IsPlanetAlram() == true;

    static NetworkManager Hub => NetworkManager.ins;
}
