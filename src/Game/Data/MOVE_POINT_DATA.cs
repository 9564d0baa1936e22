namespace Vimra.Game;

/// <summary>A flight path: its points and what its maker wrote about it.</summary>
public class POINT_DATA
{
    public List<POINT> data = [];
    public string desc = "";

    /// <summary>Cells before the first point that are no points themselves.</summary>
    internal string Unknown = "";
}

/// <summary>
/// A point of a path. What it does beyond its place is in <see cref="dicData"/>, by the keys of the path table.
/// </summary>
public class POINT
{
    public System.Numerics.Vector3 vec;

    /// <summary>A factor: 1 is the normal speed.</summary>
    public float speed = 1;
    public string ani = "";

    /// <summary>Only values other than 0 are here.</summary>
    public Dictionary<int, float> dicData = [];

    /// <summary>Words behind this point in the file that the game doesn't know, and the next cells that are no points.</summary>
    internal string Unknown = "";
}

/// <summary>
/// All flight paths, by id. A line of the file is a path: <c>12,dive in,P:0_40_600|S:120,P:0_0_200</c>. The stage editor
/// changes them and writes the file back.
/// </summary>
public partial class MOVE_POINT_DATA : DataClassParent
{
    // Keys of POINT.dicData. Those of a flight through a boss stage move its camera and the player's ship.
    public const int CAM_MOVE_Z = 0;
    public const int ROT_SPEED = 1;
    public const int VEC_CAM_ROT_X = 2;
    public const int VEC_CAM_ROT_Y = 3;
    public const int VEC_CAM_ROT_Z = 4;
    public const int VEC_SHIP_ROT_X = 5;
    public const int VEC_SHIP_ROT_Y = 6;
    public const int VEC_SHIP_ROT_Z = 7;
    public const int IS_ROT_LOCK = 8;
    public const int IS_CONTROL_LOCK = 9;
    public const int IS_END_GAME = 10;
    public const int IS_END_MOVE = 11;

    /// <summary>Seconds to wait; below 0, -n/1000: until the wave counter is above n.</summary>
    public const int TIME_STOP = 12;

    /// <summary>Hundreds of degrees.</summary>
    public const int ROT_Z = 13;

    /// <summary>Milliseconds that the roll takes.</summary>
    public const int ROT_TYPE = 14;

    /// <summary>The wave whose enemies come at this point.</summary>
    public const int CALL = 15;
    public const int VEC_LOOK_X = 16;
    public const int VEC_LOOK_Y = 17;
    public const int VEC_LOOK_Z = 18;
    public const int SPEED_SHIP_ROT = 19;
    public const int SPEED_CAM_ROT = 20;
    public const int SPEED_CAM_Z = 21;
    public const int MOVE_MAX = 22;
    public const int MOVE_MAX_CAM = 23;

    /// <summary>Whether enemies begin to attack here, or stop; 0 if they go on as before.</summary>
    public const int MOVE_ATK = 24;
    public const int BeginAttack = 1;
    public const int StopAttack = 2;
    public const int MOVE_SK = 25;
    public const int VEC_LOOK_TYPE = 26;

    /// <summary>Milliseconds.</summary>
    public const int TIME_LOOK = 27;

    public OrderedDictionary<int, POINT_DATA> dic = [];

    /// <summary>Keeps a value of a point; 0 takes it away.</summary>
    public void SetValue(POINT data, int key, float value)
    {
        if (value == 0)
            data.dicData.Remove(key);
        else
            data.dicData[key] = value;
    }

    /// <summary>Rounds a value of a point to what the file can hold.</summary>
    public static float Round(int key, float value) =>
        MathF.Round(value, words.First(it => it.Key <= key && key < it.Key + it.Count).Decimals);

    public float GetValue(POINT data, int key) => data.dicData.GetValueOrDefault(key);

    public int GetValueInt(POINT data, int key) => (int)MathF.Round(GetValue(data, key));

    /// <summary>A value of a point of a path; 0 when there is no such point.</summary>
    public float GetValue(int point, int value, int key) =>
        dic.TryGetValue(point, out var path) && value >= 0 && value < path.data.Count
            ? GetValue(path.data[value], key)
            : 0;

    public int GetValueInt(int point, int value, int key) => (int)MathF.Round(GetValue(point, value, key));
}

public partial class PLAY_DATA
{
    /// <summary>Loaded when the first battle begins.</summary>
    public MOVE_POINT_DATA dataMovePoint = new();
}
