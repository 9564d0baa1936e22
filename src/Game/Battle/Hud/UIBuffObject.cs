using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A buff or debuff of the lead, with the time that is left.</summary>
public sealed class UIBuffObject : Component
{
    public Node m_Obj;
    public Image m_Icon;
    public Image m_Gage;
    public ShipBuff? m_ShipBuff;

    /// <summary>Shows the buff. Called each frame while the buff acts.</summary>
    /// <param name="shipskill">The ship whose clock counts the time.</param>
    public void SetBuff(ShipBuff shipbuff, ShipSkill shipskill)
    {
        m_ShipBuff = shipbuff;
        if (shipbuff.m_BuffData != shown)
        {
            shown = shipbuff.m_BuffData;
            if (PLAY_DATA.ins.resSkillBuff.NameOf(shown.IconID) is { Length: > 0 } icon)
                m_Icon.Sprite = UIModelThumbs.Current?.GetShipSkillIcon(icon);
        }
        float whole = (float)(shipbuff.m_EndTime - shipbuff.m_StartTime);
        m_Gage.Fill = whole > 0 ? (float)(shipbuff.m_EndTime - shipskill.GetTime()) / whole : 0;
        m_Obj.SetActive(true);
    }

    public void Hide() => m_Obj.SetActive(false);

    BUFF_DATA? shown;
}
