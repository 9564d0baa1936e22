using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The league. Its seasons last two weeks, the last day of which is a pause. A run leads from stage to stage until one is lost;
/// the account stores enough of it to go on after a break. The runs of a day add up, each with other ships, and the best day
/// counts. Players with enough points at the end of a season begin the next one in a higher league.
/// </summary>
static partial class LeagueAnswers
{
    public static void NewDay(RequestContext context)
    {
        var all = context.Data.ChallengeData;
        foreach (var side in sides)
        {
            var season = all.GetSeasonData(side);
            // The run under way counts for the day in which it began.
            bool isUnderWay = all.IngData.Side == side && RunDay(context) == context.LastDay;
            int flown = season.DailyPlayCount + (isUnderWay ? 1 : 0);
            int free = Tables.dataChallengeLeaue.GetData(side, season.LeagueType)?.EnterCount ?? 0;
            // Runs that were bought and not flown are kept.
            season.BuyTicket = Math.Max(0, season.BuyTicket - Math.Max(0, flown - free));
            season.DailyPlayCount = 0;
            season.DailyCharge = 0;
        }
        // The state of a run under way stays until the run ends, as it adds to the score of the day in which it began.
        foreach (var side in sides)
            if (all.IngData.Side != side)
                Renew(all, side);
        context.Push(RenewalType.RenewalChallengeData, all);
    }

    public static S2C_ChallengeSystemData Answer(C2S_ChallengeSystemData request, RequestContext context)
    {
        var calendar = Calendar(context.Now);
        EnterSeason(context, calendar);
        return new S2C_ChallengeSystemData
        {
            ChallengeSystemData = calendar,
            ChallengeData = context.Data.ChallengeData,
        };
    }

    /// <summary>Begins a run. One that is still under way is given up.</summary>
    public static S2C_ChallengeStart Answer(C2S_ChallengeStart request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.Challenge);
        var season = Season(context, request.Side, request.SeasonNO);
        GiveUp(context);
        var league = League(request.Side, season.LeagueType);
        Refusal.Unless(request.SelLev is >= Difficulty.Normal and <= Difficulty.Extreme, Result.SE_PacketError);
        Refusal.Unless(season.DailyPlayCount < league.EnterCount + season.BuyTicket, Result.SE_MaxChallengePlay);
        context.CheckSquad(request.ShipList, new LeagueSortie(request.Side) { Account = context.Data });
        var all = context.Data.ChallengeData;
        var state = all.GetBattleData(request.Side);
        state.SelLev = request.SelLev;
        state.Progress = 0;
        context.Account.LeagueCombos.Clear();
        context.Account.LeagueSince = context.Now;
        context.StartClock();
        all.IngData = new P_ChallengeData.ChallengeTemp
        {
            Side = request.Side,
            Stage = StageAt(request.Side, 0),
            SelLev = request.SelLev,
            Step = 1,
            // An account that is read leaves out null, and all ships behind it would change their places.
            SquadList = [.. request.ShipList.Select(static it => it ?? "")],
        };
        context.Count(QUEST_DATA_LIST.CODE.ChallengePlayCount);
        return new S2C_ChallengeStart
        {
            Side = request.Side,
            LeagueType = season.LeagueType,
            StepLevel = all.IngData.Step,
            Stage = all.IngData.Stage,
        };
    }

    /// <summary>
    /// Takes the report of a cleared stage; the next one is a step harder. The report holds the score of the whole run so far.
    /// </summary>
    public static S2C_ChallengeUpdate Answer(C2S_ChallengeUpdate request, RequestContext context)
    {
        var run = AcceptReport(context, request.Side, request, isWon: true);
        context.StartClock();
        var state = context.Data.ChallengeData.GetBattleData(run.Side);
        state.Progress++;
        run.Stage = StageAt(run.Side, state.Progress);
        run.Step = Math.Min(run.Step + 1, LastStep);
        run.ShipList = request.ShipList;
        run.PlayTime = request.playTime;
        run.Score = request.Score;
        run.Vimra = request.Vimra;
        run.ChallengeTime = request.ChallengeTime;
        run.ChallengeShuttleGage = request.ChallengeShuttleGage;
        context.Account.LeagueCombos.Add([Utility.ToId(request.RecordID), request.ComboStep]);
        return new S2C_ChallengeUpdate { StepLevel = run.Step, NextStage = run.Stage };
    }

    public static S2C_ChallengeEnd Answer(C2S_ChallengeEnd request, RequestContext context)
    {
        var run = AcceptReport(context, request.Side, request, request.Clear);
        var all = context.Data.ChallengeData;
        var season = all.GetSeasonData(run.Side);
        var state = all.GetBattleData(run.Side);
        int cleared = state.Progress + (request.Clear ? 1 : 0);
        // One more than were cleared, so that even a run that ends in its first stage brings something.
        int paidStages = cleared + 1;
        // Read before the run is credited, which may raise it.
        int bestBefore = all.GetBestScore(run.Side);
        List<int[]> combos = [.. context.Account.LeagueCombos, [Utility.ToId(request.RecordID), request.ComboStep]];
        Credit(context, run, request.Score, combos, request.ShipList);
        // The clock of the flight has begun anew with each stage.
        context.FlownSince = context.Account.LeagueSince ?? context.FlownSince;
        var bonuses = new Bonuses(context, HotTimeEventType.ChallengeEvent, run.Side);
        var points = bonuses
            .Give(RewardType.ChallengePoint, PointsOf(paidStages, run.SelLev), HotTimeEventCodeType.CPUp)
            .Single();
        var reply = new S2C_ChallengeEnd
        {
            Side = run.Side,
            FinalScore = state.CurScore,
            IsBest = state.CurScore > bestBefore,
            DropItemRewardedList = [.. context.PickUp(request), .. Draw(context, context.Account.LeagueFinds)],
            ComboList = combos,
            Point = points,
            RewardedList = RewardStages(context, paidStages, run.SelLev),
            EventInfoList = bonuses.Applied,
        };
        (reply.GuildExp, reply.GuildContrib) = context.ServeGuild(experience: paidStages, contribution: paidStages);
        CloseRun(context);
        reply.LeagueType = season.LeagueType;
        reply.ChallengeData = all;
        return reply;
    }

    public static S2C_ChallengeStop Answer(C2S_ChallengeStop request, RequestContext context)
    {
        GiveUp(context);
        return new S2C_ChallengeStop { ChallData = context.Data.ChallengeData };
    }

    public static S2C_ChargeChallenge Answer(C2S_ChargeChallenge request, RequestContext context)
    {
        var season = Season(context, request.Side, number: null);
        int charge = League(request.Side, season.LeagueType).chargeId;
        var paid = context.BuyCharge(charge, ref season.DailyCharge);
        season.BuyTicket += RequestContext.AmountOf(charge, 1);
        return new S2C_ChargeChallenge { Pay = paid, ChallengeData = context.Data.ChallengeData };
    }

    /// <summary>
    /// Ranks the players of this machine: by their best scores, by those of the season, or only those of the player's league.
    /// </summary>
    public static S2C_ChallengeRanking Answer(C2S_ChallengeRanking request, RequestContext context)
    {
        Refusal.Unless(sides.Contains(request.Side), Result.SE_PacketError);
        var season = context.Data.ChallengeData.GetSeasonData(request.Side);
        var lines = request.Type switch
        {
            ChallengeRankingType.Best => context.Rank(it => it.ChallengeData.GetBestScore(request.Side)),
            ChallengeRankingType.SeasonGroup => Places(context, request.Side, season.SeasonNO, season.LeagueType),
            _ => Places(context, request.Side),
        };
        var reply = new S2C_ChallengeRanking
        {
            Type = request.Type,
            Side = request.Side,
            ID = request.ID,
            Total = lines.Count,
            RankingList = lines,
            MyRankingData = lines.Find(it => it.UserID == context.Data._id),
            GroupNO = season.GroupNO,
            RenewalMailList = season.New,
        };
        season.New &= request.Type != ChallengeRankingType.SeasonGroup;
        return reply;
    }

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];

    /// <summary>The player's record in the present season. Refuses while the league is closed.</summary>
    /// <param name="number">The season that the client believes to run; null if it doesn't tell.</param>
    static P_ChallengeData.SeasonRecordData Season(RequestContext context, SideType side, int? number)
    {
        Refusal.Unless(sides.Contains(side), Result.SE_PacketError);
        var calendar = Calendar(context.Now);
        var season = context.Data.ChallengeData.GetSeasonData(side);
        if (season.SeasonNO != calendar.SeasonNO || number is { } told && told != season.SeasonNO)
            throw new Refusal(Result.SE_MismatchChallengeSeason, ResponseException.ChallengeLobby);
        if (!calendar.IsOpen(context.Now))
            throw new Refusal(Result.SE_NotChallengeOpened, ResponseException.ChallengeLobby);
        return season;
    }

    static CHALLENGE_LEAGUE_DATA League(SideType side, int type) =>
        Tables.dataChallengeLeaue.GetData(side, type) ?? throw new Refusal(Result.SE_DataMismatchChallenge);
}

/// <summary>A player's result in a past season.</summary>
sealed class LeagueResult
{
    public SideType Side;
    public int Season;
    public int League;
    public int Score;
}

sealed partial class Account
{
    /// <summary>The time at which the last league run has begun.</summary>
    public DateTime? LeagueSince;

    /// <summary>The cleared stages of the league run under way: the id of each, and the combo step reached in it.</summary>
    public List<int[]> LeagueCombos = [];

    /// <summary>The groups of rewards of the landmarks that were searched in the league run under way.</summary>
    public List<int> LeagueFinds = [];

    /// <summary>
    /// The player's results in past seasons. With them the ranking of a season is still complete for players who come back later.
    /// </summary>
    public List<LeagueResult> LeagueResults = [];

    /// <summary>The day up to which one of the game's own pilots has flown.</summary>
    public DateTime LeagueDay;
}
