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
    /// <summary>The place, from where the path begins.</summary>
    public System.Numerics.Vector3 vec;

    /// <summary>A factor: 1 is the normal speed.</summary>
    public float speed = 1;

    /// <summary>The animation that begins here; empty for none.</summary>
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
    /// <summary>
    /// How far ahead the camera looks from here on, in a flight past a boss. The first of the keys of
    /// <see cref="POINT.dicData"/>.
    /// </summary>
    public const int CAM_MOVE_Z = 0;

    /// <summary>Not read by battles.</summary>
    public const int ROT_SPEED = 1;

    /// <summary>Degrees to which the camera turns, in a flight past a boss.</summary>
    public const int VEC_CAM_ROT_X = 2;
    public const int VEC_CAM_ROT_Y = 3;
    public const int VEC_CAM_ROT_Z = 4;

    /// <summary>Degrees to which the player's ship turns, in a flight past a boss.</summary>
    public const int VEC_SHIP_ROT_X = 5;
    public const int VEC_SHIP_ROT_Y = 6;
    public const int VEC_SHIP_ROT_Z = 7;

    /// <summary>Whether the camera keeps looking at its point while the road turns.</summary>
    public const int IS_ROT_LOCK = 8;

    /// <summary>Whether the player can't steer. That lasts until the next point at which this is 0.</summary>
    public const int IS_CONTROL_LOCK = 9;

    /// <summary>Whether the stage is won here.</summary>
    public const int IS_END_GAME = 10;

    /// <summary>Not read by battles.</summary>
    public const int IS_END_MOVE = 11;

    /// <summary>
    /// The seconds for which the enemy waits here. Below 0, -n/1000 holds it until the wave counter is above n.
    /// </summary>
    public const int TIME_STOP = 12;

    /// <summary>The angle by which the enemy rolls, in hundreds of degrees.</summary>
    public const int ROT_Z = 13;

    /// <summary>The milliseconds that the roll takes; 0 to spread it over the way to the next point.</summary>
    public const int ROT_TYPE = 14;

    /// <summary>The wave whose enemies come at this point.</summary>
    public const int CALL = 15;

    /// <summary>The point at which the enemy looks from here on.</summary>
    public const int VEC_LOOK_X = 16;
    public const int VEC_LOOK_Y = 17;
    public const int VEC_LOOK_Z = 18;

    /// <summary>The speed of the ship's turn.</summary>
    public const int SPEED_SHIP_ROT = 19;

    /// <summary>The speed of the camera's turn; below 0 the camera returns to where it was.</summary>
    public const int SPEED_CAM_ROT = 20;

    /// <summary>The speed with which <see cref="CAM_MOVE_Z"/> changes.</summary>
    public const int SPEED_CAM_Z = 21;

    /// <summary>How far to the sides the player's ship can fly from here on, in an epic stage.</summary>
    public const int MOVE_MAX = 22;

    /// <summary>How far to the sides the camera can follow from here on, in an epic stage.</summary>
    public const int MOVE_MAX_CAM = 23;

    /// <summary><see cref="BeginAttack"/> or <see cref="StopAttack"/>; 0 if enemies go on as before.</summary>
    public const int MOVE_ATK = 24;

    /// <summary>A value of <see cref="MOVE_ATK"/>: enemies begin to shoot here.</summary>
    public const int BeginAttack = 1;

    /// <summary>A value of <see cref="MOVE_ATK"/>: enemies stop shooting here.</summary>
    public const int StopAttack = 2;

    /// <summary>The skill that the enemy uses here, a row of <see cref="PLAY_DATA.dataSkill"/>.</summary>
    public const int MOVE_SK = 25;

    /// <summary>
    /// 1 if the enemy turns to its point within <see cref="TIME_LOOK"/>; otherwise it turns on the way to the next point.
    /// </summary>
    public const int VEC_LOOK_TYPE = 26;

    /// <summary>The milliseconds in which the enemy turns to its point.</summary>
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
    /// <param name="point">The id of the whole path.</param>
    /// <param name="value">The index of the point in its path.</param>
    /// <param name="key">One of the constants above.</param>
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
