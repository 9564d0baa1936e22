using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A star that a flight can earn: what for, how far it has come, and what it brings.</summary>
public sealed class UIGameResultMission : ButtonObject
{
    public Node objReward;
    public Rect rectReward;
    public Rect rectRewardImg;
    public Image imgReward;
    public Text txtReward;
    public Image? bgReward;
    public Node objClear;
    public Text? txtClear;
    public Text txtCount;

    /// <summary>The light of a star that has been earned.</summary>
    [Fresh]
    public Node? objFX;

    /// <summary>It was earned in this flight.</summary>
    [Fresh]
    public bool m_IsNewMission;

    /// <param name="template">The light that it gets a copy of.</param>
    [ToBuild]
    public void Init(Node? template) { }
}
