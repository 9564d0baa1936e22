using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows for a moment what a step of the combo is worth.</summary>
public sealed class UIComboMessage : Component, IBattleWidget
{
    public Node m_Obj;

    /// <summary>One message for each step.</summary>
    public UIComboMessageObject[] m_UIComboMessageObject = [];

    /// <summary>The index of the last message; -1 for none.</summary>
    public int m_Select = -1;

    public void Init()
    {
        foreach (var it in m_UIComboMessageObject)
            it.Init();
        m_Select = -1;
    }

    void IBattleWidget.NextStage() => Init();

    public void Show(int index)
    {
        Hide();
        if (index >= m_UIComboMessageObject.Length)
            return;
        m_Select = index;
        m_UIComboMessageObject[index].Play(index);
    }

    public void Hide()
    {
        if (m_Select >= 0)
            m_UIComboMessageObject[m_Select].Hide();
    }
}
