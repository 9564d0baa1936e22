using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows what quick flights have brought, one after the other. A press shows all at once.</summary>
public class UIBattleSkipRewardPopup : UIPopupBase
{
    /// <summary>Whose answer is shown.</summary>
    public enum BATTLE_TYPE
    {
        none,
        battle,
        battleRecord,
        eventStage,
    }

    public UIReuseGrid m_Grid;
    public ButtonObject btnSkip;

    /// <summary>How many flights have been shown, of how many.</summary>
    public Text txtCount;
    public Slider slider;

    // One of the answers is there while the popup is open.
    [Fresh]
    public S2C_BattleSkip? battleSkip;

    [Fresh]
    public S2C_BattleRecordSkip? battleRecordSkip;

    [Fresh]
    public S2C_EventStageSkip? eventStageSkip;

    [Fresh]
    public BATTLE_TYPE battleType;

    [ToBuild]
    public virtual void Init() { }

    /// <param name="vLVup">The account has reached a new level, which is shown at the end.</param>
    [ToBuild]
    public void SetBattleSkipReward(S2C_BattleSkip battleskip, bool vLVup) { }

    [ToBuild]
    public void SetBattleRecordSkipReward(S2C_BattleRecordSkip battleskip, bool vLVup) { }

    /// <summary>Ends the show, or closes the popup when it has ended.</summary>
    /// <returns>Whether it is closed.</returns>
    [ToBuild]
    public bool Close() => default;

    /// <summary>Opens the popup with an empty list.</summary>
    [ToBuild]
    protected void SetBattleSkipRewardBase() { }

    /// <summary>Shows the flights of the answer that is there.</summary>
    [ToBuild]
    protected IEnumerator<Wait> DoShowList(bool vLVup)
    {
        yield break;
    }
}
