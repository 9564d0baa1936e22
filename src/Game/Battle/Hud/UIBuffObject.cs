using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Something that works on the lead ship, with the time that is left.</summary>
public sealed class UIBuffObject : Component
{
    public Node m_Obj;
    public Rect m_Tran;
    public Image m_Icon;
    public Image m_Gage;
    public Image? m_GageBg;
    public ShipBuff? m_ShipBuff;

    /// <summary>Whose clock the buff runs by.</summary>
    public ShipSkill? m_ShipSkill;

    [ToBuild]
    public void SetBuff(ShipBuff shipbuff, ShipSkill shipskill) { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public IEnumerator<Wait> BuffUpdate()
    {
        yield break;
    }
}
