namespace Vimra.Game;

/// <summary>A collection of boost cards.</summary>
public sealed class COLLECTION_BOOSTCARD_GROUP_DATA : COLLECTION_GROUP_DATA
{
    /// <summary>The kind of cards whose icon the collection has.</summary>
    [NoColumn]
    public BoostCardType Icon;

    /// <summary>The icon as the table names it, such as "BoostType_Attack".</summary>
    [Column("Icon")]
    public string IconName = "";
}

/// <summary>The collections of boost cards.</summary>
public sealed class COLLECTION_BOOSTCARD_GROUP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, COLLECTION_BOOSTCARD_GROUP_DATA> m_Dic = [];

    protected override void Load()
    {
        m_Dic = TableReader.Read("BoostCollectionGroupData", (COLLECTION_BOOSTCARD_GROUP_DATA row) => row.GroupId);
        foreach (var group in m_Dic.Values)
            if (Enum.TryParse(group.IconName.Replace("BoostType_", ""), out BoostCardType type))
                group.Icon = type;
    }
}

public partial class PLAY_DATA
{
    [Table(36)]
    public COLLECTION_BOOSTCARD_GROUP_DATA_LIST dataCollectionBoostCardGroup = new();
}
