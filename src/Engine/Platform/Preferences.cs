using System.Globalization;
using System.Text.Json;

namespace Vimra.Engine;

/// <summary>
/// Settings and marks that stay on this device: whole numbers, numbers and texts by name. Changes reach the disk at the end
/// of the frame, written aside and renamed; a damaged file costs only itself.
/// </summary>
public static class Preferences
{
    /// <summary>The file could not be read and was put aside: all begins anew, which the player has to be told.</summary>
    public static bool WereLost { get; private set; }

    /// <summary>Reads the settings of a file and keeps them there from now on. Without one they last as long as the program.</summary>
    public static void Open(string? path)
    {
        Save();
        file = path;
        values.Clear();
        (changed, nextTry, WereLost) = (false, 0, false);
        if (path is null || !File.Exists(path))
            return;
        try
        {
            var all = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(path)) ?? [];
            foreach (var (key, value) in all)
                if (value.ValueKind is JsonValueKind.String or JsonValueKind.Number)
                    values[key] = value.ToString();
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
        changed = true;
    }

    public static void Delete(string key) => changed |= values.Remove(key);

    public static void DeleteAll()
    {
        changed |= values.Count > 0;
        values.Clear();
    }

    /// <summary>What can't be written now is tried again every few seconds, and once more when the game ends.</summary>
    public static void Save()
    {
        if (!changed || file is null)
            return;
        changed = !Files.TryWrite(file, JsonSerializer.SerializeToUtf8Bytes(values));
        nextTry = changed ? Time.RealNow + Pause : 0;
    }

    static readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);
    static string? file;
    static bool changed;

    // Seconds from one try to the next while the disk is full.
    const double Pause = 5;
    static double nextTry;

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
