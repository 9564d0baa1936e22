using Vimra.Game;

namespace Vimra.Server;

// The seasons of the planets, and the state of both sides in them.
static partial class ReliefAnswers
{
    static P_PlanetSupportSystemData Calendar(RequestContext context) =>
        new()
        {
            SeasonNO = (context.Today.Year - 2026) * 12 + context.Today.Month,
            SeasonBeginDate = context.Month,
            SeasonEndDate = context.Month.AddMonths(1),
        };

    /// <summary>
    /// The end of a season. The dates stored with its planets are too early if the machine's clock was ahead meanwhile.
    /// </summary>
    static DateTime EndOf(RequestContext context, int season) =>
        context.Month.AddMonths(season - Calendar(context).SeasonNO + 1);

    static bool IsOver(RequestContext context) => context.Data.PlanetSupportData.SeasonNO != Calendar(context).SeasonNO;

    /// <summary>Refuses until the last season is closed, as its rewards have to be taken first.</summary>
    static void CheckSeason(RequestContext context) =>
        Refusal.Unless(!IsOver(context), Result.SE_MismatchPlanetSupport);

    /// <summary>Whether the player's side was not behind when the season ended.</summary>
    static bool IsHeld(RequestContext context, int season, P_PlanetSupportData.PlanetData planet)
    {
        var all = Global(context, planet.RecordID, season, EndOf(context, season));
        return planet.Side == SideType.LightSide
            ? all.LightSidePoint >= all.DarkSidePoint
            : all.DarkSidePoint >= all.LightSidePoint;
    }

    /// <summary>The points of both sides on the planets, and their best players.</summary>
    /// <param name="id">Empty for all planets.</param>
    static List<P_PlanetGlobalData> Globals(RequestContext context, string id) =>
        [
            .. Tables
                .dataPlanetSupport.dic.Values.Where(it => id.Length == 0 || it.RecordID == id)
                .Select(it => Global(context, it.RecordID)),
        ];

    internal static P_PlanetGlobalData Global(RequestContext context, string planet) =>
        Global(context, planet, Calendar(context).SeasonNO, context.Now);

    /// <summary>
    /// The state of a planet in a season. It lists the players of this machine, and adds the points of many other helpers.
    /// </summary>
    static P_PlanetGlobalData Global(RequestContext context, string planet, int season, DateTime now)
    {
        var seasons = context
            .Others()
            .Append(context.Account)
            .ToDictionary(
                static it => it.Data,
                it => it.LastRelief?.SeasonNO == season ? it.LastRelief : it.Data.PlanetSupportData
            );
        var begin = context.Month.AddMonths(season - Calendar(context).SeasonNO);
        var global = new P_PlanetGlobalData
        {
            RecordID = planet,
            LightRankingList = Helpers(SideType.LightSide),
            DarkRankingList = Helpers(SideType.DarkSide),
        };
        global.LightSidePoint = Sum(SideType.LightSide, global.LightRankingList);
        global.DarkSidePoint = Sum(SideType.DarkSide, global.DarkRankingList);
        return global;

        long Sum(SideType side, List<P_RankingData> named) =>
            ReliefFront.PointsOf(side, Utility.ToId(planet), season, now - begin) + named.Sum(static it => it.Score);

        List<P_RankingData> Helpers(SideType side) =>
            context
                .Rank(it =>
                    seasons[it] is var relief
                    && relief.SeasonNO == season
                    && relief.PlanetList.TryGetValue(planet, out var his)
                    && his.Side == side
                        ? his.Contribute
                        : 0
                )
                .FindAll(static it => it.Score > 0);
    }
}
