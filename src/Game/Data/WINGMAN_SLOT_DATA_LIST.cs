namespace Vimra.Game;

/// <summary>A level of a ship's place for wingmen: its conditions, and the share of the wingmen's values that counts.</summary>
public class WINGMAN_SLOT_DATA
{
    [Column("SlotLevel")]
    public int slotLevel;

    /// <summary>The ship's grade that the level takes.</summary>
    [Column("ShipGrade")]
    public int shipGrade;

    /// <summary>The ship's level that the level takes.</summary>
    [Column("ShipLevel")]
    public int shipLevel;

    /// <summary>The credits that the level costs.</summary>
    [Column("Cost")]
    public int cost;

    /// <summary>The share of the wingmen's power that counts.</summary>
    [Scale(0.001)]
    public float Rate_ap_power_apply;

    /// <summary>The share of the wingmen's hulls that counts.</summary>
    [Scale(0.001)]
    public float Rate_ap_HP_apply;

    /// <summary>The share of the wingmen's shields that counts.</summary>
    [Scale(0.001)]
    public float Rate_ap_shield_apply;
}

/// <summary>All levels of the place for wingmen.</summary>
public class WINGMAN_SLOT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, WINGMAN_SLOT_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("WingManSlotData", (WINGMAN_SLOT_DATA row) => row.slotLevel);
}

public partial class PLAY_DATA
{
    [Table(70)]
    public WINGMAN_SLOT_DATA_LIST dataWingmanSlot = new();
}
