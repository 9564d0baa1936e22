namespace Vimra.Game;

/// <summary>An item, or a currency in the guise of one.</summary>
[Remarks("Is_ShipInitialization", "CoinType", "Price")]
public class ITEM_DATA
{
    [Column("Id")]
    public int id;
    public SideType Side;

    /// <summary>
    /// The kind of the item, together with <see cref="SubType"/>. The methods of <see cref="ITEM_DATA_LIST"/> know the pairs.
    /// </summary>
    public int MainType;
    public int SubType;

    /// <summary>
    /// A value that depends on the kind: for a ticket the kind of case, for a box its rewards, for a data tape the ship group.
    /// </summary>
    public int Value;
    public int Grade;
    public int Level;
    public int Is_View;
    public int Is_Get;
    public int Is_Sell;

    [Column("Is_guildrequest")]
    public bool Is_GuildRequest;
    public bool Is_GuildDonation;
    public int Stack;
    public int Price_Money;
    public int Price_Cash;
    public int Price_CP;
    public int Price_DP;
    public int Price_SP;
    public int Price_BP;

    [Column("Price_GP")]
    public int Sell_GuildPoint;
    public RewardType Sell_CoinType;
    public int Sell_Price;
    public int Exp;

    [Column("GuildrequestCount")]
    public int GuildRequestCount;
    public int GuildRequestCon;

    /// <summary>The id of the places where the item can be had, in <see cref="RADER_DATA_LIST"/>.</summary>
    public int raderId;
    public int Icon;
    public int StringId;
    public int GuildDonationExp;
    public int GuildDonationCon;

    // The stages that give the item: side, era or tab, level and stage, joined by '_'; for daily battles, side and group.
    public HashSet<string> RadarStageMove = [];
    public HashSet<string> RadarBattleMove = [];
    public HashSet<string> RadarDailyMove = [];
}

/// <summary>All items, by id.</summary>
public class ITEM_DATA_LIST : DataClassParent
{
    /// <summary>The flight log that the hangar's guide gives.</summary>
    public const int GuideLog = 5103;

    public OrderedDictionary<int, ITEM_DATA> dic = [];

    /// <summary>The ticket of each kind of case.</summary>
    public OrderedDictionary<GachaTicketType, ITEM_DATA> dicGachaTicket = [];
    public OrderedDictionary<int, ITEM_DATA> dicSelectBoxItem = [];

    protected override void Load()
    {
        dic = TableReader.Read("ItemData", (ITEM_DATA row) => row.id);
        dicGachaTicket = [];
        dicSelectBoxItem = [];
        foreach (var item in dic.Values)
            if (IsCaseTicket(item.MainType, item.SubType))
                dicGachaTicket.TryAdd((GachaTicketType)item.Value, item);
            else if (IsSelectBox(item.MainType, item.SubType))
                dicSelectBoxItem.Add(item.id, item);
    }

    // The kinds of items: pairs of MainType and SubType.

    /// <summary>Whether the item is used by selling it.</summary>
    public static bool IsPurse(int main, int sub) => (main, sub) is (1, 1);

    public static bool IsDataTape(int main, int sub) => (main, sub) is (2, 1);

    /// <summary>Whether the parts of ships take the item.</summary>
    static bool IsMaterial(int main, int sub) => (main, sub) is (3, 1);

    public static bool IsDecal(int main, int sub) => (main, sub) is (4, 1);

    public static bool IsShipLevelUpItem(int main, int sub) => (main, sub) is (5, 1);

    public static bool IsClearTicket(int main, int sub) => (main, sub) is (5, 2);

    public static bool IsRandomBox(int main, int sub) => (main, sub) is (5, 3);

    /// <summary>Whether the item is fuel.</summary>
    public static bool IsZentrite(int main, int sub) => (main, sub) is (5, 4);

    public static bool IsPackgeBox(int main, int sub) => (main, sub) is (5, 5);

    /// <summary>Whether the item opens a case in the shop.</summary>
    public static bool IsCaseTicket(int main, int sub) => (main, sub) is (5, 7);

    /// <summary>Whether the item is a box from which the player picks one thing.</summary>
    public static bool IsSelectBox(int main, int sub) => (main, sub) is (5, 8);

    // Groups of several kinds.

    /// <summary>Whether the item is a box that the server opens.</summary>
    public static bool IsUsePacket(int main, int sub) => IsRandomBox(main, sub) || IsPackgeBox(main, sub);

    /// <summary>Whether the item is a box of any kind.</summary>
    public static bool IsBox(int main, int sub) => IsUsePacket(main, sub) || IsSelectBox(main, sub);

    public static bool IsUse(int main, int sub) =>
        IsPurse(main, sub) || IsUsePacket(main, sub) || IsZentrite(main, sub);

    /// <summary>Whether the picture has the frame of the item's grade.</summary>
    public static bool IsGradeItem(int main, int sub) =>
        IsGraded(main, sub) || IsZentrite(main, sub) || IsCaseTicket(main, sub);

    /// <summary>Whether the picture has a small card in the corner.</summary>
    public static bool IsIcon(int main, int sub) => IsGraded(main, sub) || IsSelectBox(main, sub);

    static bool IsGraded(int main, int sub) =>
        IsPurse(main, sub) || IsMaterial(main, sub) || IsShipLevelUpItem(main, sub);

    /// <summary>Sets the value to the item that stands for a currency. For all other types the value stays.</summary>
    public static void GetTypeRecordID(RewardType type, ref int value) =>
        value = Utility.GetRecoridID(type) is > 0 and var item ? item : value;

    /// <summary>Whether a reward is a random box. Players open those one by one, so "Collect all" leaves them out.</summary>
    public bool IsRandomBox(RewardType type, int id) =>
        type == RewardType.Item && dic.TryGetValue(id, out var item) && IsRandomBox(item.MainType, item.SubType);

    /// <summary>The rewards that a box holds or draws from; null for anything but a box.</summary>
    public List<REWARD_DATA>? GetRewardDatas(int id)
    {
        if (!dic.TryGetValue(id, out var item))
            return null;
        var rewards = PLAY_DATA.ins.dataReward;
        return IsPackgeBox(item.MainType, item.SubType) ? rewards.dicPackGroup.GetValueOrDefault(item.Value)
            : IsRandomBox(item.MainType, item.SubType) ? rewards.dicGroup.GetValueOrDefault(item.Value)
            : null;
    }

    /// <summary>The number of an item that an account has.</summary>
    public static int GetItemAllCount(string value, P_UserData account)
    {
        int count = 0;
        foreach (var item in account.ItemList.Values)
            if (item.RecordID == value)
                count += item.Stack;
        return count;
    }
}

public partial class PLAY_DATA
{
    [Table(9)]
    public ITEM_DATA_LIST dataItem = new();
}
