using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks how many tickets of a kind to use for quick flights.</summary>
[One]
public sealed class UIBattleSkipItemUse : UIPopupBase
{
    /// <summary>Where the ticket lies.</summary>
    public Node rectIcon;
    public Text txtItemName;
    public Text txtTitle;
    public Text txtEnterCount;
    public Slider m_Slider;
    public ButtonObject m_BtnNext;
    public ButtonObject m_BtnPre;
    public ButtonObject m_BtnOk;
    public ButtonObject m_BtnMax;
    public Text txtSelectCount;
    public Text txtConsumeFuelValue;
    public UIGoodsIconBgRect playCountBg;

    /// <param name="TicketID">An item that the player has.</param>
    /// <param name="action">Gets the number of flights and <paramref name="id"/>.</param>
    /// <param name="consumebase">Tokens for one flight.</param>
    /// <param name="enterCount">Flights that are left today.</param>
    /// <param name="cancel">Closes the popup in place of the popup itself.</param>
    [ToBuild]
    public void SetInfo(
        string TicketID,
        int itemHave,
        int max,
        Action<int, int>? action,
        int id,
        int consumebase,
        int enterCount,
        RewardType tokenType,
        Action? cancel
    ) { }
}
