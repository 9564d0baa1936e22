namespace Vimra.Game;

/// <summary>The blasts of a ship's beams while a skill lasts.</summary>
public struct LaserBombData
{
    /// <summary>The radius of a blast.</summary>
    public float m_Bombradius;

    /// <summary>The share of the shot's power that the blast has.</summary>
    public float m_RatePower;

    /// <summary>The key of the effect of a blast; empty for the usual one.</summary>
    public string m_Explosion;
}
