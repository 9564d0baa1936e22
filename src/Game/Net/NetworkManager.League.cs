namespace Vimra.Game;

// A run in the league, between its start and its end: the server is told how it goes after each stage.
public sealed partial class NetworkManager
{
    /// <summary>The calendar of the league.</summary>
    public P_ChallengeSystemData ChallengeSystemData = new();

    /// <summary>The numbers of the league's seasons at the login, light side first; -1 for none.</summary>
    public int[] ChallengeSeasonNo = new int[2];

    /// <summary>Reports a cleared stage of the run. The reply names the next one.</summary>
    public void SendChallgengUpdate()
    {
        if (Service<ILeagueRun>.Found is not { } run || SeasonOf(PLAY_DATA.ins) is not { } season)
            return;
        var packet = new C2S_ChallengeUpdate
        {
            SeasonNO = season.SeasonNO,
            Side = PLAY_DATA.ins.CHALLENGE_DATA_STAGE!.Side,
            Vimra = run.Vimra,
            ChallengeTime = run.ChallengeTime,
            ChallengeShuttleGage = run.ShuttleGage,
        };
        SetStageEnd(packet);
        SetLeagueStage(packet);
        // If the report fails, the run ends with what it has.
        SendReport(PlayMode.Now, packet, static () => Service<ILeagueRun>.Found?.GoOn(false));
    }

    internal RequestInfo? Deliver(C2S_ChallengeUpdate report) =>
        Deliver<S2C_ChallengeUpdate>(
            report,
            reply =>
            {
                KeepRun(report, reply);
                // A run that was left waits in the lobby.
                if (!isLateReport)
                    RecieveSendChallgengUpdate(reply);
            }
        );

    /// <summary>
    /// Gives the run up, and leaves the battle if it is on. If the server doesn't hear of it, the run waits in the lobby.
    /// </summary>
    /// <param name="done">Runs when it has ended.</param>
    public void SendChallengeStop(Action? done = null) =>
        Send<S2C_ChallengeStop>(
            new C2S_ChallengeStop(),
            reply =>
            {
                userData.ChallengeData = reply.ChallData ?? userData.ChallengeData;
                Screens.Publish(ScreenEvent.League);
                Service<ILeagueRun>.Found?.Leave();
                done?.Invoke();
            }
        )?.OnLost = static () => Service<ILeagueRun>.Found?.Leave();

    /// <summary>Buys one more run, which is kept until it is flown.</summary>
    public void SendChargeChallenge(SideType side) =>
        Send<S2C_ChargeChallenge>(
            new C2S_ChargeChallenge { Side = side },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                userData.ChallengeData = reply.ChallengeData ?? userData.ChallengeData;
                Screens.Publish(ScreenEvent.League);
            }
        );

    /// <summary>Asks for a ranking of the league.</summary>
    /// <param name="id">The ranking board that asks; -1 for the league's own page.</param>
    /// <param name="done">Gets the ranking. If the season has brought mails, they are loaded first.</param>
    /// <param name="lost">Runs if the request fails.</param>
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
                    // The ranking is needed, with the mails or without, and also if those of the other side are on their way.
                    SendMailList(() => done(reply), () => done(reply), valueLoading: false);
                else
                    done(reply);
            }
        )?.OnLost = lost;

    static P_ChallengeData.SeasonRecordData? SeasonOf(PLAY_DATA data) =>
        data.CHALLENGE_DATA_STAGE is { } stage ? ins.userData.ChallengeData.GetSeasonData(stage.Side) : null;

    /// <summary>Fills in the present stage, and the score of the run without that of earlier runs of the day.</summary>
    internal static void SetLeagueStage(P_ChallEnd packet)
    {
        packet.RecordID = $"{PLAY_DATA.ins.m_ChallengeStage}";
        packet.Score -= (int)Math.Round(Service<ILeagueRun>.Found?.StartScore ?? 0);
    }

    /// <summary>Notes how far the run has come.</summary>
    void KeepRun(C2S_ChallengeUpdate packet, S2C_ChallengeUpdate reply)
    {
        var run = userData.ChallengeData.IngData;
        run.Stage = reply.NextStage;
        run.Step = reply.StepLevel;
        run.ShipList = packet.ShipList;
        run.PlayTime = packet.playTime;
        run.Score = packet.Score;
        run.Vimra = packet.Vimra;
        run.ChallengeTime = packet.ChallengeTime;
        run.ChallengeShuttleGage = packet.ChallengeShuttleGage;
    }

    void RecieveSendChallgengUpdate(S2C_ChallengeUpdate reply)
    {
        var data = PLAY_DATA.ins;
        var stage = data.dataChallengeBattleListData.m_Dic.GetValueOrDefault(reply.NextStage);
        data.Flight = data.Flight with
        {
            Stage = stage ?? data.Flight.Stage,
            RunStage = reply.NextStage,
            RunStep = reply.StepLevel,
        };
        // The run ends if there is no next stage. Otherwise its player would look at a closed frame for ever.
        Service<ILeagueRun>.Found?.GoOn(stage is not null);
    }

    [Renewal(RenewalType.RenewalChallengeData)]
    void UpdateChallengeData(P_ChallengeData value)
    {
        userData.ChallengeData = value;
        Screens.Publish(ScreenEvent.League);
    }
}
