namespace Vimra.Game;

/// <summary>A ship of a collection.</summary>
public sealed class COLLECTION_SHIP_DATA
{
    public int Id;
    public string Desc = "";

    /// <summary>The collection.</summary>
    public int GroupId;

    /// <summary>The ship in any grade, a <see cref="SHIP_DATA.ShipGroupId"/>.</summary>
    public int ShipGroupId;

    /// <summary>Whether the ship is shown and counts.</summary>
    public bool IsView;
}

/// <summary>The ships of the collections.</summary>
public sealed class COLLECTION_SHIP_DATA_LIST : DataClassParent
{
    /// <summary>The shown ships of each collection.</summary>
    public OrderedDictionary<int, List<COLLECTION_SHIP_DATA>> m_GroupDic = [];
    public OrderedDictionary<int, COLLECTION_SHIP_DATA> m_Dic = [];

    protected override void Load()
    {
        m_Dic = TableReader.Read("ShipCollectionData", (COLLECTION_SHIP_DATA row) => row.Id);
        m_GroupDic = m_Dic.Values.Where(row => row.IsView).InGroups(row => row.GroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(33)]
    public COLLECTION_SHIP_DATA_LIST dataCollectionShip = new();
}
