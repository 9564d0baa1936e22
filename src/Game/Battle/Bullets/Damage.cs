namespace Vimra.Game;

/// <summary>The power of one shot, worked out when it is fired.</summary>
public struct Damage
{
    public bool is_miss;

    /// <summary>The share of its power that a shot has left when it misses.</summary>
    public float rate_power_count_miss;

    /// <summary>The shooter's power, before all factors.</summary>
    public float power;

    /// <summary>The power against any target, without the bonus for its armour.</summary>
    public float orgPower;

    /// <summary>The factor of the skill, raised by that of the ship.</summary>
    public float skill_rate_power;

    /// <summary>The share by which the ship raises the factor of the skill.</summary>
    public float ship_add_rate_power;

    /// <summary>What the levels of the skill add to the factor. No bonus raises it.</summary>
    public float grobal_add_rate_power;

    /// <summary>The last result of <see cref="GetPower"/>.</summary>
    public float value;

    /// <summary>Whether that result was without a bonus.</summary>
    public bool m_Check;

    /// <summary>Works out the power when the shot is fired.</summary>
    /// <param name="power">The shooter's power, before all factors.</param>
    /// <param name="skillratepower">The factor of the skill.</param>
    /// <param name="shipaddratepower">The share by which the ship raises that factor.</param>
    /// <param name="grobaladdratepower">What the levels of the skill add to that factor.</param>
    /// <param name="ismiss">Whether the shot is meant to miss.</param>
    /// <param name="ratepowercountmiss">The share of its power that it has then.</param>
    public void SetPower(
        float power,
        float skillratepower,
        float shipaddratepower,
        float grobaladdratepower,
        bool ismiss,
        float ratepowercountmiss
    )
    {
        this.power = power;
        ship_add_rate_power = shipaddratepower;
        grobal_add_rate_power = grobaladdratepower;
        is_miss = ismiss;
        rate_power_count_miss = ratepowercountmiss;
        skill_rate_power = skillratepower * (1 + shipaddratepower);
        orgPower = PowerAt(skill_rate_power);
    }

    /// <summary>The power against one target.</summary>
    /// <param name="armertype">The target's armour.</param>
    /// <param name="damagetype">The armour that the shot is made for.</param>
    /// <param name="data">The values of the target. A shield that is up changes the bonus.</param>
    public float GetPower(DAMAGE_ARMOR_TYPE armertype, DAMAGE_ARMOR_TYPE damagetype, AIR_DATA data)
    {
        float bonus = Utility.GetBonus(armertype, damagetype, data);
        m_Check = bonus == 0;
        return value = m_Check ? orgPower : PowerAt(skill_rate_power * (1 + bonus));
    }

    /// <summary>Takes over the power of another shot, but not its last result.</summary>
    public void DataCopy(Damage damage) => this = damage with { value = value, m_Check = m_Check };

    /// <summary>Leaves only a share of the power.</summary>
    public void Lessen(float share)
    {
        power *= share;
        orgPower *= share;
    }

    // The bonus raises the factor of the skill, not what its levels add.
    readonly float PowerAt(float rate) =>
        MathF.Max(power * (grobal_add_rate_power + rate) * (is_miss ? rate_power_count_miss : 1), 0);
}
