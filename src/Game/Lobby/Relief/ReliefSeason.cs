using static Vimra.Game.P_PlanetSupportData;

namespace Vimra.Game;

/// <summary>The season of relief, and what the player has in it.</summary>
static class ReliefSeason
{
    public static P_PlanetSupportSystemData? Calendar => PLAY_DATA.ins.m_PlanetSupportSystemData;

    /// <summary>The account is in the season that runs.</summary>
    public static bool IsCurrent =>
        Calendar is { } season
        && Hub.userData.PlanetSupportData.SeasonNO == season.SeasonNO
        && Hub.GetCurrentTime() <= season.SeasonEndDate;

    /// <summary>A planet that the player supports.</summary>
    public static PlanetData? PlanetOf(PLANET_SUPPORT_DATA row) =>
        Hub.userData.PlanetSupportData.PlanetList.GetValueOrDefault(row.RecordID);

    public static string NameOf(PLANET_SUPPORT_DATA row) =>
        Utility.GetString(row.StringId, PLAY_DATA.ins.strPlanetSupport, isName: true);

    /// <summary>Adds what the ships on all planets have found since the last reply.</summary>
    public static void Mine()
    {
        var now = Hub.GetCurrentTime();
        foreach (var row in PLAY_DATA.ins.dataPlanetSupport.dic.Values)
            PlanetOf(row)?.Mine(now, row.MaxStack);
    }

    /// <summary>The planets where something lies ready.</summary>
    public static List<string> ToCollect()
    {
        var list = new List<string>();
        foreach (var planet in Hub.userData.PlanetSupportData.PlanetList.Values)
            if (planet.MiningStack > 0)
                list.Add(planet.RecordID);
        return list;
    }

    /// <summary>A planet has no room left, or a mission that had to be waited for.</summary>
    public static bool IsPlanetListAlram =>
        IsCurrent && PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData?.IsPlanetAlram() == true;

    /// <summary>"600 every 1 h".</summary>
    /// <param name="planet">With the ships of the player; without them it is what the planet gives by itself.</param>
    public static string GiftOf(PLANET_SUPPORT_DATA row, PlanetData? planet = null)
    {
        var period = planet is null
            ? TimeSpan.FromSeconds(row.RewardGetTime)
            : planet.MiningEndDate - planet.MiningBeginDate;
        return Utility.Fill(
            Engine.Text.Strings("SM_Planet_RewardGetTime"),
            Utility.SpanString(period),
            $"{(planet is null ? row.Stack1 : row.Gift(planet.Point)):#,0}"
        );
    }

    static NetworkManager Hub => NetworkManager.ins;
}
