using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// Relief for the planets: ships stay there for a season, and earn gifts as time passes. Each month has its season.
/// </summary>
static class ReliefAnswers
{
    public static void Begin(RequestContext context) =>
        context.Data.PlanetSupportData.SeasonNO = Calendar(context).SeasonNO;

    /// <summary>Lets two thirds of the game's own pilots help a planet. Each keeps to one planet and one side.</summary>
    public static void Live(RequestContext context, Random dice)
    {
        int pilot = context.Account.PilotID;
        if (pilot % 3 == 0 || !Tables.ContentsOpen(UNLOCK_CONTENTS.PlanetSupport, context.Data))
            return;
        Answer(new C2S_PlanetSupportCheck(), context);
        var open = Tables.dataPlanetSupport.dic.Values.Where(it => it.IsUnlocked(context.Data)).ToList();
        string planet = open[pilot / 3 % open.Count].RecordID;
        if (!context.Data.PlanetSupportData.PlanetList.ContainsKey(planet))
        {
            var side = pilot % 2 == 0 ? SideType.LightSide : SideType.DarkSide;
            var ships = context
                .Data.ShipList.Values.Select(static it => it.GroupID)
                .Where(it => SideOf(context, it) == side);
            var request = new C2S_PlanetSupportStart
            {
                RecordID = planet,
                Side = side,
                ShipGroupIDList = [.. ships.Take(CDefine.PlanetSupportShipCount)],
            };
            if (request.ShipGroupIDList.Count == 0)
                return;
            Answer(request, context).PlanetData!.Contribute = DoneBefore(context, dice);
        }
        if (dice.Next(2) == 0)
            ReliefMissionAnswers.Help(context, planet);
    }

    /// <summary>
    /// Lets a season that began by the wrong clock go on as the present one. The next gifts take as long as ever: only one end of
    /// that time may have moved.
    /// </summary>
    public static void TurnBack(RequestContext context)
    {
        var mine = context.Data.PlanetSupportData;
        int season = Calendar(context).SeasonNO;
        mine.SeasonNO = Math.Min(mine.SeasonNO, season);
        if (context.Account.LastRelief?.SeasonNO >= season)
            context.Account.LastRelief = null;
        foreach (var planet in mine.PlanetList.Values)
            if (Row(planet.RecordID) is { } row)
            {
                if (planet.MiningBeginDate > context.Now)
                    planet.MiningBeginDate = context.Now;
                planet.MiningEndDate = planet.MiningBeginDate + PeriodOf(planet, row);
            }
    }

    public static S2C_PlanetSupportSystemData Answer(C2S_PlanetSupportSystemData request, RequestContext context) =>
        new() { PlanetSupportSystemData = Calendar(context), PlanetGlobalList = Globals(context, "") };

    /// <summary>Closes a season that is over. Its rewards come by mail, and the reply lists them.</summary>
    public static S2C_PlanetSupportCheck Answer(C2S_PlanetSupportCheck request, RequestContext context)
    {
        var reply = new S2C_PlanetSupportCheck();
        var mine = context.Data.PlanetSupportData;
        if (mine.SeasonNO == Calendar(context).SeasonNO)
            return reply;
        foreach (var planet in mine.PlanetList.Values)
            if (planet.Contribute > 0 && Row(planet.RecordID) is { } row && IsHeld(context, mine.SeasonNO, planet))
                reply.RewardList[planet.RecordID] =
                [
                    P_RewardData.Of(row.Win_RewardType, row.Win_RecordId, row.Win_Stack),
                ];
        if (reply.RewardList.Count > 0)
            context.Mail(
                nameof(MAIL_TYPE.PlanetSupport_TotalReward),
                [.. reply.RewardList.Values.SelectMany(static it => it)]
            );
        if (mine.PlanetList.Values.SelectMany(it => LeftOn(context, it)).ToArray() is { Length: > 0 } left)
            context.Mail(nameof(MAIL_TYPE.PlanetSupport_InitializeReward), left);
        context.Account.LastRelief = mine;
        context.Data.PlanetSupportData = new() { SeasonNO = Calendar(context).SeasonNO };
        context.Push(RenewalType.RenewalPlanetSupportData, context.Data.PlanetSupportData);
        return reply;
    }

    public static S2C_PlanetSupportGlobalData Answer(C2S_PlanetSupportGlobalData request, RequestContext context) =>
        new() { PlanetGlobalList = Globals(context, request.RecordID) };

    public static S2C_PlanetSupportStart Answer(C2S_PlanetSupportStart request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.PlanetSupport);
        CheckSeason(context);
        var row = Row(request.RecordID) ?? throw new Refusal(Result.SE_DataMismatchPlanetSupport);
        var planets = context.Data.PlanetSupportData.PlanetList;
        Refusal.Unless(row.IsUnlocked(context.Data), Result.SE_NotPlanetSupportUnlocked);
        Refusal.Unless(!planets.ContainsKey(row.RecordID), Result.SE_AlreadyPlanetSupportStarted);
        Refusal.Unless(request.Side is SideType.LightSide or SideType.DarkSide, Result.SE_PacketError);
        var planet = new P_PlanetSupportData.PlanetData
        {
            RecordID = row.RecordID,
            Side = request.Side,
            BeginDate = context.Now,
            EndDate = Calendar(context).SeasonEndDate,
            MiningBeginDate = context.Now,
            MiningEndDate = context.Now.AddSeconds(Math.Max(LeastSeconds, row.RewardGetTime)),
            PlayingShipList = new int[CDefine.MaxSquadron * CDefine.MaxStageShip],
        };
        planets.Add(row.RecordID, planet);
        Crew(context, planet, row, request.ShipGroupIDList);
        ReliefMissionAnswers.Offer(context, planet);
        return new S2C_PlanetSupportStart { PlanetData = planet };
    }

    public static S2C_PlanetSupportChangeShip Answer(C2S_PlanetSupportChangeShip request, RequestContext context)
    {
        var (planet, row) = Find(context, request.RecordID);
        Crew(context, planet, row, request.ShipGroupIDList);
        return new S2C_PlanetSupportChangeShip { PlanetData = planet };
    }

    public static S2C_PlanetSupportRefresh Answer(C2S_PlanetSupportRefresh request, RequestContext context) =>
        new() { PlanetData = Find(context, request.RecordID).Planet };

    public static S2C_PlanetSupportReward Answer(C2S_PlanetSupportReward request, RequestContext context)
    {
        var reply = new S2C_PlanetSupportReward();
        foreach (string id in request.RecordIDList.Distinct())
        {
            var (planet, row) = Find(context, id);
            Refusal.Unless(planet.MiningStack > 0, Result.SE_AlreadyRewarded);
            reply.RewardedList[id] = [.. Mined(planet, row).SelectMany(context.Give)];
            planet.TotalStack += planet.MiningStack;
            planet.MiningStack = 0;
            UseSaved(context, planet, row);
            reply.PlanetList.Add(planet);
        }
        context.Count(QUEST_DATA_LIST.CODE.PlanetSup_RewardCount, reply.PlanetList.Count);
        return reply;
    }

    /// <summary>The gifts that the player has not taken from a planet before the end of its season.</summary>
    static IEnumerable<P_RewardData> LeftOn(RequestContext context, P_PlanetSupportData.PlanetData planet)
    {
        if (Row(planet.RecordID) is not { } row)
            return [];
        planet.Mine(EndOf(context, context.Data.PlanetSupportData.SeasonNO), row.MaxStack);
        if (context.Account.SavedRelief.Remove(planet.RecordID, out var saved))
            planet.MiningStack += (int)(saved / (planet.MiningEndDate - planet.MiningBeginDate));
        return Mined(planet, row);
    }

    /// <summary>The gifts that wait on a planet.</summary>
    static IEnumerable<P_RewardData> Mined(P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row) =>
        new[]
        {
            P_RewardData.Of(row.RewardType1, row.RecordId1, row.Gift(planet.Point) * planet.MiningStack),
            P_RewardData.Of(row.RewardType2, row.RecordId2, row.Stack2 * planet.MiningStack),
        }.Where(static it => it.Type != RewardType.None && it.Stack > 0);

    /// <summary>
    /// The points for a pilot who joins a planet in mid-season, as if there since its begin and active on most days.
    /// </summary>
    static int DoneBefore(RequestContext context, Random dice)
    {
        int days = Math.Max(0, (context.Now - context.Month).Days);
        return (Tables.dataPlanetSupportLevel.dic.GetValueOrDefault(1)?.ContributePoint ?? 0)
            * dice.Next(days / 2, days + 1);
    }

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

    /// <summary>Whether the player's side was not behind when the season ended.</summary>
    static bool IsHeld(RequestContext context, int season, P_PlanetSupportData.PlanetData planet)
    {
        var all = Global(context, planet.RecordID, season, EndOf(context, season));
        return planet.Side == SideType.LightSide
            ? all.LightSidePoint >= all.DarkSidePoint
            : all.DarkSidePoint >= all.LightSidePoint;
    }

    static bool IsOver(RequestContext context) => context.Data.PlanetSupportData.SeasonNO != Calendar(context).SeasonNO;

    /// <summary>Refuses until the last season is closed, as its rewards have to be taken first.</summary>
    static void CheckSeason(RequestContext context) =>
        Refusal.Unless(!IsOver(context), Result.SE_MismatchPlanetSupport);

    static PLANET_SUPPORT_DATA? Row(string? id) => Tables.dataPlanetSupport.dic.GetValueOrDefault(Utility.ToId(id));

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

    /// <summary>A planet that the player supports, with the gifts that have come meanwhile.</summary>
    /// <param name="endsFlight">Whether the end of a battle is reported, which is allowed after the season's end.</param>
    internal static (P_PlanetSupportData.PlanetData Planet, PLANET_SUPPORT_DATA Row) Find(
        RequestContext context,
        string? id,
        bool endsFlight = false
    )
    {
        var row = Row(id) ?? throw new Refusal(Result.SE_DataMismatchPlanetSupport);
        if (!context.Data.PlanetSupportData.PlanetList.TryGetValue(row.RecordID, out var planet))
            throw new Refusal(Result.SE_NotPlanetSupportStarted);
        // The planet's gifts come by mail when the season is closed.
        if (endsFlight && IsOver(context))
            return (planet, row);
        CheckSeason(context);
        planet.Mine(context.Now, row.MaxStack);
        // While the store is full, the next gift isn't prepared in advance.
        if (planet.MiningEndDate <= context.Now)
        {
            planet.MiningBeginDate = context.Now;
            planet.MiningEndDate = context.Now + PeriodOf(planet, row);
        }
        planet.MiningCurDate = context.Now;
        UpdatePoints(context, planet, row);
        return (planet, row);
    }

    /// <summary>Lets the planet's next gifts come earlier by these seconds.</summary>
    internal static P_RewardedData Save(RequestContext context, P_PlanetSupportData.PlanetData planet, int seconds)
    {
        var (_, row) = Find(context, planet.RecordID, endsFlight: true);
        var saved = context.Account.SavedRelief;
        saved[planet.RecordID] = saved.GetValueOrDefault(planet.RecordID) + TimeSpan.FromSeconds(seconds);
        UseSaved(context, planet, row);
        return new P_RewardedData { Type = RewardType.PlanetSupportTime, Stack = seconds };
    }

    /// <summary>
    /// Lets the next gifts come earlier by the time that missions have saved. With a full store, the rest waits until the player
    /// has taken the gifts, or until they come by mail because the season is over.
    /// </summary>
    static void UseSaved(RequestContext context, P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row)
    {
        if (!context.Account.SavedRelief.Remove(planet.RecordID, out var saved))
            return;
        Shift(-saved);
        var until = IsOver(context) ? EndOf(context, context.Data.PlanetSupportData.SeasonNO) : context.Now;
        planet.Mine(until, row.MaxStack);
        var rest = until - planet.MiningBeginDate;
        if (planet.MiningStack < row.MaxStack || rest <= TimeSpan.Zero)
            return;
        rest = rest < saved ? rest : saved;
        context.Account.SavedRelief[planet.RecordID] = rest;
        Shift(rest);

        void Shift(TimeSpan time)
        {
            planet.MiningBeginDate += time;
            planet.MiningEndDate += time;
        }
    }

    // The least time between two gifts.
    const int LeastSeconds = 60;

    /// <summary>The time between two gifts. On some planets ships shorten it, on others they enlarge the gifts.</summary>
    static TimeSpan PeriodOf(P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row) =>
        TimeSpan.FromSeconds(
            Math.Max(
                LeastSeconds,
                row.HastensGifts
                    ? row.RewardGetTime * 100.0 / Math.Max(10, row.Percent(planet.Point))
                    : row.RewardGetTime
            )
        );

    /// <summary>
    /// Updates the points of the ships on a planet, which grow with their levels. The progress of the next gift is kept.
    /// </summary>
    static void UpdatePoints(RequestContext context, P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row)
    {
        int points = Tables.dataPlanetSupportShippoint.PointsOf(planet.ShipGroupIDList, context.Data);
        if (points == planet.Point)
            return;
        planet.Point = points;
        planet.PointChangeList.Add(new P_PlanetSupportData.PointChangeData { Date = context.Now, Point = points });
        double left = (planet.MiningEndDate - context.Now) / (planet.MiningEndDate - planet.MiningBeginDate);
        var period = PeriodOf(planet, row);
        planet.MiningEndDate = context.Now + left * period;
        planet.MiningBeginDate = planet.MiningEndDate - period;
    }

    /// <summary>Replaces the ships on a planet. Each can only be on one.</summary>
    static void Crew(
        RequestContext context,
        P_PlanetSupportData.PlanetData planet,
        PLANET_SUPPORT_DATA row,
        List<int>? ships
    )
    {
        var elsewhere = context
            .Data.PlanetSupportData.PlanetList.Values.Where(it => it != planet)
            .SelectMany(static it => it.ShipGroupIDList);
        Refusal.Unless(
            ships is { Count: > 0 and <= CDefine.PlanetSupportShipCount } && ships.Distinct().Count() == ships.Count,
            Result.SE_DataMismatchShip
        );
        Refusal.Unless(!ships.Intersect(elsewhere).Any(), Result.SE_AlreadyPlanetSupportUsingShip);
        foreach (int group in ships)
            Refusal.Unless(SideOf(context, group) == planet.Side, Result.SE_NotFoundShip);
        planet.ShipGroupIDList = ships;
        UpdatePoints(context, planet, row);
    }

    static SideType? SideOf(RequestContext context, int group) =>
        Tables
            .dataShip.dic.GetValueOrDefault(
                Utility.ToId(context.Data.ShipList.Values.FirstOrDefault(it => it.GroupID == group)?.RecordID)
            )
            ?.type_side;
}

sealed partial class Account
{
    /// <summary>By planet, the time that missions have saved while its store was full. It counts once the gifts are taken.</summary>
    public OrderedDictionary<string, TimeSpan> SavedRelief = [];
}
