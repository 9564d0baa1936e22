namespace Vimra.Game;

/// <summary>The account's shop state.</summary>
public sealed class P_ShopData
{
    /// <summary>Not read by the client.</summary>
    public int SumIAP;

    /// <summary>The crystal gauge: the points toward the crystal rewards.</summary>
    public int Gage;

    /// <summary>Not read by the client.</summary>
    public int SumGage;

    /// <summary>How often goods were bought, by shop record id.</summary>
    public OrderedDictionary<string, int> History = [];

    /// <summary>How often goods were bought today, by shop record id.</summary>
    public OrderedDictionary<string, int> DailyChargeList = [];

    /// <summary>How often goods were bought this week, by shop record id.</summary>
    public OrderedDictionary<string, int> WeeklyChargeList = [];

    /// <summary>How often goods were bought this month, by shop record id.</summary>
    public OrderedDictionary<string, int> MonthlyChargeList = [];

    /// <summary>The memberships held, by shop record id.</summary>
    public OrderedDictionary<string, P_SubscribeData> SubscribeList = [];

    /// <summary>The ids of the crystal-gauge rewards taken.</summary>
    public HashSet<string> CrystalRewardList = [];

    /// <summary>The owned level packs.</summary>
    public HashSet<int> LevelPackList = [];

    /// <summary>The record ids of the level-pack rewards taken.</summary>
    public HashSet<string> LevelPackRewardList = [];

    /// <summary>Not read by the client.</summary>
    public bool MemberShipQuest;
}

/// <summary>One membership.</summary>
public sealed class P_SubscribeData
{
    /// <summary>The shop record id of the membership.</summary>
    public string RecordID = "";

    /// <summary>The membership group id.</summary>
    public string SubscribeGroupID = "";
    public DateTime BuyDate;
    public DateTime EndDate;

    /// <summary>When the membership's day reward was last taken.</summary>
    public DateTime RewardedDate;

    /// <summary>The day reached in the membership.</summary>
    public int Step;
}

/// <summary>One good of a supplies lineup.</summary>
public sealed class P_SuppliesData
{
    public P_RewardData? RewardData;

    /// <summary>The discount in percent.</summary>
    public int Sale;

    /// <summary>The label text shown with the good.</summary>
    public string Label = "";

    /// <summary>The currency of the price; <see cref="RewardType.Max"/> for a free good.</summary>
    public RewardType CoinType = RewardType.Max;

    /// <summary>The price in <see cref="CoinType"/>, before the discount.</summary>
    public int Price;
    public bool Purchased;

    public bool IsFree => CoinType == RewardType.Max;
}

/// <summary>A lineup.</summary>
public class P_SuppliesGroupBase
{
    /// <summary>When the lineup renews.</summary>
    public DateTime NextResetTime;

    /// <summary>The goods in slot order.</summary>
    public List<P_SuppliesData> SuppliesList = [];
}

/// <summary>One supplies tab's lineup, kept by TabID.</summary>
public sealed class P_SuppliesGroupData : P_SuppliesGroupBase
{
    /// <summary>The supplies tab id.</summary>
    public string TabID = "";

    /// <summary>The supplies group record id.</summary>
    public string RecordID = "";

    /// <summary>The identity of this lineup.</summary>
    public long GUID;

    /// <summary>The charge record id that prices a reset of the tab.</summary>
    public int ChargeID;
}

public sealed class C2S_BuyShop
{
    /// <summary>The shop record id.</summary>
    public string RecordID = "";

    /// <summary>The number of goods to buy.</summary>
    public int Count;

    /// <summary>The side the purchase is for.</summary>
    public SideType Side;

    /// <summary>The record id of the ticket that opens a case; null when paid with currency.</summary>
    public string? ShopTicketRecordID;
}

public sealed class S2C_BuyShop
{
    /// <summary>The shop record id.</summary>
    public string RecordID = "";
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The further results of a ten-draw, shown after <see cref="RewardedList"/>.</summary>
    public List<P_RewardedData> RewardedList10 = [];
    public P_RewardedData? GachaPoint;
    public P_ShopData? ShopData;
    public SideType Side;

    /// <summary>The position (from 0) of the result that gets the special reveal effect; -1 for none.</summary>
    public int Change10;
}

public sealed class C2S_BuyGachaShop
{
    /// <summary>The most that the server sells at once.</summary>
    public const int Most = 100;

    /// <summary>The record id in the shop for case points.</summary>
    public string RecordID = "";

    /// <summary>The number of goods to buy.</summary>
    public int Count;
}

public sealed class S2C_BuyGachaShop
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_CrystalReward
{
    /// <summary>The crystal-gauge reward id.</summary>
    public string RecordID = "";
}

public sealed class S2C_CrystalReward
{
    public List<P_RewardedData> RewardedList = [];
    public HashSet<string> CrystalRewardList = [];
}

public sealed class C2S_CrystalRewardAll
{
    /// <summary>The ids of all crystal-gauge rewards that are ready.</summary>
    public List<string> RecordIDList = [];
}

public sealed class S2C_CrystalRewardAll
{
    public List<P_RewardedData> RewardedList = [];
    public HashSet<string> CrystalRewardList = [];
}

public sealed class C2S_LevelPackReward
{
    /// <summary>The level-pack reward record id.</summary>
    public string RecordID = "";
}

public sealed class S2C_LevelPackReward
{
    /// <summary>The record id of the reward taken, which is added to <see cref="P_ShopData.LevelPackRewardList"/>.</summary>
    public string RecordID = "";
    public List<P_RewardedData> RewardedList = [];
    public P_ShopData? ShopData;
}

public sealed class C2S_LevelPackRewardAll
{
    /// <summary>The record ids of all level-pack rewards that are ready.</summary>
    public List<string> RecordIDList = [];
}

public sealed class S2C_LevelPackRewardAll
{
    /// <summary>The record ids of the rewards taken.</summary>
    public List<string> RecordIDList = [];
    public List<P_RewardedData> RewardedList = [];
    public P_ShopData? ShopData;
}

public sealed class C2S_MemberShipDailyReward
{
    /// <summary>The shop record id of the membership.</summary>
    public string ShopRecordID = "";
}

public sealed class S2C_MemberShipDailyReward
{
    public string ShopRecordID = "";
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_SuppliesGroupList;

public sealed class S2C_SuppliesGroupList
{
    /// <summary>Every tab's lineup, by tab id.</summary>
    public OrderedDictionary<string, P_SuppliesGroupData> SuppliesGroupList = [];
}

public sealed class C2S_ResetSuppliesGroup
{
    /// <summary>The tab to renew now.</summary>
    public string TabID = "";
}

public sealed class S2C_ResetSuppliesGroup
{
    public P_RewardedData? Pay;
    public P_SuppliesGroupData? SuppliesGroupData;
}

public sealed class C2S_BuySupplies
{
    /// <summary>The supplies tab id.</summary>
    public string TabID = "";
    public long GUID;

    /// <summary>The good's position in <see cref="P_SuppliesGroupBase.SuppliesList"/>.</summary>
    public int Index;
}

public sealed class S2C_BuySupplies
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The tab's lineup with the good marked.</summary>
    public P_SuppliesGroupData? SuppliesGroupData;
}

public sealed class C2S_ChargeMoney;

public sealed class S2C_ChargeMoney
{
    public P_RewardedData? Pay;
    public P_RewardedData? RewardedData;
    public int DailyMoneyCharge;
}

public sealed class C2S_ChargePlayToken;

public sealed class S2C_ChargePlayToken
{
    public P_RewardedData? Pay;
    public P_RewardedData? RewardedData;
    public int DailyPlayTokenCharge;
}

public sealed class C2S_ChargeInventorySlot;

public sealed class S2C_ChargeInventorySlot
{
    public P_RewardedData? Pay;

    /// <summary>The slots granted (type InventorySlot).</summary>
    public P_RewardedData? RewardedData;
    public int InventorySlotCharge;
}

public sealed class C2S_UseItem
{
    /// <summary>The most items of a kind that the server accepts at once.</summary>
    public const int Most = 1000;
    public OrderedDictionary<string, UseItem> UseItemList = [];

    public sealed class UseItem
    {
        /// <summary>The number of items that the client sees on hand.</summary>
        public int CurStack;

        /// <summary>The number of items to use.</summary>
        public int Stack;
    }
}

public sealed class S2C_UseItem
{
    /// <summary>The items spent, as their new stacks.</summary>
    public List<P_RewardedData> UseList = [];
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_SellItem
{
    public OrderedDictionary<string, SellItem> SellItemList = [];

    public sealed class SellItem
    {
        /// <summary>The number of items that the client sees on hand.</summary>
        public int CurStack;

        /// <summary>The number of items to sell.</summary>
        public int Stack;
    }
}

public sealed class S2C_SellItem
{
    /// <summary>The items sold, as their new stacks.</summary>
    public List<P_RewardedData> SellList = [];
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_SelectBox
{
    /// <summary>The choice box to open.</summary>
    public string ItemID = "";

    /// <summary>The number of boxes to open for each choice, by the choice's row id in its table.</summary>
    public OrderedDictionary<string, int> SelectList = [];
}

public sealed class S2C_SelectBox
{
    public List<P_RewardedData> RewardList = [];
}
