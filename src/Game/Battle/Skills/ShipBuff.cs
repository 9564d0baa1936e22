namespace Vimra.Game;

/// <summary>A buff on a ship. Times are those of the ship's clock.</summary>
public sealed class ShipBuff
{
    public BUFF_DATA m_BuffData { get; private set; } = null!;
    public double m_StartTime;
    public double m_EndTime;

    // The changes that the buff makes, by its kind: amounts, and seconds between shots and between bursts.
    public float m_Value;
    public float m_Value2;
    public float m_Delay1;
    public float m_Delay2;

    /// <summary>The time of the next tick, for buffs that tick.</summary>
    public double m_DotNextTime;

    /// <summary>The skill that gave the buff; 0 for none.</summary>
    public int m_Skill;
    public DAMAGE_ARMOR_TYPE m_Damage_Armor_Type;

    /// <summary>Whether the buff acts, as the strongest of its group.</summary>
    internal bool IsActing;

    // The effect and the sound of the buff.
    internal EffectObject? Effect;
    internal SoundHandle Sound;

    /// <summary>Prepares the object for another buff.</summary>
    internal void Begin(BUFF_DATA buff)
    {
        m_BuffData = buff;
        m_Value = m_Value2 = m_Delay1 = m_Delay2 = 0;
    }
}
