using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a step of the combo is worth, for a moment.</summary>
public sealed class UIComboMessage : Component
{
    public Node m_Obj;

    /// <summary>One for each step.</summary>
    public UIComboMessageObject[] m_UIComboMessageObject = [];

    /// <summary>The last one that was shown; -1 for none.</summary>
    public int m_Select = -1;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(int index) { }

    [ToBuild]
    public void Hide() { }
}
