using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Asks how often a stage that has all its stars is to be flown without flying it. When there are too few tokens it offers more, and comes
/// back with them.
/// </summary>
[One]
public sealed class UIBattleSkipUsePopup : UIPopupBase
{
    public Slider slider;
    public ButtonObject btnMinus;
    public ButtonObject btnPlus;
    public ButtonObject btnMax;
    public ButtonObject btnOk;
    public Image imgIcon;
    public Text txtTitle;
    public Text txtDesc;
    public Text txtUseCount;
    public Text txtUserTokenCount;
    public Text txtEnterCount;
    public Text txtSelectCount;
    public Image imgSliderFill;
    public Image imgSelectCountBg;
    public Image imgSliderHandle;

    /// <summary>The player has gone to get tokens from here: <see cref="ReShow"/> follows.</summary>
    [Fresh]
    public bool IsChargePopOn;

    /// <param name="needCount">Tokens for one flight.</param>
    /// <param name="enterCount">Flights that are left today.</param>
    /// <param name="action">Gets the number of flights and the stage, once.</param>
    /// <param name="shopMove">The player leaves for the shop.</param>
    [ToBuild]
    public void Show(
        int stageId,
        int needCount,
        int enterCount,
        Action<int, int>? action,
        Action? cancel,
        Action? shopMove,
        RewardType tokenType
    ) { }

    /// <summary>There are more tokens now.</summary>
    [ToBuild]
    public void ReShow() { }
}
