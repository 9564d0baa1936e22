using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How far a skill has counted that grows by tags, kills, hits or finds.</summary>
public sealed class UIStackObject : Component
{
    public Node m_Obj;
    public Image m_Icon;
    public Image m_Gage;

    [ToBuild]
    public void SetStack(FIELD_SHIP_AIR_DATA shipskill, bool isChangeSkill) { }

    [ToBuild]
    public void Hide() { }
}
