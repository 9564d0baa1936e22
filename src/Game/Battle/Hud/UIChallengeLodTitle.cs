using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How hard the league is.</summary>
public sealed class UIChallengeLodTitle : Component
{
    public Node m_Obj;

    /// <summary>A mark for each level.</summary>
    public Node[] m_AniObjs = [];
    public Text m_Text;

    /// <param name="challengelod">From 0.</param>
    public void Show(int challengelod)
    {
        m_Text.Value = PLAY_DATA.ins.setUI.GetUIString(FirstName + challengelod);
        for (int i = 0; i < m_AniObjs.Length; i++)
            m_AniObjs[i].SetActive(i == challengelod);
        m_Obj.SetActive(true);
    }

    public void Hide() => m_Obj.SetActive(false);

    // The name of the first level.
    const int FirstName = 16803;
}
