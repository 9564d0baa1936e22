using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Something that works on the lead ship, with the time that is left.</summary>
public sealed class UIBuffObject : Component
{
    public Node m_Obj;
    public Image m_Icon;
    public Image m_Gage;
    public ShipBuff? m_ShipBuff;

    /// <summary>Whose clock the buff runs by.</summary>
    public ShipSkill? m_ShipSkill;

    public void SetBuff(ShipBuff shipbuff, ShipSkill shipskill)
    {
        if (shipbuff != m_ShipBuff)
        {
            (m_ShipBuff, m_ShipSkill) = (shipbuff, shipskill);
            if (PLAY_DATA.ins.resSkillBuff.NameOf(shipbuff.m_BuffData.IconID) is { Length: > 0 } icon)
                m_Icon.Sprite = UIModelThumbs.Current?.GetShipSkillIcon(icon);
        }
        if (m_Obj.IsActive)
            return;
        m_Obj.SetActive(true);
        StartRoutine(BuffUpdate());
    }

    /// <summary>Until its time is over, the display keeps it.</summary>
    public void Hide() => m_Obj.SetActive(false);

    public IEnumerator<Wait> BuffUpdate()
    {
        while (m_ShipBuff is { } buff && m_ShipSkill.OrNull() is { } ship)
        {
            float whole = (float)(buff.m_EndTime - buff.m_StartTime);
            m_Gage.Fill = whole > 0 ? (float)(buff.m_EndTime - ship.GetTime()) / whole : 0;
            yield return Wait.EndOfFrame;
        }
    }
}
