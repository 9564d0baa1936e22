using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The league: seasons of two weeks, the last day of which is a pause. A run leads from stage to stage until one is lost; what the
/// account keeps of it is enough to go on after a break.
/// </summary>
static class LeagueAnswers
{
    public static void NewDay(Visit visit)
    {
        foreach (var season in Seasons(visit))
            (season.DailyPlayCount, season.DailyCharge) = (0, 0);
    }

    public static S2C_ChallengeSystemData Answer(C2S_ChallengeSystemData request, Visit visit)
    {
        var calendar = Calendar(visit);
        foreach (var side in sides)
            if (visit.Data.ChallengeData.GetSeasonData(side).SeasonNO != calendar.SeasonNO)
                BeginSeason(visit, side, calendar.SeasonNO);
        return new S2C_ChallengeSystemData { ChallengeSystemData = calendar, ChallengeData = visit.Data.ChallengeData };
    }

    public static S2C_ChallengeStart Answer(C2S_ChallengeStart request, Visit visit)
    {
        var season = Season(visit, request.Side, request.SeasonNO);
        var league = League(request.Side, season.LeagueType);
        Refusal.Unless(request.SelLev is >= 1 and <= 3, Result.SE_PacketError);
        Refusal.Unless(season.DailyPlayCount < league.EnterCount || season.BuyTicket > 0, Result.SE_MaxChallengePlay);
        visit.CheckSquad(request.ShipList, request.Side, []);
        visit.RememberSquad(PLAY_DATA.PLAYMODE.CHALLENGE, request.ShipList);
        var all = visit.Data.ChallengeData;
        var state = all.GetBattleData(request.Side);
        (state.SelLev, state.Progress, state.CurScore) = (request.SelLev, 0, 0);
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

    /// <summary>A stage is done: the next one is a step harder.</summary>
    public static S2C_ChallengeUpdate Answer(C2S_ChallengeUpdate request, Visit visit)
    {
        var run = Run(visit, request.Side, request);
        var state = visit.Data.ChallengeData.GetBattleData(run.Side);
        state.Progress++;
        state.CurScore += Math.Max(0, request.Score);
        (run.Stage, run.Step) = (StageAt(run.Side, state.Progress), Math.Min(run.Step + 1, LastStep));
        (run.ShipList, run.PlayTime, run.Score) = (request.ShipList, request.playTime, state.CurScore);
        (run.Vimra, run.ChallengeTime) = (request.Vimra, request.ChallengeTime);
        run.ChallengeShuttleGage = request.ChallengeShuttleGage;
        visit.Account.LeagueCombos.Add([Utility.ToId(request.RecordID), request.ComboStep]);
        return new S2C_ChallengeUpdate { StepLevel = run.Step, NextStage = run.Stage };
    }

    public static S2C_ChallengeEnd Answer(C2S_ChallengeEnd request, Visit visit)
    {
        var run = Run(visit, request.Side, request);
        var all = visit.Data.ChallengeData;
        var (season, state) = (all.GetSeasonData(run.Side), all.GetBattleData(run.Side));
        int score = state.CurScore + Math.Max(0, request.Score);
        int stages = state.Progress + (request.Clear ? 1 : 0);
        var reply = new S2C_ChallengeEnd
        {
            Side = run.Side,
            FinalScore = score,
            IsBest = score > all.GetBestScore(run.Side),
            DropItemRewardedList = visit.PickUp(request),
            ComboList = [.. visit.Account.LeagueCombos, [Utility.ToId(request.RecordID), request.ComboStep]],
            Point = visit.GiveCurrency(RewardType.ChallengePoint, PointsPerStage * (stages + 1)),
        };
        var ships = Flown(visit, request, state.Progress);
        Improve(season, score, ships);
        Improve(all.GetBestData(run.Side), score, ships);
        Rise(visit, run.Side, season, score);
        CountRun(season, League(run.Side, season.LeagueType));
        CloseRun(visit);
        (reply.LeagueType, reply.ChallengeData) = (season.LeagueType, all);
        return reply;
    }

    /// <summary>A run that is given up counts as played.</summary>
    public static S2C_ChallengeStop Answer(C2S_ChallengeStop request, Visit visit)
    {
        var all = visit.Data.ChallengeData;
        if (all.IngData.Stage > 0)
        {
            var season = all.GetSeasonData(all.IngData.Side);
            CountRun(season, League(all.IngData.Side, season.LeagueType));
            CloseRun(visit);
        }
        return new S2C_ChallengeStop { ChallData = all };
    }

    public static S2C_ChargeChallenge Answer(C2S_ChargeChallenge request, Visit visit)
    {
        var season = Season(visit, request.Side, null);
        var charge = Tables.dataCharge.m_Indexdic.GetValueOrDefault(League(request.Side, season.LeagueType).chargeId);
        var paid = visit.BuyCharge(charge, ref season.DailyCharge);
        season.BuyTicket += charge!.ChargeReward;
        return new S2C_ChargeChallenge { Pay = paid, ChallengeData = visit.Data.ChallengeData };
    }

    /// <summary>The players of this machine, by their best scores or those of the season.</summary>
    public static S2C_ChallengeRanking Answer(C2S_ChallengeRanking request, Visit visit)
    {
        Refusal.Unless(sides.Contains(request.Side), Result.SE_PacketError);
        int now = Calendar(visit).SeasonNO;
        var lines = visit.Rank(it =>
            request.Type == ChallengeRankingType.Best
                ? it.ChallengeData.GetBestScore(request.Side)
                : it.ChallengeData.GetSeasonScore(request.Side, now)
        );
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

    // Enemies grow up to this step.
    const int LastStep = 30;
    const int PointsPerStage = 10;

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];
    static readonly DateTime firstSeason = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan length = TimeSpan.FromDays(14);
    static readonly TimeSpan pause = TimeSpan.FromDays(1);

    static PLAY_DATA Tables => PLAY_DATA.ins;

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

    static IEnumerable<P_ChallengeData.SeasonRecordData> Seasons(Visit visit) =>
        sides.Select(visit.Data.ChallengeData.GetSeasonData);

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
        (season.Score, season.ShipList) = (0, []);
        (season.DailyPlayCount, season.DailyCharge) = (0, 0);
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
    static P_ChallengeData.ChallengeTemp Run(Visit visit, SideType side, P_StageEnd report)
    {
        var run = visit.Data.ChallengeData.IngData;
        Refusal.Unless(
            run.Stage > 0 && run.Side == side && $"{run.Stage}" == report.RecordID,
            Result.SE_NotPlayingStage
        );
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
                    Round = round + 1,
                }),
        ];

    static void Improve(P_ChallengeData.RecordData record, int score, List<P_ShipChall> ships)
    {
        if (score > P_BoardData.ToScore(record.Score))
            (record.Score, record.ShipList) = (BoardAnswers.Packed(score), ships);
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

    static void CountRun(P_ChallengeData.SeasonRecordData season, CHALLENGE_LEAGUE_DATA league)
    {
        if (season.DailyPlayCount >= league.EnterCount && season.BuyTicket > 0)
            season.BuyTicket--;
        season.DailyPlayCount++;
        season.LeagueAttend++;
    }

    static void CloseRun(Visit visit)
    {
        var all = visit.Data.ChallengeData;
        var state = all.GetBattleData(all.IngData.Side);
        (state.SelLev, state.Progress, state.CurScore) = (0, 0, 0);
        all.IngData = new P_ChallengeData.ChallengeTemp();
        visit.Account.LeagueCombos.Clear();
    }
}

sealed partial class Account
{
    /// <summary>Of the league run under way: the stages done, and the combo steps reached in them.</summary>
    public List<int[]> LeagueCombos = [];
}
