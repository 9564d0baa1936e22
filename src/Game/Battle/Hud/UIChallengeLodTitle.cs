using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How hard the league is.</summary>
public sealed class UIChallengeLodTitle : Component
{
    public Node m_Obj;
    public Node[] m_AniObjs = [];
    public Text m_Text;
    public Image m_Line;

    [ToBuild]
    public void Show(int challengelod) { }

    [ToBuild]
    public void Hide() { }
}
