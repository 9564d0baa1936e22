namespace Vimra.Game;

// What passive skills, and buffs during the battle, change about a ship. Shares are fractions: 0.1 stands for 10 %.
public partial class Player
{
    /// <summary>
    /// The factor on the damage of hits. Ramming has a factor of its own: <see cref="damage_down_tocrash_per"/>.
    /// </summary>
    public float damage_down_per = 1;
    public float damage_down_tocrash_per = 1;

    /// <summary>Seconds taken off the wait for the next change of ships.</summary>
    public float tag_cool_time_down;

    /// <summary>Seconds taken off the scan of a landmark.</summary>
    public float landmark_time_down;

    /// <summary>The share added to the damage that the ship does in its fights off screen.</summary>
    public float Wingman_damage_per;

    /// <summary>The share by which destroyed enemies drop items more often.</summary>
    public float m_KillDebrisUpPer;

    /// <summary>The share added to the score of the ship's kills.</summary>
    public float m_KillScorePer;

    /// <summary>The share taken off the damage of missiles and torpedoes.</summary>
    public float m_MissileDamageDownPer;

    /// <summary>The share taken off the damage of beams.</summary>
    public float m_LaserDamageDownPer;

    /// <summary>The share taken off the damage of hits by elite enemies.</summary>
    public float m_FromEliteDamageDownPer;

    /// <summary>
    /// The share of a slot of the special gauge that the others get when this lead is lost, once for each ship of its squad.
    /// </summary>
    public float m_LastAllySPUpPer;

    /// <summary>
    /// The share of hull and shield by which the other leads are repaired when this one is lost, once for each ship of its squad.
    /// </summary>
    public float m_LastAllyRecoveryPer;

    /// <summary>The share added to the distance at which the guns find targets, unless a buff for all weapons works.</summary>
    public float m_AddTargetDistanceMaxLaser;

    /// <summary>The share added to the distance at which all weapons find targets.</summary>
    public float m_AddTargetDistanceMaxAll;

    /// <summary>Whether a buff raises the distance of all weapons.</summary>
    public bool m_IsTargetDistanceMaxAll => allRangeBuffs > 0;

    /// <summary>The share added to the distance from which items are drawn to the ship.</summary>
    public float m_AddItemMagneticDegreePer;

    // Of several bonuses of these kinds, only the highest counts.
    public void SetMissileDamageDownPer(float val) => m_MissileDamageDownPer = MathF.Max(m_MissileDamageDownPer, val);

    public void SetFromEliteDamageDownPer(float val) =>
        m_FromEliteDamageDownPer = MathF.Max(m_FromEliteDamageDownPer, val);

    public void SetLastAllySPUpPer(float val) => m_LastAllySPUpPer = MathF.Max(m_LastAllySPUpPer, val);

    public void SetLastAllyRecoveryPer(float val) => m_LastAllyRecoveryPer = MathF.Max(m_LastAllyRecoveryPer, val);

    public void SetLaserDamageDownPer(float val) => m_LaserDamageDownPer = MathF.Max(m_LaserDamageDownPer, val);

    public void SetKillDebrisUpPer(float val) => m_KillDebrisUpPer = MathF.Max(m_KillDebrisUpPer, val);

    /// <summary>Sets the share added to the score of kills, in place of the one before.</summary>
    public void SetKillScorePer(float val) => m_KillScorePer = val;

    /// <summary>The points that the ship's passive skill adds to the score of a kill.</summary>
    public float GetSkillScore(float val) => MathF.Round(m_KillScorePer * val);

    /// <summary>The distance at which a weapon finds targets: index 0 and 1 for the guns, 2 for missiles.</summary>
    public int GetTargetDistanceMax(int index)
    {
        float more =
            m_IsTargetDistanceMaxAll ? m_AddTargetDistanceMaxAll
            : index <= 1 ? m_AddTargetDistanceMaxLaser
            : 0;
        return (int)(data.TargetDistanceMax * more + data.TargetDistanceMax);
    }

    // These buffs add up. The end of a buff takes its share back with a negative one.
    /// <param name="val">The share that is added.</param>
    /// <param name="isSet">Whether the buff begins; false when it ends.</param>
    public void SetTargetDistanceMaxAll(float val, bool isSet)
    {
        m_AddTargetDistanceMaxAll += val;
        allRangeBuffs = Math.Max(allRangeBuffs + (isSet ? 1 : -1), 0);
    }

    public void SetTargetDistanceMaxLaser(float val) => m_AddTargetDistanceMaxLaser += val;

    public void SetItemMagneticDegreePer(float val) => m_AddItemMagneticDegreePer += val;

    /// <summary>The number of buffs at work that raise the distance of all weapons.</summary>
    int allRangeBuffs;
}
