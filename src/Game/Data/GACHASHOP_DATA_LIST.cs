namespace Vimra.Game;

/// <summary>Something that case points buy.</summary>
public sealed class GACHASHOP_DATA
{
    public int Id;

    /// <summary>The event that runs names its group.</summary>
    public int GroupId;
    public RewardType RewardType;
    public string RecordId = "";
    public int Stack;
    public int Is_Repurchase;
    public int Cost;
}

/// <summary>What case points buy.</summary>
public sealed class GACHASHOP_DATA_LIST : DataClassParent
{
    public List<GACHASHOP_DATA> dic = [];
    public OrderedDictionary<int, List<GACHASHOP_DATA>> dicGroup = [];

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
