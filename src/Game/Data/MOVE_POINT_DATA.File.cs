using System.Globalization;
using System.Text;
using Vimra.Engine;

namespace Vimra.Game;

// Reads the file of the paths, and writes it back without losing what the game doesn't know.
public partial class MOVE_POINT_DATA
{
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
    /// <param name="Key">The key of the first value. Further ones have the keys after it.</param>
    /// <param name="IsFlag">Whether the word has no value: it stands there, or it doesn't.</param>
    sealed record Word(string Name, int Key, int Count = 1, int Decimals = 0, bool IsFlag = false)
    {
        public bool TryRead(string text, Dictionary<int, float> values)
        {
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

    // Stands for the key of a word whose value is a field of the point.
    const int FieldOfPoint = -1;

    // In the order in which a point is written.
    static readonly Word[] words =
    [
        new("RT", ROT_TYPE),
        new("AN", FieldOfPoint),
        new("EC", CALL),
        new("S", FieldOfPoint),
        new("T", TIME_STOP, Decimals: 3),
        new("Z", ROT_Z, Decimals: 2),
        new("CZ", CAM_MOVE_Z, Decimals: 2),
        new("RS", ROT_SPEED, Decimals: 2),
        new("VC", VEC_CAM_ROT_X, Count: 3, Decimals: 2),
        new("VS", VEC_SHIP_ROT_X, Count: 3, Decimals: 2),
        new("LC", IS_CONTROL_LOCK, IsFlag: true),
        new("LR", IS_ROT_LOCK, IsFlag: true),
        new("EG", IS_END_GAME, IsFlag: true),
        new("EM", IS_END_MOVE, IsFlag: true),
        new("VL", VEC_LOOK_X, Count: 3, Decimals: 2),
        new("VT", VEC_LOOK_TYPE),
        new("TL", TIME_LOOK, Decimals: 3),
        new("SC", SPEED_CAM_ROT, Decimals: 2),
        new("SCZ", SPEED_CAM_Z, Decimals: 2),
        new("SS", SPEED_SHIP_ROT, Decimals: 2),
        new("MM", MOVE_MAX),
        new("CM", MOVE_MAX_CAM),
        new("AT", MOVE_ATK),
        new("SK", MOVE_SK),
    ];
}
