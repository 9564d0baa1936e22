using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How hard the league is.</summary>
public sealed class UIChallengeLodTitle : Component
{
    public Node m_Obj;
    public Text m_Text;

    /// <summary>Tells it in a run, and nowhere else.</summary>
    public void Refresh()
    {
        if (BattleRules.Now.IsRun)
            Show(PLAY_DATA.ins.m_ChallengeLod);
        else
            Hide();
    }

    /// <param name="challengelod">From 0.</param>
    public void Show(int challengelod)
    {
        m_Text.Value = Text.Strings($"{FirstName + challengelod}");
        m_Obj.SetActive(true);
    }

    public void Hide() => m_Obj.SetActive(false);

    // The name of the first level.
    const int FirstName = 16803;
}
