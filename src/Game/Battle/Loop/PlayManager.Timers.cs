using Vimra.Engine;

namespace Vimra.Game;

// The regular sign of life to the server, and the damage for players in a league who have run out of fuel.
public sealed partial class PlayManager
{
    /// <summary>Starts the signs of life. They end with the battle, or with <see cref="DeletePing"/>.</summary>
    public void SetPing()
    {
        DeletePing();
        co_ping = StartRoutine(DoPing());
    }

    public void DeletePing()
    {
        co_ping?.Stop();
        co_ping = null;
    }

    /// <summary>Starts the damage, because the fuel has run out.</summary>
    public void StartClallengePenalty()
    {
        if (m_ChallengePenaltyDamageCor is { IsRunning: true })
            mgrUI.status.ShowPenalty();
        else
            m_ChallengePenaltyDamageCor = StartRoutine(CorClallengePenalty());
    }

    /// <summary>Ends the damage, because there is fuel again.</summary>
    public void StopClallengePenalty()
    {
        m_ChallengePenaltyDamageCor?.Stop();
        mgrUI.status.HidePenalty();
    }

    // Seconds between two signs of life, by the real clock, because a battle may be paused for longer than a session lasts.
    const double PingSeconds = 60;

    /// <summary>The seconds between two losses; 0 if there are none.</summary>
    float m_ChallengePenaltyTime;

    /// <summary>The share of the full hull and shield that each loss costs.</summary>
    float m_ChallengePenaltyDamagePer;
    Routine? co_ping;
    Routine? m_ChallengePenaltyDamageCor;

    void SetPenalty()
    {
        m_ChallengePenaltyTime = Data.dataSystem.GetSeconds("ChallengePenalty_Time", 0);
        m_ChallengePenaltyDamagePer = Data.dataSystem.GetValue("ChallengePenalty_DamagePer", 0) * 0.001f;
    }

    static IEnumerator<Wait> DoPing()
    {
        // The first flight of all comes before the first login.
        if (NetworkManager.ins is not { AuthUrl.Length: > 0 } hub)
            yield break;
        while (true)
        {
            yield return Wait.For(NetworkConnector.ins!.Post(hub.AuthUrl + "/ping", "GET"u8.ToArray()));
            double next = Time.RealNow + PingSeconds;
            yield return Wait.Until(() => Time.RealNow >= next);
        }
    }

    /// <summary>Damages the lead again and again while the fight goes on.</summary>
    IEnumerator<Wait> CorClallengePenalty()
    {
        if (m_ChallengePenaltyTime <= 0)
            yield break;
        mgrUI.status.ShowPenalty();
        float passed = 0;
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (!is_play || is_Pause || is_EventPause || is_endWave || mgrWave.cur < 0)
                continue;
            if (IsBossStage && !UIOption.IsOn(PLAY_DATA.OP_KEY.IS_CHALLENGE_BOSSSTAGE_PENALTY))
            {
                mgrUI.status.HidePenalty();
                continue;
            }
            passed += mgrTime.m_BaseTime.GetDeltaTime();
            if (passed < m_ChallengePenaltyTime)
                continue;
            passed = 0;
            if (player.OrNull() is { is_intro: false } lead)
                lead.ChallengePenaltyDamage(
                    MathF.Truncate((lead.data.hpmax + lead.data.shieldmax) * m_ChallengePenaltyDamagePer)
                );
        }
    }

    static bool IsBossStage => Data.COMMON_STAGE_DATA is { Mode: COMMON_STAGE_DATA.StageMode.BossStage };
}
