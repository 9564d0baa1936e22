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
        Write(m_Text, challengelod);
        m_Obj.SetActive(true);
    }

    /// <summary>Writes the name of a difficulty in its colour.</summary>
    /// <param name="difficulty">From 0. The colours are counted from 1.</param>
    internal static void Write(Text text, int difficulty)
    {
        text.Value = LeagueMode.NameOfDifficulty(difficulty);
        text.Color = Utility.GetLodColor(difficulty + 1);
    }

    public void Hide() => m_Obj.SetActive(false);
}
