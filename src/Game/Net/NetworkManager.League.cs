namespace Vimra.Game;

/// <summary>A run in the league, between its start and its end: the server is told how it goes after each stage.</summary>
public sealed partial class NetworkManager
{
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
        SetStageEnd(packet);
        SetLeagueStage(packet);
        var report = Send<S2C_ChallengeUpdate>(
            packet,
            reply =>
            {
                Keep(packet, reply);
                RecieveSendChallgengUpdate(reply);
            }
        );
        // Where it can't go on, the run ends with what it has.
        report?.OnLost = static () => Partner<ILeagueRun>.Found?.GoOn(false);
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

    /// <summary>A run reports each of its stages alone.</summary>
    internal static void SetLeagueStage(P_ChallEnd packet)
    {
        packet.RecordID = $"{PLAY_DATA.ins.m_ChallengeStage}";
        packet.Score -= (int)Math.Round(Partner<ILeagueRun>.Found?.StartScore ?? 0);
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
        var stage = data.dataChallengeBattleListData.m_Dic.GetValueOrDefault(reply.NextStage);
        data.Flight = data.Flight with
        {
            Stage = stage ?? data.Flight.Stage,
            RunStage = reply.NextStage,
            RunStep = reply.StepLevel,
        };
        // Without a next stage the run is over; else its player would look at a closed frame for ever.
        Partner<ILeagueRun>.Found?.GoOn(stage is not null);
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
