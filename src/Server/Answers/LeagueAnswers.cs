using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The league: seasons of two weeks, the last day of which is a pause. A run leads from stage to stage until one is lost; what the
/// account keeps of it is enough to go on after a break. The runs of a day add up, each with other ships.
/// </summary>
static class LeagueAnswers
{
    public static void NewDay(Visit visit)
    {
        var all = visit.Data.ChallengeData;
        foreach (var season in sides.Select(all.GetSeasonData))
            (season.DailyPlayCount, season.DailyCharge) = (0, 0);
        (all.LightBattle, all.DarkBattle) = (NextDay(all.LightBattle), NextDay(all.DarkBattle));
        visit.Push(RenewalType.RenewalChallengeData, all);
    }

    public static S2C_ChallengeSystemData Answer(C2S_ChallengeSystemData request, Visit visit)
    {
        var calendar = Calendar(visit);
        foreach (var side in sides)
            if (visit.Data.ChallengeData.GetSeasonData(side).SeasonNO != calendar.SeasonNO)
                BeginSeason(visit, side, calendar.SeasonNO);
        return new S2C_ChallengeSystemData { ChallengeSystemData = calendar, ChallengeData = visit.Data.ChallengeData };
    }

    /// <summary>Whoever begins anew gives up the run under way.</summary>
    public static S2C_ChallengeStart Answer(C2S_ChallengeStart request, Visit visit)
    {
        visit.CheckOpen(UNLOCK_CONTENTS.Challenge);
        var season = Season(visit, request.Side, request.SeasonNO);
        GiveUp(visit);
        var league = League(request.Side, season.LeagueType);
        Refusal.Unless(request.SelLev is >= 1 and <= 3, Result.SE_PacketError);
        Refusal.Unless(season.DailyPlayCount < league.EnterCount || season.BuyTicket > 0, Result.SE_MaxChallengePlay);
        visit.CheckSquad(request.ShipList, new LeagueSortie(request.Side) { Account = visit.Data });
        var all = visit.Data.ChallengeData;
        var state = all.GetBattleData(request.Side);
        (state.SelLev, state.Progress) = (request.SelLev, 0);
        visit.Account.LeagueCombos.Clear();
        visit.StartClock();
        all.IngData = new P_ChallengeData.ChallengeTemp
        {
            Side = request.Side,
            Stage = StageAt(request.Side, 0),
            SelLev = request.SelLev,
            Step = 1,
            SquadList = request.ShipList,
        };
        visit.Count(QUEST_DATA_LIST.CODE.ChallengePlayCount);
        return new S2C_ChallengeStart
        {
            Side = request.Side,
            LeagueType = season.LeagueType,
            StepLevel = all.IngData.Step,
            Stage = all.IngData.Stage,
        };
    }

    /// <summary>A stage is done: the next one is a step harder. Reports tell the score of the whole run so far.</summary>
    public static S2C_ChallengeUpdate Answer(C2S_ChallengeUpdate request, Visit visit)
    {
        var run = Run(visit, request.Side, request, isWon: true);
        visit.StartClock();
        var state = visit.Data.ChallengeData.GetBattleData(run.Side);
        state.Progress++;
        (run.Stage, run.Step) = (StageAt(run.Side, state.Progress), Math.Min(run.Step + 1, LastStep));
        (run.ShipList, run.PlayTime, run.Score) = (request.ShipList, request.playTime, request.Score);
        (run.Vimra, run.ChallengeTime) = (request.Vimra, request.ChallengeTime);
        run.ChallengeShuttleGage = request.ChallengeShuttleGage;
        visit.Account.LeagueCombos.Add([Utility.ToId(request.RecordID), request.ComboStep]);
        return new S2C_ChallengeUpdate { StepLevel = run.Step, NextStage = run.Stage };
    }

    public static S2C_ChallengeEnd Answer(C2S_ChallengeEnd request, Visit visit)
    {
        var run = Run(visit, request.Side, request, request.Clear);
        var all = visit.Data.ChallengeData;
        var (season, state) = (all.GetSeasonData(run.Side), all.GetBattleData(run.Side));
        int stages = state.Progress + (request.Clear ? 1 : 0);
        List<int[]> combos = [.. visit.Account.LeagueCombos, [Utility.ToId(request.RecordID), request.ComboStep]];
        double score = state.CurScore + Math.Max(0, request.Score) * (1 + combos.Sum(static it => ComboBonus(it[1])));
        state.CurScore = (int)Math.Min(score, BoardAnswers.MostPoints);
        state.ShipData.AddRange(Flown(visit, request, season.DailyPlayCount + 1));
        var bonuses = new Bonuses(visit, HotTimeEventType.ChallengeEvent, run.Side);
        int points = bonuses.Raise(PointsPerStage * (stages + 1), HotTimeEventCodeType.CPUp);
        var reply = new S2C_ChallengeEnd
        {
            Side = run.Side,
            FinalScore = state.CurScore,
            IsBest = state.CurScore > all.GetBestScore(run.Side),
            DropItemRewardedList = visit.PickUp(request),
            ComboList = combos,
            Point = visit.GiveCurrency(RewardType.ChallengePoint, points),
            EventInfoList = bonuses.Applied,
        };
        Improve(season, state);
        Improve(all.GetBestData(run.Side), state);
        Rise(visit, run.Side, season, state.CurScore);
        CloseRun(visit);
        (reply.LeagueType, reply.ChallengeData) = (season.LeagueType, all);
        return reply;
    }

    public static S2C_ChallengeStop Answer(C2S_ChallengeStop request, Visit visit)
    {
        GiveUp(visit);
        return new S2C_ChallengeStop { ChallData = visit.Data.ChallengeData };
    }

    public static S2C_ChargeChallenge Answer(C2S_ChargeChallenge request, Visit visit)
    {
        var season = Season(visit, request.Side, null);
        int charge = League(request.Side, season.LeagueType).chargeId;
        var paid = visit.BuyCharge(charge, ref season.DailyCharge);
        season.BuyTicket += Visit.Charged(charge, 1);
        return new S2C_ChargeChallenge { Pay = paid, ChallengeData = visit.Data.ChallengeData };
    }

    /// <summary>The players of this machine, by their best scores or those of the season.</summary>
    public static S2C_ChallengeRanking Answer(C2S_ChallengeRanking request, Visit visit)
    {
        Refusal.Unless(sides.Contains(request.Side), Result.SE_PacketError);
        var lines =
            request.Type == ChallengeRankingType.Best
                ? visit.Rank(it => it.ChallengeData.GetBestScore(request.Side))
                : Places(visit, request.Side);
        var season = visit.Data.ChallengeData.GetSeasonData(request.Side);
        season.New = false;
        return new S2C_ChallengeRanking
        {
            Type = request.Type,
            Side = request.Side,
            ID = request.ID,
            Total = lines.Count,
            RankingList = lines,
            MyRankingData = lines.Find(it => it.UserID == visit.Data._id),
            GroupNO = season.GroupNO,
        };
    }

    /// <summary>Everybody's place in the season.</summary>
    internal static List<P_RankingData> Places(Visit visit, SideType side)
    {
        int now = Calendar(visit).SeasonNO;
        return visit.Rank(it => it.ChallengeData.GetSeasonScore(side, now));
    }

    // Enemies grow up to this step.
    const int LastStep = 30;
    const int PointsPerStage = 10;

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];
    static readonly DateTime firstSeason = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan length = TimeSpan.FromDays(14);
    static readonly TimeSpan pause = TimeSpan.FromDays(1);

    static P_ChallengeSystemData Calendar(Visit visit)
    {
        int number = Math.Max(0, (int)((visit.Now - firstSeason) / length));
        var begin = firstSeason + number * length;
        return new P_ChallengeSystemData
        {
            SeasonNO = number + 1,
            SeasonBeginDate = begin,
            SeasonEndDate = begin + length - pause,
            WaitEndDate = begin + length,
            NextSeasonBeginDate = begin + length,
        };
    }

    /// <summary>Mails what the last season has earned, and begins the new one in the same league.</summary>
    static void BeginSeason(Visit visit, SideType side, int number)
    {
        var season = visit.Data.ChallengeData.GetSeasonData(side);
        if (P_BoardData.ToScore(season.Score) > 0)
        {
            var lines = visit.Rank(it => it.ChallengeData.GetSeasonScore(side, season.SeasonNO));
            int place = lines.Find(it => it.UserID == visit.Data._id)?.Ranking ?? int.MaxValue;
            var row = Tables
                .dataChallengeGroupReward.groupData[side]
                .GetValueOrDefault(season.LeagueType)
                ?.Find(it => it.RankMin <= place && place <= it.RankMax);
            if (row is not null)
                visit.Mail("Challenge_LeagueGroup", RewardsOf(row)).Extra = Json.Write(
                    new P_MailData.P_MailExtraChallengeGroup
                    {
                        Side = side,
                        LeagueType = season.LeagueType,
                        GroupNO = season.GroupNO,
                        Ranking = place,
                    }
                );
        }
        (season.SeasonNO, season.GroupNO, season.New) = (number, 1, true);
        season.Reset();
    }

    static P_RewardData[] RewardsOf(CHALLENGE_REWARD_DATA_BASE row) =>
        [
            .. new[] { (row.RewardType1, row.RecordId1, row.Stack1), (row.RewardType2, row.RecordId2, row.Stack2) }
                .Where(static it => it.Item1 != RewardType.None)
                .Select(static it => new P_RewardData
                {
                    Type = it.Item1,
                    RecordID = $"{it.Item2}",
                    Stack = it.Item3,
                }),
        ];

    /// <summary>The season's record of a side, while the league is open.</summary>
    static P_ChallengeData.SeasonRecordData Season(Visit visit, SideType side, int? number)
    {
        Refusal.Unless(sides.Contains(side), Result.SE_PacketError);
        var (calendar, season) = (Calendar(visit), visit.Data.ChallengeData.GetSeasonData(side));
        if (season.SeasonNO != calendar.SeasonNO || number is { } told && told != season.SeasonNO)
            throw new Refusal(Result.SE_MismatchChallengeSeason, ResponseException.ChallengeLobby);
        if (visit.Now >= calendar.SeasonEndDate)
            throw new Refusal(Result.SE_NotChallengeOpened, ResponseException.ChallengeLobby);
        return season;
    }

    static CHALLENGE_LEAGUE_DATA League(SideType side, int type) =>
        Tables.dataChallengeLeaue.GetData(side, type) ?? throw new Refusal(Result.SE_DataMismatchChallenge);

    /// <summary>The run under way. A season that ends meanwhile lets it finish.</summary>
    static P_ChallengeData.ChallengeTemp Run(Visit visit, SideType side, P_StageEnd report, bool isWon)
    {
        var run = visit.Data.ChallengeData.IngData;
        Refusal.Unless(
            run.isContinue() && run.Side == side && $"{run.Stage}" == report.RecordID,
            Result.SE_NotPlayingStage
        );
        Visit.CheckReport(report);
        if (Tables.dataChallengeBattleListData.m_Dic.TryGetValue(run.Stage, out var stage))
            BattleLimits.Of(stage).Hold(report, isWon, visit.SecondsFlown, run.Score);
        return run;
    }

    static int StageAt(SideType side, int place)
    {
        var stages = Tables.dataChallengeBattleListData.m_Dic.Values.Where(it => it.Side == side).ToArray();
        Refusal.Unless(stages.Length > 0, Result.SE_DataMismatchChallenge);
        return stages[place % stages.Length].Id;
    }

    static List<P_ShipChall> Flown(Visit visit, P_StageEnd report, int round) =>
        [
            .. report
                .ShipList.Where(it => visit.Data.ShipList.ContainsKey(it.Key))
                .Select(it => new P_ShipChall
                {
                    RecordID = it.Key,
                    Level = visit.Data.ShipList[it.Key].Level,
                    Decal = visit.Data.ShipList[it.Key].Decal,
                    Leader = it.Value.leader,
                    Group = it.Value.group,
                    Round = round,
                }),
        ];

    /// <summary>The best combos of a stage raise the whole run.</summary>
    static float ComboBonus(int step) => step < 4 ? 0 : Value($"ComboScoreBonusPerGrade{step}", 0) / 100f;

    /// <summary>Notes the day's score where it is the best.</summary>
    static void Improve(P_ChallengeData.RecordData record, P_ChallengeData.ChallengeBattleData day)
    {
        if (day.CurScore > P_BoardData.ToScore(record.Score))
            (record.Score, record.ShipList) = (BoardAnswers.Packed(day.CurScore), [.. day.ShipData]);
    }

    /// <summary>Enough points lead to the next league, whose gift comes by mail.</summary>
    static void Rise(Visit visit, SideType side, P_ChallengeData.SeasonRecordData season, int score)
    {
        while (Tables.dataChallengeLeaue.IsCheckLeagueUp(side, season.LeagueType + 1, score))
        {
            season.LeagueType++;
            visit.Mail("Challenge_LeagueUp", RewardsOf(League(side, season.LeagueType))).Extra = Json.Write(
                new P_MailData.P_MailExtraChallengeLeagueUP { Side = side, LeagueType = season.LeagueType }
            );
        }
        var best = visit.Data.ChallengeData.GetBestData(side);
        best.LeagueType = Math.Max(best.LeagueType, season.LeagueType);
    }

    /// <summary>Scores and repairs end with a day. A run under way goes on where it is.</summary>
    static P_ChallengeData.ChallengeBattleData NextDay(P_ChallengeData.ChallengeBattleData state) =>
        state.SelLev == 0 ? new() : new() { SelLev = state.SelLev, Progress = state.Progress };

    /// <summary>A run that is given up counts as played.</summary>
    static void GiveUp(Visit visit)
    {
        if (visit.Data.ChallengeData.IngData.isContinue())
            CloseRun(visit);
    }

    /// <summary>Counts the run, and sends its ships to be repaired until the next day.</summary>
    static void CloseRun(Visit visit)
    {
        var all = visit.Data.ChallengeData;
        var run = all.IngData;
        var (season, state) = (all.GetSeasonData(run.Side), all.GetBattleData(run.Side));
        if (season.DailyPlayCount >= League(run.Side, season.LeagueType).EnterCount && season.BuyTicket > 0)
            season.BuyTicket--;
        season.DailyPlayCount++;
        season.LeagueAttend++;
        state.SelLev = 0;
        state.RepairShip.UnionWith(visit.GroupsOf(run.SquadList));
        all.IngData = new P_ChallengeData.ChallengeTemp();
        visit.Account.LeagueCombos.Clear();
    }
}

sealed partial class Account
{
    /// <summary>Of the league run under way: the stages done, and the combo steps reached in them.</summary>
    public List<int[]> LeagueCombos = [];
}
