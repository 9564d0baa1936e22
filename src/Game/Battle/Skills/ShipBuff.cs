namespace Vimra.Game;

/// <summary>A buff on a ship. Times are those of the ship's clock.</summary>
public sealed class ShipBuff
{
    /// <summary>The row of the buff.</summary>
    public BUFF_DATA m_BuffData { get; private set; } = null!;
    public double m_StartTime;
    public double m_EndTime;

    // The changes that the buff makes. BuffKind works them out when the ship gets the buff, and takes the same ones back.

    /// <summary>The amount. What it means depends on the kind.</summary>
    public float m_Value;

    /// <summary>A second amount, for kinds that need one.</summary>
    public float m_Value2;

    /// <summary>The seconds by which a gun's delay between shots changes.</summary>
    public float m_Delay1;

    /// <summary>The seconds by which a gun's delay between bursts changes.</summary>
    public float m_Delay2;

    /// <summary>The time of the next tick, for buffs that tick.</summary>
    public double m_DotNextTime;

    /// <summary>The skill that gave the buff; 0 for none.</summary>
    public int m_Skill;

    /// <summary>The type of the damage that the buff repeats, if it does any.</summary>
    public DAMAGE_ARMOR_TYPE m_Damage_Armor_Type;

    /// <summary>Whether the buff acts, as the strongest of its group.</summary>
    internal bool IsActing;

    /// <summary>The effect of the buff; null for none, and while it is still to come.</summary>
    internal EffectObject? Effect;

    /// <summary>The sound of the buff, if it lasts.</summary>
    internal SoundHandle Sound;

    /// <summary>Prepares the object for another buff.</summary>
    internal void Begin(BUFF_DATA buff)
    {
        m_BuffData = buff;
        m_Value = m_Value2 = m_Delay1 = m_Delay2 = 0;
    }
}
