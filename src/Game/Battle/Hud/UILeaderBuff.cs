using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The badge of what the squad's leader gives to all, with its explanation.</summary>
public sealed class UILeaderBuff : Component
{
    public Node m_Obj;
    public UIObject m_Icon;
    public Node m_ObjToolTip;
    public Rect m_RectToolTip;
    public Text m_TxtToolTip;
    public ButtonObject m_ObjBtn;

    [ToBuild]
    public void SetLeaderBuff() { }

    [ToBuild]
    public void ActiveBuff(Player ship) { }

    [ToBuild]
    public void SetActiveToolTip(bool isActive) { }
}
