namespace Vimra.Game;

/// <summary>A run in the league: the server opens it, and is told how it goes, after each stage and at its end.</summary>
public sealed partial class NetworkManager
{
    /// <summary>Begins a run on the level that was picked.</summary>
    public RequestInfo? SendChallengeStart(SideType side)
    {
        PLAY_DATA.ins.PLAY_SIDE = side;
        var season = userData.ChallengeData.GetSeasonData(side);
        return Send<S2C_ChallengeStart>(
            new C2S_ChallengeStart
            {
                Side = side,
                SeasonNO = season.SeasonNO,
                LeagueType = season.LeagueType,
                ShipList = SetStageStartShipList(),
                SelLev = PLAY_DATA.ins.m_ChallengeLod + 1,
            },
            RecieveChallengeStart
        );
    }

    /// <summary>A stage of the run is done; the reply names the next one.</summary>
    public void SendChallgengUpdate()
    {
        if (Partner<ILeagueRun>.Found is not { } run || SeasonOf(PLAY_DATA.ins) is not { } season)
            return;
        var packet = new C2S_ChallengeUpdate
        {
            SeasonNO = season.SeasonNO,
            Side = PLAY_DATA.ins.CHALLENGE_DATA_STAGE!.Side,
            Vimra = run.Vimra,
            ChallengeTime = run.ChallengeTime,
            ChallengeShuttleGage = run.ShuttleGage,
        };
        SetLeagueStage(packet, run);
        var report = Send<S2C_ChallengeUpdate>(
            packet,
            reply =>
            {
                Keep(packet, reply);
                RecieveSendChallgengUpdate(reply);
            }
        );
        report?.MustArrive = true;
        // Where it can't go on, the run ends with what it has.
        report?.OnLost = static () => Partner<ILeagueRun>.Found?.GoOn(false);
    }

    /// <summary>The run is over.</summary>
    /// <param name="isClear">Its last stage was cleared too.</param>
    public void SendChallengeEnd(bool isClear)
    {
        if (Partner<ILeagueRun>.Found is not { } run || SeasonOf(PLAY_DATA.ins) is not { } season)
            return;
        var packet = new C2S_ChallengeEnd
        {
            SeasonNO = season.SeasonNO,
            Side = PLAY_DATA.ins.CHALLENGE_DATA_STAGE!.Side,
            LeagueType = season.LeagueType,
            Clear = isClear,
        };
        SetLeagueStage(packet, run);
        SendReport(packet, static () => Partner<IBattleReport>.Found?.ShowLost());
    }

    /// <summary>Gives the run up, and leaves the battle if it is on.</summary>
    /// <param name="done">Runs when it has ended.</param>
    public void SendChallengeStop(Action? done = null) =>
        Send<S2C_ChallengeStop>(
            new C2S_ChallengeStop(),
            reply =>
            {
                userData.ChallengeData = reply.ChallData ?? userData.ChallengeData;
                Screens.Tell(ScreenCall.League);
                Partner<ILeagueRun>.Found?.Leave();
                done?.Invoke();
            }
        );

    /// <summary>Buys one more run for today.</summary>
    public void SendChargeChallenge(SideType side) =>
        Send<S2C_ChargeChallenge>(
            new C2S_ChargeChallenge { Side = side },
            reply =>
            {
                SetRewardData(reply.Pay, true);
                userData.ChallengeData = reply.ChallengeData ?? userData.ChallengeData;
                Screens.Tell(ScreenCall.League);
            }
        );

    /// <summary>Asks for the places of a league.</summary>
    /// <param name="id">Which board asks; -1 for the league's own page.</param>
    /// <param name="done">Runs with the places; those of the season's group after the mails, which tell what is new.</param>
    /// <param name="lost">Runs when nothing came of it.</param>
    public void SendChallengeRanking(
        ChallengeRankingType crType,
        SideType sideType,
        int id,
        Action<S2C_ChallengeRanking> done,
        Action? lost = null
    ) =>
        Send<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking
            {
                Type = crType,
                Side = sideType,
                ID = id,
            },
            reply =>
            {
                if (crType == ChallengeRankingType.SeasonGroup)
                    userData.ChallengeData.GetSeasonData(sideType).GroupNO = reply.GroupNO;
                if (reply.RenewalMailList)
                    // The places count, with news or without.
                    SendMailList(() => done(reply), () => done(reply));
                else
                    done(reply);
            }
        )?.OnLost = lost;

    static P_ChallengeData.SeasonRecordData? SeasonOf(PLAY_DATA data) =>
        data.CHALLENGE_DATA_STAGE is { } stage ? ins.userData.ChallengeData.GetSeasonData(stage.Side) : null;

    static void SetLeagueStage(P_ChallEnd packet, ILeagueRun run)
    {
        SetStageEnd(packet);
        packet.RecordID = $"{PLAY_DATA.ins.m_ChallengeStage}";
        packet.Score -= (int)Math.Round(run.StartScore);
    }

    void RecieveChallengeStart(S2C_ChallengeStart reply)
    {
        var data = PLAY_DATA.ins;
        data.STAGE_ID = -1;
        if (!data.dataChallengeBattleListData.m_Dic.TryGetValue(reply.Stage, out var stage))
        {
            NetworkConnector.ins.NetworkError(nameof(Result.SE_DataMismatchStage), ResponseException.None);
            return;
        }
        userData.ChallengeData.GetSeasonData(reply.Side).LeagueType = data.m_ChallengeLeagueType = reply.LeagueType;
        // Should the battle break off, this is where it goes on.
        userData.ChallengeData.IngData = new P_ChallengeData.ChallengeTemp
        {
            Side = reply.Side,
            Stage = reply.Stage,
            Step = reply.StepLevel,
            SelLev = data.m_ChallengeLod + 1,
            SquadList = SetStageStartShipList(),
        };
        EnterLeague(stage, reply.StepLevel);
    }

    static void EnterLeague(CHALLENGE_BATTLE_LIST_DATA stage, int step)
    {
        var data = PLAY_DATA.ins;
        (data.STAGE_ID, data.DATA_STAGE) = (-1, null);
        (data.m_ChallengeStage, data.m_ChallengeStepLevel) = (stage.Id, step);
        data.COMMON_STAGE_DATA = data.CHALLENGE_DATA_STAGE = stage;
        Enter(PLAY_DATA.PLAYMODE.CHALLENGE);
    }

    /// <summary>Notes how far the run has come.</summary>
    void Keep(C2S_ChallengeUpdate packet, S2C_ChallengeUpdate reply)
    {
        var run = userData.ChallengeData.IngData;
        (run.Stage, run.Step) = (reply.NextStage, reply.StepLevel);
        (run.ShipList, run.PlayTime, run.Score) = (packet.ShipList, packet.playTime, packet.Score);
        (run.Vimra, run.ChallengeTime) = (packet.Vimra, packet.ChallengeTime);
        run.ChallengeShuttleGage = packet.ChallengeShuttleGage;
    }

    void RecieveSendChallgengUpdate(S2C_ChallengeUpdate reply)
    {
        var data = PLAY_DATA.ins;
        (data.m_ChallengeStage, data.m_ChallengeStepLevel) = (reply.NextStage, reply.StepLevel);
        if (data.dataChallengeBattleListData.m_Dic.TryGetValue(reply.NextStage, out var stage))
            data.COMMON_STAGE_DATA = data.CHALLENGE_DATA_STAGE = stage;
        // Without a next stage the run is over; else its player would look at a closed frame for ever.
        Partner<ILeagueRun>.Found?.GoOn(stage is not null);
    }

    void RecieveChallengeEnd(S2C_ChallengeEnd reply)
    {
        if (reply.ChallengeData is { } leagues)
            userData.ChallengeData = leagues;
        SetRewardData(reply.Point, false);
        SetRewardData(reply.RewardedList);
        SetRewardData(reply.DropItemRewardedList);
        PLAY_DATA.ins.alram.SetAlarm();
        Partner<ILeagueRun>.Found?.RecieveChallengeEnd(reply);
        PLAY_DATA.ins.m_SkillSummonShipData = PLAY_DATA.ins.m_SkillFriendSummonData = null;
        ShowLate([.. reply.RewardedList, .. reply.DropItemRewardedList]);
    }
}

/// <summary>A run in the league, from the battle's side.</summary>
public interface ILeagueRun
{
    /// <summary>The special gauge, the run's clock and the shuttles' gauge.</summary>
    float Vimra { get; }

    float ChallengeTime { get; }

    float ShuttleGage { get; }

    /// <summary>What the league's record had when this stage began: a report counts what came since.</summary>
    double StartScore { get; }

    /// <param name="hasNext">Another stage follows; else the run ends.</param>
    void GoOn(bool hasNext);

    void RecieveChallengeEnd(S2C_ChallengeEnd data);

    void Leave();
}
