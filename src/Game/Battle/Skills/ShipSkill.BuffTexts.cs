using Vimra.Engine;

namespace Vimra.Game;

// The texts that tell over a ship which buffs and debuffs it gets.
public partial class ShipSkill
{
    /// <summary>Texts that are to float up from the ship, one after the other.</summary>
    public readonly Queue<UIBuffFontData> m_UIBuffFontList = new(4);

    /// <summary>Whether one of these texts floats up now.</summary>
    [NotCopied]
    public bool m_isStartBuffFont;

    /// <summary>Shows the buff's text over the ship, unless the same text is still waiting.</summary>
    public void SetBuffData(BUFF_DATA buff)
    {
        var text = new UIBuffFontData(buff.stringID, IsGood(buff) ? DAMAGE_FONT_TYPE.Buff : DAMAGE_FONT_TYPE.DeBuff);
        // Shots can bring a buff ten times while its text is read once.
        if (buff.stringID != 0 && !m_UIBuffFontList.Contains(text))
            m_UIBuffFontList.Enqueue(text);
    }

    /// <summary>
    /// Shows over a ship that a skill reaches the texts of what the skill does to it. Buffs for the caster are named over the
    /// caster.
    /// </summary>
    public static void SetHitSipBuff(ShipSkill? hitSip, SKILLFUNCTION_DATA? func)
    {
        if (hitSip == null || func is null)
            return;
        foreach (int id in GetEnemyBuffList(func))
            if (PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(id, out var buff))
                hitSip.SetBuffData(buff);
    }

    /// <summary>Forgets the texts that are still to float up.</summary>
    public void ResetBuffFontData()
    {
        m_UIBuffFontList.Clear();
        m_isStartBuffFont = false;
    }
}
