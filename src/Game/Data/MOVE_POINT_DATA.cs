using System.Globalization;
using System.Text;
using Vimra.Engine;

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
public class MOVE_POINT_DATA : DataClassParent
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

    /// <summary>1 begins to attack here, 2 stops.</summary>
    public const int MOVE_ATK = 24;
    public const int MOVE_SK = 25;
    public const int VEC_LOOK_TYPE = 26;

    /// <summary>Milliseconds.</summary>
    public const int TIME_LOOK = 27;

    public OrderedDictionary<int, POINT_DATA> dic = [];

    /// <summary>The text of the file when it was last read or saved.</summary>
    public string Source { get; private set; } = "";

    /// <summary>
    /// The lines of the file: the id of a path, or the text of a line that is no path or repeats an id. Such a text goes back
    /// into the file as it is.
    /// </summary>
    readonly List<(int Path, string Text)> lines = [];
    string fileEnd = "";
    bool isRead;

    protected override void Load()
    {
        // Without the table, the paths that are here already stay.
        if (TableText.Find("MoveData") is { } text)
            Parse(text);
    }

    /// <summary>Reads all paths from a text.</summary>
    public void Parse(string text)
    {
        isRead = true;
        Source = text;
        dic.Clear();
        lines.Clear();
        fileEnd = text.EndsWith('\n') ? "\n" : "";
        int number = 0;
        foreach (var span in text.TrimStart('\uFEFF').AsSpan().EnumerateLines())
        {
            number++;
            if (span.IsEmpty)
                continue;
            string line = span.ToString();
            string[] cells = line.Split(',');
            // Path 0 is "no path", and its line a remark.
            if (int.TryParse(cells[0], CultureInfo.InvariantCulture, out int id) && id != 0 && !dic.ContainsKey(id))
            {
                dic.Add(id, ReadPath(cells, number));
                lines.Add((id, ""));
            }
            else
            {
                lines.Add((0, line));
                if (id != 0)
                    TableReader.Report("MoveData", number, "", $"There is a second path {id}.");
                else if (cells[0] != "0")
                    TableReader.Report("MoveData", number, "", $"\"{cells[0]}\" is no path number.");
            }
        }
    }

    /// <summary>
    /// Writes all paths into the editor's folder; false when that fails. A file there that has never been read stays beside the
    /// new one, as ".old".
    /// </summary>
    public bool Save(string folder)
    {
        string path = Path.Combine(folder, "MoveData.csv");
        if (!isRead && File.Exists(path))
            Files.TryMove(path, path + ".old");
        string text = Print();
        if (!Files.TryWriteText(path, text))
            return false;
        Source = text;
        return true;
    }

    /// <summary>All paths as the text of the file.</summary>
    public string Print()
    {
        var build = new StringBuilder();
        var added = dic.Keys.Except(lines.Select(it => it.Path)).Select(id => (id, ""));
        foreach (var (id, text) in lines.Concat(added))
        {
            if (id == 0 ? text.Length == 0 : !dic.ContainsKey(id))
                continue;
            build.Append(build.Length > 0 ? "\n" : "").Append(text);
            if (id != 0)
                Print(build, id);
        }
        return build.Append(fileEnd).ToString();
    }

    void Print(StringBuilder build, int id)
    {
        var path = dic[id];
        build.Append(id).Append(',').Append(Plain(path.desc, "")).Append(path.Unknown);
        for (int i = 0; i < path.data.Count; i++)
            SetStringBuildData(build.Append(','), id, i);
    }

    /// <summary>Appends one point of a path as the file has it.</summary>
    public void SetStringBuildData(StringBuilder build, int key, int num)
    {
        var point = dic[key].data[num];
        build.Append($"P:{Number(point.vec.X, 2)}_{Number(point.vec.Y, 2)}_{Number(point.vec.Z, 2)}");
        foreach (var word in words)
        {
            string value = word.Name switch
            {
                "AN" => Plain(point.ani, "|:"),
                // A speed of 0 would be read as the normal one.
                "S" => point.speed == 1 ? ""
                : Number(point.speed * 100, 0) is not "0" and var percent ? percent
                : "1",
                "VT" => GetValueInt(point, VEC_LOOK_TYPE) != 0 ? "1" : "",
                "TL" when GetValueInt(point, TIME_LOOK) == 0 => "",
                _ => word.Print(point.dicData),
            };
            if (value.Length > 0)
                build.Append('|').Append(word.Name).Append(':').Append(value);
        }
        build.Append(point.Unknown);
    }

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

    POINT_DATA ReadPath(string[] cells, int line)
    {
        var path = new POINT_DATA { desc = cells.Length > 1 ? cells[1] : "" };
        foreach (string cell in cells.AsSpan(Math.Min(2, cells.Length)))
            if (ReadPoint(cell, line) is { } point)
                path.data.Add(point);
            else if (path.data is [.., var last])
                last.Unknown += "," + cell;
            else
                path.Unknown += "," + cell;
        return path;
    }

    static POINT? ReadPoint(string cell, int line)
    {
        var point = new POINT();
        bool isPlaced = false;
        foreach (string piece in cell.Split('|'))
        {
            int colon = piece.IndexOf(':');
            // A word without a value is kept in the file, but does nothing.
            string name = colon < 0 ? "" : piece[..colon],
                value = piece[(colon + 1)..];
            bool isGood = true;
            if (name == "P")
                isGood = isPlaced = TryPlace(value, out point.vec);
            else if (name == "AN")
                point.ani = value;
            else if (name == "S")
                point.speed = (isGood = TryNumber(value, out float percent)) && percent != 0 ? percent / 100 : 1;
            else if (Array.Find(words, it => it.Name == name) is { } word)
                isGood = word.TryRead(value, point.dicData);
            else if (piece.Length > 0)
                point.Unknown += "|" + piece;
            if (isGood)
                continue;
            point.Unknown += "|" + piece;
            TableReader.Report("MoveData", line, name, $"\"{value}\" makes no sense here.");
        }
        return isPlaced ? point : null;
    }

    static bool TryPlace(string text, out System.Numerics.Vector3 place)
    {
        string[] parts = text.Split('_');
        place = default;
        return parts.Length >= 3
            && TryNumber(parts[0], out place.X)
            && TryNumber(parts[1], out place.Y)
            && TryNumber(parts[2], out place.Z);
    }

    static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>Writes a number in as few digits as possible.</summary>
    static string Number(float number, int decimals) =>
        ((float)Math.Round((double)number, decimals)).ToString("0.###", CultureInfo.InvariantCulture)
            is not "-0"
                and var text
            ? text
            : "0";

    /// <summary>Replaces separators by blanks, because the file has no way to write them.</summary>
    static string Plain(string text, string separators)
    {
        foreach (char separator in separators + ",\r\n")
            text = text.Replace(separator, ' ');
        return text;
    }

    /// <summary>A word of the file and the values that it stands for.</summary>
    sealed record Word(string Name, int Key, int Count, int Decimals, bool IsFlag = false)
    {
        public bool TryRead(string text, Dictionary<int, float> values)
        {
            // A flag is set by standing there, whatever its value.
            string[] parts = IsFlag ? ["1"] : text.Split('_');
            if (parts.Length < Count)
                return false;
            for (int i = 0; i < Count; i++)
                if (!TryNumber(parts[i], out float number))
                    return false;
                else if (number != 0)
                    values[Key + i] = number;
            return true;
        }

        public string Print(Dictionary<int, float> values)
        {
            var parts = Enumerable.Range(Key, Count).Select(key => Number(values.GetValueOrDefault(key), Decimals));
            string text = string.Join('_', parts);
            return text.Trim('0', '_').Length > 0 ? text : "";
        }
    }

    // In the order in which a point is written. "AN" and "S" are fields of the point.
    static readonly Word[] words =
    [
        new("RT", ROT_TYPE, 1, 0),
        new("AN", -1, 0, 0),
        new("EC", CALL, 1, 0),
        new("S", -1, 0, 0),
        new("T", TIME_STOP, 1, 3),
        new("Z", ROT_Z, 1, 2),
        new("CZ", CAM_MOVE_Z, 1, 2),
        new("RS", ROT_SPEED, 1, 2),
        new("VC", VEC_CAM_ROT_X, 3, 2),
        new("VS", VEC_SHIP_ROT_X, 3, 2),
        new("LC", IS_CONTROL_LOCK, 1, 0, IsFlag: true),
        new("LR", IS_ROT_LOCK, 1, 0, IsFlag: true),
        new("EG", IS_END_GAME, 1, 0, IsFlag: true),
        new("EM", IS_END_MOVE, 1, 0, IsFlag: true),
        new("VL", VEC_LOOK_X, 3, 2),
        new("VT", VEC_LOOK_TYPE, 1, 0),
        new("TL", TIME_LOOK, 1, 3),
        new("SC", SPEED_CAM_ROT, 1, 2),
        new("SCZ", SPEED_CAM_Z, 1, 2),
        new("SS", SPEED_SHIP_ROT, 1, 2),
        new("MM", MOVE_MAX, 1, 0),
        new("CM", MOVE_MAX_CAM, 1, 0),
        new("AT", MOVE_ATK, 1, 0),
        new("SK", MOVE_SK, 1, 0),
    ];
}

public partial class PLAY_DATA
{
    /// <summary>Loaded when the first battle begins.</summary>
    public MOVE_POINT_DATA dataMovePoint = new();
}
