using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The difficulty of a league.</summary>
public sealed class UIChallengeLodTitle : Component
{
    public Node m_Obj;
    public Text m_Text;

    /// <summary>Shows the difficulty in a run, and hides it elsewhere.</summary>
    public void Refresh()
    {
        if (BattleRules.Now.IsRun)
            Show(PLAY_DATA.ins.m_ChallengeLod);
        else
            Hide();
    }

    /// <param name="challengelod">The difficulty, from 0.</param>
    public void Show(int challengelod)
    {
        m_Text.Value = LeagueMode.NameOfDifficulty(challengelod);
        // Colours are counted from 1.
        m_Text.Color = Utility.GetLodColor(challengelod + 1);
        m_Obj.SetActive(true);
    }

    public void Hide() => m_Obj.SetActive(false);
}
