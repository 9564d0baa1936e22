namespace Vimra.Game;

/// <summary>A boost card of a collection.</summary>
public sealed class COLLECTION_BOOSTCARD_DATA
{
    public int Id;

    /// <summary>The collection.</summary>
    public int GroupId;

    /// <summary>The kind of card, a <see cref="BOOSTCARD_DATA.GroupId"/>.</summary>
    public int BoostGroupId;

    /// <summary>Whether the card is shown and counts.</summary>
    public bool IsView;
}

/// <summary>The boost cards of the collections.</summary>
public sealed class COLLECTION_BOOSTCARD_DATA_LIST : DataClassParent
{
    /// <summary>The shown cards of each collection.</summary>
    public OrderedDictionary<int, List<COLLECTION_BOOSTCARD_DATA>> m_GroupDic = [];
    public OrderedDictionary<int, COLLECTION_BOOSTCARD_DATA> m_Dic = [];

    protected override void Load()
    {
        m_Dic = TableReader.Read("BoostCollectionData", (COLLECTION_BOOSTCARD_DATA row) => row.Id);
        m_GroupDic = m_Dic.Values.Where(row => row.IsView).InGroups(row => row.GroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(35)]
    public COLLECTION_BOOSTCARD_DATA_LIST dataCollectionBoostCard = new();
}
