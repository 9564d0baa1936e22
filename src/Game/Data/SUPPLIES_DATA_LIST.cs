namespace Vimra.Game;

/// <summary>The goods that a tab of the supplies may offer.</summary>
public sealed class SUPPLIES_DATA
{
    [Column("Id")]
    public int id;

    /// <summary>The goods, groups of <see cref="PLAY_DATA.dataReward"/>; 0 for an empty place.</summary>
    public int[] Reward = new int[20];
    public int TabId;
}

/// <summary>The goods that the supplies may offer.</summary>
public sealed class SUPPLIES_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SUPPLIES_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("SuppliesData", (SUPPLIES_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(10)]
    public SUPPLIES_DATA_LIST dataSupplies = new();
}
