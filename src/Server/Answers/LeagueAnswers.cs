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
        int points = PointsOf(paidStages, run.SelLev);
        int raised = bonuses.Raise(points, HotTimeEventCodeType.CPUp);
        var given = context.GiveCurrency(RewardType.ChallengePoint, raised);
        if (raised > points)
            given.Orig = new P_RewardData { Type = RewardType.ChallengePoint, Stack = points };
        var reply = new S2C_ChallengeEnd
        {
            Side = run.Side,
            FinalScore = state.CurScore,
            IsBest = state.CurScore > bestBefore,
            DropItemRewardedList = [.. context.PickUp(request), .. Draw(context, context.Account.LeagueFinds)],
            ComboList = combos,
            Point = given,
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
        season.BuyTicket += RequestContext.Charged(charge, 1);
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

    // The highest difficulty step of a run.
    const int LastStep = 30;

    // The challenge points for a stage, without a bonus.
    const int PointsPerStage = 10;

    // Groups of rewards. The level of the run, 1 to 3, is added to these ids.
    const int StageCredits = 2400;
    const int StageFinds = 2410;

    // The first combo step with a bonus.
    const int FirstBonusStep = 4;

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

    /// <summary>
    /// Checks the report of a stage, lowers its figures to what is possible there, and counts the flight. The run may be finished
    /// after the end of the season.
    /// </summary>
    /// <returns>The run under way.</returns>
    static P_ChallengeData.ChallengeTemp AcceptReport(
        RequestContext context,
        SideType side,
        P_StageEnd report,
        bool isWon
    )
    {
        var run = context.Data.ChallengeData.IngData;
        Refusal.Unless(
            run.isContinue() && run.Side == side && $"{run.Stage}" == report.RecordID,
            Result.SE_NotPlayingStage
        );
        RequestContext.CheckReport(report);
        if (Tables.dataChallengeBattleListData.m_Dic.TryGetValue(run.Stage, out var stage))
        {
            BattleLimits.Of(stage).Apply(report, isWon, context.SecondsFlown, run.Score);
            context.Account.LeagueFinds.AddRange(RequestContext.Searched(stage, report));
        }
        context.NoteFlight(report, run.SquadList, isWon);
        return run;
    }

    /// <summary>The id of a run's stage. After the last one of the table the stages begin again.</summary>
    /// <param name="place">The number of stages before it.</param>
    static int StageAt(SideType side, int place)
    {
        var stages = Tables.dataChallengeBattleListData.m_Dic.Values.Where(it => it.Side == side).ToArray();
        Refusal.Unless(stages.Length > 0, Result.SE_DataMismatchChallenge);
        return stages[place % stages.Length].Id;
    }

    /// <summary>The ships of a run as records show them.</summary>
    static List<P_ShipChall> Flown(RequestContext context, OrderedDictionary<string, C2S_ShipData> ships, int round) =>
        [
            .. ships
                .Where(it => context.Data.ShipList.ContainsKey(it.Key))
                .Select(it => new P_ShipChall
                {
                    RecordID = it.Key,
                    Level = context.Data.ShipList[it.Key].Level,
                    Decal = context.Data.ShipList[it.Key].Decal,
                    Leader = it.Value.leader,
                    Group = it.Value.group,
                    Round = round,
                }),
        ];

    /// <summary>The share by which a stage's combo raises the score of the whole run.</summary>
    static float ComboBonus(int step) =>
        step < FirstBonusStep ? 0 : Tables.dataSystem.GetInt($"ComboScoreBonusPerGrade{step}", 0) / 100f;

    /// <summary>Stores the day's score in a record that is lower.</summary>
    static void Improve(P_ChallengeData.RecordData record, P_ChallengeData.ChallengeBattleData day)
    {
        if (day.CurScore > P_BoardData.ToScore(record.Score))
        {
            record.Score = BoardAnswers.Packed(day.CurScore);
            record.ShipList = [.. day.ShipData];
        }
    }

    /// <summary>Adds the score of a finished run to that of its day.</summary>
    /// <param name="score">The score of all its stages.</param>
    static void Credit(
        RequestContext context,
        P_ChallengeData.ChallengeTemp run,
        int score,
        List<int[]> combos,
        OrderedDictionary<string, C2S_ShipData> ships
    )
    {
        var all = context.Data.ChallengeData;
        var season = all.GetSeasonData(run.Side);
        var day = all.GetBattleData(run.Side);
        double sum = day.CurScore + Math.Max(0, score) * (1 + combos.Sum(static it => ComboBonus(it[1])));
        day.CurScore = (int)Math.Min(sum, BoardAnswers.MostPoints);
        // The season's count of runs may be that of a later day.
        day.ShipData.AddRange(
            Flown(context, ships, round: 1 + day.ShipData.Select(static it => it.Round).DefaultIfEmpty().Max())
        );
        Improve(season, day);
        Improve(all.GetBestData(run.Side), day);
    }

    /// <summary>Gives rewards for stages, by the level of the run.</summary>
    static List<P_RewardedData> RewardStages(RequestContext context, int stages, int level) =>
        Draw(
            context,
            Enumerable.Repeat<int[]>([StageCredits + level, StageFinds + level], stages).SelectMany(static it => it)
        );

    /// <summary>Draws a reward from each group. The same things are given as one.</summary>
    static List<P_RewardedData> Draw(RequestContext context, IEnumerable<int> groups) =>
        [
            .. groups
                .Select(context.Roll)
                .OfType<P_RewardData>()
                .GroupBy(static it => (it.Type, it.RecordID))
                .SelectMany(it =>
                    context.Give(it.Key.Type, Utility.ToId(it.Key.RecordID), it.Sum(static one => one.Stack))
                ),
        ];

    /// <summary>The challenge points for stages. Harder runs bring more, as they do in score.</summary>
    static int PointsOf(int stages, int level) =>
        PointsPerStage * stages * (100 + Tables.dataSystem.GetChallengeBonus(level - 1)) / 100;

    /// <summary>Begins a new day's score of a side, with all ships ready.</summary>
    static void Renew(P_ChallengeData all, SideType side)
    {
        if (side == SideType.LightSide)
            all.LightBattle = new();
        else
            all.DarkBattle = new();
    }

    /// <summary>The day in which the last run began.</summary>
    static DateTime RunDay(RequestContext context) => RequestContext.DayOf(context.Account.LeagueSince ?? context.Now);

    /// <summary>Ends a run that was given up or left. It brings no score and no points.</summary>
    static void GiveUp(RequestContext context)
    {
        if (context.Data.ChallengeData.IngData.isContinue())
            CloseRun(context);
    }

    /// <summary>
    /// Counts the run, and sends its ships to be repaired until the next day. If it began on an earlier day, it takes neither a run
    /// nor ships of the present one.
    /// </summary>
    static void CloseRun(RequestContext context)
    {
        var all = context.Data.ChallengeData;
        var run = all.IngData;
        var season = all.GetSeasonData(run.Side);
        var state = all.GetBattleData(run.Side);
        season.LeagueAttend++;
        if (RunDay(context) < context.Today)
            Renew(all, run.Side);
        else
        {
            season.DailyPlayCount++;
            state.SelLev = 0;
            state.RepairShip.UnionWith(context.GroupsOf(run.SquadList));
        }
        all.IngData = new P_ChallengeData.ChallengeTemp();
        context.Account.LeagueCombos.Clear();
        context.Account.LeagueFinds.Clear();
    }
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
