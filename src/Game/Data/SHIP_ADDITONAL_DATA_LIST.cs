namespace Vimra.Game;

/// <summary>Factors that hold while a camera is used that names them.</summary>
public class SHIP_ADDITONAL_DATA
{
    public int id;

    /// <summary>The scale of very small ships (<see cref="SHIP_DATA.Size_Type"/>).</summary>
    [Scale(0.01)]
    public float ShipSize_VerySmall = 1;

    /// <summary>The scale of small ships (<see cref="SHIP_DATA.Size_Type"/>).</summary>
    [Scale(0.01)]
    public float ShipSize_Small = 1;

    /// <summary>The scale of medium-sized ships (<see cref="SHIP_DATA.Size_Type"/>).</summary>
    [Scale(0.01)]
    public float ShipSize_Medium = 1;

    /// <summary>The scale of large ships (<see cref="SHIP_DATA.Size_Type"/>).</summary>
    [Scale(0.01)]
    public float ShipSize_large = 1;

    /// <summary>The scale of the largest ships (<see cref="SHIP_DATA.Size_Type"/>).</summary>
    [Scale(0.01)]
    public float ShipSize_Extreme = 1;

    /// <summary>The factor for the speed of the player's ships.</summary>
    [Scale(0.01)]
    public float PC_ShipSpeed = 1;

    /// <summary>The factor for the speed of beams.</summary>
    [Scale(0.01)]
    public float PC_beamSpeed = 1;

    /// <summary>The factor for the speed of shots with a tail.</summary>
    [Scale(0.01)]
    public float PC_tailSpeed = 1;

    /// <summary>The factor for the speed of missiles.</summary>
    [Scale(0.01)]
    public float PC_missileSpeed = 1;

    /// <summary>The seconds in which items scatter; -1 for as long as usual.</summary>
    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_View_Speed = -1;

    /// <summary>How far to the side items scatter; -1 for as far as usual. No angle, whatever the name says.</summary>
    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_View_Degree = -1;

    /// <summary>The distance at which ships draw items near; -1 for the usual one. No angle, whatever the name says.</summary>
    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_Magnetic_Degree = -1;

    /// <summary>The speed in units a second of items that are drawn near; -1 for the usual one.</summary>
    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_Magnetic_Speed = -1;

    /// <summary>The factor for the speed of drifting items; -1 for no change.</summary>
    [Scale(0.001, KeepsMinusOne = true)]
    public float Item_Topview_speed = -1;

    /// <summary>A value of a camera's row; null if the row leaves the usual one (-1), or if there is no row.</summary>
    public static float? IfSet(float? value) => value is null or -1 ? null : value;
}

/// <summary>The factors of all cameras, by id.</summary>
public class SHIP_ADDITONAL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHIP_ADDITONAL_DATA> m_Dic = [];

    protected override void Load() =>
        m_Dic = TableReader.Read("ShipAdditionalData", (SHIP_ADDITONAL_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(129, InFirstRun = true)]
    public SHIP_ADDITONAL_DATA_LIST dataShipAdditional = new();
}
