namespace Vimra.Game;

/// <summary>The mission of a flight through a boss stage.</summary>
public class WAVE_MISSION_DATA
{
    public int Id;
    public WAVE_MISSION_DATA_LIST.TYPE Type;

    /// <summary>The boss, by the id of its row among the enemies.</summary>
    public int Boss_id;

    /// <summary>The speed of the flight in units a second.</summary>
    public int Speed;

    /// <summary>How far ahead the camera looks.</summary>
    public float Camera_Z;

    /// <summary>The point of the path, from 1, to which the flight returns at its end; below 2 for the first.</summary>
    public int Loop_index;

    /// <summary>
    /// The parts of the boss that count for the mission when they are destroyed, by the ids of their rows among the enemies. They are
    /// texts, as in the battle's count of destroyed enemies.
    /// </summary>
    [Split]
    public string[] Destroy_enemy = [];

    /// <summary>How many of them must be destroyed, all kinds together.</summary>
    public int Count;

    /// <summary>The parts that fight, by the same ids.</summary>
    [Split]
    public int[] Action_enemy = [];

    /// <summary>
    /// The parts that are gone when the next path begins. What is left of their hulls goes to <see cref="Action_enemy"/>.
    /// </summary>
    [Split]
    public int[] Next_enemy = [];

    public string Icon = "";
}

/// <summary>The missions of all flights through boss stages, by id.</summary>
public class WAVE_MISSION_DATA_LIST : DataClassParent
{
    /// <summary>The aims of a path past the boss. The next path begins when the aim is reached.</summary>
    public enum TYPE
    {
        /// <summary>Fly to its end.</summary>
        POINT_FINISH,

        /// <summary>Shoot off parts. Until then the path is flown again and again.</summary>
        DESTROY_ENEMY,

        /// <summary>Shoot off parts while the path lasts. At its end the flight goes on in any case.</summary>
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
