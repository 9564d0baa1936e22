namespace Vimra.Game;

/// <summary>How often a limit on purchases starts anew.</summary>
public enum ShopResetType
{
    None,
    Daily,
    Weekly,
    Monthly,
    Max,
}

/// <summary>
/// The kinds of tickets that open cases. Ticket items have these numbers as their <see cref="ITEM_DATA.Value"/>. Only cards and
/// supplies are opened differently.
/// </summary>
public enum GachaTicketType
{
    None,
    AWLightAll,
    AWDarkAll,
    AWLightC = 11,
    AWLightS,
    AWDarkC = 21,
    AWDarkS,
    AWAll = 25,
    Boostcard = 31,
    Supply,
}

/// <summary>Something that the shop sells.</summary>
public sealed class SHOP_DATA
{
    public int Id;
    public int TabId;

    /// <summary>The place of the goods within the tab.</summary>
    public int Order;

    /// <summary>The rule that shows the goods, a row of <see cref="PLAY_DATA.dataShopUnlock"/>; 0 for none.</summary>
    public int UnlockId;

    /// <summary>Not 0 if the goods are sold.</summary>
    public int IsSell;

    /// <summary>Whether the goods are only sold while an event picks them up.</summary>
    public bool IsLimit;

    /// <summary>The side for whose ships the goods are meant.</summary>
    public SideType Side;

    /// <summary>Not read by the game.</summary>
    public int Era;

    /// <summary>Percent off the price.</summary>
    public int Sale;

    /// <summary>The labels on the goods, such as "new", joined by '_'; empty or "0" for none.</summary>
    [Text]
    public string Label = "";

    /// <summary>Not read by the game: <see cref="GachaTypes"/> tells it.</summary>
    public int Is_Ticket;

    /// <summary>The tickets that pay for it, the preferred one first.</summary>
    [Column("GachaType")]
    [Split]
    public GachaTicketType[] GachaTypes = [];

    /// <summary>The kind of mail that brings the goods; empty or "0" for none.</summary>
    public string MailType = "";

    /// <summary>The currency; <c>ChargeData</c> when the price is that of a charge.</summary>
    public RewardType Sell_CoinType;

    /// <summary>The price, or the id of the charge.</summary>
    public int Sell_Cost;
    public ShopResetType ResetType;
    public RewardType RewardType;

    /// <summary>The id of the thing that is sold; 0 for currencies.</summary>
    public int RecordId;
    public int Stack;

    /// <summary>The kind of the reward that ten cases at once hold for certain; None if they promise nothing.</summary>
    public RewardType Change_10RewardType;

    /// <summary>The id of that reward; 0 for any of its kind.</summary>
    public int Change_10RecordId;

    /// <summary>The amount of that reward.</summary>
    public int Change_10Stack;

    /// <summary>The kind of the bonus that comes with each purchase; None for no bonus.</summary>
    public RewardType Bonus_RewardType;

    /// <summary>The id of that bonus.</summary>
    public int Bonus_RecordId;

    /// <summary>The amount of that bonus.</summary>
    public int Bonus_Stack;

    /// <summary>The kind of the bonus that comes with the first purchase alone; None for no bonus.</summary>
    public RewardType FirstBonus_RewardType;

    /// <summary>The id of that bonus.</summary>
    public int FirstBonus_RecordId;

    /// <summary>The amount of that bonus.</summary>
    public int FirstBonus_Stack;

    /// <summary>The number of purchases until the limit starts anew; below 1 for no limit.</summary>
    public int PurchaseCount;

    /// <summary>The pictures, a row of <see cref="PLAY_DATA.dataShopImageData"/>.</summary>
    public int ImageId;

    /// <summary>The system text of a label that praises the chances; empty or "0" for none.</summary>
    public string ChanceUpString = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strShop"/>.</summary>
    public int StringId;

    /// <summary>Other goods that are offered beside a case: its tickets. 0 for none.</summary>
    public int LinkGoodsId;

    /// <summary>The percentage on a label that tells how much the goods save; empty or "0" for none.</summary>
    public string Efficiency = "";

    /// <summary>Whether the goods come by mail.</summary>
    public bool IsByMail => MailType is not ("" or "0") && RewardType != RewardType.Subscribe;
}

/// <summary>The goods of the shop.</summary>
public sealed class SHOP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHOP_DATA> dic = [];
    public OrderedDictionary<int, List<SHOP_DATA>> tabDic = [];
    public OrderedDictionary<int, SHOP_DATA> dicLevelPacks = [];

    /// <summary>The free crystals; null when there are none.</summary>
    public SHOP_DATA? crystalFreeData;

    protected override void Load()
    {
        dic = TableReader.Read("ShopData", (SHOP_DATA row) => row.Id);
        tabDic = dic.Values.InGroups(row => row.TabId);
        dicLevelPacks = new(dic.Where(it => it.Value.RewardType == RewardType.LevelPackData));
        crystalFreeData = dic.Values.FirstOrDefault(row =>
            row is { TabId: ShopTabType.CrystalId, Sell_CoinType: RewardType.Cash, Sell_Cost: 0 }
        );
    }

    public SHOP_DATA? GetShopLevelPackData(int id) => dicLevelPacks.GetValueOrDefault(id);

    public bool IsCrystalFreeData(int id) => crystalFreeData?.Id == id;

    /// <summary>Whether the free crystals can still be taken.</summary>
    public bool IsGetCrystalFreeData(P_UserData? account = null) =>
        Utility.GetLeftPurchasesCount(crystalFreeData, account) > 0;

    /// <summary>The order of goods within a tab.</summary>
    public static int Compare(SHOP_DATA a, SHOP_DATA b) => a.Order.CompareTo(b.Order);
}

public partial class PLAY_DATA
{
    [Table(16)]
    public SHOP_DATA_LIST dataShop = new();
}
