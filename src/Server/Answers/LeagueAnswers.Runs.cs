using Vimra.Game;

namespace Vimra.Server;

// A run of the league: its stages, its score and its end.
static partial class LeagueAnswers
{
    // The highest difficulty step of a run.
    const int LastStep = 30;

    // The challenge points for a stage, without a bonus.
    const int PointsPerStage = 10;

    // Groups of rewards. The level of the run, 1 to 3, is added to these ids.
    const int StageCredits = 2400;
    const int StageFinds = 2410;

    // The first combo step with a bonus.
    const int FirstBonusStep = 4;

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

    /// <summary>Stores the day's score in a record that is lower.</summary>
    static void Improve(P_ChallengeData.RecordData record, P_ChallengeData.ChallengeBattleData day)
    {
        if (day.CurScore > P_BoardData.ToScore(record.Score))
        {
            record.Score = BoardAnswers.Packed(day.CurScore);
            record.ShipList = [.. day.ShipData];
        }
    }

    /// <summary>The challenge points for stages. Harder runs bring more, as they do in score.</summary>
    static int PointsOf(int stages, int level) =>
        PointsPerStage * stages * (100 + Tables.dataSystem.GetChallengeBonus(level - 1)) / 100;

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

    /// <summary>Begins a new day's score of a side, with all ships ready.</summary>
    static void Renew(P_ChallengeData all, SideType side)
    {
        if (side == SideType.LightSide)
            all.LightBattle = new();
        else
            all.DarkBattle = new();
    }
}
