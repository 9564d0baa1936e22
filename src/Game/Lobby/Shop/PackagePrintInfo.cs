namespace Vimra.Game;

/// <summary>The state of goods that have a popup of their own or an icon on the main menu.</summary>
public sealed class PackagePrintInfo(SHOP_DATA goods, SHOP_UNLOCK_DATA rule)
{
    public readonly SHOP_DATA goods = goods;
    public readonly SHOP_UNLOCK_DATA unlockData = rule;

    public int shopId => goods.Id;

    /// <summary>The time when the condition was first met.</summary>
    public DateTime unlockDateTime;

    /// <summary>The time when the popup or icon was first shown; null if it hasn't been.</summary>
    public DateTime? firstPrintDate;

    /// <summary>The time when the popup or icon was last shown; null if it hasn't been.</summary>
    public DateTime? lastPrintDate;

    /// <summary>Whether the popup or icon can be shown now.</summary>
    public bool isOpen;

    /// <summary>Whether the icon has been on the main menu.</summary>
    public bool isSeen;
}
