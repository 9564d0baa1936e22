namespace Vimra.Game;

/// <summary>The reward for a number of ships or cards of a collection.</summary>
public sealed class COLLECTION_GROUP_REWARD_DATA
{
    /// <summary>The number of ships or cards that earns the reward; below 1 for no reward.</summary>
    public int RewardCondition;
    public RewardType RewardType;
    public int RecordId;
    public int Stack;
}

/// <summary>A collection of ships or of boost cards.</summary>
[Remarks("UnlockAccountLv", "UnlockCode", "UnlockValue", "UnlockCount")]
public abstract class COLLECTION_GROUP_DATA
{
    public int GroupId;
    public SideType SideType;

    /// <summary>The steps in their order, which the account notes by number.</summary>
    [Numbered]
    public COLLECTION_GROUP_REWARD_DATA[] Reawrds = [];
    public string Image = "";

    /// <summary>
    /// The texts, a row of <see cref="PLAY_DATA.strCollectionList"/> or <see cref="PLAY_DATA.strCollectionBoostCardList"/>.
    /// </summary>
    public int StringId;
}

/// <summary>A collection of ships.</summary>
public sealed class COLLECTION_SHIP_GROUP_DATA : COLLECTION_GROUP_DATA
{
    public string Desc = "";

    /// <summary>The icon, a row of <see cref="PLAY_DATA.resShipBattleIcons"/>.</summary>
    public int Icon;
}

/// <summary>The collections of ships.</summary>
public sealed class COLLECTION_SHIP_GROUP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, COLLECTION_SHIP_GROUP_DATA> m_Dic = [];

    protected override void Load() =>
        m_Dic = TableReader.Read("ShipCollectionGroupData", (COLLECTION_SHIP_GROUP_DATA row) => row.GroupId);
}

public partial class PLAY_DATA
{
    [Table(34)]
    public COLLECTION_SHIP_GROUP_DATA_LIST dataCollectionShipGroup = new();
}
