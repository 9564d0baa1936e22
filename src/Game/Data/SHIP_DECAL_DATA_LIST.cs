namespace Vimra.Game;

/// <summary>A paint that a ship can wear.</summary>
public sealed class SHIP_DECAL_DATA
{
    public int itemId;
    public int shipGroupId;

    /// <summary>The number of the paint among those of the ship; 1 is the one it comes with.</summary>
    public int SlotId;

    /// <summary>The stats that the paint raises; <c>NONE</c> for nothing.</summary>
    public StatCode[] StatCode = new StatCode[3];

    /// <summary>Hundredths of a percent.</summary>
    public int[] StatValue = new int[3];

    [Column("Ship_Decal"), ZeroIsNone]
    public string ShipDecal = "";

    [Column("Tekko_Decal"), ZeroIsNone]
    public string TekkoDecal = "";
    public string ShipIcon = "";

    [Column("Ship_DecalIcon")]
    public string ShipDecalIcon = "";
    public int StringId;

    /// <summary>The fraction by which the paint raises a stat.</summary>
    public float ShareOf(StatCode code) => StatColumns.SumOf(StatCode, StatValue, code) * 0.0001f;
}

/// <summary>The paints of all ships, by their items.</summary>
public sealed class SHIP_DECAL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHIP_DECAL_DATA> dic = [];

    /// <summary>The paints of each ship group.</summary>
    public OrderedDictionary<int, List<int>> dicGroup = [];

    /// <summary>The number of paints for the ships of each side.</summary>
    public Dictionary<SideType, int> dicSideCnt = [];

    protected override void Load()
    {
        dic = TableReader.Read("ShipDecalData", (SHIP_DECAL_DATA row) => row.itemId);
        dicGroup = dic.Values.InGroups(row => row.shipGroupId, row => row.itemId);
        dicSideCnt = [];
        foreach (var decal in dic.Values)
            if (PLAY_DATA.ins.dataShip.GetShipDataToGroupID(decal.shipGroupId) is { } ship)
                dicSideCnt[ship.type_side] = dicSideCnt.GetValueOrDefault(ship.type_side) + 1;
    }
}

public partial class PLAY_DATA
{
    [Table(4)]
    public SHIP_DECAL_DATA_LIST dataShipDecal = new();
}
