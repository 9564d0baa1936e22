namespace Vimra.Game;

/// <summary>The power of one shot, settled when it is fired.</summary>
public sealed class Damage
{
    public bool is_miss;

    /// <summary>What is left of the power of a shot that misses.</summary>
    public float rate_power_count_miss;
    public float power;

    /// <summary>Against any target, without the bonus for its armour.</summary>
    public float orgPower;
    public float skill_rate_power;
    public float ship_add_rate_power;
    public float grobal_add_rate_power;

    /// <summary>The last answer of <see cref="GetPower"/>.</summary>
    public float value;

    /// <summary>That answer had no bonus.</summary>
    public bool m_Check;

    [ToBuild]
    public void SetPower(
        float power,
        float skillratepower,
        float shipaddratepower,
        float grobaladdratepower,
        bool ismiss,
        float ratepowercountmiss
    ) { }

    /// <summary>The power against one target.</summary>
    /// <param name="armertype">The target's armour.</param>
    /// <param name="damagetype">The armour that the shot is made for.</param>
    /// <param name="data">The target: a shield that is up changes what counts.</param>
    [ToBuild]
    public float GetPower(DAMAGE_ARMOR_TYPE armertype, DAMAGE_ARMOR_TYPE damagetype, AIR_DATA data) => default;

    [ToBuild]
    public void DataCopy(Damage damage) { }
}
