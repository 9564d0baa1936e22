namespace Vimra.Game;

/// <summary>Goods that come up by themselves, or have a sign on the main menu, and how it stands with them.</summary>
public sealed class PackagePrintInfo(SHOP_DATA goods, SHOP_UNLOCK_DATA rule)
{
    public readonly SHOP_DATA goods = goods;
    public readonly SHOP_UNLOCK_DATA unlockData = rule;

    public int shopId => goods.Id;

    /// <summary>When its condition was first met.</summary>
    public DateTime unlockDateTime;

    // None while it has not been shown.
    public DateTime? firstPrintDate;
    public DateTime? lastPrintDate;

    /// <summary>It can be shown now.</summary>
    public bool isOpen;

    /// <summary>Its sign has been on the main menu.</summary>
    public bool isSeen;
}
