namespace Vimra.Game;

/// <summary>Goods that are paid with case points.</summary>
public sealed class GACHASHOP_DATA
{
    public int Id;

    /// <summary>The group of the goods. The running event tells which group is sold.</summary>
    public int GroupId;
    public RewardType RewardType;
    public string RecordId = "";
    public int Stack;

    /// <summary>Not read by the game.</summary>
    public int Is_Repurchase;

    /// <summary>The price in case points.</summary>
    public int Cost;
}

/// <summary>All goods that are paid with case points.</summary>
public sealed class GACHASHOP_DATA_LIST : DataClassParent
{
    public List<GACHASHOP_DATA> dic = [];
    public OrderedDictionary<int, List<GACHASHOP_DATA>> dicGroup = [];

    /// <summary>The percentage by which an event makes goods cheaper than usual.</summary>
    public int SaleOf(GACHASHOP_DATA goods)
    {
        var usual = dicGroup
            .GetValueOrDefault(0)
            ?.Find(it => (it.RewardType, it.RecordId) == (goods.RewardType, goods.RecordId));
        if (usual is not { Cost: > 0 } || goods.Stack <= 0)
            return 0;
        long percent = 100L * goods.Cost * usual.Stack / ((long)usual.Cost * goods.Stack);
        return (int)Math.Max(0, 100 - percent);
    }

    protected override void Load()
    {
        dic = TableReader.Read<GACHASHOP_DATA>("GachaShopData");
        dicGroup = dic.InGroups(row => row.GroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(20)]
    public GACHASHOP_DATA_LIST dataGachaShop = new();
}
