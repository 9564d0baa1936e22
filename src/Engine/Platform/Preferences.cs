using System.Globalization;
using System.Text.Json;

namespace Vimra.Engine;

/// <summary>
/// Settings and marks that stay on this device: whole numbers, numbers and texts by name. Changes reach the disk at the end
/// of the frame, written aside and renamed; a damaged file costs only itself.
/// </summary>
public static class Preferences
{
    /// <summary>
    /// Whether the file could not be read and was put aside. Then all settings begin anew, which the player has to be told.
    /// </summary>
    public static bool WereLost { get; private set; }

    /// <summary>
    /// Reads the settings of a file and keeps them there from now on. Without one they last as long as the program.
    /// </summary>
    public static void Open(string? path)
    {
        Save();
        file = path;
        values = [];
        changed.Clear();
        (nextTry, WereLost) = (0, false);
        if (path is null || !File.Exists(path))
            return;
        try
        {
            values = Read(path);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings in {path} can't be read and begin anew: {error.Message}");
            Files.TryMove(path, path + ".damaged");
            WereLost = true;
        }
    }

    public static bool Has(string key) => values.ContainsKey(key);

    public static int GetInt(string key, int otherwise = 0) =>
        int.TryParse(values.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value)
            ? value
            : otherwise;

    public static float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(values.GetValueOrDefault(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : otherwise;

    public static string GetString(string key, string otherwise = "") => values.GetValueOrDefault(key, otherwise);

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        if (values.TryGetValue(key, out string? old) && old == value)
            return;
        values[key] = value;
        changed.Add(key);
    }

    public static void Delete(string key)
    {
        if (values.Remove(key))
            changed.Add(key);
    }

    /// <summary>Deletes all settings, or those with a text in their names.</summary>
    public static void DeleteAll(string part = "")
    {
        foreach (string key in values.Keys.Where(it => it.Contains(part, StringComparison.Ordinal)).ToArray())
            Delete(key);
    }

    /// <summary>
    /// Writes what has changed. If that fails, it is tried again every few seconds, and once more when the game ends.
    /// </summary>
    public static void Save()
    {
        if (changed.Count == 0 || file is null)
            return;
        MergeFromFile(file);
        bool isKept = Files.TryWrite(file, JsonSerializer.SerializeToUtf8Bytes(values));
        nextTry = isKept ? 0 : Time.RealNow + Pause;
        if (!isKept)
            return;
        changed.Clear();
        written = File.GetLastWriteTimeUtc(file);
    }

    // Seconds from one try to the next while the disk is full.
    const double Pause = 5;

    static SortedDictionary<string, string> values = [];

    // The names of settings that have changed and aren't on the disk yet.
    static readonly HashSet<string> changed = [];
    static string? file;

    // The engine's real time from which on changes are written; later than now only after a failure.
    static double nextTry;

    // When the file was last changed, as far as it is known here. If it is another time, a second game has written the file.
    static DateTime written;

    /// <summary>Takes over what a second running game has set meanwhile, except for settings that have changed here.</summary>
    static void MergeFromFile(string path)
    {
        if (!File.Exists(path) || File.GetLastWriteTimeUtc(path) == written)
            return;
        try
        {
            var all = Read(path);
            foreach (string key in changed)
                if (values.TryGetValue(key, out string? own))
                    all[key] = own;
                else
                    all.Remove(key);
            values = all;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"What {path} has become can't be read, and is replaced: {error.Message}");
        }
    }

    static SortedDictionary<string, string> Read(string path)
    {
        written = File.GetLastWriteTimeUtc(path);
        var found = new SortedDictionary<string, string>(StringComparer.Ordinal);
        var all = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(path)) ?? [];
        foreach (var (key, value) in all)
            if (value.ValueKind is JsonValueKind.String or JsonValueKind.Number)
                found[key] = value.ToString();
        return found;
    }

    static Preferences() =>
        World.On(
            Phase.End,
            static () =>
            {
                if (Time.RealNow >= nextTry)
                    Save();
            }
        );
}
