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

/// <summary>The missions of all flights through boss stages, by id.</summary>
public class WAVE_MISSION_DATA_LIST : DataClassParent
{
    /// <summary>The aims of a way past the boss. The next way begins when the aim is reached.</summary>
    public enum TYPE
    {
        /// <summary>Fly to its end.</summary>
        POINT_FINISH,

        /// <summary>Shoot off parts. Until then the way is flown again and again.</summary>
        DESTROY_ENEMY,

        /// <summary>Shoot off parts on the way. At its end the flight goes on in any case.</summary>
        DESTROY_ENEMY_POINT,

        /// <summary>Bring down the boss itself, which ends the flight.</summary>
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
