namespace Vimra.Game;

/// <summary>The mission of a flight through a boss stage.</summary>
public class WAVE_MISSION_DATA
{
    public int Id;
    public WAVE_MISSION_DATA_LIST.TYPE Type;
    public int Boss_id;
    public int Speed;
    public float Camera_Z;
    public int Loop_index;

    /// <summary>The parts of the boss that must be destroyed.</summary>
    [Split]
    public string[] Destroy_enemy = [];

    public int Count;

    /// <summary>The parts that fight.</summary>
    [Split]
    public int[] Action_enemy = [];

    [Split]
    public int[] Next_enemy = [];

    public string Icon = "";
}

/// <summary>All such missions, by id.</summary>
public class WAVE_MISSION_DATA_LIST : DataClassParent
{
    public enum TYPE
    {
        POINT_FINISH,
        DESTROY_ENEMY,
        DESTROY_ENEMY_POINT,
        DESTROY_ENEMY_END,
    }

    public OrderedDictionary<int, WAVE_MISSION_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("WaveMissionData", (WAVE_MISSION_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(75)]
    public WAVE_MISSION_DATA_LIST dataWaveMission = new();
}
