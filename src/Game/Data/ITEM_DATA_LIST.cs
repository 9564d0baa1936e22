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

    /// <summary>The second half of the kind.</summary>
    public int SubType;

    /// <summary>
    /// A value that depends on the kind: for a ticket the kind of case, for a box its rewards, for a data tape the ship group.
    /// </summary>
    public int Value;

    /// <summary>The grade, which the frame of the picture shows; 0 for none.</summary>
    public int Grade;

    /// <summary>Not read by the game.</summary>
    public int Level;

    /// <summary>Not 0 if the inventory shows the item.</summary>
    public int Is_View;

    /// <summary>Not 0 if players can get the item. The check of the content then looks for a table that gives it.</summary>
    public int Is_Get;

    /// <summary>Not 0 if players can sell the item.</summary>
    public int Is_Sell;

    /// <summary>Whether members of a guild can ask each other for the item.</summary>
    [Column("Is_guildrequest")]
    public bool Is_GuildRequest;

    /// <summary>Whether members can donate the item to their guild.</summary>
    public bool Is_GuildDonation;

    /// <summary>Above 1 if several share a place in the inventory.</summary>
    public int Stack;

    /// <summary>The price in credits, where supplies sell the item.</summary>
    public int Price_Money;

    /// <summary>The price in crystals, where supplies sell the item.</summary>
    public int Price_Cash;

    /// <summary>The price in league points, where supplies sell the item.</summary>
    public int Price_CP;

    /// <summary>The price in data points, where supplies sell the item.</summary>
    public int Price_DP;

    /// <summary>The price in friend points, where supplies sell the item.</summary>
    public int Price_SP;

    /// <summary>The price in boost points, where supplies sell the item.</summary>
    public int Price_BP;

    /// <summary>The price in guild points, where the guild's shop sells the item.</summary>
    [Column("Price_GP")]
    public int Sell_GuildPoint;

    /// <summary>The currency for which players sell the item.</summary>
    public RewardType Sell_CoinType;

    /// <summary>The amount that players get for one.</summary>
    public int Sell_Price;

    /// <summary>Not read by the game: the experience of a flight log is its <see cref="Value"/>.</summary>
    public int Exp;

    /// <summary>The number that a member asks for at a time.</summary>
    [Column("GuildrequestCount")]
    public int GuildRequestCount;

    /// <summary>The contribution to the guild that a member earns by giving one.</summary>
    public int GuildRequestCon;

    /// <summary>The id of the places where the item can be had, in <see cref="RADER_DATA_LIST"/>.</summary>
    public int raderId;

    /// <summary>The picture, a row of <see cref="PLAY_DATA.resItemIcons"/>.</summary>
    public int Icon;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strItem"/>.</summary>
    public int StringId;

    /// <summary>Not read by the game: system values say what donations of each grade bring.</summary>
    public int GuildDonationExp;

    /// <summary>Not read by the game, like <see cref="GuildDonationExp"/>.</summary>
    public int GuildDonationCon;

    /// <summary>The stages of the campaign that give the item: side, era, difficulty and id, joined by '_'.</summary>
    public HashSet<string> RadarStageMove = [];

    /// <summary>The stages of battle records that give the item: side, tab, difficulty and id, joined by '_'.</summary>
    public HashSet<string> RadarBattleMove = [];

    /// <summary>The daily battles that give the item: side and group, joined by '_'.</summary>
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

    /// <summary>The select boxes by id.</summary>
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
    public static bool IsMaterial(int main, int sub) => (main, sub) is (3, 1);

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
