namespace Vimra.Game;

/// <summary>One step of a package that pays as the account rises.</summary>
public sealed class LEVELPACK_DATA
{
    public int Id;

    /// <summary>The package, which the shop's goods name.</summary>
    public int GroupId;

    /// <summary>The account level that opens it.</summary>
    public int Level;

    [Numbered(Key = nameof(LEVELPACK_REWARD_DATA.rewardType))]
    public LEVELPACK_REWARD_DATA[] rewardDatas = [];
}

public sealed class LEVELPACK_REWARD_DATA
{
    [Column("RewardType")]
    public RewardType rewardType;

    [Column("RecordId")]
    public int recordId;

    [Column("Stack")]
    public int stack;
}

/// <summary>The packages that pay as the account rises.</summary>
public sealed class LEVELPACK_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LEVELPACK_DATA> dic = [];
    public OrderedDictionary<int, List<LEVELPACK_DATA>> dicGroup = [];

    /// <summary>The ids of each group's steps.</summary>
    public OrderedDictionary<int, List<int>> dicId = [];

    protected override void Load()
    {
        dic = TableReader.Read("LevelPackData", (LEVELPACK_DATA row) => row.Id);
        dicGroup = dic.Values.InGroups(row => row.GroupId);
        dicId = dic.Values.InGroups(row => row.GroupId, row => row.Id);
    }
}

public partial class PLAY_DATA
{
    [Table(22)]
    public LEVELPACK_DATA_LIST dataLevelPack = new();
}
