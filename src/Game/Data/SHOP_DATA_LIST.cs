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

/// <summary>The kinds of tickets that open cases.</summary>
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

    /// <summary>The id of the rule that shows the goods; 0 for none.</summary>
    public int UnlockId;
    public int IsSell;

    /// <summary>Whether the goods are only sold while an event picks them up.</summary>
    public bool IsLimit;
    public SideType Side;
    public int Era;

    /// <summary>Percent off the price.</summary>
    public int Sale;

    [Text]
    public string Label = "";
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
    public int RecordId;
    public int Stack;

    /// <summary>The reward that ten cases at once hold for certain.</summary>
    public RewardType Change_10RewardType;
    public int Change_10RecordId;
    public int Change_10Stack;
    public RewardType Bonus_RewardType;
    public int Bonus_RecordId;
    public int Bonus_Stack;
    public RewardType FirstBonus_RewardType;
    public int FirstBonus_RecordId;
    public int FirstBonus_Stack;

    /// <summary>The number of purchases until the limit starts anew.</summary>
    public int PurchaseCount;
    public int ImageId;
    public string ChanceUpString = "";
    public int StringId;
    public int LinkGoodsId;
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
