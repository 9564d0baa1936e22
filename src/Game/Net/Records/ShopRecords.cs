namespace Vimra.Game;

/// <summary>The account's shop state.</summary>
public sealed class P_ShopData
{
    public int SumIAP; // not read by the client
    public int Gage; // crystal gauge: points toward the crystal rewards
    public int SumGage; // not read by the client
    public OrderedDictionary<string, int> History = []; // times bought, by shop record id
    public OrderedDictionary<string, int> DailyChargeList = []; // times bought today, by shop record id
    public OrderedDictionary<string, int> WeeklyChargeList = []; // times bought this week, by shop record id
    public OrderedDictionary<string, int> MonthlyChargeList = []; // times bought this month, by shop record id
    public OrderedDictionary<string, P_SubscribeData> SubscribeList = []; // memberships held, by shop record id
    public HashSet<string> CrystalRewardList = []; // crystal-gauge reward ids taken
    public HashSet<int> LevelPackList = []; // level packs owned
    public HashSet<string> LevelPackRewardList = []; // level-pack reward record ids taken
    public bool MemberShipQuest; // not read by the client
}

/// <summary>One membership.</summary>
public sealed class P_SubscribeData
{
    public string RecordID = ""; // shop record id of the membership
    public string SubscribeGroupID = ""; // membership group id
    public DateTime BuyDate;
    public DateTime EndDate;
    public DateTime RewardedDate; // when its day reward was last taken
    public int Step; // membership day reached
}

/// <summary>One good of a supplies lineup.</summary>
public sealed class P_SuppliesData
{
    public P_RewardData? RewardData;
    public int Sale; // discount in percent
    public string Label = ""; // label text shown with the good
    public RewardType CoinType = RewardType.Max; // Max for a free good
    public int Price; // price in that currency, before the discount
    public bool Purchased;

    public bool IsFree => CoinType == RewardType.Max;
}

/// <summary>A lineup.</summary>
public class P_SuppliesGroupBase
{
    public DateTime NextResetTime; // when the lineup renews
    public List<P_SuppliesData> SuppliesList = []; // goods in slot order
}

/// <summary>One supplies tab's lineup, kept by TabID.</summary>
public sealed class P_SuppliesGroupData : P_SuppliesGroupBase
{
    public string TabID = ""; // supplies tab id
    public string RecordID = ""; // supplies group record id
    public long GUID; // identity of this lineup
    public int ChargeID; // charge record id that prices a reset of the tab
}

public sealed class C2S_BuyShop
{
    public string RecordID = ""; // shop record id
    public int Count; // how many
    public SideType Side; // side the purchase is for
    public string? ShopTicketRecordID; // record id of the ticket that opens a case, or null when paid with currency
}

public sealed class S2C_BuyShop
{
    public string RecordID = ""; // shop record id
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> RewardedList10 = []; // further results of a ten-draw, shown after RewardedList
    public P_RewardedData? GachaPoint;
    public P_ShopData? ShopData;
    public SideType Side;
    public int Change10; // position (from 0) of the result that gets the special reveal effect, -1 for none
}

public sealed class C2S_BuyGachaShop
{
    public const int Most = 100; // the most that the server sells at once
    public string RecordID = ""; // record id in the shop for case points
    public int Count; // how many
}

public sealed class S2C_BuyGachaShop
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_CrystalReward
{
    public string RecordID = ""; // crystal-gauge reward id
}

public sealed class S2C_CrystalReward
{
    public List<P_RewardedData> RewardedList = [];
    public HashSet<string> CrystalRewardList = [];
}

public sealed class C2S_CrystalRewardAll
{
    public List<string> RecordIDList = []; // every crystal-gauge reward id ready
}

public sealed class S2C_CrystalRewardAll
{
    public List<P_RewardedData> RewardedList = [];
    public HashSet<string> CrystalRewardList = [];
}

public sealed class C2S_LevelPackReward
{
    public string RecordID = ""; // level-pack reward record id
}

public sealed class S2C_LevelPackReward
{
    public string RecordID = ""; // that id, added to LevelPackRewardList
    public List<P_RewardedData> RewardedList = [];
    public P_ShopData? ShopData;
}

public sealed class C2S_LevelPackRewardAll
{
    public List<string> RecordIDList = []; // every level-pack reward ready
}

public sealed class S2C_LevelPackRewardAll
{
    public List<string> RecordIDList = []; // ids rewarded
    public List<P_RewardedData> RewardedList = [];
    public P_ShopData? ShopData;
}

public sealed class C2S_MemberShipDailyReward
{
    public string ShopRecordID = ""; // shop record id of the membership
}

public sealed class S2C_MemberShipDailyReward
{
    public string ShopRecordID = "";
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_SuppliesGroupList;

public sealed class S2C_SuppliesGroupList
{
    public OrderedDictionary<string, P_SuppliesGroupData> SuppliesGroupList = []; // every tab's lineup, by tab id
}

public sealed class C2S_ResetSuppliesGroup
{
    public string TabID = ""; // tab to renew now
}

public sealed class S2C_ResetSuppliesGroup
{
    public P_RewardedData? Pay;
    public P_SuppliesGroupData? SuppliesGroupData;
}

public sealed class C2S_BuySupplies
{
    public string TabID = ""; // supplies tab id
    public long GUID;
    public int Index; // good's position in SuppliesList
}

public sealed class S2C_BuySupplies
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
    public P_SuppliesGroupData? SuppliesGroupData; // tab's lineup with the good marked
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
    public P_RewardedData? RewardedData; // slots granted (type InventorySlot)
    public int InventorySlotCharge;
}

public sealed class C2S_UseItem
{
    public const int Most = 1000; // the most items of a kind that the server accepts at once
    public OrderedDictionary<string, UseItem> UseItemList = [];

    public sealed class UseItem
    {
        public int CurStack; // how many the client sees on hand
        public int Stack; // how many to use
    }
}

public sealed class S2C_UseItem
{
    public List<P_RewardedData> UseList = []; // items spent, as their new stacks
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_SellItem
{
    public OrderedDictionary<string, SellItem> SellItemList = [];

    public sealed class SellItem
    {
        public int CurStack; // how many the client sees on hand
        public int Stack; // how many to sell
    }
}

public sealed class S2C_SellItem
{
    public List<P_RewardedData> SellList = []; // items sold, as their new stacks
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_SelectBox
{
    public string ItemID = ""; // choice box opened
    public OrderedDictionary<string, int> SelectList = []; // boxes to open for each choice, by its row id in the table of choices
}

public sealed class S2C_SelectBox
{
    public List<P_RewardedData> RewardList = [];
}
