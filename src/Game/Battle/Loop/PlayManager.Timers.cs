using Vimra.Engine;

namespace Vimra.Game;

// The sign of life to the server, and what a league takes from those who are late.
public sealed partial class PlayManager
{
    /// <summary>Seconds between two losses.</summary>
    public float m_ChallengePenaltyTime;

    /// <summary>The share of all hit points and shield that each costs.</summary>
    public float m_ChallengePenaltyDamagePer;

    [ToBuild]
    public void SetPing() { }

    [ToBuild]
    public void DeletePing() { }

    /// <summary>The league's time has run out.</summary>
    [ToBuild]
    public void StartClallengePenalty() { }

    /// <summary>There is time again.</summary>
    [ToBuild]
    public void StopClallengePenalty() { }
}
