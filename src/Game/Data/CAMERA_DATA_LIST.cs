namespace Vimra.Game;

/// <summary>A place of the battle's camera.</summary>
public class CAMERA_DATA
{
    public enum Mode
    {
        Defualt,
        TopView,

        /// <summary>The view from above, in which ships can also fly ahead and back.</summary>
        TopViewMoveY,
    }

    public int id;

    /// <summary>Degrees by which the camera looks down.</summary>
    public float LookRotation_X;

    /// <summary>The height of the camera over its usual place.</summary>
    public float LookForward_Y;

    /// <summary>How far the camera is before its usual place.</summary>
    public float LookForward_Z;

    /// <summary>The width by which the ships have more room to the sides.</summary>
    public int ADD_MOVE_LENGHT;

    /// <summary>The width by which the camera has more room to the sides.</summary>
    public int ADD_CAM_MOVE_LENGHT;

    /// <summary>Seconds that the camera takes to come here.</summary>
    [Scale(0.001)]
    public float Camera_Move_Time;

    /// <summary>1 if the battle returns to this camera after others.</summary>
    public int Is_CameraFix;

    /// <summary>A camera replaces the present one only if its own priority isn't greater.</summary>
    public int OrderPriority;
    public Mode Camera_ModeCheck;

    /// <summary>
    /// The id of the factors that hold while this camera is used, in <see cref="SHIP_ADDITONAL_DATA_LIST"/>; 0 for none.
    /// </summary>
    public int ShipAdditional;

    public int TopViewCheck => Camera_ModeCheck == Mode.Defualt ? 0 : 1;
}

/// <summary>All cameras, by id.</summary>
public class CAMERA_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, CAMERA_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("CameraData", (CAMERA_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(111, InFirstRun = true)]
    public CAMERA_DATA_LIST dataCamera = new();
}
