/*
 * Answers the requests about the planets of the current month's season, and closes a season that
 * has passed. A planet's state lives in the player's PlanetSupportData, and most requests reach it
 * through CatchUp, which first brings its gifts up to the present and refuses while an old season
 * is still open. So the check request must come before anything else in a new month: it mails what
 * is left, keeps the old data as LastRelief and starts an empty season. Starting and changing
 * ships both end in Crew, whose points set the pace or size of the gifts.
 */
using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// Relief for the planets: ships stay there for a season, and earn gifts as time passes. Each month has its season.
/// </summary>
static partial class ReliefAnswers
{
    /// <summary>
    /// Stamps the data with the present season, so that IsOver stays false until the month changes.
    /// </summary>
    public static void Begin(RequestContext context) =>
        context.Data.PlanetSupportData.SeasonNO = Calendar(context).SeasonNO;

    /// <summary>Lets two thirds of the game's own pilots help a planet. Each keeps to one planet and one side.</summary>
    public static void Live(RequestContext context, Random dice)
    {
        int pilot = context.Account.PilotID;
        // Pilot 7, for example, takes part: with five open planets, 7 / 3 % 5 picks index 2, and
        // the odd number puts it on the dark side. Pilot 6 stays out.
        if (pilot % 3 == 0 || !Tables.ContentsOpen(UNLOCK_CONTENTS.PlanetSupport, context.Data))
            return;
        // An old season has to be closed first, since CatchUp and the start request would refuse.
        // Closing also empties the planet list, so the pilot joins again below.
        Answer(new C2S_PlanetSupportCheck(), context);
        var open = Tables.dataPlanetSupport.dic.Values.Where(it => it.IsUnlocked(context.Data)).ToList();
        string planet = open[pilot / 3 % open.Count].RecordID;
        if (!context.Data.PlanetSupportData.PlanetList.ContainsKey(planet))
        {
            var side = pilot % 2 == 0 ? SideType.LightSide : SideType.DarkSide;
            // Crew refuses the whole request for a single ship of the other side, so these are
            // left out beforehand.
            var ships = context
                .Data.ShipList.Values.Select(static it => it.GroupID)
                .Where(it => SideOf(context, it) == side);
            var request = new C2S_PlanetSupportStart
            {
                RecordID = planet,
                Side = side,
                ShipGroupIDList = [.. ships.Take(CDefine.PlanetSupportShipCount)],
            };
            // Crew would refuse an empty list, so a pilot without a ship of its side doesn't join.
            if (request.ShipGroupIDList.Count == 0)
                return;
            // The reply holds the same object as the planet list, so this sets the stored points.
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
        // Only a season number from the future is lowered. An earlier one stays, so that the check
        // can still close it and mail its rewards.
        mine.SeasonNO = Math.Min(mine.SeasonNO, season);
        // Global prefers LastRelief when its season number fits, so a closed season with the
        // present number would hide the planets in use.
        if (context.Account.LastRelief?.SeasonNO >= season)
            context.Account.LastRelief = null;
        foreach (var planet in mine.PlanetList.Values)
            if (Row(planet.RecordID) is { } row)
            {
                if (planet.MiningBeginDate > context.Now)
                    planet.MiningBeginDate = context.Now;
                // Deriving the end from the begin makes their distance one whole period again,
                // which UpdatePoints and LeftOn divide by.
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
        // Since closing sets the present season number, a repeated request ends here and mails
        // nothing twice.
        if (!IsOver(context))
            return reply;
        // Needs at least one point of the player's own and a side that was not behind; a draw
        // rewards both sides.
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
        // Waiting gifts are mailed whichever side won. The array makes LeftOn run once for each
        // planet, as it changes the stack and uses up the saved time.
        if (mine.PlanetList.Values.SelectMany(it => LeftOn(context, it)).ToArray() is { Length: > 0 } left)
            context.Mail(nameof(MAIL_TYPE.PlanetSupport_InitializeReward), left);
        // Other players' rankings still read the closed season from here. IsHeld and LeftOn need
        // the old data, so it is replaced only after them.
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
        // As a planet can't be started twice, its side is fixed until the season is closed.
        Refusal.Unless(!planets.ContainsKey(row.RecordID), Result.SE_AlreadyPlanetSupportStarted);
        Refusal.Unless(request.Side is SideType.LightSide or SideType.DarkSide, Result.SE_PacketError);
        // The end starts from the plain period and must lie after the begin, because UpdatePoints
        // divides by their distance. Crew then rescales it: on a planet that hastens gifts, 3600
        // seconds at 150 percent become 2400.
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
        // The time so far is counted at the old period before the new ships change it.
        var (planet, row) = CatchUp(context, request.RecordID);
        Crew(context, planet, row, request.ShipGroupIDList);
        return new S2C_PlanetSupportChangeShip { PlanetData = planet };
    }

    public static S2C_PlanetSupportRefresh Answer(C2S_PlanetSupportRefresh request, RequestContext context) =>
        new() { PlanetData = CatchUp(context, request.RecordID).Planet };

    public static S2C_PlanetSupportReward Answer(C2S_PlanetSupportReward request, RequestContext context)
    {
        var reply = new S2C_PlanetSupportReward();
        // A repeated id counts once. A second pass would be refused, or would take gifts that
        // UseSaved has just released.
        foreach (string id in request.RecordIDList.Distinct())
        {
            var (planet, row) = CatchUp(context, id);
            Refusal.Unless(planet.MiningStack > 0, Result.SE_AlreadyRewarded);
            // The list is built at once, while the stack still has its number; evaluated after the
            // reset, it would give nothing.
            reply.RewardedList[id] = [.. Mined(planet, row).SelectMany(context.Give)];
            planet.TotalStack += planet.MiningStack;
            planet.MiningStack = 0;
            // Has to follow the reset: with a full store, the saved time would be put back. The
            // planet in the reply may thus hold new gifts already.
            UseSaved(context, planet, row);
            reply.PlanetList.Add(planet);
        }
        context.Count(QUEST_DATA_LIST.CODE.PlanetSup_RewardCount, reply.PlanetList.Count);
        return reply;
    }

    /// <summary>
    /// The points for a pilot who joins a planet in mid-season, as if there since its begin and active on most days.
    /// </summary>
    static int DoneBefore(RequestContext context, Random dice)
    {
        // On the 21st, 20 days have passed, so the pilot gets 10 to 20 times the points of a level
        // 1 mission. On the first day it gets none.
        int days = Math.Max(0, (context.Now - context.Month).Days);
        return (Tables.dataPlanetSupportLevel.dic.GetValueOrDefault(1)?.ContributePoint ?? 0)
            * dice.Next(days / 2, days + 1);
    }

    static PLANET_SUPPORT_DATA? Row(string? id) => Tables.dataPlanetSupport.dic.GetValueOrDefault(Utility.ToId(id));

    /// <summary>Finds a planet that the player supports, and adds the gifts that have come meanwhile.</summary>
    /// <param name="endsFlight">Whether the end of a battle is reported, which is allowed after the season's end.</param>
    internal static (P_PlanetSupportData.PlanetData Planet, PLANET_SUPPORT_DATA Row) CatchUp(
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
        // Checked after the exception for battles, which returns without mining, as LeftOn later
        // counts the gifts only up to the season's end.
        CheckSeason(context);
        MineUntilNow(context, planet, row);
        return (planet, row);
    }

    /// <summary>Replaces the ships on a planet. Each can only be on one.</summary>
    static void Crew(
        RequestContext context,
        P_PlanetSupportData.PlanetData planet,
        PLANET_SUPPORT_DATA row,
        List<int>? ships
    )
    {
        // Leaves out this planet, so ships already on it may stay.
        var elsewhere = context
            .Data.PlanetSupportData.PlanetList.Values.Where(it => it != planet)
            .SelectMany(static it => it.ShipGroupIDList);
        Refusal.Unless(
            ships is { Count: > 0 and <= CDefine.PlanetSupportShipCount } && ships.Distinct().Count() == ships.Count,
            Result.SE_DataMismatchShip
        );
        Refusal.Unless(!ships.Intersect(elsewhere).Any(), Result.SE_AlreadyPlanetSupportUsingShip);
        // A ship that the player lacks has no side, so it is refused here too.
        foreach (int group in ships)
            Refusal.Unless(SideOf(context, group) == planet.Side, Result.SE_NotFoundShip);
        // Set only after all checks, so a refusal keeps the old crew, and before UpdatePoints,
        // which reads this list.
        planet.ShipGroupIDList = ships;
        UpdatePoints(context, planet, row);
    }

    /// <summary>
    /// Null if the player has no ship of the group or the table lacks it.
    /// </summary>
    static SideType? SideOf(RequestContext context, int group) =>
        Tables
            .dataShip.dic.GetValueOrDefault(
                Utility.ToId(context.Data.ShipList.Values.FirstOrDefault(it => it.GroupID == group)?.RecordID)
            )
            ?.type_side;
}
