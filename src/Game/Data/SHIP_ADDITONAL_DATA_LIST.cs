namespace Vimra.Game;

/// <summary>Factors that hold while a camera is used that names them.</summary>
public class SHIP_ADDITONAL_DATA
{
    public int id;

    // The scale of the player's ship, for each of the five sizes.
    [Scale(0.01)]
    public float ShipSize_VerySmall = 1;

    [Scale(0.01)]
    public float ShipSize_Small = 1;

    [Scale(0.01)]
    public float ShipSize_Medium = 1;

    [Scale(0.01)]
    public float ShipSize_large = 1;

    [Scale(0.01)]
    public float ShipSize_Extreme = 1;

    // The speed of the player's ship and its bullets.
    [Scale(0.01)]
    public float PC_ShipSpeed = 1;

    [Scale(0.01)]
    public float PC_beamSpeed = 1;

    [Scale(0.01)]
    public float PC_tailSpeed = 1;

    [Scale(0.01)]
    public float PC_missileSpeed = 1;

    // The flight of items; -1 for no change.
    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_View_Speed = -1;

    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_View_Degree = -1;

    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_Magnetic_Degree = -1;

    [Scale(0.01, KeepsMinusOne = true)]
    public float Item_Magnetic_Speed = -1;

    [Scale(0.001, KeepsMinusOne = true)]
    public float Item_Topview_speed = -1;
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
