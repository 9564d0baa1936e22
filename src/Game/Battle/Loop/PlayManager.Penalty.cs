using Vimra.Engine;

namespace Vimra.Game;

// The damage for players in a league who have run out of fuel.
public sealed partial class PlayManager
{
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

    /// <summary>
    /// Whether the flight costs no fuel, and an empty tank no hull: so it is in stages with a boss, unless an option asks for both.
    /// </summary>
    internal static bool IsFuelSpared =>
        IsBossStage && !PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_CHALLENGE_BOSSSTAGE_PENALTY);

    /// <summary>The seconds between two losses; 0 if there are none.</summary>
    float m_ChallengePenaltyTime;

    /// <summary>The share of the full hull and shield that each loss costs.</summary>
    float m_ChallengePenaltyDamagePer;

    Routine? m_ChallengePenaltyDamageCor;

    void SetPenalty()
    {
        m_ChallengePenaltyTime = Data.dataSystem.GetSeconds("ChallengePenalty_Time", 0);
        m_ChallengePenaltyDamagePer = Data.dataSystem.GetValue("ChallengePenalty_DamagePer", 0) * 0.001f;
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
            if (!is_play || is_Pause || is_EventPause || is_endWave || mgrWave.IsDecided)
                continue;
            if (IsFuelSpared)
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
}
