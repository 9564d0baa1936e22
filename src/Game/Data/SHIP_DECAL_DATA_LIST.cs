namespace Vimra.Game;

/// <summary>A paint that a ship can wear.</summary>
public sealed class SHIP_DECAL_DATA
{
    /// <summary>The item that gives the paint, a row of <see cref="PLAY_DATA.dataItem"/>.</summary>
    public int itemId;
    public int shipGroupId;

    /// <summary>The number of the paint among those of the ship, from 1.</summary>
    public int SlotId;

    /// <summary>The stats that the paint raises; <c>NONE</c> for nothing.</summary>
    public StatCode[] StatCode = new StatCode[3];

    /// <summary>By how much the paint raises each stat, in hundredths of a percent.</summary>
    public int[] StatValue = new int[3];

    /// <summary>The paint of the model. Its number, after the last '_', chooses one of those that the model has.</summary>
    [Column("Ship_Decal"), ZeroIsNone]
    public string ShipDecal = "";

    /// <summary>Not read by the game.</summary>
    [Column("Tekko_Decal"), ZeroIsNone]
    public string TekkoDecal = "";

    /// <summary>The picture of the ship in this paint.</summary>
    public string ShipIcon = "";

    /// <summary>The picture of the paint itself, without ".png".</summary>
    [Column("Ship_DecalIcon")]
    public string ShipDecalIcon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strShipDecal"/>.</summary>
    public int StringId;

    /// <summary>Whether the ship comes with the paint.</summary>
    public bool IsOriginal => SlotId == 1;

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
