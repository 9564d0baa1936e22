namespace Vimra.Game;

/// <summary>The name of a kind of items.</summary>
public class ITEM_TYPE_DATA
{
    public int Id;
    public int MainType;
    public int SubType;

    /// <summary>1 for <see cref="ShowsNeed"/>.</summary>
    public int SuppliesTargetType;

    /// <summary>Whether screens tell how many a ship still needs, beside how many the player has.</summary>
    public bool ShowsNeed => SuppliesTargetType == 1;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strItemType"/>.</summary>
    public int StringId;
}

/// <summary>All kinds of items, by their two types.</summary>
public class ITEM_TYPE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<(int Main, int Sub), ITEM_TYPE_DATA> typeDic = [];
    public OrderedDictionary<int, ITEM_TYPE_DATA> idDic = [];

    protected override void Load()
    {
        typeDic = TableReader.Read("ItemTypeData", (ITEM_TYPE_DATA row) => (row.MainType, row.SubType));
        idDic = [];
        foreach (var type in typeDic.Values)
            idDic.TryAdd(type.Id, type);
    }
}

/// <summary>A tab of the inventory, with the kind of items that belong into it.</summary>
public class INVENTORY_TAB_DATA
{
    public int Id;

    /// <summary>The number of the tab. Rows with the same number share it.</summary>
    public int TabType;

    /// <summary>The kind of items in the tab; -1 for all, -2 for those that no other tab has.</summary>
    public int MainType;

    /// <summary>The second half of the kind.</summary>
    public int SubType;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strInventoryTab"/>.</summary>
    public int StringId;
}

/// <summary>The tabs of the inventory, in their order.</summary>
public class INVENTORY_TAB_DATA_LIST : DataClassParent
{
    public List<INVENTORY_TAB_DATA> m_List = [];

    protected override void Load() => m_List = TableReader.Read<INVENTORY_TAB_DATA>("InventoryTabData");
}

public partial class PLAY_DATA
{
    [Table(78)]
    public ITEM_TYPE_DATA_LIST dataItemType = new();

    [Table(8)]
    public INVENTORY_TAB_DATA_LIST dataInventoryTab = new();
}
